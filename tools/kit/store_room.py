"""The store room before Dunmarra's first hall. It is drawn round 0, 0 with y down, 100 to a unit of its view."""
import random as chance

from chime import VIEW, centred, floor, masonry
from scenery import *

FOLDER = "../games/DQ/0/art"


def board(x, y, width, height):
    return raised(grained("0.004 0.1", 0.4, rect(x, y, width, height, down("#94643a", "#5c3820"), 4)), depth=3)


def make():
    chance.seed(4)
    hatch = (rect(113, -215, 220, 250, "#2c1a10", 8) + rect(131, -197, 184, 222, down("#ffe8a8", "#e09c48")) +
             board(93, 25, 260, 24))
    table = board(-730, 110, 26, 230) + board(-396, 110, 26, 230) + board(-760, 86, 420, 32)
    shelf = line("M-720-150l50-46M-380-150l-50-46", "#2c1a10", 12) + board(-760, -210, 420, 26)
    save(f"{FOLDER}/store.jpg", VIEW, masonry(-1280, -720, 1280, 250, ["#3c4858", "#44505e", "#364252"]),
         floor(250, ["#5c4434", "#523a2c", "#644a38"], "#20140e"), glow(223, -90, 520, "#ffc866", 0.45),
         glow(-550, -40, 460, "#80c8e0", 0.25), hatch, table, shelf,
         rect(*VIEW, radial((0.55, "#04061000"), (1, "#040610d0"), reach=0.68)), zoom=0.75, unitsPerPixel=0.01334)
    planks = [rect(-64, y, 128, 28, color, 2) for y, color in ((-44, "#b8844c"), (-14, "#a87440"), (16, "#b07c48"))]
    save(f"{FOLDER}/crate.png", centred(150, 110),
         raised(rect(-66, -46, 132, 92, "#3c2410", 4), grained("0.01 0.2", 0.35, *planks), depth=2, shadow=3),
         raised(line("M-54 36L54-36", "#cc9c60", 16, "butt"), rect(-60, -40, 120, 80, "none", stroke="#d8a868", stroke_width=14),
                depth=2, shadow=2),
         *[circle(x, y, 3, "#3c2c20") for x in (-59, 59) for y in (-39, 39)])
