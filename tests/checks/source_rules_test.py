#!/usr/bin/python3
"""Plants a breach of each rule of source_rules.py in a small tree, and expects it to be named."""
import subprocess
import sys
import tempfile
from pathlib import Path

SOUND = {
    "economy/Price.h": "class Price {};",
    "economy/IPrice.h": "class IPrice {};",
    "economy/PriceType.h": "ENGINE_ENUM(PriceType, int32_t, None)",
    "projects/farm/IPlant.h": "class IPlant {};",
    "core/Sound.cpp": '#include "economy/IPrice.h"\n#include "economy/PriceType.h"\n#include <vector>',
}
# file, its text, a part of the report
BREACHES = [
    ("core/Bad.cpp", '#include "projects/farm/IPlant.h"', "knows no game"),
    ("core/Bad.cpp", '#include "economy/Price.h"', "a class above it"),
    ("core/Bad.h", '#include "economy/IPrice.h"', "declares such types forward"),
    ("core/Bad.cpp", "#include <SDL.h>", "library header"),
    ("core/Bad.cpp", "co_await Fly({1, 2});", "beside co_await"),
    ("ui/Bad.cpp", "ExtensionsBase::Exists(key);", "OptionalServices"),
    ("attic/Bad.cpp", "", "no known folder"),
]


def check(files):
    with tempfile.TemporaryDirectory() as root:
        for path, text in files.items():
            Path(root, path).parent.mkdir(parents=True, exist_ok=True)
            Path(root, path).write_text(text)
        return subprocess.run([Path(__file__).with_name("source_rules.py"), root], capture_output=True, text=True)


failures = [f"Sound code is refused: {result.stdout}"] if (result := check(SOUND)).returncode else []
for path, text, report in BREACHES:
    result = check(SOUND | {path: text})
    if not result.returncode or report not in result.stdout:
        failures.append(f"{path} with {text} is not reported as '{report}': {result.stdout}")
sys.exit("\n".join(failures) or 0)
