#include "projects/skelvane/screens/growth/WindowLevelUpSkelvane.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceIcon.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "economy/prices/Reports.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/ranks/RankSystem.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowLevelUpSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(okButton, this, &WindowLevelUpSkelvane::OnOkClick);
  UTExtensions::SafeSetComplete(view, this, &WindowLevelUpSkelvane::OnViewEnds);
}

void WindowLevelUpSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  rank_ = parameters.Get<IRank>();
  if (!rank_) return;
  ExtensionMethods::SafeSetText(levelText, engine::ToText(rank_->Level() + 1));
  ShowReward();
}

void WindowLevelUpSkelvane::ShowReward() {
  for (ReferenceRewardUniversal* reward : rank_->Rewards()->items) {
    auto* sprite = ReferenceIcon::Load<engine::Sprite>(reward->GetIcon());
    if (!sprite) continue;
    ExtensionMethods::SafeSetSprite(rewardImage, sprite);
    ExtensionMethods::SafeSetText(rewardAmount, reward->GetAmountString(Payer()));
    return;
  }
}

void WindowLevelUpSkelvane::OnOkClick() {
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) PayAndClose();
}

void WindowLevelUpSkelvane::OnViewEnds(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Actuate) PayAndClose();
}

void WindowLevelUpSkelvane::PayAndClose() {
  IRank* shown = std::exchange(rank_, nullptr);
  if (!shown) return;
  if (DataLong* paid = lastPaidRank.IsEmpty() ? nullptr : lastPaidRank.GetData<DataLong>()) {
    while (paid->Value() < shown->Level()) {
      paid->Set(std::max<int64_t>(paid->Value(), 0) + 1);
      Pay(RankSystem()->GetRank(static_cast<int32_t>(paid->Value())));
    }
  } else {
    Pay(shown);
  }
  if (onScreen) Close();
}

void WindowLevelUpSkelvane::Pay(IRank* rank) {
  rank->Rewards()->Pay(Payer());
  Reports::RunScript("GetLevelUpReward", {{"Level", rank->Level()}});
}

void WindowLevelUpSkelvane::Check(engine::Faults& faults) {
  if (auto* service = OptionalServices::RankSystem<Morvik::RankSystem>(); service && service->showRankOnGot)
    faults.push_back("With showRankOnGot, this window would open over the loading screen");
  if (auto* ranks = GetRefs<ReferenceRanks>(ReferenceType::Ranks); ranks && ranks->instantReward)
    faults.push_back("With instantReward, each rank would be paid twice");
  CheckActuate(faults);
}

void WindowLevelUpSkelvane::Describe(engine::Type& type) {
  type.Field("okButton", &WindowLevelUpSkelvane::okButton);
  type.Field("levelText", &WindowLevelUpSkelvane::levelText);
  type.Field("rewardImage", &WindowLevelUpSkelvane::rewardImage);
  type.Field("rewardAmount", &WindowLevelUpSkelvane::rewardAmount);
  type.Field("lastPaidRank", &WindowLevelUpSkelvane::lastPaidRank);
  type.Rule<&WindowLevelUpSkelvane::Check>();
}
ENGINE_TYPE(WindowLevelUpSkelvane)

}  // namespace Morvik
