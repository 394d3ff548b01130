"""The boards on which tiles are turned until something flows. Places and sizes are those of their board files."""
from draw import *
from scenery import dome, ridge, stars
from scraps import *

STEEL, BRASS, COPPER = across("#8c98a4", "#f0f4f8", "#78848f"), slant("#f8dc88", "#b88430"), slant("#f0a070", "#a04a20")


def screws(width, height, radius=9):
    return "".join(raised(circle(x, y, radius, STEEL), depth=2, shadow=2) +
                   at(x, y, line(f"M-{radius * 0.6} 0H{radius * 0.6}", "#30383f", 3), turn=x + y)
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
        return (sunk(line(way, "#5c4a38", 26, "butt"), circle(0, 0, 13, "#5c4a38"), depth=2) + line(way, "#a84c1c", 16, "butt") +
                line(way, "#ffb888", 5, "butt"))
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

    joined = [(0, 1), (0, 5), (1, 2), (3, 8), (4, 9), (5, 6), (5, 10), (7, 8), (7, 12), (8, 9), (10, 11), (10, 15), (11, 16),
              (12, 13), (12, 17), (13, 14), (13, 18), (16, 17), (16, 21), (18, 19), (19, 24), (20, 21), (22, 23), (23, 24)]
    cells = [(30 + 60 * (spot % 5), 30 + 60 * (spot // 5)) for spot in range(25)]
    ways = "".join(line(f"M{cells[a][0]} {cells[a][1]}L{cells[b][0]} {cells[b][1]}", "#f0a060", 11) for a, b in joined)
    keep(folder + "solution.png", (-40, -2, 380, 304), *(rect(x - 28, y - 28, 56, 56, "#ffffff18", 7) for x, y in cells), ways,
         *(circle(*cells[spot], 17, "#ffd040", stroke="#fff8d0", stroke_width=3) for spot in (2, 3, 4, 6, 14, 15, 20, 22)),
         circle(*cells[7], 20, "#c83020", stroke="#2c3440", stroke_width=5),
         at(*cells[7], path("M8-28L-16 6H-2L-8 28L16-6H2Z", "#ffe860"), scale=0.5))
    random.seed(1)
    sea = [rect(-540, -370, 1080, 740, down("#181038", "#5a2860", "#d86858", "#ffb468", "#40284c", "#181028")),
           stars(60, -540, -370, 1080, 220),
           ridge(-540, 540, 60, 40, "#5c3054"), *[dome(x, 92, 22, "#4a2448") for x in range(-520, 540, 90)],
           *[oval(x * 37 % 1080 - 540, 110 + x * 53 % 250, 30 + x % 40, 2, "#ffc07060") for x in range(70)]]
    tower = [glow(0, -262, 150, "#ffe890", 0.8),
             raised(path("M-40-205H40L62 300H-62Z", across("#e8e0d8", "#ffffff", "#a89890")),
                    *[path(f"M{-43 - 5 * i} {-130 + 120 * i}H{43 + 5 * i}L{46 + 5 * i} {-75 + 120 * i}H{-46 - 5 * i}Z",
                           across("#b02820", "#e85040", "#801810"))
                      for i in range(4)],
                    depth=3),
             raised(rect(-54, -216, 108, 16, "#303848", 4), depth=2), rect(-28, -290, 56, 76, "#fff4b0"),
             line("M-28-290V-216M0-290V-216M28-290V-216", "#303848", 5),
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
    keep(folder + "channel.png", (-12, -14, 64, 28), line("M0 0H46", "#140c24", 19), line("M0 0H46", "#d8a848", 12),
         line("M0 0H46", "#fff4c8", 4))
    keep(folder + "groove.png", centred(160, 30), sunk(rect(-80, -9, 160, 18, "#20120a"), depth=3))
    keep(folder + "light.png", centred(160, 44),
         *(rect(-80, -height / 2, 160, height, color)
           for height, color in ((40, "#a040ff28"), (28, "#b860ff50"), (16, "#d898ff"), (7, "#ffffff"))))
    def candle(x, y, size):
        return glow(x, y, 190 * size, "#ffb040", 0.8) + emoji("🕯️", x, y, 130 * size)
    runes = "".join(at(x, y, line(rune, "#e0b868", 5)) for (x, y), rune in zip(
        ((-404, 0), (404, 0), (-340, -190), (340, -190), (-340, 190), (340, 190)),
        ("M-12 16V-16L12 0L-12 8", "M0 16V-16M-12-6L0-16L12-6", "M-12 16V-16L12 16V-16", "M-12-16L12 16M12-16L-12 16",
         "M-10 16V-16H10V16M-10 0H10", "M0 16V-4L-12-16M0-4L12-16")))
    stones = [((column - (count - 1) / 2) * 68, (row - 2) * 59)
              for row, count in enumerate((3, 4, 5, 4, 3)) for column in range(count)]
    stones.append(stones.pop(9))  # the source has the last number
    joined = [(0, 1), (0, 3), (1, 2), (2, 5), (3, 7), (4, 8), (5, 9), (6, 9), (6, 10), (7, 11), (8, 18), (11, 12), (11, 15),
              (12, 18), (13, 17), (13, 18), (14, 17), (15, 16)]
    keep(folder + "solution.png", (-190, -152, 380, 304),
         *(line(f"M{stones[a][0]} {stones[a][1]}L{stones[b][0]} {stones[b][1]}", "#d898ff", 9) for a, b in joined),
         *(at(x, y, rounded_hexagon(14, "#7c40b8")) for x, y in stones[:-1]), rounded_hexagon(24, "#f0d8ff"))
    keep(folder + "table.jpg", BOARD, planks("#4c2c1c", "#34190e"), shadow(-450, -360, 900, 720, 350),
         raised(grained("0.006 0.05", 0.4, oval(0, 0, 452, 366, radial("#7c4c2c", "#54301a"))), depth=6),
         *(oval(0, 0, 440 - gap, 354 - gap, "none", stroke="#c89848", stroke_width=width) for gap, width in ((0, 4), (12, 2))),
         runes, emoji("📖", -460, 285, 140, -15), emoji("🔮", 478, 170, 84),
         emoji("🌿", -490, -130, 80, 30), vignette(), candle(-468, -280, 0.9), candle(478, -270, 1.1), candle(480, 300, 0.8))


def plan(address, columns, rows, corners, color):
    """For a hint: the way through a grid. Its ends lie one cell outside."""
    places = [(25 + 50 * x, 25 + 50 * y) for x, y in corners]
    cells = "".join(rect(3 + 50 * x, 3 + 50 * y, 44, 44, "#ffffff18", 6) for x in range(columns) for y in range(rows))
    keep(address, (-30, -30, 50 * columns + 60, 50 * rows + 60), cells,
         line("M" + "L".join(f"{x} {y}" for x, y in places), "#000000", 22),
         line("M" + "L".join(f"{x} {y}" for x, y in places), color, 14))


def rajpur_chemical_pipes():
    """Glass pipes on a steel rack, between two flasks."""
    folder = "Beltrava/RajpurChemicalPipes/"
    glass = (40, "#d8f0ff"), (34, "#38505c"), (22, "#4c6874")
    acid = (40, "#eaffd0"), (34, "#3c9c20"), (24, "#78e040"), (10, "#d0ff90")
    def pipe(name, way, *ends, over=""):
        caps = "".join(at(0, 0, raised(rect(43, -25, 13, 50, BRASS, 3), depth=2, shadow=0, turns=True), turn=-90 * end)
                       for end in ends)
        for look, layers in (("", glass), ("-full", acid)):
            drops = "".join(circle(x, y, r, "#f4ffd8a0") for x, y, r in ((-26, 3, 4), (-8, -5, 3), (17, 5, 5), (30, -4, 3)))
            keep(f"{folder}{name}{look}.png", centred(112, 112), blurred(4, line(way, "#00000070", 44, "butt")),
                 *(line(way, color, width, "butt") for width, color in layers),
                 over if look == "" or name != "line" else over + drops, caps)
    pipe("line", "M-56 0H56", 0, 2, over=line("M-44-12H-14M14-12H44", "#ffffffb0", 4))
    pipe("bend", "M0-56V-28Q0 0 28 0H56", 0, 1, over=line("M-11-44V-28Q-9 10 28 11", "#ffffff70", 4))
    pipe("cross", "M-56 0H56M0-56V56", 0, 1, 2, 3, over=line("M-44-12H-14M14-12H44", "#ffffff90", 4))
    plan(folder + "way.png", 7, 5,
         [(-1, 0), (0, 0), (0, 1), (2, 1), (2, 3), (3, 3), (3, 2), (1, 2), (1, 4), (6, 4), (6, 2), (7, 2)], "#78e040")
    tiles = "".join(rect(x, y, 86, 70, "#8cb0b8", 3, stroke="#5c8088", stroke_width=3)
                    for x in range(-542, 540, 90) for y in range(-370, 330, 74))
    def flask(x, y, color, size=1):
        body = "M-18-74V-26L-54 46Q-62 66-40 66H40Q62 66 54 46L18-26V-74Z"
        return at(x, y, raised(path(body, "#d8f4ff90"), depth=3, shadow=4),
                  path("M-32 2L-50 46Q-56 60-40 60H40Q56 60 50 46L32 2Z", color), oval(0, 2, 32, 6, "#ffffff70"),
                  line(body, "#f0fcff", 4), raised(rect(-24, -84, 48, 14, "#e0f4ff", 6), depth=2, shadow=1), scale=size)
    rack = [shadow(-412, -302, 824, 600, 16), raised(rect(-412, -302, 824, 600, slant("#a8b4bc", "#60707c"), 16), depth=5),
            screws(790, 566, 7), sunk(rect(-396, -284, 792, 564, "#1c2c34", 8), depth=6),
            *(line(f"M{x} -280V280", "#ffffff12", 2) for x in range(-280, 300, 112)),
            *(line(f"M-392 {y}H392", "#ffffff12", 2) for y in range(-168, 200, 112))]
    def lead(way, layers):
        return "".join(line(way, color, width, "butt") for width, color in layers)
    keep(folder + "laboratory.jpg", BOARD, tiles,
         grained("0.004 0.09", 0.4, rect(-540, 318, 1080, 52, down("#8c5c34", "#54341c"))),
         lead("M-470-150V-200Q-470-224-446-224H-390", acid), lead("M390 0H446Q472 0 472 26V190", glass), *rack,
         flask(-470, -90, "#78e040"),
         raised(rect(-506, -18, 72, 12, STEEL, 4), rect(-476, -10, 12, 326, STEEL), rect(-516, 306, 92, 14, STEEL, 4), depth=2),
         flask(472, 256, "#78e04030", 0.92), emoji("🧪", 476, -140, 90), emoji("🥽", 478, -270, 84), vignette())
    keep(folder + "arrival.png", (412, -24, 122, 356), lead("M412 0H446Q472 0 472 26V190", acid),
         flask(472, 256, "#78e040", 0.92))


def srinagar_pipes():
    """Stone channels of a garden, seen from above, with their water apart."""
    folder = "Beltrava/SrinagarPipes/"
    slab = raised(grained("0.05", 0.25, path(box(107, 107, 8), slant("#e8b890", "#b87850"))), depth=3, shadow=2, turns=True)
    ways = {"line": "M-55 0H55", "bend": "M0-55V-26Q0 0 26 0H55", "cross": "M-55 0H55M0-55V55"}
    for name, way in ways.items():
        keep(f"{folder}{name}.png", centred(110, 110), slab, line(way, "#f4e4cc", 46, "butt"),
             sunk(line(way, "#54382c", 34, "butt"), depth=3))
    def water(name, way, *glints):
        keep(f"{folder}{name}.png", centred(110, 110), line(way, "#1868a8", 34, "butt"), line(way, "#38a8e0", 26, "butt"),
             *(line(glint, "#d0f4ff", 4) for glint in glints))
    water("water-line", ways["line"], "M-44-4q8-6 16 0t16 0M4 6q8-6 16 0t16 0")
    water("water-bend", ways["bend"], "M-5-44q10 8 3 18M20 6q8-6 16 0")
    water("water-up", "M0-55V55", "M-4-44q-6 8 0 16t0 16M6 4q-6 8 0 16t0 16")
    def tree(x, y, size, color="#2c7038"):
        return at(x, y, blurred(5, circle(8, 12, 40, "#00000060")), raised(path(star(11, 42, 34), color), depth=4, shadow=0),
                  *(circle(*polar(22, 72 * i), 6, "#f0a0b8") for i in range(5)), scale=size)
    def pool(x, y, *more):
        return at(x, y, raised(path(star(8, 92), "#f0d8b8"), depth=5), sunk(path(star(8, 74), "#2080c0"), depth=5), *more)
    lawn = [grained("0.06", 0.3, rect(*BOARD, "#5c9848")), *(rect(x, -370, 45, 740, "#ffffff0c") for x in range(-540, 540, 90))]
    def canal(way, *layers):
        return line(way, "#f4e4cc", 46, "butt") + "".join(line(way, color, width, "butt") for color, width in layers)
    spring = [circle(0, 0, r, "none", stroke="#b0e4ff", stroke_width=3, opacity=1.1 - r / 60) for r in (14, 30, 48)]
    trees = [tree(x, y, size)
             for x, y, size in ((-480, -300, 1.1), (-400, -325, 0.7), (-470, 80, 0.9), (-410, 175, 1.1), (-490, 290, 1.3),
                                (480, -310, 1.2), (410, -230, 0.9), (490, -140, 1), (410, -40, 0.8), (400, 318, 0.8))]
    keep(folder + "garden.jpg", BOARD, *lawn, *trees, shadow(-346, -346, 692, 692, 12),
         raised(grained("0.05", 0.25, rect(-346, -346, 692, 692, slant("#d8a078", "#a06040"), 12)), depth=5),
         sunk(rect(-331, -331, 662, 662, "#6c4430", 6), depth=3), canal("M-440-165H-331", ("#1868a8", 34), ("#38a8e0", 26)),
         canal("M331 165H440", ("#54382c", 34)), pool(-448, -165, *spring),
         pool(446, 165, raised(circle(0, 0, 34, "#f0d8b8"), depth=3), circle(0, 0, 24, "#2080c0"),
              raised(circle(0, 0, 9, "#f0d8b8"), depth=2)),
         emoji("🦚", 455, 300, 90), vignette())
    jets = [line("M{:.0f} {:.0f}L{:.0f} {:.0f}".format(*polar(12, 45 * i), *polar(44, 45 * i)), "#e0f8ffd0", 6) for i in range(8)]
    drops = [circle(*polar(reach, 45 * i + turn), size, "#f0fcff")
             for i in range(8) for reach, turn, size in ((56, 0, 5), (62, 14, 3))]
    keep(folder + "arrival.png", (331, 75, 210, 180), line("M331 165H362", "#1868a8", 34, "butt"),
         line("M331 165H362", "#38a8e0", 26, "butt"), at(446, 165, *jets, *drops, circle(0, 0, 10, "#ffffff")))
    plan(folder + "way.png", 6, 6,
         [(-1, 1), (0, 1), (0, 2), (1, 2), (1, 3), (2, 3), (2, 1), (1, 1), (1, 0), (4, 0), (4, 1), (5, 1), (5, 4), (6, 4)],
         "#48b8f0")


def traces(chance, columns, rows):
    """Copper lines on a lattice, of which no two meet: each a list of points."""
    free, lines = {(x, y) for x in range(columns) for y in range(rows)}, []
    while free:
        x, y = chance.choice(sorted(free))
        way, (dx, dy) = [(x, y)], chance.choice(((1, 0), (0, 1), (-1, 0), (0, -1)))
        free.remove((x, y))
        while len(way) < 16:
            ahead = [(dx, dy)] * 3 + [(dy, dx), (-dy, -dx)]
            ahead = [step for step in ahead if (way[-1][0] + step[0], way[-1][1] + step[1]) in free]
            if not ahead:
                break
            dx, dy = chance.choice(ahead)
            way.append((way[-1][0] + dx, way[-1][1] + dy))
            free.remove(way[-1])
        lines.append(way)
    return lines


def durgapur_gate_circuit():
    """The control board of an iron gate: five by four tiles, whose lines join in one way only."""
    folder, side, pitch = "Beltrava/DurgapurGateCircuit/", 130, 26
    def place(point):
        return -325 + pitch * (point[0] + 0.5), -260 + pitch * (point[1] + 0.5)
    lines = [[place(point) for point in way] for way in traces(random.Random(4), 25, 20)]
    copper = "".join(line("M" + "L".join(f"{x} {y}" for x, y in way), color, width) for way in lines if len(way) > 1
                     for color, width in (("#06301f", 13), ("#e0b048", 8), ("#fff0b0", 2)))
    pads = "".join(circle(x, y, 8, "#e0b048") + circle(x, y, 3.5, "#06301f") for way in lines for x, y in (way[0], way[-1]))
    tiles = "".join(raised(grained("0.4", 0.12, rect(x - 64, y - 64, 128, 128, "#14804f", 8)), depth=3, shadow=0) for x,
                    y in grid(5, 4, side, side))
    def chip(x, y, wide, high, name, color="#1c2026"):
        pins = "".join(rect(px - 4, -high / 2 - 7, 8, high + 14, "#d0d8e0")
                       for px in range(int(-wide / 2) + 12, int(wide / 2), 20))
        return at(x, y, raised(pins, depth=1, shadow=3),
                  raised(rect(-wide / 2, -high / 2, wide, high, color, 5), depth=3, shadow=2),
                  circle(-wide / 2 + 11, 0, 4, "#606870"), digits(name, 4, 8, 22, "#e8eef4"))
    def lamp(x, y, color):
        return at(x, y, raised(circle(0, 0, 19, color), depth=3, shadow=3), oval(-5, -7, 7, 4, "#ffffffa0"))
    parts = [chip(-195, -195, 150, 58, "GATE 7"), chip(130, -65, 58, 62, "M1"), chip(195, 195, 140, 58, "RELAY"),
             chip(-130, 65, 58, 62, "M2"),
             lamp(195, -195, "#e83828"), lamp(260, -195, "#f0c030"), lamp(-260, 195, "#38c060"), lamp(0, 0, "#4890f0"),
             raised(circle(-130, 195, 30, STEEL), depth=3), raised(circle(65, 130, 24, "#2050a0"), depth=3),
             raised(circle(260, 0, 30, STEEL), depth=3)]
    circuit = [rect(-325, -260, 650, 520, "#0a3824"), tiles, copper, pads, *parts,
               line(
                   "M-195-260V260M-65-260V260M65-260V260M195-260V260M-325-130H325M-325 0H325M-325 130H325M-325-260H325V260H-325Z",
                   "#020c08", 5)]
    keep(folder + "circuit.jpg", (-325, -260, 650, 520), *circuit)
    iron = down("#6c7480", "#2c323c")
    bars = [raised(rect(x - 9, -330, 18, 700, iron, 4), path(f"M{x - 20} -322Q{x} -345 {x} -368Q{x} -345 {x + 20} -322Z", iron),
                   depth=3)
            for x in range(-500, 520, 77)]
    rails = [raised(rect(-540, y, 1080, 22, iron, 3), depth=3) for y in (-300, 290)]
    keep(folder + "gate.jpg", BOARD, rect(*BOARD, down("#38204c", "#a04c60", "#e89858", "#3c2434")),
         *(dome(x, 250, 36, "#4c2844") for x in range(-480, 540, 160)), *bars, *rails, shadow(-372, -307, 744, 614, 20),
         raised(rect(-372, -307, 744, 614, slant("#c8a050", "#74501c"), 20), depth=7), screws(704, 574),
         sunk(rect(-333, -268, 666, 536, "#0a1c14", 8), depth=6), emoji("⚡", -456, 0, 76), emoji("🔒", 456, 0, 80), vignette())


def townsville_pipes():
    """Bamboo on a rock face, between a waterfall and a pool. Unturned, a straight one stands upright and a bend opens to the
    right and the top."""
    folder = "Korvanth/TownsvillePipes/"
    hollow, water = "#4c4418", "#2c98d0"
    plate = raised(grained("0.02 0.12", 0.35, path(box(116, 116, 14), slant("#6c5840", "#4c3c2c"))), depth=3, shadow=2,
                   turns=True)
    def knots(*ends):
        return "".join(at(0, 0, raised(rect(-26, -60, 52, 11, "#b8b858", 4), depth=2, shadow=1, turns=True), turn=turn)
                       for turn in ends)
    wheel = (around(8, raised(path("M-4 0V-30H10L4 0Z", "#b07838"), depth=1, shadow=1)) +
             raised(circle(0, 0, 10, "#e0b070"), depth=2, shadow=1))
    for number, way, ends, over in ((0, "M0-60V60", (0, 180), wheel), (1, "M0-60V-26Q0 0 26 0H60", (0, 90), ""),
                                    (2, "M0-60V60", (0, 180), "")):
        keep(f"{folder}dry{number}.png", centred(120, 120), plate,
             raised(line(way, "#b0b454", 46, "butt"), depth=4, shadow=3, turns=True),
             sunk(line(way, hollow, 27, "butt"), depth=3), knots(*ends), over)
        ripples = {1: "M-5-46q8 8 0 18M22 4q7-7 14 0t14 0"}.get(number, "M-5-46q-7 8 0 16t0 16M5-2q7 8 0 16t0 16")
        keep(f"{folder}wet{number}.png", centred(120, 120), plate,
             raised(line(way, "#b0b454", 46, "butt"), depth=4, shadow=3, turns=True), line(way, "#1868a0", 29, "butt"),
             line(way, water, 23, "butt"), line(ripples, "#d8f6ff", 4), knots(*ends), over)
    def fall(x, top, bottom, width):
        return (blurred(1,
                        rect(x - width / 2, top, width, bottom - top,
                             across("#2888c0", "#a0e0ff", "#58b8e8", "#c0f0ff", "#2888c0"))) +
                "".join(line(f"M{x + step} {top}V{bottom}", "#ffffff90", 2)
                        for step in range(int(-width / 2) + 4, int(width / 2), 7)))
    keep(folder + "inflow.png", centred(70, 70), fall(0, -35, 35, 30), *(circle(x, 30, 7, "#ffffffb0") for x in (-16, -6, 6, 16)))
    keep(folder + "outflow.png", centred(110, 70), fall(0, -35, 20, 30),
         *(oval(0, 22, r, r / 4, "none", stroke="#e0f8ff", stroke_width=3) for r in (20, 36, 50)))
    chance = random.Random(2)
    def fern(x, y, size, turn):
        return at(x, y, *(at(0, 0, path("M0 0Q16-50 0-104Q-16-50 0 0Z", ("#2c7838", "#3c9048", "#1f5c2c")[i % 3]),
                             turn=turn + 26 * (i - 3))
                          for i in range(7)),
                  scale=size)
    rocks = ""
    for x, y in grid(11, 8, 108, 100):
        rock = path(star(9, chance.randint(60, 90), chance.randint(52, 66)), chance.choice(("#5c6c60", "#4c5c54", "#6c7868")))
        place = f'<g transform="translate({x + chance.randint(-20, 20)} {y + chance.randint(-14, 14)})" '
        rocks += raised(grained("0.03", 0.4, rock), depth=5, shadow=3).replace("<g ", place, 1)
    keep(folder + "rock.jpg", BOARD, rect(*BOARD, "#28382c"), rocks, fall(-462, -370, 300, 84),
         rect(-540, 318, 1080, 52, down("#3098c8", "#104868")),
         *(oval(chance.randint(-520, 520), chance.randint(326, 364), 40, 2, "#c0f0ff80") for _ in range(30)),
         shadow(-372, -312, 744, 624, 16), raised(grained("0.006 0.06", 0.4, rect(-372, -312, 744, 624, "#7c5c38", 16)), depth=6),
         sunk(rect(-361, -301, 722, 602, "#2c2418", 8), depth=5),
         raised(line("M-440-341H-180V-304", "#b0b454", 44, "butt"), depth=3, shadow=4),
         line("M-450-341H-180", "#1868a0", 28, "butt"), line("M-450-341H-186", water, 22, "butt"),
         line("M-420-344q9-6 18 0t18 0M-330-338q9-6 18 0t18 0M-250-344q9-6 18 0t18 0", "#d8f6ff", 4),
         raised(rect(158, 300, 44, 34, "#b0b454", 4), depth=3, shadow=4), sunk(rect(167, 300, 26, 34, hollow), depth=2),
         *(fern(x, y, size, turn)
           for x, y, size, turn in ((-390, 330, 1.2, 10), (-530, 340, 1.1, 30), (440, 330, 1.3, 0), (530, 300, 1, -40),
                                    (530, -370, 1.2, 200), (400, -370, 0.8, 170))),
         emoji("🦜", 455, -150, 110), emoji("🐸", 470, 200, 70), vignette())
    plan(folder + "way.png", 6, 5,
         [(1, -1), (1, 0), (4, 0), (4, 2), (2, 2), (2, 1), (0, 1), (0, 2), (1, 2), (1, 3), (3, 3), (3, 4), (4, 4), (4, 5)],
         "#48b8f0")


def gateway():
    """Two wings of a gate, each with a window, in a wall that holds the sources. Its arrows point left."""
    folder = "Dunmarra/Gateway/"
    arrow = "M-31 0L-4-26V-11H28V11H-4V26Z"
    def disc(name, rim, face, sign, *under, edge="#00000080"):
        keep(f"{folder}{name}.png", centred(124, 124), *under, raised(circle(0, 0, 46, rim), depth=4, shadow=4, turns=True),
             sunk(circle(0, 0, 38, face), depth=3),
             path(arrow, sign, stroke=edge, stroke_width=3, stroke_linejoin="round"))
    disc("off", slant("#9098a0", "#4c545c"), "#343c44", "#a8b4bc")
    disc("on", slant("#fff0b0", "#d89c30"), radial("#fffbe0", "#e8b040"), "#4c2c00", glow(0, 0, 62, "#ffe080"), edge="#ffffff")
    disc("missed", slant("#ffb0a0", "#b83020"), "#6c1410", "#ffd0c0", glow(0, 0, 62, "#ff4020"))
    colors = "#ff4838", "#40d868", "#48a0ff", "#ffc828"
    for number, color in enumerate(colors):
        keep(f"{folder}beam{number}.png", centred(40, 30),
             *(rect(-20, -height / 2, 40, height, paint)
               for height, paint in ((30, color + "30"), (20, color + "60"), (11, color), (4, "#ffffff"))))
        facets = (path("M0-26L26 0L0 26L-26 0Z", color) + path("M0-26L26 0H-26Z", "#ffffff60") +
                  path("M0-26L9 0L0 26L-9 0Z", "#ffffff40"))
        keep(f"{folder}gem{number}.png", centred(90, 90), glow(0, 0, 45, color), raised(facets, depth=2, shadow=0),
             path(star(4, 20, 3), "#ffffff"))
    dull = (path("M0-26L26 0L0 26L-26 0Z", "#4c545c") + path("M0-26L26 0H-26Z", "#ffffff30") +
            path("M0-26L9 0L0 26L-9 0Z", "#ffffff18"))
    keep(folder + "gem.png", centred(90, 90), raised(dull, depth=2, shadow=2))
    # For the hint: from each source over the arrows to the middle, in steps of the grid
    ways = [[(-5, 1), (-3, 1), (-3, -2), (1, -2), (1, 1), (0, 1), (0, 0)],
            [(5, -1), (-3, -1), (-3, 2), (-2, 2), (2, 2), (3, 2), (3, -2), (0, -2), (0, 0)],
            [(-2, 3), (-2, 2), (-1, 2), (0, 2), (2, 2), (2, -1), (3, -1), (3, -2), (-2, -2), (-2, 0), (0, 0)],
            [(2, -3), (2, -2), (4, -2), (4, 1), (1, 1), (1, -2), (-3, -2), (-3, -1), (-3, 1), (-3, 2), (-2, 2), (0, 2), (0, 0)]]
    for number, way in enumerate(ways):
        places = [(30 * right, -30 * up) for right, up in way]
        drawn = "M" + "L".join(f"{x} {y}" for x, y in places)
        keep(f"{folder}way{number}.png", centred(320, 200), rect(-148, -84, 296, 168, "#ffffff18", 8), line(drawn, "#000000", 12),
             line(drawn, colors[number], 7),
             *(circle(x, y, 10, "#fff0c0") for x, y in places[1:-1]),
             path("M0-15L15 0L0 15L-15 0Z", colors[number], stroke="#000000", stroke_width=2))
    chance = random.Random(5)
    stones = "".join(raised(grained("0.03", 0.35,
                                    rect(x + 2, y + 2, 116, 70, chance.choice(("#68707c", "#5c6470", "#747c84")), 7)),
                            depth=3, shadow=0)
                     for row, y in enumerate(range(-372, 370, 74)) for x in range(-600 + row % 2 * 60, 540, 120))
    wings = "".join(raised(grained("0.09 0.004", 0.45,
                                   *(rect(x + i * 60, -284, 59, 568, down("#5c3c24", "#3c2414")) for i in range(8))),
                           depth=4)
                    for x in (-481, 1))
    iron = slant("#6c7480", "#2c3038")
    bands = "".join(raised(rect(x, y - 13, 470, 26, iron, 6), *(circle(x + 30 + i * 82, y, 7, "#8c94a0") for i in range(6)),
                           depth=3)
                    for x in (-478, 8) for y in (-275, 275))
    seal = raised(circle(0, 0, 62, BRASS), depth=5) + sunk(circle(0, 0, 52, "#241c14"), depth=5)
    sockets = "".join(raised(circle(x, y, 42, BRASS), depth=4) + sunk(circle(x, y, 34, "#1c1814"), depth=4) for x,
                      y in ((-496, -110), (496, 110), (-220, -322), (220, 322)))
    # A window of dark glass in each wing: a night with a moon, over hills
    panes = [(chance.uniform(-470, 470), chance.uniform(-255, 255)) for _ in range(190)]
    def tint(x, y):
        if math.dist((x, y), (-255, -95)) < 78:
            return chance.choice(("#c8b878", "#d8c88c", "#b8a468"))
        if y > 95 + 50 * math.sin(x / 95):
            return chance.choice(("#1c4438", "#24503c", "#183c38", "#2c5c44"))
        return chance.choice(("#243474", "#2c3c84", "#3c3480", "#20306c", "#48387c") if y < 0
                             else ("#583c7c", "#6c3c74", "#4c3878"))
    glass = "".join(path(polygon(cell(pane, panes, 960, 540)), tint(*pane), stroke="#0c0c14", stroke_width=3) for pane in panes)
    def window(x):
        """Pointed, with its foot at the door's."""
        return f"M{x - 205} 240V-60Q{x - 190} -200 {x} -246Q{x + 190} -200 {x + 205} -60V240Z"
    frames = raised(*(line(window(x), iron, 15) for x in (-243, 243)), depth=4, shadow=3)
    windows = group(glass, rect(-480, -260, 960, 520, down("#08081858", "#08081890")),
                    clip_path=clipping(path(window(-243) + window(243), "#000000")))
    keep(folder + "gate.jpg", BOARD, rect(*BOARD, "#20242c"), stones, sunk(rect(-486, -290, 972, 580, "#100c0c", 6), depth=9),
         wings, windows, frames, bands, line("M0-284V284", "#100804", 5), seal, sockets, emoji("🦇", -440, -330, 56, -12),
         emoji("🕸️", 500, -330, 76), vignette())


def healer_box():
    """Ivory tiles with carved paths, in each of the positions in which they begin. Unturned, a path leads to the right, then to
    the top."""
    folder = "Tavrenne/HealerBox/"
    signs = {"yellow": ("#f0b820", star(5, 21, 9)), "green": ("#38a048", "M0-22Q21-3 0 20Q-21-3 0-22ZM0-14V14"),
             "pink": ("#e85890", "M0 18L-18-1Q-23-18-9-18Q0-18 0-8Q0-18 9-18Q23-18 18-1Z"),
             "blue": ("#3888e0", "M0-22C4-9 15-3 15 6A15 15 0 1 1-15 6C-15-3-4-9 0-22Z")}
    plate = raised(grained("0.02 0.08", 0.2, path(box(116, 116, 12), slant("#f4e8cc", "#cdb890"))), depth=3, shadow=2, turns=True)
    nails = "".join(raised(circle(x, y, 6, BRASS), depth=2, shadow=1) for x in (-47, 47) for y in (-47, 47))
    def carved(way):
        return (sunk(line(way, "#7c5434", 30, "butt"), circle(0, 0, 15, "#7c5434"), depth=4) +
                line(way, "#b08858", 3, "butt", stroke_dasharray="9 8"))
    for name, way in {"line": "M-58 0H58", "bend": "M0-58V0H58", "tee": "M-58 0H58M0-58V0"}.items():
        for quarter in range(4):
            keep(f"{folder}{name}{quarter}.png", centred(120, 120), plate, at(0, 0, carved(way), turn=90 * quarter))
    for name, (color, sign) in signs.items():
        for quarter in range(4):
            keep(f"{folder}{name}-goal{quarter}.png", centred(120, 120), plate, at(0, 0, carved("M0 0H58"), turn=90 * quarter),
                 nails, raised(circle(0, 0, 43, color), depth=3, shadow=2), sunk(circle(0, 0, 36, "#2c2018"), depth=4),
                 path(sign, color, stroke="#ffffffc0", stroke_width=2.5))
        keep(f"{folder}{name}.png", centred(90, 90),
             raised(circle(0, 0, 36, radial("#ffffff", color, color, "#00000080", x=0.35, y=0.3, reach=0.95)),
                    circle(0, 0, 36, color + "a0"), depth=4, shadow=5),
             path(sign, "#ffffff", stroke="#00000070", stroke_width=2))
    # For the hint, where each gem begins and its steps, which are counted through all four
    ways = [[(3, 2), (2, 2, 1), (2, 1, 2), (2, 2, 3), (1, 2, 4), (0, 2, 5)],
            [(1, 1), (2, 1, 6), (1, 1, 7), (1, 2, 8), (1, 3, 9), (0, 3, 10)],
            [(4, 3), (4, 2, 11), (5, 2, 12), (4, 2, 13), (4, 1, 14), (4, 0, 15)],
            [(0, 1), (1, 1, 16), (1, 0, 17)]]
    for (name, (color, sign)), ((x0, y0), *way) in zip(signs.items(), ways):
        steps = {}
        for x, y, step in way:
            steps.setdefault((x, y), []).append(str(step))
        cells = [rect(3 + 50 * x, 3 + 50 * y, 44, 44, color if (x, y) in steps else "#ffffff1c", 6)
                 for x in range(6) for y in range(4)]
        numbers = [digits(text, 25 + 50 * x, (35 if len(texts) == 1 else 23 + 20 * i) + 50 * y, 30 if len(texts) == 1 else 22,
                          "#ffffff")
                   for (x, y), texts in steps.items() for i, text in enumerate(texts)]
        keep(f"{folder}{name}-way.png", (-24, -4, 348, 208), *cells, *numbers,
             at(25 + 50 * x0, 25 + 50 * y0, circle(0, 0, 23, color, stroke="#ffffff", stroke_width=3),
                at(0, 0, path(sign, "#ffffff"), scale=0.7)),
             *(at(45 + 50 * x0, 45 + 50 * y0, circle(0, 0, 16, color, stroke="#ffffff", stroke_width=2),
                  digits(text, 0, 8, 23, "#ffffff"))
               for text in steps.get((x0, y0), [])))  # where it comes back to its start
    jars = "".join(raised(rect(x - 34, y - 30, 68, 74, color, 14), rect(x - 26, y - 46, 52, 18, "#c89858", 5), depth=4,
                          shadow=5) +
                   emoji(sign, x, y + 8, 44)
                   for x, y, color, sign in ((-456, -255, "#88a878", "🌿"), (-456, -135, "#a88898", "🌸"),
                                             (456, 250, "#8898b0", "🍄"), (456, 130, "#b0a070", "🍯")))
    keep(folder + "box.jpg", BOARD, planks("#68442c", "#4c2c1c"), shadow(-530, -350, 1060, 700, 22),
         raised(grained("0.004 0.05", 0.4, rect(-530, -350, 1060, 700, "#8c5c34", 22)), depth=7),
         sunk(rect(-520 + 12, -334, 104, 668, "#3c2414", 12), rect(520 - 116, -334, 104, 668, "#3c2414", 12), depth=7),
         sunk(rect(-384, -270, 768, 540, "#3c2414", 12), depth=7), jars, emoji("📜", -456, 120, 84, -8),
         emoji("🕯️", -456, 245, 90), emoji("🥣", 456, -230, 90), emoji("🐍", 456, -100, 66),
         *(raised(rect(x - 50, -352, 100, 26, BRASS, 5), depth=3) for x in (-200, 200)),
         raised(rect(-40, 300, 80, 44, BRASS, 8), depth=4), circle(0, 318, 7, "#3c2414"), rect(-3, 318, 6, 16, "#3c2414"),
         *(line(f"M{-360 + 180 * i} -305q45-22 90 0t90 0M{-360 + 180 * i} 292q45 22 90 0t90 0" if i != 2 and i != 1
                else f"M{-360 + 180 * i} -305q45-22 90 0t90 0", "#d8a858", 4)
           for i in range(4)),
         vignette())


TRIANGLE = "M0-109.7L95 54.8H-95Z"


def triangle(body):
    return raised(path(TRIANGLE, body, stroke=body, stroke_width=8, stroke_linejoin="round"), depth=4, shadow=3, turns=True)


def triangle_path(sides, colors):
    ends = ("-51 -29.5", "51 -29.5", "0 59")
    way = "".join(f"M0 0L{ends[int(side)]}" for side in sides)
    return "".join(line(way, color, width, "butt") + circle(0, 0, width / 2, color) for color, width in colors)


def triangle_mark(color):
    return (line(TRIANGLE, color, 26, opacity=0.35) + line(TRIANGLE, "#180828", 18) + line(TRIANGLE, "#ffffff", 12) +
            line(TRIANGLE, color, 6))


def light(color):
    return glow(0, 0, 50, color) + circle(0, 0, 17, radial("#ffffff", "#ffffff", color))


def triangles(folder, bodies, paths, glow_color, mark):
    """Tiles with their middle at 0, 0. Their sides are 0 to the left, 1 to the right and 2 below. A path reaches those in its
    name.

    The pivot lies a little beside the middle, since a turned tile is put a little elsewhere."""
    view, pivot = (-110, -130, 220, 200), [0.509, 0.352]
    for name, (body, sign) in bodies.items():
        keep(f"{folder}{name}.png", view, triangle(body), sign, pivot=pivot)
    for sides in ("0", "1", "2", "01", "02", "12", "012"):
        keep(f"{folder}path{sides}.png", view, triangle_path(sides, paths), pivot=pivot)
    keep(folder + "way.png", view, triangle_mark(mark), pivot=[0.5, 0.35])
    keep(folder + "glow.png", centred(100, 100), light(glow_color))


def storyboard(bodies, paths, glow_color, mark, ink):
    """Three pictures, 286 x 236, that show the rule: a tapped tile takes the light and turns; a dead end leads back to the
    start."""
    plain, blue, red = ((triangle(body) + sign) for body, sign in bodies.values())

    def pair(left, right, *over):
        """A tile with its tip up, and on its right one with its tip down."""
        return at(-52, 16, left, scale=0.92) + at(52, -16, right, scale=0.92, turn=180) + "".join(over)

    def arrow(way, x, y, turn):
        return (line(way, "#ffffff", 15) + line(way, ink, 9) +
                at(x, y, path("M0-19L19 15H-19Z", ink, stroke="#ffffff", stroke_width=3), turn=turn))

    def elbow(sides):
        return triangle_path(sides, paths)
    return (pair(blue + elbow("01"), plain + elbow("12") + triangle_mark(mark), at(-52, 16, light(glow_color)),
                 emoji("👆", 66, 30, 84)),
            pair(plain + elbow("01"), blue + elbow("01"), at(52, -16, light(glow_color)),
                 arrow("M104 18A62 62 0 0 0 92-64", 84, -72, -40)),
            pair(plain + elbow("01"), red + elbow("02"), at(52, -16, light(glow_color)),
                 arrow("M44 52Q10 88-40 66", -52, 58, -60)))


def triangle_plans(folder, levels, color):
    """For a hint: the steps over the tiles, numbered. Of each level its columns, its rows, where it has no tile, and the way."""
    pictures, left = [], 0
    for columns, rows, gaps, way in levels:
        steps, tiles = {}, []
        for step, spot in enumerate(way):
            steps.setdefault(spot, []).append(str(step))
        for x, y in ((x, y) for y in range(rows) for x in range(columns) if (x, y) not in gaps):
            up, middle = (x + y) % 2 == 0, (31 * x, 54 * y)
            tiles.append(at(*middle,
                            path("M0-25L29 25H-29Z" if up else "M0 25L29-25H-29Z", color if (x, y) in steps else "#ffffff20"),
                            digits(" ".join(steps.get((x, y), [])), 0, 20 if up else -6,
                                   22 if len(steps.get((x, y), [])) < 2 else 19, "#181410")))
        pictures.append(at(left + 34, -27 * (rows - 1), *tiles))
        left += 31 * columns + 67
    scale = 1240 / (left - 30)
    keep(folder + "ways.png", (0, -115 * scale, 1240, 230 * scale), at(0, 0, *pictures, scale=scale))


def ostrevel_final_editing():
    """A video desk: dark glass keys on its screen."""
    folder = "Ostrevel/SaintJohnFinalEditing/"
    cross = line("M-14-14L14 14M14-14L-14 14", "#ffd0c8", 7)
    look = ({"plain": (slant("#4c5c78", "#26304a"), ""), "blue": (slant("#68d8ff", "#1868b8"), ""),
             "red": (slant("#ff7868", "#981c18"), at(0, -58, cross) + at(-56, 30, cross) + at(56, 30, cross))},
            (("#0c1424", 26), ("#38e0c0", 15), ("#d8fff4", 4)), "#80f0ff", "#ffe048")
    triangles(folder, *look)
    keep(folder + "end.png", centred(90, 90), line("M-26 30V-5L-28-21L27-30L28-22L-14-16L28-13V30Z", "#fff4dc", 9),
         emoji("🎬", 0, 0, 66))
    triangle_plans(folder,
                   [(5, 2, [], [(0, 0), (1, 0), (2, 0), (2, 1), (3, 1), (4, 1)]),
                    (7, 3, [], [(0, 2), (1, 2), (2, 2), (3, 2), (3, 1), (4, 1), (5, 1), (6, 1), (6, 0)]),
                    (9, 4, [(0, 0), (8, 0), (0, 3)],
                     [(4, 0), (5, 0), (6, 0), (6, 1), (6, 0), (6, 1), (7, 1), (7, 2), (6, 2), (7, 2), (8, 2), (8, 3)])],
                   "#58c8f0")
    frames = "".join(rect(x, 304, 74, 42, color, 3) + emoji(sign, x + 37, 325, 32)
                     for x, color, sign in zip(range(-437, 420, 80),
                                               ("#304868", "#683848", "#386048", "#685830", "#483868", "#305868") * 2,
                                               "🌆🚕💃🌧️🕵️🚨🌉🍸🎷🚁🌃" .replace("️", "")))
    holes = "".join(rect(x, y, 8, 5, "#c0ccd8", 1) for x in range(-436, 436, 18) for y in (294, 351))
    monitors = "".join(raised(rect(-532, y - 98, 204, 192, slant("#5c6674", "#2c323c"), 12), depth=4) +
                       sunk(rect(-524, y - 90, 188, 176, "#10182a", 8), depth=4) + at(-430, y - 2, picture, scale=0.58)
                       for y, picture in zip((-258, -58, 142), storyboard(*look, "#f08020")))
    keep(folder + "desk.jpg", BOARD, grained("0.5", 0.2, rect(*BOARD, down("#343a46", "#1c2028"))),
         raised(rect(-318, -356, 850, 592, slant("#5c6674", "#2c323c"), 18), depth=5),
         sunk(rect(-304, -342, 822, 564, radial("#182840", "#080e1a", reach=0.8), 10), depth=6),
         *(line(f"M-304 {y}H518", "#68a0ff0a", 2) for y in range(-330, 220, 12)),
         sunk(rect(-446, 288, 892, 74, "#080a10", 6), depth=4), holes, frames,
         raised(rect(-2, 284, 5, 82, "#ff4030", 2), depth=1, shadow=0), monitors, vignette())


def nimbrel_final_editing():
    """A light table for films: celluloid between reels and scissors."""
    folder = "Nimbrel/SaintJohnFinalEditing/"
    cross = line("M-14-14L14 14M14-14L-14 14", "#fff0e0", 7)
    look = ({"plain": (slant("#e8c890", "#a87840"), ""), "blue": (slant("#c8e0ff", "#5878d8"), ""),
             "red": (slant("#ff9078", "#a83020"), at(0, -58, cross) + at(-56, 30, cross) + at(56, 30, cross))},
            (("#20180c", 34), ("#f8f0dc", 12), ("#c84830", 5)), "#fff0a0", "#b048ff")
    triangles(folder, *look)
    keep(folder + "end.png", centred(90, 90), emoji("🏆", 0, 0, 66))
    triangle_plans(folder,
                   [(6, 2, [], [(0, 1), (1, 1), (2, 1), (3, 1), (4, 1), (4, 0), (5, 0)]),
                    (5, 4, [], [(2, 0), (1, 0), (2, 0), (2, 1), (3, 1), (3, 2), (2, 2), (1, 2), (2, 2), (2, 3)]),
                    (8, 4, [(0, 0), (7, 3)],
                     [(0, 3), (1, 3), (2, 3), (1, 3), (2, 3), (2, 2), (3, 2), (3, 1), (4, 1), (4, 0), (5, 0), (6, 0), (7, 0)])],
                   "#f0c870")
    def reel(x, y, size):
        holes = "".join(f"M{a + 20:.0f} {b:.0f}a20 20 0 1 0-40 0a20 20 0 1 0 40 0Z"
                        for a, b in (polar(50, 72 * i) for i in range(5)))
        return at(x, y, shadow(-88, -88, 176, 176, 88), raised(path(loop(88) + holes, STEEL), depth=4),
                  raised(circle(0, 0, 16, "#3c4450"), depth=2, shadow=0), scale=size)
    film = shadow(-534, -250, 204, 640, 6) + rect(-534, -250, 204, 640, "#1c1410") + "".join(
        rect(x, y, 9, 13, "#f0e4c8", 2) for x in (-531, -342) for y in range(-246, 370, 24))
    frames = "".join(rect(-518, y - 80, 172, 160, slant("#6c5878", "#443450"), 6) + at(-432, y, picture, scale=0.55)
                     for y, picture in zip((-94, 74, 242), storyboard(*look, "#8020d0")))
    keep(folder + "table.jpg", BOARD, planks("#5c3c5c", "#40283c"), film, frames,
         rect(-518, 330, 172, 50, slant("#6c5878", "#443450"), 6), reel(-432, -272, 1), shadow(-316, -352, 846, 704, 24),
         raised(rect(-316, -352, 846, 704, slant("#8c7898", "#483858"), 24), depth=6),
         sunk(rect(-298, -334, 810, 668, radial("#fff8e8", "#e8d4b8", "#b89c90", reach=0.85), 12), depth=6), vignette())


def make():
    for board in (visakhapatnam_lights, enchantment_table, rajpur_chemical_pipes, srinagar_pipes, durgapur_gate_circuit,
                  townsville_pipes, gateway, healer_box, ostrevel_final_editing, nimbrel_final_editing):
        board()
