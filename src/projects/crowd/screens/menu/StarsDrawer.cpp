/*
 * Works out how far the stars have come between two ranks and writes that as text, together with
 * the first reward of the next rank. Redraw runs at the start and at each change the getter
 * reports, and reads everything afresh.
 */
#include "projects/crowd/screens/menu/StarsDrawer.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void StarsDrawer::WhenStarted() {
  ExtensionMethods::SafeSubscribe(getter, this, &StarsDrawer::Redraw);
  Redraw();
}

void StarsDrawer::Redraw() {
  auto* stars = getter.GetData<DataResource>();
  if (!stars) return;
  // The system's current rank may hear of the change only after this.
  IRankSystem* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->GetRank(stars->Value()) : nullptr;
  // The level of a rank serves as the key to the one after it.
  IRank* next = rank ? ranks->GetRank(static_cast<int32_t>(rank->Level())) : nullptr;
  // False at the last rank, and also without a rank system; the plain total is then shown.
  const bool isMore = next && next->Cost() > stars->Value();
  // Counted from the last level, as the bar around the text is filled.
  const double start = isMore ? rank->Cost() : 0;
  // With ranks at 100 and 250 and 180 stars this gives 80, and the next line makes it 80/150.
  std::string shown = engine::ToText(static_cast<int64_t>(stars->Value() - start));
  if (isMore) shown += "/" + engine::ToText(static_cast<int64_t>(next->Cost() - start));
  ExtensionMethods::SafeSetText(text, shown);
  ReferenceRewardsUniversal* rewards = isMore ? next->Rewards() : nullptr;
  const bool pays = rewards && !rewards->items.empty();
  ExtensionMethods::SafeSetGOstate(reward, pays);
  // The first reward stands for the whole list.
  if (pays) ExtensionMethods::SafeSetText(reward, "+" + rewards->items.front()->GetAmountString(Payer()));
}

void StarsDrawer::Describe(engine::Type& type) {
  type.Field("getter", &StarsDrawer::getter);
  type.Field("text", &StarsDrawer::text);
  type.Field("reward", &StarsDrawer::reward);
}
ENGINE_TYPE(StarsDrawer)

}  // namespace Morvik
