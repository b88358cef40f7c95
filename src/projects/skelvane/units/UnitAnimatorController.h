#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/maths/Quaternion.h"
#include "units/controllers/IPlayerContext.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/maps/IMapObject.h"

namespace engine {
class Body;
enum class PushMode : int32_t;
}  // namespace engine

namespace Morvik {

class InteractiveActor;
class ISyncLogic;
class SimpleDamage;
class SimpleHPSystem;
class UnitModelLoader;

// A unit with an animated model that is pushed along as a body. It loads the model and wires its parts, turns
// the joystick or a bot's wishes into movement, and walks up to an object before it uses it. Only the client
// that hosts the unit moves it; elsewhere its body is kinematic and follows the network.
class UnitAnimatorController : public UnitControllerBase,
                               public virtual IPlayerContext,
                               public virtual IMapObject {
 public:
  Ref<UnitModelLoader> loader;
  Ref<engine::Body> rigidbody;
  Ref<SimpleDamage> damageSystem;
  Ref<engine::Transform> uiPoint;  // where its label and its marker stand
  bool showOnMap = true;           // kept for content; ShowOnMap does not read it
  bool useRootMotion = false;      // the clips bend its direction
  bool debugAxis = false;          // logs every change of the controls
  float moveForce = 0.4f;          // the share of the wanted velocity that each step adds
  float gravityCast = 1.1f;        // length of the ground probe, which starts 1 m above its feet
  float gravityForce = 100;        // extra downward acceleration while it is in the air
  engine::PushMode moveMode;
  engine::PushMode gravityMode;

  UnitAnimatorController();

  // Set-up. The model is loaded and wired when Init returns.
  void Init(bool isMine, int32_t team, DataSelectableObject* dataUnit) override;
  // A bot that this client has begun to host gets a brain and a dynamic body.
  void UpdateNet() override;
  // The local player's unit hears the joystick and the use button.
  void Reaction(Message message, const Params& parameters) override;

  void SetState(PlayerState state) override;
  // A unit that is switched off has escaped.
  void SetActive(bool active) override;

  // Movement. The map of axes is ignored while input is not allowed; the two numbers never are.
  void SetAxis(float x, float z) override;
  void SetAxis(const engine::Map<int32_t, float>& axes) override;
  bool AllowInput() const { return allowInput_; }
  void SetAllowInput(bool allow) { allowInput_ = allow; }
  // Without it the unit neither thinks nor steers.
  bool AllowUpdate() const { return allowUpdate_; }
  void SetAllowUpdate(bool allow) { allowUpdate_ = allow; }
  // Where it runs under the condition Autopilot; zero means straight ahead.
  void SetAutoTarget(const engine::Vector3& position) { autoMovePosition_ = position; }
  void UseRootMotion(bool on);
  // The live stat Speed, in metres a second.
  Clamper* SpeedClamper() override;
  // Sets it to a share of its range, which may be above 1.
  void SetSpeedClamperByPercent(float percent);
  float AnimationSpeed() override;
  engine::Body* Rigidbody() const;
  // Whether the last physics step found ground below it.
  bool Grounded() const { return grounded_; }

  // Walks up to the object and turns to it, then uses it. The second parameter has no effect.
  bool StartUse(IInteractive* interactive, float k) override;
  // It is on that walk.
  bool InInteractionProcess() override { return startUseCoroutine_.IsRunning(); }

  // Animation.
  AnimatorSystemBase* AnimatorSystem() override;
  void AnimationTypeNet(int32_t type) override;
  void SetCough(bool on);

  // As its label sees it.
  std::string Name() override { return UnitControllerBase::Name(); }
  void SetName(const std::string& name) override { UnitControllerBase::SetName(name); }
  bool IsMine() override { return isMine; }
  engine::Transform* Transform() override { return transform; }
  ISettingsContainer* SettingsContainer() override { return UnitControllerBase::SettingsContainer(); }
  engine::Transform* UIPoint() override;
  engine::Event<PlayerState>& OnUpdateState() override { return onUpdateState_; }
  engine::Event<int32_t>& OnValueChange() override { return onValueChange_; }
  // Raised when it is switched off, and when it is destroyed.
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

  // As a marker on the map, where only the local player's unit shows.
  int32_t Team() override { return UnitControllerBase::Team(); }
  int32_t MapLevel() override { return mapLevel_; }
  void SetMapLevel(int32_t level) { mapLevel_ = level; }
  bool IsMyPoint() override { return isMine; }
  bool ShowOnMap() override { return isMine; }
  bool IsMapStatic() override { return isMapStatic_; }
  std::string Text() override { return Name(); }
  std::string MapIcon() override;
  engine::Transform* WorldPoint() override { return transform; }
  engine::Transform* MapPoint() override { return UIPoint(); }
  float Angle() override;

  static void Describe(engine::Type& type);

 protected:
  // Subclasses call these first in their own versions.
  void WhenStarted() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;
  void EachFrame() override;
  virtual void OnModelLoaded();
  virtual void OnTriggerExitReceive(engine::Collider*) {}
  virtual void OnAbilityStart(std::string, ReferenceAbility*) {}
  virtual void OnStartUse(IInteractive* interactive);
  virtual void OnStopUse();
  // The controls ask it to move.
  virtual void OnMove();

  // Whether something keeps the unit from moving by its own will. That ends a walk to an object too.
  virtual bool IsMovementBlocked() { return false; }
  // Allows input unless the unit is blocked; a blocked one stops.
  void UpdateMoveState();

  Link<AnimatorSystemBase> animatorSystem;
  Link<SimpleHPSystem> hpSystem;
  Link<InteractiveActor> interactiveActor;
  Link<ISyncLogic> sync;
  PlayerState currentState = PlayerState::Normal;

 private:
  void EachStep() final;
  void ReturnToGround();
  bool IsHostedHere();
  void WireActor();
  void OnJoystick(const engine::Map<int32_t, float>& axes);
  void ResumeUse();
  engine::Vector3 WantedDirection();
  void Animate();
  void OnRootMotionMove(engine::Vector3 distance, engine::Quaternion turn);
  Routine StartUseCoroutine(Link<IInteractive> interactive);
  bool CanStillUse(IInteractive* interactive);
  bool IsInReach(IInteractive* interactive) const;
  engine::Vector3 Measure(IInteractive* interactive);
  Clamper* MultiplierFor(IInteractive* interactive);
  void EndWalk();
  int32_t UseTypeFor(IInteractive* interactive);

  bool allowInput_ = true;
  bool allowUpdate_ = true;
  bool grounded_ = false;
  bool isMapStatic_ = false;
  int32_t mapLevel_ = 0;
  int32_t gravityMask_ = 0;
  int32_t solids_ = 0;  // the layers on which a unit can stand
  std::optional<engine::Vector3> lastGround_;
  Ref<Clamper> speedClamper_;
  engine::Vector3 autoMovePosition_;
  engine::Vector3 resultDirection_;  // the velocity that it wants in this frame
  engine::Vector3 rootVelocity_;
  engine::Map<int32_t, float> worldAxes_;  // the joystick, turned into the world

  // The walk to an object.
  Routine startUseCoroutine_;
  float distance_ = 10;
  float angle_ = 180;  // degrees between its forward axis and the object

  Link<IInteractive> interruptedUse_;  // that a step has ended
  float resumableUntil_ = 0;           // 0 once it has stood still

  engine::Event<PlayerState> onUpdateState_;
  engine::Event<int32_t> onValueChange_;
  engine::Event<> onDestroyObject_;
};

}  // namespace Morvik
