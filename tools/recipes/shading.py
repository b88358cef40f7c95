"""Darkens the corners and undersides of a mesh, where less of the sky is seen.

The surface is cut into small patches. Each is shaded by the patches near it, taken as discs, and a vertex gets the
mean of the patches round it. Nothing is random, so flat sides stay even.
"""
import math
from itertools import product

from .geometry import Vector, area_of

UNDERSIDE = 0.3  # how much of its light a face loses by looking down
MAX_CUTS = 12


def patches_of(face, size):
    """Each as its middle, normal, area, and how near it is to each corner of the face."""
    points = [corner.point for corner in face]
    a, b, c, d = (points + points[-1:])[:4]
    across, along = (min(MAX_CUTS, math.ceil(max((p - q).length(), (r - s).length()) / size) or 1)
                     for p, q, r, s in ((a, b, d, c), (a, d, b, c)))
    area = area_of(points)
    for i, j in product(range(across), range(along)):
        u, v = (i + 0.5) / across, (j + 0.5) / along
        nearness = [(1 - u) * (1 - v), u * (1 - v)] + ([u * v, (1 - u) * v] if len(face) == 4 else [v])
        share = (1 if len(face) == 4 else 2 * (1 - v)) / (across * along)
        yield a.towards(b, u).towards(d.towards(c, u), v), area.unit(), area.length() * share, nearness


def hidden_part(point, normal, neighbours, reach):
    """How much of what a patch looks at is covered by others, from 0 to 1."""
    (x, y, z), (nx, ny, nz) = point, normal
    covered = [0, 0]  # by fronts, and by backs: a patch that lies inside another part sees only those
    for (ox, oy, oz), (mx, my, mz), area, _ in neighbours:
        dx, dy, dz = ox - x, oy - y, oz - z
        ahead, square = dx * nx + dy * ny + dz * nz, dx * dx + dy * dy + dz * dz
        if ahead > 1e-6 and square < reach * reach:
            facing = dx * mx + dy * my + dz * mz
            covered[facing > 0] += area * ahead * abs(facing) / square / (math.pi * square + area) * (1 - square / reach**2)
    return min(1, max(covered))


def shaded(faces, strength, is_on_ground):
    """The faces with darker colours."""
    points = [corner.point for face in faces for corner in face]
    reach = min(1, max(max(parts) - min(parts) for parts in zip(*points)) / 5)
    patches = [list(patches_of(face, reach / 2)) for face in faces]
    cells = {}

    def cell_of(point):
        return tuple(math.floor(part / reach) for part in point)

    for patch in (patch for face in patches for patch in face):
        for step in product((-1, 0, 1), repeat=3):
            cells.setdefault(Vector(*cell_of(patch[0])) + step, []).append(patch)

    def key_of(corner):
        return corner.point.key(), corner.normal and corner.normal.key()

    sums = {}
    for face, own in zip(faces, patches):
        for point, normal, area, nearness in own:
            ground = (1 - normal.y) / 2 * max(0, 1 - point.y / (1.5 * reach)) if is_on_ground else 0
            light = (1 - hidden_part(point, normal, cells[cell_of(point)], reach)) * (1 - min(1, ground))
            light *= 1 - UNDERSIDE * max(0, -normal.y)
            for corner, near in zip(face, nearness):
                total = sums.setdefault(key_of(corner), [0, 0])
                weight = near**3 * area + 1e-12
                total[0] += light * weight
                total[1] += weight

    def darkened(corner):
        light, weight = sums[key_of(corner)]
        return corner._replace(color=corner.color * (round((1 - strength * (1 - light / weight)) * 50) / 50))

    return [[darkened(corner) for corner in face] for face in faces]
