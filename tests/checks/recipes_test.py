#!/usr/bin/python3
"""Tests what tools/recipes/ makes of small recipes."""
import json
import math
import sys
import unittest
from collections import Counter
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "tools"))
from recipes import body, clips, meshes, shading
from recipes.geometry import Vector, area_of

STEP = [[0, 0], [2, 0], [2, 1], [1, 1], [1, 2], [0, 2]]


def points_of(face):
    return [corner.point for corner in face]


def volume_of(faces):
    return sum(area_of(points_of(face)).dot(face[0].point) for face in faces) / 3


def open_edges_of(faces):
    edges = Counter((a.point.key(), b.point.key()) for face in faces for a, b in zip(face, face[1:] + face[:1]))
    return [(a, b) for (a, b), count in edges.items() if edges[b, a] != count]


class Shapes(unittest.TestCase):
    def test_are_closed_and_face_outward(self):
        cases = [({"shape": "box", "size": [1, 2, 3], "bevel": 0.05}, 6),
                 ({"shape": "box", "scale": [-1, 1, 1], "at": [3, 0, 0], "pair": True}, 2),
                 ({"shape": "cylinder", "sides": 32, "bevel": 0.05}, math.pi / 2),
                 ({"shape": "turned", "sides": 32, "profile": [[0, 0], [1, 0], [0, 3]]}, math.pi),
                 ({"shape": "extruded", "outline": STEP, "bevel": 0.05}, 3),
                 ({"shape": "extruded", "outline": STEP[::-1], "rounding": 0.1}, 3),
                 ({"shape": "tube", "sides": 32, "ends": "flat", "steps": 2, "path": [[0, 0, 0, 0.5], [9, 0, 0, 0.5]]}, 2.25 * math.pi),
                 ({"shape": "geodesic", "width": 2, "steps": 6, "rough": 0.03}, 4 / 3 * math.pi)]
        for recipe, volume in cases:
            with self.subTest(recipe):
                faces = meshes.part({}, **recipe)
                self.assertEqual(open_edges_of(faces), [])
                self.assertAlmostEqual(volume_of(faces) / volume, 1, delta=0.04)
                for face in faces:
                    self.assertTrue(all(corner.normal.dot(area_of(points_of(face))) > 0 for corner in face if corner.normal))

    def test_a_body_has_no_gap_in_any_build(self):
        for name, build in body.BUILDS.items():
            with self.subTest(name):
                faces = list(body.subdivided(body.cage(build, 3, [0] * 7, [4] * 5)))
                self.assertEqual(open_edges_of(faces), [])
                self.assertGreater(volume_of(faces), 0)
                self.assertEqual({len(corner.bones) for face in faces for corner in face}, {1, 2})

    def test_corners_and_undersides_are_darker_than_open_sides(self):
        faces = shading.shaded(meshes.part({}, "extruded", outline=STEP, depth=2), 0.5, is_on_ground=False)

        def light(x, y, normal):
            return next(corner.color.x for face in faces for corner in face if corner.point[:2] == (x, y) and corner.normal == normal)

        self.assertEqual(light(0, 2, (0, 1, 0)), 1)
        self.assertLess(light(1, 1, (0, 1, 0)), light(2, 1, (0, 1, 0)) - 0.03)
        self.assertLess(light(0, 0, (0, -1, 0)), 0.9)


class Clips(unittest.TestCase):
    def test_a_foot_stays_put_while_the_hips_move(self):
        pose = clips.completed({"hips": [0.05, -0.2, -0.1], "pelvis": [20, 15, 5], "footLeft": [0.2, 0, 0.1]}, clips.REST)
        thigh, shin, _ = clips.leg_angles(pose, "Left")
        leg = (Vector(0, -0.32) + Vector(0, -0.32).turned(shin)).turned(thigh) + (-0.1, -0.04, 0)
        self.assertLess((leg.turned(pose["pelvis"]) + (0.05, 0.58, -0.1) - (-0.2, 0.1, 0.1)).length(), 1e-3)

    def test_a_loop_ends_as_it_begins(self):
        text = clips.make("", [{"armRight": [-40]}, {"time": 0.2, "chest": [10, 20, 0]}], 1, loop=True, mirror=True).decode()
        for track in json.loads(text.split("\n", 1)[1])["tracks"]:
            for keys in (track[axis] for axis in "xyz" if axis in track):
                self.assertEqual(keys[0][1], keys[-1][1], track["object"])

    def test_a_path_carries_the_figure_through_all_rounds(self):
        text = clips.make("", [{}], 1, rounds=3, path=[[0, 0, 0, 0, 0], [3, 0, -1, 6, 90]]).decode()
        clip = json.loads(text.split("\n", 1)[1])
        place = next(track for track in clip["tracks"] if track["field"] == "position")
        self.assertEqual((clip["length"], place["y"][-1], place["z"][-1]), (3, [3, -0.222], [3, 6]))

    def test_mistakes_are_named(self):
        for poses, problem in ([{"knee": 3}], 'no "knee"'), ([{}, {"time": 2}], "within the length"):
            self.assertRaisesRegex(ValueError, problem, clips.make, "", poses, 1)


unittest.main()
