/*
 * Keeps a menu item in step with a timed event. Initialize takes the event from the parameters and
 * Init fills the icon and starts a countdown, which rewrites the name and the time each second.
 * When no time is left, the item destroys itself.
 */
#include "projects/crowd/screens/events/ItemEventCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/events/DataGameEvent.h"

namespace Morvik {

void ItemEventCrowd::Initialize(const Params& parameters) { Init(parameters.Get<DataGameEvent>()); }

void ItemEventCrowd::Init(DataGameEvent* event) {
  dataEvent_ = event;
  // Without an event nothing new is started, and a countdown that still runs ends at its next
  // check, as dataEvent_ is empty by then.
  if (!event) return;
  ExtensionMethods::SafeSetSprite(icon, event->Reference()->Icon());
  transform->SetSiblingIndex(0);
  // Init may be called again for another event; stopping the earlier countdown first leaves only
  // one to write the texts.
  StopUpdate();
  Start(CountDown(), &timeUpdate_);
}

Routine ItemEventCrowd::CountDown() {
  while (dataEvent_ && dataEvent_->TimeLeft() > 0) {
    // The language may have been changed.
    ExtensionMethods::SafeSetText(eventName, ExtensionMethods::Translate(dataEvent_->Reference()->Name()));
    ExtensionMethods::SafeSetText(timeLeftText, ExtensionMethods::ToTimeFull(dataEvent_->TimeLeft()));
    co_await Seconds(1);
  }
  // Also reached if the link has become empty during the wait.
  DestroySelf();
}

void ItemEventCrowd::StopUpdate() { timeUpdate_.Stop(); }

void ItemEventCrowd::OpenEventWindow() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::Event, UI()->CurrentPage(), dataEvent_});
}

void ItemEventCrowd::Describe(engine::Type& type) {
  type.Field("icon", &ItemEventCrowd::icon);
  type.Field("timeLeftText", &ItemEventCrowd::timeLeftText);
  type.Field("eventName", &ItemEventCrowd::eventName);
  type.Method("OpenEventWindow", &ItemEventCrowd::OpenEventWindow);
}
ENGINE_TYPE(ItemEventCrowd)

}  // namespace Morvik
