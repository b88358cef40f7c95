/*
 * Initialize either releases the tap or binds it anew and plays the opening animation.
 */
#include "projects/skelvane/screens/minigames/ItemMiniGameCloud.h"

#include "engine/objects/Type.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMiniGameCloud::Initialize(const Params& parameters) {
  // Returns before the base runs, so this call needs neither an index nor a callback.
  if (parameters.Get<bool>()) return Unbind();
  ItemMiniGameButton::Initialize(parameters);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemMiniGameCloud::Describe(engine::Type&) {}
ENGINE_TYPE(ItemMiniGameCloud)

}  // namespace Morvik
