/*
 * Builds the six tiles of the menu and fits them to the window again when its size changes. Places
 * works from size_, so Init and EachFrame set that first. The tiles and their places share one
 * order, tall ones before low ones.
 */
#include "projects/minor/quenmar/screens/WindowMenuQuenmar.h"

#include <algorithm>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/minor/quenmar/screens/ItemMenuQuenmar.h"
#include "projects/minor/quenmar/screens/QuenmarMenu.h"

namespace Morvik::UI::QUENMAR {

namespace {

constexpr int32_t tallTiles = 2, lowTiles = 4;

}  // namespace

void WindowMenuQuenmar::Init() {
  WindowQuenmar::Init();
  if (!IsPlaying()) return;
  size_ = rectTransform->Size();
  const std::vector<Place> places = Places();
  // Entries begin at 1, as 0 is None. The index given to a tile is the row of low tiles beside
  // which it begins: 0 and 2 for the tall ones, 0 to 3 for the low ones.
  for (int32_t i = 0; i < tallTiles + lowTiles; i++) {
    const bool isTall = i < tallTiles;
    const int32_t row = isTall ? i : i - tallTiles;
    auto* tile = ExtensionMethods::Create<ItemMenuQuenmar>(
        UIItemType::ItemMenu, rectTransform, {isTall ? 2 * row : row, places[i].size, QuenmarMenu{i + 1}});
    // A null is kept as well, so that the numbers go on matching those of Places.
    items_.emplace_back(tile);
    if (!tile) continue;
    tile->object->name = (isTall ? "ItemL_" : "ItemR_") + std::to_string(row);
    tile->Rect()->SetAnchoredPosition(places[i].position);
  }
}

// For 1080 by 1920 and a spacing of 50 the width is 465, the height 417 and the pitch 467. Tall
// tiles are 884 high, at y = 467 and -467; low ones are at 701, 234, -233 and -700. Both columns
// thus reach to about 909 above the middle.
std::vector<WindowMenuQuenmar::Place> WindowMenuQuenmar::Places() const {
  const auto room = static_cast<int32_t>(size_.x - static_cast<float>(3 * spacing));
  const int32_t width = room / 2;
  const float quarter = (size_.y - static_cast<float>(5 * spacing)) * 0.25f;
  // A low tile is never higher than wide; in a slim window this leaves more room above and below.
  const auto height = static_cast<int32_t>(std::min(quarter, static_cast<float>(width)));
  const int32_t column = room / 4 + spacing / 2;
  const int32_t pitch = height + spacing;
  const auto vector = [](int32_t x, int32_t y) {
    return engine::Vector2{static_cast<float>(x), static_cast<float>(y)};
  };
  std::vector<Place> places;
  for (int32_t j = 0; j < tallTiles; j++)
    places.push_back({vector(width, 2 * height + spacing), vector(-column, pitch * 2 * (1 - j) - pitch)});
  for (int32_t i = 0; i < lowTiles; i++)
    places.push_back(
        {vector(width, height), vector(column, (3 - i) * pitch + (-3 * height) / 2 - (3 * spacing) / 2)});
  return places;
}

// The screen may be turned.
void WindowMenuQuenmar::EachFrame() {
  WindowQuenmar::EachFrame();
  if (items_.empty() || rectTransform->Size() == size_) return;
  size_ = rectTransform->Size();
  const std::vector<Place> places = Places();
  for (size_t i = 0; i < items_.size(); i++) {
    if (!items_[i]) continue;
    items_[i]->Resize(places[i].size);
    items_[i]->Rect()->SetAnchoredPosition(places[i].position);
  }
}

void WindowMenuQuenmar::Describe(engine::Type& type) { type.Field("spacing", &WindowMenuQuenmar::spacing); }
ENGINE_TYPE(WindowMenuQuenmar)

}  // namespace Morvik::UI::QUENMAR
