#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"
#include "engine/objects/Event.h"
#include "units/animation/AnimatorLogicType.h"

namespace engine {
class Animator;
class ClipPlayer;
}  // namespace engine

namespace Morvik {

class IAnimatorHandler;
class IAnimatorLogic;
class IUnitController;

// The animation of a unit's model. It hands calls and messages on to the strategy that knows the model's set
// of animations; without one they do nothing.
class AnimatorSystemBase : public BehaviourBase, public Subscriber {
 public:
  // Gets how far the clip would have carried and turned the model in this frame.
  using MoveAction = engine::Event<engine::Vector3, engine::Quaternion>;

  Ref<engine::ClipPlayer> animation;  // of a model that plays clips by name
  float angularSpd = 2;               // the turning rate

  AnimatorLogicType LogicType() const { return logicType_; }
  // With None the strategy stays as it is.
  void SetLogicType(AnimatorLogicType logicType);
  // Unless authored, the first one here or below.
  engine::Animator* Animator();
  // What turns when it aims: its own transform unless set.
  engine::Transform* Root();
  void SetRoot(engine::Transform* root) { root_ = root; }
  engine::Transform* AimingPoint();
  // The unit whose model this is.
  IUnitController* PController() const;
  void SetPController(IUnitController* controller);
  // At which it has aimed last.
  const engine::Vector3& Point() const { return point_; }
  // In place of the one before. Without any, root motion is dropped.
  void SetMoveAction(MoveAction action);

  // Makes the strategy.
  void Init();
  // Hands the strategy the animator, the root and all else. If the owner hasn't, the start does.
  virtual void InitLogic();
  virtual void InitSimple(IUnitController* pController);

  // See IAnimatorLogic.
  virtual void Move(const engine::Vector3& direction, float speed);
  virtual void Aim(const engine::Vector3& point);
  void Respawn();
  void Death(bool onBack);
  void Dyspnea(bool on);
  void SetWeapon(int32_t weapon);
  void Climb(bool enable, float direction);
  void Grenade(int32_t state);
  void Attack(int32_t state, int32_t cooldown);
  void State(int32_t state);
  void Crouch(bool value);
  void Reload(bool value);
  void Jump(int32_t jumpState);
  void JumpDown(bool on);
  void Hit();
  void StunType(int32_t value);
  void Ability(int32_t value);
  void UseType(int32_t value);
  void SetInjured(bool value);
  void SetCough(bool value);
  void SetInfection();
  void SetSpeedMultiplier(float speed);
  void SetUseMultiplier(float speed);
  // So that clips may call it on a model that makes no steps.
  void PlayFootStepAudio() {}

  std::string Description() override { return "[AnimatorSystemBase] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override { Init(); }
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void OnAnimationRequest(const Params& parameters);
  void OnAnimatorMove(engine::Vector3 distance, engine::Quaternion turn) { onMoveAction_(distance, turn); }

  Ref<engine::Animator> animator_;
  Ref<engine::Transform> root_;
  Ref<engine::Transform> aimingPoint_;
  AnimatorLogicType logicType_ = AnimatorLogicType::RifleAnimsetPro;
  Link<IAnimatorHandler> animatorHandler_;
  Ref<IAnimatorLogic> animatorLogic_;
  bool isLogicInited_ = false;
  engine::Vector3 point_;
  MoveAction onMoveAction_;
  Link<IUnitController> pController_;
};

}  // namespace Morvik
