#include "engine/drawing/UiDrawing.h"

#include <numbers>

#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/TextDrawing.h"
#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Outline.h"
#include "engine/ui/canvas/RichLabel.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

void UiDrawing::Draw(Painter& painter, Vector2 screenSize) {
  const Rect whole = painter.Clip();
  // The UI counts upwards, pictures downwards.
  auto flip = [&](const Vector3& point) -> Vector2 { return {point.x, screenSize.y - point.y}; };
  for (const VisibleGraphic& visible : Client::Current().Of<Canvases>().Visible()) {
    const Rect& clip = visible.clip;
    painter.SetClip({clip.x, screenSize.y - clip.y - clip.height, clip.width, clip.height});
    if (visible.effect) {
      if (!(visible.alpha > 0)) continue;
      scene_.Draw(painter, SceneDrawing::View::OfScreen(screenSize), *visible.effect);
      continue;
    }
    Graphic& graphic = *visible.graphic;
    const float alpha = graphic.color.a * visible.alpha;
    if (!(alpha > 0) || !graphic.rectangle) continue;
    if (auto* image = As<Image>(&graphic)) {
      std::array<Vector3, 4> corners = graphic.rectangle->WorldCorners();
      Vector2 corner = flip(corners[0]);
      Frame frame = {corner, flip(corners[3]) - corner, flip(corners[1]) - corner};
      if (const Outline* outline = graphic.rectangle->FindElement<Outline>()) {
        // The picture itself in the seam's colour, moved to all four sides.
        const float width = outline->width * graphic.rectangle->World().up.Length();
        const Color color = outline->color.WithAlpha(outline->color.a * alpha);
        for (Vector2 side : {Vector2{-1, -1}, Vector2{-1, 1}, Vector2{1, -1}, Vector2{1, 1}}) {
          Draw(painter, *image, {frame.corner + side * width, frame.right, frame.up}, color);
        }
      }
      Draw(painter, *image, frame, graphic.color.WithAlpha(alpha));
    } else if (auto* text = As<TextGraphic>(&graphic)) {
      Draw(painter, *text, visible.alpha, screenSize.y);
    }
  }
  painter.SetClip(whole);
}

void UiDrawing::Draw(Painter& painter, TextGraphic& text, float alpha, float height) {
  const TextLayout& layout = text.Layout();
  const Matrix& world = text.rectangle->World();
  const Vector3 corner = world.TransformPoint(Vector3::From(text.LayoutOrigin()));
  const TextDrawing::Place place = {
      {corner.x, height - corner.y}, {world.right.x, -world.right.y}, {-world.up.x, world.up.y}};
  const Color color = text.color.WithAlpha(text.color.a * alpha);
  if (auto* rich = As<RichLabel>(&text); rich && rich->outlineWidth > 0) {
    Color seam = rich->outlineColor.WithAlpha(rich->outlineColor.a * color.a);
    texts_.DrawOutline(painter, layout, place, seam, rich->outlineWidth * text.FontSize());
  }
  if (const Outline* outline = text.rectangle->FindElement<Outline>()) {
    texts_.DrawOutline(painter, layout, place, outline->color.WithAlpha(outline->color.a * color.a),
                       outline->width);
  }
  texts_.Draw(painter, layout, place, color);
}

void UiDrawing::Draw(Painter& painter, Image& image, const Frame& frame, const Color& color) {
  const Sprite* sprite = image.VisibleSprite();
  if (sprite && !sprite->texture) sprite = nullptr;
  const float amount = image.FillAmount();
  Rect part = {0, 0, 1, 1};
  if (image.kind == ImageKind::Sliced && sprite && sprite->border != Vector4()) {
    return DrawSliced(painter, *sprite, frame, image.rectangle->Size(), color);
  }
  if (image.kind == ImageKind::Filled) {
    switch (image.fill) {
      case ImageFill::Left:
        part = {0, 0, amount, 1};
        break;
      case ImageFill::Right:
        part = {1 - amount, 0, amount, 1};
        break;
      case ImageFill::Bottom:
        part = {0, 0, 1, amount};
        break;
      case ImageFill::Top:
        part = {0, 1 - amount, 1, amount};
        break;
      case ImageFill::Ring:
        return DrawRing(painter, sprite, frame, amount, color);
    }
  }
  if (image.kind == ImageKind::Filled && sprite && sprite->border != Vector4()) {
    const Frame filled = {frame.At(part.x, part.y), frame.right * part.width, frame.up * part.height};
    return DrawSliced(painter, *sprite, filled, image.rectangle->Size().Scaled(part.Size()), color);
  }
  DrawPart(painter, sprite, frame, part, part, color);
}

void UiDrawing::DrawPart(Painter& painter, const Sprite* sprite, const Frame& frame, const Rect& part,
                         const Rect& area, const Color& color) {
  if (!(part.width > 0) || !(part.height > 0)) return;
  Vector2 corner = frame.At(part.x, part.y + part.height);
  Vector2 right = frame.right * part.width, down = frame.up * -part.height;
  if (right.y == 0 && down.x == 0 && right.x > 0 && down.y > 0) {
    // On whole pixels: neighbours meet without a gap, pictures stay sharp, and a thin line never vanishes.
    Vector2 from = {std::round(corner.x), std::round(corner.y)};
    right.x = std::max(1.0f, std::round(corner.x + right.x) - from.x);
    down.y = std::max(1.0f, std::round(corner.y + down.y) - from.y);
    corner = from;
  }
  Painter::Fill fill;
  if (sprite) {
    const Rect& all = sprite->area;
    const Rect seen = {all.x + area.x * all.width, all.y + (1 - area.y - area.height) * all.height,
                       area.width * all.width, area.height * all.height};
    const float x = right.Length() / seen.width, y = down.Length() / seen.height;
    const Texture& texture =
        sprite->texture->AtScale(sprite->border == Vector4() ? std::max(x, y) : std::min(x, y));
    const float scale = static_cast<float>(texture.width) / static_cast<float>(sprite->texture->width);
    fill =
        Painter::Fill::Of(texture, {seen.x * scale, seen.y * scale, seen.width * scale, seen.height * scale},
                          corner, right, down);
  }
  fill.color = color;
  const Vector2 corners[] = {corner, corner + right, corner + right + down, corner + down};
  painter.Draw(corners, fill);
}

void UiDrawing::DrawSliced(Painter& painter, const Sprite& sprite, const Frame& frame, Vector2 size,
                           const Color& color) {
  const Rect& all = sprite.area;
  if (!(size.x > 0 && size.y > 0 && all.width > 0 && all.height > 0)) return;
  const Vector4& border = sprite.border;  // left, bottom, right, top
  // A pixel of the border is a unit of the canvas, unless the rectangle is too small for that.
  const float fitX = std::min(1.0f, size.x / std::max(border.x + border.z, 1e-6f));
  const float fitY = std::min(1.0f, size.y / std::max(border.y + border.w, 1e-6f));
  const float toX[] = {0, border.x * fitX / size.x, 1 - border.z * fitX / size.x, 1};
  const float toY[] = {0, border.y * fitY / size.y, 1 - border.w * fitY / size.y, 1};
  const float fromX[] = {0, border.x / all.width, 1 - border.z / all.width, 1};
  const float fromY[] = {0, border.y / all.height, 1 - border.w / all.height, 1};
  for (int y = 0; y < 3; y++) {
    for (int x = 0; x < 3; x++) {
      DrawPart(painter, &sprite, frame, {toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y]},
               {fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]}, color);
    }
  }
}

void UiDrawing::DrawRing(Painter& painter, const Sprite* sprite, const Frame& frame, float amount,
                         const Color& color) {
  Painter::Fill fill;
  if (sprite) {
    fill = Painter::Fill::Of(*sprite->texture, sprite->area, frame.At(0, 1), frame.right, frame.up * -1);
  }
  fill.color = color;
  // Clockwise from the top, one quarter after another; each is the middle, an edge's end, a corner at most,
  // and the place where it stops.
  auto edge = [&](float turn) {
    float angle = turn * 2 * std::numbers::pi_v<float>;
    Vector2 to = {std::sin(angle), std::cos(angle)};
    to /= 2 * std::max(std::abs(to.x), std::abs(to.y));
    return frame.At(0.5f + to.x, 0.5f + to.y);
  };
  for (float from = 0; from < amount; from += 0.25f) {
    const float to = std::min(amount, from + 0.25f), corner = from + 0.125f;
    Vector2 corners[4] = {frame.At(0.5f, 0.5f), edge(from)};
    size_t count = 2;
    if (to > corner) corners[count++] = edge(corner);
    corners[count++] = edge(to);
    painter.Draw(std::span(corners, count), fill);
  }
}

}  // namespace engine
