/*
 * Hides a panel when it is created and again some time after a Subscribe message. The button sends
 * such a message to the UI subscribers, of which this panel is one.
 */
#include "projects/minor/wendrake/screens/PanelSubscribe.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::RESQUE {

void PanelSubscribe::WhenCreated() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionMethods::SafeSetGOstate(selfRect, false);
  UTExtensions::SafeSetPress(subscribeButton, this, &PanelSubscribe::OnSubscribe);
}

void PanelSubscribe::WhenStarted() { transform->SetSiblingIndex(INT32_MAX); }

void PanelSubscribe::OnSubscribe() { ExtensionsBase::Event(StaticType::UI, Message::Subscribe, {true}); }

void PanelSubscribe::Reaction(Message message, const Params& parameters) {
  if (message != Message::Subscribe) return;
  length = parameters.Get<int32_t>();
  // A length below 1 starts no countdown and leaves one that is under way alone.
  if (length < 1) return;
  // A new message replaces the old countdown. With 10 seconds, and 10 more asked for after 4, the
  // panel is hidden at 14 and not at 10.
  hiding_.Stop();
  Start(HideLater(), &hiding_);
}

Routine PanelSubscribe::HideLater() {
  co_await Seconds(static_cast<float>(length));
  ExtensionMethods::SafeSetGOstate(selfRect, false);
}

void PanelSubscribe::Describe(engine::Type& type) {
  type.Field("selfRect", &PanelSubscribe::selfRect);
  type.Field("subscribeButton", &PanelSubscribe::subscribeButton);
  type.Field("length", &PanelSubscribe::length);
}
ENGINE_TYPE(PanelSubscribe)

}  // namespace Morvik::UI::RESQUE
