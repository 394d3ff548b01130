"""The scraps of the torn book, and the pages that they were torn from. Places and angles are those of its board."""
import random
from pathlib import Path

from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageFont

CONTENT = Path(__file__).resolve().parents[2] / "content"
FOLDER = CONTENT / "puzzles/Dunmarra/TornPicture"
SIDE, SCRAP, FINE = 450, 220, 2  # pixels of a picture and of a scrap's square; how much finer they are worked
FOOT = 60  # pixels below a picture, with its number
FONT = "/usr/share/fonts/truetype/noto/NotoSerif-Bold.ttf"
COUNT = 3  # scraps in a row
ANGLES = [7, -12, 9, 0, -8, 12, -6, 10, -10]  # by scrap


def before(tear, chance):
    """What lies to the left of a tear from top to bottom. The last one is the picture's edge."""
    side, off, points = SIDE * FINE, 0, []
    for y in range(0, side + 16, 16):
        off = off * 0.85 + chance.uniform(-14, 14) * (tear < COUNT)
        points.append((side * tear / COUNT + off, y))
    mask = Image.new("L", (side, side))
    ImageDraw.Draw(mask).polygon([(0, 0), *points, (0, side)], 255)
    return mask


def strips(chance):
    tears = [Image.new("L", (SIDE * FINE,) * 2), *(before(tear, chance) for tear in range(1, COUNT + 1))]
    return [ImageChops.subtract(right, left) for left, right in zip(tears, tears[1:])]


def tear(name, number, missing):
    chance = random.Random(name)
    picture = Image.open(CONTENT / f"kit/pictures/{name}.jpg").convert("RGB").resize((SIDE * FINE,) * 2, Image.LANCZOS)
    columns, rows = strips(chance), [strip.transpose(Image.TRANSPOSE) for strip in strips(chance)]
    page = Image.new("RGB", (SIDE * FINE, (SIDE + FOOT) * FINE), "#b8a888")
    for piece, angle in enumerate(ANGLES):
        row, column = divmod(piece, COUNT)
        mask = ImageChops.darker(columns[column], rows[row])
        rim = ImageChops.subtract(mask, mask.filter(ImageFilter.MinFilter(7)))
        scrap = Image.composite(Image.new("RGB", picture.size, "#fff8e8"), picture, rim)
        if piece not in missing:
            page.paste(scrap, (0, 0), mask)
            continue
        page.paste(Image.new("RGB", picture.size, "#7c6c50"), (0, 0), rim)
        scrap.putalpha(mask)
        x, y = ((SIDE * (1 + 2 * at) // (2 * COUNT) - SCRAP // 2) * FINE for at in (column, row))
        scrap = scrap.crop((x, y, x + SCRAP * FINE, y + SCRAP * FINE)).rotate(-angle, Image.BICUBIC)
        scrap.resize((SCRAP, SCRAP), Image.LANCZOS).save(FOLDER / f"{name}{piece}.png", optimize=True)
    foot = (SIDE * FINE // 2, (SIDE + FOOT // 2) * FINE)
    ImageDraw.Draw(page).text(foot, number, "#3a2614", ImageFont.truetype(FONT, 40 * FINE), anchor="mm")
    page.resize((SIDE, SIDE + FOOT), Image.LANCZOS).save(FOLDER / f"{name}.jpg", quality=88)


def make():
    tear("map", "1 / 2", [1, 3, 4, 6, 8])
    tear("reef", "2 / 2", range(COUNT * COUNT))
