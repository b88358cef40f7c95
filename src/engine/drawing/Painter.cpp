#include "engine/drawing/Painter.h"

#include <bit>

#include "engine/maths/Maths.h"

namespace engine {

// The texture with its colours multiplied by their alpha, at full size and at halves of it.
struct detail::MipMaps {
  struct Level {
    int32_t width, height, stride;  // one more column than the width, the first once more
    std::vector<uint32_t> pixels;
  };
  std::vector<Level> levels;
};

namespace {

// Two pixels of four channels each, as bytes and with room to calculate.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Words = uint16_t __attribute__((vector_size(16)));

inline Words Load(const uint32_t* pixels) {
  Bytes bytes;
  std::memcpy(&bytes, pixels, sizeof bytes);
  return __builtin_convertvector(bytes, Words);
}

inline void Store(uint32_t* pixels, Words words) {
  Bytes bytes = __builtin_convertvector(words, Bytes);
  std::memcpy(pixels, &bytes, sizeof bytes);
}

inline Words All(uint32_t value) { return Words{} + static_cast<uint16_t>(value); }

// What two neighbours add to the colour between them, by the part of the second; all parts are of 256.
struct Weights {
  Words of[256];

  constexpr Weights() : of() {
    for (int part = 0; part < 256; part++) {
      auto l = static_cast<uint16_t>(256 - part), r = static_cast<uint16_t>(part);
      of[part] = Words{l, l, l, l, r, r, r, r};
    }
  }
};
constexpr Weights weights;

// Two rows, one pixel above the other.
inline Words Mix(const uint32_t* upper, const uint32_t* lower, uint32_t down) {
  return (Load(upper) * All(256 - down) + Load(lower) * All(down)) >> 8;
}

// The colour at a place between two columns and two rows.
inline uint32_t Blend(const uint32_t* upper, const uint32_t* lower, uint32_t right, uint32_t down) {
  Words columns = Mix(upper, lower, down) * weights.of[right];
  columns += __builtin_shuffle(columns, Words{4, 5, 6, 7, 4, 5, 6, 7});
  Bytes bytes = __builtin_convertvector(columns >> 8, Bytes);
  uint32_t pixel;
  std::memcpy(&pixel, &bytes, sizeof pixel);
  return pixel;
}

// Of 256, so that a product needs no division.
uint16_t Part(float value) { return static_cast<uint16_t>(Maths::Clamp01(value) * 256 + 0.5f); }

uint8_t Byte(float value) { return static_cast<uint8_t>(Maths::Clamp01(value) * 255 + 0.5f); }

// As a pixel in memory, whatever the machine's byte order.
uint32_t Pixel(uint8_t r, uint8_t g, uint8_t b, uint8_t a) {
  return std::bit_cast<uint32_t>(std::array<uint8_t, 4>{r, g, b, a});
}

// Puts pixels over others, tinted.
void Cover(uint32_t* target, const uint32_t* source, int32_t count, const Color& color, bool isTinted) {
  uint16_t alpha = Part(color.a);
  auto channel = [&](float value) { return static_cast<uint16_t>(Part(value) * alpha >> 8); };
  uint16_t r = channel(color.r), g = channel(color.g), b = channel(color.b);
  Words tint = {r, g, b, alpha, r, g, b, alpha};
  auto cover = [&](Words under, Words over) {
    if (isTinted) over = over * tint >> 8;
    Words covered = __builtin_shuffle(over, Words{3, 3, 3, 3, 7, 7, 7, 7});
    return over + ((under * (All(256) - covered - (covered >> 7)) + All(128)) >> 8);
  };
  int32_t i = 0;
  for (; i + 1 < count; i += 2) Store(target + i, cover(Load(target + i), Load(source + i)));
  if (i < count) {
    uint32_t under[2] = {target[i], 0}, over[2] = {source[i], 0};
    Store(under, cover(Load(under), Load(over)));
    target[i] = under[0];
  }
}

int32_t Wrap(int32_t value, int32_t count) {
  int32_t rest = value % count;
  return rest < 0 ? rest + count : rest;
}

// Where to look on one axis: the first of two neighbours, and the part of the second.
struct Spot {
  int32_t place;
  uint32_t part;
};

// A distance in 65536ths of a texel. Bounded, so that a whole row of steps adds up to a number that still
// fits; in this order the bounds catch what is no number too.
int64_t FineStep(float texels) { return std::llround(std::max(-1e8f, std::min(1e8f, texels)) * 65536.0); }
// A place, counted from the middle of the first texel.
int64_t Fine(float at) { return FineStep(at - 0.5f); }

inline Spot SpotAt(int64_t fine, int32_t from, int32_t to, bool repeats) {
  Spot spot = {static_cast<int32_t>(fine >> 16), static_cast<uint32_t>(fine >> 8 & 255)};
  if (repeats) return {Wrap(spot.place, to), spot.part};
  if (spot.place < from) return {from, 0};
  if (spot.place >= to - 1) return {to - 1, 0};
  return spot;
}

}  // namespace

const detail::MipMaps& Texture::MipMaps() const {
  if (mipMaps_) return *mipMaps_;
  auto maps = std::make_shared<detail::MipMaps>();
  maps->levels.push_back({width, height, width + 1, {}});
  detail::MipMaps::Level& full = maps->levels.front();
  full.pixels.reserve(size_t(full.stride) * height);
  for (int32_t y = 0; y < height; y++) {
    for (int32_t x = 0; x <= width; x++) {
      const uint8_t* from = &pixels[4 * (size_t(y) * width + x % width)];
      auto channel = [&](int i) { return static_cast<uint8_t>((from[i] * from[3] + 127) / 255); };
      full.pixels.push_back(Pixel(channel(0), channel(1), channel(2), from[3]));
    }
  }
  while (maps->levels.back().width > 1 || maps->levels.back().height > 1) {
    const detail::MipMaps::Level& from = maps->levels.back();
    int32_t w = (from.width + 1) / 2, h = (from.height + 1) / 2;
    detail::MipMaps::Level half{w, h, w + 1, {}};
    half.pixels.reserve(size_t(half.stride) * h);
    for (int32_t y = 0; y < h; y++) {
      const uint32_t* upper = &from.pixels[size_t(from.stride) * (2 * y)];
      const uint32_t* lower = 2 * y + 1 < from.height ? upper + from.stride : upper;
      for (int32_t x = 0; x < w; x++) {
        bool isLast = 2 * x + 1 >= from.width;
        half.pixels.push_back(Blend(upper + 2 * x, lower + 2 * x, isLast ? 0 : 128, 128));
      }
      half.pixels.push_back(half.pixels[size_t(half.stride) * y]);
    }
    maps->levels.push_back(std::move(half));
  }
  mipMaps_ = std::move(maps);
  return *mipMaps_;
}

Painter::Plane Painter::Plane::Through(const Vector2 (&points)[3], float a, float b, float c) {
  Vector2 p = points[1] - points[0], q = points[2] - points[0];
  float size = p.x * q.y - p.y * q.x;
  Plane plane;
  plane.x = ((b - a) * q.y - (c - a) * p.y) / size;
  plane.y = ((c - a) * p.x - (b - a) * q.x) / size;
  plane.start = a - plane.x * points[0].x - plane.y * points[0].y;
  return plane;
}

Painter::Fill Painter::Fill::Of(const engine::Texture& texture, const Rect& area, Vector2 corner,
                                Vector2 right, Vector2 down) {
  Fill fill;
  fill.texture = &texture;
  fill.area = area;
  float size = right.x * down.y - right.y * down.x;
  if (size == 0) return fill;
  // A point is corner + s * right + t * down; s and t run from 0 to 1 over the area.
  auto plane = [&](float x, float y, float start, float length) -> Plane {
    x *= length / size;
    y *= length / size;
    return {x, y, start - x * corner.x - y * corner.y};
  };
  fill.u = plane(down.y, -down.x, area.x, area.width);
  fill.v = plane(-right.y, right.x, area.y, area.height);
  return fill;
}

struct Painter::Sampler {
  const detail::MipMaps::Level* level = nullptr;
  float scale = 1;                   // from the texture's pixels to those of the level
  int32_t left, top, right, bottom;  // of the area, in the level
  bool isLevel = false;              // each row of the picture lies in one row of the texture
  bool isExact = false;              // pixel on pixel
  int32_t firstColumn = 0;           // for which the columns are prepared
};

Painter::Painter(engine::Texture& target)
    : target_(target), source_(target.width + 1), white_(target.width, ~0u), columns_(target.width + 1) {
  SetClip({0, 0, static_cast<float>(target.width), static_cast<float>(target.height)});
}

void Painter::SetClip(const Rect& clip) {
  auto edge = [](float at, int32_t size) { return Maths::Clamp(Maths::RoundToInt32(at), 0, size); };
  left_ = edge(clip.x, target_.width);
  top_ = edge(clip.y, target_.height);
  right_ = std::max(left_, edge(clip.x + clip.width, target_.width));
  bottom_ = std::max(top_, edge(clip.y + clip.height, target_.height));
  clip_ = {static_cast<float>(left_), static_cast<float>(top_), static_cast<float>(right_ - left_),
           static_cast<float>(bottom_ - top_)};
}

void Painter::Clear(const engine::Color& color) {
  uint32_t pixel = Pixel(Byte(color.r), Byte(color.g), Byte(color.b), 255);
  for (int32_t y = top_; y < bottom_; y++) {
    auto* row = reinterpret_cast<uint32_t*>(target_.pixels.data()) + size_t(target_.width) * y;
    std::fill(row + left_, row + right_, pixel);
  }
}

void Painter::ClearDepth() { depth_.assign(size_t(target_.width) * target_.height, 1); }

void Painter::Draw(const Rect& rect, const engine::Color& color) {
  Vector2 max = rect.Max();
  const Vector2 corners[] = {rect.Position(), {max.x, rect.y}, max, {rect.x, max.y}};
  Fill fill;
  fill.color = color;
  Draw(corners, fill);
}

void Painter::Draw(std::span<const Vector2> corners, const Fill& fill) {
  if (!(fill.color.a > 0) || corners.size() < 3) return;
  float min = corners[0].y, max = min;
  for (Vector2 corner : corners) {
    if (!std::isfinite(corner.x) || !std::isfinite(corner.y)) return;
    min = std::min(min, corner.y);
    max = std::max(max, corner.y);
  }
  auto first = [](float edge) { return Maths::ToInt32(std::ceil(edge - 0.5f)); };
  int32_t from = std::max(top_, first(min)), to = std::min(bottom_, first(max));
  if (from >= to) return;

  Sampler sampler;
  if (fill.texture) {
    if (fill.texture->width < 1 || fill.texture->height < 1) return;
    const auto& levels = fill.texture->MipMaps().levels;
    // How many of the texture's pixels go into one here, in the middle of the shape.
    Vector2 middle;
    for (Vector2 corner : corners) middle += corner / static_cast<float>(corners.size());
    float w = fill.w.At(middle), u = fill.u.At(middle) / w, v = fill.v.At(middle) / w;
    Vector2 across = Vector2{fill.u.x - u * fill.w.x, fill.v.x - v * fill.w.x} / w;
    Vector2 down = Vector2{fill.u.y - u * fill.w.y, fill.v.y - v * fill.w.y} / w;
    float texels = std::max(across.Length(), down.Length());
    int32_t last = static_cast<int32_t>(levels.size()) - 1;
    int32_t level = texels > 1 ? std::min(last, Maths::RoundToInt32(std::log2(texels))) : 0;
    sampler.level = &levels[level];
    sampler.scale = 1 / static_cast<float>(1 << level);

    auto edge = [&](float at, int32_t size) { return Maths::Clamp(Maths::ToInt32(at), 0, size); };
    Vector2 end = fill.area.Max() * sampler.scale;
    sampler.right = fill.repeats ? sampler.level->width : edge(std::ceil(end.x), sampler.level->width);
    sampler.bottom = fill.repeats ? sampler.level->height : edge(std::ceil(end.y), sampler.level->height);
    sampler.left = fill.repeats ? 0 : edge(fill.area.x * sampler.scale, sampler.level->width);
    sampler.top = fill.repeats ? 0 : edge(fill.area.y * sampler.scale, sampler.level->height);
    if (sampler.left >= sampler.right || sampler.top >= sampler.bottom) return;

    sampler.isLevel = fill.v.x == 0 && fill.u.y == 0 && fill.w.x == 0 && fill.w.y == 0;
    if (sampler.isLevel) {
      float left = corners[0].x, right = left;
      for (Vector2 corner : corners) {
        left = std::min(left, corner.x);
        right = std::max(right, corner.x);
      }
      int32_t end = std::min(right_, first(right));
      sampler.firstColumn = std::max(left_, first(left));
      if (sampler.firstColumn >= end) return;
      sampler.isExact = true;
      const float scale = sampler.scale / fill.w.start;
      int64_t at = Fine(fill.u.At({static_cast<float>(sampler.firstColumn) + 0.5f, 0}) * scale) + 128;
      const int64_t step = FineStep(fill.u.x * scale);
      for (int32_t i = 0; i < end - sampler.firstColumn; i++, at += step) {
        Spot spot = SpotAt(at, sampler.left, sampler.right, fill.repeats);
        columns_[i] = static_cast<uint32_t>(spot.place) << 8 | spot.part;
        sampler.isExact &= columns_[i] == columns_[0] + (static_cast<uint32_t>(i) << 8);
      }
      sampler.isExact &= (columns_[0] & 255) == 0;
    }
  }

  for (int32_t y = from; y < to; y++) {
    float middle = static_cast<float>(y) + 0.5f, left = INFINITY, right = -INFINITY;
    Vector2 a = corners.back();
    for (Vector2 b : corners) {
      if ((a.y <= middle) != (b.y <= middle)) {
        float x = a.x == b.x ? a.x : a.x + (middle - a.y) * (b.x - a.x) / (b.y - a.y);
        left = std::min(left, x);
        right = std::max(right, x);
      }
      a = b;
    }
    int32_t begin = std::max(left_, first(left)), end = std::min(right_, first(right));
    if (begin < end) Row(y, begin, end, fill, sampler);
  }
}

void Painter::Row(int32_t y, int32_t from, int32_t to, const Fill& fill, Sampler& sampler) {
  const int32_t count = to - from;
  const Vector2 start = {static_cast<float>(from) + 0.5f, static_cast<float>(y) + 0.5f};
  const uint32_t* source = white_.data();
  if (const detail::MipMaps::Level* level = sampler.level) {
    source = source_.data();
    auto row = [&](int32_t y) { return level->pixels.data() + size_t(level->stride) * y; };
    auto below = [&](int32_t y) { return y + 1 < level->height ? row(y + 1) : row(fill.repeats ? 0 : y); };
    if (sampler.isLevel) {
      const uint32_t* columns = columns_.data() + (from - sampler.firstColumn);
      Spot down = SpotAt(Fine(fill.v.At(start) / fill.w.start * sampler.scale) + 128, sampler.top,
                         sampler.bottom, fill.repeats);
      // All texels that the row needs, first between the two rows of the texture, then between the columns.
      const int32_t ends[] = {static_cast<int32_t>(columns[0] >> 8),
                              static_cast<int32_t>(columns[count - 1] >> 8)};
      const int32_t first = fill.repeats ? 0 : std::min(ends[0], ends[1]);
      const int32_t last = fill.repeats ? level->width : std::max(ends[0], ends[1]) + 1;
      const uint32_t* texels = row(down.place) + first;
      if (down.part != 0) {
        const uint32_t* lower = below(down.place) + first;
        mixed_.resize(std::max(mixed_.size(), size_t(last - first + 1)));
        // The last pair may overlap the one before.
        for (int32_t i = 0; i <= last - first; i += 2) {
          int32_t at = std::min(i, last - first - 1);
          Store(&mixed_[at], Mix(texels + at, lower + at, down.part));
        }
        texels = mixed_.data();
      }
      if (sampler.isExact) {
        source = texels + (ends[0] - first);
      } else {
        auto blend = [&](uint32_t column) {
          return Load(texels + ((column >> 8) - first)) * weights.of[column & 255];
        };
        for (int32_t i = 0; i < count; i += 2) {
          int32_t at = std::min(i, std::max(count - 2, 0));
          Words a = blend(columns[at]), b = blend(columns[std::min(at + 1, count - 1)]);
          Store(&source_[at], (__builtin_shuffle(a, b, Words{0, 1, 2, 3, 8, 9, 10, 11}) +
                               __builtin_shuffle(a, b, Words{4, 5, 6, 7, 12, 13, 14, 15})) >>
                                  8);
        }
      }
    } else {
      auto look = [&](int64_t u, int64_t v) {
        Spot across = SpotAt(u, sampler.left, sampler.right, fill.repeats);
        Spot down = SpotAt(v, sampler.top, sampler.bottom, fill.repeats);
        return Blend(row(down.place) + across.place, below(down.place) + across.place, across.part,
                     down.part);
      };
      float u = fill.u.At(start), v = fill.v.At(start), w = fill.w.At(start);
      if (fill.w.x == 0) {
        const float scale = sampler.scale / w;
        int64_t fineU = Fine(u * scale), fineV = Fine(v * scale);
        const int64_t stepU = FineStep(fill.u.x * scale);
        const int64_t stepV = FineStep(fill.v.x * scale);
        for (int32_t i = 0; i < count; i++, fineU += stepU, fineV += stepV) source_[i] = look(fineU, fineV);
      } else {
        for (int32_t i = 0; i < count; i++, u += fill.u.x, v += fill.v.x, w += fill.w.x) {
          const float scale = sampler.scale / w;
          source_[i] = look(Fine(u * scale), Fine(v * scale));
        }
      }
    }
  }
  if (fill.depth) {
    // What is hidden becomes clear.
    if (source != source_.data()) std::copy_n(source, count, source_.data());
    source = source_.data();
    float* depth = depth_.data() + size_t(target_.width) * y + from;
    float at = fill.depth->At(start);
    for (int32_t i = 0; i < count; i++, at += fill.depth->x) {
      if (at > depth[i]) {
        source_[i] = 0;
      } else if (fill.hides) {
        depth[i] = at;
      }
    }
  }
  auto* target = reinterpret_cast<uint32_t*>(target_.pixels.data()) + size_t(target_.width) * y + from;
  Cover(target, source, count, fill.color, fill.color != engine::Color::White());
}

}  // namespace engine
