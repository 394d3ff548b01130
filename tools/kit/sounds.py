"""A few short sounds of wood and bells, in one key. A phone plays almost nothing below 400 Hz, so low ones need overtones above
it."""
import math
import random
import struct
import subprocess

from draw import KIT

RATE = 44100
# Overtones: times the pitch, loudness, times the decay.
WOOD = [(1, 1, 1), (3.9, 0.25, 0.3), (9.2, 0.05, 0.12)]
BELL = [(1, 1, 1), (2, 0.35, 0.6), (3.01, 0.12, 0.4), (4.2, 0.05, 0.25)]
SOFT = [(1, 1, 1), (2, 0.5, 0.8), (3, 0.25, 0.5)]


def note(semitones_above_c, overtones, decay):
    pitch = 2 * math.pi * 261.63 * 2 ** (semitones_above_c / 12)
    return [min(1, t / 0.003) * sum(loud * math.sin(pitch * times * t) * math.exp(-t / (decay * lasts))
                                    for times, loud, lasts in overtones)
            for t in (i / RATE for i in range(int(RATE * decay * 6)))]


def slide(seconds):
    noise, low, lower, samples = random.Random(1), 0, 0, []
    count = int(RATE * seconds)
    for i in range(count):
        low += (noise.uniform(-1, 1) - low) * (0.05 + 0.1 * i / count)
        lower += (low - lower) * 0.2
        samples.append(lower * 2 * math.sin(math.pi * i / count) ** 2)
    return samples


def hum():
    """One second of whole waves, so that it loops without a click."""
    waves = [(131, 1), (196, 0.5), (262, 0.3), (263, 0.2), (524, 0.3), (526, 0.2), (786, 0.2), (1048, 0.1)]
    return beginning_at(2354, [sum(loud * math.sin(2 * math.pi * pitch * i / RATE) for pitch, loud in waves)
                               for i in range(RATE)])


def beginning_at(start, loop):
    """The same loop from another start, where it is silent. From most of them, the encoder leaves a click between the end and the
    beginning: a test tells."""
    return loop[start:] + loop[:start]


def drops(seconds, count, lowest, highest, shortest, longest, seed):
    """Each is a short note that rises. The last ones ring on in the beginning, so that they loop."""
    chance, samples = random.Random(seed), [0] * (RATE * seconds)
    for _ in range(count):
        start, pitch = chance.randrange(len(samples)), chance.uniform(lowest, highest)
        lasts, loud = chance.uniform(shortest, longest), chance.uniform(0.3, 1)
        for i in range(int(RATE * lasts * 5)):
            t = i / RATE
            wave = math.sin(2 * math.pi * pitch * (1 + 4 * t) * t)
            samples[(start + i) % len(samples)] += loud * min(1, t / 0.002) * math.exp(-t / lasts) * wave
    return samples


def sound(name, peak, *parts, fade=500):
    """Each part is (seconds, samples)."""
    mix = [0] * max(int(start * RATE) + len(samples) for start, samples in parts)
    for start, samples in parts:
        for i, sample in enumerate(samples, int(start * RATE)):
            mix[i] += sample
    gain = peak * 32767 / max(map(abs, mix))
    data = struct.pack(f"<{len(mix)}h", *(round(sample * gain * min(1, (len(mix) - i) / fade)) for i, sample in enumerate(mix)))
    (KIT / "sounds").mkdir(exist_ok=True)
    subprocess.run(["oggenc", "-Q", "-r", "-C1", f"-R{RATE}", "-q2", "-s1", "-o", KIT / f"sounds/{name}.ogg", "-"], input=data,
                   check=True)


def make():
    sound("tap", 0.4, (0, note(19, WOOD, 0.022)))
    sound("move", 0.35, (0, slide(0.17)), (0.14, note(7, WOOD, 0.025)))
    sound("turn", 0.25, *[(0.07 * i, note(12 + i % 2, WOOD, 0.011)) for i in range(5)])
    sound("hum", 0.12, (0, hum()), fade=1)
    sound("pour", 0.3, (0, drops(1, 75, 350, 1100, 0.015, 0.05, 4)), fade=1)
    for i, pitch in enumerate([0, 2, 4, 5, 7, 9, 11, 12]):
        sound(f"note{i}", 0.5, (0, note(pitch, SOFT, 0.2)))
    sound("right", 0.45, (0, note(19, BELL, 0.08)), (0.09, note(24, BELL, 0.12)))
    sound("wrong", 0.45, (0, note(-1, SOFT, 0.05)), (0.13, note(-5, SOFT, 0.07)))
    sound("solved", 0.55, *[(0.1 * i, note(pitch, BELL, 0.16)) for i, pitch in enumerate([12, 16, 19])],
          *[(0.32 + 0.015 * i, note(pitch, BELL, 0.24)) for i, pitch in enumerate([0, 16, 19, 24])])
    sound("tick", 0.3, (0, note(14, WOOD, 0.011)), (0.5, note(9, WOOD, 0.011)), (0, [0] * RATE))
    for name, pitch, pause in [("steps", -12, 0.35), ("run", -5, 0.17)]:
        sound(name, 0.4, *[(pause * i, part) for i in range(2) for part in (note(pitch - i, WOOD, 0.018), slide(0.05))],
              (0, [0] * int(RATE * pause * 2)))
    sound("whoosh", 0.45, (0, slide(0.45)))
    sound("hit", 0.6, (0, slide(0.06)), (0.01, note(-17, WOOD, 0.07)), (0.01, note(1, SOFT, 0.04)))
    sound("lost", 0.5, *[(0.22 * i, note(pitch, SOFT, 0.1 + 0.05 * i)) for i, pitch in enumerate([-5, -6, -9, -12])])
