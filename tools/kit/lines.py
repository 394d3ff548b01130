"""The boards on which lines are drawn from point to point. Places and sizes are those of their board files."""
from draw import *
from scraps import *
from sequences import masonry

GOLD = slant("#f8dc88", "#c8963c", "#7c5420")


def pieces(folder, width, edge, core, soft=None):
    """A cell's piece of a line, 100 wide, in grey for dyeing: straight and bent, each with what lies under it."""
    for name, way in (("line", "M-51 0H51"), ("upright", "M0-51V51"), ("bend", "M-51 0H-24Q0 0 0-24V-51")):
        keep(f"{folder}{name}.png", centred(102, 102), line(way, edge, width, "butt"), line(way, core, width * 0.5, "butt"))
        keep(f"{folder}{name}-shadow.png", centred(102, 102), line(way, "#ffffff50", width * 2.1, "butt"),
             line(way, "#ffffff70", width * 1.55, "butt"))


def ends_of(rows):
    """Which letter stands on which cells, with the middle of the level at 0, 0."""
    cells = {}
    for y, row in enumerate(rows):
        for x, letter in enumerate(row):
            cells.setdefault(letter, []).append(((x - (len(row) - 1) / 2) * 100, (y - (len(rows) - 1) / 2) * 100))
    return cells


def way(cells, columns, rows):
    """Through cells that are written as column and row, "00 10 11"."""
    points = [((int(x) - (columns - 1) / 2) * 100, (int(y) - (rows - 1) / 2) * 100) for x, y in cells.split()]
    return "M" + "L".join(f"{x} {y}" for x, y in points)


SIGNS = {
    "sun": loop(11) + "".join(polygon([polar(15, 45 * i - 14), polar(26, 45 * i), polar(15, 45 * i + 14)]) for i in range(8)),
    "moon": "M8-21A21 21 0 1 0 20 10A17 17 0 0 1 8-21Z",
    "drop": "M0-25Q25 8 13 18Q0 27-13 18Q-25 8 0-25Z",
    "bolt": "M6-25L-15 4H-2L-7 25L15-5H2Z",
    "star": star(5, 25, 10),
}
RITUAL = {"sun": ("#ffc830", False), "moon": ("#58b8ff", False), "drop": ("#ff5c70", True), "bolt": ("#c08cff", True),
          "star": ("#58e088", False)}


# Small letters are the ends, + crossings, # blocks. Then comes the way of each pair.
RITUAL_LEVELS = [
    ("#.b... ad.cb. ..+... .....d .a.#c.", "01 02 03 13 14", "20 30 40 50 51 41", "31 21 22 23 33 43 44", "11 12 22 32 42 52 53"),
    (".b...# #.+..a b+.ac. ..d... .c...d", "51 52 53 43 33 32", "10 20 21 22 12 02", "42 41 31 21 11 12 13 14", "23 24 34 44 54"),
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
    solved = []
    for field, *ways in RITUAL_LEVELS:
        cells = ends_of(field.split())
        signs = list(zip("abcde", RITUAL, ways))
        solved.append(slab + "".join([
            *(at(*cell, block) for cell in cells["#"]), *(at(*cell, crossing) for cell in cells["+"]),
            *(line(way(each, 6, 5), color, width) for _, name, each in signs for color, width in ((RITUAL[name][0], 24), ("#ffffffa0", 9))),
            *(at(*cell, lit[name]) for letter, name, _ in signs for cell in cells[letter])]))
        keep(f"{folder}solved{len(solved) - 1}.jpg", centred(600, 500), solved[-1])
    keep(folder + "first-two.png", centred(1240, 500), at(-320, 0, solved[0]), at(320, 0, solved[1]))
    arch = "M-384 370V-200Q-370-352-250-360H250Q370-352 384-200V370Z"
    portal = [rect(-342, -285, 684, 570, radial("#fff8d8", "#b8a0ff", "#5c38b8", "#1c1048")),
              *(line(f"M{-r} {r * 0.2}Q0 {-r} {r} {-r * 0.2}T{-r * 0.3} {r * 0.8}", "#f0e0ff", 5, opacity=0.5) for r in range(60, 261, 50)),
              *(at(x, y, path(star(4, 16, 4), "#ffffff")) for x, y in ((-250, -180), (-160, 170), (210, -200), (260, 120), (90, 220), (-280, 60), (40, -240)))]
    torches = "".join(at(x, -40, raised(path("M-16 10L-9 150H9L16 10Z", across("#5c3c20", "#a87840", "#4c3018")), depth=3),
                         glow(0, -36, 130, "#b080ff", 0.9), path("M0-104Q44-36 24 0Q0 22-24 0Q-44-36 0-104Z", "#a070ff"),
                         path("M0-70Q24-28 13-4Q0 8-13-4Q-24-28 0-70Z", "#f0e0ff"), raised(rect(-22, 0, 44, 18, GOLD, 5), depth=2)) for x in (-462, 462))
    runes = "".join(at(x, y, path(SIGNS[name], "#c8a860"), scale=0.62) for (x, y), name in zip(
        ((-250, -322), (-125, -322), (0, -322), (125, -322), (250, -322)), SIGNS))
    keep(folder + "door.jpg", BOARD, masonry(7, ["#34323c", "#3c3a46", "#2e2c36", "#403c48"]), torches,
         at(0, 0, raised(grained("0.03", 0.35, path(arch, slant("#6c6878", "#3c3a46"))), depth=9), sunk(rect(-352, -295, 704, 590, "#141018", 6), depth=8)),
         *portal, runes, vignette())


def make():
    door_ritual()
