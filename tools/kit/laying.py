"""The boards on which pipes, wires and beams are laid. Places and sizes are those of their board files."""
from draw import *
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
    keep(folder + "knob.png", centred(110, 110), raised(circle(0, 0, 41, radial("#fffbe0", "#f8c840", "#a86810", x=0.36, y=0.3, reach=0.8)), depth=3, shadow=7),
         circle(0, 0, 17, "none", stroke="#8c5408", stroke_width=4), circle(-14, -16, 7, "#ffffffc0"))
    blue, light = slant("#5c9cc4", "#2f6a94"), slant("#7cb8dc", "#4484b0")
    wall = [rect(x, y, 86, 86, "#e8e0cc" if (x + y) // 90 % 2 else "#cfdcd4", 4, stroke="#a8a890", stroke_width=2) for x in range(-540, 540, 90) for y in range(-370, 370, 90)]
    def panel(x, y):
        return raised(rect(x - 80, y - 80, 160, 160, light, 10), depth=4, shadow=2) + sunk(rect(x - 60, y - 60, 120, 120, blue, 8), depth=3)
    sides = [panel(x, y) for x in (-340, 340) for y in (-170, 0, 170)]
    grip = emoji("🐚", -340, 0, 78) + emoji("⭐", -340, 170, 70) + emoji("🐠", 340, -170, 78) + emoji("🦀", 340, 0, 76)
    start = sunk(line("M-340-170H-255", dark, 37, "butt"), circle(-340, -170, 48, dark), depth=5)
    lock = raised(circle(340, 170, 62, BRASS), depth=4) + sunk(line("M340 170H255", dark, 37, "butt"), circle(340, 170, 47, dark), depth=5)
    lock += path("M340 150a13 13 0 0 1 7 24l6 22h-26l6-22a13 13 0 0 1 7-24Z", "#f8dc88")
    keep(folder + "cupboard.jpg", BOARD, *wall, shadow(-468, -318, 936, 636, 18), raised(rect(-468, -318, 936, 636, blue, 18), depth=8),
         sunk(rect(-432, -262, 864, 524, "#244c68", 6), depth=5), *sides, sunk(rect(-256, -256, 512, 512, "#1c2c38", 4), depth=9), grip, start, lock,
         *(raised(rect(-486, y - 34, 26, 68, BRASS, 5), depth=3) for y in (-220, 220)), vignette())
    jars = "".join(emoji(thing, x, y, size) for thing, x, y, size in (
        ("🫖", -330, -178, 110), ("☕", -200, -164, 84), ("🏺", -60, -184, 116), ("🍯", 80, -174, 100), ("🧂", 200, -172, 96), ("🍵", 330, -164, 84),
        ("🥥", -330, 6, 92), ("🍍", -210, -8, 118), ("🥭", -90, 8, 88), ("🗝️", 40, 10, 84), ("🍌", 180, 4, 96), ("🐚", 320, 8, 84),
        ("🥣", -320, 186, 92), ("🍽️", -170, 178, 104), ("🫙", -20, 178, 104), ("🧺", 140, 176, 110), ("🕯️", 310, 176, 104)))
    boards = "".join(raised(rect(-432, y, 864, 18, "#c89860", 3), depth=3) for y in (-122, 54, 236))
    keep(folder + "open.jpg", (-432, -262, 864, 524), rect(-432, -262, 864, 524, down("#6c4828", "#4c3018")), shadow(-432, -300, 864, 60), boards, jars)


def nimbrel_comoros_cupboard():
    """A lacquer cabinet with mother-of-pearl, through which a pearl rolls."""
    folder = "Nimbrel/ComorosCupboard/"
    lacquer, groove = slant("#b83c3c", "#6c1420"), "#2c060c"
    flower = around(5, sunk(path("M0-6Q-17-24 0-42Q17-24 0-6Z", "#f0e0e8"), depth=1)) + circle(0, 0, 7, "#f0c860")
    grooved(folder, 146, lacquer, "#e8c060", groove, flower)
    keep(folder + "pearl.png", centred(100, 100), raised(circle(0, 0, 36, radial("#ffffff", "#f4e8f8", "#b0b8dc", "#8088b0", x=0.36, y=0.3, reach=0.85)), depth=2, shadow=7),
         circle(-12, -13, 8, "#ffffff"))
    gold = "#e8c060"
    night = [rect(*BOARD, down("#101434", "#2c2454"))]
    def door(x, *more):
        return at(x, 0, raised(rect(-88, -334, 176, 668, slant("#3c1420", "#1c060c"), 8), depth=5), rect(-74, -320, 148, 640, "none", 5, stroke=gold, stroke_width=4),
                  rect(-66, -312, 132, 624, "none", 4, stroke=gold, stroke_width=1.5), *more)
    branch = line("M-50 300Q-30 120 10 60T-10-140", "#a87850", 10) + line("M8 70Q40 30 46-30M-4 170Q-50 130-46 80M2-60Q-40-90-44-140", "#a87850", 6)
    blossoms = "".join(at(x, y, around(5, path("M0-4Q-12-16 0-29Q12-16 0-4Z", "#f8d8e4")), circle(0, 0, 5, gold), scale=size)
                       for x, y, size in ((46, -36, 1), (-46, 76, 0.9), (-44, -146, 1.1), (-10, -146, 0.8), (22, 40, 0.7), (-30, 200, 0.8), (10, 130, 0.6)))
    crane = emoji("🦢", 0, -60, 120) + "".join(line(f"M-56 {y}q14-12 28 0t28 0t28 0t28 0", "#88b0d8", 4) for y in (10, 40, 70))
    stars_ = "".join(at(x, y, path(star(4, 13, 4), gold)) for x, y in ((-40, -280, ), (30, -240), (-20, -190), (44, -290), (30, 250), (-34, 190), (6, 290)))
    keep(folder + "cabinet.jpg", BOARD, *night, shadow(-348, -358, 696, 716, 10), door(-446, branch, blossoms, emoji("🌙", 24, -240, 74)), door(446, crane, stars_),
         raised(rect(-348, -358, 696, 716, slant("#4c1824", "#20080e"), 10), depth=7), rect(-338, -347, 676, 694, "none", 6, stroke=gold, stroke_width=4),
         sunk(rect(-301, -301, 602, 602, "#120408", 4), depth=9),
         raised(rect(-298, -298, 146, 146, slant("#e8c060", "#a87824"), 12), depth=4), raised(rect(152, 152, 146, 146, slant("#e8c060", "#a87824"), 12), depth=4),
         sunk(line("M-225-225V-150", groove, 32, "butt"), circle(-225, -225, 44, groove), depth=5),
         sunk(line("M225 225V150", groove, 32, "butt"), circle(225, 225, 44, groove), depth=5),
         path("M225 262Q183 246 189 214Q201 188 225 192Q249 188 261 214Q267 246 225 262Z", "#f4e4ec40", stroke="#f8e8f0", stroke_width=3), vignette())


def make():
    ostrevel_comoros_cupboard()
    nimbrel_comoros_cupboard()
