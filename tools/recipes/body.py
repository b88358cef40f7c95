"""The body of the common figure: one closed surface from the neck to the fingers and ankles, made by subdividing a
coarse cage. Only the right half is described; the left is its mirror image."""
import math
from itertools import pairwise
from typing import NamedTuple

from .geometry import Corner, Vector, changed, mean, mirrored, mixed_bones, moved, skin, smoothstep, stripe
from .shapes import box, tube, turned

SKIN, EYES, HAIR, SHIRT, TROUSERS, SHOES, GEAR, TRIM, METAL, LIGHT, SIGNAL = range(11)  # the stripes of a skin


class Build(NamedTuple):
    shoulders: float = 0.235  # the x of the arm bones, which the figure's template must have too
    chest: float = 1  # this and the rest are factors on the widths of the plain build
    waist: float = 1
    hips: float = 1
    arms: float = 1
    legs: float = 1
    belly: float = 0  # these two are metres forward
    bust: float = 0


BUILDS = {
    "man": Build(),
    "slim": Build(0.21, 0.88, 0.84, 0.92, 0.9, 0.88),
    "woman": Build(0.2, 0.84, 0.76, 1, 0.84, 0.98, bust=0.035),
    "strong": Build(0.31, 1.34, 1.12, 1.06, 1.4, 1.15, bust=0.01),
    "heavy": Build(0.33, 1.44, 1.85, 1.5, 1.3, 1.35, belly=0.13),
}


def skeleton_of(build):
    """Where the bones are at rest."""
    x = BUILDS[build].shoulders
    limbs = {"Arm": (x, 1.2), "Forearm": (x, 0.98), "Hand": (x, 0.78), "Thigh": (0.1, 0.74), "Shin": (0.1, 0.42), "Foot": (0.1, 0.1)}
    return {"Hips": Vector(0, 0.78), "Chest": Vector(0, 0.88), "Head": Vector(0, 1.3), "Eyeballs": Vector(0, 1.495, 0.19),
            "Mouth": Vector(0, 1.385, 0.18)} | {
        bone + side: Vector(sign * x, y) for bone, (x, y) in limbs.items() for side, sign in (("Right", 1), ("Left", -1))}


def bones(first, second=None, share=0):
    return mixed_bones((((first, 1),), 1 - share), (((second or first, 1),), share))


def torso_rows(build):
    """From the legs to the neck: the height, half of the width, and the depth to the front and to the back."""
    b = build
    rows = [(0.7, 0.187, 0.11, 0.125, b.hips, b.belly / 3), (0.82, 0.176, 0.118, 0.122, (3 * b.hips + b.waist) / 4, b.belly * 0.8),
            (0.96, 0.162, 0.122, 0.106, b.waist, b.belly), (1.11, 0.176, 0.132, 0.116, b.chest, b.bust + b.belly / 3),
            (1.262, 0.19, 0.098, 0.104, b.chest, 0), (1.305, 0.07, 0.066, 0.07, b.arms, 0), (1.38, 0.064, 0.06, 0.064, b.arms, 0)]
    return [(y, wide * factor, front * factor**0.8 + more, back * factor**0.8) for y, wide, front, back, factor, more in rows]


def torso_corner(row, degrees, grow=0):
    """On a ring of the torso; 0 degrees is the front and 90 the right."""
    y, wide, front, back = row
    sine, cosine = math.sin(math.radians(degrees)), math.cos(math.radians(degrees))
    square = 1 + 0.28 * (sine * cosine) ** 2
    point = Vector((wide * square + grow) * sine, y, ((front if cosine > 0 else back) * square + grow) * cosine)
    if y > 1.3:
        return Corner(point, bones=bones("Chest", "Head", smoothstep(1.28, 1.38, y)))
    if y < 0.78:
        if abs(sine) < 0.1:
            return Corner(point, bones=bones("Hips") if y > 0.65 else bones("ThighRight", "ThighLeft", 0.5))
        return Corner(point, bones=bones("Hips", "ThighRight" if sine > 0 else "ThighLeft", min(1, (0.78 - y) * 5.5)))
    return Corner(point, bones=bones("Hips", "Chest", smoothstep(0.78, 1.04, y)))


def limb_ring(x, y, wide, deep, binding, z=0, tilt=0):
    """Six corners from the inner front round the outside. Subdivision shrinks a ring, so it is made larger."""
    angles = (math.radians(60 * side - 30) for side in range(6))
    return [Corner(Vector(wide * math.sin(a), 0, deep * math.cos(a)).turned((0, 0, tilt)) * 1.14 + (x, y, z), bones=binding)
            for a in angles]


def limb(root, rings, paints):
    """Faces from a hole in the torso down through rings, closed below the last."""
    rings = [root, *rings]
    for high, low, paint in zip(rings, rings[1:], paints):
        yield from changed(skin([low + low[:1], high + high[:1]]), place=stripe(paint))
    end = rings[-1]
    yield from changed([[end[5], end[2], end[1], end[0]], [end[5], end[4], end[3], end[2]]], place=stripe(paints[-1]))


def arm_rings(build):
    x, r = build.shoulders, build.arms
    hand = 0.6 + r / 2
    return [limb_ring(x + 0.004, 1.185, 0.075 * r, 0.07 * r, bones("ArmRight", "Chest", 0.15), tilt=48),
            limb_ring(x, 1.07, 0.058 * r, 0.062 * r, bones("ArmRight")),
            limb_ring(x, 0.98, 0.05 * r, 0.052 * r, bones("ArmRight", "ForearmRight", 0.5)),
            limb_ring(x, 0.91, 0.055 * r, 0.056 * r, bones("ForearmRight")),
            limb_ring(x, 0.795, 0.034 * r, 0.038 * r, bones("ForearmRight", "HandRight", 0.3)),
            limb_ring(x + 0.004, 0.745, 0.044 * hand, 0.068 * hand, bones("HandRight")),
            limb_ring(x - 0.012, 0.662, 0.034 * hand, 0.06 * hand, bones("HandRight"), tilt=-25)]


def leg_rings(build):
    r, x = build.legs, 0.1 * max(1, build.hips * 0.92)
    return [limb_ring(x, 0.58, 0.083 * r, 0.094 * r, bones("ThighRight")),
            limb_ring(x, 0.485, 0.073 * r, 0.08 * r, bones("ThighRight", "ShinRight", 0.1)),
            limb_ring(x, 0.42, 0.068 * r, 0.073 * r, bones("ThighRight", "ShinRight", 0.5), z=0.006),
            limb_ring((x + 0.1) / 2, 0.32, 0.07 * r, 0.076 * r, bones("ShinRight"), z=-0.006),
            limb_ring(0.1, 0.07, 0.052 * r, 0.054 * r, bones("ShinRight", "FootRight", 0.3))]


def cage(build, top, arm_paints, leg_paints):
    rows = [(y, wide / 0.93, front / 0.93, back / 0.93) for y, wide, front, back in torso_rows(build)]
    rings = [[torso_corner(row, 45 * side) for side in range(5)] for row in rows]
    rings[4][2] = rings[4][2]._replace(bones=bones("Chest", "ArmRight", 0.2))
    rings.append([Corner(Vector(0, 1.44), bones=bones("Head"))] * 5)
    faces = []
    for i, paint in enumerate([TROUSERS, top, top, top, top, SKIN, SKIN]):
        band = changed(skin(rings[i:i + 2]), place=stripe(paint))
        faces += band[::3] if i == 3 else band  # the arm grows from the two faces in the middle
    low, high = rings[3:5]
    faces += limb([low[1], high[1], high[2], high[3], low[3], low[2]], arm_rings(build), arm_paints)
    faces += limb([*rings[0], Corner(Vector(0, 0.64), bones=bones("Hips"))], leg_rings(build), leg_paints)
    return faces + mirrored(faces)


def subdivided(faces):
    """One step of Catmull-Clark subdivision. A face hands its paint down; the bones are mixed like the points."""
    def mix(*weighted):
        return Corner(sum((corner.point * weight for corner, weight in weighted), Vector()),
                      bones=mixed_bones(*((corner.bones, weight) for corner, weight in weighted)))

    def average(corners):
        return mix(*((corner, 1 / len(corners)) for corner in corners))

    def edge_key(a, b):
        return frozenset((a.point.key(), b.point.key()))

    middles = [average(face) for face in faces]
    beside, around = {}, {}
    for face, middle in zip(faces, middles):
        for corner, after in zip(face, face[1:] + face[:1]):
            beside.setdefault(edge_key(corner, after), [corner, after]).append(middle)
            around.setdefault(corner.point.key(), []).append((middle, after))

    def smoothed(corner):
        near = around[corner.point.key()]
        count = len(near)
        return mix((corner, (count - 2) / count), *((other, 1 / count**2) for pair in near for other in pair))

    for face, middle in zip(faces, middles):
        for before, corner, after in zip(face[-1:] + face, face, face[1:] + face[:1]):
            quad = [smoothed(corner), average(beside[edge_key(corner, after)]), middle, average(beside[edge_key(before, corner)])]
            yield [each._replace(place=corner.place) for each in quad]


def cuff(ring, paint, height=0.04):
    """The thick edge of a sleeve or trouser leg."""
    middle = mean(corner.point for corner in ring)
    radius = max((corner.point - middle).length() for corner in ring) / 1.14 + 0.012
    faces = turned([(radius - 0.025, -height / 2), (radius, -height / 2), (radius, height / 2), (radius - 0.025, height)], 10)
    return changed(moved(faces, middle), normal=None, place=stripe(paint), bones=ring[0].bones)


def thumb(build, paint):
    x, size = build.shoulders, 0.6 + build.arms / 2
    path = [(x - 0.008, 0.765, 0.03 * size, 0.026 * size), (x - 0.024, 0.718, 0.078 * size, 0.02 * size)]
    return changed(tube(path, 6), place=stripe(paint), bones=bones("HandRight"))


def shoe(build, sole):
    """Rings from the ground up: the height, half of the width, and the z of the heel and of the toes."""
    def ring(y, wide, heel, toes):
        angles = (math.tau * side / 12 for side in range(13))
        return [Corner(Vector(wide * math.sin(a) * (1 + 0.4 * math.cos(a) ** 2 + 0.1 * math.cos(a)), y,
                              (heel + toes) / 2 + (toes - heel) / 2 * math.cos(a))) for a in angles]

    base = skin([ring(0, 0, 0, 0), ring(0, 0.074, -0.088, 0.185), ring(0.032, 0.078, -0.092, 0.19), ring(0.036, 0.06, -0.08, 0.17)])
    upper = skin([ring(0.03, 0.072, -0.086, 0.182), ring(0.075, 0.07, -0.086, 0.165), ring(0.104, 0.062, -0.08, 0.11),
                  ring(0.135, 0.06, -0.074, 0.072), ring(0.135, 0.03, -0.04, 0.04)])
    size = max(0.92, build.legs**0.8)
    faces = changed(base, place=stripe(sole)) + changed(upper, place=stripe(SHOES))
    return changed(moved(faces, (0.1, 0, 0), scale=(size, 1, size)), bones=bones("FootRight"))


def wrap(rows, build="man", arc=(-180, 180), sides=16):
    """A garment round the torso: a belt, vest, apron, coat or skirt. Each of its rows, from below, is a height and a
    distance from the body. It covers the degrees of `arc`, of which 0 is the front."""
    coarse = torso_rows(BUILDS[build])
    # Subdivision rounds the body off; so is the profile here.
    table = coarse[:1] + [row for a, b, c in zip(coarse, coarse[1:], coarse[2:]) for row in (
        [(p + q) / 2 for p, q in zip(a, b)], [(p + 6 * q + r) / 8 for p, q, r in zip(a, b, c)])] + coarse[-1:]

    def row_at(y):
        low, high = next((pair for pair in zip(table, table[1:]) if y <= pair[1][0]), table[-2:])
        share = max(0, (y - low[0]) / (high[0] - low[0]))
        return y, *(a + (b - a) * share for a, b in zip(low[1:], high[1:]))

    count = max(2, round(sides * (arc[1] - arc[0]) / 360))
    angles = [arc[0] + (arc[1] - arc[0]) * i / count for i in range(count + 1)]
    # A hem that hangs free is lined; all other edges turn in towards the body.
    lining = [(0.74, -0.01), (rows[0][0] + 0.004, rows[0][1] - 0.015)] if rows[0][0] < 0.7 else [(rows[0][0], -0.02)]
    rows = sorted([*rows, *([y, low[1] + (high[1] - low[1]) * (y - low[0]) / (high[0] - low[0])] for low, high in pairwise(rows)
                            for y, *_ in table if low[0] + 0.03 < y < high[0] - 0.03)])
    columns = [(angle, 0) for angle in angles]
    if arc[1] - arc[0] < 360:
        columns = [(arc[0], 0.03), *columns, (arc[1], 0.03)]
    return skin([[torso_corner(row_at(y), angle, grow - sunk) for angle, sunk in columns]
                 for y, grow in [*lining, *rows, (rows[-1][0] + 0.004, -0.02)]])


def garment(build, paint, **measures):
    return changed(wrap(build=build, **measures), place=stripe(paint))


SLEEVES = {"none": 0, "short": 2, "rolled": 3, "long": 5}  # how many pieces of the arm they cover
TROUSER_LEGS = {"short": 2, "long": 5}


def body(build="man", top=SHIRT, sleeves="short", sleeve_paint=None, cuffs=None, hands=SKIN, trousers="long", boots=False,
         sole=SHOES, wraps=()):
    """From the neck down, dressed. All but the words and `wraps` are paints."""
    garments = [face for each in wraps for face in garment(build, **each)]
    build, sleeve, leg = BUILDS[build], SLEEVES[sleeves], TROUSER_LEGS[trousers]
    sleeve_paint = top if sleeve_paint is None else sleeve_paint
    arm_paints = [sleeve_paint] * sleeve + [SKIN] * (5 - sleeve) + [hands] * 2
    leg_paints = ([TROUSERS] * leg + [SKIN] * (5 - leg))[:4 if boots else 5] + [SHOES] * boots
    extras = thumb(build, hands) + shoe(build, sole)
    if sleeve:
        extras += cuff(arm_rings(build)[sleeve - 1], sleeve_paint if cuffs is None else cuffs, 0.03)
    if boots or leg < 5:
        extras += cuff(leg_rings(build)[3 if boots else leg - 1], SHOES if boots else TROUSERS)
    return [*subdivided(cage(build, top, arm_paints, leg_paints)), *extras, *mirrored(extras), *garments]


def crowd_figure():
    """The whole figure in fewer than 200 triangles."""
    def painted(faces, paint_at):
        return [changed([face], place=stripe(paint_at(mean(corner.point for corner in face))))[0] for face in faces]

    arm = tube([(0.12, 1.22, 0, 0.07), (0.245, 1.17, 0, 0.08), (0.235, 0.98, 0, 0.062), (0.235, 0.72, 0, 0.066), (0.23, 0.66, 0, 0)],
               4, ends="open", bones=["Chest", "ArmRight", "ForearmRight", "HandRight", "HandRight"])
    leg = tube([(0.08, 0.84, 0, 0.115), (0.1, 0.42, 0, 0.095), (0.1, 0.06, 0, 0.07)], 4, ends="open", bones=["Hips", "ShinRight", "FootRight"])
    shoes = moved([face for face in box((0.14, 0.1, 0.26)) if face[0].normal.y > -0.5], (0.1, 0.05, 0.04))
    eye = [Corner(Vector(x, y, 0.236 - 0.42 * x)) for x, y in ((0.055, 1.45), (0.105, 1.45), (0.105, 1.53), (0.055, 1.53))]
    half = (painted(arm, lambda point: SHIRT if point.y > 1 else SKIN) + changed(leg, place=stripe(TROUSERS))
            + changed(shoes, place=stripe(SHOES), bones=bones("FootRight")) + changed([eye], place=stripe(EYES), bones=bones("Head")))
    torso = tube([(0, 0.76, 0, 0.21, 0.15), (0, 1.24, 0, 0.2, 0.16), (0, 1.34, 0, 0)], 6, ends="open", bones=["Hips", "Chest", "Chest"])
    head = changed(turned([(0, 1.29), (0.21, 1.39), (0.23, 1.58), (0.16, 1.71), (0, 1.75)], 8), normal=None, bones=bones("Head"))
    return (half + mirrored(half) + changed(torso, place=stripe(SHIRT))
            + painted(head, lambda point: HAIR if point.y > (1.58 if point.z > 0 else 1.39) else SKIN))
