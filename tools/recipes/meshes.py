"""Meshes: shapes that are roughened, coloured, placed and put together."""
import math
import zlib
from itertools import product

from . import obj
from .geometry import Vector, area_of, normals_of, smoothstep
from .shading import shaded
from .shapes import SHAPES

STRIPES = 16  # of a skin: a picture with colours side by side, from which painted parts take theirs


def noise(point, seed):
    """From -1 to 1, changing smoothly over about one unit."""
    cell = [math.floor(part) for part in point]
    total = 0
    for step in product((0, 1), repeat=3):
        value = zlib.crc32(repr((seed, *(Vector(*cell) + step))).encode()) ** 2 % 2003
        total += (value / 1001 - 1) * math.prod(smoothstep(1, 0, abs(part - start - way)) for part, start, way in zip(point, cell, step))
    return total


def roughened(faces, depth, grain, seed):
    normals = normals_of(faces)

    def moved(corner):
        point = Vector(*corner.point.key())
        height = noise(point * (1 / grain), seed) + noise(point * (2.3 / grain), seed + 1) / 2
        return corner._replace(point=point + normals[point] * (depth * height), normal=None)

    return [[moved(corner) for corner in face] for face in faces]


def facets_of(faces):
    for face in faces:
        normal = area_of([corner.point for corner in face]).unit()
        yield [corner._replace(normal=normal) for corner in face]


def tiled(face, metres):
    """A face whose texture repeats every so many metres, laid on it along the axis that it looks along most."""
    normal = area_of([corner.point for corner in face])
    across, up = ((2, 1), (0, 2), (0, 1))[max(range(3), key=lambda axis: abs(normal[axis]))]
    return [corner._replace(place=(corner.point[across] / metres, corner.point[up] / metres)) for corner in face]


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


def color_of(text):
    if len(text) != 7 or text[0] != "#":
        raise ValueError('a colour is written like "#ff8000"')
    return Vector(*(byte / 255 for byte in bytes.fromhex(text[1:])))


def part(shape, at=(0, 0, 0), turn=(0, 0, 0), scale=(1, 1, 1), bone="", pair=False, count=1, step=(0, 0, 0), around=1,
         rough=0, grain=0.5, seed=0, faceted=False, paint=None, color=None, tile=None, **measures):
    """The faces of a shape or a group, with all that any part may say."""
    if shape == "group":
        shared = {"paint": paint, "color": color, "tile": tile, "bone": bone.replace("*", "Right")}
        faces = [face for each in group(**measures) for face in part(**shared | each)]
    elif shape in SHAPES:
        faces = list(SHAPES[shape](**measures))
    else:
        raise ValueError("the shapes are: group, " + ", ".join(SHAPES))

    faces = moved(faces, scale=(scale,) * 3 if isinstance(scale, int | float) else scale)
    faces = moved(roughened(faces, rough, grain, seed) if rough else faces, at, turn)
    faces = list(facets_of(faces)) if faceted else faces
    faces = [face for i in range(count) for face in moved(faces, Vector(*step) * i)]
    faces = [face for i in range(around) for face in moved(faces, turn=(0, 360 * i / around, 0))]
    if shape != "group":
        faces = dressed(faces, bone.replace("*", "Right"), paint, color, tile)
    return faces + mirrored(faces) if pair or "*" in bone else faces


def group(parts):
    return parts


def dressed(faces, bone, paint, color, tile):
    if bone:
        faces = [[corner._replace(bones=corner.bones or ((bone, 1),)) for corner in face] for face in faces]
    if color:
        faces = changed(faces, color=color_of(color))
    if paint is not None:
        return changed(faces, place=stripe(paint))
    if tile:
        return [tiled(face, tile) for face in faces]
    return changed(faces, place=None) if color else faces


def shaded_by_bone(faces, strength, skeleton):
    """Parts that are placed from different bones don't know where the others are, so each bone is shaded alone."""
    clusters = {}
    for face in faces:
        clusters.setdefault(() if skeleton else face[0].bones, []).append(face)
    for bones, cluster in clusters.items():
        lowest = min(corner.point.y for face in cluster for corner in face)
        highest = max(corner.point.y for face in cluster for corner in face)
        yield from shaded(cluster, strength, is_on_ground=not bones and abs(lowest) < 0.15 * highest)


def make(stamp, shape, shade=None, skeleton=None, **measures):
    faces = part(shape, **measures)
    shade = (0.5 if shape == "group" else 0) if shade is None else shade
    if shade:
        faces = list(shaded_by_bone(faces, shade, skeleton))
    # A single shape may be stretched to any size in a scene.
    text = obj.text_of(faces, skeleton or {}, digits=3 if shape == "group" else 5)
    return f"# Made by tools/make_content.py from {stamp}\n{text}".encode()
