#include "projects/minor/quenmar/screens/WindowMenuQuenmar.h"

#include <algorithm>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/minor/quenmar/screens/ItemMenuQuenmar.h"
#include "projects/minor/quenmar/screens/QuenmarMenu.h"

namespace Morvik::UI::QUENMAR {

void WindowMenuQuenmar::Init() {
  WindowQuenmar::Init();
  if (!IsPlaying()) return;
  const auto room = static_cast<int32_t>(rectTransform->Width() - static_cast<float>(3 * spacing));
  const int32_t width = room / 2;
  const float quarter = (rectTransform->Height() - static_cast<float>(5 * spacing)) * 0.25f;
  const auto height = static_cast<int32_t>(std::min(quarter, static_cast<float>(width)));
  const auto add = [&](const std::string& name, int32_t place, int32_t tileHeight, int32_t kind, int32_t x,
                       int32_t y) {
    const engine::Vector2 size{static_cast<float>(width), static_cast<float>(tileHeight)};
    auto* tile = ExtensionMethods::Create<ItemMenuQuenmar>(UIItemType::ItemMenu, rectTransform,
                                                           {place, size, QuenmarMenu{kind}});
    if (!tile) return;
    tile->object->name = name;
    tile->Rect()->SetAnchoredPosition({static_cast<float>(x), static_cast<float>(y)});
    items_.emplace_back(tile);
  };
  const int32_t column = room / 4 + spacing / 2;
  const int32_t pitch = height + spacing;
  for (int32_t j = 0; j < 2; j++)
    add("ItemL_" + std::to_string(j), 2 * j, 2 * height + spacing, j + 1, -column,
        pitch * 2 * (1 - j) - pitch);
  for (int32_t i = 0; i < 4; i++)
    add("ItemR_" + std::to_string(i), i, height, i + 3, column,
        (3 - i) * pitch + (-3 * height) / 2 - (3 * spacing) / 2);
}

void WindowMenuQuenmar::Describe(engine::Type& type) { type.Field("spacing", &WindowMenuQuenmar::spacing); }
ENGINE_TYPE(WindowMenuQuenmar)

}  // namespace Morvik::UI::QUENMAR
