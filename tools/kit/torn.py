"""The scraps of the torn book, and the pages that they were torn from. Places and angles are those of its board."""
import random
from pathlib import Path

from PIL import Image, ImageChops, ImageDraw, ImageFilter

CONTENT = Path(__file__).resolve().parents[2] / "content"
FOLDER = CONTENT / "puzzles/Dunmarra/TornPicture"
SIDE, SCRAP, FINE = 416, 330, 2  # pixels of a picture and of a scrap's square; how much finer they are worked
ANGLES = [7, -12, 9, 0]  # by quarter


def half(chance):
    """What lies to the left of a tear from top to bottom."""
    side, off, points = SIDE * FINE, 0, []
    for y in range(0, side + 16, 16):
        off = off * 0.85 + chance.uniform(-18, 18)
        points.append((side / 2 + off, y))
    mask = Image.new("L", (side, side))
    ImageDraw.Draw(mask).polygon([(0, 0), *points, (0, side)], 255)
    return mask


def tear(name, missing):
    chance = random.Random(name)
    picture = Image.open(CONTENT / f"kit/pictures/{name}.jpg").convert("RGB").resize((SIDE * FINE,) * 2, Image.LANCZOS)
    left, top = half(chance), half(chance).transpose(Image.TRANSPOSE)
    page = Image.new("RGB", picture.size, "#b8a888")
    for quarter, angle in enumerate(ANGLES):
        column, row = quarter % 2, quarter // 2
        mask = ImageChops.darker(ImageChops.invert(left) if column else left, ImageChops.invert(top) if row else top)
        rim = ImageChops.subtract(mask, mask.filter(ImageFilter.MinFilter(7)))
        scrap = Image.composite(Image.new("RGB", picture.size, "#fff8e8"), picture, rim)
        if quarter not in missing:
            page.paste(scrap, mask=mask)
            continue
        page.paste("#7c6c50", mask=rim)
        scrap.putalpha(mask)
        x, y = ((SIDE * (1 + 2 * at) // 4 - SCRAP // 2) * FINE for at in (column, row))
        scrap = scrap.crop((x, y, x + SCRAP * FINE, y + SCRAP * FINE)).rotate(-angle, Image.BICUBIC)
        scrap.resize((SCRAP, SCRAP), Image.LANCZOS).save(FOLDER / f"{name}{quarter}.png", optimize=True)
    page.resize((SIDE, SIDE), Image.LANCZOS).save(FOLDER / f"{name}.jpg", quality=88)


def make():
    tear("harbour", [1, 2, 3])
    tear("valley", [0, 1, 2, 3])
