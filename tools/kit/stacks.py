"""The boards on which things are stacked, weighed or poured. Places and sizes are those of their board files."""
import random

from draw import *
from scenery import cloud, dome, stars
from scraps import *

STEEL, BRASS = across("#8c98a4", "#f0f4f8", "#78848f"), slant("#f8dc88", "#b88430")


def bhiwandi_box_tower():
    """A loading dock, with the back of a painted truck."""
    folder = "Beltrava/BhiwandiBoxTower/"
    looks = [(150, 78, "#e8483c", "#8c1c18", "🪷"), (185, 80, "#f0a828", "#a05c10", "🦚"), (220, 82, "#38b09c", "#146058", "🐟"),
             (255, 86, "#9060d0", "#482878", "🐘"), (290, 90, "#3c80d8", "#184080", "🐅")]
    for id_, (width, height, light, dark, sign) in enumerate(looks, 1):
        w, h = width / 2, height / 2
        bands = "".join(rect(x - 9, -h, 18, height, BRASS) for x in (-w * 0.62, w * 0.62))
        corners = "".join(path(f"M{x * w} {y * h}h{-x * 20}L{x * w} {y * (h - 20)}Z", BRASS) for x in (-1, 1) for y in (-1, 1))
        keep(f"{folder}box{id_}.png", centred(width + 12, height + 12),
             raised(grained("0.004 0.09", 0.3, rect(-w, -h, width, height, down(light, dark), 6)), bands, corners, depth=3,
                    shadow=3),
             sunk(rect(-30, -30, 60, 60, "#fff4dc", 30), depth=2), emoji(sign, 0, 0, 48))
    bricks = "".join(rect(x, y, 86, 34, ("#8c5a44", "#7c4c3a", "#946450")[(x // 90 + y // 38) % 3], 3)
                     for row, y in enumerate(range(-370, 300, 38)) for x in range(-630 + row % 2 * 45, 540, 90))
    def window(x):
        arch = f"M{x - 95} -130V-240Q{x - 95} -335 {x} -335Q{x + 95} -335 {x + 95} -240V-130Z"
        return (raised(path(arch, "#e8c898", stroke="#e8c898", stroke_width=22), depth=3) +
                path(arch, down("#5c3070", "#f08858", "#ffd088")) + line(f"M{x} -335V-130M{x - 95} -232H{x + 95}", "#5c3c28", 7))
    def pallet(x):
        return (shadow(x - 165, 276, 330, 34, 3) +
                "".join(raised(rect(x + dx, 290, 46, 24, "#8c6034", 2), depth=2, shadow=1) for dx in (-160, -23, 114)) +
                raised(grained("0.004 0.09", 0.3, rect(x - 165, 275, 330, 18, "#c8945c", 2)), depth=2, shadow=1))
    petals = ["#f8d048", "#f06048", "#48c0a8", "#f8f0e0"]
    def flowers(places):
        return "".join(at(x, y, around(6, circle(0, -9, 6, petals[i % 4])), circle(0, 0, 5, "#7c1c28"))
                       for i, (x, y) in enumerate(places))
    edge = [(x, -345) for x in range(185, 530, 33)] + [(x, y) for y in range(-310, 270, 36) for x in (166, 524)]
    truck = [shadow(146, -364, 398, 690, 10), raised(rect(146, -364, 398, 690, down("#d83c34", "#981c24"), 12), depth=6),
             sunk(rect(185, -326, 320, 601, "#30201c", 4), depth=9),
             rect(193, -316, 304, 585, radial("#c88440", "#6c4020", "#38241c", reach=0.75)),
             "".join(line(f"M193 {y}H497", "#00000038", 4) for y in range(-270, 270, 60)), flowers(edge),
             raised(rect(146, 275, 398, 46, down("#f8c838", "#c07818"), 5), depth=3),
             "".join(raised(circle(x, 298, 15, "#f04030"), depth=2, shadow=1) for x in (172, 518)),
             "".join(at(x, 298, path(star(4, 16, 5), "#a82020")) for x in range(225, 480, 40)),
             "".join(rect(x, 321, 70, 49, "#181414", 8) for x in (170, 450))]
    keep(folder + "dock.jpg", BOARD, rect(*BOARD, "#5c3c30"), raised(bricks, depth=1.2, shadow=0), window(-345), window(0),
         glow(-345, -200, 190, "#ffb870", 0.35), glow(0, -200, 190, "#ffb870", 0.35),
         grained("0.3", 0.25, rect(-540, 306, 1080, 64, down("#9c8c7c", "#5c5048"))),
         "".join(rect(x, 352, 46, 18, "#f0c030") for x in range(-540, 150, 92)), pallet(-345), pallet(0), *truck, vignette())


def agartala_screens():
    """Three windows in a palace wall, in which pictures of light appear: a sunset in four layers, the farthest first. Each fills
    a window's shape."""
    folder = "Beltrava/AgartalaScreens/"
    random.seed("agartala")
    view, shape = centred(340, 464), "M-148 212V-82C-148 -140 -84 -158 0 -212C84 -158 148 -140 148 -82V212Z"
    def within(*parts):
        return group(*parts, clip_path=clipping(path(shape, "#fff")))
    def mountain(points, light, dark, snow):
        caps = "".join(path(f"M{x} {y}L{x - 30} {y + 42}L{x - 12} {y + 34}L{x} {y + 50}L{x + 14} {y + 32}L{x + 30} {y + 42}Z",
                            snow)
                       for x, y in points[1:-1:2])
        return path(polygon([*points, (points[-1][0], 230), (points[0][0], 230)]), down(light, dark)) + caps
    palace = "".join(rect(x - 7, 40, 14, 190, "#f8e8d0") + dome(x, 42, 10, "#f8e8d0") for x in (-112, 112)) + \
        "".join(dome(x, 96, 24, "#f0dcc0") for x in (-68, 68)) + dome(0, 66, 44, "#fff4e0")
    layers = (rect(-150, -215, 300, 430, down("#30207c", "#8c3ca0", "#f47c60", "#ffd480")) + stars(40, -140, -200, 280, 150) +
              glow(66, -62, 150, "#fff0b0") + circle(66, -62, 34, "#fff8d8") + cloud(-70, -78, 0.5, "#ffc8b070") +
              cloud(40, -12, 0.6, "#ffd8b080"),
              mountain([(-190, 90), (-96, -42), (-40, 36), (30, -20), (76, 40), (120, 4), (190, 90)], "#8c9cf0", "#4c54b0",
                       "#f4f8ff"),
              raised(palace, depth=3, shadow=0),
              raised(path("M-160 178Q-90 150 0 168T160 160V240H-160Z", down("#7cc850", "#307838")), depth=3, shadow=0) +
              emoji("🐘", -34, 122, 124, flip=True) + emoji("🌴", 98, 112, 120))
    for number, layer in enumerate(layers):
        keep(f"{folder}layer{number}.png", view, within(layer))
        with Image.open(file_of(f"{folder}layer{number}.png")) as picture:
            seen = picture.convert("RGBA").getchannel("A")
        rim = ImageChops.lighter(seen.filter(ImageFilter.MaxFilter(9)).filter(ImageFilter.GaussianBlur(1)),
                                 seen.filter(ImageFilter.MaxFilter(17)).filter(ImageFilter.GaussianBlur(6)).point(
                                     lambda alpha: alpha * 0.7))
        halo = Image.new("RGBA", rim.size, "#fff6a8")
        halo.putalpha(ImageChops.subtract(rim, seen.filter(ImageFilter.MinFilter(3))))
        store(f"{folder}glow{number}.png", halo)
    keep(folder + "error.png", view, path(shape, radial("#ff5040", "#a81410", reach=0.75)),
         line("M-62-42L62 82M62-42L-62 82", "#fff0e8", 26))
    def button(name, *cap):
        keep(f"{folder}{name}.png", centred(130, 130),
             raised(circle(0, 0, 56, BRASS), around(12, circle(0, -50, 4, "#8c5c18")), depth=3, shadow=4),
             sunk(circle(0, 0, 43, "#20242c"), depth=4), *cap)
    button("up", raised(circle(0, -3, 38, slant("#50d8c8", "#107870")), depth=6, shadow=6), oval(-10, -18, 15, 8, "#ffffff80"))
    button("down", sunk(circle(0, 0, 35, radial("#ffffd8", "#ffd048", "#e07810")), depth=3),
           circle(0, 0, 42, "none", stroke="#ffe890", stroke_width=4))
    ivory = slant("#fff8e8", "#c8b494")
    def window(x, frame, gem):
        rim = raised(path(shape, frame, stroke=frame, stroke_width=34, stroke_linejoin="round"), depth=4, shadow=7)
        studs = "".join(raised(circle(px, py, 6, gem), depth=2, shadow=0)
                        for px, py in [(side * 157, y) for side in (-1, 1) for y in range(-70, 212, 40)] + [(0, -222)])
        return at(x, -110, rim, studs, sunk(path(shape, radial("#24304c", "#0c1020", reach=0.7)), depth=9),
                  within("".join(line(f"M-150 {y}H150", "#00000038", 2, "butt") for y in range(-210, 214, 6))))
    flower = around(8, path("M0 -5Q9 -16 0 -27Q-9 -16 0 -5Z", "#e8b860")) + circle(0, 0, 4, "#e8b860")
    wall = "".join(at(x + row % 2 * 54, y, flower, scale=0.8)
                   for row, y in enumerate(range(-340, 371, 62)) for x in range(-594, 600, 108))
    keep(folder + "wall.jpg", BOARD, grained("0.03", 0.25, rect(*BOARD, slant("#a83850", "#5c1c38"))), group(wall, opacity=0.32),
         *(line(f"M{x} 100V160", "#3c1020", 14) + line(f"M{x} 100V160", "#f0c060", 7) for x in (-345, 0, 345)),
         window(-345, ivory, "#3c80c0"), window(0, ivory, "#3c80c0"), window(345, BRASS, "#e03848"),
         raised(rect(-140, 262, 280, 90, BRASS, 45), depth=4), sunk(rect(-126, 274, 252, 66, "#3c1420", 33), depth=4), vignette())


def muzaffarnagar_bottles():
    """A locked passage, with a niche for the bottles and a brass plate under the large one. The water stands on a bottle's
    pivot."""
    folder = "Beltrava/MuzaffarnagarBottles/"
    for name, half, neck, top in (("bottle3", 65, 22, -82), ("bottle4", 65, 22, -108), ("bottle8", 65, 22, -210),
                                  ("large", 125, 40, -206)):
        glass = (f"M{-half} 8V{top}C{-half} {top - 28} {-neck} {top - 16} {-neck} {top - 48}"
                 f"H{neck}C{neck} {top - 16} {half} {top - 28} {half} {top}"
                 f"V8Q{half} 24 {half - 16} 24H{16 - half}Q{-half} 24 {-half} 8Z")
        keep(f"{folder}{name}.png", (-half - 25, top - 75, 2 * half + 50, 105 - top),
             path(glass, across("#ffffff50", "#e0f4ff18", "#e0f4ff18", "#d0ecff48")),
             rect(4 - half, 1, 2 * half - 8, 20, down("#e8faffd0", "#78a8b8d0"), 9),
             path(glass, "none", stroke="#f0fbff", stroke_width=8), path(glass, "none", stroke="#4c7888", stroke_width=2),
             rect(13 - half, top + 2, 10, -top - 14, "#ffffff98", 5), rect(half - 20, top + 14, 5, -top - 40, "#ffffff60", 2),
             raised(rect(-neck - 9, top - 62, 2 * neck + 18, 18, BRASS, 8), depth=3, shadow=2), pivot=[0.5, 30 / (105 - top)])
    stones = "".join(rect(x + 2, y + 2, 131, 70, ("#b08048", "#a07040", "#b88c54", "#a87844")[(x // 135 * 3 + y // 74) % 4], 5)
                     for row, y in enumerate(range(-370, 370, 74)) for x in range(-675 + row % 2 * 67, 540, 135))
    niche = "M-500 -30V-270" + "q0 -50 57 -50q0 -34 56 -34" + "q56 0 56 26q0 -26 57 -26" * 4 + "q56 0 56 34q57 0 57 50V-30Z"
    def plank(x, y, width):
        return (shadow(x, y + 8, width, 30, 7) +
                raised(grained("0.004 0.09", 0.35, rect(x, y, width, 28, "#a86c38", 4)), depth=3, shadow=3))
    door = "M{} 370V-60Q{} -{} 365 -{}Q{} -{} {} -60V370Z".format
    frame, wood = door(212, 212, 212, 290, 518, 212, 518), door(240, 240, 192, 254, 490, 192, 490)
    leaf = group(grained("0.09 0.004", 0.4, rect(230, -270, 270, 640, down("#3c9088", "#1c5450"))),
                 "".join(line(f"M{x} -270V370", "#0c302c", 5) for x in (290, 340, 390, 440)),
                 clip_path=clipping(path(wood, "#fff")))
    straps = "".join(raised(rect(240, y, 250, 20, BRASS), depth=2, shadow=3) +
                     "".join(raised(circle(x, y + 10, 6, "#a87428"), depth=2, shadow=0) for x in range(260, 480, 42))
                     for y in (186, 282))
    keep(folder + "passage.jpg", BOARD, rect(*BOARD, "#5c3c24"), raised(grained("0.05", 0.3, stones), depth=2, shadow=0),
         raised(path(niche, "#d8a860", stroke="#d8a860", stroke_width=20), depth=4),
         sunk(path(niche, radial("#34586c", "#182c3c", reach=0.7)), depth=8),
         "".join(raised(path(f"M{x - 30} -6H{x + 30}Q{x + 26} 14 {x} 32Q{x - 26} 14 {x - 30} -6Z", "#7c4c28"), depth=3)
                 for x in (-450, 120)),
         plank(-515, -30, 700), raised(rect(0, 324, 230, 18, BRASS), depth=3, shadow=3),
         raised(rect(-336, 318, 372, 30, BRASS, 8), depth=4, shadow=5), raised(path(frame, BRASS), depth=5, shadow=8),
         sunk(path(wood, "#1c1410"), depth=6), leaf, straps, vignette())


def nelson_bay_rings():
    """A landing stage with three posts for life rings."""
    folder = "Korvanth/NelsonBayRings/"
    looks = [(320, "#e83c30"), (275, "#f08c20"), (230, "#2c90d8"), (185, "#38a858"), (140, "#9858c8")]
    def ring(width, color, light=""):
        half = width / 2
        stripes = "".join(rect(x - half * 0.13, -29, half * 0.26, 58, down("#ffffff", "#c8ccd0"))
                          for x in (-half * 0.6, 0, half * 0.6))
        return (light +
                raised(path(box(width, 58, 28), down(color, color, "#00000060")) + path(box(width, 58, 28), color, opacity=0.55),
                       stripes, depth=4, shadow=3) +
                line(f"M{-half * 0.86} 2Q{-half * 0.6} 22 {-half * 0.34} 2Q0 26 {half * 0.34} 2Q{half * 0.6} 22 {half * 0.86} 2",
                     "#f0d8a0", 5))
    for size, (width, color) in zip(range(5, 0, -1), looks):
        keep(f"{folder}ring{size}.png", centred(width + 16, 74), ring(width, color))
        keep(f"{folder}ring{size}-lit.png", centred(width + 40, 98),
             ring(width, color, blurred(5, path(box(width + 20, 78, 36), "#ffffb0"))) +
             path(box(width + 6, 64, 31), "none", stroke="#fffbe0", stroke_width=5))
    def post(x, cap):
        return (raised(grained("0.09 0.004", 0.4, rect(x - 19, -130, 38, 430, across("#7c5430", "#c08c54", "#6c4420"), 10)),
                       depth=3, shadow=4) +
                "".join(line(f"M{x - 19} {y}q19 9 38 0", "#e8d0a0", 6) for y in (-100, -91, -82)) +
                raised(rect(x - 25, -148, 50, 26, cap, 9), depth=3))
    waves = "".join(line(f"M{-560 + (i * 67) % 90} {y}" + "q15 -9 30 0t30 0" * 19, "#ffffff30", 3)
                    for i, y in enumerate(range(70, 260, 24)))
    def palm(x, y, size, flip):
        leaves = "".join(at(-14, -150, path("M0 0Q60 -46 124 8Q64 -14 0 0Z", "#2c8048"), turn=turn)
                         for turn in (-170, -140, -95, -45, 0, 25))
        return at(x, y, line("M10 0Q-22 -70 -14 -150", "#8c6438", 17), leaves, circle(-8, -140, 9, "#6c4420"),
                  circle(-24, -138, 9, "#7c5028"), scale=size, flip=flip)
    planks_ = "".join(raised(grained("0.004 0.09", 0.35,
                                     rect(x, 268, 104, 102, ("#b8864c", "#a87840", "#c09058")[x // 108 % 3], 2)),
                             depth=2, shadow=0)
                      for x in range(-540, 540, 108))
    keep(folder + "stage.jpg", BOARD, rect(-540, -370, 1080, 430, down("#48a8e0", "#a8e0f0", "#f8f0d0")),
         glow(-380, -270, 160, "#fff8c0"), circle(-380, -270, 40, "#fffbe0"),
         "".join(oval(x, y, rx, rx * 0.2, "#ffffffb0")
                 for x, y, rx in ((-130, -290, 90), (-80, -302, 60), (230, -250, 110), (290, -264, 70))),
         path("M-540 60V-20Q-440 -70 -330 -10Q-240 -40 -150 60Z", "#3c9060"),
         path("M540 60V-60Q430 -110 330 -20Q260 -40 170 60Z", "#2c7c54"), palm(-470, 0, 0.85, False), palm(-390, 10, 0.6, True),
         palm(470, -30, 1, True), rect(-540, 56, 1080, 230, down("#38b8c0", "#1878a0")), waves, emoji("⛵", 150, 52, 70), planks_,
         post(-345, "#c8ccd0"), post(0, "#c8ccd0"), post(345, BRASS), line("M345 -148V-250", "#e8e0d0", 8),
         raised(path("M349 -250Q390 -270 430 -246T500 -250V-186Q460 -166 425 -184T349 -188Z", "#2858b8"), depth=3),
         emoji("⚓", 424, -217, 46), vignette())


def stone_scale():
    """A mason's yard. The dial tells from 0 to 79, clockwise from the top. The pan hangs on it, and goes down with its stones."""
    folder = "Tavrenne/StoneScale/"
    for weight, width, tone in ((15, 250, "#c0b8a8"), (14, 236, "#d4a888"), (6, 134, "#b4c0a0")):
        half = width / 2
        keep(f"{folder}stone{weight}.png", (-half - 8, -52, width + 16, 88),
             raised(grained("0.06", 0.45,
                            path(f"M{-half} -24L{-half + 22} -46H{half - 22}L{half} -24V18"
                                 f"Q{half} 25 {half - 8} 25H{8 - half}Q{-half} 25 {-half} 18Z", tone)),
                    depth=3, shadow=3),
             path(f"M{-half + 3} -24L{-half + 23} -44H{half - 23}L{half - 3} -24Z", "#ffffff40"),
             digits(str(weight), 1, 16, 42, "#ffffff90"), digits(str(weight), 0, 15, 42, "#1c1814"), pivot=[0.5, 36 / 88])
    keep(folder + "pan.png", (-185, -470, 370, 500),
         raised(rect(-9, -470, 18, 235, STEEL), rect(-158, -248, 316, 22, BRASS, 6), depth=3, shadow=3),
         *(raised(rect(x - 6, -236, 12, 240, STEEL), circle(x, -237, 13, BRASS), depth=2, shadow=2) for x in (-146, 146)),
         raised(path("M-180 0H180Q172 26 120 26H-120Q-172 26 -180 0Z", BRASS), depth=4, shadow=5), pivot=[0.5, 0.06])
    ticks = ""
    for i in range(80):
        length = 16 if i % 10 == 0 else 11 if i % 5 == 0 else 6
        way = "M{:.1f} {:.1f}L{:.1f} {:.1f}".format(*polar(131, 4.5 * i), *polar(131 - length, 4.5 * i))
        ticks += line(way, "#2c2018", 4 if i % 10 == 0 else 2, "butt")
    numbers = "".join(digits(str(10 * i), polar(96, 45 * i)[0], polar(96, 45 * i)[1] + 11, 33, "#2c2018")
                      for i in range(8) if i != 5)
    goal = at(*polar(96, 225), circle(0, 0, 28, "#3c9c50", stroke="#1c5c2c", stroke_width=4), digits("50", 0, 11, 33, "#ffffff"))
    keep(folder + "dial.png", centred(330, 330), raised(circle(0, 0, 152, BRASS), depth=5, shadow=7),
         sunk(circle(0, 0, 135, radial("#fff8e4", "#e8d8b4")), depth=4), ticks, numbers, goal)
    keep(folder + "needle.png", centred(40, 300),
         raised(path("M-7 30L-3 -112L0 -124L3 -112L7 30Z", "#c02820"), circle(0, 0, 15, BRASS), depth=2, shadow=2, turns=True))
    def tower(x, y, width, height, color):
        teeth = "".join(rect(x + i * width / 5, y - 16, width / 5 - 3, 18, color) for i in range(0, 5, 2))
        return rect(x, y, width, height, color) + teeth + rect(x + width / 2 - 6, y + 26, 12, 24, "#ffd080", 6)
    castle = (tower(-500, -150, 70, 300, "#5c4c68") + tower(-440, -90, 150, 240, "#54445f") +
              tower(-300, -190, 60, 340, "#5c4c68") + tower(270, -110, 60, 330, "#54445f") +
              tower(320, -60, 140, 280, "#4c3e58") + tower(450, -170, 66, 320, "#5c4c68"))
    cobbles = "".join(raised(rect(x + (row % 2) * 38, y, 72, 30, ("#7c7468", "#8a8070", "#706a60")[(x // 76 + row * 2) % 3], 11),
                             depth=2, shadow=0)
                      for row, y in enumerate(range(235, 370, 34)) for x in range(-620, 540, 76))
    post = "".join(raised(grained("0.09 0.004", 0.4, rect(x - 17, -340, 34, 600, "#84582e", 3)), depth=3, shadow=4)
                   for x in (-206, 206))
    beam = raised(grained("0.004 0.09", 0.4, rect(-250, -362, 500, 44, "#94642f", 4)), depth=4, shadow=5)
    braces = "".join(line(f"M{x * 206} -230L{x * 120} -326", "#6c4422", 20, "butt") for x in (-1, 1))
    slabs = "".join(shadow(x - 135, 266, 270, 20, 6) +
                    raised(grained("0.05", 0.3, rect(x - 135, 275, 270, 26, "#a89c88", 5)), depth=3, shadow=2)
                    for x in (-365, 365))
    keep(folder + "yard.jpg", BOARD, rect(*BOARD, down("#3c5078", "#c88878", "#f8c888", "#f8c888")),
         glow(0, 60, 330, "#ffe0a0", 0.7), castle, path("M-540 150Q-300 110 0 160T540 140V370H-540Z", "#4c4434"),
         rect(-540, 215, 1080, 155, "#4c463c"), cobbles, post, braces, beam, slabs, emoji("🔨", -485, 330, 64, -20),
         emoji("🪵", 480, 325, 74), vignette())


def jewel(outline, color):
    """A cut stone: its outline, and within it a smaller one as its table. Points are pixels from its middle."""
    table = [(x * 0.55, y * 0.55) for x, y in outline]
    sides = list(zip(outline, outline[1:] + outline[:1], table, table[1:] + table[:1]))
    lights = "".join(path(polygon([a, b, d, c]), "#ffffff" if (a[1] + b[1] + a[0] + b[0]) < 0 else "#000000",
                          opacity=f"{0.1 + abs(a[1] + b[1] + a[0] + b[0]) / 500:.2f}")
                     for a, b, c, d in sides)
    return raised(path(polygon(outline), color), depth=3, shadow=4) + lights + path(polygon(table), "#ffffff40") + "".join(
        line(f"M{a[0]:.0f} {a[1]:.0f}L{c[0]:.0f} {c[1]:.0f}", "#ffffff60", 2) for a, _, c, _ in sides)


def bundaberg_balance():
    """An altar in the jungle. The beam's middle is its pivot, and a pan hangs from its own."""
    folder = "Korvanth/BundabergBalance/"
    cuts = {"ruby": ("#e82840", [polar(56, 22.5 + 45 * i) for i in range(8)]),
            "emerald": ("#18a860", [(-36, -56), (36, -56), (50, -40), (50, 40), (36, 56), (-36, 56), (-50, 40), (-50, -40)]),
            "sapphire": ("#2868e0", [polar(58, 60 * i) for i in range(6)]),
            "topaz": ("#f0a818", [(0, -60), (44, -6), (48, 18), (30, 46), (0, 56), (-30, 46), (-48, 18), (-44, -6)]),
            "amethyst": ("#9848d8", [(-10, -54), (10, -54), (60, 34), (50, 50), (-50, 50), (-60, 34)]),
            "diamond": ("#a8e0f0", [(-36, -44), (36, -44), (60, -12), (0, 58), (-60, -12)])}
    for name, (color, outline) in cuts.items():
        keep(f"{folder}{name}.png", centred(136, 136), jewel(outline, color))
    keep(folder + "beam.png", centred(700, 180),
         raised(path("M-320 -8Q-150 -34 0 -30Q150 -34 320 -8V8Q150 16 0 26Q-150 16 -320 8Z", BRASS), depth=4, shadow=5),
         *(raised(circle(x, 0, 17, BRASS), depth=3, shadow=2) for x in (-300, 300)),
         raised(path(star(12, 78, 52), BRASS), depth=3, shadow=4), raised(circle(0, 0, 46, "#e8483c"), depth=4, shadow=2),
         path("M-20 -8Q-12 -18 -4 -8M4 -8Q12 -18 20 -8M-18 12Q0 28 18 12", "none", stroke="#5c1410", stroke_width=5,
              stroke_linecap="round"))
    keep(folder + "pan.png", (-230, -20, 460, 260),
         *(line(f"M0 0L{x} 176", "#d8b050", 5) + line(f"M0 0L{x} 176", "#5c4418", 5, stroke_dasharray="2 9")
           for x in (-196, 196)),
         raised(circle(0, 0, 13, STEEL), depth=2, shadow=1),
         raised(path("M-212 176H212Q190 222 110 222H-110Q-190 222 -212 176Z", BRASS), depth=5, shadow=6), pivot=[0.5, 220 / 260])
    stones = "".join(raised(grained("0.04", 0.35,
                                    rect(x + 2, y + 2, 146, 76, ("#5c7060", "#546858", "#647868")[(x // 150 + y // 80) % 3], 7)),
                            depth=3, shadow=0)
                     for row, y in enumerate(range(-370, 300, 80)) for x in range(-690 + row % 2 * 75, 540, 150))
    def vine(x, y, length, lean):
        leaves = "".join(at(x + lean * i / length, y + i,
                            path("M0 0Q18 -16 38 0Q18 14 0 0Z", ("#3c9048", "#2c7840")[i // 26 % 2]),
                            turn=20 if i // 26 % 2 else 160)
                         for i in range(10, length, 26))
        return line(f"M{x} {y}Q{x + lean} {y + length / 2} {x + lean} {y + length}", "#2c5c30", 6) + leaves
    column = (raised(grained("0.05", 0.35, rect(-44, -222, 88, 420, across("#8c8468", "#c0b890", "#746c54"), 6)), depth=4,
                     shadow=8) +
              "".join(raised(rect(-62, y, 124, 26, "#b0a880", 5), depth=3, shadow=3) for y in (-180, 172)) +
              "".join(sunk(path(sign, "#8c8468", transform=f"translate(0 {y})"), depth=2)
                      for y, sign in ((-98, star(8, 28, 14)), (-20, loop(27) + loop(14)), (58, star(4, 30, 13)),
                                      (132, loop(22)))))
    tray = (shadow(-500, 196, 1000, 160, 20) +
            raised(grained("0.004 0.09", 0.4, rect(-500, 196, 1000, 160, down("#a06c38", "#744820"), 20)), depth=6) +
            "".join(sunk(circle(x, 276, 69, "#4c1c30"), depth=6) for x, _ in grid(6, 1, 162, 0)))
    keep(folder + "altar.jpg", BOARD, rect(*BOARD, "#344438"), stones, glow(0, -180, 380, "#f8e8a0", 0.4),
         vine(-510, -370, 330, 22), vine(-465, -370, 190, -14), vine(505, -370, 380, -20), vine(452, -370, 160, 16), column, tray,
         vignette())


def bakersfield_statues():
    """A court in the jungle. The pivot of a piece is its middle, without the crown."""
    folder = "Korvanth/BakersfieldStatues/"
    def spots(x, y, rows=2):
        heights = (14, 30, 8, 26) if rows > 1 else (6, 6, 6, 6)
        return "".join(circle(x + dx, y + dy, r, "#6c3c10") + circle(x + dx, y + dy, r * 0.45, "#e0a850")
                       for dx, dy, r in zip((-40, -14, 14, 40), heights, (9, 8, 10, 8)))
    def waves(x, y, rows=2):
        return "".join(line(f"M{x - 52} {y + dy}q13 -14 26 0t26 0t26 0t26 0", "#1c5c38", 7) for dy in (6, 28)[:rows])
    def peaks(x, y, rows=2):
        return "".join(line(f"M{x - 52} {y + dy}l13 -16l13 16l13 -16l13 16l13 -16l13 16l13 -16l13 16", "#5c2018", 7)
                       for dy in (14, 38)[:rows])
    statues = {"tiger": ("🐯", "#e8b050", "#a86c20", "#f8d880", spots), "frog": ("🐸", "#78b888", "#387850", "#b8e0b0", waves),
               "monkey": ("🐵", "#d88868", "#984028", "#f0b898", peaks)}
    for name, (face, light, dark, bright, pattern) in statues.items():
        paint = across(dark, light, dark)
        def stone(*parts):
            return raised(grained("0.06", 0.25, *parts), depth=4, shadow=4)
        keep(f"{folder}{name}-hip.png", (-88, -150, 176, 158), stone(path("M-60 -138H60L76 -60V-8H-76V-60Z", paint)),
             *(stone(path(f"M{x - 34} -4V-70Q{x} -104 {x + 34} -70V-4Z", light)) for x in (-40, 40)), pattern(0, -78),
             *(stone(rect(x - 36, -30, 72, 28, bright, 11)) for x in (-40, 40)), stone(rect(-66, -138, 132, 24, bright, 5)),
             *(circle(x, -126, 6, dark) for x in range(-48, 60, 24)), pivot=[0.5, 76 / 158])
        keep(f"{folder}{name}-torso.png", (-88, -140, 176, 148), stone(path("M-66 -128Q0 -142 66 -128L58 -2H-58Z", paint)),
             pattern(0, -108),
             *(stone(path(f"M{x * 52} -124Q{x * 88} -116 {x * 80} -54L{x * 18} -22L{x * 10} -46L{x * 54} -72Z", light))
               for x in (-1, 1)),
             stone(circle(0, -34, 19, bright)), circle(0, -34, 8, dark), pivot=[0.5, 71 / 148])
        crown = "".join(path(f"M{x - 13} -112L{x} -{152 - abs(x) * 0.35}L{x + 13} -112Z", bright if i % 2 else dark)
                        for i, x in enumerate(range(-52, 60, 26)))
        keep(f"{folder}{name}-head.png", (-88, -162, 176, 170), stone(crown),
             stone(path("M-66 -112H66V-16Q66 -2 50 -2H-50Q-66 -2 -66 -16Z", paint)),
             *(stone(rect(x - 11, -84, 22, 50, bright, 8)) for x in (-68, 68)), pattern(0, -103, 1), emoji(face, 0, -45, 84),
             pivot=[0.5, 74 / 170])
        keep(f"{folder}{name}-sign.png", centred(80, 80), raised(circle(0, 0, 36, BRASS), depth=3, shadow=2),
             sunk(circle(0, 0, 29, "#3c2c18"), depth=3), emoji(face, 0, 0, 44))
    def leaf(x, y, size, turn, color):
        return at(x, y, path("M0 0Q50 -60 150 -20Q60 40 0 0Z", color), line("M0 0Q70 -18 150 -20", "#ffffff30", 3), scale=size,
                  turn=turn)
    leaves = "".join(leaf(x, y, size, turn, color)
                     for x, y, size, turn, color in ((-540, -370, 1.3, 40, "#1c5c38"), (-560, -250, 1.1, 10, "#2c7c48"),
                                                     (-420, -390, 1, 60, "#2c7c48"), (540, -370, 1.3, 130, "#1c5c38"),
                                                     (560, -240, 1.1, 170, "#2c7c48"), (420, -390, 1, 115, "#2c7c48"),
                                                     (-90, -400, 0.8, 70, "#1c5c38"), (100, -400, 0.8, 100, "#2c7c48")))
    arch = ("".join(raised(grained("0.05", 0.35, rect(x, y, 70, 62, "#8c9478", 5)), depth=3, shadow=2)
                    for x in (-200, 130) for y in range(-180, 220, 64)) +
            "".join(at(0, -170,
                       raised(grained("0.05", 0.35, path("M-44 -203L0 -208L44 -203L29 -136L-29 -136Z", "#98a084")), depth=3,
                              shadow=2),
                       turn=turn)
                    for turn in range(-75, 80, 25)))
    floor = "".join(raised(grained("0.05", 0.3,
                                   rect(x + 2, y + 2, 116, 46, ("#8c8468", "#7c765c", "#98906f")[(x // 120 + y // 50) % 3], 4)),
                           depth=2, shadow=0)
                    for row, y in enumerate(range(215, 370, 50)) for x in range(-660 + row % 2 * 60, 540, 120))
    def base(x, paint, edge):
        return (shadow(x - 86, 250, 172, 92, 8) +
                raised(grained("0.05", 0.3, rect(x - 76, 262, 152, 70, paint, 4)), rect(x - 86, 250, 172, 20, edge, 4),
                       rect(x - 86, 326, 172, 18, edge, 4), depth=3, shadow=3))
    keep(folder + "court.jpg", BOARD, rect(*BOARD, down("#58a890", "#a8d8a0", "#d8e8b0")), glow(0, -60, 420, "#fffbd0", 0.8),
         path("M-540 120Q-380 20 -230 90T60 60T330 80T540 30V370H-540Z", "#3c8058"), arch, floor, leaves,
         *(base(x, "#a87c38", BRASS) for x in (-440, -88, 264)), *(base(x, "#7c7c70", "#a8a898") for x in (-264, 88, 440)),
         vignette())


def test_tubes():
    """A laboratory with seven places for tubes. The middle of a tube's lip is its pivot."""
    folder = "Tavrenne/TestTubes/"
    inside = "M-37 0V326A37 37 0 0 0 37 326V0Z"
    keep(folder + "tube.png", (-52, -16, 104, 392), path(inside, "#585468", opacity=0.2),
         path(inside, across("#101428", "#10142800", "#10142800", "#101428"), opacity=0.5),
         line("M-37 0V326A37 37 0 0 0 37 326V0", "#e8f8ff", 6), line("M-37 0V326A37 37 0 0 0 37 326V0", "#6c90a8", 2),
         path("M-27 14H-17V330Q-22 322 -27 322Z", "#ffffff", opacity=0.55), path("M22 20H27V310H22Z", "#ffffff", opacity=0.3),
         raised(rect(-46, -10, 92, 16, "#d8f0fc", 8), depth=2, shadow=1), pivot=[0.5, 376 / 392])
    keep(folder + "inside.png", (-52, -16, 104, 392), path(inside, "#687860", opacity=0.5), pivot=[0.5, 376 / 392])
    tiles = "".join(rect(x, y, 86, 86, ("#c4d8dc", "#b8ced4")[(x + y) // 90 % 2], 4, stroke="#98b0b8", stroke_width=3)
                    for x in range(-540, 540, 90) for y in range(-370, 370, 90))
    places = [x * 142 for x in range(-3, 4)]
    def flask(x, color):
        return at(x, -276,
                  raised(path("M-12 -60V-28L-38 24Q-44 40 -26 40H26Q44 40 38 24L12 -28V-60Z", "#e4f6ff"), depth=2, shadow=3),
                  path("M-24 -2L-36 24Q-40 36 -26 36H26Q40 36 36 24L24 -2Z", color), rect(-17, -68, 34, 11, "#8c6438", 4))
    shelf = ("".join(flask(x, color) for x, color in ((-470, "#58c8a0"), (-370, "#f09060"), (380, "#78a8f0"), (470, "#e0c850"))) +
             raised(rect(-540, -236, 1080, 18, STEEL, 2), depth=3, shadow=6))
    bar = ("".join(raised(rect(-515, y, 1030, 26, down("#b88050", "#7c5030"), 8), depth=3, shadow=5) for y in (52, 222)) +
           "".join(raised(rect(x - 16, 20, 32, 330, "#8c5c38", 5), depth=3, shadow=4) for x in (-508, 508)))
    foot = (raised(grained("0.004 0.09", 0.35, rect(-528, 312, 1056, 58, down("#b88050", "#7c5030"), 10)), depth=5, shadow=5) +
            "".join(sunk(oval(x, 328, 46, 12, "#4c2c18"), depth=3) for x in places))
    keep(folder + "laboratory.jpg", BOARD, rect(*BOARD, "#98b0b8"), tiles, shelf, bar, foot,
         *(digits(str(i + 1), x, 365, 31, "#fff4d8") for i, x in enumerate(places)), vignette())


def make():
    test_tubes()
    bakersfield_statues()
    bundaberg_balance()
    stone_scale()
    bhiwandi_box_tower()
    agartala_screens()
    muzaffarnagar_bottles()
    nelson_bay_rings()
