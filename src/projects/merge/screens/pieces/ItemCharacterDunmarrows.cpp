/*
 * Fills one row with a name, a slider and a caption, picking its parameters by type. The same
 * number feeds the slider and the caption.
 */
#include "projects/merge/screens/pieces/ItemCharacterDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"

namespace Morvik {

void ItemCharacterDunmarrows::Initialize(const Params& parameters) {
  ExtensionMethods::SafeSetText(characterName, ExtensionMethods::Translate(parameters.Get<std::string>()));
  // Replaces the -1 that the constructor has set.
  SetID(parameters.Get<int32_t>());
  const auto value = parameters.Get<float>();
  ExtensionMethods::SafeSetValue(characterSlider, value);
  ExtensionMethods::SafeSetGOstate(unavailablePlacer, parameters.Get<bool>());
  // Index 1 means the second string, since the first is the key of the name. This one is a key too
  // and gets translated; if it is empty, the number stands alone.
  const auto suffix = parameters.Get<std::string>(1);
  ExtensionMethods::SafeSetText(
      characterValueCaption,
      ExtensionMethods::ToFormatNumber(value) + (suffix.empty() ? "" : ExtensionMethods::Translate(suffix)));
}

void ItemCharacterDunmarrows::Describe(engine::Type& type) {
  type.Field("characterName", &ItemCharacterDunmarrows::characterName);
  type.Field("characterValueCaption", &ItemCharacterDunmarrows::characterValueCaption);
  type.Field("characterSlider", &ItemCharacterDunmarrows::characterSlider);
  type.Field("unavailablePlacer", &ItemCharacterDunmarrows::unavailablePlacer);
}
ENGINE_TYPE(ItemCharacterDunmarrows)

}  // namespace Morvik
