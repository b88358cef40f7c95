#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/content/Asset.h"

namespace engine {

class Texture;

// A picture that is written as text. Where it says var(--NAME) or var(--NAME, #fallback), a colour of the
// palette is put in.
class Svg : public Asset {
 public:
  // Raises an exception for one that is broken or too large, or uses what can't be drawn.
  static Svg* Read(const std::string& file);

  // A texture of the size that the text names, which stays sharp at other sizes. With the paint "green",
  // var(--top) is the colour "green-top". Raises an exception when a colour is missing.
  Texture* Picture(std::string_view paint = {}) const;

 private:
  std::string Painted(std::string_view paint) const;

  std::string text_;
  float width_ = 0;
  float height_ = 0;
};

}  // namespace engine
