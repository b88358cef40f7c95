/*
 * Draws a random picture: a grid of tinted pieces that is larger than the item, with large and
 * small soft spots. Initialize takes the look from the parameters, and Init, once, measures the
 * grid, mixes the colours and starts the drawing. Rows and small spots come in over several frames
 * through the repetitions of ItemQuenmar, so the sizes, counts and colours that Init works out
 * must stand before the first of these begins.
 */
#include "projects/minor/quenmar/screens/ItemFundo.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/toolkit/UTParams.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "ui/views/UTView.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::UI::QUENMAR {

using engine::Vector2;

namespace {

int32_t Random(int32_t limit) { return UTToolBox::GetRandom(limit); }
float Around(int32_t limit) { return static_cast<float>(UTToolBox::GetRandom(limit, true)); }

Vector2 Place(int32_t width, int32_t height) { return {Around(width), Around(height)}; }

void Turn(engine::Image* image, float degrees) { image->transform->SetLocalEulerAngles({0, 0, degrees}); }

}  // namespace

// Colours are mixed in Init, so a set-up after it no longer changes the palette of the pieces.
// Without a UTParams the look keeps its present values and the background isn't coloured.
void ItemFundo::Initialize(const Params& parameters) {
  rectTransform = gradientParent;  // whoever makes the item may set it up before its Init
  ItemQuenmar::Initialize(parameters);
  auto* bag = parameters.Get<UTParams>();
  if (!bag) return;
  // A sprite is loaded only for a mode given here; with none, AddPiece leaves the one of the
  // prefab.
  if (bag->Contains<Mode>()) {
    mode = bag->Get<Mode>();
    sprite_ = ResourcesLoader()->Load<engine::Sprite>("UI/Fundo_Mode_" + engine::ToText(mode));
  }
  customSize_ = bag->GetByID<Vector2>("CustomSize");
  colorBgr_ = bag->GetByID<engine::Color>("ColorBgr");
  colorGradBack_ = bag->GetByID<engine::Color>("ColorGradBack");
  colorGradFront_ = bag->GetByID<engine::Color>("ColorGradFront");
  colorMain_ = bag->GetByID<engine::Color>("ColorMain");
  View()->SetWidget("Background", colorBgr_, true);
}

// In the place of that of its base: the rectangle that takes the given size isn't the item's own.
void ItemFundo::Init() {
  // Marked before the work, so that a second call draws nothing more.
  if (std::exchange(inited, true)) return;
  rectTransform = gradientParent;
  MeasureGrid();
  MixColors();
  // The three repetitions run side by side, one step a frame. Empty leaves out the grid but not
  // the spots.
  if (mode != Mode::Empty) RepeatAction(rows_, 0);
  AddLargeSpots("Front_", colorGradFront_, false);
  AddLargeSpots("Back_", colorGradBack_, true);
  constexpr int32_t backBatches = 2, frontBatches = 6;
  RepeatCustomAction(
      {this, [this](int32_t, int32_t, float) { AddSmallSpots(gradientBackParent, minSide_ / 3, 0.2f); }},
      backBatches, 0);
  RepeatCustomAction(
      {this, [this](int32_t, int32_t, float) { AddSmallSpots(gradientFrontParent, minSide_ / 5, 0.035f); }},
      frontBatches, 0);
}

// For 1080 by 1920 and a random 0 the cell is 108. The width gets max(300, 360) / 108 = 3 extra
// columns, made 4 so that two whole ones lie on either side; the height gets 640 / 108 = 5, made
// 6. That gives 14 columns and 23 rows.
void ItemFundo::MeasureGrid() {
  width_ = static_cast<int32_t>(Rect()->Width());
  height_ = static_cast<int32_t>(Rect()->Height());
  minSide_ = std::min(width_, height_);
  maxSide_ = std::max(width_, height_);
  // A narrow item would have cells of no size.
  const int32_t cell = std::max(width_ / 10 + 10 * Random(width_ / 100), 1);
  baseSize = Vector2{1, 1} * static_cast<float>(cell);
  // Beyond the edges, and as many on either side.
  const auto beyond = [&](int32_t side) {
    const int32_t extra = std::max(300, side / 3) / cell;
    return extra + extra % 2;
  };
  const int32_t extraColumns = beyond(width_), extraRows = beyond(height_);
  columns_ = width_ / cell + extraColumns;
  rows_ = height_ / cell + extraRows;
  // The upper left cell: in the example x is -(1080 + 432) / 2 = -756 and y is (1920 + 648) / 2 -
  // 108 = 1176, before the random shift that each of them gets.
  startFrom_ = {
      static_cast<float>(-width_ - cell * extraColumns) / 2 + static_cast<float>(Random(cell / 2)),
      static_cast<float>(height_ + cell * extraRows) / 2 - baseSize.y + static_cast<float>(Random(cell / 2))};
}

// Main 0.2 and background 0.6 give a base of 0.4, and a light of 1.1 makes 0.44 of it. The base
// itself comes first, so the palette isn't empty even with a count of 0.
void ItemFundo::MixColors() {
  const engine::Color base{(colorMain_.r + colorBgr_.r) / 2, (colorMain_.g + colorBgr_.g) / 2,
                           (colorMain_.b + colorBgr_.b) / 2, (colorMain_.a + colorBgr_.a) / 2};
  colors_ = {base};
  for (int32_t i = 0; i < colorVarianceCount; i++) {
    // One factor for the three channels keeps their proportions until one is clamped; alpha stays
    // as it is.
    const float light = 1 + UTToolBox::GetRandomF(colorVarianceValue, true);
    const auto lit = [&](float channel) { return std::clamp(channel * light, 0.0f, 1.0f); };
    colors_.push_back({lit(base.r), lit(base.g), lit(base.b), base.a});
  }
}

// Spots

void ItemFundo::AddLargeSpots(const char* name, const engine::Color& color, bool isBehind) {
  for (int32_t i = 0; i < 2; i++) {
    engine::Image* spot = engine::Instantiate(gradientPrefab, rectTransform);
    spot->object->name = name + std::to_string(i);
    spot->rectangle->SetSizeDelta(
        {static_cast<float>(minSide_) + Around(minSide_ / 3), static_cast<float>(maxSide_) * 1.5f});
    spot->rectangle->SetAnchoredPosition(Place(width_ / 3, height_ / 4));
    Turn(spot, Around(90));
    spot->color = color;
    // Second among the siblings, so the first one keeps its place, and Back_1 comes to stand
    // before Back_0.
    if (isBehind) spot->transform->SetSiblingIndex(1);
  }
}

// A random part comes on top of 50, so a tiny item still gets spots. With a shorter side of 1080
// the given side is 360 for the back and 216 for the front.
void ItemFundo::AddSmallSpots(engine::Rectangle* parent, int32_t side, float alpha) {
  constexpr int32_t inBatch = 10, smallest = 50;
  for (int32_t i = 0; i < inBatch; i++) {
    engine::Image* spot = engine::Instantiate(gradientPrefabSmall, parent);
    spot->rectangle->SetSizeDelta(
        {static_cast<float>(Random(side) + smallest), static_cast<float>(Random(side) + smallest)});
    spot->rectangle->SetAnchoredPosition(Place(width_ / 2, height_ / 2));
    Turn(spot, Around(90));
    spot->color = engine::Color::Black().WithAlpha(alpha);
  }
}

// The grid

void ItemFundo::RepeatedAction(int32_t counter, int32_t, float) {
  constexpr float usualStroke = 10;
  const Vector2 pitch = baseSize + spacing;
  // An x of 0 stands for the usual stroke.
  const float stroke = customSize_.x != 0 ? customSize_.x : usualStroke;
  for (int32_t i = 0; i < columns_; i++) {
    const Vector2 place =
        startFrom_ + Vector2{pitch.x * static_cast<float>(i), -pitch.y * static_cast<float>(counter)};
    // The pattern repeats in blocks of 3 by 3 cells: upright wires start in row 0 at columns 0 and
    // 1, lying ones in column 0 at rows 0 and 1. The other cells get none, because a wire is three
    // pitches long. Its random shift goes along its own length.
    if (mode == Mode::Wires) {
      const Vector2 size{stroke, 3 * pitch.x};
      if (counter % 3 == 0 && i % 3 != 2) AddPiece(size, place + Vector2{0, Around(100)});
      if (counter % 3 != 2 && i % 3 == 0) AddPiece(size, place + Vector2{Around(100), 0}, -90);
    } else if (mode == Mode::Border) {
      // One stroke for each cell, by chance upright or lying.
      AddPiece(UTToolBox::_50x50() ? Vector2{stroke, baseSize.y} : Vector2{baseSize.x, stroke}, place);
    } else {
      AddPiece(baseSize, place);
    }
  }
}

void ItemFundo::AddPiece(const Vector2& size, const Vector2& place, float turn) {
  engine::Image* piece = engine::Instantiate(baseSquarePrefab, squaresParent);
  piece->rectangle->SetSizeDelta(size);
  piece->rectangle->SetAnchoredPosition(place);
  Turn(piece, turn);
  if (sprite_) piece->SetSprite(sprite_);
  // Takes a colour from the palette of MixColors, which therefore has to run before the first row.
  piece->color = ExtensionMethods::GetAtRandom(colors_);
  squares_.emplace_back(piece);
}

void ItemFundo::Describe(engine::Type& type) {
  type.Field("squaresParent", &ItemFundo::squaresParent);
  type.Field("gradientBackParent", &ItemFundo::gradientBackParent);
  type.Field("gradientFrontParent", &ItemFundo::gradientFrontParent);
  type.Field("gradientParent", &ItemFundo::gradientParent);
  type.Field("gradientPrefab", &ItemFundo::gradientPrefab);
  type.Field("gradientPrefabSmall", &ItemFundo::gradientPrefabSmall);
  type.Field("baseSquarePrefab", &ItemFundo::baseSquarePrefab);
  type.Field("spacing", &ItemFundo::spacing);
  type.Field("colorVarianceValue", &ItemFundo::colorVarianceValue);
  type.Field("colorVarianceCount", &ItemFundo::colorVarianceCount);
  type.Field("mode", &ItemFundo::mode);
}
ENGINE_TYPE(ItemFundo)

}  // namespace Morvik::UI::QUENMAR
