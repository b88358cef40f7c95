#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "engine/scene/Component.h"

namespace Morvik::Samples {

// Tells all places for hideouts below it Spawn, once, when they have started.
class HideoutsSignal : public engine::Component, public Sender {
 public:
  std::string Description() override;
  void SetDescription(const std::string& description) override;

 protected:
  void WhenStarted() override;

 private:
  Routine SendNextFrame();
};

}  // namespace Morvik::Samples
