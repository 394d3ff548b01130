"""The boards on which a case is solved. Places and sizes are those of their board files."""
import random

from draw import *
from scraps import *

MOODS = "Thinking Upset Confident Arrogent Embarassed Fearful Surprised".split()


def mood(name, ink, lip):
    """A face without a head, round the bridge of the nose."""
    def eye(x, opening, dx=0, dy=0, iris=8):
        if opening < 0.35:
            return at(x, 0, line("M-14 0Q0 9 14 0", ink, 4.5))
        return at(x, 0, oval(0, 0, 14, 13 * opening, "#ffffff"), circle(dx, dy, iris, ink),
                  circle(dx + 3, dy - 3, 2.6, "#ffffff"),
                  line(f"M-15 {-4 * opening}Q0 {-17 * opening} 15 {-4 * opening}", ink, 4))
    def brows(left, right):
        return line("M-40 {}Q-27 {} -12 {}M12 {}Q27 {} 40 {}".format(*left, *right), ink, 6)
    looks = {"Thinking": (eye(-26, 0.9, 4, -5) + eye(26, 0.9, 4, -5), brows((-20, -28, -22), (-30, -40, -30)),
                          line("M-12 52Q0 46 14 50", lip, 6)),
             "Upset": (eye(-26, 0.75) + eye(26, 0.75), brows((-30, -26, -14), (-14, -26, -30)),
                       line("M-18 56Q0 42 18 56", lip, 6)),
             "Confident": (eye(-26, 0.9) + eye(26, 0.9), brows((-24, -34, -26), (-26, -34, -24)),
                           path("M-22 44Q0 52 22 44Q12 66 0 66Q-12 66-22 44Z", "#ffffff", stroke=lip, stroke_width=4.5)),
             "Arrogent": (eye(-26, 0.5, 0, 1, 6) + eye(26, 0.5, 0, 1, 6), brows((-18, -20, -18), (-28, -42, -32)),
                          line("M-14 54Q6 56 22 44", lip, 6)),
             "Embarassed": (eye(-26, 0.2) + eye(26, 0.2), brows((-20, -26, -30), (-30, -26, -20)),
                            line("M-18 52Q-10 44-2 52T14 52", lip, 5.5) + glow(-40, 26, 24, "#f04848", 0.9) +
                            glow(40, 26, 24, "#f04848", 0.9)),
             "Fearful": (eye(-26, 1.25, iris=4.5) + eye(26, 1.25, iris=4.5), brows((-24, -34, -42), (-42, -34, -24)),
                         path("M-18 58Q-9 44 0 50Q9 44 18 58Q0 68-18 58Z", "#5c2020", stroke=lip, stroke_width=4) +
                         path("M58-26Q70-4 58 0Q46-4 58-26Z", "#80d0f8")),
             "Surprised": (eye(-26, 1.3) + eye(26, 1.3), brows((-36, -48, -40), (-40, -48, -36)),
                           oval(0, 54, 10, 13, "#5c2020", stroke=lip, stroke_width=4))}
    return "".join(looks[name]) + line("M-4 24Q0 30 6 25", ink, 3.5, opacity=0.6)


def bust(skin, behind, clothes, before):
    """The bridge of the nose is at 0, -58; the bust ends at 165."""
    return group(behind, path("M-22-20H22L26 60H-26Z", skin), clothes, oval(-59, -52, 10, 15, skin), oval(59, -52, 10, 15, skin),
                 path("M-58-70C-58-136 58-136 58-70C58-20 34 12 0 12C-34 12-58-20-58-70Z", skin), before)


def shoulders(color, neck=""):
    return path("M-104 170C-104 86-66 58-28 48H28C66 58 104 86 104 170Z", color) + neck


def zeviva_interrogation():
    """Five guests of a ball, in the order of their names in the code."""
    folder = "Ostrevel/ZevivaInterrogation/"
    tie = path("M-24 52L24 76V52L-24 76Z", "#101018")
    shirt = path("M-26 48L0 108L26 48Z", "#ffffff")
    people = {"mallory": ("#f4cca8", "#2c1810", "#c01830",
                          path("M-72 20C-92-150 92-150 72 20Q50 40 40-20H-40Q-50 40-72 20Z", "#30181c"),
                          shoulders(slant("#d02848", "#8c1430"),
                                    path("M-34 50Q0 92 34 50L20 48Q0 70-20 48Z", "#f4cca8") +
                                    "".join(circle(x, 66 + 12 - abs(x) * 0.45, 5.5, "#fffaf0", stroke="#c8b8a8", stroke_width=1)
                                            for x in range(-30, 31, 10))),
                          path("M-62-64C-66-140 66-140 62-64Q50-108 6-104Q-40-100-62-64Z", "#402024") +
                          at(0, 17,
                             path("M-84-104Q0-176 84-108Q40-124 0-122Q-44-122-84-104Z", "#c01830") +
                             line("M40-132Q80-172 96-130", "#f0d060", 8))),
              "mark": ("#f8d4b4", "#6c4420", "#b86858", "", shoulders("#20242c", shirt + tie),
                       path("M-62-66C-70-150 70-154 62-66Q52-96 44-102Q0-84-44-104Q-56-92-62-66Z", slant("#f0c860", "#b8882c"))),
              "owen": ("#ecc0a0", "#50484c", "#a86058", "",
                       shoulders(slant("#2c6c4c", "#184030"), shirt + path("M-8 62H8L12 100L0 116L-12 100Z", "#c89030")),
                       path("M-62-56Q-72-92-52-108Q-58-80-50-70Q-54-40-62-56ZM62-56Q72-92 52-108Q58-80 50-70Q54-40 62-56Z",
                            "#d8d4d0") +
                       path("M-54-100Q0-134 54-100Q0-116-54-100Z", "#d8d4d0") +
                       path("M0-26Q-16-34-42-12Q-20-4 0-16Q20-4 42-12Q16-34 0-26Z", "#e0dcd8")),
              "nora": ("#a86c44", "#28140c", "#8c2c34",
                       "".join(circle(60 * math.cos(a / 5), -78 + 52 * math.sin(a / 5), 34, "#24140c") for a in range(-18, 3, 2)),
                       shoulders(slant("#f4c030", "#c87c18"), path("M-32 50Q0 84 32 50L20 48Q0 62-20 48Z", "#a86c44")),
                       path("M-60-74C-56-140 56-140 60-74Q40-112 0-108Q-40-112-60-74Z", "#24140c") +
                       circle(-62, -26, 7, "#f8e070") + circle(62, -26, 7, "#f8e070")),
              "ben": ("#e8b48c", "#38201c", "#a05048", "",
                      shoulders("#585c68",
                                path("M-52 56L-24 170H24L52 56L26 48L0 96L-26 48Z", "#f4f4f0") + tie +
                                line("M0 100V160", "#c0c0b8", 3, stroke_dasharray="1 18")),
                      path("M-62-62C-66-150 66-150 62-62L54-92Q0-112-54-92Z", "#5c2c18") +
                      path("M-58-50C-58 22-30 30 0 30C30 30 58 22 58-50Q46-18 26-22Q0-30-26-22Q-46-18-58-50Z", "#5c2c18") +
                      oval(0, -4, 25, 14, "#e8b48c"))}
    for name, (skin, ink, lip, behind, clothes, before) in people.items():
        figure = raised(bust(skin, behind, clothes, before), depth=3, shadow=0)
        keep(f"{folder}{name}.png", centred(220, 340), figure)
        faded = toned(painted(220, 340, figure, at(0, -58, mood("Thinking", ink, lip))), "#141c2c", "#8494ac")
        store(f"{folder}{name}-faded.png", faded)
        for each in MOODS:
            keep(f"{folder}{name}-{each.lower()}.png", centred(150, 150), mood(each, ink, lip))
    cap = (raised(rect(-58, -21, 32, 42, down("#f4f0e8", "#a8a49c", "#68645c"), 5), depth=2, shadow=0) +
           line("M-50-17V17M-42-17V17M-34-17V17", "#68645c", 3))
    fuse = at(0, 0, rect(-30, -17, 60, 34, "#d8f0fc", stroke="#5c98b0", stroke_width=3),
              line("M-28 4Q-14-12 0 2T28-2", "#c84020", 4), line("M-22-9H18", "#ffffff", 5), cap, at(0, 0, cap, flip=True),
              turn=-32)
    showcase = (path("M-46 20L-40 54H40L46 20Z", "#8c5430") + oval(0, 16, 26, 9, "#a02838") +
                at(0, -2, path("M-15-8L-7-18H7L15-8L0 12Z", "#e83050")) +
                path("M-46 20V-50H46V20Z", "#a0dcf030", stroke="#5c98b0", stroke_width=5) +
                line("M-34-22L-16-40M-34-4L0-40", "#ffffff", 5))
    things = [emoji("📜", 0, 0, 92), emoji("📷", 0, 0, 92), fuse, emoji("🍽️", 0, 0, 92), showcase, emoji("💌", 0, 0, 92),
              emoji("🧾", 0, 0, 92)]
    for number, thing in enumerate(things):
        keep(f"{folder}item{number}.png", centred(160, 160),
             raised(path(box(140, 140, 22), slant("#d4bc88", "#a88c58")), depth=5, shadow=5), thing)
    heights = "".join(line(f"M-540 {y}H540", "#38445c", 4 if n % 2 else 8) for n, y in enumerate(range(-330, 60, 62)))
    desk = raised(grained("0.01 0.12", 0.35, rect(-560, 86, 1120, 320, down("#6c4830", "#482c1c"))), depth=5)
    machine = raised(rect(214, 104, 304, 252, slant("#98a4b0", "#586470"), 22), depth=6, shadow=8) + "".join(
        circle(x, y, 7, "#384450") for x in (234, 498) for y in (124, 336))
    keep(folder + "room.jpg", BOARD, rect(*BOARD, down("#b4bccc", "#8c98b0")), heights,
         *(rect(x, -370, 150, 460, "#ffffff14") for x in (-440, -10, 330)), desk,
         sunk(rect(-526, 112, 716, 234, "#2c1c14", 18), depth=7), machine, vignette())
    keep(folder + "lens.png", centred(190, 190), line("M34 34L76 76", "#c88838", 22),
         circle(-8, -8, 52, "#d8f0fca0", stroke="#3c88e0", stroke_width=15), line("M-36-18Q-30-36-14-40", "#ffffff", 8))


def harare_camera_evidence():
    """Nine shots of street cameras. The suspect has a red cap, a moustache and a yellow scarf."""
    folder = "Ostrevel/HarareCameraEvidence/"
    wall = {"market": rect(-290, -195, 580, 390, "#e8d8a8") +
            "".join(path(f"M{x}-195h58l-8 84q-21 18-42 0Z", "#d85040" if i % 2 else "#f8f4e8")
                    for i, x in enumerate(range(-290, 290, 58))) +
            "".join(emoji(fruit, x, 110, 66) for fruit, x in zip("🍎🍋🥕🍉🍆", (-240, -160, 160, 230, 80))) +
            rect(-290, 140, 580, 60, "#8c5c34"),
            "harbour": rect(-290, -195, 580, 390, down("#a8d8f0", "#e8f4f8")) + rect(-290, 20, 580, 180, "#3884b0") +
            emoji("🚢", -170, -10, 170) + emoji("⛵", 200, 0, 110) + rect(-290, 120, 580, 80, "#9c8468") + emoji("⚓", 232, 140, 70),
            "station": rect(-290, -195, 580, 390, "#8c98a8") + emoji("🚆", -190, 20, 190) + emoji("🕙", 200, -120, 80) +
            rect(-290, 110, 580, 90, "#5c6470") + line("M-290 118H290", "#f4d040", 8) + emoji("🧳", 214, 96, 84),
            "bank": rect(-290, -195, 580, 390, "#d8d0c0") +
            "".join(rect(x, -120, 44, 270, across("#f8f4e8", "#a8a090"), 4) for x in (-270, -170, 130, 230)) +
            rect(-290, -195, 580, 66, "#b8ac98") + emoji("💰", 0, -158, 56) + rect(-290, 150, 580, 50, "#8c8474"),
            "museum": rect(-290, -195, 580, 390, "#7c3c44") + emoji("🖼️", -200, -70, 130) + emoji("🖼️", 204, -90, 110) +
            emoji("🏺", -212, 92, 110) + emoji("🗿", 214, 84, 120) + rect(-290, 140, 580, 60, "#50282c")}

    def person(scarf, beard, skin="#d8a078", lady=False):
        beards = {"moustache": path("M0-26Q-16-34-40-14Q-20-6 0-16Q20-6 40-14Q16-34 0-26Z", "#3c2418"),
                  "full": path("M-58-50C-58 24-30 34 0 34C30 34 58 24 58-50Q46-18 26-24Q0-32-26-24Q-46-18-58-50Z", "#3c2418") +
                  oval(0, -5, 25, 13, skin)}
        cap = path("M-62-80C-64-144 64-144 62-80Z", "#d03028") + path("M-66-84H84Q92-68 70-70H-62Z", "#d03028")
        glasses = ("".join(circle(x, -56, 18, "#20283060", stroke="#202020", stroke_width=5) for x in (-26, 26)) +
                   line("M-7-56H7", "#202020", 5))
        behind = path("M-66 30C-90-150 90-150 66 30Q44 40 40-20H-40Q-44 40-66 30Z", "#6c3c20")
        cloth = shoulders("#44546c", path("M-42 44Q0 74 42 44L46 68Q0 100-46 68ZM16 76L48 74L44 140H14Z", scarf))
        return raised(bust(skin, behind if lady else "", cloth, beards.get(beard, "")) +
                      at(0, -56, mood("Arrogent", "#2c1c14", "#8c4c40")) + (glasses if lady else "") + cap, depth=2, shadow=4)
    suspect = person("#f8cc30", "moustache")
    shots = [("market", suspect), ("harbour", suspect), ("station", suspect), ("market", person("#f8cc30", "full", "#8c5a38")),
             ("bank", suspect), ("museum", person("#f8cc30", "", lady=True)), ("museum", suspect), ("harbour", suspect),
             ("bank", suspect)]
    for number, (place, who) in enumerate(shots):
        side = (-70, 60, 40, -20, 0, 30, -40, 0, -10)[number]
        keep(f"{folder}shot{number}.jpg", centred(560, 370), wall[place], at(side, 58, who, scale=0.98, flip=number % 3 == 2),
             "".join(line(f"M-290 {y}H290", "#00000018", 3, "butt") for y in range(-185, 190, 8)),
             line("M-262-140V-168H-230M262-140V-168H230M-262 140V168H-230M262 140V168H230", "#ffffffc0", 6),
             circle(236, -146, 9, "#f02818"))
    keep(folder + "wanted.png", centred(230, 290), raised(rect(-106, -136, 212, 272, "#f0e0bc", 4), depth=1, shadow=5),
         rect(-88, -118, 176, 196, "#b8a888"),
         group(at(0, 6, suspect, scale=0.82), clip_path=clipping(rect(-88, -118, 176, 196, "#000"))),
         circle(0, -130, 9, "#d02818"))
    photo = path("M-92-68H92V68H-92ZM-80-57V57H80V-57Z", "{}")
    for name, color, sign in (("plain", "#f8f4ea", ""), ("green", "#34b048", line("M-13 1L-4 11L15-11", "#ffffff", 7)),
                              ("red", "#e03428", line("M-11-11L11 11M-11 11L11-11", "#ffffff", 7))):
        keep(f"{folder}border-{name}.png", centred(220, 170), raised(photo.replace("{}", color), depth=2, shadow=4),
             at(80, -56, circle(0, 0, 24, color, stroke="#ffffff", stroke_width=4), sign) if sign
             else circle(0, -62, 7, "#d02818"))
    keep(folder + "seen.png", centred(200, 140), path("M-96-66H96V66H-96ZM-84-54V54H84V-54Z", "#ffd840"))
    keep(folder + "marked.png", centred(200, 140), at(66, -40, circle(0, 0, 24, "#2c58b0", stroke="#ffffff", stroke_width=4)),
         emoji("📌", 66, -40, 32))
    cork = grained("0.5", 0.5, rect(-522, -352, 660, 704, "#c08c54"))
    keep(folder + "office.jpg", BOARD, rect(*BOARD, "#3c4c54"), shadow(-534, -362, 686, 724), cork,
         path("M-540-370H156V370H-540ZM-516-346V346H132V-346Z", slant("#a06c3c", "#6c4424")), vignette())
    keep(folder + "monitor.jpg", BOARD, rect(*BOARD, down("#1c2430", "#0c1018")),
         rect(-526, -356, 1052, 712, "none", 24, stroke="#48586c", stroke_width=8),
         *(line(f"M-520 {y}H520", "#ffffff05", 2) for y in range(-350, 350, 8)))


def baku_monitor():
    """An old monitor on a desk at night. The lines on its screen run through the three rows and both diagonals of the numbers."""
    folder = "Ostrevel/BakuMonitor/"
    neon, screen = "#5fe6ff", path(box(884, 552, 36), radial((0, "#14505e"), (0.6, "#0a2a38"), (1, "#041018"), x=0.4, reach=0.7))
    lines = "M-398 -200H62M-398 -50H62M-398 100H62M-402 -277L52 177M-402 177L52 -277"
    scan = "".join(line(f"M-440 {y}H440", "#00000030", 2, "butt") for y in range(-274, 276, 7))
    plastic = slant("#e8e0cc", "#a89c84")
    keys = "".join(raised(rect(-352 + 46 * column + 12 * row, 322 + 27 * row, 40, 23, "#f4eee0", 4), depth=2, shadow=1)
                   for row in range(2) for column in range(14))
    lights = glow(-520, -380, 420, "#ffc878", 0.5) + glow(540, -360, 380, "#4878d8", 0.45)
    mug = (raised(path("M-34 -40H34V30Q34 42 20 42H-20Q-34 42 -34 30Z", across("#c84838", "#f08070", "#a83028")),
                  line("M34 -22Q62 -22 60 2T32 24", "#c84838", 10), depth=4, shadow=5) +
           oval(0, -40, 33, 8, "#3c1c10"))
    keep(folder + "monitor.jpg", BOARD, rect(*BOARD, down("#28304c", "#181c30")), lights,
         grained("0.004 0.09", 0.4, rect(-540, 272, 1080, 98, down("#a0683c", "#5c3018"))), shadow(-200, 262, 400, 34, 16),
         raised(path("M-150 240H150L190 296H-190Z", plastic), depth=4, shadow=4),
         raised(grained("0.5", 0.06, path(box(996, 640, 44), plastic, transform="translate(0 -44)")), depth=8, shadow=8),
         at(0, -50, sunk(path(box(916, 584, 46), "#5c5444"), depth=6), sunk(screen, depth=9),
            group(scan, clip_path=clipping(path(box(884, 552, 36), "#fff"))),
            path("M-420 -180Q-424 -258 -350 -260H-90Q-330 -236 -420 -180Z", "#ffffff12")),
         blurred(5, line(lines, neon, 9, opacity=0.5)), line(lines, neon, 4),
         *(rect(185, y, 230, height, "#04101a", 12, stroke=neon, stroke_width=3) for y, height in ((-250, 230), (10, 90))),
         at(300, -135, blurred(6, line("M-45 -15V-50A45 45 0 0 1 45 -50V-15", neon, 16, opacity=0.6)),
            line("M-45 -15V-50A45 45 0 0 1 45 -50V-15", neon, 13),
            raised(rect(-66, -18, 132, 100, slant("#48c8e0", "#146478"), 12), depth=4, shadow=0), circle(0, 22, 12, "#04101a"),
            path("M-5 26H5L10 54H-10Z", "#04101a")),
         *(circle(x, 55, 8, "#2f8296") for x in (240, 280, 320, 360)),
         raised(circle(452, 254, 9, "#58ff98"), depth=2, shadow=0), glow(452, 254, 26, "#58ff98", 0.7),
         raised(rect(-372, 308, 680, 90, plastic, 10), depth=4, shadow=5), keys, at(430, 320, mug))


def make():
    zeviva_interrogation()
    harare_camera_evidence()
    baku_monitor()
