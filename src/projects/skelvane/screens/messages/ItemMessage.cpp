/*
 * Shows a line of text for a set time and then removes itself. The view's animations drive its
 * life: Actuate leads to Open, and the end of Close destroys the item, so the callback has to be
 * in place before Initialize plays the first one.
 */
#include "projects/skelvane/screens/messages/ItemMessage.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/displays/InformerLine.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMessage::WhenCreated() {
  ListItem::WhenCreated();
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Actuate) view->PlayAnimation(UIAnimationEvent::Open);
    if (event == UIAnimationEvent::Close) DestroySelf();
  });
}

void ItemMessage::Initialize(const Params& parameters) {
  if (view) view->index = transform->SiblingIndex();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  // An inactive item gets neither text nor timer.
  if (!object->IsActive()) return;
  const InformerLine line = InformerLine::Read(parameters);
  ExtensionMethods::SafeSetText(textMessage, ExtensionMethods::Translate(line.textKey));
  ExtensionMethods::SafeSetColor(textMessage, line.color);
  ExtensionMethods::SafeSetSprite(imageBG, parameters.Get<std::string>(2));
  Start(CloseLater());
}

Routine ItemMessage::CloseLater() {
  co_await Seconds(defaultShowTime);
  // If Close can't be played, its callback won't come either, so the item goes at once.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Close)) DestroySelf();
}

void ItemMessage::Describe(engine::Type& type) {
  type.Field("textMessage", &ItemMessage::textMessage);
  type.Field("imageBG", &ItemMessage::imageBG);
  type.Field("defaultShowTime", &ItemMessage::defaultShowTime);
  type.Field("view", &ItemMessage::view);
}
ENGINE_TYPE(ItemMessage)

}  // namespace Morvik
