#!/usr/bin/python3
"""Checks rules that the compiler doesn't know. Usage: source_rules.py FOLDER, whose files include each other from there.

- A co_await stands in a statement without [, { and ?: g++ 12 destroys their temporaries twice.
- Headers include only their own folder and those before it in ORDER.
- No file below projects/ includes a project: the framework knows no game.
- A source file of the framework includes only interfaces and enumerations from above it, except for UPWARD.
- A service that may be missing is asked for with OptionalServices.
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
# Classes that the framework includes from above: (why it can't be avoided, who includes, what).
UPWARD = [
    ("The two classes of static helpers serve every folder, and hand out its records and items",
     ["core/helpers/ExtensionMethods.", "core/services/ExtensionsBase.", "core/toolkit/UTToolBox."],
     ["ColorGetter", "Data", "DataCollection", "ItemsFactory", "ReferenceCollection", "ReferenceGetter", "Saves",
      "SoundGetter", "UTView"]),
    ("The editor's settings are kept like the player's files", ["core/editor/EditorWindowSettings."], ["FileSettings"]),
    ("Resources are the counters of everything: every catalogue and profile has them, and timers and volumes use them",
     ["core/debug/DevelopmentInfo.", "data/", "media/sound/Sounds."],
     ["DataResource", "DataResources", "ReferenceResources"]),
    ("A reward is an authored field of these records, and a field needs its class",
     ["data/levels/ReferenceLevel.", "data/statistics/Stats.", "ui/windows/MessageBoxParams."],
     ["ReferenceRewardStats", "ReferenceRewardUniversal"]),
    ("They read the player's record of a feature above them; records have no interfaces",
     ["data/remote/VersionHelperBase.", "data/requirements/RequirementQuestComplete.", "media/effects/Effects.",
      "media/music/MusicControllerBase.", "ui/pages/UIBase.", "ui/windows/Window."],
     ["DataQuest", "DataSceneBase", "DataTimeBonus", "DataTutorial"]),
    ("The payload of the input service's messages", ["economy/tutorials/TutorialController."], ["AxisValues"]),
    ("They assemble or steer a unit, and so look for its components by class",
     ["combat/loaders/UnitsLoaderBase.", "units/controllers/", "world/cameras/FirstPersonCamera.",
      "world/flow/EntitiesContainer.", "world/input/InputMono."],
     ["AimingSystemAuto", "AutoAimer", "CollidersProcessor", "HitPointsSystem", "PController", "Recoil",
      "SimpleNetPlayer", "Unit", "WeaponInitializer"]),
    ("The rules of a match score the connector's teams", ["world/rules/"], ["TeamNet"]),
    ("The detector subscribes the one component that shows what it finds",
     ["combat/highlights/InteractiveItemDetector."], ["InteractiveItemController"]),
]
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


def check_services(path, lines):
    for number, line in enumerate(lines, 1):
        if re.search(r"\bExtensionsBase::(Instance|Exists)\b", line) and not path.startswith("core/services/"):
            problems.append(f"{path}:{number}: ask OptionalServices for a service that may be missing")


def upward_breach(path, name):
    """What is wrong with including a file from a higher folder; nothing if it is allowed."""
    if name.startswith("projects/"):
        return "but the framework knows no game"
    if path.endswith(".h"):
        return "which is above it: a header declares such types forward"
    if name.startswith("engine/") or name not in concrete:
        return None
    stem = os.path.basename(name).removesuffix(".h")
    if not any(path.startswith(tuple(users)) and stem in classes for _, users, classes in UPWARD):
        return "a class above it; use an interface, or move one of the two"


def check_includes(path, includes):
    for number, name in includes:
        if name in files and (folder(name) or 0) > folder(path) and (breach := upward_breach(path, name)):
            problems.append(f"{path}:{number}: includes {name}, {breach}")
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
concrete = set()  # headers that are neither an interface nor only enumerations
files = {}  # path: [(line number, included name)]
for place, _, names in os.walk(root):
    for name in names:
        if name.endswith((".h", ".cpp")):
            path = os.path.relpath(os.path.join(place, name), root)
            with open(os.path.join(root, path), encoding="utf-8") as file:
                lines = file.read().split("\n")
            files[path] = [(number, match[2]) for number, line in enumerate(lines, 1) if (match := INCLUDE.match(line))]
            if not re.match(r"I[A-Z]", name) and any(re.match(r"(class|struct) \w+[^;]*(\{|$)", line) for line in lines):
                concrete.add(path)
            check_co_await(path, lines)
            check_services(path, lines)
            if folder(path) is None:
                problems.append(f"{path}:1: stands in no known folder; add it to ORDER in {sys.argv[0]}")
for path in files:
    if folder(path) is not None:
        check_includes(path, files[path])

print("\n".join(sorted(problems)))
sys.exit(1 if problems or not files else 0)
