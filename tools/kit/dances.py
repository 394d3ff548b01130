"""The dance on a square at night and the disco among the stars: their pictures, figures and music. Places and sizes are those of
their board files."""
import random as chance

from draw import *
from scenery import arch, lit_window, moon, stars
from scraps import BOARD, centred, keep, vignette
from sounds import BELL, RATE, SOFT, WOOD, note, sound

BEAT = 60 / 132
LANE = 220  # how far down the row is


# ---- Music ----

def drum(pitch, seconds):
    return [math.sin(2 * math.pi * pitch * (t + 0.02 * (1 - math.exp(-t * 40)))) * math.exp(-t / seconds * 5) for t in
            (i / RATE for i in range(int(RATE * seconds)))]


def hiss(seconds, seed=1):
    noise, last = chance.Random(seed), 0
    samples = []
    for i in range(int(RATE * seconds)):
        now = noise.uniform(-1, 1)
        samples.append((now - last) * math.exp(-5 * i / RATE / seconds))
        last = now
    return samples


def reed(semitones, seconds):
    """An accordion's."""
    pitch = 2 * math.pi * 261.63 * 2 ** (semitones / 12)
    count = int(RATE * seconds)
    tones = [(times, detune) for times in (1, 2, 3, 5) for detune in (1, 1.004)]
    return [min(1, i / 900, (count - i) / 900) *
            sum(math.sin(pitch * times * detune * i / RATE) / times for times, detune in tones) for i in range(count)]


def loud(volume, samples):
    return [volume * sample for sample in samples]


def looped(name, beats, parts):
    """What rings on at the end is heard at the beginning."""
    length = round(beats * BEAT * RATE)
    mix = [0] * length
    for beat, samples in parts:
        start = round(beat * BEAT * RATE)
        for i, sample in enumerate(samples):
            mix[(start + i) % length] += sample
    sound(name, 0.4, (0, mix), fade=1)


def polka():
    melody = [(0, 7, 1), (1, 12, 0.5), (1.5, 11, 0.5), (2, 12, 1), (3, 16, 1), (4, 14, 1), (5, 11, 0.5), (5.5, 9, 0.5), (6, 7, 2),
              (8, 9, 1), (9, 14, 0.5), (9.5, 12, 0.5), (10, 11, 1), (11, 14, 1), (12, 12, 0.5), (12.5, 11, 0.5), (13, 9, 0.5),
              (13.5, 11, 0.5), (14, 12, 1.5)]
    chords = [0, 0, -5, -5, 2, -5, 0, 0]  # one for two beats
    parts = [(beat, loud(0.16, reed(pitch, length * BEAT * 0.92))) for beat, pitch, length in melody]
    for beat in range(16):
        root = chords[beat // 2]
        parts += [(beat, loud(0.9, note(root - 12 - 5 * (beat % 2), SOFT, 0.06))), (beat, loud(0.7, drum(60, 0.16))),
                  (beat + 0.5, loud(0.25, hiss(0.06)))]
        parts += [(beat + 0.5, loud(0.22, note(root + pitch, WOOD, 0.05))) for pitch in (4, 7, 12)]
    return parts


def disco():
    riff = [(0, 12), (0.75, 12), (1.5, 15), (2.5, 10), (3.25, 12), (4, 17), (4.75, 15), (5.5, 12), (6.5, 10), (7.25, 7)]
    roots = [-12, -12, -16, -14]  # one for four beats
    parts = [(8 * half + beat, loud(0.3, note(pitch + (2 if half and beat > 5 else 0), BELL, 0.09)))
             for half in (0, 1) for beat, pitch in riff]
    for beat in range(16):
        root = roots[beat // 4]
        parts += [(beat, loud(1.1, drum(52, 0.2))), (beat + 0.5, loud(0.3, hiss(0.09))), (beat + 0.25, loud(0.1, hiss(0.03))),
                  (beat + 0.75, loud(0.1, hiss(0.03))), (beat, loud(0.6, note(root, SOFT, 0.05))),
                  (beat + 0.5, loud(0.7, note(root + 12, SOFT, 0.05)))]
        if beat % 2:
            parts.append((beat, loud(0.5, hiss(0.16, 2))))
    return parts


# ---- What comes along the row, and the line ----

TICK = line("M-17 2L-5 14L18 -13", "#ffffff", 13) + line("M-17 2L-5 14L18 -13", "#1c8c3c", 7)
CROSS = line("M-13 -13L13 13M13 -13L-13 13", "#ffffff", 13) + line("M-13 -13L13 13M13 -13L-13 13", "#c03030", 7)
STATES = {"": "", "-hit": TICK, "-missed": CROSS}


def skin(state, *colors):
    """What was missed is grey."""
    return radial(*(("#a4a4ac", "#74747e", "#484850") if state == "-missed" else colors), x=0.38, y=0.32, reach=0.75)


def halo(state, color, reach=72):
    return (glow(0, 0, reach, color) + circle(0, 0, reach * 0.83, "none", stroke="#ffffff", stroke_width=4) if state == "-hit"
            else "")


def row(folder, red, purple, yellow, glows):
    for state, sign in STATES.items():
        keep(f"{folder}red{state}.png", centred(150, 150), halo(state, glows[0]), red(state), sign)
        keep(f"{folder}purple{state}.png", centred(120, 120), halo(state, glows[1], 58), purple(state), sign)
        keep(f"{folder}yellow{state}.png", (-75, -75, 300, 150), yellow(state), sign, borders=[140, 10, 60, 10])


def target(folder, color, lit):
    """The line, upright. A hit lights it up, and a miss puts it out."""
    shape = box(92, 172, 26) + box(66, 146, 16)
    for state, fill, sign in (("", color, ""), ("-hit", lit, at(0, -84, TICK)), ("-missed", "#6c6c78", at(0, -84, CROSS))):
        keep(f"{folder}line{state}.png", centred(150, 230), glow(0, 0, 75, lit, 0.9) if state == "-hit" else "",
             raised(path(shape, fill), depth=3, shadow=3), sign)
    keep(f"{folder}line-glow.png", centred(110, 210), blurred(9, rect(-36, -82, 72, 164, lit, 20)))


def joint(address, view, *parts):
    """A part of a dancer, drawn round its joint."""
    left, top, width, height = view
    keep(address, view, raised(*parts, depth=3, shadow=2, shine="#ffffff60", turns=True),
         pivot=[round(-left / width, 4), round(1 + top / height, 4)])


# ---- The square ----

def folk_dancers(folder):
    face = oval(0, -40, 29, 32, "#f4c8a0") + circle(-11, -42, 3.6, "#3c2418") + circle(11, -42, 3.6, "#3c2418") + line(
        "M-10 -26Q0 -17 10 -26", "#b0483c", 3.5) + circle(-18, -32, 6, "#f09880") + circle(18, -32, 6, "#f09880")
    white, dark = down("#ffffff", "#d8dce8"), "#28304c"
    flowers = "".join(circle(x, y, 9, color) + circle(x, y, 3.5, "#ffe070") for x, y, color in [
        (-27, -62, "#e04848"), (-14, -71, "#f0f0ff"), (0, -75, "#e04848"), (14, -71, "#f0f0ff"), (27, -62, "#e04848")])
    joint(f"{folder}woman-head.png", (-60, -100, 120, 125),
          path("M-32 -40Q-34 -78 0 -78Q34 -78 32 -40L38 10H24L22 -30H-22L-24 10H-38Z", "#7c4820"),
          rect(-9, -16, 18, 24, "#dca880"), face, flowers, line("M-31 12V4M31 12V4", "#e04848", 13))
    joint(f"{folder}woman-body.png", (-125, -110, 250, 240), path("M-34 -100Q0 -88 34 -100L26 -6H-26Z", "#282c48"),
          path("M-14 -96H14L6 -10H-6Z", white), line("M-8 -80L8 -66M8 -80L-8 -66M-8 -56L8 -42M8 -56L-8 -42", "#e04848", 3.5),
          path("M-27 -12H27Q70 50 112 96Q60 118 0 118Q-60 118 -112 96Q-70 50 -27 -12Z", down("#e85450", "#a82430")),
          line("M-95 84Q-50 102 0 102Q50 102 95 84", "#ffffff", 7), line("M-76 62Q-40 78 0 78Q40 78 76 62", "#ffd860", 5),
          path("M-22 -10H22Q38 40 44 92Q0 100 -44 92Q-38 40 -22 -10Z", white),
          "".join(circle(x, y, 6, "#e04848") + circle(x, y, 2.5, "#ffe070")
                  for x, y in [(-26, 76), (0, 80), (26, 76), (-14, 52), (14, 52)]))
    joint(f"{folder}woman-arm.png", (-32, -28, 64, 135), line("M0 30V78", "#f4c8a0", 15), circle(0, 86, 11, "#f4c8a0"),
          path("M-20 0A20 20 0 0 1 20 0L24 44Q0 56 -24 44Z", white))
    joint(f"{folder}woman-leg.png", (-28, -16, 56, 110), line("M0 0V62", "#f4f4fc", 18), path("M-13 56H13L17 84H-17Z", "#b02830"))
    joint(f"{folder}man-head.png", (-60, -125, 120, 150), path("M-31 -40Q-33 -76 0 -76Q33 -76 31 -40Z", "#4c3018"),
          rect(-10, -16, 20, 24, "#dca880"), face, line("M-13 -29Q-6 -35 0 -30Q6 -35 13 -29", "#4c3018", 6),
          path("M-52 -62Q0 -78 52 -62Q50 -50 0 -56Q-50 -50 -52 -62Z", dark),
          path("M-29 -62Q-30 -104 0 -102Q30 -104 29 -62Q0 -70 -29 -62Z", dark), line("M-28 -70Q0 -78 28 -70", "#e04848", 7),
          path("M24 -72Q44 -104 34 -120Q20 -100 20 -74Z", "#f8f8ff"))
    joint(f"{folder}man-body.png", (-60, -120, 120, 150), path("M-40 -108Q0 -96 40 -108L32 20H-32Z", white),
          path("M-40 -108L-12 -102L-16 6H-33ZM40 -108L12 -102L16 6H33Z", "#2c6c50"),
          line("M-24 -84V-6M24 -84V-6", "#ffd860", 4, stroke_dasharray="1 13"), rect(-34, 0, 68, 14, "#7c4820", 4),
          path("M-34 12H34L30 28H-30Z", dark))
    joint(f"{folder}man-arm.png", (-32, -28, 64, 135), path("M-19 0A19 19 0 0 1 19 0L17 66H-17Z", white),
          rect(-18, 60, 36, 11, "#e04848", 3), circle(0, 84, 12, "#f4c8a0"))
    joint(f"{folder}man-leg.png", (-28, -16, 66, 140), path("M-17 0A17 17 0 0 1 17 0L14 66H-14Z", dark),
          path("M-16 52H16V96Q32 100 32 112H-16Z", "#48301c"), line("M-14 60H14", "#ffd860", 4))


def square():
    folder = "Ostrevel/CzechRepublicDance/"
    chance.seed(5)
    houses = "".join(rect(x, top, width, 420, color) +
                     path(f"M{x - 8} {top}L{x + width / 2} {top - 74}L{x + width + 8} {top}Z", roof) +
                     "".join(lit_window(x + width * part, top + y, 20, 42) for part in (0.25, 0.75) for y in (70, 150, 230))
                     for x, width, top, color, roof in [
                         (-560, 130, -90, "#6c4c5c", "#3c2434"), (-430, 118, -130, "#7c6054", "#44302c"),
                         (-312, 126, -70, "#54506c", "#2c2840"), (190, 118, -84, "#705458", "#3c282c"),
                         (308, 126, -128, "#5c5870", "#302c44"), (434, 130, -66, "#7c5c4c", "#402c24")])
    church = at(0, 0, rect(-170, -120, 340, 420, "#3c3850"), path("M-110 -120L0 -235L110 -120Z", "#2c2840"),
                *[at(x, 0, rect(-40, -190, 80, 480, "#443f5a"), path("M-48 -190L0 -345L48 -190Z", "#28243c"),
                     path("M-46 -190L-34 -240L-22 -190ZM46 -190L34 -240L22 -190Z", "#28243c"), lit_window(0, -110, 24, 50))
                  for x in (-130, 130)],
                circle(0, -50, 44, "#20304c", stroke="#d8b058", stroke_width=7),
                at(0, -50, around(12, line("M0 -36v7", "#f0d890", 3)), line("M0 -26V0L16 8", "#f0d890", 4)),
                arch(0, 130, 96, 130, "#181428"))
    bulbs = ["#ffd060", "#ff7868", "#88d8a0", "#80b8ff"]
    festoons = "".join(line(f"M{x} {y}Q{x + 180} {y + 110} {x + 360} {y}", "#100c1c", 3) +
                       "".join(glow(x + 360 * t, y + 220 * t * (1 - t) + 9, 34, bulbs[i % 4], 0.8) +
                               circle(x + 360 * t, y + 220 * t * (1 - t) + 9, 8, bulbs[i % 4])
                               for i, t in enumerate([0.08, 0.22, 0.36, 0.5, 0.64, 0.78, 0.92]))
                       for x, y in [(-540, -352), (-180, -352), (180, -352)])
    paving = "".join(oval(x + (row % 2) * 36, y, 35, 9 + row * 1.5, chance.choice(["#6c6478", "#746c80", "#645c70", "#7c7488"]))
                     for row, y in enumerate([72, 94, 119, 147]) for x in range(-576, 577, 72))
    folk = "".join(at(x, 0, path("M0 -44Q22 -26 0 0Q-22 -26 0 -44ZM0 44Q22 26 0 0Q-22 26 0 44Z", "#d84848"),
                      circle(0, 0, 8, "#f0c050"), path("M18 0Q36 -20 52 0Q36 20 18 0Z", "#3c7c58"))
                   for x in range(-540, 541, 72))
    keep(f"{folder}square.jpg", BOARD, rect(*BOARD, down("#141838", "#2c2c60", "#6c4470", "#c07868")),
         stars(90, -540, -370, 1080, 300), moon(-330, -262, 30, "#fff0c8"), houses, church, festoons,
         rect(-540, 58, 1080, 330, "#3c3648"), paving, glow(0, 80, 420, "#ffc878", 0.35), rect(-540, 136, 1080, 168, "#fdf6e8"),
         at(0, LANE, folk), rect(-540, 136, 1080, 168, "#2c1c28c0"), rect(-540, 136, 1080, 9, "#d84848"),
         rect(-540, 295, 1080, 9, "#d84848"), rect(-540, 304, 1080, 70, down("#2c2434", "#181420")), vignette())
    def red(state):
        return raised(circle(0, 0, 50, skin(state, "#ff9c88", "#e03838", "#8c1420")),
                      *([] if state
                        else [around(8, path("M0 -40Q8 -27 0 -15Q-8 -27 0 -40Z", "#fff0e0")), circle(0, 0, 9, "#ffd860")]),
                      depth=4, shadow=3, turns=True)

    def purple(state):
        return raised(circle(0, 4, 38, skin(state, "#f0d8ff", "#ac70ec", "#6c34a8")),
                      path("M0 -34Q4 -48 26 -50Q22 -34 0 -32Z", "#74747e" if state == "-missed" else "#58a858"),
                      *([] if state else [line("M-14 -8Q-22 6 -16 20", "#ffffffa0", 5)]), depth=4, shadow=3, turns=True)

    def yellow(state):
        petal, ribbon = ("#80808a", "#60606a") if state == "-missed" else ("#ffd040", "#ffb820")
        return (raised(path("M0 -24H190L212 0L190 24H0Z", down("#ffffff" if state == "-hit" else "#ffe890", ribbon, ribbon)),
                       depth=3, shadow=3) +
                raised(around(12, path("M0 -54Q14 -36 0 -20Q-14 -36 0 -54Z", petal)),
                       circle(0, 0, 25, skin(state, "#a86c34", "#70401c", "#402008")), depth=2, shadow=3))
    row(folder, red, purple, yellow, ("#ff8070", "#c080ff", "#ffe060"))
    target(folder, "#f8ecd0", "#ffe070")
    keep(f"{folder}flowers.png", centred(150, 240),
         raised(path("M-46 10H46L34 104H-34Z", across("#7c4c2c", "#b87848", "#6c4024")), rect(-50, 4, 100, 20, "#8c5830", 5),
                depth=4),
         *[raised(around(6, circle(0, -15, 11, color)), circle(0, 0, 8, "#ffe070"), depth=2, shadow=2).replace(
             "<g", f'<g transform="translate({x} {y})"', 1)
           for x, y, color in [(-38, -20, "#e04848"), (0, -12, "#f8f8ff"), (38, -20, "#e04848"), (-22, -58, "#f8f8ff"),
                               (22, -58, "#e888b0"), (0, -90, "#e04848")]])
    folk_dancers(folder)


# ---- The disco ----

def space_dancers(folder):
    steel = across("#8890a8", "#f0f4ff", "#98a0b8")
    joint(f"{folder}robot-head.png", (-65, -135, 130, 160), rect(-9, -18, 18, 26, "#5c6480"), line("M0 -88V-112", "#5c6480", 6),
          circle(0, -118, 11, "#ff5080"), rect(-50, -92, 100, 78, steel, 20), rect(-39, -78, 78, 38, "#101830", 12),
          circle(-18, -59, 10, "#40f0ff"), circle(18, -59, 10, "#40f0ff"),
          line("M-20 -27H20", "#101830", 6, stroke_dasharray="1 10"))
    joint(f"{folder}robot-body.png", (-70, -125, 140, 165), rect(-52, -112, 104, 104, steel, 22),
          rect(-32, -92, 64, 42, "#101830", 8),
          "".join(rect(-27 + 11 * i, -55 - h, 8, h, color)
                  for i, (h, color) in enumerate([(14, "#ff5080"), (26, "#ffb040"), (32, "#ffe860"), (20, "#40f0a0"),
                                                  (12, "#40c0ff")])),
          circle(-20, -28, 7, "#ff5080"),
          circle(0, -28, 7, "#ffe860"), circle(20, -28, 7, "#40f0a0"), path("M-26 -10H26L34 26H-34Z", "#5c6480"))
    joint(f"{folder}robot-arm.png", (-30, -26, 60, 135), line("M0 0V66", "#5c6480", 18, stroke_dasharray="9 3", cap="butt"),
          circle(0, 0, 19, steel), path("M-20 66H20V82L12 102L4 84H-4L-12 102L-20 82Z", steel))
    joint(f"{folder}robot-leg.png", (-32, -20, 64, 135), line("M0 0V84", "#5c6480", 20, stroke_dasharray="9 3", cap="butt"),
          path("M-27 110Q-27 78 0 78Q27 78 27 110Z", steel))
    green = radial("#d8ffa8", "#68d070", "#207c48", x=0.4, y=0.3, reach=0.8)
    joint(f"{folder}alien-head.png", (-70, -140, 140, 165),
          line("M-18 -96Q-34 -112 -38 -122M18 -96Q34 -112 38 -122", "#207c48", 6), circle(-39, -124, 10, "#ffe860"),
          circle(39, -124, 10, "#ffe860"), rect(-8, -16, 16, 24, "#48a85c"),
          path("M0 -8Q-54 -40 -50 -72Q-40 -104 0 -104Q40 -104 50 -72Q54 -40 0 -8Z", green),
          *[at(x, -58, oval(0, 0, 14, 21, "#0c1c28"), circle(-4, -8, 5, "#ffffff"), turn=turn)
            for x, turn in ((-22, -22), (22, 22))],
          line("M-10 -24Q0 -17 10 -24", "#0c4c28", 4))
    suit = across("#a02c90", "#ff70d0", "#b03ca0")
    joint(f"{folder}alien-body.png", (-70, -125, 140, 165), path("M-42 -110Q0 -96 42 -110L26 -40L44 28H-44L-26 -40Z", suit),
          path(star(5, 26, 11), "#ffe860", transform="translate(0 -72)"), rect(-29, -46, 58, 12, "#ffe860", 5))
    joint(f"{folder}alien-arm.png", (-30, -26, 60, 135), path("M-16 0A16 16 0 0 1 16 0L26 66H-26Z", suit),
          line("M0 68V80M0 80L-10 96M0 80V100M0 80L10 96", "#68d070", 8))
    joint(f"{folder}alien-leg.png", (-40, -20, 80, 135), path("M-16 0A16 16 0 0 1 16 0L34 92H-34Z", suit),
          rect(-26, 90, 52, 20, "#f0f4ff", 8))


def stars_disco():
    folder = "Nimbrel/CzechRepublicDance/"
    chance.seed(8)
    colors = ["#ff4c9c", "#8c54ff", "#38b8ff", "#40e8b0", "#ffc040"]
    tiles = "".join(path(polygon([(x * near, y), ((x + 1) * near, y), ((x + 1) * far, y2), (x * far, y2)]), chance.choice(colors),
                         opacity=chance.choice([0.25, 0.5, 0.85]), stroke="#140c30", stroke_width=4)
                    for y, y2, near, far in [(62, 92, 92, 106), (92, 136, 106, 126)] for x in range(-7, 7))
    beams = "".join(path(f"M0 -250L{x - 60} 110H{x + 60}Z", down(color + "70", color + "00"))
                    for x, color in zip((-460, -230, 0, 230, 460), colors))
    ball = (glow(0, -262, 130, "#c8d8ff", 0.8) + line("M0 -370V-310", "#8088a8", 5) +
            circle(0, -262, 50, radial("#ffffff", "#98a8d8", "#38406c", x=0.35, y=0.3, reach=0.8)) +
            "".join(line(f"M{-math.sqrt(2500 - y * y):.0f} {y - 262}H{math.sqrt(2500 - y * y):.0f}", "#28305870", 2)
                    for y in range(-40, 41, 13)) +
            "".join(path(f"M0 -312Q{x} -262 0 -212", "none", stroke="#28305870", stroke_width=2) for x in range(-90, 91, 22)))
    planet = (glow(330, -180, 190, "#ff9860", 0.5) +
              circle(330, -180, 74, radial("#ffd8a0", "#e87850", "#6c2848", x=0.35, y=0.3, reach=0.8)) +
              oval(330, -180, 128, 22, "none", stroke="#ffd8a0b0", stroke_width=9, transform="rotate(-16 330 -180)"))
    window = rect(-510, -340, 1020, 380, radial("#342870", "#14103c", "#080824"), 60)
    keep(f"{folder}disco.jpg", BOARD, rect(*BOARD, down("#241c4c", "#100c28")), sunk(window, depth=10),
         stars(140, -500, -330, 1000, 360), planet, glow(-340, -200, 150, "#8060ff", 0.5), circle(-340, -220, 26, "#b8a8ff"),
         *[rect(x, -345, 16, 390, "#302860") for x in (-262, 246)], beams, ball, rect(-540, 60, 1080, 320, "#140c30"), tiles,
         glow(0, 90, 420, "#ff80e0", 0.3), rect(-540, 136, 1080, 168, down("#0c0820", "#1c1444", "#0c0820")),
         "".join(line(f"M{x} 146V294", "#5048a050", 2) for x in range(-540, 541, 60)), rect(-540, 136, 1080, 7, "#ff4c9c"),
         rect(-540, 297, 1080, 7, "#38b8ff"), rect(-540, 304, 1080, 70, "#100c28"), vignette())
    def red(state):
        return (raised(circle(0, 0, 47, skin(state, "#ffb090", "#f04838", "#801428")),
                       *([] if state else [line("M-40 -14Q0 4 42 -10M-36 20Q0 34 36 18", "#ffd0b070", 7)]), depth=4, shadow=3,
                       turns=True) +
                (oval(0, 0, 68, 14, "none", stroke="#c0c0c8" if state == "-missed" else "#ffd8a0", stroke_width=6,
                      transform="rotate(-18)")))

    def purple(state):
        return raised(path(star(1, *([40, 36, 40, 34] * 2)), skin(state, "#ecd0ff", "#9848e8", "#48148c")),
                      *([] if state
                        else [circle(-12, -10, 8, "#6824b080"), circle(14, 6, 11, "#6824b080"), circle(-8, 18, 5, "#6824b080")]),
                      depth=4, shadow=3, turns=True)

    def yellow(state):
        core = "#a0a0a8" if state == "-missed" else "#ffe060"
        return (path("M-10 -44Q120 -34 222 0Q120 34 -10 44Z", across(core, core + "60")) +
                path("M0 -22Q100 -14 190 0Q100 14 0 22Z", across("#ffffff", core + "80")) +
                raised(path(star(8, 54, 34), skin(state, "#fffce0", "#ffd030", "#c07808")), depth=3, shadow=2))
    row(folder, red, purple, yellow, ("#ff8070", "#c080ff", "#ffe060"))
    target(folder, "#d0e8ff", "#60f0ff")
    keep(f"{folder}speaker.png", centred(130, 240),
         raised(rect(-56, -108, 112, 216, across("#201838", "#483c74", "#201838"), 14), depth=4),
         *[sunk(circle(0, y, r, "#0c0818")) + circle(0, y, r * 0.72, radial("#584c8c", "#1c1434")) + circle(0, y, r * 0.28, color)
           for y, r, color in ((-62, 30, "#ff4c9c"), (34, 46, "#38b8ff"))])
    space_dancers(folder)


def make():
    looped("../../puzzles/Ostrevel/CzechRepublicDance/polka", 16, polka())
    looped("../../puzzles/Nimbrel/CzechRepublicDance/disco", 16, disco())
    square()
    stars_disco()
