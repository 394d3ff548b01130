"""The small rooms through which a player reaches some halls. They are drawn round 0, 0 with y down, 100 to a unit of their
view."""
import random as chance

from chime import VIEW, centred, clock_tower, flame, floor, ivy, masonry
from scenery import *
from sounds import RATE, note, sound


def room(address, *parts):
    save(f"../games/{address}", VIEW, *parts, rect(*VIEW, radial((0.55, "#04061000"), (1, "#040610d0"), reach=0.68)), zoom=0.75,
         unitsPerPixel=0.01334)


def shrine():
    """Korvanth: four stones that turn, a frieze of animals above them, and a passage behind a slab."""
    chance.seed(7)
    dots = "".join(at(x, -20,
                      *[circle(*polar(132, turn), 7, "#1c2820", stroke="#a8b890", stroke_width=2) for turn in range(-60, 61, 30)])
                   for x in (-560, -300, 300, 560))
    sockets = "".join(circle(x, -20, 116, "#18221c") for x in (-560, -300, 300, 560))
    frieze = raised(grained(0.03, 0.35, rect(-690, -340, 1380, 120, down("#8c9c7c", "#66765c"), 8)), depth=4) + "".join(
        sunk(rect(x - 48, -328, 96, 96, "#3c4c3c", 14)) for x in (-410, -150, 300, 410))
    room("KH/1/art/shrine.jpg", masonry(-1280, -720, 1280, 250, ["#4c6050", "#54685a", "#445848", "#5c6c58"], 150, 78),
         floor(250, ["#5c6854", "#52604c", "#667260"], "#18221a", 6), glow(0, 20, 620, "#f8d880", 0.35),
         *[arch(0, 262, 330 - 30 * i, 450 - 24 * i, color, stroke="#1c281e", stroke_width=4)
           for i, color in enumerate(["#8c9c7c", "#66765c"])],
         arch(0, 262, 250, 392, down("#fff0b0", "#e0b058", "#5c6c38")),
         *[rect(-125 + 14 * i, 240 - 26 * i, 250 - 28 * i, 26, down("#b8a868", "#7c7840")) for i in range(4)], frieze,
         sunk(sockets), dots, ivy(-830, 260, 900, 90), ivy(830, 260, 900, 90), ivy(-1080, 280, 960, 150),
         ivy(1080, 280, 960, 150),
         *[frond(x, 620, uniform(300, 420), turn, choice(["#183c28", "#205038", "#14301f"]))
           for x in (-900, 900) for turn in (-50, -20, 15, 45)])
    save("../games/KH/1/art/slab.png", centred(270, 420),
         raised(grained(0.03, 0.4, arch(0, 196, 250, 392, down("#8c9880", "#5c6854"))), depth=5, shadow=3),
         at(0, 10, around(12, line("M0-56V-84", "#3c4838", 9)), circle(0, 0, 42, "none", stroke="#3c4838", stroke_width=9)))
    save("../games/KH/1/art/stone.png", centred(250, 250),
         raised(grained(0.04, 0.35, circle(0, 0, 104, radial("#c8c4ac", "#8c8a74", x=0.4, y=0.3, reach=0.8))), depth=6,
                turns=True),
         circle(0, 0, 62, "none", stroke="#5c5a48", stroke_width=5),
         path("M-17-64L0-100 17-64Z", down("#fff0a0", "#e0a030"), stroke="#5c3c10", stroke_width=3))


# Of the gateway: outer and inner radius, and the angle that games/DQ/5 asks for.
DISKS = [(300, 205, 130), (205, 110, 250), (110, 0, 75)]


def crypt():
    """Dunmarra: a cupboard that has lost a door, pages, a gateway with a picture in disks, a hearth, and a circle on the
    floor."""
    def picture(name, size, *parts, **more):
        save(f"../games/DQ/5/art/{name}", centred(*size), *parts, **more)
    stone = ["#404a5c", "#485466", "#3a4456", "#505a6c"]
    oak = across("#3c2818", "#6c4830", "#3c2818")

    def mural():
        chance.seed(21)
        return (rect(-360, -360, 720, 720, down("#0c1434", "#284468", "#78a8a0", "#405c60")) + stars(90, -360, -360, 720, 500) +
                moon(170, -190, 66, "#f4ecc0") + ridge(-360, 360, 130, 60, "#2c4854") +
                at(-70, 40, clock_tower(0, 0), scale=1.15) + bare_tree(250, 330, 118, -8, 30, "#0c1420") +
                mist(230, "#a8d8d060", 5, 360) + path("M-360 250Q-80 190 360 262V360H-360Z", "#18262c") +
                "".join(at(x, y, path("M-12 34V-4Q-12-20 0-20Q12-20 12-4V34Z", "#5c7080"), turn=turn)
                        for x, y, turn in ((-250, 240, -6), (-180, 262, 4), (90, 250, -3), (160, 280, 7))))

    def disk(outer, inner, turn):
        shape = loop(outer - 3) + (loop(inner + 1) if inner else "")
        return group(at(0, 0, mural(), turn=turn), clip_path=clipping(path(shape, "#000", clip_rule="evenodd")))

    def leaf():
        return grained("0.1 0.006", 0.45, rect(-98, -248, 196, 496, oak, 4)) + "".join(
            sunk(rect(-74, y, 148, 200, "#5c3c26", 6)) for y in (-222, 20)) + circle(-76, 10, 10, slant("#f8dc88", "#7c5420"))

    def candle(height):
        return rect(-16, -height, 32, height, across("#fff8e4", "#e0c898"), 5) + line(f"M0 {-height}v-12", "#30241c", 4)

    def hearth():
        return (grained(0.05, 0.4, rect(-400, -300, 800, 600, down("#14100e", "#2c2018"))) +
                "".join(rect(-400 + 100 * column - row % 2 * 50, -300 + 50 * row, 96, 46,
                             choice(["#30241e", "#382a22", "#2a201a"]), 4)
                        for row in range(9) for column in range(9)) +
                oval(0, 230, 380, 70, radial("#4c4440", "#241c18")))

    chance.seed(18)
    cupboard = (oval(-690, 276, 190, 16, "#00000070") + raised(rect(-860, -190, 330, 460, "#4c3020", 6), depth=4) +
                rect(-690, -166, 140, 410, "#0c0a0c") + "".join(rect(-690, y, 140, 10, "#4c3020") for y in (-40, 90)) +
                at(-770, 40, leaf(), scale=0.8, flip=True) + rect(-876, -212, 362, 28, oak, 5))
    table = (oval(-290, 300, 220, 16, "#00000070") + "".join(rect(x, 126, 22, 170, oak, 4) for x in (-440, -160)) +
             raised(rect(-470, 104, 370, 26, oak, 5), depth=3))
    fireplace = (raised(rect(450, -70, 400, 340, "#5c6478", 6), rect(420, -104, 460, 40, "#727a90", 6), depth=5) +
                 rect(510, 10, 280, 260, "#120e0e") + rect(510, 10, 280, 260, radial("#3c2c2400", "#000000a0")))
    ring = at(-220, 420,
              group(circle(0, 0, 200, "none", stroke="#d8e0e8", stroke_width=7),
                    circle(0, 0, 168, "none", stroke="#d8e0e8", stroke_width=4),
                    path(star(5, 168, 64), "none", stroke="#d8e0e8", stroke_width=5), transform="scale(1 0.36)"))
    room("DQ/5/art/crypt.jpg", masonry(-1280, -720, 1280, 250, stone, 130, 66),
         floor(250, ["#3c4454", "#343c4c", "#444c5c"], "#141824", 7), glow(140, -40, 600, "#70d8c8", 0.3),
         glow(650, 130, 420, "#ffb060", 0.25),
         *[arch(140, 268, 440 - 44 * i, 600 - 34 * i, color, stroke="#181c28", stroke_width=4)
           for i, color in enumerate(["#6c788c", "#4c566a"])],
         arch(140, 264, 330, 520, down("#d8fcf0", "#58b8a8", "#28505c")),
         cupboard, table, fireplace, blurred(1, ring), mist(260, "#90b8c018", 8))
    picture("gate.png", (350, 540),
            raised(grained(0.03, 0.35, arch(0, 260, 330, 520, down("#66728a", "#3c465a"))), depth=5, shadow=3),
            at(0, 20, circle(0, 0, 124, "#20283a"),
               *[at(0, 0, disk(*place), circle(0, 0, place[0], "none", stroke="#20283a", stroke_width=9), scale=0.39)
                 for place in DISKS]))
    picture("mural.jpg", (700, 700), mural(), circle(0, 0, 304, "#141a28"))
    for i, place in enumerate(DISKS):
        picture(f"disk{i}.png", (2 * place[0] + 10, 2 * place[0] + 10), raised(disk(*place), depth=4, shadow=0))
    picture("cupboard.jpg", (960, 640), masonry(-480, -320, 480, 320, stone, 130, 66),
            raised(rect(-340, -296, 480, 600, "#4c3020", 6), depth=5), rect(-94, -254, 204, 508, "#0c0a0c"),
            *[rect(-94, y, 204, 12, "#3c2618") for y in (-90, 80)], emoji("🕷️", 30, -200, 50), emoji("🏺", -20, -130, 74),
            emoji("📦", 40, 38, 80), emoji("🥾", -30, 216, 80), at(-208, 0, leaf(), flip=True))
    picture("leaf.png", (210, 510), raised(leaf(), depth=4, shadow=3))
    picture("circle.jpg", (860, 660),
            grained(0.02, 0.4,
                    *[rect(x, y, 104, 104, choice(["#3c4454", "#343c4c", "#444c5c"]), 4, stroke="#141824", stroke_width=4)
                      for x in range(-440, 430, 106) for y in range(-340, 330, 106)]),
            blurred(1.2, *[circle(0, 0, r, "none", stroke="#d8e0e8", stroke_width=w) for r, w in ((300, 7), (246, 4))],
                    path(star(5, 246, 94), "none", stroke="#d8e0e8", stroke_width=5)))
    picture("candle.png", (60, 130), at(0, 60, candle(96)))
    picture("flame.png", (130, 130), flame(0, 20))
    picture("match.png", (40, 200), rect(-6, -60, 12, 156, across("#f0d0a0", "#b88c5c"), 3), oval(0, -62, 9, 15, "#3c2420"))
    picture("hearth.jpg", (800, 600), hearth())


def flat():
    """Ostrevel: a flat with a sofa before a lamp, televisions and a painting, the corridor behind it, and a room with servers."""
    def picture(name, size, *parts):
        save(f"../games/OZ/7/art/{name}", centred(*size), *parts)
    chance.seed(31)
    steel = across("#8c98ac", "#c0c8d4", "#7c889c")

    def wall(top, bottom, stripe):
        return (rect(-1280, -720, 2560, 990, down(top, bottom)) +
                "".join(rect(x, -720, 44, 960, stripe) for x in range(-1280, 1280, 88)) + rect(-1280, 226, 2560, 30, "#d8dce4"))

    def doorway(x, width, height, fill):
        return (rect(x - width / 2 - 16, 256 - height - 16, width + 32, height + 16, "#c8ccd8", 4) +
                rect(x - width / 2, 256 - height, width, height, fill))

    def screens(x, y, width, height):
        return (raised(rect(x - width / 2 - 14, y - height / 2 - 14, width + 28, height + 28, "#181c28", 10), depth=3) +
                rect(x - width / 2, y - height / 2, width, height, "#05070c"))
    window = (rect(-966, -260, 250, 330, "#c8ccd8", 4) +
              group(rect(-956, -250, 230, 310, down("#101c3c", "#3c4c78")) + at(-840, 0, skyline(60, 60, 230, "#0c1428", 0.9)),
                    clip_path=clipping(rect(-956, -250, 230, 310, "#000"))) +
              line("M-841-250V60M-956-95H-726", "#c8ccd8", 8))
    room("OZ/7/art/flat.jpg", wall("#34486c", "#4c6488", "#ffffff08"), floor(256, ["#846048", "#785640", "#8c6850"], "#3c281c"),
         window, doorway(-560, 200, 440, down("#203048", "#385070")), glow(0, -230, 460, "#70a0ff", 0.3),
         screens(0, -250, 440, 130), glow(395, -60, 420, "#ffd890", 0.25), doorway(395, 190, 400, down("#141c2c", "#2c3c58")),
         path("M-420 360H320L460 560H-560Z", "#384c78"),
         path("M-396 376H300L416 544H-516Z", "none", stroke="#a0b0d8", stroke_width=5))
    picture("sofa.png", (460, 230), oval(0, 104, 220, 10, "#00000060"),
            raised(rect(-190, -100, 380, 170, "#c05048", 26), rect(-215, -50, 70, 140, "#a84038", 22),
                   rect(145, -50, 70, 140, "#a84038", 22), rect(-150, 10, 148, 56, "#d06058", 12),
                   rect(2, 10, 148, 56, "#d06058", 12), rect(-150, 60, 300, 34, "#a84038", 6), depth=4, shadow=0))
    picture("lamp.png", (150, 240), line("M0 0L-46 110M0 0L46 110M0 0V108", "#30343c", 8),
            raised(path("M-46-90L40-110 52-20-34 0Z", "#484e5c"), depth=3), path("M-46-90L-34 0-58-10-70-70Z", "#98a4b8"))
    picture("lamp_open.png", (560, 500),
            raised(circle(0, 0, 230, "#484e5c"), circle(0, 0, 190, radial("#e8ecf4", "#98a4b8", "#5c6478")), depth=6),
            around(6, circle(0, -210, 9, "#20242c")))
    picture("painting.jpg", (380, 520), rect(-190, -260, 380, 520, slant("#f8dc88", "#c8963c", "#7c5420")),
            rect(-160, -230, 320, 460, down("#18243c", "#2c4460")), stars(40, -160, -230, 320, 260),
            at(0, -30, circle(0, 0, 120, "#e8e0c8", stroke="#3c2c18", stroke_width=10),
               around(12, line("M0-104v14", "#3c2c18", 7)), line("M0-76V0L46 30", "#3c2c18", 9)),
            group(skyline(190, 20, 60, "#0c1424", 0.7), clip_path=clipping(rect(-160, -230, 320, 460, "#000"))))
    cupboard = (raised(rect(250, -140, 240, 396, "#64708c", 6), depth=4) + rect(266, -124, 208, 364, "#56627c", 4) +
                line("M370-124V240", "#3c465c", 5))
    room("OZ/7/art/corridor.jpg", wall("#3c4450", "#545c68", "#00000010"),
         floor(256, ["#6c7480", "#626a76", "#767e8a"], "#343a44", 6), glow(660, 20, 460, "#a0ffd0", 0.3),
         doorway(660, 190, 420, down("#d0ffe8", "#68b898")), cupboard, line("M-1280-430H1280M-1280-404H1280", "#7c8694", 12),
         rect(-760, 40, 330, 22, "#8c6448", 4), line("M-730 62v60M-460 62v60", "#5c4030", 10),
         *[at(x, -560, path("M-90 0H90L70 26H-70Z", "#e8f4ff"), glow(0, 30, 340, "#d8ecff", 0.35)) for x in (-620, 20, 640)])
    racks = "".join(raised(rect(x, -260, 200, 516, "#20242e", 6), depth=3) +
                    "".join(rect(x + 14, -244 + 50 * i, 172, 42, "#30384a", 3) +
                            "".join(circle(x + 30 + 16 * j, -223 + 50 * i, 4,
                                           choice(["#50f090", "#50f090", "#ffc040", "#4090ff", "#30384a"]))
                                    for j in range(7))
                            for i in range(10))
                    for x in (-640, -410, -180))
    room("OZ/7/art/servers.jpg", wall("#141c2c", "#24344c", "#ffffff06"),
         floor(256, ["#2c3444", "#262e3c", "#323a4c"], "#10141c", 6), glow(-300, 0, 700, "#3080ff", 0.3), racks,
         line("M300-720V-120M300 120V256", "#586478", 16))
    picture("switch_box.png", (280, 340), raised(rect(-125, -155, 250, 310, steel, 10), depth=5),
            rect(-100, -130, 200, 260, "none", 6, stroke="#5c687c", stroke_width=5), circle(84, 0, 12, "#30384a"),
            path("M14-70L-42 16H-4L-16 78 44-14H6Z", "#ffc830", stroke="#5c4010", stroke_width=5))
    picture("switches.png", (280, 340), raised(rect(-125, -155, 250, 310, "#30384a", 10), depth=5),
            *[rect(-92 + 66 * i, y, 50, 92, "#181c26", 6) +
              rect(-80 + 66 * i, y + (12 if (i + row) % 2 else 46), 26, 34, "#ff6050" if (i + row) % 2 else "#8c98ac", 4)
              for row, y in enumerate((-120, 16)) for i in range(3)])


INTRO = {"en": ("For a hundred years", "the forest has kept", "one door shut.", "Last night somebody", "knocked on it.",
                "From the inside."),
         "de": ("Seit hundert Jahren", "hält der Wald", "eine Tür verschlossen.", "Letzte Nacht hat", "jemand angeklopft.",
                "Von innen."),
         "ru": ("Сто лет лес держал", "одну дверь запертой.", "Прошлой ночью", "в неё постучали.", "Изнутри."),}
GO_ON = {"en": "Continue", "de": "Weiter", "ru": "Дальше"}


def intro():
    """Korvanth's opening view. Its words are pictures, whose sizes go into the margins in intro.json."""
    chance.seed(3)

    def written(name, lines, size, **more):
        font = ImageFont.truetype("/usr/share/fonts/truetype/noto/NotoSerif-Regular.ttf", size)
        width, height = round(max(map(font.getlength, lines))) + 20, round(len(lines) * size * 1.4)
        save(f"../games/KH/0/art/{name}.png", (0, 0, width, height), *[
            element("text", text, x=10, y=round(size * (1.05 + 1.4 * i)), font_family="Noto Serif", font_size=size, **more)
            for i, text in enumerate(lines)])
    for code, lines in INTRO.items():
        written(f"intro_{code}", lines, 62, fill="#f4ecd0")
        written(f"continue_{code}", [GO_ON[code]], 56, fill="#2a1804")
    trunks = "".join(grained("0.1 0.006", 0.5,
                             path(f"M{x} 800L{x + 24}-760H{x + 24 + width}L{x + width + 46} 800Z", across(dark, light, dark)))
                     for x, width, dark, light in [(-1240, 130, "#0c1812", "#20382a"), (-960, 80, "#0e1c16", "#24402e"),
                                                   (-90, 96, "#0e1c16", "#24402e"), (760, 110, "#0a1610", "#183024"),
                                                   (1100, 140, "#0c1812", "#183024")])
    planks = "".join(line(f"M{x} 300V-260", "#160c06", 4) for x in range(-100, 101, 50))
    door = at(-540, 40, glow(0, 60, 620, "#ffc860", 0.5),
              *[arch(0, 320, 420 - 50 * i, 720 - 40 * i, color, stroke="#141e18", stroke_width=5)
                for i, color in enumerate(["#64745c", "#4c5c48", "#7c8c70"])],
              arch(0, 316, 262, 594, "#ffe8a0"),
              grained("0.1 0.006", 0.5, arch(0, 306, 250, 574, across("#3c2416", "#6c4428", "#3c2416"))),
              group(planks, clip_path=clipping(arch(0, 306, 250, 574, "#000"))),
              *[rect(-122, y, 244, 26, "#20262a") + "".join(circle(x, y + 13, 5, "#8890a0") for x in range(-105, 120, 42))
                for y in (-90, 190)],
              glow(78, 60, 70, "#ffe8a0"), circle(78, 56, 9, "#fff4c8"),
              path("M73 60L68 84H88L83 60Z", "#fff4c8"), oval(0, 330, 300, 34, radial("#ffd880c0", "#ffd88000")))
    room("KH/0/art/intro.jpg", rect(*VIEW, down("#0c1c20", "#1c4438", "#24503c", "#10201a")), stars(60, -1280, -720, 2560, 400),
         moon(620, -420, 60, "#d8f4e0"), mist(-60, "#80b8a030", 12), trunks,
         path("M-1280 340Q-600 300 0 350T1280 330V720H-1280Z", down("#1c3424", "#0a140e")), door, ivy(-760, 370, 620, 60),
         ivy(-320, 370, 560, 50), mist(420, "#88c0a824"),
         *[frond(x, 740, uniform(260, 420), turn, choice(["#123020", "#1c4630", "#0e2418"]))
           for x in (-1100, -820, -200, 300, 800, 1150) for turn in (-46, -16, 18, 48)])


def study():
    """Tavrenne: a healer's room, with notes on a board, a list, a clock that draws a star, and a door with a star on it."""
    chance.seed(12)
    brass, wood = slant("#f8dc88", "#c8963c", "#7c5420"), down("#7c5030", "#4c2c18")

    def sheet(x, y, width, height, turn):
        lines = "".join(f"M{-width * 0.36} {i}h{width * uniform(0.4, 0.72)}"
                        for i in range(int(-height * 0.3), int(height * 0.4), 12))
        return at(x, y, rect(-width / 2, -height / 2, width, height, slant("#fff4d4", "#dcc490"), 3), line(lines, "#6c5030a0", 3),
                  turn=turn)

    def star_clock(radius):
        """Its studs are those of the game's own figure."""
        return (circle(0, 0, radius, brass) + circle(0, 0, radius * 0.88, radial("#284c84", "#101c40")) +
                stars(26, -radius * 0.55, -radius * 0.55, radius * 1.1, radius * 1.1) +
                around(5, circle(0, -radius * 0.66, radius * 0.06, brass)) +
                around(60, line(f"M0 {-radius * 0.93}V{-radius * 0.97}", "#5c3c14", radius * 0.012)))
    board = (raised(rect(-760, -290, 330, 240, wood, 8), depth=4) + grained(0.2, 0.4, rect(-742, -272, 294, 204, "#b8844c")) +
             "".join(sheet(*place)
                     for place in [(-680, -210, 92, 68, -8), (-520, -214, 96, 66, 6), (-600, -150, 96, 70, 3),
                                   (-680, -120, 90, 64, 9), (-506, -122, 88, 68, -7)]))
    table = oval(-330, 330, 300, 24, "#00000070") + "".join(rect(x, 130, 26, 200, wood, 4) for x in (-560, -130)) + raised(
        grained("0.005 0.1", 0.4, rect(-600, 104, 540, 30, down("#a87444", "#6c4428"), 5)), depth=3)
    bottles = "".join(at(x, 104, path("M-9-70V-44Q-26-34-26-12V0H26V-12Q26-34 9-44V-70Z", down("#ffffff50", color)),
                         rect(-11, -78, 22, 12, "#8c6440", 3))
                      for x, color in ((-540, "#c83c5c"), (-478, "#3c9c70"), (-424, "#5c70d0")))
    candle = rect(-215, 40, 26, 64, across("#fff8e4", "#e8d0a0"), 4) + oval(-202, 104, 34, 8, brass) + flame(-202, 38)
    plants = "".join(line(f"M{x} -720V{y}", "#5c4428", 4) +
                     "".join(at(x, y, path("M0 0Q14 34 0 76Q-14 34 0 0Z", choice(["#5c7c48", "#74944c", "#48683c"])), turn=turn)
                             for turn in range(-60, 61, 24))
                     for x, y in ((-60, -420), (20, -470), (330, -440), (400, -400)))
    room("KH2/5/art/study.jpg", masonry(-1280, -720, 1280, 250, ["#6c5848", "#64503f", "#745e4c", "#5c4a3c"], 140, 70),
         floor(250, ["#6c4834", "#60402c", "#74503a"], "#28160e"), glow(-202, 10, 620, "#ffc060", 0.55),
         glow(150, -150, 360, "#80a0f0", 0.3), line("M-1280 -520H1280", "#38241a", 46), plants, board,
         sheet(-270, -160, 190, 230, 2), circle(-270, -266, 8, "#c83838"), at(150, -150, raised(star_clock(132), depth=4)),
         *[arch(560, 266, 340 - 36 * i, 500 - 28 * i, color, stroke="#28201c", stroke_width=4)
           for i, color in enumerate(["#9c8c78", "#74645a"])],
         arch(560, 264, 256, 436, down("#ffe8b0", "#e0a050", "#7c5030")), table, bottles, candle)
    save("../games/KH2/5/art/door.png", centred(280, 460),
         grained("0.1 0.006", 0.45, arch(0, 218, 256, 436, across("#54341f", "#8c5c34", "#54341f"))),
         line("M-64-120V218M0-200V218M64-120V218", "#2c180c", 4), *[rect(-126, y, 252, 22, "#2c2c34") for y in (-60, 150)],
         at(0, 44, sunk(path(star(5, 74, 30), "#1c1410"))))
    save("../games/KH2/5/art/dial.png", centred(620, 620), raised(star_clock(300), depth=6))
    save("../games/KH2/5/art/cork.jpg", centred(1040, 640), grained(0.12, 0.45, rect(*centred(1040, 640), "#b8844c")),
         line(box(1036, 636, 4), "#6c4428", 10))


def theme():
    """The music of Tavrenne's sixth chapter, 24 seconds that loop."""
    harp, bass = [(1, 1, 1), (2, 0.4, 0.6), (3, 0.12, 0.4)], [(1, 1, 1), (2, 0.3, 0.7)]
    chords = [(-3, 0, 4, 9), (-7, 0, 5, 9), (-5, 2, 7, 11), (-8, -1, 4, 7), (-3, 4, 9, 12), (-7, 5, 9, 12), (-10, 2, 5, 9),
              (-8, -1, 4, 8)]
    notes = [(3 * i + 0.375 * beat, note(chord[[0, 1, 2, 3, 2, 1, 2, 1][beat]], harp, 0.42))
             for i, chord in enumerate(chords) for beat in range(8)]
    notes += [(3 * i, note(chord[0] - 12, bass, 0.5)) for i, chord in enumerate(chords)]
    length = 24 * RATE
    loop = [0] * length
    for start, samples in notes:
        for i, sample in enumerate(samples, int(start * RATE)):
            loop[i % length] += sample
    sound("../../games/KH2/5/sounds/theme", 0.3, (0, loop), fade=1)


def make():
    for part in (intro, shrine, study, theme, crypt, flat):
        part()
