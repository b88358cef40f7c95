/*
 * Shows which unit level is required. Initialize sets the icon, then UpdateItem keeps the
 * requirement and passes its level to SetValue as text.
 */
#include "projects/merge/screens/pieces/ItemRequirementViewDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/requirements/RequirementUnitLevel.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemRequirementViewDunmarrows::Initialize(const Params& parameters) {
  auto* requirement = parameters.Get<RequirementUnitLevel>();
  if (!requirement) return;
  ExtensionMethods::SafeSetSprite(unitIcon, requirement->GetSprite({"hidden", "hr"}));
  UpdateItem(requirement);
}

// The icon isn't touched, so a requirement for another unit has to go through Initialize. The
// argument is read at once and mustn't be null.
void ItemRequirementViewDunmarrows::UpdateItem(RequirementUnitLevel* newRequirement) {
  requirement_ = newRequirement;
  SetValue(engine::ToText(newRequirement->unitLevel));
}

// Changes only the caption; requirement_ and its level stay as they are.
void ItemRequirementViewDunmarrows::SetValue(const std::string& value) {
  ExtensionMethods::SafeSetText(levelText, value);
}

void ItemRequirementViewDunmarrows::Describe(engine::Type& type) {
  type.Field("levelText", &ItemRequirementViewDunmarrows::levelText);
  type.Field("unitIcon", &ItemRequirementViewDunmarrows::unitIcon);
}
ENGINE_TYPE(ItemRequirementViewDunmarrows)

}  // namespace Morvik
