/*
 * Stands between a unit and the strategy that animates its model. Init picks the strategy by
 * logicType_ and InitLogic hands it the animator, root and controller; WhenStarted catches up on
 * the second step if nobody has done it, and only then subscribes to the handler. Orders come in
 * as direct calls or as messages, which Reaction and OnAnimationRequest unpack into the same
 * methods. Nearly all of these just pass the call on, and do nothing while there is no strategy.
 */
#include "units/animation/AnimatorSystemBase.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Type.h"
#include "units/animation/AnimationType.h"
#include "units/animation/IAnimationController.h"
#include "units/animation/IAnimatorHandler.h"
#include "units/animation/strategies/AnimatorAnimation.h"
#include "units/animation/strategies/AnimatorAnimsetPro.h"
#include "units/animation/strategies/AnimatorAnimsetSkelvane.h"
#include "units/animation/strategies/AnimatorSimplePack.h"
#include "units/animation/strategies/AnimatorToonSoldiers.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

// None and unknown values give null, which Init takes as a sign to keep the present strategy. A
// new kind of logic needs a case here, or choosing it changes nothing.
IAnimatorLogic* MakeStrategy(AnimatorLogicType type) {
  switch (type) {
    case AnimatorLogicType::RifleAnimsetPro:
      return New<AnimatorAnimsetPro>();
    case AnimatorLogicType::ToonSoldiers:
      return New<AnimatorToonSoldiers>();
    case AnimatorLogicType::SimplePack:
      return New<AnimatorSimplePack>();
    case AnimatorLogicType::Animation:
      return New<AnimatorAnimation>();
    case AnimatorLogicType::Skelvane:
      return New<AnimatorAnimsetSkelvane>();
    default:
      return nullptr;
  }
}

}  // namespace

// What it works with

void AnimatorSystemBase::SetLogicType(AnimatorLogicType logicType) {
  // This only makes the strategy. WhenStarted does the rest if it is still to come; after it, the
  // caller has to follow with InitLogic, or the new strategy never gets its animator.
  logicType_ = logicType;
  Init();
}

engine::Animator* AnimatorSystemBase::Animator() {
  // Looked up when first asked for, then kept. As long as none is found, each call searches again.
  if (!animator_) animator_ = object->GetBelow<engine::Animator>(!object->IsActive());
  return animator_;
}

engine::Transform* AnimatorSystemBase::Root() {
  if (!root_) root_ = transform;
  return root_;
}

// Unlike Root, this stores nothing: without an aiming point it follows whatever root is set at the
// time.
engine::Transform* AnimatorSystemBase::AimingPoint() { return aimingPoint_ ? aimingPoint_.Get() : Root(); }

IUnitController* AnimatorSystemBase::PController() const { return pController_; }

void AnimatorSystemBase::SetPController(IUnitController* controller) { pController_ = controller; }

void AnimatorSystemBase::SetMoveAction(MoveAction action) {
  onMoveAction_ = std::move(action);
  // An animator to which nobody listens doesn't work out its root motion.
  engine::Animator* animator = Animator();
  // The action is kept even so, but nothing calls it. Once there is an animator, SetMoveAction has
  // to be called again.
  if (!animator) return;
  // Removed first, so that setting another action doesn't subscribe twice and move the unit twice
  // per frame.
  animator->moved.Remove(this, &AnimatorSystemBase::OnAnimatorMove);
  animator->moved.Add(this, &AnimatorSystemBase::OnAnimatorMove);
}

// Life

void AnimatorSystemBase::Init() {
  // There may be no handler on the object. Then the animation is driven by direct calls alone.
  animatorHandler_ = object->Get<IAnimatorHandler>();
  if (IAnimatorLogic* strategy = MakeStrategy(logicType_)) {
    animatorLogic_ = strategy;
    // The new strategy knows nothing yet, even if the one before had been set up.
    isLogicInited_ = false;
  }
}

void AnimatorSystemBase::InitLogic() {
  // Without a strategy the flag stays false, so a later try isn't taken for done. SetRoot and
  // SetPController don't come back here, so they belong before this call.
  if (!animatorLogic_) return;
  isLogicInited_ = true;
  animatorLogic_->Init(this, {Animator(), Root(), angularSpd, PController(), animation.Get()});
}

void AnimatorSystemBase::InitSimple(IUnitController* pController) {
  // Leaves isLogicInited_ as it is: if InitLogic hasn't run by the start, WhenStarted still calls
  // it.
  if (animatorLogic_) animatorLogic_->Init(pController);
}

void AnimatorSystemBase::WhenStarted() {
  // Loaders and crowds only pick a strategy.
  if (!isLogicInited_) InitLogic();
  // Comes after InitLogic, so that the first message meets a strategy that has its animator.
  if (animatorHandler_) animatorHandler_->AddSubscriber(this);
  // The service is optional. Without it the clips play on, just not registered anywhere.
  IAnimationController* optimization = OptionalServices::AnimationController();
  if (animation && optimization) optimization->AddAnimation(animation);
}

// Undoes the two registrations of WhenStarted, so that neither the handler nor the service keeps a
// pointer to something destroyed. The service is looked up anew, since it may be gone by now.
void AnimatorSystemBase::WhenDestroyed() {
  if (animatorHandler_) animatorHandler_->RemoveSubscriber(this);
  IAnimationController* optimization = OptionalServices::AnimationController();
  if (animation && optimization) optimization->RemoveAnimation(animation);
}

// Messages

void AnimatorSystemBase::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::WeaponUsed:
      // The message's own parameters aren't read: any use of a weapon sets weapon 1.
      return SetWeapon(1);
    case Message::Destroy:
      return Death(ExtensionMethods::_50x50());
    case Message::Movement:
      return Move(parameters.Get<engine::Vector3>(), parameters.Get<float>());
    case Message::Aiming:
      return Aim(parameters.Get<engine::Vector3>());
    case Message::Respawn:
      return Respawn();
    case Message::AnimationRequest:
      return OnAnimationRequest(parameters);
    default:
      return;
  }
}

void AnimatorSystemBase::OnAnimationRequest(const Params& parameters) {
  // The first parameter picks the case, and the rest are read by type. A sender must therefore put
  // in exactly the types read here: {Climb, true, 1.0f} becomes Climb(true, 1), and {Jump, 2}
  // becomes Jump(2).
  switch (parameters.Get<AnimationType>()) {
    case AnimationType::Aiming:
      return Aim(parameters.Get<engine::Vector3>());
    case AnimationType::Reload:
      return Reload(parameters.Get<bool>());
    case AnimationType::Crouch:
      return Crouch(parameters.Get<bool>());
    case AnimationType::Grenade:
      return Grenade(parameters.Get<int32_t>());
    case AnimationType::Death:
      return Death(ExtensionMethods::_50x50());
    case AnimationType::Hit:
      return Hit();
    case AnimationType::Jump:
      return Jump(parameters.Get<int32_t>());
    case AnimationType::Respawn:
      return Respawn();
    case AnimationType::State:
      return State(parameters.Get<int32_t>());
    case AnimationType::Shoot:
      // Shots arrive as Shoot but run through Attack. AnimatorHandler sends 0, 1, 0 for each one.
      return Attack(parameters.Get<int32_t>(), parameters.Get<int32_t>(1));
    case AnimationType::Climb:
      return Climb(parameters.Get<bool>(), parameters.Get<float>());
    // None, Move and Attack end here without effect. Movement has its own message, Movement, which
    // Reaction handles.
    default:
      return;
  }
}

// Requests

void AnimatorSystemBase::Move(const engine::Vector3& direction, float speed) {
  if (animatorLogic_) animatorLogic_->Move(direction, speed);
}

void AnimatorSystemBase::Aim(const engine::Vector3& point) {
  // Kept even without a strategy, so that Point still tells the last aim.
  point_ = point;
  if (animatorLogic_) animatorLogic_->Aim(point);
}

void AnimatorSystemBase::Respawn() {
  if (animatorLogic_) animatorLogic_->Respawn();
}

void AnimatorSystemBase::Death(bool onBack) {
  if (animatorLogic_) animatorLogic_->Death(onBack);
}

void AnimatorSystemBase::Dyspnea(bool on) {
  if (animatorLogic_) animatorLogic_->Dyspnea(on);
}

void AnimatorSystemBase::SetWeapon(int32_t weapon) {
  if (animatorLogic_) animatorLogic_->SetWeapon(weapon);
}

void AnimatorSystemBase::Climb(bool enable, float direction) {
  if (animatorLogic_) animatorLogic_->Climb(enable, direction);
}

void AnimatorSystemBase::Grenade(int32_t state) {
  if (animatorLogic_) animatorLogic_->Grenade(state);
}

// The cooldown goes no further; strategies get the state alone.
void AnimatorSystemBase::Attack(int32_t state, int32_t) {
  if (animatorLogic_) animatorLogic_->Attack(state);
}

void AnimatorSystemBase::State(int32_t state) {
  if (animatorLogic_) animatorLogic_->State(state);
}

void AnimatorSystemBase::Crouch(bool value) {
  if (animatorLogic_) animatorLogic_->Crouch(value);
}

void AnimatorSystemBase::Reload(bool value) {
  if (animatorLogic_) animatorLogic_->Reload(value);
}

// From AnimatorHandler come 0 at the start, 1 when the rise ends, 2 on the ground and -1 shortly
// after.
void AnimatorSystemBase::Jump(int32_t jumpState) {
  if (animatorLogic_) animatorLogic_->Jump(jumpState);
}

void AnimatorSystemBase::JumpDown(bool on) {
  if (animatorLogic_) animatorLogic_->JumpDown(on);
}

void AnimatorSystemBase::Hit() {
  if (animatorLogic_) animatorLogic_->Hit();
}

// No message leads to this method or to those below it that call the strategy; whoever holds the
// component calls them directly.
void AnimatorSystemBase::StunType(int32_t value) {
  if (animatorLogic_) animatorLogic_->StunType(value);
}

void AnimatorSystemBase::Ability(int32_t value) {
  if (animatorLogic_) animatorLogic_->Ability(value);
}

void AnimatorSystemBase::UseType(int32_t value) {
  if (animatorLogic_) animatorLogic_->UseType(value);
}

void AnimatorSystemBase::SetInjured(bool value) {
  if (animatorLogic_) animatorLogic_->Injured(value);
}

void AnimatorSystemBase::SetCough(bool value) {
  if (animatorLogic_) animatorLogic_->Cough(value);
}

void AnimatorSystemBase::SetInfection() {
  if (animatorLogic_) animatorLogic_->Infection();
}

void AnimatorSystemBase::SetSpeedMultiplier(float speed) {
  if (animatorLogic_) animatorLogic_->SpeedMultiplier(speed);
}

void AnimatorSystemBase::SetUseMultiplier(float speed) {
  if (animatorLogic_) animatorLogic_->UseMultiplier(speed);
}

// The names are plain strings and don't follow when a member is renamed. The value of logicType
// has to be in place before WhenCreated, where Init picks the strategy by it.
void AnimatorSystemBase::Describe(engine::Type& type) {
  type.Field("animator", &AnimatorSystemBase::animator_);
  type.Field("animation", &AnimatorSystemBase::animation);
  type.Field("root", &AnimatorSystemBase::root_);
  type.Field("aimingPoint", &AnimatorSystemBase::aimingPoint_);
  type.Field("angularSpd", &AnimatorSystemBase::angularSpd);
  type.Field("logicType", &AnimatorSystemBase::logicType_);
  type.Method("PlayFootStepAudio", &AnimatorSystemBase::PlayFootStepAudio);
}
ENGINE_TYPE(AnimatorSystemBase)

}  // namespace Morvik
