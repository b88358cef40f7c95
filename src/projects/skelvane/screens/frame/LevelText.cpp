/*
 * Joins a level and its translated word: for level 5, "Level {0}" gives "Level 5", and "level"
 * without a gap gives "5 level".
 */
#include "projects/skelvane/screens/frame/LevelText.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"

namespace Morvik {

std::string LevelText(const std::string& key, int64_t level) {
  if (key.empty()) return engine::ToText(level);
  const std::string word = ExtensionMethods::Translate(key);
  return engine::Text::Contains(word, "{0}") ? engine::Text::Format(word, level)
                                             : engine::ToText(level) + " " + word;
}

}  // namespace Morvik
