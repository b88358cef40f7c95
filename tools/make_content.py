#!/usr/bin/python3
"""Makes meshes, clips, sounds and music from the recipes.toml files in content/. docs/recipes.md says how those are written.

  tools/make_content.py           makes what is missing or was made from another recipe
  tools/make_content.py --all     makes everything anew, after a change of this script
  tools/make_content.py --check   makes nothing; fails if something is to be made, or a binary file has no recipe
"""
import hashlib
import json
import sys
import tomllib
from pathlib import Path

sys.dont_write_bytecode = True
from recipes import clips, meshes, music, sounds

CONTENT = Path(__file__).resolve().parent.parent / "content"
# By the key that only their recipes have: the extension, and what makes the bytes from a stamp and the recipe.
MAKERS = {"shape": (".obj", meshes.make), "voices": (".wav", sounds.make), "tracks": (".ogg", music.make),
          "poses": (".json", clips.make)}


def stamp_of(recipe):
    """Stands in the file that was made, so that nothing has to be made to know whether it is up to date."""
    return "recipe " + hashlib.sha256(json.dumps(recipe, sort_keys=True).encode()).hexdigest()[:12]


def follow(book, mode, made, problems):
    recipes = tomllib.loads(book.read_text())
    for name, recipe in recipes.items():
        try:
            if "like" in recipe:
                recipe = recipes[recipe["like"]] | {key: value for key, value in recipe.items() if key != "like"}
            kind = next((key for key in MAKERS if key in recipe), None)
            if not kind:
                raise ValueError("a recipe has one of: " + ", ".join(MAKERS))
            extension, make = MAKERS[kind]
            file, stamp = book.parent / (name + extension), stamp_of(recipe)
            made.add(file)
            if mode != "--all" and file.exists() and stamp.encode() in file.read_bytes():
                continue
            if mode == "--check":
                raise ValueError("is not made yet; run tools/make_content.py")
            file.write_bytes(make(stamp, **recipe))
            print(file.relative_to(CONTENT.parent))
        except (TypeError, ValueError, LookupError, ZeroDivisionError) as error:
            problems.append(f"{book}: {name}: {error}")


def main(mode=""):
    if mode not in ("", "--all", "--check"):
        sys.exit(__doc__)
    made, problems = set(), []
    for book in sorted(CONTENT.rglob("recipes.toml")):
        try:
            follow(book, mode, made, problems)
        except tomllib.TOMLDecodeError as error:
            problems.append(f"{book}: {error}")
    for file in sorted(CONTENT.rglob("*")):
        if file.is_file() and file not in made and b"\0" in file.read_bytes():
            problems.append(f"{file}: a binary file without a recipe")
    sys.exit("\n".join(problems) or 0)


main(*sys.argv[1:2])
