/*
 * Shows one of two sprites by a flag. UpdateData finds both sprites first and then passes the flag
 * to SetState, which an owner can call again on its own when the flag changes.
 */
#include "projects/traffic/screens/boxes/ItemResourceTraffic.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemResourceTraffic::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

void ItemResourceTraffic::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<std::string>(0), parameters.Get<std::string>(1), parameters.Get<bool>(),
             parameters);
}

void ItemResourceTraffic::UpdateData(const std::string& iconOn, const std::string& iconOff, bool newState,
                                     const Params& parameters) {
  if (view) view->index = transform->SiblingIndex();
  const auto find = [&](const std::string& path, int32_t place) {
    // An empty path means that the sprite itself was passed: place 0 holds the filled one, place 1
    // the empty one.
    return path.empty() ? parameters.Get<engine::Sprite>(place)
                        : engine::Resources::Load<engine::Sprite>(path);
  };
  spriteOn_ = find(iconOn, 0);
  spriteOff_ = find(iconOff, 1);
  SetState(newState);
}

void ItemResourceTraffic::SetState(bool newState) {
  ExtensionMethods::SafeSetSprite(icon, newState ? spriteOn_.Get() : spriteOff_.Get());
  // The state starts as false, so a new empty slot plays nothing and a new filled one plays
  // Select. Repeating a state sets the sprite but starts no animation.
  if (std::exchange(state_, newState) != newState)
    UTExtensions::SafeAnimate(view, newState ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
}

void ItemResourceTraffic::Describe(engine::Type& type) {
  type.Field("icon", &ItemResourceTraffic::icon);
  type.Field("view", &ItemResourceTraffic::view);
}
ENGINE_TYPE(ItemResourceTraffic)

}  // namespace Morvik
