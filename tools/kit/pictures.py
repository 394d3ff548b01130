"""Four pictures for cutting. Every part of each has something by which a player can tell where it belongs."""
from random import seed

from scenery import *


def rays(x, y, count, color):
    return at(x, y, around(count, path(polygon([(0, 0), polar(1100, 0), polar(1100, 180 / count)]), color)))


def things(*rows):
    return "".join(emoji(*row) for row in rows)


def house(x, y, color):
    return at(x, y, rect(-26, -44, 52, 60, across(color, color, "#503848")), path("M-33-42L0-74 33-42Z", "#8c3028"),
              rect(-16, -32, 11, 14, "#fff0a8"), rect(5, -32, 11, 14, "#fff0a8"), rect(-6, -8, 13, 24, "#40241c"))


def harbour():
    waves = [line(f"M{uniform(-20, 720):.0f} {y}q10-7 20 0t20 0t20 0", choice(["#ffd8a0", "#9ce0e8"]), 1 + (y - 400) / 130,
                  opacity=0.55)
             for y in range(410, 720, 4)]
    stripes = [path(f"M{-30 - i * 3} {i * 48}h{60 + i * 6}l3 48h{-66 - i * 6}Z",
                    across(*(["#f05848", "#8c2028"] if i % 2 else ["#fffaf0", "#b8a0a8"])))
               for i in range(6)]
    lighthouse = at(570, 150, path("M0-24L-620-150V20Z", across("#fff8c000", "#fff8c090")), *stripes,
                    glow(0, -24, 110, "#fff0a0"), rect(-20, -46, 40, 46, "#fff4b8"),
                    path("M-30-44L0-80 30-44ZM-42-4H42V8H-42Z", "#30243c"), arch(0, 130, 16, 34, "#30243c"),
                    arch(0, 285, 26, 46, "#30243c"))
    return [rect(0, 0, 720, 410, down("#2c2c78", "#a8508c", "#ff9858", "#ffd880")), stars(70, 0, 0, 720, 150),
            rays(190, 370, 18, "#ffffff16"), glow(190, 370, 280, "#fff0b0"), circle(190, 370, 62, "#fff6d0"),
            *[cloud(x, y, size, down("#ffd8c8", "#d0709c"))
              for x, y, size in [(60, 215, 0.9), (400, 270, 0.7), (690, 235, 0.8), (310, 75, 0.6)]],
            ridge(260, 900, 385, 26, "#7c487c"), rect(0, 400, 720, 320, down("#e89878", "#287c9c", "#0c3458")), *waves,
            grained(0.03, 0.5,
                    path("M380 560Q420 470 480 440T720 410V640Q520 650 380 560Z", down("#689850", "#584848", "#282838"))),
            lighthouse, house(470, 500, "#f8d890"), house(660, 470, "#a8d8e8"), house(545, 545, "#f8a8a0"),
            house(630, 570, "#f8f0e0"),
            things(("🌙", 70, 60, 70), ("🕊️", 215, 170, 66), ("🎈", 440, 150, 50), ("⭐", 670, 50, 44), ("⛵", 300, 440, 150),
                   ("🐬", 80, 500, 95), ("🐳", 160, 640, 125), ("🛟", 350, 650, 66), ("🦀", 500, 625, 60), ("🐙", 650, 680, 80))]


def balloon(x, y, size, *colors):
    def skin(w):
        return f"M0-80C{w * 1.4}-80 {w * 1.15} 10 {w * 0.26} 62H{-w * 0.26}C{-w * 1.15} 10 {-w * 1.4}-80 0-80Z"
    return at(x, y, line("M-16 60L-11 88M16 60L11 88", "#50341c", 2), rect(-14, 86, 28, 20, "#8c5828", 4),
              *[path(skin(w), colors[i % len(colors)]) for i, w in enumerate((70, 52, 32, 11))],
              path(skin(70), radial("#ffffff60", "#ffffff00", "#20104070", x=0.35, y=0.3, reach=0.75)), scale=size)


def valley():
    return [rect(0, 0, 720, 460, slant("#2868c8", "#80c8f0", "#fff0d0")), rays(650, 60, 14, "#ffffff20"),
            glow(650, 60, 220, "#fff8c0"), circle(650, 60, 42, "#fff8c8"),
            *[line(f"M-40 {420}A{380 - 11 * i} {330 - 11 * i} 0 0 1 {700 - 22 * i} 470", color, 12, opacity=0.55,
                   transform=f"translate({11 * i} 0)")
              for i, color in enumerate(["#f04848", "#f8a030", "#f8e848", "#50c860", "#4880e8", "#9050d0"])],
            *[cloud(x, y, size, down("#fff", "#c8dcf4")) for x, y, size in [(70, 70, 0.9), (470, 60, 0.6), (660, 260, 0.8)]],
            ridge(0, 720, 350, 60, down("#fff", (0.14, "#8890c0"), "#506898")),
            ridge(0, 720, 450, 30, down("#68a868", "#307848"), 0.3), ridge(0, 720, 550, 34, down("#b0d058", "#488838"), 0.3),
            path("M400 450Q300 500 390 550T250 720H450Q560 590 440 535T420 450Z", down("#b8e8f8", "#2888c8")),
            *[fir(uniform(0, 170), y, uniform(60, 100), choice(["#1c5838", "#287048"])) for y in range(470, 570, 8)],
            balloon(150, 230, 1.35, "#e03838", "#fff0d0"), balloon(330, 100, 0.75, "#8848c8", "#f8c838"),
            balloon(510, 250, 1, "#18a0a0", "#fff", "#f88828"), house(540, 560, "#f8e8c8"),
            things(("🏰", 620, 430, 135), ("🦅", 330, 290, 70), ("⛺", 260, 490, 75), ("🦌", 200, 620, 105), ("🌻", 55, 665, 100),
                   ("🦢", 400, 640, 72), ("🐑", 540, 670, 72), ("🌳", 665, 620, 125))]


def reef():
    weeds = [line(f"M{x} 720q-24-50 0-{h}t0-{h}t0-{h}", choice(["#188860", "#38b070", "#106858"]), uniform(7, 13))
             for x in [15, 45, 70, 250, 470, 650, 680, 705] for h in [randint(50, 120)]]
    bubbles = [circle(x + uniform(-22, 22), uniform(0, 560), uniform(3, 12), "#ffffff20", stroke="#ffffff90", stroke_width=1.5)
               for x in (130, 400, 610) for _ in range(11)]
    return [rect(0, 0, 720, 720, slant("#70e8e0", "#1888c0", "#182868")), blurred(5, rays(130, -140, 22, "#ffffff22")),
            ridge(0, 720, 500, 60, "#184880b0"), *weeds,
            grained(0.15, 0.2, ridge(0, 720, 640, 20, down("#f0d898", "#a88050"), 0.3)),
            *[bare_tree(x, 670, 48, 0, 15, color) for x, color in [(140, "#f86888"), (560, "#f89838"), (440, "#b868e0")]],
            *bubbles,
            things(("🐢", 90, 80, 120, 15, True), ("🐟", 280, 60, 64), ("🐟", 340, 110, 52), ("🦈", 520, 90, 150),
                   ("🪼", 665, 190, 95), ("🐠", 230, 220, 115), ("🐡", 70, 290, 90, 0, True), ("🧜‍♀️", 410, 290, 150),
                   ("🦑", 580, 340, 105, 20), ("🐙", 230, 420, 135), ("🦐", 80, 470, 66), ("⚓", 420, 480, 95, 20),
                   ("🐠", 640, 490, 75, 0, True), ("👑", 320, 630, 100, -12), ("🦀", 190, 675, 78), ("🐚", 60, 670, 72),
                   ("⭐", 500, 680, 56, 20), ("🏺", 640, 650, 110, 18))]


def chart():
    ink = "#54341c"
    coast = polygon((370 + x, 350 + y)
                    for degrees in range(0, 360, 3) for t in [math.radians(degrees)]
                    for x, y in [polar(245 + 36 * math.sin(3 * t + 1) + 26 * math.sin(5 * t) + 12 * math.sin(11 * t) +
                                       uniform(-4, 4), degrees)])
    rhumbs = at(105, 610, around(16, line("M0 0V-950", ink, 1, opacity=0.4)))
    rose = at(105, 610, line(loop(66) + loop(58), ink, 2), path(star(4, 84, 14, 52, 14), ink),
              around(4, path("M0 0V-84L6-14Z", "#f8e8c0")), circle(0, 0, 8, "#b82820"))
    return [grained(0.012, 0.25, rect(0, 0, 720, 720, slant("#a8d0c0", "#78b0b0", "#5890a0")), rhumbs,
                    *[line(coast, "#e8f8e8", width, opacity=0.2) for width in (70, 44, 20)],
                    path(coast, radial("#90b060", "#d0c880", "#f4dca0"), stroke=ink, stroke_width=3)),
            line("M370 270Q420 340 480 330T600 370", "#4890b8", 9), rose,
            line("M300 170Q260 200 240 300T300 420T420 440T500 510", "#a82018", 5, stroke_dasharray="3 13"),
            line("M490 500l40 40m0-40l-40 40", "#b82018", 11),
            things(("⛵", 85, 90, 115), ("🌬️", 280, 55, 80), ("🐚", 440, 110, 52), ("🐋", 85, 240, 90), ("🐉", 640, 110, 125),
                   ("🌋", 370, 220, 115), ("🌴", 500, 230, 85), ("🦜", 190, 300, 70), ("🗿", 330, 360, 80), ("🐊", 490, 385, 80),
                   ("💀", 250, 460, 60), ("🛖", 370, 510, 78), ("🐙", 55, 400, 85), ("🧜‍♀️", 665, 330, 90), ("🦈", 660, 510, 80),
                   ("🐢", 290, 665, 72), ("🗝️", 450, 660, 70), ("💰", 630, 650, 95)),
            line("M9 9H711V711H9Z", ink, 10, "butt"), line("M9 9H711V711H9Z", "#f4dca0", 5, "butt", stroke_dasharray="39")]


def make():
    for name, picture in {"harbour": harbour, "valley": valley, "reef": reef, "map": chart}.items():
        seed(name)
        save(f"pictures/{name}.jpg", (0, 0, 720, 720), *picture())
