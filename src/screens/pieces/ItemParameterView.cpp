/*
 * Keeps a label over a point of the world and plays its animations. Initialize fills it and places
 * it at once, then EachFrame moves it along with the point and the camera. Animate stores an
 * action that OnViewComplete calls when the view reports an end, which needs the connection made
 * in WhenStarted.
 */
#include "screens/pieces/ItemParameterView.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void ItemParameterView::WhenStarted() {
  UTExtensions::SafeSetComplete(view, this, &ItemParameterView::OnViewComplete);
}

void ItemParameterView::Initialize(const Params& parameters) {
  ExtensionMethods::SafeSetSprite(icon, parameters.Get<std::string>(0));
  ExtensionMethods::SafeSetText(name, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
  ExtensionMethods::SafeSetText(value, parameters.Get<std::string>(2));
  if (parameters.Get<bool>(0)) {
    ExtensionMethods::SafeSetColor(name, parameters.Get<engine::Color>(0));
    ExtensionMethods::SafeSetColor(value, parameters.Get<engine::Color>(1));
  }
  pointTrs_ = parameters.Get<engine::Transform>();
  posOffset = parameters.Get<engine::Vector2>();
  UpdatePosition();
  ExtensionMethods::SafeSetGOstate(imageBG, parameters.Get<bool>(1));
}

// If the point is gone the item stays where it was last put.
void ItemParameterView::UpdatePosition() {
  // There is no camera between two scenes.
  if (!pointTrs_ || !OptionalServices::MainCamera()) return;
  if (!parentRect_) parentRect_ = As<engine::Rectangle>(transform->Parent());
  if (!parentRect_) return;
  const engine::Vector2 share = ExtensionMethods::From3DToUI(pointTrs_->Position(), MainCamera());
  const engine::Vector2 size = parentRect_->Area().Size();
  // The share is scaled to the parent: 0.5 and 0.25 in a parent of 1920 by 1080, with a height
  // offset of 40, give 960 and 270 + 40 = 310.
  As<engine::Rectangle>(transform)->SetAnchoredPosition({share.x * size.x, share.y * size.y + posOffset.y});
}

void ItemParameterView::Animate(UIAnimationEvent event, const engine::Event<>& onComplete) {
  // Stored before the animation starts, so that one that ends at once finds it. An action still
  // waiting is replaced without being called.
  onAnimComplete_ = onComplete;
  UTExtensions::SafeAnimate(view, event);
}

void ItemParameterView::OnViewComplete(UTView*, UIAnimationEvent) {
  engine::Event<> action = std::exchange(onAnimComplete_, {});  // it may begin the next animation
  action();
}

void ItemParameterView::Describe(engine::Type& type) {
  type.Field("icon", &ItemParameterView::icon);
  type.Field("imageBG", &ItemParameterView::imageBG);
  type.Field("name", &ItemParameterView::name);
  type.Field("value", &ItemParameterView::value);
  type.Field("posOffset", &ItemParameterView::posOffset);
  type.Field("view", &ItemParameterView::view);
}
ENGINE_TYPE(ItemParameterView)

}  // namespace Morvik
