#pragma once

#include <cstdint>
#include <span>

#include "engine/drawing/Atlas.h"
#include "engine/drawing/DrawList.h"

namespace engine {

class Sprite;

// Writes a draw list. Flat shapes that follow each other become one step for as long as they can.
class Painter {
 public:
  // A texture, and where it is found on its sheet.
  struct Picture {
    DrawList::Sheet sheet;
    Rect place;     // in parts of the sheet, like the next
    Vector2 texel;  // the size of one of its pixels
  };
  struct Corner {
    Vector3 position;
    Vector2 uv;      // in parts of the picture, from its upper left corner
    uint32_t color;  // from Pack
  };

  // It begins on the screen. The list has its size already.
  Painter(DrawList& list, Atlas& atlas);

  DrawList& list;
  Atlas& atlas;

  // What follows is placed in pixels from the upper left corner, and covers all before it.
  void UseScreen();
  // What follows is placed in the world; with `depth`, solids hide it.
  void UseView(const DrawList::View& view, bool depth);
  // Takes back all that has been drawn, because what follows covers the screen.
  void Forget();
  // Nothing outside the clip is drawn. It is cut to the screen and to whole pixels.
  const Rect& Clip() const { return clip_; }
  void SetClip(const Rect& clip);

  // Plain white, for shapes of one colour.
  const Picture& White() const { return white_; }
  // No picture at all: in software a large shape is drawn faster without one, but it takes a step of its own.
  static Picture Blank() { return {}; }
  // For a flat picture that is drawn with so many pixels for each of its own; small ones come from the atlas.
  Picture Fit(const Texture& texture, float scale);
  Picture From(const Atlas::Entry& entry) const;
  // For what is seen at any size.
  static Picture Whole(const Texture& texture, bool repeats = false);
  // In parts of its texture.
  static Rect AreaOf(const Sprite& sprite);
  static uint32_t Pack(const Color& color);
  // For a shape that adds its light to what is behind it, and covers nothing.
  static uint32_t PackLight(const Color& color);

  // A shape whose corners all point outwards. Nothing of the picture outside the area shows, unless it
  // repeats.
  void Draw(std::span<const Corner> corners, const Picture& picture, const Rect& area = {0, 0, 1, 1});
  // The area, in the parallelogram from its upper left corner along `right` and `down`.
  void Draw(const Vector3& corner, const Vector3& right, const Vector3& down, uint32_t color,
            const Picture& picture, const Rect& area = {0, 0, 1, 1});
  // Any other step, with the present view and clip.
  DrawList::Step& Add(DrawList::Action action);
  // The last step, if it does this with the present view and clip.
  DrawList::Step* Last(DrawList::Action action);

 private:
  Picture white_;
  Rect clip_;
  int32_t view_ = 0;
  DrawList::Action shapes_ = DrawList::Action::Shapes;
};

}  // namespace engine
