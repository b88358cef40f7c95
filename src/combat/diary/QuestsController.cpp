/*
 * Finds the quests of the catalogue by the numbers that the diary keeps. The three lists of the
 * diary all go through GetListQuestsByIds.
 */
#include "combat/diary/QuestsController.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::QUESTS {

std::string QuestsController::Description() { return "[QuestsController] " + object->name; }

const engine::Map<int32_t, Ref<IQuest>>& QuestsController::QuestsDictionary() {
  // Filled on the first call and then kept, so quests added to the catalogue afterwards are not
  // found.
  if (questsDictionary_.empty()) {
    for (Quest* quest : quests) questsDictionary_.set(quest->id, quest);
  }
  return questsDictionary_;
}

std::vector<Ref<IQuest>> QuestsController::GetListQuestsByIds(const std::vector<int32_t>& ids) {
  std::vector<Ref<IQuest>> found;
  for (const int32_t id : ids) {
    // Numbers without a quest are passed over: the result keeps the order of ids but may be
    // shorter.
    if (const Ref<IQuest>* quest = QuestsDictionary().find(id)) found.push_back(*quest);
  }
  return found;
}

void QuestsController::Describe(engine::Type& type) {
  using Self = QuestsController;
  type.Field("quests", &Self::quests);
  type.Method("Swith", &Self::Swith);
  type.Method("Complete", &Self::Complete);
}
ENGINE_TYPE(QuestsController)

}  // namespace Morvik::QUESTS
