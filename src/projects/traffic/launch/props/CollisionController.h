#pragma once

#include "projects/traffic/BonusType.h"
#include "projects/traffic/CamState.h"
#include "projects/traffic/launch/props/BehaviourRestorable.h"

namespace Morvik {

class GameControllerVelkarro;

// A thing of a stage that changes the score when it is hit.
class CollisionController : public BehaviourRestorable {
 public:
  BonusType type = BonusType::AddPoints;
  float bonus = 1;
  bool win = false;      // the hit may complete the challenge
  int32_t mask = 0;      // the layers of what hits it
  float timeOffset = 0;  // seconds from the hit to its other material
  bool changeCamState = false;
  CamState state = CamState::None;  // then

  BonusType Type() const { return type; }
  void Reaction(Message message, const Params& parameters) override;
  void Revive() override;

  static void Describe(engine::Type& type);

 protected:
  void AfterStart() override;
  void WhenCollisionBegan(const engine::Collision& collision) override;
  void WhenTriggerEntered(engine::Collider* other) override;

  void SwitchCamera() const;
  // False when it has given its bonus before.
  bool GetBonus(const engine::Vector3& position);

  Ref<GameControllerVelkarro> gameManager_;

 private:
  Routine ChangeMaterial();

  Routine change_;
};

}  // namespace Morvik
