/*
 * Counts the cells of a page and gives the picture its fixed look. Init does both; IsInTextArea
 * answers from the areas alone, without the counts.
 */
#include "projects/minor/quenmar/screens/WindowBackgroundQuenmar.h"

#include <algorithm>

#include "core/toolkit/UTParams.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/objects/Type.h"
#include "projects/minor/quenmar/screens/ItemFundo.h"

namespace Morvik::UI::QUENMAR {

void WindowBackgroundQuenmar::Init() {
  WindowQuenmar::Init();
  // 1800 / 105 = 17 and two more make 19 columns; 3000 gives 30 rows. The counts come before the
  // return, so they hold without a picture too.
  width_ = static_cast<int32_t>(totalSize.x) / (itemSize + spacing) + 2;
  height_ = static_cast<int32_t>(totalSize.y) / (itemSize + spacing) + 2;
  if (!itemFundo || !IsPlaying()) return;
  // Black as the main colour halves the background's channels in the mix of ItemFundo, so the
  // wires are darker than the background. Of CustomSize only x counts there.
  UTParams* look = UTParams::New(ItemFundo::Mode::Wires)
                       ->AddByID("ColorBgr", UTToolBox::GetColor({0, 73, 126, 255}))
                       ->AddByID("ColorGradBack", UTToolBox::GetColor({0, 0, 0, 70}))
                       ->AddByID("ColorGradFront", UTToolBox::GetColor({0, 0, 0, 70}))
                       ->AddByID("ColorMain", UTToolBox::GetColor({0, 0, 0, 255}))
                       ->AddByID("CustomSize", engine::Vector2{4, 0});
  itemFundo->Initialize({look});
}

// The far ends are open: an area {2, 3, 4, 5} takes rows 2 to 5 and columns 3 to 7.
bool WindowBackgroundQuenmar::IsInTextArea(int32_t row, int32_t column) const {
  const auto x = static_cast<float>(row), y = static_cast<float>(column);
  return std::ranges::any_of(areas, [&](const engine::Vector4& area) {
    return x >= area.x && x < area.x + area.z && y >= area.y && y < area.y + area.w;
  });
}

void WindowBackgroundQuenmar::Describe(engine::Type& type) {
  type.Field("itemFundo", &WindowBackgroundQuenmar::itemFundo);
  type.Field("totalSize", &WindowBackgroundQuenmar::totalSize);
  type.Field("itemSize", &WindowBackgroundQuenmar::itemSize);
  type.Field("spacing", &WindowBackgroundQuenmar::spacing);
  type.Field("areas", &WindowBackgroundQuenmar::areas);
}
ENGINE_TYPE(WindowBackgroundQuenmar)

}  // namespace Morvik::UI::QUENMAR
