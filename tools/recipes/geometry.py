"""What meshes are made of. The axes are those of a scene: x is right, y up and z forward; lengths are metres.

A face is a list of corners, ordered so that the cross product of its first two edges points outward.
"""
import math
from typing import NamedTuple

STRIPES = 16  # of a skin: a picture with colours side by side, from which painted parts take theirs


class Vector(tuple):
    def __new__(cls, x=0, y=0, z=0):
        return tuple.__new__(cls, (x, y, z))

    x, y, z = (property(lambda self, axis=axis: self[axis]) for axis in range(3))

    def __add__(self, other):
        return Vector(self[0] + other[0], self[1] + other[1], self[2] + other[2])

    def __sub__(self, other):
        return Vector(self[0] - other[0], self[1] - other[1], self[2] - other[2])

    def __mul__(self, factor):
        return Vector(self[0] * factor, self[1] * factor, self[2] * factor)

    def __neg__(self):
        return self * -1

    def scaled(self, factors):
        return Vector(self[0] * factors[0], self[1] * factors[1], self[2] * factors[2])

    def dot(self, other):
        return self[0] * other[0] + self[1] * other[1] + self[2] * other[2]

    def cross(self, other):
        (a, b, c), (x, y, z) = self, other
        return Vector(b * z - c * y, c * x - a * z, a * y - b * x)

    def length(self):
        return math.hypot(*self)

    def unit(self):
        return self * (1 / (self.length() or 1))

    def towards(self, other, share):
        return self + (Vector(*other) - self) * share

    def turned(self, degrees):
        """As by the rotation of a transform: about z, then x, then y."""
        parts = list(self)
        for a, b, angle in ((0, 1, degrees[2]), (1, 2, degrees[0]), (2, 0, degrees[1])):
            sine, cosine = math.sin(math.radians(angle)), math.cos(math.radians(angle))
            parts[a], parts[b] = parts[a] * cosine - parts[b] * sine, parts[a] * sine + parts[b] * cosine
        return Vector(*parts)

    def key(self):
        """Equal for points that differ only by rounding errors."""
        return round(self[0], 5) + 0, round(self[1], 5) + 0, round(self[2], 5) + 0


class Corner(NamedTuple):
    point: Vector
    normal: Vector | None = None  # none on a smooth surface: the mean of the faces that meet there
    place: tuple | None = None  # in the texture
    bones: tuple = ()  # up to two pairs of a bone and its share
    color: Vector = Vector(1, 1, 1)


def mean(points):
    points = list(points)
    return Vector(*(sum(parts) / len(points) for parts in zip(*points)))


def area_of(points):
    """The normal of a polygon, as long as its area is large."""
    total = Vector()
    for a, b in zip(points[1:], points[2:]):
        total += (a - points[0]).cross(b - points[0])
    return total * 0.5


def normals_of(faces):
    """For the key of each point, the mean normal of the faces that meet there."""
    sums = {}
    for face in faces:
        normal = area_of([corner.point for corner in face]).unit()
        for corner in face:
            key = corner.point.key()
            sums[key] = sums.get(key, Vector()) + normal
    return {key: total.unit() for key, total in sums.items()}


def mixed_bones(*weighted):
    """The two strongest bones of several bindings, each given with its weight."""
    shares = {}
    for bones, weight in weighted:
        for bone, share in bones:
            shares[bone] = shares.get(bone, 0) + share * weight
    strongest = sorted(shares.items(), key=lambda pair: (-round(pair[1], 6), pair[0]))[:2]
    total = sum(share for _, share in strongest)
    return tuple((bone, share / total) for bone, share in strongest if share > 0)


def skin(rings):
    """The faces between rings of corners. Seen from the next ring, each runs from x towards -z when the rings rise
    along y, and its last corner lies on its first."""
    for low, high in zip(rings, rings[1:]):
        for side in range(len(low) - 1):
            face = [low[side], low[side + 1], high[side + 1], high[side]]
            face = [corner for corner, before in zip(face, face[-1:] + face) if corner.point.key() != before.point.key()]
            if len(face) > 2:
                yield face


def spline(rows, steps):
    """Rows of numbers, with `steps` - 1 more between each two on a smooth curve through them all."""
    padded = [[2 * a - b for a, b in zip(*rows[:2])], *rows, [2 * b - a for a, b in zip(*rows[-2:])]]
    for four in zip(padded, padded[1:], padded[2:], padded[3:]):
        for t in (step / steps for step in range(steps)):
            yield [b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) for a, b, c, d in zip(*four)]
    yield list(rows[-1])


def smoothstep(low, high, value):
    share = min(1, max(0, (value - low) / (high - low)))
    return share * share * (3 - 2 * share)


def mirrored(faces):
    def other(bone):
        return bone.replace("Right", "Left") if "Right" in bone else bone.replace("Left", "Right")

    return [[corner._replace(point=corner.point.scaled((-1, 1, 1)), normal=corner.normal and corner.normal.scaled((-1, 1, 1)),
                             bones=tuple((other(bone), share) for bone, share in corner.bones))
             for corner in reversed(face)] for face in faces]


def moved(faces, at=(0, 0, 0), turn=(0, 0, 0), scale=(1, 1, 1)):
    """Scaled, turned and moved as by a transform in a scene."""
    inverse = [1 / factor for factor in scale]
    return [[corner._replace(point=corner.point.scaled(scale).turned(turn) + at,
                             normal=corner.normal and corner.normal.scaled(inverse).turned(turn).unit())
             for corner in face[::1 if math.prod(scale) > 0 else -1]] for face in faces]


def changed(faces, **fields):
    return [[corner._replace(**fields) for corner in face] for face in faces]


def stripe(paint):
    return (paint + 0.5) / STRIPES, 0.5
