"""The boards on which blocks, gears and keys have to fit. Places and sizes are those of their board files."""
import math
import random

from PIL import ImageChops

from draw import *
from scraps import *

STEEL, BRASS, COPPER = (slant("#eef2f6", "#7c8894"), slant("#f8dc88", "#b88430"), "#e08848")


def salem_circuit_box():
    """A marble switchboard in a steel box, whose open door has a sheet and a tray."""
    folder = "Beltrava/SalemCircuitBox/"
    black = slant("#4c5058", "#14161a")
    for name, lever, sign, shine in (("on", -24, "I", "#58e078"), ("off", 24, "O", "#704038")):
        keep(f"{folder}{name}.png", centred(110, 130), raised(rect(-46, -56, 92, 112, black, 14), depth=3, shadow=4),
             sunk(rect(-15, -38, 30, 76, "#08090b", 12), depth=3), line(f"M0 0V{lever}", "#a8b0b8", 13),
             raised(circle(0, lever, 19, BRASS), depth=3, shadow=3),
             digits(sign, 31, 45 if lever > 0 else -27, 24, "#f0e8d0"), circle(-31, -42, 7, shine, stroke="#000", stroke_width=2))

    # Each gap's wire enters on the left and leaves on the right, at these heights.
    gaps, half = [(-28, 28), (28, 0), (0, -28), (28, -28)], 58
    def wire(left, right, from_, to):
        middle = (from_ + to) / 2
        return f"M{from_} {left}C{middle} {left} {middle} {right} {to} {right}"
    for number, (left, right) in enumerate(gaps):
        way = wire(left, right, -half, half)
        keep(f"{folder}part{number}.png", centred(126, 100),
             raised(rect(-half, -45, 2 * half, 90, "#7c2420", 8), depth=3, shadow=3), line(way, "#401008", 19, "butt"),
             line(way, COPPER, 13, "butt"), line(way, "#ffd8a8", 3, "butt"))
    columns = [72 + 175 * i - 175 for i in range(4)]
    ends = [(-190, gaps[0][0], 0)] + [(x + half, right, 0) for x, (_, right) in zip(columns, gaps)]
    starts = [(x - half, left) for x, (left, _) in zip(columns, gaps)] + [(524, gaps[-1][1])]
    bus = "".join(wire(here[1], there[1], here[0], there[0]) for here, there in zip(ends, starts))
    bars = line(bus, "#401008", 19, "butt") + line(bus, COPPER, 13, "butt") + line(bus, "#ffd8a8", 3, "butt")

    keep(folder + "knob.png", centred(140, 140),
         raised(path(star(16, 62, 56), black), circle(0, 0, 46, black), depth=4, turns=True), path("M-8 4L0 -58L8 4Z", "#fff4d0"),
         circle(0, 0, 9, "#fff4d0"))
    keep(folder + "slider.png", centred(74, 70), raised(rect(-29, -27, 58, 54, black, 10), depth=3, shadow=4),
         line("M-20 0H20", "#fff4d0", 6))

    veins = "".join(line(d, "#8890a0", width, opacity=0.35) for d, width in (
        ("M-190 -250Q-60 -200 60 -290T300 -230T530 -320", 4), ("M-190 -60Q0 -130 160 -40T530 -110", 3),
        ("M-100 360Q-20 200 160 240T420 130T530 160", 4), ("M220 -360Q260 -200 360 -180T480 40", 2)))
    tracks = "".join(sunk(rect(x - 8, 12, 16, 276, "#181a20", 8), depth=3) +
                     "".join(line(f"M{x - 24} {30 + 60 * i}H{x + 24}", "#485060", 3) for i in range(5)) for x in (290, 385, 480))
    dials = "".join(circle(x, 175, 100, "#ffffff70", stroke="#485060", stroke_width=3) for x in (-85, 130))
    keep(folder + "box.jpg", BOARD, rect(*BOARD, "#3c5058"),
         raised(grained("0.4", 0.1, rect(-536, -366, 322, 732, slant("#88a8a4", "#587874"), 6)), depth=5),
         sunk(rect(-522, 118, 294, 234, "#2c4448", 10), depth=6),
         raised(rect(-204, -366, 742, 732, slant("#88a8a4", "#587874"), 6), depth=5),
         sunk(grained("0.012", 0.12, rect(-190, -352, 714, 704, "#eceae4", 4), veins), depth=5),
         *(raised(rect(-222, y - 30, 26, 60, BRASS, 5), depth=3) for y in (-260, 250)),
         *(raised(circle(x, y, 10, BRASS), depth=2, shadow=2) for x, y in ((-172, -334), (506, -334), (-172, 334))),
         *(rect(x - half, -120, 2 * half, 90, "#50545c", 6) for x in columns),
         at(0, -75, bars), *(sunk(rect(x - half, -120, 2 * half, 90, "#30343c", 6), depth=5) for x in columns),
         dials, tracks)


def outline(cells, size):
    """Round cells that hang together, each with its left upper corner at size times (column, row)."""
    sides = {}
    for x, y in cells:
        corners = [(x, y), (x + 1, y), (x + 1, y + 1), (x, y + 1)]
        for (dx, dy), a, b in zip(((0, -1), (1, 0), (0, 1), (-1, 0)), corners, corners[1:] + corners[:1]):
            if (x + dx, y + dy) not in cells:
                sides[a] = b
    way = [min(sides)]
    while sides[way[-1]] != way[0]:
        way.append(sides[way[-1]])
    return [(x * size, y * size) for x, y in way]


# Each letter is a piece, whose middle is the cell with the capital. Only so do they fill the door.
TULSA = ("aAabBb", "aacCbb", "hHhccd", "hffdDd", "gfFfed", "gGgeEe")


def tulsa_cave_door():
    """A round calendar stone in a door of the cave."""
    folder, size, half = "Korvanth/TulsaCaveDoor/", 72, 216
    gold, red, jade = radial("#f0c878", "#c88c48", reach=0.7), "#b84c30", "#3c9c88"
    ring = "".join(at(0, 0, sunk(rect(-15, -172, 30, 30, (red, jade)[i % 2], 6), depth=3), turn=i * 18) for i in range(20))
    rays = "".join(at(0, 0, raised(path("M-17 -102L0 -134L17 -102Z", (jade, red)[i % 2]), depth=2, shadow=2), turn=i * 30)
                   for i in range(12))
    face = (raised(circle(0, 0, 96, gold), depth=5, shadow=4) +
            "".join(sunk(circle(x, -22, 20, "#f8ecd0"), depth=3) + circle(x, -20, 10, "#2c1810") for x in (-36, 36)) +
            raised(path("M-12 -14H12L20 26H-20Z", "#d89c50"), depth=3, shadow=2) +
            sunk(path("M-40 40H40Q36 74 0 76T-40 40Z", red), depth=3) + path("M-24 42h48l-6 12h-36Z", "#f8ecd0") +
            line("M-62 -54Q-36 -66 -12 -50M62 -54Q36 -66 12 -50", "#6c3818", 8))
    corners = "".join(emoji(animal, x * 178, y * 178, 62, flip=x > 0)
                      for animal, x, y in (("🐆", -1, -1), ("🦅", 1, -1), ("🐍", -1, 1), ("🐒", 1, 1)))
    stone = [grained("0.05", 0.25, rect(-half, -half, 2 * half, 2 * half, slant("#d8b888", "#a47c50"))), corners,
             raised(circle(0, 0, 186, gold), depth=5, shadow=5), ring,
             circle(0, 0, 138, "none", stroke="#7c4c20", stroke_width=4), rays, face]
    cells = {(x, y): letter for y, row in enumerate(TULSA) for x, letter in enumerate(row)}
    pieces = [[place for place, letter in cells.items() if letter.lower() == name] for name in "abcdefgh"]
    middles = [next(place for place in piece if cells[place].isupper()) for piece in pieces]
    outlines = [[(x - half, y - half) for x, y in outline(piece, size)] for piece in pieces]
    cut(folder + "piece{}.png", painted(2 * half, 2 * half, *stone), outlines,
        [((x + 0.5) * size - half, (y + 0.5) * size - half) for x, y in middles], "#f8e4b8")
    keep(folder + "stone.jpg", centred(2 * half, 2 * half), *stone, *(line(polygon(each), "#f8e4b8", 4) for each in outlines))
    tones = "#5c6a62", "#66746c", "#525f58"
    bricks = "".join(raised(grained("0.03", 0.35, rect(x - 86 + row % 2 * 90, y, 172, 84, tones[(row * 2 + i) % 3], 12)),
                            depth=4, shadow=2)
                     for row, y in enumerate(range(-366, 370, 92)) for i, x in enumerate(range(-540, 560, 180)))
    lines = "".join(line(f"M{i * size - half} {-half}V{half}M{-half} {i * size - half}H{half}", "#00000070", 3)
                    for i in range(1, 6))
    keep(folder + "cave.jpg", BOARD, rect(*BOARD, "#2c342f"), bricks, rect(*BOARD, "#10181470"), shadow(-262, -262, 524, 524, 30),
         raised(grained("0.03", 0.3, rect(-258, -258, 516, 516, slant("#a8a890", "#6c7060"), 28)), depth=8),
         *(raised(circle(x, y, 13, BRASS), depth=3) for x in (-236, 236) for y in (-236, 236)),
         sunk(grained("0.05", 0.3, rect(-half - 4, -half - 4, 2 * half + 8, 2 * half + 8, "#4c4c40")), depth=9), lines,
         vignette())


# For each block, round its middle and with y up: its cells, and its symbols, each with its cell, its side (right, up, left,
# down) and its kind.
MAGIC = [([(-1, 0), (0, 0), (1, 0)], [((1, 0), 3, 0), ((1, 0), 0, 2)]),
         ([(1, 0), (0, 0), (-1, 0)], [((1, 0), 1, 2), ((-1, 0), 1, 2)]),
         ([(0, -1), (0, 0), (-1, 0)], [((0, -1), 0, 1), ((0, 0), 0, 0), ((0, -1), 3, 1), ((0, -1), 2, 2)]),
         ([(0, 0), (1, 0), (0, -1)], [((1, 0), 1, 0), ((0, -1), 0, 1), ((0, -1), 2, 3), ((1, 0), 3, 1)]),
         ([(1, 0), (0, 0), (-1, 0), (-1, -1)], [((0, 0), 3, 3), ((-1, -1), 3, 0)])]


def magic_blocks():
    """Ivory blocks for an altar of black stone, in a circle of candles."""
    folder, size = "Dunmarra/MagicBlocks/", 120
    signs = [path(loop(18) + loop(12), "{0}") + circle(0, 0, 6, "{0}"), path("M6 -17A18 18 0 1 0 6 17A20 20 0 0 1 6 -17Z", "{0}"),
             path(star(5, 21, 9), "{0}"), path("M0 -19L19 15H-19ZM0 -5L-8 9H8Z", "{0}")]
    for kind, (sign, color) in enumerate(zip(signs, ("#ffb818", "#18c8ff", "#ff58b8", "#48e838"))):
        keep(f"{folder}lit{'ABCD'[kind]}.png", centred(76, 76), blurred(5, circle(0, 0, 27, color)), circle(0, 0, 26, "#241438"),
             at(0, 0, sign.format(color), scale=1.15), at(0, 0, sign.format("#ffffff80"), scale=1.05))
    inlays = "#a85c00", "#0068a0", "#b01868", "#207818"
    def block(cells, symbols):
        body = polygon(outline([(x, -y) for x, y in cells], size))
        engraved = "".join(at(x * size + 34 * dx, -y * size - 34 * dy, sunk(signs[kind].format(inlays[kind]), depth=2), scale=1.3)
                           for (x, y), side, kind in symbols for dx, dy in [((1, 0), (0, 1), (-1, 0), (0, -1))[side]])
        return raised(grained("0.04", 0.2, at(-size / 2, -size / 2, path(body, "#e8dcc0"))), depth=6, shadow=2) + \
            at(-size / 2, -size / 2, line(body, "#3c2c20", 3)) + engraved
    for number, parts in enumerate(MAGIC):
        keep(f"{folder}block{number}.png", centred(3 * size, 3 * size), block(*parts))
    solution = zip(MAGIC, (8, 1, 7, 9, 14), (90, 180, 270, 90, 180))
    keep(folder + "solved.png", (-size / 2 - 8, -size / 2 - 8, 4 * size + 16, 4 * size + 16),
         *(at(slot % 4 * size, slot // 4 * size, block(*parts), turn=-degrees) for parts, slot, degrees in solution))
    keep(folder + "slot.png", centred(size, size), sunk(path(box(size - 6, size - 6, 10), "#2c2440"), depth=5),
         path(box(size - 8, size - 8, 9), "none", stroke="#8c68d8", stroke_width=2))
    tiles = "".join(grained("0.02", 0.3, rect(x, y, 178, 183, ("#3a3444", "#433c4e")[(x // 180 + y // 185) % 2]))
                    for x in range(-540, 540, 180) for y in range(-370, 370, 185))
    circles = "".join(circle(0, 0, radius, "none", stroke="#a888f0", stroke_width=width, opacity=0.5)
                      for radius, width in ((352, 5), (318, 2)))
    candles = "".join(glow(x, y - 30, 90, "#ffb040", 0.7) + emoji("🕯️", x, y, 76)
                      for x, y in ((-256, -310), (256, -310), (-256, 310), (256, 310)))
    keep(folder + "altar.jpg", BOARD, rect(*BOARD, "#221e2a"), tiles, circles, shadow(-272, -272, 544, 544, 20),
         raised(grained("0.03", 0.3, rect(-268, -268, 536, 536, slant("#585068", "#2c2638"), 20)), depth=8),
         sunk(rect(-244, -244, 488, 488, "#16121e", 8), depth=6), candles, vignette())


def gear(teeth, paint, hub):
    """With a tooth on the right. Its radius is five times the number of its teeth."""
    radius, step = teeth * 5, 360 / teeth
    rim = polygon(polar(radius + reach, 90 + step * (tooth + part)) for tooth in range(teeth)
                  for part, reach in ((-0.32, -10), (-0.14, 8), (0.14, 8), (0.32, -10)))
    windows = "".join(path(loop(radius * 0.17), "#1c1c20", transform=f"translate({x:.1f} {y:.1f})")
                      for x, y in (polar(radius * 0.56, 72 * i) for i in range(5)))
    return (raised(path(rim, paint), depth=3, shadow=3, turns=True) +
            circle(0, 0, radius - 15, "none", stroke="#ffffff70", stroke_width=3) + windows +
            raised(circle(0, 0, radius * 0.32, BRASS), depth=2, shadow=0, turns=True) + hub)


def washington_gears():
    """A water mill in the jungle and an ox mill for silk: on the left there are pins, on the right the tray."""
    folder = "Korvanth/WashingtonGears/"
    gears = {}
    for size, teeth, paint in ((1, 10, radial("#f0a070", "#a85828")), (2, 15, radial("#e8eef4", "#8894a0")),
                               (3, 20, radial("#f8dc80", "#c08c28"))):
        gears[size] = gear(teeth, paint, circle(0, 0, 9, "#2c1c10"))
        keep(f"{folder}gear{size}.png", centred(teeth * 13, teeth * 13), gears[size])
    for name, paint, sign in (("water", "#3888c0", "💧"), ("idol", "#48905c", "🗿"), ("ox", "#b04838", "🐂"),
                              ("silk", "#9858a8", "🧵")):
        gears[name] = gear(15, radial(paint, paint), circle(0, 0, 47, "#00000048") + emoji(sign, 0, 0, 92))
        keep(f"{folder}{name}.png", centred(195, 195), gears[name])
    gears[0] = sunk(circle(0, 0, 20, "#14161a"), depth=3) + raised(circle(0, 0, 12, STEEL), depth=3, shadow=2)
    keep(folder + "pin.png", centred(50, 50), gears[0])
    # For the hints: where each gear belongs, and the pins that stay free.
    for name, wall, places in (
            ("mill", "#5c6c5c",
             (("water", -410, -240), (3, -268, -137), (1, -138, -212), (1, -40, -228), (2, 85, -228), (1, 109, -105),
              (3, -21, -30), (2, 88, 107), ("idol", 134, 250),
              (0, -369, 36), (0, 175, 8), (0, -221, -27), (0, 184, -151), (0, -421, -116))),
            ("silk_mill", "#946848",
             (("ox", -410, 240), (1, -309, 167), (3, -340, 20), (2, -190, -70), (3, -69, -196), (1, 74, -243),
              ("silk", 141, -137),
              (0, -254, 250), (0, -207, 169), (0, -42, -42), (0, -319, -146), (0, -255, -205), (0, -76, 63)))):
        keep(f"{folder}{name}_solved.jpg", (-528, -358, 782, 716), rect(-528, -358, 782, 716, wall),
             *(at(x, y, gears[kind]) for kind, x, y in places))
    wells = "".join(sunk(circle(395, y, radius, "#00000090"), depth=7) for y, radius in ((-215, 118), (35, 92), (232, 66)))
    def board(name, wall, plate, extra):
        keep(f"{folder}{name}.jpg", BOARD, wall, shadow(-528, -358, 782, 716, 24),
             raised(grained("0.03", 0.3, rect(-528, -358, 782, 716, plate, 24)), depth=7),
             raised(grained("0.03", 0.3, rect(262, -358, 266, 716, plate, 24)), depth=7), wells, extra,
             *(raised(circle(x, y, 10, BRASS), depth=2, shadow=2) for x in (-508, 234) for y in (-338, 338)), vignette())
    chance = random.Random(4)
    stones = "".join(rect(-518 + 128 * x - 64 * (y % 2), -348 + 87 * y, 124, 83,
                          chance.choice(("#7c8c78", "#748470", "#84947c", "#6c7c6c")), 9)
                     for x in range(7) for y in range(8))
    relief = at(-120, -20, circle(0, 0, 205, "none", stroke="#5c6c5c", stroke_width=16),
                circle(0, 0, 108, "none", stroke="#5c6c5c", stroke_width=12), around(12, path("M-24-120H24L0-186Z", "#5c6c5c")),
                path(star(8, 88, 50), "#5c6c5c"))
    fall = (rect(-518, -348, 92, 640, across("#4c98c0", "#a8dcf0", "#5ca8cc")) +
            "".join(line(f"M{x} {y}v{chance.randint(50, 110)}", "#ffffff90", 4)
                    for x, y in ((chance.randint(-508, -436), chance.randint(-340, 180)) for _ in range(26))))
    pool = path("M-518 280Q-472 262-426 284T-240 290T-60 292L-20 348H-518Z", down("#78c4dc", "#2c6c94")) + "".join(
        circle(x, 284 + x % 9, 13, "#ffffffa0") for x in range(-510, -420, 15))
    niche = sunk(path("M34 348V240A100 100 0 0 1 234 240V348Z", "#33402f"), depth=7)
    leaves = "".join(emoji("🌿", x, y, 80, turn) for x, y, turn in ((-10, 326, 20), (212, -310, 200), (-400, -322, 150)))
    board("mill", rect(*BOARD, "#26382c"), slant("#788878", "#4c5c50"),
          group(grained("0.03", 0.3, rect(-518, -348, 762, 696, "#4c5848"), raised(stones, depth=3, shadow=2)),
                sunk(relief, depth=3), fall, pool, niche, clip_path=clipping(rect(-518, -348, 762, 696, "#fff", 18))) +
          leaves)
    boards = "".join(rect(-518, -348 + 58 * row, 762, 56, chance.choice(("#b8845c", "#b07c54", "#bc8a62"))) for row in range(12))
    stalks = (f"M{-410 + math.cos(a) * r:.0f} {240 + math.sin(a) * r:.0f}l{chance.randint(-22, 22)} {chance.randint(-8, 8)}"
              for a, r in ((chance.uniform(0, 7), chance.uniform(84, 126)) for _ in range(70)))
    straw = circle(-410, 240, 128, "#d8b060") + "".join(line(stalk, "#f0d088", 3) for stalk in stalks)
    window = (raised(rect(-500, -332, 132, 160, "#7c4c2c", 8), depth=3) +
              rect(-488, -320, 108, 136, down("#783c78", "#e8785c", "#f8c468")) + circle(-424, -206, 20, "#fff0b0") +
              rect(-438, -320, 8, 136, "#7c4c2c") + rect(-488, -262, 108, 8, "#7c4c2c"))
    rolls = "".join(raised(rect(x, y, 92, 34, down(color, "#ffffff", color), 14), depth=3, shadow=3) +
                    rect(x + 12, y, 7, 34, "#f8d078")
                    for x, y, color in ((24, 196, "#a83058"), (128, 196, "#3878a8"), (24, 288, "#d89030"), (128, 288, "#7848a0")))
    shelf = sunk(rect(8, 152, 226, 190, "#5c3820", 8), depth=5) + rect(8, 230, 226, 12, "#8c5c34") + rolls
    board("silk_mill", planks("#7c4c2c", "#603820"), slant("#c89060", "#8c5830"),
          group(grained("0.004 0.09", 0.35, rect(-518, -348, 762, 696, "#80583c"), boards), straw, window, shelf,
                clip_path=clipping(rect(-518, -348, 762, 696, "#fff", 18))) +
          emoji("🐛", -60, 306, 64))


def keys_and_chains():
    """A porter's cupboard. Each row has an animal, a lock for a key with as many teeth as that has legs, and a chain."""
    folder, rows = "Tavrenne/KeysAndChains/", (-272, -136, 0, 136, 272)
    def key(teeth, paint):
        # On both sides in turns, so that they can be counted.
        cuts = "".join(rect(118 - tooth * 12.5, (-32, 6)[tooth % 2], 13, 26, paint, 2) for tooth in range(teeth))
        return raised(path(loop(36) + loop(19), paint, transform="translate(-102 0)"), rect(-68, -8, 206, 16, paint, 6),
                      rect(-62, -14, 14, 28, paint, 4), cuts, depth=3, shadow=3)
    iron, gold = slant("#c8d0d8", "#707c88"), slant("#ffe890", "#c88c20")
    # It hides the teeth of the keys behind.
    leather = raised(rect(-39, 14, 78, 126, slant("#7c2c28", "#481814"), 10), depth=3, shadow=2)
    for teeth in (0, 2, 4, 6, 8):
        keep(f"{folder}key{teeth}.png", centred(290, 86), key(teeth, iron))
        keep(f"{folder}hanging{teeth}.png", centred(86, 290), leather, at(0, 0, key(teeth, iron), turn=90))
        keep(f"{folder}turned{teeth}.png", centred(290, 86), key(teeth, gold))
    for links in range(3, 8):
        keep(f"{folder}chain{links}.png", centred(250, 60),
             *(at((i - (links - 1) / 2) * 33, 0,
                  raised(path(box(42, 28, 13) + box(24, 11, 5), (BRASS, STEEL)[i % 2]), depth=2, shadow=2))
               for i in range(links)))
    locks = "".join(sunk(path(box(304, 88, 14), "#241810", transform=f"translate(15 {y})"), depth=6) for y in rows)
    plates = "".join(raised(circle(-205, y, 54, "#f0e4c8"), depth=3, shadow=3) + emoji(animal, -205, y, 76)
                     for animal, y in zip("🐦🕷🐕🐝🐍", rows))
    pegs = "".join(sunk(rect(188, y - 46, 338, 92, "#3c4c3c", 10), depth=4) for y in rows)
    keep(folder + "recess.png", centred(338, 92), sunk(rect(-169, -46, 338, 92, "#3c4c3c", 10), depth=4))
    keep(folder + "cupboard.jpg", BOARD, planks("#5c4030", "#483022"), shadow(-285, -358, 815, 716, 14),
         raised(grained("0.004 0.09", 0.4, rect(-285, -358, 818, 716, "#8c5c34", 14)), depth=8), locks, plates, pegs,
         raised(rect(-480, -352, 110, 34, BRASS, 8), depth=3),
         raised(path("M-432 -335h14v40q0 22 -22 22t-22 -22h12q0 10 10 10t8 -10Z", STEEL), depth=2), vignette())


def san_francisco_keys():
    """Four discs in a gate of red stone, with animals at their rims, and bronze keys between them."""
    folder, animals = "Korvanth/SanFranciscoKeys/", dict(A="🐆", B="🦜", C="🐸", D="🦋")
    discs, keys = [], []
    for number, rim in enumerate((".A.CBD..", ".DACB...", ".ACB...D", "BAD....C")): # counter-clockwise from the right
        places = [(*polar(86, 90 - 45 * i), sign) for i, sign in enumerate(rim)]
        discs.append(raised(circle(0, 0, 118, slant("#4898a0", "#1c5660")), depth=6, shadow=5, turns=True) +
                     circle(0, 0, 56, "none", stroke="#f0c860", stroke_width=4) +
                     raised(path(star(8, 44, 20), "#f0c860"), depth=2, turns=True) +
                     "".join(circle(x, y, 32, "#f4ecd4") + emoji(animals[sign], x, y, 58) if sign in animals
                             else sunk(circle(x, y, 10, "#123c44"), depth=2) for x, y, sign in places))
        keep(f"{folder}disc{number}.png", centred(256, 256), discs[-1])
    for number, (left, right) in enumerate(("AB", "CD", "AD", "BC")):
        keys.append(raised(rect(-62, -36, 124, 72, slant("#f8d078", "#a86c28"), 34), depth=4, shadow=4) + "".join(
            circle(x, 0, 29, "#f4ecd4") + emoji(animals[sign], x, 0, 54) for x, sign in ((-30, left), (30, right))))
        keep(f"{folder}key{number}.png", centred(132, 84), keys[-1])
    keep(folder + "solved.jpg", centred(640, 640), rect(-320, -320, 640, 640, "#9c5440"),
         *(at(x, y, disc, turn=turn)
           for disc, x, y, turn in zip(discs, (-180, 180) * 2, (-180, -180, 180, 180), (135, 225, 45, 270))),
         *(at(x, y, keys[number], turn=turn)
           for number, x, y, turn in ((1, 0, -180, 0), (3, 180, 0, 270), (2, 0, 180, 0), (0, -180, 0, 90))))
    seats = "".join(sunk(circle(-190 + x, y, 130, "#3c1c14"), depth=8) for x in (-180, 180) for y in (-180, 180))
    places = "".join(sunk(at(x - 190, y, rect(-66, -40, 132, 80, "#2c140e", 32), turn=turn), depth=5)
                     for x, y, turn in ((0, -180, 0), (180, 0, 90), (0, 180, 0), (-180, 0, 90)))
    keep(folder + "gate.jpg", BOARD, grained("0.02 0.06", 0.35, rect(*BOARD, slant("#7c3c2c", "#54241c"))),
         raised(grained("0.02", 0.3, rect(-526, -356, 672, 712, slant("#b86848", "#84402c"), 26)), depth=8), places, seats,
         raised(grained("0.02", 0.3, path(star(4, 92, 40), "#d89468")).replace("<g", '<g transform="translate(-190 0)"', 1),
                depth=4),
         sunk(rect(216, -330, 290, 660, "#38180f", 22), depth=8), vignette())


def ahmednagar_balls():
    """A silver tray with twelve hollows. Four have a wreath of leaves, and four one of petals."""
    silver, folder = slant("#f8fbff", "#8c98a8", "#dce4ec"), "Beltrava/AhmednagarBalls/"
    columns, rows = (-360, -120, 120, 360), (-210, 0, 210)
    grooves = "M-360 -210H360M-360 0H360M-360 210H360M-120 -210V210M120 -210V210M360 -210V0M-360 0V210"
    leaf = (path("M0 -58Q20 -73 0 -90Q-20 -73 0 -58Z", down("#8cf0a0", "#2c9c58"), stroke="#0c3c28", stroke_width=2) +
            line("M0 -62V-82", "#1c7040", 2))
    petal = circle(0, -74, 15, down("#ffd0e4", "#f078a8"), stroke="#6c1c44", stroke_width=2)
    wreaths = {(1, 0): leaf, (2, 0): leaf, (0, 1): leaf, (1, 1): leaf, (2, 1): petal, (3, 1): petal, (1, 2): petal, (2, 2): petal}
    def hollow(column, row):
        wreath = wreaths.get((column, row))
        return at(columns[column], rows[row], around(12, wreath) if wreath else "",
                  raised(circle(0, 0, 65, silver), depth=3, shadow=3),
                  sunk(circle(0, 0, 55, radial("#08122c", "#1c3460", reach=0.6)), depth=5))
    def tray(inset):
        x, y, cut = 512 - inset, 346 - inset, 62
        return (f"M{cut - x} {-y}H{x - cut}Q{x - cut} {cut - y} {x} {cut - y}V{y - cut}Q{x - cut} {y - cut} {x - cut} {y}"
                f"H{cut - x}Q{cut - x} {y - cut} {-x} {y - cut}V{cut - y}Q{cut - x} {cut - y} {cut - x} {-y}Z")
    flower = around(8, oval(0, -17, 5, 11, "#9cc4f4")) + circle(0, 0, 6, "#f0c850")
    keep(folder + "tray.jpg", BOARD, grained("0.004 0.09", 0.4, rect(*BOARD, down("#8c3c30", "#4c1c1c"))),
         raised(path(tray(0), silver), depth=5, shadow=10),
         sunk(path(tray(20), radial("#3c84d0", "#1c4c94", "#143468", reach=0.7)), depth=6),
         "".join(at(x, y, flower) for x in (-240, 0, 240) for y in (-105, 105)), line(grooves, "#7cb0f0", 40),
         sunk(line(grooves, "#10244c", 34), depth=4), *(hollow(column, row) for row in range(3) for column in range(4)))


CLOTH = "#b86878"


def bhilwara_loom():
    """A loom: patterns above, the pieces of cloth that make them on the left."""
    folder = "Beltrava/BhilwaraLoom/"
    fringe = "".join(line(f"M-{146 - y % 8 / 4} {y}H-130M{146 - y % 8 / 4} {y}H130", "#f0c8b8", 3) for y in range(-42, 46, 6))
    weave = "".join(line(f"M{x} -47V47", "#ffffff", 1.5, opacity=0.14) for x in range(-132, 136, 6)) + \
        "".join(line(f"M-134 {y}H134", "#401020", 1.5, opacity=0.16) for y in range(-42, 46, 6))
    folds = path("M-134 -47Q-67 -51 0 -47T134 -47V47Q67 51 0 47T-134 47Z",
                 across("#00000030", "#ffffff28", "#00000020", "#ffffff20", "#00000038"))
    keep(folder + "cloth.png", centred(300, 108),
         raised(fringe, path("M-134 -47Q-67 -51 0 -47T134 -47V47Q67 51 0 47T-134 47Z", CLOTH), depth=1, shadow=3), weave, folds)
    keep(folder + "slot.png", centred(300, 108), sunk(rect(-146, -50, 292, 100, "#3a2230", 8), depth=5))
    for size, width in (("fat", 30), ("thin", 15)):
        def strip(name, paint, edge, extra=""):
            keep(f"{folder}{size}_{name}.png", centred(width + 12, 92),
                 rect(-width / 2, -41, width, 82, paint, 5, stroke=edge, stroke_width=3), extra)
        strip("white", "#ffffff", "#50402c")
        strip("black", "#181418", "#e0c498")
        strip("green", "#30e050", "#083c14", "".join(circle(0, y, width * 0.26, "#083c14") for y in (-26, 0, 26)))
    warp = "".join(line(f"M{x} -350V350", "#f0d8b0", 2, opacity=0.35) for x in range(-216, 500, 12))
    roll = raised(grained("0.9 0.05", 0.12, rect(-218, 218, 714, 96, down("#a83050", "#f08098", "#782038"), 20)), depth=4) + \
        "".join(rect(x, 220, 10, 92, "#f8d078") for x in range(-190, 480, 44))
    keep(folder + "loom.jpg", BOARD, planks("#6c4430", "#543424"), sunk(rect(-528, -358, 262, 716, "#2c1c24", 14), depth=7),
         raised(rect(-250, -362, 778, 724, "#8c5434", 14)), sunk(rect(-226, -340, 730, 680, "#5c3448", 8), depth=7), warp, roll,
         *(emoji("🧵", x, 160, 66) for x in (-92, 139, 371)), vignette())


def loom_hint():
    """The four levels: below every pattern the cloths that make it, written as their lines."""
    levels = [["23", "12", "02"], ["01 12", "13 02", "03 1"], ["0 23 02", "01 1", "12 13"], ["12 13 2", "02 0", "1 01 3"]]
    def cloth(column, row, lines, paint, edge):
        x, y = column * 252, row * 62
        places = [x + 30 + 60 * int(place) + shift
                  for place in set(lines) for shift in ([0] if lines.count(place) == 1 else [-12, 12])]
        return (rect(x, y, 240, 56, CLOTH, 6) +
                "".join(rect(place - 6, y + 5, 12, 46, paint, 4, stroke=edge, stroke_width=2) for place in places))
    parts = []
    for level, (right, row) in zip(levels, ((0, 0), (3.2, 0), (0, 3.5), (3.2, 3.5))):
        for column, cloths in enumerate(level):
            parts.append(cloth(right + column, row, cloths.replace(" ", ""), "#181418", "#e0c498"))
            parts += [cloth(right + column, row + i, lines, "#ffffff", "#50402c") for i, lines in enumerate(cloths.split(), 1)]
    keep("Beltrava/BhilwaraLoom/solutions.png", (0, 0, 1550, 459), *parts)


def cipher_tablet():
    """A tablet full of inlaid shapes, and sheets with holes of the same shapes, in a frame."""
    folder, across_, down__ = "Tavrenne/CipherTablet/", 115, 110
    shapes = [loop(1), "M0 -1.1L1.1 0.85H-1.1Z", "M-0.9 -0.9H0.9V0.9H-0.9Z", star(5, 1.25, 0.55),
              "M-0.35 -1H0.35V-0.35H1V0.35H0.35V1H-0.35V0.35H-1V-0.35H-0.35Z",
              "M0.33 -0.94A1 1 0 1 0 0.33 0.94A1.1 1.1 0 0 1 0.33 -0.94Z"]
    def shape(kind, size, paint, **more):
        return path(shapes[kind], paint, transform=f"scale({size})", **more)
    for kind in range(6):
        keep(f"{folder}sign{kind + 1}.png", centred(84, 84), sunk(shape(kind, 27, "#f0c060"), depth=2))
        keep(f"{folder}glow{kind + 1}.png", centred(110, 110), blurred(6, shape(kind, 38, "#40f0ff")), shape(kind, 27, "#e8ffff"))
    def cut_out(kind, x, y, size):
        """A shape as part of a larger path, which is then a hole."""
        return group(shape(kind, size, "#000"), transform=f"translate({x} {y})")
    # The holes of each sheet: column and row from the lower left, and kind.
    for number, holes in enumerate(([(1, 0, 4), (3, 0, 2), (0, 1, 5), (1, 1, 6), (0, 2, 4), (1, 2, 3), (2, 2, 6)],
                                    [(1, 0, 1), (1, 1, 3), (3, 1, 4), (0, 2, 6), (1, 2, 5), (2, 2, 6), (3, 2, 5)])):
        places = [(kind - 1, (column - 1.5) * across_, (1 - row) * down__) for column, row, kind in holes]
        plate = painted(480, 360,
                        raised(grained("0.6 0.02", 0.2, rect(-234, -172, 468, 344, ("#b8bcc4", "#c89868")[number], 12)), depth=4,
                               shadow=0),
                        *(circle(x, y, 6, "#50545c") for x in (-218, 218) for y in (-156, 156)),
                        *(at(x, y, shape(kind, 42, "none", stroke="#282c34", stroke_width=0.16)) for kind, x, y in places))
        holes_ = painted(480, 360, *(cut_out(kind, x, y, 41) for kind, x, y in places))
        plate.putalpha(ImageChops.subtract(plate.getchannel("A"), holes_.getchannel("A")))
        store(f"{folder}sheet{number}.png", plate)
    ring = path(box(540, 420, 30) + box(462, 342, 10), slant("#9c6434", "#5c3414"))
    studs = "".join(raised(circle(x, y, 13, BRASS), depth=3, shadow=2) for x in (-250, 0, 250) for y in (-190, 190))
    keep(folder + "frame.png", centred(560, 440), raised(ring, depth=6, shadow=8), studs)
    keep(folder + "open.png", centred(560, 440), sunk(rect(-232, -172, 464, 344, "#5c1c2c", 8), depth=10),
         raised(ring, depth=6, shadow=8), studs, emoji("📜", 0, 0, 230))
    keep(folder + "tablet.jpg", BOARD, grained("0.02", 0.35, rect(*BOARD, slant("#5c6474", "#383e4c"))),
         raised(grained("0.03", 0.3, rect(-530, -360, 1060, 720, slant("#707c90", "#485064"), 30)), depth=8), vignette())


def make():
    for board in (salem_circuit_box, tulsa_cave_door, magic_blocks, washington_gears, keys_and_chains, san_francisco_keys,
                  ahmednagar_balls, bhilwara_loom, loom_hint, cipher_tablet):
        board()
