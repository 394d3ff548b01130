"""The games' title pictures on the home page: a lettered one and a tall one, each a part of the scene behind the game's
boards."""
from random import seed

from boards import *


def detective(x, y, scale):
    ink = "#03060d"
    coat = ("M-13-196H13L16-184 27-190 25-174Q44-168 46-146"
            "L54-96 42-84 50-38 24-34 21-6 36-2V4H6L3-34H-5L-9 4H-38V-2L-24-6-26-34-58-44"
            "-42-86-52-98-45-146Q-43-168-24-174L-27-190-15-184Z")
    hat = "M-38-206Q-24-214-19-215L-15-236Q0-230 15-237L20-215Q32-214 40-209Q2-197-38-206Z"
    return at(x, y, oval(30, 4, 110, 9, "#00000090"),
              *[at(dx, 0, path(coat, fill), oval(0, -200, 14, 17, fill), path(hat, fill))
                for dx, fill in [(-2.5, "#ffcf7a"), (0, ink)]],
              scale=scale)


def jigsaw(x, y, scale, turn, *colors):
    side = "l38 0c8 0 4-8 1-14c-6-18 28-18 22 0c-3 6-7 14 1 14l38 0"
    outline = (
        f"M-50-50{side}v38c0 8 8 4 14 1c18-6 18 28 0 22c-6-3-14-7-14 1v38h-38c-8 0-4-8-1-14c6-18-28-18-22 0c3 6 7 14-1 14h-38"
        "v-38c0-8 8-4 14-1c18 6 18-28 0-22c-6 3-14 7-14-1Z")
    return (glow(x, y, 170 * scale, colors[1], 0.55) +
            at(x, y, raised(path(outline, slant(*colors)), depth=3, turns=True), scale=scale, turn=turn))


def puzzles():
    return [*heavens(), jigsaw(610, -10, 1.7, -16, "#fff0c0", "#e8b048"), jigsaw(880, -110, 1, 20, "#c8f4ff", "#48a8e0"),
            jigsaw(400, -130, 0.75, 32, "#ffd0f0", "#c860b8")]


def street():
    return [*city(), moon(-410, -120, 52, "#dfeaff"), glow(-660, 300, 330, "#ffcf7a", 0.6), detective(-640, 500, 1.9)]


def red_city():
    return [group(*city(), style="filter: hue-rotate(110deg) saturate(1.3)")]


def campus():
    return [*college(), moon(470, -190, 80, "#dcf4e4")]


def keep():
    return [*castle(), glow(400, -10, 420, "#ffe8b0", 0.8), circle(400, -10, 50, "#fff4d0")]


# The scene; the name and its colours; the middle of the lettered picture and its width; the middle of the tall one.
POSTERS = {
    "OZ": (street, "Ostrevel", ("#ffffff", "#a8c8f0"), (-600, 190, 1090), -670),
    "KH": (jungle, "Korvanth", ("#fffbd8", "#c8d880"), (740, 130, 1060), 790),
    "BX": (palace, "Beltrava", ("#fff4d0", "#ffb858"), (740, 110, 1070), 790),
    "NW": (puzzles, "Nimbrel", ("#ffffff", "#c0b4f8"), (700, 130, 1060), 690),
    "DQ": (campus, "Dunmarra", ("#f0fff8", "#7ce0c0"), (750, 70, 1050), 700),
    "KH2": (keep, "Tavrenne", ("#fff4dc", "#f0b070"), (720, 15, 1110), 700),
    "OZ2": (red_city, "Ostrevel II", ("#ffffff", "#f0b0d8"), (640, 20, 1200), 700),
}


def lettering(name, colors):
    """For a picture of 800 x 600."""
    def letters(**more):
        return element("text", name.upper(), x=403, y=540, font_family="Noto Serif Display, Noto Serif", font_weight="bold",
                       font_size=min(96, 900 // len(name)), letter_spacing=6, text_anchor="middle", **more)
    rule = line("M190 568H380M420 568H610", colors[1], 2, opacity=0.8) + at(400, 568, path(star(4, 11, 5), colors[1]))
    return (rect(0, 340, 800, 260, down("#04070f00", "#04070fa0", "#04070fe8")) +
            blurred(7, letters(fill="#000", stroke="#000", stroke_width=8)) +
            letters(fill=down(colors[0], colors[0], colors[1])) + rule)


def make():
    for game, (scene, name, colors, (x, y, width), middle) in POSTERS.items():
        seed(game)
        parts = "".join(scene())
        zoom = 800 / width
        save(f"../home/posters/{game}.jpg", (0, 0, 800, 600), at(400 - x * zoom, 300 - y * zoom, parts, scale=zoom),
             lettering(name, colors))
        save(f"../home/posters/{game}-tall.jpg", (middle - 380, -470, 760, 1064), parts, zoom=0.8)
