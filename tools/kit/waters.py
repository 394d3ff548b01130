"""The boards of games on the water and in the air. Places and sizes are those of their board files."""
import random

from draw import *
from scenery import cloud, fir, frond, mist, moon, ridge, stars
from scraps import BOARD, centred, keep
from sounds import RATE, WOOD, beginning_at, note, slide, sound

GOLD = slant("#fff0b0", "#d8a030", "#8c5c14")


def stone_wall(seed, light, dark, rows, height):
    """Courses of hewn blocks from the top of the board down."""
    chance, parts = random.Random(seed), []
    for row in range(rows):
        x = -560 - chance.uniform(0, 90)
        while x < 560:
            width = chance.uniform(height * 1.2, height * 2.1)
            parts.append(rect(round(x), -370 + row * height, round(width) - 4, height - 4, light, 7,
                              opacity=round(chance.uniform(0.72, 1), 2)))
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
                  raised(path("M-46-10Q-24-26-8-10L-10 4Q-28 8-42 0ZM46-10Q24-26 8-10L10 4Q28 8 42 0Z", "#c8d4b8"), depth=2,
                         shadow=1),
                  circle(-25, -6, 6, dark), circle(25, -6, 6, dark),
                  sunk(path("M-25 16Q0 8 25 16Q30 44 0 46Q-30 44-25 16Z", dark), depth=3),
                  path("M-18 17l5 9l5-10ZM18 17l-5 9l-5-10Z", "#e8ecd8"), scale=0.92)
    chance = random.Random(5)
    night = rect(-104, -204, 208, 140, down("#141c48", "#3c4c88")) + rect(-104, -64, 208, 140, down("#20407c", "#0c1c40"))
    night += glow(62, -172, 46, "#fff0c0") + circle(62, -172, 13, "#fff4d0")
    night += "".join(circle(chance.uniform(-100, 100), chance.uniform(-200, -90), 1.3, "#ffffff") for _ in range(26))
    for step, (width, name) in enumerate(zip(widths, "●◆▲▲◆")):
        night += (rect(-width / 2, -64 - 25 * (step + 1), width, 24, "#0c1228") +
                  rect(-width / 2, -64 - 25 * (step + 1), width, 3, "#40508c"))
        night += (rect(-width / 2, -63 + 25 * step, width, 24, down(*colors[name])) +
                  sign(name, 0, -51 + 25 * step, 20, "#2a1c10" if name == "●" else "#fffbe8"))
    night += "".join(line(f"M{chance.uniform(-102, 40):.0f} {chance.uniform(-58, 72):.0f}q15-3 30 0t30 0", "#c8e4ff", 1.3,
                          opacity=0.35)
                     for _ in range(20))
    frame = raised(path("M-118-218H118V90H-118ZM-104-204V76H104V-204Z", slant("#c0c8a8", "#707c60")), depth=4, shadow=6)
    lintel = raised(grained("0.04", 0.35, rect(-560, -372, 1120, 82, down("#98a890", "#5c6c5c"))), depth=5, shadow=8)
    lintel += sunk(line("".join(f"M{x}-312v-32h42v20h-22" for x in range(-532, 540, 60)), "#48584c", 7), depth=2)
    pool = rect(-540, 286, 1080, 90, down("#48c0b8", "#0c4858"))
    pool += ("".join(line(f"M{chance.uniform(-540, 480):.0f} {chance.uniform(296, 366):.0f}q14-4 28 0t28 0", "#d8fff0", 2,
                          opacity=0.45)
                     for _ in range(46)) +
             line("M-540 287H540", "#d0fff0", 2.5, opacity=0.7))
    moss = "".join(oval(chance.uniform(-540, 540), 284, chance.uniform(14, 50), chance.uniform(3, 9), "#3c7840")
                   for _ in range(30))
    ferns = "".join(frond(x, y, length, turn, color) for x, y, length, turn, color in
                    [(-535, 300, 170, 14, "#1c5030"), (-545, 310, 130, 48, "#2c7040"), (535, 300, 170, -14, "#1c5030"),
                     (545, 310, 130, -48, "#2c7040"), (-540, -300, 90, 120, "#2c7040"), (540, -300, 90, -120, "#2c7040")])
    keep(folder + "cave.jpg", BOARD, stone_wall(3, slant("#647c6c", "#3c5448"), "#101c18", 9, 84),
         rect(*BOARD, radial("#00000000", "#000000a0", reach=0.75)), lintel, *map(head, (-400, -285, -170, 170, 285, 400)), night,
         frame, moss, pool, ferns)

    for slot, width in enumerate(widths):
        keep(f"{folder}disk{slot}.png", centred(width + 12, 42),
             raised(rect(-width / 2, -15, width, 30, down("#e8e8e8", "#b0b0b0"), 9), depth=3, shadow=2))
    drop = "M0-30C5-14 20-4 20 10A20 20 0 0 1-20 10C-20-4-5-14 0-30Z"
    keep(folder + "drop.png", centred(48, 66),
         path(drop, radial("#f4f4f4", "#a8a8a8", x=0.4, y=0.55, reach=0.7), stroke="#303030", stroke_width=2),
         oval(-9, 2, 4, 7, "#ffffffc0"), face=[10, 28, 28, 28])
    keep(folder + "bowl.png", centred(216, 84), raised(path("M-102-22Q-92 34-34 36H34Q92 34 102-22Z", GOLD), depth=4, shadow=3),
         raised(rect(-106, -32, 212, 15, GOLD, 7), depth=2, shadow=2),
         sunk(line("M-72-4q12 16 24 0t24 0t24 0t24 0t24 0t24 0", "#8c5c14", 4), depth=1))

    sound("../../puzzles/" + folder + "drop", 0.5, (0, chirp(420, 1500, 0.11)), (0.09, chirp(700, 1900, 0.07)))


def hobart_tortoises():
    """A round basin in a temple's court, from above."""
    folder, chance = "Korvanth/HobartTortoises/", random.Random(8)
    tiles = "".join(rect(x * 90 - 45 + (y % 2) * 45, y * 60 - 30, 87, 57,
                         chance.choice(["#b8683c", "#a85c34", "#c07848", "#b06440"]), 4)
                    for x in range(-7, 8) for y in range(-7, 8))
    rays = around(24, raised(path("M0-352L17-322L0-300L-17-322Z", "#e0a83c"), depth=2, shadow=1))
    rim = raised(grained("0.03", 0.25, path(loop(365) + loop(292), slant("#f0dcb0", "#b8945c"))), depth=6, shadow=9)
    bowl = sunk(circle(0, 0, 294, "#408c80"), depth=14)
    urns = "".join(at(x, y, *(frond(0, 0, 92, turn, color) for turn, color in zip(range(0, 360, 40), ["#1c6c38", "#2c8c48"] * 5)),
                      raised(circle(0, 0, 17, "#8c3c1c"), depth=3))
                   for x in (-455, 455) for y in (-275, 275))
    keep(folder + "court.jpg", BOARD, rect(*BOARD, "#5c2c18"), raised(grained("0.04", 0.3, tiles), depth=2, shadow=0), urns, rim,
         rays, bowl)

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
    head = (oval(0, -51, 13, 18, skin, stroke="#3c4c20", stroke_width=2) + circle(-6, -58, 3, "#202010") +
            circle(6, -58, 3, "#202010"))
    plates = line("M0-14L13-7V8L0 16L-13 8V-7ZM0-14V-36M13-7L31-16M13 8L29 22M0 16V38M-13 8L-29 22M-13-7L-31-16", "#5c3010", 3.5)
    keep(folder + "tortoise.png", centred(120, 150),
         at(0, 5, raised(limbs, path("M0 36l6 14h-12Z", "#7c9c48"), head, depth=2, shadow=3),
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
    trees = "".join(fir(x, y, h, color)
                    for x, y, h, color in [(-480, 190, 330, "#101a38"), (-395, 200, 260, "#0c1530"), (-300, 190, 190, "#101a38"),
                                           (500, 200, 340, "#0c1530"), (420, 205, 230, "#101a38"), (-530, 240, 300, "#080e22")])
    bank = path("M-540 240Q-300 190-60 238T540 214V370H-540Z", down("#183050", "#060c18"))
    grass = "".join(line(f"M{x:.0f} {y:.0f}q{lean:.0f}-22 {lean * 2:.0f}-{h:.0f}",
                         chance.choice(["#1c3c50", "#28506c", "#14283c"]), 3)
                    for x, y, lean, h in ((chance.uniform(-540, 540), chance.uniform(255, 372), chance.uniform(-7, 7),
                                           chance.uniform(28, 52))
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
    keep(folder + "lantern.png", centred(180, 270),
         circle(0, 5, 86, "none", stroke="#fff0a8", stroke_width=2, stroke_dasharray="7 9", opacity=0.6), glass, bars, ring,
         brass, line("M-30-36Q-38 0-31 40", "#ffffff", 5, opacity=0.5))

    def bug(x, y, turn, size=1):
        return at(x, y, glow(13, 5, 34, "#e8ff60"), oval(13, 5, 13, 8, radial("#ffffe0", "#d8f040")),
                  oval(-4, 0, 9, 7, "#4c3420"), circle(-13, -1, 6, "#c84828"),
                  line("M-17-5q-6-6-10-4M-15-6q-3-8-8-9", "#d8b088", 1.6), at(0, -5, oval(4, -12, 6, 15, "#e8f4ffb0"), turn=38),
                  at(0, -5, oval(-2, -12, 6, 14, "#e8f4ffd0"), turn=8), scale=size, turn=turn)
    keep(folder + "firefly.png", centred(96, 84), bug(0, 4, 0))
    places = [(-16, 30, 20), (18, 6, -30), (-14, -18, 160), (20, 40, 200), (-24, 4, 80), (6, -32, 10), (2, 20, -60),
              (24, -22, 120)]
    for quarter in (1, 2, 3, 4):
        keep(f"{folder}inside{quarter}.png", centred(110, 130), *(bug(x, y, turn, 0.55) for x, y, turn in places[:2 * quarter]))
        keep(f"{folder}glow{quarter}.png", centred(400, 400),
             circle(0, 0, 70 + 30 * quarter, radial((0, "#fff8a0"), (0.3, "#ffe860a0"), (1, "#ffd83000")),
                    opacity=0.45 + 0.13 * quarter),
             zoom=0.4, unitsPerPixel=0.025)


def foggy_boat():
    """A sea in the fog, seen over the bow."""
    folder, chance = "Tavrenne/FoggyBoat/", random.Random(9)
    random.seed(5)
    wood, dark = down("#d09858", "#8c5428"), "#4c2c14"
    sky = rect(-540, -370, 1080, 190, down("#7c7898", "#d8b8a8", "#f4dcc0")) + glow(-250, -215, 170, "#fff0d0", 0.8)
    cliffs = (path("M-540-176V-262Q-470-290-420-240T-320-196L-270-176Z", "#a08c98") +
              path("M540-176V-240Q470-262 420-222T330-188L290-176Z", "#a898a0"))
    sea = rect(-540, -180, 1080, 550, down("#c0c0c0", "#6c94a0", "#2c5c74", "#143c54"))
    keep(folder + "sea.jpg", BOARD, sky, cliffs, sea, mist(-180, "#f4e8e0b0", 12, 560), mist(-140, "#e8e4e070", 10, 560))

    strokes = []
    for row in range(26):  # the nearer, the larger
        near = row / 25
        for _ in range(15 - row // 3):
            x, width = chance.uniform(-540, 500), (14 + 60 * near) * chance.uniform(0.7, 1.3)
            y = -360 + 720 * near ** 1.3 + chance.uniform(-8, 8)
            wave = f"M{x:.0f} {y:.0f}q{width / 4:.0f}-{2 + 6 * near:.0f} {width / 2:.0f} 0t{width / 2:.0f} 0"
            strokes.append(line(wave, "#e8fcff", round(1.5 + 2.5 * near, 1), opacity=round(0.25 + 0.3 * near, 2)))
    keep(folder + "waves.png", (-540, -370, 1080, 740), *strokes)

    def boat(*more):
        hull = raised(path("M0-170C70-110 118 0 120 150H-120C-118 0-70-110 0-170Z", wood), depth=6, shadow=10)
        deck = sunk(path("M0-128C52-84 92 10 94 150H-94C-92 10-52-84 0-128Z", down("#e8bc80", "#b87c44")), depth=6)
        planks = line("M0-118V150M-34-78V150M34-78V150M-66-10V150M66-10V150", "#8c5428", 2.5, opacity=0.7)
        bench = raised(rect(-76, 12, 152, 22, wood, 5), depth=3, shadow=4)
        return hull + deck + planks + bench + "".join(more)
    holes = "".join(sunk(path(d, "#123448"), depth=5)
                    for d in ["M-70-10l24-14l14 22l26 4l-18 24l4 30l-34-12l-22 14l2-34Z",
                              "M22-70l22 12l-4 24l16 18l-26 2l-16 18l-4-30l-14-16Z"])
    keep(folder + "boat.png", centred(260, 350), boat())
    keep(folder + "wrecked.png", centred(260, 350),
         at(0, 0, boat(holes, line("M-88 60L-20 96M30 40L84 84M-10-96L30-40", dark, 7)), turn=7))
    keep(folder + "crack.png", centred(100, 90),
         path("M-40-4L-22-20L-12-12L4-32L12-16L34-20L28-2L42 10L20 16L14 32L-4 20L-24 28L-22 10Z", "#14384c", stroke="#f0d0a0",
              stroke_width=4),
         line("M-40-4l-8 2M42 10l6 4M4-32l2-8M-24 28l-6 8", dark, 4))
    spokes = around(8, raised(path("M-5-30L-4-86Q-9-100 0-108Q9-100 4-86L5-30Z", wood), depth=2, shadow=2))
    keep(folder + "wheel.png", centred(230, 230), spokes, raised(path(loop(74) + loop(56), wood), depth=4, shadow=4),
         raised(circle(0, 0, 26, GOLD), depth=3, shadow=3))
    keep(folder + "hand.png", centred(90, 110),
         raised(path("M-24 50V14Q-34-26-8-34Q26-40 32-12Q34 6 24 16V50Z", "#e8b088"), depth=3, shadow=4),
         line("M-14-28V-6M0-33V-8M14-32V-8", "#a86848", 3), raised(rect(-30, 26, 60, 28, "#28486c", 5), depth=3, shadow=2))

    foam = path("M-98 34Q-84 14-60 26Q-30 8 0 24Q34 8 62 26Q88 14 98 34Q60 56 0 54Q-62 56-98 34Z", "#e8fcffc0")
    stone = slant("#a8a4a8", "#4c4c58")
    things = {"rock": raised(path("M-78 36L-60-14L-30-30L-12-66L22-58L38-20L66-6L80 36Z", stone), depth=6) +
              line("M-12-62L-2-20L-26 10M30-24L22 12", "#3c3c48", 3),
              "reef": raised(path("M-82 36L-66-2L-40-6L-28-44L-8-40L4 2L20 4L30-34L52-30L62 8L80 36Z",
                                  slant("#c08878", "#683c40")),
                             depth=5) +
              line("M-50 24q-10-16 2-30M40 24q10-18-2-34", "#5c9c58", 6),
              "barrel": at(0, 4, raised(path("M-44-52Q-62 0-44 42H44Q62 0 44-52Z", wood), depth=5),
                           line("M-52-26H52M-52 18H52", "#484850", 9),
                           oval(0, -52, 44, 12, "#e0b070", stroke=dark, stroke_width=3), turn=14),
              "crate": at(0, -2, raised(rect(-54, -54, 108, 92, wood, 4), depth=5),
                          line("M-46-46L46 30M46-46L-46 30", dark, 7, opacity=0.6),
                          line("M-50-50H50V34H-50Z", dark, 8, opacity=0.7), turn=-9),
              "buoy": at(0, 0, raised(path("M-46 34L-22-46H22L46 34Z", "#d84830"), depth=5),
                         path("M-35-4H35L40 18H-40Z", "#f8f0e0"), rect(-4, -78, 8, 34, "#404048"), circle(0, -78, 10, "#ffe060"),
                         turn=-6),
              "log": raised(path("M-92-14Q-104 8-92 32H92Q104 8 92-14Z", down("#a87848", "#5c3c20")), depth=5) +
              oval(92, 9, 13, 23, "#e0b880", stroke=dark, stroke_width=3) +
              line("M-70-2H40M-50 14H66M-30-14L-48-52M-48-52l-16-6", "#4c3018", 5),}
    for name, picture in things.items():
        keep(f"{folder}{name}.png", centred(220, 180), picture, foam)
    keep(folder + "hull.png", centred(260, 200),
         raised(path("M-120-10Q-104 60-40 66H92L104-22L84-10L70-34L44-8Z", wood), depth=5), line("M20-10V-92", dark, 9),
         path("M20-88Q-52-70-58-22Q-24-40 14-24Z", "#e8dcc8"), line("M-104 12H92M-92 36H92", dark, 3),
         path("M-124 62Q-40 34 124 60Q60 86-40 84Q-100 84-124 62Z", "#e8fcffc0"))
    keep(folder + "stern.png", centred(200, 170),
         raised(path("M-84-26L-62-10L-50-34L-24-14H70L82 46Q10 62-74 52Z", wood), depth=5), rect(14, -2, 26, 24, "#20384c"),
         line("M-70 26H74", dark, 3), path("M-92 52Q0 30 94 50Q40 76-40 72Q-80 70-92 52Z", "#e8fcffc0"))

    def wing(side):
        return path(f"M0-6Q{side * 40}-52 {side * 112}-40Q{side * 84}-20 {side * 74}-8"
                    f"Q{side * 54}-10 {side * 46} 4Q{side * 24} 0 0 12Z", down("#3c6cb0", "#182c58"), stroke="#0c1830",
                    stroke_width=2.5)
    keep(folder + "wing.png", (-4, -60, 124, 80), wing(1), pivot=[0.03, 0.35])
    keep(folder + "bird.png", centred(60, 90),
         path("M0-36Q15-26 13 4L20 36Q0 26-20 36L-13 4Q-15-26 0-36Z", down("#e87838", "#284c88"), stroke="#0c1830",
              stroke_width=2.5))
    keep(folder + "gliding.png", centred(250, 120), wing(-1), wing(1),
         path("M0-36Q15-26 13 4L20 36Q0 26-20 36L-13 4Q-15-26 0-36Z", down("#e87838", "#284c88"), stroke="#0c1830",
              stroke_width=2.5))
    keep(folder + "passing.png", centred(240, 130),
         path("M86 8Q60-16 10-10Q-40-10-92 8L-60 16Q-10 34 40 22Z", down("#3c6cb0", "#182c58"), stroke="#0c1830",
              stroke_width=2.5),
         path("M10-6Q4-52-52-58Q-40-30-34-4Z", "#4c7cc0", stroke="#0c1830", stroke_width=2.5),
         path("M84 4L108 12L82 14Z", "#f0a030"), circle(70, 2, 4, "#ffffff"))
    hull = raised(path("M-150 50Q-130 110-90 112H100Q136 106 150 40L90 54H-80Z", down("#8c4c30", "#48241c")), depth=5, shadow=6)
    sails = "".join(raised(path(sail, down("#fff8e8", "#d8c4a8")), depth=3) for sail in (
        f"M{x} {top}Q{x + 58} {(top + low) / 2} {x} {low}H{x - 44}Q{x - 8} {(top + low) / 2} {x - 44} {top}Z"
        for x, top, low in [(-60, -92, -36), (-60, -30, 36), (24, -132, -66), (24, -60, 34), (102, -88, -34), (102, -28, 30)]))
    keep(folder + "ship.png", centred(330, 300), line("M-70 54V-108M14 54V-144M92 54V-100", dark, 7), sails, hull,
         path("M14-144q22-12 40 2l-4 16q-18-8-36 0Z", "#d83828"),
         "".join(circle(x, 76, 6, "#ffe080") for x in range(-80, 101, 36)))
    keep(folder + "fog.png", centred(1080, 300),
         *(blurred(26,
                   oval(chance.uniform(-270, 270), chance.uniform(-32, 32), chance.uniform(90, 180), chance.uniform(20, 42),
                        "#f4f0f0"))
           for _ in range(16)),
         zoom=0.25, unitsPerPixel=0.04)

    chance = random.Random(2)
    low, wash = 0, []
    for i in range(3 * RATE):  # whole swells, so that it loops
        low += (chance.uniform(-1, 1) - low) * 0.06
        wash.append(low * (0.6 + 0.4 * math.sin(2 * math.pi * i / RATE / 3)))
    sound("../../puzzles/" + folder + "waves", 0.16, (0, wash), fade=1)
    chug = [sum(math.sin(2 * math.pi * 48 * times * i / RATE) / times for times in range(1, 20)) *
            (0.35 + 0.65 * abs(math.sin(2 * math.pi * 4 * i / RATE))) for i in range(RATE)]
    sound("../../puzzles/" + folder + "engine", 0.35, (0, beginning_at(RATE // 96, chug)), fade=1)
    sound("../../puzzles/" + folder + "splash", 0.5, (0, slide(0.5)), (0.2, chirp(150, 500, 0.2)), (0.35, chirp(300, 900, 0.12)))


def wangaratta_fishing():
    """A mountain lake in the morning, and all that is needed to fish there."""
    folder, chance = "Korvanth/WangarattaFishing/", random.Random(6)
    random.seed(21)
    sky = (rect(-540, -370, 1080, 260, down("#58a8e0", "#b8e0f4", "#fff0d0")) + cloud(-330, -300, 0.7, "#ffffffd0") +
           cloud(180, -296, 0.8, "#ffffffc0"))
    peaks = "".join(
        path(f"M{x - w} -150L{x} {top}L{x + w} -150Z", color) +
        path(f"M{x} {top}L{x - w * 0.22:.0f} {top + 34}l{w * 0.12:.0f}-8l{w * 0.1:.0f} 12l{w * 0.12:.0f}-10l{w * 0.1:.0f} 6Z",
             "#f8fcff")
        for x, top, w, color in [(-400, -290, 210, "#7c9cb8"), (-170, -262, 190, "#6c8cac"), (130, -300, 230, "#7494b0"),
                                 (410, -270, 210, "#6484a4")])
    woods = "".join(fir(x, -140 + chance.uniform(-4, 6), chance.uniform(34, 62), chance.choice(["#2c6048", "#245038", "#387050"]))
                    for x in range(-550, 560, 17))
    water = rect(-540, -146, 1080, 520, down("#b0dce8", "#48a0c0", "#1c6488", "#124460"))
    glints = "".join(line(f"M{chance.uniform(-540, 500):.0f} {-140 + 420 * t ** 1.4:.0f}h{12 + 46 * t:.0f}", "#ffffff",
                          round(1 + 2 * t, 1), opacity=0.4)
                     for t in (chance.random() for _ in range(120)))
    planks = "".join(raised(grained("0.012 0.2", 0.35, rect(x, 298, 86, 80, down("#b88450", "#84582c"), 3)), depth=3, shadow=3)
                     for x in range(-540, 540, 89))
    pier = rect(-540, 292, 1080, 90, "#3c2410") + planks
    keep(folder + "lake.jpg", BOARD, sky, peaks, woods, water, glints, pier)

    rings = "".join(oval(0, 0, r, r * 0.5, "none", stroke="#f0fcff", stroke_width=w, opacity=o)
                    for r, w, o in [(64, 4, 0.95), (50, 2.5, 0.6)])
    shadow = path("M-36 0Q-8-17 24-2L38-10V12L24 3Q-8 16-36 0Z", "#0c3450d0")
    keep(folder + "spot.png", centred(150, 90), rings, shadow, circle(-24, -2, 2.5, "#c8e8f8"))
    keep(folder + "float.png", centred(70, 90), oval(0, 24, 30, 11, "none", stroke="#ffffff", stroke_width=3),
         raised(path("M0-30Q20-8 16 8Q10 24 0 26Q-10 24-16 8Q-20-8 0-30Z", "#f8f4e8"), depth=3, shadow=2),
         path("M0-30Q20-8 16 2H-16Q-20-8 0-30Z", "#e03828"), line("M0-30V-42", "#303840", 3))
    keep(folder + "rod.png", (-40, -350, 80, 380), line("M0 0L0-338", "#3c2010", 15), line("M0-60L0-338", "#d89850", 9),
         "".join(circle(9, y, 8, "none", stroke="#f0f4f8", stroke_width=4) for y in (-120, -200, -270, -330)),
         raised(rect(-15, -58, 30, 86, down("#e8c080", "#a07840"), 10), depth=3),
         raised(circle(18, -46, 20, slant("#f0f4f8", "#70808c")), depth=4), pivot=[0.5, 0.08])
    keep(folder + "splash.png", centred(170, 90), oval(0, 4, 78, 32, "none", stroke="#f0fcff", stroke_width=4, opacity=0.6),
         oval(0, 4, 48, 19, "#f0fcffa0"),
         *(circle(x, y, r, "#ffffff") for x, y, r in [(-56, -16, 4), (-40, -26, 3), (42, -24, 4), (58, -14, 3)]))
    back = ("M0 0C28-8 50-44 46-96C42-160 6-190 12-236Q30-262 46-280Q16-276 6-262"
            "Q-8-276-34-284Q-14-258-6-236C-8-190-44-160-48-96C-50-44-28-8 0 0Z")
    keep(folder + "hooked.png", (-110, -294, 220, 300),
         path("M38-96Q84-84 96-44Q60-52 40-72ZM-40-96Q-84-84-96-44Q-60-52-42-72Z", "#e8a868"),
         raised(path(back, across("#e0e0b0", "#5c8c70", "#3c6c54", "#5c8c70", "#e0e0b0")), depth=4, shadow=6),
         line("M0-60Q6-130 0-170", "#2c5440", 9),
         "".join(circle(chance.uniform(-30, 30), chance.uniform(-160, -60), chance.uniform(3, 6), "#d85838") for _ in range(16)),
         "".join(circle(x, -34, 8, "#f8f4d8") + circle(x * 1.1, -32, 4, "#182018") for x in (-27, 27)), pivot=[0.5, 0.02])
    trout = path("M-250 6Q-170-92-20-80Q100-70 168-16L250-74Q228 0 252 78L168 26Q90 86-30 84Q-180 84-250 6Z",
                 down("#5c8c70", "#c8d8a0", "#f8e8d0"))
    spots = "".join(circle(chance.uniform(-120, 90), chance.uniform(-52, 4), chance.uniform(4, 8),
                           chance.choice(["#304c3c", "#d85838"]), opacity=0.85)
                    for _ in range(40))
    fins = (path("M-60-78Q0-130 62-70Z", "#6c9878") + path("M-90 40Q-60 96-10 66L-40 34Z", "#e8a868") +
            path("M60 74Q92 110 120 52Z", "#e8a868"))
    keep(folder + "trout.png", centred(560, 560), glow(0, 0, 278, "#fff0a0", 0.8), fins, raised(trout, depth=7, shadow=7), spots,
         line("M-166-46Q-132 4-168 58", "#486850", 5), line("M184-12L236-50M192 2H234M186 16L236 54", "#48685080", 4),
         raised(path("M-128 16Q-66 8-40 44Q-92 62-128 16Z", "#e8a868"), depth=2, shadow=2), circle(-200, -10, 13, "#f8f4d8"),
         circle(-201, -10, 7, "#182018"), line("M-246 14Q-226 22-208 20", "#486850", 4))
    lowest, low, high, highest = -260, -195, 143, 260  # of the tension: 0, 1.25, 7.75 and 10
    stripes = "".join(line(f"M{x} 22l22-44", "#00000050", 8)
                      for x in [*range(lowest + 6, low - 16, 22), *range(high + 8, highest - 20, 22)])
    keep(folder + "tension.png", centred(580, 110), raised(rect(-276, -38, 552, 76, GOLD, 14), depth=4, shadow=4),
         rect(lowest, -22, 520, 44, down("#60d070", "#289840")), rect(lowest, -22, low - lowest, 44, down("#f07050", "#b82818")),
         rect(high, -22, highest - high, 44, down("#f07050", "#b82818")), stripes)

    clicks = [(0.1 * i, note(26 + i % 2 * 3, WOOD, 0.006)) for i in range(10)]
    sound("../../puzzles/" + folder + "reel", 0.18, *clicks, (0, [0] * RATE))
    drops = [(0.05 + 0.23 * i, chirp(260 + 90 * (i % 3), 800 + 150 * (i % 2), 0.12)) for i in range(6)]
    sound("../../puzzles/" + folder + "fish", 0.14, (0, slide(0.6)), (0.8, slide(0.5)), *drops, (0, [0] * int(1.5 * RATE)))


def make():
    for board in (lismore_water_drop, hobart_tortoises, colorado_fireflies, foggy_boat, wangaratta_fishing):
        board()
