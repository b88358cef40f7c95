/*
 * Turns pictures and polygons into the vertices, indices and steps of a draw list. The view, the
 * clip and the kind of shape are set first and copied into each step that is added, so they affect
 * only what comes later. Small pictures are packed into a shared atlas: shapes that follow one
 * another then often use the same sheet and go into one step. The first view of the list is that
 * of the screen, which UseScreen and Forget rely on.
 */
#include "engine/drawing/Painter.h"

#include <array>
#include <bit>

#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"

namespace engine {

namespace {

// Pictures with more pixels would soon fill the atlas.
constexpr int64_t maxAtlasPixels = 512 * 512;

// The first and the last place at which nothing beside an area is mixed in.
std::pair<float, float> Inside(float from, float length, float texel) {
  // Half a texel is left out at both ends, as filtering there would mix in the neighbours. From 0
  // to 1 with texels of 0.1 this gives 0.05 and 0.95. An area narrower than a texel shrinks to its
  // middle.
  const float margin = std::min(texel, length) / 2;
  return {from + margin, from + length - margin};
}

}  // namespace

Painter::Painter(DrawList& list, Atlas& atlas) : list(list), atlas(atlas) {
  const auto width = static_cast<float>(list.width), height = static_cast<float>(list.height);
  DrawList::View& screen = list.views.emplace_back();
  // Leads from pixels to the range from -1 to 1, with y turned over: at a width of 800, x = 400
  // becomes 0, and y = 0 becomes 1, the upper edge.
  screen.fromWorld = {{{2 / width, 0, 0, -1}, {0, -2 / height, 0, 1}, {0, 0, 0, 0.5f}, {0, 0, 0, 1}}};
  screen.screen = clip_ = {0, 0, width, height};

  // The empty key stands for one white pixel in the atlas, which an earlier painter may have added
  // already.
  const Atlas::Entry* white = atlas.Find({});
  white_ = From(white ? *white : atlas.Add({}, {1, 1, {255, 255, 255, 255}}));
}

void Painter::UseScreen() {
  view_ = 0;
  shapes_ = DrawList::Action::Shapes;
}

void Painter::UseView(const DrawList::View& view, bool depth) {
  const bool hasShadowMap = view.shadowTexel > 0;  // which shows what this one camera sees
  // Compares only with the latest view, which is enough when the same one is set several times in
  // a row.
  if (hasShadowMap || view != list.views.back()) list.views.push_back(view);
  view_ = static_cast<int32_t>(list.views.size()) - 1;
  shapes_ = depth ? DrawList::Action::WorldShapes : DrawList::Action::Shapes;
}

void Painter::Forget() {
  // A copy, as Clear would take away what a reference points to.
  const DrawList::View screen = list.views[0];
  list.Clear();
  list.views.push_back(screen);
  UseScreen();
}

void Painter::SetClip(const Rect& clip) {
  // Rounds both edges to whole pixels and not the width, so that neighbours meet without a gap:
  // from 10.4 to 15.7 becomes 10 to 16, and a clip that begins at 15.7 begins at 16.
  auto edge = [](float at, int32_t size) {
    return std::floor(Maths::Clamp(at, 0.0f, static_cast<float>(size)) + 0.5f);
  };
  const float left = edge(clip.x, list.width), top = edge(clip.y, list.height);
  clip_ = {left, top, std::max(0.0f, edge(clip.Max().x, list.width) - left),
           std::max(0.0f, edge(clip.Max().y, list.height) - top)};
}

Painter::Picture Painter::Fit(const Texture& original, float scale) {
  const Texture& texture = original.AtScale(scale);
  if (texture.width < 1 || texture.height < 1) return white_;
  // It is halved until it is about as large as it is drawn.
  float texels = static_cast<float>(texture.width) / (static_cast<float>(original.width) * scale);
  int32_t width = texture.width, height = texture.height;
  uint32_t halvings = 0;
  // A texture 256 wide at a scale of 0.2 has 5 texels for each pixel, if AtScale gives back the
  // same one. Two halvings bring that to 1.25 and the width to 64. Sizes are rounded up, so none
  // falls to 0.
  for (; texels > 1.6f && width * height > 1; texels /= 2, halvings++) {
    width = (width + 1) / 2;
    height = (height + 1) / 2;
  }
  if (int64_t{width} * height > maxAtlasPixels || std::max(width, height) > Atlas::side)
    return Whole(texture);

  // The version makes a changed texture a new entry, and the low 8 bits keep its sizes apart.
  const Atlas::Key key = {&texture, uint64_t{texture.Version()} << 8 | halvings};
  if (const Atlas::Entry* entry = atlas.Find(key)) return From(*entry);
  Bitmap bitmap = Bitmap::From(texture.width, texture.height, texture.pixels);
  for (; halvings > 0; halvings--) bitmap = bitmap.Halved();
  return From(atlas.Add(key, std::move(bitmap)));
}

Painter::Picture Painter::From(const Atlas::Entry& entry) const {
  constexpr float texel = 1.0f / Atlas::side;
  const Rect& area = entry.area;
  return {{{}, 0, entry.page},
          {area.x * texel, area.y * texel, area.width * texel, area.height * texel},
          {texel, texel}};
}

// The texture is its own sheet here, outside the atlas, hence page -1. Its version is part of the
// sheet, so shapes from before and after a change don't share a step.
Painter::Picture Painter::Whole(const Texture& original, bool repeats) {
  const Texture& texture = original.AtScale(1);
  return {{const_cast<Texture*>(&texture), texture.Version(), -1, repeats},
          {0, 0, 1, 1},
          {1 / static_cast<float>(texture.width), 1 / static_cast<float>(texture.height)}};
}

// From pixels to shares of the texture: 32 of 128 becomes 0.25. The sprite must have a texture.
Rect Painter::AreaOf(const Sprite& sprite) {
  const auto width = static_cast<float>(sprite.texture->width),
             height = static_cast<float>(sprite.texture->height);
  return {sprite.area.x / width, sprite.area.y / height, sprite.area.width / width,
          sprite.area.height / height};
}

// The colour is multiplied by its alpha: red at an alpha of 0.5 gives 128, 0, 0, 128.
uint32_t Painter::Pack(const Color& color) {
  const float alpha = Maths::Clamp01(color.a) * 255;
  auto byte = [&](float value) { return static_cast<uint8_t>(Maths::Clamp01(value) * alpha + 0.5f); };
  return std::bit_cast<uint32_t>(std::array{byte(color.r), byte(color.g), byte(color.b), byte(1)});
}

// With premultiplied colours, an alpha of 0 adds the colour to what is behind and hides none of
// it.
uint32_t Painter::PackLight(const Color& color) {
  auto bytes = std::bit_cast<std::array<uint8_t, 4>>(Pack(color));
  bytes[3] = 0;
  return std::bit_cast<uint32_t>(bytes);
}

void Painter::Draw(std::span<const Corner> corners, const Picture& picture, const Rect& area) {
  if (corners.size() < 3 || clip_.width == 0 || clip_.height == 0) return;
  DrawList::Step* step = Last(shapes_);
  // The same sheet lets the shape join the last step, whose indices then simply go on.
  if (!step || step->look.sheet != picture.sheet) {
    step = &Add(shapes_);
    step->look.sheet = picture.sheet;
    step->first = static_cast<uint32_t>(list.indices.size());
  }

  const Rect& place = picture.place;
  const auto [left, right] =
      Inside(place.x + area.x * place.width, area.width * place.width, picture.texel.x);
  const auto [top, bottom] =
      Inside(place.y + area.y * place.height, area.height * place.height, picture.texel.y);
  constexpr Vector2 endless = {1e9f, 1e9f};
  // Each vertex carries the limits for its texture coordinates, which keeps pictures on one atlas
  // page out of each other. A repeating sheet must be free to run past its edges.
  const Vector2 min = picture.sheet.repeats ? -endless : Vector2{left, top};
  const Vector2 max = picture.sheet.repeats ? endless : Vector2{right, bottom};

  const auto first = static_cast<uint32_t>(list.vertices.size());
  for (const Corner& corner : corners) {
    const Vector2 uv = {place.x + corner.uv.x * place.width, place.y + corner.uv.y * place.height};
    list.vertices.push_back({corner.position, uv, min, max, corner.color});
  }
  // A fan around the first corner, so the corners must go round a convex shape in order. Four of
  // them give 0, 1, 2 and 0, 2, 3.
  for (uint32_t i = 2; i < corners.size(); i++, step->count += 3) {
    for (uint32_t index : {first, first + i - 1, first + i}) list.indices.push_back(index);
  }
}

void Painter::Draw(const Vector3& corner, const Vector3& right, const Vector3& down, uint32_t color,
                   const Picture& picture, const Rect& area) {
  const Vector2 end = area.Max();
  const Corner corners[] = {{corner, area.Position(), color},
                            {corner + right, {end.x, area.y}, color},
                            {corner + right + down, end, color},
                            {corner + down, {area.x, end.y}, color}};
  Draw(corners, picture, area);
}

// The reference holds only until the next step is added.
DrawList::Step& Painter::Add(DrawList::Action action) {
  return list.steps.emplace_back(DrawList::Step{action, view_, clip_, {}, {}});
}

// Looks at the very last step only, since joining an earlier one would change what covers what.
DrawList::Step* Painter::Last(DrawList::Action action) {
  if (list.steps.empty()) return nullptr;
  DrawList::Step& last = list.steps.back();
  return last.action == action && last.view == view_ && last.clip == clip_ ? &last : nullptr;
}

}  // namespace engine
