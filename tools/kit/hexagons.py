"""Two of the pictures cut into seven hexagons each: the middle one, then clockwise from the upper right."""
import json
import math

from PIL import Image, ImageDraw

from draw import KIT

RADIUS, CELL = 137, 280


def hexagon(radius):
    fine = Image.new("L", (CELL * 4, CELL * 4))
    ImageDraw.Draw(fine).regular_polygon((CELL * 2, CELL * 2, radius * 4), 6, rotation=30, fill=255)
    return fine.resize((CELL, CELL), Image.LANCZOS)


def make():
    for name in "valley", "harbour":
        picture = Image.open(KIT / f"pictures/{name}.jpg").convert("RGBA")
        sheet = Image.new("RGBA", (CELL * 7, CELL))
        for i in range(7):
            reach, angle = (i > 0) * RADIUS * math.sqrt(3), math.radians(60 * i - 30)
            x, y = round(360 + reach * math.sin(angle)) - CELL // 2, round(360 - reach * math.cos(angle)) - CELL // 2
            piece = picture.crop((x, y, x + CELL, y + CELL))
            piece.putalpha(hexagon(RADIUS - 2))
            sheet.paste(piece, (CELL * i, 0))
        sheet.quantize(256, Image.FASTOCTREE).save(KIT / f"pictures/{name}-hexagons.png", optimize=True)
