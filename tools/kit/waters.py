"""The boards of games on the water and in the air. Places and sizes are those of their board files."""
import random

from draw import *
from scenery import fir, frond, moon, ridge, stars
from scraps import BOARD, centred, keep
from sounds import RATE, slide, sound

GOLD = slant("#fff0b0", "#d8a030", "#8c5c14")


def stone_wall(seed, light, dark, rows, height):
    """Courses of hewn blocks from the top of the board down."""
    chance, parts = random.Random(seed), []
    for row in range(rows):
        x = -560 - chance.uniform(0, 90)
        while x < 560:
            width = chance.uniform(height * 1.2, height * 2.1)
            parts.append(rect(round(x), -370 + row * height, round(width) - 4, height - 4, light, 7, opacity=round(chance.uniform(0.72, 1), 2)))
            x += width
    return rect(*BOARD, dark) + raised(grained("0.035", 0.4, *parts), depth=3, shadow=2)


def sign(name, x, y, size, color="#fffbe8"):
    """Those of the drops' colours."""
    forms = {"▲": polygon([(0, -0.5), (0.55, 0.45), (-0.55, 0.45)]), "●": "M-0.5 0a0.5 0.5 0 0 1 1 0a0.5 0.5 0 0 1-1 0Z",
             "◆": polygon([(0, -0.6), (0.6, 0), (0, 0.6), (-0.6, 0)])}
    return at(x, y, path(forms[name], color), scale=size)


def chirp(low, high, seconds):
    """What a drop says as it falls into water."""
    samples, phase = [], 0
    for i in range(int(RATE * seconds)):
        t = i / RATE / seconds
        phase += 2 * math.pi * (low + (high - low) * t * t) / RATE
        samples.append(math.sin(phase) * math.sin(math.pi * t ** 0.4) * (1 - t))
    return samples


def lismore_water_drop():
    """Stone heads drip into a pool. The wall shows a pyramid at night, whose colours only the lake tells."""
    folder = "Korvanth/LismoreWaterDrop/"
    colors = {"▲": ("#f06048", "#b02818"), "●": ("#ffe070", "#d09818"), "◆": ("#60a8f0", "#2058b0")}
    widths = 170, 146, 122, 98, 74

    def head(x):
        stone, dark = slant("#a8b8a0", "#5c7060"), "#182820"
        return at(x, -234, raised(path("M-50-46Q-54 22-34 42Q0 62 34 42Q54 22 50-46Q0-66-50-46Z", stone), depth=4, shadow=5),
                  raised(path("M-46-10Q-24-26-8-10L-10 4Q-28 8-42 0ZM46-10Q24-26 8-10L10 4Q28 8 42 0Z", "#c8d4b8"), depth=2, shadow=1),
                  circle(-25, -6, 6, dark), circle(25, -6, 6, dark),
                  sunk(path("M-25 16Q0 8 25 16Q30 44 0 46Q-30 44-25 16Z", dark), depth=3),
                  path("M-18 17l5 9l5-10ZM18 17l-5 9l-5-10Z", "#e8ecd8"), scale=0.92)
    chance = random.Random(5)
    night = rect(-104, -204, 208, 140, down("#141c48", "#3c4c88")) + rect(-104, -64, 208, 140, down("#20407c", "#0c1c40"))
    night += glow(62, -172, 46, "#fff0c0") + circle(62, -172, 13, "#fff4d0")
    night += "".join(circle(chance.uniform(-100, 100), chance.uniform(-200, -90), 1.3, "#ffffff") for _ in range(26))
    for step, (width, name) in enumerate(zip(widths, "●◆▲▲◆")):
        night += rect(-width / 2, -64 - 25 * (step + 1), width, 24, "#0c1228") + rect(-width / 2, -64 - 25 * (step + 1), width, 3, "#40508c")
        night += rect(-width / 2, -63 + 25 * step, width, 24, down(*colors[name])) + sign(name, 0, -51 + 25 * step, 15)
    night += "".join(line(f"M{chance.uniform(-102, 40):.0f} {chance.uniform(-58, 72):.0f}q15-3 30 0t30 0", "#c8e4ff", 1.3, opacity=0.35)
                     for _ in range(20))
    frame = raised(path("M-118-218H118V90H-118ZM-104-204V76H104V-204Z", slant("#c0c8a8", "#707c60")), depth=4, shadow=6)
    lintel = raised(grained("0.04", 0.35, rect(-560, -372, 1120, 82, down("#98a890", "#5c6c5c"))), depth=5, shadow=8)
    lintel += sunk(line("".join(f"M{x}-312v-32h42v20h-22" for x in range(-532, 540, 60)), "#48584c", 7), depth=2)
    pool = rect(-540, 286, 1080, 90, down("#48c0b8", "#0c4858"))
    pool += "".join(line(f"M{chance.uniform(-540, 480):.0f} {chance.uniform(296, 366):.0f}q14-4 28 0t28 0", "#d8fff0", 2, opacity=0.45)
                    for _ in range(46)) + line("M-540 287H540", "#d0fff0", 2.5, opacity=0.7)
    moss = "".join(oval(chance.uniform(-540, 540), 284, chance.uniform(14, 50), chance.uniform(3, 9), "#3c7840") for _ in range(30))
    ferns = "".join(frond(x, y, length, turn, color) for x, y, length, turn, color in
                    [(-535, 300, 170, 14, "#1c5030"), (-545, 310, 130, 48, "#2c7040"), (535, 300, 170, -14, "#1c5030"),
                     (545, 310, 130, -48, "#2c7040"), (-540, -300, 90, 120, "#2c7040"), (540, -300, 90, -120, "#2c7040")])
    keep(folder + "cave.jpg", BOARD, stone_wall(3, slant("#647c6c", "#3c5448"), "#101c18", 9, 84),
         rect(*BOARD, radial("#00000000", "#000000a0", reach=0.75)), lintel, *map(head, (-400, -285, -170, 170, 285, 400)), night, frame, moss, pool, ferns)

    for slot, width in enumerate(widths):
        keep(f"{folder}disk{slot}.png", centred(width + 12, 42), raised(rect(-width / 2, -15, width, 30, down("#e8e8e8", "#b0b0b0"), 9), depth=3, shadow=2))
    drop = "M0-30C5-14 20-4 20 10A20 20 0 0 1-20 10C-20-4-5-14 0-30Z"
    keep(folder + "drop.png", centred(48, 66), path(drop, radial("#f4f4f4", "#a8a8a8", x=0.4, y=0.55, reach=0.7), stroke="#303030", stroke_width=2),
         oval(-9, 2, 4, 7, "#ffffffc0"), face=[10, 28, 28, 28])
    keep(folder + "bowl.png", centred(216, 84), raised(path("M-102-22Q-92 34-34 36H34Q92 34 102-22Z", GOLD), depth=4, shadow=3),
         raised(rect(-106, -32, 212, 15, GOLD, 7), depth=2, shadow=2),
         sunk(line("M-72-4q12 16 24 0t24 0t24 0t24 0t24 0t24 0", "#8c5c14", 4), depth=1))

    sound("../../puzzles/" + folder + "drop", 0.5, (0, chirp(420, 1500, 0.11)), (0.09, chirp(700, 1900, 0.07)))


def hobart_tortoises():
    """A round basin in a temple's court, from above."""
    folder, chance = "Korvanth/HobartTortoises/", random.Random(8)
    tiles = "".join(rect(x * 90 - 45 + (y % 2) * 45, y * 60 - 30, 87, 57, chance.choice(["#b8683c", "#a85c34", "#c07848", "#b06440"]), 4)
                    for x in range(-7, 8) for y in range(-7, 8))
    rays = around(24, raised(path("M0-352L17-322L0-300L-17-322Z", "#e0a83c"), depth=2, shadow=1))
    rim = raised(grained("0.03", 0.25, path(loop(365) + loop(292), slant("#f0dcb0", "#b8945c"))), depth=6, shadow=9)
    bowl = sunk(circle(0, 0, 294, "#408c80"), depth=14)
    urns = "".join(at(x, y, *(frond(0, 0, 92, turn, color) for turn, color in zip(range(0, 360, 40), ["#1c6c38", "#2c8c48"] * 5)),
                      raised(circle(0, 0, 17, "#8c3c1c"), depth=3)) for x in (-455, 455) for y in (-275, 275))
    keep(folder + "court.jpg", BOARD, rect(*BOARD, "#5c2c18"), raised(grained("0.04", 0.3, tiles), depth=2, shadow=0), urns, rim, rays, bowl)

    waves = "".join(line(f"M{x:.0f} {y:.0f}q16-7 32 0t32 0", "#ffffff", 3, opacity=0.5)
                    for x, y in ((chance.uniform(-200, 140), chance.uniform(-200, 200)) for _ in range(26)))
    lilies = "".join(at(x, y, path(f"M0 0L{r} -4A{r} {r} 0 1 1 {r * 0.8} {-r * 0.6}Z", radial("#98dc78", "#58a848")),
                        circle(-4, 4, r * 0.24, "#ffc8e0") if r > 20 else "", turn=turn)
                     for x, y, r, turn in [(-225, -95, 25, 30), (-198, -142, 17, 200), (214, 128, 26, 120), (238, 78, 16, 10),
                                           (-120, 232, 22, 80), (105, -238, 20, 250)])
    keep(folder + "water.png", centred(600, 600), circle(0, 0, 292, radial("#d8fff4", "#b0f0e4", "#88d4cc")), waves, lilies)

    skin, shell = slant("#c8dc88", "#7c9c48"), radial("#d89c50", "#8c5420", x=0.4, y=0.35, reach=0.75)
    limbs = "".join(at(x, y, oval(0, 0, 11, 20, skin, stroke="#3c4c20", stroke_width=2), turn=turn)
                    for x, y, turn in [(-31, -24, -52), (31, -24, 52), (-27, 29, -130), (27, 29, 130)])
    head = oval(0, -51, 13, 18, skin, stroke="#3c4c20", stroke_width=2) + circle(-6, -58, 3, "#202010") + circle(6, -58, 3, "#202010")
    plates = line("M0-14L13-7V8L0 16L-13 8V-7ZM0-14V-36M13-7L31-16M13 8L29 22M0 16V38M-13 8L-29 22M-13-7L-31-16", "#5c3010", 3.5)
    keep(folder + "tortoise.png", centred(120, 150), at(0, 5, raised(limbs, path("M0 36l6 14h-12Z", "#7c9c48"), head, depth=2, shadow=3),
         raised(oval(0, 0, 35, 40, shell), depth=4, shadow=3), plates))
    sound("../../puzzles/" + folder + "paddle", 0.35, (0, slide(0.2)), (0.12, chirp(200, 500, 0.12)), (0.24, slide(0.16)))


def colorado_fireflies():
    """A clearing at night, and a lantern that fills with light."""
    folder, chance = "Korvanth/ColoradoFireflies/", random.Random(4)
    random.seed(12)
    sky = rect(*BOARD, down("#0c1440", "#28387c", "#584888")) + stars(130, -540, -370, 1080, 330) + moon(330, -235, 46, "#fff4d0")
    hills = ridge(-560, 560, 20, 60, "#1c2858") + ridge(-560, 560, 80, 40, "#141e44")
    lake = oval(40, 175, 420, 60, down("#6878b8", "#1c2858")) + "".join(
        line(f"M{x:.0f} {y:.0f}h{w:.0f}", "#fff4d0", 2, opacity=0.5) for x, y, w in
        ((320 + chance.uniform(-50, 30), chance.uniform(130, 225), chance.uniform(10, 50)) for _ in range(12)))
    trees = "".join(fir(x, y, h, color) for x, y, h, color in
                    [(-480, 190, 330, "#101a38"), (-395, 200, 260, "#0c1530"), (-300, 190, 190, "#101a38"), (500, 200, 340, "#0c1530"),
                     (420, 205, 230, "#101a38"), (-530, 240, 300, "#080e22")])
    bank = path("M-540 240Q-300 190-60 238T540 214V370H-540Z", down("#183050", "#060c18"))
    grass = "".join(line(f"M{x:.0f} {y:.0f}q{lean:.0f}-22 {lean * 2:.0f}-{h:.0f}", chance.choice(["#1c3c50", "#28506c", "#14283c"]), 3)
                    for x, y, lean, h in ((chance.uniform(-540, 540), chance.uniform(255, 372), chance.uniform(-7, 7), chance.uniform(28, 52))
                                          for _ in range(240)))
    toads = "".join(at(x, y, glow(0, -16, 46, "#60e8d8", 0.6), path("M-5 0Q-3-12-4-20H4Q3-12 5 0Z", "#c8f0e8"),
                       path("M-20-18Q0-46 20-18Q0-12-20-18Z", down("#a0fff0", "#38a8a0")), scale=size)
                    for x, y, size in [(-430, 318, 1.2), (-395, 335, 0.8), (438, 300, 1), (474, 324, 1.4), (130, 340, 0.7)])
    keep(folder + "night.jpg", BOARD, sky, hills, trees, lake, bank, toads, grass)

    glass = path("M-44-52Q-58 0-44 62H44Q58 0 44-52Z", "#a8c8e828", stroke="#d8ecff", stroke_width=2)
    brass = "".join(raised(path(d, GOLD), depth=3, shadow=2) for d in
                    ["M-52-52Q0-104 52-52Z", "M-54 60H54L62 82H-62Z", "M-9-82H9V-94H-9Z"])
    ring = line("M-22-98A22 20 0 1 1 22-98", "#b88430", 6)
    bars = "".join(line(f"M{x}-52Q{x * 1.3:.0f} 0 {x} 62", "#c89438", 4) for x in (-44, 44))
    keep(folder + "lantern.png", centred(180, 270), circle(0, 5, 86, "none", stroke="#fff0a8", stroke_width=2, stroke_dasharray="7 9", opacity=0.6),
         glass, bars, ring, brass, line("M-30-36Q-38 0-31 40", "#ffffff", 5, opacity=0.5))

    def bug(x, y, turn, size=1):
        return at(x, y, glow(13, 5, 34, "#e8ff60"), oval(13, 5, 13, 8, radial("#ffffe0", "#d8f040")), oval(-4, 0, 9, 7, "#4c3420"),
                  circle(-13, -1, 6, "#c84828"), line("M-17-5q-6-6-10-4M-15-6q-3-8-8-9", "#d8b088", 1.6),
                  at(0, -5, oval(4, -12, 6, 15, "#e8f4ffb0"), turn=38), at(0, -5, oval(-2, -12, 6, 14, "#e8f4ffd0"), turn=8), scale=size, turn=turn)
    keep(folder + "firefly.png", centred(96, 84), bug(0, 4, 0))
    places = [(-16, 30, 20), (18, 6, -30), (-14, -18, 160), (20, 40, 200), (-24, 4, 80), (6, -32, 10), (2, 20, -60), (24, -22, 120)]
    for quarter in (1, 2, 3, 4):
        keep(f"{folder}inside{quarter}.png", centred(110, 130), *(bug(x, y, turn, 0.55) for x, y, turn in places[:2 * quarter]))
        keep(f"{folder}glow{quarter}.png", centred(400, 400), circle(0, 0, 70 + 30 * quarter,
             radial((0, "#fff8a0"), (0.3, "#ffe860a0"), (1, "#ffd83000")), opacity=0.45 + 0.13 * quarter), zoom=0.4, unitsPerPixel=0.025)


def make():
    colorado_fireflies()
    hobart_tortoises()
    lismore_water_drop()
