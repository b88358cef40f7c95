/*
 * Moves a unit, animates it and walks it to the objects it uses. Input or a bot sets the control
 * axes, EachFrame turns them into a direction and a speed, and EachStep pushes the body with them,
 * but only on the client that hosts the unit. To use an object, StartUse runs a routine that
 * steers the unit there through the same axes and then hands the object to interactiveActor. The
 * animator, the actor and the health system come with the model, so they are null until
 * OnModelLoaded, and without the model's actor nothing can be used.
 */
#include "projects/skelvane/units/UnitAnimatorController.h"

#include <cmath>
#include <utility>

#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleProcessorObjectEnabler.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/records/DataSelectableObject.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "online/sync/ISyncLogic.h"
#include "projects/skelvane/bots/AISkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/health/SimpleDamage.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/units/UseKeyLock.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/Turning.h"
#include "units/controllers/UnitCondition.h"
#include "units/models/ModelLoader.h"
#include "world/cameras/IMainCamera.h"
#include "world/flow/IGameManager.h"
#include "world/input/AxisValues.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

using engine::Quaternion;
using engine::Vector3;

UnitAnimatorController::UnitAnimatorController()
    : moveMode(engine::PushMode::VelocityChange), gravityMode(engine::PushMode::Acceleration) {}

// Set-up and tear-down

void UnitAnimatorController::Init(bool mine, int32_t team, DataSelectableObject* dataUnit) {
  UnitControllerBase::Init(mine, team, dataUnit);
  SetIsMine(mine);
  SetTeam(team);
  // Removed first, so that a second Init doesn't make the handler run twice. Both lines stand
  // before loader->Init, so a model that loads within that call isn't missed.
  loader->OnModelLoaded().Remove(this, &UnitAnimatorController::OnModelLoaded);
  loader->OnModelLoaded().Add(this, &UnitAnimatorController::OnModelLoaded);
  loader->Init(dataUnit);
  if (mine) ExtensionsBase::AddSubscriber(StaticType::Input, this);
}

void UnitAnimatorController::OnModelLoaded() {
  // WhenStarted looks this up too, but the model may be loaded first, and WireActor needs it.
  if (!sync) sync = object->Get<ISyncLogic>();
  animatorSystem = object->GetBelow<AnimatorSystemBase>();
  hpSystem = object->GetBelow<SimpleHPSystem>();
  if (hpSystem) {
    hpSystem->SetOwner(this);
    if (Player()) hpSystem->SetPlayerId(Player()->Id());
  }
  if (damageSystem) damageSystem->Init();
  // Only the player's own unit becomes the current one of the game.
  if (IGameManager* game = isMine ? OptionalServices::GameManager() : nullptr) game->SetCurrent(transform);
  WireActor();
  if (!animatorSystem) return;
  animatorSystem->SetRoot(transform);
  animatorSystem->transform->SetLocalRotation(Quaternion::Identity());
  animatorSystem->InitLogic();
}

void UnitAnimatorController::WireActor() {
  interactiveActor = object->GetBelow<InteractiveActor>();
  if (!interactiveActor) return;
  interactiveActor->SetOwner(this);
  interactiveActor->SetIsMine(isMine);
  interactiveActor->SetTeam(Team());
  if (Player()) interactiveActor->SetPlayerId(Player()->Id());
  if (sync) {
    interactiveActor->SetViewID(sync->ViewID());
    interactiveActor->SetIsLocal(sync->IsLocal());
  }
  OnAbilityUsedCallback().Add(this, &UnitAnimatorController::OnAbilityStart);
  interactiveActor->OnStartUse().Add(this, &UnitAnimatorController::OnStartUse);
  interactiveActor->OnStopUse().Add(this, &UnitAnimatorController::OnStopUse);
}

void UnitAnimatorController::WhenStarted() {
  UnitControllerBase::WhenStarted();
  sync = object->Get<ISyncLogic>();
  // A unit that another client hosts isn't pushed here. EachStep leaves a kinematic body alone.
  if (rigidbody && !IsHostedHere()) rigidbody->SetKinematic(true);
  UseRootMotion(useRootMotion);
  // The first mask is for finding the floor under the feet. The second, which goes by what the
  // Player layer meets, tells whether there is anything at all below.
  gravityMask_ = engine::Layers::Mask({"Default", "Second Floor"});
  solids_ = engine::Layers::MetBy(engine::Layers::Find("Player"));
}

void UnitAnimatorController::UpdateNet() {
  UnitControllerBase::UpdateNet();
  if (!sync) return;
  if (interactiveActor) {
    // The view and its host can change after the model was wired, so the actor is told again.
    interactiveActor->SetViewID(sync->ViewID());
    interactiveActor->SetIsLocal(sync->IsLocal());
  }
  // What remains is a unit hosted here that isn't the player himself. It gets a bot, and its body
  // is freed again in case WhenStarted made it kinematic.
  if (!sync->IsLocal() || sync->IsMe()) return;
  AISkelvane::Install(this);
  if (rigidbody) rigidbody->SetKinematic(false);
}

// Without sync there is no other host, so the unit counts as hosted here.
bool UnitAnimatorController::IsHostedHere() { return !sync || sync->IsLocal(); }

// WhenDestroyed raises the same event, so its listeners must bear being called twice for one unit.
void UnitAnimatorController::WhenDisabled() { onDestroyObject_(); }

void UnitAnimatorController::WhenDestroyed() {
  UnitControllerBase::WhenDestroyed();
  ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  if (AI()) AI()->OnDestroy();
  if (Player()) Player()->OnDestroyObject()();
  onDestroyObject_();
  if (IGameManager* game = OptionalServices::GameManager()) game->RemoveController(this);
}

// State

void UnitAnimatorController::SetState(PlayerState state) {
  // Setting the same state again tells nobody, so the listeners and the player hear of changes
  // only.
  if (state == currentState) return;
  UnitControllerBase::SetState(state);
  onUpdateState_(state);
  currentState = state;
  if (Player()) Player()->SetState(state);
}

void UnitAnimatorController::SetActive(bool active) {
  SetIsActive(active);
  object->SetActive(active);
  // A unit that is switched off counts as escaped. Switching it on again doesn't restore its
  // former state.
  if (!active) SetState(PlayerState::Escaped);
}

// Controls

void UnitAnimatorController::Reaction(Message message, const Params& parameters) {
  UnitControllerBase::Reaction(message, parameters);
  if (!isMine) return;
  if (message == Message::Axis) {
    if (auto* axes = parameters.Get<AxisValues>()) OnJoystick(*axes);
  } else if (message == Message::Button && parameters.Get<ButtonKey>() == ButtonKey::Use &&
             parameters.Get<ButtonMode>() == ButtonMode::Down && interactiveActor && !UseKeyLock::IsHeld()) {
    // StartUse ignores its second argument, and refuses null when nothing is near.
    StartUse(interactiveActor->Near(), -1);
  }
}

// The joystick is meant as the player sees the world.
void UnitAnimatorController::OnJoystick(const engine::Map<int32_t, float>& axes) {
  const float* x = axes.find(0);
  const float* z = axes.find(1);
  Vector3 direction{x ? *x : 0, 0, z ? *z : 0};
  // Without a push there is nothing to turn, and without a camera the axes are taken as world
  // directions.
  IMainCamera* camera = direction == Vector3::Zero() ? nullptr : OptionalServices::MainCamera();
  if (engine::Transform* view = camera ? camera->Transform()->Child(0) : nullptr)
    direction = view->DirectionToWorld(direction);
  // The height that a tilted view gives the direction is dropped. The length lost with it doesn't
  // change the speed, since EachFrame normalises the axes.
  worldAxes_[0] = direction.x;
  worldAxes_[1] = direction.z;
  SetAxis(worldAxes_);
}

void UnitAnimatorController::SetAxis(float x, float z) {
  UnitControllerBase::SetAxis(x, z);
  if (!debugAxis) return;
  DebugTools::Log(this, DebugSubject::DEV2, "setaxis {0} {1}", x, z);
  if (std::abs(x) < 0.05f && std::abs(z) < 0.05f) engine::Log::Error("STOOOOP", this);
}

void UnitAnimatorController::SetAxis(const engine::Map<int32_t, float>& axes) {
  constexpr float deadZone = 0.1f;
  // Input is shut out while the unit walks to an object. The walk steers with the other overload,
  // which has no such test.
  if (!allowInput_) return;
  UnitControllerBase::SetAxis(axes);
  if (!interactiveActor) return;
  // Both axes must be within the dead zone to count as standing still: 0.1 and 0.05 do, 0.2 and 0
  // don't.
  if (std::abs(controlAxis[0]) <= deadZone && std::abs(controlAxis[1]) <= deadZone) return ResumeUse();
  if (InInteractionProcess()) {
    std::exchange(startUseCoroutine_, {}).Stop();
    SetAxis(0, 0);
  }
  OnMove();
}

void UnitAnimatorController::OnMove() {
  IInteractive* used = interactiveActor->CurrentInteractive();
  // What is picked up at once isn't interrupted by running on.
  if (!used || (interactiveActor->InstaPickUp() && used->PickUp())) return;
  interactiveActor->StopUseCurrentObject();
  // Kept for ResumeUse, which may take it up again when he stands still.
  interruptedUse_ = used;
}

// A player who presses the button as he arrives runs on for a moment, and that ends the use. Once he has
// stood still, a step is meant to end it.
void UnitAnimatorController::ResumeUse() {
  IInteractive* interactive = std::exchange(interruptedUse_, nullptr);
  // StartUse allows half a second: after a press at 10.0, standing still at 10.3 resumes the use,
  // and at 10.6 it doesn't.
  const bool isInTime = engine::Client::Current().clock.Now() < resumableUntil_;
  if (interactive && isInTime && interactiveActor->Reaches(interactive)) StartUse(interactive, -1);
  // Has to follow StartUse, which sets a new deadline. Cleared here, it lets a use be resumed only
  // once, and a later step ends it for good.
  resumableUntil_ = 0;
}

void UnitAnimatorController::UpdateMoveState() {
  allowInput_ = !IsMovementBlocked();
  // Clears the direction that was held, or a blocked unit would run on with it.
  if (!allowInput_) SetAxis(0, 0);
}

// Movement

Clamper* UnitAnimatorController::SpeedClamper() {
  // Looked for until the settings are there. Till then the zero clamper is returned but not kept,
  // and the unit stands still.
  if (!speedClamper_ && SettingsContainer())
    speedClamper_ = SettingsContainer()->GetSetting(SettingName::Speed);
  return speedClamper_ ? speedClamper_.Get() : Clamper::Zero();
}

void UnitAnimatorController::SetSpeedClamperByPercent(float percent) {
  SpeedClamper()->SetByPercent(percent);
}

float UnitAnimatorController::AnimationSpeed() { return SpeedClamper()->Percent() * 0.9f; }

engine::Body* UnitAnimatorController::Rigidbody() const { return rigidbody; }

void UnitAnimatorController::EachFrame() {
  if (!allowUpdate_ || !animatorSystem || !IsHostedHere()) return;
  // The bot decides before the axes are read, so its choice counts in this same frame.
  if (IAI* brain = AI()) brain->Update();
  axis = WantedDirection().Normalized();
  resultDirection_ = axis * (SpeedClamper()->current * SpeedCoeffParameters());
  // With root motion the animation calls OnRootMotionMove, and Animate runs from there.
  if (!useRootMotion) Animate();
}

Vector3 UnitAnimatorController::WantedDirection() {
  // Unless it is on autopilot, a unit goes where its controls point.
  if (std::ranges::find(Conditions(), UnitCondition::Autopilot) == Conditions().end())
    return {controlAxis[0], 0, controlAxis[1]};
  const Vector3 way = Turning::Flat(autoMovePosition_ - transform->Position());
  // Zero stands for no target. Within half a metre the target counts as reached and is cleared,
  // and the next line then sends the unit straight ahead.
  if (way.Length() < 0.5f) autoMovePosition_ = Vector3::Zero();
  return autoMovePosition_ == Vector3::Zero() ? Turning::Flat(transform->Forward()) : way;
}

void UnitAnimatorController::Animate() {
  animatorSystem->Move(axis, resultDirection_ == Vector3::Zero() ? 0 : AnimationSpeed());
  // Aims only while moving, so a unit that stops keeps facing the way it ran.
  if (resultDirection_.Length() > 0.01f) animatorSystem->Aim(animatorSystem->transform->Position() + axis);
}

void UnitAnimatorController::UseRootMotion(bool on) {
  useRootMotion = on;
  if (on && animatorSystem) animatorSystem->SetMoveAction({this, &UnitAnimatorController::OnRootMotionMove});
}

void UnitAnimatorController::OnRootMotionMove(Vector3 distance, Quaternion turn) {
  if (!useRootMotion || !IsHostedHere()) return;
  rootVelocity_ = distance;
  // The turn of the animation is applied to the present heading, so it is relative to the unit and
  // not to the world.
  axis = (Quaternion::LookRotation(axis) * turn * Vector3::Forward()).Normalized();
  Animate();
}

void UnitAnimatorController::EachStep() {
  if (!rigidbody || rigidbody->IsKinematic()) return;
  rigidbody->Push(resultDirection_ * moveForce, moveMode);
  // Starts one unit above the feet, so that a floor at the height of the feet, or slightly over
  // them, is still hit.
  const engine::Ray probe{transform->Position() + Vector3::Up(), Vector3::Down()};
  const std::optional<engine::RayHit> ground =
      engine::Physics::CastRay(probe, gravityCast, gravityMask_, false);
  grounded_ = ground.has_value();
  // In the air the pull is stronger: with a gravityForce of 9 it is 10 there and 1 on the ground.
  rigidbody->Push(Vector3::Down() * (grounded_ ? 1 : 1 + gravityForce), gravityMode);
  if (grounded_) {
    // Remembered while there is ground, as the place to return to. A unit that has never stood on
    // any isn't brought back.
    lastGround_ = ground->point;
  } else if (lastGround_ && transform->Position().y < lastGround_->y &&
             !engine::Physics::CastRay(probe, engine::Physics::endless, solids_, false)) {
    ReturnToGround();
  }
}

// There is nothing below it any more, so something has pressed it through the map.
void UnitAnimatorController::ReturnToGround() {
  constexpr float farthest = 5;  // metres
  // Prefers a point where units can walk, and takes the last ground itself if there is none within
  // reach.
  rigidbody->SetPosition(engine::Navigation::NearestPoint(*lastGround_, farthest).value_or(*lastGround_));
  // Without this the speed of the fall would be carried along to the new place.
  rigidbody->SetVelocity(Vector3::Zero());
}

// Using objects

bool UnitAnimatorController::StartUse(IInteractive* interactive, float) {
  constexpr float arrival = 0.5f;  // seconds
  // Refuses while another use is going on, so two walks never steer the unit at once.
  if (!interactiveActor || InInteractionProcess() || !CanStillUse(interactive)) return false;
  // A new use replaces the interrupted one, which can't be resumed after it.
  interruptedUse_ = nullptr;
  resumableUntil_ = engine::Client::Current().clock.Now() + arrival;
  Start(StartUseCoroutine(interactive), &startUseCoroutine_);
  return true;
}

bool UnitAnimatorController::CanStillUse(IInteractive* interactive) {
  // The tests stand in this order because each one reads through what the one before has found.
  // The walk repeats them after each wait, as the object may be gone or taken by then.
  return interactive && interactive->Transform() && interactive->Transform()->object->IsActive() &&
         interactive->GetAvailable() && interactive->GetAvailable(interactiveActor) &&
         interactiveActor->IsEnabled();
}

Routine UnitAnimatorController::StartUseCoroutine(Link<IInteractive> interactive) {
  constexpr float turnInPlace = 1.5f;  // metres
  constexpr float aimTolerance = 20;   // degrees
  // Where something stands between, he would run against it for ever.
  constexpr float longestStop = 1, step = 0.1f;  // seconds, and metres that count as getting nearer
  const engine::Clock& clock = engine::Client::Current().clock;
  allowInput_ = false;
  Vector3 direction = Measure(interactive);
  float nearest = distance_, nearestSince = clock.Now();
  // Goes on until the object is in reach and within 20 degrees of straight ahead. An imprisoned
  // unit skips the walk and uses the object from where it is.
  while (currentState != PlayerState::Imprisoned && (!IsInReach(interactive) || angle_ > aimTolerance)) {
    if (IsMovementBlocked()) co_return EndWalk();
    // At 1 metre and in reach it stops and turns on the spot. At 2.5 metres with a wrong angle it
    // walks on, which turns it as well.
    const bool turns = distance_ < turnInPlace && IsInReach(interactive);
    if (turns) {
      SetAxis(0, 0);
      if (animatorSystem) animatorSystem->Aim(interactive->Transform()->Position());
    } else {
      SetAxis(direction.x, direction.z);
    }
    co_await FrameEnd();
    // A frame has passed, so both the unit and the object have to be checked before they are
    // measured.
    if (IsMovementBlocked() || !CanStillUse(interactive)) co_return EndWalk();
    direction = Measure(interactive);
    // From a nearest distance of 4 metres he has to get below 3.9 within a second. Turning in
    // place restarts that second, as it brings him no nearer.
    if (turns || distance_ < nearest - step) {
      nearest = distance_;
      nearestSince = clock.Now();
    }
    if (clock.Now() - nearestSince > longestStop) co_return EndWalk();
  }
  // Stands before the use, so that the unit has stopped and takes input again when it begins.
  EndWalk();
  interactiveActor->StartUse(interactive, MultiplierFor(interactive));
}

bool UnitAnimatorController::IsInReach(IInteractive* interactive) const {
  constexpr float reach = 3, reachOfBlows = 2;  // metres
  engine::Transform* thing = interactive->Transform();
  // Goes by the distance_ that Measure noted last, so Measure has to run first. Three metres will
  // do unless the object has to be struck.
  if (!damageSystem || !thing->object->Get<InteractiveSimpleProcessorObjectEnabler>())
    return distance_ <= reach;
  // What he breaks he has to strike, and from beside a door he would only strike its frame.
  return distance_ <= reachOfBlows && damageSystem->HasClearWayTo(thing->Position());
}

// Notes how far away and how far aside the object is, and returns the direction to it.
Vector3 UnitAnimatorController::Measure(IInteractive* interactive) {
  constexpr float footprint = 0.3f;  // metres
  const Vector3 way = interactive->Transform()->Position() - transform->Position();
  // The distance includes the height, so something far overhead is out of reach. The angle below
  // is taken on the flat.
  distance_ = way.Length();
  // Whoever stands on the object can't turn to it.
  const Vector3 flat = Turning::Flat(way);
  angle_ = flat.Length() < footprint ? 0 : std::abs(Turning::AngleTo(transform, flat));
  return way.Normalized();
}

void UnitAnimatorController::EndWalk() {
  // The walk calls this from within itself, so the routine is let go and not stopped.
  startUseCoroutine_ = {};
  SetAxis(0, 0);
  UpdateMoveState();
}

Clamper* UnitAnimatorController::MultiplierFor(IInteractive* interactive) {
  auto* timer = interactive->Transform()->object->GetBelow<InteractiveSimpleProcessorTimer>();
  // A timer with independentTime gets a plain factor of 1, so the unit's own multiplier doesn't
  // change it.
  return timer && timer->independentTime ? New<Clamper>(1.0f, 1.0f, 1.0f) : UseMultiplier();
}

void UnitAnimatorController::OnStartUse(IInteractive* interactive) {
  if (!interactive)
    return DebugTools::ErrorTo(this, DebugSubject::DEV1, DebugSubject::DEV2, "Null on interactive!");
  if (animatorSystem) animatorSystem->UseType(UseTypeFor(interactive));
}

int32_t UnitAnimatorController::UseTypeFor(IInteractive* interactive) {
  constexpr int32_t strain = 23, reachUp = 16, firstPlain = 6, lastPlain = 8;
  // A type that the object names itself goes before the rest. Then come weight, height and, for a
  // plain object, chance.
  if (interactive->AnimationType() != 0) return interactive->AnimationType();
  auto* character = loader->Data() ? As<ReferenceUnitSkelvane>(loader->Data()->Reference()) : nullptr;
  if (interactive->Heavy() && character && !character->male) return strain;
  // The object lies more than 0.6 above the unit's own position.
  if (interactive->Transform()->Position().y - transform->Position().y > 0.6f) return reachUp;
  // The bound is passed as lastPlain + 1 so that 8 can be drawn as well as 6 and 7.
  return engine::Client::Current().random.Int(firstPlain, lastPlain + 1);
}

void UnitAnimatorController::OnStopUse() {
  if (animatorSystem) animatorSystem->UseType(0);
}

// Animation

AnimatorSystemBase* UnitAnimatorController::AnimatorSystem() { return animatorSystem; }

void UnitAnimatorController::AnimationTypeNet(int32_t type) {
  DebugTools::Log(this, DebugSubject::DEV2, "AnimationTypeNet {0}", type);
  // Negative types are ignored, while 0 passes and ends the use animation as in OnStopUse.
  if (type >= 0 && animatorSystem) animatorSystem->UseType(type);
}

void UnitAnimatorController::SetCough(bool on) {
  if (animatorSystem) animatorSystem->SetCough(on);
}

// Its label and its marker

engine::Transform* UnitAnimatorController::UIPoint() { return uiPoint; }

std::string UnitAnimatorController::MapIcon() { return Player() ? Player()->Icon() : ""; }

float UnitAnimatorController::Angle() { return -transform->EulerAngles().y; }

void UnitAnimatorController::Describe(engine::Type& type) {
  using Self = UnitAnimatorController;
  type.Field("loader", &Self::loader);
  type.Field("rigidbody", &Self::rigidbody);
  type.Field("damageSystem", &Self::damageSystem);
  type.Field("uiPoint", &Self::uiPoint);
  type.Field("showOnMap", &Self::showOnMap);
  type.Field("useRootMotion", &Self::useRootMotion);
  type.Field("debugAxis", &Self::debugAxis);
  type.Field("moveForce", &Self::moveForce);
  type.Field("gravityCast", &Self::gravityCast);
  type.Field("gravityForce", &Self::gravityForce);
  type.Field("moveMode", &Self::moveMode);
  type.Field("gravityMode", &Self::gravityMode);
}
ENGINE_TYPE(UnitAnimatorController)

}  // namespace Morvik
