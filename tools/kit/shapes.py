"""The shapes of recipes. Grey is what takes the colour, #ccc being the colour itself. 256 pixels are 1.6 units."""
from draw import *

BODY = slant("#d8d8d8", "#c6c6c6", "#a4a4a4")
FACE = slant("#b8b8b8", "#cfcfcf")
BALL = radial("#ececec", "#cacaca", "#a8a8a8", "#707070", x=0.38, y=0.3, reach=0.75)
HOLLOW = down("#484848", "#686868")
BRASS = slant("#f6dc96", "#c99a3e", "#7e5718")
RUBY = slant("#f0584a", "#981c1c")
STEEL = across("#46566c", "#c4d6ec", "#8496b0", "#3a485c")


def shape(name, *parts, size=(256, 256), origin=None, face=None, border=None):
    """Drawn round its pivot, which lies at origin. The face is (x, y, width, height) by its middle."""
    width, height = size
    x, y = origin or (width // 2, height // 2)
    settings = {"unitsPerPixel": 0.00625}
    if origin:
        settings["pivot"] = [round(x / width, 4), round(1 - y / height, 4)]
    if face:
        settings["face"] = [x + face[0] - face[2] // 2, y + face[1] - face[3] // 2, face[2], face[3]]
    if border:
        settings["borders"] = [border[0], border[1]] * 2
    save(f"shapes/{name}.png", (-x, -y, width, height), *parts, **settings)


def rounded(d, fill=BODY, radius=8):
    return path(d, fill, stroke=fill, stroke_width=2 * radius, stroke_linejoin="round")


def gloss(x, y, across, down_, turn=-25):
    return blurred(2, at(x, y, oval(0, 0, across, down_, down("#ffffffe0", "#ffffff10")), turn=turn))


def pieces():
    shape("tile", raised(path(box(226, 226, 34), BODY)), sunk(path(box(186, 186, 20), FACE), depth=2), border=(60, 60))
    shape("block", raised(path(box(252, 252, 14), BODY), shadow=0), border=(32, 32), face=(0, 0, 170, 170))
    shape("square", rect(-128, -128, 256, 256, "#ccc"), face=(0, 0, 190, 190))
    shape("disc", raised(circle(0, 0, 112, BODY)), sunk(circle(0, 0, 91, FACE), depth=2), face=(0, 0, 126, 126))
    shape("ball", raised(circle(0, 0, 110, BALL), depth=2), gloss(-36, -62, 42, 22), face=(0, 4, 120, 120))
    shape("hex", raised(rounded(star(6, 106))), sunk(rounded(star(6, 88), FACE, 4), depth=2), face=(0, 0, 116, 116))
    shape("triangle", raised(rounded("M0-96L102 88H-102Z", radius=10)), face=(0, 32, 84, 84))
    facets = [path(polygon([(0, 0), polar(112 - 58 * (i % 2), 36 * i), polar(54 + 58 * (i % 2), 36 * i + 36)]), "#00000024")
              for i in range(0, 10, 2)]
    shape("star", at(0, 8, raised(rounded(star(5, 110, 54), radius=5), *facets, depth=4)), face=(0, 8, 80, 80))
    greys = ["#eee", "#ccc", "#999", "#777", "#666", "#909090", "#c0c0c0", "#e4e4e4"]
    facets = [path(polygon(polar(r, 45 * i + turn) for r, turn in [(116, -22.5), (116, 22.5), (74, 22.5), (74, -22.5)]), grey,
                   stroke="#ffffff50")
              for i, grey in enumerate(greys)]
    shape("gem", raised(circle(0, 0, 80, slant("#aaa", "#dcdcdc")), *facets, depth=1), at(-52, -58, path(star(4, 30, 5), "#fff")),
          face=(0, 0, 100, 100))
    shape("peg",
          raised(path("M-62 104Q-66 76-40 68Q-18 30-20-22H20Q18 30 40 68Q66 76 62 104Z", across("#aaa", "#ddd", "#bbb", "#777")),
                 depth=3),
          raised(at(0, -20, path(box(84, 20, 10), BODY)), depth=3, shadow=2),
          raised(circle(0, -68, 44, BALL), depth=2, shadow=2), gloss(-14, -92, 16, 9), face=(0, 74, 50, 44))
    card, size = raised(path(box(226, 322, 22), BODY), depth=3), (256, 352)
    corners = [at(x, y, path(star(4, 11, 4), "#777")) for x in (-80, 80) for y in (-128, 128)]
    shape("card", card, line(box(196, 292, 12), "#858585", 3), *corners, size=size, face=(0, 0, 164, 200), border=(56, 56))
    lattice = [at(x * 24, y * 29, path(star(4, 14, 6), "#969696")) for x in range(-3, 4) for y in range(-4, 5) if (x + y) % 2]
    shape("cardback", card, line(box(196, 292, 12), BRASS, 5), *lattice,
          raised(circle(0, 0, 52, BODY, stroke=BRASS, stroke_width=6), depth=2), path(star(4, 38, 12, 24, 12), BRASS), size=size,
          face=(0, 0, 70, 70))
    bands = [raised(rect(-58, y, 116, 10, BRASS, 3), depth=2, shadow=1) for y in (-152, -132, 122, 142)]
    shape("book", raised(path(box(118, 354, 14), across("#888", "#d4d4d4", "#c4c4c4", "#787878")), depth=3), *bands,
          line(box(84, 170, 10), BRASS, 3), size=(144, 384), face=(0, 0, 68, 100))
    flask = "M-24-118H24V-56Q92-28 92 48Q92 132 40 132H-40Q-92 132-92 48Q-92-28-24-56Z"
    shape("bottle", raised(rect(-19, -148, 38, 44, across("#c99a5e", "#7c5126"), 7), depth=3, shadow=2),
          raised(path(flask, "#a8d0ec70"), depth=3, shadow=0),
          path("M-71 0Q-36-10 0 0T71 0Q84 22 84 50Q84 124 38 124H-38Q-84 124-84 50Q-84 22-71 0Z", BALL),
          line(flask, "#cfe8ffc0", 4), raised(rect(-32, -124, 64, 16, "#b4d6f0", 8), depth=3, shadow=2),
          line("M-40-28Q-72-4-74 44", "#ffffffb0", 8), size=(224, 320), face=(0, 62, 92, 88))


def places():
    shape("frame", raised(path(box(236, 236, 34) + box(200, 200, 20), BODY), depth=4, shadow=3), border=(56, 56))
    shape("slot", sunk(path(box(240, 240, 36), HOLLOW), depth=9), border=(60, 60))
    shape("socket", sunk(circle(0, 0, 120, HOLLOW), depth=9), face=(0, 0, 126, 126))
    shape("ring", raised(path(loop(116) + loop(96), BODY), depth=4, shadow=3))
    shape("plate", raised(path(box(484, 132, 28), BODY), depth=5), size=(512, 160), face=(0, 0, 380, 84), border=(70, 48))
    shape("bar", raised(path(box(240, 36, 18), BODY), depth=4, shadow=3, turns=True), size=(256, 56), border=(32, 0))
    sheet = "M-340-236L-110-240 120-235 338-240 343-60 337 110 341 238 90 234-150 240-341 235-337 40-343-110Z"
    shape("paper",
          raised(grained(0.012, 0.1, path(sheet, radial("#dcdcdc", (0.7, "#cecece"), "#a0a0a0", reach=0.72))), depth=1, shadow=7),
          size=(720, 520), face=(0, 0, 540, 330), border=(80, 80))


def machines():
    large = {"size": (768, 768)}
    shape("wheel", raised(circle(0, 0, 368, BODY), depth=8, shadow=8, turns=True), sunk(circle(0, 0, 340, FACE), depth=3),
          face=(0, 0, 240, 240), **large)
    shape("band", raised(path(loop(368) + loop(240), BODY), depth=7, shadow=8, turns=True),
          line(loop(348) + loop(260), "#00000038", 3), face=(0, -304, 76, 76), **large)
    shape("dial", raised(rounded(star(60, 364, 364, 354, 354), radius=3), depth=5, shadow=8, turns=True),
          sunk(circle(0, 0, 330, FACE), depth=4), around(60, line("M0-316V-302", "#555", 3)),
          around(12, line("M0-316V-284", "#383838", 8)), raised(path("M0-362L24-322 0-276-24-322Z", RUBY), depth=3, shadow=3),
          raised(circle(0, 0, 110, BODY), turns=True), face=(0, 0, 130, 130), **large)
    shape("knob", raised(rounded(star(12, 110, 110, 99, 99), radius=3), depth=4, turns=True),
          raised(circle(0, 0, 82, FACE), depth=3, shadow=3, turns=True),
          raised(path("M0-112L17-74H-17Z", RUBY), depth=2, shadow=2), face=(0, 4, 104, 104))
    teeth = polygon(polar(r, 30 * i + turn) for i in range(12) for r, turn in [(94, -9), (116, -5), (116, 5), (94, 9)])
    holes = "".join(f"M{x - 13:.1f} {y:.1f}a13 13 0 1 0 26 0a13 13 0 1 0-26 0Z" for x, y in (polar(63, 60 * i) for i in range(6)))
    shape("gear", raised(path(teeth + holes, BODY), depth=3, turns=True), line(loop(84), "#00000030", 3),
          raised(circle(0, 0, 38, FACE), depth=3, shadow=3, turns=True), sunk(circle(0, 0, 11, HOLLOW), depth=2),
          face=(0, 0, 64, 64))
    shape("needle",
          raised(path("M0-316L17-50 9 0 16 56H-16L-9 0-17-50Z", across((0.49, "#dadada"), (0.51, "#999"))), depth=1, shadow=4,
                 turns=True),
          raised(circle(0, 0, 26, BALL), depth=3, shadow=3, turns=True), size=(88, 408), origin=(44, 332))
    shape("lever", raised(rect(-11, -200, 22, 200, STEEL), depth=1, shadow=4, turns=True),
          raised(circle(0, 0, 28, BRASS), depth=4, turns=True), raised(circle(0, -214, 46, BALL), depth=2, turns=True),
          gloss(-14, -238, 18, 10), size=(128, 328), origin=(64, 280), face=(0, -212, 52, 52))
    shape("mount", raised(path("M-92 30A92 92 0 1 1 92 30Z", BODY)), sunk(line("M-54-30A62 62 0 0 1 54-30", "#444", 14), depth=3),
          raised(at(0, 42, path(box(228, 36, 10), BODY)), depth=4), size=(256, 192), origin=(128, 116))
    shape("track", raised(path(box(616, 60, 30), BODY), depth=4, shadow=4), sunk(path(box(572, 20, 10), "#383838"), depth=4),
          size=(640, 88), border=(60, 0))
    shape("slider", raised(path(box(92, 148, 22), BODY)),
          *[sunk(rect(x - 3, -44, 6, 88, "#777", 3), depth=2) for x in (-20, 0, 20)], size=(120, 176))
    shape("lamp", raised(circle(0, 0, 112, BRASS), depth=5), sunk(circle(0, 0, 92, "#2c1c08")),
          circle(0, 0, 86, radial("#f4f4f4", "#ccc", "#b0b0b0", "#666")), line(loop(66) + loop(44), "#ffffff28", 3),
          gloss(-28, -50, 36, 17), face=(0, 4, 100, 100))


def pipes():
    """They reach their edges, so they join on a grid of 1.6."""
    def tube(d):
        return "".join(line(d, f"#{grey:02x}{grey:02x}{grey:02x}", width, "butt")
                       for width, grey in [(80, 40)] + [(76 - 3 * i, round(100 + 118 * math.sin(i / 24 * math.pi / 2)))
                                                        for i in range(25)])

    collar = rect(-49, -128, 98, 22, across("#606060", "#ccc", "#e8e8e8", "#ccc", "#606060"), 4, stroke="#282828", stroke_width=2)
    joint = raised(circle(0, 0, 58, BALL), depth=3, shadow=4, turns=True)
    for name, d, ends, middle in [("pipe", "M0-128V128", (0, 180), ""), ("bend", "M0-128V-84A84 84 0 0 0 84 0H128", (0, 90), ""),
                                  ("tee", "M-128 0H128M0 0V-128", (0, 90, 270), joint),
                                  ("crossing", "M-128 0H128M0-128V128", (0, 90, 180, 270), joint),
                                  ("cap", "M0 0V-128", (0,), joint)]:
        shape(name, blurred(5, line(d, "#00000070", 88, "butt")), tube(d), *[at(0, 0, collar, turn=turn) for turn in ends],
              middle, face=(0, 0, 70, 70))


def signs():
    shape("arrow", raised(rounded("M0-104L88-4H36V100H-36V-4H-88Z"), turns=True), face=(0, -10, 68, 68))
    shape("turn", raised(line("M52 58A76 76 0 1 1 40-62", BODY, 38), rounded("M100-12L12-24 78-100Z", "#c8c8c8", 5), depth=5))
    shape("tick", raised(line("M-80 6L-26 64 82-68", BODY, 48)))
    shape("cross", raised(line("M-70-70L70 70M70-70L-70 70", BODY, 48)))
    shape("glow", glow(0, 0, 128, "#cccccc"), glow(0, 0, 128, "#cccccc"), glow(0, 0, 50, "#ffffff", 0.7))
    shape("spark", glow(0, 0, 56, "#cccccc"), path(star(4, 62, 8, 26, 8), radial("#fff", "#ddd", "#ccc")), size=(128, 128))


def make():
    for family in pieces, places, machines, pipes, signs:
        family()
