/*
 * Fills the cell of one day in the daily bonus: the reward by way of the base class, then the
 * marks, which follow from comparing the reward's order with the number taken.
 */
#include "projects/crowd/screens/rewards/ItemDailyBonusCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void ItemDailyBonusCrowd::Initialize(const Params& parameters) {
  const auto taken = parameters.Get<int32_t>();
  auto* reward = parameters.Get<ReferenceRewardUniversal>();
  if (!reward) return;
  ShowReward(reward, reward->ResourceType() == ReferenceType::Units, UIItemType::ItemPriceView);
  const int64_t place = reward->Order();
  // With 2 taken, orders 0 and 1 are marked as taken, 2 is open, and 3 onwards are locked and
  // dark.
  ExtensionMethods::SafeSetGOstate(imageApply, place < taken);
  ExtensionMethods::SafeSetGOstate(imageLock, place > taken);
  ExtensionMethods::SafeSetGOstate(imageDark, place > taken);
  ShowNumber(place + 1);
}

void ItemDailyBonusCrowd::Describe(engine::Type& type) {
  type.Field("imageLock", &ItemDailyBonusCrowd::imageLock);
}
ENGINE_TYPE(ItemDailyBonusCrowd)

}  // namespace Morvik
