"""What the kit's pictures are drawn with. They are SVG with filters, which take long to draw, so they are kept as pixels."""
import base64
import io
import json
import math
import subprocess
import zlib
from pathlib import Path

from PIL import Image, ImageDraw, ImageFont

KIT = Path(__file__).resolve().parents[2] / "content/kit"


def element(name, inside="", **attributes):
    written = "".join(f' {key.replace("_", "-")}="{value}"' for key, value in attributes.items())
    return f"<{name}{written}>{inside}</{name}>"


def group(*parts, **more):
    return element("g", "".join(parts), **more)


def at(x, y, *parts, scale=1, turn=0, flip=False):
    return group(*parts, transform=f"translate({x} {y}) rotate({turn}) scale({-scale if flip else scale} {scale})")


def rect(x, y, width, height, fill, radius=0, **more):
    return element("rect", x=x, y=y, width=width, height=height, rx=radius, fill=fill, **more)


def circle(x, y, radius, fill, **more):
    return element("circle", cx=x, cy=y, r=radius, fill=fill, **more)


def oval(x, y, across, down, fill, **more):
    return element("ellipse", cx=x, cy=y, rx=across, ry=down, fill=fill, **more)


def path(d, fill, **more):
    return element("path", d=d, fill=fill, fill_rule="evenodd", **more)


def line(d, color, width, cap="round", **more):
    return path(d, "none", stroke=color, stroke_width=width, stroke_linecap=cap, stroke_linejoin="round", **more)


def polygon(points):
    return "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in points) + "Z"


def polar(radius, degrees):
    """Clockwise from the top."""
    return radius * math.sin(math.radians(degrees)), -radius * math.cos(math.radians(degrees))


def star(points, *radii):
    count = points * len(radii)
    return polygon(polar(radii[i % len(radii)], 360 * i / count) for i in range(count))


def loop(radius):
    return f"M{-radius} 0a{radius} {radius} 0 1 0 {2 * radius} 0a{radius} {radius} 0 1 0 {-2 * radius} 0Z"


def box(width, height, r):
    """A path round 0, 0."""
    w, h = width - 2 * r, height - 2 * r
    return f"M{-w / 2} {-height / 2}h{w}q{r} 0 {r} {r}v{h}q0 {r} {-r} {r}h{-w}q{-r} 0 {-r} {-r}v{-h}q0 {-r} {r} {-r}Z"


def around(count, *parts):
    return "".join(at(0, 0, *parts, turn=360 * i / count) for i in range(count))


# ---- Paints and filters ----

_definitions = {}


def _define(name, inside, **attributes):
    key = f"d{zlib.crc32(repr((name, inside, attributes)).encode())}"
    _definitions[key] = element(name, inside, id=key, **attributes)
    return f"url(#{key})"


def _stops(colors):
    """Evenly spread, unless given as (offset, colour)."""
    stops = [color if isinstance(color, tuple) else (i / (len(colors) - 1), color) for i, color in enumerate(colors)]
    return "".join(element("stop", offset=offset, stop_color=color) for offset, color in stops)


def down(*colors):
    return _define("linearGradient", _stops(colors), x2=0, y2=1)


def across(*colors):
    return _define("linearGradient", _stops(colors))


def slant(*colors):
    return _define("linearGradient", _stops(colors), x2=0.6, y2=1)


def radial(*colors, x=0.5, y=0.5, reach=0.5):
    return _define("radialGradient", _stops(colors), cx=x, cy=y, r=reach)


def clipping(shape):
    """For a clip_path."""
    return _define("clipPath", shape)


def _filter(steps):
    return _define("filter", steps, filterUnits="userSpaceOnUse", x=-1400, y=-1400, width=4200, height=2800,
                   color_interpolation_filters="sRGB")


def _inner(dx, dy, softness, color, onto, result):
    return (f'<feOffset in="SourceAlpha" dx="{dx}" dy="{dy}"/><feGaussianBlur stdDeviation="{softness}" result="moved"/>'
            f'<feFlood flood-color="{color}"/><feComposite in2="moved" operator="out"/>'
            f'<feComposite in2="{onto}" operator="atop" result="{result}"/>')


def _drop(dy, softness, color):
    return (f'<feOffset in="SourceAlpha" dy="{dy}"/><feGaussianBlur stdDeviation="{softness}" result="under"/>'
            f'<feFlood flood-color="{color}"/><feComposite in2="under" operator="in"/><feComposite in="lit" operator="over"/>')


def raised(*parts, depth=6, shadow=5, shine="#ffffffe0", turns=False):
    """Bevelled, over a soft shadow. What turns has its shadow straight below it."""
    steps = (_inner(depth * 0.5, depth, depth * 0.45, shine, "SourceGraphic", "a") +
             _inner(-depth * 0.5, -depth, depth * 0.5, "#00000080", "a", "b") + _inner(0, 0, 1.2, "#000000b0", "b", "lit"))
    return group(*parts, filter=_filter(steps + (_drop(0 if turns else shadow, shadow * 0.8, "#00000088") if shadow else "")))


def sunk(*parts, depth=5):
    return group(*parts, filter=_filter(_inner(depth * 0.4, depth, depth * 0.8, "#000000a8", "SourceGraphic", "a") +
                                        _inner(-depth * 0.2, -depth * 0.4, depth * 0.2, "#ffffff90", "a", "b")))


def blurred(softness, *parts):
    return group(*parts, filter=_filter(f'<feGaussianBlur stdDeviation="{softness}"/>'))


def grained(frequency, strength, *parts):
    """Stone, paper or, with a frequency for each axis, wood."""
    return group(*parts, filter=_filter(
        f'<feTurbulence type="fractalNoise" baseFrequency="{frequency}" numOctaves="4"/>'
        f'<feColorMatrix values="0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 {strength * 2} 0 0 0 {-strength * 0.7}"/>'
        '<feComposite in2="SourceGraphic" operator="atop"/>'))


def glow(x, y, radius, color, strength=1):
    return circle(x, y, radius,
                  radial((0, color), (0.2, color + "90"), (0.5, color + "30"), (0.75, color + "0c"), (1, color + "00")),
                  opacity=strength)


def emoji(character, x, y, size, turn=0, flip=False):
    image, file = Image.new("RGBA", (136, 128)), io.BytesIO()
    font = ImageFont.truetype("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", 109)
    ImageDraw.Draw(image).text((0, 0), character, font=font, embedded_color=True)
    image.save(file, "PNG")
    data = "data:image/png;base64," + base64.b64encode(file.getvalue()).decode()
    return at(x, y, element("image", x=-68, y=-64, width=136, height=128, href=data), scale=size / 128, turn=turn, flip=flip)


# ---- Files ----

def save(address, view, *parts, zoom=1, **settings):
    """The view is (left, top, width, height). Settings go into the file beside the picture."""
    body = "".join(parts)
    used = "".join(text for key, text in _definitions.items() if key in body)
    svg = element("svg", element("defs", used) + body, xmlns="http://www.w3.org/2000/svg", viewBox=" ".join(map(str, view)),
                  width=round(view[2] * zoom), height=round(view[3] * zoom))
    image = Image.open(io.BytesIO(subprocess.run(["rsvg-convert"], input=svg.encode(), capture_output=True, check=True).stdout))
    file = KIT / address
    file.parent.mkdir(parents=True, exist_ok=True)
    if file.suffix == ".jpg":
        image.convert("RGB").save(file, quality=86, optimize=True)
    else:
        grey = image.convert("LA")
        (grey if grey.convert("RGBA").tobytes() == image.tobytes() else image).save(file, optimize=True)
    if settings:
        Path(f"{file}.json").write_text(json.dumps(settings) + "\n")
