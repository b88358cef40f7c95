#pragma once

#include "engine/scene/Component.h"

namespace engine {

// The ears of the player: sounds in the world are heard from its place. The one that was switched on last
// counts.
class SoundListener : public Component {
 public:
  // None when no listener is on.
  static SoundListener* Current();

  static void Describe(engine::Type&) {}

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace engine
