/*
 * Connects objects that players work on with what that work affects. Objects register by type, and
 * the dispatcher then listens to their start and progress. A start opens a page for the local
 * player or simulates the work for a bot; progress completes quests and sets the chance of
 * dependent objects. Progress from the network takes a separate path, which passes it to all
 * objects of the type and updates the same chances. The registrations last until the hangar is
 * loaded, while the list of actions stays and only has its triggered flags cleared.
 */
#include "projects/skelvane/map/processors/ActionDispatcher.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IManagedActionObject.h"
#include "combat/interaction/IManagedDependentActionObject.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/QuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

// A map has many objects for each of these, so their progress can't be announced by type.
bool BelongsToCages(ActionType type) {
  return type == ActionType::MoveToCage || type == ActionType::CageUpgrade ||
         type == ActionType::CageEscapeTool;
}

}  // namespace

template <class... P>
void ActionDispatcher::Trace(std::string_view message, const P&... parameters) {
  if (debugEnabled) DebugTools::Log(this, DebugSubject::DEV2, message, parameters...);
}

void ActionDispatcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ActionDispatcher::Reaction(Message message, const Params& parameters) {
  if (message == Message::ManagedActionProgressNet) {
    // An event that can't be read is dropped here, before any object hears of it.
    if (const auto event = ActionProgressEvent::Read(parameters))
      ReceiveProgress(event->action, event->progress);
  } else if (message == Message::LevelLoaded && parameters.Get<MapType>() == MapType::Hangar) {
    Clear();
  }
}

ManagedAction* ActionDispatcher::GetActionByType(ActionType type) const {
  const auto found =
      std::ranges::find_if(actions, [&](ManagedAction* action) { return action->type == type; });
  // The first action of a type wins, and callers have to be ready for null.
  return found == actions.end() ? nullptr : found->Get();
}

void ActionDispatcher::AddManagedObject(IManagedActionObject* obj) {
  const ActionType type = obj->Type();
  if (type == ActionType::None) {
    return DebugTools::Error(obj->Transform(), DebugSubject::DEV2, "AddManagedObject with type NONE");
  }
  Trace("AddManagedObject {0}", type);
  auto& objects = managedObjects[type];
  // Leaves before the handlers are added, or an object registered twice would report each start
  // and each step twice.
  if (std::find(objects.begin(), objects.end(), obj) != objects.end())
    return Trace("AddManagedObject already exists {0}", type);
  objects.emplace_back(obj);

  if (ManagedAction* action = GetActionByType(type)) {
    // Notes for each dependent which types affect it. A type is listed once however many objects
    // it has, since the length of this list is the divisor in UpdateChances.
    for (ActionType dependent : action->affectsChance) {
      if (std::ranges::count(dependences[dependent], type) == 0) dependences[dependent].push_back(type);
    }
  }
  obj->OnManagedStart().Add(this, &ActionDispatcher::OnActionStart);
  obj->OnProgress().Add(this, &ActionDispatcher::OnActionProgress);
}

void ActionDispatcher::AddDependentObject(IManagedDependentActionObject* obj) {
  const ActionType type = obj->Type();
  if (type == ActionType::None) {
    return DebugTools::Error(obj->Transform(), DebugSubject::DEV2,
                             "AddManagedDependentObject with type NONE");
  }
  Trace("AddManagedDependentObject {0}", type);
  // Only one dependent object is held per type: the first stays until Clear, and later ones are
  // turned away.
  if (dependentObjects[type]) return Trace("AddManagedDependentObject already exists {0}", type);
  dependentObjects[type] = obj;
}

void ActionDispatcher::OnActionStart(IManagedActionObject* obj, IActor* actor) {
  Trace("Managed action {0};   ME: {1}", obj->Type(), actor->IsMine());
  ManagedAction* action = GetActionByType(obj->Type());
  if (!action) {
    return DebugTools::Error(this, DebugSubject::DEV2, "Managed action is missing in ActionDispatcher {0}",
                             obj->Type());
  }
  ReferenceAbility* ability = RequiredAbility(action, actor);
  // Without a page there is nothing to open, and a bot's work isn't simulated either.
  if (action->page == Page::None) return;
  // An actor who is neither the player's own nor local belongs to another client, so nothing is
  // started for him here.
  if (actor->IsMine()) {
    ExtensionsBase::Reaction(
        StaticType::UI, Message::RequestPage,
        {action->page, action, actor, actor->CurrentInteractive(), obj, LocalUnit::Current()});
  } else if (actor->IsLocal()) {
    Trace("Bot action start {0}", obj->Type());
    obj->Simulate({ability});
  }
}

// A missing ability is logged but stops nothing: the player still gets his page, and the bot's
// simulation receives null.
ReferenceAbility* ActionDispatcher::RequiredAbility(ManagedAction* action, IActor* actor) {
  if (action->ability.empty()) return nullptr;
  ReferenceAbility* ability = MapUnits::Available(actor->Owner(), action->ability);
  if (!ability)
    DebugTools::Log(this, DebugSubject::DEV2, "Managed action requires missing ability {0}", action->ability);
  return ability;
}

void ActionDispatcher::OnActionProgress(IManagedActionObject* obj, float value) {
  Trace("MP progress {0} {1}", obj->Type(), value);
  ManagedAction* action = GetActionByType(obj->Type());
  if (!action) return;
  // The flag lets an action complete its quests once. With a completionPercent of 0.5, values of
  // 0.4, 0.6 and 0.7 complete them at 0.6, while the chances follow all three.
  if (!action->Triggered() && value >= action->completionPercent) {
    action->SetTriggered(true);
    CompleteQuestObjects(action->type);
  }
  UpdateChances(action, value);
}

void ActionDispatcher::UpdateChances(ManagedAction* action, float progress) {
  for (ActionType dependent : action->affectsChance) {
    if (IManagedDependentActionObject* target = dependentObjects[dependent]) {
      // Each type contributes an equal share: a progress of 0.6 for a dependent that three types
      // affect gives 0.2.
      target->SetChance(progress / static_cast<float>(dependences[dependent].size()));
    }
  }
}

void ActionDispatcher::CompleteQuestObjects(ActionType type) {
  // Covers every object of the type, not just the one that reported. It goes over a copy, so a
  // completion that changes the registrations can't upset the loop.
  for (IManagedActionObject* obj : std::vector(managedObjects[type])) {
    if (auto* quest = obj ? obj->Transform()->object->GetBelow<QuestObject>() : nullptr)
      quest->ForceCompletion(nullptr, false);
  }
}

void ActionDispatcher::ReceiveProgress(ActionType type, float progress) {
  // Written as a negation so that NaN is refused too, since it fails both comparisons. Exactly 0
  // and 1 pass.
  if (!(progress >= 0 && progress <= 1) || BelongsToCages(type)) {
    return DebugTools::Warning(this, DebugSubject::DEV2, "A progress of {0} for {1} is ignored", progress,
                               type);
  }
  // Uses find, because the index operator would add an empty entry for a type that nobody has
  // registered.
  const auto* objects = managedObjects.find(type);
  if (!objects)
    return engine::Log::Error(engine::Text::Format("ManagedAction missing {0}", engine::ToText(type)), this);
  // A copy again, as SetProgressNet may lead to code that registers or removes objects.
  for (IManagedActionObject* obj : std::vector(*objects)) {
    if (obj) obj->SetProgressNet(progress);
  }
  // Everybody is shown the same chance, whoever has done the work.
  if (ManagedAction* action = GetActionByType(type)) UpdateChances(action, progress);
}

void ActionDispatcher::Clear() {
  // The handlers have to go before the lists do, since the lists are the only record of which
  // objects were subscribed to.
  for (auto [type, objects] : managedObjects) {
    for (IManagedActionObject* obj : objects) {
      if (!obj) continue;
      obj->OnManagedStart().RemoveAll(this);
      obj->OnProgress().RemoveAll(this);
    }
  }
  managedObjects.clear();
  dependentObjects.clear();
  dependences.clear();
  // Without this, an action triggered on one map would complete no quests on the next.
  for (ManagedAction* action : actions) action->SetTriggered(false);
}

void ActionDispatcher::Describe(engine::Type& type) {
  type.Field("debugEnabled", &ActionDispatcher::debugEnabled);
  type.Field("actions", &ActionDispatcher::actions);
}
ENGINE_TYPE(ActionDispatcher)

}  // namespace Morvik
