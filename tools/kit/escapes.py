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
    cells = line("".join(f"M{x}-330V330" for x in range(-385, 386, 110)) +
                 "".join(f"M-495 {y}H495" for y in range(-220, 221, 110)), "#c8d0e040", 4, "butt")
    def wall(*box):
        return raised(rect(*box, "#a8705c", 4), depth=5, shadow=8)
    def shed(x, y, width, height):
        windows = "".join(rect(place, y + height - 27, 26, 18, "#ffe090", 2, stroke="#3c2018", stroke_width=3)
                          for place in range(x + 20, x + width - 40, 52))
        ridges = line("".join(f"M{place} {y + 6}V{y + height - 42}" for place in range(x + 14, x + width - 5, 16)), "#00000030",
                      4, "butt")
        return (shadow(x, y, width, height) + rect(x, y + 20, width, height - 20, "#94543c", 4) + windows +
                raised(rect(x - 3, y, width + 6, height - 35, slant("#7c98a8", "#486474"), 5), depth=4) + ridges)
    def round_of_light(x, y, turn):
        heads = around(4, path(f"M{-11 * turn}-64L{11 * turn}-55L{-11 * turn}-46Z", "#fff0b0"))
        return at(x, y, rect(-55, -55, 110, 110, "none", 30, stroke="#fff0b0a0", stroke_width=5, stroke_dasharray="14 10"), heads,
                  raised(circle(0, 0, 16, steel), depth=3), circle(0, 0, 8, "#fff4b0"))
    rolls = "".join(raised(rect(x, 14, 15, 76, steel, 6), depth=3, shadow=2) for x in range(-202, -10, 30))
    stands = "".join(raised(rect(x, -4, 56, 108, brass, 6), depth=5, shadow=6) +
                     sunk(rect(x + 12, 28, 32, 48, "#3c1810", 4), depth=3) + rect(x + 12, 37, 32, 30, "#ff9838", 2)
                     for x in (-271, -5))
    mill = (shadow(-272, 6, 324, 100) + raised(rect(-272, 4, 324, 98, "#3c4650", 8), depth=5) + rolls +
            blurred(9, line("M-226 52H10", "#ff7020", 40, "butt")))
    mill += line("M-226 52H10", down("#ffb040", "#f05818"), 26, "butt") + rect(-226, 45, 236, 6, "#fff0b0") + stands
    trees = "".join(blurred(6, oval(x * 110 - 432, 316 - y * 110, 46, 16, "#000000a0"))
                    for x, y in ((3, 4), (4, 4), (4, 5), (6, 4), (6, 5)))
    road = (grained("0.6", 0.3, rect(385, 0, 155, 110, "#3c4048")) +
            line("M392 55H540", "#f4d048", 6, "butt", stroke_dasharray="24 16"))
    keep(folder + "yard.jpg", BOARD, rect(*BOARD, "#2c4434"), grained("0.08", 0.3, rect(-495, -330, 990, 660, "#4c505c"), stones),
         cells, road, wall(-532, -362, 1064, 36), wall(-532, 326, 1064, 36), wall(-532, -362, 36, 724), wall(496, -362, 36, 358),
         wall(496, 114, 36, 248), *(raised(rect(490, y, 48, 48, "#c8b898", 6), depth=4, shadow=6) for y in (-40, 102)),
         round_of_light(55, 220, -1), round_of_light(165, 0, 1), shed(-492, 113, 104, 214), shed(-492, 223, 434, 104), mill,
         trees, vignette())


def trap_passage():
    """A passage under a temple. The floor is what its board names free, and a little more at the ends. A cell is 80 pixels."""
    chance = random.Random(9)
    floor = {1: (1, 2, 3, 4, 5, 7, 9), 2: (7,), 3: (*range(11), 12), 4: range(2, 13), 5: range(1, 10), 6: (3, 7, 8, 9),
             7: range(1, 7)}
    cells = [(80 * column - 480, 80 * row - 320) for row, columns in floor.items() for column in columns]
    blocks = "".join(rect(x + 2, y + 2, 96, 46, chance.choice(("#5c5468", "#645c70", "#544c60", "#686074")), 6)
                     for row, y in enumerate(range(-370, 370, 50)) for x in range(-590 + row % 2 * 50, 540, 100))
    flags = "".join(rect(x - 38, y - 38, 76, 76, chance.choice(("#d0b084", "#c4a478", "#d8bc90")), 5) for x, y in cells)
    pits = "".join(sunk(rect(x - 38, -200, 76, 80, "#08060c"), depth=6) for x in (-160, 240))
    tracks = (line("M-320 228H0M-320 252H0M-400-252H-160M-400-228H-160", "#7c5c3c", 6, stroke_dasharray="12 16") +
              rect(80, 0, 160, 160, "none", 30, stroke="#5c743050", stroke_width=32))
    scorched = (blurred(4, rect(-22, -124, 44, 246, "#3c1408e0", 14)) +
                line("M-7-100L6-70L-6-40L7-8L-5 24L7 56L-4 92", "#ff6820", 5) + rect(-34, 122, 68, 36, "#181418", 5) +
                line("M-21 126V154M-7 126V154M7 126V154M21 126V154", "#9c9088", 5))
    mask = (raised(path(star(14, 44, 35), "#a8602c"), depth=3, shadow=5) +
            raised(circle(0, 0, 31, slant("#f0bc58", "#b87828")), depth=3, shadow=0))
    mask += (path("M-21-13L-6-6L-19-2ZM21-13L6-6L19-2Z", "#ff5020") + sunk(oval(0, 13, 13, 12, "#200804"), depth=2) +
             oval(0, 16, 8, 7, "#ff8c28"))
    flame = (raised(circle(-320, -80, 32, "#7c4c20", stroke="#f8d068", stroke_width=4), depth=2, shadow=2) +
             path("M-320-104Q-296-80-311-70H-329Q-344-80-320-104ZM-327-66H-313L-316-52H-324Z", "#ffdc70"))
    cage = (line("M-438 42H-282M-438 118H-282", "#282c34", 9) +
            line("".join(f"M{x} 42V62M{x} 98V118" for x in range(-430, -280, 20)), "#383e48", 5))
    way = (line("M308-16L324 0L308 16M332-16L348 0L332 16", "#8c5c2c", 7) +
           rect(440, -118, 100, 156, across("#fff0b000", "#fff8d8")))
    keep("Tavrenne/TrapPassage/passage.jpg", BOARD, grained("0.05", 0.25, rect(*BOARD, "#241e2c"), blocks),
         sunk("".join(rect(x - 41, y - 41, 82, 82, "#7c6040") for x, y in cells), depth=9), grained("0.06", 0.2, flags), pits,
         tracks, scorched, at(0, -160, mask), flame, cage, way, vignette())


def make():
    jamshedpur_yard()
    trap_passage()
