/*
 * Shows a quest's name, its progress and the items for its grades. The first Initialize that
 * brings a quest binds it and draws the items; later calls keep that quest and only refresh.
 */
#include "projects/crowd/screens/rewards/ItemQuestCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/ReferenceQuest.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"

namespace Morvik {

void ItemQuestCrowd::Initialize(const Params& parameters) {
  if (!dataQuest_) dataQuest_ = parameters.Get<DataQuest>();
  if (!dataQuest_ || !dataQuest_->Reference()) return;
  UpdateInfo();
  // Items drawn earlier refresh from what they kept, hence the empty parameters.
  for (IUIItem* grade : grades_) {
    if (grade) grade->Initialize({});
  }
  if (grades_.empty())
    grades_ =
        DrawItems(rewardsRoot, dataQuest_->Reference()->Grades(), UIItemType::ItemRewardQuest, {dataQuest_});
}

void ItemQuestCrowd::UpdateInfo() {
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(dataQuest_->Reference()->Name()));
  // Without a current grade the quest counts as completed: the goal stays 0, which also keeps the
  // division below from running, and the slider is full. At 3 of 10 it stands at 0.3.
  ReferenceQuestGrade* grade = dataQuest_->CurrentGrade();
  const double goal = grade ? grade->amount : 0;
  ExtensionMethods::SafeSetText(condition, grade ? engine::Text::Format("{0}/{1}", dataQuest_->Amount(), goal)
                                                 : ExtensionMethods::Translate("label_completed"));
  ExtensionMethods::SafeSetValue(progressSlider,
                                 goal > 0 ? static_cast<float>(dataQuest_->Amount() / goal) : 1);
}

void ItemQuestCrowd::Describe(engine::Type& type) {
  type.Field("rewardsRoot", &ItemQuestCrowd::rewardsRoot);
  type.Field("text", &ItemQuestCrowd::text);
  type.Field("condition", &ItemQuestCrowd::condition);
  type.Field("progressSlider", &ItemQuestCrowd::progressSlider);
}
ENGINE_TYPE(ItemQuestCrowd)

}  // namespace Morvik
