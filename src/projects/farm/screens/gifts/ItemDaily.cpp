/*
 * Draws one day of the calendar on top of the common gift drawing: the marks of a claimed day, the
 * note on the day that comes next, and the text that replaces a missing amount. It can be
 * initialized again whenever the count of claimed days changes.
 */
#include "projects/farm/screens/gifts/ItemDaily.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemDaily::Initialize(const Params& parameters) {
  auto* reward = parameters.Get<ReferenceRewardUniversal>();
  const int32_t claimed = parameters.Get<int32_t>();
  if (!reward) return;
  ExtensionMethods::SafeSetGOstate(owned1, reward->order < claimed);
  ExtensionMethods::SafeSetGOstate(owned2, reward->order < claimed && !chain);
  auto* daily = GetData<DataRewardCounter>(ReferenceType::RewardsCounter, "rewards.counter.daily");
  const bool waits = daily && daily->Reference()->requirement->Left() > 0;
  // With 4 days claimed only the reward of order 4 can show this, and only while the requirement
  // still has time left.
  ExtensionMethods::SafeSetGOstate(tomorrow, !chain && waits && reward->order == claimed);
  Draw(reward);
  // Has to follow Draw, which stores the reward that IsPermanent looks at.
  ExtensionMethods::SafeSetGOstate(textC, IsPermanent());
}

void ItemDaily::Describe(engine::Type& type) {
  type.Field("textC", &ItemDaily::textC);
  type.Field("tomorrow", &ItemDaily::tomorrow);
  type.Field("owned1", &ItemDaily::owned1);
  type.Field("owned2", &ItemDaily::owned2);
  type.Field("chain", &ItemDaily::chain);
}
ENGINE_TYPE(ItemDaily)

}  // namespace Morvik
