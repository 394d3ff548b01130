"""The boards of locks whose pieces step. Places and sizes are those of their board files."""
import base64
import io
import math
import random
import re

from draw import *
from scenery import dome, ridge, stars
from scraps import *

STEEL, BRASS = across("#8c98a4", "#f0f4f8", "#78848f"), slant("#f8dc88", "#b88430")


def placed(image, x, y, size, flip=False):
    """A picture of scraps.py, within a larger one."""
    file = io.BytesIO()
    image.save(file, "PNG")
    data = "data:image/png;base64," + base64.b64encode(file.getvalue()).decode()
    width, height = image.size
    return at(x, y, element("image", x=-width / 2, y=-height / 2, width=width, height=height, href=data), scale=size / height,
              flip=flip)


def carving(character, dark, light):
    return toned(painted(140, 140, emoji(character, 0, 0, 128)), dark, light)


def lamp(address, color):
    """A lit one. Red and green also bear a sign."""
    signs = {"red": line("M-16-16L16 16M16-16L-16 16", "#ffffff", 8), "green": line("M-18 2L-5 15L19-14", "#ffffff", 8)}
    light = {"red": "#ff3820", "green": "#38d850", "yellow": "#ffd830"}[color]
    keep(address, centred(150, 150), glow(0, 0, 75, light), circle(0, 0, 36, radial("#ffffff", light, x=0.4, y=0.35, reach=0.7)),
         signs.get(color, ""))


def allahabad_secret_door():
    """A broken frieze of a procession. It goes to the right, behind a flag, and each piece begins with the last animal of the one
    before."""
    folder = "Beltrava/AllahabadSecretDoor/"
    procession, wanted = "🐘🐪🐎🐅🦏🐄🐐🐖🦚", "🐪🐄🦚"  # from the head on
    animals = {character: carving(character, "#84502c", "#ffe8c0") for character in procession}
    stone = slant("#e0a870", "#b87844")

    def disc(name, *more):
        keep(f"{folder}{name}.png", centred(160, 160), raised(circle(0, 0, 70, slant("#b88048", "#7c4c28")), depth=4, shadow=5),
             *more)
    disc("button", raised(grained("0.05", 0.2, circle(0, 0, 57, slant("#fff0d0", "#dcb888"))), depth=5, shadow=3))
    disc("pressed", sunk(circle(0, 0, 57, slant("#c8a070", "#e8c898")), depth=7))
    for number, numeral in enumerate(("I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"), 1):
        keep(f"{folder}numeral{number}.png", centred(160, 100),
             sunk(digits(numeral, 0, 22, 50 if number == 8 else 62, "#6c3818"), depth=2))
        if number in (2, 6, 9):
            keep(f"{folder}lit{number}.png", centred(160, 160), glow(0, 0, 78, "#ffb020"), circle(0, 0, 55, "#5c2c0c"),
                 digits(numeral, 0, 22, 62, "#ffe070"))
    def piece(first, x, y, turn):
        edge = [(-204, -66), (-70, -72), (80, -64), (205, -70), (198, -8), (208, 66), (60, 71), (-90, 63), (-206, 70), (-196, 6)]
        flag = (line("M186 58V-52", "#ffe8c0", 7) +
                raised(path("M184-54L148-37L184-20Z", "#d83020", stroke="#ffe8c0", stroke_width=3), depth=2) if first == 0
                else "")
        carved = [raised(placed(animals[character], (106 if first == 0 else 126) - 126 * i, 4, 112, flip=True), depth=2, shadow=3)
                  for i, character in enumerate(procession[first:first + 3])]
        return at(x, y, raised(grained("0.03", 0.25, path(polygon(edge), slant("#c88850", "#985c30"))), depth=4, shadow=6),
                  *carved, flag, turn=turn)
    pieces = piece(2, -220, -260, 1.5), piece(6, 220, -256, -2), piece(0, -222, -106, -1.5), piece(4, 218, -104, 1)
    keep(folder + "door.jpg", BOARD, grained("0.03", 0.3, rect(*BOARD, "#8c5834")),
         *(raised(grained("0.03", 0.25, rect(x - 32, -370, 64, 740, across("#b87844", "#ecb880", "#94582c"))), depth=5,
                  shadow=5) +
           "".join(raised(rect(x - 42, y, 84, 22, stone, 5), depth=3, shadow=2) for y in (-366, -10, 344))
           for x in (-506, 506)),
         raised(grained("0.03", 0.25, rect(-462, -352, 924, 338, stone, 12)), depth=5),
         sunk(rect(-446, -338, 892, 310, "#4c2a18", 8), depth=6), *pieces,
         raised(grained("0.03", 0.25, rect(-462, 4, 924, 352, stone, 12)), depth=5), line("M0 8V352", "#5c3418", 5),
         *(sunk(rect(x - 150, 90, 300, 178, "#8c5430", 18), depth=5) +
           raised(placed(animals[character], x - 76, 178, 118), depth=2, shadow=3)
           for x, character in zip((-304, 0, 304), wanted)),
         *(at(x, y, path("M0 0Q9-16 0-28Q-9-16 0 0Z", "#8c5430"), around(8, path("M0-4Q8-16 0-26Q-8-16 0-4Z", "#9c6034")))
           for x in (-420, -152, 152, 420) for y in (48, 312)),
         vignette())


def is_right(sum_):
    """Whether a sum such as 6+7=13 is."""
    a, sign, b, result = re.fullmatch(r"(\d+)(\D)(\d+)=(\d+)", sum_).groups()
    return {"+": int(a) + int(b), "−": int(a) - int(b), "×": int(a) * int(b)}[sign] == int(result)


def miya_bhayandar_homework():
    """Four exercise books on a teacher's desk. So many sums of each are wrong: 1, 7, 1, 4."""
    folder = "Beltrava/MiyaBhayandarHomework/"
    books = [("#c84838", "6+7=13 9−4=5 3×4=12 8+5=13 15−7=8 2×8=14 5+9=14 16−9=7"),
             ("#3878b8", "4+8=13 12−5=6 3×6=19 9+6=15 14−8=7 2×7=15 7+7=13 11−3=9"),
             ("#3c9858", "8+8=16 13−6=7 4×4=16 7+4=11 17−8=9 3×5=15 6+9=16 12−4=8"),
             ("#c88828", "5+7=12 14−6=9 4×3=12 9+8=16 13−9=5 2×9=18 8+6=14 15−8=6")]
    wrong = [sum(not is_right(sum_) for sum_ in sums.split()) for _, sums in books]
    assert wrong == [1, 7, 1, 4], wrong
    pages = []
    for i, (color, sums) in enumerate(books):
        lines = "".join(line(f"M-106 {y}H106", "#a8c8e8", 2) for y in range(-166, 200, 45)) + line("M-82-210V210", "#f0a0a0", 2)
        written = "".join(element("text", sum_.replace("=", " = "), x=-70, y=-129 + 45 * row, font_size=33,
                                  font_family="Noto Sans", font_style="italic", fill="#28347c")
                          for row, sum_ in enumerate(sums.split()))
        written += emoji("👧🧒👦👧"[i], -2, -184, 44)
        pages.append(at(-381 + 254 * i, -128, shadow(-116, -216, 232, 432),
                        raised(rect(-118, -218, 236, 436, color, 10), depth=3),
                        grained("0.03", 0.1, rect(-108, -208, 216, 416, "#fffcf0", 4)), lines, written,
                        turn=(-1.2, 0.8, -0.6, 1.3)[i]))
    keep(folder + "desk.jpg", BOARD, planks("#94602f", "#6c4220"), *pages,
         *(raised(circle(-381 + 254 * i, 226, 92, color), depth=5, shadow=8) +
           sunk(circle(-381 + 254 * i, 226, 76, "#fff8e8"), depth=4) for i, (color, _) in enumerate(books)),
         *(line(f"M{-381 + 254 * i} 102V134", color, 12) for i, (color, _) in enumerate(books)), emoji("🖍️", -254, 326, 62, 20),
         emoji("✏️", 0, 318, 66), emoji("📐", 254, 322, 62), vignette())


def south_dum_dum_wires():
    """Strings of lights over each other on a festival night, and the buttons that number them."""
    folder = "Beltrava/SouthDumDumWires/"

    def button(name, color, sign):
        for look, pressed in ((f"{name}", False), (f"{name}-pressed", True)):
            body = path(box(126, 126, 22), slant(*color))
            keep(f"{folder}{look}.png", centred(156, 156), raised(path(box(146, 146, 28), "#2c343c"), depth=3, shadow=4),
                 (sunk(body, depth=8) if pressed else raised(body, depth=7, shadow=4)), sign)
    for number in range(1, 5):
        button(number, ("#fffdf0", "#d4ccb4"), digits(str(number), 0, 28, 80, "#24303c"))
    power = line("M-19-20A29 29 0 1 0 19-20M0-38V-6", "#ffffff", 10)
    button("on", ("#48b858", "#187828"), power)
    for name in "red", "green", "yellow":
        lamp(f"{folder}{name}.png", name)
    # From the undermost on: the color, where it leaves its button, two points that pull it, and its nail.
    ways = (("#ffc820", (-30, 90), (-68, -125), (-241, 51), (-215, -315)),
            ("#ff4838", (-400, 90), (-402, -171), (52, -90), (175, -315)),
            ("#48a0ff", (-215, 90), (-207, -104), (198, 18), (-20, -315)),
            ("#50d868", (155, 90), (128, -64), (109, -62), (-405, -315)))

    def point(way, t):
        weights = (1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t ** 3
        return tuple(sum(weight * spot[axis] for weight, spot in zip(weights, way)) for axis in (0, 1))
    strings = []
    random.seed(2)
    for color, *way in ways:
        cord = "M{} {}C{} {} {} {} {} {}".format(*(number for spot in way for number in spot))
        others = [point(other, t / 50) for _, *other in ways if other != way for t in range(51)]
        evenly = [way[0]]
        for spot in (point(way, t / 200) for t in range(190)):
            if math.dist(spot, evenly[-1]) > 54:
                evenly.append(spot)
        bulbs = [spot for spot in evenly[1:] if min(math.dist(spot, other) for other in others) > 34]
        strings += [blurred(5, line(cord, "#000000b0", 30, transform="translate(3 9)")), line(cord, "#0c0818", 29, "butt"),
                    line(cord, color, 21, "butt"), line(cord, "#ffffff70", 4, "butt", transform="translate(-4 -3)"),
                    *(glow(x, y, 46, color) +
                      circle(x, y, 17, radial("#ffffff", "#ffffff", color), stroke="#0c0818", stroke_width=3) for x, y in bulbs)]
    nails = raised("".join(circle(x, -320, 17, BRASS) for x in (-405, -215, -20, 175)), depth=4, shadow=3)
    plugs = raised("".join(rect(x - 25, 78, 50, 38, BRASS, 8) for x in (-400, -215, -30, 155)), depth=4, shadow=3)
    sockets = "".join(circle(x, 146, 21, "#180c10", stroke="#e0b050", stroke_width=4) for x in (-400, -215, -30, 155))
    hall = [rect(*BOARD, down("#2c1850", "#5c2868")), stars(70, -540, -370, 830, 420),
            *(dome(x, 60, 46, "#1c0f38") for x in (-440, -250, -60, 130))]
    red = slant("#a82c30", "#681418")
    keep(folder + "festival.jpg", BOARD, *hall, *strings, nails,
         raised(rect(-540, 96, 822, 290, red), rect(272, -380, 280, 760, red), depth=7), plugs, sockets,
         line("M-528 112H262M-528 358H262M290-358V358M522-358V358", "#e0b050", 4), emoji("🏮", 387, -228, 190),
         raised(circle(387, -40, 62, BRASS), depth=4), sunk(circle(387, -40, 47, "#180c10"), depth=5),
         line("M387 30V120", "#e0b050", 8), vignette())


def nagram_drawer():
    """A dyer's drawer, and the recipes for its four digits."""
    folder = "Beltrava/NagramDrawer/"
    dyes = {"red": "#e83828", "yellow": "#ffe030", "blue": "#3878f0", "white": "#ffffff"}

    def bowl(x, y, color, size=1.0):
        heap = (path("M-50-8Q-34-52 0-54Q34-52 50-8Z", color, stroke="#4c2c14", stroke_width=4) +
                path("M-30-26Q-14-48 4-46Q-12-34-16-14Z", "#ffffff50"))
        return at(x, y, raised(heap, depth=3, shadow=0),
                  raised(path("M-62-10H62Q56 44 0 46Q-56 44-62-10Z", slant("#d89c58", "#8c5428")), depth=4, shadow=5), scale=size)
    recipes = ("blue", "yellow"), ("yellow", "red"), ("red", "blue"), ("white", "red")
    cloth = "M-52-34Q-26-24 0-34T52-34V34Q26 44 0 34T-52 34Z"
    columns = [bowl(x, -92, dyes[first], 0.95) + line(f"M{x - 13} -14H{x + 13}M{x} -27V-1", "#4c2c14", 7) +
               bowl(x, 68, dyes[second], 0.95) + line(f"M{x} 122V146M{x - 12} 135L{x} 148L{x + 12} 135", "#4c2c14", 7) +
               at(x, 190, path(cloth, "#efe4cc", stroke="#4c2c14", stroke_width=4, stroke_dasharray="9 7"),
                  digits("?", 0, 17, 48, "#4c2c14"), scale=0.85)
               for x, (first, second) in zip((-282, -94, 94, 282), recipes)]
    sheet_ = shadow(-380, -230, 760, 470, 10) + grained("0.03", 0.16, rect(-384, -236, 768, 476, slant("#fff4d8", "#e4cc9c"), 10))
    lines = "".join(line(f"M{x} -180V214", "#c8a878", 3) for x in (-188, 0, 188))
    keep(folder + "recipe.png", centred(800, 520), sheet_, lines, *columns)
    chance = random.Random(3)
    drapes = [(x, color)
              for x, color in zip(range(-540, 540, 120),
                                  ("#c83848", "#e89828", "#389858", "#3868b8", "#8848a8", "#e87898", "#c8a030", "#28889c",
                                   "#b84828"))]
    hung = "".join(path(f"M{x} -370V{y}Q{x + 30} {y + 14} {x + 60} {y}T{x + 122} {y}V-370Z",
                        across(color, "#ffffff40", color, "#00000050", color)) +
                   path(f"M{x} -370V{y}Q{x + 30} {y + 14} {x + 60} {y}T{x + 122} {y}V-370Z", color, opacity=0.72)
                   for x, color in drapes for y in [chance.randint(-215, -165)])
    shelf = raised(grained("0.004 0.06", 0.4, rect(-540, -50, 1080, 30, "#8c5830")), depth=4, shadow=9)
    bowls = "".join(bowl(x, -94, color)
                    for x, color in ((-440, "#f898c0"), (-305, "#98603c"), (-170, "#38a848"), (-35, "#3878f0"), (100, "#9848d0"),
                                     (235, "#f08828")))
    plate = raised(rect(-440, 66, 880, 240, BRASS, 20), depth=5)
    windows = sunk("".join(rect(x - 82, 88, 164, 196, "#1a120c", 14) for x in (-309, -103, 103, 309)), depth=8)
    keep(folder + "drawer.jpg", BOARD, rect(*BOARD, down("#4c3020", "#2c1a10")), hung, vignette(), shelf, bowls,
         raised(grained("0.004 0.05", 0.45, rect(-520, 0, 1040, 364, "#9c6030", 14)), depth=8),
         sunk(rect(-492, 26, 984, 314, "#8c5428", 10), depth=4), plate, windows,
         raised("".join(circle(x, y, 8, BRASS) for x in (-422, 422) for y in (84, 288)), depth=2))


def mathura_power_cells():
    """In each cell a way leads down from number to sign to number."""
    folder = "Beltrava/MathuraPowerCells/"
    signs = "M-21 0H21M0-21V21", "M-21 0H21", "M-22 0H22M0-20V-20M0 20V20"
    for number, sign in enumerate(signs):
        keep(f"{folder}sign{number}.png", centred(130, 130),
             raised(circle(0, 0, 58, slant("#fff4c8", "#d89c30")), depth=6, shadow=5), sunk(circle(0, 0, 45, "#fff8e0"), depth=3),
             line(sign, "#5c2c08", 12))
    lamp(folder + "unsolved.png", "red")
    lamp(folder + "solved.png", "green")
    glass, bodies, numbers = across("#1c7c88", "#58d8d8", "#2c9ca4", "#125c68"), [], []
    for x, column in ((-255, (15, 5, 9, 2)), (255, (8, 4, 7, 9))):
        stops = [(x + (-92 if i % 2 == 0 else 85), -240 + 67.5 * i) for i in range(7)]
        way = "M" + "L".join(f"{px} {py}" for px, py in stops) + f"V238H{x}"
        bubbles = "".join(circle(x + dx, dy, r, "#e0ffff50")
                          for dx, dy, r in ((-180, 120, 9), (-170, 40, 6), (178, -190, 8), (185, 160, 11), (-186, -120, 7),
                                            (176, -60, 5)))
        bodies += [raised(rect(x - 212, -312, 424, 530, glass, 30), depth=8), rect(x - 190, -296, 34, 500, "#ffffff38", 17),
                   bubbles, line(way, "#0c3840", 34), line(way, "#ffe070", 12),
                   raised(rect(x - 226, -350, 452, 54, BRASS, 12), rect(x - 226, 204, 452, 150, BRASS, 14), depth=5),
                   sunk(rect(x - 190, 232, 268, 96, "#0c1814", 10), circle(x + 146, 280, 46, "#141a20"), depth=5)]
        numbers += [raised("".join(rect(px - 66, py - 48, 132, 96, slant("#fdfdf8", "#c8d0d0"), 14) for px, py in stops[::2]),
                           depth=4, shadow=5),
                    *(digits(str(number), px, py + 23, 64, "#143038") for (px, py), number in zip(stops[::2], column))]
    keep(folder + "cells.jpg", BOARD, rect(*BOARD, down("#3c4450", "#1c222c")),
         "".join(rect(x, -370, 3, 740, "#00000050") for x in range(-520, 540, 80)), *bodies, *numbers,
         raised(circle(0, 280, 36, STEEL), depth=4), line("M-15 272H15M-15 289H15", "#1c2430", 8), vignette())


def saidapet_fridge():
    """Behind the window of its upper door, food with the day by which it should be eaten. Over the bars, the colours that they
    take with each tap. For players who can't tell these apart, each has a thing that everybody knows in this colour."""
    folder = "Beltrava/SaidapetFridge/"
    keep(folder + "bar.png", centred(180, 250),
         raised(rect(-82, -117, 164, 234, down("#e0e0e0", "#c8c8c8", "#8c8c8c"), 20), depth=7, shadow=4),
         sunk(rect(-62, -97, 124, 194, across("#a8a8a8", "#d8d8d8", "#b0b0b0"), 14), depth=4),
         path("M-52-84Q-50-90-44-90H44Q50-90 52-84V-40Q0-16-52-30Z", "#ffffffb0"))

    def tag(x, y, day):
        return at(x, y, raised(rect(-44, -40, 88, 82, "#ffffff", 8), depth=2, shadow=4),
                  path("M-44-14V-32Q-44-40-36-40H36Q44-40 44-32V-14Z", "#d83828"), digits(str(day), 0, 32, 46, "#202830"))
    mint, food = slant("#c4f0e4", "#68b8a8"), (("🍆", 17), ("🥔", 28), ("🍋", 3), ("🥦", 12))
    shelf = rect(-470, -126, 940, 14, "#e8fcff"), rect(-470, -112, 940, 5, "#7098a8")
    colors = zip(range(-390, 390, 107), "❤🐸🐥⛄💧🍇🐻", ("#e00000", "#00e000", "#e0ce04", "#e8e8e8", "#0000e0", "#700070", "#834200"))
    order = [at(x, 22, path("M0-36H100L116 0L100 36H0L16 0Z", color), circle(60, 0, 32, "#f4fafa"), emoji(thing, 60, 0, 52))
             for x, thing, color in colors]
    keep(folder + "fridge.jpg", BOARD, rect(*BOARD, "#e0b070"),
         *(rect(x, y, 86, 86, "#e8c088", 4) for x in range(-540, 540, 90) for y in range(-370, 370, 90)),
         raised(rect(-522, -364, 1044, 312, mint, 34), rect(-522, -44, 1044, 424, mint, 34), depth=9),
         sunk(rect(-484, -338, 968, 256, down("#f4feff", "#a8d0e0"), 22), depth=8), *shelf,
         *(emoji(thing, -410 + 240 * i, -202, 144) + tag(-296 + 240 * i, -170, day) for i, (thing, day) in enumerate(food)),
         path("M-440-338H-260L-385-82H-484V-248Z", "#ffffff28"), path("M-200-338H-150L-275-82H-325Z", "#ffffff28"),
         sunk(rect(-410, -28, 800, 376, "#6c8890", 26), depth=8), *order,
         raised(rect(444, 90, 32, 240, STEEL, 16), depth=5, shadow=7), vignette())


def ganges_desk():
    """A mirror over a writing desk shows the clock on the other wall. It is a quarter past ten."""
    folder = "Beltrava/GangesDesk/"
    segments = {"a": "M-30-66H30", "b": "M38-58V-8", "c": "M38 8V58", "d": "M-30 66H30", "e": "M-38 8V58", "f": "M-38-58V-8",
                "g": "M-30 0H30"}
    for digit, lit in enumerate("abcdef bc abged abgcd fgbc afgcd afgedc abc abcdefg abcdfg".split()):
        keep(f"{folder}digit{digit}.png", centred(150, 200), raised(rect(-71, -96, 142, 192, "#2c343c", 12), depth=3, shadow=3),
             sunk(rect(-62, -87, 124, 174, "#08120e", 8), depth=4), *(line(way, "#123024", 13) for way in segments.values()),
             *(blurred(6, line(segments[name], "#40ff9060", 26)) + line(segments[name], "#58ffa0", 13) for name in lit))
    clock = [raised(circle(0, 0, 118, slant("#a86838", "#5c3014")), depth=6), sunk(circle(0, 0, 101, "#fffaec"), depth=4),
             *(digits(str(hour), *(lambda x, y: (x, y + 10))(*polar(80, 30 * hour)), 28, "#3c2818") for hour in range(1, 13)),
             line("M0 0L" + "{:.0f} {:.0f}".format(*polar(50, 307.5)), "#201810", 11), line("M0 0H70", "#201810", 7),
             circle(0, 0, 8, "#c83020")]
    window = [rect(-88, -104, 176, 208, "#fff8e8", 4), rect(-76, -92, 152, 184, down("#58b0f0", "#c8ecff")),
              glow(24, -34, 80, "#fff0a0"), circle(24, -34, 24, "#fff6c0"), path("M-76 92V52Q-30 20 10 50T76 40V92Z", "#58a050"),
              rect(-4, -92, 8, 184, "#fff8e8"), rect(-76, -4, 152, 8, "#fff8e8")]
    room = at(0, -150, rect(-300, -180, 600, 356, "#e8c8a0"), *(rect(x, -180, 30, 356, "#dcb488") for x in range(-300, 300, 60)),
              at(-178, -4, *window), at(70, 0, *clock), emoji("🪴", 245, 92, 130), flip=True)
    frame = path(box(660, 400, 60) + box(560, 320, 40), BRASS, transform="translate(0 -152)")
    paper = [rect(*BOARD, "#345c58"),
             *(at(x, y, around(4, path("M0-6Q9-20 0-32Q-9-20 0-6Z", "#4c7c74"))) for x, y in grid(13, 7, 90, 90))]
    keep(folder + "desk.jpg", BOARD, *paper, shadow(-322, -346, 644, 396, 60), room,
         rect(-300, -330, 600, 356, slant("#ffffff50", "#ffffff00", "#ffffff30", "#ffffff00")), raised(frame, depth=7),
         emoji("☕", -436, -6, 120), emoji("⏳", 436, -16, 130),
         raised(grained("0.004 0.06", 0.4, rect(-540, 50, 1080, 46, "#a8683c")), depth=5, shadow=9),
         raised(grained("0.004 0.05", 0.45, rect(-500, 104, 1000, 262, "#8c5028", 12)), depth=7),
         sunk(rect(-352, 122, 704, 226, "#5c3014", 14), depth=5),
         raised(circle(-426, 234, 34, BRASS), circle(426, 234, 34, BRASS), depth=5), circle(0, 210, 9, "#58ffa0"),
         circle(0, 256, 9, "#58ffa0"), vignette())


def wichita_cavern_door():
    """Six trails in the sand, which lie over each other."""
    folder = "Korvanth/WichitaCavernDoor/"
    way = "M52 40C24 60 14 24-12 38S-58 36-44 10S4 18 16-4S14-40-18-38"
    snake = (line("M-38-38H-52M-60-46L-52-38L-60-30", "#303030", 5) + line(way, "#505050", 27) + line(way, "#d8d8d8", 21) +
             line(way, "#888888", 21, "butt", stroke_dasharray="8 15") +
             oval(-24, -38, 21, 16, "#d8d8d8", stroke="#505050", stroke_width=3) +
             circle(-29, -44, 4, "#202020") + circle(-29, -32, 4, "#202020"))  # in grey, its emoji looks like a swan

    def carved(animal, dark, light):
        picture = toned(painted(140, 140, snake), dark, light) if animal == "🐍" else carving(animal, dark, light)
        return placed(picture, 0, 0, 120)
    for number, animal in enumerate("🐍🦆🐎🐃🐅🐒"):
        plate = raised(path(box(144, 144, 26), slant("#a8b09c", "#68705c")), depth=5, shadow=5)
        keep(f"{folder}animal{number}.png", centred(160, 160), plate,
             raised(carved(animal, "#30382c", "#f0f4dc"), depth=2, shadow=2))
        keep(f"{folder}lit{number}.png", centred(190, 190), glow(0, 0, 95, "#ffd860"),
             raised(path(box(144, 144, 26), slant("#fff0a8", "#d89828")), depth=5, shadow=0),
             raised(carved(animal, "#4c2808", "#fffbe8"), depth=2, shadow=2))
    claw = "".join(at(x, y, oval(0, 0, 7, 10, "#5c3c1c"), turn=turn)
                   for x, y, turn in ((-21, -12, -24), (-8, -25, -8), (8, -25, 8), (21, -12, 24)))
    prints = {"tiger": claw + path("M0-9Q17-6 18 10Q12 22 0 16Q-12 22-18 10Q-17-6 0-9Z", "#5c3c1c"),
              "horse": line("M-15 22Q-27-22 0-24Q27-22 15 22", "#5c3c1c", 10),
              "monkey": oval(0, 10, 14, 17, "#5c3c1c") +
              line("M-12 0L-19-20M-4-6L-6-29M5-6L8-29M12 0L20-19M12 16L29 8", "#5c3c1c", 7),
              "duck": path("M0 24L-27-17Q-14-12-9-17Q-3-20 0-27Q3-20 9-17Q14-12 27-17Z", "#5c3c1c"),
              "buffalo": path("M-3-25Q-27-10-18 20Q-10 26-4 18ZM3-25Q27-10 18 20Q10 26 4 18Z", "#5c3c1c")}
    chains = (((-540, 14), (-126, 370)), ((-290, 370), (126, -95)), ((365, 370), (-411, -95)), ((-5, 370), (420, -95)),
              ((60, -95), (540, 232)), ((540, 36), (260, 370)))  # in the order in which they came: each crosses the one before it
    def trail(name, ends):
        (x, y), (far_x, far_y) = sorted(ends, key=lambda end: -end[1])
        length, heading = math.dist(*ends), math.degrees(math.atan2(far_x - x, y - far_y))
        if name == "snake":
            marks = line("M0 50" + "q26-20 0-40t0-40" * round(length / 80 + 2), "#5c3c1c", 14)
        else:
            marks = "".join(at(side * 17, -46 * i, prints[name], scale=0.8, flip=side > 0)
                            for i, side in zip(range(-1, round(length / 46) + 2), (-1, 1) * 20))
        strip = grained("0.05", 0.2, rect(-41, -length - 80, 82, length + 160, "#dcb87c", 8))
        return at(x, y, shadow(-41, -length - 80, 82, length + 160), raised(strip, depth=3, shadow=0), sunk(marks, depth=2),
                  turn=heading)
    tracks = group(*(trail(name, ends) for name, ends in zip(("tiger", "horse", "monkey", "duck", "snake", "buffalo"), chains)),
                   clip_path=clipping(rect(-540, -95, 1080, 465, "#fff")))
    chance = random.Random(8)
    rocks = "".join(at(x + chance.randint(-20, 20), y + chance.randint(-12, 12),
                       path(star(9, chance.randint(60, 86), chance.randint(52, 66)),
                            chance.choice(("#48524a", "#3c463e", "#566056"))),
                       turn=chance.randint(0, 90))
                    for x, y in grid(12, 4, 100, 92))
    vines = "".join(line(f"M{x} -372q{bend} 60 0 {length}", "#38683c", 6) +
                    "".join(path("M0 0Q14-9 26 0Q14 9 0 0Z", "#4c9448",
                                 transform=f"translate({x + bend * 0.4:.0f} {-362 + step}) rotate({30 if step % 40 else 150})")
                            for step in range(10, length, 20))
                    for x, bend, length in ((-500, 20, 190), (-452, -16, 110), (-330, 14, 80), (330, -14, 90), (440, 20, 130),
                                            (496, -18, 210)))
    keep(folder + "cavern.jpg", BOARD, rect(*BOARD, "#20281f"),
         at(0, -190, raised(grained("0.03", 0.35, rocks), depth=5, shadow=3)),
         grained("0.05", 0.25, rect(-540, -95, 1080, 465, down("#a8844c", "#c8a468"))), tracks,
         raised(grained("0.03", 0.3, path("M-512-96V-270Q-480-345 0-358Q480-345 512-270V-96Z", slant("#8c9480", "#5c6450"))),
                depth=8, shadow=8),
         sunk(*(rect(165 * i - 490, -278, 156, 156, "#2c3428", 30) for i in range(6)), depth=6),
         sunk(*(at(x, -317, around(8, path("M0-5Q5-12 0-21Q-5-12 0-5Z", "#3c4438"))) for x in (-160, 0, 160)), depth=2), vines,
         vignette())


def singleton_shapes():
    """A slab with five stars, six circles and four crosses, drawn over each other."""
    folder = "Korvanth/SingletonShapes/"

    def cross(size):
        a, b = size, size * 0.36
        return polygon(((-b, -a), (b, -a), (b, -b), (a, -b), (a, b), (b, b), (b, a), (-b, a), (-b, b), (-a, b), (-a, -b),
                        (-b, -b)))

    def shape(kind, size):
        return {"star": star(5, size, size * 0.42), "circle": loop(size * 0.86), "plus": cross(size * 0.88)}[kind]
    spots = {3: ((0, -36), (-38, 30), (38, 30)), 4: ((-35, -35), (35, -35), (-35, 35), (35, 35)),
             5: ((-40, -40), (40, -40), (0, 0), (-40, 40), (40, 40)),
             6: ((-35, -46), (35, -46), (-35, 0), (35, 0), (-35, 46), (35, 46)),
             7: ((-35, -46), (35, -46), (-46, 0), (0, 0), (46, 0), (-35, 46), (35, 46))}
    for kind, counts, color in (("star", (3, 4, 5, 6), "#f8d048"), ("circle", (4, 5, 6, 7), "#68d0f0"),
                                ("plus", (3, 4, 5, 6), "#f08868")):
        for count in counts:
            marks = raised("".join(at(x, y, path(shape(kind, 25 if count < 5 else 21), color)) for x, y in spots[count]), depth=2,
                           shadow=2)
            keep(f"{folder}{kind}{count}.png", centred(184, 184),
                 raised(path(box(170, 170, 20), slant("#5c6c5c", "#303c34")), depth=5, shadow=5), marks)
            if (kind, count) in (("star", 5), ("circle", 6), ("plus", 4)):
                keep(f"{folder}{kind}-solved.png", centred(210, 210), glow(0, 0, 105, "#ffe080"),
                     raised(path(box(170, 170, 20), slant("#b0a050", "#6c6020")), depth=5, shadow=0), marks)
    drawn = {"star": ((-150, -175, 125, 0), (95, -40, 118, 22), (175, 185, 118, 12), (-200, 140, 96, 30), (-15, 240, 76, 5)),
             "circle": ((20, -215, 98), (200, -215, 88), (-60, 75, 128), (85, 155, 70), (-235, -30, 66), (230, 35, 84)),
             "plus": ((235, -105, 80, 20), (-125, 235, 72, 12), (-245, -260, 54, 5), (-45, -40, 84, 38))}
    lines = "".join(at(x, y, line(shape(kind, size), "#2c3428", 8), turn=(turn or [0])[0])
                    for kind, places in drawn.items() for x, y, size, *turn in places)
    leaves = "".join(at(x, y,
                        *(path("M0 0Q16-30 0-80Q-16-30 0 0Z", ("#2c7038", "#3c8c44")[i % 2], transform=f"rotate({-60 + 30 * i})")
                          for i in range(5)),
                        turn=turn)
                     for x, y, turn in ((-540, -370, 135), (540, -370, -135), (-540, 370, 45), (540, 370, -45), (145, 372, 0)))
    keep(folder + "slab.jpg", BOARD, grained("0.03", 0.4, rect(*BOARD, "#3c4c3c")),
         raised(grained("0.025", 0.28, path(box(660, 690, 40), slant("#c0c4a8", "#848c74"), transform="translate(-180 0)")),
                depth=8, shadow=9),
         at(-180, 0, sunk(lines, depth=2)), sunk(rect(222, -344, 238, 690, "#1c2820", 30), depth=7), leaves, vignette())


MIGHT = "💧🔥🌳⛰⚡"  # each breaks the next, and the last the first


def minneapolis_stone():
    """Each large stone bears five signs, whose grooves lead down to the small stones."""
    folder = "Korvanth/MinneapolisStone/"
    pebble = "M-66 10Q-72-44-30-58Q16-70 52-46Q78-14 62 32Q36 62-14 58Q-58 54-66 10Z"
    for number, sign in enumerate(" " + MIGHT):
        keep(f"{folder}small{number}.png", centred(160, 150),
             raised(path(pebble, slant("#d8d4c4", "#908c7c")), depth=6, shadow=6),
             sunk(circle(0, 2, 49, "#4c483c"), depth=4) + emoji(sign, 0, 2, 72) if number else "")
    boulder = ("M-372-60Q-360-196-230-206Q-90-224 60-212Q240-222 330-170"
               "Q392-80 376 60Q372 176 290 200Q60 216-180 206Q-350 200-376 96Z")
    seeds = (-270, -110), (-60, -120), (150, -110), (300, -60), (-280, 90), (-90, 70), (110, 90), (290, 120)
    # What the small stones have to show, and to which of them the groove of each sign leads
    levels = ((2, 4, 1, 3, 5), (0, 1, 2, 3, 4)), ((5, 3, 3, 4, 2), (2, 0, 3, 4, 1)), ((4, 2, 5, 1, 3), (3, 4, 1, 0, 2))
    for level, (answer, ends) in enumerate(levels):
        signs = [MIGHT[answer[end] % 5] for end in ends]
        grooves = []
        for i, end in enumerate(ends):
            start, goal = 140 * (i - 2), 140 * (end - 2)
            way = f"M{start} -60C{start} 60 {goal} 40 {goal} 212"
            grooves += [line(way, "#787464", 26, "butt"), line(way, "#2c2820", 16, "butt"), line(way, "#e8c870", 8, "butt")]
        color = (("#c4bca8", "#807868"), ("#b8c0b8", "#70807c"), ("#ccb0a0", "#806458"))[level]
        image = painted(800, 460, raised(path(boulder, slant(*color)), depth=9, shadow=8), *grooves,
                        sunk("".join(circle(140 * (i - 2), -106, 58, "#4c483c") for i in range(5)), depth=5),
                        *(emoji(sign, 140 * (i - 2), -106, 84) for i, sign in enumerate(signs)))
        store(f"{folder}stone{level}.png", image)
        cut(f"{folder}stone{level}-{{}}.png", image, torn(image, seeds, 5), seeds, rim=None)
    ring = "".join(at(*polar(90, 72 * i), emoji(sign, 0, 0, 64)) +
                   at(0, 0, line("M-14-82H10M2-92L12-82L2-72", "#f0dcb0", 7), turn=72 * i + 36) for i, sign in enumerate(MIGHT))
    ferns = "".join(at(x, y,
                       *(path("M0 0Q16-40 0-110Q-16-40 0 0Z", ("#2c7038", "#3c8c44", "#246030") [i % 3],
                              transform=f"rotate({-75 + 25 * i})")
                         for i in range(7)))
                    for x, y in ((-500, 380), (-330, 384), (500, 384)))
    chance = random.Random(5)
    rocks = "".join(at(x + chance.randint(-20, 20), y + chance.randint(-12, 12),
                       path(star(9, chance.randint(64, 90), chance.randint(56, 70)),
                            chance.choice(("#4c584c", "#404c42", "#586456"))),
                       turn=chance.randint(0, 90))
                    for x, y in grid(12, 8, 98, 100))
    keep(folder + "passage.jpg", BOARD, rect(*BOARD, "#1c241c"), raised(grained("0.03", 0.35, rocks), depth=5, shadow=3),
         sunk(path("M-250 170V-200Q-220-350 125-356Q480-350 510-200V170Z", radial("#2c2418", "#0c0a08")), depth=12),
         raised(grained("0.03", 0.3, rect(-255, 168, 770, 186, slant("#8c8c78", "#54584c"), 16)), depth=6, shadow=6),
         sunk("".join(oval(125 + 140 * (i - 2), 262, 68, 66, "#34382e") for i in range(5)), depth=5),
         raised(grained("0.03", 0.15,
                        path(box(270, 286, 24), slant("#4c483c", "#34302a"), transform="translate(-396 -70)", stroke="#d8c498",
                             stroke_width=5)),
                depth=5, shadow=7),
         at(-396, -66, ring), ferns, vignette())


def tree_locker():
    """A locker in a trunk, and a note with parts of its right pattern. The signs go by column."""
    folder = "Tavrenne/TreeLocker/"
    columns = "🦉🐿🦔🦊", "🍄🌰🍁🌼", "☀🌙⭐☁"
    woods = ("#e8c890", "#b07c44"), ("#b8c688", "#9cac68"), ("#5478a0", "#2c5078")
    for column, (signs, wood) in enumerate(zip(columns, woods)):
        for number, sign in enumerate(signs):
            keep(f"{folder}sign{column + 1}{number}.png", centred(156, 156),
                 raised(grained("0.01 0.08", 0.2, path(box(142, 142, 30), slant(*wood))), depth=6, shadow=5),
                 emoji(sign, 0, 0, 100))

    def part(x, y, *cells):
        """Each cell: its column, its row, its sign; without a sign it is open."""
        left = min(column for column, *_ in cells)
        return "".join(at(x + 86 * (column - left), y + 86 * row,
                          *((raised(rect(-40, -40, 80, 80, slant(*woods[column]), 14), depth=3, shadow=3),
                             emoji(columns[column][sign[0]], 0, 0, 62))
                            if sign
                            else (rect(-37, -37, 74, 74, "#00000010", 14, stroke="#8c6c40", stroke_width=3,
                                       stroke_dasharray="8 7"),)))
                       for column, row, *sign in cells)
    paper = slant("#fff4d4", "#dcc490")
    keep(folder + "note.png", centred(440, 700), shadow(-208, -338, 416, 676, 8),
         grained("0.03", 0.14, rect(-210, -340, 420, 680, paper, 8)),
         part(-135, -270, (0, 0, 0), (1, 0), (0, 1, 2), (1, 1), (0, 2), (1, 2, 0)), part(76, -140, (1, 0, 2), (2, 0, 3)),
         part(-86, 32, (0, 0, 3), (1, 0, 3), (2, 0), (0, 1), (1, 1), (2, 1, 2)), part(-86, 250, (0, 0, 1), (1, 0), (2, 0, 0)),
         raised(circle(0, -328, 12, "#d03020"), depth=3, shadow=4))
    keep(folder + "folded.png", centred(230, 230),
         at(0, 0, raised(path("M-88-66H88V66H-88Z", paper), depth=3, shadow=7), path("M-88-66H88L0 18Z", "#e0c890"),
            line("M-88-66L0 18L88-66", "#8c6c40", 4), raised(circle(0, 18, 22, "#b82818"), depth=4, shadow=2), turn=-7))
    chance = random.Random(6)
    bark = "".join(line(f"M{x} -380q{chance.randint(-14, 14)} 190 0 380t0 380", chance.choice(("#4c301c", "#38220f", "#6c4828")),
                        chance.randint(5, 13))
                   for x in range(-530, 90, 17))
    trees = "".join(rect(x, -370, width, 740, color)
                    for x, width, color in ((120, 40, "#28343c"), (215, 26, "#2c3a40"), (300, 60, "#222c34"),
                                            (420, 34, "#2c3a40"), (490, 60, "#222c34")))
    keep(folder + "tree.jpg", BOARD, rect(*BOARD, down("#243444", "#3c5458", "#1c2824")), glow(330, -220, 200, "#e8f0c0", 0.6),
         trees,
         *(emoji(leaf, x, y, size, turn)
           for leaf, x, y, size, turn in (("🍂", 160, 330, 60, 20), ("🍁", 260, 345, 46, -30), ("🍂", 470, 335, 66, 60),
                                          ("🌿", 390, 330, 80, 0))),
         raised(path("M-560-380H70Q40-100 66 120Q80 300 150 380H-560Z", "#54361f"), depth=9, shadow=10),
         bark.replace("<path", '<path opacity="0.75"'),
         raised(grained("0.004 0.05", 0.4, rect(-474, -350, 508, 700, "#8c5c30", 26)), depth=8, shadow=8),
         sunk("".join(rect(-220 + 160 * column - 77, 162 * row - 243 - 77, 154, 154, "#3c2410", 32)
                      for column in (-1, 0, 1) for row in range(4)),
              depth=6),
         vignette())


def id_card_box():
    """The card lies upside down under the glass. Its bars are those of the scrolls: of five, two are thick."""
    folder = "Tavrenne/IdCardBox/"
    thick = [(a, b) for a in range(5) for b in range(a + 1, 5)]

    def bars(x, y, number, height):
        parts, left = [], x - 43
        for i in range(5):
            width = 22 if i in thick[number] else 6
            parts.append(rect(left, y - height / 2, width, height, "#181c24"))
            left += width + 6
        return "".join(parts)
    for number in range(10):
        keep(f"{folder}bars{number}.png", centred(110, 130),
             rect(-52, -62, 104, 124, across("#c8ccc4", "#ffffff", "#ffffff", "#c8ccc4")), bars(0, 0, number, 110))
    arrow = path("M0-19L27 15H-27Z", "#fff4d0")
    keep(folder + "arrow.png", centred(120, 90), raised(path(box(104, 72, 18), slant("#4888b8", "#1c4870")), depth=5, shadow=4),
         arrow)
    keep(folder + "pressed.png", centred(120, 90), sunk(path(box(104, 72, 18), slant("#183c5c", "#3c78a4")), depth=6),
         path("M0-19L27 15H-27Z", "#ffd860"))
    solution = 7, 2, 6, 6, 4, 5, 2, 2
    card = group(raised(rect(-430, -132, 860, 264, slant("#f4fbff", "#bcd4e4"), 22), depth=4, shadow=6),
                 rect(-430, -132, 860, 46, "#1c5c8c", 22), rect(-430, -106, 860, 20, "#1c5c8c"),
                 rect(-400, -74, 128, 92, "#a8c4d4", 8), emoji("🕵️", -336, -28, 92), digits("4-19", -168, -32, 44, "#1c3448"),
                 line("M-216 0H20M60-44H300M60-8H240", "#88a4b8", 9), emoji("🦅", 366, -32, 84),
                 rect(-410, 24, 820, 100, "#ffffff", 6),
                 *(bars(100 * i - 350, 74, number, 84) for i, number in enumerate(solution)))
    keep(folder + "card.png", centred(900, 310), card)
    keep(folder + "box.jpg", BOARD, grained("0.004 0.05", 0.4, rect(*BOARD, "#5c3c28")), shadow(-520, -360, 1040, 720, 26),
         raised(rect(-522, -362, 1044, 724, slant("#8c98a8", "#48546a"), 26), depth=9),
         sunk(rect(-456, -352, 912, 282, "#141c28", 22), depth=8), at(0, -212, card, turn=180),
         path("M-380-352H-240L-400-70H-456V-220Z", "#ffffff20"), path("M200-352H260L100-70H40Z", "#ffffff18"),
         sunk(rect(-484, -52, 968, 400, "#303c50", 22), depth=6),
         sunk("".join(rect(116 * i - 406 - 55, 78, 110, 134, "#0c1018", 8) for i in range(8)), depth=5),
         raised("".join(circle(x, y, 10, "#c0c8d4") for x in (-498, 498) for y in (-338, 338)), depth=2), vignette())


def stone_jaws():
    """Jaws with eight teeth, whose slots show the upper and the lower half of faces."""
    folder = "Tavrenne/StoneJaws/"
    faces = "🦁🐸🐮🐻🦊🐷🐰🐵🐼🐯🐱🐺"
    sheet_ = Image.new("RGBA", (130 * len(faces), 130))
    for i, face in enumerate(faces):
        sheet_.paste(painted(130, 130, emoji(face, 0, 0, 126)), (130 * i, 0))
    store(folder + "faces.png", sheet_)
    # Its closing edge is the lower one.
    body = path("M-72-206H72Q80-70 74 0H-74Q-80-70-72-206Z", across("#b8a884", "#fff8e0", "#fffdf0", "#c8b890", "#988460"))
    keep(folder + "tooth.png", (-85, -215, 170, 220), raised(body, depth=5, shadow=4),
         sunk(rect(-66, -70, 132, 70, "#54402c", 4), depth=4), pivot=[0.5, 5 / 220])

    def button(name, rim, face, *sign):
        for look, pressed in ((name, False), (name + "-pressed", True)):
            disc = circle(0, 0, 45, face)
            keep(f"{folder}{look}.png", centred(140, 140), raised(circle(0, 0, 58, rim), depth=4, shadow=5),
                 sunk(disc, depth=7) if pressed else raised(disc, depth=5, shadow=3), *sign)
    arrow = path("M0-26L26 2H11V26H-11V2H-26Z", "#fff0c0", stroke="#3c2010", stroke_width=3, stroke_linejoin="round")
    button("up", BRASS, slant("#a85838", "#6c2c18"), arrow)
    button("down", BRASS, slant("#48787c", "#1c4448"), at(0, 0, arrow, turn=180))
    button("move", slant("#fff0b0", "#c08828"), slant("#e84838", "#8c1410"), path("M-34-9H4V-26L34 0L4 26V9H-34Z", "#fff8e0"))
    keep(folder + "stick.png", (-224, -34, 232, 68),
         raised(rect(-216, -9, 160, 18, across("#7c4c24", "#b87c40"), 8),
                path("M-62-22L0 0L-62 22L-50 0Z", slant("#f0f8ff", "#8898a8")), depth=4, shadow=4),
         raised(rect(-84, -13, 26, 26, "#c83828", 5), rect(-200, -12, 16, 24, "#e0b040", 4), depth=2, shadow=0),
         pivot=[224 / 232, 0.5])
    stone = slant("#8c8474", "#54503f")
    gum = "M-372-110H372V62Q330 96 256 74Q170 100 86 74Q0 100-86 74Q-170 100-256 74Q-330 96-372 62Z"
    keep(folder + "gum.png", (-385, -115, 770, 220), raised(grained("0.03", 0.3, path(gum, stone)), depth=8, shadow=8),
         sunk("".join(circle(x, -28, 66, "#3c382c") for x in (-255, -85, 85, 255)), depth=5))
    chance = random.Random(4)
    rocks = "".join(at(x + chance.randint(-20, 20), y + chance.randint(-12, 12),
                       path(star(9, chance.randint(64, 90), chance.randint(56, 70)),
                            chance.choice(("#5c5648", "#4c483c", "#68624f"))),
                       turn=chance.randint(0, 90))
                    for x, y in grid(12, 8, 98, 100))
    eye = (raised(oval(0, 0, 62, 40, "#3c382c"), depth=4) + glow(0, 0, 60, "#ffc030", 0.8) +
           oval(0, 0, 48, 28, radial("#fff8b0", "#ffb020", "#c04010")) + oval(0, 0, 9, 27, "#180c04"))
    keep(folder + "jaws.jpg", BOARD, rect(*BOARD, "#24221c"), raised(grained("0.03", 0.35, rocks), depth=5, shadow=3),
         raised(grained("0.03", 0.3,
                        path("M-548-120Q-400-130-290-240H470Q540-200 560-100V100Q540 200 470 240H-290Q-400 130-548 120Z", stone)),
                depth=8, shadow=8),
         sunk(path("M-548-70H-290L-260-215H450Q500-100 500 0Q500 100 450 215H-260L-290 70H-548Z",
                   radial("#7c1c14", "#2c0806", "#140404")),
              depth=12),
         glow(478, 0, 90, "#ffe080"),
         raised(circle(478, 0, 36, BRASS), depth=4), path("M478-18a11 11 0 0 1 6 20l5 20h-22l5-20a11 11 0 0 1 6-20Z", "#1c0c04"),
         at(-420, -240, eye, turn=-14), vignette())


def dushanbe_drawer():
    """The front of a drawer with an old board game in it. Each square is inlaid in the colour that belongs there."""
    folder = "Ostrevel/DushanbeDrawer/"
    places = {(x, y) for x in range(-2, 3) for y in (-1, 0, 1)} | {(0, -2), (0, 2)}
    left = {(x, y) for x, y in places if x < 0 or x == 0 and y < 0}
    brass, wood = slant("#f8dc88", "#b88430"), slant("#b87848", "#74401f")
    def spot(x, y):
        return 160 * x, 132 * y
    def squares(color, grow, chosen):
        return "".join(rect(x - 80 - grow, y - 66 - grow, 160 + 2 * grow, 132 + 2 * grow, color, 10 if grow else 0)
                       for x, y in (spot(*place) for place in sorted(chosen)))
    lines = [(spot(x, y), spot(x + dx, y + dy)) for x, y in sorted(places) for dx, dy in ((1, 0), (0, 1), (1, 1), (-1, 1))
             if (x + dx, y + dy) in places and (not dx * dy or (x + y) % 2 == 0)]
    grooves = ("".join(line(f"M{a} {b}L{c} {d}", "#f4d890", 13) for (a, b), (c, d) in lines) +
               "".join(line(f"M{a} {b}L{c} {d}", "#2c1810", 7) for (a, b), (c, d) in lines))
    wells = "".join(at(*spot(x, y), raised(circle(0, 0, 58, brass), depth=3, shadow=3),
                       sunk(circle(0, 0, 50, "#20120c"), depth=6),
                       "" if x == y == 0 else path(star(5, 27, 12), "#8c6c20") if (x, y) in left
                       else path("M0 22L-24 -4A14 14 0 0 1 0 -16A14 14 0 0 1 24 -4Z", "#8c3c64"))
                    for x, y in sorted(places))
    pull = (raised(circle(0, -30, 34, brass), depth=4, shadow=5) +
            line("M-6 -26Q-46 10 -30 46Q0 78 30 46Q46 10 6 -26", "#00000070", 15, transform="translate(3 8)") +
            raised(line("M-6 -26Q-46 10 -30 46Q0 78 30 46Q46 10 6 -26", brass, 13), depth=3, shadow=2) +
            raised(circle(0, -30, 13, brass), depth=3, shadow=2))
    corners = "".join(at(x, y,
                         raised(path("M0 0H104Q94 38 50 50Q38 94 0 104Z", brass), circle(26, 26, 7, "#7c5418"), depth=3,
                                shadow=3),
                         turn=turn)
                      for x, y, turn in ((-500, -334, 0), (500, -334, 90), (500, 334, 180), (-500, 334, 270)))
    keep(folder + "drawer.jpg", BOARD, grained("0.004 0.09", 0.5, rect(*BOARD, "#3c2012")),
         raised(grained("0.004 0.07", 0.45, rect(-514, -348, 1028, 696, wood, 12)), depth=7, shadow=7),
         sunk(path("M-484 -318H484V318H-484ZM-476 -310V310H476V-310Z", "#4c2814"), depth=3), corners,
         *(at(x, 0, pull) for x in (-458, 458)), raised(squares("#d8ac50", 12, places), depth=4, shadow=6),
         sunk(squares("#c09a24", 0, left), squares("#b04478", 0, places - left - {(0, 0)}), squares("#5c3820", 0, {(0, 0)}),
              depth=4),
         grooves, wells, circle(0, -11, 13, "#f0c860"), path("M-6 -8H6L12 26H-12Z", "#f0c860"))
    in_rows = sorted(places, key=lambda place: place[::-1])
    keep(folder + "places.png", (-416, -346, 832, 692), squares("#d8ac50", 12, places), squares("#c09a24", 0, left),
         squares("#b04478", 0, places - left - {(0, 0)}), squares("#5c3820", 0, {(0, 0)}), grooves,
         *(circle(*spot(*place), 52, "#20120c") + digits(number, spot(*place)[0], spot(*place)[1] + 22, 62, "#ffffff")
           for number, place in enumerate(in_rows, 1)),
         zoom=0.6)


def dushanbe_star_drawer():
    """A drawer with a star map: seventeen wells, and grooves between them. Each well has a rim in the colour and shape of the
    block that belongs there."""
    folder = "Nimbrel/DushanbeDrawer/"
    random.seed("dushanbe")
    silver, lacquer = slant("#f4f8ff", "#8894b0"), radial((0, "#4458b8"), (1, "#1c2464"), reach=0.8)
    outer = [(-172, -268), (172, -268), (440, -150), (440, 150), (172, 268), (-172, 268), (-440, 150), (-440, -150)]
    inner = [(round(x * 0.55), round(y * 0.55)) for x, y in outer]
    rings = (inner, (0, 1, 3, 4, 5, 7)), (outer, (0, 2, 3, 5, 6, 7))
    lines = [((0, 0), place) for place in outer] + [(ring[i], ring[(i + 1) % 8]) for ring, there in rings for i in there]
    order = 8, 9, 12, 13, 16, 1, 4, 5, 7, 10, 11, 14, 15, 2, 3, 6  # in which the hint taps them: first the outer ones
    threads = "".join(line(f"M{a} {b}L{c} {d}", "{}", "{}") for (a, b), (c, d) in lines)
    def grooves():
        return raised(threads.replace('stroke="{}"', 'stroke="#b4bcd4"').replace('"{}"', '"30"'), depth=3, shadow=3) + \
            sunk(threads.replace('stroke="{}"', 'stroke="#141030"').replace('"{}"', '"16"'), depth=3)
    heart, sign = "M0 22L-24 -4A14 14 0 0 1 0 -16A14 14 0 0 1 24 -4Z", star(5, 27, 12)
    def well(x, y, pink):
        rim = ("".join(circle(*(round(part, 1) for part in polar(48, 45 * i)), 17, "#f070ac") for i in range(8)) +
               circle(0, 0, 54, "#f070ac") if pink else path(star(12, 71, 56), "#ffcc38"))
        return at(x, y, raised(rim, depth=4, shadow=4), sunk(circle(0, 0, 50, "#18122c"), depth=6),
                  path(heart if pink else sign, "#8c3c64" if pink else "#8c6c20"))
    wells = "".join(well(x, y, (i + ring) % 2 == 0)
                    for ring, places in enumerate((outer, inner)) for i, (x, y) in enumerate(places))
    keyhole = (raised(circle(0, 0, 66, silver), depth=4, shadow=4) + sunk(circle(0, 0, 52, "#2c3058"), depth=5) +
               circle(0, -11, 13, "#05040c") + path("M-6 -8H6L12 26H-12Z", "#05040c"))
    corners = "".join(at(x, y, raised(path("M0 0H92Q84 34 44 44Q34 84 0 92Z", silver), depth=3, shadow=2), turn=turn)
                      for x, y, turn in ((-504, -334, 0), (504, -334, 90), (504, 334, 180), (-504, 334, 270)))
    pull = raised(path(box(96, 34, 15), silver), depth=3, shadow=3) + line("M-30 4Q-34 48 0 48T30 4", "#00000060", 15) + \
        raised(line("M-30 0Q-34 44 0 44T30 0", silver, 12), depth=2, shadow=2)
    keep(folder + "drawer.jpg", BOARD, rect(*BOARD, "#0c1030"), raised(rect(-520, -350, 1040, 700, lacquer, 14), depth=7),
         stars(230, -505, -335, 1010, 670),
         *(glow(x, y, 34, "#d8e4ff", 0.8) + path(star(4, 17, 4), "#ffffff", transform=f"translate({x} {y})")
           for x, y in ((-300, -170), (340, -265), (-350, 0), (350, 0), (320, 285), (-330, 275), (0, -215))),
         corners, at(0, 268, pull), grooves(), wells, keyhole)
    keep(folder + "order.png", (-540, -370, 1080, 740), grooves(), wells, keyhole,
         *(circle(x, y, 46, "#101430") + digits(number, x, y + 20, 56, "#ffffff")
           for (x, y), number in zip(outer + inner + [(0, 0)], order + (17,))),
         zoom=0.6)


def unlit(x, y, radius):
    """A lamp that is off, in its steel rim."""
    return at(x, y, raised(circle(0, 0, radius, slant("#f0f4f8", "#6c7884")), depth=2.5, shadow=3),
              sunk(circle(0, 0, radius * 0.8, radial("#a8c4b8", "#5c7c70", "#2c443c", x=0.4, y=0.34, reach=0.75)), depth=3),
              oval(0, -radius * 0.45, radius * 0.26, radius * 0.14, "#ffffffc0", transform="rotate(-34)"))


def courier_case():
    """An open suitcase: a field of lamps, and in the lid two punched tickets. The lower one is pinned upside down: a corner of
    each is cut."""
    folder = "Ostrevel/BogotaDigitalLocks/"
    both = "01101 11111 00100 11101 01100".split()     # by row: what is punched in both, which is the answer
    single = "20010 00000 12001 00020 10020".split()   # and in one only: 1 in the first, 2 in the second
    punched = [[[cell == "1" or str(ticket + 1) == other for cell, other in zip(row, more)] for row, more in zip(both, single)]
               for ticket in (0, 1)]
    leather, gold = slant("#b06438", "#6c3418"), slant("#f8dc88", "#b88430")
    def ticket(x, y, turn, color, holes):
        outline = "M-96 -134H134V134H-134V-96Z"
        punches = "".join(circle(44 * column - 88, 44 * row - 78, 15, "#14181f", stroke="#00000060", stroke_width=2) if hole
                          else circle(44 * column - 88, 44 * row - 78, 3, color, opacity=0.7)
                          for row, line_ in enumerate(holes) for column, hole in enumerate(line_))
        return at(x, y, blurred(7, path(outline, "#00000090", transform="translate(4 8)")),
                  grained("0.03", 0.14, path(outline, "#f4e8cc")), line("M-86 -116H118", color, 14, "butt"),
                  line("M-110 118H118", color, 6, "butt"), punches, turn=turn, scale=1.12)
    keep(folder + "case.jpg", BOARD, rect(*BOARD, down("#28345c", "#141a34")), shadow(-524, -350, 1050, 710, 30),
         raised(grained("0.05", 0.3, rect(-526, -352, 620, 704, leather, 26)), depth=7),
         raised(grained("0.05", 0.3, rect(104, -352, 422, 704, leather, 26)), depth=7),
         sunk(path("M-436 -322H64V322H-496V-262Z", "#101c20"), depth=8), line("M-498 -270L-444 -324", gold, 7),
         sunk(grained("0.4", 0.2, rect(134, -322, 362, 644, "#7c2838", 12)), depth=6),
         *(unlit(x - 216, y, 42) for x, y in grid(5, 5, 106, 122)),
         raised(*(rect(84, y - 44, 30, 88, gold, 6) for y in (-200, 200)), depth=4), ticket(315, -160, 0, "#2868a8", punched[0]),
         ticket(315, 160, 180, "#a83838", punched[1]),
         *(raised(circle(x, y, 11, gold), depth=3) for x, y in ((315, -304), (315, 304))))
    keep(folder + "case-dots.png", centred(300, 300), rect(-150, -150, 300, 300, "#101c20", 14),
         *(circle(x, y, 22, "#5dffb0" if cell == "1" else "#2c4448") for (x, y), cell in zip(grid(5, 5, 56, 56), "".join(both))))


def digital_doors():
    """Two steel doors with fields of lamps, which are numbered between the lamps and along the edges."""
    folder = "Ostrevel/BogotaDigitalLocks/"
    steel, light, brass, black = slant("#b8c4d0", "#6c7884"), slant("#f0f4f8", "#8c98a4"), slant("#f8dc88", "#b88430"), slant(
        "#1c2c34", "#0c141c")
    def plate(*view):
        return shadow(*view, 26) + raised(grained("0.004 0.5", 0.16, rect(*view, steel, 26)), depth=6)
    def screws(xs, ys):
        return "".join(raised(circle(x, y, 10, "#c8d0d8"), depth=2.5, shadow=2) +
                       line(f"M{x - 5} {y + 3}L{x + 5} {y - 3}", "#404850", 2.5) for x in xs for y in ys)
    lamps, numbers = ([(x - 90, y) for x, y in grid(*size, 135, 135)] for size in ((5, 4), (4, 3)))
    wires = "".join(f"M{x - 67} {y - 67}l134 134m0-134l-134 134" for x, y in numbers)
    keep(folder + "door.jpg", BOARD, planks("#a0683c", "#6c4020"), plate(-490, -338, 980, 676), screws((-462, 462), (-310, 310)),
         sunk(rect(-436, -290, 692, 580, black, 20), depth=8), line(wires, "#3c5c64", 5), *(unlit(x, y, 40) for x, y in lamps),
         *(raised(circle(x, y, 27, brass), depth=2.5, shadow=3) for x, y in numbers),
         sunk(rect(300, -264, 124, 118, black, 14), depth=4), emoji("🔒", 362, -206, 84),
         raised(circle(362, -26, 62, steel), depth=4), sunk(circle(362, -26, 44, "#8c98a4"), depth=2),
         raised(rect(338, -50, 48, 262, light, 24), depth=5, shadow=9), vignette())
    tags = [(x, -288) for x in range(-254, 75, 82)] + [(-336, y) for y in range(-206, 287, 82)]
    wheel = (raised(around(6, rect(-8, -120, 16, 120, light)), path(loop(140) + loop(112), steel), depth=4, shadow=12) +
             raised(circle(0, 0, 40, brass), depth=5))
    keep(folder + "vault.jpg", BOARD, grained("0.05", 0.3, rect(*BOARD, slant("#4c5870", "#28304c"))),
         plate(-500, -358, 1010, 716), *(raised(rect(-526, y - 54, 60, 108, steel, 10), depth=5, shadow=6) for y in (-220, 220)),
         sunk(rect(-392, -344, 528, 690, black, 20), depth=8),
         *(at(x, y, raised(path(box(56, 50, 10), brass), depth=2.5, shadow=3)) for x, y in tags),
         *(unlit(x - 90, y + 40, 36) for x, y in grid(5, 7, 82, 82)),
         at(318, -5, sunk(circle(0, 0, 168, "#8c98a4"), depth=5), wheel), screws((178, 474), (-318, 318)), vignette())
    keep(folder + "dot.png", centred(100, 100), glow(0, 0, 50, "#5dffb0"),
         circle(0, 0, 30, radial("#ffffff", "#b0ffd8", "#30e890", x=0.42, y=0.38, reach=0.7)), oval(-9, -12, 9, 5, "#ffffff"))


def kempsey_sign():
    """The sign of a fair, with a column of lamps for each colour."""
    folder, glass = "Korvanth/KempseyColorSudoku/", "M-16 30Q-18 14-28 2A36 36 0 1 1 28 2Q18 14 16 30Z"
    wire = "M-8 28L-12-6L-4 2L4-6L12 2L8 28"
    colors = "#c8372f", "#e27a26", "#f0c63c", "#3f9b4b", "#1f9c98", "#3270cc", "#8248bd"
    places = [(x + 55, y + 65) for x, y in grid(7, 4, 110, 110)]
    def dark(x, y, color):
        base = (raised(rect(-15, 26, 30, 20, across("#8c7040", "#f8dc88", "#7c5c28"), 4), depth=2, shadow=2) +
                line("M-14 33H14M-14 40H14", "#5c4018", 2))
        return at(x, y, base, path(glass, "#000000"), path(glass, color, opacity=0.5, stroke="#ffffff", stroke_width=2.5),
                  line(wire, "#ffffff90", 2), oval(-4, -28, 9, 6, "#ffffffd0", transform="rotate(-30)"))
    bricks = "".join(rect(x, y, 116, 46, ("#27324e", "#2c3858", "#222c46")[(x // 40 + y) % 3], 3)
                     for row, y in enumerate(range(-370, 370, 50)) for x in range(-600 + row % 2 * 60, 540, 120))
    rim = ([(x, y) for y in (-290, 330) for x in range(-450, 451, 50)] +
           [(x, y) for x in (-480, 480) for y in range(-250, 291, 60)])
    keep(folder + "sign.jpg", BOARD, grained("0.05", 0.25, rect(*BOARD, "#141c30"), bricks),
         line("M-300-370V-300M300-370V-300", "#8c98a4", 8), glow(0, 20, 640, "#f8a030", 0.35), shadow(-504, -314, 1008, 668, 34),
         raised(rect(-504, -314, 1008, 668, slant("#b83c30", "#6c1820"), 34), depth=7),
         sunk(rect(-456, -266, 912, 572, slant("#241c34", "#14101e"), 18), depth=8),
         *(glow(x, y, 26, "#ffd060") + circle(x, y, 9, "#fff4c0") for x, y in rim),
         *(rect(x - 50, -180, 100, 470, color, 24, opacity=0.2) for (x, _), color in zip(places, colors)),
         *(dark(x, y, color) for (x, y), color in zip(places, colors * 4)))
    shining = radial("#ffffff", (0.45, "#f4f4f4"), (0.8, "#cccccc"), (1, "#b8b8b8"), y=0.4, reach=0.62)
    keep(folder + "bulb.png", centred(120, 120), glow(0, -12, 60, "#e0e0e0"),
         path(glass, shining, stroke="#ffffff", stroke_width=2.5), line(wire, "#ffffff", 3))


def dhaka_camera():
    """The photo of a shelf, out of focus and sharp."""
    cells = [(x, y) for y in (28, 247) for x in (34, 286)]
    shelf = [rect(-60, -60, 680, 600, "#dcccac"), *(rect(x, -60, 10, 600, "#c8b48a") for x in range(-25, 620, 40)),
             raised(rect(15, 11, 530, 457, down("#c08850", "#94602f"), 8), depth=6),
             sunk("".join(rect(x, y, 239, 205, down("#2a3248", "#3e4a64"), 4) for x, y in cells), depth=7),
             *(blurred(5, oval(x + 119, y + 194, 70, 7, "#0c1020")) + emoji(thing, x + 119, y + 112, 168)
               for (x, y), thing in zip(cells, "🎃🐥🐢⚽"))]
    for name, parts in ("photo", shelf), ("blurred", [blurred(16, *shelf)]):
        keep(f"Ostrevel/DhakaCamera/{name}.jpg", (0, 0, 560, 480), *parts)


def make():
    for board in (stone_jaws, tree_locker, id_card_box, wichita_cavern_door, singleton_shapes, minneapolis_stone,
                  allahabad_secret_door, miya_bhayandar_homework, south_dum_dum_wires, nagram_drawer, mathura_power_cells,
                  saidapet_fridge, ganges_desk, dushanbe_drawer, dushanbe_star_drawer, courier_case, digital_doors, kempsey_sign,
                  dhaka_camera):
        board()
