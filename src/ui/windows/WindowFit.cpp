#include "ui/windows/WindowFit.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void WindowFit::EachFrame() {
  auto* page = As<engine::Rectangle>(transform);
  const engine::Rectangle* screen = page ? page->Outer() : nullptr;
  if (!screen || !window) return;
  constexpr float margins = 130;  // the title stands out at the top
  const float scale = std::min(1.0f, screen->Height() / (window->Height() + margins));
  const engine::Vector2 size = screen->Size() * (1 / scale - 1);
  if (scale == scale_ && size == extraSize_) return;
  scale_ = scale;
  extraSize_ = size;
  page->SetLocalScale({scale, scale, 1});
  page->SetSizeDelta(size);
}

void WindowFit::Describe(engine::Type& type) { type.Field("window", &WindowFit::window); }
ENGINE_TYPE(WindowFit)

}  // namespace Morvik
