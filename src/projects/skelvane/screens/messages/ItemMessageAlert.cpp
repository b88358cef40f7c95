/*
 * Keeps a short message over a moving sender and clamps it to the margins of the screen while he
 * is outside, with an arrow turned along the line between both. ShowMessage fills it and starts
 * the timer, EachFrame places it anew. It ends by the timer, by being disabled or by a request for
 * another message.
 */
#include "projects/skelvane/screens/messages/ItemMessageAlert.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/screens/messages/ReferenceMessage.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMessageAlert::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) DestroySelf();
  });
}

// The HUD is hidden when the match ends, and would show the message again in the next one.
void ItemMessageAlert::WhenDisabled() { DestroySelf(); }

void ItemMessageAlert::Initialize(const Params& parameters) {
  ShowMessage(parameters.Get<ReferenceMessage>(), parameters.Get<engine::Transform>());
}

void ItemMessageAlert::Reaction(Message message, const Params&) {
  if (message == Message::BattleMessageRequest) DestroySelf();
}

void ItemMessageAlert::ShowMessage(ReferenceMessage* message, engine::Transform* from) {
  // Without a record all stays as it was, a running timer included.
  if (!message) return;
  from_ = from;
  ExtensionMethods::SafeSetGOstate(captionText, message->hasMessageCaption);
  ExtensionMethods::SafeSetText(captionText, ExtensionMethods::Translate(message->GetMessageKey()));
  ExtensionMethods::SafeSetSprite(messageIcon, message->GetIcon());
  if (messageIcon) messageIcon->SetEnabled(message->hasMessageIcon);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  // The timer of an earlier message would otherwise close this one too soon.
  closing_.Stop();
  Start(CloseLater(), &closing_);
}

Routine ItemMessageAlert::CloseLater() {
  co_await Seconds(showTime);
  // The callback from WhenStarted destroys it after the animation; without an animation that has
  // to happen here.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) DestroySelf();
}

void ItemMessageAlert::EachFrame() {
  if (!from_) return;
  auto* own = As<engine::Rectangle>(transform);
  const engine::Vector2 size = own->Outer()->Size();
  const engine::Vector2 wanted =
      ExtensionsSkelvane::ToUIOnScreen(from_->Position(), own->Outer()->Area(), 256);
  // A place within the `down` margins is kept exactly. With a length of 1920 and margins of 128,
  // 2000 becomes 1792 and -50 becomes 128. `up` only counts for a place that is already below
  // `down`.
  const auto keepInside = [](float place, float length, float down, float up) {
    return place >= down && place <= length - down ? place : std::min(std::max(place, up), length - down);
  };
  const engine::Vector2 place{keepInside(wanted.x, size.x, offsetDown.x, offsetUp.x),
                              keepInside(wanted.y, size.y, offsetDown.y, offsetUp.y)};
  const engine::Vector2 shift = place - wanted;
  // The exact comparison works because an unclamped place is returned unchanged. The angle is
  // counted from straight up: a sender at 2000, held at 1792 on the same height, gives a shift of
  // (-208, 0) and so 90 degrees.
  const float angle = place == wanted ? 0 : std::atan2(-shift.x, shift.y) * engine::Maths::radiansToDegrees;
  rotator->SetLocalEulerAngles({0, 0, angle});
  own->SetAnchoredPosition(place);
}

void ItemMessageAlert::Describe(engine::Type& type) {
  type.Field("messageIcon", &ItemMessageAlert::messageIcon);
  type.Field("captionText", &ItemMessageAlert::captionText);
  type.Field("view", &ItemMessageAlert::view);
  type.Field("showTime", &ItemMessageAlert::showTime);
  type.Field("rotator", &ItemMessageAlert::rotator);
  type.Field("offsetDown", &ItemMessageAlert::offsetDown);
  type.Field("offsetUp", &ItemMessageAlert::offsetUp);
}
ENGINE_TYPE(ItemMessageAlert)

}  // namespace Morvik
