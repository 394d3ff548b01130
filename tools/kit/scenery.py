"""What backdrops and pictures are made of. Chance is seeded by whoever draws."""
from random import choice, randint, random, uniform

from draw import *


def stars(count, left, top, width, height, color="#ffffff"):
    return "".join(circle(left + random() * width, top + random() * height, uniform(0.7, 2.2), color, opacity=uniform(0.3, 1))
                   for _ in range(count))


def moon(x, y, radius, color):
    seas = [circle(x + dx * radius, y + dy * radius, r * radius, "#00001a20")
            for dx, dy, r in [(-0.3, -0.3, 0.28), (0.35, 0.1, 0.2), (-0.1, 0.5, 0.16), (0.2, -0.55, 0.12)]]
    return glow(x, y, radius * 6, color, 0.7) + circle(x, y, radius, color) + blurred(radius / 20, *seas)


def ridge(left, right, y, roughness, fill, smoothing=0.52):
    heights = [uniform(-roughness, roughness) for _ in range(9)]
    for _ in range(5):
        roughness *= smoothing
        heights = ([h for a, b in zip(heights, heights[1:]) for h in (a, (a + b) / 2 + uniform(-roughness, roughness))] +
                   heights[-1:])
    points = [(left + (right - left) * i / (len(heights) - 1), y + h) for i, h in enumerate(heights)]
    return path(polygon(points + [(right, 760), (left, 760)]), fill)


def mist(y, color, count=14, reach=1280):
    return blurred(28,
                   *[oval(uniform(-reach, reach), y + uniform(-50, 50), uniform(160, 380), uniform(14, 40), color)
                     for _ in range(count)])


def cloud(x, y, size, fill):
    return at(x, y, path("M-90 20a24 24 0 0 1 10-46a34 34 0 0 1 56-22a40 40 0 0 1 74 12a29 29 0 0 1 30 56Z", fill), scale=size)


def arch(x, y, width, height, fill, **more):
    """Pointed, standing on x, y."""
    w = width / 2
    return path(f"M{x - w} {y}v{width - height}q0 {-width * 0.65} {w} {-width}q{w} {width * 0.35} {w} {width}V{y}Z", fill, **more)


def lit_window(x, y, width, height, color="#ffc866"):
    return glow(x, y - height / 2, height * 1.5, color, 0.45) + arch(x, y, width, height, down("#fff0b8", color))


def skyline(ground, lowest, highest, fill, lights):
    parts, x = [], -1300
    while x < 1300:
        width, top = randint(5, 9) * 16, ground - uniform(lowest, highest)
        parts += [rect(x, top, width, 1200, fill), rect(x + width * 0.2, top - 26, width * 0.6, 28, fill)]
        if random() < 0.35:
            parts += [rect(x + width / 2 - 2, top - 100, 4, 80, fill), glow(x + width / 2, top - 100, 16, "#ff5544", lights)]
        parts += [rect(x + column, row, 8, 12, choice(["#ffd27a", "#ffd27a", "#9fdcff"]), opacity=lights * uniform(0.3, 1))
                  for column in range(12, width - 12, 16) for row in range(int(top) + 16, ground, 26) if random() < 0.27]
        x += width + randint(-10, 24)
    return "".join(parts)


def frond(x, y, length, turn, fill):
    leaves = []
    for i in range(2, 22):
        t = i / 22
        size = length * 0.3 * math.sin(math.pi * (0.12 + 0.84 * t))
        leaf = path(f"M0 0Q{size * 0.24} {-size * 0.5} 0 {-size}Q{-size * 0.08} {-size * 0.5} 0 0", fill)
        leaves += [at(length * 0.35 * t * t, -length * t, leaf, turn=35 * t + side * (72 - 35 * t)) for side in (-1, 1)]
    return at(x, y, line(f"M0 0Q0 {-length / 2} {length * 0.35} {-length}", fill, length / 90), *leaves, turn=turn, flip=turn < 0)


def fir(x, y, height, fill):
    branches = (polygon([(x, y - height * (1 - 0.18 * i)),
                         (x + height * (0.1 + 0.05 * i), y - height * (0.7 - 0.19 * i)),
                         (x - height * (0.1 + 0.05 * i), y - height * (0.7 - 0.19 * i))])
                for i in range(4))
    trunk = polygon([(x, y - height / 2), (x + height / 30, y + 8), (x - height / 30, y + 8)])
    return path(" ".join(branches) + trunk, fill).replace("evenodd", "nonzero")


def bare_tree(x, y, length, turn, width, fill):
    if width < 1.3:
        return ""
    dx, dy = polar(length, turn)
    branch = line(f"M{x:.0f} {y:.0f}q{dx / 2 + uniform(-0.2, 0.2) * length:.0f} {dy / 2:.0f} {dx:.0f} {dy:.0f}", fill, width)
    return (branch +
            "".join(bare_tree(x + dx, y + dy, length * uniform(0.6, 0.85), turn + side * uniform(10, 38), width * 0.64, fill)
                    for side in (-1, 1)))


def battlements(x, y, width, fill):
    count = max(3, int(width / 30))
    step = width / (count - 0.45)
    return "".join(rect(x + i * step, y - 18, step * 0.55, 20, fill) for i in range(count))


def tower(x, top, width, fill, roof=None, flag=None):
    parts = [rect(x - width / 2, top, width, 900, fill), rect(x - width / 2 - 10, top, width + 20, 26, fill)]
    if roof:
        parts.append(path(f"M{x - width / 2 - 16} {top + 2}Q{x - width * 0.15} {top - width * 0.6} {x} {top - width * 1.6}"
                          f"Q{x + width * 0.15} {top - width * 0.6} {x + width / 2 + 16} {top + 2}Z", roof))
    else:
        parts.append(battlements(x - width / 2 - 10, top, width + 20, fill))
    if flag:
        tip = top - (width * 1.6 if roof else 0)
        parts += [line(f"M{x} {tip + 5}v-65", fill, 3), path(f"M{x} {tip - 60}q20-8 34 3t34 6q-18 16-34 12t-34 6Z", flag)]
    return "".join(parts + [lit_window(x, top + 110 + 130 * i, width * 0.17, width * 0.42) for i in range(2)])


def dome(x, y, r, fill):
    """An onion on an open pavilion."""
    return (path(f"M{x - r * 0.8} {y}C{x - r * 1.5} {y - r} {x - r * 0.3} {y - r * 1.3} {x} {y - r * 1.85}"
                 f"C{x + r * 0.3} {y - r * 1.3} {x + r * 1.5} {y - r} {x + r * 0.8} {y}Z", fill) +
            line(f"M{x} {y - r * 1.7}v{-r * 0.6}", fill, r / 18) + circle(x, y - r * 2.02, r / 13, fill) +
            rect(x - r * 1.1, y - 2, r * 2.2, r * 0.14, fill) + rect(x - r * 0.85, y, r * 1.7, 900, fill) +
            "".join(lit_window(x + i * r * 0.5, y + r * 1.05, r * 0.28, r * 0.7, "#ffa640") for i in (-1, 0, 1)))


def lantern(x, y, color, size=1):
    return at(x, y, line("M0-40V-900", "#0c0610", 2.5), glow(0, 0, 150, color, 0.7),
              path("M0-40L24-18 18 26H-18L-24-18Z", radial("#fff6d0", color)),
              line("M-24-18L-18 26H18L24-18M-8-18L-6 26M8-18L6 26", "#1c0c10", 3),
              path("M0-52L30-16H-30ZM-20 26H20L0 44Z", "#1c0c10"), scale=size)
