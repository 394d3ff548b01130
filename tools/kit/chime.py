"""The pictures and sounds of Dunmarra's first chapter. Views are drawn round 0, 0 with y down, 100 to a unit of chapter.json."""
import random as chance

from portraits import BOX, haunting, pell, tamsin
from scenery import *
from scraps import centred
from sounds import BELL, RATE, WOOD, note, slide, sound

FOLDER = "../games/DQ/0"
VIEW = (-1280, -720, 2560, 1440)
BRASS, IRON = slant("#f8dc88", "#c8963c", "#7c5420"), "#12141e"
SPINES = ["#7c3038", "#34506c", "#3c6450", "#8c6c38", "#54406c", "#6c4430", "#2c3c50"]


def picture(name, view, *parts, **more):
    save(f"{FOLDER}/art/{name}", view, *parts, **more)


def backdrop(name, *parts):
    picture(f"{name}.jpg", VIEW, *parts, rect(*VIEW, radial((0.55, "#04061000"), (1, "#040610d0"), reach=0.68)), zoom=0.75,
            unitsPerPixel=0.01334)


def masonry(left, top, right, bottom, colors, width=118, height=56):
    blocks = [rect(left, top, right - left, bottom - top, "#1a2030")]
    for row, y in enumerate(range(top, bottom, height)):
        for x in range(left - row % 2 * width // 2, right, width):
            start = max(x, left)
            blocks.append(rect(start + 2, y + 2, max(1, min(x + width, right) - start - 4), min(height, bottom - y) - 4,
                               choice(colors), 5))
    return grained(0.03, 0.3, *blocks)


def floor(top, colors, gap, rows=None):
    """Boards that run to the middle of the view, or with rows, flagstones."""
    def point(x, y):
        return x * (y + 160) / (top + 160), y
    edges = [top + (730 - top) * (i / rows) ** 1.5 for i in range(rows + 1)] if rows else [top, 730]
    return grained(0.02, 0.3, rect(-1280, top, 2560, 720, gap),
                   *[path(polygon([point(x, far), point(x + 100, far), point(x + 100, near), point(x, near)]), choice(colors),
                          stroke=gap, stroke_width=4)
                     for row, (far, near) in enumerate(zip(edges, edges[1:])) for x in range(-1400 + row % 2 * 50, 1400, 100)])


def leaded(x, y, width, height, glass, stone="#66748c", behind=""):
    bars = "".join(f"M{x - width / 2} {y - up}h{width}" for up in range(60, int(height - width * 0.6), 60))
    return (arch(x, y + 12, width + 40, height + 38, stone) + arch(x, y, width, height, glass, stroke="#10141e", stroke_width=7) +
            behind + line(f"M{x} {y}v{-height}", "#10141e", 7) + line(bars, "#10141e", 3) +
            rect(x - width / 2 - 32, y + 4, width + 64, 20, stone, 4))


def ivy(x, y, height, spread):
    leaf = "M0 12Q-18 2-12-10Q-4-8 0-18Q4-8 12-10Q18 2 0 12Z"
    return "".join(at(x + math.sin(up / 70) * 26 + uniform(-1, 1) * spread * (1.15 - up / height), y - up,
                      path(leaf, choice(["#1c4438", "#285844", "#16342e", "#387058"])), turn=uniform(120, 240),
                      scale=uniform(0.8, 1.4))
                   for up in (random() * height for _ in range(height // 2)))


def books(left, bottom, width, colors, tallest=96):
    parts, x = [], left
    while x < left + width - 30:
        across_, height = randint(17, 30), tallest * uniform(0.7, 1)
        if random() < 0.93:
            parts += [rect(x, bottom - height, across_ - 2, height, choice(colors), 3),
                      rect(x, bottom - height, across_ - 2, height, across("#ffffff20", "#00000050"), 3),
                      line(f"M{x + 3} {bottom - height + 14}h{across_ - 8}M{x + 3} {bottom - 14}h{across_ - 8}", "#d8b868a0",
                           2.5)]
        x += across_
    return "".join(parts)


def bookcase(left, top, width, rows, colors=SPINES, wood="#4c3024"):
    return (rect(left, top, width, rows * 124 + 30, wood) +
            "".join(rect(left + 20, top + 20 + 124 * i, width - 40, 108, down("#0c0808", "#241814")) +
                    books(left + 24, top + 128 + 124 * i, width - 42, colors) +
                    rect(left + 14, top + 128 + 124 * i, width - 28, 5, "#ffffff28") for i in range(rows)) +
            rect(left - 10, top - 14, width + 20, 24, wood, 5, stroke="#1c100c", stroke_width=3))


def flame(x, y):
    return glow(x, y - 14, 60, "#ffc060") + path(f"M{x} {y}c-15-6-9-24 0-42c9 18 15 36 0 42Z", down("#ffb040", "#fffbe0"))


def hand_lantern(lit):
    return (circle(0, -62, 15, "none", stroke="#d8ac54", stroke_width=5) +
            path("M-32-28H32L38 52H-38Z", radial("#fffbe0", "#ffb848") if lit else slant("#b8dce890", "#48688890")) +
            (rect(-8, 22, 16, 30, "#fff4d8") + flame(0, 22) if lit else line("M-20-14L-24 26", "#ffffffa0", 4)) +
            line("M-32-28L-38 52M32-28L38 52", "#c8963c", 6) + path("M-42-24L-12-52H12L42-24ZM-44 50H44L48 66H-48Z", BRASS))


def bell(x, y, size):
    return at(x, y, circle(0, 108, 16, "#4c3818"), rect(-14, -112, 28, 40, "#5c4420"),
              path("M0-84C-62-84-58-20-68 30Q-74 66-100 88V100H100V88Q74 66 68 30C58-20 62-84 0-84Z",
                   across("#5c4018", "#e8c470", "#a87c34", "#4c3414")),
              line("M-58-24H58M-80 66H80", "#4c341480", 5), scale=size)


def clock_tower(x, top):
    wall = across("#2c3c54", "#182238")
    return at(x, top, rect(-85, 0, 170, 900, wall), rect(-100, -8, 200, 22, "#34445c"), rect(-96, 150, 192, 14, "#34445c"),
              path("M-104-6Q-30-70 0-220Q30-70 104-6Z", across("#283850", "#101828")), glow(0, 90, 190, "#80f0d0", 0.6),
              arch(0, 140, 84, 116, down("#c8fce8", "#58b8a8")), bell(0, 92, 0.3),
              at(0, 250, circle(0, 0, 58, "#e8f0d0", stroke=IRON, stroke_width=7), around(12, line("M0-48v8", IRON, 3)),
                 line("M0-42V0L3-28", IRON, 5)))


def night(moon_x, moon_y):
    return (rect(*VIEW, down("#0a1028", "#1c3050", "#3c6870", "#3c6870")) + stars(160, -1280, -720, 2560, 760) +
            moon(moon_x, moon_y, 74, "#e0f8e4") + mist(-210, "#8cb4c030", 8))


def court():
    chance.seed(4)
    bench = at(-600, 330, oval(0, 78, 220, 20, "#00000060"), line("M-150-110V74M150-110V74M-176 0V78M176 0V78", IRON, 13),
               *[rect(-176, y, 352, 26, down("#94683c", "#543820"), 5) for y in (-112, -78)],
               path("M-170-34H170L196 6H-196Z", down("#7c5430", "#b08450")), rect(-196, 6, 392, 16, "#4c301c", 4),
               line("M-182-14H182", "#3c2414", 3))
    lamp = at(-880, 380, path("M-30 0L-12-70-7-400H7L12-70 30 0Z", IRON), glow(0, -450, 330, "#ffc060", 0.7),
              path("M-40-490H40L26-404H-26Z", radial("#fffbe0", "#ffb848")),
              line("M-40-490L-26-404H26L40-490M0-490V-404", IRON, 5), path("M-54-488L0-536 54-488Z", IRON))
    backdrop("court", night(-760, -340), ridge(-1280, 1280, 120, 50, "#24404c"), tower(-1120, -40, 110, "#182638", "#101a2c"),
             rect(-1280, 130, 1100, 200, "#182638"), clock_tower(-470, -270), mist(190, "#78b0b050"),
             bare_tree(-1130, 300, 230, 6, 40, "#080c16"),
             line("".join(f"M{x} 270V130" for x in range(-1270, -280, 34)) + "M-1280 156H-280M-1280 246H-280", "#0c121e", 6),
             floor(262, ["#38485c", "#324054", "#405064", "#2c3a4e"], "#161c2a", 8),
             masonry(-290, -720, 1280, 270, ["#4c586e", "#465268", "#545e74", "#404c62"]),
             rect(-290, -720, 1570, 990, down("#080c20c0", "#080c2000")),
             masonry(-320, -720, -240, 290, ["#5c6a80", "#526076"], 80, 72),
             rect(-240, -720, 40, 990, across("#00000070", "#00000000")), rect(-330, -400, 1610, 26, down("#76849c", "#38445a")),
             *[glow(x, -80, 300, "#70e8c8", 0.35) + leaded(x, 60, 130, 330, down("#d8fce0", "#48a8a0")) for x in (680, 1040)],
             *[arch(260, 270, 450 - 40 * i, 640 - 32 * i, color, stroke="#1c2434", stroke_width=4)
               for i, color in enumerate(["#76849a", "#56627a", "#68768e"])],
             arch(260, 270, 320, 520, down("#3c2418", "#d89848")), bookcase(150, -10, 220, 2, wood="#6c4428"),
             glow(260, 160, 240, "#ffc870", 0.8),
             *[rect(10 - 44 * i, 266 + 28 * i, 500 + 88 * i, 30, down("#8490a4", (0.3, "#68748a"), (0.34, "#465066"), "#303a4e"),
                    4)
               for i in range(3)],
             ivy(-270, 290, 620, 70), ivy(860, 280, 760, 100), ivy(520, 250, 280, 36),
             oval(-760, 420, 480, 130, radial("#ffc06048", "#ffc06000")), bench, lamp,
             *[at(uniform(-1200, 1200), uniform(380, 700),
                  path("M-16 0Q0-12 16 0Q0 10-16 0Z", choice(["#a8602c", "#884420", "#b88838"])), turn=uniform(-40, 40))
               for _ in range(50)],
             mist(560, "#90c8c820"))
    picture("door.png", (-165, -265, 330, 530), grained("0.12 0.006", 0.45, arch(0, 260, 320, 520, down("#4c2c20", "#84522e"))),
            line("M0-256V260M-54-222V260M54-222V260M-108-166V260M108-166V260", "#24120c", 4),
            *[rect(-160, y, 320, 20, "#20222c") + "".join(circle(x, y + 10, 4, "#8890a0") for x in range(-140, 150, 40))
              for y in (-70, 180)],
            at(0, 56,
               raised(*[circle(0, 0, 68 - 15 * i, color, stroke="#3c2810", stroke_width=2)
                        for i, color in enumerate(["#e8bc58", "#c8ccd8", "#68b890", "#f4ecd0"])]),
               around(10, line("M0-63v6M0-48v6M0-33v5", "#3c2810", 3))))
    plaque = (raised(rect(-80, -58, 160, 116, BRASS, 10), depth=3) +
              rect(-68, -46, 136, 92, "none", 6, stroke="#6c4818", stroke_width=2))
    picture("plaque.png", centred(180, 140), plaque, line("M-44-26H44M-50 32H50", "#5c3c14", 4),
            line("M-40-6l6-5v28M-12 2a6 6 0 1 1 1 0a8 8 0 1 1-1 0M4-11h17l-11 28M42 17v-28l-14 20h20", "#4c300c", 3.5))
    picture("grime.png", centred(180, 140),
            blurred(3, rect(-66, -44, 132, 88, "#3c4028", 20),
                    *[circle(uniform(-62, 62), uniform(-40, 44), uniform(8, 20), choice(["#384828", "#4c5830", "#302c20"]))
                      for _ in range(40)]))
    picture("brass.jpg", centred(900, 600),
            grained("0.003 0.3", 0.14, rect(*centred(900, 600), slant("#f8e09c", "#e0b860", "#b8883c"))),
            line(box(830, 530, 24), "#7c5420", 6), line(box(800, 500, 14), "#7c5420", 2),
            *[at(x, y, circle(0, 0, 15, BRASS, stroke="#5c3c14", stroke_width=2), line("M-9-5L9 5", "#5c3c14", 3))
              for x in (-365, 365) for y in (-215, 215)])


def library():
    chance.seed(9)
    desk = at(-200, 330, oval(0, 170, 340, 30, "#00000070"),
              *[rect(x, 20, 34, 150, across("#6c4428", "#301c10"), 6) for x in (-270, 236)],
              grained("0.005 0.1", 0.3, path("M-250-70H250L310 10H-310Z", down("#6c4428", "#a87040")),
                      rect(-310, 10, 620, 22, "#54341c", 4), rect(-280, 32, 560, 44, "#3c2414")),
              path("M-130-60H130L156 0H-156Z", "#2c5444"), circle(0, 54, 8, BRASS),
              at(200, -36, glow(0, -70, 330, "#ffd080", 0.6), oval(0, 0, 40, 10, BRASS), rect(-5, -100, 10, 100, "#c8963c"),
                 oval(0, -92, 60, 10, "#fff4c0"), path("M-66-92Q-62-140 0-140Q62-140 66-92Z", down("#58c088", "#1c6848"))))
    globe = at(-790, 330, oval(0, 130, 90, 14, "#00000070"), line("M0 60V100M0 96L-56 128M0 96L56 128", "#5c3820", 14),
               circle(0, -20, 76, radial("#78b0b0", "#24485c", x=0.65, y=0.3, reach=0.8)),
               path("M-44-64q30-18 40 6t-16 30q18 22 0 52q-24-20-18-48q-24-14-6-40Z"
                    "M18-70q40 6 50 42q-22-4-20 30q-26 8-26-26q-16-20-4-46Z", "#c8b47cd0"),
               line("M36-100A88 88 0 0 1-36 60", "#d8ac54", 8))
    stairs = "".join(rect(330 + 9 * i, 226 - 40 * i, 260 - 18 * i, 40, down("#88b0b0", (0.25, "#486870"), "#203038"),
                          opacity=1 - i * 0.08)
                     for i in range(9))
    backdrop("library", grained(0.02, 0.25, rect(*VIEW, down("#141420", "#343044", "#343044"))),
             floor(266, ["#54382a", "#4a3024", "#5c402e"], "#20140e"), rect(-420, 130, 700, 140, "#40281e"),
             *[rect(x, 152, 110, 94, "#301c16", 4, stroke="#5c3c2c", stroke_width=3) for x in range(-390, 200, 132)],
             glow(-70, -200, 560, "#80c8e0", 0.4),
             leaded(-70, 90, 330, 600, down("#182c54", "#5c98a8"), "#585870",
                    stars(26, -200, -330, 260, 300) + glow(0, -270, 150, "#e0f8e4", 0.7) + circle(0, -270, 46, "#e0f8e4")),
             *[path(f"M{-70 + side * 250}-560h{-side * 130}Q{-70 + side * 130}-200 {-70 + side * 222}-40"
                    f"Q{-70 + side * 180} 60 {-70 + side * 190} 170H{-70 + side * 262}Z",
                    across("#401420", "#7c2c38", "#481824", "#702834", "#38101c"))
               for side in (-1, 1)],
             rect(-350, -572, 560, 16, BRASS, 8), *[bookcase(x, -740, 310, 8) for x in (-1290, -980, -670, 690, 1000)],
             bookcase(240, -740, 450, 3), masonry(240, -338, 690, 270, ["#403c4c", "#484454"]),
             arch(460, 268, 280, 540, down("#0c141c", "#182c34")), stairs, glow(460, -110, 170, "#80f0d0", 0.5),
             rect(-1280, -720, 920, 1002, "#08081858"), rect(690, -720, 600, 1002, "#08081858"),
             line("M-1010 310L-930-500M-920 310L-850-500" + "".join(f"M{-1004 + i * 8} {250 - i * 80}h88" for i in range(10)),
                  "#84583a", 11),
             path("M-620 390H360L520 620H-800Z", "#5c2028"),
             path("M-596 406H338L470 602H-748Z", "none", stroke="#b88c48", stroke_width=6, stroke_dasharray="22 10"),
             blurred(16, path("M-230-300H90L420 560H-120Z", down("#b0e8f028", "#b0e8f008"))), globe, desk)
    picture("case.png", (-200, -290, 400, 580),
            bookcase(-180, -250, 360, 4, ["#d04848", "#4888d8", "#48b068", "#9860d0"], "#8c5c34"),
            *[rect(-26, -120 + 124 * i, 52, 13, BRASS, 3) for i in range(4)])
    picture("ghost.png", (-150, -170, 300, 520),
            haunting(at(0, 0,
                        path("M-196 329H192C200 470 60 520 90 620C-20 600-10 520-70 560C-90 480-200 470-196 329Z",
                             down("#2c647ce0", "#70d8d020")),
                        pell("sad"), scale=0.55)))


def loft():
    chance.seed(2)
    boards = grained("0.1 0.004", 0.4,
                     *[rect(x, -720, 88, 1020, choice(["#4c382e", "#443028", "#544034"]), stroke="#1c120e", stroke_width=4)
                       for x in range(-1280, 1280, 88)])
    curtain = (path("M0 0H150Q130 170 36 250Q60 300 56 350H0Z", across("#701420", "#c83840", "#841c28", "#d84848", "#701420")) +
               line("M0 252H40", "#f0c860", 10))
    booth = at(0, 0, oval(0, 350, 420, 34, "#00000080"),
               raised(rect(-340, -250, 680, 590, down("#2c4c70", "#1c3050"), 10),
                      path("M-370-236Q-200-250-130-320Q0-420 130-320Q200-250 370-236V-196H-370Z", down("#3c6490", "#24406c"))),
               line("M-350-226Q-190-240-120-308Q0-400 120-308Q190-240 350-226", "#e8c060", 6),
               at(0, -286, path(star(5, 42, 18), BRASS)),
               rect(-280, -180, 560, 350, down("#787484", "#585468"), stroke="#e8c060", stroke_width=10),
               rect(-360, 170, 720, 28, BRASS, 6),
               *[rect(x, 220, 170, 96, "#182844", 8, stroke="#c8a050", stroke_width=3) +
                 at(x + 85, 268, path(star(4, 28, 9), "#e8c060")) for x in (-290, -85, 120)])
    curtains = (at(-280, -180, curtain) + at(280, -180, curtain, flip=True) +
                "".join(path(f"M{x}-182h112q0 56-56 56t-56-56Z", down("#841c28", "#d04048"), stroke="#f0c860", stroke_width=3)
                        for x in range(-280, 280, 112)))
    chair = (line("M-70 220V0M70 220V0", "#24160f", 18) + path("M-80 0Q0-50 80 0V76H-80Z", down("#5c3c28", "#2c1a12")) +
             rect(-70, 120, 140, 18, "#24160f"))
    trunk = at(560, 330, oval(0, 74, 150, 16, "#00000070"),
               raised(path("M-125 70V-30Q-125-80-70-80H70Q125-80 125-30V70Z", down("#84502c", "#4c2c18"))),
               line("M-74-78V68M74-78V68M-124-16H124", "#b88c44", 9, "butt"), rect(-16, -28, 32, 40, BRASS, 5))
    backdrop("loft", boards, floor(290, ["#5c4434", "#523a2c", "#644a38"], "#20140e"), glow(570, -170, 400, "#80c8e0", 0.4),
             at(570, -170, circle(0, 0, 128, "#30201a"), circle(0, 0, 108, down("#1c3460", "#78b8c0")),
                stars(14, -70, -70, 140, 140), around(3, line("M0-108V108", "#20140e", 7)), circle(0, 0, 26, "#30201a")),
             *[path(f"M{side * 1280} 200L{side * 420}-720H{side * 1280}Z", "#1c1416") +
               line(f"M{side * 1300} 220L{side * 420}-720", "#3c281c", 64) for side in (-1, 1)],
             line("M-700-420H700", "#38241a", 52), bell(-700, -280, 1.1),
             line("M-700-170Q-716 60-690 250q10 50 60 56", "#b89868", 8),
             grained("0.1 0.004", 0.4, rect(-560, -720, 60, 1060, across("#74502e", "#3c2818"))),
             line("M-504-84h64M-504-40L-462-84M-440-84v22q0 16 14 10", "#d8ac54", 8),
             *[path(f"M{x} {y}l48 2-22 46Z", SPINES[i % 5])
               for i, (x, y) in enumerate((x, -388 + 40 * math.sin((x + 480) / 1100 * math.pi) ** 0.5)
                                          for x in range(-470, 600, 66))],
             booth, curtains, trunk, *[at(x, 500, chair, turn=uniform(-3, 3)) for x in (-660, -400, -140, 140, 400, 940)])
    picture("screen.png", (-290, -190, 580, 380), rect(-275, -175, 550, 345, radial("#fff8d8", "#f0b860", reach=0.7)),
            group(fir(-150, 170, 150, "#503020"), fir(160, 170, 120, "#503020"), tower_of_card(), opacity=0.8), curtains)


def tower_of_card():
    return path("M-70 170V70L-50 30-30 70V100H-18V0L6-70 30 0V100H44V80L62 44 80 80V170ZM-2 40V14L6 4 14 14V40Z", "#503020")


def items():
    def item(name, *parts):
        picture(f"{name}.png", centred(170, 170), raised(*parts, depth=2, shadow=3), zoom=1.6, unitsPerPixel=0.00625)
    item("napkin", path("M-72 6L-6-44Q36-24 72-2L12 46Q-30 22-72 6Z", "#d8d4cc"),
         path("M-70-4L-4-52Q36-34 70-12L10 34Q-30 10-70-4Z", slant("#ffffff", "#e0dcd4")),
         line("M-52-6L-4-41 52-12 9 21Z", "#d04850", 4))
    item("lantern", at(0, 4, hand_lantern(False)))
    item("light", at(0, 4, hand_lantern(True)))
    item("candle", line("M0-52v-14", "#30241c", 4), rect(-17, -52, 34, 116, across("#fff8e4", "#e8d0a0"), 6),
         line("M-10-48v26M4-48v42", "#fffdf4", 8), oval(0, 62, 38, 10, BRASS))
    item("matches",
         at(0, 0, rect(-30, -32, 96, 64, "#c8a878", 3),
            *[line(f"M0 {y}H52", "#f8e4b8", 6) + oval(54, y, 8, 6, "#d83830") for y in (-19, -1, 17)],
            rect(-66, -36, 92, 72, "#3868a8", 4), at(-20, 0, path(star(5, 24, 10), "#f8d868")), turn=-18))
    item("playbill",
         at(0, 0, rect(-52, -70, 104, 140, slant("#fff4d4", "#e0c490"), 3),
            rect(-44, -62, 88, 124, "none", stroke="#a83038", stroke_width=3), at(0, -22, path(star(5, 28, 12), "#a83038")),
            line("M-30 20H30M-22 34H22M-28 48H28", "#5c4028", 5), turn=8))


def people():
    for mood in ("calm", "startled", "glad"):
        picture(f"tamsin_{mood}.png", BOX, tamsin(mood))
    for mood in ("sad", "glad"):
        picture(f"pell_{mood}.png", BOX, haunting(pell(mood)))


def cards():
    def card(name, *parts):
        picture(f"{name}.jpg", centred(1500, 1000), *parts, zoom=0.8)
    chance.seed(6)
    roofs = "".join(tower(x, top, 130, "#141e30", "#0c1424") for x, top in [(-560, 130), (-300, 230), (400, 160), (640, 240)])
    card("midnight", night(-380, -260), roofs,
         at(60, 0, *[circle(0, -110, r, "none", stroke="#c8fce8", stroke_width=4, opacity=60 / r) for r in (190, 260, 340)],
            at(0, -220, clock_tower(0, 0), scale=1.25)),
         mist(430, "#78b0b060"))
    card("awake", rect(*VIEW, down("#181830", "#40344c")),
         leaded(150, 120, 300, 560, down("#182c54", "#5c98a8"), "#585870", stars(30, 30, -260, 240, 340)),
         glow(-200, 200, 600, "#ffb860", 0.5), at(-30, -20, tamsin("startled"), scale=1.6))
    card("applause", rect(*VIEW, radial("#fff0c0", "#e09848", "#401c18")), at(0, -100, tower_of_card(), scale=1.8),
         at(-300, 60, tamsin("glad"), scale=1.35), at(300, 60, haunting(pell("glad")), scale=1.35, flip=True))
    card("dawn", rect(*VIEW, down("#304880", "#c888a0", "#ffd8a0", "#ffd8a0")), glow(-200, 260, 700, "#fff0c0"),
         cloud(-240, -240, 1.6, "#ffe0d070"), roofs, at(60, -220, clock_tower(0, 0), scale=1.25), mist(430, "#ffe0c860"))


def wind(seconds):
    """Its end is faded into its beginning, so that it loops."""
    noise, low, lower, samples, count = chance.Random(3), 0, 0, [], RATE * seconds
    for i in range(count + RATE):
        gust = 0.6 + 0.3 * math.sin(2 * math.pi * i / count) + 0.1 * math.sin(6 * math.pi * i / count)
        low += (noise.uniform(-1, 1) - low) * 0.05 * gust
        lower += (low - lower) * 0.06
        samples.append(lower * gust)
    return [sample if i >= RATE else sample * (i / RATE) ** 0.5 + samples[count + i] * (1 - i / RATE) ** 0.5
            for i, sample in enumerate(samples[:count])]


def sounds():
    def made(name, *parts, **more):
        sound(f"../{FOLDER}/sounds/{name}", *parts, **more)
    draught = [sample * 2 for sample in wind(8)]
    tune = [21, 24, 28, 24, 26, 23, 20, 23, 21, 16, 17, 20, 21]
    made("wind", 0.16, (0, draught), fade=1)
    made("clock", 0.25, (0, draught), *[(i + 0.4, note(7 - i % 2 * 4, WOOD, 0.016)) for i in range(8)], fade=1)
    made("music_box", 0.14, (0, wind(10)), *[(0.55 * i, note(pitch, BELL, 0.35)) for i, pitch in enumerate(tune)], fade=1)
    made("bell", 0.5,
         (0,
          note(-8,
               [(0.5, 0.6, 1.2), (1, 1, 1), (1.19, 0.6, 0.8), (1.5, 0.3, 0.6), (2, 0.6, 0.5), (3, 0.4, 0.4), (4.1, 0.3, 0.25)],
               0.7)))
    made("wipe", 0.3, *[(0.24 * i, slide(0.26)) for i in range(3)])
    made("creak", 0.35, (0, slide(0.9)), *[(0.9 * (i / 30) ** 0.7, note(-6 + i / 5, WOOD, 0.006)) for i in range(30)],
         (0.95, note(-14, WOOD, 0.06)))
    made("ghost", 0.3, *[(0.09 * i, note(pitch, BELL, 0.3)) for i, pitch in enumerate([28, 26, 22, 20, 16, 14])])


def make():
    for part in (court, library, loft, items, people, cards, sounds):
        part()
