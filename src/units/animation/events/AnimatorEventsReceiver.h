#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Event.h"
#include "engine/scene/Component.h"

namespace Morvik {

class IUnitController;

// Tells a unit when the states of its model begin and end: their key, such as "attack", and their type.
class AnimatorEventsReceiver : public engine::Component {
 public:
  Link<IUnitController> unit;
  engine::Event<const std::string&, int32_t> OnAnimationStart, OnAnimationEnd;

  // Adds one to the unit's object.
  static AnimatorEventsReceiver* Init(IUnitController* unit);

  void StartAnimation(const std::string& key, int32_t type) { OnAnimationStart(key, type); }
  void StopAnimation(const std::string& key, int32_t type) { OnAnimationEnd(key, type); }
  void StopJump() { StopAnimation("jump", -1); }
};

}  // namespace Morvik
