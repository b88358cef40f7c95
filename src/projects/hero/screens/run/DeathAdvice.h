#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"
#include "projects/hero/player/DeathType.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class IPlayerHero;

// Tells the player how to escape next time what has just killed his hero.
class DeathAdvice : public BehaviourBase {
 public:
  Ref<engine::TextGraphic> label;
  engine::Map<DeathType, std::string> advice;  // text keys
  std::string adviceToLand;                    // for a fall after too many dashes
  std::string adviceBricks;                    // for a fall with bricks on which he had stayed
  std::string adviceBump;                      // for a fall after an enemy had stopped him
  std::string adviceMillBelow;                 // for a mill that stands in a gap
  std::string adviceShield;                    // for a blow that the shield would have taken
  std::string shieldId;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  const std::string* ChooseText(IPlayerHero* player);

  bool toldOfShield_ = false;  // last time; then the other advice has its turn
};

}  // namespace Morvik
