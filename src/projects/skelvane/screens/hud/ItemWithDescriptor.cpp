#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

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

// They would lie over each other.
bool ItemWithDescriptor::IsOtherNamed() const {
  return std::ranges::any_of(transform->Parent()->Children(), [](engine::Transform* each) {
    const auto* item = each->object->Get<ItemWithDescriptor>();
    return item && item->nameTagSize && item->nameTagSize->object->IsActive();
  });
}

Routine ItemWithDescriptor::ShowNameTag() {
  while (IsOtherNamed()) co_await NextFrame();
  ExtensionMethods::SafeSetGOstate(nameTagSize, true);
  co_await Seconds(nameTime);
  ExtensionMethods::SafeSetGOstate(nameTagSize, false);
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
