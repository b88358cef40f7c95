/*
 * Ties a mini-game window to one object on the map while it is being used. AfterShow takes the
 * participants from the parameters, subscribes to the object's events through Bind and looks up
 * the unit's ability for the action. Subclasses call Success and Failure, which play a sound at
 * the object and pass the outcome on to it, while the object's events and the game's messages come
 * back through virtual hooks. These paths share the flag stopped: once it is set, OnObjectStop
 * ignores a later stop from the object.
 */
#include "projects/skelvane/screens/minigames/WindowManagedAction.h"

#include <string>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IManagedActionObject.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/processors/IActionDispatcher.h"
#include "projects/skelvane/map/processors/IManagedAction.h"
#include "ui/pages/IUI.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void WindowManagedAction::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  actor = parameters.Get<IActor>();
  unit = parameters.Get<IUnitController>();
  interactive = parameters.Get<IInteractive>();
  managedAction = parameters.Get<IManagedAction>();
  Bind(parameters.Get<IManagedActionObject>());
  // Reads unit and managedAction, so it must follow their assignment. UpdateUI comes last, so that
  // an override draws from the new data.
  FindAbility();
  UpdateUI();
}

void WindowManagedAction::Bind(IManagedActionObject* obj) {
  // Rebinding to the same object passes through here too, so each handler stays subscribed once
  // and a reopened window doesn't hear an event twice.
  if (managedObject) {
    managedObject->OnTimerComplete().Remove(this, &WindowManagedAction::OnTimeOut);
    managedObject->OnProgress().Remove(this, &WindowManagedAction::OnProgress);
    managedObject->OnManagedStop().Remove(this, &WindowManagedAction::OnObjectStop);
    managedObject->OnComplete().Remove(this, &WindowManagedAction::OnComplete);
  }
  managedObject = obj;
  if (!obj) return;
  obj->OnTimerComplete().Add(this, &WindowManagedAction::OnTimeOut);
  obj->OnProgress().Add(this, &WindowManagedAction::OnProgress);
  obj->OnManagedStop().Add(this, &WindowManagedAction::OnObjectStop);
  obj->OnComplete().Add(this, &WindowManagedAction::OnComplete);
}

void WindowManagedAction::FindAbility() {
  // Cleared first, so that an early return or a failed lookup doesn't leave the ability of the
  // previous use.
  ability = nullptr;
  if (!unit || !managedAction) return;
  const std::string id = managedAction->Ability();
  if (ReferenceAbility* found = nullptr; unit->AbilityIsAvailable(id, found)) {
    ability = found;
  } else if (id != "ability.maniac.miniGame.cageDamage") {  // every hunter plays that game
    DebugTools::Log(DebugSubject::DEV2, "Window ability is null: {0}", id);
  }
}

float WindowManagedAction::AbilityValue(SettingName name) { return MapUnits::Stat(unit, ability, name); }

void WindowManagedAction::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::LevelLoaded) Clear();
  // The message carries the action it simulates. Without the comparison this window would also
  // play the steps of other mini-games.
  if (message == Message::ManagedActionSimulation && parameters.Get<ActionType>() == action)
    Simulate(parameters);
  if (message == Message::EndGame) ForceStop();
}

void WindowManagedAction::Success() {
  // Raised before the object is told, so whatever that call sets off already sees the new count.
  successes++;
  PlayAtObject(soundSuccess);
  if (managedObject) managedObject->Success({managedAction, managedObject, ability, actor});
}

void WindowManagedAction::Failure() {
  PlayAtObject(soundFailure);
  if (managedObject) managedObject->Failure({managedAction, managedObject, ability, actor});
}

void WindowManagedAction::PlayAtObject(SoundGetter* sound) {
  if (engine::Transform* place = managedObject ? managedObject->Transform() : nullptr)
    Play(sound, {place, place->Position()});
}

void WindowManagedAction::ForceStop() {
  // Set before the object is asked to stop: if that call raises OnManagedStop, OnObjectStop
  // returns at once and Interruption isn't run on top of this closing.
  stopped = true;
  if (managedObject && actor) managedObject->ForceStopInteraction(actor);
  CloseWindow();
}

void WindowManagedAction::OnObjectStop(IManagedActionObject*, IActor*) {
  if (stopped) return;
  auto* dispatcher = OptionalServices::ByKey<class IActionDispatcher>(StaticType::ActionDispatcher);
  if (dispatcher && dispatcher->DebugEnabled())
    DebugTools::Log(DebugSubject::DEV2, "Window interrupt {0}", action);
  Interruption();
}

void WindowManagedAction::Interruption() {
  stopped = true;
  CloseWindow();
}

void WindowManagedAction::CloseWithResult(UTView* panel, UTView* result) {
  // The hiding waits for a single view. With a result to show, that view is the result, and the
  // panel's own Close merely runs beside it.
  if (successes == 0 || !result) return HideAfter(panel, UIAnimationEvent::Close);
  HideAfter(result, UIAnimationEvent::Close);
  UTExtensions::SafeAnimate(panel, UIAnimationEvent::Close);
}

// Ends the binding and the count, but leaves actor, unit and the other links as they are until the
// next AfterShow overwrites them.
void WindowManagedAction::Clear() {
  successes = 0;
  stopped = false;
  Bind(nullptr);
}

void WindowManagedAction::Describe(engine::Type& type) { type.Field("action", &WindowManagedAction::action); }
ENGINE_TYPE(WindowManagedAction)

}  // namespace Morvik
