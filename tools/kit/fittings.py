"""The boards on which things are dragged to their holders. Places and sizes are those of their board files."""
import math

from draw import *
from scraps import *

STEEL, BRASS = across("#8c98a4", "#f0f4f8", "#78848f"), slant("#f8dc88", "#b88430")


def boat_box():
    def boat(x, y, numeral, color):
        return at(x, y, line("M0 0V-128", "#4c3018", 6),
                  raised(path("M5 -126Q75 -100 84 -58H5Z", color), path("M-5 -112L-62 -58H-5Z", "#f0e8d0"), depth=2, shadow=2),
                  raised(grained("0.004 0.09", 0.4,
                                 path("M-140 -18H120L168 -46Q150 70 80 84H-105Q-140 50 -140 -18Z", "#a86c34"))),
                  *(sunk(circle(seat, 0, 50, "#50301a")) for seat in (-62, 62)), digits(numeral, 0, 76, 36, "#fff0c0"))
    waves = "".join(line(f"M{-350 + row % 2 * 25} {y}" + "q13 -12 25 0t25 0" * 13, "#ffffff28", 3) for row,
                    y in enumerate(range(-300, 270, 42)))
    keep("Tavrenne/BoatBox/box.jpg", BOARD, planks("#7c4c24", "#643a18"),
         rect(-528, -358, 1056, 716, "none", 12, stroke="#d8a850", stroke_width=5),
         sunk(rect(-372, -338, 744, 596, down("#3888a8", "#1c5478"), 18), depth=9), waves,
         *(boat(x - 10, y - 40, *look)
           for (x, y), look in zip(grid(2, 2, 360, 270),
                                   (("I", "#d84838"), ("II", "#f0c838"), ("III", "#58b868"), ("IV", "#a878d8")))),
         *(sunk(circle(x, y, 52, "#38200e")) + circle(x, y, 55, "none", stroke="#d8a850", stroke_width=3)
           for x, y in grid(2, 4, 912, 156)),
         emoji("⚓", -250, 308, 66), emoji("⚓", 250, 308, 66), vignette())


def shavings(x, y, width, height):
    chance = random.Random(f"{x} {y}")
    def curl(spread):
        reach, turn = spread * math.sqrt(chance.random()), chance.uniform(0, 2 * math.pi)
        light, dark = chance.choice((("#f4deb0", "#c89858"), ("#e8c890", "#b07c40"), ("#dcb478", "#a06c34")))
        return at(x + reach * width / 2 * math.cos(turn), y + reach * height / 2 * math.sin(turn),
                  line("M-15 3Q-10 -11 3 -9Q15 -5 9 6Q2 11 1 1", dark, 8), line("M-15 2Q-10 -12 3 -10Q15 -6 9 5", light, 5),
                  turn=chance.uniform(0, 360), scale=round(chance.uniform(0.6, 1.1), 2))
    return raised(oval(x, y, width * 0.42, height * 0.42, "#8c5c2c"), *(curl(1) for _ in range(width * height // 110)),
                  *(curl(1.2) for _ in range(14)), depth=1, shadow=4)


def columbus_toolbox():
    folder = "Korvanth/ColumbusToolbox/"
    def wrench(length, top, bottom, paint):
        size = length / 280
        ends = {"open": path("M-13 -30A33 33 0 1 0 13 -30V2L0 10L-13 2Z", paint), "ring": path(loop(29) + star(6, 17), paint)}
        reach = length / 2 - 31 * size
        return (rect(-12 * size, -reach + 22 * size, 24 * size, 2 * reach - 44 * size, paint) +
                at(0, -reach, ends[top], scale=size) + at(0, reach, ends[bottom], scale=size, turn=180))
    def tools(steel, grip, wood):
        wrenches = [wrench(*kind, steel)
                    for kind in ((280, "open", "ring"), (280, "open", "open"), (245, "open", "ring"), (245, "open", "open"),
                                 (210, "open", "ring"), (210, "ring", "ring"))]
        driver = path("M-9 -125H9L6 -90V20H-6V-90Z", steel) + rect(-22, 15, 44, 112, grip, 18)
        hammer = rect(-14, -110, 28, 245, wood, 10) + path("M-58 -135H20Q58 -130 66 -85Q40 -104 18 -98H-58Z", steel)
        pliers = path("M-6 -130Q-38 -90 -22 -30H22Q38 -90 6 -130L2 -70H-2Z",
                      steel) + line("M-14 -28Q-48 40 -32 122M14 -28Q48 40 32 122", grip, 19)
        return [*wrenches, driver, driver, hammer, pliers]
    for number, tool in enumerate(tools(STEEL, "#e8a820", "#b07840")):
        keep(f"{folder}tool{number}.png", centred(140 if number > 7 else 80, 296), raised(tool, depth=2, shadow=2))
    hollows = [(-220, -150), (0, 160), (-440, -150), (110, -150), (0, -150), (-110, -150), (-330, -150), (110, 160), (-410, 160),
               (-255, 160)]
    bolts = emoji("🔩", -115, 120, 60), emoji("🔩", -120, 210, 60, 70)
    keep(folder + "toolbox.jpg", BOARD, planks("#6c5030", "#584024"), shadow(-525, -340, 715, 690, 20),
         raised(rect(-525, -340, 715, 690, down("#d03830", "#8c1c18"), 20), depth=8),
         sunk(grained("0.6", 0.3, rect(-502, -312, 669, 636, "#7c8894", 10))),
         *(at(x, y, sunk(tool, depth=3), scale=1.03) for (x, y), tool in zip(hollows, tools(*["#14181c"] * 3))),
         # What they leave of each hollow is enough to tell the tools apart.
         *(shavings(*heap) for heap in ((-440, -85, 96, 160), (-222, -255, 98, 112), (-220, -50, 100, 100), (-110, -95, 92, 130),
                                        (0, -200, 96, 130), (110, -215, 96, 150), (0, 75, 100, 160))),
         *(raised(rect(x, y, 70, 30, STEEL, 5), depth=2) for x in (-400, 0) for y in (-356, 334)), *bolts, vignette())
    keep(folder + "packed.jpg", (-520, -335, 705, 680), rect(-520, -335, 705, 680, "#7c8894"),
         *(at(x, y, raised(tool, depth=2, shadow=2)) for (x, y), tool in zip(hollows, tools(STEEL, "#e8a820", "#b07840"))),
         *bolts)


def phone(*clue):
    return [at(-190, 0, shadow(-235, -358, 470, 716, 48),
               raised(rect(-235, -358, 470, 716, slant("#68707c", "#20242c"), 48), depth=4),
               rect(-221, -344, 442, 688, "#030406", 38),
               rect(-45, -332, 90, 12, "#242830", 6), digits("9:41", -160, -312, 22, "#c8d0dc"),
               rect(145, -330, 38, 17, "#58c878", 4), line("M-190 135H190", "#38404c", 2), rect(-60, 326, 120, 6, "#68707c", 3)),
            *clue, vignette()]


def phones():
    folder = "Ostrevel/CairoPhone/"
    # Green takes all colour from the padlock, so it goes when its holder is right.
    keep(folder + "holder.png", centred(100, 100), circle(0, 0, 41, "none", stroke="#fff", stroke_width=6),
         circle(36, -34, 14, "#000"),
         rect(28, -36, 16, 13, "#ff00c0", 2), line("M31 -36v-4a5 5 0 0 1 10 0v4", "#ff00c0", 2.5))
    way = [(1, 2), (0, 1), (1, 0), (2, 0), (3, 1), (2, 2), (2, 3), (3, 3), (3, 2)]
    arrows = "".join(at(x, y + 15, line("M-26 0H26M10 -15L26 0L10 15", "#24388c", 6),
                        turn=math.degrees(math.atan2(b[1] - a[1], b[0] - a[0])))
                     for (x, y), a, b in zip(grid(4, 2, 88, 110), way, way[1:]))
    keep(folder + "desk.jpg", BOARD, planks("#a07848", "#886038"),
         *phone(sheet(295, -150, 410, 330, "#f8e878", arrows, turn=2), emoji("🪲", 150, 310, 70, 30), emoji("🐫", 440, 300, 100),
                sheet(295, 135, 410, 190, "#f4f0e4", turn=-1)))
    folder = "Nimbrel/CarioPhone/"
    keep(folder + "smudge.png", centred(70, 70), at(0, 0, ridges(1, 30, "#c4d4ec", 2.6), turn=20))
    squares = "".join(rect(x - 60, y - 60, 120, 120, "#00000038") for i, (x, y) in enumerate(grid(9, 7, 120, 120)) if i % 2)
    jump = at(0, -25, *(rect(x - 36, y - 36, 72, 72, ("#e8dcc0", "#a88c60")[i % 2]) for i,
                        (x, y) in enumerate(grid(3, 2, 72, 72))),
              line("M-50 36H72V-20", "#a82820", 5, stroke_dasharray="2 11"), circle(72, -36, 14, "#a82820"),
              digits("♞", -72, 58, 66, "#181418"))
    keep(folder + "table.jpg", BOARD, grained("0.004 0.09", 0.3, rect(*BOARD, "#6c5078"), squares),
         *phone(sheet(295, -190, 300, 220, "#f4f0e4", at(0, 25, jump), turn=3), sheet(295, 110, 410, 300, "#f4f0e4", turn=-1)))


def japan_pipe_valves():
    folder = "Ostrevel/JapanPipeValves/"
    def pipe(d):
        return (line(d, "#101418", 27, cap="butt") + line(d, "#a86840", 20, cap="butt") +
                line(d, "#f0b888", 5, cap="butt", opacity=0.7))
    def tank(x, width, light, dark, sign):
        return (raised(rect(x, -356, width, 112, down(light, dark), 40)) +
                "".join(circle(x + rivet, -262, 4, "#00000070") for rivet in range(40, width - 30, 36)) +
                emoji(sign, x + width / 2, -308, 66))
    # For each pipe, from the left of the tanks: the columns that it passes. The first five are the boiler's.
    ways = [(0, 2, 3, 5), (1, 0, 1, 0), (2, 4, 5, 6), (3, 1, 0, 2), (4, 5, 7, 8), (5, 3, 2, 3), (6, 8, 6, 4), (7, 6, 8, 7),
            (8, 7, 4, 1)]
    def course(columns):
        x, y = [(column - 4) * 112 for column in columns], (-250, -120, 0, 120)
        return f"M{x[0]} {y[0]}" + "".join(f"C{x[i]} {y[i] + 85} {x[i + 1]} {y[i + 1] - 85} {x[i + 1]} {y[i + 1]}"
                                           for i in range(3)) + "V235"
    keep(folder + "pipes.jpg", BOARD,
         grained("0.03", 0.3,
                 *(rect(x - 45, y - 37, 90, 74, "#587078", stroke="#34444c", stroke_width=3) for x, y in grid(12, 10, 90, 74))),
         rect(-540, 300, 1080, 70, down("#242c34", "#38424c")), *(pipe(course(ways[i])) for i in (8, 0, 5, 2, 7, 1, 6, 3, 4)),
         tank(-500, 548, "#f06050", "#982018", "🔥"), tank(64, 436, "#68a8e8", "#204888", "❄️"),
         *(raised(rect(x - 22, 222, 44, 18, BRASS, 3), circle(x, 170, 38, BRASS), depth=3) +
           sunk(at(x, 170, path(star(6, 17), "#20242c"))) for x, _ in grid(9, 1, 112, 0)),
         vignette())
    keep(folder + "valve.png", centred(112, 112),
         raised(path(loop(49) + loop(35), "#e03830"), around(5, rect(-5, -40, 10, 40, "#e03830")), circle(0, 0, 14, STEEL),
                depth=3, turns=True))
    keep(folder + "puddle.png", centred(1000, 60),
         *(oval(x, y, width, 15, "#88c8f0", opacity=0.55) for x, y, width in ((-300, 0, 180), (0, 8, 210), (310, -3, 170))))


def lunda_icon_papers():
    folder = "Ostrevel/LundaIconPapers/"
    # The camera is drawn round the origin of the papers' parent. Each paper has some of its strokes; the fourth has those of
    # another.
    papers = [((-150, 150), "M-70 30H-200q-30 0 -30 30V240q0 30 30 30H-8M-190 30V5h55V30M-230 100H-125M-8 60A90 90 0 0 0 -8 240"),
              ((150, 150), "M70 30H200q30 0 30 30V240q0 30 -30 30H8M230 100H125M8 60A90 90 0 0 1 8 240M160 55h40v22h-40Z"),
              ((0, 75),
               "M-70 30L-45 -25H45L70 30M-125 100H-76M76 100H125"
               "M-52 150a52 52 0 1 0 104 0a52 52 0 1 0 -104 0M-24 146q2 -20 22 -22"),
              ((0, 75), "M-100 30L-70 -25H70L100 30M-110 190H-62M62 190H110M-40 150a40 40 0 1 0 80 0a40 40 0 1 0 -80 0")]
    for number, ((x, y), strokes) in enumerate(papers):
        keep(f"{folder}paper{number}.png", (x - 152, y - 162, 304, 324),
             rect(x - 150, y - 160, 300, 320, ("#f8e0a0", "#f8c0c0", "#b8e8c0", "#b0c8f8")[number], 3, fill_opacity=0.5,
                  stroke="#6c6450", stroke_width=2),
             line(strokes, "#20284c", 11))
    camera = "".join(strokes for _, strokes in papers[:3])
    keep(folder + "camera.png", (-280, -80, 560, 400), blurred(12, line(camera, "#ffb820", 34)), line(camera, "#fffbe0", 12))
    points = "".join(circle(47 + x * 63.75, -95 + y * 63.75, 2.5, "#7c98ac") for x in range(-8, 8) for y in range(-3, 7))
    brackets = "".join(line(f"M{47 + x * 212} {y - side * 45}V{y}h{-x * 45}", "#c83828", 5) for x in (-1, 1) for y,
                       side in ((-135, -1), (152, 1)))
    keep(folder + "table.jpg", BOARD, planks("#48505c", "#343a44"),
         raised(rect(-528, -345, 1056, 690, down("#c0c8d0", "#88929c"), 22)),
         sunk(rect(-500, -315, 1000, 630, radial("#ffffff", "#b8d4e4", reach=0.8), 8)),
         points, brackets, emoji("✏️", 400, 275, 90, 20), emoji("🎞️", -20, 262, 80, -10))


def gwalior_gun():
    """A pair of pistols, each part of which differs a little from its twin."""
    folder = "Beltrava/GwaliorGun/"
    def parts(second, wood, steel, brass, mark):
        """Each with its middle and size, round the middle of the gun."""
        lock = "M-190 -22H-60q28 16 0 36H-170q-45 -12 -20 -36Z"
        grip = ("M300 -38V-8L-60 22Q-190 24 -235 60Q-275 100 -290 150L-392 118Q-350 -10 -215 -46L-130 -38Z",
                "M300 -38V-8L-60 22Q-190 30 -240 56Q-300 88 -336 132L-410 58Q-330 -14 -215 -46L-130 -38Z")[second]
        cap = ("M-396 112L-286 146Q-295 196 -352 184T-396 112Z", "M-414 52L-330 136Q-360 168 -404 142T-414 52Z")[second]
        barrel = ("M-140 -74L400 -66l10 -8h14V-30H410l-10 -8H-140Z",
                  "M-140 -74L300 -68Q380 -70 424 -96V-8Q380 -34 300 -36H-140Z")[second]
        cock = ("M-200 -35q-25 -30 0 -55l-22 -32l14 -6l24 26h42v24h-36q-14 18 4 40Z",
                "M-206 -35q-18 -42 22 -62q-4 -24 14 -30l10 14l34 -4l4 18l-40 12q-22 18 -6 52Z")[second]
        guard = ("M-185 30q0 64 55 62t58 -72", "M-192 26L-172 90H-98L-68 18")[second]
        end = ((392, -11), (352, -7))[second]
        return [((-55, 50), (740, 230),
                 path(grip, wood) + path(lock, mark) + line("M-310 75q20 -50 60 -70q-10 30 -30 35", mark, 4)),
                ((140, -52), (600, 110), path(barrel, steel) + rect(-112, -72, 12, 36, mark) + rect(60, -70, 12, 34, mark)),
                ((215, 4), (390, 70), line("M40 18L{} {}".format(*end), steel, 11) + circle(*end, (13, 7)[second], brass)),
                ((-185, -80), (110, 120), path(cock, steel)),
                ((-130, 58), (160, 100), line(guard, brass, 11) + line("M-135 26q-14 24 6 44", steel, 9)),
                ((-358, 120), (140, 160), path(cap, brass))]
    paints = down("#a86030", "#683414"), down("#e8eef4", "#6c7884"), "#e0b050", "#301808"
    for second in (0, 1):
        for number, ((x, y), (width, height), part) in enumerate(parts(second, *paints)):
            keep(f"{folder}part{second * 6 + number}.png", (x - width / 2, y - height / 2, width, height),
                 raised(part, depth=3, shadow=2))
    keep(folder + "bench.jpg", BOARD, planks("#6c4c30", "#543820"), shadow(-528, -362, 1056, 262),
         raised(rect(-528, -362, 1056, 262, "#48240f", 14)),
         sunk(grained("0.5", 0.25, rect(-510, -345, 1020, 228, "#b42c44", 8))),
         rect(-498, -333, 996, 204, "none", 6, stroke="#e0b050", stroke_width=2),
         *(at(x, -252, sunk(*(part for _, _, part in parts(second, *["#38080f"] * 4))), scale=0.56)
           for second, x in enumerate((-258, 252))),
         raised(grained("0.5", 0.25, rect(-510, -76, 1020, 424, "#2c5044", 10, stroke="#c8a050", stroke_width=3)), depth=2),
         raised(rect(-95, -118, 190, 44, BRASS, 10), depth=3), digits("1857", 0, -85, 32, "#48240f"), vignette())
    for second, name in enumerate(("left", "right")):  # for the hint
        keep(f"{folder}{name}.png", centred(880, 360),
             at(0, -30, raised(*(part for _, _, part in parts(second, *paints)), depth=3, shadow=2)))


def grafton_books():
    folder = "Korvanth/GraftonBooks/"
    covers = (("red", "🐒", "☀️"), ("red", "🐒", "🌙"), ("red", "🐍", "🌙"), ("blue", "🐍", "🌙"), ("blue", "🐍", "☀️"),
              ("yellow", "🐍", "☀️"), ("yellow", "🦜", "☀️"))  # only those side by side differ in just one thing
    paints = {"red": "#c83c34", "blue": "#183870", "yellow": "#f4cc58"}
    def book(color, animal, sky):
        paint = paints[color]
        return (raised(rect(-58, -92, 124, 192, "#f0ecd8", 4), depth=2) +
                raised(grained("0.6", 0.2, rect(-66, -98, 126, 192, paint, 7)), depth=3, shadow=0) +
                rect(-66, -98, 15, 192, "#00000038", 6) +
                rect(-44, -88, 96, 172, "#140c10b8", 8, stroke="#f8dc88", stroke_width=3) + emoji(sky, 4, -50, 58) +
                emoji(animal, 4, 28, 86))
    for number, cover in enumerate(covers[1:]):
        keep(f"{folder}book{number}.png", centred(144, 216), book(*cover))
    keep(folder + "order.png", centred(580, 440),
         *(at(*place, book(*cover)) for place, cover in zip(grid(4, 2, 142, 218), covers)))
    places = "".join(rect((x - 3) * 138 - 62, -285, 124, 194, "#00000030", 6, stroke="#d8b878", stroke_width=2,
                          stroke_dasharray="8 8")
                     for x in range(1, 7))
    keep(folder + "shelf.jpg", BOARD, planks("#6c4828", "#54361c"),
         raised(grained("0.004 0.09", 0.4, rect(-525, -365, 1050, 372, "#7c4c24", 8)), shadow=12),
         sunk(grained("0.09 0.004", 0.4, rect(-500, -338, 1000, 260, "#34200f")), depth=12), places,
         at(-414, -190, book(*covers[0])), *(line(f"M{x - 9} -50l18 14l-18 14", "#f0d898", 6) for x in range(-345, 360, 138)),
         grained("0.5", 0.25, rect(-515, 70, 1030, 275, "#28483c", 10, stroke="#c8a050", stroke_width=3)), vignette())


def make():
    for board in (boat_box, columbus_toolbox, phones, japan_pipe_valves, lunda_icon_papers, gwalior_gun, grafton_books):
        board()
