/*
 * Fills one entry in the list of plant levels: the count as it was passed in, the translated name
 * of the level, and the icon that the plants' settings hold for it.
 */
#include "projects/farm/screens/crops/ItemCropsLevel.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/plants/ReferencePlant.h"

namespace Morvik {

void ItemCropsLevel::Initialize(const Params& parameters) {
  const auto level = parameters.Get<int32_t>();
  ExtensionMethods::SafeSetText(value, parameters.Get<std::string>());
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate("crops_level_" + std::to_string(level)));
  // The level is the index, so the settings need an icon for each level listed; at() throws beyond
  // the last.
  if (auto* plants = GetRefs<ReferencePlants>(ReferenceType::Plants))
    ExtensionMethods::SafeSetSprite(icon, plants->plantLevelsIcons.at(level));
}

void ItemCropsLevel::Describe(engine::Type& type) {
  type.Field("value", &ItemCropsLevel::value);
  type.Field("text", &ItemCropsLevel::text);
  type.Field("icon", &ItemCropsLevel::icon);
}
ENGINE_TYPE(ItemCropsLevel)

}  // namespace Morvik
