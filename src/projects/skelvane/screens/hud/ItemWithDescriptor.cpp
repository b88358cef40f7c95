/*
 * Opens an item's pop-up for showTime seconds, and closes those of other items through a
 * HideDescriptor message that carries the opener's id.
 */
#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void ItemWithDescriptor::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ItemWithDescriptor::WhenEnabled() { ExtensionMethods::SafeSetGOstate(descriptor, false); }

void ItemWithDescriptor::Reaction(Message message, const Params& parameters) {
  // The opener receives its own message too; acting on it would stop the routine that has just
  // sent it.
  if (message != Message::HideDescriptor || parameters.Get<std::string>() == descriptorId_) return;
  showing_.Stop();
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

void ItemWithDescriptor::ShowDescriptor() {
  // A second press starts the time anew: with 2 seconds, presses at 0 and 1.5 close the pop-up at
  // 3.5, and not at 2 through the first routine.
  showing_.Stop();
  if (descriptor && object->IsActive()) Start(KeepDescriptorOpen(), &showing_);
}

Routine ItemWithDescriptor::KeepDescriptorOpen() {
  ExtensionsBase::Reaction(StaticType::UI, Message::HideDescriptor, {descriptorId_});
  ExtensionMethods::SafeSetGOstate(descriptor, true);
  co_await Seconds(showTime);
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

void ItemWithDescriptor::Describe(engine::Type& type) {
  type.Field("descriptor", &ItemWithDescriptor::descriptor);
  type.Field("descriptorText", &ItemWithDescriptor::descriptorText);
  type.Field("explanationText", &ItemWithDescriptor::explanationText);
  type.Field("showTime", &ItemWithDescriptor::showTime);
}
ENGINE_TYPE(ItemWithDescriptor)

}  // namespace Morvik
