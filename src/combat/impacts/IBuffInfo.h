#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

// A buff or a debuff of the player's unit, as the battle page shows it.
class IBuffInfo : public virtual engine::Interface {
 public:
  // A text key; and the paths of its picture and of the border round that.
  virtual std::string Caption() = 0;
  virtual std::string Icon() = 0;
  virtual std::string IconBG() = 0;
  // With whether it is active now, and whether it harms.
  virtual engine::Event<bool, bool>& OnActivate() = 0;
  virtual bool Active() = 0;
  // Tells only of a change.
  virtual void Activate(bool activate, bool negative) = 0;
};

}  // namespace Morvik
