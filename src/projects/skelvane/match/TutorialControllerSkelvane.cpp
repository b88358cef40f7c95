#include "projects/skelvane/match/TutorialControllerSkelvane.h"

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/Reports.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/pages/Page.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

IQuest* Generators() { return BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain"); }

// None once the first match has begun.
DataTutorial* GuideBeforeTheMatch() {
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  ReferenceTutorialStep* step = guide ? guide->CurrentStep() : nullptr;
  return step && step->Id() == "tutorials.main.wait.match" ? guide : nullptr;
}

// The box of the first match can be opened at once, although others of its kind take hours.
// The step begins while the result is still being claimed, and the backend must hear of the box first.
Routine UnlockFirstBox() {
  co_await NextFrame();
  auto* boxes = ExtensionsBase::GetDatas<DataLootBoxesUniversal>(ReferenceType::LootBoxes);
  for (DataLootBoxUniversal* box : boxes->ItemsOf<DataLootBoxUniversal>()) {
    if (box->Amount() == 0) continue;
    Reports::RunScript("StartUnlock", {{"ItemId", box->ReferenceId()}, {"Guided", true}});
    box->ActivateProcess();
    box->TimeOutAtOnce(false);
    co_return;
  }
  // Whoever has left his first match has won none to open.
  if (auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId))
    guide->IncrementStep();
}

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
  if (auto* guide = GuideBeforeTheMatch()) {
    // Whoever leaves the lobby meets the guide in his next match, which he starts himself.
    if (message == Message::ToHangar)
      return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.firstStart")->Set(true);
    // He teaches no hunting, and would keep the hunter from the map. A hunter's own hints lead him.
    if (message == Message::ToBattle && GameManager()->MyPlayer()->Team() == HuntTeams::hunter)
      return guide->SetCompleted();
  }
  // The guide waits for a generator, not for the other things that the player or a bot may find before it.
  if (message == Message::QuestCompletedObject) {
    IQuest* generators = Generators();
    if (generators && generators->CompletedCount() == 0) return;
  }
  // A box is opened from its page, or from the list.
  const bool isOpening = message == Message::SetPage && parameters.Get<Page>() == Page::LootBoxProcessing;
  TutorialController::Reaction(message, isOpening ? Params{Page::LootBoxInfo} : parameters);
}

void TutorialControllerSkelvane::SetCurrentStep(ReferenceTutorialStep* step) {
  if (!step) return;
  if (step->id == "tutorials.main.box") Start(UnlockFirstBox());
  if (step->id != "tutorials.main.wait.final") return;
  if (IQuest* generators = Generators()) generators->ForceComplete();
}

bool TutorialControllerSkelvane::NeedsOneStep(IQuest* quest) {
  return IsTutorialRunning() && quest == Generators();
}

ENGINE_TYPE(TutorialControllerSkelvane)

}  // namespace Morvik
