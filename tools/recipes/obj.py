"""Writes faces as a Wavefront OBJ file, in which x is turned round. docs/recipes.md describes the lines for bones."""
from .geometry import Vector


def numbers(values, digits):
    texts = (f"{round(value, digits) + 0:g}" for value in values)
    return " ".join(text.replace("0.", ".", 1) if text.startswith(("0.", "-0.")) else text for text in texts)


def binding_line(bones):
    if len(bones) == 2 and round(bones[1][1] * 20):
        return f"w {bones[0][0]} {bones[1][0]} {numbers([round(bones[1][1] * 20) / 20], 2)}"
    return f"w {bones[0][0]}" if bones else "w"


def text_of(faces, skeleton, digits):
    """`skeleton` has the places of the bones at rest; the points of other bones count from the bone itself."""
    def point_of(point, color=(1, 1, 1), bones=()):
        tint = numbers(color, 2)
        return binding_line(bones), f"v {numbers(point.scaled((-1, 1, 1)), digits)}" + (f" {tint}" if tint != "1 1 1" else "")

    def lines_of(corner):
        return (point_of(corner.point, corner.color, corner.bones), corner.place and f"vt {numbers(corner.place, 4)}",
                corner.normal and f"vn {numbers(corner.normal.scaled((-1, 1, 1)), digits - 1)}")

    faces = [[lines_of(corner) for corner in reversed(face)] for face in faces]
    used = {bone for face in faces for corner in face for bone in corner[0][0].split()[1:3]}
    joints = {bone: point_of(Vector(*place)) for bone, place in skeleton.items() if bone in used}
    points, places, normals = ([line for line in dict.fromkeys(corner[kind] for face in faces for corner in face) if line]
                               for kind in range(3))
    points = sorted(dict.fromkeys(points + list(joints.values())), key=lambda point: point[0])
    number = {line: str(i + 1) for kind in (points, places, normals) for i, line in enumerate(kind)}

    lines, binding = [], "w"
    for wanted, line in points:
        lines += [wanted, line] if wanted != binding else [line]
        binding = wanted
    lines += places + normals
    for bone, point in joints.items():
        lines += [f"g {bone}", f"p {number[point]}"]
    lines += ["g"] * bool(joints) + ["s 1"] * any(not corner[2] for face in faces for corner in face)
    lines += ["f " + " ".join("/".join(number.get(line, "") for line in corner).rstrip("/") for corner in face) for face in faces]
    return "\n".join(lines) + "\n"
