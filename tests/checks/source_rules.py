#!/usr/bin/python3
"""Checks rules that the compiler doesn't know. Usage: source_rules.py FOLDER, whose files include each other from there.

- A co_await stands in a statement without [, { and ?: g++ 12 destroys their temporaries twice.
- Headers include only their own folder and those before it in ORDER.
- Only files of engine/ include headers of libraries or the platform, and no file outside gets one through them.
"""
import os
import re
import sys

ENGINE_ROOMS = ["maths", "objects", "files", "scene", "content", "device", "animation", "physics", "navigation",
                "sound", "graphics", "ui/layout", "ui/canvas", "ui/widgets", "tweens", "drawing", "outside"]
ORDER = [f"engine/{room}" for room in ENGINE_ROOMS] + [
    "engine", "core", "data", "media", "ui", "economy", "world", "units", "combat", "services", "online", "screens",
    "projects", "app"]
INCLUDE = re.compile(r'\s*#\s*include\s*([<"])([^>"]+)')
STANDARD = re.compile(r"[a-z_]+")  # <vector>, but not <SDL.h> or <sys/stat.h>
NOT_CODE = re.compile(r'"(?:\\.|[^"\\])*"|\'(?:\\.|[^\'\\])\'|//.*')

root = sys.argv[1]
problems = []


def folder(path):
    """The place of a file's folder in ORDER. A room of the engine must have its own."""
    place = next((place for place, name in enumerate(ORDER) if path.startswith(name + "/")), None)
    return None if place == ORDER.index("engine") and path.count("/") > 1 else place


def check_co_await(path, lines):
    waiting = False  # inside a statement that has a co_await
    for number, line in enumerate(lines, 1):
        code = NOT_CODE.sub("", line)
        waiting = waiting or re.search(r"\bco_await\b", code)
        if waiting and re.search(r"[\[{?]", code):
            problems.append(f"{path}:{number}: [, {{ or ? beside co_await; make the value on a line of its own before")
        waiting = waiting and ";" not in code


def check_includes(path, includes):
    for number, name in includes:
        if path.endswith(".h") and name in files and (folder(name) or 0) > folder(path):
            problems.append(f"{path}:{number}: a header includes {name}, which stands above it; declare its types forward")
        if not path.startswith("engine/") and (library := find_library(name)):
            problems.append(f"{path}:{number}: includes the library header {library}, which only engine/ may")


def find_library(name):
    """The first header of a library that an included file brings in, with the way to it."""
    if name not in files:
        return None if STANDARD.fullmatch(name) else f"<{name}>"
    if name not in found:
        found[name] = None  # ends rings of headers
        below = (find_library(included) for _, included in files[name])
        found[name] = next((f"{library} through {name}" for library in below if library), None)
    return found[name]


found = {}  # what find_library answered
files = {}  # path: [(line number, included name)]
for place, _, names in os.walk(root):
    for name in names:
        if name.endswith((".h", ".cpp")):
            path = os.path.relpath(os.path.join(place, name), root)
            with open(os.path.join(root, path), encoding="utf-8") as file:
                lines = file.read().split("\n")
            files[path] = [(number, match[2]) for number, line in enumerate(lines, 1) if (match := INCLUDE.match(line))]
            check_co_await(path, lines)
            if folder(path) is None:
                problems.append(f"{path}:1: stands in no known folder; add it to ORDER in {sys.argv[0]}")
for path in files:
    if folder(path) is not None:
        check_includes(path, files[path])

print("\n".join(sorted(problems)))
sys.exit(1 if problems or not files else 0)
