#include "engine/drawing/SpriteDrawing.h"

#include "engine/drawing/Painter.h"
#include "engine/drawing/Viewpoint.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// Along one side. Where more would be needed, the tiles grow.
constexpr float maxTiles = 256;

// One side of a sprite, cut into pieces: the first border, the middle or its tiles, and the last border.
class SpriteSide {
 public:
  // Where a piece lies in the drawn sprite and in its picture; both run from 0 to 1.
  struct Piece {
    float start, length;
    float pictureStart, pictureLength;
  };

  // All in pixels of the picture: its size and borders, and the size at which it is drawn.
  SpriteSide(SpriteDrawMode mode, float picture, float before, float after, float drawn) {
    if (mode == SpriteDrawMode::Simple) before = after = 0;
    // Borders shrink where there is no room for them.
    const float fit = std::min(1.0f, drawn / std::max(before + after, 1e-6f));
    first_ = {0, before * fit / drawn, 0, before / picture};
    last_ = {1 - after * fit / drawn, after * fit / drawn, 1 - after / picture, after / picture};
    middle_ = {first_.length, last_.start - first_.length, first_.pictureLength,
               last_.pictureStart - first_.pictureLength};
    if (mode == SpriteDrawMode::Tiled && middle_.pictureLength > 0) {
      tiles_ = Maths::Clamp(middle_.length * drawn / (middle_.pictureLength * picture), 0.0f, maxTiles);
    }
  }

  int32_t Count() const { return 2 + Maths::ToInt32(std::ceil(tiles_ - 1e-4f)); }

  Piece At(int32_t place) const {
    if (place == 0) return first_;
    if (place == Count() - 1) return last_;
    const auto before = static_cast<float>(place - 1);
    const float part = std::min(tiles_ - before, 1.0f);  // the last tile is cut off
    const float tile = middle_.length / tiles_;
    return {middle_.start + before * tile, part * tile, middle_.pictureStart, part * middle_.pictureLength};
  }

 private:
  Piece first_, middle_, last_;
  float tiles_ = 1;
};

}  // namespace

void SpriteDrawing::Draw(Painter& painter, const Viewpoint& viewpoint, const SpriteRenderer& renderer,
                         float alpha) {
  const Sprite* sprite = renderer.sprite;
  if (!sprite || !sprite->texture || !(sprite->pixelsPerUnit > 0)) return;
  const Matrix& world = renderer.transform->World();
  const SpriteDrawMode mode = renderer.drawMode;
  const Vector2 pixels =
      mode == SpriteDrawMode::Simple ? sprite->area.Size() : renderer.size * sprite->pixelsPerUnit;
  if (!(pixels.x > 0 && pixels.y > 0)) return;
  const Vector2 size = pixels / sprite->pixelsPerUnit;
  const Vector3 right = world.right * size.x, down = world.up * -size.y;
  const Vector3 corner = world.position - right * sprite->pivot.x - down * (1 - sprite->pivot.y);
  const Vector3 middle = corner + (right + down) / 2;
  if (!viewpoint.Sees(middle, (right.Length() + down.Length()) / 2)) return;

  // In a few steps, or a drawn picture would be made anew whenever the camera moves.
  const float scale = viewpoint.PixelsPerMetre(middle) * world.up.Length() / sprite->pixelsPerUnit;
  const float step = std::exp2(std::ceil(std::log2(Maths::Clamp(scale, 1.0f, 8.0f))));
  const Painter::Picture picture = Painter::Whole(sprite->texture->AtScale(step));
  const Color color = renderer.color.WithAlpha(renderer.color.a * alpha);
  const Material* material = renderer.SharedMaterial();
  const uint32_t packed = material && material->additive ? Painter::PackLight(color) : Painter::Pack(color);

  const Rect area = Painter::AreaOf(*sprite);
  const Vector4& border = sprite->border;  // left, bottom, right, top
  const SpriteSide columns(mode, sprite->area.width, border.x, border.z, pixels.x);
  const SpriteSide rows(mode, sprite->area.height, border.w, border.y, pixels.y);
  for (int32_t y = 0; y < rows.Count(); y++) {
    const SpriteSide::Piece row = rows.At(y);
    for (int32_t x = 0; x < columns.Count() && row.length > 0; x++) {
      const SpriteSide::Piece column = columns.At(x);
      if (!(column.length > 0)) continue;
      painter.Draw(corner + right * column.start + down * row.start, right * column.length, down * row.length,
                   packed, picture,
                   {area.x + column.pictureStart * area.width, area.y + row.pictureStart * area.height,
                    column.pictureLength * area.width, row.pictureLength * area.height});
    }
  }
}

}  // namespace engine
