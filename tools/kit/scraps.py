"""Cuts a picture into pieces, and has the surfaces that such pieces lie on. Points are pixels from its middle, with y down."""
import math
import random

from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageOps

from draw import KIT, at, blurred, down, element, grained, line, polygon, radial, rect, save

BOARD = (-540, -370, 1080, 740)
FINE = 3  # how much finer a mask is worked


def file_of(address):
    return KIT.parent / "puzzles" / address


def keep(address, view, *parts, **settings):
    save(f"../puzzles/{address}", view, *parts, **settings)


def centred(width, height):
    return -width / 2, -height / 2, width, height


def painted(width, height, *parts):
    keep("painted.png", centred(width, height), *parts)
    image = Image.open(file_of("painted.png")).convert("RGBA")
    file_of("painted.png").unlink()
    return image


def store(address, image):
    file_of(address).parent.mkdir(parents=True, exist_ok=True)
    (image.convert("RGB") if address.endswith(".jpg") else image).save(file_of(address), optimize=True, quality=88)


def toned(image, dark, light):
    result = ImageOps.colorize(image.convert("L"), dark, light)
    result.putalpha(image.getchannel("A"))
    return result


def grid(columns, rows, across, down_):
    return [((x - (columns - 1) / 2) * across, (y - (rows - 1) / 2) * down_) for y in range(rows) for x in range(columns)]


def cell(seed, seeds, width, height):
    """What is nearer to this seed than to any other."""
    w, h = width / 2 + 30, height / 2 + 30
    corners = [(-w, -h), (w, -h), (w, h), (-w, h)]
    for other in (each for each in seeds if each != seed):
        beyond = [math.dist(corner, seed) ** 2 - math.dist(corner, other) ** 2 for corner in corners]
        kept = []
        for a, b, over_a, over_b in zip(corners, corners[1:] + corners[:1], beyond, beyond[1:] + beyond[:1]):
            if over_a <= 0:
                kept.append(a)
            if over_a * over_b < 0:
                kept.append(between(a, b, over_a / (over_a - over_b)))
        corners = kept
    return corners


def between(a, b, part):
    return a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part


def ragged(corners, roughness):
    """A point's shift depends only on its place, so neighbours get the same tear."""
    def shift(u):
        return roughness * (math.sin(u / 31) + 0.5 * math.sin(u / 11 + 1) + 0.22 * math.sin(u / 3.7 + 2))
    points = [between(a, b, step / steps) for a, b in zip(corners, corners[1:] + corners[:1])
              for steps in [int(math.dist(a, b) / 3) + 1] for step in range(steps)]
    return [(x + shift(y + x * 0.4), y + shift(x - y * 0.4 + 50)) for x, y in points]


def torn(image, seeds, roughness):
    return [ragged(cell(seed, seeds, *image.size), roughness) for seed in seeds]


def cut(address, image, outlines, middles, rim="#fff8e8"):
    """A file for each outline, whose middle is the given point. The address has a {} for its number."""
    width, height = image.size
    for number, (outline, (x, y)) in enumerate(zip(outlines, middles)):
        mask = Image.new("L", (width * FINE, height * FINE))
        ImageDraw.Draw(mask).polygon([((px + width / 2) * FINE, (py + height / 2) * FINE) for px, py in outline], 255)
        mask = ImageChops.darker(mask.resize(image.size, Image.BOX), image.getchannel("A"))
        edge = ImageChops.subtract(mask, mask.filter(ImageFilter.MinFilter(5)))
        piece = Image.composite(Image.new("RGBA", image.size, rim), image, edge) if rim else image.copy()
        piece.putalpha(mask)
        piece = Image.composite(piece, Image.new("RGBA", image.size, rim or "black"), mask.point(lambda alpha: 255 * (alpha > 0)))
        piece.putalpha(mask)
        left, top, right, bottom = mask.getbbox()
        x, y = round(x + width / 2), round(y + height / 2)
        across, up = max(x - left, right - x) + 2, max(y - top, bottom - y) + 2
        store(address.format(number), piece.crop((x - across, y - up, x + across, y + up)))


def traced(outlines, color, width=2.5):
    return "".join(line(polygon(outline), color, width, stroke_dasharray="7 8") for outline in outlines)


def planks(light, dark):
    return grained("0.004 0.09", 0.4, *(rect(-540, y, 1080, 148, down(light, dark), stroke="#00000070", stroke_width=3)
                                        for y in range(-370, 370, 148)))


def vignette():
    return rect(*BOARD, radial((0.55, "#00000000"), (1, "#000000a0"), reach=0.75))


def shadow(x, y, width, height, radius=8):
    return blurred(9, rect(x + 4, y + 10, width, height, "#000000a0", radius))


def sheet(x, y, width, height, color, *parts, turn=0):
    box = centred(width, height)
    return at(x, y, shadow(*box), grained("0.03", 0.14, rect(*box, color, 4)), *parts, turn=turn)


def digits(text, x, y, size, color):
    return element("text", text, x=x, y=y, font_size=size, font_family="Noto Serif", font_weight="bold", text_anchor="middle",
                   fill=color)


def ridges(seed, reach, color, width, core=(0, 0)):
    """A fingerprint's whorl, which leans and widens outwards."""
    chance, lines = random.Random(seed), []
    for ring in range(1, int(reach / (width * 2.1))):
        radius = ring * width * 2.1
        points = []
        for degrees in range(0, 361, 4):
            a = math.radians(degrees)
            r = radius * (1 + 0.09 * math.sin(3 * a + ring / 9 + seed) + 0.07 * math.sin(2 * a + 1))
            points.append((core[0] + 0.86 * r * math.cos(a) + 0.16 * r * math.sin(a), core[1] + 1.1 * r * math.sin(a)))
        dashes = " ".join(f"{chance.randint(50, 330)} {width * 1.8}" for _ in range(7))
        lines.append(line(polygon(points), color, width * chance.uniform(0.85, 1.15), stroke_dasharray=dashes))
    return "".join(lines)
