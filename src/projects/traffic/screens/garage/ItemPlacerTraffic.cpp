/*
 * Shows whether one grade is reached and plays the animations of its mark. The owner sets the
 * state and asks for animations, and an Open that ends runs on into Hold.
 */
#include "projects/traffic/screens/garage/ItemPlacerTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemPlacerTraffic::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ItemPlacerTraffic::OnViewComplete);
}

void ItemPlacerTraffic::Initialize(const Params&) {
  // The view gets the mark's place among its siblings as its index. The parameters are not used.
  if (view) view->index = transform->SiblingIndex();
}

void ItemPlacerTraffic::SetState(bool state) {
  for (engine::Image* image : imagesMain) ExtensionMethods::SafeSetGOstate(image, state);
  // Without the flag the backgrounds are left as they are, so a grade not yet reached can still
  // show its empty place.
  if (!hideBGOnDisableState) return;
  for (engine::Image* image : imagesBG) ExtensionMethods::SafeSetGOstate(image, state);
}

void ItemPlacerTraffic::Animate(UIAnimationEvent event) { UTExtensions::SafeAnimate(view, event); }

void ItemPlacerTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) source->PlayAnimation(UIAnimationEvent::Hold);
}

void ItemPlacerTraffic::Describe(engine::Type& type) {
  type.Field("imagesMain", &ItemPlacerTraffic::imagesMain);
  type.Field("imagesBG", &ItemPlacerTraffic::imagesBG);
  type.Field("hideBGOnDisableState", &ItemPlacerTraffic::hideBGOnDisableState);
  type.Field("view", &ItemPlacerTraffic::view);
}
ENGINE_TYPE(ItemPlacerTraffic)

}  // namespace Morvik
