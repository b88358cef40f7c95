#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/widgets/Control.h"

namespace Morvik {

// A button that tells when it is pressed and when it is let go.
class HoldButton : public engine::Control,
                   public engine::HandlesPointerDown,
                   public engine::HandlesPointerUp {
 public:
  engine::Event<bool> changed;
  std::string key;  // the name of an input button that works it too, while it is there

  void WhenPressed(const engine::Pointer& pointer) override;
  void WhenReleased(const engine::Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  // What is hidden isn't held any more.
  void WhenDisabled() override { Set(false); }

 private:
  void Set(bool isDown);

  bool isDown_ = false;
  int32_t finger_ = 0;
};

}  // namespace Morvik
