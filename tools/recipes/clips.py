"""Clips of the common figure, from a few poses each. docs/recipes.md says how a pose is written.

Between two poses every number follows a smooth curve. The legs are bent anew for each sample, so that a foot stays where
it was put; the samples are then thinned out to the keys that a straight line can't replace.
"""
import json
import math
from itertools import pairwise

from .body import skeleton_of
from .geometry import Vector

BONES = skeleton_of("man")
THIGH, SHIN, ARM, FOREARM = 0.32, 0.32, 0.22, 0.2
SAMPLES = 50  # a second
SIDES = {"Right": 1, "Left": -1}
# A pose describes the left side as if it were the right one, so the same numbers give the mirror image.
REST = {"hips": [0, -0.002, 0], "pelvis": [0, 0, 0], "chest": [0, 0, 0], "head": [0, 0, 0], "eyes": [1], "mouth": [1]} | {
    name + side: values for side in SIDES
    for name, values in {"arm": [3, 0, 9, 16], "wrist": [0, 0, 0], "foot": [0.115, 0, 0, 0, 6]}.items()}
AXES = Vector(1), Vector(0, 1), Vector(0, 0, 1)


def unturned(vector, degrees):
    return Vector(*(vector.dot(axis.turned(degrees)) for axis in AXES))


def for_side(values, side):
    """Angles of a right limb, for either side."""
    return [values[0], values[1] * SIDES[side], values[2] * SIDES[side]]


def to_hips(pose, point):
    return unturned(point - BONES["Hips"] - pose["hips"], pose["pelvis"])


def arm_reaching(goal, preferred):
    """The angles of a right arm and its elbow that bring the hand to a point, counted from the shoulder. Of all that do,
    those nearest to the preferred ones."""
    def cost(angles):
        hand = (Vector(0, -ARM) + Vector(0, -FOREARM - 0.04).turned((-angles[3], 0, 0))).turned(angles[:3])
        strain = sum(weight * (a - b) ** 2 for a, b, weight in zip(angles, preferred, (0.2, 1, 2, 0.1)))
        return (hand - goal).length() ** 2 + 6e-8 * strain + (not 4 <= angles[3] <= 140)

    angles, step = list(preferred), 16
    while step > 0.2:
        tries = [angles[:i] + [angles[i] + way] + angles[i + 1:] for i in range(4) for way in (step, -step)]
        best = min(tries, key=cost)
        angles, step = (best, step) if cost(best) < cost(angles) else (angles, step / 2)
    return angles


def completed(given, before):
    """A pose with all its numbers: what it doesn't say is as before. Goals of the hands become angles."""
    pose, goals = dict(before), {}
    for key, values in given.items():
        values = values if isinstance(values, list) else [values]
        both = {"arms": "arm", "wrists": "wrist", "hands": "hand", "feet": "foot"}.get(key)
        for name in [both + side for side in SIDES] if both else [key]:
            if name in ("handRight", "handLeft"):
                goals[name[4:]] = values
            elif name in REST:
                pose[name] = values + REST[name][len(values):]
            elif name != "time":
                raise ValueError(f'a pose has no "{name}"')
    for side, (x, y, z) in goals.items():
        inside = unturned(to_hips(pose, Vector(x * SIDES[side], y, z)) - (BONES["Chest"] - BONES["Hips"]), pose["chest"])
        goal = inside.scaled((SIDES[side], 1, 1)) - (BONES["ArmRight"] - BONES["Chest"])
        pitch = -math.degrees(math.atan2(goal.z, -goal.y)) if goal.y < 0 or goal.z > 0 else -170
        pose["arm" + side] = arm_reaching(goal, [pitch + 35, -15, 18, 70])
    return pose


def mirror_of(pose):
    def value(name):
        if name in ("pelvis", "chest", "head"):
            return for_side(pose[name], "Left")
        if name == "hips":
            return list(Vector(*pose[name]).scaled((-1, 1, 1)))
        return pose[name.replace("Right", "Left") if "Right" in name else name.replace("Left", "Right")]

    return {name: value(name) for name in pose}


def curve_through(times, values, loops):
    """A smooth function through the values that never overshoots them."""
    rises = [(b - a) / (t1 - t0) for (t0, a), (t1, b) in pairwise(zip(times, values))]
    around = zip([rises[-1] if loops else 0] + rises, rises + [rises[0] if loops else 0])
    slopes = [2 * a * b / (a + b) if a * b > 0 else 0 for a, b in around]

    def at(time):
        i = max([0] + [i for i, start in enumerate(times[:-1]) if start <= time])
        span = times[i + 1] - times[i]
        t = min(1, max(0, (time - times[i]) / span))
        return (values[i] + (values[i + 1] - values[i]) * t * t * (3 - 2 * t)
                + span * t * (1 - t) * (slopes[i] * (1 - t) - slopes[i + 1] * t))

    return at


def leg_angles(pose, side):
    """The angles of thigh, shin and foot that put the foot where the pose has it."""
    x, lift, z, pitch, yaw = pose["foot" + side]
    # A foot that is pitched rolls over its toes or its heel.
    sine, cosine = math.sin(math.radians(pitch)), math.cos(math.radians(pitch))
    ankle = Vector(x * SIDES[side], lift + 0.1 * abs(cosine) + max(0.17 * sine, -0.09 * sine), z)
    goal = to_hips(pose, ankle) - (BONES["Thigh" + side] - BONES["Hips"])
    distance = min(goal.length(), THIGH + SHIN - 1e-4)
    knee = 2 * math.degrees(math.acos(distance / (THIGH + SHIN)))
    bent, goal = Vector(0, -THIGH) + Vector(0, -SHIN).turned((knee, 0, 0)), goal.unit() * distance
    roll = math.degrees(math.asin(max(-0.6, min(0.6, goal.x / -bent.y))))
    bent = bent.turned((0, 0, roll))
    swing = math.degrees(math.atan2(-goal.z, -goal.y) - math.atan2(-bent.z, -bent.y))
    thigh = [(swing + 240) % 360 - 240, 0, roll]
    right, up, ahead = (unturned(unturned(unturned(axis.turned((pitch, yaw * SIDES[side], 0)), pose["pelvis"]), thigh), (knee, 0, 0))
                        for axis in AXES)
    foot = [math.degrees(angle) for angle in (-math.asin(max(-1, min(1, ahead.y))), math.atan2(ahead.x, abs(ahead.z)),
                                              math.atan2(right.y, abs(up.y)))]
    return thigh, [knee, 0, 0], [max(-limit, min(limit, angle)) for angle, limit in zip(foot, (60, 30, 25))]


def fields_of(pose):
    """The three numbers of each animated field, by its object and name."""
    mouth = pose["mouth"][0]
    # A frown is the smile upside down, tilted back onto the receding chin.
    frown = [31 + math.degrees(math.atan(0.6 / max(0.6, abs(mouth)))), 0, 180]
    fields = {("Hips", "position"): BONES["Hips"] + pose["hips"], ("Hips", "rotation"): pose["pelvis"],
              ("Hips/Chest", "rotation"): pose["chest"], ("Hips/Chest/Head", "rotation"): pose["head"],
              ("Hips/Chest/Head/Eyeballs", "scale"): [1, pose["eyes"][0], 1],
              ("Hips/Chest/Head/Mouth", "scale"): [1 - 0.1 * max(0, abs(mouth) - 1), max(0.6, abs(mouth)), 1],
              ("Hips/Chest/Head/Mouth", "rotation"): frown if mouth < 0 else [0, 0, 0]}
    for side in SIDES:
        arm = pose["arm" + side]
        limbs = {"Hips/Chest": zip(("Arm", "Forearm", "Hand"), (for_side(arm, side), [-arm[3], 0, 0], for_side(pose["wrist" + side], side))),
                 "Hips": zip(("Thigh", "Shin", "Foot"), leg_angles(pose, side))}
        for path, chain in limbs.items():
            for bone, angles in chain:
                path += f"/{bone}{side}"
                fields[path, "rotation"] = angles
    return fields


def thinned(keys, tolerance):
    (t0, a), (t1, b) = keys[0], keys[-1]
    error, worst = max((abs(value - a - (b - a) * (time - t0) / (t1 - t0)), i) for i, (time, value) in enumerate(keys))
    return [keys[0], keys[-1]] if error <= tolerance else thinned(keys[:worst + 1], tolerance)[:-1] + thinned(keys[worst:], tolerance)


def track_of(path, field, times, samples):
    least, most, digits, plain = {"rotation": (0.3, 1.5, 1, 0), "position": (0.001, 0.005, 3, 0), "scale": (0.08, 0.08, 2, 1)}[field]
    track = {"object": path, "field": field, "value": [[0, plain]]}

    def short(number, digits):
        return round(number, digits) if round(number, digits) % 1 else round(number)

    for axis, values in zip("xyz", zip(*samples)):
        spread = max(values) - min(values)
        keys = thinned(list(zip(times, values)), min(most, max(least, spread / 25))) if spread > 2 * least else [(0, values[0])]
        if len(keys) > 1 or abs(values[0] - plain) > least:
            track[axis] = [[short(time, 3), short(value, digits - (spread > 15))] for time, value in keys]
    return track


def along(samples, moments, path):
    """The samples of all rounds, carried along a path of [time, x, y, z, yaw]."""
    times, *values = zip(*path)
    curves = [curve_through(times, own, False) for own in values]
    for moment, sample in zip(moments, samples):
        x, y, z, yaw = (curve(moment) for curve in curves)
        place, turn = Vector(*sample["Hips", "position"]), sample["Hips", "rotation"]
        yield sample | {("Hips", "position"): place.turned((0, yaw, 0)) + Vector(x, y, z),
                        ("Hips", "rotation"): [turn[0], turn[1] + yaw, turn[2]]}


def make(stamp, poses, length, loop=False, mirror=False, rounds=1, path=None, **fields):
    times, whole = [pose.get("time", 0) for pose in poses], []
    for pose in poses:
        whole.append(completed(pose, whole[-1] if whole else REST))
    if mirror:
        times, whole = times + [time + length / 2 for time in times], whole + [mirror_of(pose) for pose in whole]
    if times[0] or any(a >= b for a, b in pairwise(times)) or times[-1] > length:
        raise ValueError("the times of the poses rise from 0 and stay within the length, or its first half with mirror")
    if times[-1] < length:
        times, whole = times + [length], whole + [whole[0 if loop else -1]]
    curves = {name: [curve_through(times, values, loop) for values in zip(*(pose[name] for pose in whole))] for name in REST}
    count = round(length * SAMPLES)
    moments = [length * i / count for i in range(count + 1)]
    samples = [fields_of({name: [curve(time) for curve in own] for name, own in curves.items()}) for time in moments]
    if path:
        moments = [length * i / count for i in range(rounds * count + 1)]
        samples = list(along(samples + samples[1:] * (rounds - 1), moments, path))
        length *= rounds
    tracks = [track_of(*key, moments, [sample[key] for sample in samples]) for key in samples[0]]
    head = json.dumps({"class": "AnimationClip", "loop": loop, "length": length, **fields})
    lines = ",\n".join(json.dumps(track, separators=(",", ":")) for track in tracks)
    return f'// Made by tools/make_content.py from {stamp}\n{head[:-1]}, "tracks": [\n{lines}\n]}}\n'.encode()
