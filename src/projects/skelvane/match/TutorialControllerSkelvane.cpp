#include "projects/skelvane/match/TutorialControllerSkelvane.h"

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

IQuest* Generators() { return BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain"); }

}  // namespace

void TutorialControllerSkelvane::Reaction(Message message, const Params& parameters) {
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
