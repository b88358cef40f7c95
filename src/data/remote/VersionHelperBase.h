#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"

namespace Morvik {

// Shows what is new, once for each version of the application. It stands by value in a game's controller.
class VersionHelperBase {
 public:
  // The text that keeps the version last shown.
  ReferenceGetter versionInfo{ReferenceType::Strings, "strings.version"};
  // Nothing is shown while this one runs.
  ReferenceGetter tutorial{ReferenceType::Tutorials, "tutorials.main"};
  // Text keys.
  std::string newVersionCaption = "label_version_caption";
  std::string newVersionText = "label_version_text";

  // Asks for the page, if it is due. To be called at each visit of the hub.
  void Init();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
