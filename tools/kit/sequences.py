"""The boards on which things are pressed in order. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *

GOLD = slant("#f8dc88", "#c8963c", "#7c5420")


def masonry(seed, colors, width=150, height=92, box=BOARD):
    chance, left, top = random.Random(seed), box[0], box[1]
    blocks = []
    for row in range(math.ceil(box[3] / height)):
        x = left - chance.uniform(0.2, 0.8) * width
        while x < left + box[2]:
            length = chance.uniform(0.8, 1.25) * width
            blocks.append(rect(x + 2, top + row * height + 2, length - 4, height - 4, chance.choice(colors), 9))
            x += length
    return rect(*box, "#14120f") + grained("0.03", 0.35, raised(*blocks, depth=4, shadow=0))


def sculpture():
    folder = "Tavrenne/Sculpture/"
    stone, dark = across("#8c8a80", "#c8c4b4", "#7c7a70"), across("#6c6a62", "#a8a496", "#605e56")
    gem = path("M0 -15L12 0L0 15L-12 0Z", "#e83040", stroke="#ffd0d0", stroke_width=2)
    coin = circle(0, 0, 19, GOLD) + circle(0, 0, 12, "none", stroke="#7c5420", stroke_width=3)
    drop = path("M0 -22Q16 6 0 14Q-16 6 0 -22Z", "#30c070", stroke="#d0ffe0", stroke_width=2)
    blue = path(star(5, 17, 7), "#60a8f8", stroke="#e0f0ff", stroke_width=2)
    braid = "".join(path(f"M0 {y}q15 10 0 22q-15 -12 0 -22Z", dark, stroke="#48463f", stroke_width=2) for y in range(0, 80, 17))
    crown = path("M-92 0L-104 -78L-58 -34L-34 -92L0 -40L34 -92L58 -34L104 -78L92 0Z", GOLD)
    face = [raised(path("M-88 -260H88Q100 -170 84 -105Q60 -40 0 -34Q-60 -40 -84 -105Q-100 -170 -88 -260Z", stone), depth=6),
            path("M-64 -196q26 -20 50 0l-4 10q-20 -12 -42 0ZM64 -196q-26 -20 -50 0l4 10q20 -12 42 0Z", "#5c5a52"),
            *(oval(x, -168, 18, 10, "#4c4a44") + circle(x, -168, 6, "#d8d4c4") for x in (-38, 38)),
            raised(path("M-10 -178L-19 -126Q0 -112 19 -126L10 -178Z", stone), depth=3, shadow=1),
            path("M-46 -100Q-20 -122 0 -108Q20 -122 46 -100Q20 -92 0 -96Q-20 -92 -46 -100Z", dark, stroke="#48463f", stroke_width=2),
            path("M-84 -110Q-70 -60 -40 -50H40Q70 -60 84 -110Q90 -20 30 -4H-30Q-90 -20 -84 -110Z", dark, stroke="#48463f",
                 stroke_width=2)]
    bust = [raised(path("M-250 205Q-258 60 -150 22Q-70 0 -62 -50H62Q70 0 150 22Q258 60 250 205Z", stone), depth=8),
            line("M-190 52Q-90 152 0 158Q90 152 190 52", "#b08030", 7),
            *(at(x, y, raised(coin, depth=2, shadow=2)) for x, y in ((-160, 81), (-96, 128), (96, 128), (160, 81))),
            *(at(x, 183, blue) for x in (-200, -100, 0, 100, 200)),
            *(raised(path(f"M{side * 88} -190q{side * 26} -8 {side * 22} 26q{side * -4} 26 {side * -24} 26Z", stone), depth=3) +
              at(side * 103, -112, drop) for side in (-1, 1)),
            *face, *(at(x, -16, braid) for x in (-36, 0, 36)),
            at(0, -250, raised(crown, depth=4)), *(at(x, -266, gem) for x in range(-75, 76, 30))]
    keep(folder + "sculpture.jpg", BOARD, masonry(3, ["#4c4238", "#564a3e", "#44392f", "#5c5042"]),
         at(-150, 0, sunk(path("M-330 370V-120Q-310 -420 0 -430Q310 -420 330 -120V370Z", radial("#3c342c", "#16120e")), depth=14),
            glow(0, -150, 330, "#ffc878", 0.35), *bust,
            raised(grained("0.03", 0.3, rect(-385, 205, 770, 165, dark, 8)), depth=8),
            *(sunk(rect(x - 57, 232, 114, 114, "#3c3a34", 12), depth=6) for x in range(-310, 311, 124))),
         sheet(382, -85, 235, 500, "#ecdcb0", turn=1.5), vignette())
    for name, piece in (("crown", at(0, 27, crown, scale=0.62)), ("gem", at(0, 0, gem, scale=2.4)), ("braid", at(0, -48, braid)),
                        ("coin", at(0, 0, coin, scale=2)), ("earring", at(0, 8, drop, scale=2.2)), ("star", at(0, 3, blue, scale=2.2))):
        keep(f"{folder}{name}.png", centred(140, 104), raised(piece, depth=1, shadow=2))


def gisborne_stair_gate():
    folder = "Korvanth/GisborneStairGate/"
    mossy = ["#5c6850", "#687458", "#545f4a", "#727c60"]
    steps = ""
    for step in range(9):
        y, half = 330 - step * 48 + step * step * 1.2, 205 - step * 13
        steps += rect(-half, y - 46, 2 * half, 50, down("#c8c098", "#7c7858")) + rect(-half, y - 46, 2 * half, 11, "#e8e0b8")
    keep(folder + "wall.jpg", BOARD, masonry(7, mossy, 130, 74),
         at(-310, 0, raised(rect(-225, -362, 450, 724, "#48503c", 10), depth=7), rect(-190, -328, 380, 668, down("#fff0b0", "#b8c888", "#3c4830")),
            glow(0, -210, 260, "#fff8d0"), steps,
            *(emoji(plant, x, y, size) for plant, x, y, size in (("🌿", -205, -330, 90), ("🌿", 200, -335, 100), ("🌿", 212, 320, 80)))),
         raised(grained("0.03", 0.3, rect(-45, -350, 560, 108, "#b8ac84", 12)), depth=5),
         circle(90, -296, 15, "#3c2c18"), digits("= 1", 150, -282, 44, "#3c2c18"), rect(250, -306, 92, 20, "#3c2c18", 9),
         digits("= 5", 398, -282, 44, "#3c2c18"), vignette())
    bamboo = across("#7c5a28", "#d8b060", "#a88038", "#68481c")
    keep(folder + "fence.png", (-190, -330, 380, 660),
         raised(*(path(f"M{x - 16} -290L{x} -328L{x + 16} -290V322H{x - 16}Z", bamboo) for x in range(-160, 161, 64)),
                *(rect(-190, y, 380, 30, down("#c89c50", "#7c5424"), 8) for y in (-210, 20, 240)), depth=3, shadow=4),
         *(line(f"M{x - 18} {y - 4}l36 38m0 -38l-36 38", "#e8d8a8", 5) for x in range(-160, 161, 64) for y in (-210, 20, 240)))
    for stone, (bars, dots) in enumerate([(0, 3), (0, 4), (1, 0), (1, 2), (1, 4), (2, 0), (2, 3)], 1):
        def numeral(color):
            top = -(bars * 27 + (24 if dots else 0)) / 2
            return "".join(circle((dot - (dots - 1) / 2) * 27, top + 10, 9.5, color) for dot in range(dots)) + \
                "".join(rect(-50, top + (27 if dots else 3) + bar * 27, 100, 17, color, 8) for bar in range(bars))
        shape = path("M-82 -38Q-80 -52 -62 -54L58 -57Q80 -56 82 -36L80 38Q78 54 60 54L-60 56Q-80 54 -82 36Z", "#b4b094")
        keep(f"{folder}stone{stone}.png", centred(184, 134), raised(grained("0.03", 0.3, shape), depth=6), numeral("#2c2818"))
        keep(f"{folder}pressed{stone}.png", centred(184, 134), sunk(grained("0.03", 0.3, path("M-82 -38Q-80 -52 -62 -54L58 -57Q80 -56 82 -36L80 38Q78 54 60 54L-60 56Q-80 54 -82 36Z", "#44462f")), depth=11),
             blurred(5, numeral("#ffc040")), numeral("#fff4c0"))


def omaha_passage():
    folder = "Korvanth/OmahaPassage/"
    chance = random.Random(5)
    stars = "".join(circle(chance.uniform(-200, 200), chance.uniform(-110, 130), chance.uniform(1, 3.4), "#fff8d8") for _ in range(60))
    steps = "".join(rect(-230 + step * 17, 330 - step * 36, 460 - step * 34, 38, down("#8890a8", "#3c4460")) for step in range(5))
    sockets = "".join(at(*at_, sunk(circle(0, 0, 68, "#1c2430"), depth=8), circle(0, 0, 71, "none", stroke="#d0b060", stroke_width=4))
                      for at_ in ((-math.cos(math.radians(8 + 164 / 7 * i)) * 440, 255 - math.sin(math.radians(8 + 164 / 7 * i)) * 405) for i in range(8)))
    keep(folder + "passage.jpg", BOARD, masonry(11, ["#50586c", "#5c647a", "#485064", "#646c80"], 140, 80),
         path("M-345 370V250Q-335 -76 0 -80Q335 -76 345 250V370Z", down("#0c1238", "#28386c", "#5c4c6c")), stars, steps,
         raised(grained("0.03", 0.3, path("M-530 370V230Q-520 -242 0 -246Q520 -242 530 230V370H340V250Q330 -66 0 -70Q-330 -66 -340 250V370Z", "#7c849c")), depth=9),
         sockets,
         raised(grained("0.03", 0.3, rect(-210, -358, 420, 96, "#8c94a8", 14)), depth=5), emoji("🌑", -140, -310, 66), emoji("🌒", -50, -310, 66), emoji("🌓", 40, -310, 66),
         *(circle(x, -308, 7, "#20283c") for x in (110, 138, 166)), vignette())
    keep(folder + "month.png", centred(560, 380), *(emoji(moon, x, y - 20, 120) + digits(i, x, y + 84, 38, "#f0d898")
                                                    for i, (moon, (x, y)) in enumerate(zip("🌑🌒🌓🌔🌕🌖🌗🌘", grid(4, 2, 138, 188)), 1)))


def ballia_barrels():
    folder = "Beltrava/BalliaBarrels/"
    def head(light, dark):
        return group(circle(0, 0, 96, light), *(line(f"M{x} -{math.sqrt(92 * 92 - x * x):.0f}V{math.sqrt(92 * 92 - x * x):.0f}", dark, 3) for x in range(-66, 67, 33)))
    hoop = path(loop(108) + loop(90), down("#9aa0a8", "#4c5058"))
    keep(folder + "barrel.png", centred(236, 236), raised(grained("0.09 0.004", 0.3, head("#c88c4c", "#7c5024")), hoop, depth=5))
    keep(folder + "pressed.png", centred(236, 236), sunk(grained("0.09 0.004", 0.3, head("#6c4420", "#3c240c")), depth=16), hoop,
         circle(0, 0, 90, "none", stroke="#ffd060", stroke_width=6))
    keep(folder + "chain.png", centred(600, 380), *(emoji(sign, x - 14, y, 82) + (line(f"M{x + 36} {y}h20m-8 -8l8 8l-8 8", "#f0d898", 5) if i < 9 else "")
                                                    for i, (sign, (x, y)) in enumerate(zip(["🍋", "🌿", "🍯", "🥥", "🍋", "🧄", "🌶️", "🍋", "🍯", "🌰"], grid(5, 2, 118, 150)))))
    keep(folder + "cellar.jpg", BOARD, masonry(2, ["#6c4434", "#7c5040", "#5c3a2c"], 96, 46), glow(0, -120, 560, "#ffb050", 0.35),
         *(shadow(-530, y, 1060, 22) + raised(grained("0.004 0.09", 0.4, rect(-532, y, 1064, 24, "#8c5c30", 5)), depth=3) for y in (-119, 119, 346)), vignette())


def faridabad_knives():
    folder = "Beltrava/FaridabadKnives/"
    steel = across("#8c98a4", "#f4f8fc", "#a8b4c0", "#78848f")
    def middle(kind, t):
        """How far a blade leaves its line, from its handle (0) to its tip (1)."""
        return (0, 17 * math.sin(t * 4 * math.pi), 46 * math.sin(t * math.pi / 2) ** 2 - 14, 0)[kind] 
    def blade(kind):
        left, right = [], []
        for step in range(61):
            t = step / 60
            half = 24 * min(1, (1 - t) * (2.6, 3, 2.4, 3)[kind]) ** 0.7
            tooth = 9 * (step % 6) / 6 if kind == 3 and 3 < step < 54 else 0
            left.append((middle(kind, t) - half, t * 262))
            right.append((middle(kind, t) + half - tooth, t * 262))
        return polygon(left + right[::-1])
    def cut(kind):
        points = [(9 if t % 2 else -9, t * 13) for t in range(17)] if kind == 3 else [(middle(kind, t / 40), t * 5.2) for t in range(41)]
        return "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in points)
    hilts = ("#a83028", "#286048", "#28508c", "#7c3c88")
    for knife in range(4):
        keep(f"{folder}knife{knife}.png", (-80, -110, 160, 390), raised(path(blade(knife), steel), depth=3),
             raised(path("M-15 -92Q0 -104 15 -92L12 -8H-12Z", hilts[knife]), rect(-46, -14, 92, 17, GOLD, 8), circle(0, -92, 16, GOLD), depth=3))
        keep(f"{folder}glow{knife}.png", (-100, -130, 200, 430), blurred(11, line(blade(knife), "#ffd048", 26), line("M0 -90V0M-44 -6H44", "#ffd048", 40)))
    plank = at(0, -284, raised(grained("0.004 0.09", 0.45, rect(-525, -62, 1050, 124, "#b88850", 14)), depth=5),
               *(at(x, 0, digits(number, 0, 15, 42, "#5c3414"), at(34, 0, line(cut(knife), "#4c2c10", 13), line(cut(knife), "#180c04", 5), turn=-90, scale=0.85))
                 for number, (x, knife) in enumerate(zip((-490, -232, 26, 284), (2, 3, 1, 0)), 1)))
    keep(folder + "wall.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, radial("#9c4838", "#5c2024", reach=0.8))),
         *(at(x, y, path(star(8, 15, 6), "#00000030")) for x, y in grid(14, 9, 80, 84)),
         *(raised(path(f"M{x - 112} 340V-150Q{x - 108} -186 {x - 60} -190Q{x - 18} -192 {x} -214Q{x + 18} -192 {x + 60} -190Q{x + 108} -186 {x + 112} -150V340Z", "#d8b878"), depth=5) +
           sunk(path(f"M{x - 96} 196V-140Q{x - 90} -170 {x - 50} -174Q{x - 16} -176 {x} -192Q{x + 16} -176 {x + 50} -174Q{x + 90} -170 {x + 96} -140V196Z", down("#2c3848", "#182028")), depth=9)
           for x in (-408, -136, 136, 408)), plank, vignette())


def tirupur_arrows():
    folder = "Beltrava/TirupurArrows/"
    flower = "".join(at(0, 0, path("M0 -70Q17 -48 0 -30Q-17 -48 0 -70Z", "#00000038"), turn=degrees) for degrees in range(0, 360, 45))
    for name, paint, rim in (("off", radial("#a8683c", "#6c3c1c", reach=0.7), "#4c2810"), ("on", radial("#fff0a0", "#f0a828", reach=0.7), "#fffbe0")):
        keep(f"{folder}{name}.png", centred(164, 164), raised(rect(-74, -74, 148, 148, paint, 20), depth=5, shadow=3), flower,
             rect(-66, -66, 132, 132, "none", 14, stroke=rim, stroke_width=3))
    keep(folder + "pointer.png", centred(164, 164), path("M0 -75L33 -35H-33Z", "#fff4d0", stroke="#2c1408", stroke_width=5, stroke_linejoin="round"))
    petals = "".join(at(0, 0, path("M0 -150Q60 -96 0 -40Q-60 -96 0 -150Z", "#c07038", stroke="#5c2c10", stroke_width=4), turn=degrees) for degrees in range(0, 360, 30))
    lamp = path("M-60 -10Q0 46 60 -10L38 40H-38ZM-14 38H14V120H-14ZM-52 118H52V136H-52Z", GOLD)
    keep(folder + "floor.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, radial("#7c4468", "#3c2040", reach=0.8))),
         *(at(x, y, petals, scale=0.5, turn=15) for x, y in grid(8, 6, 160, 150)), rect(*BOARD, "#2c1430", opacity=0.55),
         raised(rect(-528, -358, 716, 716, "#4c2444", 26), depth=6), sunk(rect(-512, -342, 684, 684, "#2c1428", 18), depth=8),
         raised(path("M225 362V-190Q230 -290 362 -345Q494 -290 500 -190V362Z", "#c08858"), depth=7),
         sunk(path("M250 362V-180Q255 -262 362 -310Q469 -262 475 -180V362Z", down("#48285c", "#1c1030")), depth=10),
         *(at(362, y, raised(lamp, depth=3)) for y in (-80, 195)), vignette())


def saharanpur_fuel_tank():
    folder = "Beltrava/SaharanpurFuelTank/"
    metal = across("#5c6870", "#c8d4dc", "#8c98a0", "#4c565e")
    def ring(radius, *parts):
        return "".join(at(0, 0, at(0, -radius, *parts), turn=360 * i / 7) for i in range(7))
    points = [polar(62, 360 * i / 7) for i in range(7)]
    way = [points[i] for i in (3, 6, 2, 5, 1, 4, 0)]
    star_way = "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in way)
    (x1, y1), (x2, y2) = way[-2:]
    tip = at(x2 + (x1 - x2) * 0.16, y2 + (y1 - y2) * 0.16, path("M0 -13L11 9H-11Z", "#b02820"), turn=math.degrees(math.atan2(x2 - x1, y1 - y2)))
    sticker = "".join(circle(x, y, 9, "#28303c") for x, y in points) + line(star_way, "#b02820", 4) + circle(*way[0], 14, "#28a048", stroke="#fff", stroke_width=3) + tip
    body = raised(grained("0.02", 0.2, path("M-560 -330H560V330H-560Z", down("#d8a830", "#f0c848", "#a87818", "#6c4c0c"))), depth=8)
    keep(folder + "tank.jpg", BOARD, rect(*BOARD, "#242c34"), body, *(rect(x, -330, 12, 660, "#00000038") for x in (-520, 505)),
         *(circle(x, y, 8, "#00000050") + circle(x - 1, y - 2, 6, "#e8c868") for x in range(-480, 500, 60) for y in (-308, 308)),
         at(-150, 0, sunk(circle(0, 0, 342, down("#8c6410", "#c89828")), depth=6)),
         raised(rect(232, -250, 280, 300, "#f4f0e0", 12), depth=2), rect(242, -240, 260, 280, "none", 8, stroke="#b02820", stroke_width=4),
         at(372, -96, sticker, scale=1.75), emoji("⛽", 372, 185, 150), vignette())
    keep(folder + "lid.png", centred(500, 500), raised(circle(0, 0, 238, metal), depth=6), ring(212, sunk(circle(0, 0, 17, "#14181c"), depth=4)),
         raised(circle(0, 0, 182, radial("#a8b4bc", "#68747c")), depth=7), *(circle(0, 0, radius, "none", stroke="#00000030", stroke_width=3) for radius in (65, 110, 150)),
         emoji("🔥", 0, -12, 110))
    bolt = path("M-32 -58L-18 -66H18L32 -58V-22H-32Z", metal) + rect(-20, -24, 40, 84, across("#68747c", "#e8f0f4", "#78848c"), 5) + \
        "".join(line(f"M-19 {y}l38 7", "#00000060", 4) for y in range(-14, 54, 11))
    keep(folder + "bolt.png", centred(90, 150), raised(bolt, depth=3, turns=True))
    keep(folder + "open.png", centred(440, 440), sunk(circle(0, 0, 184, radial("#e88c28", "#8c3c08", "#200c04", reach=0.6)), depth=22),
         *(oval(x, y, width, 9, "#ffd080", opacity=0.6) for x, y, width in ((-50, -30, 70), (50, 40, 85), (-30, 90, 40))),
         at(-128, -110, raised(oval(0, 0, 96, 132, metal), depth=6), oval(0, 0, 66, 98, "none", stroke="#00000040", stroke_width=4), turn=-35))


def make():
    for board in (sculpture, gisborne_stair_gate, omaha_passage, ballia_barrels, faridabad_knives, tirupur_arrows, saharanpur_fuel_tank):
        board()
