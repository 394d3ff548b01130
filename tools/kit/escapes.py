"""The boards on which somebody walks past guards and traps. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *


def jamshedpur_yard():
    """The yard of a steelworks at dusk. A cell is 110 pixels."""
    folder, chance = "Beltrava/JamshedpurSecurity/", random.Random(5)
    steel, brass = slant("#b0bcc8", "#5c6874"), slant("#e0a838", "#a87020")
    stones = "".join(rect(x + 1, y + 1, 25, 20, chance.choice(("#6c7080", "#747888", "#646878", "#70747c")), 5)
                     for row, y in enumerate(range(-330, 330, 22)) for x in range(-495 - row % 2 * 13, 495, 27))
    cells = line("".join(f"M{x}-330V330" for x in range(-385, 386, 110)) + "".join(f"M-495 {y}H495" for y in range(-220, 221, 110)), "#c8d0e040", 4, "butt")
    def wall(*box):
        return raised(rect(*box, "#a8705c", 4), depth=5, shadow=8)
    def shed(x, y, width, height):
        windows = "".join(rect(place, y + height - 27, 26, 18, "#ffe090", 2, stroke="#3c2018", stroke_width=3) for place in range(x + 20, x + width - 40, 52))
        ridges = line("".join(f"M{place} {y + 6}V{y + height - 42}" for place in range(x + 14, x + width - 5, 16)), "#00000030", 4, "butt")
        return shadow(x, y, width, height) + rect(x, y + 20, width, height - 20, "#94543c", 4) + windows + raised(rect(x - 3, y, width + 6, height - 35, slant("#7c98a8", "#486474"), 5), depth=4) + ridges
    def round_of_light(x, y, turn):
        heads = around(4, path(f"M{-11 * turn}-64L{11 * turn}-55L{-11 * turn}-46Z", "#fff0b0"))
        return at(x, y, rect(-55, -55, 110, 110, "none", 30, stroke="#fff0b0a0", stroke_width=5, stroke_dasharray="14 10"), heads, raised(circle(0, 0, 16, steel), depth=3), circle(0, 0, 8, "#fff4b0"))
    rolls = "".join(raised(rect(x, 14, 15, 76, steel, 6), depth=3, shadow=2) for x in range(-202, -10, 30))
    stands = "".join(raised(rect(x, -4, 56, 108, brass, 6), depth=5, shadow=6) + sunk(rect(x + 12, 28, 32, 48, "#3c1810", 4), depth=3) + rect(x + 12, 37, 32, 30, "#ff9838", 2) for x in (-271, -5))
    mill = shadow(-272, 6, 324, 100) + raised(rect(-272, 4, 324, 98, "#3c4650", 8), depth=5) + rolls + blurred(9, line("M-226 52H10", "#ff7020", 40, "butt"))
    mill += line("M-226 52H10", down("#ffb040", "#f05818"), 26, "butt") + rect(-226, 45, 236, 6, "#fff0b0") + stands
    trees = "".join(blurred(6, oval(x * 110 - 432, 316 - y * 110, 46, 16, "#000000a0")) for x, y in ((3, 4), (4, 4), (4, 5), (6, 4), (6, 5)))
    road = grained("0.6", 0.3, rect(385, 0, 155, 110, "#3c4048")) + line("M392 55H540", "#f4d048", 6, "butt", stroke_dasharray="24 16")
    keep(folder + "yard.jpg", BOARD, rect(*BOARD, "#2c4434"), grained("0.08", 0.3, rect(-495, -330, 990, 660, "#4c505c"), stones), cells, road,
         wall(-532, -362, 1064, 36), wall(-532, 326, 1064, 36), wall(-532, -362, 36, 724), wall(496, -362, 36, 358), wall(496, 114, 36, 248),
         *(raised(rect(490, y, 48, 48, "#c8b898", 6), depth=4, shadow=6) for y in (-40, 102)), round_of_light(55, 220, -1), round_of_light(165, 0, 1),
         shed(-492, 113, 104, 214), shed(-492, 223, 434, 104), mill, trees, vignette())


def make():
    jamshedpur_yard()
