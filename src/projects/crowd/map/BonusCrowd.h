#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "projects/crowd/map/IBonus.h"
#include "projects/crowd/match/BehaviourBrask.h"
#include "world/events/GameEventProcessor.h"

namespace engine {
class Sprite;
}

namespace Morvik {

class ColliderInfo;

// Lies on the map until the leader of a crowd touches it. Each subclass does one thing for the crowd.
class BonusCrowd : public BehaviourBrask, public virtual IBonus {
 public:
  float duration = 10;  // seconds of what it starts
  std::string type = "x2";
  Ref<engine::Sprite> sprite;
  Ref<engine::Transform> root;        // to which the HUD points
  int32_t getSound = -1;              // for the local player; -1: none
  int32_t getEffect = -1;             // where it lay
  int32_t permanentEffect = -1;       // at the crowd, as long as it lasts
  GameEventProcessor eventProcessor;  // its setting Count scales the bonus
  std::string descriptionKey;
  engine::Color color{1, 1, 1, 1};

  std::string Type() override { return type; }
  void SetType(const std::string&) override {}
  engine::Sprite* Sprite() const { return sprite; }
  engine::Transform* Root() const { return root; }
  const engine::Color& Color() const { return color; }

  // The factor of the running event, else 1.
  virtual float K();
  // The crowd of this leader takes it.
  virtual void Get(ColliderInfo* leader);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
