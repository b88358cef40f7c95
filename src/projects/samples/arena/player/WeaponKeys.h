#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik {
enum class ButtonKey : int32_t;
}

namespace Morvik::Samples {

// Draws the weapon whose key the player beside it presses.
class WeaponKeys : public engine::Component, public Subscriber {
 public:
  std::vector<ButtonKey> keys;  // of the first weapon, the second and so on

  // 1 for the first weapon, and 0 for one that has no key.
  size_t NumberOf(engine::SceneObject* weapon) const;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::Samples
