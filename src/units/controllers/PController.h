#pragma once

#include "units/controllers/ControlType.h"
#include "units/controllers/PhysicsControllerType.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/events/GameEventProcessor.h"

namespace engine {
class Body;
class CharacterController;
}  // namespace engine

namespace Morvik {

class IColliderInfo;
class INetPlayer;

// A unit that a player steers through the input service, or a brain by SetAxis. It reads the message with all
// axes. It doesn't move by itself: its subclasses call Move.
class PController : public UnitControllerBase {
 public:
  ControlType controlType = ControlType::Absolute;
  PhysicsControllerType physicsControllerType = PhysicsControllerType::Rigidbody;
  // Unless the one of its type is set, it doesn't take the input at its start.
  Ref<engine::Body> rigidbody;
  Ref<engine::CharacterController> controller;
  Ref<ISender> interactive;  // tells Use when somebody gets in or out
  bool findNear = false;     // tells Targetting [Transform] when another unit comes to be straight ahead
  bool canStop = true;       // without, it keeps its direction when the stick is let go

  virtual void Init();
  virtual void Init(bool /*tank*/) {}
  using UnitControllerBase::Init;
  void Reaction(Message message, const Params& parameters) override;
  // Its brain thinks in every fifth frame.
  void Upd(float deltaTime) override;

  // It takes the input and becomes the current unit; or lets go of the input.
  void SetControlled(bool value);
  // It and its weapons listen to this one.
  virtual void SetSender(ISender* source);
  void ResetSender();
  virtual void SetPlayer(INetPlayer*) {}
  using UnitControllerBase::SetPlayer;
  void AddSubscriberToWeapons(ISubscriber* subscriber) override;

  void SetAxis(float x, float z) override { axis = {x, 0, z}; }
  using UnitControllerBase::SetAxis;
  virtual void Move(float deltaTime);
  virtual void Rotate(float /*deltaTime*/) {}
  virtual void Gravity(float /*deltaTime*/) {}
  // Metres a second, as the last move wanted them.
  const engine::Vector3& Movement() const { return movement; }
  // Its stat, from its start on.
  float Speed() override;
  void SetSpeed(float value) override;
  Clamper* SpeedClamper() override { return speed; }
  // The factor of the day of speed while that event runs, else 1.
  virtual float K();
  PhysicsControllerType ControllerType() const { return physicsControllerType; }
  bool CanStop() const { return canStop; }

  // Those of its network player, where it has one.
  int32_t Team() override;
  void SetTeam(int32_t team) override;
  std::string Name() override;
  // The components beside it, or none.
  INetPlayer* NetPlayer();
  IColliderInfo* ColliderInfo();

  virtual engine::SceneObject* Model() { return object; }
  // These are made when they are first asked for and missing.
  engine::Body* Rigidbody();
  virtual engine::CharacterController* Controller();
  AnimatorSystemBase* AnimatorSystem() override;
  // An object of its own that carries the model, so that it can trail the unit.
  engine::Transform* Interpolator();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;
  // The player's own unit goes by the view of the camera.
  virtual void CalculateMovement();
  virtual void CalculateVelocity() { velocity = movement; }
  // Counts the frame, and lets the brain think if it is its turn.
  void Think();

  engine::Vector3 movement;
  engine::Vector3 velocity;
  engine::Vector3 position;  // in the last frame
  Ref<Clamper> speed;

 private:
  void OnAxis(const Params& parameters);
  void TurnToward(const engine::Vector3& point);
  void TrackTarget();

  int64_t frame_ = 0;
  Link<ISender> sender_;
  Link<IUnitController> target_;
  Link<engine::Transform> interpolator_;
  Link<AnimatorSystemBase> animatorSystem_;
  Link<INetPlayer> netPlayer_;
  Link<IColliderInfo> colliderInfo_;
  GameEventProcessor eventSpeedProcessor_{"events.dayOfSpeed"};
};

}  // namespace Morvik
