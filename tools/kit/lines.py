"""The boards on which lines are drawn from point to point. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *
from sequences import masonry

GOLD = slant("#f8dc88", "#c8963c", "#7c5420")


def pieces(folder, width, edge, core):
    """A cell's piece of a line, 100 wide, in grey for dyeing: straight and bent, each with what lies under it."""
    for name, way in (("line", "M-51 0H51"), ("upright", "M0-51V51"), ("bend", "M-51 0H-24Q0 0 0-24V-51")):
        keep(f"{folder}{name}.png", centred(102, 102), line(way, edge, width, "butt"), line(way, core, width * 0.5, "butt"))
        keep(f"{folder}{name}-shadow.png", centred(102, 102), line(way, "#ffffff50", width * 2.1, "butt"),
             line(way, "#ffffff70", width * 1.55, "butt"))


def solved(back, field, ways, colors, width, things, end):
    """A level with its lines. Small letters are its ends; "end" draws one, from its pair's number and its own, 0 or 1. A way goes
    through cells that are written as column and row, "00 10 11"."""
    rows = field.split()
    places = [[((x - (len(row) - 1) / 2) * 100, (y - (len(rows) - 1) / 2) * 100) for x in range(len(row))]
              for y, row in enumerate(rows)]
    lines, ends = [], []
    for pair, way in enumerate(ways):
        cells = [places[int(cell[1])][int(cell[0])] for cell in way.split()]
        drawn = "M" + "L".join(f"{x} {y}" for x, y in cells)
        lines += [line(drawn, colors[pair], width), line(drawn, "#ffffff90", width * 0.35)]
        ends += [at(*cell, end(pair, number))
                 for number, cell in enumerate(sorted((cells[0], cells[-1]), key=lambda cell: cell[::-1]))]
    fixed = [at(*places[y][x], things[letter]) for y, row in enumerate(rows) for x, letter in enumerate(row) if letter in things]
    return back + "".join(fixed + lines + ends)


def in_a_row(folder, width, height, pictures):
    """For the hint: three pictures side by side, which fill its panel."""
    scale = 400 / width
    keep(folder + "solutions.png", centred(1240, round(height * scale)),
         *(at(side * 420, 0, picture, scale=scale) for side, picture in zip((-1, 0, 1), pictures)))


def solutions(folder, columns, rows, levels):
    """For skips and for the hint."""
    for number, level in enumerate(levels):
        keep(f"{folder}solved{number}.jpg", centred(columns * 100, rows * 100), level)
    in_a_row(folder, columns * 100, rows * 100, levels)


SIGNS = {
    "sun": loop(11) + "".join(polygon([polar(15, 45 * i - 14), polar(26, 45 * i), polar(15, 45 * i + 14)]) for i in range(8)),
    "moon": "M8-21A21 21 0 1 0 20 10A17 17 0 0 1 8-21Z",
    "drop": "M0-25Q25 8 13 18Q0 27-13 18Q-25 8 0-25Z",
    "bolt": "M6-25L-15 4H-2L-7 25L15-5H2Z",
    "star": star(5, 25, 10),
}
RITUAL = {"sun": ("#ffc830", False), "moon": ("#58b8ff", False), "drop": ("#ff5c70", True), "bolt": ("#c08cff", True),
          "star": ("#58e088", False)}


RITUAL_LEVELS = [
    ("#.b... ad.cb. ..+... .....d .a.#c.", "01 02 03 13 14", "20 30 40 50 51 41", "31 21 22 23 33 43 44", "11 12 22 32 42 52 53"),
    (".b...# #.+..a b+..c. ..da.. .c...d", "51 52 53 43 33", "10 20 21 22 12 02", "42 41 31 21 11 12 13 14", "23 24 34 44 54"),
    ("d.a..# ...d.e .+.c+. a..b.c .b.e..", "20 10 11 12 13 03", "33 23 24 14", "32 42 52 53", "00 01 02 12 22 21 31",
     "51 41 42 43 44 34")]


def door_ritual():
    folder = "Dunmarra/DoorRitual/"
    pieces(folder, 24, "#b8b8b8", "#ffffff")
    lit = {}
    for name, (color, is_gem) in RITUAL.items():
        shape = polygon(polar(43, 22.5 + 45 * i) for i in range(8)) if is_gem else loop(42)
        inner = polygon(polar(34, 22.5 + 45 * i) for i in range(8)) if is_gem else loop(33)
        keep(f"{folder}{name}.png", centred(100, 100), raised(path(shape, slant("#a8a498", "#5c5a54")), depth=4, shadow=4),
             sunk(path(inner, "#1c1a20"), depth=4), path(SIGNS[name], color))
        lit[name] = (glow(0, 0, 80, color) + raised(path(shape, "#fff4d0"), depth=3, shadow=0) + path(inner, color) +
                     path(SIGNS[name], "#ffffff") + path(inner, "none", stroke="#ffffff", stroke_width=3))
        keep(f"{folder}{name}-lit.png", centred(160, 160), lit[name])
    keep(folder + "head.png", centred(70, 70), glow(0, 0, 35, "#ffffff"))
    block = (raised(rect(-45, -45, 90, 90, slant("#585460", "#2c2a34"), 8), depth=6, shadow=6) +
             sunk(line("M-22-22L22 22M22-22L-22 22", "#18161e", 10), depth=3) +
             "".join(circle(x, y, 4, "#8c8894") for x in (-34, 34) for y in (-34, 34)))
    keep(folder + "block.png", centred(100, 100), block)
    groove = "M-50 0H50M0-50V50"
    crossing = sunk(line(groove, "#2c2830", 38, "butt"), depth=5) + around(4, path("M-9-33L0-44L9-33Z", "#e8c878"))
    keep(folder + "crossing.png", centred(100, 100), crossing)
    slab = "".join(sunk(rect(x - 47, y - 47, 94, 94, slant("#6c6874", "#57535f"), 6), depth=2) for x, y in grid(6, 5, 100, 100))
    slab = grained("0.03", 0.3, rect(-300, -250, 600, 500, "#7c7884"), slab)
    keep(folder + "slab.jpg", centred(600, 500), slab)
    solutions(folder, 6, 5, [solved(slab, field, ways, [color for color, _ in RITUAL.values()], 24, {"#": block, "+": crossing},
                                    lambda pair, _: lit[[*RITUAL][pair]])
                             for field, *ways in RITUAL_LEVELS])
    arch = "M-384 370V-200Q-370-352-250-360H250Q370-352 384-200V370Z"
    portal = [rect(-342, -285, 684, 570, radial("#fff8d8", "#b8a0ff", "#5c38b8", "#1c1048")),
              *(line(f"M{-r} {r * 0.2}Q0 {-r} {r} {-r * 0.2}T{-r * 0.3} {r * 0.8}", "#f0e0ff", 5, opacity=0.5)
                for r in range(60, 261, 50)),
              *(at(x, y, path(star(4, 16, 4), "#ffffff"))
                for x, y in ((-250, -180), (-160, 170), (210, -200), (260, 120), (90, 220), (-280, 60), (40, -240)))]
    torches = "".join(at(x, -40, raised(path("M-16 10L-9 150H9L16 10Z", across("#5c3c20", "#a87840", "#4c3018")), depth=3),
                         glow(0, -36, 130, "#b080ff", 0.9), path("M0-104Q44-36 24 0Q0 22-24 0Q-44-36 0-104Z", "#a070ff"),
                         path("M0-70Q24-28 13-4Q0 8-13-4Q-24-28 0-70Z", "#f0e0ff"),
                         raised(rect(-22, 0, 44, 18, GOLD, 5), depth=2))
                      for x in (-462, 462))
    runes = "".join(at(x, y, path(SIGNS[name], "#c8a860"), scale=0.62) for (x, y), name in zip(
        ((-250, -322), (-125, -322), (0, -322), (125, -322), (250, -322)), SIGNS))
    keep(folder + "door.jpg", BOARD, masonry(7, ["#34323c", "#3c3a46", "#2e2c36", "#403c48"]), torches,
         at(0, 0, raised(grained("0.03", 0.35, path(arch, slant("#6c6878", "#3c3a46"))), depth=9),
            sunk(rect(-352, -295, 704, 590, "#141018", 6), depth=8)),
         *portal, runes, vignette())


GARMENTS = {
    "hat": ("#e84848", "M-22 10Q-22-20 0-20Q22-20 22 10ZM-26 12H26V23H-26ZM-7-22a7 7 0 1 1 14 0Z"),
    "sock": ("#3c90e8", "M-12-25H10V0Q10 8 18 12Q26 16 24 22Q22 26 10 25Q-6 24-12 12Z"),
    "mitten": ("#f0a820", "M-12 24V2L-22-6Q-28-12-22-17Q-17-21-12-14Q-12-26 2-26Q16-26 16-10V24Z"),
    "scarf": ("#30b060", "M-24-18Q0-4 24-18L26-6Q14 2 8 2V26H-8V2Q-18 0-26-6Z"),
    "jumper": ("#a860e0", "M-10-22Q0-14 10-22L26-10L18 2L13-1V24H-13V-1L-18 2L-26-10Z"),
    "blanket": ("#f078b0", "M-20-20H20V16H16V24H12V16H6V24H2V16H-2V24H-6V16H-12V24H-16V16H-20Z"),
}
WOOL_LEVELS = [("..ab..e .c...b. ..e.+.. .d...ad .c.....", "20 21 31 41 42 43 53", "30 40 50 51", "11 12 02 03 04 14",
                "13 23 24 34 44 54 64 63", "60 61 62 52 42 32 22"),
               ("a.b.... .d....c ..e.... .+.d.+b e..a..c", "00 01 02 12 13 14 24 34", "20 30 40 41 42 43 53 63",
                "61 62 52 53 54 64", "11 21 31 32 33", "22 23 13 03 04"),
               ("a...... ec.+..b .+.+..a c.fb.ed f..d...", "00 10 20 21 31 41 51 52 62", "61 60 50 40 30 31 32 33", "11 12 13 03",
                "63 64 54 44 34", "01 02 12 22 32 42 43 53", "23 24 14 04")]


def ball(color, radius=46):
    threads = "".join(line(f"M{-half} {y}Q0 {y - radius * 0.5} {half} {y}", "#00000038", 3, transform=f"rotate({turn})")
                      for turn in (-35, 55) for y in range(-20, 36, 11) for half in [0.94 * math.sqrt(radius ** 2 - y ** 2)])
    return raised(circle(0, 0, radius, color), depth=5, shadow=4) + threads


def wales_wool():
    folder = "Korvanth/WalesWool/"
    for name, way in (("line", "M-51 0H51"), ("upright", "M0-51V51"), ("bend", "M-51 0H-24Q0 0 0-24V-51")):
        keep(f"{folder}{name}.png", centred(102, 102), line(way, "#f4f4f4", 22, "butt"),
             line(way, "#a0a0a0", 22, "butt", stroke_dasharray="3 7"), line(way, "#ffffff", 5, "butt"))
        keep(f"{folder}{name}-shadow.png", centred(102, 102), line(way, "#3c281448", 31, "butt"))
    ends = []
    for name, (color, shape) in GARMENTS.items():
        wound = ball(color) + circle(0, 0, 31, "#fffaf0") + path(shape, color, transform="scale(0.86)")
        knitted = (raised(circle(0, 0, 46, "#fffaf0"), depth=3, shadow=4) +
                   circle(0, 0, 40, "none", stroke=color, stroke_width=5, stroke_dasharray="9 6") +
                   path(shape, color, transform="scale(1.15)"))
        ends.append((wound, knitted))
        for kind, picture in zip(("ball", "patch"), ends[-1]):
            keep(f"{folder}{name}-{kind}.png", centred(104, 104), picture)
    ring = (raised(path(loop(47) + loop(35), slant("#e8b878", "#94602c")), depth=3, shadow=3) +
            around(4, path("M-8-20L0-30L8-20Z", "#94602c")))
    keep(folder + "ring.png", centred(125, 125), ring)
    weave = ("".join(line(f"M{x}-295V295", "#b8a07830", 2) for x in range(-410, 411, 8)) +
             "".join(line(f"M-413 {y}H413", "#b8a07830", 2) for y in range(-290, 291, 8)))
    seams = "".join(line(f"M{x * 118} -295V295", "#a88c5c", 2.5, stroke_dasharray="7 7")
                    for x in (-2.5, -1.5, -0.5, 0.5, 1.5, 2.5))
    seams += "".join(line(f"M-413 {y * 118}H413", "#a88c5c", 2.5, stroke_dasharray="7 7") for y in (-1.5, -0.5, 0.5, 1.5))
    cloth = rect(-413, -295, 826, 590, "#f0e4c8") + weave + seams
    needle = raised(path("M-5-150H5L2 150L0 160L-2 150Z", across("#d8a860", "#8c5c28")), circle(0, -156, 13, "#c84040"), depth=2)
    keep(folder + "frame.jpg", BOARD, planks("#6c8a78", "#4c6858"),
         at(-496, 10, needle, turn=6), at(-484, 10, needle, turn=-6), emoji("🐏", -496, -240, 84), emoji("🧺", -496, 250, 80),
         emoji("🐑", 496, -240, 84), emoji("✂️", 496, 0, 78), emoji("🐈", 496, 250, 84),  # no wool: it would look like what to drag
         shadow(-450, -332, 900, 664, 10),
         raised(grained("0.004 0.09", 0.4, path("M-450-332H450V332H-450ZM-413-295V295H413V-295Z", slant("#d89c58", "#8c5828"))),
                depth=6),
         cloth, sunk(path("M-415-297H415V297H-415ZM-411-293V293H411V-293Z", "#8c5828"), depth=4))
    solutions(folder, 7, 5,
              [solved(at(0, 0, cloth, scale=100 / 118), field, ways, [color for color, _ in GARMENTS.values()], 20, {"+": ring},
                      lambda pair, number: ends[pair][number])
               for field, *ways in WOOL_LEVELS])


# The stars of each figure, in the units of the sky, and the stroke that draws it
FIGURES = [
    ([(-3.3, 0.4), (-1.2, 2.2), (-1.0, -1.6), (1.1, 0.3), (3.1, 2.0), (3.2, -1.3)], (0, 1, 3, 4, 5, 3, 2, 0)),
    ([(-3.4, -0.6), (3.3, -0.4), (1.9, -2.6), (-2.0, -2.7), (0.4, 3.2)], (0, 1, 2, 3, 0, 4, 1)),
    ([(-3.6, -1.6), (-1.2, -1.9), (1.2, -1.9), (3.6, -1.6), (-2.9, 1.6), (0, 2.6), (2.9, 1.6)], (0, 4, 1, 5, 2, 6, 3, 2, 1, 0))]


def in_order(folder, figures):
    """For the hint: three strokes from their green points, with the number of each line."""
    pictures = []
    for stars, stroke in figures:
        reach = max(max(abs(x) / 170, abs(y) / 160) for x, y in stars)
        points = [(stars[each][0] / reach, -stars[each][1] / reach) for each in stroke]
        numbers = "".join(at(*between(a, b, 0.35), circle(0, 0, 21, "#182860"), digits(str(step), 0, 12, 34, "#ffffff"))
                          for step, (a, b) in enumerate(zip(points, points[1:]), 1))
        pictures.append(rect(-205, -195, 410, 390, "#182860", 14) +
                        line("M" + "L".join(f"{x:.0f} {y:.0f}" for x, y in points), "#ffe080", 7) + numbers +
                        "".join(circle(x, y, 10, "#ffffff") for x, y in points) + circle(*points[0], 17, "#40e070"))
    in_a_row(folder, 410, 390, pictures)


# Of each web the beetles, the spiders, and the threads in the order in which to cut them. A spoke of the outer ring is 0 to 5,
# and the thread from its end to that of the next one 0- to 5-, clockwise from the upper right.
WEBS = [("1", "4", "1 0- 1-"), ("02", "4", "0 5- 2- 2 1"), ("01", "43", "1- 5- 0 1")]


def albany_spider():
    """Only the hint: the rest of this board is drawn by its own file."""
    outer, inner = ([polar(radius, 30 + 60 * i) for i in range(6)] for radius in (176, 88))
    pictures = []
    for beetles, spiders, cuts in WEBS:
        threads = {**{str(i): (inner[i], outer[i]) for i in range(6)},
                   **{f"{i}-": (outer[i], outer[(i + 1) % 6]) for i in range(6)}}
        others = [((0, 0), place) for place in inner] + [(place, inner[(i + 1) % 6]) for i, place in enumerate(inner)]
        drawn = "".join(line("M{} {}L{} {}".format(*a, *b), "#8c98a8", 4) for a, b in [*threads.values(), *others])
        numbers = "".join(line("M{} {}L{} {}".format(*a, *b), "#ffd860", 7) +
                          at(*between(a, b, 0.5), circle(0, 0, 21, "#24303c"), digits(str(step), 0, 12, 34, "#ffffff"))
                          for step, (a, b) in enumerate((threads[cut] for cut in cuts.split()), 1))
        pictures.append(rect(-205, -205, 410, 410, "#24303c", 14) + drawn + numbers + "".join(
            emoji(sign, *outer[int(place)], 52) for sign, places in (("🐞", beetles), ("🕷️", spiders)) for place in places))
    in_a_row("Korvanth/AlbanySpider/", 410, 410, pictures)


def constellation():
    folder = "Tavrenne/Constellation/"
    stone = slant("#d8c090", "#a88450")
    spark = path(star(4, 34, 9), "#ffffff") + path(star(4, 20, 8), "#ffffff", transform="rotate(45)")
    keep(folder + "star.png", centred(120, 120), glow(0, 0, 58, "#a8d0ff"), spark)
    keep(folder + "chosen.png", centred(120, 120), glow(0, 0, 60, "#ffd860"),
         circle(0, 0, 40, "none", stroke="#ffe080", stroke_width=6), path(star(4, 34, 10), "#fff0a0"))
    keep(folder + "waiting.png", centred(150, 150), circle(0, 0, 62, "none", stroke="#ffffff", stroke_width=9),
         glow(0, 0, 74, "#ffffff", 0.7))
    slab = raised(grained("0.03", 0.35, rect(-150, -190, 300, 380, stone, 12)), depth=6, shadow=0)
    keep(folder + "slab.png", centred(312, 392), slab)
    for number, ((stars, stroke), quarters) in enumerate(zip(FIGURES, (1, 2, 3))):  # each lies turned on the stone
        turned = [complex(x, -y) * 36 * 1j ** quarters for x, y in stars]
        points = [(point.real, point.imag) for point in turned]
        keep(f"{folder}figure{number}.png", centred(312, 392), slab,
             sunk(line(polygon([points[i] for i in stroke])[:-1], "#4c3010", 9), depth=3),
             *(at(x, y, raised(path(star(4, 20, 8), "#5c3810"), depth=1, shadow=0)) for x, y in points))
    in_order(folder, FIGURES)
    breaks = [[(-156, -196), (20, -196), (-10, -60), (-30, 10), (-156, -20)],
              [(20, -196), (156, -196), (156, 30), (-30, 10), (-10, -60)],
              [(-156, -20), (-30, 10), (10, 120), (-20, 196), (-156, 196)],
              [(-30, 10), (156, 30), (156, 196), (-20, 196), (10, 120)]]
    cut(folder + "stone{}.png", painted(312, 392, slab), breaks, [(0, 0)] * 4, rim="#6c4c24")
    chance = random.Random(5)
    dust = "".join(circle(round(r * math.cos(a)), round(r * math.sin(a)), chance.choice((1, 1, 1.6, 2.2)), "#c8d8ff",
                          opacity=round(chance.uniform(0.3, 0.8), 2))
                   for _ in range(260) for r, a in [(330 * chance.random() ** 0.5, chance.uniform(0, 6.3))])
    notches = "".join(at(*polar(349, 15 * i), path(star(4, 9, 3) if i % 2 else loop(5), "#5c3c14")) for i in range(24))
    keep(folder + "observatory.jpg", BOARD, masonry(11, ["#8c6c48", "#9c7a52", "#7e6040", "#a48258"]),
         at(-172, 0, raised(circle(0, 0, 366, slant("#f0d088", "#b88434", "#7c5420")), depth=6), notches,
            sunk(circle(0, 0, 332, radial("#304890", "#182860", "#0a1230")), depth=9),
            blurred(26, line("M-260 150Q-60 60 40-40T250-180", "#8098e0", 62, opacity=0.28)), dust),
         sunk(rect(198, -206, 324, 412, "#2c1c10", 12), depth=10),
         *(at(x, 288, raised(path("M-40 30H40L26-8H-26Z", slant("#f0d088", "#7c5420")), depth=3),
              glow(0, -34, 90, "#ffb040", 0.8), path("M0-74Q30-28 16-8H-16Q-30-28 0-74Z", "#ffb838"),
              path("M0-48Q14-22 8-8H-8Q-14-22 0-48Z", "#fff0b0"))
           for x in (270, 450)),
         vignette())


SIGNS_OF_NEON = [([(-3.1, 0), (-0.2, 1.9), (-0.2, -1.9), (1.7, 0), (3.2, 1.7), (3.2, -1.7)], (1, 0, 2, 1, 3, 4, 5, 3, 2)),
                 ([(-3.5, -1.2), (3.5, -1.2), (-2.1, -2.7), (2.1, -2.7), (0.2, -1.2), (0.2, 2.7), (-2.6, 0.2), (2.8, 0.2)],
                  (4, 0, 2, 3, 1, 4, 5, 6, 4, 7, 5)),
                 ([(0, 2.75), (-1.2, 1.2), (1.2, 1.2), (-1.2, -1.2), (1.2, -1.2), (-2.9, -2.1), (2.9, -2.1), (0, -2.75)],
                  (1, 0, 2, 1, 3, 4, 2, 6, 4, 7, 3, 5, 1, 4))]


def launceston_neon():
    folder = "Korvanth/LauncestonNeon/"
    in_order(folder, SIGNS_OF_NEON)
    keep(folder + "tube.png", centred(360, 30), rect(-180, -9, 360, 18, "#20242c"),
         rect(-180, -7, 360, 14, down("#6c7484", "#3c424e")), rect(-180, -5, 360, 3, "#a8b0c0"))
    keep(folder + "spark.png", centred(360, 30), rect(-180, -6, 360, 12, "#ffffff60"), rect(-180, -3, 360, 6, "#fff8c0"))
    keep(folder + "neon.png", centred(360, 80), rect(-180, -38, 360, 76, down("#ff3ca000", "#ff3ca090", "#ff3ca000")),
         rect(-180, -9, 360, 18, "#ff5cb4"), rect(-180, -4, 360, 8, "#fff0fa"))
    keep(folder + "dot.png", centred(100, 100), raised(circle(0, 0, 30, slant("#c8d4e4", "#64748c")), depth=4, shadow=4),
         sunk(circle(0, 0, 20, radial("#a8e8ff", "#2c88d8", "#104878", x=0.4, y=0.35, reach=0.8)), depth=2))
    keep(folder + "mark.png", centred(140, 140), glow(0, 0, 68, "#ffe860"),
         circle(0, 0, 42, "none", stroke="#ffe860", stroke_width=8))
    bricks = masonry(21, ["#5c2c2c", "#6c3430", "#502628", "#64302c"], 92, 46)
    bolts = "".join(raised(circle(x, y, 13, radial("#e8ecf4", "#78808c")), depth=2, shadow=2)
                    for x in (-448, 448) for y in (-312, 312))
    cable = "".join(line(f"M{side * 470}-200Q{side * 532}-120 {side * 505} 0T{side * 515} 250", "#14161c", 11) +
                    at(side * 506, 268, raised(rect(-24, -36, 48, 72, slant("#7c8894", "#3c444c"), 6), depth=3),
                       path("M5-20L-11 4H-1L-5 20L11-4H1Z", "#ffd040"))
                    for side in (-1, 1))
    keep(folder + "wall.jpg", BOARD, bricks, cable, shadow(-476, -340, 952, 680, 26),
         raised(rect(-476, -340, 952, 680, slant("#98a4b4", "#4c5664"), 26), depth=7),
         sunk(rect(-424, -322, 848, 644, "#12141c", 14), depth=9),
         "".join(line(f"M{x}-318V318", "#ffffff08", 2) for x in range(-400, 401, 40)), bolts, vignette())


# Places on the board, and how many paths each stone needs. Then come the paths.
STONES = [(-1.4, 1.9, 4), (-1.7, -0.9, 3), (3, 1, 1), (0.8, 1.6, 3), (-3.7, 0.2, 3), (3.1, -1.1, 4), (1.5, -2.5, 2),
          (-3.9, 2.4, 2)]
PATHS = "03 04 05 07 14 15 16 23 35 47 56"


def pathway():
    folder = "Tavrenne/Pathway/"
    chance = random.Random(8)
    rock = polygon(polar(chance.uniform(66, 74), 24 * i) for i in range(15))
    stone = (at(0, 10, path(rock, "#2c2430")) +
             raised(grained("0.05", 0.4, path(rock, slant("#c8b098", "#806858"))), depth=6, shadow=8) +
             sunk(circle(0, 0, 54, "#94806f"), depth=4))
    keep(folder + "stone.png", centred(160, 170), stone)
    keep(folder + "socket.png", centred(44, 44), sunk(path("M0-18L16 0L0 18L-16 0Z", "#1c1418"), depth=3))
    keep(folder + "gem.png", centred(60, 60), glow(0, 0, 29, "#60f0ff"),
         raised(path("M0-17L15 0L0 17L-15 0Z", "#48d8f0"), depth=2, shadow=0), path("M0-17L15 0H-15Z", "#d0fcff"))
    keep(folder + "full.png", centred(200, 200), glow(0, 0, 98, "#80ffe0", 0.6),
         circle(0, 0, 62, "none", stroke="#b0fff0", stroke_width=7), path(star(8, 15, 6), "#e8fff8"))
    keep(folder + "red.png", centred(180, 180), glow(0, 0, 88, "#ff3020"),
         circle(0, 0, 62, "none", stroke="#ff5040", stroke_width=10), line("M-14-14L14 14M14-14L-14 14", "#ffd0c8", 10))
    mist = "".join(blurred(22,
                           oval(chance.uniform(-480, 480), chance.uniform(-300, 330), chance.uniform(90, 200),
                                chance.uniform(18, 36), "#a898e8", opacity=0.2))
                   for _ in range(14))
    cliff = [grained("0.02", 0.45,
                     path(f"M{side * 560}-380L{side * 470}-380L{side * 496}-250"
                          f"L{side * 462}-120L{side * 500} 20L{side * 470} 160L{side * 506} 260"
                          f"L{side * 440} 380H{side * 560}Z",
                          across("#6c5048", "#8c6c58") if side < 0 else across("#8c6c58", "#6c5048")))
             for side in (-1, 1)]
    pillars = "".join(at(x, top,
                         path(f"M{-wide - 12} 0H{wide + 12}V20H{wide}L{wide - 5} 800H{5 - wide}L{-wide} 20H{-wide - 12}Z",
                              down(light, "#1c1440")),
                         "".join(line(f"M{groove} 24V700", "#00000030", 4) for groove in range(10 - wide, wide, 14)))
                      for x, top, wide, light in ((-395, -60, 26, "#54428c"), (-250, 90, 34, "#5c4898"),
                                                  (-60, 170, 30, "#5c4898"), (70, -190, 22, "#4c3c80"), (225, 30, 34, "#5c4898"),
                                                  (395, -250, 28, "#54428c"), (-160, -290, 20, "#483878")))
    flames = "".join(at(x, y, glow(0, 0, 50, "#ffa848", 0.8), path("M0-20Q12 0 0 10Q-12 0 0-20Z", "#ffe0a0")) for x, y in (
        (-446, 250), (452, 210), (-462, -60), (462, -130)))
    keep(folder + "abyss.jpg", BOARD, rect(*BOARD, radial("#2c2464", "#2c2058", "#48306c")), pillars,
         glow(0, 40, 420, "#5040a0", 0.5), mist, *(raised(part, depth=7) for part in cliff), flames, vignette())
    ends = ([value * sign * 100 for each in pair for value, sign in zip(STONES[int(each)], (1, -1))] for pair in PATHS.split())
    solution = "".join(line("M{} {}L{} {}".format(*places), "#70ecff", 20) for places in ends)
    keep(folder + "solution.png", (-500, -340, 1000, 680), rect(-500, -340, 1000, 680, "#241a48", 20), solution,
         *(at(x * 100, y * -100, stone, digits(str(count), 0, 22, 64, "#ffffff")) for x, y, count in STONES))


def burnie_snake_head():
    folder = "Korvanth/BurnieSnakeHead/"
    head = ("M-236-400C-300-330-326-250-322-180C-316-60-232 40-200 130C-178 210-180 318 0 320"
            "C180 318 178 210 200 130C232 40 316-60 322-180C326-250 300-330 236-400Z")
    inside = clipping(path(head, "#000"))
    scales = "".join(path("M-24-14Q-24 20 0 24Q24 20 24-14Q0-22-24-14Z",
                          slant("#c8b458", "#7c7028") if abs(abs(x) - (y + 400) * 0.45) < 30 and y < 90
                          else slant("#84b070", "#3c6c3c"), stroke="#24482c", stroke_width=2.5, transform=f"translate({x} {y})")
                     for row, y in enumerate(range(-400, 330, 31)) for x in range(-352 + row % 2 * 22, 353, 44))
    eyes = "".join(at(side * 132, 44, path("M-50 14Q-40-40 10-42Q50-40 52 6Q30 40-4 38Q-36 38-50 14Z", "#24482c"),
                      raised(path("M-42 10Q-24-30 14-30Q42-22 44 4Q20 30-6 28Q-30 28-42 10Z",
                                  radial("#fff090", "#f0b020", "#a05c08")),
                             depth=3, shadow=0),
                      oval(2, -2, 7, 24, "#180c04"),
                      line("M-52 6Q-30-44 14-46Q46-42 56-6", "#a8cc8c", 9), turn=-14 * side, flip=side < 0)
                   for side in (-1, 1))
    mouth = (line("M-184 150C-164 226-150 296 0 298C150 296 164 226 184 150", "#1c3420", 5) +
             "".join(oval(x, 262, 8, 12, "#1c3420") for x in (-26, 26)))
    tongue = line("M0 312V336L-15 352M0 336L15 352", "#d83848", 11)
    fangs = "".join(raised(path(f"M{x - 15} 300Q{x} 292 {x + 15} 300L{x} 354Z", across("#fffdf0", "#d8ccb0")), depth=2, shadow=3)
                    for x in (-62, 62))
    leaves = "".join(emoji("🌿", x, y, size, turn=turn)
                     for x, y, size, turn in ((-480, -290, 130, 30), (480, -290, 130, -60), (-488, 290, 120, 120),
                                              (488, 300, 120, 200)))
    keep(folder + "head.jpg", BOARD, masonry(31, ["#54604c", "#5e6a54", "#4a5644", "#68745c"]),
         raised(circle(0, 0, 420, slant("#8c947c", "#4c5644")), depth=8), sunk(circle(0, 0, 392, "#20281e"), depth=9), tongue,
         fangs, raised(path(head, "#30582f"), group(scales, clip_path=inside), mouth, depth=9, shadow=12), eyes,
         rect(-340, -372, 680, 100, down("#10180c", "#10180c80", "#10180c00"), clip_path=inside), leaves, vignette())
    gold = slant("#f8dc88", "#c8963c", "#7c5420")
    keep(folder + "gem.png", centred(130, 130), raised(circle(0, 0, 58, gold), depth=4, shadow=5),
         sunk(circle(0, 0, 47, "#2c1c10"), depth=3),
         raised(path(polygon(polar(20, 60 * i) for i in range(6)), radial("#ffb0b0", "#e02840", "#7c0818")), depth=2, shadow=0))
    keep(folder + "ring.png", centred(100, 100), raised(path(loop(38) + loop(24), gold), depth=3, shadow=4))
    keep(folder + "light.png", centred(28, 28), circle(0, 0, 9, "#140c08", stroke="#f0e0c0", stroke_width=3))
    keep(folder + "light-lit.png", centred(44, 44), glow(0, 0, 21, "#fff060"),
         circle(0, 0, 10, "#fffbd0", stroke="#ffe040", stroke_width=3))
    places = {"4": (220, -50), "2": (112, 235), "0": (0, -250), "1": (-220, -50), "3": (-112, 235), "a": (-258, -255),
              "b": (258, -255)}
    keep(folder + "solution.png", (-340, -340, 680, 680), rect(-340, -340, 680, 680, "#24382c", 20),
         *(line("M" + "L".join("{} {}".format(*places[each]) for each in way), "#ffe860", 12)
           for way in ("42", "40", "4b0", "1a0", "10", "13", "30")),
         *(circle(*places[each], 22, "none", stroke="#f0c860", stroke_width=9) for each in "ab"),
         *(circle(*places[each], 34, "#e02840") for each in "01234"))


def mysore_palace():
    """A palace in festival lights: a lamp in each of its windows, and strings of bulbs between neighbours."""
    folder, chance = "Beltrava/MysoreNumberGrid/", random.Random(8)
    windows = grid(4, 3, 170, 170)
    stone = down("#b87868", "#8c5464", "#5c3858")
    def bulbs(d, gap=15):
        return line(d, "#00000050", 9) + line(d, "#ffcf70", 6, stroke_dasharray=f"0 {gap}")
    def dome(x, y, width, height):
        shape = (f"M{x - width} {y}Q{x - width * 1.25} {y - height * 0.55} {x} {y - height}"
                 f"Q{x + width * 1.25} {y - height * 0.55} {x + width} {y}Z")
        return (raised(path(shape, down("#d88a5c", "#8c4450")), rect(x - 3, y - height - 22, 6, 26, GOLD),
                       circle(x, y - height - 22, 7, GOLD), depth=4) +
                bulbs(shape[:-1], 13))
    def arch(width, height, paint):
        return path(f"M{-width} {height}V{-height * 0.3}Q{-width} {-height} 0 {-height * 1.2}"
                    f"Q{width} {-height} {width} {-height * 0.3}V{height}Z", paint)
    stars = "".join(circle(chance.uniform(-540, 540), chance.uniform(-370, 0), chance.uniform(0.8, 2.4), "#fff4d0")
                    for _ in range(90))
    towers = "".join(dome(x, -262, 62, 74) + raised(grained("0.03", 0.25, rect(x - 84, -262, 168, 640, stone)), depth=4)
                     for x in (-430, 430))
    body = raised(grained("0.03", 0.25, rect(-344, -254, 688, 640, stone)), depth=4)
    ledges = ("".join(raised(rect(-352, y, 704, 12, down("#e0a47c", "#8c5868"), 4), depth=2, shadow=3)
                      for y in (-262, -91, 79, 249)) +
              bulbs("M-344 267H344"))
    ways = [(a, b) for i, a in enumerate(windows) for b in windows[i + 1:] if abs(a[0] - b[0]) <= 171 and abs(a[1] - b[1]) <= 171]
    strings = "".join(line(f"M{a} {b}L{c} {d}", "#241430", 11) + line(f"M{a} {b}L{c} {d}", "#e8b060", 5, stroke_dasharray="0 14")
                      for (a, b), (c, d) in ways + [((-430, -170), (-255, -170)), ((255, 170), (425, 170))])
    lamp = raised(circle(0, 0, 52, radial("#54385c", "#2c1c38")), circle(0, 0, 52, "none", stroke="#e8b860", stroke_width=6),
                  depth=2, shadow=3)
    keep(folder + "palace.jpg", BOARD, rect(*BOARD, down("#141238", "#3c2458", "#a8485c")), stars,
         glow(0, -120, 620, "#ff9c50", 0.4),
         *(dome(x, -254, width, height) for x, width, height in ((-230, 50, 58), (230, 50, 58), (0, 92, 84))), towers, body,
         ledges, *(at(x, y, sunk(arch(66, 68, down("#2c1838", "#5c3048")), depth=6)) for x, y in windows), strings,
         *(at(x, y, lamp) for x, y in windows),
         raised(rect(-490, -222, 120, 104, down("#38a468", "#14683c"), 14),
                rect(-487, -219, 114, 98, "none", 12, stroke="#d0ffe0", stroke_width=4), depth=3),
         *(at(x, 326, sunk(arch(34, 46, down("#2c1838", "#5c3048"))) if x else emoji("🐘", 0, -10, 78))
           for x in range(-270, 271, 90)),
         emoji("🔌", -430, -62, 74), sunk(at(-430, 150, arch(40, 90, down("#2c1838", "#3c2040"))), depth=6),
         sunk(at(430, -60, arch(40, 90, down("#2c1838", "#3c2040"))), depth=6),
         at(425, 170, raised(path(star(6, 76), GOLD), path(star(6, 62), radial("#54385c", "#2c1c38")), depth=3)), vignette())


def bathurst_chest():
    """A treasure chest in a cave, whose lock has a plate of lapis in a carved golden frame."""
    chance = random.Random(9)
    gold, iron = slant("#fff0a8", "#e0a838", "#a06c18"), across("#2c3238", "#8c98a0", "#2c3238")
    rocks = raised(*(circle(x + chance.randint(-20, 20), y, chance.randint(50, 80),
                            chance.choice(("#4c5450", "#3c4440", "#586058")), stroke="#1c241f", stroke_width=4)
                     for x in range(-540, 541, 90) for y in (-370, -300)),
                   depth=5, shadow=2)
    wood = grained("0.004 0.07", 0.5,
                   *(rect(-490, y, 980, 118, down("#b0703c", "#74421c"), stroke="#3c1e0a", stroke_width=4)
                     for y in range(-330, 330, 118)))
    straps = (raised(*(rect(x - 32, -346, 64, 700, iron, 6) for x in (-414, 414)), depth=4) +
              raised(*(circle(x, y, 9, "#c8d0d8") for x in (-414, 414) for y in range(-310, 320, 62)), depth=3))
    coins = "".join(oval(x, y, 22, 11, gold, stroke="#6c4410", stroke_width=2) +
                    oval(x, y - 1, 14, 6, "none", stroke="#fff4c0", stroke_width=1.5)
                    for side in (-1, 1) for row in range(9)
                    for x, y in [(side * (545 - chance.random() * (200 - row * 20)), 362 - row * 13) for _ in range(13 - row)])
    treasure = "".join(emoji(*row)
                       for row in (("👑", -462, 226, 96), ("🏺", 474, 205, 130), ("📿", 420, 318, 70), ("💎", -410, 322, 62),
                                   ("💎", 500, 318, 46)))
    fret = "M-24 18V-14H18V8H-6V-2H6"
    frets = "".join(line(fret, "#6c4410", 6, transform=f"translate({x} {y}) rotate({turn})") +
                    line(fret, "#fff0b0", 2, transform=f"translate({x + 1} {y + 2}) rotate({turn})")
                    for turn in (0, 90, 180, 270) for step in range(-4, 5)
                    for x, y in [{0: (step * 60, -298), 90: (298, step * 60), 180: (step * 60, 298), 270: (-298, step * 60)}[
                        turn]])
    corners = raised(*(circle(x, y, 25, "#28a888") for x in (-300, 300) for y in (-300, 300)), depth=4, shadow=2) + \
        "".join(oval(x - 7, y - 9, 9, 6, "#ffffff90") for x in (-300, 300) for y in (-300, 300))
    petals = (around(16, path("M0 -60Q26 -130 0 -225Q-26 -130 0 -60Z", "#ffffff0a", stroke="#d8b05030", stroke_width=2)) +
              line(loop(60) + loop(232), "#d8b05038", 3))
    keep("Korvanth/BathurstChest/chest.jpg", BOARD, rect(*BOARD, "#1c241f"), rocks, shadow(-490, -346, 980, 700, 30), wood,
         straps, coins, treasure, glow(0, 0, 560, "#ffb050", 0.3),
         at(0, 5, shadow(-334, -334, 668, 668, 24), raised(grained("0.05", 0.2, rect(-334, -334, 668, 668, gold, 24)), depth=7),
            frets, corners,
            sunk(grained("0.02", 0.35, rect(-268, -268, 536, 536, radial((0, "#2858a8"), (1, "#142c64"), reach=0.75), 10)),
                 depth=8),
            petals),
         vignette())


def make():
    mysore_palace()
    door_ritual()
    wales_wool()
    constellation()
    launceston_neon()
    pathway()
    albany_spider()
    burnie_snake_head()
    bathurst_chest()
