#include "projects/skelvane/match/TutorialControllerSkelvane.h"

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/messages/Message.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

IQuest* Generators() { return BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain"); }

}  // namespace

void TutorialControllerSkelvane::Reaction(Message message, const Params& parameters) {
  if (message == Message::LevelLoaded) {
    auto* map = parameters.Get<DataSceneSkelvane>();
    isWithFriends_ = map && map->IsBattle() && Connector()->RealPlayersCount() > 1;
  }
  if (isWithFriends_) {
    // Who leaves a match has had his lesson.
    if (message == Message::ToHangar) TutorialController::Reaction(message, parameters);
    return;
  }
  // The guide would keep a hunter from the map.
  const bool isHunting =
      message == Message::ToBattle && GameManager()->MyPlayer()->Team() == HuntTeams::hunter;
  if (isHunting && !IsComplete()) return tutorial.GetData<DataTutorial>()->SetCompleted();
  // The guide waits for a generator, not for the other things that the player or a bot may find before it.
  if (message == Message::QuestCompletedObject) {
    IQuest* generators = Generators();
    if (generators && generators->CompletedCount() == 0) return;
  }
  TutorialController::Reaction(message, parameters);
}

void TutorialControllerSkelvane::SetCurrentStep(ReferenceTutorialStep* step) {
  if (!step || step->id != "tutorials.main.wait.final") return;
  if (IQuest* generators = Generators()) generators->ForceComplete();
}

ENGINE_TYPE(TutorialControllerSkelvane)

}  // namespace Morvik
