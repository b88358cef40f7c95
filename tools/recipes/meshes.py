"""Meshes, as OBJ files. Each stands round its middle; lengths are metres.

A shape gives faces, a face its corners counter-clockwise, a corner its point, normal and place in the texture.
"""
import math
from itertools import pairwise, product
from operator import mul, truediv

SQUARE = [(0, 0), (1, 0), (1, 1), (0, 1)]


def unit(vector):
    length = math.hypot(*vector)
    return tuple(part / length for part in vector)


def flat(points):
    a, b = ([to - start for to, start in zip(point, points[0])] for point in points[1:3])
    normal = unit((a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]))
    return [(point, normal, place) for point, place in zip(points, SQUARE)]


def turned(lines, sides):
    """What comes of turning lines round the y axis. Each is smooth, runs upwards on the outside, and is a list of
    (distance from the axis, height, outward part of the normal, upward part)."""
    heights = [point[1] for line in lines for point in line]
    low, high = min(heights), max(heights)

    def corner(point, side):
        radius, y, outward, upward = point
        x, z = math.sin(math.tau * side / sides), math.cos(math.tau * side / sides)
        return (radius * x, y, radius * z), (outward * x, upward, outward * z), (side / sides, (y - low) / (high - low))

    for line, side in product(lines, range(sides)):
        for a, b in pairwise(line):
            yield ([corner(a, side), corner(a, side + 1)] if a[0] > 1e-9 else [corner(a, side + 0.5)]) + (
                [corner(b, side + 1), corner(b, side)] if b[0] > 1e-9 else [corner(b, side + 0.5)])


def arc(centre, radius, first, last, steps):
    """Part of a line to be turned; in degrees, 0 is outward and 90 up."""
    angles = (math.radians(first + (last - first) * step / steps) for step in range(steps + 1))
    return [(centre[0] + radius * math.cos(a), centre[1] + radius * math.sin(a), math.cos(a), math.sin(a)) for a in angles]


def plane(size=(1, 1)):
    x, z = size[0] / 2, size[1] / 2
    return [flat([(-x, 0, z), (x, 0, z), (x, 0, -z), (-x, 0, -z)])]


def box(size=(1, 1, 1), rounding=0, steps=2):
    """A smaller box, grown by `rounding` in all directions. Each side has its half of the edges, in `steps` faces."""
    if not 0 <= rounding <= min(size) / 2:
        raise ValueError("the rounding is at most half of the shortest side")
    bends = [math.tan(math.pi / 4 * step / steps) for step in range(steps + 1)] if rounding else [0]
    stops = [(-1, -bend) for bend in reversed(bends)] + [(1, bend) for bend in bends]
    # For each side: the axis and the sign of its normal, of what is right on it, and of what is up.
    for axes in [((2, 1), (0, 1), (1, 1)), ((2, -1), (0, -1), (1, 1)), ((0, 1), (2, -1), (1, 1)),
                 ((0, -1), (2, 1), (1, 1)), ((1, 1), (0, 1), (2, -1)), ((1, -1), (0, 1), (2, 1))]:

        def corner(right, up):
            core, lean = [0, 0, 0], [0, 0, 0]
            for (axis, sign), (end, bend) in zip(axes, ((1, 1), right, up)):
                core[axis], lean[axis] = sign * end * (size[axis] / 2 - rounding), sign * bend
            normal = unit(lean)
            point = tuple(start + rounding * way for start, way in zip(core, normal))
            return point, normal, tuple(0.5 + sign * point[axis] / size[axis] for axis, sign in axes[1:])

        for (left, right), (low, high) in product(pairwise(stops), repeat=2):
            yield [corner(left, low), corner(right, low), corner(right, high), corner(left, high)]


def wedge(size=(1, 1, 1)):
    """A ramp that rises along z."""
    x, y, z = (length / 2 for length in size)
    a, b, c, d, e, f = (-x, -y, -z), (x, -y, -z), (x, -y, z), (-x, -y, z), (x, y, z), (-x, y, z)
    return [flat(face) for face in ([a, b, c, d], [d, c, e, f], [b, a, f, e], [c, b, e], [a, d, f])]


def cylinder(width=1, height=2, top=None, sides=16):
    low, high, y = width / 2, (width if top is None else top) / 2, height / 2
    normal = unit((height, low - high))
    lines = [[(0, -y, 0, -1), (low, -y, 0, -1)], [(low, -y, *normal), (high, y, *normal)]]
    return turned(lines + ([[(high, y, 0, 1), (0, y, 0, 1)]] if high else []), sides)


def cone(width=1, height=1, sides=16):
    return cylinder(width, height, 0, sides)


def sphere(width=1, sides=16):
    return turned([arc((0, 0), width / 2, -90, 90, sides // 2)], sides)


def capsule(width=1, height=2, sides=16):
    y, steps = (height - width) / 2, sides // 4
    return turned([arc((0, -y), width / 2, -90, 0, steps) + arc((0, y), width / 2, 0, 90, steps)], sides)


def ring(width=1, thickness=0.2, sides=24):
    """It lies flat."""
    return turned([arc(((width - thickness) / 2, 0), thickness / 2, -90, 270, sides // 3)], sides)


STRIPES = 16  # of a skin: a picture with colours side by side, from which painted parts take theirs
SHAPES = {shape.__name__: shape for shape in (plane, box, wedge, cylinder, cone, sphere, capsule, ring)}


def placed(shape, at=(0, 0, 0), scale=(1, 1, 1), turn=(0, 0, 0), paint=None, **measures):
    """A shape, scaled, turned and moved as a transform in a scene would. In the file x is turned round."""
    if shape not in SHAPES:
        raise ValueError("the shapes are: " + ", ".join(SHAPES))

    def rotated(vector):
        vector = list(vector)
        for a, b, degrees in ((0, 1, -turn[2]), (1, 2, turn[0]), (2, 0, -turn[1])):
            sine, cosine = math.sin(math.radians(degrees)), math.cos(math.radians(degrees))
            vector[a], vector[b] = vector[a] * cosine - vector[b] * sine, vector[a] * sine + vector[b] * cosine
        return vector

    stripe = None if paint is None else ((paint + 0.5) / STRIPES, 0.5)
    for face in SHAPES[shape](**measures):
        yield [([part + way for part, way in zip(rotated(map(mul, point, scale)), (-at[0], at[1], at[2]))],
                unit(rotated(map(truediv, normal, scale))), stripe or place) for point, normal, place in face]


def sides_of(bone="", pair=False, **part):
    """A part with its bone; of a pair, the right one and its mirror image."""
    yield bone.replace("*", "Right"), part
    if pair or "*" in bone:
        (x, y, z), (pitch, yaw, roll) = part.get("at", (0, 0, 0)), part.get("turn", (0, 0, 0))
        yield bone.replace("*", "Left"), part | {"at": (-x, y, z), "turn": (pitch, -yaw, -roll)}


def make(stamp, shape, **measures):
    lines = {}  # each of the three kinds, with its numbers

    def number(kind, values):
        known = lines.setdefault(kind, {})
        return known.setdefault(" ".join([kind] + [f"{round(value, 5) + 0:g}" for value in values]), len(known) + 1)

    faces = []
    parts = measures["parts"] if shape == "group" else [{"shape": shape, **measures}]
    parts = [{"paint": measures.get("paint"), **part} for part in parts]
    for bone, part in sorted((side for part in parts for side in sides_of(**part)), key=lambda side: side[0]):
        faces += [f"g {bone}"] if bone else []
        faces += ["f " + " ".join(f"{number('v', point)}/{number('vt', place)}/{number('vn', normal)}"
                                  for point, normal, place in face) for face in placed(**part)]
    head = f"# Made by tools/make_content.py from {stamp}"
    return "\n".join([head, *lines["v"], *lines["vt"], *lines["vn"], *faces, ""]).encode()
