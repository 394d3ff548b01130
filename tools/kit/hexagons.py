"""The visions that are cut into hexagons, each whole and as a sheet of its pieces, row by row."""
import math
from random import seed

from PIL import Image, ImageDraw

from draw import KIT
from pictures import *

FOLDER = KIT.parent / "puzzles/Dunmarra"


def manor():
    """A haunted house at night."""
    def wing(x, top, width, roof):
        windows = [lit_window(x + side * width * 0.24, y, width * 0.2, 46, color) for side in (-1, 1)
                   for y, color in [(top + 78, "#ffc866"), (top + 160, "#ffc866")]]
        return "".join([rect(x - width / 2, top, width, 560 - top, across("#584a78", "#34284c")),
                        path(f"M{x - width / 2 - 16} {top}L{x} {top - roof}L{x + width / 2 + 16} {top}Z",
                             across("#8c3c5c", "#4c1c38")),
                        *windows])
    fence = ([line(f"M{x} 610V545l5-12 5 12V610", "#141022", 5) for x in range(10, 250, 24)] +
             [line("M0 562H250M0 598H250", "#141022", 4)])
    return [rect(0, 0, 720, 720, down("#3c54ac", "#8068c0", "#d878a0", "#f8b070")), stars(110, 0, 0, 720, 260),
            moon(545, 130, 72, "#fff4c8"),
            *[cloud(x, y, size, down("#a884c8", "#5c4490")) for x, y, size in [(100, 120, 0.8), (660, 250, 0.7), (420, 60, 0.5)]],
            ridge(0, 720, 420, 50, down("#9878b8", "#5c4488")), ridge(0, 720, 520, 20, down("#4c8468", "#28584c"), 0.3),
            wing(242, 300, 106, 120), wing(480, 330, 110, 80), wing(360, 240, 130, 130), arch(360, 560, 56, 100, "#1c1028"),
            arch(360, 560, 40, 86, down("#ffe8a0", "#f88838")),
            path("M330 558H390Q420 640 520 720H250Q330 640 330 558Z", down("#e8b878", "#785068")),
            bare_tree(640, 600, 92, -4, 22, "#1c1430"), bare_tree(80, 560, 74, 6, 17, "#241a3c"), *fence,
            things(("🦇", 200, 90, 84, -12), ("🦇", 300, 150, 56, 14), ("🧙", 455, 205, 88, -10), ("🦉", 75, 330, 78),
                   ("🕸️", 640, 400, 88), ("👻", 165, 470, 104, -8), ("🐈", 570, 500, 86), ("🎃", 130, 640, 100),
                   ("🪦", 560, 600, 100), ("🐸", 235, 655, 66), ("🕯️", 450, 600, 62), ("🌹", 460, 680, 66), ("🐺", 335, 640, 84),
                   ("🕷️", 620, 320, 50))]


def winter():
    """A village in the snow, with northern lights."""
    def cottage(x, y, size, color):
        return at(x, y, rect(-46, -60, 92, 76, across(color, "#5c3848")), path("M-62-52L0-112 62-52Z", "#f8fcff"),
                  path("M-50-52L0-98 50-52Z", "#a84848"), lit_window(-22, -8, 22, 34), rect(6, -34, 24, 50, "#40241c"),
                  rect(22, -112, 14, 36, "#804848"), scale=size)
    lights = [path(f"M-60 {y}Q180 {y - 120} 360 {y}T780 {y - 30}V{y + 60}Q540 {y + 130} 360 {y + 80}T-60 {y + 90}Z",
                   down(color + "00", color + "b0", color + "00"))
              for y, color in [(90, "#50f8a8"), (150, "#58c8f8"), (60, "#c878f8")]]
    return [rect(0, 0, 720, 720, down("#0c1c58", "#2c5c9c", "#b8d8f0")), stars(130, 0, 0, 720, 300), blurred(9, *lights),
            ridge(0, 720, 330, 90, down("#f8fcff", (0.2, "#a8c0e8"), "#6880b8")),
            ridge(0, 720, 430, 24, down("#f0f8ff", "#a8c8e8"), 0.3),
            *[fir(x, y, uniform(80, 120), choice(["#1c5858", "#287068"]))
              for x, y in [(40, 420), (95, 440), (150, 425), (590, 430), (640, 445), (690, 425)]],
            oval(370, 590, 210, 74, "#e8f8ff"), oval(370, 592, 196, 64, slant("#a8e0f8", "#5898d0", "#c8f0ff")),
            cottage(285, 450, 1, "#f8c878"), cottage(455, 440, 0.85, "#88c8a8"),
            things(("🌙", 560, 80, 84), ("🎅", 150, 110, 80), ("🦌", 240, 130, 80, 0, True), ("🦉", 360, 200, 70),
                   ("🎈", 500, 220, 62), ("🦅", 110, 270, 76), ("🐺", 600, 320, 76), ("⛄", 130, 560, 130), ("🐧", 300, 585, 74),
                   ("⛸️", 440, 595, 66), ("🎄", 600, 540, 140), ("🛷", 230, 670, 92), ("🎁", 520, 660, 72), ("🦊", 390, 680, 70)),
            *[circle(uniform(0, 720), uniform(0, 720), uniform(1.5, 4), "#ffffffc0") for _ in range(90)]]


def hexagon(cell, radius):
    fine = Image.new("L", (cell * 4, cell * 4))
    ImageDraw.Draw(fine).regular_polygon((cell * 2, cell * 2, radius * 4), 6, rotation=30, fill=255)
    return fine.resize((cell, cell), Image.LANCZOS)


def cut(board, radius, rows):
    picture = Image.open(FOLDER / board / "vision.jpg").convert("RGBA")
    middles = [(360 + (i - (count - 1) / 2) * radius * math.sqrt(3), 360 + (row - (len(rows) - 1) / 2) * radius * 1.5)
               for row, count in enumerate(rows) for i in range(count)]
    cell = 2 * radius + 6
    sheet = Image.new("RGBA", (cell * len(middles), cell))
    for number, (x, y) in enumerate(middles):
        left, top = round(x) - cell // 2, round(y) - cell // 2
        piece = picture.crop((left, top, left + cell, top + cell))
        piece.putalpha(hexagon(cell, radius - 3))
        sheet.paste(piece, (cell * number, 0))
    sheet.quantize(256, Image.FASTOCTREE).save(FOLDER / board / "pieces.png", optimize=True)


def make():
    for board, picture, radius, rows in ("HexagonSwap", manor, 82, [3, 4, 5, 4, 3]), ("VisionTiles", winter, 137, [2, 3, 2]):
        seed(board)
        save(f"../puzzles/Dunmarra/{board}/vision.jpg", (0, 0, 720, 720), *picture())
        cut(board, radius, rows)
