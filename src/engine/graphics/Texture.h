#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector4.h"
#include "engine/objects/Ref.h"

namespace engine {

// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, alpha).
class Texture : public Asset {
 public:
  int32_t width = 0;
  int32_t height = 0;
  std::vector<uint8_t> pixels;

  static constexpr int32_t maxSide = 8192;
  static constexpr int32_t maxScaledSide = 2048;  // of one that is drawn for its size

  // From a PNG, JPEG or SVG file, or from the bytes of one of the first two. Raises an exception for one that
  // is missing, broken or too large.
  static Texture* Read(const std::string& file);
  static Texture* Decode(const std::string& bytes);
  // A clear picture of that size.
  static Texture* Create(int32_t width, int32_t height);
  // One that the function can draw at any scale. It has the pixels of scale 1.
  static Texture* CreateScalable(std::function<Texture*(float scale)> draw);
  // The same for a function that costs too much to call before the picture is seen. Its own pixels are clear.
  static Texture* CreateDeferred(int32_t width, int32_t height, std::function<Texture*(float scale)> draw);

  // The same picture for where each of its pixels covers so many of the screen: itself, or for a scalable one
  // a copy of that size or a little more.
  const Texture& AtScale(float pixelsPerTexel) const;

  std::string EncodePng() const;
  // To be called after writing to the pixels of a texture that has been drawn before, or when the function
  // that draws it would give another picture.
  void Changed() { version_++; }
  uint32_t Version() const { return version_; }

 private:
  std::function<Texture*(float scale)> draw_;
  mutable std::map<float, Ref<Texture>> scaled_;
  uint32_t version_ = 0;
  bool isDeferred_ = false;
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
