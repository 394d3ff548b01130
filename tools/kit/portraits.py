"""The two people of Dunmarra's first chapter. Each looks to the right, in a box of 440 x 560 round the bridge of the nose."""
from draw import *

BOX = (-220, -230, 440, 560)


def eye(x, iris, lid, opening=1, size=1):
    white = f"M-21 2Q-12 {-19 * opening} 4 {-16 * opening}Q17 {-13 * opening} 21 3Q2 {15 * opening} -21 2Z"
    return at(x, 0, path(white, "#fffaf2"), circle(4, -2, 11, radial(iris, iris, lid)), circle(4, -2, 5.5, "#15101c"),
              circle(8, -7, 3.4, "#ffffff"),
              line(f"M-23 2Q-12 {-20 * opening} 4 {-17 * opening}Q17 {-14 * opening} 23 2", lid, 4.5), scale=size)


def tamsin(mood):
    hair, skin, dark = slant("#c8622e", "#7c2c1c"), radial("#ffe2c6", "#f6c8a4", "#dc9c7c", x=0.6, y=0.45, reach=0.65), "#4a2018"
    mouth = {"calm": path("M-6 76Q10 70 18 73Q26 69 40 73Q20 92-6 76Z", "#cc6a64") + line("M-8 75Q16 83 42 72", "#8c3838", 3),
             "startled": oval(18, 81, 12, 14, "#6c2428", stroke="#cc6a64", stroke_width=4),
             "glad": path("M-14 68Q18 76 47 65Q40 98 17 98Q-6 96-14 68Z", "#7c282c", stroke="#cc6a64", stroke_width=3) +
             path("M-9 71Q18 78 43 68L39 79Q18 86-4 80Z", "#ffffff")}[mood]
    lift, opening = (-11, 1.25) if mood == "startled" else (0, 1)
    return group(
        path("M0-172C-90-176-138-100-132-10C-130 40-160 70-146 118C-136 160-90 172-60 160"
             "L70 160C116 168 146 136 136 96C128 60 122 40 124-20C126-110 84-170 0-172Z", down("#a04424", "#561c16")),
        path("M-196 330C-192 236-150 196-62 168L66 168C150 194 186 238 192 330Z", slant("#3c8088", "#183c50")),
        line("M-128 250Q-118 290-122 330M132 250Q124 290 128 330", "#102c3c", 4),
        path("M-62 168L-108 208-72 232-84 252-10 330H20L88 250 76 232 110 206 66 168Z", slant("#4c98a0", "#24546c")),
        path("M-34 80H40L44 170H-40Z", down("#c8866c", "#f0bc9c")), path("M14 190L66 184 80 330H22Z", down("#b87c20", "#e8b040")),
        line("M20 262L72 256M22 296L76 290", "#8c2c30", 13, "butt"),
        path("M-66 134Q0 166 68 132Q92 158 80 190Q4 240-78 190Q-90 158-66 134Z", slant("#f8cc5c", "#c88828")),
        line("M-70 160Q0 200 76 158M-56 188Q0 212 50 194", "#a86c1c", 3.5), oval(-84, 22, 15, 23, "#eab090"),
        circle(-85, 46, 6, "#ffd868"),
        path("M-84-40C-88-120 96-130 96-36C98 0 96 30 86 58C74 96 44 124 18 124C-16 124-62 98-76 56Q-86 20-84-40Z", skin),
        glow(-38, 46, 44, "#f07868", 0.55), glow(68, 44, 32, "#f07868", 0.55),
        *[circle(x, y, 1.8, "#b86c48") for x, y in [(-44, 34), (-32, 40), (-22, 32), (-50, 44), (54, 34), (64, 40), (72, 32)]],
        eye(-28, "#58a068", dark, opening), eye(56, "#58a068", dark, opening, 0.92),
        line(f"M-54 {-30 + lift}q22-15 46-4M36 {-34 + lift}q22-11 42 3", "#8c3c20", 5.5),
        line("M24 14Q34 40 30 47Q22 54 10 49", "#cc8868", 3.5), mouth,
        path("M40-112C14-62-40-52-74-36C-80-10-80 10-76 40C-112 0-122-70-84-122"
             "C-44-172 60-172 98-112C122-72 116-10 94 44C98-10 90-70 40-112Z", hair),
        line("M24-120Q-20-76-78-62M0-134Q-60-112-94-56M58-120Q96-84 102-30M-112 40Q-134 90-112 132M112 60Q126 104 104 134",
             "#e88c4c90", 4),
        at(-14, -136, path("M-116 22C-140-40-40-70 30-60C110-50 140-6 106 16Q0-22-116 22Z", slant("#b03c50", "#601830")),
           line("M-108 22Q0-20 102 16", "#481020", 9), line("M4-62l5-16", "#601830", 9), turn=-10))


def pell(mood):
    skin, white, ink = radial("#e4fff6", "#a8e8dc", "#68b4bc", x=0.6, y=0.4, reach=0.7), slant("#ffffff", "#a8dce0"), "#285468"
    brows = {"sad": "M-58-24Q-30-30-8-48M34-48Q56-30 82-26", "glad": "M-58-34Q-34-56-8-42M34-42Q58-56 82-34"}[mood]
    mouth = {"sad": line("M2 96Q18 86 36 96", ink, 4), "glad": path("M-8 82H46Q40 110 19 110Q-2 110-8 82Z", ink)}[mood]
    tuft = path("M0-50Q-40-70-52-44Q-30-42-34-34Q-68-30-62 2Q-44-12-38-4Q-58 18-36 44Q-26 22 4 30Z", white)
    return group(path("M-196 330C-190 230-150 190-56 156H64C150 190 186 232 192 330Z", down("#5ca8b4", "#2c647ce0")),
                 path("M-46 150H56L36 330H-20Z", white),
                 path("M-56 156L-112 204-84 226-96 246-20 330-30 200ZM64 156L116 204 90 226 100 246 36 330 42 200Z",
                      down("#80ccd0", "#40849c")),
                 path("M-40 90H48V160L6 184-40 160Z", "#78bcc0"),
                 path("M-48 128L6 176-30 196-58 160ZM56 128L6 176 42 196 66 160Z", "#f0fffc"),
                 path("M6 192L-42 170V220ZM6 192L54 170V220Z", "#6c64b0"), circle(6, 193, 11, "#8880cc"), circle(8, 250, 5, ink),
                 circle(8, 290, 5, ink), at(-74, -14, tuft), at(84, -16, tuft, flip=True, scale=0.85),
                 oval(-82, 24, 16, 26, "#88ccc8"),
                 path("M-82-40C-84-140 96-140 94-40C98 10 92 50 78 80C62 116 40 130 16 130C-16 130-56 110-72 66Q-86 20-82-40Z",
                      skin),
                 path("M-12 114Q18 124 48 112Q44 150 20 176Q-8 150-12 114Z", white),
                 line("M-30-66Q10-76 54-66M-48 30q18 9 34 2M42 32q16 7 32-2", "#68b0b8", 3), eye(-28, "#58a8d0", ink, 0.85, 0.88),
                 eye(56, "#58a8d0", ink, 0.85, 0.82),
                 *[circle(x, 0, r, "#ffffff30", stroke="#d8c078", stroke_width=4) for x, r in [(-28, 33), (58, 30)]],
                 line("M5-4Q16-12 28-4M-61-4L-84 2", "#d8c078", 4), line(brows, "#78b4c0", 15), line(brows, "#ffffff", 11), mouth,
                 path("M20 58C-10 46-30 84-66 62C-56 100 0 96 20 76C40 96 88 96 96 58C66 82 48 46 20 58Z", white,
                      stroke="#78b4c0", stroke_width=2),
                 path("M14 4Q44 40 40 52Q24 68 2 54Q12 34 14 4Z", slant("#d0f8ec", "#80c4c4")),
                 at(2, -112, path("M-80 30L-72-24H80L86 30Q0 0-80 30Z", "#306078"),
                    path("M-150-26L6-68 156-28 0 6Z", slant("#5ca0b4", "#2c5870")), line("M4-32L-116-18V36", "#e8d088", 4),
                    path("M-122 34H-110L-104 78H-128Z", "#e8d088"), turn=-6))


def haunting(*parts):
    return blurred(12, group(*parts, opacity=0.7)) + group(*parts, opacity=0.93)
