/*
 * Passes each message to the base dispatcher first, then remembers the loaded scene or applies a
 * map sync. The level must be loaded before a sync counts, since the sync is dropped without a
 * known mountain scene.
 */
#include "projects/skelvane/match/QuestDispatcherSkelvane.h"

#include "combat/quests/IQuest.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"

namespace Morvik {

void QuestDispatcherSkelvane::Reaction(Message message, const Params& parameters) {
  Morvik::QuestDispatcher::Reaction(message, parameters);
  if (message == Message::LevelLoaded) scene_ = parameters.Get<DataSceneSkelvane>();
  if (message == Message::NetMessageReceive && parameters.Get<NetEvent>() == NetEvent::MapObjectsSync)
    Sync(parameters);
}

void QuestDispatcherSkelvane::Sync(const Params& parameters) {
  if (!scene_ || scene_->ReferenceId() != "scenes.battle.mountain") return;
  // With a number, the event says that the funicular pauses or goes on.
  if (parameters.Get<int32_t>() != 0) return;
  const bool hasPower = parameters.Get<bool>();
  // With power, the mine quest is ceased and both funicular quests are not; without it, the
  // reverse. A quest that isn't found is skipped.
  if (IQuest* mine = GetQuestByID("quests.mine.ui")) mine->SetCeased(hasPower);
  for (const char* id : {"quests.funicular.ui", "quests.funicular.ride"}) {
    if (IQuest* funicular = GetQuestByID(id)) funicular->SetCeased(!hasPower);
  }
}

ENGINE_TYPE(QuestDispatcherSkelvane)

}  // namespace Morvik
