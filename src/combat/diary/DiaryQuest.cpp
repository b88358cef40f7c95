/*
 * Registers the fields of a quest by name; view and data are nested values that describe their own
 * fields.
 */
#include "combat/diary/DiaryQuest.h"

#include "engine/objects/Type.h"
#include "ui/lists/UIItemType.h"

namespace Morvik::QUESTS {

void QuestView::Describe(engine::Type& type) {
  using Self = QuestView;
  type.Field("name", &Self::name);
  type.Field("description", &Self::description);
  type.Field("icon", &Self::icon);
}

void QuestData::Describe(engine::Type& type) {
  using Self = QuestData;
  type.Field("type", &Self::type);
  type.Field("targets", &Self::targets);
}

UIItemType Quest::ItemType() { return UIItemType::ItemQuest; }

void Quest::Describe(engine::Type& type) {
  using Self = Quest;
  // The active flag is not among these fields, so it is no part of the described data and starts
  // as false.
  type.Field("id", &Self::id);
  type.Field("view", &Self::view);
  type.Field("data", &Self::data);
  type.Field("subQuests", &Self::subQuests);
}
ENGINE_TYPE(Quest)

}  // namespace Morvik::QUESTS
