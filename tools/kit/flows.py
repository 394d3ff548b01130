"""The boards on which tiles are turned until something flows. Places and sizes are those of their board files."""
from draw import *
from scenery import dome, ridge, stars
from scraps import *

STEEL, BRASS, COPPER = across("#8c98a4", "#f0f4f8", "#78848f"), slant("#f8dc88", "#b88430"), slant("#f0a070", "#a04a20")


def screws(width, height, radius=9):
    return "".join(raised(circle(x, y, radius, STEEL), depth=2, shadow=2) + at(x, y, line(f"M-{radius * 0.6} 0H{radius * 0.6}", "#30383f", 3), turn=x + y)
                   for x in (-width / 2, width / 2) for y in (-height / 2, height / 2))


def rounded_hexagon(reach, fill):
    """With sides to the left and right."""
    return path(star(6, reach), fill, stroke=fill, stroke_width=8, stroke_linejoin="round")


def visakhapatnam_lights():
    """Porcelain tiles with copper wires. At first their wires lead to the right, then clockwise."""
    folder = "Beltrava/VisakhapatnamLights/"
    body = raised(path(box(122, 122, 16), slant("#fdf8ec", "#d8cdb4")), depth=3, shadow=3, turns=True)
    def wires(*sides):
        way = "".join("M0 0" + ("H64", "V64", "H-64", "V-64")[side] for side in sides)
        return sunk(line(way, "#5c4a38", 26, "butt"), circle(0, 0, 13, "#5c4a38"), depth=2) + line(way, "#a84c1c", 16, "butt") + line(way, "#ffb888", 5, "butt")
    def tile(name, *sides, middle=""):
        keep(f"{folder}{name}.png", centred(130, 130), body, wires(*sides), middle)
    tile("line", 0, 2)
    tile("bend", 0, 1, middle=circle(0, 0, 8, "#a84c1c"))
    tile("tee", 0, 1, 2, middle=raised(circle(0, 0, 15, COPPER), depth=2, shadow=1))
    tile("battery", 0, 1, middle=raised(circle(0, 0, 45, "#2c3440"), circle(0, 0, 34, "#c83020"), depth=3, shadow=2) +
         path("M8-28L-16 6H-2L-8 28L16-6H2Z", "#ffe860"))
    socket = raised(circle(0, 0, 44, BRASS), depth=3, shadow=2) + sunk(circle(0, 0, 35, "#3c4450"), depth=3)
    tile("bulb", 0, middle=socket + line("M-17 9L-9-9L0 9L9-9L17 9", "#8c98a8", 4))
    keep(folder + "lit.png", centred(190, 190), glow(0, 0, 95, "#ffd040"), around(12, line("M0-50V-66", "#fff0a0", 5)),
         circle(0, 0, 37, radial("#ffffff", "#fff4b0", "#ffc020")), line("M-17 9L-9-9L0 9L9-9L17 9", "#e07000", 4))

    sea = [rect(-540, -370, 1080, 740, down("#181038", "#5a2860", "#d86858", "#ffb468", "#40284c", "#181028")), stars(60, -540, -370, 1080, 220),
           ridge(-540, 540, 60, 40, "#5c3054"), *[dome(x, 92, 22, "#4a2448") for x in range(-520, 540, 90)],
           *[oval(x * 37 % 1080 - 540, 110 + x * 53 % 250, 30 + x % 40, 2, "#ffc07060") for x in range(70)]]
    tower = [glow(0, -262, 150, "#ffe890", 0.8), raised(path("M-40-205H40L62 300H-62Z", across("#e8e0d8", "#ffffff", "#a89890")),
             *[path(f"M{-43 - 5 * i} {-130 + 120 * i}H{43 + 5 * i}L{46 + 5 * i} {-75 + 120 * i}H{-46 - 5 * i}Z", across("#b02820", "#e85040", "#801810")) for i in range(4)], depth=3),
             raised(rect(-54, -216, 108, 16, "#303848", 4), depth=2), rect(-28, -290, 56, 76, "#fff4b0"), line("M-28-290V-216M0-290V-216M28-290V-216", "#303848", 5),
             raised(path("M-38-288Q0-345 38-288Z", "#b02820"), depth=2), path("M-100 300Q0 262 100 300L150 370H-150Z", "#241830")]
    keep(folder + "lighthouse.jpg", BOARD, *sea, at(-440, 0, *tower), emoji("🌙", 450, -230, 90),
         emoji("⛵", 465, 165, 110, flip=True), emoji("🚢", 420, 70, 46), shadow(-352, -352, 704, 704, 26),
         raised(rect(-352, -352, 704, 704, slant("#3c6870", "#1c3840"), 26), depth=7), screws(664, 664),
         sunk(rect(-331, -331, 662, 662, "#101c22", 12), depth=7), vignette())


def enchantment_table():
    """A board unit is a hexagon's 100 pixels. A channel leads from its node's middle to the right."""
    folder = "Dunmarra/EnchantmentTable/"
    def node(name, rim, face, under=""):
        keep(f"{folder}{name}.png", centred(150, 150), under, raised(rounded_hexagon(52, rim), depth=4, shadow=4, turns=True),
             sunk(rounded_hexagon(40, face), depth=2))
    node("stone", slant("#7c86a4", "#3c4460"), "#262c44")
    node("shining", slant("#f8e8ff", "#a868f0"), radial("#fff8ff", "#d090ff", "#7c30d0"), glow(0, 0, 75, "#b860ff"))
    keep(folder + "channel.png", (-12, -14, 64, 28), line("M0 0H46", "#140c24", 19), line("M0 0H46", "#d8a848", 12), line("M0 0H46", "#fff4c8", 4))
    keep(folder + "groove.png", centred(160, 30), sunk(rect(-80, -9, 160, 18, "#20120a"), depth=3))
    keep(folder + "light.png", centred(160, 44), *(rect(-80, -height / 2, 160, height, color) for height, color in
                                                   ((40, "#a040ff28"), (28, "#b860ff50"), (16, "#d898ff"), (7, "#ffffff"))))
    def candle(x, y, size):
        return glow(x, y, 190 * size, "#ffb040", 0.8) + emoji("🕯️", x, y, 130 * size)
    runes = "".join(at(x, y, line(rune, "#e0b868", 5)) for (x, y), rune in zip(
        ((-404, 0), (404, 0), (-340, -190), (340, -190), (-340, 190), (340, 190)), ("M-12 16V-16L12 0L-12 8", "M0 16V-16M-12-6L0-16L12-6", "M-12 16V-16L12 16V-16", "M-12-16L12 16M12-16L-12 16", "M-10 16V-16H10V16M-10 0H10", "M0 16V-4L-12-16M0-4L12-16")))
    keep(folder + "table.jpg", BOARD, planks("#4c2c1c", "#34190e"), shadow(-450, -360, 900, 720, 350),
         raised(grained("0.006 0.05", 0.4, oval(0, 0, 452, 366, radial("#7c4c2c", "#54301a"))), depth=6),
         *(oval(0, 0, 440 - gap, 354 - gap, "none", stroke="#c89848", stroke_width=width) for gap, width in ((0, 4), (12, 2))),
         runes, emoji("📖", -460, 285, 140, -15), emoji("🔮", 478, 170, 84),
         emoji("🌿", -490, -130, 80, 30), vignette(), candle(-468, -280, 0.9), candle(478, -270, 1.1), candle(480, 300, 0.8))


def make():
    visakhapatnam_lights()
    enchantment_table()
