"""Meshes: shapes that are roughened, coloured, placed and put together."""
import math
import zlib
from itertools import product

from . import body, head, obj, shapes
from .geometry import Vector, area_of, changed, mirrored, moved, normals_of, smoothstep, stripe
from .shading import shaded

SHAPES = shapes.SHAPES | {"body": body.body, "head": head.head, "wrap": body.wrap, "crowd_figure": body.crowd_figure}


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


def color_of(text):
    if len(text) != 7 or text[0] != "#":
        raise ValueError('a colour is written like "#ff8000"')
    return Vector(*(byte / 255 for byte in bytes.fromhex(text[1:])))


def part(skeleton, shape, at=(0, 0, 0), turn=(0, 0, 0), scale=1, bone="", pair=False, count=1, step=(0, 0, 0), around=1,
         rough=0, grain=0.5, seed=0, faceted=False, paint=None, color=None, tile=None, **measures):
    """The faces of a shape or a group, with all that any part may say."""
    if shape == "group":
        faces = group(skeleton, {"paint": paint, "color": color, "tile": tile}, **measures)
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
        faces = colored(faces, paint, color, tile)
    if name := bone.replace("*", "Right"):
        faces = changed(moved(faces, skeleton[name]) if skeleton else faces, bones=((name, 1),))
    return faces + mirrored(faces) if pair or "*" in bone else faces


def group(skeleton, shared, parts):
    return [face for each in parts for face in part(skeleton, **shared | each)]


def colored(faces, paint, color, tile):
    if color:
        faces = changed(faces, color=color_of(color))
    if paint is not None:
        return changed(faces, place=stripe(paint))
    if tile:
        return [tiled(face, tile) for face in faces]
    return changed(faces, place=None) if color else faces


def shaded_by_bone(faces, strength, skeleton):
    """Without a skeleton, the parts of one bone don't know where the others are, so each bone is shaded alone. Eyes and
    mouth lie flat on the skin and stay as they are."""
    clusters = {}
    for face in faces:
        if face[0].bones in (body.bones("Eyeballs"), body.bones("Mouth")):
            yield face
        else:
            clusters.setdefault(() if skeleton else face[0].bones, []).append(face)
    for cluster in clusters.values():
        heights = [corner.point.y for face in cluster for corner in face]
        is_on_ground = not cluster[0][0].bones and abs(min(heights)) < 0.15 * max(heights)
        yield from map(warmed, shaded(cluster, strength, is_on_ground))


def warmed(face):
    """Skin is reddish in the shade; grey would look like dirt."""
    if face[0].place != stripe(body.SKIN):
        return face
    return [corner._replace(color=Vector(corner.color.x**0.2, corner.color.y**0.55, corner.color.z**0.6)) for corner in face]


def make(stamp, shape, shade=None, skeleton=None, only=None, **measures):
    skeleton = body.skeleton_of(skeleton) if isinstance(skeleton, str) else skeleton or {}
    faces = part(skeleton, shape, **measures)
    shade = (0.5 if shape == "group" else 0) if shade is None else shade
    if shade:
        faces = list(shaded_by_bone(faces, shade, skeleton))
    if only:
        faces = [face for face in faces if face[0].place in map(stripe, only)]
    # A single shape may be stretched to any size in a scene.
    text = obj.text_of(faces, skeleton, digits=3 if shape == "group" or skeleton else 5)
    return f"# Made by tools/make_content.py from {stamp}\n{text}".encode()
