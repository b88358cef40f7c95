#pragma once

#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Event.h"

namespace engine {

// The surface on which a client is seen, whether or not anybody looks at it: Client::Current().Of<Screen>().
// Tests and the window set its size; everything else reads it.
class Screen {
 public:
  int32_t width = 1080;  // in pixels
  int32_t height = 1920;
  bool fullScreen = false;
  // What no notch or bar covers, in pixels from the lower left corner; none: all.
  std::optional<Rect> safeArea;

  struct Resolution {
    int32_t width, height;
    int32_t refreshRate;  // pictures a second
    friend bool operator==(const Resolution&, const Resolution&) = default;
  };
  // Sizes that it can take, first the one with which it began. Empty without a window.
  std::vector<Resolution> resolutions;

  Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
  Rect SafeArea() const { return safeArea.value_or(Rect{0, 0, Size().x, Size().y}); }
  // Width for a height of 1.
  float Aspect() const { return static_cast<float>(width) / static_cast<float>(height); }
  // Whether it is wider than high.
  bool IsLying() const { return width > height; }
  const char* Orientation() const { return IsLying() ? "Landscape" : "Portrait"; }

  Event<> turned;  // from upright to lying or back; told at the beginning of the next frame
  void Update() {
    if (std::exchange(wasLying_, IsLying()) != IsLying()) turned.CallGuarded();
  }

 private:
  bool wasLying_ = false;
};

}  // namespace engine
