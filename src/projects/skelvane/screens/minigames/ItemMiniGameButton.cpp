#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void ItemMiniGameButton::Initialize(const Params& parameters) {
  index = parameters.Get<int32_t>();
  action = parameters.Get<Callback>();
  Unbind();
  button->clicked.Add(this, &ItemMiniGameButton::OnClick);
}

void ItemMiniGameButton::Unbind() { button->clicked.Remove(this, &ItemMiniGameButton::OnClick); }

void ItemMiniGameButton::OnClick() {
  Unbind();
  // A copy: the window may initialize this item again before the call returns.
  const Callback answer = action;
  answer(index);
}

void ItemMiniGameButton::Describe(engine::Type& type) { type.Field("button", &ItemMiniGameButton::button); }
ENGINE_TYPE(ItemMiniGameButton)

}  // namespace Morvik
