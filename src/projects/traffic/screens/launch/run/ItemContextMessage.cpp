/*
 * Shows the text of an IContextMessage at the screen position of its world point. Initialize
 * subscribes to the message's events, places the item and may start a timer; EachFrame then glides
 * it after the point while it is visible. The context ties all this together: DestroySelf
 * unsubscribes and clears it, whether the message, the timer or a missing context asked for the
 * end.
 */
#include "projects/traffic/screens/launch/run/ItemContextMessage.h"

#include "combat/interaction/IContextMessage.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik::UI::ZINTHAR {

void ItemContextMessage::WhenCreated() {
  UTItem::WhenCreated();
  UTExtensions::SafeSetComplete(view, this, &ItemContextMessage::OnViewEnds);
}

void ItemContextMessage::WhenEnabled() {
  UTItem::WhenEnabled();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemContextMessage::Initialize(const Params& parameters) {
  UTItem::Initialize(parameters);
  // Initialize can run again with another message, so the handlers on the former one are removed
  // before context_ is replaced.
  Unsubscribe();
  context_ = parameters.Get<IContextMessage>();
  if (!context_) return DestroySelf();
  visible_ = alwaysVisible;
  context_->OnSetVisible().Add(this, &ItemContextMessage::OnSetVisible);
  context_->OnDestroyObject().Add(this, &ItemContextMessage::DestroySelf);
  context_->OnUpdate().Add(this, &ItemContextMessage::OnUpdate);
  Apply();
  // Apply has just set this to visible_. It is taken back so that the item lets the pointer
  // through until its view has finished opening, or until OnSetVisible sets it.
  if (alpha) alpha->blocksPointer = false;
  OnUpdate(0);
  if (auto* parent = As<engine::Rectangle>(transform->Parent())) size_ = {parent->Width(), parent->Height()};
  // Puts it at the point straight away; EachFrame alone would let it glide in from wherever it was
  // created.
  if (visible_) rectTransform->SetAnchoredPosition(Place());
  // A time of 0 or less starts no timer, and the message stays until something else ends it.
  if (context_->DestroyTime() > 0) Start(DestroyTimer(context_->DestroyTime()));
}

void ItemContextMessage::Unsubscribe() {
  if (!context_) return;
  context_->OnSetVisible().RemoveAll(this);
  context_->OnDestroyObject().RemoveAll(this);
  context_->OnUpdate().RemoveAll(this);
}

Routine ItemContextMessage::DestroyTimer(float time) {
  co_await engine::Seconds(time);
  DestroySelf();
}

void ItemContextMessage::DestroySelf() {
  // Must come before context_ is cleared, because Unsubscribe finds the events through it.
  Unsubscribe();
  context_ = nullptr;
  UTItem::DestroySelf();
}

// What the driver touches and he himself take turns in moving the point.
void ItemContextMessage::EachFrame() {
  if (!context_ || !visible_) return;
  constexpr float glideSpeed = 10;  // in a second, times what is left of the way
  // A frame of 0.02 s covers 0.2 of what is left: of 100 units it moves 20, then 16 in the next
  // such frame.
  const float part = engine::Client::Current().clock.Delta() * glideSpeed;
  rectTransform->SetAnchoredPosition(engine::Maths::Lerp(rectTransform->AnchoredPosition(), Place(), part));
}

engine::Vector2 ItemContextMessage::Place() {
  const engine::Vector2 place = ExtensionMethods::From3DToUI(context_->Pos3D(), MainCamera());
  // The projected place is scaled by the parent's size: (0.5, 0.5) in a parent of 1000 by 600
  // gives (500, 300), and the offset of 148 lowers that to (500, 152).
  return {place.x * size_.x, place.y * size_.y - posYOffset};
}

void ItemContextMessage::Apply() {
  if (!alpha) return;
  alpha->blocksPointer = visible_;
  alpha->alpha = visible_ ? 1 : 0;
}

void ItemContextMessage::OnSetVisible(bool state) {
  // A request to hide has no effect while alwaysVisible is set.
  visible_ = state || alwaysVisible;
  if (alpha) alpha->blocksPointer = visible_;
}

void ItemContextMessage::OnUpdate(float) {
  ExtensionMethods::SafeSetText(textMessage, ExtensionMethods::Translate(context_->Message()));
}

void ItemContextMessage::OnViewEnds(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open || event == UIAnimationEvent::Close) Apply();
}

void ItemContextMessage::Describe(engine::Type& type) {
  type.Field("textMessage", &ItemContextMessage::textMessage);
  type.Field("maxShowTime", &ItemContextMessage::maxShowTime);
  type.Field("posYOffset", &ItemContextMessage::posYOffset);
  type.Field("alpha", &ItemContextMessage::alpha);
  type.Field("view", &ItemContextMessage::view);
  type.Field("alwaysVisible", &ItemContextMessage::alwaysVisible);
}
ENGINE_TYPE(ItemContextMessage)

}  // namespace Morvik::UI::ZINTHAR
