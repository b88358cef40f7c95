"""The shapes that recipes name. Each gives faces; those without a profile, outline or path stand round their middle."""
import math
from itertools import pairwise, product

from .geometry import Corner, Vector, area_of, mixed_bones, skin, spline

SQUARE = [(1, 0), (0, 0), (0, 1), (1, 1)]
CREASE = math.cos(math.radians(50))  # lines that meet at a smaller angle are parts of one round surface


def flat(points):
    points = [Vector(*point) for point in points]
    return [Corner(point, area_of(points).unit(), place) for point, place in zip(points, SQUARE)]


def revolved(lines, sides):
    """What comes of turning lines round the y axis. Each is smooth, runs upwards on the outside, and is a list of
    (distance from the axis, height, outward part of the normal, upward part)."""
    heights = [point[1] for line in lines for point in line]
    low, high = min(heights), max(heights)

    def corner(point, side):
        radius, y, outward, upward = point
        x, z = math.sin(math.tau * side / sides), math.cos(math.tau * side / sides)
        return Corner(Vector(radius * x, y, radius * z), Vector(outward * x, upward, outward * z),
                      (1 - side / sides, (y - low) / (high - low or 1)))

    for line, side in product(lines, range(sides)):
        for a, b in pairwise(line):
            yield ([corner(a, side), corner(a, side + 1)] if a[0] > 1e-9 else [corner(a, side + 0.5)]) + (
                [corner(b, side + 1), corner(b, side)] if b[0] > 1e-9 else [corner(b, side + 0.5)])


def arc(centre, radius, first, last, steps):
    """Part of a line to be revolved; in degrees, 0 is outward and 90 up."""
    angles = (math.radians(first + (last - first) * step / steps) for step in range(steps + 1))
    return [(centre[0] + radius * math.cos(a), centre[1] + radius * math.sin(a), math.cos(a), math.sin(a)) for a in angles]


def edges_of(points, closed=False):
    """Each edge of a line in the plane, as its two ends with their normals, which point to its right. Where the line
    bends gently, the edges share a normal; a short edge takes that of a much longer neighbour."""
    pairs = list(pairwise(points + points[:1] if closed else points))
    sides = [Vector(b[1] - a[1], a[0] - b[0]) for a, b in pairs]

    def normal(own, other):
        is_there = closed or 0 <= other < len(sides)
        is_round = is_there and sides[own].unit().dot(sides[other % len(sides)].unit()) > CREASE
        return (sides[own] + sides[other % len(sides)] if is_round else sides[own]).unit()[:2]

    return [[(*a, *normal(i, i - 1)), (*b, *normal(i, i + 1))] for i, (a, b) in enumerate(pairs)]


def rounded(points, radius, steps, closed=False):
    """A line in the plane whose corners are cut off within `radius`, or the third number of a point, by `steps` edges."""
    flat_points = [Vector(*point[:2]) for point in points]
    result = []
    for i, point in enumerate(flat_points):
        reach = points[i][2] if len(points[i]) > 2 else radius
        if not reach or not (closed or 0 < i < len(points) - 1):
            result.append(point[:2])
            continue
        start, end = (point.towards(other, min(0.48, reach / (other - point).length()))
                      for other in (flat_points[i - 1], flat_points[(i + 1) % len(points)]))
        shares = (step / steps for step in range(steps + 1))
        result += [start.towards(point, t).towards(point.towards(end, t), t)[:2] for t in shares]
    return result


def triangles_of(points):
    """A polygon in the plane, counter-clockwise and perhaps with dents, as triples of places in `points`."""
    def turn(a, b, c):
        (ax, ay), (bx, by), (cx, cy) = points[a], points[b], points[c]
        return (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)

    def is_ear(a, b, c):
        return turn(a, b, c) > 0 and not any(
            min(turn(a, b, p), turn(b, c, p), turn(c, a, p)) >= 0 for p in left if p not in (a, b, c))

    left = list(range(len(points)))
    while len(left) > 2:
        corners = list(zip(left[-1:] + left, left, left[1:] + left[:1]))
        ears = [three for three in corners if is_ear(*three)] or [three for three in corners if abs(turn(*three)) < 1e-12]
        if not ears:
            raise ValueError("the outline crosses itself, or is too narrow for its bevel")
        ear = min(ears, key=lambda three: math.dist(points[three[0]], points[three[2]]))
        left.remove(ear[1])
        yield ear


def plane(size=(1, 1)):
    x, z = size[0] / 2, size[1] / 2
    return [flat([(-x, 0, z), (x, 0, z), (x, 0, -z), (-x, 0, -z)])]


def box(size=(1, 1, 1), rounding=0, steps=2, bevel=0):
    """A smaller box, grown by `rounding` in all directions. Each side has its half of the edges, in `steps` faces."""
    if not 0 <= max(rounding, bevel) <= min(size) / 2:
        raise ValueError("the rounding or bevel is at most half of the shortest side")
    if bevel:
        yield from bevelled_box(size, bevel)
        return
    bends = [math.tan(math.pi / 4 * step / steps) for step in range(steps + 1)] if rounding else [0]
    stops = [(-1, -bend) for bend in reversed(bends)] + [(1, bend) for bend in bends]
    # For each side: the axis and the sign of its normal, of what is left on it, and of what is up.
    for axes in [((2, 1), (0, 1), (1, 1)), ((2, -1), (0, -1), (1, 1)), ((0, 1), (2, -1), (1, 1)),
                 ((0, -1), (2, 1), (1, 1)), ((1, 1), (0, 1), (2, -1)), ((1, -1), (0, 1), (2, 1))]:

        def corner(across, up):
            core, lean = [0, 0, 0], [0, 0, 0]
            for (axis, sign), (end, bend) in zip(axes, ((1, 1), across, up)):
                core[axis], lean[axis] = sign * end * (size[axis] / 2 - rounding), sign * bend
            normal = Vector(*lean).unit()
            point = Vector(*core) + normal * rounding
            u, v = (sign * point[axis] / size[axis] for axis, sign in axes[1:])
            return Corner(point, normal, (0.5 - u, 0.5 + v))

        for (first, last), (low, high) in product(pairwise(stops), repeat=2):
            yield [corner(first, low), corner(last, low), corner(last, high), corner(first, high)]


def bevelled_box(size, bevel):
    """Its 24 corners keep the normals of the six sides, so the narrow faces between them look round."""
    def corner(signs, axis):
        point = Vector(*(sign * (size[i] / 2 - (0 if i == axis else bevel)) for i, sign in enumerate(signs)))
        across, up = ((2, 1), (0, 2), (0, 1))[axis]
        normal = Vector(*(signs[i] if i == axis else 0 for i in range(3)))
        return Corner(point, normal, (0.5 + point[across] / size[across], 0.5 + point[up] / size[up]))

    def outward(face):
        return face if area_of([each.point for each in face]).dot(face[0].normal) >= 0 else face[::-1]

    for axis in range(3):
        def signs(*three):  # given from `axis` on
            return [three[(i - axis) % 3] for i in range(3)]

        for side in (-1, 1):
            yield outward([corner(signs(side, a, b), axis) for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
        for a, b in product((-1, 1), repeat=2):
            yield outward([corner(signs(end, a, b), (axis + other) % 3) for end, other in ((-1, 1), (1, 1), (1, 2), (-1, 2))])
    for three in product((-1, 1), repeat=3):
        yield outward([corner(three, axis) for axis in range(3)])


def wedge(size=(1, 1, 1)):
    """A ramp that rises along z."""
    x, y, z = (length / 2 for length in size)
    a, b, c, d, e, f = (-x, -y, -z), (x, -y, -z), (x, -y, z), (-x, -y, z), (x, y, z), (-x, y, z)
    return [flat(face) for face in ([a, b, c, d], [d, c, e, f], [b, a, f, e], [c, b, e], [a, d, f])]


def cylinder(width=1, height=2, top=None, sides=16, bevel=0):
    low, high, y = width / 2, (width if top is None else top) / 2, height / 2
    if bevel:
        return turned(rounded([(0, -y), (low, -y), (high, y)] + [(0, y)] * (high > 0), bevel, 1), sides)
    normal = Vector(height, low - high).unit()[:2]
    lines = [[(0, -y, 0, -1), (low, -y, 0, -1)], [(low, -y, *normal), (high, y, *normal)]]
    return revolved(lines + ([[(high, y, 0, 1), (0, y, 0, 1)]] if high else []), sides)


def cone(width=1, height=1, sides=16):
    return cylinder(width, height, 0, sides)


def sphere(width=1, sides=16):
    return revolved([arc((0, 0), width / 2, -90, 90, sides // 2)], sides)


def capsule(width=1, height=2, sides=16):
    y, steps = (height - width) / 2, sides // 4
    return revolved([arc((0, -y), width / 2, -90, 0, steps) + arc((0, y), width / 2, 0, 90, steps)], sides)


def ring(width=1, thickness=0.2, sides=24):
    """It lies flat."""
    return revolved([arc(((width - thickness) / 2, 0), thickness / 2, -90, 270, sides // 3)], sides)


def geodesic(width=1, steps=2):
    """A ball of 20 x `steps` x `steps` even triangles: what rocks and the crowns of trees are roughened from."""
    golden = (1 + 5**0.5) / 2
    tips = [Vector(*(three[turn:] + three[:turn])) for three in product([0], (-1, 1), (-golden, golden)) for turn in range(3)]
    for a, b, c in product(tips, repeat=3):
        if not (a < b and a < c and all(abs((p - q).length() - 2) < 0.01 for p, q in ((a, b), (b, c), (c, a)))
                and area_of([a, b, c]).dot(a) > 0):
            continue

        def corner(i, j):
            return Corner((a + (b - a) * (i / steps) + (c - a) * (j / steps)).unit() * (width / 2))

        for i, j in product(range(steps), repeat=2):
            if i + j < steps:
                yield [corner(i, j), corner(i + 1, j), corner(i, j + 1)]
            if i + j < steps - 1:
                yield [corner(i + 1, j), corner(i + 1, j + 1), corner(i, j + 1)]


def turned(profile, sides=16, rounding=0, steps=2):
    """A profile of [distance from the y axis, height], from below to above on the outside, turned round that axis."""
    return revolved(edges_of(rounded(profile, rounding, steps)), sides)


def extruded(outline, depth=1, bevel=0, rounding=0, steps=2):
    """An outline of [x, y], drawn out along z to both sides."""
    points = rounded(outline, rounding, steps, closed=True)
    if area_of([Vector(*point) for point in points]).z < 0:
        points.reverse()
    edges = edges_of(points, closed=True)
    (left, right), (low, high) = ((min(parts), max(parts)) for parts in zip(*points))

    def inset(i):
        before, after = (Vector(b[1] - a[1], a[0] - b[0]).unit() for a, b in (edges[i - 1], edges[i]))
        return (Vector(*points[i]) - (before + after) * (bevel / max(0.3, 1 + before.dot(after))))[:2]

    def corner(x, y, z, normal):
        return Corner(Vector(x, y, z), Vector(*normal), ((x - left) / (right - left), (y - low) / (high - low)))

    def rim(end, side):
        return corner(*end[:2], side * (depth / 2 - bevel), end[2:])

    def cap(i, side):
        return corner(*insets[i % len(insets)], side * depth / 2, (0, 0, side))

    insets = [inset(i) for i in range(len(points))]
    for i, (a, b) in enumerate(edges):
        yield [rim(a, -1), rim(b, -1), rim(b, 1), rim(a, 1)]
        for side in (-1, 1) if bevel else ():
            yield [rim(a, side), rim(b, side), cap(i + 1, side), cap(i, side)][::side]
    for three, side in product(triangles_of(insets), (-1, 1)):
        yield [cap(i, side) for i in three][::side]


def tube(path, sides=8, steps=1, ends="round", bones=()):
    """A smooth body along a path of [x, y, z, radius]; with two radii the first is that towards x. With a bone for
    each point of the path it bends with them."""
    if ends not in ("round", "flat", "open") or len(path) < 2 or len(bones) not in (0, len(path)):
        raise ValueError("a tube has two points or more, a bone for each or none, and round, flat or open ends")
    rows = list(spline([[*point[:4], point[-1], i] for i, point in enumerate(path)], steps))
    middles = [Vector(*row[:3]) for row in rows]
    rings, across = [], None
    for i, (*_, wide, deep, along) in enumerate(rows):
        ahead = ((middles[min(i + 1, len(rows) - 1)] - middles[i]).unit() + (middles[i] - middles[max(i - 1, 0)]).unit()).unit()
        across = across or (Vector(1) if abs(ahead.x) < 0.9 else Vector(0, 0, 1))
        across = (across - ahead * across.dot(ahead)).unit()
        first = min(int(along), len(path) - 2)
        binding = mixed_bones((((bones[first], 1),), first + 1 - along), (((bones[first + 1], 1),), along - first)) if bones else ()

        def ring_at(size, forward=0):
            middle = middles[i] + ahead * (forward * min(wide, deep))
            angles = (math.tau * side / sides for side in range(sides + 1))
            return [Corner(middle + across * (size * max(wide, 0) * math.cos(a))
                           + ahead.cross(across) * (size * max(deep, 0) * math.sin(a)), bones=binding) for a in angles]

        cap = {"round": [(0.7, 0.7), (0, 1)], "flat": [(0.85, 0.08), (0, 0.08)], "open": []}[ends]
        rings += [ring_at(size, -forward) for size, forward in reversed(cap) if i == 0] + [ring_at(1)]
        rings += [ring_at(size, forward) for size, forward in cap if i == len(rows) - 1]
    return skin(rings)


def band(path, sides=(-0.5, 0.5), height=0, steps=12):
    """A strip of road along a curve from the first of four points [x, z] to the last. The curve leaves towards the second
    and arrives from the third. `sides` are the distances of its edges to the right of the curve."""
    points = [Vector(x, 0, z) for x, z in path]
    rows = []
    for t in (step / steps for step in range(steps + 1)):
        line = points
        while len(line) > 2:
            line = [a.towards(b, t) for a, b in pairwise(line)]
        ahead = (line[1] - line[0]).unit()
        rows.append([line[0].towards(line[1], t) + Vector(ahead.z, height, -ahead.x).scaled((side, 1, side)) for side in sides])
    for (a, b), (c, d) in pairwise(rows):
        yield flat([c, d, b, a])
        if height:
            low = Vector(0, -height)
            yield flat([c + low, c, a, a + low])
            yield flat([b + low, b, d, d + low])


SHAPES = {shape.__name__: shape for shape in (plane, box, wedge, cylinder, cone, sphere, capsule, ring, geodesic, turned,
                                              extruded, tube, band)}
