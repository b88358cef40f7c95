#pragma once

#include "units/controllers/PController.h"

namespace Morvik {

class SoundEventsContainerMono;

// Moves a person of a match. His model trails him smoothly. The members of the local player's crowd also
// follow the stick of their leader.
class TopDownPController : public PController {
 public:
  int32_t effectBurning = 65;
  int32_t effectWater = 66;
  Ref<SoundEventsContainerMono> soundContainer;  // by the kind of death; left out, that of the sound service

  // With his model, which otherwise trails behind.
  void PutAt(const engine::Vector3& place);
  void Init() override;
  using PController::Init;
  void Upd(float deltaTime) override;
  void Death(IPerformer* performer) override;
  engine::SceneObject* Model() override;
  engine::CharacterController* Controller() override;
  void SetControllerType(PhysicsControllerType type) { physicsControllerType = type; }
  void SetCanStop(bool value) { canStop = value; }
  // Where he was in the last update, and where his model is now.
  const engine::Vector3& LastPosition() const { return position; }
  const engine::Vector3& InterpolatorPosition() const { return interpolatorPosition_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void OnDeadZoneEnter(engine::Collider* collider) override;

 private:
  TopDownPController* Leader();
  void Animate(const engine::Vector3& stick, TopDownPController* leader);

  float speedAdditional_ = 1;
  engine::Vector3 interpolatorPosition_;
  engine::Vector3 aim_;
  bool started_ = false;
};

}  // namespace Morvik
