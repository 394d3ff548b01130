"""The boards on which things are painted, made up or dressed. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *
from steps import placed

GOLD = slant("#f8dc88", "#b88430", "#f0cc70", "#946420")
PAINTS = {"red": "#d83c34", "orange": "#f08c28", "yellow": "#f4d040", "green": "#54a848", "teal": "#28a8a8", "blue": "#3c70d0",
          "purple": "#8c50b8", "pink": "#f08cb0", "brown": "#8c5c38"}
SIGNS = {"red": path("M0 24C-46-8-20-34 0-12C20-34 46-8 0 24Z", "#fff4dc"),
         "orange": circle(0, 0, 12, "#fff4dc") + around(8, line("M0-18V-26", "#fff4dc", 6)),
         "yellow": path(star(5, 28, 12), "#fff4dc"),
         "green": path("M-20 24Q-30-20 24-24Q22 26-20 24Z", "#fff4dc") + line("M-20 24L10-10", "#54a848", 4),
         "teal": path("M0-28Q44 26 0 26Q-44 26 0-28Z", "#fff4dc"),
         "blue": path("M8-26A27 27 0 1 0 8 26A30 30 0 0 1 8-26Z", "#fff4dc"),
         "purple": around(5, circle(0, -16, 10.5, "#fff4dc")) + circle(0, 0, 7, "#8c50b8"),
         "pink": path("M0-4Q-32-36-28-2Q-24 28 0 8Q24 28 28-2Q32-36 0-4Z", "#fff4dc") + line("M0-12V14", "#b04870", 5),
         "brown": path("M0-28L24 0L0 28L-24 0Z", "#fff4dc") + path("M0-10L9 0L0 10L-9 0Z", "#8c5c38")}


def gilded(x, y, width, height, thickness=26):
    """A picture frame round a hole."""
    inner = f"M{x} {y}h{width}v{height}h{-width}Z"
    outer = f"M{x - thickness} {y - thickness}v{height + 2 * thickness}h{width + 2 * thickness}v{-height - 2 * thickness}Z"
    corners = [(x - thickness / 2 + i * (width + thickness), y - thickness / 2 + j * (height + thickness))
               for i in (0, 1) for j in (0, 1)]
    return raised(path(outer + inner, GOLD), *(circle(*corner, thickness * 0.78, GOLD) for corner in corners), depth=6, shadow=8)


def bedroom_painting():
    """The quilt's colours, row by row, and the torn sketch, whose scraps fit together in one way only."""
    folder, size = "Dunmarra/BedroomPainting/", 130
    quilt = "teal red yellow purple green orange blue pink brown".split()
    scraps = {(0, 1): (356, -296), (3, 6): (476, -150), (4,): (350, -130), (2, 5, 7, 8): (164, -262)}
    stitches = line(polygon([(-54, -54), (54, -54), (54, 54), (-54, 54)]), "#ffffffa0", 3.5, stroke_dasharray="9 8")

    def cloth(color):
        return (grained("0.4", 0.2, path(box(size, size, 5), color)) +
                line(polygon([(-64, -64), (64, -64), (64, 64), (-64, 64)]), "#00000030", 2))
    def patch(color):
        return cloth(PAINTS[color]) + stitches + at(0, 0, SIGNS[color], scale=1.25)
    keep(folder + "quilt.png", centred(412, 412), rect(-206, -206, 412, 412, "#8c7860", 8),
         *(at(number % 3 * 134 - 134, number // 3 * 134 - 134, patch(color)) for number, color in enumerate(quilt)))
    for number, color in enumerate(quilt):
        keep(f"{folder}patch{number}.png", centred(size, size), patch(color))
        keep(f"{folder}blob{number}.png", centred(110, 110),
             raised(path("M-44-6C-48-40-18-48 2-44C30-50 50-28 44 0C50 32 22 46 0 42C-26 50-50 28-44-6Z", PAINTS[color]), depth=5,
                    shadow=3),
             at(0, 0, SIGNS[color], scale=0.85))
    keep(folder + "linen.png", centred(size, size), cloth("#fbf6ec"))
    keep(folder + "seam.png", centred(150, 150),
         line(polygon([(-59, -59), (59, -59), (59, 59), (-59, 59)]), "#3c2c1c", 9, "butt", stroke_dasharray="16 10"),
         line(polygon([(-59, -59), (59, -59), (59, 59), (-59, 59)]), "#ffd860", 5, "butt", stroke_dasharray="16 10"))

    def scrap(cells, x, y):
        left, top, each = min(c % 3 for c in cells), min(c // 3 for c in cells), 84
        squares = [((c % 3 - left) * each, (c // 3 - top) * each, quilt[c]) for c in cells]
        paper = "".join(path(polygon(ragged([(a - 50, b - 50), (a + 50, b - 50), (a + 50, b + 50), (a - 50, b + 50)], 3)),
                             "#f4e8cc")
                        for a, b, _ in squares)
        return at(x, y, blurred(6, *(rect(a - 44, b - 36, 96, 96, "#00000090") for a, b, _ in squares)),
                  raised(paper, depth=1, shadow=3),
                  *(at(a, b, rect(-41, -41, 82, 82, PAINTS[color], 3), SIGNS[color]) for a, b, color in squares))
    wall = (rect(*BOARD, down("#3c3048", "#241c30")) +
            "".join(line(f"M{x}-370V370", "#ffffff0c", 22, "butt") for x in range(-520, 560, 60)))
    sepia, wood = down("#c8b494", "#a89070"), slant("#94785c", "#6c543c")
    bed = (path("M-210 0V-190Q-210-250-150-250Q-110-250-92-282Q0-350 92-282Q110-250 150-250Q210-250 210-190V0Z", wood),
           path("M-186 0V-180Q-186-226-140-226Q-90-228-72-262Q0-312 72-262Q90-228 140-226Q186-226 186-180V0Z", "#846a50"))
    pillow = path("M-84-40Q0-54 84-40Q98 0 84 42Q0 54-84 42Q-98 0-84-40Z", slant("#f0e6d4", "#c8b89c"))
    canvas = [rect(-490, -330, 540, 660, sepia), *(line(f"M{x}-330V330", "#947c5c50", 3) for x in range(-480, 50, 30)),
              rect(-490, 250, 540, 80, "#8c7458"),
              at(-220, -20, raised(bed[0], depth=5, shadow=6), sunk(bed[1]),
                 path("M0-250A24 24 0 1 0 0-206A28 28 0 0 1 0-250Z", "#c8b080")),
              raised(rect(-430, -110, 420, 428, "#e0d4bc", 14), depth=4),
              raised(at(-318, -128, pillow), at(-122, -128, pillow), depth=4, shadow=5),
              *(at(x, -190, line("M0 40V10", "#6c543c", 8), path("M-26 12Q0-44 26 12Z", "#f0dcb0"),
                   glow(0, 0, 60, "#ffe8a0", 0.6))
                for x in (-460, 20)),
              rect(-424, -82, 408, 408, "#8c7860", 6)]
    palette = path("M-214-20C-214-130-90-146 10-142C140-140 218-100 214-6"
                   "C212 40 168 34 150 56C128 92 160 136 80 144C-90 158-214 110-214-20Z", slant("#d8a468", "#a46c38"))
    keep(folder + "room.jpg", BOARD, wall, shadow(-520, -350, 600, 700), grained("0.02 0.3", 0.16, *canvas),
         gilded(-490, -330, 540, 660), at(312, 206, grained("0.01 0.12", 0.3, raised(palette, depth=5, shadow=8))), vignette(),
         *(scrap(cells, *place) for cells, place in scraps.items()))


def books(left, top, width, height, seed):
    """A full shelf."""
    chance, x, all_ = random.Random(seed), left, []
    while x < left + width - 40:
        thick, tall = chance.randint(26, 44), height - chance.randint(4, 34)
        color = chance.choice(["#7c2c2c", "#2c5044", "#34406c", "#8c6430", "#583460", "#44342c"])
        all_.append(rect(x, top + height - tall, thick, tall, across(color, "#ffffff30", color), 3, stroke="#00000070",
                         stroke_width=2) +
                    rect(x, top + height - tall, thick, tall, color, 3, opacity=0.75) +
                    line(f"M{x + 3} {top + height - tall + 18}h{thick - 6}m0 8h{6 - thick}", "#e0b860", 3, "butt"))
        x += thick + 1
    return "".join(all_)


def library_painting():
    """Six sheets before the books of two shelves. The mark at the foot of each is its brush's: a band, dabs or a thin line."""
    folder = "Dunmarra/LibraryPainting/"
    sheets = [("🐸", "#78c048", "dabs"), ("🍋", "#f8dc40", "band"), ("🐻", "#a86c40", "thin"), ("🐷", "#f8a8b8", "band"),
              ("🥕", "#f89838", "thin"), ("🍇", "#9c60c0", "dabs")]

    def stroke(kind, color):
        return {"band": "".join(line(f"M-62 {y}Q-20 {y - 5} 62 {y + 2}", color, 7.5) for y in range(-16, 20, 7)),
                "dabs": "".join(at(x, 0, path("M0-20Q20 14 0 18Q-20 14 0-20Z", color), turn=28) for x in range(-54, 60, 27)),
                "thin": line("M-62 8Q-48-22-36 4T-12 2T12 4T36 2T62-4", color, 3)}[kind]
    for number, (thing, color, brush) in enumerate(sheets):
        sketch = placed(toned(painted(140, 140, emoji(thing, 0, 0, 128)), "#7c7468", "#f8f2e4"), 0, -46, 168)
        paper = grained("0.03", 0.12, rect(-98, -156, 196, 312, "#f8f2e4", 4))
        keep(f"{folder}sketch{number}.png", centred(214, 330), raised(paper, depth=1, shadow=4), sketch,
             at(0, 108, stroke(brush, "#6c645c")))
        wash = blurred(9, path("M-74-120Q0-146 70-122Q92-40 76 40Q0 66-74 42Q-94-40-74-120Z", color, opacity=0.55))
        keep(f"{folder}painted{number}.png", centred(214, 330), paper, wash, emoji(thing, 0, -46, 154),
             at(0, 108, stroke(brush, color)))

    def brush(head, ferrule):
        return raised(path("M-9-20Q-16 60-7 166Q0 180 7 166Q16 60 9-20Z", slant("#c85838", "#842818")),
                      path(ferrule, across("#a8b0b8", "#f4f8fc", "#8c949c")), path(head, down("#e8c890", "#8c6438")), depth=3,
                      shadow=4)
    for name, head, ferrule in (("A", "M-40-72L-44-158Q0-166 44-158L40-72Z", "M-40-76H40L12-16H-12Z"),
                                ("B", "M-17-72Q-34-118 0-168Q34-118 17-72Z", "M-17-76H17L11-16H-11Z"),
                                ("C", "M-6-72Q-8-110 0-150Q8-110 6-72Z", "M-6-76H6L10-16H-10Z")):
        keep(f"{folder}brush{name}.png", centred(104, 360), brush(head, ferrule))
    for name, color, sign in (("red", "#d83028", "red"), ("yellow", "#f8d028", "yellow"), ("blue", "#2c60d0", "blue"),
                              ("white", "#fcfcf8", "brown")):
        keep(f"{folder}pot-{name}.png", centred(150, 150),
             raised(path("M-56-34Q-64 20-44 56Q0 70 44 56Q64 20 56-34Z", across("#a8703c", "#e0a868", "#8c5428")), depth=4,
                    shadow=5),
             oval(0, -34, 58, 22, "#6c4020"), oval(0, -33, 51, 17.5, color), oval(-14, -38, 20, 5, "#ffffff80"),
             at(0, 22, circle(0, 0, 25, color, stroke="#5c3818", stroke_width=3),
                at(0, 0, SIGNS[sign], scale=0.62) if name != "white" else ""))
    shelves = [rect(*BOARD, "#2c1c14")] + [books(-540, y, 720, 330, y) + raised(rect(-540, y + 330, 720, 24, "#7c5434"), depth=3)
                                           for y in (-366, -2)]
    keep(folder + "library.jpg", BOARD, *shelves, vignette(), shadow(172, -352, 348, 704),
         raised(grained("0.12 0.01", 0.3, rect(172, -354, 350, 708, slant("#94683c", "#6c4828"), 12)), depth=5),
         sunk(rect(188, -338, 318, 388, "#3c2818", 10)))
    meadow = [rect(-336, -354, 672, 708, down("#8cd0f0", "#e8f4d0", "#e8f4d0")), glow(230, -250, 120, "#fff4a0"),
              circle(230, -250, 44, "#fff0a0"), path("M-336 60Q-180-40 20 30T336 0V354H-336Z", "#98cc68"),
              path("M-336 150Q-100 70 120 130T336 110V354H-336Z", "#78b450"),
              path("M-250 110Q-226-60-260-160H-190Q-200-40-170 110Z", "#7c5030"),
              *(circle(*leaf, "#4c9444") for leaf in ((-290, -200, 80), (-210, -260, 92), (-130, -200, 80), (-220, -170, 84))),
              *(circle(*fruit, 9, "#e84838") for fruit in ((-270, -210), (-200, -280), (-150, -190), (-220, -160))),
              emoji("🐻", -110, 130, 190), emoji("🐷", 76, 138, 170), emoji("🐸", 232, 152, 130),
              path("M-270 200H290L330 300H-310Z", "#f4f0e4"),
              *(path(f"M{x} 200h56l{4 + (x + 130) / 18} 100h-66Z", "#d85848", opacity=0.7) for x in range(-240, 260, 112)),
              emoji("🥕", -170, 232, 104), emoji("🍇", 10, 234, 104), emoji("🍋", 170, 236, 92)]
    keep(folder + "finished.jpg", centred(672, 708), *meadow, gilded(-310, -328, 620, 656))


# ---- Clay masks ----

FACE = "M0-236C112-236 176-150 174-36C172 92 94 236 0 236C-94 236-172 92-174-36C-176-150-112-236 0-236Z"
MIRROR = raised(oval(0, 0, 126, 186, GOLD), depth=6, shadow=8) + oval(0, 0, 112, 171, slant("#d8f0f4", "#88b8c8"))
CLAYS = ["#3c7cd8", "#60b040", "#804820", "#f0bc20"]
MIDDLE = 44  # between the upper and the lower half


def within(x, y, width, height, *parts):
    return group(*parts, clip_path=clipping(rect(x, y, width, height, "#000")))


def areas():
    """In the order of the codes. Each has a {} for its colour."""
    eye = "M-50 4Q-30-32 4-32Q38-30 50 2Q28 30-2 30Q-34 28-50 4Z"
    nose = "M0-58Q-12-50-16-12L-40 24Q-38 40-16 38L0 42Z"
    lips = "M0 100Q-14 86-30 92Q-52 100-72 116Q-40 152 0 152Z"
    return [*(within(x, y, 200, 250 + MIDDLE, path(FACE, "{}")) for y in (-250, MIDDLE) for x in (-200, 0)),
            at(-80, -40, path(eye, "{}")), at(80, -40, path(eye, "{}"), flip=True), path(nose, "{}"),
            group(path(nose, "{}"), transform="scale(-1 1)"), path(lips, "{}"), group(path(lips, "{}"), transform="scale(-1 1)")]


def clay(area, color):
    return raised(grained("0.09", 0.1, area.replace("{}", color)), depth=3, shadow=0)


def features(ink):
    lid = line("M-46 2Q-4 32 46 0M-34 13l-8 12M-14 20l-4 14M10 20l3 14M32 11l8 12", ink, 5)
    return (at(-80, -40, lid) + at(80, -40, lid, flip=True) + line("M-124-92Q-84-118-42-98M124-92Q84-118 42-98", ink, 9) +
            line("M-16 34Q0 46 16 34M-38 22Q-34 34-24 34M38 22Q34 34 24 34", ink, 4) +
            line("M-70 116Q-30 124 0 118Q30 124 70 116", ink, 5))


def masked(steps):
    """The colours of the areas after things were put on (+) and taken off (-), and clay was painted. 4 is an area that was
    covered before any clay came there."""
    code, on = [None] * 10, set()
    for step in steps.split():
        if step[0] in "+-":
            (on.add if step[0] == "+" else on.discard)(step[1:])
            continue
        half, bottom = "half" in on, "bottom" in on
        covers = [None] * 4 + ["eye1", "eye2", "leaf", "leaf", "orange", "orange"]
        spared = [half, False, half or bottom, bottom, half, False, half, False, half or bottom, bottom]
        for i, (cover, spare) in enumerate(zip(covers, spared)):
            if cover in on:
                code[i] = "4" if code[i] is None else code[i]
            elif not spare:
                code[i] = step
    return "".join(code)


def makeup(folder, skin, ink, back, front, goals):
    """The goals are what a mirror shows."""
    keep(folder + "features.png", centred(370, 490), features(ink))
    keep(folder + "front.png", centred(480, 680), front)
    lips = areas()[8] + areas()[9]
    head = (back + raised(path(FACE, skin), depth=5, shadow=6) + glow(-104, 50, 60, "#f07060", 0.4) +
            glow(104, 50, 60, "#f07060", 0.4))
    for number, (code, steps) in enumerate(goals.items()):
        assert masked(steps) == code, masked(steps)
        parts = list(zip(code, areas()))
        bare = [area.replace("{}", skin) for digit, area in parts if digit == "4"]
        keep(f"{folder}goal{number}.png", (-230, -330, 460, 620), head,
             *(clay(area, CLAYS[int(digit)]) for digit, area in parts if digit != "4"), raised(*bare, depth=3, shadow=10),
             features(ink), front, zoom=0.5)
    return at(-84, 30, head, group(lips.replace("{}", ink), opacity=0.35))


def praia_makeup():
    """A guest of a beach spa. Also draws what both boards have on their plates, and the clay, which the game colours."""
    folder = "Ostrevel/PraiaMakeup/"
    for number, area in enumerate(areas()):
        keep(f"{folder}area{number}.png", centred(370, 490), clay(area, "#cccccc"))
    skin, ink = "#ffe4cc", "#5c2c20"
    towel = path("M-186-60C-214-190-130-330 10-322C150-318 206-200 184-60C170-150 110-206 0-206C-110-206-170-150-186-60Z",
                 slant("#ffffff", "#b8d8e0"))
    folds = line("M-150-140Q-60-260 90-300M-170-100Q-80-230 40-318M60-316Q150-260 170-130", "#8cb8c8", 5)
    back = raised(path("M-70 180H70L84 300Q200 310 240 400H-240Q-200 310-84 300Z", "#f4ccb0"), depth=4, shadow=0)
    front = raised(towel, depth=5, shadow=6) + folds
    goals = {"1111441111": "+eye1 +eye2 1 -eye1 -eye2", "3322333322": "2 +bottom 3 -bottom",
             "0101010144": "+orange 0 +half 1 -half -orange", "0231020231": "3 +bottom 0 -bottom +half 1 +bottom 2 -bottom -half",
             "0202333333": "3 +eye1 +eye2 +leaf +orange 0 +half 2 -half -eye1 -eye2 -leaf -orange"}
    woman = makeup(folder, skin, ink, back, front, goals)
    things = {"cucumber": circle(0, 0, 54, "#3c8c3c") + circle(0, 0, 47, radial("#f0fcd0", "#c0e890")) +
              around(8, path("M0-20Q8-28 0-36Q-8-28 0-20Z", "#f8fce8", stroke="#98c870", stroke_width=2)),
              "leaf": path("M0-64Q52-20 40 30Q20 62 0 62Q-20 62-40 30Q-52-20 0-64Z", slant("#7cd068", "#2c8840")) +
              line("M0-56V58M0-20L24-32M0-20L-24-32M0 8L32-4M0 8L-32-4M0 34L26 26M0 34L-26 26", "#c8f0a8", 4),
              "orange": path("M-86-22Q0-44 86-22Q60 46 0 48Q-60 46-86-22Z", "#f08820") +
              path("M-74-14Q0-34 74-14Q50 36 0 38Q-50 36-74-14Z", "#fff0c8") +
              path("M-64-9Q-36-20-6-22L-4 28Q-44 24-64-9ZM64-9Q36-20 6-22L4 28Q44 24 64-9Z", "#ffb040")}
    for name, thing in things.items():
        keep(f"{folder}{name}.png", centred(190, 150), raised(thing, depth=4, shadow=5))
    cloth = down("#fffdf4", "#d8e4e8")
    bottom = (within(-220, MIDDLE - 6, 440, 300, path(FACE, cloth, transform="scale(1.06 1.04)")) +
              line(f"M-168 {MIDDLE + 16}H168", "#98b8c8", 4, stroke_dasharray="12 10"))
    half = within(-220, -260, 222, 520, path(FACE, cloth, transform="scale(1.06 1.03)")) + line(
        "M-14-220V220", "#98b8c8", 4, stroke_dasharray="12 10")
    for name, thing in (("bottom", bottom), ("half", half)):
        keep(f"{folder}{name}.png", centred(400, 520), raised(thing, depth=4, shadow=6))
    keep(folder + "bottom-small.png", centred(150, 130), at(0, -50, raised(bottom, depth=5, shadow=6), scale=0.36))
    keep(folder + "half-small.png", centred(150, 130), at(24, 0, raised(half, depth=5, shadow=6), scale=0.25))
    for number, color in enumerate(CLAYS):
        keep(f"{folder}clay{number}.png", centred(150, 130),
             raised(path("M-62-12Q-56 52 0 54Q56 52 62-12Z", slant("#fcfcf4", "#b8c4c8")), depth=4, shadow=5),
             oval(0, -12, 62, 26, "#e8ecec"), oval(0, -11, 54, 21, "#00000040"),
             grained("0.06", 0.2, path("M-52-14Q-30-44 4-34Q40-40 52-10Q20 10 0 9Q-30 8-52-14Z", color)))
    tiles = "".join(rect(x, y, 86, 86, "#6cc0c8" if (x + y) // 90 % 2 else "#60b4c0", 4)
                    for x in range(-540, 540, 90) for y in range(-370, 370, 90))
    keep(folder + "spa.jpg", BOARD, rect(*BOARD, "#4c98a4"), grained("0.02", 0.14, tiles), woman, emoji("🌴", -480, 250, 210),
         emoji("🐚", -330, 318, 74), emoji("🦀", -262, 330, 44), shadow(136, -352, 384, 704),
         raised(grained("0.01 0.12", 0.25, rect(136, -354, 384, 708, slant("#e0b070", "#b07c44"), 30)), depth=6),
         sunk(rect(154, -336, 348, 672, "#946434", 20), depth=5), at(-408, -130, MIRROR), vignette())


def praia_makeup_in_space():
    """A dweller of the moon, in a space station's spa."""
    folder = "Nimbrel/PraiaMakeup/"
    skin, ink = "#ece2ff", "#3c2868"
    feelers = "".join(line(f"M{60 * side}-230Q{90 * side}-290 {136 * side}-286", "#a48cd8", 10) +
                      circle(138 * side, -286, 17, "#ffe070") + glow(138 * side, -286, 44, "#ffe070", 0.8) for side in (-1, 1))
    suit = path("M-220 400Q-210 300-86 276Q0 330 86 276Q210 300 220 400Z", slant("#f0f4fc", "#8c98b4"))
    back = feelers + path("M-62 180H62L76 330H-76Z", "#d0c0f4") + raised(suit, depth=5, shadow=0)
    cap = path("M-184-70C-206-190-130-286 0-286C130-286 206-190 184-70C160-150 110-202 0-202C-110-202-160-150-184-70Z",
               slant("#3c4ca8", "#1c2458"))
    front = (raised(cap, depth=5, shadow=6) +
             "".join(at(x, y, path(star(5, r, r * 0.45), "#ffe070"))
                     for x, y, r in ((-130, -160, 15), (-74, -230, 18), (6, -246, 13), (78, -226, 18), (136, -156, 14))))
    goals = {"3333334433": "+leaf 3 -leaf", "0303440303": "+eye1 +eye2 0 +half 3 -half -eye1 -eye2",
             "2222122211": "1 +eye1 +orange 2 -eye1 -orange",
             "0321034421": "+leaf 2 +half 1 -half +bottom 0 +half 3 -half -bottom -leaf",
             "3211300000": "0 +eye2 +leaf +orange 1 +bottom 3 +half 2 -half -bottom -eye2 -leaf -orange"}
    dweller = makeup(folder, skin, ink, back, front, goals)
    chance = random.Random(4)
    stars_ = "".join(circle(chance.randint(-540, 540), chance.randint(-370, 370), chance.choice((1.5, 2, 3)), "#ffffff")
                     for _ in range(150))
    panels = "".join(rect(x, y, 176, 180, slant("#8890b0", "#5c6488"), 12, stroke="#343c5c", stroke_width=4) +
                     "".join(circle(x + a, y + b, 4, "#343c5c") for a in (16, 160) for b in (16, 164))
                     for x in range(-540, 540, 180) for y in range(-370, 370, 184))
    keep(folder + "spa.jpg", BOARD, panels, raised(circle(-84, -20, 268, "#c0c8e0"), depth=7, shadow=8),
         group(rect(*BOARD, "#0c1030"), stars_, circle(90, -190, 90, slant("#f0b070", "#a85038")),
               line("M-40-160Q90-140 230-240", "#f8e0b0", 9), clip_path=clipping(circle(-84, -20, 244, "#000"))),
         dweller, shadow(136, -352, 384, 704), raised(rect(136, -354, 384, 708, slant("#e0e8f8", "#98a4c4"), 60), depth=7),
         sunk(rect(154, -336, 348, 672, "#4c5480", 46), depth=5), at(-408, -130, MIRROR), emoji("🪐", -440, 210, 130),
         emoji("🫧", -340, 300, 84), vignette())


# ---- Clothes ----

MOTIFS = [("⭐", "#34449c"), ("☁️", "#5ca8e0"), ("🌳", "#8c6428"), ("🌷", "#20703c"), ("🐟", "#1c8498"), ("❤️", "#f0a8b8")]


def cote_divoire_dressing():
    """A guest of a ball, and a painting of the world that hangs upside down."""
    folder = "Ostrevel/CoteDivoireDressing/"
    skin, hair = "#9c6440", "#2c1814"
    head = (path("M-64 34C-84-60-60-92 0-92C60-92 84-60 64 34Q40 52 34 10H-34Q-40 52-64 34Z", hair) +
            path("M-16 30H16L20 76H-20Z", "#84502f") + oval(0, -10, 45, 55, skin) +
            path("M-46-18C-46-84 46-84 46-18Q20-50 0-50Q-20-50-46-18Z", hair) +
            line("M-46-62Q-30-80-6-82M52-30Q58-6 56 22", "#58382c", 5) +
            "".join(oval(x, -10, 9, 6.5, "#ffffff") + circle(x, -10, 5, hair) +
                    line(f"M{x - 10}-12Q{x}-21 {x + 10}-12M{x - 10}-26Q{x}-32 {x + 10}-26", hair, 3.5) +
                    glow(x * 1.5, 10, 15, "#e87058", 0.5) + circle(x * 2.6, 18, 5, "#f0c850") for x in (-18, 18)) +
            path("M-14 18Q-6 13 0 17Q6 13 14 18Q8 30 0 30Q-8 30-14 18Z", "#c03848") +
            line("M-13 18.5Q0 23 13 18.5", "#7c2030", 2) + line("M-4 4Q0 8 5 4", "#6c3c24", 3))
    arm = ("M30-160Q62-160 69-130Q76-96 97-62Q106-30 112 16Q126 30 130 48Q134 66 124 68"
           "Q112 68 107 52L105 42L102 56Q93 58 93 44L98 20Q92-16 80-48Q62-72 42-112Z")
    leg = ("M49-6C62 60 46 110 42 150C48 190 42 236 38 284Q46 298 60 304"
           "Q66 316 46 318H22Q14 300 20 280C18 240 11 195 14 150C8 110 3 80 1 40L0-4Z")
    torso = ("M-15-182V-170Q-24-160-46-157L-46-106Q-33-78-35-52Q-37-24-51 4"
             "Q0 60 51 4Q37-24 35-52Q33-78 46-106L46-157Q24-160 15-170V-182Z")
    body = (*(at(0, 0, path(each, skin), flip=flip) for each in (arm, leg) for flip in (False, True)), path(torso, skin),
            path("M-41-114Q0-100 41-114Q33-78 35-52Q37-24 51 4Q28 18 13 46H-13Q-28 18-51 4Q-37-24-35-52Q-33-78-41-114Z",
                 "#e8e0d4"),
            line("M-32-146Q-16-148-6-140M32-146Q16-148 6-140M-34 150Q-28 156-20 151"
                 "M34 150Q28 156 20 151M115 50l4 15M-115 50l-4 15", "#7c4a2c", 3))
    keep(folder + "head.png", centred(180, 210), raised(head, depth=2, shadow=3))

    def hat(color, thing):
        return (raised(path("M-88 22Q0 46 88 22Q60-2 46 4L38-44Q0-56-38-44L-46 4Q-60-2-88 22Z", color), depth=4, shadow=3) +
                emoji(thing, 0, -14, 70))

    def mask(color, thing):
        return (raised(path("M-56-12Q0-30 56-12Q54 26 24 22Q8 16 0 8Q-8 16-24 22Q-54 26-56-12Z"
                            "M-30-2Q-20 12-8 2Q-18-10-30-2ZM30-2Q20 12 8 2Q18-10 30-2Z", color),
                       depth=2, shadow=2) +
                emoji(thing, 0, -22, 46))

    def necklace(color, thing):
        return ("".join(circle(x, -22 + 30 * math.cos(x / 34), 5.5, color, stroke="#ffffff", stroke_width=1.5)
                        for x in range(-44, 45, 11)) +
                (circle(0, 28, 25, color, stroke="#ffffff", stroke_width=1.5) + emoji(thing, 0, 28, 40)))

    def dress(color, thing):
        cut = ("M-42-160L-28-166Q-24-120 0-118Q24-120 28-166L42-160Q36-124 47-104"
               "L36-52L128 182Q0 214-128 182L-36-52L-47-104Q-36-124-42-160Z")
        return (raised(path(cut, color), path(cut, down("#00000000", "#00000000", "#00000060")), depth=4, shadow=4) +
                line("M-16-40Q-44 60-66 186M16-40Q44 60 66 186", "#00000030", 4) +
                path("M-38-60Q0-48 38-60L39-46Q0-34-39-46Z", "#00000050") +
                (emoji(thing, 0, 84, 124) + emoji(thing, -88, 166, 40) + emoji(thing, 88, 166, 40)))

    def shoes(color, thing):
        boot = raised(path("M-16-44H22L26 30H-50Q-56 2-20-4Z", color), depth=3, shadow=3)
        return at(-34, 0, boot) + at(34, 0, boot, flip=True) + emoji(thing, -42, 2, 54) + emoji(thing, 42, 2, 54)
    for name, draw_, size in (("hat", hat, (190, 120)), ("mask", mask, (130, 90)), ("necklace", necklace, (120, 108)),
                              ("dress", dress, (280, 400)), ("shoes", shoes, (190, 100))):
        for number, (thing, color) in enumerate(MOTIFS):
            keep(f"{folder}{name}{number}.png", centred(*size), draw_(color, thing))
    slip = ("M-42-160L-34-164Q-28-122 0-120Q28-122 34-164L42-160Q36-124 47-104"
            "L36-52Q58 0 64 100Q0 116-64 100Q-58 0-36-52L-47-104Q-36-124-42-160Z")
    keep(folder + "dress6.png", centred(280, 400), raised(path(slip, "#f4f0e8"), depth=3, shadow=2),
         line("M-58 90Q0 105 58 90", "#c8b8a0", 4, stroke_dasharray="1 9"))
    world = [rect(-88, -310, 176, 620, down((0, "#141c50"), (0.2, "#2c4c9c"), (0.34, "#8cc8f0"), (0.6, "#d8f0e8"))),
             rect(-88, 60, 176, 130, "#2c7438"), rect(-88, 186, 176, 130, down("#38a8c8", "#145c84")),
             line("M-88 188Q-66 180-44 188T0 188T44 188T88 188", "#d8f4f8", 5), emoji("⭐", 0, -250, 84),
             emoji("☁️", 0, -128, 110), emoji("🌳", 0, 6, 130), emoji("🌷", 0, 130, 84), emoji("🐟", 0, 256, 92)]
    wardrobe = raised(grained("0.12 0.01", 0.3, rect(24, -354, 500, 708, slant("#a8683c", "#74401c"), 16)), depth=6) + sunk(
        rect(42, -336, 464, 672, "#4c2c1c", 10), depth=6)
    paper = (rect(*BOARD, "#5c3c64") +
             "".join(at(x, y, path("M0-14Q12 0 0 14Q-12 0 0-14Z", "#78547c"))
                     for x in range(-540, 560, 60) for y in range(-370 + x % 120 // 2, 380, 60)))
    keep(folder + "room.jpg", BOARD, paper, rect(-540, 300, 1080, 70, "#6c4830"), oval(-365, 336, 150, 22, "#00000050"),
         raised(at(-365, 2, *body), at(-365, -232, head), depth=3, shadow=6), shadow(-208, -318, 190, 650),
         at(-112, 0, *world, turn=180), gilded(-200, -310, 176, 620, 18), wardrobe, vignette())


def make():
    bedroom_painting()
    library_painting()
    praia_makeup()
    praia_makeup_in_space()
    cote_divoire_dressing()
