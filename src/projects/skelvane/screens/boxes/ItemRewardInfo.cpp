/*
 * Fills one row with the icon, translated name and amount of a possible reward, and can be
 * refilled with another at any time.
 */
#include "projects/skelvane/screens/boxes/ItemRewardInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardRandom.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemRewardInfo::Initialize(const Params& parameters) {
  UpdateItem(parameters.Get<ReferenceRewardRandom>(), parameters.Get<int32_t>());
}

// A null reward leaves the whole row untouched, its index included. GetAmountString is given the
// current payer, so the text is made for that player.
void ItemRewardInfo::UpdateItem(ReferenceRewardRandom* reward, int32_t index) {
  if (!reward) return;
  if (index >= 0) SetIndex(index);
  ExtensionMethods::SafeSetSprite(icon, reward->GetIcon({}));
  ExtensionMethods::SafeSetText(captionText, ExtensionMethods::Translate(reward->GetString({"name"})));
  ExtensionMethods::SafeSetText(amount, reward->GetAmountString(Payer()));
}

void ItemRewardInfo::Describe(engine::Type& type) {
  type.Field("icon", &ItemRewardInfo::icon);
  type.Field("captionText", &ItemRewardInfo::captionText);
  type.Field("amount", &ItemRewardInfo::amount);
}
ENGINE_TYPE(ItemRewardInfo)

}  // namespace Morvik
