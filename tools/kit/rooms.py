"""The small rooms through which a player reaches some halls. They are drawn round 0, 0 with y down, 100 to a unit of their view."""
import random as chance

from chime import VIEW, centred, floor, ivy, masonry
from scenery import *


def room(address, *parts):
    save(f"../games/{address}", VIEW, *parts, rect(*VIEW, radial((0.55, "#04061000"), (1, "#040610d0"), reach=0.68)), zoom=0.75, unitsPerPixel=0.01334)


def shrine():
    """Korvanth: four stones that turn, a frieze of animals above them, and a passage behind a slab."""
    chance.seed(7)
    dots = "".join(at(x, -20, *[circle(*polar(132, turn), 7, "#1c2820", stroke="#a8b890", stroke_width=2) for turn in range(-60, 61, 30)])
                   for x in (-560, -300, 300, 560))
    sockets = "".join(circle(x, -20, 116, "#18221c") for x in (-560, -300, 300, 560))
    frieze = raised(grained(0.03, 0.35, rect(-690, -340, 1380, 120, down("#8c9c7c", "#66765c"), 8)), depth=4) + "".join(
        sunk(rect(x - 48, -328, 96, 96, "#3c4c3c", 14)) for x in (-410, -150, 300, 410))
    room("KH/1/art/shrine.jpg", masonry(-1280, -720, 1280, 250, ["#4c6050", "#54685a", "#445848", "#5c6c58"], 150, 78),
         floor(250, ["#5c6854", "#52604c", "#667260"], "#18221a", 6), glow(0, 20, 620, "#f8d880", 0.35),
         *[arch(0, 262, 330 - 30 * i, 450 - 24 * i, color, stroke="#1c281e", stroke_width=4) for i, color in enumerate(["#8c9c7c", "#66765c"])],
         arch(0, 262, 250, 392, down("#fff0b0", "#e0b058", "#5c6c38")), *[rect(-125 + 14 * i, 240 - 26 * i, 250 - 28 * i, 26, down("#b8a868", "#7c7840")) for i in range(4)],
         frieze, sunk(sockets), dots, ivy(-830, 260, 900, 90), ivy(830, 260, 900, 90), ivy(-1080, 280, 960, 150), ivy(1080, 280, 960, 150),
         *[frond(x, 620, uniform(300, 420), turn, choice(["#183c28", "#205038", "#14301f"])) for x in (-900, 900) for turn in (-50, -20, 15, 45)])
    save("../games/KH/1/art/slab.png", centred(270, 420), raised(grained(0.03, 0.4, arch(0, 196, 250, 392, down("#8c9880", "#5c6854"))), depth=5, shadow=3),
         at(0, 10, around(12, line("M0-56V-84", "#3c4838", 9)), circle(0, 0, 42, "none", stroke="#3c4838", stroke_width=9)))
    save("../games/KH/1/art/stone.png", centred(250, 250), raised(grained(0.04, 0.35, circle(0, 0, 104, radial("#c8c4ac", "#8c8a74", x=0.4, y=0.3, reach=0.8))), depth=6, turns=True),
         circle(0, 0, 62, "none", stroke="#5c5a48", stroke_width=5), path("M-17-64L0-100 17-64Z", down("#fff0a0", "#e0a030"), stroke="#5c3c10", stroke_width=3))


INTRO = {
    "en": ("For a hundred years", "the forest has kept", "one door shut.", "Last night somebody", "knocked on it.", "From the inside."),
    "de": ("Seit hundert Jahren", "hält der Wald", "eine Tür verschlossen.", "Letzte Nacht hat", "jemand angeklopft.", "Von innen."),
    "ru": ("Сто лет лес держал", "одну дверь запертой.", "Прошлой ночью", "в неё постучали.", "Изнутри."),
}
GO_ON = {"en": "Continue", "de": "Weiter", "ru": "Дальше"}


def intro():
    """Korvanth's opening view. Its words are pictures, whose sizes go into the margins in intro.json."""
    chance.seed(3)

    def written(name, lines, size, **more):
        font = ImageFont.truetype("/usr/share/fonts/truetype/noto/NotoSerif-Bold.ttf", size)
        width, height = round(max(map(font.getlength, lines))) + 20, round(len(lines) * size * 1.4)
        save(f"../games/KH/0/art/{name}.png", (0, 0, width, height), *[
            element("text", text, x=10, y=round(size * (1.05 + 1.4 * i)), font_family="Noto Serif", font_weight="bold", font_size=size, **more)
            for i, text in enumerate(lines)])
    for code, lines in INTRO.items():
        written(f"intro_{code}", lines, 62, fill="#f4ecd0")
        written(f"continue_{code}", [GO_ON[code]], 56, fill="#2a1804")
    trunks = "".join(grained("0.1 0.006", 0.5, path(f"M{x} 800L{x + 24}-760H{x + 24 + width}L{x + width + 46} 800Z", across(dark, light, dark)))
                     for x, width, dark, light in [(-1240, 130, "#0c1812", "#20382a"), (-960, 80, "#0e1c16", "#24402e"), (-90, 96, "#0e1c16", "#24402e"),
                                                   (760, 110, "#0a1610", "#183024"), (1100, 140, "#0c1812", "#183024")])
    planks = "".join(line(f"M{x} 300V-260", "#160c06", 4) for x in range(-100, 101, 50))
    door = at(-540, 40, glow(0, 60, 620, "#ffc860", 0.5), *[arch(0, 320, 420 - 50 * i, 720 - 40 * i, color, stroke="#141e18", stroke_width=5)
                                                          for i, color in enumerate(["#64745c", "#4c5c48", "#7c8c70"])],
              arch(0, 316, 262, 594, "#ffe8a0"), grained("0.1 0.006", 0.5, arch(0, 306, 250, 574, across("#3c2416", "#6c4428", "#3c2416"))),
              group(planks, clip_path=clipping(arch(0, 306, 250, 574, "#000"))),
              *[rect(-122, y, 244, 26, "#20262a") + "".join(circle(x, y + 13, 5, "#8890a0") for x in range(-105, 120, 42)) for y in (-90, 190)],
              glow(78, 60, 70, "#ffe8a0"), circle(78, 56, 9, "#fff4c8"), path("M73 60L68 84H88L83 60Z", "#fff4c8"),
              oval(0, 330, 300, 34, radial("#ffd880c0", "#ffd88000")))
    room("KH/0/art/intro.jpg", rect(*VIEW, down("#0c1c20", "#1c4438", "#24503c", "#10201a")), stars(60, -1280, -720, 2560, 400), moon(620, -420, 60, "#d8f4e0"), mist(-60, "#80b8a030", 12), trunks,
         path("M-1280 340Q-600 300 0 350T1280 330V720H-1280Z", down("#1c3424", "#0a140e")), door, ivy(-760, 370, 620, 60), ivy(-320, 370, 560, 50), mist(420, "#88c0a824"),
         *[frond(x, 740, uniform(260, 420), turn, choice(["#123020", "#1c4630", "#0e2418"])) for x in (-1100, -820, -200, 300, 800, 1150) for turn in (-46, -16, 18, 48)])


def make():
    intro()
    shrine()
