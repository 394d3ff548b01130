"""The boards on which things are painted, made up or dressed. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *
from steps import placed

GOLD = slant("#f8dc88", "#b88430", "#f0cc70", "#946420")
PAINTS = {"red": "#d83c34", "orange": "#f08c28", "yellow": "#f4d040", "green": "#54a848", "teal": "#28a8a8", "blue": "#3c70d0",
          "purple": "#8c50b8", "pink": "#f08cb0", "brown": "#8c5c38"}
SIGNS = {"red": path("M0 24C-46-8-20-34 0-12C20-34 46-8 0 24Z", "#fff4dc"), "orange": circle(0, 0, 12, "#fff4dc") +
         around(8, line("M0-18V-26", "#fff4dc", 6)), "yellow": path(star(5, 28, 12), "#fff4dc"),
         "green": path("M-20 24Q-30-20 24-24Q22 26-20 24Z", "#fff4dc") + line("M-20 24L10-10", "#54a848", 4),
         "teal": path("M0-28Q44 26 0 26Q-44 26 0-28Z", "#fff4dc"), "blue": path("M8-26A27 27 0 1 0 8 26A30 30 0 0 1 8-26Z", "#fff4dc"),
         "purple": around(5, circle(0, -16, 10.5, "#fff4dc")) + circle(0, 0, 7, "#8c50b8"),
         "pink": path("M0-4Q-32-36-28-2Q-24 28 0 8Q24 28 28-2Q32-36 0-4Z", "#fff4dc") + line("M0-12V14", "#b04870", 5),
         "brown": path("M0-28L24 0L0 28L-24 0Z", "#fff4dc") + path("M0-10L9 0L0 10L-9 0Z", "#8c5c38")}


def gilded(x, y, width, height, thickness=26):
    """A picture frame round a hole."""
    inner = f"M{x} {y}h{width}v{height}h{-width}Z"
    outer = f"M{x - thickness} {y - thickness}v{height + 2 * thickness}h{width + 2 * thickness}v{-height - 2 * thickness}Z"
    corners = [(x - thickness / 2 + i * (width + thickness), y - thickness / 2 + j * (height + thickness)) for i in (0, 1) for j in (0, 1)]
    return raised(path(outer + inner, GOLD), *(circle(*corner, thickness * 0.78, GOLD) for corner in corners), depth=6, shadow=8)


def bedroom_painting():
    """The quilt's colours, row by row, and the torn sketch, whose scraps fit together in one way only."""
    folder, size = "Dunmarra/BedroomPainting/", 130
    quilt = "teal red yellow purple green orange blue pink brown".split()
    scraps = {(0, 1): (356, -296), (3, 6): (476, -150), (4,): (350, -130), (2, 5, 7, 8): (164, -262)}
    stitches = line(polygon([(-54, -54), (54, -54), (54, 54), (-54, 54)]), "#ffffffa0", 3.5, stroke_dasharray="9 8")

    def cloth(color):
        return grained("0.4", 0.2, path(box(size, size, 5), color)) + line(polygon([(-64, -64), (64, -64), (64, 64), (-64, 64)]),
                                                                            "#00000030", 2)
    for number, color in enumerate(quilt):
        keep(f"{folder}patch{number}.png", centred(size, size), cloth(PAINTS[color]), stitches, at(0, 0, SIGNS[color], scale=1.25))
        keep(f"{folder}blob{number}.png", centred(110, 110),
             raised(path("M-44-6C-48-40-18-48 2-44C30-50 50-28 44 0C50 32 22 46 0 42C-26 50-50 28-44-6Z", PAINTS[color]), depth=5, shadow=3),
             at(0, 0, SIGNS[color], scale=0.85))
    keep(folder + "linen.png", centred(size, size), cloth("#fbf6ec"))
    keep(folder + "seam.png", centred(150, 150), line(polygon([(-59, -59), (59, -59), (59, 59), (-59, 59)]), "#3c2c1c", 9, "butt",
         stroke_dasharray="16 10"), line(polygon([(-59, -59), (59, -59), (59, 59), (-59, 59)]), "#ffd860", 5, "butt", stroke_dasharray="16 10"))

    def scrap(cells, x, y):
        left, top, each = min(c % 3 for c in cells), min(c // 3 for c in cells), 84
        squares = [((c % 3 - left) * each, (c // 3 - top) * each, quilt[c]) for c in cells]
        paper = "".join(path(polygon(ragged([(a - 50, b - 50), (a + 50, b - 50), (a + 50, b + 50), (a - 50, b + 50)], 3)), "#f4e8cc")
                        for a, b, _ in squares)
        return at(x, y, blurred(6, *(rect(a - 44, b - 36, 96, 96, "#00000090") for a, b, _ in squares)), raised(paper, depth=1, shadow=3),
                  *(at(a, b, rect(-41, -41, 82, 82, PAINTS[color], 3), SIGNS[color]) for a, b, color in squares))
    wall = rect(*BOARD, down("#3c3048", "#241c30")) + "".join(line(f"M{x}-370V370", "#ffffff0c", 22, "butt") for x in range(-520, 560, 60))
    sepia, wood = down("#c8b494", "#a89070"), slant("#94785c", "#6c543c")
    bed = (path("M-210 0V-190Q-210-250-150-250Q-110-250-92-282Q0-350 92-282Q110-250 150-250Q210-250 210-190V0Z", wood),
           path("M-186 0V-180Q-186-226-140-226Q-90-228-72-262Q0-312 72-262Q90-228 140-226Q186-226 186-180V0Z", "#846a50"))
    pillow = path("M-84-40Q0-54 84-40Q98 0 84 42Q0 54-84 42Q-98 0-84-40Z", slant("#f0e6d4", "#c8b89c"))
    canvas = [rect(-490, -330, 540, 660, sepia), *(line(f"M{x}-330V330", "#947c5c50", 3) for x in range(-480, 50, 30)),
              rect(-490, 250, 540, 80, "#8c7458"), at(-220, -20, raised(bed[0], depth=5, shadow=6), sunk(bed[1]),
              path("M0-250A24 24 0 1 0 0-206A28 28 0 0 1 0-250Z", "#c8b080")), raised(rect(-430, -110, 420, 428, "#e0d4bc", 14), depth=4),
              raised(at(-318, -128, pillow), at(-122, -128, pillow), depth=4, shadow=5),
              *(at(x, -190, line("M0 40V10", "#6c543c", 8), path("M-26 12Q0-44 26 12Z", "#f0dcb0"), glow(0, 0, 60, "#ffe8a0", 0.6))
                for x in (-460, 20)), rect(-424, -82, 408, 408, "#8c7860", 6)]
    palette = path("M-214-20C-214-130-90-146 10-142C140-140 218-100 214-6C212 40 168 34 150 56C128 92 160 136 80 144C-90 158-214 110-214-20Z",
                   slant("#d8a468", "#a46c38"))
    keep(folder + "room.jpg", BOARD, wall, shadow(-520, -350, 600, 700), grained("0.02 0.3", 0.16, *canvas), gilded(-490, -330, 540, 660),
         at(312, 206, grained("0.01 0.12", 0.3, raised(palette, depth=5, shadow=8))), vignette(),
         *(scrap(cells, *place) for cells, place in scraps.items()))


def books(left, top, width, height, seed):
    """A full shelf."""
    chance, x, all_ = random.Random(seed), left, []
    while x < left + width - 40:
        thick, tall = chance.randint(26, 44), height - chance.randint(4, 34)
        color = chance.choice(["#7c2c2c", "#2c5044", "#34406c", "#8c6430", "#583460", "#44342c"])
        all_.append(rect(x, top + height - tall, thick, tall, across(color, "#ffffff30", color), 3, stroke="#00000070", stroke_width=2) +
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
        keep(f"{folder}sketch{number}.png", centred(214, 330), raised(paper, depth=1, shadow=4), sketch, at(0, 108, stroke(brush, "#6c645c")))
        wash = blurred(9, path("M-74-120Q0-146 70-122Q92-40 76 40Q0 66-74 42Q-94-40-74-120Z", color, opacity=0.55))
        keep(f"{folder}painted{number}.png", centred(214, 330), paper, wash, emoji(thing, 0, -46, 154), at(0, 108, stroke(brush, color)))

    def brush(head, ferrule):
        return raised(path("M-9-20Q-16 60-7 166Q0 180 7 166Q16 60 9-20Z", slant("#c85838", "#842818")),
                      path(ferrule, across("#a8b0b8", "#f4f8fc", "#8c949c")), path(head, down("#e8c890", "#8c6438")), depth=3, shadow=4)
    for name, head, ferrule in (("A", "M-40-72L-44-158Q0-166 44-158L40-72Z", "M-40-76H40L12-16H-12Z"),
                                ("B", "M-17-72Q-34-118 0-168Q34-118 17-72Z", "M-17-76H17L11-16H-11Z"),
                                ("C", "M-6-72Q-8-110 0-150Q8-110 6-72Z", "M-6-76H6L10-16H-10Z")):
        keep(f"{folder}brush{name}.png", centred(104, 360), brush(head, ferrule))
    for name, color, sign in (("red", "#d83028", "red"), ("yellow", "#f8d028", "yellow"), ("blue", "#2c60d0", "blue"),
                              ("white", "#fcfcf8", "brown")):
        keep(f"{folder}pot-{name}.png", centred(150, 150), raised(path("M-56-34Q-64 20-44 56Q0 70 44 56Q64 20 56-34Z",
             across("#a8703c", "#e0a868", "#8c5428")), depth=4, shadow=5), oval(0, -34, 58, 22, "#6c4020"), oval(0, -33, 51, 17.5, color),
             oval(-14, -38, 20, 5, "#ffffff80"), at(0, 22, circle(0, 0, 25, color, stroke="#5c3818", stroke_width=3),
                                                  at(0, 0, SIGNS[sign], scale=0.62) if name != "white" else ""))
    shelves = [rect(*BOARD, "#2c1c14")] + [books(-540, y, 720, 330, y) + raised(rect(-540, y + 330, 720, 24, "#7c5434"), depth=3)
                                           for y in (-366, -2)]
    keep(folder + "library.jpg", BOARD, *shelves, vignette(), shadow(172, -352, 348, 704),
         raised(grained("0.12 0.01", 0.3, rect(172, -354, 350, 708, slant("#94683c", "#6c4828"), 12)), depth=5),
         sunk(rect(188, -338, 318, 388, "#3c2818", 10)))
    meadow = [rect(-336, -354, 672, 708, down("#8cd0f0", "#e8f4d0", "#e8f4d0")), glow(230, -250, 120, "#fff4a0"), circle(230, -250, 44, "#fff0a0"),
              path("M-336 60Q-180-40 20 30T336 0V354H-336Z", "#98cc68"), path("M-336 150Q-100 70 120 130T336 110V354H-336Z", "#78b450"),
              path("M-250 110Q-226-60-260-160H-190Q-200-40-170 110Z", "#7c5030"), *(circle(*leaf, "#4c9444") for leaf in (
                  (-290, -200, 80), (-210, -260, 92), (-130, -200, 80), (-220, -170, 84))), *(circle(*fruit, 9, "#e84838") for fruit in (
                      (-270, -210), (-200, -280), (-150, -190), (-220, -160))),
              emoji("🐻", -110, 70, 190), emoji("🐷", 96, 96, 170), emoji("🐸", 250, 150, 130),
              path("M-270 200H290L330 300H-310Z", "#f4f0e4"), *(path(f"M{x} 200h56l{4 + (x + 130) / 18} 100h-66Z", "#d85848", opacity=0.7)
                                                             for x in range(-240, 260, 112)),
              emoji("🥕", -170, 232, 104), emoji("🍇", 10, 234, 104), emoji("🍋", 170, 236, 92)]
    keep(folder + "finished.jpg", centred(672, 708), *meadow, gilded(-310, -328, 620, 656))


def make():
    bedroom_painting()
    library_painting()
