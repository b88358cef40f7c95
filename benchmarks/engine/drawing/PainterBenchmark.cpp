/*
 * Times the painter alone, without a scene: it fills a 540 x 960 texture with 2,000 pictures, and
 * the argument picks how source pixels meet screen pixels.
 */
#include <benchmark/benchmark.h>

#include "engine/drawing/Painter.h"
#include "engine/scene/Client.h"
#include "engine/scene/Random.h"

namespace engine {
namespace {

// 2,000 pictures of 50 x 40 pixels each, as they are (0), at half size (1), at some other size (2) or turned
// (3).
void DrawPictures(benchmark::State& state) {
  Client client;
  Ref<Texture> picture = Texture::Create(128, 128);
  // The fixed seed gives the same picture in each run.
  Random random(1);
  for (uint8_t& byte : picture->pixels) byte = static_cast<uint8_t>(random.Int(0, 256));
  Ref<Texture> screen = Texture::Create(540, 960);
  Painter painter(*screen);
  // The source area grows while the target stays 50 x 40: scale 2 takes 100 x 80 pixels, 1.3 takes
  // 65 x 52.
  float scale = state.range(0) == 1 ? 2 : state.range(0) == 2 ? 1.3f : 1;
  Vector2 right = {50, state.range(0) == 3 ? 10.0f : 0}, down = {state.range(0) == 3 ? -10.0f : 0, 40};
  for (auto _ : state) {
    painter.Clear(Color::Black());
    for (int i = 0; i < 2000; i++) {
      // 49 and 91 share no divisor above 1... so the 2,000 corners all differ.
      Vector2 corner = {static_cast<float>(i % 49 * 10), static_cast<float>(i % 91 * 10)};
      const Vector2 corners[] = {corner, corner + right, corner + right + down, corner + down};
      painter.Draw(corners, Painter::Fill::Of(*picture, {4, 4, 50 * scale, 40 * scale}, corner, right, down));
    }
  }
  // An item is a pixel: 2,000 pictures of 50 * 40 = 2,000 pixels.
  state.SetItemsProcessed(state.iterations() * 2000 * 2000);
}
BENCHMARK(DrawPictures)->DenseRange(0, 3)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
