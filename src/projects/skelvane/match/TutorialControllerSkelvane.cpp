#include "projects/skelvane/match/TutorialControllerSkelvane.h"

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/services/ExtensionsBase.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/Reports.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

IQuest* Generators() { return BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain"); }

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
  // Who leaves a match has had his lesson.
  if (isWithFriends_ && message != Message::ToHangar) return;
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

ENGINE_TYPE(TutorialControllerSkelvane)

}  // namespace Morvik
