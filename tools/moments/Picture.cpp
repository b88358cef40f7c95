/*
 * Collects screens of clients and joins them into one JPEG. Take draws a client, shrinks the
 * result to the picture's height and keeps it; WriteJpeg lays the kept screens from left to right
 * in the order they were taken. Nothing is written to disk before that.
 */
#include "Picture.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

#include "engine/drawing/Drawing.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

constexpr int32_t jpegQuality = 90;
constexpr uint8_t gap[] = {0x15, 0x1a, 0x3d};  // the colour between two screens

// Each new pixel is the mean of those that it covers.
std::vector<uint8_t> Shrink(const engine::Texture& from, int32_t width, int32_t height) {
  // A step need not be whole: from 1440 to 960 it is 1.5, so the first new pixel takes all of
  // column 0 and half of column 1.
  const float stepX = static_cast<float>(from.width) / static_cast<float>(width);
  const float stepY = static_cast<float>(from.height) / static_cast<float>(height);
  std::vector<uint8_t> result;
  result.reserve(static_cast<size_t>(width) * height * 3);
  for (int32_t y = 0; y < height; y++) {
    // The limit keeps rounding from leading past the last row.
    const float top = static_cast<float>(y) * stepY,
                bottom = std::min(top + stepY, static_cast<float>(from.height));
    for (int32_t x = 0; x < width; x++) {
      const float left = static_cast<float>(x) * stepX,
                  right = std::min(left + stepX, static_cast<float>(from.width));
      float sum[3] = {}, area = 0;
      for (int32_t row = static_cast<int32_t>(top); static_cast<float>(row) < bottom; row++) {
        const float high =
            std::min(bottom, static_cast<float>(row + 1)) - std::max(top, static_cast<float>(row));
        for (int32_t column = static_cast<int32_t>(left); static_cast<float>(column) < right; column++) {
          const float wide =
              std::min(right, static_cast<float>(column + 1)) - std::max(left, static_cast<float>(column));
          // Four bytes a pixel are read, but only the first three are kept.
          const uint8_t* pixel = &from.pixels[(static_cast<size_t>(row) * from.width + column) * 4];
          for (int32_t i = 0; i < 3; i++) sum[i] += pixel[i] * high * wide;
          area += high * wide;
        }
      }
      for (const float each : sum) result.push_back(static_cast<uint8_t>(std::lround(each / area)));
    }
  }
  return result;
}

}  // namespace

void Picture::Take(engine::Client& client) {
  engine::Client::Scope scope(client);
  const engine::Texture& seen = client.Of<engine::Drawing>().Draw();
  if (!client.Of<engine::Drawing>().CanDraw()) throw std::runtime_error("There is no way to draw here");
  // Keeps the proportions at full height: 1080 by 1920 becomes 303 by 540. Wider screens are
  // squeezed into 960.
  const int32_t wide = std::min(width, height * seen.width / seen.height);
  screens_.push_back({wide, height, Shrink(seen, wide, height)});
}

void Picture::WriteJpeg(const std::string& file) const {
  std::vector<uint8_t> pixels;
  for (int32_t i = 0; i < width * height; i++) pixels.insert(pixels.end(), std::begin(gap), std::end(gap));
  int32_t free = width;
  for (const Screen& screen : screens_) free -= screen.width;
  int32_t left = 0;
  for (size_t n = 0; n < screens_.size(); n++) {
    const Screen& screen = screens_[n];
    for (int32_t y = 0; y < height; y++)
      std::copy_n(&screen.pixels[static_cast<size_t>(y) * screen.width * 3], screen.width * 3,
                  &pixels[(static_cast<size_t>(y) * width + left) * 3]);
    // Shares the free width among the gaps. Three screens of 303 leave 51, so each gap is 25 and
    // they start at 0, 328 and 656. The last screen adds no gap, which also avoids a division by
    // zero when there is just one.
    left += screen.width + (n + 1 < screens_.size() ? free / static_cast<int32_t>(screens_.size() - 1) : 0);
  }
  // The surface uses the pixels without copying them, so they must outlive it.
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 24, width * 3, SDL_PIXELFORMAT_RGB24),
      SDL_FreeSurface);
  if (!surface || IMG_SaveJPG(surface.get(), file.c_str(), jpegQuality) != 0)
    throw std::runtime_error(file + " can't be written: " + SDL_GetError());
}

}  // namespace Morvik
