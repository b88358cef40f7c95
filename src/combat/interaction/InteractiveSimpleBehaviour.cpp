/*
 * Joins the processors on and below one scene object into a single thing that units can use. A
 * start goes to the dispatcher and comes back to StartInteractReceive, which hands it to the
 * processors and lists the actor; a stop takes the same way. Completion rises from a processor:
 * one event has it announced to other clients, another withdraws the object here, and a completion
 * from elsewhere enters by CompleteNet. What the player sees follows from visible_ and
 * interactable_, each checked against the state of the processors.
 */
#include "combat/interaction/InteractiveSimpleBehaviour.h"

#include <algorithm>
#include <optional>
#include <ranges>

#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/IManagedActionObject.h"
#include "combat/interaction/InteractiveState.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "online/players/IPlayer.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAI.h"
#include "units/bots/IActionsFactory.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void InteractiveSimpleBehaviour::WhenStarted() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestItemContext, {this});
  if (ShowOnMap()) ExtensionsBase::Reaction(StaticType::UI, Message::CreateMapPoint, {this});
  Start(Initialize());
  if (hideOnStart) {
    SetVisible(false);
    // Fired directly, since SetInteractable stays silent when interactable_ is false already.
    onInteractable_(false);
  }
  alertPosition_ = object->GetBelow<IAlertPoint>();
  // A Door with the id hall.3 becomes Door(hall.3), which tells equal names apart in logs.
  object->name += "(" + id + ")";
}

Routine InteractiveSimpleBehaviour::Initialize() {
  if (!OptionalServices::InteractiveDispatcher()) co_return;
  // The id must be set by now, as the dispatcher files the object under it.
  InteractiveDispatcher()->AddInteractive(this);
  Routine arrival = LocalUnit::Arrival();
  co_await arrival;
  if (!current_) current_ = LocalUnit::Current();
  // Comes after the wait for the local unit, because MayBecome checks that unit's team.
  if (alwaysVisible && !Completed()) SetVisible(true);
}

void InteractiveSimpleBehaviour::WhenDestroyed() {
  onDestroyObject_();
  // Walks a copy, since a listener may change actors_. The dispatcher is not involved, so nothing
  // is announced.
  for (IActor* actor : std::vector(actors_)) {
    if (actor) onStopInteract(actor);
  }
}

const std::vector<Ref<IInteractiveProcessor>>& InteractiveSimpleBehaviour::Processors() {
  // The flag is set before the search, so a call made while gathering gets the list so far instead
  // of starting again.
  if (std::exchange(hasGathered_, true)) return processors_;
  // Asked first while it is switched off, it would find none and count as completed for ever.
  for (IInteractiveProcessor* processor : object->GetAllBelow<IInteractiveProcessor>(!object->IsActive())) {
    // A private processor serves just the object it sits on, not a behaviour further up.
    if (processor->IsPrivate() && processor->Transform() != transform) continue;
    processors_.emplace_back(processor);
    Listen(processor);
  }
  return processors_;
}

// A lazy view: each processor is tested when the walk reaches it, so one destroyed meanwhile is
// skipped.
auto InteractiveSimpleBehaviour::LivingProcessors() {
  return Processors() | std::views::transform([](const auto& each) { return each.Get(); }) |
         std::views::filter([](IInteractiveProcessor* each) { return each != nullptr; });
}

// Much of what a processor reports is fired again as the object's own event, so listeners need not
// know the processors.
void InteractiveSimpleBehaviour::Listen(IInteractiveProcessor* processor) {
  processor->OnCompleteSender().Add(this, &InteractiveSimpleBehaviour::OnProcessorCompleteSender);
  processor->OnComplete().Add(this, &InteractiveSimpleBehaviour::OnProcessorComplete);
  processor->OnSetAvailability().Add(this, &InteractiveSimpleBehaviour::OnSetAvailabilityReaction);
  processor->OnUpdate().Add(this, &InteractiveSimpleBehaviour::OnProcessorUpdate);
  processor->OnChanceChange().Add(this, [this](float chance) { onChanceChange_(chance); });
  processor->OnMiniGameIntervalCallback().Add(
      this, [this](IActor* actor, bool active, float time) { onMiniGameInterval_(actor, active, time); });
  processor->OnMiniGameInteractCallback().Add(
      this, [this](IActor* actor, bool active) { onMiniGameInteract_(actor, active); });
}

bool InteractiveSimpleBehaviour::Available() {
  // With no processor left this is true, as all_of is for an empty range.
  return std::ranges::all_of(LivingProcessors(), &IInteractiveProcessor::Available);
}

bool InteractiveSimpleBehaviour::Completed() {
  // One unfinished processor keeps the whole object unfinished; with none left it counts as
  // completed.
  return std::ranges::all_of(LivingProcessors(), &IInteractiveProcessor::Completed);
}

int32_t InteractiveSimpleBehaviour::MinActors() {
  std::optional<int32_t> least;
  for (IInteractiveProcessor* processor : LivingProcessors()) {
    // Processors asking for 2 and 3 actors give 2; with none the result is 0.
    least = std::min(least.value_or(INT32_MAX), processor->MinActors());
  }
  return least.value_or(0);
}

bool InteractiveSimpleBehaviour::ManagedByWindow() {
  return std::ranges::any_of(LivingProcessors(), [](IInteractiveProcessor* each) {
    return As<IManagedActionObject>(each) != nullptr;
  });
}

bool InteractiveSimpleBehaviour::IsBeingUsed(IActor* actor) {
  return std::ranges::any_of(LivingProcessors(),
                             [&](IInteractiveProcessor* each) { return each->IsBeingUsed(actor); });
}

bool InteractiveSimpleBehaviour::GetAvailable(IActor* actor) {
  // A full object refuses newcomers but not those already using it.
  if (IsFull() && std::find(actors_.begin(), actors_.end(), actor) == actors_.end()) return false;
  if (actor && !GetAvailable(int64_t{actor->Team()})) return false;
  return std::ranges::all_of(LivingProcessors(), [&](IInteractiveProcessor* each) {
    // On a single-use object each processor must be idle or in use by this very actor.
    return each->GetAvailable(actor) &&
           (!singleUse || !each->IsBeingUsed(nullptr) || each->IsBeingUsed(actor));
  });
}

bool InteractiveSimpleBehaviour::MayBecome(bool visible) {
  // When the local unit's team has no access, neither showing nor hiding goes through.
  if (current_ && !GetAvailable(int64_t{current_->Team()})) return false;
  // Showing needs an unfinished object and hiding a completed one, so it stays on show until it is
  // done.
  if (alwaysVisible) return visible != Completed();
  // Hiding is free; showing needs an unfinished object, or available processors if so set.
  return !visible || (setVisibleOnlyOnAvailable ? Available() : !Completed());
}

void InteractiveSimpleBehaviour::SetVisible(bool visible) {
  // A refusal leaves visible_ as it was, so the same call can succeed later. Repeats fire no
  // event, so an actor may call this each frame.
  if (visible == visible_ || !MayBecome(visible)) return;
  visible_ = visible;
  onSetVisible_(visible);
}

void InteractiveSimpleBehaviour::SetInteractable(bool interactable) {
  if (interactable == interactable_) return;
  // Keeps the wish apart from what is told: given true while a processor is unavailable, listeners
  // get false, and OnSetAvailabilityReaction sends true once all are available.
  interactable_ = interactable;
  onInteractable_(interactable && Available());
}

void InteractiveSimpleBehaviour::OnSetAvailabilityReaction() {
  const bool available = Available();
  onInteractable_(interactable_ && available);
  if (available) onAvailable();
}

void InteractiveSimpleBehaviour::StartInteract(IActor* actor, Clamper* multiplier) {
  if (IInteractiveDispatcher* dispatcher = InteractiveDispatcher()) {
    // The dispatcher announces a local unit's start and calls StartInteractReceive before it
    // returns.
    dispatcher->StartInteract(actor, this, multiplier);
  }
}

void InteractiveSimpleBehaviour::StartInteractReceive(IActor* actor, Clamper* multiplier) {
  for (IInteractiveProcessor* processor : LivingProcessors()) {
    // Null asks about any user, so a second actor is turned away here.
    if (singleUse && processor->IsBeingUsed(nullptr)) return;
    // The first refusal ends the start before the actor is listed or onStartInteract fires.
    if (!processor->StartInteract(actor, multiplier)) return;
  }
  // Listed once however often he starts, so that the count of actors stays right.
  if (std::find(actors_.begin(), actors_.end(), actor) == actors_.end()) actors_.emplace_back(actor);
  onStartInteract(actor);
  if (loud && alertPosition_) {
    // Remains set until the last actor has stopped.
    alertPosition_->SetTriggerAlways(true);
    alertPosition_->Alert(0, 0);
  }
  // Taken by a unit other than the player's own, it is withdrawn from him until that one stops.
  if (singleUse && !actor->IsMine()) SetInteractable(false);
  // Whoever is at work there goes on.
  if (IsFull() && std::ranges::none_of(actors_, [](IActor* each) { return each && each->IsMine(); }))
    SetInteractable(false);
}

void InteractiveSimpleBehaviour::RepeatInteract(IActor* actor) {
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->RepeatInteract(actor);
}

void InteractiveSimpleBehaviour::StopInteract(IActor* actor) {
  if (IInteractiveDispatcher* dispatcher = OptionalServices::InteractiveDispatcher()) {
    dispatcher->StopInteract(actor, this);
  }
}

void InteractiveSimpleBehaviour::StopInteractReceive(IActor* actor) {
  // Also clears out actors that were destroyed, or the list would not empty and the alert would go
  // on.
  std::erase_if(actors_, [&](const Ref<IActor>& each) { return !each || each == actor; });
  if (actors_.empty() && loud && alertPosition_) {
    alertPosition_->AlertStop();
    alertPosition_->SetTriggerAlways(false);
  }
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->StopInteract(actor);
  onStopInteract(actor);
  // Fires when the last actor is gone, after the event for his own stop.
  if (actors_.empty()) onCompleteStop();
  if (singleUse && !actor->IsMine()) SetInteractable(true);
  if (maxActors > 0 && !IsFull()) SetInteractable(true);
}

void InteractiveSimpleBehaviour::StopInteractions() {
  // Each StopInteract removes an actor from actors_ on the way back from the dispatcher, so the
  // walk needs a copy. The latest to join stops first.
  const std::vector<Ref<IActor>> actors = actors_;
  for (IActor* actor : actors | std::views::reverse) {
    if (actor) StopInteract(actor);
  }
}

void InteractiveSimpleBehaviour::OnProcessorUpdate(float progress) {
  progress_ = progress;
  onUpdate_(progress);
}

void InteractiveSimpleBehaviour::OnProcessorCompleteSender() {
  // Only the announcement is made here; withdrawing the object and telling the listeners is left
  // to OnProcessorComplete.
  if (IInteractiveDispatcher* dispatcher = InteractiveDispatcher()) dispatcher->CompleteInteract(this);
}

void InteractiveSimpleBehaviour::OnProcessorComplete(const std::vector<Ref<IActor>>& actors) {
  const std::vector<Ref<IActor>> tookPart = actors;  // the list may be the processor's own, which they leave
  // An object that can be used again stays as it is.
  if (!alwaysAvailable) {
    // With alwaysVisible set, this works only if all processors count as completed by now.
    SetVisible(false);
    SetInteractable(false);
  }
  onComplete();
  for (IActor* actor : tookPart) {
    if (actor) onStopInteract(actor);
  }
  if (tutorialObjectId.empty()) return;
  DebugTools::Warning(this, DebugSubject::DEV1, "InteractiveCompleted: {0}=>{1}", object->name,
                      tutorialObjectId);
  ExtensionsBase::Reaction(StaticType::UI, Message::InteractiveCompleted);
}

void InteractiveSimpleBehaviour::CompleteNet() {
  // Two clients may finish the same use; the later word must not complete it twice.
  if (Completed()) {
    return DebugTools::Log(this, DebugSubject::DEV2,
                           ExtensionMethods::Color("Complete received, but already completed!", "red"));
  }
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->CompleteNet();
}

void InteractiveSimpleBehaviour::ForceTime(float percent) {
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->ForceTimer(percent);
}

void InteractiveSimpleBehaviour::ForceState(InteractiveState* state) {
  for (IInteractiveProcessor* processor : LivingProcessors()) {
    processor->ForceTimer(state->Percent());
    processor->SetAvailable(state->Available());
  }
}

void InteractiveSimpleBehaviour::SpeedDown(float factor) {
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->SpeedDown(factor);
}

void InteractiveSimpleBehaviour::SpeedUp(float factor) {
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->SpeedUp(factor);
}

void InteractiveSimpleBehaviour::Insta(bool on) {
  for (IInteractiveProcessor* processor : LivingProcessors()) processor->Instanteneous(on);
}

std::string InteractiveSimpleBehaviour::Name() {
  // The name belongs to the scene object, which a destroyed behaviour can no longer ask; the log
  // then gives icon and type to tell which it was.
  if (!IsDestroyed()) return object->name;
  engine::Log::Error(engine::Text::Format("Behaviour is NULL: {0} {1}", icon, engine::ToText(type)));
  return "NULL";
}

void InteractiveSimpleBehaviour::SetTutorialObjectId(const std::string& value) {
  tutorialObjectId = value;
  if (!value.empty()) onSetAsTutorial_(value);
}

void InteractiveSimpleBehaviour::OnClick() {
  // Does nothing while the local unit is unknown.
  if (current_) current_->StartUse(this, 1);
}

engine::Vector3 InteractiveSimpleBehaviour::Pos3D() {
  throw engine::NotImplemented("InteractiveSimpleBehaviour::Pos3D");
}

engine::Color InteractiveSimpleBehaviour::FillColor() {
  throw engine::NotImplemented("InteractiveSimpleBehaviour::FillColor");
}

engine::Color InteractiveSimpleBehaviour::OwnerColor() {
  throw engine::NotImplemented("InteractiveSimpleBehaviour::OwnerColor");
}

engine::Event<float>& InteractiveSimpleBehaviour::OnSetProgressLabel() {
  throw engine::NotImplemented("InteractiveSimpleBehaviour::OnSetProgressLabel");
}

engine::Event<int32_t, const std::string&>& InteractiveSimpleBehaviour::OnTriggered() {
  throw engine::NotImplemented("InteractiveSimpleBehaviour::OnTriggered");
}

bool InteractiveSimpleBehaviour::ShowOnMap() {
  // The lookups run only if the flag is set; a missing manager or player gives false, so no map
  // point is made at the start.
  IGameManager* game = showOnMap ? OptionalServices::GameManager() : nullptr;
  IPlayer* player = game ? game->MyPlayer() : nullptr;
  return player && player->Team() == team;
}

void InteractiveSimpleBehaviour::SetShowOnMap(bool show) {
  showOnMap = show;
  if (show) ExtensionsBase::Reaction(StaticType::UI, Message::CreateMapPoint, {this});
}

engine::Transform* InteractiveSimpleBehaviour::TransformInterest() {
  // Without a separate spot set, bots walk to the object itself.
  return transformInterest ? transformInterest.Get() : transform;
}

engine::Vector3 InteractiveSimpleBehaviour::PointInterest() { return TransformInterest()->Position(); }

bool InteractiveSimpleBehaviour::Execute(IAI* ai) {
  constexpr float timeToArrive = 120, timeToUse = 45;  // seconds
  IActionsFactory* factory = ActionsFactory();
  // False tells the caller that nothing was queued.
  if (!GetAvailable(int64_t{ai->Team()}) || !factory) return false;
  // The walk is added before the use, with interactiveDistance as how near the bot must come. True
  // means that both were handed over, not that they are done.
  ai->AddAction(AIBehaviourName::Calmness,
                factory->CreateFollow(TransformInterest(), ai, timeToArrive, interactiveDistance), false);
  ai->AddAction(AIBehaviourName::Calmness, factory->CreateUse(ai, this, timeToUse), false);
  return true;
}

// Lists authored settings, events and callable methods; run-time state such as actors_, visible_
// and progress_ is left out.
void InteractiveSimpleBehaviour::Describe(engine::Type& type) {
  using Self = InteractiveSimpleBehaviour;
  type.Field("id", &Self::id);
  type.Field("hideOnStart", &Self::hideOnStart);
  type.Field("point", &Self::point);
  type.Field("icon", &Self::icon);
  type.Field("iconBord", &Self::iconBord);
  type.Field("iconBg", &Self::iconBg);
  type.Field("textKey", &Self::textKey);
  type.Field("team", &Self::team);
  type.Field("counter", &Self::counter);
  type.Field("alwaysVisible", &Self::alwaysVisible);
  type.Field("setVisibleOnlyOnAvailable", &Self::setVisibleOnlyOnAvailable);
  type.Field("alwaysAvailable", &Self::alwaysAvailable);
  type.Field("animationType", &Self::animationType);
  type.Field("interactiveDistance", &Self::interactiveDistance);
  type.Field("maxActors", &Self::maxActors);
  type.Field("ignoreRaycast", &Self::ignoreRaycast);
  type.Field("repair", &Self::repair);
  type.Field("electronic", &Self::electronic);
  type.Field("hasten", &Self::hasten);
  type.Field("heavy", &Self::heavy);
  type.Field("scary", &Self::scary);
  type.Field("loud", &Self::loud);
  type.Field("pickUp", &Self::pickUp);
  type.Field("singleUse", &Self::singleUse);
  type.Field("hasCounter", &Self::hasCounter);
  type.Field("showOnMap", &Self::showOnMap);
  type.Field("isStatic", &Self::isStatic);
  type.Field("useOnPickup", &Self::useOnPickup);
  type.Field("type", &Self::type);
  type.Field("sounds", &Self::sounds);
  type.Field("weightFactor", &Self::weightFactor);
  type.Field("waitAfterExecute", &Self::waitAfterExecute);
  type.Field("transformInterest", &Self::transformInterest);
  type.Field("typePointAI", &Self::typePointAI);
  type.Field("tutorialObjectId", &Self::tutorialObjectId);
  type.Field("onComplete", &Self::onComplete);
  type.Field("onStartInteract", &Self::onStartInteract);
  type.Field("onStopInteract", &Self::onStopInteract);
  type.Field("onCompleteStop", &Self::onCompleteStop);
  type.Field("onAvailable", &Self::onAvailable);
  type.Method("OnClick", &Self::OnClick);
  type.Method("SetVisible", &Self::SetVisible);
  type.Method("SetInteractable", &Self::SetInteractable);
  type.Method("SetShowOnMap", &Self::SetShowOnMap);
  type.Method("StopInteractions", &Self::StopInteractions);
}
ENGINE_TYPE(InteractiveSimpleBehaviour)

}  // namespace Morvik
