#include "projects/skelvane/match/TutorialControllerSkelvane.h"

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "engine/objects/Type.h"

namespace Morvik {

void TutorialControllerSkelvane::SetCurrentStep(ReferenceTutorialStep* step) {
  if (!step || step->id != "tutorials.main.wait.final") return;
  if (IQuest* generators = QuestDispatcher()->GetQuestByID("quests.fixMain")) generators->ForceComplete();
}

ENGINE_TYPE(TutorialControllerSkelvane)

}  // namespace Morvik
