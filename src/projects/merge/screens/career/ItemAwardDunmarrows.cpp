/*
 * Shows one award of a quest: the amount of its grade as text, and a picture that depends on
 * whether that amount is reached. Initialize takes the quest and the grade and follows the quest;
 * each change runs UpdateItem again until WhenDestroyed ends the subscription.
 */
#include "projects/merge/screens/career/ItemAwardDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/quests/DataQuest.h"
#include "economy/quests/ReferenceQuestGrade.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemAwardDunmarrows::Initialize(const Params& parameters) {
  dataQuest_ = parameters.Get<DataQuest>();
  refQuest_ = parameters.Get<ReferenceQuestGrade>();
  SetID(parameters.Get<int32_t>());
  // UpdateItem reads both records unchecked, so without either of them there is no subscription
  // and no drawing.
  if (!dataQuest_ || !refQuest_) return;
  dataQuest_->OnChangedItem.Add(this, &ItemAwardDunmarrows::UpdateItem);
  ExtensionMethods::SafeSetText(placeText, ExtensionMethods::ToFormatNumber(refQuest_->amount));
  UpdateItem();
}

void ItemAwardDunmarrows::WhenDestroyed() {
  if (dataQuest_) dataQuest_->OnChangedItem.RemoveAll(this);
}

void ItemAwardDunmarrows::UpdateItem() {
  // A lower place is the better one: for a grade of 10, places 7 and 10 have reached it and place
  // 12 has not.
  const bool isReached = dataQuest_->amount <= refQuest_->amount;
  ExtensionMethods::SafeSetSprite(icon, isReached ? refQuest_->icon : refQuest_->iconUnactive);
}

void ItemAwardDunmarrows::Describe(engine::Type& type) {
  type.Field("icon", &ItemAwardDunmarrows::icon);
  type.Field("backImage", &ItemAwardDunmarrows::backImage);
  type.Field("placeText", &ItemAwardDunmarrows::placeText);
  type.Field("awardType", &ItemAwardDunmarrows::awardType);
}
ENGINE_TYPE(ItemAwardDunmarrows)

}  // namespace Morvik
