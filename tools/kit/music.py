"""The music of the home page, and what is heard in the rooms of each game. All of it loops: what rings on at the end is heard in
the beginning."""
import math
import random

from sounds import BELL, RATE, SOFT, beginning_at, drops, note, sound

TOWER_BELL = [(0.5, 0.3, 1.2), (1, 1, 1), (1.19, 0.5, 0.8), (1.5, 0.3, 0.6), (2, 0.5, 0.5), (3, 0.2, 0.4)]

# The music: semitones above C, two for each bar. A new bass finds the old chord, which follows it half a bar later.
HALF_BAR = 3.75
BASS = [0, 0, -3, -3, -7, -7, -10, -10, -8, -8, -3, -3, -7, -7, -5, -5]
CHORDS = [[7, 7, 7, 7, 7, 9, 9, 9, 9, 7, 7, 7, 7, 9, 9, 7],
          [12, 12, 12, 12, 12, 12, 12, 12, 12, 11, 11, 12, 12, 12, 12, 11],
          [16, 16, 16, 16, 16, 16, 16, 14, 14, 14, 14, 16, 16, 14, 14, 14]]
TUNE = [(0.5, 19), (1.25, 16), (2.5, 21), (3.25, 19), (4.5, 12), (5.25, 21), (6.5, 24), (7.25, 17),
        (8.5, 19), (9.5, 16), (10.5, 21), (11.25, 24), (12.5, 19), (13.25, 21), (14.5, 19), (15.25, 14)]


def loop(seconds, *parts):
    """Each part is (seconds, loudness, samples)."""
    mix = [0] * int(RATE * seconds)
    for start, loud, samples in parts:
        for i, sample in enumerate(samples, int(start * RATE)):
            mix[i % len(mix)] += loud * sample
    return mix


def in_hall(samples):
    """The same loop with its echoes."""
    mix, before = samples[:], samples[-4 * RATE:]
    for delay in [1440, 1825, 1986, 2294, 2371, 2749]:  # with most others, some notes of the key would be much louder
        echoes, soft = [0] * delay, 0
        for i, sample in enumerate(before + samples, -len(before)):
            soft += (echoes[i % delay] - soft) * 0.5
            echoes[i % delay] = sample + soft * 0.86
            if i >= 0:
                mix[i] += soft * 0.12
    return mix


def choir(voices, seconds, fade):
    """Each voice is a list of semitones above C, for so many seconds each. One that stays goes on without a gap."""
    mix = [0] * int(RATE * seconds * len(voices[0]))
    for number, voice in enumerate(voices):
        for part, semitones in enumerate(voice):
            for loud, off in [(1, 0), (0.4, 0.3 + 0.13 * number)]:  # two that aren't quite in tune sound warm
                waves = round((261.63 * 2 ** (semitones / 12) + off) * len(mix) / RATE)
                for i in range(int(RATE * (seconds + fade))):
                    now = int(RATE * seconds * part) + i
                    turn = 2 * math.pi * waves * now / len(mix)
                    mix[now % len(mix)] += (loud * min(1, i / RATE / fade, seconds / fade + 1 - i / RATE / fade)
                                            * (math.sin(turn) + 0.3 * math.sin(2 * turn) + 0.1 * math.sin(3 * turn)))
    return mix


def air(seconds, pitch, width, seed, gusts=0.06):
    """Noise round a pitch, which gusts make higher and louder. With a small width it whistles. Its end is faded into its
    beginning."""
    chance, low, band, soft, samples, count = random.Random(seed), 0, 0, 0, [], RATE * seconds
    waves = [(n, chance.uniform(0, 2 * math.pi)) for n in (1, 2, 3, 5, 8, 13)]
    for i in range(count + RATE):
        if i % 100 == 0:
            gust = 1 + gusts * sum(math.sin(2 * math.pi * n * i / count + phase) for n, phase in waves)
            step = 2 * math.sin(math.pi * pitch * gust / RATE)
        low += step * band
        band += step * (chance.uniform(-1, 1) - low - width * band)
        soft += (band - soft) * min(1, step * 2)
        samples.append(soft * gust ** 2)
    return [sample if i >= RATE else sample * (i / RATE) ** 0.5 + samples[count + i] * (1 - i / RATE) ** 0.5
            for i, sample in enumerate(samples[:count])]


def call(pitch, rise, seconds):
    """A whistle that changes its pitch."""
    return [math.sin(2 * math.pi * (pitch + rise * t / seconds / 2) * t) * math.sin(math.pi * t / seconds) ** 2
            for t in (i / RATE for i in range(int(RATE * seconds)))]


def home():
    plucked = [(HALF_BAR * i, 0.25, note(BASS[i], SOFT, 0.8)) for i in range(0, 16, 2)]
    bells = [(HALF_BAR * start, 0.3, note(pitch, BELL, 0.7)) for start, pitch in TUNE]
    chords = choir([BASS, *CHORDS], HALF_BAR, 1.2)
    return beginning_at(2575490, loop(60, (0, 0.12, chords), (0, 1, in_hall(loop(60, *plucked, *bells)))))


def dunmarra():
    return loop(40, (0, 1, air(40, 620, 0.5, 1)), (0, 1, in_hall(loop(40, (16, 0.25, note(9, TOWER_BELL, 1))))))


def ostrevel():
    return loop(30, (0, 0.25, air(30, 1500, 1.6, 3, gusts=0.03)), (0, 0.4, drops(30, 900, 700, 2200, 0.003, 0.012, 2)),
                (0, 0.5, drops(30, 14, 500, 900, 0.02, 0.05, 3)))


def korvanth():
    chance, echoing = random.Random(6), [(0, 0.6, drops(40, 16, 450, 900, 0.02, 0.05, 5))]
    for start, pitch in [(4, 1500), (13.5, 1150), (15, 1150), (26, 1700), (34, 1350)]:
        echoing += [(start + 0.28 * i, 0.16, call(pitch, chance.uniform(-300, 100), 0.22)) for i in range(chance.randint(2, 3))]
    return loop(40, (0, 0.5, air(40, 900, 1.2, 5, gusts=0.03)), (0, 1, in_hall(loop(40, *echoing))))


def tavrenne():
    return loop(40, (0, 1, air(40, 520, 0.6, 2)), (0, 0.2, air(40, 950, 0.15, 7)))


def beltrava():
    crickets = [(start + 0.045 * i, 0.14 * loud, call(pitch, 0, 0.035))
                for pitch, pause, loud, off in [(3300, 1.25, 1, 0), (3050, 1.6, 0.6, 0.5), (3550, 2, 0.4, 0.9)]
                for start in [off + pause * n for n in range(int(40 / pause))] for i in range(4)]
    return loop(40, (0, 0.6, air(40, 650, 1.2, 4, gusts=0.03)), (0, 0.25, drops(40, 700, 450, 900, 0.01, 0.03, 8)), *crickets)


def nimbrel():
    bells = in_hall(loop(48, (5, 0.2, note(26, BELL, 1.2)), (27, 0.2, note(28, BELL, 1.2))))
    return loop(48, (0, 0.2, choir([[0, -3, -7], [7, 7, 9], [14, 16, 12]], 16, 6)), (0, 0.3, air(48, 1300, 0.3, 9)), (0, 1, bells))


def make():
    for name, peak, samples in [("home", 0.2, home), ("DQ", 0.15, dunmarra), ("OZ", 0.15, ostrevel), ("KH", 0.18, korvanth),
                                ("KH2", 0.12, tavrenne), ("BX", 0.13, beltrava), ("NW", 0.087, nimbrel)]:
        sound(name, peak, (0, samples()), fade=1)
