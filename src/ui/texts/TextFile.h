#pragma once

#include <string>

#include "engine/content/Asset.h"
#include "engine/objects/Dictionary.h"

namespace Morvik {

// Texts among the content: a file NAME.texts, which is JSON like the one that Localization saves.
class TextFile : public engine::Asset {
 public:
  Ref<Dictionary> texts;  // by key, then by the code of the language
  bool isCommon = false;  // not one of the project's own

  // Raises an exception for what isn't of this form, and for a code that names no language.
  static TextFile* Read(const std::string& file);
};

}  // namespace Morvik
