/*
 * Finds the look and sound for an outcome by going through the listed options in order: the first
 * one with a matching resultType wins, and defaultOption serves when none matches. The check runs
 * the same search to detect duplicates, and the Describe methods bind the fields to their names.
 */
#include "projects/skelvane/screens/result/ResultOptions.h"

#include "engine/graphics/Font.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/objects/Object.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "media/sound/SoundGetter.h"
#include "screens/hud/BattleResult.h"

namespace Morvik {

void ResultOptions::Describe(engine::Type& type) {
  type.Field("name", &ResultOptions::name);
  type.Field("sprite", &ResultOptions::sprite);
  type.Field("resultType", &ResultOptions::resultType);
  type.Field("color", &ResultOptions::color);
  type.Field("captionColor", &ResultOptions::captionColor);
  type.Field("captionFont", &ResultOptions::captionFont);
  type.Field("sound", &ResultOptions::sound);
}
ENGINE_TYPE(ResultOptions)

ResultOptions* ResultOptionsContainer::GetOption(BattleResult result) const {
  for (ResultOptions* option : options) {
    if (option->resultType == result) return option;
  }
  return defaultOption;
}

void ResultOptionsContainer::Check(engine::Faults& faults) {
  for (ResultOptions* option : options) {
    // With two options for Draw, the search returns the first one both times, so the second is not
    // what it gets back and is reported.
    if (GetOption(option->resultType) != option)
      faults.push_back("There are two options for " + engine::ToText(option->resultType));
  }
}

void ResultOptionsContainer::Describe(engine::Type& type) {
  type.Field("defaultOption", &ResultOptionsContainer::defaultOption);
  type.Field("options", &ResultOptionsContainer::options);
  type.Rule<&ResultOptionsContainer::Check>();
}
ENGINE_TYPE(ResultOptionsContainer)

}  // namespace Morvik
