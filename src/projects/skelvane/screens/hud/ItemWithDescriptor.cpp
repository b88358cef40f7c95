#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

namespace {

// The last icon that has shown its name.
struct NamedIcon {
  Link<ItemWithDescriptor> icon;
};

}  // namespace

void ItemWithDescriptor::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ItemWithDescriptor::WhenEnabled() {
  ExtensionMethods::SafeSetGOstate(descriptor, false);
  HideNameTag();
}

void ItemWithDescriptor::Reaction(Message message, const Params& parameters) {
  if (message != Message::HideDescriptor) return;
  HideNameTag();
  if (parameters.Get<std::string>() == descriptorId_) return;
  showing_.Stop();
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

void ItemWithDescriptor::SetName(const std::string& name) {
  for (engine::TextGraphic* text : {descriptorText.Get(), nameTag.Get(), nameTagSize.Get()})
    ExtensionMethods::SafeSetText(text, name);
}

void ItemWithDescriptor::ShowName() {
  if (nameTagSize && object->IsActive()) Start(ShowNameTag(), &naming_);
}

Routine ItemWithDescriptor::ShowNameTag() {
  while (IsOtherNamed()) co_await NextFrame();
  engine::Client::Current().Of<NamedIcon>().icon = this;
  MakeRoomForName();
  ExtensionMethods::SafeSetGOstate(nameTagSize, true);
  co_await Seconds(nameTime);
  ExtensionMethods::SafeSetGOstate(nameTagSize, false);
}

// They would lie over each other, also those of the two rows.
bool ItemWithDescriptor::IsOtherNamed() const {
  const ItemWithDescriptor* last = engine::Client::Current().Of<NamedIcon>().icon;
  return last && last != this && last->nameTagSize->object->IsActive();
}

void ItemWithDescriptor::HideNameTag() {
  naming_.Stop();
  ExtensionMethods::SafeSetGOstate(nameTagSize, false);
}

bool ItemWithDescriptor::IsExplained() const { return descriptor && descriptor->object->IsActive(); }

void ItemWithDescriptor::ShowDescriptor() {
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
  type.Field("nameTag", &ItemWithDescriptor::nameTag);
  type.Field("nameTagSize", &ItemWithDescriptor::nameTagSize);
  type.Field("nameTime", &ItemWithDescriptor::nameTime);
}
ENGINE_TYPE(ItemWithDescriptor)

}  // namespace Morvik
