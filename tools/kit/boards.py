"""For each game a backdrop, a panel and the plaque that says what to do. The middle of a backdrop is covered: its sides tell the
story."""
from random import seed

from scenery import *

VIEW = (-1280, -600, 2560, 1200)


def sky(*colors):
    return rect(*VIEW, down(*colors))


def city():
    rain = [line(f"M{uniform(-1280, 1280):.0f} {uniform(-600, 600):.0f}l-9 {uniform(30, 60):.0f}", "#b8d8ff", 1.3,
                 opacity=uniform(0.05, 0.25))
            for _ in range(600)]
    lamp = at(-770, 0, path("M-22-90H22L190 600H-190Z", down("#ffd98a50", "#ffd98a00")), glow(0, -110, 280, "#ffcf7a", 0.9),
              path("M-30-146H30L19-80H-19Z", "#fff0c0"),
              path("M0-184L40-144H-40ZM-22-82H22L6-56V420L20 460V600H-20V460L-6 420V-56Z", "#04070e"),
              line("M-30-146L-19-80M30-146L19-80M0-146V-80M-36-30H36", "#04070e", 4))
    return [sky("#070d22", "#16305a", "#3d6088", "#8a6a70"), stars(120, -1280, -600, 2560, 400), moon(770, -300, 62, "#dfeaff"),
            mist(-230, "#8fb0dc30"), skyline(500, 300, 680, "#22395c", 0.4), mist(330, "#6f90c060"),
            skyline(600, 220, 560, "#101d36", 0.9), mist(520, "#c08a6050"), rect(-1280, 490, 2560, 110, "#04070e"),
            line("M-1280 410H1280M-1280 432H1280", "#04070e", 7),
            *[rect(x, 410, 7, 90, "#04070e") for x in range(-1280, 1280, 38)], lamp, *rain]


def jungle():
    stone = across("#6d8560", "#263f33")
    steps = [rect(-290 + 40 * i, 300 - 72 * i, 580 - 80 * i, 74, stone) +
             rect(-298 + 40 * i, 300 - 72 * i, 596 - 80 * i, 11, "#8da070") for i in range(6)]
    temple = at(790, 20,
                grained(0.04, 0.45, *steps, rect(-62, -160, 124, 102, stone), path("M-78-156L-56-200H56L78-156Z", "#7c9468"),
                        path("M-36-60H36L70 374H-70Z", "#869868")),
                *[line(f"M-{36 + i * 1.4} {-56 + 18 * i}H{36 + i * 1.4}", "#22382c", 3) for i in range(24)],
                glow(0, -95, 150, "#ffc860"), rect(-20, -130, 40, 70, "#ffdf90"))
    trunks = [line(f"M{x} 600q{uniform(-60, 60):.0f}-600 {uniform(-80, 80):.0f}-1250", "#123a30", uniform(14, 46),
                   opacity=uniform(0.3, 0.8))
              for x in range(-1260, 560, 110)]
    rays = blurred(14,
                   *[path(f"M{x}-620h{uniform(20, 60):.0f}l620 1240h-170Z", down("#f4ffb850", "#f4ffb800"))
                     for x in range(-1300, 700, 230)])
    vines = [line(f"M{x}-600q{uniform(40, 120):.0f} {uniform(300, 900):.0f} {uniform(160, 300):.0f} 0", "#061a12", uniform(3, 7))
             for x in range(-1300, 1280, 170)]
    def undergrowth(y, length, turn, fill):
        return "".join(frond(x, y, length * uniform(0.6, 1.1), turn + uniform(-55, 55), fill) for x in range(-1280, 1300, 75))
    return [sky("#1d5040", "#5e9868", "#2f6a50", "#0c2a20"), glow(-700, -350, 700, "#eaf8a8", 0.6),
            ridge(-1280, 1280, 60, 130, "#2c6650"), blurred(3, *trunks), temple, mist(340, "#a8d8a850"), rays,
            undergrowth(600, 340, 0, "#14492e"), undergrowth(680, 320, 0, "#061d13"), *vines,
            undergrowth(-670, 290, 180, "#082418"),
            *[glow(uniform(-1280, 1280), uniform(-100, 520), uniform(8, 18), "#f0ff90") for _ in range(70)]]


def palace():
    far, near = "#6a2c58", "#2c1030"
    ripples = [oval(uniform(-1280, 1280), uniform(430, 600), uniform(20, 90), 2, "#ffb060", opacity=uniform(0.1, 0.55))
               for _ in range(260)]
    return [sky("#1c0f3c", "#5a2468", "#c8506a", "#ffa858", "#ffa858"), stars(140, -1280, -600, 2560, 380),
            glow(-740, 130, 620, "#ffd890"), circle(-740, 130, 105, "#ffe6b0"), mist(-120, "#ff9a8050"),
            ridge(-1280, 1280, 270, 50, "#a04864"),
            *[dome(x, uniform(230, 300), uniform(24, 42), far) for x in range(-1240, 1280, 155)], dome(790, 10, 120, near),
            dome(625, 130, 44, near), dome(955, 130, 44, near), dome(1130, -60, 34, near), dome(-930, 40, 36, near),
            dome(-1130, 120, 84, near), rect(-1280, 330, 2560, 100, near), battlements(-1280, 336, 2560, near),
            *[lit_window(x, 412, 24, 52, "#ffa640") for x in range(-1250, 1280, 70)],
            rect(-1280, 425, 2560, 180, down("#6a2c48", "#160820")), *ripples, lantern(-690, -250, "#ffb040", 1.2),
            lantern(-850, -340, "#ff7050"), lantern(-1080, -270, "#ffb040"), lantern(920, -320, "#ffb040")]


def heavens():
    nebulae = blurred(70,
                      *[oval(uniform(-1280, 1280), uniform(-500, 500), uniform(150, 380), uniform(70, 170),
                             choice(["#7a48d860", "#2a9ad060", "#d858a840"]))
                        for _ in range(26)])
    gold = "#ecd9a0"
    chart = group(*[line(loop(r), gold, width) for r, width in [(700, 2), (716, 1), (860, 1), (900, 3), (1130, 1)]],
                  around(120, line("M0-900v16", gold, 2)), around(24, line("M0-716v-144", gold, 1)), opacity=0.3)
    def constellation(x, y):
        points = [(x + uniform(-110, 110), y + 52 * i) for i in range(6)]
        return (line(polygon(points)[:-1], "#cfe4ff70", 2) +
                "".join(glow(*p, 34, "#bcd8ff") + at(*p, path(star(4, 13, 3), "#fff")) for p in points))
    planet = at(790, 230, glow(0, 0, 260, "#f0b890", 0.4), oval(0, 0, 160, 36, "none", stroke="#ecd9a0a0", stroke_width=14),
                circle(0, 0, 84, radial("#ffe0b0", "#d0806c", "#38204c", x=0.3, y=0.25, reach=0.85)),
                line("M-160 0A160 36 0 0 0 160 0", gold, 14, "butt"), turn=-20)
    return [sky("#080a2a", "#151550", "#0c1c40"), nebulae, stars(1100, *VIEW), chart, constellation(-770, 40),
            constellation(780, -340), constellation(-1130, -300), constellation(1130, 0), moon(-770, -220, 58, "#f4ecd0"), planet]


def college():
    wall, roof = "#141a28", "#0d111c"
    def hall(x):
        return (path(f"M{x - 150} 600V170L{x} 30 {x + 150} 170V600Z", wall) +
                "".join(lit_window(x + 70 * i, 330, 32, 110, "#7cf0c8") for i in (-1, 0, 1)))
    clock = (glow(780, -20, 170, "#c8ffe0", 0.6) +
             at(780, -20, circle(0, 0, 46, "#dcf8dc"), around(12, line("M0-41v8", roof, 3)), line("M-9-26L0 0V-36", roof, 4)))
    bats = [at(uniform(-950, -620), uniform(-380, -120),
               path("M0 0q8-14 26-10q-8 4-8 12q-10-4-18 6q-8-10-18-6q0-8-8-12q18-4 26 10", "#06080e"), scale=uniform(0.6, 1.2),
               turn=uniform(-25, 25))
            for _ in range(6)]
    fence = [path(f"M{x} 600V440l-5-4 8-24 8 24-5 4V600Z", "#04060a") for x in range(-1280, 1280, 34)]
    return [sky("#0a0c1c", "#23304a", "#44686c", "#1c2c34"), stars(110, -1280, -600, 2560, 500), moon(-760, -210, 105, "#dcf4e4"),
            mist(-150, "#141c3090", 18), ridge(-1280, 1280, 260, 60, "#22343f"), hall(1010), hall(520), hall(-520),
            tower(1190, 60, 80, wall, roof), tower(640, 90, 60, wall, roof),
            tower(780, -100, 140, wall, roof).replace("#ffc866", "#7cf0c8"), clock, *bats, mist(430, "#8cc8c060", 22),
            bare_tree(-900, 600, 290, 4, 52, "#05070c"), *fence, line("M-1280 470H1280", "#04060a", 7), mist(570, "#8cc8c038")]


def castle():
    stone, roof = across("#5c4a58", "#241e30"), across("#94382e", "#3c1620")
    return [sky("#1a2444", "#4c5478", "#d89870", "#f4c888", "#f4c888"), glow(-760, 40, 640, "#ffe8b0"),
            circle(-760, 40, 60, "#fff4d0"), mist(-250, "#ffc8a048", 20), mist(-420, "#1a203c80"),
            ridge(-1280, 1280, 90, 130, down("#8c7890", "#d8a888")), ridge(-1280, 1280, 230, 90, down("#4c4c68", "#8c7478")),
            grained("0.03 0.08", 0.3, rect(560, 170, 620, 500, "#352c3e"), battlements(560, 170, 620, "#352c3e")),
            tower(790, -110, 120, stone, roof, "#d8402e"), tower(660, 50, 78, stone, roof, "#e8b848"), tower(915, 30, 88, stone),
            tower(1140, 0, 90, stone, roof, "#d8402e"), lit_window(790, 400, 70, 130), mist(400, "#e8c0a050"),
            ridge(-1280, 1280, 440, 30, "#1c2430"),
            *[fir(x + uniform(-20, 20), 470, uniform(130, 260), "#1c2430") for x in range(-1280, -500, 42)],
            *[fir(x + uniform(-20, 20), 620, uniform(120, 200) + max(0, -x - 800), "#0a1016") for x in range(-1280, 1280, 55)]]


def curl(metal):
    half = line("M14 4Q60-8 84 8Q96 22 82 26Q72 26 74 18", metal, 6)
    return half + group(half, transform="matrix(0 1 1 0 0 0)") + path("M-12-12Q34-4 38 38Q-4 34-12-12Z", metal)


# The backdrop; the frame's metal, light to dark; the panel's middle and edge; the frame's roundness; a corner's ornament and its
# jewel.
GAMES = {"OZ": (city, ("#e2ecf6", "#8c9db4", "#4a586e"), ("#263a56", "#0e1728"), 10,
                lambda metal: path("M-10-10H84V8H50V22H22V50H8V84H-10Z", metal), "#f0b040"),
         "KH": (jungle, ("#cfc48e", "#8f8c5a", "#4e5634"), ("#27443a", "#0d1e19"), 6,
                lambda metal: path(box(60, 60, 6), metal) + line("M30 14H86V-10H54V2M14 30V86H-10V54H2", metal, 8, "square"),
                "#30c890"),
         "BX": (palace, ("#ffe8a0", "#dca63e", "#8a5616"), ("#4c1c3c", "#1e0a1e"), 44,
                lambda metal: at(6, 6, around(12, path("M0 0Q18-24 0-44Q-18-24 0 0", metal))), "#e02850"),
         "NW": (heavens, ("#f6f0ff", "#b0a8dc", "#5c5494"), ("#2a2c68", "#10112e"), 36,
                lambda metal: at(6, 6, path(star(4, 46, 15, 32, 15), metal)), "#48c8f0"),
         "DQ": (college, ("#a4b8b0", "#566a68", "#2a3438"), ("#26323c", "#0d1218"), 16, curl, "#58e8b0"),
         "KH2": (castle, ("#ecc88c", "#a4703a", "#54341a"), ("#40302a", "#1a1210"), 12,
                 lambda metal: path("M0-9H96L110 0 96 9H9V96L0 110-9 96V0Z", metal) +
                 path("M-28-30Q0-22 28-30Q34 22 0 42Q-34 22-28-30Z", metal), "#d03028")}


def make():
    for game, (backdrop, metals, (middle, edge), roundness, ornament, jewel) in GAMES.items():
        seed(game)
        save(f"boards/{game}.jpg", VIEW, blurred(1.1, *backdrop()),
             rect(*VIEW, radial((0.5, "#00000000"), (1, "#000000a0"), reach=0.72)), zoom=0.75, unitsPerPixel=0.013333)
        metal = down(metals[0], metals[1], metals[1], metals[2], metals[1])
        def framed(width, height, rim):
            inner = box(width - 2 * rim, height - 2 * rim, max(2, roundness - rim))
            return (blurred(12, at(0, 8, path(box(width + 10, height + 10, roundness), "#000000b0"))) +
                    sunk(path(inner, radial(middle, edge, y=0.42, reach=0.8)), depth=8) +
                    raised(path(box(width, height, roundness) + inner, metal), depth=3, shadow=2, shine="#ffffffa0"))
        stone = raised(circle(0, 0, 11, radial("#fff", (0.3, jewel), "#101018", x=0.35, y=0.3, reach=0.95)), depth=1, shadow=2)
        corner = raised(ornament(slant(*metals)), depth=2, shadow=3, shine="#ffffffa0") + at(4, 4, stone)
        corners = [group(at(-562, -388, corner), transform=f"scale({x} {y})") for x in (1, -1) for y in (1, -1)]
        save(f"boards/{game}-panel.png", (-610, -440, 1220, 880), framed(1140, 792, 16),
             line(box(1088, 740, roundness / 2), metals[1], 1.5, opacity=0.35), *corners, borders=[180] * 4)
        save(f"boards/{game}-plaque.png", (-580, -96, 1160, 192), framed(1090, 128, 6), at(-542, 0, stone), at(542, 0, stone),
             borders=[90, 70] * 2)
