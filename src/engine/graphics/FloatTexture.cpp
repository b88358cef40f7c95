/*
 * Makes tables of numbers and turns them into the bytes of an OpenEXR file and back. Reading goes
 * through Decode, which checks the size and the corner before it makes a texture; in memory the
 * numbers are floats, in the file halves.
 */
#include "engine/graphics/FloatTexture.h"

#include <ImfHeader.h>
#include <ImfRgbaFile.h>
#include <ImfStdIO.h>

#include <stdexcept>

#include "engine/objects/Ref.h"

namespace engine {

FloatTexture* FloatTexture::Create(int32_t width, int32_t height) {
  auto* texture = New<FloatTexture>();
  texture->width = std::max(width, 0);
  texture->height = std::max(height, 0);
  // Multiplied as size_t, since the product of two large sides can exceed 32 bits.
  texture->texels.resize(size_t(texture->width) * texture->height);
  return texture;
}

FloatTexture* FloatTexture::Read(const std::string& file) { return Decode(ReadBytes(file)); }

FloatTexture* FloatTexture::Decode(const std::string& bytes) {
  // Or a small file could ask for gigabytes.
  constexpr int maxVertices = 16384, maxFrames = 1024;
  // These limits hold for the whole library and must be set before the file is opened, which is
  // when its header is checked.
  Imf::Header::setMaxImageSize(maxVertices, maxFrames);
  Imf::Header::setMaxTileSize(maxVertices, maxFrames);

  Imf::StdISStream stream;
  stream.str(bytes);
  Imf::RgbaInputFile file(stream);
  const Imath::Box2i area = file.dataWindow();
  if (area.min.x != 0 || area.min.y != 0) throw std::runtime_error("The picture doesn't begin in its corner");
  // The window includes its last pixel: a maximum of 255 and 63 means 256 by 64 texels.
  FloatTexture* texture = Create(area.max.x + 1, area.max.y + 1);
  std::vector<Imf::Rgba> halves(texture->texels.size());
  // One pixel from column to column and `width` from row to row, the same layout as `texels`.
  file.setFrameBuffer(halves.data(), 1, texture->width);
  file.readPixels(0, area.max.y);
  for (size_t i = 0; i < halves.size(); i++) {
    texture->texels[i] = {halves[i].r, halves[i].g, halves[i].b, halves[i].a};
  }
  return texture;
}

std::string FloatTexture::EncodeExr() const {
  std::vector<Imf::Rgba> halves;
  for (const Color& texel : texels) halves.emplace_back(texel.r, texel.g, texel.b, texel.a);
  // The texels are open to change, and the writer reads width times height of them: missing ones
  // become 0, surplus ones are dropped.
  halves.resize(size_t(width) * height, {0, 0, 0, 0});
  Imf::Header header(width, height);
  header.compression() = Imf::ZIP_COMPRESSION;
  Imf::StdOSStream stream;
  {
    Imf::RgbaOutputFile file(stream, header, Imf::WRITE_RGBA);  // complete only when it is closed
    file.setFrameBuffer(halves.data(), 1, width);
    file.writePixels(height);
  }
  return stream.str();
}

ENGINE_ASSET(FloatTexture, ".exr")

}  // namespace engine
