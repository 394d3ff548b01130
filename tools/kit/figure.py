"""The parts of the jointed figure, who faces right. Each is drawn round its joint; the coat and the hat take a colour."""
from draw import *

CLOTH = across("#9c9c9c", "#d0d0d0", "#bababa")
SKIN = slant("#f4c79c", "#d69a68")
LEATHER = slant("#7c5230", "#46290f")
TROUSERS = across("#2a3550", "#475878")


def part(name, view, *parts):
    left, top, width, height = view
    save(f"figure/{name}.png", view, raised(*parts, depth=3, shadow=2, shine="#ffffff60", turns=True), zoom=1.6,
         unitsPerPixel=0.00625, pivot=[round(-left / width, 4), round(1 + top / height, 4)])


def make():
    part("head", (-70, -125, 145, 145), rect(-11, -16, 22, 28, "#c98c5c", 8), oval(-4, -50, 39, 38, "#54301a"),
         path("M-16-72H36Q41-56 39-48L47-35 38-30Q38-6 12-6Q-18-8-20-36Z", SKIN), oval(-17, -40, 7, 10, "#dea070"),
         oval(23, -48, 6, 7, "#fff"), circle(25.5, -48, 4, "#2a1a10"), line("M14-59L31-60", "#54301a", 3.5),
         line("M18-23Q27-18 34-23", "#93452e", 2.5), path("M-38-74Q-38-116-14-114Q0-107 14-115Q36-116 38-74Z", CLOTH),
         path("M-37-88H37L38-74H-38Z", LEATHER), path("M-62-68Q0-88 68-74Q50-62 0-66Q-40-60-62-68Z", "#a8a8a8"))
    part("body", (-60, -135, 115, 185), path("M-22-120Q-44-108-38-60L-32-10-48 38Q0 48 42 36L32-12Q44-80 22-118Z", CLOTH),
         line("M22-100Q26-50 18-10L22 38", "#707070", 2.5), *[circle(29, y, 3.5, "#e8bc52") for y in (-78, -56, -36)],
         rect(-34, -20, 68, 15, LEATHER), rect(12, -22, 16, 19, "none", 3, stroke="#e8bc52", stroke_width=3.5),
         path("M-26-124Q0-114 26-124L30-108Q0-94-30-108ZM12-106L32-110 38-80 22-84Z", slant("#f0dcae", "#c8a868")))
    part("arm", (-25, -25, 50, 100), line("M0 0V52", "#bcbcbc", 29))
    part("hand", (-25, -20, 50, 100), oval(0, 56, 13, 16, SKIN), line("M0 0V30", "#bcbcbc", 26),
         rect(-15, 32, 30, 13, "#909090", 4))
    part("thigh", (-25, -25, 50, 115), path("M-18 0A18 18 0 0 1 18 0L15 68A15 15 0 0 1-15 68Z", TROUSERS))
    part("boot", (-25, -20, 75, 105), path("M-15 0A15 15 0 0 1 15 0L13 30H-13Z", TROUSERS),
         path("M-17 18H17L14 52Q42 56 42 76H-17L-14 52Z", LEATHER), rect(-18, 72, 61, 7, "#28160a", 2))
