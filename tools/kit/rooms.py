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


def make():
    shrine()
