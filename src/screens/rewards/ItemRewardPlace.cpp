/*
 * Shows a row of a reward table: a place or a range of places, and the reward for it. The row
 * arrives through Initialize or straight through UpdateData, and its amount is written for the
 * payer.
 */
#include "screens/rewards/ItemRewardPlace.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemRewardPlace::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<ReferenceRewardPlace>());
}

void ItemRewardPlace::UpdateData(ReferenceRewardPlace* row) {
  referenceReward_ = row;
  // Without a row the item destroys itself and leaves no empty line.
  if (!row) return DestroySelf();
  std::string places = engine::ToText(row->Place());
  // Place 4 with a MaxPlace of 10 gives 4-10, while a MaxPlace of 0 or 4 gives a plain 4.
  if (row->MaxPlace() != 0 && row->MaxPlace() != row->Place())
    places += "-" + engine::ToText(row->MaxPlace());
  ExtensionMethods::SafeSetText(place, places);
  // Set on each update, so a colour given to the label in between doesn't stay.
  ExtensionMethods::SafeSetColor(place, defaultColor);
  ExtensionMethods::SafeSetText(reward, row->GetAmountString(Payer()));
}

void ItemRewardPlace::Describe(engine::Type& type) {
  type.Field("place", &ItemRewardPlace::place);
  type.Field("rewardIcon", &ItemRewardPlace::rewardIcon);
  type.Field("reward", &ItemRewardPlace::reward);
  type.Field("defaultColor", &ItemRewardPlace::defaultColor);
}
ENGINE_TYPE(ItemRewardPlace)

}  // namespace Morvik
