#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Magazine and reserve, "30/90", as the weapons of the chosen PController report them.
class Ammunition : public engine::Component, public Subscriber {
 public:
  Ref<engine::TextGraphic> shells;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
