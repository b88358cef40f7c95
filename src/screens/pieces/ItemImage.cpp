/*
 * Shows a picture as on or off and flies it from a given place to its own. AnimateMovingFrom notes
 * both ends and plays Click on the view; when that ends OnViewComplete starts Move, and after the
 * landing Custom1 plays before the action is called. Where SafeAnimate returns false, the next
 * step follows directly. isFlying_ ties the view's events to the flight, so a Click that ends
 * after its flight was ended starts nothing.
 */
#include "screens/pieces/ItemImage.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemImage::WhenEnabled() {
  // The view is looked up and connected once, though the item may be enabled many times.
  if (!std::exchange(init_, true)) {
    if (!view) view = object->GetBelow<UTView>();
    UTExtensions::SafeSetComplete(view, this, &ItemImage::OnViewComplete);
  }
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemImage::WhenDisabled() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  EndFlight();
}

void ItemImage::EndFlight() {
  if (!isFlying_) return;
  move_.Stop();
  Land();
  // A destroyed item is put in its place but calls nobody.
  if (!IsDestroyed()) ReportEnd();
}

void ItemImage::Initialize(const Params& parameters) {
  const std::string path = parameters.Get<std::string>();
  if (!path.empty()) ExtensionMethods::SafeSetSprite(Image(), path);
}

engine::Image* ItemImage::Image() {
  if (!image) image = object->GetBelow<engine::Image>(true);
  return image;
}

void ItemImage::SetSprites(engine::Sprite* onSprite, engine::Sprite* offSprite) {
  enableSprite = onSprite;
  disableSprite = offSprite;
}

void ItemImage::SetState(bool state, const std::string& newLabel) {
  ExtensionMethods::SafeSetText(label, newLabel);
  stateEnabled_ = state;
  if (!Image()) return;
  if (imageSwitchMode) {
    image->SetSprite(state ? enableSprite : disableSprite);
  } else {
    image->color.a = state ? 1 : 0;
  }
}

void ItemImage::SetPosition(const engine::Vector2& anchoredPosition) {
  As<engine::Rectangle>(transform)->SetAnchoredPosition(anchoredPosition);
}

void ItemImage::AnimateMovingFrom(const engine::Vector3& from, const std::string& newLabel,
                                  const engine::Event<>& onEnd) {
  OnEndMoveAction = onEnd;
  move_.Stop();
  // A flight that interrupts another keeps the home of the first; the present position would be a
  // point on the way.
  if (!std::exchange(isFlying_, true)) initialPosition_ = transform->Position() + offset;
  fromPosition_ = from + offset;
  transform->SetPosition(from);
  SetState(true, newLabel);
  // While the item is off it goes home at once, and the action is still called.
  if (!IsOn()) {
    Land();
    ReportEnd();
  } else if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Click)) {
    Start(Move(), &move_);
  }
}

void ItemImage::OnViewComplete(UTView* completed, UIAnimationEvent event) {
  if (completed != view.Get()) return;
  if (event == UIAnimationEvent::Click && isFlying_) {
    move_.Stop();
    Start(Move(), &move_);
  }
  // If a new flight has begun during Custom1, the stored action already belongs to that flight and
  // must wait for its end.
  if (event == UIAnimationEvent::Custom1 && !isFlying_) ReportEnd();
  if (event == UIAnimationEvent::Open || event == UIAnimationEvent::Custom1)
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Hold);
}

Routine ItemImage::Move() {
  constexpr int32_t steps = 100;
  transform->SetPosition(fromPosition_);
  co_await Seconds(1);
  for (int32_t step = 0; step <= steps; step++) {
    // Each step covers step / 100 of what is left: nothing at 0, half at 50 and all at 100. So the
    // picture starts slowly and still arrives.
    transform->Move((initialPosition_ - transform->Position()) * (static_cast<float>(step) / steps));
    co_await RealSeconds(0.01f);
  }
  transform->SetPosition(initialPosition_);
  co_await FrameEnd();
  Land();
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Custom1)) ReportEnd();
}

void ItemImage::Land() {
  isFlying_ = false;
  transform->SetPosition(initialPosition_);
}

void ItemImage::ReportEnd() {
  engine::Event<> action = OnEndMoveAction;  // it may begin the next flight
  action();
}

void ItemImage::Describe(engine::Type& type) {
  type.Field("image", &ItemImage::image);
  type.Field("label", &ItemImage::label);
  type.Field("imageSwitchMode", &ItemImage::imageSwitchMode);
  type.Field("enableSprite", &ItemImage::enableSprite);
  type.Field("disableSprite", &ItemImage::disableSprite);
  type.Field("offset", &ItemImage::offset);
  type.Field("view", &ItemImage::view);
}
ENGINE_TYPE(ItemImage)

}  // namespace Morvik
