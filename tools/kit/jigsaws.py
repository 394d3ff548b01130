"""The boards on which a picture is put together. Places and sizes are those of their board files."""
import math
import random

from PIL import Image

from draw import *
from scenery import cloud
from scraps import *

INK = "#3a2614"


def window(x, y, width, height, color):
    return at(x, y, rect(*centred(width, height), color, 3, stroke="#222", stroke_width=4),
              line(f"M0 {-height / 2}V{height / 2}M{-width / 2} 0H{width / 2}", "#222", 3))


def torn_photo():
    folder = "Dunmarra/TornPhoto/"
    manor = at(-70, 0, rect(-170, -70, 340, 190, down("#b9b0a0", "#857c70")), path("M-195 -68L-140 -150H140L195 -68Z", "#403c44"),
               rect(60, -185, 28, 60, "#5c5450"), rect(-240, -130, 90, 250, across("#c4bba8", "#8a8274")),
               path("M-255 -128L-195 -228L-135 -128Z", "#38343c"),
               *(window(x, y, 34, 50, "#f4ecd0") for x in (-110, -50, 50, 110) for y in (-25, 60)),
               window(-195, -70, 32, 56, "#222"),
               path("M-24 120V50a24 24 0 0 1 48 0V120Z", "#2c2220"),
               circle(0, -105, 22, "#f4ecd0", stroke="#222", stroke_width=4))
    photo = toned(painted(720, 480, rect(*centred(720, 480), down("#8c9cb0", "#f0ead8")), emoji("☁️", 110, -190, 120),
                          emoji("🦇", 190, -130, 60, 15),
                          oval(0, 230, 600, 135, down("#7c8c60", "#4c5838")), manor, emoji("🌳", 265, -20, 290),
                          path("M-95 120H-45L60 240H-130Z", "#d8ccb0"), emoji("🧍", 100, 130, 190), emoji("🐕", 235, 175, 105),
                          emoji("🚲", -255, 165, 140),
                          rect(*centred(720, 480), radial((0.6, "#00000000"), (1, "#00000070"), reach=0.75))),
                  "#24140a", "#fbeccb")
    seeds = grid(3, 2, 240, 240)
    store(folder + "photo.jpg", photo)
    cut(folder + "scrap{}.png", photo, torn(photo, seeds, 9), seeds)
    corners = "".join(at(x * 256, y * 172 - 17, path(f"M0 0h{-x * 42}L0 {-y * 42}Z", "#c9a55a")) for x in (-1, 1)
                      for y in (-1, 1))
    keep(folder + "album.jpg", BOARD, planks("#4c3020", "#382214"), shadow(-305, -290, 610, 590),
         raised(rect(-305, -290, 610, 590, "#5c1c20", 14)),
         grained("0.04", 0.3, rect(-288, -272, 576, 554, "#2c2a30", 4)), rect(-252, -185, 504, 336, "#403c44"), corners,
         line("M-200 -232H-30q30 -30 30 0q0 -30 30 0H200", "#c9a55a", 3),
         sheet(0, 215, 250, 66, "#e8dcbc", digits("1913", 0, 14, 42, INK), turn=-2),
         emoji("🥀", 235, 240, 120, 35), vignette())


def debris():
    folder = "Dunmarra/Debris/"
    chance = random.Random(4)
    tiles = "".join(path(f"M{x} {y}h44v26q-22 18 -44 0Z", chance.choice(["#a8503c", "#b85c44", "#984634", "#c0684c"]),
                         stroke="#4c2018", stroke_width=2)
                    for row, y in reversed(list(enumerate(range(-170, 130, 27))))
                    for x in range(-352 - row * 11, 342 + row * 11, 44))
    dormer = at(0, 0, rect(-42, -25, 84, 75, "#d8ccb0"), path("M-56 -22L0 -62L56 -22Z", "#40343c"),
                window(0, 14, 46, 50, "#ffd878"))
    house = [rect(*BOARD, down("#141c34", "#3c4c6c")), glow(420, -280, 190, "#d8e4ff", 0.7), circle(420, -280, 48, "#eef2ff"),
             raised(rect(-250, -255, 64, 100, "#6c5c58"), rect(-260, -268, 84, 22, "#857470")),
             grained("0.05", 0.4, rect(-430, 130, 860, 240, down("#383440", "#78706c"))),
             *(window(x, 265, 80, 120, "#e8b858") for x in (-300, -100, 100, 300)),
             tiles, raised(rect(-365, -182, 735, 18, "#6c2c24", 8), rect(-475, 158, 955, 16, "#58606c", 8)),
             at(-130, -75, dormer, scale=0.72), circle(-20, 80, 34, "#88b8d8", stroke="#d8ccb0", stroke_width=10),
             emoji("🌿", -300, 75, 76), emoji("🪺", 130, -80, 70), emoji("🐈", 290, 72, 76), emoji("🕸️", -290, -80, 70)]
    keep(folder + "house.jpg", BOARD, *house)
    spots = [(-290, -80), (-130, -75), (130, -80), (-300, 75), (-20, 80), (290, 75)]
    corners = [(0, 91), (62, 62), (130, 80), (205, 62), (285, 74)]
    # All have the same shape, but each is turned or mirrored in a way of its own.
    holes = [ragged([(x + dx, y + dy) for dx, dy in (polar(radius, side * (angle + turn)) for angle, radius in corners)], 2.5)
             for (x, y), (side, turn) in zip(spots, [(1, 0), (-1, 120), (1, 240), (-1, 0), (1, 120), (-1, 240)])]
    whole = painted(1080, 740, *house)
    cut(folder + "piece{}.png", whole, holes, spots, "#ffe8b0")
    cut(folder + "patch{}.png", whole, holes, spots, None)
    attic = painted(1080, 740, rect(*BOARD, "#0c0a10"),
                    *(line(f"M{x} -200L{x * 1.25} 200", "#3c2818", 13) for x in range(-400, 401, 62)))
    attic.putalpha(painted(1080, 740, *(path(polygon(hole), "#000") for hole in holes)).getchannel("A"))
    store(folder + "holes.png", Image.alpha_composite(Image.new("RGBA", attic.size), attic))
    keep(folder + "outlines.png", BOARD, traced(holes, "#ffe8b0"))
    keep(folder + "fog.png", BOARD,
         blurred(26, *(oval(chance.randint(-330, 330), y, 170, 30, "#dce4f4", opacity=0.3) for y in range(-270, 280, 45))),
         zoom=0.25)


def records_journal():
    folder = "Dunmarra/RecordsJournal/"
    def page(*parts):
        script = "".join(line(f"M-175 {y}" + "q6 -16 11 0t11 0" * count, INK, 2) for y,
                         count in ((-232, 15), (-205, 11), (215, 16), (242, 9)))
        return painted(420, 540, rect(*centred(420, 540), radial("#f8ecc8", "#dcc48c", reach=0.8)), script, *parts)

    plan = page(*(rect(*room, color)
                  for room, color in [((-170, -170, 230, 120), "#e8b4a0"), ((60, -170, 110, 120), "#c4a8d8"),
                                      ((-170, -50, 110, 225), "#a8ccb0"), ((-60, -50, 230, 100), "#ecd890"),
                                      ((-60, 50, 100, 125), "#ecd890"), ((40, 50, 130, 125), "#a0c4e0")]),
                line("M-170 -170H170V175H30M-30 175H-170ZM-170 -50H-90M-50 -50H60V-170"
                     "M60 -50H100M140 -50H170M-60 175V50H-110M40 50H170M40 50V120", "#222", 7),
                line("M0 185V0H120V-85", "#444", 4, stroke_dasharray="3 12"), digits("13", 117, -108, 52, "#111"),
                emoji("🗝️", -60, -110, 110), emoji("🛏️", 105, 115, 95), emoji("🕯️", -115, 115, 90), emoji("👣", -100, 0, 70))
    tower = page(rect(-190, -185, 380, 370, down("#384c88", "#a878a8", "#f0b080")), rect(-190, 150, 380, 35, "#5c7c50"),
                 rect(-85, -85, 170, 270, "#c8a888", stroke="#222", stroke_width=5), path("M-110 -85L0 -180L110 -85Z", "#8c3c3c"),
                 emoji("🕒", 0, 0, 150), path("M-32 185V125a32 32 0 0 1 64 0V185Z", "#222"), emoji("🌙", -145, -135, 80),
                 emoji("🦇", 140, -130, 90),
                 emoji("🌲", -150, 105, 150), emoji("🪦", 148, 140, 90), emoji("🔔", 148, 0, 70), emoji("🦉", -148, -15, 70))
    for name, image, seeds in (("plan", plan, grid(2, 2, 210, 270)), ("tower", tower, grid(2, 3, 210, 180))):
        outlines = torn(image, seeds, 7)
        store(f"{folder}{name}.jpg", image)
        cut(folder + name + "{}.png", image, outlines, seeds, "#8c7044")
        keep(f"{folder}{name}-gap.png", centred(420, 540), rect(*centred(420, 540), "#6c583c"), traced(outlines, "#d8c498"))
    keep(folder + "leaf.jpg", (0, -335, 505, 670),
         grained("0.03", 0.14, rect(0, -335, 505, 670, across("#a08c64", (0.12, "#d0c098"), (1, "#c8b890")))), pivot=[0, 0.5])
    leaf = grained("0.03", 0.14, rect(0, -335, 505, 670, across("#706040", (0.12, "#b8a67c"), (1, "#b09e74"))))
    keep(folder + "journal.jpg", BOARD, planks("#3c2818", "#2c1c10"), raised(rect(-530, -356, 1060, 712, "#24402f", 16)),
         rect(-514, -331, 1028, 672, "#8c7c58"),
         leaf, at(0, 0, leaf, flip=True), *(line(f"M40 {y}H480", "#5c4c3030", 2) for y in range(-270, 300, 54)),
         path("M-9 -356H9V365L0 352L-9 365Z", "#8c2028"))


def numbered(address, image, places, numbers):
    """For a hint: the whole picture, with the number that each piece has at the start."""
    width, height = image.size
    marks = painted(width, height,
                    *(circle(x, y, 30, "#24303c", stroke="#ffffff", stroke_width=3) +
                      digits(str(number), x, y + 16, 46, "#ffffff") for (x, y), number in zip(places, numbers) if number))
    store(address, Image.alpha_composite(image, marks))


def zambia_fingerprint():
    folder = "Ostrevel/ZambiaFingerprint/"
    whorl = ridges(2, 560, "#1c2430", 9, (-50, 30)) + line("M60 -200L290 60M-330 -60L-200 -150", "#e4e8e4", 13)
    image = painted(720, 480, rect(*centred(720, 480), "#e4e8e4"), whorl)
    seeds = grid(3, 2, 240, 240)
    cut(folder + "piece{}.png", image, torn(image, seeds, 0), seeds, "#58c8d8")
    numbered(folder + "order.jpg", image, seeds, (5, 3, 1, 4, 2, 6))
    places = "".join(rect(x * 0.68 - 79, y * 0.68 - 79 + 68, 158, 158, "#10505c", 4, stroke="#58e0e8", stroke_width=2) +
                     circle(x * 0.68, y * 0.68 + 68, 5, "#58e0e8") for x, y in seeds)
    keep(folder + "scanner.jpg", BOARD, grained("0.002 0.4", 0.25, rect(*BOARD, down("#5c6874", "#38424c"))),
         shadow(-285, -135, 570, 470, 26),
         raised(rect(-285, -135, 570, 470, down("#c4ccd4", "#848e9a"), 26)), sunk(rect(-258, -108, 516, 352, "#082028", 10)),
         places,
         *(raised(circle(x, 290, 13, color), depth=3) for x, color in ((-230, "#48d878"), (-190, "#e8b838"))),
         *(rect(x, 272, 7, 36, "#444c58", 3) for x in range(90, 250, 16)),
         sheet(0, -255, 420, 190, "#d8c08c", rect(-190, -76, 228, 152, "#20242c"), digits("№ 417", 122, -35, 36, INK),
               line("M62 0H185M62 28H170M62 56H180", "#7c6840", 5)),
         vignette())
    desk = Image.open(file_of(folder + "scanner.jpg"))
    desk.paste(image.resize((216, 144), Image.LANCZOS), (356, 43))
    store(folder + "scanner.jpg", desk)


def iraq_torn_paper():
    """Two maps with the same tears, whose lines cross these at different points."""
    folder = "Ostrevel/IraqTornPaper/"
    ziggurat = at(225, 185, *(rect(-90 + 22 * step, 30 - 32 * step, 180 - 44 * step, 32, "#b07c44", stroke=INK, stroke_width=3)
                              for step in range(4)),
                  path("M-20 62L-8 -34H8L20 62Z", "#e0bc80", stroke=INK, stroke_width=3), scale=0.8)
    def map_of(rivers, trail, *marks):
        return painted(640, 520, rect(*centred(640, 520), radial("#f4e6bc", "#d8bc80", reach=0.8)), line(rivers, "#4888b0", 15),
                       line(trail, "#a82820", 7, stroke_dasharray="14 14"), *marks,
                       rect(*centred(604, 484), "none", stroke=INK, stroke_width=3))
    wanted = map_of("M-320 -170C-200 -200 -110 -150 -56 -113S40 40 53 138S90 220 110 260"
                    "M-190 -260C-170 -150 -280 -80 -267 16S-290 100 -320 130" "M320 -160C260 -130 290 -80 266 -29S220 60 320 90",
                    "M-200 170C-140 210 -80 180 -32 143S20 -10 94 -52S190 -100 225 -165",
                    line("M215 -195l50 50m0 -50l-50 50", "#a82820", 12), ziggurat, emoji("🐪", -240, 175, 100, flip=True),
                    emoji("🌴", -170, -60, 90), emoji("🕌", 110, -190, 84), emoji("🏺", -70, 15, 60))
    other = map_of(
        "M-320 -60C-240 -80 -170 -60 -114 -35S30 60 108 43S240 120 320 150M-100 -260C-110 -180 -220 -90 -189 10S-150 180 -200 260"
        "M60 -260C90 -190 200 -120 184 -17S130 150 190 260",
        "M-250 180C-240 120 -160 100 -105 56S-30 -80 19 -122S120 -220 230 -150", emoji("⛲", 255, -150, 84),
        emoji("🐎", -260, 195, 90, flip=True), emoji("🌵", -230, -160, 84), emoji("🏛️", 250, 205, 84), emoji("🦂", 10, 110, 60),
        emoji("⛺", -70, 210, 70), emoji("🌴", 80, 190, 80))
    seeds = [(-190, -130), (150, -150), (0, 10), (-170, 150), (190, 120)]
    store(folder + "map.jpg", wanted)
    for name, image in (("piece", wanted), ("other", other)):
        cut(folder + name + "{}.png", image, torn(image, seeds, 9), seeds)
    keep(folder + "desk.jpg", BOARD, planks("#6c4828", "#54361c"), shadow(-232, -196, 464, 392),
         raised(rect(-232, -196, 464, 392, "#3c2014", 14)),
         grained("0.5", 0.25, rect(-214, -178, 428, 356, "#28543c", 6)),
         rect(*centred(384, 312), "#ffffff14", stroke="#d8d0a0", stroke_width=2, stroke_dasharray="9 9"), vignette())


def dhiga_fingerprint():
    folder = "Beltrava/DhigaFingerprint/"
    image = painted(480, 480, rect(*centred(480, 480), radial("#f89820", "#c83058", "#38186c", reach=0.72)),
                    ridges(5, 400, "#fff0a8", 6, (10, -15)))
    seeds = grid(3, 3, 160, 160)
    cut(folder + "piece{}.png", image, torn(image, seeds, 0), seeds, "#241040")
    numbered(folder + "order.jpg", image, seeds, (8, 1, 6, 3, 0, 5, 4, 2, 7))
    keep(folder + "scanner.jpg", BOARD, planks("#3c2c34", "#2c2028"), shadow(-530, -300, 1060, 630, 40),
         raised(rect(-530, -300, 1060, 630, down("#e8a828", "#b07010"), 40)),
         raised(rect(-515, -275, 1030, 580, "#282c34", 28), shadow=0), sunk(rect(-194, -194, 388, 388, "#0c0818", 4)),
         line("M-64 -192V192M64 -192V192M-192 -64H192M-192 64H192", "#7c58b8", 2),
         *(sunk(rect(x, -185, 282, 370, "#181a22", 12)) for x in (-497, 210)),
         rect(-190, -245, 380, 22, across("#38186c", "#c83058", "#f89820", "#fff0a8"), 8),
         digits("20°", -235, -224, 28, "#c8ccd8"), digits("37°", 235, -224, 28, "#c8ccd8"),
         sunk(rect(-220, 215, 440, 72, "#101c14", 10)))


def varanasi_mirror():
    folder = "Beltrava/VaranasiMirror/"
    def temple(x, height, color):
        return (path(f"M{x - 38} 50V{50 - height / 2}Q{x - 30} {60 - height} {x} {40 - height}"
                     f"Q{x + 30} {60 - height} {x + 38} {50 - height / 2}V50Z", color) +
                line(f"M{x} {40 - height}v-22l20 7l-20 7", "#f8d858", 3) +
                path(f"M{x - 11} 50V18a11 11 0 0 1 22 0V50Z", "#ffd878"))
    image = painted(440, 440, rect(*centred(440, 440),
                                   down("#5868b8", "#e888a0", (0.6, "#ffd090"), (0.68, "#3878a0"), (1, "#103458"))),
                    circle(105, -95, 42, "#fff4c8"),
                    temple(-150, 130, "#8c4050"), temple(-65, 200, "#a85048"), temple(25, 120, "#8c4050"),
                    temple(150, 90, "#a85048"),
                    *(rect(-220, 50 + step * 11, 440, 11, ("#d8a070", "#b07850")[step % 2]) for step in range(4)),
                    emoji("🛶", 70, 140, 110), emoji("🪷", -90, 145, 64), emoji("🕊️", 20, -165, 56),
                    path("M-220 60L60 -220H120L-220 120Z", "#ffffff30"))
    image.putalpha(painted(440, 440, circle(0, 0, 218, "#000")).getchannel("A"))
    seeds = [(-110, -110), (50, -130), (140, 0), (70, 130), (-120, 90), (-10, 0)]
    cut(folder + "shard{}.png", image, torn(image, seeds, 0), seeds, "#e8f8ff")
    gold = slant("#f8dc88", "#b88430", "#7c5018")
    keep(folder + "frame.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, down("#1c5058", "#10343c"))),
         *(at(x, y, path(star(4, 16, 5), "#e8c87828")) for x, y in grid(12, 9, 90, 84)),
         raised(around(20, oval(0, -258, 30, 30, gold)), path("M-70 -262Q-50 -330 0 -356Q50 -330 70 -262Z", gold)),
         raised(circle(0, 0, 254, gold)),
         around(20, circle(0, -237, 6, "#a82038")), raised(oval(0, -305, 15, 21, "#28a878"), depth=3),
         sunk(grained("0.004 0.09", 0.4, circle(0, 0, 220, "#40281c")), depth=9), vignette())


def ulladulla_photo_frame():
    folder = "Korvanth/UlladullaPhotoFrame/"
    lighthouse = at(330, 0, path("M-42 60L-26 -120H26L42 60Z", "#f8f4ec"), path("M-37 0L-32 -55H32L37 0Z", "#d04038"),
                    rect(-22, -156, 44, 36, "#ffe078"), path("M-34 -154L0 -186L34 -154Z", "#d04038"))
    image = painted(1000, 400, rect(*centred(1000, 400), down("#58a8e8", (0.5, "#e0f0f8"), (0.52, "#2890b8"), (1, "#58d0c8"))),
                    glow(-400, -130, 170, "#fff0a0"), circle(-400, -130, 44, "#fff8c8"),
                    *(line(f"M-250 10a{r} {r * 0.75} 0 0 1 {2 * r} 0", color, 11, cap="butt", opacity=0.6,
                           transform=f"translate({230 - r} 0)")
                      for r, color in ((230, "#f05858"), (219, "#f8d858"), (208, "#58c878"), (197, "#5878e8"))),
                    path("M130 200Q170 40 290 40T500 0V200Z", down("#68a848", "#786048")), lighthouse,
                    path("M-500 70Q-330 70 -170 200H-500Z", "#f0d898"),
                    emoji("⛵", -100, 0, 190), emoji("🐬", 70, 110, 120), emoji("🌴", -320, 10, 200), emoji("🦀", -420, 150, 70),
                    emoji("🦘", 420, 115, 130), emoji("☁️", 190, -140, 110), emoji("🕊️", 440, -130, 64), emoji("🐠", -130, 150, 60))
    store(folder + "photo.jpg", image)
    places = "".join(rect(x * 0.76 - 75, y * 0.76 - 75 - 167, 150, 150, "#a08c68", stroke="#6c5838", stroke_width=2) for x,
                     y in grid(5, 2, 200, 200))
    keep(folder + "frame.jpg", BOARD, grained("0.03", 0.2, rect(*BOARD, "#587868")),
         *(rect(x, -370, 30, 400, "#ffffff10") for x in range(-540, 540, 70)), at(0, 400, planks("#7c5430", "#644020")),
         raised(rect(-418, -357, 836, 380, slant("#e8c070", "#98682c"), 8), depth=9), sunk(rect(-386, -325, 772, 316, "#6c5838")),
         places, emoji("🐚", 478, -10, 80), emoji("🪴", -478, -30, 110), vignette())


def arlington_shapes():
    folder, unit = "Korvanth/ArlingtonShapes/", 72
    # They fill the fish in one way only: the board takes each on its own spot alone.
    shapes = [("#e8a030", (0, 2), (1, 1), (3, 3), (1, 3)),
              ("#38a8c8", (1, 3), (3, 3), (4, 4), (2, 4)),
              ("#d84848", (3, 0), (4, 0), (5, 1), (4, 2), (3, 1)),
              ("#f0d848", (4, 2), (5, 1), (6, 2), (5, 3)),
              ("#58b858", (6, 2), (8, 0), (8, 1), (6.5, 2.5)),
              ("#9868d0", (6.5, 2.5), (8, 1), (8, 4)),
              ("#e878a8", (1, 1), (1.5, 0.5), (3, 2), (3, 3)),
              ("#4868d8", (1.5, 0.5), (2, 0), (3, 0), (3, 2)),
              ("#a8d048", (3, 1), (4.5, 2.5), (3.5, 3.5), (3, 3)),
              ("#c87848", (3.5, 3.5), (4.5, 2.5), (5, 3), (4, 4))]
    stones = []
    for number, (color, *corners) in enumerate(shapes):
        xs, ys = (sorted(corner[axis] * unit for corner in corners) for axis in (0, 1))
        outline = polygon((x * unit, y * unit) for x, y in corners)
        stones.append(raised(path(outline, color), path(outline, slant("#ffffff60", "#ffffff00")), shadow=0))
        keep(f"{folder}shape{number}.png", (xs[0] - 4, ys[0] - 4, xs[-1] - xs[0] + 8, ys[-1] - ys[0] + 8), stones[-1])
    keep(folder + "fish.png", (-4, -4, 8 * unit + 8, 4 * unit + 8), *stones)
    fish = polygon((x * unit - 288, y * unit - 320) for x,
                   y in ((0, 2), (2, 0), (4, 0), (6, 2), (8, 0), (8, 4), (6, 2), (4, 4), (2, 4)))
    # A stone lies right when its corners lie on these. The player sees by them how exactly it has to.
    dots = "".join(circle(x * 36 - 288, y * 36 - 320, 3.5, "#6c98b0") for x in range(17) for y in range(1, 8)
                   if abs(y - 4) < x < 12 - abs(y - 4) or 12 + abs(y - 4) < x < 16)
    # These show where the first four belong: if one of them flies back, it was only a millimetre off. The others lean on them.
    seams = "".join("M" + "L".join(f"{x * unit - 288} {y * unit - 320}" for x, y in seam) for seam in (
        [(1, 1), (3, 3), (1, 3)], [(3, 0), (3, 1), (4, 2), (5, 1)], [(6.5, 2.5), (8, 1)]))
    chance = random.Random(1)
    mosaic = "".join(rect(x - 14, y - 14 - 176, 28, 28, chance.choice(["#287888", "#308898", "#206878", "#3c98a0"]), 4) for x,
                     y in grid(31, 11, 31, 31))
    keep(folder + "mosaic.jpg", BOARD, planks("#5c4028", "#48301c"),
         raised(grained("0.05", 0.4, rect(-505, -366, 1010, 380, "#a09880", 12))), rect(-483, -349, 966, 346, "#183c44"), mosaic,
         emoji("🪸", -400, -75, 130), emoji("🫧", -340, -250, 80), emoji("🌿", 400, -80, 130),
         sunk(grained("0.3", 0.3, path(fish, "#1c3040")), depth=6), line(seams, "#6c98b0", 2.5), dots, vignette())


def emerald_star_map():
    def constellation(animal, x, y, size, points, lines, flip=False):
        points = [((-a if flip else a) * size / 100, b * size / 100) for a, b in points]
        strokes = "".join(f"M{points[a][0]:.0f} {points[a][1]:.0f}L{points[b][0]:.0f} {points[b][1]:.0f}" for a, b in lines)
        return at(x, y, group(emoji(animal, 0, 0, size, flip=flip), opacity=0.42), line(strokes, "#ffe9a8", 2.5, opacity=0.85),
                  *(glow(a, b, 13, "#fff4c8") + at(a, b, path(star(4, 9, 3), "#fffdf0")) for a, b in points))
    def chain(count):
        return [(a, a + 1) for a in range(count - 1)]
    def sky(x, dark, light, *figures):
        rays = "".join(f"M{40 * math.cos(a):.1f} {40 * math.sin(a):.1f}L{228 * math.cos(a):.1f} {228 * math.sin(a):.1f}"
                       for a in (math.radians(30 * step) for step in range(12)))
        dots = "".join(circle(r * math.cos(a), r * math.sin(a), random.choice((1, 1, 1.5, 2)), "#ffffff", opacity=0.8)
                       for r, a in ((215 * math.sqrt(random.random()), random.random() * 7) for _ in range(130)))
        rim = "".join(line(f"M{232 * math.cos(a):.1f} {232 * math.sin(a):.1f}L{242 * math.cos(a):.1f} {242 * math.sin(a):.1f}",
                           "#5c3c18", 2)
                      for a in (math.radians(6 * step) for step in range(60)))
        return at(x, 0, circle(0, 0, 247, "#5c3c18"), circle(0, 0, 244, "#e8c878"), rim, circle(0, 0, 230, radial(light, dark)),
                  dots, line(rays, "#e8c878", 1.5, opacity=0.5),
                  *(circle(0, 0, r, "none", stroke="#e8c878", stroke_width=1.5, opacity=0.5) for r in (40, 134)), *figures,
                  scale=0.9)
    random.seed(7)
    north = sky(-225, "#0c1c44", "#28509c",
                constellation("🐆", -40, -118, 190, ((-42, -12), (-25, -20), (8, -12), (34, -8), (46, 14), (-22, 22), (26, 26)),
                              [(0, 1), (1, 2), (2, 3), (3, 4), (1, 5), (3, 6)]),
                constellation("🦜", 112, 40, 180, ((-20, -38), (-8, -20), (2, 4), (22, 22), (38, 40), (-14, 18)),
                              chain(5) + [(2, 5)]),
                constellation("🐍", -98, 88, 180,
                              ((-36, -26), (-14, -34), (-8, -8), (-28, 12), (-20, 34), (14, 36), (34, 20), (40, 38)), chain(8)))
    south = sky(225, "#0c1c44", "#28509c",
                constellation("🐢", -92, -84, 190, ((-38, -8), (-16, -6), (6, -24), (30, -4), (42, 12), (-14, 24), (24, 26)),
                              [(0, 1), (1, 2), (2, 3), (3, 4), (1, 5), (3, 6), (1, 3)]),
                constellation("🐒", 104, -58, 190, ((-12, -30), (-4, -4), (-18, 18), (4, 34), (24, 30), (34, 0), (26, -30)),
                              chain(7)),
                constellation("🐘", -10, 126, 190, ((-42, 20), (-36, -10), (-18, -28), (14, -26), (40, -6), (34, 32), (-4, 34)),
                              chain(6) + [(2, 6)]))
    sun = at(0, -206, raised(path(star(16, 48, 31), "#d8963c"), circle(0, 0, 26, "#f4c860"), depth=2, shadow=2))
    moon = at(0, 206, raised(path("M-6 -40A40 40 0 1 0 32 26A35 35 0 0 1 -6 -40Z", "#8c9cb4"), depth=2, shadow=2))
    corners = "".join(at(x, y, line("M0 -94Q-58 -58 -94 0M0 -68Q-43 -43 -68 0M0 -42Q-26 -26 -42 0", "#8c5c28", 4), turn=turn)
                      for x, y, turn in ((450, 270, 0), (-450, 270, 90), (-450, -270, 180), (450, -270, 270)))
    keep("Korvanth/EmeraldMapFrame/stars.jpg", centred(900, 540), grained("0.02", 0.25, rect(-450, -270, 900, 540, "#e4cc98")),
         corners, sun, moon, north, south)


def ankara_bookshelf():
    """On each shelf the spines make up a picture."""
    folder, width, height = "Ostrevel/AnkaraBookshelf/", 84, 280
    heights = [250, 210, 280, 230, 260, 280, 210, 240, 270, 220, 230, 280, 250, 210, 270, 240, 220, 280, 260, 230]
    def corner(book):
        return book % 10 * width, (book // 10 + 1) * height - heights[book]
    rock = down("#f0c898", "#b87850")
    def chimney(x, y, size):
        return at(x, y, path("M-30 0Q-22 -60 -12 -84H12Q24 -50 32 0Z", rock, stroke="#8c5030", stroke_width=2),
                  path("M-20 -80Q0 -120 20 -80Z", "#7c5040"), rect(-7, -44, 14, 20, "#5c3424", 7), scale=size)
    def balloon(x, y, size, color):
        return at(x, y, line("M-16 26L-7 50M16 26L7 50", "#5c3424", 2), rect(-9, 48, 18, 14, "#8c5030", 3),
                  path("M-16 28Q-44 0 -34 -24Q-20 -48 0 -48T34 -24Q44 0 16 28Z", color),
                  path("M-6 28Q-18 0 -12 -46H12Q18 0 6 28Z", "#fff0c8"), scale=size)
    valley = group(rect(0, 0, 840, 280, down("#f08858", "#f8c080", "#fce8b8")), glow(590, 120, 120, "#fff4c0"),
                   circle(590, 120, 34, "#fffbe0"),
                   path("M0 150L90 112L190 168L330 96L450 160L520 130L660 172L770 108L840 140V280H0Z", "#d89878"),
                   path("M0 200Q120 150 260 196T520 190T840 172V280H0Z", "#e0a868"), chimney(60, 214, 0.9),
                   chimney(118, 218, 0.62), chimney(322, 206, 1.1), chimney(385, 210, 0.7), chimney(760, 202, 1.15),
                   chimney(700, 206, 0.7), path("M0 222Q160 196 330 226T640 214T840 232V280H0Z", "#c88048"),
                   line("M168 204Q200 222 232 206T306 208T380 208T454 208L520 200", "#5c2818", 3),
                   *(emoji("🐪", x, 214, 72, flip=True) for x in (150, 224, 298, 372, 446)), emoji("🧕", 512, 212, 56),
                   emoji("🌴", 620, 190, 104), emoji("⛺", 668, 222, 56), balloon(168, 92, 0.72, "#c83848"),
                   balloon(252, 120, 0.55, "#3878b0"), balloon(462, 98, 0.85, "#389078"), balloon(664, 104, 0.5, "#8858a8"),
                   emoji("🦅", 378, 92, 44), emoji("🌵", 800, 222, 54), emoji("🐍", 30, 246, 42))
    arches = "".join(f"M{x} 232V206a21 21 0 0 1 42 0V232Z" for x in range(14, 240, 58))
    strait = group(rect(0, 0, 840, 280, down("#141c4c", "#34408c", (0.62, "#8868a8"))),
                   *(circle(x * 67 % 840, 60 + x * 41 % 84, 1.6, "#ffffff") for x in range(40)), glow(318, 104, 90, "#d8e4ff"),
                   circle(318, 104, 27, "#f4f6ff"), circle(330, 97, 23, "#2c3880"),
                   path("M0 176Q70 120 170 160T330 186H470Q560 132 650 150T840 112V280H0Z", "#40386c"),
                   rect(0, 186, 840, 94, down("#3868a8", "#142858")),
                   path("M0 176H246L272 196V232H0Z" + arches, "#a88c7c", stroke="#4c3c4c", stroke_width=2),
                   line("M0 174H248", "#e8c890", 5), *(circle(x, 162, 5, "#ffe088") for x in range(22, 240, 58)),
                   at(402, 196, path("M-92 10H96L70 46H-64Z", "#7c4028", stroke="#301810", stroke_width=3),
                      line("M-76 22H82", "#e8c067", 4), line("M-34 10V-104M34 10V-88", "#4c2c18", 6),
                      path("M-40 -96Q-92 -52 -78 -4H-38Z", "#f0e0c0"), path("M-28 -96Q18 -52 14 -2H-28Z", "#f8ecd0"),
                      path("M40 -82Q86 -44 76 -2H40Z", "#f0e0c0"), path("M-34 -118l28 8l-28 8Z", "#d83848")),
                   emoji("🐬", 548, 214, 62), emoji("🐙", 288, 252, 46), emoji("🐟", 122, 256, 38), emoji("⛵", 606, 182, 62),
                   path("M640 280Q660 214 724 206H840V280Z", "#584858"),
                   *(emoji("🏠", x, y, 44) for x, y in ((792, 188), (826, 190))),
                   path("M722 210L730 96H754L762 210Z", "#f0e8e0", stroke="#403848", stroke_width=2),
                   rect(727, 136, 30, 22, "#c83848"), rect(724, 176, 36, 20, "#c83848"),
                   rect(728, 76, 28, 22, "#ffe078", stroke="#403848", stroke_width=2), path("M724 78L742 58L760 78Z", "#c83848"),
                   path("M728 84L560 66V112L728 92Z", "#ffe07860"),
                   line("M0 246Q40 238 80 246T160 246M330 258Q370 250 410 258T490 258M500 238Q530 232 560 238", "#a8c8f060", 3))
    round_ = across("#00000090", (0.14, "#00000018"), (0.34, "#ffffff38"), (0.6, "#ffffff00"), (1, "#00000080"))
    bands = "".join(at(*corner(book), rect(0, 0, width, 16, "#5c2028"), rect(0, 14, width, 4, "#e8c567"),
                       rect(0, tall - 12, width, 12, "#5c2028"), rect(0, tall - 14, width, 4, "#e8c567"),
                       rect(0, 0, width, tall, round_), rect(1, 1, width - 2, tall - 2, "none", stroke="#241010", stroke_width=2))
                    for book, tall in enumerate(heights))
    keep(folder + "spines.jpg", (0, 0, 10 * width, 2 * height), valley, at(0, height, strait), bands,
         sprites={book: [*corner(book), width, tall] for book, tall in enumerate(heights)})


def dodoma_cabinet():
    """Half an elephant at each side of a tile, clockwise from the top: twice its cloth, and 1 more for a rear. Turned in any
    other way, some of the halves don't go together."""
    tiles = [(4, 0, 0, 3), (0, 1, 7, 1), (2, 0, 1, 0), (1, 6, 2, 1), (6, 5, 4, 7), (0, 5, 7, 4), (3, 3, 6, 0), (5, 4, 0, 2),
             (6, 0, 4, 5)]
    hide, ink = "#8c8c9c", "#2c2430"
    edge = {"stroke": ink, "stroke_width": 2.5, "stroke_linejoin": "round"}
    cloths = [("#c83040", circle(0, -105, 12, "#fff4d8")), ("#2868c0", path("M0 -123L20 -105L0 -87L-20 -105Z", "#fff4d8")),
              ("#208858", line("M-22 -105V-82M0 -105V-82M22 -105V-82", "#fff4d8", 7, cap="butt")),
              ("#e0a020", circle(-19, -105, 10, ink) + circle(19, -105, 10, ink))]
    def half(cloth, is_rear):
        rear = group(line("M0 -66V-38", ink, 6), line("M0 -66V-38", hide, 2.5), circle(0, -34, 5, ink),
                     *(oval(x, -76, 12, 11, hide, **edge) for x in (-31, 31)),
                     path("M-37 -110V-84Q-34 -58 0 -58T37 -84V-110Z", hide, **edge))
        head = group(*(oval(x, -79, 12, 11, hide, **edge) for x in (-31, 31)),
                     path("M-37 -110V-84Q-30 -68 0 -68T37 -84V-110Z", hide, **edge),
                     *(line(f"M{x} -44Q{x * 1.5} -34 {x * 1.1} -25", "#fffbe8", 5) for x in (-11, 11)),
                     line("M0 -46Q-3 -30 1 -15", ink, 13), line("M0 -46Q-3 -30 1 -15", hide, 8),
                     *(at(x, -62, oval(0, 0, 19, 13, "#a89cac", **edge), turn=x) for x in (-27, 27)),
                     oval(0, -57, 17, 19, hide, **edge), *(circle(x, -48, 2.6, ink) for x in (-9, 9)))
        color, marks = cloths[cloth]
        return group(rear if is_rear else head, rect(-41, -110, 82, 28, color, **edge), marks, line("M-41 -82H41", "#f8dc88", 4))
    inlays = "".join(
        at(x, y, rect(-105, -105, 210, 210, ("#e8c890", "#d8b070")[number % 2]),
           path("M-105 -105L0 0L-105 105M105 -105L0 0L105 105", "none", stroke="#b08448", stroke_width=2),
           *(at(0, 0, half(kind // 2, kind % 2), turn=90 * side) for side, kind in enumerate(sides)),
           rect(-103, -103, 206, 206, "none", stroke="#5c3418", stroke_width=4))
        for number, (sides, (x, y)) in enumerate(zip(tiles, grid(3, 3, 210, 210))))
    keep("Ostrevel/DodomaCabinet/elephants.jpg", centred(630, 630), inlays)


def harbour_vision():
    """The sea under twelve skies: the moon grows from column to column, and the night from row to row."""
    folder = "Dunmarra/HarbourVision/"
    chance = random.Random(12)
    skies = (("#f07848", "#ffc870"), ("#5c3c94", "#c868a0"), ("#080c28", "#20386c"))
    seas = (("#d08868", "#5c5078"), ("#7c5090", "#302c60"), ("#183058", "#080c20"))
    def moon(phase, radius, lit="#fff4c8", dark="#00000038"):
        inner = (radius * 0.55, 0, radius * 0.55, radius)[phase]
        edge = f"A{inner} {radius} 0 0 {phase // 2} 0 {-radius}Z" if inner else "Z"
        return (circle(0, 0, radius, dark) + path(f"M0 {-radius}A{radius} {radius} 0 0 1 0 {radius}" + edge, lit) +
                (circle(0, 0, radius, lit) if phase == 3 else ""))
    def view(x, y, row, phase):
        """Round its middle, 240 x 240."""
        parts = rect(-120, -120, 240, 170, down(*skies[row])) + rect(-120, 50, 240, 70, down(*seas[row]))
        parts += "".join(circle(chance.uniform(-112, 112), chance.uniform(-112, 30), chance.uniform(1.2, 2.8), "#ffffff")
                         for _ in range((0, 5, 34)[row]))
        if row == 0:
            parts += "".join(line(f"M{a - 13} {b - 5}q7-7 13 3q6-10 13-3", "#4c2c40", 3)
                             for a, b in ((-80, -78), (-56, -50), (82, -88)))
        parts += glow(0, -34, 116, "#fff0b0", 0.25 + 0.14 * phase) + at(0, -34, moon(phase, 48))
        return at(x, y,
                  parts +
                  "".join(line(f"M{-w} {b}H{w}", "#fff0b0", 4, opacity=0.7)
                          for b, w in ((62, 8 + 9 * phase), (78, 5 + 7 * phase), (96, 10 + 10 * phase))))
    keep(folder + "vision.jpg", (0, 0, 960, 720),
         *(view(120 + 240 * phase, 120 + 240 * row, row, phase) for row in range(3) for phase in range(4)))
    gold = slant("#f8dc88", "#b88430", "#7c5018")
    # The clue: what grows along the rows, and what along the columns
    heads = "".join(at(-52 + 44 * phase, -72, moon(phase, 17, "#fff4c8", "#ffffff20")) for phase in range(4)) + \
        "".join(rect(-112, -38 + 52 * row, 38, 42, down(*skies[row]), 5, stroke="#f0d080", stroke_width=2) for row in range(3))
    arrows = line("M-60 -104H84M74 -112L86 -104L74 -96M-126 -34V108M-134 98L-126 110L-118 98", "#f0d080", 5)
    cells_ = "".join(rect(-70 + 44 * x, -38 + 52 * y, 38, 42, "#ffffff14", 5) for x in range(4) for y in range(3))
    damask = "".join(at(x, y + 45 * (i % 2),
                        path("M0 -30Q20 -8 0 22Q-20 -8 0 -30ZM0 22Q26 14 24 -8M0 22Q-26 14 -24 -8", "none", stroke="#ffffff14",
                             stroke_width=4))
                     for i, x in enumerate(range(-540, 560, 60)) for y in range(-370, 400, 90))
    knobs = raised(*(circle(x, y, 17, "#58b8e8") for x in (-505, -136, 233) for y in (-282, 282)), depth=3, shadow=2)
    keep(folder + "mirror.jpg", BOARD, rect(*BOARD, down("#40305c", "#201830")), damask, vignette(),
         shadow(-520, -298, 768, 596, 24), raised(rect(-520, -298, 768, 596, gold, 24), depth=8),
         sunk(rect(-490, -267, 708, 534, "#0c1020", 4), depth=6), knobs, line("M392 -370V-150", "#c8a050", 5),
         shadow(244, -152, 290, 304, 18), raised(rect(246, -152, 288, 304, gold, 18), depth=5),
         sunk(rect(259, -139, 262, 278, "#28204c", 10), depth=5), at(396, 0, heads, arrows, cells_),
         raised(rect(318, 317, 148, 18, gold, 5), depth=4), emoji("🕯️", 392, 258, 130), glow(392, 205, 120, "#ffc060", 0.7))


def nimbrel_painting():
    """An old master's joke: only the whole picture shows that the fruit is a face."""
    view = (0, 0, 912, 608)

    def ring(kinds, start, end, count, wide, high, size, lean=0):
        """Things along a part of an oval round the face."""
        spots = [(start + (end - start) * i / (count - 1)) for i in range(count)]
        return "".join(emoji(kinds[i % len(kinds)], round(440 + wide * polar(1, degrees)[0]),
                             round(310 + high * polar(1, degrees)[1]), size, round(degrees + lean))
                       for i, degrees in enumerate(spots))

    def both(kind, x, y, size, turn=0):
        """On both sides of the face."""
        return emoji(kind, 440 + x, y, size, turn) + emoji(kind, 440 - x, y, size, -turn, flip=True)
    wall = rect(*view, radial("#a87848", "#5c3820", "#28160c", x=0.48, y=0.42, reach=0.7))
    curtain = "".join(path(f"M{x} 0Q{x + 26} 200 {x - 14} 400T{x - 24} 608H{x + 40}Q{x + 62} 300 {x + 46} 0Z",
                           across("#4c0c18", "#c83848", "#6c1424"))
                      for x in (-40, 2, 44, 86))
    curtain += (line("M-10 284Q60 372 128 276", "#f0c050", 12) + line("M-10 16H150", "#d8a040", 14) +
                circle(152, 16, 13, "#f0c860"))
    window = (rect(700, 36, 180, 250, down("#68a8e0", "#f8e4b0"), 4) + circle(838, 92, 20, "#fffbe0") +
              path("M700 226Q740 176 790 212T880 186V286H700Z", "#88a458") +
              path("M700 262Q770 220 880 254V286H700Z", "#587834") +
              "".join(path(f"M{x} {y}q9 -34 0 -62q-9 28 0 62Z", "#28481c") for x, y in ((718, 236), (736, 228), (856, 246))) +
              rect(768, 186, 34, 26, "#f8e0b8") + path("M762 188L785 168L808 188Z", "#c0582c") +
              line("M700 36H880V286H700ZM790 36V286M700 150H880", "#382014", 11, "butt"))
    table = (rect(0, 516, 912, 92, down("#b87840", "#5c3418")) + line("M0 518H912", "#e8a868", 4) +
             line("M0 556H912M0 586H912", "#40200c60", 3))
    meal = (emoji("🏺", 190, 470, 128) + emoji("🧀", 92, 548, 92) + emoji("🍞", 704, 508, 104) + emoji("🍷", 800, 488, 112) +
            emoji("🐌", 868, 556, 66) + emoji("🦋", 650, 86, 58, 20) + emoji("🐝", 196, 120, 56) + emoji("🐞", 216, 574, 40, 60) +
            emoji("🐦", 742, 330, 66) + line("M690 360H900", "#402414", 12) + emoji("🪺", 838, 330, 84))
    coat = (path("M200 608Q220 520 360 506H520Q664 520 684 608Z", down("#487030", "#1c3814")) +
            ring("🥬", 122, 238, 9, 176, 226, 122, -45) + both("🍆", 150, 578, 96, 20) + emoji("🍅", 440, 588, 62))
    hair = (ring("🌿", -100, 100, 12, 190, 236, 96) + ring("🍇", -96, 96, 11, 160, 196, 104) + both("🌾", 84, 66, 96, 14) +
            emoji("🌻", 440, 58, 104))
    face = (path("M440 120Q590 130 588 310Q580 500 440 520Q300 500 292 310Q290 130 440 120Z",
                 radial("#f8c890", "#e09858", "#a85c28")) +
            both("🥔", 46, 150, 84, 40) + both("🍊", 100, 196, 92) +
            both("🍋", 128, 300, 78, 70) + emoji("🍈", 440, 196, 118) + both("🥜", 168, 312, 84, -40) + both("🍒", 176, 392, 62) +
            both("🍎", 88, 374, 112, 8) + ring("🥦", 122, 238, 8, 128, 186, 92, -35) + emoji("🥭", 440, 488, 96, 34) +
            emoji("🍉", 440, 438, 108, -22) + both("🥝", 62, 292, 80) +
            "".join(circle(440 + x, 290, 11, "#201408") + circle(444 + x, 286, 4, "#ffffff") for x in (-62, 62)) +
            both("🫛", 66, 232, 96, 56) + both("🌽", 54, 404, 92, 32) + emoji("🍐", 440, 330, 122))
    keep("Nimbrel/ItalyPainting/painting.jpg", view,
         grained("0.5 0.7", 0.16, wall, curtain, window, table, meal, coat, hair, face), zoom=1.5, unitsPerPixel=0.00658)


# Beads, of which each letter is one. A point is the ground.
BEADS = {
    "cow": ("#c02838", "W.......W W.......W WW.KKK.WW .WWKKKWW. KKKKKKKKK ..KWKWK.. ..KKKKK.. ..PPPPP.. ..PKPKP.."),
    "hut": ("#58a8d8", "....K.... ...YYY... ..YOYOY.. .YOYOYOY. .OYOYOYO. YOYKKKYOY OYOKKKOYO YOYKKKYOY GGGGGGGGG"),
    "tree": ("#fcc460", "..GGGGG.. .GGLGGGG. GGGGGLGGG GLGGGGGLG ..N.N.N.. ...NNN... ....N.... ....N.... ...NNN..."),
    "pot": ("#f4ecdc", "......... ..RRRRR.. ...KKK... ..RRRRR.. .RYRYRYR. .YRYRYRY. .RRRRRRR. ..RRRRR.. ........."),
}
BEAD_COLORS = {"W": "#fffaf0", "K": "#241c20", "P": "#f0a0a8", "Y": "#f8d038", "O": "#d88828", "G": "#38884c", "L": "#78c058",
               "N": "#6c3418", "R": "#c03828"}


def beadwork(name):
    """A square of 150 round 0, 0."""
    ground, rows = BEADS[name]
    spots = ((16.2 * (x - 4), 16.2 * (y - 4), BEAD_COLORS.get(bead, ground))
             for y, row in enumerate(rows.split()) for x, bead in enumerate(row))
    return (rect(-74, -74, 148, 148, "#2c1c18", 6) +
            "".join(circle(x, y, 8, color) +
                    circle(x, y, 7.6, radial("#ffffff70", "#ffffff00", "#00000070", x=0.36, y=0.3, reach=0.75))
                    for x, y, color in spots))


def eswatini_door_lock():
    """The door of a grass hut. Beside it hang the scraps of a beaded cloth. Unturned, they make a square in one way only."""
    folder, seed = "Nimbrel/EswatiniDoorLock/", random.Random(3)
    for name in BEADS:
        keep(f"{folder}{name}.png", centred(150, 150), raised(beadwork(name), depth=2, shadow=0), zoom=1.5, unitsPerPixel=0.00667)
    cloth = ("pot", "hut", "cow", "pot", "cow", "cow", "tree", "hut", "tree")
    keep(folder + "cloth.png", centred(460, 460),
         *(at(150 * (i % 3 - 1), 150 * (i // 3 - 1), beadwork(name)) for i, name in enumerate(cloth)),
         line("M75 -225V75H-75M-225 -75H75M-75 -75V225", "#fff4d0", 9), zoom=0.65)
    straws = "".join(line(f"M{x + seed.uniform(-4, 4):.0f} {y}q{seed.uniform(-7, 7):.0f} 70 {seed.uniform(-7, 7):.0f} 150",
                          seed.choice(("#f0cc78", "#b88838", "#8c6428", "#d8ac58")), seed.uniform(2, 5))
                     for y in range(-400, 370, 120) for x in range(-540, 545, 7))
    ropes = "".join(line(f"M-540 {y}q270 14 540 0t540 0", "#5c3c18", 13) +
                    line(f"M-540 {y}q270 14 540 0t540 0", "#d8b068", 8, "butt", stroke_dasharray="9 4")
                    for y in (-330, -90, 110, 330))
    teeth = "".join(path(f"M{x} {y}l15 {d * 24}l15 {-d * 24}Z", color) for y, d in ((-352, 1), (352, -1))
                    for x, color in zip(range(-160, 440, 30), ("#e8e0d0", "#c03828") * 10))
    door = (shadow(-194, -362, 668, 724, 40) +
            raised(grained("0.004 0.06", 0.4, rect(-194, -362, 668, 724, slant("#8c5028", "#542c14"), 40)), depth=6) + teeth +
            sunk(rect(-96, -236, 472, 472, "#24140c", 12), depth=6))

    def scrap(x, y, cells):
        """Its left upper corner is at x, y."""
        size = 84
        body = "".join(at(size * (column + 0.5), size * (row + 0.5), beadwork(name), scale=size / 148)
                       for column, row, name in cells)
        top = [column for column, row, _ in cells if row == min(row for _, row, _ in cells)]
        middle = size * (sum(top) / len(top) + 0.5)
        threads = (f"M{size * column + dx} {size * (row + 1)}"
                   f"q{seed.randint(-6, 6)} 8 {seed.randint(-5, 5)} {seed.randint(10, 18)}"
                   for column, row, _ in cells if (column, row + 1) not in [cell[:2] for cell in cells]
                   for dx in range(8, 84, 13))
        ends = "".join(line(thread, "#f4ecdc", 2) for thread in threads)
        return at(x, y, ends, line(f"M{middle - 26} 2L{middle} -26L{middle + 26} 2", "#f4ecdc", 3),
                  raised(body, depth=2, shadow=6), raised(circle(middle, -27, 7, "#d8a848"), depth=2, shadow=2))
    scraps = (scrap(-522, -296, ((1, 0, "cow"), (1, 1, "cow"), (0, 2, "hut"), (1, 2, "tree"))) +
              scrap(-314, -296, ((0, 0, "cow"),)) + scrap(-314, -118, ((0, 0, "pot"), (0, 1, "tree"))) +
              scrap(-506, 92, ((0, 0, "pot"), (1, 0, "hut"))))
    keep(folder + "door.jpg", BOARD, rect(*BOARD, "#a07830"), straws, ropes, door, scraps, emoji("🧺", -452, 282, 116),
         emoji("🧵", -300, 290, 84), vignette())


def ostrevel_painting():
    """An old map of a town between canals, which has the shape of a fish."""
    view, chance, ink = (0, 0, 912, 608), random.Random(11), "#4c3018"
    body = ("M132 300Q150 214 250 176Q300 158 352 152Q398 92 520 108"
            "Q500 138 506 160Q604 184 668 254Q716 196 806 168Q786 236 774 300"
            "Q788 372 812 440Q716 412 668 350Q600 420 492 440Q470 492 392 500Q404 464 392 446Q232 440 164 352L196 322Z")
    isle = "M262 548Q330 520 420 538T590 528Q640 536 618 560Q540 582 440 572T290 578Q246 570 262 548Z"
    small = "M846 268q30 -22 44 8q8 34 -26 40q-36 -10 -18 -48Z"
    roofs = ("#c85838", "#e08048", "#b04830", "#d89860", "#a85c40", "#e8a878")
    houses = []
    for y in range(96, 600, 17):
        for x in range(110, 900, 21):
            color, w, h = chance.choice(roofs), chance.randint(15, 20), chance.randint(11, 14)
            houses.append(at(x + chance.randint(-2, 2), y + chance.randint(-2, 2), rect(-w / 2, -h / 2, w, h, color),
                             rect(-w / 2, 0, w, h / 2, "#00000038"), turn=chance.randint(-12, 12)))
    town = "".join(houses)

    def land(shape):
        return (line(shape, "#ffffff50", 34) + line(shape, "#ffffff60", 20) + path(shape, "#e8c890", stroke=ink, stroke_width=9) +
                group(town, clip_path=clipping(path(shape, "#000"))) + line(shape, "#f4dca8", 5))
    canals = ("M142 338C270 334 262 212 350 212S470 352 560 352S640 310 672 302", "M352 148Q330 230 356 292T392 450",
              "M506 156Q470 220 520 262T600 404", "M250 172Q270 300 230 414", "M668 254Q640 300 668 350")
    water = "".join(line(way, "#f4dca8", width + 5, "butt") for way, width in zip(canals, (17, 8, 8, 13, 8))) + "".join(
        line(way, "#4898a8", width) for way, width in zip(canals, (17, 8, 8, 13, 8)))
    eye = (circle(206, 262, 29, "#f4dca8", stroke=ink, stroke_width=3) + circle(206, 262, 17, "#fffbe8") +
           circle(206, 262, 9, "#28485c"))
    rose = at(82, 520, line(loop(52) + loop(45), ink, 2), path(star(4, 70, 12, 42, 12), ink),
              around(4, path("M0 0V-70L6-12Z", "#f8e8c0")), circle(0, 0, 7, "#b82820"))
    rhumbs = at(82, 520, around(24, line("M0 0V-1100", ink, 1, opacity=0.35)))
    ripples = "".join(line(f"M{chance.randint(-10, 900)} {y}q8-6 16 0t16 0t16 0", "#e8f8f0", 2, opacity=0.6)
                      for y in range(14, 608, 4))
    sights = "".join(emoji(*sight)
                     for sight in (("🌬️", 74, 66, 92), ("⛵", 232, 72, 74), ("🐙", 640, 70, 76), ("🧜‍♀️", 836, 82, 100),
                                   ("🛶", 66, 214, 66, -14), ("🐚", 60, 394, 48), ("🐬", 204, 520, 74), ("🦀", 700, 498, 58),
                                   ("🐳", 840, 536, 104), ("⛪", 440, 188, 60), ("🏰", 606, 262, 66), ("🌳", 322, 376, 48),
                                   ("🌳", 350, 386, 42), ("⛲", 440, 390, 46), ("🛶", 400, 246, 40, 30), ("🗼", 738, 244, 50),
                                   ("⛵", 716, 122, 50), ("🏛️", 300, 212, 48), ("⛵", 872, 410, 56), ("⛪", 470, 548, 40)))
    frame = line("M8 8H904V600H8Z", ink, 12, "butt") + line("M8 8H904V600H8Z", "#f4dca0", 6, "butt", stroke_dasharray="38")
    keep("Ostrevel/ItalyPainting/painting.jpg", view, grained("0.02", 0.2, rect(*view, slant("#a8d0c0", "#68a8b0", "#4c8898"))),
         rhumbs, ripples, *map(land, (isle, small, body)), water, eye, rose, sights, frame, zoom=1.5, unitsPerPixel=0.00658)


def beltrava_painting():
    """A coast with a town, fields and woods, which are a sleeping giant."""
    view, chance, ink = (0, 0, 976, 610), random.Random(5), "#3c3020"
    profile = ("M40 452Q34 372 84 326Q120 296 168 292Q186 294 194 308Q204 306 212 286"
               "Q224 246 244 232Q258 230 258 254Q256 276 268 282Q284 278 288 290"
               "Q286 298 296 302Q306 300 308 312Q304 322 318 322Q340 300 360 318"
               "Q374 340 372 372Q392 384 420 366Q470 268 570 250Q650 244 704 296"
               "Q726 330 760 318Q790 222 834 228Q862 240 862 330Q880 360 900 352"
               "Q902 288 926 270Q952 264 954 300Q956 380 966 452Z")
    head = profile[:profile.index("Q392 384")] + "L392 452Z"
    sky = (rect(*view, down("#3868b8", "#f0a080", (0.5, "#fce0a0"), "#fce0a0")) + glow(700, 150, 260, "#fff0b0") +
           circle(700, 150, 44, "#fffbe0") +
           "".join(cloud(*spot, down("#ffffff", "#f0c0b8"))
                   for spot in ((90, 70, 0.7), (470, 66, 0.9), (884, 96, 0.75), (380, 180, 0.5))) +
           "".join(cloud(x, y, size, "#ffffffd0") for x, y, size in ((262, 196, 0.2), (288, 150, 0.3), (316, 92, 0.42))) +
           path("M0 400Q120 330 260 372T520 352T780 372T976 340V460H0Z", "#a890b8"))
    sea = rect(0, 440, 976, 170, down("#58b8c8", "#1c5c98", "#143c70"))
    fields = "".join(path(f"M{400 + 34 * i} 460Q{430 + 30 * i} 330 {470 + 26 * i} 230h15Q{450 + 30 * i} 330 {417 + 34 * i} 460Z",
                          color)
                     for i, color in zip(range(12), ("#c8b040", "#588838") * 6))
    belly = clipping(path("M392 460L420 366Q470 268 570 250Q650 244 704 296Q726 330 760 318V460Z", "#000"))
    body = (path(profile, down("#a8c858", "#588840")) + group(fields, clip_path=belly) +
            path(head, slant("#f0c898", "#c08858")) +
            path("M704 296Q726 330 760 318Q790 222 834 228Q862 240 862 330Q866 352 884 354L880 460H690Q720 380 704 296Z",
                 slant("#6890b8", "#2c4068")) +
            line("M842 262Q832 340 848 430", "#20305090", 4) +
            path("M872 348Q886 356 896 350Q892 288 916 268Q944 256 956 292Q962 380 968 452H868Z", slant("#a06840", "#5c341c")) +
            line("M952 282Q960 370 962 446", "#2c1810", 11) + line("M876 372L930 380M876 396L934 402", "#f0d8a8", 5))
    face = (line("M196 334Q216 352 240 334M200 343l-6 9M212 349l-3 10M226 348l4 10", ink, 5) +
            line("M296 304Q280 322 262 318", "#a04838", 5) +
            line("M112 384q-16 -30 10 -38q24 -2 20 24q-10 24 -26 18", "#a06840", 6) + circle(272, 352, 20, "#e8886858"))
    def wood(kind, spots, size):
        return "".join(emoji(kind, x, y, size + chance.randint(-6, 6)) for x, y in spots)
    hair = wood("🌳", ((50, 420), (44, 386), (56, 352), (78, 326), (106, 304), (138, 288), (74, 392), (86, 356), (112, 330)), 54)
    beard = wood("🌲", ((338, 312), (358, 330), (330, 340), (368, 362), (344, 366), (316, 350), (360, 396), (330, 396)), 46)
    arm = (path("M470 420Q480 330 560 322Q620 318 668 300Q694 296 690 318Q650 352 590 362Q540 372 530 430Z",
                slant("#e8d8a0", "#b09050"), stroke="#7c6030", stroke_width=3) +
           path("M640 306q30 -22 58 -14q16 6 6 18q14 8 0 18q4 12 -14 14q-26 4 -50 -6Z", "#f0c898", stroke="#a06840",
                stroke_width=3) +
           line("M668 310h32M668 326h32", "#a06840", 3))
    shore = path("M0 462Q60 436 140 448T330 444T520 452T740 444T976 456V476Q860 492 740 476T480 484T220 474T0 486Z",
                 "#f4dca0", stroke="#ffffff", stroke_width=4)
    town = "".join(emoji(kind, x, y, size)
                   for kind, x, y, size in (("🏠", 430, 436, 50), ("🏡", 484, 440, 50), ("⛪", 560, 424, 68), ("🏠", 616, 440, 48),
                                            ("🏛️", 680, 432, 58), ("🏡", 744, 438, 50), ("🏰", 812, 424, 72), ("🏠", 880, 440, 46),
                                            ("🚩", 934, 238, 52), ("🐐", 556, 236, 38), ("🐑", 610, 234, 34), ("🌴", 190, 426, 62),
                                            ("🌴", 250, 430, 54), ("⛺", 300, 440, 42), ("🐎", 128, 440, 50), ("🌻", 822, 214, 40)))
    waves = "".join(line(f"M{chance.randint(-10, 960)} {y}q9-7 18 0t18 0t18 0", "#d0f0f8", 2, opacity=0.55)
                    for y in range(500, 610, 3))
    things = "".join(emoji(*spot)
                     for spot in (("⛵", 70, 530, 76), ("🐬", 186, 560, 66), ("🚣", 300, 530, 60), ("🐙", 420, 570, 60),
                                  ("⛵", 540, 526, 62), ("🐳", 664, 566, 84), ("🏖️", 780, 508, 56), ("🦈", 800, 576, 56),
                                  ("🛶", 910, 540, 74, 8), ("🎈", 200, 70, 60), ("🪁", 590, 70, 70), ("🦅", 812, 60, 64),
                                  ("🕊️", 40, 190, 50), ("🕊️", 468, 196, 44), ("🎈", 892, 190, 46), ("🦋", 140, 210, 40)))
    keep("Nimbrel/ItalyPainting/coast.jpg", view, sky, sea, body, face, arm, hair, beard, shore, town, waves, things,
         zoom=1.5, unitsPerPixel=0.00656)


def make():
    for board in (torn_photo, debris, records_journal, zambia_fingerprint, iraq_torn_paper, dhiga_fingerprint, varanasi_mirror,
                  ulladulla_photo_frame, arlington_shapes, emerald_star_map, ankara_bookshelf, dodoma_cabinet, nimbrel_painting,
                  ostrevel_painting, beltrava_painting, eswatini_door_lock, harbour_vision):
        board()
