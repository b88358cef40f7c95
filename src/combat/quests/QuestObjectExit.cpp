/*
 * An exit for the units of its own team. If its quest is the last one, units are disabled and the
 * UI is told already at the processor's early event, where the processor offers one. Completion
 * then credits the actors, and a failure kills them before taking the same path.
 */
#include "combat/quests/QuestObjectExit.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/IManagedDependentActionObject.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestProcessor.h"
#include "combat/quests/Quest.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void QuestObjectExit::WhenStarted() {
  QuestObject::WhenStarted();
  // The base start must have run by now, since it finds the processor.
  if (auto* chance = As<IManagedDependentActionObject>(processor.Get())) {
    chance->OnPreComplete().Add(this, &QuestObjectExit::OnPreCompleteActor);
  }
}

bool QuestObjectExit::CanExecute(IActor* actor) {
  if (!quest) return false;
  // A processor of this kind may go on even while the exit is unavailable.
  if (!Available() && !As<IManagedDependentActionObject>(processor.Get())) return Ignore("unavailability");
  return actor->Team() == Team() || Ignore("invalid team");
}

// Needs a quest; callers run CanExecute first, which refuses without one.
bool QuestObjectExit::EndsTheGame() const { return quest->IsLast(); }

void QuestObjectExit::OnPreCompleteActor(const std::vector<Ref<IActor>>& actors) {
  for (IActor* actor : std::vector(actors)) {
    if (!actor) continue;
    if (!CanExecute(actor)) return;
    IUnitController* unit = actor->Owner();
    if (!unit || !EndsTheGame()) continue;
    unit->GameObject()->SetActive(false);
    if (Quest::AreTraced())
      engine::Log::Info(ExtensionMethods::Color("Disabling player on PreComplete", "magenta"), this);
    ExtensionsBase::Reaction(StaticType::UI, Message::PlayerPreEscaped, {unit});
  }
}

void QuestObjectExit::OnProcessorCompleteActors(const std::vector<Ref<IActor>>& actors) {
  // Plain pointers, since a unit that escapes may be destroyed at once.
  std::vector<IActor*> users(actors.begin(), actors.end());
  std::erase(users, nullptr);
  std::vector<IActor*> escaped;
  for (IActor* actor : users) {
    if (!CanExecute(actor)) return;
    IUnitController* unit = actor->Transform() ? actor->Owner() : nullptr;
    // On the last quest, a local unit that hasn't yet escaped on the host isn't credited here.
    const bool stays = unit && EndsTheGame() && unit->IsLocal() && !unit->EscapedHost();
    if (!stays) escaped.push_back(actor);
  }
  // Completing comes after all checks: the first completion makes the exit unavailable, so
  // CanExecute could refuse the remaining actors.
  for (IActor* actor : escaped) DoCompleteHost(actor);
}

void QuestObjectExit::OnProcessorFailActors(const std::vector<Ref<IActor>>& actors) {
  const std::vector<Ref<IActor>> users = actors;
  for (IActor* actor : users) {
    if (!actor) continue;
    if (!CanExecute(actor)) return;
    actor->SuddenDeath();
  }
  OnProcessorCompleteActors(users);
}

ENGINE_TYPE(QuestObjectExit)

}  // namespace Morvik
