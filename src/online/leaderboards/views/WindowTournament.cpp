/*
 * Shows the tables of a tournament, the rewards by place and a countdown. Each show runs Init on
 * the placers first and starts the countdown last, because CountDown reads the DataTop of the
 * first placer and ends at once when it has none.
 */
#include "online/leaderboards/views/WindowTournament.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/views/TransformMapper.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

void WindowTournament::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  for (TransformMapper* placer : placers) placer->Init();
  DrawRewards();
  // Stopped on each show, or a second loop would write to the same text.
  countdown_.Stop();
  if (timer && !placers.empty() && object->IsActive()) Start(CountDown(), &countdown_);
}

void WindowTournament::DrawRewards() {
  // Rows that exist are kept, so a later show adds none; when nothing was drawn, it tries again.
  if (!rootRewards || dataRewardsId.empty() || !rewardRows_.empty()) return;
  auto* container = GetRef<ReferenceRewardPlaceContainer>(ReferenceType::RewardsPlace, dataRewardsId);
  if (!container || !container->Rewards()) return;
  for (ReferenceRewardPlace* reward : container->Rewards()->items) {
    if (reward->GetAmount(Payer(), 1) == 0 || reward->Order() == -1) continue;
    rewardRows_.push_back(ExtensionMethods::Create(UIItemType::ItemRewardPlace, rootRewards, {reward}));
  }
}

Routine WindowTournament::CountDown() {
  // The DataTop is read anew each second, so the loop follows a replaced one. Once Left() falls
  // below zero the text shows 0 and the loop goes on.
  while (DataTop* top = placers.front()->DataTop) {
    ExtensionMethods::SafeSetText(timer, ExtensionMethods::ToTimeFull(std::max(top->Left(), 0.0)));
    co_await Seconds(1);
  }
}

void WindowTournament::Describe(engine::Type& type) {
  type.Field("placers", &WindowTournament::placers);
  type.Field("rootRewards", &WindowTournament::rootRewards);
  type.Field("dataRewardsId", &WindowTournament::dataRewardsId);
  type.Field("timer", &WindowTournament::timer);
  type.Field("soundOnClick", &WindowTournament::soundOnClick);
  type.Method("OnClickSound", &WindowTournament::OnClickSound);
}
ENGINE_TYPE(WindowTournament)

}  // namespace Morvik
