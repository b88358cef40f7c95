#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

namespace engine {

// Draws into a picture in memory, so that it comes out the same on every machine and without a display.
// Points are in pixels from the upper left corner; a pixel belongs to a shape when its centre does.
class Painter {
 public:
  // A value that changes evenly over the picture.
  struct Plane {
    float x = 0, y = 0;  // its growth with each pixel to the right, and down
    float start = 0;     // in the upper left corner

    constexpr float At(Vector2 point) const { return start + x * point.x + y * point.y; }
    // With these values at three points.
    static Plane Through(const Vector2 (&points)[3], float a, float b, float c);
  };

  // What a shape is filled with: a colour, or a texture tinted with it.
  struct Fill {
    engine::Color color = engine::Color::White();
    const engine::Texture* texture = nullptr;
    // The place in the texture, in its pixels, is (u, v) / w.
    Plane u, v, w = {0, 0, 1};
    Rect area;  // nothing of the texture outside it is seen, unless the texture repeats
    bool repeats = false;
    // The place in depth, where a scene is drawn: 0 near to 1 far.
    const Plane* depth = nullptr;
    bool hides = true;  // what is drawn behind it later

    // So that the area fills the parallelogram from `corner` along `right` and `down`.
    static Fill Of(const engine::Texture& texture, const Rect& area, Vector2 corner, Vector2 right,
                   Vector2 down);
  };

  explicit Painter(engine::Texture& target);

  // Nothing outside the clip is drawn. It is cut to the picture.
  const Rect& Clip() const { return clip_; }
  void SetClip(const Rect& clip);

  void Clear(const engine::Color& color);
  // Forgets what stands in front of what.
  void ClearDepth();

  // A shape whose corners all point outwards.
  void Draw(std::span<const Vector2> corners, const Fill& fill);
  void Draw(const Rect& rect, const engine::Color& color);

 private:
  struct Sampler;

  void Row(int32_t y, int32_t from, int32_t to, const Fill& fill, Sampler& sampler);

  engine::Texture& target_;
  Rect clip_;
  int32_t left_, top_, right_, bottom_;  // of the clip
  std::vector<float> depth_;
  std::vector<uint32_t> source_;   // one row of what is being drawn
  std::vector<uint32_t> white_;    // the same without a texture
  std::vector<uint32_t> columns_;  // where the texture is looked up, for each pixel of the row
  std::vector<uint32_t> mixed_;    // a row between two of the texture
};

}  // namespace engine
