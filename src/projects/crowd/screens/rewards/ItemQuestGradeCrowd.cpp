/*
 * Shows one grade of a quest: its reward, its number and whether it is passed. Quest and grade are
 * kept from the first call, so that a later one with empty parameters just renews the view.
 */
#include "projects/crowd/screens/rewards/ItemQuestGradeCrowd.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/ReferenceQuestGrade.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void ItemQuestGradeCrowd::Initialize(const Params& parameters) {
  if (!dataQuest_) {
    dataQuest_ = parameters.Get<DataQuest>();
    grade_ = parameters.Get<ReferenceQuestGrade>();
  }
  if (!dataQuest_ || !grade_) return;
  if (ReferenceRewardUniversal* reward = grade_->reward; reward && reward->ReferenceResource()) {
    const bool isPicture = std::ranges::count(fullImageType, reward->ResourceType()) > 0;
    ShowReward(reward, isPicture, UIItemType::ItemPriceQuestView);
    ShowNumber(grade_->level + 1);
  }
  // Grades count from 0. At a quest level of 2, grades 0 and 1 are passed, while grade 2, shown as
  // number 3, is dark.
  const bool isPassed = grade_->level < dataQuest_->Level();
  ExtensionMethods::SafeSetGOstate(imageApply, isPassed);
  ExtensionMethods::SafeSetGOstate(imageDark, !isPassed);
}

void ItemQuestGradeCrowd::Describe(engine::Type& type) {
  type.Field("fullImageType", &ItemQuestGradeCrowd::fullImageType);
}
ENGINE_TYPE(ItemQuestGradeCrowd)

}  // namespace Morvik
