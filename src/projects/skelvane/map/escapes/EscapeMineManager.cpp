/*
 * Drives the mine escape as a chain of interactions tied to quests and to the power. Completed
 * work shows the rails, and strikes at the brake end in Shoot, which throws it off. Sync turns the
 * power into `opened`, which decides whether the wagon can be pushed and the exit used. Pushing
 * sets a target speed that a single routine approaches frame by frame. When the wagon meets the
 * pile, Smash completes its quest and reveals the exit.
 */
#include "projects/skelvane/map/escapes/EscapeMineManager.h"

#include <cmath>

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/QuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/MapEvents.h"
#include "units/controllers/IAbilitiesController.h"

namespace Morvik {

namespace {

bool QuestIsComplete(const std::string& id) {
  // A missing quest service or an unknown quest counts as not complete.
  IQuestDispatcher* quests = OptionalServices::QuestDispatcher();
  IQuest* quest = quests ? quests->GetQuestByID(id) : nullptr;
  return quest && quest->Complete();
}

void ShowNailPuller(IActor* actor, bool shown) {
  if (actor->Abilities()) actor->Abilities()->ActivateItem("NailPuller", shown);
}

}  // namespace

void EscapeMineManager::WhenStarted() {
  using Self = EscapeMineManager;
  if (processor) {
    processor->onStart.Add(this, &Self::OnStart);
    processor->onStop.Add(this, &Self::OnStop);
    // The base's WhenStarted isn't called here, so its OnComplete is reached through this
    // subscription and the override below.
    processor->onComplete.Add(this, &Self::OnComplete);
  }
  WireRail(processorRail1, rail1);
  WireRail(processorRail2, rail2);
  if (wagon) {
    wagon->textKey = ExtensionMethods::_50x50() ? "actions.wagon.push1.label" : "actions.wagon.push2.label";
    wagon->onStopInteract.Add(this, &Self::OnPushStop);
    wagon->onComplete.Add(this, &Self::OnPushComplete);
  }
  if (processorWagon) processorWagon->onTimerCallback.Add(this, &Self::OnPushProgress);
  if (wagonQuest) wagonQuest->OnSetAvailable().Add(this, &Self::OnWagonAvailable);
  if (colProc) colProc->onTriggerEnterCallback.Add(this, &Self::Smash);
  if (Exit()) Exit()->onSetAvailability.Add(this, &Self::KeepExitShut);
}

void EscapeMineManager::WireRail(InteractiveSimpleProcessor* work, engine::Transform* rail) {
  if (work && rail)
    work->onComplete.Add(rail, [rail](const std::vector<Ref<IActor>>&) { rail->object->SetActive(true); });
}

bool EscapeMineManager::WheelsDone() const { return QuestIsComplete("quests.mine.oil"); }

bool EscapeMineManager::RailsDone() const {
  return QuestIsComplete("quests.mine.rail.install_0") && QuestIsComplete("quests.mine.rail.install_1");
}

// The brake.

void EscapeMineManager::OnStart(IActor* actor) {
  ShowNailPuller(actor, true);
  // The comparison has to come before `lastActor` is overwritten. Two attempts in a row by one
  // actor make the second a mega strike; with A, B, A none is, and neither is the very first.
  megaStrike = lastActor == actor;
  lastActor = actor;
}

void EscapeMineManager::OnStop(IActor* actor) { ShowNailPuller(actor, false); }

void EscapeMineManager::BeginStrike() {
  if (soundsAction) soundsAction->Play("trolley_break", {transform, transform->Position()});
}

void EscapeMineManager::Shoot(bool screen, IActor* actor) {
  // Set even when there is no brake object to throw, so OnComplete won't ask for a second throw.
  shot = true;
  if (!brakeGO) return;
  // The glass breaks only for a strike towards the screen that is also a repeated attempt and has
  // a target. In other cases the brake flies off to the actor's left, by one unit plus a random
  // part.
  if (screen && megaStrike && brakeGOTarget) {
    ThrowBrake(brakeGOTarget->Position());
    Start(BreakGlass());
  } else {
    ThrowBrake(brakeGO->Position() - actor->Transform()->Right() * (1 + ExtensionMethods::GetRndF(2)));
  }
}

void EscapeMineManager::ThrowBrake(const engine::Vector3& target) {
  engine::Transform* brake = brakeGO;  // its tweens end with it
  ITweenAnimation* tweens = TweenEngine();
  // Position and rotation are tweened side by side for the same duration of 1, and the brake is
  // hidden when the flight completes.
  const int32_t flight = tweens->To(
      brake, [brake] { return brake->Position(); },
      [brake](const engine::Vector3& position) { brake->SetPosition(position); }, target, 1);
  tweens->OnComplete(flight, {brake, [brake] { brake->object->SetActive(false); }});
  const auto degrees = [] { return static_cast<float>(ExtensionMethods::GetRnd(1000)); };
  tweens->AnimLocalRotate(brake, {degrees(), degrees(), degrees()}, 1, RotateMode::LocalAxisAdd);
}

Routine EscapeMineManager::BreakGlass() {
  // Started together with the throw, this puts the sound and the camera shake in the middle of the
  // flight, before the brake disappears.
  co_await Seconds(0.45f);
  ExtensionMethods::SafePlay(glass, {transform, transform->Position()});
  MapEvents::StartCamera(CameraAnimation::DoorRam);
}

void EscapeMineManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  SimpleEnabler::OnComplete(actors);
  if (wheel4) wheel4->transform->SetLocalPosition({0.7f, -0.2f, 0.7f});
  // If the work completes without a strike having landed, the brake is still thrown, sideways from
  // the first actor. An empty list or a null first actor leaves it in place.
  if (!shot && !actors.empty() && actors.front()) Shoot(false, actors.front());
  for (IActor* actor : actors) {
    if (actor) ShowNailPuller(actor, false);
  }
}

// The power.

void EscapeMineManager::Sync(bool power) {
  // Has to be set first: CheckWagon reads it, and so does KeepExitShut when the exit's
  // availability changes.
  opened = !power;
  if (ambient && !ambient->IsEmpty()) RunMachinery(power);
  CheckWagon();
  if (Exit()) Exit()->SetAvailable(opened);
}

InteractiveSimpleProcessor* EscapeMineManager::Exit() {
  return interestPoint ? interestPoint->Get<InteractiveSimpleProcessor>() : nullptr;
}

// Its objective makes it available as soon as it appears, but nobody is led to it while the gates before it
// are shut.
void EscapeMineManager::KeepExitShut() {
  if (!opened) Exit()->SetAvailable(false);
}

void EscapeMineManager::RunMachinery(bool power) {
  constexpr float pastTheGates = -41;  // the wagon's local x
  // When the power returns, a wagon at x -30 is braked to a halt, while one at -50 is already
  // through and keeps its speed.
  if (power && wagonObj && wagonObj->LocalPosition().x > pastTheGates) SetWagonSpeed(0);
  ExtensionMethods::SafeSetBool(animatorGates, "isOpen", !power);
  engine::Transform* place = ambientPos ? ambientPos.Get() : transform;
  if (power) {
    ambient->Play({place, place->Position()});
  } else {
    ambient->Stop();
  }
  for (engine::ParticleSystem* effect : effects) {
    if (effect) power ? effect->Play() : effect->Stop();
  }
}

// The wagon.

void EscapeMineManager::OnWagonAvailable(bool available) {
  // This only ever goes from true to false. If the quest becomes unavailable later, CheckWagon
  // still goes by the power and the crash.
  if (available) notAvail = false;
  CheckWagon();
}

void EscapeMineManager::CheckWagon() {
  if (notAvail) return DebugTools::Log(this, DebugSubject::DEV2, "Check failed");
  DebugTools::Log(this, DebugSubject::DEV2, "Check: {0}", opened);
  // After the crash the wagon can't be pushed again, even with the power off.
  const bool hasCrashed = wagonQuest && wagonQuest->Completed();
  if (processorWagon) processorWagon->SetAvailable(opened && !hasCrashed);
}

void EscapeMineManager::OnPushProgress(float progress) {
  // Progress reports keep coming during a push, but only the first one above 0.85 starts the
  // wagon: at 0.9 it is set rolling, at 0.95 nothing more happens.
  if (progress > 0.85f && !std::exchange(started, true)) SetWagonSpeed(2);
}

void EscapeMineManager::OnPushStop(IActor*) {
  // A push given up before the wagon rolls, say at 0.5, leaves its speed alone.
  if (std::exchange(started, false)) SetWagonSpeed(0);
}

void EscapeMineManager::OnPushComplete() {
  SetWagonSpeed(3);
  // Cleared so that a stop event after the completion doesn't brake the wagon on its way to the
  // pile.
  started = false;
}

void EscapeMineManager::SetWagonSpeed(float target) {
  // The previous ramp must end first, or two routines would pull `wagonSpeed` towards different
  // targets.
  accelerating_.Stop();
  if (animatorWagon) Start(Accelerate(target), &accelerating_);
}

Routine EscapeMineManager::Accelerate(float target) {
  constexpr float step = 0.1f;  // each frame, however long that is
  // Sums of 0.1 rarely hit the target exactly, so half a step counts as arrived; an exact
  // comparison could swing around the target for ever. Going from 0 to 2 takes about 20 frames.
  while (std::abs(wagonSpeed - target) > step / 2) {
    co_await FrameEnd();
    wagonSpeed += wagonSpeed < target ? step : -step;
    animatorWagon->SetFloat("speed", wagonSpeed);
  }
  // Gives the animator the exact target, without the rounding left in `wagonSpeed`.
  animatorWagon->SetFloat("speed", target);
}

void EscapeMineManager::Smash(engine::Collider* other) {
  if (other->object->tag != "QuestObject") return;
  ExtensionMethods::SafeSetGOstate(wagonPile, false);
  if (crashEffect) crashEffect->Play();
  // Completing the quest is also what CheckWagon later reads as the crash.
  if (wagonQuest) wagonQuest->ForceCompletion(nullptr, true);
  ExtensionMethods::SafeSetGOstate(interestPoint, true);
}

void EscapeMineManager::Describe(engine::Type& type) {
  using Self = EscapeMineManager;
  type.Field("brakeGO", &Self::brakeGO);
  type.Field("brakeGOTarget", &Self::brakeGOTarget);
  type.Field("ambient", &Self::ambient);
  type.Field("ambientPos", &Self::ambientPos);
  type.Field("glass", &Self::glass);
  type.Field("soundsAction", &Self::soundsAction);
  type.Field("effects", &Self::effects);
  type.Field("rail1", &Self::rail1);
  type.Field("rail2", &Self::rail2);
  type.Field("processorRail1", &Self::processorRail1);
  type.Field("processorRail2", &Self::processorRail2);
  type.Field("wheel4", &Self::wheel4);
  type.Field("wagon", &Self::wagon);
  type.Field("processorWagon", &Self::processorWagon);
  type.Field("animatorWagon", &Self::animatorWagon);
  type.Field("animatorGates", &Self::animatorGates);
  type.Field("wagonObj", &Self::wagonObj);
  type.Field("wagonQuest", &Self::wagonQuest);
  type.Field("colProc", &Self::colProc);
  type.Field("wagonPile", &Self::wagonPile);
  type.Field("crashEffect", &Self::crashEffect);
  type.Field("interestPoint", &Self::interestPoint);
  type.Property<&Self::Opened>("Opened");
  // Both are worked out from the quests at each read, so no flag here has to be kept in step.
  type.Property<&Self::WheelsDone>("WheelsDone");
  type.Property<&Self::RailsDone>("RailsDone");
}
ENGINE_TYPE(EscapeMineManager)

}  // namespace Morvik
