"""The head of the common figure, with its face and hair. Places on it are a yaw (0 is the front, 90 the right ear) and a
pitch (90 is the crown), in degrees."""
import math
from typing import NamedTuple

from .body import EYES, HAIR, LIGHT, SIGNAL, SKIN, bones
from .geometry import Corner, Vector, changed, mirrored, moved, skin, smoothstep, spline, stripe
from .shapes import sphere, tube

MIDDLE = Vector(0, 1.51, 0)
YAWS = [0, 20, 40, 60, 80, 100, 125, 152, 180]
HAIRLINE = [40, 36, 16, 2, -34, -46, -48]  # of hair that leaves the ears free


def surface(yaw, pitch, lift=0):
    """A point of the head, or so many metres above it. The cheeks are full, and the chin is a little forward."""
    sine, cosine = math.sin(math.radians(pitch)), max(0, math.cos(math.radians(pitch)))
    ring = cosine ** (0.9 if pitch > 0 else 0.78) if cosine > 1e-9 else 0
    x, z = ring * math.sin(math.radians(yaw)), ring * math.cos(math.radians(yaw))
    return MIDDLE + ((0.213 + lift) * x, (0.205 + lift) * sine, (0.2 + lift) * z + 0.022 * min(0, sine) ** 2)


def on_head(faces, paint, bone="Head"):
    return changed(faces, normal=None, place=stripe(paint), bones=bones(bone))


def skull():
    def corner(yaw, pitch):
        blush = smoothstep(24, 0, math.hypot(abs(yaw) - 42, (pitch + 24) * 1.3))
        return Corner(surface(yaw, pitch), color=Vector(1, 1, 1).towards((1, 0.72, 0.72), blush))

    rings = [[corner(yaw, pitch) for yaw in YAWS] for pitch in (-90, -72, -56, -40, -24, -8, 8, 26, 46, 68, 90)]
    half = list(skin(rings)) + moved(sphere(0.1, 6), surface(92, -10), (0, -25, -8), (0.55, 1, 0.8))
    return on_head(half + mirrored(half) + moved(sphere(0.056, 8), surface(0, -19, -0.002), scale=(1.1, 0.85, 0.9)), SKIN)


def patch(yaw, pitch, wide, high, lift, cut=None, sides=12):
    """An oval on the face, domed a little. `cut` lowers its top like a lid: how high that is in the middle, as a part of
    the oval's height, and how much it falls towards the nose."""
    def corner(side):
        x, y = math.cos(math.tau * side / sides), math.sin(math.tau * side / sides)
        return Corner(surface(yaw + wide * x, pitch + high * (min(y, cut[0] + cut[1] * x) if cut else y), lift))

    middle = Corner(surface(yaw, pitch - (0.3 * high if cut else 0), lift + 0.002))
    return [[middle, corner(side), corner(side + 1)] for side in range(sides)]


def stroke(places, lift=0.002, flat=1, sides=5, steps=1):
    """A tube over the head through places, each with its radius and perhaps a height of its own."""
    return list(tube([(*surface(yaw, pitch, own[0] if own else lift), radius, radius * flat)
                      for yaw, pitch, radius, *own in places], sides, steps, ends="open"))


class Face(NamedTuple):
    white: int = LIGHT  # the paints of the eye and of its pupil
    pupil: int = EYES
    pupil_size: float = 1
    lid: tuple | None = None
    brow: tuple = (17, 20, 17)  # its pitch at the nose, in the middle and outside
    brow_radius: float = 0.011
    smile: float = 4  # how many degrees the corners of the mouth are higher than its middle
    lashes: bool = False


FACES = {
    "friendly": Face(),
    "lashes": Face(lashes=True, brow=(18, 22, 19), brow_radius=0.008),
    "sly": Face(lid=(0.45, 0.1), brow=(12, 18, 19), smile=5),
    "calm": Face(lid=(0.3, -0.1), brow=(16, 18, 13), brow_radius=0.013, smile=3),
    "grim": Face(pupil=SIGNAL, pupil_size=0.55, lid=(0.2, 0.5), brow=(1, 10, 15), brow_radius=0.021, smile=-1),
    "bleary": Face(pupil_size=0.45, lid=(0.25, 0.15), brow=(5, 11, 11), brow_radius=0.018, smile=3),
    "hollow": Face(white=EYES, pupil=SIGNAL, pupil_size=0.5, lid=(0.7, 0.4), brow=(9, 17, 22), brow_radius=0.007, smile=-1, lashes=True),
}


def eye(face):
    size = face.pupil_size
    iris = patch(21.5, -5, 8.8 * size, 11.5 * size, 0.0045, face.lid and ((face.lid[0] + 0.08) * 1.15 / size, face.lid[1]))
    faces = on_head(patch(23, -4, 12, 14, 0.002, face.lid), face.white, "Eyeballs") + on_head(iris, face.pupil, "Eyeballs")
    lid = [(23 + 12.4 * x, -4 + 14.2 * (min(y, face.lid[0] + face.lid[1] * x) if face.lid else y), radius)
           for x, y, radius in ((-0.98, 0.2, 0.002), (-0.66, 0.75, 0.005), (0, 1, 0.0065), (0.66, 0.75, 0.007), (1, 0.1, 0.004))]
    if face.lashes:
        lid[-1:] = [(35, lid[-2][1] - 4, 0.008), (41, lid[-2][1] - 1, 0.001)]
    return faces + on_head(stroke(lid, 0.004, sides=4), EYES, "Eyeballs")


def mouth(face):
    def ring(drop):
        return [Corner(surface(15 * x, -37.5 + face.smile * (x * x - 0.5) - drop * (1 - x * x) ** 0.6, 0.004))
                for x in (-1, -0.7, -0.35, 0, 0.35, 0.7, 1)]

    return on_head(skin([ring(3.2), ring(-1)]), EYES, "Mouth")


def features(face, brow_paint):
    low, middle, high = face.brow
    radius = face.brow_radius
    brow = stroke([(10, low, 0), (12, low + 0.5, radius), (24, middle, radius), (35, high, radius * 0.6), (38, high - 1, 0)])
    half = eye(face) + on_head(brow, brow_paint)
    # The light comes from one side, so the glints aren't mirrored.
    glints = [each for yaw in (-18.5, 24.5) for each in patch(yaw, -4 if face.lid else 0, 2.8, 3, 0.008, sides=6)]
    return half + mirrored(half) + mouth(face) + (on_head(glints, LIGHT, "Eyeballs") if face.pupil_size == 1 else [])


def cap(edge, lift=0.024, hang=0, ragged=7):
    """Hair over the crown, down to pitches at even steps from the front to the back. With `hang` it falls straight from
    the widest part, by that many metres for 90 degrees. At the back it parts into strands, whose ends differ by `ragged`."""
    def column(yaw, lowest, is_groove):
        def point(pitch, height):
            if hang and pitch < 0:
                return surface(yaw, pitch * 0.12, height + 0.012 * math.sin(-pitch / 30)) + (0, hang * pitch / 90, 0)
            return surface(yaw, pitch, height)

        lowest += ragged * is_groove
        pitches = [lowest + 6 + (84 - lowest) * share for share in (0, 0.2, 0.4, 0.6, 0.8, 1)]
        points = [surface(yaw, max(lowest, -35) + 3, -0.015), point(lowest, lift * 0.3),
                  *(point(pitch, lift * (1 - 0.35 * is_groove * (pitch < 80))) for pitch in pitches)]
        return [Corner(each, color=Vector(1, 1, 1) * (0.82 if is_groove and i < 6 else 1)) for i, each in enumerate(points)]

    edges = [row[0] for row in spline([[pitch] for pitch in edge], 2)]
    last = len(edges) - 1
    half = list(skin(list(zip(*(column(180 * i / last, pitch, i % 2 and i > last / 2) for i, pitch in enumerate(edges))))))
    return half + mirrored(half)


def lock(start, end, width=0.06, rise=0.03, tip=0.012):
    """A flat, pointed lock that lies on the hair from one place to another."""
    rings = []
    for share, size in ((0, 0), (0.12, 0.65), (0.42, 1), (0.75, 0.72), (1, 0)):
        def at(along):
            yaw, pitch = (a + (b - a) * along for a, b in zip(start, end))
            return surface(yaw, pitch, 0.014 + (tip - 0.014) * along**2 + rise * math.sin(math.pi * along) * 0.6)

        middle = at(share)
        out = (middle - MIDDLE).unit()
        across = out.cross(at(share + 0.01) - middle).unit()
        angles = (math.tau * side / 6 for side in range(7))
        rings.append([Corner(middle + across * (size * width * math.cos(a)) + out * (size * width * 0.45 * math.sin(a))) for a in angles])
    return list(skin(rings))


def both(faces):
    return faces + mirrored(faces)


def short_hair():
    return (cap(HAIRLINE) + lock((-28, 66), (26, 27), 0.07) + lock((-10, 76), (56, 24), 0.07)
            + lock((-34, 62), (-8, 29), 0.05) + lock((-34, 64), (-58, 20), 0.055) + both(lock((72, 34), (74, -16), 0.032, 0.01, 0.004))
            + lock((180, 62), (180, 84), 0.04, 0, 0.07))


def spiky_hair():
    def spike(yaw, pitch, length):
        root = surface(yaw, pitch, -0.01)
        middle = surface(yaw, pitch, length * 0.5) + (0, length * 0.2, -length * 0.1)
        tip = surface(yaw, pitch, length) + (0, length * 0.45, -length * 0.5)
        return list(tube([(*root, 0.075), (*middle, 0.052), (*tip, 0)], 5, ends="open"))

    sides = spike(38, 46, 0.08) + spike(70, 64, 0.085) + spike(92, 44, 0.065) + spike(140, 50, 0.08)
    return cap(HAIRLINE, 0.018) + both(sides) + spike(0, 48, 0.1) + spike(0, 78, 0.1) + spike(180, 62, 0.085)


def parted_fringe():
    return lock((-14, 64), (44, 22), 0.068) + lock((-16, 62), (-52, 18), 0.058) + lock((10, 70), (72, 2), 0.06)


def bob():
    return cap([36, 32, 0, -70, -80, -82, -82], 0.032, hang=0.19, ragged=12) + parted_fringe()


def long_hair():
    return (cap([42, 32, 0, -60, -80, -88, -92], 0.03, hang=0.42, ragged=18) + both(lock((2, 66), (52, 8), 0.062))
            + both(list(tube([(0.17, 1.56, 0.11, 0.03), (0.195, 1.4, 0.11, 0.045), (0.16, 1.25, 0.14, 0.036), (0.15, 1.12, 0.17, 0)], 6, 2, "open"))))


def ponytail():
    tail = tube([(0, 1.65, -0.16, 0.04), (0, 1.71, -0.26, 0.068), (0, 1.62, -0.35, 0.082), (0, 1.44, -0.34, 0.055), (0, 1.3, -0.38, 0)], 8, 2, "open")
    return cap(HAIRLINE) + parted_fringe() + both(lock((64, 36), (70, -34), 0.03, 0.02, 0.012)) + list(tail)


def buns():
    return (cap(HAIRLINE) + both(lock((2, 66), (52, 20), 0.062)) + lock((0, 62), (6, 27), 0.04)
            + both(moved(sphere(0.19, 10), surface(112, 42, 0.075))))


def beard():
    def column(yaw):
        top = -47 + 40 * smoothstep(14, 78, abs(yaw))
        length = 0.13 * smoothstep(85, 0, abs(yaw))
        rows = ((-85, -0.01, 0), (-68, 0.03, 1), (top * 0.5 - 30, 0.045, 0.45), (top - 5, 0.028, 0), (top + 2, -0.008, 0))
        return [Corner(surface(yaw, pitch, lift if abs(yaw) < 90 else -0.01) + Vector(0, -length, length * 0.6) * drop) for pitch, lift, drop in rows]

    moustache = stroke([(0, -27, 0.012), (11, -28, 0.022), (23, -36, 0.018), (28, -47, 0)], 0.014, sides=6)
    return list(skin(list(zip(*(column(yaw) for yaw in range(-90, 91, 15)))))) + both(moustache)


HAIRS = {"bald": list, "cropped": lambda: cap(HAIRLINE, 0.012), "short": short_hair, "spiky": spiky_hair,
         "bob": bob, "long": long_hair, "ponytail": ponytail, "buns": buns}


def band(paint, pitches, lift=0.0015):
    """All round the head: a mask on the skin, or a headband over the hair."""
    rows = [(pitches[0] - 1, -0.01), *((pitch, lift) for pitch in pitches), (pitches[-1] + 1, -0.01)]
    half = list(skin([[Corner(surface(yaw, pitch, height)) for yaw in YAWS] for pitch, height in rows]))
    return on_head(both(half), paint)


def head(face="friendly", hair="short", bearded=False, brows=HAIR, bands=()):
    hairs = on_head(HAIRS[hair]() + (beard() if bearded else []), HAIR)
    return skull() + features(FACES[face], brows) + hairs + [each for measures in bands for each in band(**measures)]
