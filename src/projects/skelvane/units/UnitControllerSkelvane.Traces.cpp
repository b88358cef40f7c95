// The sprint, the jump from a ledge, the floors of a house, and the traces that a survivor leaves.
#include <algorithm>
#include <utility>

#include "combat/quests/ISpecialDispatcher.h"
#include "combat/scenery/ObjectFloorReceiver.h"
#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "data/levels/IMapEntity.h"
#include "data/stats/SettingName.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/UnitCondition.h"
#include "units/looks/StepControllerBase.h"
#include "world/cameras/IMainCamera.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

namespace {

bool IsGround(engine::Transform* thing) { return thing->object->tag == "Terrain"; }

std::string MapName() {
  IScenesManager* scenes = OptionalServices::ScenesManager();
  return scenes && scenes->Current() ? scenes->Current()->Name() : "";
}

}  // namespace

// Sprint

void UnitControllerSkelvane::StartSprint() {
  // The distance is measured from this point, so it has to be taken before the first
  // CheckSprintDistance of the new sprint.
  sprintStartPoint_ = transform->Position();
  doSprintTask_ = true;
}

// Called from EachFrame while the unit has Autopilot. It measures the straight line from the
// start, not the way covered, so a detour counts for less.
void UnitControllerSkelvane::CheckSprintDistance() {
  constexpr float longest = 100, forTask = 50;  // metres
  sprintDist_ = sprintStartPoint_.DistanceTo(transform->Position());
  // Taking Autopilot away also ends the calls from EachFrame, so this branch is not entered again
  // for the same sprint.
  if (sprintDist_ >= longest) {
    RemoveCondition(UnitCondition::Autopilot);
    speed.StopSpeedUpCoroutine();
  }
  // The distance is tested first, so the flag stays set until 50 metres are reached, and the
  // exchange then clears it: one count for a sprint. As this follows the stop at 100 metres, a
  // sprint that passes both marks in one frame still counts.
  if (sprintDist_ >= forTask && std::exchange(doSprintTask_, false)) CountTask("tasks.sprint50");
}

// A jump and the run to an alert are steered like a sprint, but they are none: their distance counts from
// where they begin, and not for the task.
void UnitControllerSkelvane::StartAutopilot(const engine::Vector3& target) {
  sprintStartPoint_ = transform->Position();
  doSprintTask_ = false;
  SetAutoTarget(target);
}

void UnitControllerSkelvane::WhenCollisionBegan(const engine::Collision& collision) {
  engine::Transform* other = collision.collider->transform;
  // The contact is noted before the return below, since HasNoTerrainCollision reads the list
  // without regard to Autopilot. A transform is listed once, however often contact with it begins.
  if (std::find(collisions_.begin(), collisions_.end(), other) == collisions_.end())
    collisions_.emplace_back(other);
  if (!HasCondition({UnitCondition::Autopilot}) || IsGround(other)) return;
  // Autopilot does not tell what steers the unit, so both bonuses are stopped. The one for the
  // sprint also gets the distance that CheckSprintDistance measured last.
  abilitiesController->StopBonus(LogicId::sprint, {sprintDist_});
  abilitiesController->StopBonus(LogicId::alertMan, {});
}

void UnitControllerSkelvane::WhenCollisionEnded(engine::Collider* other) {
  // Entries that have become null go as well, for no later end of a contact would match them.
  std::erase_if(collisions_,
                [&](engine::Transform* touched) { return !touched || touched == other->transform; });
}

// True when the unit touches at least one active thing that is not terrain. It does not say that
// terrain is untouched: a unit that stands on the ground and leans on a wall gives true.
bool UnitControllerSkelvane::HasNoTerrainCollision() {
  return std::ranges::any_of(collisions_, [](engine::Transform* touched) {
    return touched && touched->object->IsActive() && !IsGround(touched);
  });
}

// Jump

void UnitControllerSkelvane::JumpDown(const engine::Vector3& target) {
  // The layer, Autopilot and the animator's flag set here last beyond this call: JumpCoroutine
  // takes the jump through its phases, and EndJump puts all three back.
  SetBodyLayer("PlayerJump");
  AddCondition(UnitCondition::Autopilot);
  StartAutopilot(target);
  animatorSystem->JumpDown(true);
  // A second jump replaces the routine of the first, which would otherwise call EndJump in the
  // middle of the new one.
  jumpCoroutine_.Stop();
  Start(JumpCoroutine(), &jumpCoroutine_);
}

Routine UnitControllerSkelvane::JumpCoroutine() {
  DebugTools::Log(this, DebugSubject::DEV2, "SCENE {0}", MapName());
  // Decides when the steered flight ends: after 0.4 seconds, or on a map with "mountain" in its
  // name after 0.4 + 0.2 + 0.15 = 0.75 seconds.
  const bool isLong = MapName().find("mountain") != std::string::npos;
  co_await Seconds(0.4f);
  if (!isLong) EndFlight();
  AddCondition(UnitCondition::ActionFull);
  co_await Seconds(0.2f);
  animatorSystem->JumpDown(false);
  co_await Seconds(0.15f);
  if (isLong) EndFlight();
  while (rigidbody->Velocity().y < -1) co_await NextFrame();  // he is still in the air
  PlaySound("footstep,landing");
  // If the animator reports the end of "jump" within these two seconds, EndJump stops this routine
  // and the call below is not made.
  co_await Seconds(2);
  EndJump();
}

// Can run twice for one jump, from the routine and from EndJump. The second run matters when the
// animator ends the jump before the routine has got this far.
void UnitControllerSkelvane::EndFlight() {
  RemoveCondition(UnitCondition::Autopilot);
  ResetMovement();
  // Or the next sprint would head for the place where he landed.
  SetAutoTarget(engine::Vector3::Zero());
}

// By the time limit or by the animator, whichever comes first.
void UnitControllerSkelvane::EndJump() {
  // The handle tells whether a jump is under way. The later of the two callers finds it empty, so
  // the task and the ability below come once for a jump.
  if (!jumpCoroutine_) return;
  std::exchange(jumpCoroutine_, {}).Stop();
  CountTask("tasks.jumpDown");
  // A hit may have cut the animation short in the air.
  animatorSystem->JumpDown(false);
  EndFlight();
  RemoveCondition(UnitCondition::ActionFull);
  SetBodyLayer("Player");
  if (ReferenceAbility* ownBlood = Available(AbilityId::ownBlood)) {
    // The ability is used by the unit's host alone, while the voice is played without that
    // condition.
    if (IsLocal()) abilitiesController->UseAbilityHost(ownBlood, AbilityMode::NoAnimation);
    PlaySound("voice,angry");
  }
}

// Floors

void UnitControllerSkelvane::CheckFloor(engine::Collider* trigger, bool entered) {
  // Just the player's own unit decides, since FloorCoroutine changes what the main camera shows.
  if (!isMine || !trigger->IsTrigger()) return;
  const int32_t layer = trigger->object->Layer();
  const bool isUpper = layer == engine::Layers::Find("Second Floor");
  // Entering "Second Floor" means up; leaving it or entering "First Floor" means down. Leaving
  // "First Floor" says nothing about where the unit is now.
  if (!isUpper && !(entered && layer == engine::Layers::Find("First Floor"))) return;
  floorChecker_.Stop();
  Start(FloorCoroutine(isUpper && entered), &floorChecker_);
}

// Of several triggers in one frame the last one decides.
Routine UnitControllerSkelvane::FloorCoroutine(bool upstairs) {
  co_await FrameEnd();
  floorChecker_ = {};
  SetMapLevel(upstairs ? 1 : 0);
  if (IMainCamera* view = OptionalServices::MainCamera()) {
    const int32_t upperFloor = engine::Layers::Mask({"Second Floor"});
    int32_t& seen = view->Camera()->cullingMask;
    // Changes the bit of the upper floor and keeps the others: with 0101 seen and 1000 as the
    // upper floor, going up gives 1101 and going down 0101 again.
    seen = upstairs ? seen | upperFloor : seen & ~upperFloor;
  }
  // The receiver is made in OnModelLoaded once the grade has been taken. Without it the camera is
  // still switched.
  if (!floorReceiver_) co_return;
  if (upstairs) {
    floorReceiver_->SetLayer(engine::Layers::Find("Second Floor"));
  } else {
    floorReceiver_->ResetLayer();
  }
}

// Traces

void UnitControllerSkelvane::SetTrailAbilityCoeff(float factor) {
  UnitControllerBase::SetTrailAbilityCoeff(factor);
  UpdateTrailLength();
}

void UnitControllerSkelvane::SetTrailTrapCoeff(float factor) {
  UnitControllerBase::SetTrailTrapCoeff(factor);
  UpdateTrailLength();
}

IUnitController* UnitControllerSkelvane::ClosestHunter() {
  ISpecialDispatcher* queries = OptionalServices::SpecialDispatcher();
  float distance = 0;
  return queries ? queries->GetClosestUnit(transform->Position(), distance, HuntTeams::hunter) : nullptr;
}

// Only the hunter sees it.
void UnitControllerSkelvane::ShowSmell() {
  if (effectSmellTrail) effectSmellTrail->object->SetActive(true);
  if (effectSmell) {
    effectSmell->object->SetActive(true);
    effectSmell->Play();
  }
  UpdateTrailLength();
}

// Perception of 20 with coefficients of 1 and 0.5 gives (0.8 + 0.2) * 1 * 0.5 = 0.5, so the trail
// gets 2, the smell 2.5 and the blood 8. With no hunter found, perception stays at 0.8.
void UnitControllerSkelvane::UpdateTrailLength() {
  IUnitController* hunter = ClosestHunter();
  const float perception = 0.8f + (hunter ? hunter->GetSettingValue(SettingName::Perception) / 100 : 0);
  const float factor = perception * TrailAbilityCoeff() * TrailTrapCoeff();
  const bool isInjured = PlayerHasState(PlayerState::Injured);
  // Smell and blood exclude each other: an injured unit bleeds, another one smells unless it is
  // knocked or dead. While the unit speeds up, both are 0.
  const bool smells = !speed.SpeedUpCor() && !isInjured && !PlayerHasState(PlayerState::Knocked) &&
                      !PlayerHasState(PlayerState::Dead);
  const bool bleeds = !speed.SpeedUpCor() && isInjured;
  if (effectSmellTrail) effectSmellTrail->duration = smells ? factor * 4 : 0;
  if (effectSmellAdjust) effectSmellAdjust->startLifetime = smells ? factor * 5 : 0;
  if (effectBloodAdjust) effectBloodAdjust->startLifetime = bleeds ? factor * 16 : 0;
  // The steps get the bare factor, whatever the states above say.
  if (stepController) stepController->SetCoeffAbility(factor);
}

// The flag outlasts this call and holds the blood back in later calls of CheckBlood until it is
// set to false.
void UnitControllerSkelvane::ForceStopBlood(bool stop) {
  forceStopBlood_ = stop;
  CheckBlood();
}

void UnitControllerSkelvane::CheckBlood() {
  if (!effectBlood) return;
  if (speed.SpeedUpCor() || !PlayerHasState(PlayerState::Injured) || forceStopBlood_)
    return effectBlood->Stop();
  IGameManager* game = OptionalServices::GameManager();
  // In a cheat build the effect is not started, but the lengths are updated all the same.
  if (!game || !game->CheatBuild()) effectBlood->Play();
  UpdateTrailLength();
}

}  // namespace Morvik
