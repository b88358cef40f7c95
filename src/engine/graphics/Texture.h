#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector4.h"
#include "engine/objects/Ref.h"

namespace engine {

namespace detail {
struct MipMaps;
}

// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, alpha).
class Texture : public Asset {
 public:
  int32_t width = 0;
  int32_t height = 0;
  std::vector<uint8_t> pixels;

  static constexpr int32_t maxSide = 8192;

  // From a PNG or JPEG file, or from the bytes of one. Raises an exception for one that is missing, broken or
  // too large.
  static Texture* Read(const std::string& file);
  static Texture* Decode(const std::string& bytes);
  // A clear picture of that size.
  static Texture* Create(int32_t width, int32_t height);

  std::string EncodePng() const;
  // To be called after writing to the pixels of a texture that has been drawn before.
  void Changed() { mipMaps_.reset(); }

 private:
  friend class Painter;
  const detail::MipMaps& MipMaps() const;

  mutable std::shared_ptr<const detail::MipMaps> mipMaps_;  // made when it is first drawn
};

// A part of a texture that is drawn as one picture.
class Sprite : public Asset {
 public:
  Ref<engine::Texture> texture;
  Rect area;                     // in pixels of the texture, from its upper left corner
  Vector2 pivot = {0.5f, 0.5f};  // in parts of the area, from its lower left corner
  Vector4 border;                // in pixels: left, bottom, right, top; what lies inside stretches
  float pixelsPerUnit = 100;     // in the 3D world

  // The whole texture, or a part of it.
  static Sprite* Create(Texture* texture);
  static Sprite* Create(Texture* texture, const Rect& area, const Vector2& pivot);
  // The whole picture of a file.
  static Sprite* Read(const std::string& file);

  static void Describe(engine::Type& type);
};

}  // namespace engine
