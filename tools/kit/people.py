"""The people who walk through boards that are seen from above. Each fills a cell of 100 pixels."""
from draw import *

RIM = {"stroke": "#1c1418", "stroke_width": 2.5, "stroke_linejoin": "round"}


def walker(name, coat, legs, skin, *more, behind=""):
    """More is the hair or hat, and what the person carries."""
    eyes = "".join(oval(x, -11, 2.8, 3.8, "#1c1418") for x in (-8, 8))
    body = path("M-15 4Q-29 6-30 27Q-25 33-20 27L-17 30H17L20 27Q25 33 30 27Q29 6 15 4Z", coat, **RIM)
    save(f"people/{name}.png", (-50, -50, 100, 100), blurred(3, oval(6, 42, 30, 7, "#000000a0")), behind,
         *(rect(x, 22, 13, 21, legs, 5, **RIM) for x in (-15, 2)), body, *(circle(x, 28, 5.5, skin, **RIM) for x in (-25, 25)),
         circle(0, -13, 23, skin, **RIM), eyes, *more, zoom=1.6, unitsPerPixel=0.00625)


def make():
    khaki, blue, straw = down("#d0b068", "#94783c"), down("#3c6cc0", "#24468c"), down("#fff0c8", "#d0b478")
    walker("guard", khaki, "#6c5630", "#c98a5c", path("M-9-2Q0-7 9-2Q0 1-9-2Z", "#241810"),
           path("M-27-20Q-32-44-12-47H12Q32-44 27-20Q0-28-27-20Z", khaki, **RIM),
           path("M-27-21Q0-31 27-21L24-15Q0-25-24-15Z", "#2c2420"),
           path(star(5, 6, 2.8), "#ffe070", transform="translate(0 -36)"), line("M-17 24H17", "#3c2818", 4, "butt"),
           rect(-3, 21, 6, 6, "#f8d870"), line("M28 32L36 12", "#3c2818", 5))
    walker("runaway", blue, "#2c2c3c", "#c98a5c", path("M-25-5Q-34-43 0-45Q34-43 25-5Q26-29 0-30Q-26-29-25-5Z", blue, **RIM),
           path("M-20 0Q0 11 20 0L17 10Q0 17-17 10Z", "#e84838", **RIM), line("M-14 13L14 27", "#f0c860", 4))
    walker("explorer", down("#58a8e0", "#2868a8"), "#7c5c34", "#f0c39a",
           path("M-35-24Q0-36 35-24Q30-16 0-21Q-30-16-35-24Z", straw, **RIM),
           path("M-20-26Q-18-48 0-48Q18-48 20-26Q0-32-20-26Z", straw, **RIM),
           path("M-20-27Q0-33 20-27L19-33Q0-39-19-33Z", "#b03828"), line("M-13 9V26M13 9V26", "#7c4420", 4, "butt"))
    walker("man", down("#ffdc50", "#d89818"), "#6c4824", "#e8b48c",
           path("M-23-12Q-21-2-9-4Q0-8 9-4Q21-2 23-12Q24 14 0 15Q-24 14-23-12Z", "#5c3418", **RIM), line("M-5 3H5", "#f0a898", 3),
           path("M-24-12Q-30-40 0-41Q30-40 24-12Q20-26 0-26Q-20-26-24-12Z", "#5c3418", **RIM))
    hair = path("M-26 8Q-34-40 0-41Q34-40 26 8Q0 20-26 8Z", "#38201c", **RIM)
    walker("woman", down("#ff9cc8", "#d04890"), "#8c2860", "#d09468",
           path("M-24-12Q-28-40 0-41Q28-40 24-12Q16-18 8-30Q-12-16-24-12Z", "#38201c", **RIM), circle(0, -20, 2.5, "#d82030"),
           line("M-6-1Q0 3 6-1", "#a83838", 2.5), line("M-16 8Q4 12 16 28", "#f8d870", 4), behind=hair)
    save("people/rider.png", (-50, -50, 100, 100), blurred(3, oval(4, 42, 34, 7, "#000000a0")), emoji("🐘", 0, 6, 82),
         path("M-6-12Q4-32 14-12Z", down("#38c8c0", "#188c88"), **RIM), circle(4, -30, 11, "#c98a5c", **RIM),
         path("M-8-31Q-8-45 4-45T16-31Q4-37-8-31Z", "#f0f0e8", **RIM), *(circle(x, -29, 1.8, "#1c1418") for x in (0, 8)),
         zoom=1.6, unitsPerPixel=0.00625)
