#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace engine {
class Image;
}

namespace Morvik {

// Fades an image in and out, each time with another picture; all are shown before one comes again. It runs
// from its start until its object is first switched off.
class ImageRandomSetter : public BehaviourBase {
 public:
  Ref<engine::Image> image;          // none: the one on its object
  std::vector<std::string> sprites;  // resource paths
  engine::Color color = engine::Color::White();
  // In seconds: a fade; the range of the pauses between fades; and that of the wait before the first.
  Ref<Clamper> timer = New<Clamper>(0.0f, 5.0f, 5.0f);
  Ref<Clamper> delay = New<Clamper>(0.3f, 1.0f, 2.0f);
  Ref<Clamper> startDelay = New<Clamper>(0.0f, 0.0f, 1.0f);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Cycle();
  void PickPicture();
  void Paint();

  std::vector<std::string> currentSprites_;  // not yet shown in this round
};

}  // namespace Morvik
