/*
 * Shows a quest with its progress and reward, and lets the player claim it. The item listens to
 * the quest, so each change runs UpdateItem, which redraws the current grade and picks what is
 * visible by the state. A claim goes from the click through a tween to OnClaimClick, which
 * collects the reward and opens the page that presents it.
 */
#include "projects/merge/screens/quests/ItemQuestDunmarrows.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/ReferenceQuest.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "media/tweens/TweenExtensions.h"
#include "screens/rewards/ItemPriceView.h"
#include "ui/pages/Page.h"

namespace Morvik {

void ItemQuestDunmarrows::Initialize(const Params& parameters) {
  ExtensionMethods::SafeSetText(btnClaimText, ExtensionMethods::Translate("c_claim"));
  quest_ = parameters.Get<DataQuest>();
  if (!quest_) return;
  quest_->OnChangedItem.Add(this, &ItemQuestDunmarrows::UpdateItem);
  if (btnClaim) btnClaim->clicked.Add(this, &ItemQuestDunmarrows::TweenClaimButton);
  UpdateItem();
}

void ItemQuestDunmarrows::WhenDestroyed() {
  // Without this the quest would go on calling an item that no longer exists.
  if (quest_) quest_->OnChangedItem.RemoveAll(this);
}

void ItemQuestDunmarrows::UpdateItem() {
  if (!quest_) return;
  ReferenceQuest* reference = quest_->Reference();
  ExtensionMethods::SafeSetText(txtDescription, ExtensionMethods::Translate(reference->Name()));
  // With no current grade, the progress and the reward keep their last values, but the visibility
  // below is still brought up to date.
  if (ReferenceQuestGrade* grade = quest_->CurrentGrade()) {
    const double goal = grade->amount, amount = quest_->amount;
    const bool isPlace = reference->LowerBetter();  // who is behind it has a higher number
    // An amount of 12 with a goal of 10 reads 10/10, but a place of 12 reads 12/10, because there
    // the excess tells how far the player still has to climb.
    ExtensionMethods::SafeSetText(
        txtProgress, engine::Text::Format("{0}/{1}", isPlace ? amount : std::min(amount, goal), goal));
    // For a place the fraction is turned over: place 40 with goal 10 fills a quarter, and place 5
    // gives 2, which is cut to 1. An ordinary 3 of 12 fills a quarter as well.
    const double done = isPlace ? goal : amount, whole = isPlace ? amount : goal;
    // A whole of zero would mean dividing by zero, so it counts as full.
    ExtensionMethods::SafeSetValue(sliderProgress,
                                   whole > 0 ? static_cast<float>(std::clamp(done / whole, 0.0, 1.0)) : 1);
    // The view is made once and then only given the new reward; its options are fixed when it is
    // made.
    if (priceView_) {
      priceView_->UpdateItem(grade->reward);
    } else {
      using Option = ItemPriceView::PriceViewOption;
      std::vector<Option> options;
      if (reference->QuestType() == "quest.rating") options.push_back(Option::HideRight);
      priceView_ = ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceQuestView, rewardPricePlacer,
                                                           {grade->reward, options});
    }
  }
  const QuestState state = quest_->State();
  // The button takes the slider's turn once the quest is completed, and a collected quest hides
  // the whole item.
  ExtensionMethods::SafeSetGOstate(btnClaim, state == QuestState::Completed);
  ExtensionMethods::SafeSetGOstate(sliderProgress, state != QuestState::Completed);
  object->SetActive(state != QuestState::Collected);
}

void ItemQuestDunmarrows::TweenClaimButton() {
  TweenExtensions::TweenScale(btnClaim->transform, {this, &ItemQuestDunmarrows::OnClaimClick});
}

void ItemQuestDunmarrows::OnClaimClick() {
  // The second of two quick clicks would pass over the next reward.
  if (quest_->State() != QuestState::Completed) return;
  const ReferenceQuestGrade* grade = quest_->CurrentGrade();
  // Taken before Collect, after which the current grade may be the next one and the page would
  // present the wrong reward.
  const Ref<IPrice> reward = grade ? grade->reward.Get() : nullptr;
  if (!quest_->Collect(Payer())) return;
  PlaySound(soundClaim);
  ExtensionsBase::Reaction(StaticType::UI, Message::SetPage, {Page::CongratulatePrice, Page::Quests, reward});
  // Redraws at once, without relying on Collect to announce the change.
  UpdateItem();
}

void ItemQuestDunmarrows::Describe(engine::Type& type) {
  type.Field("txtDescription", &ItemQuestDunmarrows::txtDescription);
  type.Field("txtProgress", &ItemQuestDunmarrows::txtProgress);
  type.Field("btnClaimText", &ItemQuestDunmarrows::btnClaimText);
  type.Field("sliderProgress", &ItemQuestDunmarrows::sliderProgress);
  type.Field("rewardPricePlacer", &ItemQuestDunmarrows::rewardPricePlacer);
  type.Field("btnClaim", &ItemQuestDunmarrows::btnClaim);
  type.Field("soundClaim", &ItemQuestDunmarrows::soundClaim);
}
ENGINE_TYPE(ItemQuestDunmarrows)

}  // namespace Morvik
