"""The boards of pairs, and of what has to be remembered. Places and sizes are those of their board files."""
import math
import random

from draw import *
from scraps import *


def philadelphia_garbage():
    """A mosaic of a snake round the sun, in small stones."""
    chance = random.Random(4)

    def color(x, y):
        if abs(x) > 500 or abs(y) > 330:
            return ("#9c4a30", "#e0b060")[int((x + 2000) // 60 + (y + 2000) // 60) % 2]
        if abs(x) > 478 or abs(y) > 308:
            return "#38606c"
        x /= 1.45
        reach, turn = math.hypot(x, y), math.atan2(y, x)
        if reach < 62 + 26 * abs(math.sin(turn * 6)):
            return "#e8a830" if reach < 50 else "#d87828"
        middle = 212 + 20 * math.sin(turn * 7)
        ahead, aside = (turn - 0.5) * 212, reach - 230
        if math.hypot(ahead / 62, aside / 42) < 1:
            return "#f8f0d0" if math.hypot(ahead + 12, abs(aside) - 18) < 10 else "#2c7040"
        if math.hypot(ahead + 84, aside) < 22 and abs(aside) < 4 + max(0, -ahead - 76) / 2:
            return "#d03828"
        tail = (0.1 - turn) % (2 * math.pi) # how far it is from the tail's end
        if abs(reach - middle) < min(34, 90 * tail) and tail < 5.9:
            return ("#48a058", "#48a058", "#e0c860")[int(tail * 9) % 3] if abs(reach - middle) < min(22, 60 * tail) else "#20503c"
        return "#d8ccb0" if reach < 212 else "#b8b8a0"

    def stone(x, y):
        r, g, b = (int(color(x, y)[i:i + 2], 16) for i in (1, 3, 5))
        light = chance.uniform(0.82, 1.1)
        return rect(x - 5.6, y - 5.6, 11.2, 11.2, f"rgb({min(255, r * light):.0f} {min(255, g * light):.0f} {min(255, b * light):.0f})", 1)

    stones = "".join(stone(x, y) for x, y in grid(83, 57, 13, 13))
    keep("Korvanth/PhiladelphiaGarbage/mosaic.jpg", BOARD, rect(*BOARD, "#5c5444"), stones,
         vignette())


def denver_traits():
    folder = "Korvanth/DenverTraits/"

    def ring(paint, inside, *parts):
        return raised(path(loop(70) + loop(56), paint), depth=3, shadow=3) + sunk(circle(0, 0, 57, inside), depth=4) + "".join(parts)
    rays = around(16, rect(-3, -70, 6, 13, "#fff4c0"))
    keep(folder + "plain.png", centred(160, 160), ring(slant("#c89048", "#805020"), "#e8dcc0"))
    keep(folder + "chosen.png", centred(160, 160), circle(0, 0, 78, "#ff503080"), ring(slant("#ff7850", "#c82010"), "#ffd0b0", rays))
    keep(folder + "matched.png", centred(160, 160), ring(slant("#70d868", "#208838"), "#c8f0b8"),
         raised(circle(48, -48, 24, "#28a040"), depth=2, shadow=2), line("M36 -48L45 -38L61 -59", "#fff", 7))

    def lantern(glass, strength):
        return (glow(0, 10, 108, "#60b8ff", strength) if strength else "") + line("M-34 -74q34 -40 68 0", "#b08040", 6) + raised(
            path("M-62 -72H62L78 -52H-78Z", slant("#e0b060", "#805020")), path("M-78 66H78L64 86H-64Z", slant("#e0b060", "#805020")),
            depth=3, shadow=3) + sunk(rect(-70, -52, 140, 118, glass, 8), depth=5) + "".join(
                rect(x - 4, -52, 8, 118, "#a07038") for x in (-70, 70))
    keep(folder + "dark.png", centred(220, 220), lantern(down("#283848", "#18242c"), 0))
    keep(folder + "lit.png", centred(220, 220), lantern(radial("#f0fcff", "#58b0f0", "#2070c0", reach=0.7), 1))
    shells = "".join(emoji(*each) for each in (("🐚", -496, 320, 56, 20), ("🐚", 500, 322, 48, -30, True)))
    keep(folder + "cabin.jpg", BOARD, planks("#80583a", "#604028"),
         raised(grained("0.004 0.09", 0.3, rect(-530, -92, 1060, 452, "#4c3220", 16)), depth=5, shadow=8),
         sunk(rect(-512, -76, 1024, 420, down("#3c5c60", "#284448"), 10), depth=7),
         rect(-540, -366, 1080, 20, "#3c2818"), *(line(f"M{x} -350V-322", "#b08040", 5) for x in (-390, -130, 130, 390)), shells,
         vignette())


def palace(domes, towers, wall, roof, lit):
    """So many domes, and a tower at the left, at the right or at both sides."""
    width = 100
    step = width / max(domes, 1)
    parts = [rect(-width / 2, 8, width, 46, wall)]
    for number in range(domes):
        x, r = (number - (domes - 1) / 2) * step, min(step / 2 - 2, 24)
        parts.append(path(f"M{x - r} 9C{x - r - 4} {-r * 0.9} {x - 4} {-r * 0.9} {x} {-r * 1.6}C{x + 4} {-r * 0.9} {x + r + 4} {-r * 0.9} {x + r} 9Z", roof))
    if not domes:
        parts += [rect(-38 + i * 10, 8 - (i + 1) * 11, 76 - i * 20, 11, roof) for i in range(4)]
    for side in towers:
        parts += [rect(side * 62 - 6, -38, 12, 92, wall), path(f"M{side * 62 - 10} -38q10 -22 10 -30q0 8 10 30Z", roof)]
    doors = [(-34, 24), (0, 24), (34, 24)]
    parts += [path(f"M{x - 6} 54V{y + 10}q6 -12 12 0V54Z", lit) for x, y in doors]
    return "".join(parts)


def vadodara_paintings():
    folder = "Beltrava/VadodaraPaintings/"
    chance = random.Random(2)

    def frame(picture):
        return raised(path(box(186, 204, 6) + box(152, 170, 3), slant("#f8dc90", "#a87020")), depth=3, shadow=4) + picture + rect(
            -76, -85, 152, 170, "none", 3, stroke="#00000080", stroke_width=3)

    def scene(domes, towers, night):
        sky = ("#182050", "#503878") if night else ("#78c8f0", "#f8e8b8")
        light = chance.choice((-48, 48))
        stars = "".join(circle(chance.randint(-70, 70), chance.randint(-80, -20), 1.8, "#fff") for _ in range(14))
        above = stars + circle(light, -58, 13, "#f8f0d0") + circle(light + 7, -62, 12, "#20285c") if night else circle(
            light, -58, 15, "#fff4a0") + oval(-light * 0.6, -62, 22, 7, "#ffffffc0")
        look = ("#605890", "#8878c0", "#ffe070") if night else ("#f0e0c8", "#d87848", "#804028")
        ground = ("#141838", "#203060") if night else ("#78a850", "#60a8c8")
        return element("svg", rect(-76, -85, 152, 170, down(*sky)) + above + at(0, 4, palace(domes, towers, *look)) + rect(
            -76, 56, 152, 30, ground[0]) + oval(0, 76, 60, 8, ground[1]), x=-76, y=-85, width=152, height=170, viewBox="-76 -85 152 170")

    places = [(1, (-1,)), (1, (1,)), (2, (-1,)), (2, (1,)), (3, (-1,)), (3, (1,)), (0, (-1, 1))]
    for number, place in enumerate(places):
        for night in (0, 1):
            keep(f"{folder}picture{2 * number + night}.png", centred(196, 216), frame(scene(*place, night)))
    keep(folder + "picture14.png", centred(196, 216), frame(rect(-76, -85, 152, 170, radial("#d06848", "#581820", reach=0.8)) + emoji("🐘", 0, 8, 118)))
    pattern = "".join(at(x + (y // 74) % 2 * 45, y, path(star(8, 24, 12), "#ffffff10"), circle(0, 0, 5, "#ffffff18"))
                      for x in range(-585, 586, 90) for y in range(-370, 371, 74))
    pale = "".join(rect(x - 84, y - 93, 168, 186, "#ffffff18", 3) for x, y in grid(5, 3, 210, 226))
    keep(folder + "gallery.jpg", BOARD, grained("0.03", 0.2, rect(*BOARD, down("#286058", "#184038")), pattern, pale),
         raised(rect(-540, -370, 1080, 14, "#c89848"), rect(-540, 352, 1080, 18, "#7c4828"), depth=2), vignette())


def durgapur_tiles():
    folder = "Beltrava/DurgapurTiles/"
    keep(folder + "back.png", centred(200, 200), raised(rect(-96, -96, 192, 192, slant("#3878b8", "#1c4888"), 14), depth=5, shadow=4),
         rect(-82, -82, 164, 164, "none", 8, stroke="#f0d890", stroke_width=4), path(star(8, 72, 40), "#f0e8d0"),
         path(star(8, 54, 32), "#e07838"), path(star(8, 30, 18), "#f8d860"), circle(0, 0, 10, "#1c4888"),
         *(circle(x * 70, y * 70, 7, "#f8d860") for x in (-1, 1) for y in (-1, 1)))
    keep(folder + "face.png", centred(200, 200), raised(rect(-96, -96, 192, 192, slant("#fff8e8", "#e0d0a8"), 14), depth=5, shadow=4),
         rect(-84, -84, 168, 168, "none", 8, stroke="#c88840", stroke_width=4), face=[30, 30, 140, 140])

    def garland(y):
        flowers = []
        for i in range(73):
            x = -540 + i * 15
            flowers.append(at(x, y + 26 * abs(math.sin(math.pi * (x + 540) / 180)), path(star(9, 15, 11), ("#f89820", "#f8c030")[i % 2]),
                              circle(0, 0, 5, "#d06010")))
        return raised("".join(flowers), depth=2, shadow=3)
    arches = "".join(path(f"M{x - 80} 370V332q0 -26 80 -46q80 20 80 46V370Z", "#00000030") for x in range(-450, 451, 180))
    keep(folder + "wall.jpg", BOARD, grained("0.02", 0.3, rect(*BOARD, down("#c8785c", "#985038"))), arches,
         sunk(rect(-522, -268, 1044, 536, "#5c2c24", 8), depth=8), garland(-350), vignette())


def make():
    for board in (philadelphia_garbage, denver_traits, vadodara_paintings, durgapur_tiles):
        board()
