/*
 * Steers a unit from the input service or a brain and moves it through a physics body or a
 * character controller. Messages arrive in Reaction, which stores the stick in axis, turns the
 * unit, or takes and releases the input. A brain is woken, started, updated and ended by hand from
 * the unit's own life cycle. Movement is worked out afresh from axis, camera and the speed stat
 * whenever Move is called, so nothing moves until a subclass calls it. Components and the network
 * player are looked up on first use and then kept.
 */
#include "units/controllers/PController.h"

#include "combat/weapons/IWeaponBehaviour.h"
#include "core/debug/ColoredDebug.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/content/Layers.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/SphereCollider.h"
#include "online/sync/INetPlayer.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/bots/AI.h"
#include "units/controllers/IColliderInfo.h"
#include "world/cameras/IMainCamera.h"
#include "world/events/ReferenceGameEvent.h"
#include "world/flow/IGameManager.h"
#include "world/input/AxisValues.h"
#include "world/input/IInput.h"

namespace Morvik {

void PController::WhenCreated() {
  if (interactive) interactive->AddSubscriber(this);
  if (AI()) AI()->Awake();
}

void PController::WhenStarted() {
  UnitControllerBase::WhenStarted();
  Init();
}

// The speed stat is fetched first because the brain receives it in the last line, and Speed()
// gives 0 without it. The brain is started even where the missing body below ends the method.
void PController::Init() {
  if (ISettingsContainer* stats = SettingsContainer()) speed = stats->GetSetting(SettingName::Speed);
  if (AI()) AI()->Start();
  // Reads the fields themselves: Rigidbody() and Controller() would add the missing component, and
  // the test could not fail.
  if (physicsControllerType == PhysicsControllerType::Rigidbody ? !rigidbody : !controller) return;
  if (IsMine()) SetControlled(true);
  if (auto* brain = As<Morvik::AI>(AI())) brain->SetSpeed(speed);
}

void PController::WhenDestroyed() {
  UnitControllerBase::WhenDestroyed();
  // The brain must hear of the end before SetAI drops it.
  if (AI()) AI()->OnDestroy();
  SetAI(nullptr);
  // The carrier is an object without a parent, so it would outlive the unit if it were not
  // destroyed here.
  if (interpolator_) engine::Scenes::Destroy(interpolator_->object);
}

// Frames

void PController::Upd(float) {
  position = transform->Position();
  Think();
  if (findNear) TrackTarget();
}

void PController::Think() {
  // The count advances only while there is a brain: its first Update comes in the fifth such
  // frame, the next in the tenth.
  if (AI() && ++frame_ % 5 == 0) AI()->Update();
}

void PController::TrackTarget() {
  IGameManager* game = OptionalServices::GameManager();
  if (!game) return;
  // As links, so that a destroyed target differs from none.
  const Link<IUnitController> ahead = game->GetAngleTech(this);
  if (ahead == target_) return;
  target_ = ahead;
  // Losing a target is told as well, with a null Transform. As long as the same unit stays ahead,
  // nothing is sent.
  Event(Message::Targetting, {ahead ? ahead->Transform() : nullptr});
}

// Control

void PController::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Axis:
      return OnAxis(parameters);
    case Message::Aiming:
      TurnToward(parameters.Get<engine::Vector3>());
      return Event(message, parameters);
    case Message::Use:
      // A message that carries a PController takes the input, one without it lets go.
      return SetControlled(parameters.Get<PController>() != nullptr);
    case Message::Destroy:
      return SetControlled(false);
    // Destroy takes the input from whichever unit gets it, but only the player's own unit takes it
    // back here.
    case Message::Respawn:
      if (IsMine()) SetControlled(true);
      return;
    default:
      return;
  }
}

void PController::OnAxis(const Params& parameters) {
  const AxisValues* axes = parameters.Get<AxisValues>();
  if (!axes) return;
  const engine::Vector3 stick = {axes->Of(Axis::Horizontal), 0, axes->Of(Axis::Vertical)};
  if (canStop || stick != engine::Vector3::Zero()) axis = stick;
}

void PController::TurnToward(const engine::Vector3& point) {
  // The height is dropped so that the unit stays upright. A point straight above or below leaves
  // no direction to look in, and the rotation is kept.
  const engine::Vector3 direction = (point - transform->Position()).Scaled({1, 0, 1});
  if (direction == engine::Vector3::Zero()) return;
  // A share of the angle that remains, not a fixed step: a frame of 0.02 s turns it by a tenth, so
  // the turn slows as it nears the point.
  const float share = engine::Client::Current().clock.Delta() * 5;
  transform->SetRotation(
      engine::Maths::Slerp(transform->Rotation(), engine::Quaternion::LookRotation(direction), share));
}

// Letting go doesn't tell the game manager, so the unit stays the current one until another is
// set.
void PController::SetControlled(bool value) {
  if (!value) return ResetSender();
  SetSender(OptionalServices::ByKey(StaticType::Input));
  if (IGameManager* game = OptionalServices::GameManager()) game->SetCurrent(this);
}

// A null source is logged and leaves the earlier sender in place. Only weapons that are below the
// object at this moment are subscribed, to the source and to the UI.
void PController::SetSender(ISender* source) {
  if (!source) return engine::Log::Error(object->name + " sender is null!", this);
  sender_ = source;
  source->AddSubscriber(this);
  for (IWeaponBehaviour* weapon : object->GetAllBelow<IWeaponBehaviour>(true)) {
    source->AddSubscriber(weapon);
    ExtensionsBase::AddSubscriber(StaticType::UI, weapon);
  }
  ColoredDebug::Log("[" + object->name + "] set sender: " + source->Description(), this,
                    {"yellow", "orange"});
}

void PController::ResetSender() {
  // Returns before the axis is cleared, so a direction that a brain gave by SetAxis survives when
  // there was no sender.
  if (!sender_) return;
  // No more stick messages will come from this sender; the last direction would otherwise go on
  // driving the unit.
  axis = {};
  sender_->RemoveSubscriber(this);
  for (IWeaponBehaviour* weapon : object->GetAllBelow<IWeaponBehaviour>()) {
    sender_->RemoveSubscriber(weapon);
    ExtensionsBase::RemoveSubscriber(StaticType::UI, weapon);
  }
  sender_ = nullptr;
}

void PController::AddSubscriberToWeapons(ISubscriber* subscriber) {
  for (IWeaponBehaviour* weapon : object->GetAllBelow<IWeaponBehaviour>())
    weapon->AddSubscriberToWeapon(subscriber);
}

// Movement

void PController::CalculateMovement() {
  engine::Vector3 direction = axis;
  if (IsMine()) {
    // Normalized, so that a diagonal is no faster: (1, 0, 1) becomes about (0.71, 0, 0.71). Other
    // units use axis as it is, as a direction in the world.
    direction = axis.Normalized();
    if (auto* camera = OptionalServices::MainCamera()) {
      // Only the camera's heading counts; with its pitch, looking down would shorten the steps
      // along the ground.
      direction = engine::Quaternion::Euler(0, camera->Transform()->EulerAngles().y, 0) * direction;
    }
  }
  movement = direction.Scaled({1, 0, 1}) * Speed();
}

void PController::Move(float deltaTime) {
  CalculateMovement();
  if (physicsControllerType == PhysicsControllerType::CharacterController) {
    // The controller takes a distance: 5 metres a second over 0.02 s are 0.1 metres. The body
    // below takes a change of velocity instead.
    Controller()->Move(movement * deltaTime);
  } else {
    Rigidbody()->Push(movement * deltaTime, engine::PushMode::VelocityChange);
  }
  CalculateVelocity();
}

float PController::Speed() { return speed ? speed->current : 0; }

// Without effect until Init has found the stat.
void PController::SetSpeed(float value) {
  if (speed) speed->current = value;
}

float PController::K() {
  return eventSpeedProcessor_.Check()
             ? eventSpeedProcessor_.Reference()->settings->Get(SettingName::Count)->current
             : 1;
}

// Its parts

INetPlayer* PController::NetPlayer() {
  if (!netPlayer_) netPlayer_ = object->Get<INetPlayer>();
  return netPlayer_;
}

IColliderInfo* PController::ColliderInfo() {
  if (!colliderInfo_) colliderInfo_ = object->Get<IColliderInfo>();
  return colliderInfo_;
}

// The call to NetPlayer() fills netPlayer_, which is why the field can be read directly after it,
// here and in the two methods below.
int32_t PController::Team() { return NetPlayer() ? netPlayer_->TeamID() : UnitControllerBase::Team(); }

void PController::SetTeam(int32_t team) {
  UnitControllerBase::SetTeam(team);
  if (NetPlayer()) netPlayer_->SetTeamID(team);
}

std::string PController::Name() { return NetPlayer() ? netPlayer_->NickName() : object->name; }

engine::Body* PController::Rigidbody() {
  if (!rigidbody) rigidbody = ExtensionMethods::GetOrAdd<engine::Body>(object);
  return rigidbody;
}

engine::CharacterController* PController::Controller() {
  if (!controller) controller = ExtensionMethods::GetOrAdd<engine::CharacterController>(object);
  return controller;
}

// Gives null until there is a model, and tries again at the next call. The animator system is told
// of its unit once, when it is first found or made.
AnimatorSystemBase* PController::AnimatorSystem() {
  if (animatorSystem_ || !Model()) return animatorSystem_;
  animatorSystem_ = ExtensionMethods::GetOrAdd<AnimatorSystemBase>(Model());
  animatorSystem_->SetPController(this);
  return animatorSystem_;
}

engine::Transform* PController::Interpolator() {
  if (interpolator_) return interpolator_;
  engine::SceneObject* carrier = engine::SceneObject::Create("interpolator");
  interpolator_ = carrier->transform;
  // The carrier must stand at the unit's place before the model is hung on it with a local
  // position of zero, or the model would jump to the carrier's starting place.
  interpolator_->SetPosition(transform->Position());
  if (engine::SceneObject* model = Model()) {
    model->transform->SetParent(interpolator_);
    model->transform->SetLocalPosition({});
  }
  if (IsMine()) {
    // Find gives a negative number for an unknown layer; the carrier then keeps the layer it was
    // made with.
    if (const int32_t layer = engine::Layers::Find("PlayerObstacle"); layer >= 0) carrier->SetLayer(layer);
    carrier->Add<engine::SphereCollider>()->SetRadius(3.5f);
  }
  return interpolator_;
}

void PController::Describe(engine::Type& type) {
  type.Field("controlType", &PController::controlType);
  type.Field("physicsControllerType", &PController::physicsControllerType);
  type.Field("rigidbody", &PController::rigidbody);
  type.Field("controller", &PController::controller);
  type.Field("interactive", &PController::interactive);
  type.Field("findNear", &PController::findNear);
  type.Field("canStop", &PController::canStop);
}
ENGINE_TYPE(PController)

}  // namespace Morvik
