#pragma once

#include <cstdint>
#include <string>

#include "core/debug/IScreenshotMaker.h"
#include "core/services/StaticBehaviour.h"
#include "engine/device/Key.h"

namespace Morvik {

// Saves a picture of the screen in the folder Screenshots of the data folder, in release builds too.
class ScreenshotMaker : public StaticBehaviour, public virtual IScreenshotMaker {
 public:
  engine::Key keyCode = engine::Key::F3;
  int32_t touchesCount = 5;  // in its place on a phone: exactly so many fingers
  std::string path;          // the folder of the last screenshot

  Morvik::StaticType StaticType() override { return StaticType::ScreenshotMaker; }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  bool IsAskedFor() const;
  void Take();
};

}  // namespace Morvik
