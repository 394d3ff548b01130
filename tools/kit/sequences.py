"""The boards on which things are pressed in order. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *
from sounds import BELL, note, sound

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
            path("M-46 -100Q-20 -122 0 -108Q20 -122 46 -100Q20 -92 0 -96Q-20 -92 -46 -100Z", dark, stroke="#48463f",
                 stroke_width=2),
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
         at(-150, 0, sunk(path("M-330 370V-120Q-310 -420 0 -430Q310 -420 330 -120V370Z", radial("#3c342c", "#16120e")),
                          depth=14),
            glow(0, -150, 330, "#ffc878", 0.35), *bust,
            raised(grained("0.03", 0.3, rect(-385, 205, 770, 165, dark, 8)), depth=8),
            *(sunk(rect(x - 57, 232, 114, 114, "#3c3a34", 12), depth=6) for x in range(-310, 311, 124))),
         sheet(382, -85, 235, 500, "#ecdcb0", turn=1.5), vignette())
    for name, piece in (("crown", at(0, 27, crown, scale=0.62)), ("gem", at(0, 0, gem, scale=2.4)), ("braid", at(0, -48, braid)),
                        ("coin", at(0, 0, coin, scale=2)), ("earring", at(0, 8, drop, scale=2.2)),
                        ("star", at(0, 3, blue, scale=2.2))):
        keep(f"{folder}{name}.png", centred(140, 104), raised(piece, depth=1, shadow=2))


def gisborne_stair_gate():
    folder = "Korvanth/GisborneStairGate/"
    mossy = ["#5c6850", "#687458", "#545f4a", "#727c60"]
    steps = ""
    for step in range(9):
        y, half = 330 - step * 48 + step * step * 1.2, 205 - step * 13
        steps += rect(-half, y - 46, 2 * half, 50, down("#c8c098", "#7c7858")) + rect(-half, y - 46, 2 * half, 11, "#e8e0b8")
    keep(folder + "wall.jpg", BOARD, masonry(7, mossy, 130, 74),
         at(-310, 0, raised(rect(-225, -362, 450, 724, "#48503c", 10), depth=7),
            rect(-190, -328, 380, 668, down("#fff0b0", "#b8c888", "#3c4830")), glow(0, -210, 260, "#fff8d0"), steps,
            *(emoji(plant, x, y, size)
              for plant, x, y, size in (("🌿", -205, -330, 90), ("🌿", 200, -335, 100), ("🌿", 212, 320, 80)))),
         raised(grained("0.03", 0.3, rect(-45, -350, 560, 108, "#b8ac84", 12)), depth=5),
         *(circle(x, -296, 15, "#3c2c18") for x in (40, 78, 172, 210, 248)), digits("+", 125, -280, 48, "#3c2c18"),
         digits("=", 302, -280, 48, "#3c2c18"), rect(342, -308, 100, 24, "#3c2c18", 10), vignette())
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
        keep(f"{folder}pressed{stone}.png", centred(184, 134),
             sunk(grained("0.03", 0.3,
                          path("M-82 -38Q-80 -52 -62 -54L58 -57Q80 -56 82 -36L80 38Q78 54 60 54L-60 56Q-80 54 -82 36Z",
                               "#44462f")),
                  depth=11),
             blurred(5, numeral("#ffc040")), numeral("#fff4c0"))


def omaha_passage():
    folder = "Korvanth/OmahaPassage/"
    chance = random.Random(5)
    stars = "".join(circle(chance.uniform(-200, 200), chance.uniform(-25, 170), chance.uniform(1, 3.4), "#fff8d8")
                    for _ in range(60))
    steps = "".join(rect(-230 + step * 17, 330 - step * 36, 460 - step * 34, 38, down("#8890a8", "#3c4460"))
                    for step in range(5))
    sockets = "".join(at(*at_, sunk(circle(0, 0, 68, "#1c2430"), depth=8),
                         circle(0, 0, 71, "none", stroke="#d0b060", stroke_width=4))
                      for at_ in ((-math.cos(math.radians(8 + 164 / 7 * i)) * 440,
                                   255 - math.sin(math.radians(8 + 164 / 7 * i)) * 405)
                                  for i in range(8)))
    opening, view = "M-341 374V250Q-331 -67 0 -71Q331 -67 341 250V374Z", (-345, -80, 690, 450)
    moon = path("M40 -92A100 100 0 1 0 40 92A76 76 0 1 1 40 -92Z", "#4c546c")
    door = raised(grained("0.02", 0.4, path(opening, down("#788098", "#4c5470"))), depth=5, shadow=0) + \
        sunk(at(10, 190, moon), line("M0 -66V62M0 318V370", "#3c4458", 6), depth=5) + \
        circle(0, 190, 128, "none", stroke="#3c445880", stroke_width=7)
    keep(folder + "door.png", view, door)
    keep(folder + "opening.png", view, path(opening, down("#0c1238", "#28386c", "#5c4c6c")), stars, steps)
    keep(folder + "passage.jpg", BOARD, masonry(11, ["#50586c", "#5c647a", "#485064", "#646c80"], 140, 80), door,
         raised(grained("0.03", 0.3,
                        path("M-530 370V230Q-520 -242 0 -246Q520 -242 530 230V370H340V250Q330 -66 0 -70Q-330 -66 -340 250V370Z",
                             "#7c849c")),
                depth=9),
         sockets, raised(grained("0.03", 0.3, rect(-210, -358, 420, 96, "#8c94a8", 14)), depth=5), emoji("🌑", -140, -310, 66),
         emoji("🌒", -50, -310, 66), emoji("🌓", 40, -310, 66), *(circle(x, -308, 7, "#20283c") for x in (110, 138, 166)),
         vignette())
    keep(folder + "month.png", centred(560, 380),
         *(emoji(moon, x, y - 20, 120) + digits(i, x, y + 84, 38, "#f0d898")
           for i, (moon, (x, y)) in enumerate(zip("🌑🌒🌓🌔🌕🌖🌗🌘", grid(4, 2, 138, 188)), 1)))


def ballia_barrels():
    folder = "Beltrava/BalliaBarrels/"
    def head(light, dark):
        return group(circle(0, 0, 96, light),
                     *(line(f"M{x} -{math.sqrt(92 * 92 - x * x):.0f}V{math.sqrt(92 * 92 - x * x):.0f}", dark, 3)
                       for x in range(-66, 67, 33)))
    hoop = path(loop(108) + loop(90), down("#9aa0a8", "#4c5058"))
    keep(folder + "barrel.png", centred(236, 236),
         raised(grained("0.09 0.004", 0.3, head("#c88c4c", "#7c5024")), hoop, depth=5))
    keep(folder + "pressed.png", centred(236, 236),
         sunk(grained("0.09 0.004", 0.3, head("#6c4420", "#3c240c")), depth=16), hoop,
         circle(0, 0, 90, "none", stroke="#ffd060", stroke_width=6))
    def rimmed(width, *size_and_parts):
        picture = painted(*size_and_parts)
        rim = Image.new("RGBA", picture.size, "#fff8e8")
        rim.putalpha(picture.getchannel("A").filter(ImageFilter.MaxFilter(width)).filter(ImageFilter.GaussianBlur(width / 9)))
        return Image.alpha_composite(rim, picture)
    for name, character in zip(("lemon", "herb", "honey", "coconut", "garlic", "chilli", "chestnut"), "🍋🌿🍯🥥🧄🌶🌰"):
        store(f"{folder}{name}.png", rimmed(13, 160, 160, emoji(character, 0, 0, 132)))
    places = grid(5, 2, 118, 150)
    signs = rimmed(7, 600, 380, *(emoji(sign, x - 14, y, 74) for sign, (x, y) in zip("🍋🌿🍯🍋🥥🧄🌶🌰🧄🌿", places)))
    arrows = painted(600, 380, *(line(f"M{x + 35} {y}h22m-9 -9l9 9l-9 9", "#f0d898", 6) for x, y in places[:-1]))
    store(folder + "chain.png", Image.alpha_composite(signs, arrows))
    keep(folder + "cellar.jpg", BOARD, masonry(2, ["#6c4434", "#7c5040", "#5c3a2c"], 96, 46),
         glow(0, -120, 560, "#ffb050", 0.35),
         *(shadow(-530, y, 1060, 22) + raised(grained("0.004 0.09", 0.4, rect(-532, y, 1064, 24, "#8c5c30", 5)), depth=3)
           for y in (-119, 119, 346)),
         vignette())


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
        points = [(x, (0, 12 * math.sin(x / 8 + 8), 20 - x * x / 140 + x * 0.07, x // 8 % 2 * 14 - 7)[kind])
                  for x in range(-64, 65, 8 if kind == 3 else 4)]
        return "M" + "L".join(f"{x} {y:.1f}" for x, y in points)
    hilts = ("#a83028", "#286048", "#28508c", "#7c3c88")
    for knife in range(4):
        keep(f"{folder}knife{knife}.png", (-80, -110, 160, 390), raised(path(blade(knife), steel), depth=3),
             raised(path("M-15 -92Q0 -104 15 -92L12 -8H-12Z", hilts[knife]), rect(-46, -14, 92, 17, GOLD, 8),
                    circle(0, -92, 16, GOLD), depth=3))
        keep(f"{folder}glow{knife}.png", (-100, -130, 200, 430),
             blurred(11, line(blade(knife), "#ffd048", 26), line("M0 -90V0M-44 -6H44", "#ffd048", 40)))
    def log(x, radius, rings, outermost, knife):
        """Its cut tells the knife, and its rings the tree's age. The thickest log isn't from the oldest tree."""
        wood = (raised(circle(0, 0, radius, "#5c3418"), depth=4, shine="#ffffff50") +
                circle(0, 0, radius - 8, radial("#f4d090", "#d49c54")))
        return at(x, -270, wood,
                  *(circle(0, 0, 19 + (outermost - 19) * i / (rings - 1), "none", stroke="#84481c", stroke_width=4.5)
                    for i in range(rings)),
                  at(0, 45, sunk(line(cut(knife), "#1c0c04", 8.5), depth=2), turn=-4))
    logs = (log(*each) for each in ((-400, 91, 4, 70, 1), (-134, 94, 2, 49, 2), (140, 91, 5, 73, 0), (402, 90, 3, 63, 3)))
    board = grained("0.004 0.09", 0.45, rect(-540, -176, 1080, 20, "#b88850", 5))
    shelf = rect(-540, -370, 1080, 210, "#00000050"), raised(board, depth=4)
    cases = at(0, 40,
               *(raised(path(f"M{x - 112} 340V-150Q{x - 108} -186 {x - 60} -190Q{x - 18} -192 {x} -214"
                             f"Q{x + 18} -192 {x + 60} -190Q{x + 108} -186 {x + 112} -150V340Z", "#d8b878"),
                        depth=5) +
                 sunk(path(f"M{x - 96} 196V-140Q{x - 90} -170 {x - 50} -174Q{x - 16} -176 {x} -192"
                           f"Q{x + 16} -176 {x + 50} -174Q{x + 90} -170 {x + 96} -140V196Z", down("#2c3848", "#182028")),
                      depth=9)
                 for x in (-458, -153, 153, 458)),
               scale=0.89)
    keep(folder + "wall.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, radial("#9c4838", "#5c2024", reach=0.8))),
         *(at(x, y, path(star(8, 15, 6), "#00000030")) for x, y in grid(14, 9, 80, 84)), *shelf, cases, vignette(), *logs)


def tirupur_arrows():
    folder = "Beltrava/TirupurArrows/"
    flower = "".join(at(0, 0, path("M0 -70Q17 -48 0 -30Q-17 -48 0 -70Z", "#00000038"), turn=degrees)
                     for degrees in range(0, 360, 45))
    for name, paint, rim in (("off", radial("#a8683c", "#6c3c1c", reach=0.7), "#4c2810"),
                             ("on", radial("#fff0a0", "#f0a828", reach=0.7), "#fffbe0")):
        keep(f"{folder}{name}.png", centred(164, 164), raised(rect(-74, -74, 148, 148, paint, 20), depth=5, shadow=3), flower,
             rect(-66, -66, 132, 132, "none", 14, stroke=rim, stroke_width=3))
    keep(folder + "pointer.png", centred(164, 164),
         path("M0 -75L33 -35H-33Z", "#fff4d0", stroke="#2c1408", stroke_width=5, stroke_linejoin="round"))
    petals = "".join(at(0, 0, path("M0 -150Q60 -96 0 -40Q-60 -96 0 -150Z", "#c07038", stroke="#5c2c10", stroke_width=4),
                        turn=degrees)
                     for degrees in range(0, 360, 30))
    lamp = path("M-60 -10Q0 46 60 -10L38 40H-38ZM-14 38H14V120H-14ZM-52 118H52V136H-52Z", GOLD)
    keep(folder + "floor.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, radial("#7c4468", "#3c2040", reach=0.8))),
         *(at(x, y, petals, scale=0.5, turn=15) for x, y in grid(8, 6, 160, 150)), rect(*BOARD, "#2c1430", opacity=0.55),
         raised(rect(-528, -358, 716, 716, "#4c2444", 26), depth=6), sunk(rect(-512, -342, 684, 684, "#2c1428", 18), depth=8),
         raised(path("M225 362V-190Q230 -290 362 -345Q494 -290 500 -190V362Z", "#c08858"), depth=7),
         sunk(path("M250 362V-180Q255 -262 362 -310Q469 -262 475 -180V362Z", down("#48285c", "#1c1030")), depth=10),
         *(at(362, y, raised(lamp, depth=3), sunk(circle(0, -65, 62, glass, stroke="#a898c0", stroke_width=3), depth=6))
           for y, glass in ((-80, radial("#5c9c70", "#1c4430")), (195, radial("#a85860", "#481820")))),
         vignette())


def saharanpur_fuel_tank():
    folder = "Beltrava/SaharanpurFuelTank/"
    metal = across("#5c6870", "#c8d4dc", "#8c98a0", "#4c565e")
    def ring(radius, *parts):
        return "".join(at(0, 0, at(0, -radius, *parts), turn=360 * i / 7) for i in range(7))
    def can(size, quarters):
        """Its number is what it holds when it is full."""
        number, top = digits(size, 0, 11, 30, "#fff8e8"), 38 - 19 * quarters
        return (raised(path("M-37 44V-26L-23 -42H37V44ZM-8 -42V-54H25V-42H17V-47H0V-42Z", "#35414a"), depth=2, shadow=2) +
                path(f"M-31 38V{max(top, -25)}L{-17 if quarters == 4 else -31} {top}H31V38Z", down("#ffb43c", "#e0701c")) +
                line("M-31 19h12M-31 0h12M-31 -19h12M31 19h-12M31 0h-12M31 -19h-12", "#fff8e8", 2.5) +
                group(number, stroke="#2c1408", stroke_width=5, stroke_linejoin="round") + number)
    cans = ((80, 3), (40, 4), (80, 1), (40, 1), (100, 2), (60, 2), (20, 3))  # 60, 40, 20, 10, 50, 30 and 15 by bolt
    body = raised(grained("0.02", 0.2, path("M-560 -330H560V330H-560Z", down("#d8a830", "#f0c848", "#a87818", "#6c4c0c"))),
                  depth=8)
    keep(folder + "tank.jpg", BOARD, rect(*BOARD, "#242c34"), body, *(rect(x, -330, 12, 660, "#00000038") for x in (-520, 505)),
         *(circle(x, y, 8, "#00000050") + circle(x - 1, y - 2, 6, "#e8c868") for x in range(-480, 500, 60) for y in (-308, 308)),
         at(-150, 0, sunk(circle(0, 0, 342, down("#8c6410", "#c89828")), depth=6)),
         raised(rect(232, -250, 280, 300, "#f4f0e0", 12), depth=2),
         rect(242, -240, 260, 280, "none", 8, stroke="#b02820", stroke_width=4), at(325, -96, can(12, 2), scale=1.7),
         digits("=", 412, -78, 56, "#28303c"), digits(6, 465, -76, 62, "#28303c"), emoji("⛽", 372, 185, 150), vignette())
    keep(folder + "lid.png", centred(500, 500), raised(circle(0, 0, 238, metal), depth=6),
         ring(212, sunk(circle(0, 0, 17, "#14181c"), depth=4)), raised(circle(0, 0, 182, radial("#a8b4bc", "#68747c")), depth=7),
         *(circle(0, 0, radius, "none", stroke="#00000030", stroke_width=3) for radius in (55, 177)),
         *(at(*polar(122, 360 * i / 7), can(*each), scale=1.02) for i, each in enumerate(cans)), emoji("🔥", 0, -4, 60))
    bolt = (path("M-32 -58L-18 -66H18L32 -58V-22H-32Z", metal) +
            rect(-20, -24, 40, 84, across("#68747c", "#e8f0f4", "#78848c"), 5) +
            "".join(line(f"M-19 {y}l38 7", "#00000060", 4) for y in range(-14, 54, 11)))
    keep(folder + "bolt.png", centred(90, 150), raised(bolt, depth=3, turns=True))
    keep(folder + "open.png", centred(600, 600),
         sunk(circle(0, 0, 184, radial("#e88c28", "#8c3c08", "#200c04", reach=0.6)), depth=22),
         *(oval(x, y, width, 9, "#ffd080", opacity=0.6) for x, y, width in ((-50, -30, 70), (50, 40, 85), (-30, 90, 40))),
         at(-128, -110, raised(oval(0, 0, 96, 132, metal), depth=6),
            oval(0, 0, 66, 98, "none", stroke="#00000040", stroke_width=4), turn=-35))


# As they have to lie, by headdress, face and mouth. No other row has these ends, and neighbours that differ in one thing only.
MASKS = [
    (2, 0, 0), (2, 1, 0), (0, 1, 0), (0, 0, 0), (0, 2, 0), (0, 2, 2), (0, 2, 1), (1, 2, 1), (1, 2, 2)]


def roseau_wall_lock():
    folder = "Ostrevel/RoseauWallLock/"
    horn = path("M14 -30Q54 -36 46 -80Q30 -54 -2 -46Z", slant("#fffaf0", "#c8b490"))
    flame = path("M0 -34Q17 -56 0 -82Q-17 -56 0 -34Z", slant("#ffc050", "#e05818"))
    hats = [path("M-36 -28L-44 -74L-20 -52L0 -80L20 -52L44 -74L36 -28Z", slant("#ffe078", "#c88c20")),
            horn + at(0, 0, horn, flip=True), "".join(at(0, 0, flame, turn=turn) for turn in (-36, 0, 36))]
    faces = [oval(0, 2, 40, 47, radial(light, dark, y=0.35, reach=0.7)) for light, dark in
             (("#fffaf0", "#b8b0a0"), ("#f8ac68", "#c86428"), ("#5890e8", "#2c58b0"))]
    mouths = [path("M0 10Q-18 4 -29 16Q-42 22 -46 6Q-49 32 -28 31Q-10 30 0 17Q10 30 28 31Q49 32 46 6Q42 22 29 16Q18 4 0 10Z",
                   "#40241c"),
              path("M-34 14Q0 28 34 14Q30 48 0 74Q-30 48 -34 14Z", slant("#ffffff", "#b0b8c0")),
              path("M-20 18H20V24H14V48Q14 64 0 64Q-14 64 -14 48V24H-20Z", slant("#f88098", "#b82848"))]

    def mask(hat, face, mouth):
        eyes = "".join(path(f"M{x - 12} -8Q{x} -20 {x + 12} -8Q{x} 3 {x - 12} -8Z", "#181c20") for x in (-17, 17))
        return (raised(faces[face], depth=4, shadow=3) + eyes + path("M-3 -6L-7 9H7L3 -6Z", "#00000060") +
                raised(hats[hat], mouths[mouth], depth=2, shadow=2))

    for place, look in enumerate(MASKS):
        keep(f"{folder}face{place}.png", centred(120, 180), at(0, 4, mask(*look)))
    keep(folder + "row.png", centred(1010, 180), *(at(x, 4, mask(*look)) for x, look in zip(range(-448, 449, 112), MASKS)))
    keep(folder + "order.png", centred(680, 440),
         *(at(-272 + i % 5 * 136, -120 + i // 5 * 226, mask(*look), circle(0, 92, 21, "#f0cc70"),
              digits(i + 1, 0, 102, 29, "#241408"))
           for i, look in enumerate(reversed(MASKS))))

    def niche(x, y, color="#2c363c"):
        return at(x, y, sunk(path("M-55 84V-36Q-55 -88 0 -88Q55 -88 55 -36V84Z", color), depth=6))
    slots = "".join(niche(x, 252, "#1c2226") + line(f"M{x - 48} 339H{x + 48}", "#c8a050", 4) for x in range(-448, 449, 112))
    keep(folder + "wall.jpg", BOARD, masonry(21, ["#4c5c64", "#58686f", "#445259"], 120, 62),
         raised(grained("0.03", 0.3, path("M-530 362V0Q-530 -24 -510 -24H-390Q-370 -24 -370 0V144H510Q530 144 530 164V362Z",
                                          "#6c7c80")),
                depth=6),
         niche(-448, 76, "#1c2226"), slots,
         path("M-448 104L-466 78H-454V44H-442V78H-430Z", "#e8c040"),
         *(niche(x, -250) for x, _ in grid(5, 1, 172, 0)), *(niche(x, -46) for x, _ in grid(4, 1, 172, 0)), vignette(),
         *(at(x, 252, line("M-45 80V-34Q-45 -77 0 -77Q45 -77 45 -34V80", "#c8d4d4", 3, stroke_dasharray="9 9"),
              group(at(0, 6, mask(*look), scale=0.74), opacity=0.6))
           for x, look in ((-448, MASKS[0]), (448, MASKS[-1]))))


def havana_letters():
    folder = "Ostrevel/HavanaLetters/"
    moves = (2, -1, 3, -2, 3, -2, -2, -1)  # how many places each hit of last week has gone down
    assert sorted(place + move for place, move in enumerate(moves)) == list(range(8))
    stops = [(435 * math.cos(math.radians(12 + 156 / 7 * stop)), 90 - 390 * math.sin(math.radians(12 + 156 / 7 * stop)))
             for stop in range(8)]

    def tube(d):
        return blurred(9, line(d, "#30c8f0", 30)) + line(d, "#187ca8", 24) + line(d, "#a0f0ff", 7)
    ways = "".join(tube(f"M{x1:.0f} {y1:.0f}L{x2:.0f} {y2:.0f}") for (x1, y1), (x2, y2) in zip(stops, stops[1:]))

    def hit(place, move):
        """Its title is a label of the board."""
        color = "#b02838" if move > 0 else "#187848"
        arrow = path("M0 -15L15 9H-15Z", color, transform="rotate(180)" if move > 0 else "")
        return at(-146 + place // 4 * 292, -124 + place % 4 * 64,
                  raised(rect(-139, -27, 278, 54, "#fbf4e0", 8), depth=2, shadow=3), rect(-139, -22, 278, 3, "#d84858"),
                  rect(-139, 19, 278, 3, "#d84858"), circle(-113, 0, 18, "#48203c"), digits(place + 1, -113, 10, 28, "#ffe8a0"),
                  at(80, 0, arrow), digits(abs(move), 112, 12, 34, color))
    keep(folder + "jukebox.jpg", BOARD, grained("0.02", 0.25, rect(*BOARD, down("#38545c", "#20343c"))),
         *(rect(x, -370, 40, 740, "#ffffff0a") for x in range(-540, 540, 80)),
         raised(path("M-528 370V60Q-520 -362 0 -364Q520 -362 528 60V370Z",
                     across("#6c2c18", "#b85c30", "#d87c44", "#b85c30", "#6c2c18")),
                depth=9),
         sunk(path("M-500 370V70Q-490 -336 0 -338Q490 -336 500 70V370Z", down("#2c1828", "#48203c")), depth=10),
         tube("M440 175V60") + ways,
         *(at(x, y, sunk(circle(0, 0, 58, "#181420"), depth=6), circle(0, 0, 60, "none", stroke="#ffd870", stroke_width=4))
           for x, y in stops),
         at(440, 175, sunk(circle(0, 0, 50, "#181420"), depth=6)),
         *(hit(*each) for each in enumerate(moves)), raised(rect(-495, 120, 880, 236, down("#e8e0d0", "#a89c88"), 26), depth=6),
         vignette())
    keep(folder + "record.png", centred(130, 130), raised(circle(0, 0, 54, "#24242e"), depth=3, shadow=4),
         *(line(loop(r), "#4c4c5c", 1.5) for r in (50, 46, 42, 38)),
         *(at(0, 0, path("M0 0L-9-53A54 54 0 0 1 9-53Z", "#ffffff30"), turn=turn) for turn in (40, 220)),
         circle(0, 0, 35, radial("#fffaea", "#ecd8a8")), line(loop(31), "#b02838", 2))
    keep(folder + "light.png", centred(170, 170), glow(0, 0, 84, "#b0b0b0"), line(loop(59), "#f4f4f4", 8))


TOMB = {(0, 1): 2, (0, 2): 1, (0, 3): 0, (0, 4): 0, (0, 5): 1, (0, 6): 2, (0, 8): 1, (0, 9): 1, (0, 10): 0, (0, 11): 1,
        (0, 12): 2, (0, 13): 0, (1, 0): 1, (1, 1): 0, (1, 2): 2, (1, 4): 2, (1, 5): 1, (1, 6): 0, (1, 7): 0, (1, 8): 2, (1, 9): 2,
        (1, 11): 2, (1, 12): 0, (1, 13): 1}


def tomb_point(ring, place):
    """On the oval door: ring 0 is the outer one. Places are spread evenly along the rim."""
    def rim(t):
        return 1.62 * math.sin(t), -math.cos(t)
    steps = [rim(i / 2000 * 2 * math.pi) for i in range(2001)]
    lengths = [0]
    for a, b in zip(steps, steps[1:]):
        lengths.append(lengths[-1] + math.dist(a, b))
    goal = (place % 14) / 14 * lengths[-1]
    x, y = steps[min(range(2001), key=lambda i: abs(lengths[i] - goal))]
    radius = 348 - ring * 118
    return 0.93 * x * radius, y * radius


def tomb_door():
    folder = "Tavrenne/TombDoor/"
    def wedge(ring, place, gap):
        low, high, inner, outer = place - 0.5 + gap, place + 0.5 - gap, ring + 1 - gap * 1.1, ring + gap * 1.1
        return polygon([tomb_point(outer, low + (high - low) * i / 8) for i in range(9)] +
                       [tomb_point(inner, high - (high - low) * i / 8) for i in range(9)])
    chance = random.Random(4)
    stones = [path(wedge(*place, 0.035), chance.choice(["#b0a898", "#b8b0a0", "#a8a090"])) for place in TOMB]
    clamps = [path(wedge(ring, place, 0.02), down("#5c5044", "#342c24")) for ring in (0, 1)
              for place in range(14) if (ring, place) not in TOMB]
    keep(folder + "door.jpg", BOARD, masonry(31, ["#40383c", "#4a4246", "#383034"], 128, 70),
         raised(path(polygon([tomb_point(-0.1, i / 4) for i in range(56)]), "#2c2420"), depth=8),
         grained("0.03", 0.2, raised(*stones, depth=5, shadow=0)), sunk(*clamps, depth=6),
         raised(path(polygon([tomb_point(2.03, i / 4) for i in range(56)]), slant("#c8a860", "#7c5c28")), depth=6),
         sunk(path(polygon([tomb_point(2.16, i / 4) for i in range(56)]), radial("#3c2c20", "#140e0a")), depth=7), vignette())
    threes = [((0, 3), (0, 2), (1, 2)), ((0, 4), (0, 5), (1, 4)), ((0, 10), (0, 9), (1, 9)), ((0, 13), (1, 13), (0, 12)),
              ((1, 1), (1, 0), (0, 1)), ((1, 6), (1, 5), (0, 6)), ((1, 7), (0, 8), (1, 8)), ((1, 12), (0, 11), (1, 11))]
    middles = {place: tomb_point(place[0] + 0.5, place[1]) for place in TOMB}
    colors = ("#e86048", "#58a8e8", "#f0c040", "#70c060", "#b080e0", "#50c8b8", "#f098c0", "#c8c8c0")
    keep(folder + "solution.png", centred(1080, 735),
         *(path(wedge(*place, 0.02), color) for three, color in zip(threes, colors) for place in three),
         *(line("M" + "L".join(f"{middles[place][0]:.0f} {middles[place][1]:.0f}" for place in three), "#201810", 14)
           for three in threes),
         *(emoji("💀🕯🌹"[kind], *middles[place], 92) for place, kind in TOMB.items()))


def musical_bells():
    folder = "Tavrenne/MusicalBells/"
    melody = (2, 4, 7, 5, 3, 6, 8, 10, 12, 1, 9, 7, 5, 11, 6, 8)
    def clock(x, y, hour):
        return at(x, y, raised(circle(0, 0, 40, GOLD), depth=3, shadow=3), circle(0, 0, 35, "#f8f0d8"),
                  *(at(0, 0, line("M0 -33V-28", "#6c5430", 3), turn=30 * tick) for tick in range(12)),
                  at(0, 0, path("M-2 6L0 -30L2 6Z", "#3c3020")),
                  at(0, 0, path("M-5 7L-6 -12L0 -24L6 -12L5 7Z", "#b02020"), turn=30 * hour), circle(0, 0, 5, "#3c3020"))
    beam = [raised(grained("0.004 0.09", 0.4, rect(x, y, 300, 24, "#7c5430", 5)), depth=3) for x in (-528, 228)
            for y in (-338, -173, -8)]
    keep(folder + "tower.jpg", BOARD, masonry(41, ["#5c5044", "#6c5e50", "#54483c"], 120, 66), *beam,
         at(0, -92, raised(circle(0, 0, 244, GOLD), depth=7), circle(0, 0, 226, radial("#2c4478", "#142040")),
            circle(0, 0, 120, "none", stroke="#d8b868", stroke_width=3),
            *(at(0, 0, line("M0 -118V-104", "#d8b868", 5), turn=30 * tick) for tick in range(12)),
            *(at(0, 0, path("M-7 12L-9 -58L0 -96L9 -58L7 12Z", GOLD), turn=turn) for turn in (0,)), circle(0, 0, 13, GOLD)),
         raised(grained("0.004 0.09", 0.4, rect(-530, 166, 1060, 196, "#8c6038", 16)),
                depth=6),
         sunk(rect(-514, 178, 912, 172, "#4c3018", 12), depth=6),
         *(clock(-457 + step % 8 * 113.5, 222 + step // 8 * 84, hour) for step, hour in enumerate(melody)),
         *(sunk(circle(465, y, 21, "#38200e"), depth=4) for y in (217, 264, 311)), vignette())
    bronze = across("#7c4c18", "#e8b058", "#f8dc98", "#c88838", "#6c4010")
    keep(folder + "bell.png", centred(140, 150),
         raised(path("M-12 -70H12V-54Q44 -46 44 8Q46 34 62 48H-62Q-46 34 -44 8Q-44 -46 -12 -54Z", bronze), depth=4),
         line("M-52 40H52", "#7c4c18", 4), circle(0, 56, 11, "#6c4010"), circle(0, -3, 36, "#4c2c14"))
    keep(folder + "ring.png", centred(230, 170), *(line(f"M{side * x} -{y}Q{side * (x + 18)} 0 {side * x} {y}", "#fff0a0", 6)
                                                   for side in (-1, 1) for x, y in ((70, 30), (88, 48))))
    keep(folder + "melody.png", centred(1110, 380),
         *(emoji("🌙⭐☀🍀❤🗝👑⚓🍄🐉🦉🔥"[hour - 1], x, y - 20, 108) + digits(i, x, y + 80, 38, "#f0d898")
           for i, (hour, (x, y)) in enumerate(zip(melody, grid(8, 2, 138, 188)), 1)))
    for bell, pitch in enumerate((4, 17, 0, 12, 5, 11, 19, 9, 14, 7, 16, 2), 1):
        sound(f"../../puzzles/{folder}bell{bell}", 0.5, (0, note(pitch, BELL, 0.22)))


# The strings of each vine, in the order in which they are tapped: how high they are fixed left and right, and the side of the
# tag.
STRINGS = [[(-2.5, 1.82, 0), (1.0, -1.77, 0), (-0.08, 0.5, 1)],
           [(1.5, 1.33, 0), (-1.11, 2.0, 1), (0.0, -1.17, 0), (2.5, -2.0, 1)],
           [(1.0, -1.07, 0), (-2.0, 1.61, 0), (2.5, 0.64, 0), (-0.68, 2.5, 1), (1.77, 0.0, 1)]]


def vine_strings():
    folder = "Dunmarra/VineStrings/"
    colors = ("#e8d8b0", "#c86858", "#70a8c8", "#d8b050", "#a888c8")
    def trunk(seed):
        chance, parts = random.Random(seed), []
        for strand in (0, 1):
            d = "M" + "L".join(f"{34 * math.sin(y / 46 + strand * math.pi + seed):.0f} {y}" for y in range(-375, 376, 15))
            parts.append(raised(line(d, "#3c6428" if strand else "#2c5020", 38), depth=7, shadow=4))
        for y in range(-320, 330, 46):
            side = chance.choice((-1, 1))
            parts.append(at(side * chance.uniform(36, 52), y,
                            raised(path("M0 0Q26 -34 66 -18Q44 16 0 0Z", chance.choice(["#4c8c34", "#5ca040", "#3c7428"])),
                                   depth=2, shadow=2),
                            line("M4 -1L52 -14", "#2c5020", 2), flip=side < 0, turn=chance.uniform(-25, 25), scale=0.85))
        return parts
    def cord(left, right, color):
        way = f"M-122 {-left * 100:.0f}L122 {-right * 100:.0f}"
        return (blurred(5, line(way, "#000000a0", 20)) + line(way, "#1c140c", 17) + line(way, color, 12) +
                line(way, "#00000050", 12, cap="butt", stroke_dasharray="3 8"))
    opening = path("M-146 372V-214Q-140 -312 0 -332Q140 -312 146 -214V372Z", down("#0c1418", "#1c2c2c", "#2c4440"))
    for number, strings in enumerate(STRINGS, 1):
        keep(f"{folder}vine{number}.png", centred(340, 740), group(*trunk(number + 1), clip_path=clipping(opening)))
        for place, ((left, right, tag), color) in enumerate(zip(strings, colors)):
            x, height = (-122, left) if tag else (122, right)
            keep(f"{folder}string{number}{place}.png", centred(340, 716), cord(left, right, color),
                 raised(circle(x, -height * 100, 13, "#8c949c"), depth=2, shadow=1))
    keep(folder + "hallway.jpg", BOARD, masonry(51, ["#38443c", "#424e46", "#303c34"], 130, 76),
         *(at(x, 0, raised(path("M-166 372V-220Q-160 -330 0 -352Q160 -330 166 -220V372Z", "#5c6858"), depth=7),
              sunk(opening, depth=12))
           for x in (-352, 0, 352)),
         vignette())
    keep(folder + "veil.png", centred(340, 740), path("M-168 366V-320Q-150 -345 0 -354Q150 -345 168 -320V366Z", "#0a1216b0"))
    keep(folder + "light.png", centred(380, 740),
         path("M-172 366V-220Q-166 -336 0 -358Q166 -336 172 -220V366Z", "none", stroke="#ffe080", stroke_width=9),
         blurred(12, path("M-172 366V-220Q-166 -336 0 -358Q166 -336 172 -220V366Z", "none", stroke="#ffd050", stroke_width=16)))
    keep(folder + "knife.png", (-190, -80, 400, 150),
         raised(path("M-60 -16H110Q170 -18 200 -60Q206 14 120 24H-60Z", across("#8c98a4", "#f4f8fc", "#a8b4c0")), depth=3),
         raised(path("M-176 -14Q-120 -24 -66 -14V20Q-120 30 -176 18Z", "#6c3c20"), rect(-72, -32, 18, 70, GOLD, 6), depth=3))


def lab_exit_door():
    folder = "Tavrenne/LabExitDoor/"
    steel = across("#5c6c74", "#a8b8bc", "#c8d4d4", "#8c9ca0", "#56666c")
    keep(folder + "door.jpg", BOARD, grained("0.5", 0.12, rect(*BOARD, down("#7c949c", "#4c6068"))),
         *(raised(rect(x, -360, 10, 720, "#3c4c54"), depth=2, shadow=0) for x in (-532, 522)),
         *(circle(x, y, 9, "#00000060") + circle(x - 1, y - 2, 7, "#b8c8cc") for x in (-508, 508) for y in range(-330, 331, 60)),
         at(-190, 10, raised(circle(0, 0, 325, steel), depth=8), sunk(circle(0, 0, 303, "#141c20"), depth=9)),
         raised(rect(152, -345, 344, 112, "#ecdcb0", 8), depth=2), sunk(rect(152, -215, 344, 136, "#1c282c", 12), depth=6),
         *(rect(x - 29, -206, 58, 66, "#30444c", 8) for x in range(194, 455, 65)),
         raised(rect(152, -52, 344, 392, down("#8ca0a4", "#60747c"), 18), depth=5), line("M176 132H472", "#3c4c5480", 4),
         vignette())
    wedge = path("M0 0" + "L%.1f %.1f" % polar(296, -15) + "A296 296 0 0 1 %.1f %.1fZ" % polar(296, 15), "#ffffff18")
    keep(folder + "circle.png", centred(600, 600),
         raised(circle(0, 0, 296, radial("#4c646a", "#2c4048", reach=0.6)), depth=4, shadow=0, turns=True),
         *(at(0, 0, wedge if i % 2 else "", at(0, 0, line("M0 -150V-292", "#a8b8b8", 4), turn=15), turn=30 * i)
           for i in range(12)),
         circle(0, 0, 150, "none", stroke="#a8b8b8", stroke_width=5),
         raised(circle(0, 0, 118, slant("#d8a860", "#8c5c28")), depth=5, turns=True),
         *(at(0, 0, raised(circle(0, -84, 12, "#5c3c18"), depth=2, shadow=0), turn=60 * i) for i in range(6)))
    keep(folder + "needle.png", centred(110, 130), raised(path("M-38 -52H38V-30L0 56L-38 -30Z", "#d83828"), depth=5))


def aligarh_snooker():
    folder = "Beltrava/AligarhSnooker/"
    pockets = [(x, y) for x in (-482, -135, 212) for y in (-282, 282)]
    table = [raised(grained("0.004 0.09", 0.4, rect(-532, -336, 794, 672, "#7c3c1c", 34)), depth=8),
             sunk(rect(-484, -288, 698, 576, radial("#2c9c58", "#146838", reach=0.8), 10), depth=9),
             rect(-470, -274, 670, 548, "none", 6, stroke="#1c7c44", stroke_width=4),
             line("M-330 -274V274", "#e8f8e8", 2, opacity=0.5),
             *(raised(circle(x, y, 44, GOLD), depth=3, shadow=0) + sunk(circle(x, y, 35, "#0c0a08"), depth=7)
               for x, y in pockets)]
    rows = "".join(digits(total, 342, 218 - 100 * i, 44, "#f8f4e8") +
                   line(f"M373 {204 - 100 * i}h26m-9 -8l9 8l-9 8", "#f8f4e8", 4) for i, total in enumerate((2, 8, 9, 12, 17)))
    keep(folder + "table.jpg", BOARD, planks("#5c2c44", "#482036"), *table,
         raised(rect(296, -336, 128, 672, "#6c4020", 14), depth=5), sunk(rect(308, -324, 104, 648, "#20302c", 8), depth=5), rows,
         emoji("🏆", 360, -276, 62), vignette())
    keep(folder + "holder.png", centred(130, 560), raised(rect(-58, -272, 116, 544, across("#c4c4c4", "#8c8c8c"), 56), depth=5),
         sunk(rect(-46, -260, 92, 520, across("#282828", "#4c4c4c", "#303030"), 44), depth=8))
    keep(folder + "stick.png", (-520, -16, 540, 32),
         raised(path("M-510 -10L0 -5V5L-510 10Z", across("#28140c", "#5c2c18", "#d8a868", "#e8c890")),
                rect(-6, -5, 8, 10, "#3c78b8"), depth=2, shadow=3),
         pivot=[0.963, 0.5])


def jacksonville_lock():
    """On the note, the first of two is pressed before the second. Together the lines allow a single order."""
    signs = "🐢🦇🐸🦋🦜"
    note_lines = ((2, 0), (1, 4), (3, 2), (4, 2), (1, 3), (3, 4))
    iron, brass, steel = down("#69737d", "#454d56", "#2a2f36"), down("#f6dc8c", "#cfa445", "#8a6420"), slant("#f4f7fa", "#7c8894")
    screws = "".join(raised(circle(x, y, 13, steel), depth=2, shadow=2) + line(f"M{x - 7} {y + 4}l14 -8", "#333", 3)
                     for x in (-478, 262) for y in (-318, 318))
    def shaft(x, sign):
        coils = range(4)
        return (sunk(rect(x - 40, -52, 80, 264, "#16130f", 8), depth=4)
                + line("".join(f"M{x + 28} {134 + 19 * coil}L{x - 28} {143 + 19 * coil}" for coil in coils), "#4d545b", 6)
                + line("".join(f"M{x - 28} {124 + 19 * coil}L{x + 28} {134 + 19 * coil}" for coil in coils), "#e9eef2", 8)
                + raised(circle(x, 264, 42, "#f4ecd4"), depth=3, shadow=2) + emoji(sign, x, 264, 60))
    note = sheet(414, 112, 216, 416, "#f4e6c0",
                 *(emoji(signs[first], -62, -160 + 62 * row, 50) +
                   line(f"M-20 {-160 + 62 * row}h36m-13 -11l13 11l-13 11", "#5c3c20", 5) +
                   emoji(signs[second], 62, -160 + 62 * row, 50) for row, (first, second) in enumerate(note_lines)),
                 raised(circle(0, -192, 9, "#c83c30"), depth=2, shadow=2), turn=2)
    keep("Korvanth/JacksonvilleLockPick/lock.jpg", BOARD,
         grained("0.09 0.004", 0.45, rect(-540, -370, 1080, 740, down("#3d6a90", "#1f3c58"))),
         line("M-300 -370V370M-60 -370V370M180 -370V370M420 -370V370", "#10202f", 4),
         raised(grained("0.3", 0.2, rect(-510, -350, 804, 700, iron, 26)), shadow=12), screws,
         sunk(path("M-430 -240H294V-50H-430Z", "#16130f"), depth=7),
         raised(grained("0.4 0.02", 0.2, rect(-430, -52, 660, 372, brass, 10)), depth=4),
         *(shaft(x, sign) for x, sign in zip(range(-346, 200, 125), signs)), note, vignette())


def hindi(number, x, y, size, color):
    figures = "".join("०१२३४५६७८९"[int(figure)] for figure in str(number))
    return element("text", figures, x=x, y=y + size * 0.33, font_size=size, font_family="Noto Serif Devanagari",
                   font_weight="bold", text_anchor="middle", fill=color)


def ujjain_bar_lock():
    """The windows show a strip of Hindi figures, which the dial of a clock explains. It has slipped: its ring was at the top."""
    folder, pins = "Beltrava/UjjainBarLock/", (-445, -305, -165, -25)
    steel, iron = slant("#f4f7fa", "#7c8894"), down("#69737d", "#454d56", "#2a2f36")
    enamel = radial("#fffcf0", "#e8dcc0", reach=0.8)
    brass = slant("#f8e09c", "#d0a048", "#94702c")
    keep(folder + "strip.png", (-50, -605, 100, 660),
         *(rect(-50, -55 - 110 * i, 100, 110, enamel) + line(f"M-50 {-55 - 110 * i}h100", "#b8a880", 2) +
           hindi(i, 0, -110 * i, 92, "#1c2c68") for i in range(6)),
         pivot=[0.5, 0.0833])
    panes = "".join(path(f"M{x - 44} -296h88v102h-88Z", "#000") for x in pins)
    keep(folder + "panes.png", BOARD, panes)
    keep(folder + "rims.png", BOARD,
         *(raised(path(f"M{x - 56} -308h112v126h-112ZM{x - 43} -295v100h86v-100Z", brass), depth=3, shadow=4) for x in pins))
    def bore(x):
        marks = "".join(line(f"M{x + side * 46} {y}h{side * 13}", "#4a3208", 4)
                        for side in (-1, 1) for y in (15, 41, 67, 93, 119, 145))
        return (sunk(rect(x - 38, 0, 76, 322, "#16130f", 8), depth=4) + marks +
                line("".join(f"M{x + 24} {164 + 26 * i}L{x - 24} {176 + 26 * i}" for i in range(6)), "#4d545b", 5) +
                line("".join(f"M{x - 24} {152 + 26 * i}L{x + 24} {164 + 26 * i}" for i in range(7)), "#d8e0e6", 7))
    plate = (shadow(-526, -352, 600, 704, 36) +
             raised(grained("0.02 0.5", 0.14, rect(-526, -352, 600, 704, brass, 36)), depth=6) +
             "".join(raised(circle(x, y, 12, steel), depth=2, shadow=2) + line(f"M{x - 7} {y + 4}l14 -8", "#333", 3)
                     for x in (-500, 48) for y in (-326, 326)) +
             sunk(rect(-492, -128, 567, 138, "#16130f", 10), depth=4) + "".join(map(bore, pins)))
    bolt = raised(rect(40, -278, 452, 62, steel, 10), depth=5)
    guides = "".join(raised(rect(x, -306, 58, 118, iron, 10), depth=5) + circle(x + 29, -290, 5, "#14181c") +
                     circle(x + 29, -204, 5, "#14181c") for x in (170, 390))
    numbers = "".join(hindi(i, *(round(part) for part in polar(122, 30 * i)), 56 if i < 10 else 46, "#1c2c68")
                      for i in range(1, 13))
    ring = raised(path("M-24 -180a24 24 0 1 1 48 0a24 24 0 1 1 -48 0M-13 -180a13 13 0 1 0 26 0a13 13 0 1 0 -26 0", brass),
                  depth=3)
    dial = at(310, 196, ring, raised(circle(0, 0, 166, brass), depth=5, shadow=8), sunk(circle(0, 0, 153, enamel), depth=3),
              around(12, line("M0 -88V-76", "#1c2c68", 5)), around(60, line("M0 -83V-77", "#1c2c68", 1.5)), numbers,
              around(8, path("M0 -56Q16 -28 0 0Q-16 -28 0 -56Z", "#c85838")), circle(0, 0, 10, "#3c2414"), turn=30)
    nail = raised(circle(310, -6, 8, steel), depth=2, shadow=3)
    door = planks("#7a4524", "#4c2812") + rect(296, -370, 10, 740, "#120904")
    keep(folder + "lock.jpg", BOARD, door, bolt, guides, plate, dial, nail, vignette())
    keep(folder + "unbolted.jpg", (82, -316, 430, 136), door, vignette()) # what the bolt and its guides cover
    keep(folder + "bolt.png", (34, -284, 466, 80), bolt)
    keep(folder + "guides.png", (82, -316, 430, 136), guides)


def banjul_lock():
    """A green door, and a lock whose case is open before its pins."""
    brass, steel, black = down("#f6dc8c", "#cfa445", "#8a6420"), slant("#f4f7fa", "#7c8894"), "#16130f"
    door = grained("0.12 0.004", 0.3,
                   *(raised(rect(x, -376, 113, 752, across("#3c7460", "#48806c")), depth=3, shadow=0)
                     for x in range(-540, 25, 113)))
    bands = "".join(raised(rect(-540, y, 548, 40, down("#5c666e", "#343a42")),
                           *(circle(x, y + 20, 9, "#8c98a4") for x in range(-484, 10, 113)), depth=3, shadow=5)
                    for y in (-352, 326))
    wells = [(x, -50) for x in (57, 137, 297, 377)] + [(217, -290)]
    coils = "".join(line("".join(f"M{x + 45} {y + 89 + 18 * coil}L{x + 11} {y + 98 + 18 * coil}" for coil in range(4)), "#4d545b",
                         3) +
                    line("".join(f"M{x + 11} {y + 80 + 18 * coil}L{x + 45} {y + 89 + 18 * coil}" for coil in range(4)), "#dce4ec",
                         5)
                    for x, y in ((x, y if y > -100 else y - 72) for x, y in wells))
    screws = "".join(raised(circle(x, y, 13, steel), depth=2, shadow=2) + line(f"M{x - 7} {y + 4}l14-8", "#333", 3)
                     for x in (72, 492) for y in (-302, 134))
    keep("Ostrevel/BanjulLockPick/door.jpg", BOARD, door, bands, shadow(25, -370, 530, 740, 0),
         raised(grained("0.09 0.004", 0.4, rect(25, -370, 530, 740, across("#a84438", "#7c2824")))),
         shadow(42, -332, 480, 496, 30), raised(rect(42, -332, 480, 496, brass, 30), depth=6), screws,
         sunk(rect(41, -138, 440, 96, black, 8), *(rect(x, y, 56, 160, black, 8) for x, y in wells), depth=5), coils,
         sheet(282, 264, 480, 176, "#f4e6c0"), sunk(rect(-465, 50, 70, 255, "#1c3c32", 35), depth=6))


def make():
    for board in (sculpture, gisborne_stair_gate, omaha_passage, ballia_barrels, faridabad_knives, tirupur_arrows,
                  saharanpur_fuel_tank, roseau_wall_lock, havana_letters, tomb_door, musical_bells, vine_strings, lab_exit_door,
                  aligarh_snooker, jacksonville_lock, ujjain_bar_lock, banjul_lock):
        board()
