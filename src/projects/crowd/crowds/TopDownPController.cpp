/*
 * Turns a stick axis into the walk of one person, lets his model trail behind the true position,
 * and ends him when he dies. Each Upd lets him think, picks whose stick counts, builds a movement,
 * gives it to a character controller or a rigid body, and animates from the outcome. Init and Upd
 * both branch on physicsControllerType, so the type has to be settled before Init. A follower lost
 * in a dead zone can take his leader with him, once the crowd has no controllers left.
 */
#include "projects/crowd/crowds/TopDownPController.h"

#include <algorithm>
#include <cmath>

#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"
#include "media/sound/ISounds.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "units/animation/AnimatorSystemBase.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

using engine::Vector3;

namespace {

// The root is never taken, so limits compared with this are squares: 0.1 stands for a stick pushed
// to about 0.32.
float SquaredStick(const Vector3& axis) { return axis.x * axis.x + axis.z * axis.z; }

}  // namespace

engine::SceneObject* TopDownPController::Model() {
  auto* info = As<Morvik::ColliderInfo>(ColliderInfo());
  return info ? info->Model() : nullptr;
}

engine::CharacterController* TopDownPController::Controller() {
  if (controller) return controller;
  // Before there is a second capsule.
  if (auto* capsule = object->Get<engine::CapsuleCollider>()) capsule->SetEnabled(false);
  // The base call has to leave `controller` set, since the next lines use it unchecked. A centre
  // at 1.5 with a height of 3 puts the bottom of the capsule at the transform's own height.
  PController::Controller();
  controller->SetCenter({0, 1.5f, 0});
  controller->SetHeight(3);
  controller->SetRadius(1);
  // Kinematic, so that forces on the body don't compete with the moves of the character
  // controller.
  Rigidbody()->SetKinematic(true);
  return controller;
}

void TopDownPController::Init() {
  if (physicsControllerType != PhysicsControllerType::Rigidbody) {
    Controller()->SetEnabled(true);
  } else {
    // Cities are level. So nobody has to be held by the ground, which would cost most of the time for a
    // crowd.
    Rigidbody()->SetConstraints(engine::BodyConstraints::FreezeY | engine::BodyConstraints::FreezeRotation);
  }
  // The trailing starts where he stands. Otherwise the first updates would draw the model over
  // from wherever the field pointed.
  interpolatorPosition_ = transform->Position();
  Interpolator()->SetPosition(interpolatorPosition_);
  // The player's has a sphere around it. With a body that is nothing to the paths of bots, which would be
  // worked out anew wherever it goes.
  engine::SceneObject* carrier = Interpolator()->object;
  if (IsMine() && !carrier->Get<engine::Body>()) carrier->Add<engine::Body>()->SetKinematic(true);
  if (AnimatorSystemBase* animator = AnimatorSystem()) {
    animator->SetPController(this);
    animator->InitSimple(this);
  }
  PController::Init();
}

// Moves the trailing position too, or the model would glide across the whole gap in the next
// updates. LastPosition keeps the old place until Upd runs again.
void TopDownPController::PutAt(const Vector3& place) {
  transform->SetPosition(place);
  interpolatorPosition_ = place;
  Interpolator()->SetPosition(place);
}

void TopDownPController::WhenStarted() {
  PController::WhenStarted();
  speedAdditional_ = K();
  ISounds* sounds = OptionalServices::Sounds();
  // A container that is already set wins over the one of the sound service. It may also stay
  // empty, and Death then plays no sound.
  if (soundContainer || !sounds) return;
  if (engine::Transform* death = sounds->SceneObject()->transform->FindBelow("SoundSettingsDeath")) {
    soundContainer = death->object->Get<SoundEventsContainerMono>();
  }
}

void TopDownPController::WhenDestroyed() {
  PController::WhenDestroyed();
  ResetSender();
}

// Movement

// Only the members of the local player's crowd go by the stick of their leader, and only near their places.
TopDownPController* TopDownPController::Leader() {
  // His own axis decides first. With (1, 0, 1) the square is 2 and he may follow his leader; with
  // (2, 0, 0) it is 4 and he goes his own way. A leader whose stick is almost at rest isn't
  // followed either.
  if (SquaredStick(axis) >= 3 || Team() != 0) return nullptr;
  auto* brain = As<BOTS::AIBrask>(AI());
  TopDownPController* leader = brain ? brain->Owner() : nullptr;
  return leader && SquaredStick(leader->GetAxis()) > 0.1f ? leader : nullptr;
}

void TopDownPController::Upd(float deltaTime) {
  position = transform->Position();
  // Comes before any axis is read, so that a stick changed by thinking counts in this same update.
  Think();
  TopDownPController* leader = Leader();
  const Vector3 stick = leader ? leader->GetAxis() : axis;
  // Read before `movement` is overwritten. In the first update after a stop it is still true, so
  // the body gets one last velocity without a sideways part; otherwise it would keep the old one
  // and slide on.
  const bool wasMoving = movement.x != 0 || movement.z != 0;
  const bool isMoving = stick.x != 0 || stick.z != 0;
  movement = {0, -1, 0};
  if (isMoving) {
    // Normalising drops the strength of the push, which reaches only the animation. The camera
    // turns the direction for the local player and those who follow a leader; other bots steer in
    // world directions. Only its yaw is used, so that its tilt can't push the walk off the ground
    // plane.
    Vector3 direction = Vector3{stick.x, 0, stick.z}.Normalized();
    IMainCamera* camera = leader || IsMine() ? OptionalServices::MainCamera() : nullptr;
    if (camera) direction = engine::Quaternion::Euler(0, camera->Transform()->EulerAngles().y, 0) * direction;
    direction *= Speed() * speedAdditional_;
    movement = {direction.x, -1, direction.z};
  }
  if (physicsControllerType != PhysicsControllerType::Rigidbody) {
    Controller()->SimpleMove(movement, deltaTime);
  } else if (isMoving || wasMoving) {  // those who stand may sleep
    Rigidbody()->SetVelocity(movement);
  }

  // Closes a share of the gap in each update: at 0.02 s it is a fifth, so 1 m shrinks to 0.8 m.
  // Without the cap at 1, an update longer than 0.1 s would carry the model past him.
  interpolatorPosition_ += (transform->Position() - interpolatorPosition_) * std::min(deltaTime * 10, 1.0f);
  Interpolator()->SetPosition(interpolatorPosition_);
  // Has to precede Animate, which aims by it. Followers also read this field of their leader.
  velocity = movement;
  Gravity(deltaTime);
  started_ = started_ || isMoving;
  Animate(stick, leader);
}

void TopDownPController::Animate(const Vector3& stick, TopDownPController* leader) {
  AnimatorSystemBase* animator = AnimatorSystem();
  if (!animator) return;
  float pace = SquaredStick(stick);
  // Someone slowed below his minimum speed shows a pace of at most 0.4, however far the stick is
  // pushed.
  if (speed && speed->current < speed->min) pace = std::min(pace, 0.4f);
  animator->Move(movement, pace);
  if (velocity.x == 0 && velocity.z == 0) return;
  aim_ = transform->Position() + Vector3{velocity.x, 0, velocity.z};
  // A follower looks along his leader's course from his own place, so the crowd faces one way. If
  // the leader moves at 4 along x, the point lies 20 along x from the follower. Whoever stands has
  // returned above and keeps his last aim.
  animator->Aim(leader ? transform->Position() + leader->velocity * 5 : aim_);
}

// Death

void TopDownPController::OnDeadZoneEnter(engine::Collider* collider) {
  auto* brain = As<BOTS::AIBrask>(AI());
  // Only followers get past this: people without such a brain and main ones ignore the zone, and a
  // shield spares the whole crowd. Leader and crowd are looked up before the base handles the
  // zone, as that may end this person.
  if (!brain || brain->Main()) return;
  TopDownPController* leader = brain->Owner();
  PlayerCrowd* crowd = leader ? leader->object->Get<PlayerCrowd>() : nullptr;
  if (crowd && crowd->Shield()) return;
  PController::OnDeadZoneEnter(collider);
  // A crowd is found only through a leader, so `leader` needs no check here.
  if (crowd && crowd->Controllers().empty()) leader->Death(collider->object->Get<IPerformer>());
}

void TopDownPController::Death(IPerformer* performer) {
  if (Dead) return;
  // Team and cause are taken before the base's Death, so that nothing it changes can alter the
  // sound or the effect.
  const bool isOurs = Team() == 0;
  const std::string cause = performer ? performer->PerformerType() : "water";
  PController::Death(performer);
  engine::Scenes::Destroy(Interpolator()->object);
  engine::Scenes::Destroy(object);
  if (isOurs && soundContainer) soundContainer->Play(cause);
  // Without a performer the cause is "water" for the sound, yet no effect is shown. A negative
  // number means none, so -1 in either effect field switches that effect off.
  const int32_t effect = !performer             ? -1
                         : cause == "water"     ? effectWater
                         : cause == "explosion" ? effectBurning
                                                : -1;
  IEffects* effects = effect >= 0 ? OptionalServices::Effects() : nullptr;
  if (effects) effects->Play(effect, transform->Position(), transform->Rotation());
}

void TopDownPController::Describe(engine::Type& type) {
  type.Field("effectBurning", &TopDownPController::effectBurning);
  type.Field("effectWater", &TopDownPController::effectWater);
  type.Field("soundContainer", &TopDownPController::soundContainer);
}
ENGINE_TYPE(TopDownPController)

}  // namespace Morvik
