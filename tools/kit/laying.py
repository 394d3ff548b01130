"""The boards on which pipes, wires and beams are laid. Places and sizes are those of their board files."""
import json
import math
import random

from PIL import Image

from draw import *
from flows import plan
from scraps import *

STEEL, BRASS = across("#8c98a4", "#f0f4f8", "#78848f"), slant("#f8dc88", "#b88430")


def grooved(folder, size, body, rim, groove, blank):
    """Sliding tiles. Unturned, a groove leads to the right, and then to the top."""
    half = size / 2
    plate = raised(path(box(size - 6, size - 6, size / 10), body), depth=4, shadow=4, turns=True)
    ways = {"blank": "", "line": f"M{-half} 0H{half}", "bend": f"M0{-half}V0H{half}"}
    for name, way in ways.items():
        carved = line(way, rim, size / 3.6, "butt") + sunk(line(way, groove, size / 4.6, "butt"), depth=5) if way else blank
        keep(f"{folder}{name}.png", centred(size, size), plate, carved)


def ostrevel_comoros_cupboard():
    """A blue kitchen cupboard. The outer columns of its door never move."""
    folder = "Ostrevel/ComorosCupboard/"
    wood, dark = slant("#fbeccb", "#dcb987"), "#5c3c22"
    shell = "".join(sunk(path("M0 34Q-40 18-34-14Q-22-40 0-36Q22-40 34-14Q40 18 0 34Z", "#d0a870"), depth=3) if i == 0 else
                    line(f"M0 30L{x}-28", "#a87c48", 4) for i, x in enumerate((0, -22, -8, 8, 22)))
    grooved(folder, 166, wood, "#c09058", dark, shell)
    keep(folder + "knob.png", centred(110, 110),
         raised(circle(0, 0, 41, radial("#fffbe0", "#f8c840", "#a86810", x=0.36, y=0.3, reach=0.8)), depth=3, shadow=7),
         circle(0, 0, 17, "none", stroke="#8c5408", stroke_width=4), circle(-14, -16, 7, "#ffffffc0"))
    blue, light = slant("#5c9cc4", "#2f6a94"), slant("#7cb8dc", "#4484b0")
    wall = [rect(x, y, 86, 86, "#e8e0cc" if (x + y) // 90 % 2 else "#cfdcd4", 4, stroke="#a8a890", stroke_width=2)
            for x in range(-540, 540, 90) for y in range(-370, 370, 90)]
    def panel(x, y):
        return (raised(rect(x - 80, y - 80, 160, 160, light, 10), depth=4, shadow=2) +
                sunk(rect(x - 60, y - 60, 120, 120, blue, 8), depth=3))
    sides = [panel(x, y) for x in (-340, 340) for y in (-170, 0, 170)]
    grip = emoji("🐚", -340, 0, 78) + emoji("🐙", -340, 170, 76) + emoji("🐠", 340, -170, 78) + emoji("🦀", 340, 0, 76)
    start = sunk(line("M-340-170H-255", dark, 37, "butt"), circle(-340, -170, 48, dark), depth=5)
    lock = (raised(circle(340, 170, 62, BRASS), depth=4) +
            sunk(line("M340 170H255", dark, 37, "butt"), circle(340, 170, 47, dark), depth=5))
    lock += path("M340 150a13 13 0 0 1 7 24l6 22h-26l6-22a13 13 0 0 1 7-24Z", "#f8dc88")
    keep(folder + "cupboard.jpg", BOARD, *wall, shadow(-468, -318, 936, 636, 18),
         raised(rect(-468, -318, 936, 636, blue, 18), depth=8), sunk(rect(-432, -262, 864, 524, "#244c68", 6), depth=5), *sides,
         sunk(rect(-256, -256, 512, 512, "#1c2c38", 4), depth=9), grip, start, lock,
         *(raised(rect(-486, y - 34, 26, 68, BRASS, 5), depth=3) for y in (-220, 220)), vignette())
    jars = "".join(emoji(thing, x, y, size)
                   for thing, x, y, size in (("🫖", -330, -178, 110), ("☕", -200, -164, 84), ("🏺", -60, -184, 116),
                                             ("🍯", 80, -174, 100), ("🧂", 200, -172, 96), ("🍵", 330, -164, 84), ("🥥", -330, 6, 92),
                                             ("🍍", -210, -8, 118), ("🥭", -90, 8, 88), ("🗝️", 40, 10, 84), ("🍌", 180, 4, 96),
                                             ("🐚", 320, 8, 84), ("🥣", -320, 186, 92), ("🍽️", -170, 178, 104),
                                             ("🫙", -20, 178, 104), ("🧺", 140, 176, 110), ("🕯️", 310, 176, 104)))
    boards = "".join(raised(rect(-432, y, 864, 18, "#c89860", 3), depth=3) for y in (-122, 54, 236))
    keep(folder + "open.jpg", (-432, -262, 864, 524), rect(-432, -262, 864, 524, down("#6c4828", "#4c3018")),
         shadow(-432, -300, 864, 60), boards, jars)


def nimbrel_comoros_cupboard():
    """A lacquer cabinet with mother-of-pearl, through which a pearl rolls."""
    folder = "Nimbrel/ComorosCupboard/"
    lacquer, groove = slant("#b83c3c", "#6c1420"), "#2c060c"
    flower = around(5, sunk(path("M0-6Q-17-24 0-42Q17-24 0-6Z", "#f0e0e8"), depth=1)) + circle(0, 0, 7, "#f0c860")
    grooved(folder, 146, lacquer, "#e8c060", groove, flower)
    keep(folder + "pearl.png", centred(100, 100),
         raised(circle(0, 0, 36, radial("#ffffff", "#f4e8f8", "#b0b8dc", "#8088b0", x=0.36, y=0.3, reach=0.85)), depth=2,
                shadow=7),
         circle(-12, -13, 8, "#ffffff"))
    gold = "#e8c060"
    night = [rect(*BOARD, down("#101434", "#2c2454"))]
    def door(x, *more):
        return at(x, 0, raised(rect(-88, -334, 176, 668, slant("#3c1420", "#1c060c"), 8), depth=5),
                  rect(-74, -320, 148, 640, "none", 5, stroke=gold, stroke_width=4),
                  rect(-66, -312, 132, 624, "none", 4, stroke=gold, stroke_width=1.5), *more)
    branch = (line("M-50 300Q-30 120 10 60T-10-140", "#a87850", 10) +
              line("M8 70Q40 30 46-30M-4 170Q-50 130-46 80M2-60Q-40-90-44-140", "#a87850", 6))
    blossoms = "".join(at(x, y, around(5, path("M0-4Q-12-16 0-29Q12-16 0-4Z", "#f8d8e4")), circle(0, 0, 5, gold), scale=size)
                       for x, y, size in ((46, -36, 1), (-46, 76, 0.9), (-44, -146, 1.1), (-10, -146, 0.8), (22, 40, 0.7),
                                          (-30, 200, 0.8), (10, 130, 0.6)))
    crane = emoji("🦢", 0, -60, 120) + "".join(line(f"M-56 {y}q14-12 28 0t28 0t28 0t28 0", "#88b0d8", 4) for y in (10, 40, 70))
    stars_ = "".join(at(x, y, path(star(4, 13, 4), gold))
                     for x, y in ((-40, -280,), (30, -240), (-20, -190), (44, -290), (30, 250), (-34, 190), (6, 290)))
    keep(folder + "cabinet.jpg", BOARD, *night, shadow(-348, -358, 696, 716, 10),
         door(-446, branch, blossoms, emoji("🌙", 24, -240, 74)), door(446, crane, stars_),
         raised(rect(-348, -358, 696, 716, slant("#4c1824", "#20080e"), 10), depth=7),
         rect(-338, -347, 676, 694, "none", 6, stroke=gold, stroke_width=4),
         sunk(rect(-301, -301, 602, 602, "#120408", 4), depth=9),
         raised(rect(-298, -298, 146, 146, slant("#e8c060", "#a87824"), 12), depth=4),
         raised(rect(152, 152, 146, 146, slant("#e8c060", "#a87824"), 12), depth=4),
         sunk(line("M-225-225V-150", groove, 32, "butt"), circle(-225, -225, 44, groove), depth=5),
         sunk(line("M225 225V150", groove, 32, "butt"), circle(225, 225, 44, groove), depth=5),
         path("M225 262Q183 246 189 214Q201 188 225 192Q249 188 261 214Q267 246 225 262Z", "#f4e4ec40", stroke="#f8e8f0",
              stroke_width=3),
         vignette())


# The kinds of pipe, as the pieces are numbered: their shape, their turn, and the sides to which they lead
KINDS = {"─": ("line", 0, "LR"), "│": ("line", 90, "UD"), "└": ("bend", 0, "UR"), "┘": ("bend", 90, "UL"),
         "┐": ("bend", 180, "LD"), "┌": ("bend", 270, "DR"), "┼": ("cross", 0, "LRUD")}
STEPS = {"L": (-1, 0), "R": (1, 0), "U": (0, -1), "D": (0, 1)}
OPPOSITE = dict(zip("LRUD", "RLDU"))


def flow(rows, column, row, side):
    """The cells that gas passes from an inlet on, each with the side where it comes in and the one where it leaves. Rows count
    from the top."""
    way = []
    while 0 <= row < len(rows) and 0 <= column < len(rows[0]):
        kind = rows[row][column]
        out = OPPOSITE[side] if kind == "┼" else KINDS[kind][2].replace(side, "")
        way.append((column, row, side, out))
        column, row, side = column + STEPS[out][0], row + STEPS[out][1], OPPOSITE[out]
    return way


def gas_pipes(folder, size, metal, rim, gases, levels):
    """Each piece dry and with each gas in it, and the solved levels. The cross is a bridge, whose lit picture is its upper
    channel."""
    half, width = size / 2, size / 3
    ways = {"line": f"M{-half} 0H{half}", "bend": f"M0{-half}V{-width / 2}Q0 0 {width / 2} 0H{half}"}
    flanges = {"line": (90, 270), "bend": (0, 90), "cross": (0, 90, 180, 270)}
    def ends(*turns):
        return "".join(at(0, 0, raised(rect(-width * 0.62, -half, width * 1.24, 11, rim, 3), depth=2, shadow=1, turns=True),
                          turn=turn)
                       for turn in turns)
    def body(way):
        return raised(line(way, metal, width, "butt"), depth=5, shadow=3, turns=True)
    def window(way, color, *marks):
        return sunk(line(way, color, width * 0.5, "butt"), depth=2) + "".join(marks)
    def bubbles(way, sign):
        if sign == 0:
            return line(way, "#fffff0", 6, "round", stroke_dasharray="0.1 15")
        return line(way, "#fffff0", 4, "butt", stroke_dasharray="11 7")
    hump = f"M0{-half}V{half}"
    slits = f"M0{-half}V{-width * 0.58}M0 {width * 0.58}V{half}"
    cross = body(ways["line"]) + window(ways["line"], "#241810") + body(hump) + window(slits, "#241810") + ends(*flanges["cross"])
    def dry(shape):
        return cross if shape == "cross" else body(ways[shape]) + window(ways[shape], "#241810") + ends(*flanges[shape])
    def lit(shape, gas):
        way, color = slits if shape == "cross" else ways[shape], gases[gas]
        fill = blurred(5, line(way, color, width * 0.75, "butt")) + line(way, color, width * 0.5, "butt") + bubbles(way, gas)
        return fill + ends(0, 180) if shape == "cross" else body(way) + fill + ends(*flanges[shape])
    for shape in flanges:
        keep(f"{folder}{shape}.png", centred(size, size), dry(shape))
        for gas in range(len(gases)):
            keep(f"{folder}{shape}{gas}.png", centred(size, size), lit(shape, gas))
    keep(folder + "lock.png", centred(size, size),
         *(raised(circle(x, y, 8, STEEL), depth=2, shadow=1) + at(x, y, line("M-5 0H5", "#30383f", 2.5), turn=x + y)
           for x in (-half + 13, half - 13) for y in (-half + 13, half - 13)))
    plans = []
    for number, (rows, inlets) in enumerate(levels):
        places = {(x, y): (size * (x - 2), size * (y - 2)) for x in range(5) for y in range(5)}
        ways_ = [flow(rows, *inlet) for inlet in inlets]
        tiles = {}
        for gas, way in enumerate(ways_):
            for x, y, side, _ in way:
                shape, turn, _ = KINDS[rows[y][x]]
                if shape == "cross":
                    tiles.setdefault((x, y), [cross]).append(at(0, 0, lit(shape, gas), turn=90 if side in "LR" else 0))
                else:
                    tiles[x, y] = [at(0, 0, lit(shape, gas), turn=-turn)]
        keep(f"{folder}solution{number}.png", centred(size * 5, size * 5),
             *(at(*places[cell], *parts) for cell, parts in tiles.items()))
        lines = []
        for gas, way in enumerate(ways_):
            spots = ([(50 * (x + STEPS[s][0] * 0.5), 50 * (y + STEPS[s][1] * 0.5)) for x, y, s, _ in way] +
                     [(50 * (way[-1][0] + STEPS[way[-1][3]][0] * 0.5), 50 * (way[-1][1] + STEPS[way[-1][3]][1] * 0.5))])
            middles = [(50 * x, 50 * y) for x, y, *_ in way]
            points = [point for pair in zip(spots, middles) for point in pair] + spots[-1:]
            drawn = "M" + "L".join(f"{x} {y}" for x, y in points)
            lines += [line(drawn, "#000000", 17, "butt"), line(drawn, gases[gas], 11, "butt"), bubbles(drawn, gas)]
        cells = "".join(rect(50 * x - 23, 50 * y - 23, 46, 46, "#ffffff20", 6) for x in range(5) for y in range(5))
        plans.append(at(320 * number, 0, cells, *lines))
    keep(folder + "ways.png", (-66, -66, 1244, 430), at(0, 0, *plans, scale=1.24))


def sign(x, y, gas, color):
    """Which of the gases an inlet or an outlet is for: tells more than its colour."""
    mark = circle(0, 0, 8, "#fffff0") if gas == 0 else rect(-10, -4, 20, 8, "#fffff0", 2)
    return at(x, y, raised(circle(0, 0, 19, color), depth=2, shadow=2), mark)


def phagwara_lamps():
    """A brick wall, with valves to the left and street lamps to the right. The places for the stock are on a shelf."""
    folder = "Beltrava/PipeGas/Phagwara/"
    gases = "#ff9c20", "#3c90ff"
    levels = [((".─...", "┘┌┐..", "┌┘└┐.", "┘..└─", "....."), [(0, 3, "L")]),
              ((".┌..┌", "─┐┌─┘", "┐└┼──", "└─┘..", "....."), [(0, 1, "L"), (0, 2, "L")]),
              (("┌┐┌┐.", "┘└┼┼─", ".┌┘└─", "─┘...", "....."), [(0, 3, "L"), (0, 1, "L")])]
    gas_pipes(folder, 130, "#cc8048", BRASS, gases, levels)
    wheel = (around(6, line("M0 0V-30", "#c83c28", 8)) + raised(path(loop(34) + loop(24), "#d84830"), depth=3, shadow=3) +
             raised(circle(0, 0, 11, BRASS), depth=2, shadow=1))
    lamp = (raised(path("M-22-34H22L30 22H-30Z", "#fff0b0"), depth=2, shadow=3) +
            raised(path("M-30-34L0-58L30-34Z", "#303848"), rect(-34, 20, 68, 9, "#303848", 3), depth=2, shadow=2))
    for gas, color in enumerate(gases):
        keep(f"{folder}valve{gas}.png", centred(100, 110), raised(rect(10, -22, 40, 44, "#cc8048"), depth=4, shadow=2), wheel,
             sign(-4, 0, gas, color))
        keep(f"{folder}lamp{gas}.png", centred(100, 130), raised(rect(-50, -17, 26, 34, "#cc8048"), depth=4, shadow=2),
             glow(0, 0, 50, color), lamp, sign(0, 0, gas, color))
    chance = random.Random(4)
    bricks = "".join(raised(rect(x + 1, y + 1, 70, 30, chance.choice(("#8c4c38", "#9c5844", "#7c4030", "#a8644c")), 3), depth=1.5,
                            shadow=0)
                     for row, y in enumerate(range(-370, 370, 32)) for x in range(-576 + row % 2 * 36, 540, 72))
    cells = "".join(sunk(rect(-130 + x - 61, y - 61, 122, 122, "#2c2028", 10), depth=4) for x, y in grid(5, 5, 130, 130))
    stock = "".join(raised(rect(x - 54, y - 72, 108, 144, slant("#7c5438", "#54341f"), 9), depth=3, shadow=3) +
                    sunk(rect(x - 47, y - 65, 94, 94, "#34221a", 7), depth=3) for x in (352, 466) for y in (-255, -100, 55))
    lamps = "".join(sunk(circle(x, 255, 27, "#2c2420"), depth=4) + circle(x, 255, 29, "none", stroke="#d8a850", stroke_width=4)
                    for x in (330, 409, 488))
    keep(folder + "street.jpg", BOARD, bricks, shadow(-468, -338, 676, 676, 12),
         raised(rect(-468, -338, 676, 676, slant("#5c4848", "#382828"), 12), depth=6), cells, shadow(284, -346, 250, 494),
         raised(grained("0.09 0.004", 0.3, rect(284, -346, 250, 494, "#946440", 10)), depth=5), stock, lamps, vignette())


def duvoru_kitchen():
    """Gas bottles under a tiled wall, and pots above it. The places for the stock are to both sides."""
    folder = "Beltrava/PipeGas/Duvoru/"
    gases = "#e83848", "#10a868"
    levels = [((".┐.│.", "...│─", "...└┐", "..┌─┘", "..└┐."), [(3, 4, "D")]),
              (("└┐│└.", ".││..", ".└┼┐.", "..│└┐", "..└┐│"), [(4, 4, "D"), (3, 4, "D")]),
              (("..└┼┐", "...││", "..┌┘│", "..│┌┘", "┌─┼┘."), [(2, 4, "D"), (0, 4, "D")])]
    gas_pipes(folder, 116, "#b8c4cc", "#5c6c78", gases, levels)
    pots = "🍲", "🫖"
    for gas, color in enumerate(gases):
        bottle = raised(path("M-30 34V-6Q-30-22-12-24V-34H12V-24Q30-22 30-6V34Z", color), depth=4, shadow=3)
        keep(f"{folder}bottle{gas}.png", centred(90, 76), bottle, at(0, 7, sign(0, 0, gas, color), scale=1.25))
        keep(f"{folder}pot{gas}.png", centred(118, 78), emoji(pots[gas], -18, -6, 64),
             raised(rect(-52, 21, 68, 10, "#30383f", 4), depth=2, shadow=1), at(34, 4, sign(0, 0, gas, color), scale=1.2))
    tiles = "".join(rect(x + 1, y + 1, 58, 58, "#f4ead0" if (x + y) // 60 % 2 else "#5ca0a8", 3)
                    for x in range(-540, 540, 60) for y in range(-370, 370, 60))
    flowers = "".join(at(x + 30, y + 30, around(4, path("M0 0Q-9-12 0-22Q9-12 0 0Z", "#c85838")), circle(0, 0, 4, "#f0c040"))
                      for x in range(-540, 540, 60) for y in range(-370, 370, 60) if (x + y) // 60 % 2)
    cells = "".join(sunk(rect(x - 54, y - 54, 108, 108, "#26343c", 9), depth=4) for x, y in grid(5, 5, 116, 116))
    stock = "".join(raised(rect(x - 82, y - 69, 164, 138, slant("#c89058", "#94602f"), 12), depth=4, shadow=4) +
                    sunk(rect(x - 70, y - 54, 98, 108, "#4c3018", 8), depth=3)
                    for x, y in [(-430, y) for y in (-234, -78, 78, 234)] + [(430, y) for y in (-234, -78, 78)])
    lamps = "".join(raised(circle(x, 234, 27, STEEL), depth=3, shadow=3) + sunk(circle(x, 234, 21, "#2c2420"), depth=3)
                    for x in (372, 430, 488))
    keep(folder + "kitchen.jpg", BOARD, tiles, flowers, shadow(-306, -302, 612, 604, 12),
         raised(rect(-306, -302, 612, 604, slant("#5c7078", "#34444c"), 12), depth=6), cells, stock, lamps, vignette())


def jodhpur_circuit():
    """Glazed tiles with a brass strip, in front of the blue city. Unturned, a strip leads to the right, and then to the top."""
    folder = "Beltrava/JodhpurCircuit/"
    glaze = raised(path(box(152, 152, 14), slant("#5c98e0", "#244c98")), depth=4, shadow=4, turns=True)
    flower = around(8, path("M0-10Q-12-30 0-52Q12-30 0-10Z", "#ffffff70")) + circle(0, 0, 9, "#ffffffa0")
    corners = "".join(circle(x, y, 6, "#ffffff50") for x in (-58, 58) for y in (-58, 58))
    ways = {"line": "M-78 0H78", "bend": "M0-78V0H78", "tee": "M0-78V78M0 0H78"}
    def strip(way, lit):
        if not lit:
            return (sunk(line(way, "#142850", 40, "butt"), depth=3) + line(way, "#8c7448", 22, "butt") +
                    line(way, "#b09868", 5, "butt"))
        return (sunk(line(way, "#6c4c10", 40, "butt"), depth=3) + blurred(7, line(way, "#ffd860", 44, "butt")) +
                line(way, "#ffd040", 24, "butt") + line(way, "#ffffff", 9, "butt"))
    keep(folder + "blank.png", centred(160, 160), glaze, flower, corners)
    for name, way in ways.items():
        for look in ("", "-lit"):
            keep(f"{folder}{name}{look}.png", centred(160, 160), glaze, corners, strip(way, look))
    def plug(name, way):
        sun = raised(path(star(16, 56, 40), BRASS), depth=3, shadow=3) + raised(circle(0, 0, 33, "#f8e090"), depth=2, shadow=0)
        face = path("M-2-22L-14 4H-1L-6 22L14-5H2L8-22Z", "#c85010")
        keep(f"{folder}{name}.png", centred(160, 160),
             raised(path(box(156, 156, 6), slant("#6c4c30", "#402a1a")), depth=4, shadow=2), strip(way, True), sun, face)
    plug("plug-upright", "M0-78V78")
    plug("plug-left", "M-78 0H0")
    chance = random.Random(8)
    houses = []
    for row, y in enumerate(range(-330, 420, 92)):
        for x in range(-600 + row % 2 * 50, 560, 112):
            width, height = chance.randint(96, 126), chance.randint(84, 128)
            tone = chance.choice((("#6ca0e4", "#3c6cb8"), ("#5488d4", "#2c58a0"), ("#84b4ec", "#4c7cc4"), ("#4474c0", "#244888")))
            windows = "".join(raised(path(f"M{x + at_} {y + 62}v-20q0-13 10-17q10 4 10 17v20Z",
                                          chance.choice(("#ffd070", "#1c2c50", "#1c2c50"))),
                                     depth=1, shadow=0)
                              for at_ in (20, 60))
            houses.append(raised(rect(x, y, width, height + 40, down(*tone)), rect(x - 4, y - 6, width + 8, 11, tone[0]), depth=3,
                                 shadow=5) +
                          windows)
    cells = "".join(sunk(rect(x - 190 - 78, y - 78, 156, 156, "#2c1c14", 8), depth=4) for x, y in grid(4, 4, 160, 160))
    ink = {(0, 0): "M0 29V0H29", (1, 0): "M-29 0H29", (2, 0): "M-29 0H0V29", (2, 1): "M0-29V29M0 0H29", (2, 2): "M0-29V0H-29",
           (1, 2): "M-29 0H29", (0, 2): "M0-29V0H29", (0, 1): "M0-29V29", (3, 1): "M-29 0H0"}
    plan_ = "".join(rect(-116 + 58 * x, -116 + 58 * y, 58, 58, "none", stroke="#8c7048", stroke_width=1.5)
                    for x in range(4) for y in range(4))
    plan_ += "".join(at(-87 + 58 * x, -87 + 58 * y, line(way, "#8c2c14", 8, "butt"),
                        path(star(12, 18, 12), "#d88010") if (x, y) in ((0, 1), (3, 1)) else "")
                     for (x, y), way in ink.items())
    keep(folder + "city.jpg", BOARD, rect(*BOARD, "#244888"), *houses, shadow(-532, -344, 684, 688, 14),
         raised(grained("0.004 0.05", 0.4, rect(-532, -344, 684, 688, "#8c5c38", 14)), depth=7),
         sunk(rect(-513, -325, 646, 650, "#38241a", 8), depth=5), cells, sheet(346, -150, 290, 290, "#f0e0b8", plan_, turn=2),
         at(346, -290, raised(circle(0, 0, 11, "#d83828"), depth=2)), vignette())


def augusta_tunnel():
    """Slabs of rock with a tunnel through each, under a ruin. Unturned, a tunnel leads to the right, and then to the top."""
    folder = "Korvanth/AugustaTunnel/"
    rock = raised(grained("0.03", 0.4, path(box(162, 162, 20), slant("#9ca888", "#5c6c54"))), depth=5, shadow=4, turns=True)
    gold = raised(grained("0.03", 0.3, path(box(162, 162, 20), slant("#c8a860", "#7c5c28"))), depth=5, shadow=4, turns=True)
    ways = {"line": "M-85 0H85", "bend": "M0-85V-30Q0 0 30 0H85"}
    def tunnel(way):
        return (line(way, "#38402c", 66, "butt") + sunk(line(way, "#14180f", 54, "butt"), depth=7) +
                line(way, "#3c3424", 30, "butt", stroke_dasharray="6 12"))
    def light(way):
        return blurred(9, line(way, "#ff9c20", 60, "butt")) + line(way, "#ffb830", 40, "butt") + line(way, "#fff4c0", 18, "butt")
    for name, way in ways.items():
        keep(f"{folder}{name}.png", centred(170, 170), rock, tunnel(way))
        keep(f"{folder}{name}-lit.png", centred(190, 190), light(way))
    crystal = at(0, 0,
                 raised(path("M0-46L30-8L0 46L-30-8Z", "#58d8e8") + path("M0-46L10-8L0 46L-30-8Z", "#b8f8ff"), depth=2, shadow=3),
                 turn=-90)
    keep(folder + "crystal.png", centred(170, 170), gold, tunnel(ways["bend"]), crystal)
    keep(folder + "crystal-lit.png", centred(190, 190), light(ways["bend"]), crystal)
    keep(folder + "gate.png", centred(104, 170),
         raised(grained("0.03", 0.3, rect(-50, -78, 100, 156, slant("#c8a860", "#7c5c28"), 12)), depth=5), tunnel("M-52 0H52"))
    keep(folder + "gate-lit.png", centred(124, 90), light("M-52 0H52"))
    keep(folder + "lamp.png", centred(60, 60), glow(0, 0, 30, "#ff9c20"),
         path("M0-15Q13 1 8 9Q0 16-8 9Q-13 1 0-15Z", "#ffe060", stroke="#e06000", stroke_width=2))
    keep(folder + "chosen.png", centred(190, 190), path(box(178, 178, 26) + box(156, 156, 18), "#ffe860"),
         line(box(178, 178, 26), "#3c2c00", 3))
    chance = random.Random(6)
    def leaf(x, y, size, turn):
        colors = "#2c7838", "#3c9048", "#1f5c2c"
        blades = (at(0, 0, path("M0 0Q18-46 0-96Q-18-46 0 0Z", colors[i % 3]), turn=turn + 26 * (i - 3)) for i in range(7))
        return at(x, y, *blades, scale=size)
    stones = "".join(raised(grained("0.03", 0.35,
                                    rect(x + 3, y + 3, 134, 80, chance.choice(("#4c5848", "#56624e", "#424e40")), 12)),
                            depth=4, shadow=0)
                     for row, y in enumerate(range(-370, 370, 86)) for x in range(-610 + row % 2 * 70, 540, 140))
    carved = "".join(at(x, y, sunk(path(loop(30) + loop(17), "#2c3428"), path(star(8, 14, 6), "#2c3428"), depth=3))
                     for x in range(-420, 421, 140) for y in (-318, 318))
    keep(folder + "ruin.jpg", BOARD, rect(*BOARD, "#20281e"), stones, carved, shadow(-438, -268, 876, 536, 12),
         raised(rect(-438, -268, 876, 536, "#4c5844", 12), depth=6), sunk(rect(-428, -258, 856, 516, "#1a1e16", 8), depth=8),
         emoji("🔥", -478, 62, 76), emoji("🌞", 480, 66, 72),
         *(leaf(*spot) for spot in ((-500, 370, 1.4, 15), (500, 370, 1.4, -15), (-520, -370, 1.1, 150), (520, -370, 1.1, 210))),
         vignette())
    plan(folder + "way.png", 5, 3, [(-1, 2), (2, 2), (2, 1), (1, 1), (1, 0), (3, 0), (3, 1), (4, 1), (4, 2), (5, 2)], "#ffb830")


def karaikudi_circuit():
    """Painted floor tiles with a groove for a garland of lamps, in the court of a mansion."""
    folder = "Beltrava/KaraikudiCircuit/"
    def tile(ground, petal, dot):
        corner = "".join(at(x, y, around(8, path("M0-5Q-7-14 0-25Q7-14 0-5Z", petal)), circle(0, 0, 6, dot))
                         for x in (-44, 44) for y in (-44, 44))
        return raised(path(box(156, 156, 5), ground), depth=2.5, shadow=2, turns=True) + corner
    plain, fixed = tile("#c84c34", "#f8d878", "#fff8e0"), tile("#2c7c5c", "#f8d878", "#fff8e0")
    ways = {"line": "M-80 0H80", "bend": "M0-80V0H80"}
    def wire(way):
        return (line(way, "#f4e4c0", 38, "butt") + sunk(line(way, "#3c2418", 28, "butt"), depth=3) +
                line(way, "#c89858", 6, "butt"))
    def light(way):
        return blurred(7, line(way, "#ffe040", 44, "butt")) + line(way, "#ffe860", 22, "butt") + line(way, "#ffffff", 9, "butt")
    for name, way in ways.items():
        keep(f"{folder}{name}.png", centred(160, 160), plain, wire(way))
        lamp = emoji("🪔", 0, 0, 66, -90 if name == "bend" else 0)
        keep(f"{folder}{name}-fixed.png", centred(160, 160), fixed, wire(way), lamp)
        keep(f"{folder}{name}-fixed-lit.png", centred(180, 180), light(way), lamp)
        keep(f"{folder}{name}-lit.png", centred(180, 180), light(way))
    keep(folder + "end.png", centred(104, 160), raised(rect(-50, -40, 100, 80, slant("#d8a850", "#8c5c20"), 10), depth=4),
         wire("M-52 0H52"))
    keep(folder + "end-lit.png", centred(124, 80), light("M-52 0H52"))
    keep(folder + "lamp.png", centred(60, 60), glow(0, 0, 30, "#ffe060"),
         circle(0, 0, 10, "#fffbe0", stroke="#c87800", stroke_width=2))
    keep(folder + "chosen.png", centred(180, 180), path(box(172, 172, 12) + box(150, 150, 6), "#40e0ff"),
         line(box(172, 172, 12), "#002838", 3))
    floor = "".join(rect(x + 1, y + 1, 58, 58, "#b8a890" if (x + y) // 60 % 2 else "#3c3834", 2)
                    for x in range(-540, 540, 60) for y in range(-370, 370, 60))
    pillars = "".join(at(x, y, raised(rect(-44, -44, 88, 88, "#8c5834", 6), depth=4, shadow=8),
                         raised(circle(0, 0, 36, slant("#b87848", "#6c3c1c")), depth=5),
                         circle(0, 0, 22, "none", stroke="#e0b070", stroke_width=3))
                      for x in (-476, 476) for y in (-300, 300))
    keep(folder + "court.jpg", BOARD, floor, pillars, shadow(-342, -342, 684, 684, 6),
         raised(rect(-342, -342, 684, 684, slant("#d8a850", "#8c5c20"), 6), depth=6),
         sunk(rect(-324, -324, 648, 648, "#2c1c14", 3), depth=7), emoji("🔌", -474, -240 + 0, 84), emoji("🏮", 474, -80, 100),
         emoji("🌺", -474, 120, 70), emoji("🪷", 474, 130, 76), vignette())
    plan(folder + "way.png", 4, 4, [(-1, 0), (1, 0), (1, 2), (0, 2), (0, 3), (3, 3), (3, 1), (4, 1)], "#ffe040")


def parts(address, pictures):
    """One file for many pictures, one below the other. Each is given by its name, its view and what it shows."""
    images = {name: painted(view[2], view[3], at(-view[0] - view[2] / 2, -view[1] - view[3] / 2, *shown))
              for name, view, shown in pictures}
    sheet_ = Image.new("RGBA", (max(image.width for image in images.values()), sum(image.height for image in images.values())))
    boxes, top = {}, 0
    for name, image in images.items():
        sheet_.paste(image, (0, top))
        boxes[name] = [0, top, image.width, image.height]
        top += image.height
    store(address, sheet_)
    file_of(address + ".json").write_text(json.dumps({"sprites": boxes}) + "\n")


def tavrenne_circuit():
    """A stage whose curtain is down, and the wires of its two spotlights. Places are those of the nodes in the board file, in
    units."""
    folder = "Tavrenne/ElectricCircuit/"
    nodes = [(-4.3, 2.64), (-4.3, -1.67), (-4.3, 0.68), (-2.62, -1.67), (-2.74, 2.57), (-2.77, 0.2), (-0.88, 2.75), (-1.0, 0.54),
             (-0.81, -1.64), (0.74, 2.57), (0.64, 0.2), (0.75, -1.88), (2.52, 2.72), (2.58, 0.59), (2.25, -1.61), (4.1, 0.35),
             (4.1, 2.45), (4.1, -1.66)]
    wires = [(0, 2), (0, 4), (1, 2), (1, 3), (2, 3), (2, 5), (2, 6), (3, 5), (3, 7), (3, 8), (4, 6), (5, 9), (6, 9), (7, 14),
             (8, 11), (9, 10), (9, 12), (9, 15), (10, 13), (10, 17), (11, 14), (12, 16), (13, 15), (13, 17), (14, 17), (15, 16),
             (15, 17)]
    spots = [(round(100 * x), round(-100 * y)) for x, y in nodes]
    def way(a, b):
        (x, y), (u, v) = spots[a], spots[b]
        return f"M{x} {y}L{u} {v}"
    def spark(d):
        return blurred(4, line(d, "#30b8ff", 17)) + line(d, "#80e0ff", 9) + line(d, "#ffffff", 4)
    def view(a, b):
        (x, y), (u, v) = spots[a], spots[b]
        reach = math.ceil(abs(x - u) / 2) + 16, math.ceil(abs(y - v) / 2) + 16
        return round((x + u) / 2) - reach[0], round((y + v) / 2) - reach[1], 2 * reach[0], 2 * reach[1]
    parts(folder + "wires.png", [(f"{a}-{b}", view(a, b), [spark(way(a, b))]) for a, b in wires])
    def jar(name, glass, foil, knob, *more, under=""):
        keep(f"{folder}{name}.png", centred(100, 120), under,
             raised(path("M-27 50V-12Q-27-24-15-26H15Q27-24 27-12V50Z", glass), depth=3, shadow=4), rect(-23, 6, 46, 40, foil, 2),
             raised(rect(-18, -34, 36, 11, "#7c4c28", 3), depth=2, shadow=0), line("M0-34V-46", "#d8a850", 5),
             raised(circle(0, -47, 8, knob), depth=1.5, shadow=0), *more)
    bolt = path("M4 10L-11 29H-1L-5 43L11 23H1Z", "#fff8a0", stroke="#104080", stroke_width=1.5)
    jar("jar", "#c8e4ecd0", across("#b87840", "#f0b880", "#8c5428"), BRASS)
    jar("charged", "#90e0ff", across("#2080d0", "#70c8ff", "#1860a8"), "#ffffff", bolt, under=glow(0, 0, 50, "#40b8ff"))
    jar("dead", "#8c949c", across("#5c5450", "#847c74", "#4c4440"), "#6c6458", line("M-10 16L10 36M10 16L-10 36", "#e8e0d8", 4))
    def folds(*colors):
        return "".join(rect(x, -370, 61, 620, across(*colors)) for x in range(-540, 540, 60))
    valance = "".join(raised(path(f"M{x}-370H{x + 120}V-344Q{x + 60}-306 {x}-344Z", across("#7c1420", "#c03040", "#7c1420")),
                             depth=3, shadow=5) +
                      line(f"M{x}-344Q{x + 60}-306 {x + 120}-344", "#e8c060", 5)
                      for x in range(-540, 540, 120))
    floor = "".join(grained("0.004 0.08", 0.4, rect(x, 246, 178, 126, color, 1))
                    for x, color in zip(range(-540, 540, 180), ("#7c4c28", "#8c5830", "#744422") * 2))
    cables = "".join(line(way(a, b), "#00000070", 17) + line(way(a, b), "#5c3410", 11) + line(way(a, b), "#e8b468", 5)
                     for a, b in wires)
    studs = "".join(raised(circle(x, y, 31, BRASS), depth=3, shadow=3) + sunk(circle(x, y, 22, "#2c1c10"), depth=3)
                    for x, y in spots)
    def battery(x, y):
        return (line(f"M{x} {y}H{x + 42}", "#e8b468", 7) + raised(rect(x - 10, y - 44, 20, 14, BRASS, 3), depth=2, shadow=0) +
                raised(rect(x - 23, y - 34, 46, 72, across("#283448", "#64748c", "#202838"), 5), depth=3, shadow=4) +
                path(f"M{x + 4} {y - 22}l-15 26h11l-6 24l18-30h-11z", "#ffd840"))
    def spotlight(x, y):
        body = (raised(path("M-4-27L34-20Q52 0 34 20L-4 27Z", down("#6c7484", "#20242c")), depth=4, shadow=5) +
                line("M8-24V24M20-22V22", "#10141c80", 3))
        return (line(f"M{x} {y}H{x - 38}", "#e8b468", 7) +
                at(x, y, body, raised(oval(-4, 0, 11, 29, "#4c5460"), depth=2, shadow=0), oval(-5, 0, 7, 22, "#c8d4dc")))
    keep(folder + "stage.jpg", BOARD, folds("#3c0810", "#8c1c28", "#6c121e", "#3c0810"), shadow(-540, 236, 1080, 20), floor,
         valance, cables, studs, *(battery(x - 72, y) for x, y in spots[:2]), *(spotlight(x + 68, y) for x, y in spots[16:]),
         shadow(-330, 258, 660, 104), raised(grained("0.004 0.09", 0.4, rect(-330, 258, 660, 104, "#94602f", 8)), depth=5),
         *(sunk(rect(x - 44, 266, 88, 88, "#3c2414", 8), depth=4) for x in range(-240, 241, 120)), emoji("🎭", -440, 310, 84),
         emoji("🎩", 440, 310, 84), vignette())
    disc = oval(-60, -45, 215, 205, radial("#fffbe0e8", "#fff0a880", "#ffe89048"))
    keep(folder + "lit.png", BOARD, blurred(20, oval(-60, -45, 226, 216, "#ffd878a0")),
         path("M472 158L94-188L-68 160L472 202Z", across("#ffe89050", (0.5, "#ffe89050"), (1, "#fff4c0e8"))),
         group(folds("#b83034", "#ff8860", "#f05c48", "#b83034"), cables, studs, disc, clip_path=clipping(disc)),
         glow(474, 180, 50, "#fff8d0"))
    plan_ = ("".join(line(way(a, b), "#ffffff50", 8) for a, b in wires) +
             "".join(line(way(a, b), "#000000", 26) + line(way(a, b), "#60d0ff", 18)
                     for a, b in ((1, 3), (3, 7), (7, 14), (14, 17))))
    plan_ += ("".join(circle(x, y, 26, "#c8a860") for x, y in spots) +
              "".join(circle(*spots[n], 40, "#ffffff", stroke="#000000", stroke_width=5) for n in (1, 3, 7, 14, 17)))
    keep(folder + "way.png", (-500, -350, 1000, 600), plan_, zoom=0.6)


def tavrenne_hall():
    """A museum hall from above, with two carpets on which mirrors stand. Places are those of the board file, in pixels with y
    down."""
    folder = "Tavrenne/LightDeflection/"
    columns, rows = (-375, -225, 75, 225), (-160, -10, 140, 290)
    parquet = "".join(raised(grained("0.01 0.09", 0.3,
                                     rect(x + 1, y + 1, 118, 28, ("#a8703c", "#9c6434", "#b47c44")[(x // 120 + y // 30) % 3], 1)),
                             depth=0.8, shadow=0)
                      for row, y in enumerate(range(-370, 370, 30)) for x in range(-600 + row % 2 * 60, 540, 120))
    def carpet(x):
        field = (rect(x - 150, -235, 300, 600, "#8c2430", 6) +
                 rect(x - 142, -227, 284, 584, "none", 4, stroke="#e8c060", stroke_width=5))
        squares = "".join(rect(x + dx - 66, y - 66, 132, 132, "#a83844", 8, stroke="#e8c06090", stroke_width=2.5) +
                          path(star(8, 13, 6), "#e8c06080", transform=f"translate({x + dx} {y})")
                          for dx in (-75, 75) for y in rows)
        return shadow(x - 150, -235, 300, 600) + grained("0.6", 0.15, field) + squares
    def plinth(x, y, thing):
        return at(x, y, raised(circle(0, 0, 54, slant("#f0ece0", "#a8a494")), depth=4, shadow=7),
                  sunk(circle(0, 0, 43, "#d0ccbc"), depth=2), emoji(thing, 0, -4, 74))
    mirror = path("M-50 0H50L30 34H-30Z", "#c8f0ff58") + raised(rect(-56, -34, 112, 26, BRASS, 7), depth=4, shadow=5, turns=True)
    mirror += rect(-50, -10, 100, 9, "#8cdcff") + rect(-50, -3, 100, 5, "#ffffff")
    keep(folder + "mirror.png", centred(130, 130), sunk(circle(0, 0, 56, "#54341f"), depth=2),
         raised(circle(0, 0, 50, slant("#c89058", "#84522a")), depth=3, shadow=2, turns=True), at(0, 0, mirror))
    keep(folder + "large.png", centred(180, 70), raised(rect(-86, -30, 172, 32, BRASS, 8), depth=4, shadow=5),
         rect(-76, -6, 152, 12, "#8cdcff"), rect(-76, 1, 152, 5, "#ffffff"),
         *(raised(circle(x, -14, 8, "#f8e090"), depth=1.5, shadow=0) for x in (-70, -35, 0, 35, 70)))
    keep(folder + "projector.png", centred(130, 130),
         raised(circle(0, 0, 52, slant("#5c6878", "#242c38")), depth=5, shadow=5, turns=True),
         raised(rect(-20, 30, 40, 30, "#8c98a8", 5), depth=3, shadow=2, turns=True), rect(-14, 54, 28, 6, "#b0e8ff"),
         sunk(circle(0, -6, 29, "#141a24"), depth=3), circle(0, -6, 23, radial((0, "#ffffff"), (0.3, "#b8ecff"), (1, "#2884cc"))))
    def ray(length, width):
        fade = across("#70d0ffe0", "#70d0ff00")
        return path(f"M0-{width}L{length}-{width * 2.2}V{width * 2.2}L0 {width}Z", fade)
    keep(folder + "cone.png", (-30, -30, 170, 60), ray(130, 7), pivot=[30 / 170, 0.5])
    keep(folder + "glow.png", (-50, -50, 600, 100), glow(0, 0, 48, "#a0e8ff"), ray(540, 10), path(star(8, 34, 9), "#ffffff"),
         pivot=[1 / 12, 0.5])
    keep(folder + "beam.png", centred(60, 26),
         *(rect(-30, -height / 2, 60, height, color)
           for height, color in ((26, "#40b0ff30"), (17, "#60c8ff70"), (9, "#a0e8ff"), (4, "#ffffff"))))
    keep(folder + "hall.jpg", BOARD, parquet, carpet(-300), carpet(150), plinth(-375, -10, "🏺"), plinth(-375, 140, "🗿"),
         plinth(-75, -160, "🪴"), plinth(225, 140, "🏛️"), shadow(345, 130, 170, 200, 14),
         raised(rect(345, 130, 170, 200, slant("#f0ece0", "#a8a494"), 14), depth=6), emoji("🦁", 430, 222, 140), vignette())
    spots = [(-375, -315), (-375, -160), (-225, -160), (-225, -10), (225, -10), (225, -325)]
    board_ = "".join(rect(x - 66, y - 66, 132, 132, "#ffffff20", 10) for x in columns for y in rows)
    stones = "".join(circle(x, y, 50, "#00000060") for x, y in ((-375, -10), (-375, 140), (-75, -160), (225, 140)))
    drawn = "M" + "L".join(f"{x} {y}" for x, y in spots)
    slashes = "".join(at(x, y, line("M-60-16H60", "#c88040", 18), line("M-60 0H60", "#ffffff", 14), turn=-angle)
                      for (x, y), angle in zip(spots[1:5], (135, 315, 135, 225)))
    ends = circle(-375, -325, 42, "#5c6878", stroke="#ffffff", stroke_width=6) + rect(150, -350, 150, 26, "#f0c860", 8)
    keep(folder + "way.png", (-460, -380, 780, 750), board_, stones, line(drawn, "#000000", 30), line(drawn, "#60d0ff", 20), ends,
         slashes, zoom=0.6)


def san_antonio_electric_box():
    """The box and its sockets. The wires are a picture of their own, wires.svg."""
    folder = "Korvanth/SanAntonioElectricBox/"
    chance = random.Random(44)
    bricks = "".join(rect(x, y, 114, 44, chance.choice(("#7c4838", "#6c3c30", "#8c5440")), 3)
                     for row, y in enumerate(range(-370, 370, 50)) for x in range(-600 + row % 2 * 60, 540, 120))
    plate = slant("#7c9c84", "#54705c")
    warning = at(482, -40, raised(path("M0-62L50 28H-50Z", "#f0c63c"), depth=3, shadow=2),
                 path("M6-36L-14 0H-2L-8 22L14-10H2Z", "#181410"))
    keep(folder + "box.jpg", BOARD, grained("0.05", 0.3, rect(*BOARD, "#3c241c"), bricks),
         raised(rect(-30, -370, 60, 50, STEEL), depth=3),
         raised(path("M425-335L535-365V368L425 345Z", across("#56626e", "#8f9ca8")), depth=4), warning,
         shadow(-450, -345, 880, 700, 14), raised(rect(-450, -345, 880, 700, slant("#a8b4c0", "#5c6874"), 14), depth=6),
         sunk(rect(-428, -322, 836, 656, down("#10141a", "#2c343e"), 6), depth=8),
         *(raised(circle(x, y, 8, "#c8d0d8"), depth=2, shadow=1) for x in (-439, 419) for y in (-333, 343)),
         raised(rect(-408, -308, 796, 96, plate, 8), depth=4, shadow=5),
         raised(rect(-388, 168, 746, 148, plate, 8), depth=4, shadow=5),
         *(sunk(circle(x, 245, 56, "#3a3630"), depth=5) + circle(x - 20, 245, 9, "#08090b") + circle(x + 20, 245, 9, "#08090b")
           for x in (-300, -110, 80, 270)))


def cuttack_radio():
    """An old radio, whose lower half is open. The contacts stand in a row across its middle, 140 pixels apart."""
    wood, ivory = slant("#b8743c", "#6c3818"), down("#fff8e0", "#c8b488")
    wall = (rect(*BOARD, "#28585c") +
            "".join(path(star(8, 15, 5), "#ffffff18", transform=f"translate({x} {y})")
                    for row, y in enumerate(range(-350, 371, 40)) for x in range(-540 + row % 2 * 30, 541, 60)))
    cloth = (line("".join(f"M-496 {y}H496" for y in range(-284, -50, 8)), "#00000030", 3, "butt") +
             line("".join(f"M{x}-286V-48" for x in range(-492, 496, 8)), "#fff0c030", 3, "butt"))
    def valve(x, color):
        glass = path("M-42 88V-46Q-42-88-12-96L0-112L12-96Q42-88 42-46V88Z",
                     across("#ffffff70", "#a8d0d838", "#ffffff18", "#d8f0f060"), stroke="#e0f4f8b0", stroke_width=3)
        wire = "M-9 62V-58Q0-74 9-58V62"
        return at(x, 184, glow(0, 0, 120, "#ff9030"), rect(-24, -42, 48, 100, across("#50585c", "#98a4a8", "#404648"), 5),
                  line(wire, "#ffb040", 6), line(wire, "#fff4c0", 2), glass, line("M-28 66V-40", "#ffffffa0", 6),
                  raised(rect(-46, 74, 92, 36, color, 6), depth=3, shadow=4))
    scale = (sunk(rect(-440, -340, 880, 44, radial("#fff4c0", "#f8c860", "#a86820", reach=0.7), 10), depth=4) +
             line("".join(f"M{x}-334v9" for x in range(-415, 421, 22)), "#4c2408", 3, "butt"))
    scale += ("".join(digits(number, x, -303, 24, "#4c2408")
                      for number, x in zip((55, 60, 70, 80, 100, 120, 140, 160), range(-385, 390, 110))) +
              line("M110-338V-298", "#d82018", 5, "butt"))
    knob = (raised(circle(0, 0, 30, radial("#8c5030", "#3c1c0c", x=0.35, y=0.3, reach=0.8)), depth=4, shadow=5) +
            line("M0-8V-22", "#fff0c8", 4))
    keep("Beltrava/CuttackRadio/radio.jpg", BOARD, wall, shadow(-528, -354, 1056, 716, 60),
         raised(rect(-528, -354, 1056, 716, wood, 60), depth=8),
         sunk(rect(-500, -290, 1000, 246, slant("#946838", "#583818"), 14), depth=6), cloth,
         sunk(rect(-500, 44, 1000, 254, down("#10141c", "#2c3440"), 14), depth=8),
         *(valve(x, color) for x, color in zip(range(-400, 401, 200), ("#7c2c20", "#3c4450") * 3)), scale,
         *(raised(rect(x - 42, 306, 84, 42, ivory, 5), depth=3, shadow=3) for x in range(-270, 271, 90)),
         *(at(x, 327, knob) for x in (-400, 400)),
         raised(rect(-512, -40, 1024, 80, slant("#4c3c30", "#241a14"), 12), depth=4, shadow=4))


def make():
    ostrevel_comoros_cupboard()
    nimbrel_comoros_cupboard()
    phagwara_lamps()
    duvoru_kitchen()
    jodhpur_circuit()
    augusta_tunnel()
    karaikudi_circuit()
    tavrenne_circuit()
    tavrenne_hall()
    san_antonio_electric_box()
    cuttack_radio()
