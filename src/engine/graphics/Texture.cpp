/*
 * Turns PNG, JPEG and SVG pictures into RGBA pixels, writes PNG, and makes sprites from textures.
 * Decode reads the size from the head of the bytes and refuses a large one before any pixels are
 * made; then libpng or SDL decodes. A texture with a draw function keeps it, and AtScale draws and
 * stores a copy for each scale step, drawn again once the version has moved on.
 */
#include "engine/graphics/Texture.h"

#include <SDL2/SDL_image.h>
#include <png.h>

#include <cmath>
#include <stdexcept>

#include "engine/files/FileSystem.h"
#include "engine/graphics/Surfaces.h"
#include "engine/graphics/Svg.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// The caller must know that count bytes are there. The cast keeps a byte of 0x80 or more from
// turning negative, which would fill the upper bits.
uint32_t BigEndian(std::string_view bytes, size_t at, int count) {
  uint32_t number = 0;
  for (int i = 0; i < count; i++) number = number << 8 | static_cast<uint8_t>(bytes[at + i]);
  return number;
}

struct Size {
  uint32_t width = 0, height = 0;
};

// Read from the head of the file, before a small file makes the decoder ask for gigabytes.
Size SizeOf(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG\r\n\x1a\n") && bytes.size() >= 24) {
    return {BigEndian(bytes, 16, 4), BigEndian(bytes, 20, 4)};
  }
  if (bytes.starts_with("\xff\xd8\xff")) {
    // Each step needs nine bytes: two of marker, two of length, one of sample depth, then two each
    // of height and width.
    for (size_t at = 2; at + 9 <= bytes.size();) {
      uint32_t marker = BigEndian(bytes, at, 2);
      if (marker < 0xff00) break;
      // The frame header; the other three markers in its range are tables.
      if (marker >= 0xffc0 && marker <= 0xffcf && marker != 0xffc4 && marker != 0xffc8 && marker != 0xffcc) {
        return {BigEndian(bytes, at + 7, 2), BigEndian(bytes, at + 5, 2)};
      }
      // The length counts its own two bytes but not the marker: 16 means 18 bytes to the next one.
      // A doubled 0xff is filling, passed one byte at a time.
      at += marker == 0xffff ? 1 : 2 + BigEndian(bytes, at + 2, 2);
    }
    throw std::runtime_error("The JPEG picture is broken");
  }
  throw std::runtime_error("It is neither a PNG nor a JPEG picture");
}

png_image PngImage() {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  return image;
}

Texture* DecodePng(const std::string& bytes) {
  png_image image = PngImage();
  if (png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) {
    // Chosen between the two calls, so that libpng converts any kind of PNG to what Texture holds.
    image.format = PNG_FORMAT_RGBA;
    Texture* texture = Texture::Create(static_cast<int32_t>(image.width), static_cast<int32_t>(image.height));
    if (png_image_finish_read(&image, nullptr, texture->pixels.data(), 0, nullptr)) return texture;
  }
  throw std::runtime_error(std::string("The picture is broken: ") + image.message);
}

}  // namespace

Texture* detail::DecodeSurface(const std::string& bytes,
                               const std::function<SDL_Surface*(SDL_RWops*)>& decoder) {
  SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  Surface decoded(decoder(source), SDL_FreeSurface);
  SDL_RWclose(source);
  Surface surface(decoded ? SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                  SDL_FreeSurface);
  if (!surface) throw std::runtime_error(std::string("The picture is broken: ") + SDL_GetError());
  Texture* texture = Texture::Create(surface->w, surface->h);
  const auto* rows = static_cast<const uint8_t*>(surface->pixels);
  // Rows of a surface may be padded up to its pitch, those of a texture aren't, hence the copy row
  // by row.
  const size_t length = size_t{4} * surface->w;
  for (int y = 0; y < surface->h; y++) {
    std::copy_n(rows + size_t(surface->pitch) * y, length, texture->pixels.data() + length * y);
  }
  return texture;
}

Texture* Texture::Create(int32_t width, int32_t height) {
  auto* texture = New<Texture>();
  texture->width = width;
  texture->height = height;
  texture->pixels.resize(size_t{4} * width * height);
  return texture;
}

Texture* Texture::CreateScalable(std::function<Texture*(float scale)> draw) {
  Texture* texture = draw(1);
  // Moved only after the first call. The function must give a new texture each time, since this
  // one now owns it.
  texture->draw_ = std::move(draw);
  return texture;
}

Texture* Texture::CreateDeferred(int32_t width, int32_t height, std::function<Texture*(float scale)> draw) {
  auto* texture = New<Texture>();  // clear pixels need no memory
  texture->width = width;
  texture->height = height;
  texture->draw_ = std::move(draw);
  texture->isDeferred_ = true;
  return texture;
}

const Texture& Texture::AtScale(float pixelsPerTexel) const {
  if (!draw_) return *this;
  if (!(pixelsPerTexel > 0)) pixelsPerTexel = 1;
  // Four steps to each doubling, so that what grows and shrinks is drawn only a few times. Sides that are
  // multiples of 16 stay whole numbers down to a quarter.
  const float most =
      std::max(1.0f, std::floor(4.0f * maxScaledSide / static_cast<float>(std::max(width, height))) / 4);
  // For a longest side of 1000, most is floor(8.19) / 4 = 2.
  const float wanted = std::clamp(pixelsPerTexel, 0.125f, most);
  const float step = std::exp2(std::floor(std::log2(wanted))) / 4;
  // Wanted 1.3 gives a step of 0.25 and, rounded up, 1.5. The 0.05 allows a picture a trace too
  // small rather than a further step: 1.26 gives 1.25.
  const float scale = std::min(std::ceil(wanted / step - 0.05f) * step, most);
  if (scale == 1 && !isDeferred_) return *this;
  Ref<Texture>& scaled = scaled_[scale];
  if (!scaled || scaled->version_ != version_) {
    Texture* drawn = draw_(scale);
    // An older copy keeps its object and gets just the new pixels, so that whoever holds it sees
    // the change. If draw_ throws, the version stays behind and the next call tries again.
    if (!scaled) scaled = drawn;
    if (scaled != drawn) scaled->pixels.swap(drawn->pixels);
    scaled->version_ = version_;
  }
  return *scaled;
}

Texture* Texture::Read(const std::string& file) {
  return file.ends_with(".svg") ? Svg::Read(file)->Picture() : Decode(ReadBytes(file));
}

Texture* Texture::Decode(const std::string& bytes) {
  Size size = SizeOf(bytes);
  if (size.width > maxSide || size.height > maxSide) {
    throw std::runtime_error(
        Text::Format("The picture has {0} x {1} pixels; more than {2} a side can't be read", size.width,
                     size.height, maxSide));
  }
  // SizeOf has thrown for all but the two kinds, so what isn't PNG is JPEG here.
  return bytes.starts_with("\x89PNG") ? DecodePng(bytes) : detail::DecodeSurface(bytes, IMG_LoadJPG_RW);
}

std::string Texture::EncodePng() const {
  png_image image = PngImage();
  image.width = static_cast<uint32_t>(width);
  image.height = static_cast<uint32_t>(height);
  image.format = PNG_FORMAT_RGBA;
  std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), 0);
  png_alloc_size_t size = bytes.size();
  // size goes in as the room there is and comes out as the length written, to which the string is
  // then cut.
  if (!png_image_write_to_memory(&image, bytes.data(), &size, false, pixels.data(), 0, nullptr)) {
    throw std::runtime_error(image.message);
  }
  bytes.resize(size);
  return bytes;
}

ENGINE_ASSET(Texture, ".png", ".jpg", ".svg")

Sprite* Sprite::Create(Texture* texture) {
  return Create(texture, {0, 0, static_cast<float>(texture->width), static_cast<float>(texture->height)},
                {0.5f, 0.5f});
}

// The border and pixelsPerUnit keep their defaults.
Sprite* Sprite::Create(Texture* texture, const Rect& area, const Vector2& pivot) {
  auto* sprite = New<Sprite>();
  sprite->name = texture->name;
  sprite->texture = texture;
  sprite->area = area;
  sprite->pivot = pivot;
  return sprite;
}

Sprite* Sprite::Read(const std::string& file) { return Create(Texture::Read(file)); }

void Sprite::Describe(engine::Type& type) {
  type.Field("texture", &Sprite::texture);
  type.Field("area", &Sprite::area);
  type.Field("pivot", &Sprite::pivot);
  type.Field("border", &Sprite::border);
  type.Field("pixelsPerUnit", &Sprite::pixelsPerUnit);
}
ENGINE_TYPE(Sprite)
ENGINE_ASSET(Sprite, ".png", ".jpg", ".svg")

}  // namespace engine
