"""The boards of pairs, and of what has to be remembered. Places and sizes are those of their board files."""
import json
import math
import random

import sounds
from draw import *
from scraps import *

FOUNTAIN = [0.217, 0.679, 1.238, 1.904, 2.463, 2.924, 3.359, 3.821, 4.379, 5.046, 5.604, 6.066]  # evenly round an ellipse
PHOENIX = [(1, 3, 2, 2), (2, 3, 2, 1), (1, 2, 3, 2), (2, 2, 2, 2), (1, 2, 2, 2), (1, 2, 2, 1), (1, 2, 1, 2)]  # each key's teeth
PHOENIX_PAIR = (1, 4)  # no other two add up to the same
# Metal, head, holes - 1, teeth - 1: only the third of the first six and the fifth of the others have nothing in common.
BUNCHES = [
    (0, 2, 0, 2), (2, 2, 2, 1), (1, 0, 0, 1), (2, 1, 0, 0), (1, 0, 2, 1), (1, 1, 0, 2),
    (1, 2, 1, 0), (2, 0, 1, 2), (0, 1, 1, 1), (2, 0, 2, 2), (0, 1, 2, 0), (1, 2, 2, 0)]
DJ_PITCHES, DJ_NOTE = (0, 2, 4, 7, 9, 12), 2.25  # semitones; seconds
DJ_MELODIES = ("2031", "41403", "530251")


def philadelphia_garbage():
    """A mosaic of a snake round the sun, in small stones, and litter that differs in details."""
    chance = random.Random(4)

    def color(x, y):
        if abs(x) > 500 or abs(y) > 330:
            return ("#9c4a30", "#e0b060")[int((x + 2000) // 60 + (y + 2000) // 60) % 2]
        if abs(x) > 478 or abs(y) > 308:
            return "#38606c"
        x /= 1.45
        reach, turn = math.hypot(x, y), math.atan2(y, x)
        if reach < 62 + 26 * abs(math.sin(turn * 6)):
            return "#e8a830" if reach < 50 else "#d87828"
        middle = 212 + 20 * math.sin(turn * 7)
        ahead, aside = (turn - 0.5) * 212, reach - 230
        if math.hypot(ahead / 62, aside / 42) < 1:
            return "#f8f0d0" if math.hypot(ahead + 12, abs(aside) - 18) < 10 else "#2c7040"
        if math.hypot(ahead + 84, aside) < 22 and abs(aside) < 4 + max(0, -ahead - 76) / 2:
            return "#d03828"
        tail = (0.1 - turn) % (2 * math.pi) # how far it is from the tail's end
        if abs(reach - middle) < min(34, 90 * tail) and tail < 5.9:
            return ("#48a058", "#48a058", "#e0c860")[int(tail * 9) % 3] if abs(reach - middle) < min(22, 60 * tail) else "#20503c"
        return "#d8ccb0" if reach < 212 else "#b8b8a0"

    def stone(x, y):
        r, g, b = (int(color(x, y)[i:i + 2], 16) for i in (1, 3, 5))
        light = chance.uniform(0.82, 1.1)
        return rect(x - 5.6, y - 5.6, 11.2, 11.2,
                    f"rgb({min(255, r * light):.0f} {min(255, g * light):.0f} {min(255, b * light):.0f})", 1)

    stones = "".join(stone(x, y) for x, y in grid(83, 57, 13, 13))
    folder = "Korvanth/PhiladelphiaGarbage/"
    keep(folder + "mosaic.jpg", BOARD, rect(*BOARD, "#5c5444"), stones, vignette())
    signs = {"star": star(5, 19, 8), "disc": loop(15), "heart": "M0 17L-17 0A9 9 0 0 1 0-11A9 9 0 0 1 17 0Z",
             "gem": "M0-19L15 0L0 19L-15 0Z"}

    def can(paint, sign, stripes):
        return (raised(rect(-37, -54, 74, 108, across(*paint), 11), depth=3, shadow=4) + rect(-31, -54, 62, 9, "#d8dce0", 4) +
                rect(-31, 45, 62, 8, "#b0b8c0", 4) + oval(0, -50, 9, 3, "#60686c") +
                path(signs[sign], "#fff8e0", transform="translate(0 -14)") +
                "".join(rect(-37, 14 + 14 * i, 74, 7, "#fff8e0") for i in range(stripes)))

    def bottle(paint, sign, cap):
        return (raised(path("M-10-68H10V-34Q29-22 29 4V58Q29 68 19 68H-19Q-29 68-29 58V4Q-29-22-10-34Z", across(*paint)), depth=3,
                       shadow=4) +
                rect(-29, 2, 58, 46, "#f8ecc8") + path(signs[sign], "#a83828", transform="translate(0 25)") +
                (raised(rect(-15, -75, 30, 16, "#e8b838", 4), depth=2, shadow=0) if cap else oval(0, -67, 8, 3, "#20140c")))

    def cup(pattern, straw):
        marks = {"waves": line("M-33-8q8-9 16 0t16 0t16 0t16 0M-30 14q8-9 15 0t15 0t15 0t15 0", "#2878a8", 6),
                 "bars": line("M-16-20L-13 44M0-20V44M16-20L13 44", "#2878a8", 6),
                 "dots": "".join(circle(x, y, 5.5, "#2878a8")
                                 for x, y in ((-20, -8), (0, -8), (20, -8), (-10, 12), (10, 12), (0, 32)))}
        return ((line("M6-34L14-66L32-72", "#e04838", 7) if straw else "") +
                raised(path("M-36-30H36L27 52H-27Z", across("#ffffff", "#f0ece0", "#c8c4b8")), depth=3, shadow=4) +
                marks[pattern] + raised(rect(-41, -38, 82, 13, "#8c9ca8", 5), depth=2, shadow=0))

    red, blue = ("#ff9c88", "#e85444", "#b83430"), ("#5888cc", "#1c4494", "#0c2458")
    green, brown = ("#78c880", "#2c8c48", "#145028"), ("#7c4830", "#48200c", "#240e04")
    litter = [can(red, "star", 1), can(red, "star", 2), can(red, "disc", 1), can(blue, "star", 1), can(blue, "disc", 2),
              bottle(green, "heart", True), bottle(green, "heart", False), bottle(green, "gem", True),
              bottle(brown, "heart", True), bottle(brown, "gem", False), cup("waves", True), cup("waves", False),
              cup("bars", True), cup("dots", True)]
    for number, piece in enumerate(litter):
        keep(f"{folder}litter{number}.png", centred(110, 170), piece)
    places = json.loads(file_of(folder + "board.json").read_text())["GarbageManager"]["objectDict"]["objects"]["repeat"]

    def beside(x, y, turn):
        """Where a piece's number hides neither it nor another piece."""
        spots = [(100 * x + out * math.cos(math.radians(turn)) + along * math.sin(math.radians(turn)),
                  -100 * y - out * math.sin(math.radians(turn)) + along * math.cos(math.radians(turn)))
                 for out in (-58, 58) for along in (-40, 0, 40)]
        return max((spot for spot in spots if abs(spot[0]) < 510 and abs(spot[1]) < 340), key=lambda spot: min(
            math.dist(spot, (100 * a, -100 * b)) for pair in places for a, b, _ in pair if (a, b) != (x, y)))
    keep(folder + "pairs.jpg", BOARD, rect(*BOARD, "#c8c0a8"),
         *(at(100 * x, -100 * y, group(piece, transform=f"rotate({-turn})"))
           for piece, pair in zip(litter, places) for x, y, turn in pair),
         *(at(*beside(x, y, turn), circle(0, 0, 30, "#24303c", stroke="#ffffff", stroke_width=2),
              digits(str(number), 0, 16, 46, "#ffffff"))
           for number, pair in enumerate(places, 1) for x, y, turn in pair))


def denver_traits():
    folder = "Korvanth/DenverTraits/"

    def ring(paint, inside, *parts):
        return (raised(path(loop(70) + loop(56), paint), depth=3, shadow=3) + sunk(circle(0, 0, 57, inside), depth=4) +
                "".join(parts))
    rays = around(16, rect(-3, -70, 6, 13, "#804c08"))
    keep(folder + "plain.png", centred(160, 160), ring(slant("#c89048", "#805020"), "#e8dcc0"))
    keep(folder + "chosen.png", centred(160, 160), circle(0, 0, 78, "#ffd84080"),
         ring(slant("#ffe878", "#d89818"), "#fff4c8", rays))
    keep(folder + "matched.png", centred(160, 160), ring(slant("#70d868", "#208838"), "#c8f0b8"),
         raised(circle(48, -48, 24, "#28a040"), depth=2, shadow=2), line("M36 -48L45 -38L61 -59", "#fff", 7))

    def lantern(glass, strength):
        return ((glow(0, 10, 108, "#60b8ff", strength) if strength else "") + line("M-34 -74q34 -40 68 0", "#b08040", 6) +
                raised(path("M-62 -72H62L78 -52H-78Z", slant("#e0b060", "#805020")),
                       path("M-78 66H78L64 86H-64Z", slant("#e0b060", "#805020")), depth=3, shadow=3) +
                sunk(rect(-70, -52, 140, 118, glass, 8), depth=5) +
                "".join(rect(x - 4, -52, 8, 118, "#a07038") for x in (-70, 70)))
    keep(folder + "dark.png", centred(220, 220), lantern(down("#283848", "#18242c"), 0))
    keep(folder + "lit.png", centred(220, 220), lantern(radial("#f0fcff", "#58b0f0", "#2070c0", reach=0.7), 1))
    shells = "".join(emoji(*each) for each in (("🐚", -496, 320, 56, 20), ("🐚", 500, 322, 48, -30, True)))
    keep(folder + "cabin.jpg", BOARD, planks("#80583a", "#604028"),
         raised(grained("0.004 0.09", 0.3, rect(-530, -92, 1060, 452, "#4c3220", 16)), depth=5, shadow=8),
         sunk(rect(-512, -76, 1024, 420, down("#3c5c60", "#284448"), 10), depth=7),
         rect(-540, -366, 1080, 20, "#3c2818"), *(line(f"M{x} -350V-322", "#b08040", 5) for x in (-390, -130, 130, 390)), shells,
         vignette())


# From the left: d is a dome, s steps, t a tower. Two and two are mirrored.
ROOFS = ["dst", "tsd", "sdt", "tds", "std", "dts", "dtd"]


def palace(roofs, wall, roof, openings):
    parts = [rect(-64, 8, 128, 46, wall)]
    for kind, x in zip(roofs, (-42, 0, 42)):
        if kind == "d":
            parts.append(path(f"M{x - 18} 9C{x - 24} -14 {x - 5} -16 {x} -32C{x + 5} -16 {x + 24} -14 {x + 18} 9Z", roof))
        elif kind == "s":
            parts += [rect(x - 20 + i * 6, -2 - i * 10, 40 - i * 12, 11, roof) for i in range(3)]
        else:
            parts += [rect(x - 8, -44, 16, 54, wall), rect(x - 12, -46, 24, 6, roof),
                      path(f"M{x - 9} -46q-4 -14 9 -26q13 12 9 26Z", roof)]
    return "".join(parts) + openings


def vadodara_paintings():
    folder = "Beltrava/VadodaraPaintings/"
    chance = random.Random(2)

    def painting(number, picture):
        keep(f"{folder}picture{number}.png", centred(156, 174), picture,
             rect(-76, -85, 152, 170, "none", 3, stroke="#00000080", stroke_width=3))

    keep(folder + "frame.png", centred(196, 216),
         raised(path(box(186, 204, 6) + box(152, 170, 3), slant("#f8dc90", "#a87020")), depth=3, shadow=4))

    def scene(*parts):
        return element("svg", "".join(parts), x=-76, y=-85, width=152, height=170, viewBox="-76 -85 152 170")

    def front(roofs):
        """By day, with the door and the pool before it."""
        light = 56 if roofs[0] == "t" else -56 # beside no tower
        door = (path("M-13 54V34q0 -12 13 -20q13 8 13 20V54Z", "#804028") +
                "".join(path(f"M{x - 7} 54V38q7 -12 14 0V54Z", "#a86848") for x in (-42, 42)))
        return scene(rect(-76, -85, 152, 170, down("#78c8f0", "#f8e8b8")), circle(light, -68, 11, "#fff4a0"),
                     oval(-light * 0.8, -70, 18, 6, "#ffffffc0"), at(0, 4, palace(roofs, "#f0e0c8", "#d87848", door)),
                     rect(-76, 56, 152, 30, "#78a850"), oval(0, 72, 52, 8, "#60a8c8"))

    def back(roofs):
        """By night, with lit windows above the garden's hedge."""
        light = 56 if roofs[0] == "t" else -56 # beside no tower
        stars = "".join(circle(chance.randint(-70, 70), chance.randint(-80, -20), 1.8, "#fff") for _ in range(14))
        windows = "".join(rect(x - 6, 18, 12, 14, "#ffe070", 2) for x in (-48, -24, 0, 24, 48))
        hedge = "".join(circle(x, 58, 13, "#18383c") for x in range(-72, 73, 18))
        return scene(rect(-76, -85, 152, 170, down("#182050", "#503878")), stars, circle(light, -68, 10, "#f8f0d0"),
                     circle(light + 5, -71, 9, "#20285c"), at(0, 4, palace(roofs, "#7068a0", "#a898e0", windows)), hedge,
                     rect(-76, 58, 152, 30, "#18383c"))

    pairs = [(front(roofs), back(roofs[::-1])) for roofs in ROOFS]
    for number, picture in enumerate(picture for pair in pairs for picture in pair):
        painting(number, picture)
    keep(folder + "pairs.png", centred(1080, 350),
         *(at(154 * (column - 3), y, picture, scale=0.94)
           for column, pair in enumerate(pairs) for y, picture in zip((-88, 88), pair)))
    painting(14, rect(-76, -85, 152, 170, radial("#d06848", "#581820", reach=0.8)) + emoji("🐘", 0, 8, 118))
    pattern = "".join(at(x + (y // 74) % 2 * 45, y, path(star(8, 24, 12), "#ffffff10"), circle(0, 0, 5, "#ffffff18"))
                      for x in range(-585, 586, 90) for y in range(-370, 371, 74))
    pale = "".join(rect(x - 84, y - 93, 168, 186, "#ffffff18", 3) for x, y in grid(5, 3, 210, 226))
    keep(folder + "gallery.jpg", BOARD, grained("0.03", 0.2, rect(*BOARD, down("#286058", "#184038")), pattern, pale),
         raised(rect(-540, -370, 1080, 14, "#c89848"), rect(-540, 352, 1080, 18, "#7c4828"), depth=2), vignette())


def durgapur_tiles():
    folder = "Beltrava/DurgapurTiles/"
    keep(folder + "back.png", centred(200, 200),
         raised(rect(-96, -96, 192, 192, slant("#3878b8", "#1c4888"), 14), depth=5, shadow=4),
         rect(-82, -82, 164, 164, "none", 8, stroke="#f0d890", stroke_width=4), path(star(8, 72, 40), "#f0e8d0"),
         path(star(8, 54, 32), "#e07838"), path(star(8, 30, 18), "#f8d860"), circle(0, 0, 10, "#1c4888"),
         *(circle(x * 70, y * 70, 7, "#f8d860") for x in (-1, 1) for y in (-1, 1)))
    keep(folder + "face.png", centred(200, 200),
         raised(rect(-96, -96, 192, 192, slant("#fff8e8", "#e0d0a8"), 14), depth=5, shadow=4),
         rect(-84, -84, 168, 168, "none", 8, stroke="#c88840", stroke_width=4), face=[30, 30, 140, 140])
    rows = "🐄 🐑 🦋 🐝 🌾 🐛", "🍞 🕷️ 🐔 🔒 🥚 🔑", "🥛 🧶 🍯 🍷 🕸️ 🍇"
    keep(folder + "order.png", centred(690, 345),
         *(at(x * 114 - 285, y * 114 - 114, rect(-52, -52, 104, 104, "#f4e8c8", 9, stroke="#c88840", stroke_width=3),
              emoji(sign, 0, 0, 84))
           for y, row in enumerate(rows) for x, sign in enumerate(row.split())))

    def garland(y):
        flowers = []
        for i in range(73):
            x = -540 + i * 15
            flowers.append(at(x, y + 26 * abs(math.sin(math.pi * (x + 540) / 180)),
                              path(star(9, 15, 11), ("#f89820", "#f8c030")[i % 2]), circle(0, 0, 5, "#d06010")))
        return raised("".join(flowers), depth=2, shadow=3)
    arches = "".join(path(f"M{x - 80} 370V332q0 -26 80 -46q80 20 80 46V370Z", "#00000030") for x in range(-450, 451, 180))
    keep(folder + "wall.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, down("#c8785c", "#985038"))), arches,
         sunk(rect(-522, -268, 1044, 536, "#5c2c24", 8), depth=8), garland(-350), vignette())


def holy_fountain():
    """Each stone has three petals, and one other stone has the three that it lacks."""
    folder = "Dunmarra/HolyFountain/"
    petal = "M0 -9C17 -20 16 -44 0 -53C-16 -44 -17 -20 0 -9Z"
    looks = [("#8c9098", "#5c6068", "#f0e4b8", "#4c5058"), ("#f0d078", "#a87820", "#fffbe8", "#8c6420"),
             ("#78c878", "#287838", "#f0ffe8", "#2c6c38"), ("#e07060", "#902018", "#fff0e8", "#802018")]
    flowers = [(0, 1, 2), (0, 1, 3), (0, 1, 4), (0, 2, 3), (0, 2, 4), (0, 3, 5)]
    flowers += [tuple(sorted(set(range(6)) - set(flower))) for flower in flowers]
    stones = []
    for row, (light, dark, full, empty) in enumerate(looks):
        for column, flower in enumerate(flowers):
            petals = "".join(at(0, 0, path(petal, full if i in flower else "#00000038", stroke=empty, stroke_width=3),
                                turn=60 * i)
                             for i in range(6))
            rim = circle(0, 0, 63, "none", stroke="#fffbd0", stroke_width=5, stroke_dasharray="9 7") if row == 1 else ""
            sign = (raised(circle(45, -45, 19, "#28a040"), depth=2, shadow=0) + line("M36 -45L43 -37L55 -53", "#fff", 6)
                    if row == 2
                    else raised(circle(45, -45, 19, "#c02818"), depth=2, shadow=0) +
                    line("M38 -52L52 -38M52 -52L38 -38", "#fff", 6) if row == 3 else "")
            stones.append(at(column * 144 + 72, row * 144 + 72, raised(circle(0, 0, 61, slant(light, dark)), depth=4, shadow=4),
                             petals, rim, sign))
    keep(folder + "stones.png", (0, 0, 144 * 12, 144 * 4), *stones)
    keep(folder + "pairs.png", (0, 0, 930, 314), *(at(i % 3 * 326 + i // 6 * 134 - i * 144, i % 6 // 3 * 170, stone)
                                                   for i, stone in enumerate(stones[:12])))  # for the hint
    slots = [(430 * math.sin(a), -272 * math.cos(a)) for a in FOUNTAIN]
    paving = "".join(path(f"M{polar(r, a)[0]:.1f} {polar(r, a)[1]:.1f}A{r} {r} 0 0 1 {polar(r, b)[0]:.1f} {polar(r, b)[1]:.1f}"
                          f"L{polar(r + 62, b)[0]:.1f} {polar(r + 62, b)[1]:.1f}"
                          f"A{r + 62} {r + 62} 0 0 0 {polar(r + 62, a)[0]:.1f} {polar(r + 62, a)[1]:.1f}Z",
                          ("#5c6470", "#525a68", "#666e78")[(i * 7 + r) % 3], stroke="#2c323c", stroke_width=4)
                     for r in range(180, 680, 62) for n in [r // 22] for i in range(n)
                     for a, b in [(360 * i / n + r, 360 * (i + 1) / n + r)])

    def water(*colors):
        ripples = (circle(0, 0, r, "none", stroke="#ffffff50", stroke_width=3, stroke_dasharray=f"{r} {r / 3}")
                   for r in (60, 88, 116))
        return circle(0, 0, 138, radial(*colors)) + "".join(ripples)
    spout = raised(path(star(8, 40, 28), slant("#c8ccd0", "#747c88")), circle(0, 0, 22, "#98a0a8"), depth=4, turns=True)
    jets = around(8, line("M0 -22Q4 -52 0 -74", "#ffffffb0", 5), circle(0, -78, 7, "#ffffff90"))
    keep(folder + "court.jpg", BOARD, rect(*BOARD, "#3c424c"), grained("0.04", 0.3, paving),
         "".join(at(x, y, sunk(circle(0, 0, 70, "#343a44"), depth=7)) for x, y in slots),
         raised(path(loop(182) + loop(140), slant("#b8bcc4", "#646c78")), depth=7, shadow=12, turns=True),
         around(12, line("M0 -142V-180", "#00000050", 3)), sunk(water("#88d0f0", "#2c6c98", "#183c58"), depth=10), spout, jets,
         vignette())
    keep(folder + "green.png", centred(420, 420),
         circle(0, 0, 205, radial((0, "#a0ffb0c0"), (0.6, "#50e07890"), (1, "#40d06800"))),
         water("#d0ffd0", "#38b860", "#186c38"), spout, jets)


def rune(upper, lower, color, width):
    """A stave with a sign at its upper right, and another, turned round, at its lower left."""
    signs = {1: "M0 -40H28", 2: "M0 -12H28", 3: "M0 -40L28 -12", 4: "M0 -12L28 -40", 5: "M0 -40H28L0 -12", 6: "M28 -40V-12",
             7: "M0 -40H28V-12", 8: "M0 -12H28V-40"}
    return (line("M0 -40V40", color, width) + line(signs[upper], color, width) +
            at(0, 0, line(signs[lower], color, width), turn=180))


def throat_stones():
    folder = "Dunmarra/ThroatStones/"
    runes = [(1, 3), (3, 1), (1, 4), (4, 1), (3, 4), (4, 3), (5, 2), (2, 5), (6, 3), (3, 6), (7, 1), (1, 7), (2, 4), (4, 2),
             (8, 6), (6, 8)]
    outline = "M-52 -34Q-46 -60 -12 -60Q34 -64 52 -42Q66 -8 56 30Q46 60 4 60Q-44 62 -58 32Q-66 2 -52 -34Z"
    looks = [("#a8a098", "#686058", "#2c2420", 8), ("#ffe8a0", "#c88828", "#702c08", 9), ("#e86858", "#88180c", "#fff0e0", 8)]
    stones = []
    for row, (light, dark, ink, width) in enumerate(looks):
        for column, signs in enumerate(runes):
            around_it = ("", path(outline, "none", stroke="#fffbd8", stroke_width=6),
                         line("M-50 -46L-26 -22L-34 -4L-12 14M54 40L34 26L38 8", "#380804", 5))[row]
            stones.append(at(column * 136 + 68, row * 136 + 68,
                             raised(grained("0.05", 0.25, path(outline, slant(light, dark))), depth=5, shadow=4), around_it,
                             rune(*signs, ink, width)))
    keep(folder + "stones.png", (0, 0, 136 * 16, 136 * 3), *stones)

    def fold(i):
        r = 1 - i / 9
        points = [((620 * r + 12 * math.sin(a * 5 + i)) * math.cos(a), (430 * r + 12 * math.cos(a * 4 + i * 2)) * math.sin(a))
                  for a in (math.tau * step / 90 for step in range(90))]
        shade = f"rgb({int(150 * r + 12)} {int(46 * r + 4)} {int(50 * r + 8)})"
        return raised(path(polygon(points), shade), depth=7, shadow=0, shine="#ff908068")
    fangs = "".join(path(f"M{x - 34} {side * 375}Q{x - 8} {side * 330} {x + lean} {side * (375 - length)}"
                         f"Q{x + 14} {side * 330} {x + 34} {side * 375}Z", down("#fff8e0", "#c8b890"))
                    for side in (-1, 1)
                    for x, length, lean in ((-478, 150, 14), (-400, 76, 6), (-322, 60, 4), (-244, 54, 0), (-166, 50, 0),
                                            (-88, 48, 0), (88, 48, 0), (166, 50, 0), (244, 54, 0), (322, 60, -4), (400, 76, -6),
                                            (478, 150, -14)))
    keep(folder + "throat.jpg", BOARD, rect(*BOARD, "#280808"), *(fold(i) for i in range(8)), raised(fangs, depth=4, shadow=6),
         vignette())
    bars = "".join(rect(x - 7, -130, 14, 260, across("#f8e8b0", "#a87830"), 5) for x in range(-120, 121, 48))
    keep(folder + "barrier.png", centred(420, 340),
         oval(0, 0, 205, 165, radial((0, "#fff4b0d0"), (0.6, "#f8b84090"), (1, "#f8a02000"))),
         raised(bars, *(rect(-150, y - 7, 300, 14, down("#f8e8b0", "#a87830"), 5) for y in (-70, 0, 70)), depth=3, shadow=3))


def phoenix_key_lock():
    folder = "Korvanth/PhoenixKeyLock/"

    def key(teeth, hidden=False):
        """The bit points up, and its teeth are made of small squares that can be counted."""
        bow = path(loop(52) + loop(30), slant("#f0cc70", "#a87020"))
        if hidden:
            return raised(rect(-9, -78, 18, 42, across("#f0cc70", "#a87020")), at(0, 8, bow), depth=4, shadow=4)
        bits = "".join(raised(rect(8 + i * 39, -200 + row * 40, 36, 35, "#f0cc70", 4), depth=2, shadow=2)
                       for row, count in enumerate(teeth) for i in range(count))
        return raised(rect(-12, -212, 24, 192, across("#f0cc70", "#a87020"), 6), at(0, 24, bow), depth=4, shadow=4) + bits
    for number, teeth in enumerate(PHOENIX):
        keep(f"{folder}key{number}.png", centred(220, 400), at(-38, 66, key(teeth)))
    keep(folder + "inserted.png", centred(220, 400), at(-38, -60, key((), True)))  # drawn where the tip was
    wanted = [a + b for a, b in zip(PHOENIX[PHOENIX_PAIR[0]], PHOENIX[PHOENIX_PAIR[1]])]
    pattern = "".join(raised(rect(-105 + i * 36, -66 + row * 36, 31, 30, "#f8d878", 4), depth=2, shadow=2)
                      for row, count in enumerate(wanted) for i in range(count))
    holes = "".join(sunk(circle(x, -38, 15, "#14100c"), path(f"M{x - 7} -32h14l5 34h-24Z", "#14100c"), depth=3)
                    for x, _ in grid(7, 1, 144, 0))
    feathers = "".join(at(side * 128, -186,
                          *(at(0, 0, path("M0 0Q34 -60 20 -128Q-24 -70 0 0Z", slant("#f8a830", "#c83818")), turn=side * turn)
                            for turn in (18, 46, 74, 102)),
                          scale=1.15)
                       for side in (-1, 1))
    keep(folder + "chest.jpg", BOARD, planks("#5c3c24", "#442c18"),
         raised(rect(-530, -352, 1060, 372, slant("#606c64", "#303c38"), 18), depth=8, shadow=12),
         rect(-512, -334, 1024, 336, "none", 12, stroke="#c8a050", stroke_width=4),
         *(raised(circle(x, y, 13, "#c8a050"), depth=3, shadow=2) for x in (-490, 490) for y in (-312, -84)),
         raised(feathers,
                *(at(0, -122, path("M0 0Q16 30 0 62Q-16 30 0 0Z", slant("#f8a830", "#c83818")), turn=turn)
                  for turn in (-32, 0, 32)),
                path("M-8 -330L0 -350L8 -330Z", "#f8a830"),
                circle(0, -316, 21, slant("#f8b840", "#d85020")), path("M18 -322L40 -312L16 -306Z", "#f8e0a0"), depth=3,
                shadow=5),
         circle(8, -320, 4, "#20242c"), sunk(rect(-135, -308, 270, 196, "#1c2420", 12), depth=6),
         at(0, -212, pattern), holes, sunk(rect(-520, 52, 1040, 300, "#38240f80", 14), depth=6), vignette())


def ulhasnagar_key_bunches():
    folder = "Beltrava/UlhasnagarKeyBunches/"
    metals = [("#ffe088", "#b07818"), ("#e4ecf4", "#54626e"), ("#e88858", "#7c3014")]
    heads = [loop(46), box(84, 84, 8), star(5, 56, 28)]

    def key(metal, head, holes, teeth):
        """Upright, with its teeth at the lower end."""
        gaps = "".join(path(loop(9), "#241408", transform=f"translate({x:.1f} {y:.1f})")
                       for x, y in (polar(16 if holes else 0, 360 * i / (holes + 1)) for i in range(holes + 1)))
        bits = "".join(rect(4, 182 - 27 * i, 32, 17, metals[metal][0], 3) for i in range(teeth + 1))
        return at(0, -78,
                  raised(rect(-8, 20, 16, 184, across(*metals[metal]), 5), bits, path(heads[head], slant(*metals[metal])),
                         depth=3, shadow=3),
                  gaps)
    for number, look in enumerate(BUNCHES):
        keep(f"{folder}key{number}.png", centred(132, 290), key(*look))

    def bunch(side):
        """The ring on its hook, and the strings of the six keys."""
        middle = side * 345
        strings = "".join(line(f"M{middle} -318Q{(middle + x) / 2:.0f} {(y - 318) / 2 + 16:.0f} {x} {y}", "#d8b890", 4)
                          for x, y in [(side * x, y)
                                       for y, left in ((-262, 265), (82, 215)) for x in range(left, left + 211, 105)])
        return (raised(strings, depth=1, shadow=4) +
                raised(path(loop(30) + loop(21), slant("#a8b0b8", "#4c5660"), transform=f"translate({middle} -320)"),
                       circle(middle, -350, 11, "#e0b050"), depth=3, shadow=4))
    keep(folder + "shop.jpg", BOARD, grained("0.03", 0.25, rect(*BOARD, down("#7c4034", "#50241f"))),
         "".join(path(f"M{x - 185} 400V-190q0 -110 185 -170q185 60 185 170V400Z", "#00000030") for x in (-345, 345)),
         raised(rect(-136, -172, 272, 18, "#986038", 4), depth=3, shadow=8),
         *(emoji(thing, x, -212, 80) for thing, x in (("🏺", -84), ("🧿", 0), ("🪔", 84))), bunch(-1), bunch(1),
         shadow(-120, -110, 240, 360, 12), vignette())

    def lock(side):
        """On the flank, where the keys go in from the side."""
        brass = down("#7c5420", "#f0cc70", "#a87020")
        return at(0, -70, raised(rect(112, -27, 32, 54, brass, 4), depth=2, shadow=4), oval(143, 0, 6, 15, "#14100c"),
                  raised(rect(26, -38, 86, 76, slant("#f0cc70", "#a87020"), 8), depth=3, shadow=3),
                  *(circle(x, y, 5, "#6c4818") for x in (39, 99) for y in (-25, 25)),
                  sunk(circle(82, 0, 13, "#14100c"), path("M80 -6v12l-33 6v-24Z", "#14100c"), depth=2), flip=side < 0)
    keep(folder + "safe.png", centred(300, 400),
         raised(rect(-120, -180, 240, 360, slant("#98a4b0", "#404a54"), 14), depth=7, shadow=5),
         rect(-104, -164, 208, 328, "none", 8, stroke="#e0b050", stroke_width=4), lock(-1), lock(1), emoji("🪷", 0, 84, 110))


def verdict(row, x, y):
    """Nothing, nothing, a tick, a cross."""
    return ("", "", raised(circle(x, y, 19, "#28a040"), depth=2, shadow=0) + line(f"M{x - 9} {y}l7 8l12 -16", "#fff", 6),
            raised(circle(x, y, 19, "#c02818"), depth=2, shadow=0) +
            line(f"M{x - 7} {y - 7}l14 14M{x + 7} {y - 7}l-14 14", "#fff", 6))[row]


def spirit_board():
    folder = "Dunmarra/SpiritBoard/"
    looks = [("#f4e4c0", "#b89058", "#3c2414"), ("#ffe070", "#d09020", "#3c2414"), ("#98e090", "#388848", "#10341c"),
             ("#f08878", "#a02c20", "#380c08")]
    letters = []
    for row, (light, dark, ink) in enumerate(looks):
        for column, letter in enumerate("SOLMARET"):
            rim = circle(0, 0, 51, "none", stroke="#fffbd0", stroke_width=6, stroke_dasharray="9 7") if row == 1 else ""
            letters.append(at(column * 120 + 60, row * 120 + 60, raised(circle(0, 0, 49, slant(light, dark)), depth=4, shadow=4),
                              rim, digits(letter, 0, 21, 62, ink), verdict(row, 36, -36)))
    keep(folder + "letters.png", (0, 0, 960, 480), *letters)
    heart = "M0 -104Q26 -60 70 -22Q112 30 70 66Q34 92 0 62Q-34 92 -70 66Q-112 30 -70 -22Q-26 -60 0 -104Z"
    keep(folder + "planchette.png", centred(220, 240),
         raised(grained("0.02 0.2", 0.4, path(heart, slant("#b87840", "#683818"))), depth=6, shadow=10),
         path(heart, "none", stroke="#f0c860", stroke_width=3, transform="scale(0.88)"),
         raised(circle(0, 4, 34, "#d8a848"), depth=4, shadow=0),
         circle(0, 4, 26, radial("#ffffffc0", "#a0d0e060", "#40607040", reach=0.6)))
    rays = "".join(at(-430, -246, line("M0 -58V-84", "#3c2010", 8), turn=i * 30) for i in range(12))
    border = "".join(at(x, y, path(star(4, 14, 5), "#3c2010")) for x in range(-490, 491, 70) for y in (-343, 343))
    keep(folder + "board.jpg", BOARD, rect(*BOARD, "#20140c"),
         raised(grained("0.004 0.06", 0.5, rect(-532, -362, 1064, 724, slant("#c89058", "#94602c"), 26)), depth=7),
         rect(-512, -330, 1024, 660, "none", 18, stroke="#3c2010", stroke_width=5), border, circle(-430, -246, 46, "#3c2010"),
         circle(-430, -246, 38, "#d8a060"), circle(-444, -254, 5, "#3c2010"), circle(-416, -254, 5, "#3c2010"),
         line("M-448 -234q18 14 36 0", "#3c2010", 5), rays, path("M452 -300a58 58 0 1 0 0 108a46 46 0 1 1 0 -108Z", "#3c2010"),
         path(star(5, 16, 7), "#3c2010", transform="translate(470 -246)"),
         sunk(rect(-250, -322, 500, 228, "#3c2414", 22), depth=6), vignette())


def liechtenstein_switch_box():
    folder = "Ostrevel/LiechtensteinSwitchBox/"
    steel = slant("#8c98a8", "#4c5868")

    def dial(x):
        marks = "".join(line(f"M{polar(74, a)[0]:.1f} {polar(74, a)[1]:.1f}L{polar(90, a)[0]:.1f} {polar(90, a)[1]:.1f}",
                             "#20242c", 6)
                        for a in range(-135, 136, 30))
        return at(
            x, -196, raised(circle(0, 0, 116, "#c8a050"), depth=4, shadow=6), sunk(circle(0, 0, 100, "#f0ead8"), depth=4), marks,
            path(f"M{polar(60, 95)[0]:.1f} {polar(60, 95)[1]:.1f}A60 60 0 0 1 {polar(60, 135)[0]:.1f} {polar(60, 135)[1]:.1f}",
                 "none", stroke="#28a040", stroke_width=12), digits("V", 0, 58, 30, "#20242c"))
    wires = "".join(line(d, color, 11) + line(d, "#ffffff50", 3)
                    for d, color in (("M-400 70Q-400 -60 -300 -70T-190 -196", "#c83828"),
                                     ("M-160 70Q-160 -50 -190 -100", "#e0b030"), ("M80 70Q80 -60 130 -100", "#3878c8"),
                                     ("M436 -160V60", "#38a050"), ("M246 -196H390", "#c83828")))
    lamps = "".join(raised(circle(x, 146, 64, "#38424e"), depth=4, shadow=4) +
                    raised(rect(x - 28, 228, 56, 44, "#e8e0c8", 5), depth=2, shadow=2) + digits(number + 1, x, 262, 34, "#20242c")
                    for number, (x, _) in enumerate(grid(6, 1, 146, 0)) for x in [x - 60])
    keep(folder + "box.jpg", BOARD, rect(*BOARD, "#181c24"), raised(rect(-530, -360, 1060, 720, steel, 20), depth=8),
         sunk(rect(-505, -335, 1010, 670, down("#2c343e", "#20262e"), 12), depth=8), wires, dial(-190), dial(130),
         raised(rect(-500, 48, 880, 262, steel, 12), depth=4, shadow=8), lamps,
         raised(rect(392, 48, 104, 262, steel, 12), depth=4, shadow=8),
         raised(rect(370, -300, 130, 150, "#38424e", 12), depth=4, shadow=6), emoji("⚡", -440, -262, 90),
         *(raised(circle(x, y, 9, "#c0c8d0"), depth=2, shadow=2) for x in (-484, 364) for y in (64, 294)), vignette())
    signs = {"waiting": ("#c8ccd0", line("M-20 0h1M0 0h1M20 0h1", "#20242c", 10)),
             "right": ("#40d868", line("M-22 0L-6 16L24 -18", "#fff", 10)),
             "wrong": ("#f04030", line("M-18 -18L18 18M18 -18L-18 18", "#fff", 10))}
    for name, (color, sign) in signs.items():
        keep(f"{folder}{name}.png", centred(150, 150), "" if name == "waiting" else glow(0, 0, 74, color),
             raised(circle(0, 0, 44, radial("#ffffff", color, x=0.35, y=0.3, reach=0.9)), depth=3, shadow=3), sign)
    keep(folder + "ok.png", centred(110, 110), raised(circle(0, 0, 48, slant("#f0c040", "#b87818")), depth=5, shadow=4),
         digits("OK", 0, 13, 36, "#2c1c08"))
    keep(folder + "pressed.png", centred(130, 130), circle(0, 0, 62, "#fff4a080"),
         sunk(circle(0, 0, 48, slant("#fff0a0", "#f0b030")), depth=5), digits("OK", 0, 13, 36, "#2c1c08"))


def cyprus_dj():
    folder = "Ostrevel/CyprusDj/"
    colors = ("#e84878", "#f09030", "#e8d038", "#38b8c8", "#5878f0", "#a858e0")
    pads = []
    for row in range(5):  # dark, lit, right, wrong, not meant
        for column, color in enumerate(colors):
            paint = (slant("#3c4250", "#262a36"), radial("#ffffff", color, reach=0.8), slant("#88e898", "#28884c"),
                     slant("#f88878", "#a82820"), slant("#585c66", "#40444c"))[row]
            pads.append(at(column * 150 + 75, row * 150 + 75,
                           circle(0, 0, 74, radial((0.5, color + "a0"), (1, color + "00"))) if row == 1 else "",
                           raised(rect(-58, -58, 116, 116, paint, 16), depth=4, shadow=3),
                           rect(-50, -50, 100, 100, "none", 12, stroke=color if row in (0, 4) else "#ffffffc0", stroke_width=4,
                                opacity=0.4 if row == 4 else 1),
                           digits("ABCDEF"[column], 0, 19, 54, color if row == 0 else "#787c88" if row == 4 else "#181c28"),
                           verdict((0, 0, 2, 3, 0)[row], 42, -42)))
    keep(folder + "pads.png", (0, 0, 900, 750), *pads)
    grooves = "".join(circle(0, 0, r, "none", stroke="#ffffff18", stroke_width=2) for r in range(62, 150, 8))
    keep(folder + "record.png", centred(320, 320), raised(circle(0, 0, 154, "#14161c"), depth=4, shadow=4, turns=True), grooves,
         path("M0 0L-46 -146A153 153 0 0 1 10 -152Z", "#ffffff20"), path("M0 0L46 146A153 153 0 0 1 -10 152Z", "#ffffff20"),
         circle(0, 0, 54, slant("#f09030", "#c83878")), digits("DJ", 0, -14, 30, "#fff"), circle(0, 0, 7, "#e0e4e8"))
    lights = [("now", "#58b0ff", oval(-5, 10, 7, 6, "#fff") + line("M0 9V-14Q3 -6 11 -4", "#fff", 4)),
              ("done", "#50e078", line("M-13 0L-4 10L14 -11", "#fff", 7)),
              ("wrong", "#ff5040", line("M-10 -10L10 10M10 -10L-10 10", "#fff", 7))]
    for name, color, sign in lights:
        keep(f"{folder}{name}.png", centred(100, 100), glow(0, 0, 49, color), raised(circle(0, 0, 27, color), depth=3, shadow=2),
             sign)
    for name, paint in (("play", slant("#586070", "#343a46")), ("playing", slant("#a0f0b0", "#38a858"))):
        keep(f"{folder}{name}.png", centred(150, 150), "" if name == "play" else circle(0, 0, 74, "#60f08060"),
             raised(circle(0, 0, 60, paint), depth=5, shadow=4),
             path("M-18 -30L34 0L-18 30Z", "#e8f0f0" if name == "play" else "#103418"))
    keep(folder + "desk.jpg", BOARD, rect(*BOARD, down("#281848", "#102038")),
         *(path(f"M{x} -370L{x + lean - 90} 370H{x + lean + 90}Z", color, opacity=0.16)
           for x, lean, color in ((-420, 160, "#ff58a0"), (-140, -120, "#58c8ff"), (160, 140, "#ffe058"),
                                  (430, -180, "#b068ff"))),
         raised(rect(-532, -268, 1064, 624, slant("#4c5468", "#2c3242"), 26), depth=7, shadow=10),
         sunk(circle(-330, 40, 176, "#181a22"), depth=8), sunk(rect(-112, -236, 300, 150, "#10141c", 12), depth=6),
         sunk(rect(214, -236, 290, 84, "#181c26", 12), depth=5),
         *(sunk(circle(x, -194, 27, "#282c38"), depth=3) for x in (270, 359, 448)),
         sunk(rect(-70, -58, 574, 384, "#181c26", 18), depth=6),
         *(raised(circle(x, 292, 24, "#20242e"), line(f"M{x} 292v-20", "#f0f0f0", 4), depth=3, shadow=3) for x in (-470, -400)),
         vignette())
    keep(folder + "arm.png", centred(120, 300),
         raised(circle(20, -110, 26, "#b8c0cc"), line("M20 -110Q26 20 -30 110", "#d0d8e0", 10),
                rect(-44, 100, 24, 36, "#e8ecf0", 4), depth=3, shadow=6))
    for number, pitch in enumerate(DJ_PITCHES):
        sounds.sound(f"../../puzzles/{folder}note{number}", 0.4, (0, sounds.note(pitch, sounds.SOFT, DJ_NOTE / 6)))
    for level, keys in enumerate(DJ_MELODIES):
        # The board lights its keys in steps of a note's length divided by the melody's, and so they keep time.
        step = math.sqrt(DJ_NOTE / len(keys))
        length = step * len(keys)
        sounds.sound(f"../../puzzles/{folder}melody{level}", 0.4,
                     *((step * i,
                        sounds.note(DJ_PITCHES[int(key)], sounds.SOFT, DJ_NOTE / 6)[:int((length - step * i) * sounds.RATE)])
                       for i, key in enumerate(keys)))


def nesting_dolls():
    folder = "Dunmarra/NestingDolls/"
    red, gold, green = slant("#e04838", "#8c1818"), "#f8d068", "#388850"
    lower = "M-74 0Q-92 62 -64 118Q0 136 64 118Q92 62 74 0Q0 26 -74 0Z"
    upper = "M-74 2Q-66 -44 -50 -62Q-60 -124 0 -132Q60 -124 50 -62Q66 -44 74 2Q0 28 -74 2Z"
    flower = around(6, oval(0, -16, 9, 14, gold)) + circle(0, 0, 9, "#fff4d0")
    keep(folder + "inside.png", centred(200, 60), oval(0, 0, 74, 15, "#3c1408"), oval(0, 3, 66, 11, "#200a04"))
    keep(folder + "lower.png", centred(220, 280), raised(path(lower, red), depth=5, shadow=7),
         line("M-78 30Q0 56 78 30M-70 106Q0 124 70 106", gold, 5), at(0, 74, flower, scale=1.15),
         at(-48, 66, path("M0 0Q14 -16 26 -2Q12 12 0 0Z", green)), at(48, 66, path("M0 0Q-14 -16 -26 -2Q-12 12 0 0Z", green)))
    keep(folder + "upper.png", centred(220, 300), raised(path(upper, red), depth=5, shadow=0),
         line("M-72 -8Q0 18 72 -8", gold, 5), sunk(circle(0, -74, 40, "#fce0c0"), depth=2),
         path("M-40 -78Q-36 -116 0 -114Q36 -116 40 -78Q24 -100 0 -100Q-24 -100 -40 -78Z", "#5c3018"),
         *(circle(x, -74, 4.5, "#20242c") + circle(x * 1.6, -60, 7, "#f0908080") for x in (-14, 14)),
         line("M-9 -54q9 8 18 0", "#b83028", 4), path("M-50 -36Q0 -22 50 -36L62 -16Q0 4 -62 -16Z", gold),
         circle(0, -24, 8, green))
    keep(folder + "marble.png", centred(70, 70),
         raised(circle(0, 0, 27, radial("#f0fcff", "#58b8e8", "#1858a0", x=0.35, y=0.3, reach=0.9)), depth=3, shadow=3),
         line("M-14 8Q0 -14 16 4", "#ffffffa0", 5))
    stands = "".join(raised(oval(x, 46, 104, 30, slant("#c8a058", "#7c5424")), depth=4, shadow=8) + oval(x, 42, 84, 21, "#5c1c24")
                     for x, _ in grid(4, 1, 240, 0))
    curtains = "".join(raised(grained("0.09 0.004", 0.5,
                                      path(f"M{side * 545} -375H{side * 330}Q{side * 470} -240 {side * 478} 60H{side * 545}Z",
                                           "#64203c")),
                              depth=3, shadow=10)
                       for side in (-1, 1))
    keep(folder + "stage.jpg", BOARD, grained("0.03", 0.3, rect(*BOARD, down("#2c2440", "#3c2c48"))),
         "".join(at(x, y, path(star(4, 9, 3), "#f8e0a060")) for x, y in grid(13, 6, 80, 62) for x, y in [(x + y % 60, y - 200)]),
         curtains, raised(grained("0.004 0.06", 0.45, rect(-545, 20, 1090, 150, down("#8c5c34", "#6c4020"))), depth=4, shadow=0),
         stands, raised(grained("0.004 0.06", 0.45, rect(-545, 176, 1090, 200, down("#7c4c28", "#54301a"))), depth=5, shadow=0),
         sunk(rect(-420, 214, 420, 118, "#3c2010", 55), depth=6),
         *(sunk(circle(x, 273, 40, "#241208"), depth=6) for x in (-345, -210, -75)),
         raised(rect(176, 206, 236, 136, "#c8a058", 10), depth=4, shadow=4),
         sunk(rect(190, 220, 208, 108, "#1c0e08", 5), depth=7), vignette())
    keep(folder + "door.png", centred(216, 116),
         raised(grained("0.004 0.06", 0.45, rect(-104, -54, 208, 108, "#98683c", 5)), depth=4, shadow=5),
         rect(-90, -40, 180, 80, "none", 4, stroke="#f0cc70", stroke_width=3), circle(80, 0, 9, "#f0cc70"), pivot=[0.02, 0.5])


def musical_figurines():
    folder = "Tavrenne/MusicalFigurines/"

    def drummer(coat, trim, skin, drum, hat, face):
        return (raised(path("M-26 -52V-92Q0 -104 26 -92V-52Z", hat), rect(-32, -58, 64, 9, trim, 3), circle(0, -34, 25, skin),
                       path("M-34 -10Q0 -22 34 -10L40 62H-40Z", coat), rect(-30, 58, 22, 28, hat, 5), rect(8, 58, 22, 28, hat, 5),
                       depth=3, shadow=4) +
                face + line("M-24 -8L20 30M24 -8L-20 30", trim, 5) +
                raised(path("M-38 22V54Q0 70 38 54V22Z", drum), oval(0, 22, 38, 11, "#f8f0dc"), depth=3, shadow=0) +
                line("M-36 30L-20 58L0 34L20 58L36 30", trim, 3))
    arms = "".join(line(f"M{side * 30} 2Q{side * 50} 14 {side * 40} 24", "#f8dc90", 12) + circle(side * 38, 24, 8, "#f8dc90")
                   for side in (-1, 1))
    eyes = circle(-9, -36, 3.5, "#20242c") + circle(9, -36, 3.5, "#20242c") + line("M-7 -24q7 5 14 0", "#a83828", 3)
    happy = line("M-14 -36q5 -6 10 0M4 -36q5 -6 10 0M-9 -26q9 10 18 0", "#6c3c08", 3)
    for number, (coat, hat) in enumerate((("#3868b8", "#20304c"), ("#b83848", "#4c1820"))):
        keep(f"{folder}drummer{number}.png", centred(130, 216), drummer(coat, "#f8d880", "#fcd8b0", "#a86838", hat, eyes))
    keep(folder + "golden.png", centred(150, 216), glow(0, -10, 74, "#ffe070"),
         drummer("#e8b840", "#fff4c0", "#f8dc90", "#c88c28", "#b07818", happy), arms,
         path(star(5, 13, 6), "#fffbe0", transform="translate(0 -78)"))
    for name, (x, y) in {"up": (46, -36), "middle": (30, -2), "down": (14, 20)}.items():
        arms = "".join(
            line(f"M{side * 30} 2Q{side * 52} {8 if name == 'up' else 20} {side * 44} {y / 2 + 6}", "#f0e8d8", 12) +
            circle(side * 44, y / 2 + 4, 8, "#fcd8b0") +
            line(f"M{side * 46} {y / 2 + 6}L{side * x * (1.0 if name == 'up' else 0.7)} {y - (26 if name == 'up' else 0)}",
                 "#7c4820", 5) + circle(side * x * (1.0 if name == "up" else 0.7), y - (26 if name == "up" else 0), 5, "#f8f0dc")
            for side in (-1, 1))
        keep(f"{folder}hands-{name}.png", centred(150, 216), arms)
    one = oval(-5, 22, 14, 10, "#28303c") + line("M7 20V-30", "#28303c", 6)
    two = ("".join(oval(x, 22, 12, 9, "#28303c") + line(f"M{x + 10} 20V-26", "#28303c", 6) for x in (-22, 14)) +
           line("M-12 -26H24", "#28303c", 9))
    signs = [one, one + line("M7 -30Q12 -14 24 -4", "#28303c", 6),
             oval(0, 0, 21, 14, "none", stroke="#28303c", stroke_width=10), two + line("M-12 -10H24", "#28303c", 7)]
    for number, (sign, color) in enumerate(zip(signs, ("#48b8f0", "#f08838", "#a868f0", "#58c868"))):
        keep(f"{folder}note{number + 1}.png", centred(110, 110), raised(circle(0, 0, 48, "#fffbe8"), depth=3, shadow=4),
             circle(0, 0, 43, "none", stroke=color, stroke_width=5), sign)

    def chest(*lid):
        return (shadow(-130, -20, 260, 116) +
                raised(grained("0.004 0.06", 0.4, rect(-130, -24, 260, 116, "#7c4424", 8)), depth=5, shadow=6) +
                "".join(rect(x, -24, 16, 116, "#e0b050") for x in (-112, 96)) + "".join(lid))
    keep(folder + "closed.png", centred(300, 240),
         chest(raised(path("M-136 -22Q-136 -92 -90 -92H90Q136 -92 136 -22Z", slant("#98582c", "#5c3018")), depth=5, shadow=3),
               rect(-112, -88, 16, 66, "#e0b050"), rect(96, -88, 16, 66, "#e0b050"),
               raised(rect(-22, -44, 44, 48, "#f0cc70", 6), depth=3, shadow=3), circle(0, -26, 7, "#2c1808"),
               rect(-3, -24, 6, 16, "#2c1808")))
    keep(folder + "open.png", centred(300, 300),
         at(0, 20, raised(path("M-132 -22Q-150 -124 -96 -128H96Q150 -124 132 -22Z", "#3c1c0c"), depth=5, shadow=0),
            glow(0, -50, 128, "#fff0a0"), emoji("💎", 0, -58, 86), chest()))
    keep(folder + "cabinet.jpg", BOARD, planks("#6c4c34", "#503624"),
         raised(rect(-505, -358, 1010, 716, slant("#8c5c34", "#5c3618"), 16), depth=7),
         sunk(rect(-475, -328, 950, 656, down("#3c5450", "#24383c"), 8), depth=9),
         "".join(at(x, y, path(star(8, 10, 5), "#ffffff10")) for x, y in grid(15, 10, 62, 64)),
         *(sunk(rect(x - 9, -318, 18, 636, "#141c20", 9), depth=4) for x, _ in grid(4, 1, 250, 0)),
         raised(rect(-165, 66, 330, 20, "#98683c", 4), depth=3, shadow=8), vignette())
    drums = ((-9, sounds.SOFT, 0.09, (0,)), (-2, sounds.WOOD, 0.06, (0, 0.11)), (10, sounds.BELL, 0.07, (0,)),
             (19, sounds.WOOD, 0.025, (0, 0.08, 0.16)))
    for number, (pitch, overtones, decay, strokes) in enumerate(drums):
        sounds.sound(f"../../puzzles/{folder}drum{number + 1}", 0.6,
                     *((start, part)
                       for start in strokes
                       for part in (sounds.note(pitch, overtones, decay), [x * 0.4 for x in sounds.slide(0.05)])))


def make():
    for board in (philadelphia_garbage, denver_traits, vadodara_paintings, durgapur_tiles, holy_fountain,
                  throat_stones, phoenix_key_lock, ulhasnagar_key_bunches, spirit_board,
                  liechtenstein_switch_box, cyprus_dj, nesting_dolls, musical_figurines):
        board()
