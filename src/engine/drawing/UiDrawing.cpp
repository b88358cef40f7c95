/*
 * Draws the visible graphics of the canvases one after the other, so that later ones cover earlier
 * ones. Draw sets the clip of each and passes it on: effects to SceneDrawing, images to DrawImage,
 * texts to DrawText. The latter two turn canvas coordinates, which count upwards, into pixels that
 * count downwards, and skip what lies outside the clip, so the clip must be set before them.
 * ImageDrawing picks the picture once for an image and can then draw it several times, which
 * serves the copies of an outline.
 */
#include "engine/drawing/UiDrawing.h"

#include <numbers>

#include "engine/drawing/Painter.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/TextDrawing.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Outline.h"
#include "engine/ui/canvas/RichLabel.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// A rectangle on the screen, that may be turned: its lower left corner and the two edges that leave it.
struct Quad {
  Vector2 corner, right, up;

  Vector2 At(float x, float y) const { return corner + right * x + up * y; }
  Quad Part(const Rect& part) const { return {At(part.x, part.y), right * part.width, up * part.height}; }
  // Compares the upright box around the quad with the clip, all sizes doubled to save the halves;
  // the 2 leaves a pixel to spare on either side. With a clip from 0 to 100, a quad 20 wide with
  // its centre at 110 gives 120 < 122 and touches; at 111 it no longer does.
  bool Touches(const Rect& clip) const {
    const Vector2 apart = At(0.5f, 0.5f) - clip.Center();
    return 2 * std::abs(apart.x) < clip.width + std::abs(right.x) + std::abs(up.x) + 2 &&
           2 * std::abs(apart.y) < clip.height + std::abs(right.y) + std::abs(up.y) + 2;
  }
};

Rect FilledPart(const Image& image) {
  // Other kinds count as full, so that their `fill` has no effect: with an amount of 1 each case
  // below gives the whole.
  const float amount = image.kind == ImageKind::Filled ? image.FillAmount() : 1;
  switch (image.fill) {
    case ImageFill::Left:
      return {0, 0, amount, 1};
    case ImageFill::Right:
      return {1 - amount, 0, amount, 1};
    case ImageFill::Bottom:
      return {0, 0, 1, amount};
    case ImageFill::Top:
      return {0, 1 - amount, 1, amount};
    default:
      return {0, 0, 1, 1};
  }
}

// One image. Parts of its quad and of its sprite count from their lower left corners, 0 to 1.
class ImageDrawing {
 public:
  ImageDrawing(Painter& painter, const Image& image, const Quad& quad)
      : painter_(painter), image_(image), sprite_(image.VisibleSprite()), picture_(painter.White()) {
    // Without a texture the white picture and the whole area stay, and the image becomes a plain
    // shape in its colour.
    if (!sprite_ || !sprite_->texture) return;
    const Rect& area = sprite_->area;
    isSliced_ = sprite_->border != Vector4() && !IsRing() &&
                (image.kind == ImageKind::Sliced || image.kind == ImageKind::Filled);
    // Screen pixels for a pixel of the sprite. The corners of a sliced sprite don't stretch with
    // the rectangle, so the border's scale decides there; otherwise the stronger stretch does: 64
    // pixels drawn 128 wide give 2.
    const float scale = isSliced_
                            ? image.rectangle->World().up.Length() * BorderScale()
                            : std::max(quad.right.Length() / area.width, quad.up.Length() / area.height);
    // An area without size leads to infinity or to no number at all; the white picture stays then
    // too.
    if (!(scale > 0) || !std::isfinite(scale)) return;
    picture_ = painter.Fit(*sprite_->texture, scale);
    area_ = Painter::AreaOf(*sprite_);
  }

  void Draw(const Quad& quad, const Color& color) {
    color_ = Painter::Pack(color);
    if (IsRing()) return DrawRing(quad);
    const Rect part = FilledPart(image_);
    // The same part cuts the quad and the sprite, so filling uncovers the picture and doesn't
    // squeeze it. A sliced sprite is instead fitted whole into the filled part, and a half full
    // bar keeps both its ends.
    if (!isSliced_) return DrawPart(quad.Part(part), part);
    const Vector2 size = image_.rectangle->Size();
    DrawSliced(quad.Part(part), {size.x * part.width, size.y * part.height});
  }

 private:
  bool IsRing() const { return image_.kind == ImageKind::Filled && image_.fill == ImageFill::Ring; }
  // Units of the canvas for a pixel of the border. One only at the sides grows with the height, so that the
  // ends of a pill stay round.
  float BorderScale() const {
    // With a border at the sides only, a sprite 20 high in a rectangle 40 high gives 2.
    const bool isFixed = sprite_->border.y + sprite_->border.w > 0 || !(sprite_->area.height > 0);
    return isFixed ? 1 : image_.rectangle->Size().y / sprite_->area.height;
  }
  Vector2 InTexture(float x, float y) const {
    return {area_.x + x * area_.width, area_.y + (1 - y) * area_.height};
  }

  void DrawPart(const Quad& quad, const Rect& ofSprite) {
    if (quad.right == Vector2() || quad.up == Vector2()) return;
    Vector2 corner = quad.At(0, 1), right = quad.right, down = -quad.up;
    // Turned or mirrored quads keep their exact corners.
    if (right.y == 0 && down.x == 0 && right.x > 0 && down.y > 0) {
      // On whole pixels: neighbours meet without a gap, pictures stay sharp, and a thin line never vanishes.
      auto whole = [](float at) { return std::floor(at + 0.501f); };
      const Vector2 from = {whole(corner.x), whole(corner.y)};
      // Both ends are rounded, not the width: from 10.4 with a width of 5.3, the ends 10.4 and
      // 15.7 become 10 and 16, and a neighbour that begins at 15.7 begins at 16 as well. Slices
      // may shrink to 0, because one widened to a pixel would run into the next.
      right.x = std::max(isSliced_ ? 0.0f : 1.0f, whole(corner.x + right.x) - from.x);
      down.y = std::max(isSliced_ ? 0.0f : 1.0f, whole(corner.y + down.y) - from.y);
      corner = from;
    }
    // The texture counts downwards, so the upper left corner of the part is where its y is
    // largest.
    const Vector2 start = InTexture(ofSprite.x, ofSprite.Max().y);
    painter_.Draw(Vector3::From(corner), Vector3::From(right), Vector3::From(down), color_, picture_,
                  {start.x, start.y, ofSprite.width * area_.width, ofSprite.height * area_.height});
  }

  // `size` is that of the quad in units of the canvas.
  void DrawSliced(const Quad& quad, Vector2 size) {
    const Rect& all = sprite_->area;
    if (!(size.x > 0 && size.y > 0 && all.width > 0 && all.height > 0)) return;
    const Vector4& border = sprite_->border;  // left, bottom, right, top
    // The border shrinks where the rectangle is too small for it.
    const float fitX = std::min(BorderScale(), size.x / std::max(border.x + border.z, 1e-6f));
    // No BorderScale is needed here: it differs from 1 only if there is no border at the top and
    // bottom.
    const float fitY = std::min(1.0f, size.y / std::max(border.y + border.w, 1e-6f));
    // The cuts in the quad, and below them those in the sprite. Borders of 10 in a rectangle 100
    // wide give 0, 0.1, 0.9, 1, and in a sprite 40 wide 0, 0.25, 0.75, 1. If the rectangle is just
    // 10 wide, fitX is 0.5 and both inner cuts fall on 0.5, so the middle column is skipped.
    const float toX[] = {0, border.x * fitX / size.x, 1 - border.z * fitX / size.x, 1};
    const float toY[] = {0, border.y * fitY / size.y, 1 - border.w * fitY / size.y, 1};
    const float fromX[] = {0, border.x / all.width, 1 - border.z / all.width, 1};
    const float fromY[] = {0, border.y / all.height, 1 - border.w / all.height, 1};
    for (int y = 0; y < 3; y++) {
      for (int x = 0; x < 3; x++) {
        const Rect part = {toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y]};
        if (part.width < 1e-6f || part.height < 1e-6f) continue;
        DrawPart(quad.Part(part), {fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]});
      }
    }
  }

  // Clockwise from the top: a fan from the middle over each corner that is passed to the place where it
  // stops.
  void DrawRing(const Quad& quad) {
    const float amount = image_.FillAmount();
    if (!(amount > 0)) return;
    // Enough for a full ring: the middle, the top, four corners and the end.
    Painter::Corner corners[7];
    size_t count = 0;
    auto add = [&](float x, float y) {
      corners[count++] = {Vector3::From(quad.At(x, y)), InTexture(x, y), color_};
    };
    auto addEdge = [&](float turn) {
      const float angle = turn * 2 * std::numbers::pi_v<float>;
      Vector2 to = {std::sin(angle), std::cos(angle)};
      // Stretches the direction until it meets the edge of the square. A turn of 0.125 gives 0.707
      // for both, divided by 1.414 that is 0.5, and so the upper right corner.
      to /= 2 * std::max(std::abs(to.x), std::abs(to.y));
      add(0.5f + to.x, 0.5f + to.y);
    };
    add(0.5f, 0.5f);
    addEdge(0);
    // The corners lie at 0.125, 0.375, 0.625 and 0.875 of a turn. An amount of 0.3 passes the
    // first alone, and the fan ends on the right edge at a height of about 0.34.
    for (float turn = 0.125f; turn < std::min(amount, 1.0f); turn += 0.25f) addEdge(turn);
    addEdge(amount);
    painter_.Draw(std::span(corners, count), picture_, area_);
  }

  Painter& painter_;
  const Image& image_;
  const Sprite* sprite_;
  Painter::Picture picture_;
  Rect area_ = {0, 0, 1, 1};  // of the sprite, in parts of the picture
  bool isSliced_ = false;
  uint32_t color_ = 0;
};

// Whether nothing can be seen behind an image.
bool HidesAll(const Painter& painter, SceneDrawing& scene, const Image& image, const Quad& quad,
              float alpha) {
  const Rect& screen = painter.list.views[0].screen;
  const Vector2 corner = quad.corner, opposite = quad.At(1, 1);
  const bool coversScreen = painter.Clip() == screen && quad.right.y == 0 && quad.up.x == 0 &&
                            corner.x <= 0 && corner.y >= screen.height && opposite.x >= screen.width &&
                            opposite.y <= 0;
  // `alpha` has the image's own alpha in it already. A filled image is ruled out even when it is
  // full.
  if (!coversScreen || alpha < 1 || image.kind == ImageKind::Filled) return false;
  const Sprite* sprite = image.VisibleSprite();
  return !sprite || !sprite->texture || !scene.HasHoles(Painter::Whole(*sprite->texture).sheet);
}

// The UI counts upwards, pictures downwards: hence the screen's height.
void DrawImage(Painter& painter, SceneDrawing& scene, const Image& image, float alpha, float height) {
  const std::array<Vector3, 4> corners = image.rectangle->WorldCorners();
  auto at = [&](int i) -> Vector2 { return {corners[i].x, height - corners[i].y}; };
  // Corner 0 is the lower left, 1 the upper left and 3 the lower right one. In pixels `up` points
  // to smaller y: on a screen 600 high, a rectangle from 20 to 120 has its corner at 580 and an
  // `up` of -100.
  const Quad quad = {at(0), at(3) - at(0), at(1) - at(0)};
  const Outline* outline = image.rectangle->FindElement<Outline>();
  // An outline may reach into the clip when the image itself doesn't, so it isn't skipped.
  if (!outline && !quad.Touches(painter.Clip())) return;
  if (HidesAll(painter, scene, image, quad, alpha)) painter.Forget();
  ImageDrawing drawing(painter, image, quad);
  if (outline) {
    // The picture itself in the seam's colour, moved to all four sides.
    const float width = outline->width * image.rectangle->World().up.Length();
    for (Vector2 side : {Vector2{-1, -1}, Vector2{-1, 1}, Vector2{1, -1}, Vector2{1, 1}}) {
      drawing.Draw({quad.corner + side * width, quad.right, quad.up},
                   outline->color.WithAlpha(outline->color.a * alpha));
    }
  }
  // Last, so that it covers the copies except for their rim. `alpha` replaces the colour's own,
  // which Draw has multiplied in; an outline's alpha isn't part of it and is multiplied above.
  drawing.Draw(quad, image.color.WithAlpha(alpha));
}

void DrawText(Painter& painter, TextGraphic& text, float alpha, float height) {
  const TextLayout& layout = text.Layout();
  const Matrix& world = text.rectangle->World();
  const Vector3 corner = world.TransformPoint(Vector3::From(text.LayoutOrigin()));
  const TextDrawing::Place place = {
      {corner.x, height - corner.y, 0}, {world.right.x, -world.right.y, 0}, {-world.up.x, world.up.y, 0}};
  // Generous: lines may be aligned in a wider box, and glyphs and seams reach beyond their lines.
  const Vector2 reach = text.rectangle->Size() + Vector2{layout.Width(), layout.Height()} * 2;
  const Vector2 right = place.right.XY() * std::abs(reach.x), down = place.down.XY() * std::abs(reach.y);
  // The box reaches to both sides of the corner: a reach of 300 by 50 makes it 600 by 100 around
  // it.
  if (!Quad{place.corner.XY() - right - down, right * 2, down * 2}.Touches(painter.Clip())) return;

  // This width is a share of the font size, that of an Outline below is in units of the layout. A
  // text can have both.
  if (auto* rich = As<RichLabel>(&text); rich && rich->outlineWidth > 0) {
    TextDrawing::DrawOutline(painter, layout, place,
                             rich->outlineColor.WithAlpha(rich->outlineColor.a * alpha),
                             rich->outlineWidth * text.FontSize());
  }
  if (const Outline* outline = text.rectangle->FindElement<Outline>()) {
    TextDrawing::DrawOutline(painter, layout, place, outline->color.WithAlpha(outline->color.a * alpha),
                             outline->width);
  }
  TextDrawing::Draw(painter, layout, place, text.color.WithAlpha(alpha));
}

}  // namespace

void UiDrawing::Draw(Painter& painter, SceneDrawing& scene, Vector2 screenSize) {
  const Rect whole = painter.Clip();
  for (const VisibleGraphic& visible : Client::Current().Of<Canvases>().Visible()) {
    // With an effect the graphic isn't read, neither here nor below.
    const float alpha = visible.effect ? visible.alpha : visible.alpha * visible.graphic->color.a;
    if (!(alpha > 0)) continue;
    const Rect& clip = visible.clip;
    // The upper edge is what counts in pixels: on a screen 600 high, a clip at 20 with a height of
    // 100 begins at 480.
    painter.SetClip({clip.x, screenSize.y - clip.y - clip.height, clip.width, clip.height});
    if (visible.effect) {
      scene.DrawEffect(painter, screenSize, *visible.effect, alpha);
    } else if (auto* image = As<Image>(visible.graphic)) {
      DrawImage(painter, scene, *image, alpha, screenSize.y);
    } else if (auto* text = As<TextGraphic>(visible.graphic)) {
      DrawText(painter, *text, alpha, screenSize.y);
    }
  }
  // Hands back the clip that the caller had set, not that of the last graphic.
  painter.SetClip(whole);
}

}  // namespace engine
