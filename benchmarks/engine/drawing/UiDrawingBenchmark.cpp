/*
 * Measures what a screen full of unchanging widgets costs per frame. Argument 0 times the client's
 * frame alone and argument 1 adds recording the picture, so the difference between them is the
 * price of looking.
 */
#include <benchmark/benchmark.h>

#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {
namespace {

// A frame with 2,000 visible widgets at 540 x 960, of which nothing changed: 1,000 sliced pictures with a
// label of ten letters each, looked at (1) or not (0).
void ShowWidgets(benchmark::State& state) {
  Client client;
  client.Of<Screen>().width = 540;
  client.Of<Screen>().height = 960;
  auto* canvas = SceneObject::Create<Rectangle>("canvas");
  canvas->Add<Canvas>();
  Ref<Sprite> sprite = Sprite::Create(Texture::Create(64, 64));
  std::fill(sprite->texture->pixels.begin(), sprite->texture->pixels.end(), uint8_t{200});
  // Leaves a middle of 32 x 32 of the 64 x 64 pixels between the borders.
  sprite->border = {16, 16, 16, 16};
  auto add = [](const char* name, Transform* parent, Vector2 corner) {
    auto* rectangle = As<Rectangle>(SceneObject::Create<Rectangle>(name, parent)->transform);
    // With anchors and pivot in the same corner, the position is simply the distance from that
    // corner of the parent.
    rectangle->SetAnchors({0, 0}, {0, 0});
    rectangle->SetPivot({0, 0});
    rectangle->SetAnchoredPosition(corner);
    rectangle->SetSize({200, 90});
    return rectangle;
  };
  for (int i = 0; i < 1000; i++) {
    // Ten columns and 100 rows. The steps of 88 and 18 are smaller than a button of 200 x 90, so
    // neighbours overlap.
    Vector2 corner = {static_cast<float>(i % 10 * 88), static_cast<float>(i / 10 * 18)};
    Rectangle* button = add("button", canvas->transform, corner);
    auto* image = button->object->Add<Image>();
    image->SetSprite(sprite);
    image->kind = ImageKind::Sliced;
    auto* label = add("label", button, {20, 20})->object->Add<Label>();
    label->SetText("Button " + std::to_string(i + 100));
    label->color = Color::Black();
  }
  // The new widgets get their first frame before the timing; what is measured is a frame in which
  // they stay as they are.
  client.Frame(0.02);
  for (auto _ : state) {
    client.Frame(0.02);
    if (state.range(0)) client.Of<Drawing>().Record(Detail::Plain);
  }
}
BENCHMARK(ShowWidgets)->DenseRange(0, 1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
