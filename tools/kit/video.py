"""The sample's one walkthrough, which stands in for those of all puzzles and chapters: four tiles are put in order."""
import ctypes
import tempfile
from pathlib import Path

from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageFont

CONTENT = Path(__file__).resolve().parents[2] / "content"
FONT = "/usr/share/fonts/truetype/noto/NotoSerif-Bold.ttf"
SIZE, RATE, SECONDS = (960, 540), 24, 7
SWAPS = [(1.2, 0, 2), (2.8, 1, 3), (4.4, 2, 3)]  # when, and which two places
COLORS = {1: "#c8372f", 2: "#dcab46", 3: "#3f9b4b", 4: "#3270cc"}


def shape(name, color, size):
    picture = Image.open(CONTENT / f"kit/shapes/{name}.png").convert("RGBA").resize((size, size), Image.LANCZOS)
    return ImageChops.multiply(picture, Image.new("RGBA", picture.size, color))


def tile(number):
    picture = shape("tile", COLORS[number], 160)
    ImageDraw.Draw(picture).text((80, 76), str(number), "#fff6e0", ImageFont.truetype(FONT, 80), anchor="mm")
    return picture


def frame(backdrop, time):
    order, places = [4, 3, 1, 2], [(place, 0) for place in range(4)]
    for start, first, second in SWAPS:
        part = min(max(time - start, 0), 1)
        if part == 1:
            order[first], order[second] = order[second], order[first]
        elif part > 0:
            way, lift = (second - first) * part * part * (3 - 2 * part), 4 * part * (1 - part)
            places[first], places[second] = (first + way, -lift), (second - way, lift)
    picture = backdrop.copy()
    for number, (place, lift) in zip(order, places):
        picture.alpha_composite(tile(number), (round(130 + 180 * place), round(190 + 70 * lift)))
    if order == sorted(order):
        picture.alpha_composite(shape("tick", "#8be09a", 100), (430, 355))
    return picture.convert("RGB")


def encode(frames, target):
    mpv = ctypes.CDLL("libmpv.so.2")
    mpv.mpv_create.restype = ctypes.c_void_p
    mpv.mpv_wait_event.restype = ctypes.POINTER(ctypes.c_int)
    player = ctypes.c_void_p(mpv.mpv_create())
    for name, value in {"o": target, "ovc": "libvpx", "ovcopts": "b=220k,g=48", "mf-fps": RATE, "vf": "format=yuv420p"}.items():
        mpv.mpv_set_option_string(player, name.encode(), str(value).encode())
    mpv.mpv_initialize(player)
    mpv.mpv_command(player, (ctypes.c_char_p * 3)(b"loadfile", f"mf://{frames}/*.png".encode(), None))
    end_of_file = 7
    while mpv.mpv_wait_event(player, ctypes.c_double(-1))[0] != end_of_file:
        pass
    mpv.mpv_terminate_destroy(player)


def make():
    scene = Image.open(CONTENT / "kit/boards/NW.jpg").convert("RGBA").crop((160, 0, 1760, 900)).resize(SIZE)
    backdrop = Image.blend(scene.filter(ImageFilter.GaussianBlur(5)), Image.new("RGBA", SIZE, "#060a1c"), 0.5)
    ImageDraw.Draw(backdrop).text((480, 70), "A sample walkthrough", "#f3d48c", ImageFont.truetype(FONT, 42), anchor="mm")
    with tempfile.TemporaryDirectory() as frames:
        for index in range(RATE * SECONDS):
            frame(backdrop, index / RATE).save(f"{frames}/{index:04}.png", compress_level=1)
        encode(frames, CONTENT / "video/walkthrough.webm")
