"""The boards on which rings and wheels carry pieces round. Places and sizes are those of their board files."""
from random import seed

from pictures import things
from scenery import *
from scraps import *

ROOT3 = math.sqrt(3)


def comb(address, image, middles, radius):
    """Cuts hexagons out of a picture, into one sheet."""
    cell_, half = round(radius * 2) + 8, round(radius) + 4
    fine = Image.new("L", (cell_ * FINE, cell_ * FINE))
    ImageDraw.Draw(fine).regular_polygon((half * FINE, half * FINE, (radius - 1.5) * FINE), 6, rotation=30, fill=255)
    mask = fine.resize((cell_, cell_), Image.LANCZOS)
    result = Image.new("RGBA", (cell_ * len(middles), cell_))
    for i, (x, y) in enumerate(middles):
        left, top = round(image.width / 2 + x) - half, round(image.height / 2 + y) - half
        piece = image.crop((left, top, left + cell_, top + cell_))
        corners = [(half + dx, half + dy) for dx, dy in (polar(radius - 2, 60 * corner) for corner in range(7))]
        ImageDraw.Draw(piece).line(corners, "#201828", 5)
        piece.putalpha(ImageChops.darker(mask, piece.getchannel("A")))
        result.paste(piece, (cell_ * i, 0))
    store(address, result.quantize(256, Image.FASTOCTREE))


def honeycomb(radius, *counts):
    """The middles of rows of hexagons, and the corners at which three of them meet, from the top."""
    rows = [[((i - (count - 1) / 2) * ROOT3 * radius, (row - (len(counts) - 1) / 2) * 1.5 * radius) for i in range(count)]
            for row, count in enumerate(counts)]
    return [middle for row in rows for middle in row]


def carnival():
    folder = "Dunmarra/TurningVisions/Carnival/"
    seed("carnival")
    def tent(x, y, size, color):
        stripes = "".join(path(f"M{-90 + i * 36} 0L{-90 + (i + 1) * 36} 0L{-90 + (i + 1) * 36} 90H{-90 + i * 36}Z",
                               color if i % 2 else "#fff4dc")
                          for i in range(5))
        roof = "".join(path(f"M0 -95L{-110 + i * 44} 6H{-110 + (i + 1) * 44}Z", "#fff4dc" if i % 2 else color) for i in range(5))
        return at(x, y, stripes, path("M-16 90V40Q0 20 16 40V90Z", "#3c1c30"), roof, line("M0-95V-130", "#f8d060", 4),
                  path("M0-130L30-120L0-110Z", color), scale=size)
    wheel = at(300, -60, glow(0, 0, 240, "#ffb0e0", 0.5), line("M-85 230L0 0L85 230", "#e8c8f0", 9),
               line(loop(140) + loop(120), "#f8e0ff", 5), around(8, line("M0 0V-140", "#e8c8f0", 3)),
               *(at(*polar(140, 45 * i), path("M-20-8H20L14 18H-14Z", color), path("M-24-8Q0-34 24-8Z", "#fff4dc"))
                 for i, color in enumerate(["#f05050", "#f8a830", "#f8e040", "#60c860", "#40c0d8", "#6078e8", "#a860e0",
                                            "#f070b0"])))
    lights = "".join(circle(x, -250 + 70 * math.sin((x + 480) / 240 * math.pi) ** 2, 7,
                            choice(["#ffe070", "#ff9070", "#90e0ff", "#b0f090"]))
                     for x in range(-480, 481, 30))
    picture = painted(984, 694, rect(*centred(984, 694), down("#1c1850", "#6c3080", "#f07888", "#ffc080")),
                      at(-492, -347, stars(90, 0, 0, 984, 300)), moon(-400, -260, 46, "#fff4c8"),
                      at(-492, -360, ridge(0, 984, 430, 30, "#4c2868")), lights, wheel,
                      at(-492, -360, ridge(0, 984, 520, 10, down("#588048", "#284830"), 0.3)),
                      path("M-60 347Q-40 240 60 200Q120 178 84 162H96Q180 192 130 240T200 347Z", down("#f0c890", "#b88050")),
                      tent(-150, 40, 1.55, "#d83048"), tent(-390, 110, 0.95, "#2878b8"), tent(440, 130, 0.8, "#38a060"),
                      things(("🎠", -270, 220, 130), ("🎈", -270, -200, 90), ("🎈", -230, -160, 70), ("🦉", 90, -230, 80),
                             ("🎪", 110, 90, 1), ("🤡", -60, 265, 90), ("🍿", 250, 240, 90), ("🐘", 340, 250, 120),
                             ("🦄", -430, 270, 110), ("🎡", 0, 0, 1), ("🐒", 60, 250, 80)))
    comb(folder + "blocks.png", picture, honeycomb(133, 3, 4, 3), 133)
    store(folder + "painting.jpg", picture)
    paper = "".join(at(x, y, line("M0 -34Q26 0 0 34Q-26 0 0 -34", "#6c3c58", 3), circle(0, 0, 5, "#6c3c58"))
                    for i, x in enumerate(range(-540, 560, 52)) for y in range(-400 + i % 2 * 45, 420, 90))
    gold = slant("#f8dc88", "#b07c2c", "#f0cc70", "#80541c")
    keep(folder + "frame.jpg", BOARD, rect(*BOARD, down("#3c2038", "#281428")), paper,
         raised(path(box(1064, 730, 18) + box(990, 700, 4), gold), depth=4), rect(*centred(990, 700), "#0c0810"))


def mountain():
    folder = "Dunmarra/TurningVisions/Mountain/"
    seed("mountain")
    middles = honeycomb(107, 1, 2, 3, 4)
    peak = path("M0 -330L60 -230L40 -200L110 -120L150 -20L260 120L420 360H-420L-250 110L-170 0L-120 -90L-60 -180L-70 -230Z",
                down("#c8d0e8", "#7888b0", "#4c5880"))
    snow = path("M0 -330L60 -230L40 -200L110 -120L60 -140L30 -90L0 -150L-40 -100L-70 -150L-110 -110L-60 -180L-70 -230Z",
                "#ffffff")
    picture = painted(800, 720, rect(*centred(800, 720), down("#2c3c88", "#8878c0", "#f8b8a0", "#ffe8b0")), peak, snow,
                      at(-400, -360, ridge(0, 800, 480, 30, down("#5c8c60", "#2c5840"), 0.4),
                         *[fir(uniform(0, 800), y, uniform(70, 110), choice(["#1c5838", "#287048", "#3c8050"]))
                           for y in range(480, 560, 3)],
                         ridge(0, 800, 585, 14, down("#a8c858", "#589038"), 0.3)),
                      path("M26 -98C10 -60 -30 -30 -14 20S6 70 -16 130S-60 260 -120 360"
                           "H180C90 260 40 200 36 140S44 60 26 20S8 -40 34 -98Z", down("#d8f0ff", "#3890d0")),
                      things(("🚩", 12, -300, 74), ("🦅", 100, -170, 100), ("🐐", -86, -130, 88), ("🏰", 130, 20, 150),
                             ("☁️", -180, -50, 120), ("🦉", -130, 100, 70), ("🐻", 250, 210, 130), ("🦌", -230, 190, 130),
                             ("🛶", 10, 250, 120), ("🦊", -110, 290, 100), ("🏕️", 130, 290, 120), ("🐇", -310, 300, 100),
                             ("🍄", 320, 310, 80)))
    comb(folder + "panes.png", picture, middles, 107)
    mask = Image.new("L", picture.size)
    ImageDraw.Draw(mask).polygon([(400 + x, 360 + y)
                                  for x, y in ((-62, -358), (62, -358), (376, 185), (376, 350), (-376, 350), (-376, 185))],
                                 255)
    picture.putalpha(mask)
    store(folder + "window.png", picture.quantize(256, Image.FASTOCTREE))
    stones = "".join(rect(x + row % 2 * 55, y, 106, 58, choice(["#6c6878", "#64606e", "#747082", "#5c5868"]), 5)
                     for row, y in enumerate(range(-370, 370, 62)) for x in range(-650, 540, 110))
    outline = "M-62 -360H62L376 185V350H-376V185Z"
    keep(folder + "gable.jpg", BOARD, rect(*BOARD, "#3c3844"), grained("0.05", 0.5, stones), vignette(),
         *(line(f"M{side * 470} 370Q{side * 380} 200 {side * 470} 60T{side * 420} -250", "#2c4c2c", 9) for side in (-1, 1)),
         *(emoji("🌹", side * x, y, 74, side * turn)
           for side in (-1, 1) for x, y, turn in ((425, -270, 20), (475, 0, -25), (430, 160, 30), (480, 290, 0))),
         raised(path("M-84 -400H84L406 176V390H-406V176Z" + outline, "#a8a090"), depth=6), path(outline, "#14121c"))


def closet():
    folder = "Dunmarra/ClosetRings/"
    brass = slant("#f8dc88", "#b07c2c", "#f0cc70", "#80541c")
    def sockets(radius, color, shape=loop(44)):
        return around(8, at(0, -radius, sunk(path(shape, color), depth=4), path(shape, "none", stroke="#e0b860", stroke_width=3)))
    def door(side):
        panels = "".join(raised(rect(side * 395 - 125, y, 250, 320, down("#7c4428", "#5c2c18"), 14), depth=3, shadow=0)
                         for y in (-345, 25))
        return rect(min(0, side * 530), -368, 530, 736, "#6c3820") + panels
    keep(folder + "closet.jpg", BOARD, rect(*BOARD, "#241410"), grained("0.09 0.004", 0.45, door(-1), door(1)),
         line("M0 -370V370", "#1c0c08", 5), raised(circle(0, 0, 366, brass), depth=6),
         grained("0.3", 0.15, circle(0, 0, 350, "#4c5a50")),
         at(0, 0,
            around(8, raised(line("M0 -312A312 312 0 0 1 100 -296", "#d8b060", 62), depth=2, shadow=2),
                   circle(100, -296, 27, "#fff4dc"))),
         sockets(312, "#26302c"), circle(0, 0, 266, "#101412"), vignette())
    keep(folder + "wheel.png", centred(540, 540),
         raised(circle(0, 0, 264, radial((0.2, "#c8a878"), (1, "#8c6c44"))), depth=5, turns=True),
         around(8, line("M0 -66V-258", "#6c4c2c", 3)),
         sockets(220, "#3c2c20", polygon([polar(47, corner) for corner in range(0, 360, 60)])), sockets(120, "#3c2c20"),
         raised(circle(0, 0, 62, brass), depth=4, turns=True), path(star(8, 50, 20), "#8c5c20"))
    keep(folder + "handle.png", centred(150, 150),
         raised(path(loop(34) + loop(12), brass), path("M-14 -30L-9 -72H9L14 -30Z", brass), circle(0, -62, 14, brass), depth=3,
                turns=True))
    clothes = "👗🧥👔👘👚👖🧣👕"
    keep(folder + "open.jpg", BOARD, rect(*BOARD, "#241410"), grained("0.09 0.004", 0.45, rect(-530, -368, 1060, 736, "#6c3820")),
         sunk(rect(-330, -345, 660, 690, down("#2c1810", "#483020"), 6), depth=10), rect(-330, -256, 660, 12, brass),
         *(line(f"M{x} -250V-222L{x - 44} -196H{x + 44}L{x} -222", "#e8c880", 5) + emoji(cloth, x, -110, 190)
           for x, cloth in zip(range(-240, 260, 96), clothes)),
         rect(-330, 90, 660, 16, "#7c4428"),
         *(emoji(thing, x, y, 140)
           for x, y, thing in ((-230, 20, "👒"), (-80, 25, "🎩"), (90, 20, "👜"), (240, 25, "🧢"), (-210, 250, "👠"), (-60, 255, "👞"),
                               (90, 250, "👢"), (240, 255, "👟"))),
         *(path(f"M{side * 330} -350L{side * 535} -368V368L{side * 330} 350Z", across("#8c5030", "#5c2c18")) for side in (-1, 1)),
         vignette())


def clock():
    folder = "Dunmarra/ClockDigits/"
    seed("clock")
    brass = slant("#f8dc88", "#b07c2c", "#f0cc70", "#80541c")
    def bridge(first, last, bend):
        (x, y), (u, v) = polar(218, 30 * first), polar(218, 30 * last)
        arc = f"M{x:.0f} {y:.0f}Q{bend} 0 {u:.0f} {v:.0f}"
        return line(arc, "#4a300c", 17) + line(arc, "#d8a848", 11)
    blocks = "".join(rect(x + row % 2 * 40, y, 76, 44, choice(["#5c6470", "#545c68", "#646c78", "#4c5460"]), 4)
                     for row, y in enumerate(range(-370, 370, 48)) for x in range(-416, 310, 80))
    keep(folder + "tower.jpg", BOARD, rect(*BOARD, down("#10183c", "#30406c", "#6c6c90")),
         at(-540, -370, stars(120, 0, 0, 1080, 420)), moon(450, -270, 44, "#f4f0d0"),
         at(-540, -370, ridge(0, 1080, 620, 20, "#141c30")), emoji("🦇", -470, -250, 90, -15), emoji("🦇", 470, -60, 70, 15),
         emoji("🦉", -476, 150, 90), rect(-530, 195, 130, 12, "#2c2420"),
         grained("0.05", 0.45, rect(-400, -370, 800, 740, "#343c48"), blocks),
         *(raised(rect(side * 395 - 22, -370, 44, 740, "#78808c", 3), depth=4) for side in (-1, 1)),
         raised(circle(0, 0, 364, brass), depth=6), circle(0, 0, 346, radial((0.4, "#fffbe8"), (1, "#e8d8a8"))),
         around(60, line("M0 -342V-332", "#2c1c0c", 3)), around(12, line("M0 -342V-324", "#2c1c0c", 8, "butt")),
         *(line(loop(radius), "#b89050", 3) for radius in (320, 212)), bridge(2, 4, 110), bridge(7, 11, -190), vignette())
    keep(folder + "hub.png", centred(170, 170), raised(path(star(12, 80, 70, 70, 80), brass), depth=4, turns=True),
         circle(0, 0, 56, "#5c3c14"),
         path("M-34 -14A38 38 0 1 1 -20 33L-12 22A25 25 0 1 0 -22 -8L-10 2L-48 12L-46 -28Z", "#ffe8a0", transform="scale(-1 1)"))


def stone_bridge():
    seed("bridge")
    stone = radial((0.4, "#a8a294"), (1, "#787468"))
    def masonry(left, right, top, bottom):
        return "".join(rect(x + row % 2 * 34, y, 64, 34, choice(["#8c867a", "#807a6e", "#989284", "#767064"]), 4)
                       for row, y in enumerate(range(top, bottom, 38)) for x in range(left, right, 68))
    arches = "".join(f"M{x - 85} 370V260Q{x - 85} 170 {x} 170T{x + 85} 260V370Z" for x in (-440, 440))
    keep("Tavrenne/StoneBridge/bridge.jpg", BOARD, rect(*BOARD, down("#5878a8", "#e8b890", "#f8e0b8")),
         glow(0, 20, 300, "#fff0c0"), at(-540, -370, ridge(0, 1080, 330, 70, "#8888a0"), ridge(0, 1080, 420, 40, "#64708c")),
         emoji("🏰", 0, 20, 170), emoji("🦅", -430, -270, 90), emoji("☁️", 420, -260, 130),
         path("M-540 290H540V370H-540Z", down("#4888b0", "#285878")), path("M-110 370L-34 92H34L110 370Z", "#c8b088"),
         grained("0.05", 0.4, rect(-540, 110, 1080, 260, "#5c574d"), masonry(-580, 540, 112, 370)),
         path(arches, down("#e0c0a0", "#3878a0")), raised(rect(-560, 84, 1120, 30, "#a09a8a", 4), depth=4),
         raised(grained("0.04", 0.45, path(loop(352) + loop(134), stone)), depth=7),
         at(0, 0, around(8, line("M0 -138V-348", "#00000058", 4)), turn=22.5),
         around(8, sunk(circle(0, -272, 62, "#4c483e"), depth=6)), around(8, sunk(circle(0, -173, 35, "#302c26"), depth=3)))


def briefcase():
    leather = down("#9c5c30", "#6c3818")
    def stitches(box_):
        x, y, width, height = box_
        return rect(x, y, width, height, "none", 20, stroke="#e8c088", stroke_width=4, stroke_dasharray="13 9")
    def socket(index):
        x, y = (index // 3 - 2.5) * 165, (index % 3 - 1) * 178
        sun = path(star(16, 72, 58), "#f0c040") if index % 2 == 0 else circle(0, 0, 68, "#8cacd8")
        return at(x, y + 10, raised(sun, depth=3, shadow=0), sunk(circle(0, 0, 55, "#1c1410"), depth=4))
    keep("Tavrenne/Briefcase/case.jpg", BOARD, planks("#4c4038", "#382c28"),
         raised(path("M-110 -330V-352Q-110 -366 -90 -366H90Q110 -366 110 -352V-330H80V-340H-80V-330Z", "#5c3014"), depth=4),
         shadow(-525, -338, 1050, 690, 34), raised(grained("0.08", 0.25, rect(-525, -338, 1050, 690, leather, 34)), depth=6),
         stitches((-508, -321, 1016, 656)),
         *(raised(path(f"M{sx * 525} {7 + sy * 345}h{-sx * 88}q0 {-sy * 88} {sx * 88} {-sy * 88}Z", slant("#f8dc88", "#a87828")),
                  depth=3, shadow=0)
           for sx in (-1, 1) for sy in (-1, 1)),
         sunk(grained("0.5", 0.2, rect(-500, -278, 1000, 576, "#3c3440", 16)), depth=6), *(socket(i) for i in range(18)),
         *(raised(rect(x, -338, 90, 44, slant("#f8dc88", "#a87828"), 6), depth=3) for x in (-345, 255)))


    for color, face in ((1, "#f8c840"), (0, "#a8c4f0")):
        sign = path(star(12, 36, 20), "#b06010") if color else path("M14 -32A34 34 0 1 0 14 32A27 27 0 1 1 14 -32Z", "#30508c")
        keep(f"Tavrenne/Briefcase/button{color}.png", centred(116, 116), raised(circle(0, 0, 51, face), depth=4, shadow=3), sign)


def statue():
    seed("statue")
    blocks = "".join(rect(x + row % 2 * 50, y, 96, 56, choice(["#b89c74", "#ac9068", "#c4a880", "#a0845c"]), 4)
                     for row, y in enumerate(range(-370, 370, 60)) for x in range(-600, 540, 100))
    def niche(slot):
        swap = slot < 2
        return at(0, 190,
                  at(0, -448, raised(path(box(152, 152, 28), "#8890a0" if swap else "#e0c898"), depth=4, shadow=3),
                     sunk(path(box(126, 126, 20), "#404858" if swap else "#58442c"), depth=6)),
                  "" if swap
                  else raised(path(polygon([(-34, -372), (34, -372), (30, -312), (-30, -312)]), "#d8bc88"), depth=2, shadow=2),
                  turn=(slot - 3.5) * 22.5)
    keep("Tavrenne/StatueWheel/temple.jpg", BOARD, grained("0.05", 0.4, rect(*BOARD, "#7c6444"), blocks),
         path("M-360 190A360 360 0 0 1 360 190Z", "#4c3c2870"), *(niche(slot) for slot in range(8)),
         raised(rect(-560, 232, 1120, 150, down("#c8ac80", "#8c7048"), 4), depth=5), vignette())
    arm = polygon([(0, 0), *(polar(312, turn) for turn in range(-25, 26, 5))])
    keep("Tavrenne/StatueWheel/wheel.png", centred(800, 800),
         raised(grained("0.05", 0.3, path(arm, down("#8c8478", "#6c645c"))), depth=5, turns=True),
         *(at(0, 0, sunk(circle(0, -258, 50, "#38342e"), depth=5), turn=turn) for turn in (-11.25, 11.25)),
         raised(circle(0, 0, 105, slant("#f8dc88", "#a87828")), depth=5, turns=True))


def stone_locker():
    folder = "Tavrenne/StoneLocker/"
    seed("locker")
    dials = (("I", -15, -175), ("II", 375, -175), ("III", 180, 170))
    def groove(*points):
        way = "M" + "L".join(f"{x} {y}" for x, y in points)
        return line(way, "#1c1a20", 20) + line(way, "#c89a48", 8)
    wall = "".join(rect(x + row % 2 * 60, y, 116, 70, choice(["#585464", "#504c5c", "#605c6c", "#4a4654"]), 5)
                   for row, y in enumerate(range(-370, 370, 74)) for x in range(-660, 540, 120))
    opening = box(262, 600, 30)
    keep(folder + "vault.jpg", BOARD, grained("0.05", 0.45, rect(*BOARD, "#343040"), wall),
         at(-385, 45, raised(path(box(310, 640, 40), "#8c8898"), depth=6),
            path(opening, radial((0, "#ffe8a0"), (1, "#8c5c18"), y=0.7)),
            *(raised(rect(-131, y, 262, 14, "#a87840"), depth=2) for y in (-72, 108)),
            things(("💰", -58, 232, 130), ("👑", 56, 246, 110), ("🏺", 56, 44, 130), ("💎", -58, 70, 80), ("🗡️", 0, -103, 150, 28))),
         groove((78, -175), (282, -175)), groove((-15, -82), (-15, 170), (87, 170)), groove((375, -82), (375, 170), (273, 170)),
         *(at(x, y, raised(circle(0, 0, 152, "#26222e"), depth=4)) for _, x, y in dials),
         *(at(x + dx, y + dy, raised(rect(-27, -20, 54, 40, "#c8b888", 8), depth=2), digits(name, 0, 10, 28, "#2c2010"))
           for (name, x, y), (dx, dy) in zip(dials, ((-128, -128), (128, -128), (-128, 128)))),
         vignette())
    plates = "".join(line(f"M-128 {y}H128", "#38343f", 5) for y in (-150, 0, 150))
    keep(folder + "door.png", centred(262, 600), raised(grained("0.05", 0.5, path(opening, "#98949f")), depth=7, shadow=0),
         plates, sunk(circle(0, 0, 76, "#58546a"), depth=5), emoji("🗝️", 0, 0, 100))
    keep(folder + "dial.png", centred(300, 300), raised(grained("0.06", 0.4, circle(0, 0, 143, "#a8a2ac")), depth=5, turns=True),
         around(4, sunk(circle(0, -93, 43, "#4c4856"), depth=4)), at(0, 0, around(4, line("M0 -60V-138", "#5c5866", 4)), turn=45))


def triangle_stones():
    folder = "Tavrenne/TriangleStones/"
    seed("triangle")
    side, height = 200, 173.2
    def triangle(x, y, size, up=True):
        half, rise = size / 2, size * 0.866 * (1 if up else -1)
        return polygon([(x, y - rise * 2 / 3), (x + half, y + rise / 3), (x - half, y + rise / 3)])
    rows = [((column - row / 2) * side, -346 + row * height + height * 2 / 3) for row in range(4) for column in range(row + 1)]
    wall = "".join(rect(x + row % 2 * 64, y, 124, 88, choice(["#c89c60", "#c0945a", "#d0a468", "#b88c52"]), 3)
                   for row, y in enumerate(range(-370, 370, 92)) for x in range(-660, 540, 128))
    signs = things(("👁️", -450, -250, 70), ("🐍", 450, -250, 80), ("🦅", -390, -110, 74), ("☀️", 390, -110, 70),
                   ("🐪", -480, 60, 90), ("🌴", 480, 60, 90))
    torches = "".join(at(x, 250, glow(0, -70, 130, "#ffb040", 0.8), path("M-12 0H12L7 100H-7Z", "#5c3818"),
                         emoji("🔥", 0, -45, 90))
                      for x in (-475, 475))
    keep(folder + "wall.jpg", BOARD, grained("0.04", 0.4, rect(*BOARD, "#8c6436"), wall), group(signs, opacity=0.45), vignette(),
         torches, raised(path(polygon([(0, -392), (440, 368), (-440, 368)]), down("#e8c88c", "#b08448")), depth=6),
         *(sunk(path(triangle(x, y, 184), "#5c3c1c"), depth=5)
           for x, y in rows if abs(x) + abs(y - (-346 + 2 * height + height * 2 / 3)) > 1),
         emoji("👁️", 0, 130, 96))
    keep(folder + "stone.png", centred(190, 210),
         raised(grained("0.06", 0.35, path(triangle(0, 0, 170), "#d0d0d0")), depth=6, shadow=4), face=[60, 82, 70, 62])
    for name, fill in (("button", slant("#f8dc88", "#a87828")), ("pressed", slant("#a87828", "#f8e8a8"))):
        keep(folder + name + ".png", centred(120, 120),
             raised(circle(0, 0, 50, fill), depth=5 if name == "button" else 2, shadow=4),
             path("M0 -34L28 0H12V32H-12V0H-28Z", "#5c3410"))


RACERS = "🐖🐢🐎🐌🐇🐈"  # as they came in
PHOTOS = (4, 5, 6), (2, 3, 6), (1, 3, 4), (1, 2, 5)  # by place. Only one order fits them all, and none can be missed


def podium():
    folder = "Tavrenne/Podium/"
    seed("podium")
    gold = slant("#f8dc88", "#a87828")

    def place(number):
        x, y = polar(235, 60 * number - 30)
        return raised(circle(x, y, 84, down("#f0ece4", "#a8a098")), depth=6) + sunk(circle(x, y, 70, "#c8c0b4"), depth=3)

    def photo(x, y, turn, places):
        """Its racers run to the left, through the finish."""
        checks = "".join(rect(-133 + column * 9, -56 + row * 9, 9, 9, "#20242c" if (row + column) % 2 else "#ffffff")
                         for column in (0, 1) for row in range(12))
        return at(x, y, shadow(-148, -72, 296, 144, 4), rect(-148, -72, 296, 144, "#fbf6ec", 4),
                  rect(-136, -58, 272, 112, down("#d4f0fc", "#f4fcfc")), rect(-136, -14, 272, 20, "#3c7834"),
                  rect(-136, 2, 272, 52, down("#a0502c", "#843c1c")), line("M-136 28H136", "#ffffffb0", 3), checks,
                  things(*((RACERS[place - 1], -68 + i * 83, -2, 82) for i, place in enumerate(places))), turn=turn)
    rays_ = "".join(path(polygon([(0, 0), polar(900, turn), polar(900, turn + 7.5)]), "#ffffff10") for turn in range(0, 360, 15))
    keep(folder + "hall.jpg", BOARD, rect(*BOARD, radial((0, "#7c3040"), (1, "#38141c"), reach=0.8)),
         at(-180, 0, rays_, raised(circle(0, 0, 340, "#d0c4b4"), depth=7),
            grained("0.03", 0.2, circle(0, 0, 326, radial((0.3, "#98485a"), (1, "#6c2838")))), line(loop(296), "#e8c070", 4),
            *(place(number) for number in range(1, 7)), raised(circle(0, 0, 74, "#58463c"), depth=5)),
         vignette(),
         *(photo(x, y, turn, places)
           for x, y, turn, places in zip((372, 378, 370, 377), (-262, -88, 87, 262), (-1.5, 1, -1, 1.5), PHOTOS)))
    prong = path("M-20 0L-14 -108H-34L0 -152L34 -108H14L20 0Z", gold)
    keep(folder + "pointer.png", centred(360, 360),
         raised(at(0, 0, prong, turn=30), at(0, 0, prong, turn=-30), circle(0, 0, 60, gold), depth=5, turns=True),
         circle(0, 0, 40, "#7c2c3c"), path("M-26 -8L-10 -24V-14H10V-24L26 -8L10 8V-2H-10V8ZM-26 12H26V18H-26Z", "#ffe8a0"))


def stone_table():
    folder = "Tavrenne/StoneTable/"
    seed("table")
    flags = "".join(rect(x, y, 118, 118, choice(["#34405c", "#303a54", "#3a4664", "#2c364e"]), 4)
                    for y in range(-370, 370, 122) for x in range(-550, 540, 122))
    keep(folder + "table.jpg", BOARD, grained("0.04", 0.4, rect(*BOARD, "#1c2438"), flags),
         things(("🕯️", -470, -270, 110), ("🕯️", 470, -270, 110), ("🕯️", -470, 270, 110), ("🕯️", 470, 270, 110)),
         *(glow(x, y, 150, "#ffc060", 0.5) for x in (-470, 470) for y in (-320, 220)), vignette(),
         circle(6, 14, 362, "#00000080"), raised(grained("0.04", 0.45, circle(0, 0, 360, "#8c94a0")), depth=8),
         line(loop(336), "#5c6470", 5), line(loop(204), "#6c7480", 4), sunk(circle(0, 0, 330, "#00000030"), depth=4))
    keep(folder + "node.png", centred(180, 180), sunk(circle(0, 0, 84, "#4c5462"), depth=6))
    bronze = slant("#e8b878", "#8c5828")
    slits = "".join(at(0, 0, path("M-7 0L-17 -74Q0 -80 17 -74L7 0Z", "#fff4b8", stroke="#5c3414", stroke_width=5), turn=turn)
                    for turn in (90, 45))  # as its two beams
    keep(folder + "lamp.png", centred(180, 180), raised(circle(0, 0, 76, bronze), depth=6, turns=True),
         circle(0, 0, 40, "#5c3414"), slits, circle(0, 0, 21, "#fff8d8"))
    keep(folder + "sun.png", centred(180, 180), raised(path(star(8, 82, 62), slant("#ffe890", "#c08820")), depth=6, turns=True),
         circle(0, 0, 46, "#8c5c14"), glow(0, 0, 64, "#fff0a0"), circle(0, 0, 30, "#fffbe8"))
    for name, fill in (("mirror", slant("#e0f0ff", "#7898b8")), ("mirror-pressed", slant("#fff8d0", "#c8b060"))):
        keep(folder + name + ".png", centred(180, 180),
             raised(circle(0, 0, 78, slant("#a8b0bc", "#586070")), depth=5, turns=True), circle(0, 0, 54, fill),
             path("M-38 10A40 40 0 0 1 10 -38", "none", stroke="#ffffffc0", stroke_width=8, stroke_linecap="round"))
    keep(folder + "lens.png", centred(40, 84), raised(path("M-8 -36Q14 0 -8 36Q-16 0 -8 -36Z", "#90e8ff"), depth=2, shadow=0))
    keep(folder + "spread.png", centred(189, 90), path("M-94 -7L94 -42V42L-94 7Z", across("#fff0a0a0", "#fff0a010")))
    keep(folder + "ray.png", centred(189, 40), blurred(5, rect(-90, -11, 180, 22, "#ffd040c0")),
         rect(-92, -5, 184, 10, across("#fffbe0", "#ffe870"), 5))
    keep(folder + "sector.png", (-10, -510, 420, 520),
         path("M0 0V-505A505 505 0 0 1 357 -357Z", "#ffe08040", stroke="#ffe080", stroke_width=4), pivot=[0.0238, 0.0192])


def blossom(kind):
    """Each looks the same after a quarter turn."""
    if kind == 1:
        petals = (around(8, oval(0, -32, 17, 22, "#f04058")) + around(4, oval(0, -18, 17, 18, "#ff7888")) +
                  circle(0, 0, 13, "#a81830"))
    elif kind == 2:
        petals = around(12, oval(0, -34, 8, 20, "#ffffff")) + circle(0, 0, 17, "#f8c030")
    else:
        petals = around(4, path("M0 0Q-34 -22 -20 -52L0 -40L20 -52Q34 -22 0 0Z", "#6c8cff")) + circle(0, 0, 12, "#182878")
    return petals


def hub(folder, name, symbol, lit):
    keep(f"{folder}{name}{'-lit' if lit else ''}.png", centred(130, 130), glow(0, 0, 64, "#fff0a0") if lit else "",
         raised(circle(0, 0, 46, slant("#fff4c0", "#e0a838") if lit else slant("#b8a888", "#6c5c40")), depth=4, turns=True),
         circle(0, 0, 35, "#78a850" if lit and name != "hub0" else "#4c4030"), at(0, 0, symbol, scale=0.52, turn=0))


def arrow_round(color):
    return path("M-30 -12A32 32 0 1 1 -17 26L-10 16A20 20 0 1 0 -19 -7L-8 2L-42 10L-40 -24Z", color, transform="scale(-1 1)")


def loose_parts(folder, name, draw, shine):
    """Three kinds, each plain and solved, and the hubs of the dials that want them."""
    for kind in (1, 2, 3):
        keep(f"{folder}{name}{kind}.png", centred(120, 120), raised(draw(kind), depth=3, shadow=3, turns=True))
        keep(f"{folder}{name}{kind}-lit.png", centred(120, 120), glow(0, 0, 60, shine), line(loop(55), shine, 4),
             raised(draw(kind), depth=3, shadow=0))
    for lit in (False, True):
        hub(folder, "hub0", arrow_round("#f0d890"), lit)
        for kind in (1, 2, 3):
            hub(folder, f"hub{kind}", draw(kind), lit)


def sofia_roses():
    folder = "Ostrevel/SofiaRoses/"
    seed("sofia")
    brass = slant("#f8dc88", "#b07c2c", "#f0cc70", "#80541c")
    def circlet(x):
        return at(x, 0, line(loop(131), "#0c2010a0", 20), raised(path(loop(137) + loop(125), brass), depth=3, shadow=3))
    def leaf(x, y, color):
        return path("M0-9Q8 0 0 9Q-8 0 0-9Z", color, transform=f"translate({x:.0f} {y:.0f}) rotate({uniform(-70, 70):.0f})")
    church = at(0, -200, path("M-150 80V-20H150V80Z", down("#f8f0e0", "#d8c8b0")),
                path("M-158-20H-60V-34H60V-20H158V-10H-158Z", "#fff8ea"),
                *(path(f"M{x - w} {y}Q{x - w} {y - w * 1.5} {x} {y - w * 1.9}Q{x + w} {y - w * 1.5} {x + w} {y}Z",
                       down("#ffe890", "#d09830"))
                  for x, y, w in ((-105, -20, 34), (105, -20, 34), (0, -30, 58), (-60, 0, 24), (60, 0, 24))),
                *(line(f"M{x} {y}v-24M{x - 8} {y - 16}h16", "#d09830", 4) for x, y in ((0, -138), (-105, -82), (105, -82))),
                *(arch(x, 52, 20, 42, "#6c5c78") for x in range(-126, 130, 36)))
    trees = "".join(circle(x + dx, y + dy, r, color)
                    for x, y in ((-400, -205), (-270, -190), (270, -190), (410, -210), (-520, -190), (520, -180))
                    for dx, dy, r, color in ((-26, 16, 36, "#4c8c50"), (28, 14, 38, "#448448"), (0, -16, 42, "#5c9c58")))
    hedge = raised(path("M-560 190V-150" + "".join(f"q35 {uniform(-22, -12):.0f} 70 0" for _ in range(16)) + "V190Z",
                        down("#2c6038", "#143c24")),
                   depth=5, shadow=12, shine="#a8e09060")
    leaves = "".join(leaf(uniform(-545, 545), y,
                          choice(["#2c6838", "#1c5430", "#30703c", "#246038"] if y < 0
                                 else ["#24582c", "#184828", "#1c5030", "#286034"]))
                     for y in (uniform(-152, 184) for _ in range(1500)))
    bed = "".join(at(uniform(-530, 530), y, line("M0 0Q-4 22 2 46M0 30Q-16 20-20 8M1 34Q16 26 20 12", "#2c7434", 5),
                     at(0, 0, blossom(choice((1, 2, 3))), scale=0.34 + (y - 230) / 800))
                  for y in range(232, 366, 3))
    keep(folder + "garden.jpg", BOARD, rect(*BOARD, down("#78b8f0", "#d8ecf8", "#fff4d8")),
         things(("☁️", -400, -310, 100), ("☁️", 390, -316, 120)), church, trees,
         rect(-540, 180, 1080, 190, down("#6c4c30", "#4c3420")), shadow(-560, 160, 1120, 40), hedge, leaves,
         *(circlet(x) for x in range(-372, 380, 186)), bed)
    loose_parts(folder, "flower", blossom, "#ffe060")


def body(kind):
    if kind == 1:
        return path(star(8, 54, 30), "#ffc830") + circle(0, 0, 25, "#ff9020")
    if kind == 2:  # a planet above its pole, within its ring
        return path(loop(56) + loop(37), radial((0.66, "#ffe0b0"), (0.76, "#c88c60"), (0.8, "#ffe8c8"), (1, "#d8a070"))) + \
            circle(0, 0, 28, radial("#a8f0e0", "#2c9c98", "#145c68")) + line(loop(18), "#d0fff060", 4)
    return path(star(4, 58, 17), "#f4f4ff") + path(star(4, 30, 12), "#b0b8ff", transform="rotate(45)")


def sofia_planets():
    """The face of an astronomical clock, with four dials of enamel."""
    folder = "Nimbrel/SofiaPlanets/"
    seed("planets")
    brass, dark = slant("#f8dc88", "#b07c2c", "#f0cc70", "#80541c"), "#5c3c10"
    places = (-172, -172), (172, -172), (0, 172), (0, 0)
    rims = "".join(raised(circle(x, y, 190, brass), depth=5, shadow=7) for x, y in places)
    marks = "".join(at(x, y, around(48, rect(-1.5, -187, 3, 9, dark)), around(8, circle(0, -182, 4, dark))) for x, y in places)
    enamel = "".join(circle(x, y, 174, radial((0, "#3c50b8"), (1, "#141c5c"), reach=0.6)) for x, y in places)
    orbits = "".join(at(x, y, line(loop(122), "#f0d890", 4), line(loop(152), "#f0d89060", 2), line(loop(78), "#f0d89060", 2))
                     for x, y in places)
    def constellation(x, y, *points):
        spots = [(x + dx, y + dy) for dx, dy in points]
        return (line("M" + "L".join(f"{a} {b}" for a, b in spots), "#e0c070", 2.5, opacity=0.8) +
                "".join(glow(a, b, 20, "#fff0c0", 0.8) + path(star(4, 12, 3.5), "#fff8dc", transform=f"translate({a} {b})")
                        for a, b in spots))
    rose = raised(path(star(12, 74, 50), brass), depth=3) + circle(0, 0, 42, "#1c2464")
    keep(folder + "sky.jpg", BOARD, grained("0.05", 0.3, rect(*BOARD, slant("#242c6c", "#10143c"))),
         stars(240, -540, -370, 1080, 740), line("M-520 -350H520V350H-520Z", "#d8b050", 5),
         line("M-508 -338H508V338H-508Z", "#d8b05080", 2),
         constellation(-480, -290, (0, 0), (56, 30), (40, 96), (84, 150), (20, 190)),
         constellation(410, -300, (0, 0), (60, 40), (80, 110), (20, 130), (60, 200)),
         constellation(-300, 110, (0, 60), (50, 20), (84, 80), (60, 150), (0, 190)),
         constellation(232, 80, (0, 90), (40, 30), (90, 70), (70, 150), (20, 200)), at(-420, 220, rose, emoji("🌙", 0, 0, 62)),
         at(420, 220, rose, emoji("🪐", 0, 0, 70)), rims, marks, enamel, orbits)
    loose_parts(folder, "body", body, "#ffffff")


def along(curve, count, steps=4000):
    """So many points at equal distances along a closed curve, from its beginning."""
    points = [curve(step / steps) for step in range(steps + 1)]
    lengths = [0]
    for a, b in zip(points, points[1:]):
        lengths.append(lengths[-1] + math.dist(a, b))
    return [points[next(i for i, length in enumerate(lengths) if length >= lengths[-1] * k / count)] for k in range(count)]


def necklace(t):
    """The left one, clockwise from the place of the exchange."""
    return -275 + 200 * math.cos(2 * math.pi * t), 285 * math.sin(2 * math.pi * t)


def teardrop(t):
    """The left one, from its tip."""
    a = 2 * math.pi * t
    return -75 - 200 * (1 - math.cos(a)), 355 * math.sin(a) * math.sin(a / 2)


def jewel_box(address, curve, velvet, metal, *more, socket="#241018"):
    loops = ""
    for side in (1, -1):
        outline = polygon([(side * x, y) for x, y in (curve(i / 200) for i in range(200))])
        loops += line(outline, "#00000060", 26) + line(outline, metal, 13) + line(outline, "#ffffff70", 3)
        loops += "".join(raised(circle(side * x, y, 50, metal), depth=3) + sunk(circle(side * x, y, 43, socket), depth=4)
                         for x, y in along(curve, 11))
    keep(address, BOARD, planks("#5c3c28", "#40281a"), shadow(-538, -366, 1076, 732, 26),
         raised(grained("0.004 0.09", 0.35, rect(-540, -368, 1080, 736, "#7c3c24", 26)), depth=6),
         sunk(grained("0.6", 0.25, rect(-527, -354, 1054, 708, velvet, 18)), depth=8), *more, line("M-75 0H75", metal, 10), loops)


def croatia_jewel_box():
    jewel_box("Ostrevel/CroatiaJewelBox/box.jpg", necklace, "#3c2858", "#e0b450", things(("🌹", 0, -270, 110)))


def croatia_teardrops():
    folder = "Nimbrel/CroatiaTeardrops/"
    jewel_box(folder + "box.jpg", teardrop, "#203c6c", "#c8d0e0", line("M0 -330V-205", "#c8d0e0", 4),
              things(("🥚", -62, -268, 96), ("🥚", 62, -268, 96)), line("M24 -306L100 -230M100 -306L24 -230", "#e83840", 11),
              socket="#060a14")
    keep(folder + "left.png", centred(600, 200),
         things(*((each, x, y, 84) for each, (x, y) in zip("🐧🐢🦆🦚🦖🦜🐊🦉🦅🦢🐓", grid(6, 2, 98, 98)))))


def ulverstone():
    folder = "Korvanth/UlverstoneDoorLock/"
    iron = slant("#8c949c", "#4c545c")
    straps = "".join(raised(path(f"M-540 {y - 22}H-300Q-270 {y} -300 {y + 22}H-540ZM540 {y - 22}H300Q270 {y} 300 {y + 22}H540Z",
                                 iron),
                            depth=3) +
                     "".join(raised(circle(x, y, 9, "#b0b8c0"), depth=2, shadow=1) for x in (-510, -420, -330, 330, 420, 510))
                     for y in (-270, 270))
    boards = "".join(rect(x, -370, 132, 740, across("#5c7440", "#48602f", "#3c5228"), stroke="#1c2810", stroke_width=3)
                     for x in range(-540, 540, 135))
    keep(folder + "door.jpg", BOARD, grained("0.09 0.004", 0.45, boards), straps, raised(circle(0, 0, 362, iron), depth=7),
         circle(0, 0, 340, "#2c3238"), things(("🌿", -450, 0, 130), ("🌿", 450, 0, 130)), vignette())
    keep(folder + "circle.png", centred(310, 310), raised(circle(0, 0, 148, slant("#a8927c", "#6c5844")), depth=5, turns=True),
         at(0, 0, around(4, sunk(circle(0, -95, 44, "#2c2018"), depth=4)), turn=45))
    keep(folder + "circle-lit.png", centred(330, 330), path(loop(160) + loop(142), "#ffe060"),
         blurred(6, path(loop(164) + loop(138), "#ffe06090")))
    keep(folder + "main.png", centred(480, 480),
         raised(path(loop(205) + loop(158), slant("#f8dc88", "#a87828")), depth=4, turns=True),
         raised(circle(0, 0, 74, slant("#f8dc88", "#a87828")), depth=5, turns=True), at(0, 0, arrow_round("#5c3410"), scale=1.3))
    keep(folder + "main-lit.png", centred(240, 240), glow(0, 0, 118, "#fff0a0"),
         circle(0, 0, 66, "none", stroke="#fffbe0", stroke_width=9))


def ballarat():
    folder = "Korvanth/BallaratMineTracks/"
    seed("ballarat")
    middles = (-194.5, 194.5)
    def ring(x):
        return at(x, 0, line(loop(275), "#1c1410a0", 60), around(48, rect(-6, -300, 12, 50, "#6c4828", 2)),
                  *(line(loop(radius), "#c0c8d0", 6) for radius in (262, 288)))
    stations = {(round(x + 275 * math.cos(math.radians(a))), round(-275 * math.sin(math.radians(a))))
                for x in middles for a in range(0, 360, 45)}
    rocks = "".join(path(polygon([polar(uniform(26, 60), turn + uniform(-15, 15)) for turn in range(0, 360, 45)]),
                         choice(["#5c4838", "#4c3c30", "#6c5440"]),
                         transform=f"translate({uniform(-540, 540):.0f} {uniform(-370, 370):.0f})")
                    for _ in range(90))
    nuggets = "".join(at(uniform(-530, 530), uniform(-360, 360), glow(0, 0, 20, "#ffe080", 0.7), path(star(6, 9, 6), "#ffd050"))
                      for _ in range(34))
    keep(folder + "mine.jpg", BOARD, grained("0.03", 0.55, rect(*BOARD, "#54402e"), rocks), nuggets,
         *(raised(rect(x, -370, 34, 740, across("#8c6438", "#5c3c1c"), 3), depth=4) for x in (-540, 506)),
         raised(rect(-540, -370, 1080, 32, down("#8c6438", "#5c3c1c"), 3), depth=4), vignette(), *(ring(x) for x in middles),
         *(raised(circle(x, y, 47, "#8c7c6c"), depth=3) for x, y in stations))
    keep(folder + "cart.png", centred(130, 130), *(raised(circle(x, 42, 13, "#8c949c"), depth=2, shadow=2) for x in (-26, 26)),
         raised(path("M-56 -34H56L42 34H-42Z", "#cccccc"), depth=4, shadow=3), face=[35, 34, 60, 56])


def linked_rings():
    """A round lock of five engraved rings in a crypt's door. Each ring has its slot on the right, where the pin comes in."""
    folder = "Dunmarra/LinkedRings/"
    seed("linked")
    fine = {"zoom": 0.6, "unitsPerPixel": 1 / 60}  # the lock is shown at 0.6
    metals = (slant("#fbe09a", "#c08a34", "#7c5018"), slant("#f0f4fa", "#98a4b4", "#566070"),
              slant("#f4b088", "#b0623c", "#6c3018"), slant("#b0e0d0", "#4c9484", "#205048"),
              slant("#fbe09a", "#c08a34", "#7c5018"))
    signs = (star(5, 13, 5.5), "M9 -12A13 13 0 1 0 9 12A10 10 0 1 1 9 -12Z", "M0 -13L12 9H-12Z", star(4, 15, 5),
             loop(11) + loop(5))
    for number, metal in enumerate(metals):
        radius, count = 475 - 50 * number, (18, 16, 14, 12, 10)[number]
        marks = "".join(at(*polar(radius, turn), path(signs[(mark + number) % 5], "#20140c"), turn=turn)
                        for mark in range(1, count) for turn in [90 + 360 * mark / count])
        slot = rect(radius - 32, -27, 64, 54, "#000000")
        body = path(loop(radius + 24) + loop(radius - 24) + f"M{radius - 40} -25H{radius + 40}V25H{radius - 40}Z", metal)
        shown = clipping(path(loop(radius + 25) + loop(radius - 25), "#000000", clip_rule="evenodd"))
        keep(f"{folder}ring{number}.png", centred(1010, 1010), group(slot, clip_path=shown),
             group(raised(body, depth=6, shadow=0, turns=True), clip_path=shown), marks,
             line(f"M{radius - 23} -27H{radius + 23}M{radius - 23} 27H{radius + 23}", "#fff2c0", 6, "butt"), **fine)
    gold = slant("#fbe09a", "#c08a34", "#7c5018")
    keep(folder + "core.png", centred(500, 500), circle(0, 0, 248, "#0c080c"), raised(circle(0, 0, 243, gold), depth=7, shadow=0),
         sunk(circle(0, 0, 212, radial("#8c3050", "#3c1024")), depth=9),
         around(12, path("M0 -88L17 -182L0 -204L-17 -182Z", "#e8b858", opacity=0.8)),
         around(12, at(0, 0, circle(0, -160, 9, "#e8b858"), turn=15)), raised(circle(0, 0, 74, gold), depth=5),
         path("M0 -38a20 20 0 0 1 10 37l9 40h-38l9 -40a20 20 0 0 1 10 -37z", "#120a08"), **fine)
    iron = slant("#a0a8b4", "#586070", "#2c3038")
    keep(folder + "well.png", centred(1120, 1120), raised(path(loop(552) + loop(506), iron), depth=9, shadow=0),
         circle(0, 0, 508, "#08060a"),
         *(circle(*polar(529, turn), 9, "#c0c8d4", stroke="#181c24", stroke_width=3) for turn in range(0, 360, 15)), **fine)
    keep(folder + "lever.png", centred(1240, 400),
         raised(path("M485.8 148.5A508 508 0 0 0 485.8 -148.5L531.7 -162.6A556 556 0 0 1 531.7 162.6Z", gold),
                rect(512, -44, 92, 88, gold, 12), depth=6, shadow=5),
         sunk(rect(510, -21, 96, 42, "#0c0a0a"), depth=4), *(circle(520.4, y, 11, "#7c2838") for y in (-110.6, 110.6)), **fine)
    red = down("#ff9a78", "#e2452f", "#8c1a12")
    keep(folder + "pin.png", centred(410, 130),
         raised(path("M-199 0L-180 -15H95V15H-180Z", red), circle(95, 0, 54, red), depth=5, shadow=5),
         line("M78 -14L95 -32L112 -14M78 14L95 32L112 14", "#fff4e0", 9), **fine)
    stones = "".join(rect(x + 2, y + 2, choice([176, 176]), 88, choice(["#4c5468", "#444c60", "#545c70", "#3c4456"]), 8)
                     for row, y in enumerate(range(-372, 370, 93)) for x in range(-630 + row % 2 * 90, 540, 181))
    roots = "".join(line(f"M{x} -370q{a} 70 {b} 140t{-a} {c}", "#2c4034", w)
                    for x, a, b, c, w in ((-520, 24, -4, 150, 11), (-470, -18, 6, 60, 8), (330, 20, 10, 70, 9),
                                          (520, -26, -8, 210, 11)))
    torch = at(478, -205, glow(0, -40, 190, "#ffb050", 0.7), raised(path("M-15 0H15L8 92H-8Z", "#7c4c28"), depth=3),
               emoji("🔥", 0, -42, 96))
    keep(folder + "door.jpg", BOARD, rect(*BOARD, "#1c2030"), raised(grained("0.04", 0.4, stones), depth=4, shadow=0), roots,
         vignette(), shadow(-400, -300, 600, 620, 300), torch, raised(rect(312, 320, 210, 24, "#687088", 5), depth=4),
         emoji("💀", 455, 270, 110), emoji("🕯️", 360, 285, 84), glow(360, 250, 90, "#ffc060", 0.7), emoji("🕸️", -470, 300, 110))


def make():
    carnival()
    mountain()
    closet()
    clock()
    stone_bridge()
    briefcase()
    statue()
    stone_locker()
    triangle_stones()
    podium()
    stone_table()
    sofia_roses()
    sofia_planets()
    croatia_jewel_box()
    croatia_teardrops()
    ulverstone()
    ballarat()
    linked_rings()
