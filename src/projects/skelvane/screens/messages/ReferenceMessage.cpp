#include "projects/skelvane/screens/messages/ReferenceMessage.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

std::string ReferenceMessage::GetMessageKey() const { return ExtensionMethods::GetAtRandom(messages); }

void ReferenceMessage::Keys(RecordKeys& keys) {
  ReferenceIcon::Keys(keys);
  keys("hasButtonIcon", hasButtonIcon);
  keys("hasMessageIcon", hasMessageIcon);
  keys("hasButtonCaption", hasButtonCaption);
  keys("hasMessageCaption", hasMessageCaption);
  keys("hasButtonBG", hasButtonBG);
  keys("messageTypeOnClick", messageTypeOnClick);
  keys("team", team);
  if (keys.IsReading()) {
    messages = ExtensionsBase::Extract<std::vector<std::string>>(keys.dictionary, "messages");
  } else {
    keys.Write("messages", messages);
  }
}

void ReferenceMessage::Describe(engine::Type& type) {
  type.Field("hasButtonIcon", &ReferenceMessage::hasButtonIcon);
  type.Field("hasButtonCaption", &ReferenceMessage::hasButtonCaption);
  type.Field("hasButtonBG", &ReferenceMessage::hasButtonBG);
  type.Field("hasMessageIcon", &ReferenceMessage::hasMessageIcon);
  type.Field("hasMessageCaption", &ReferenceMessage::hasMessageCaption);
  type.Field("messageTypeOnClick", &ReferenceMessage::messageTypeOnClick);
  type.Field("team", &ReferenceMessage::team);
  type.Field("messages", &ReferenceMessage::messages);
}
ENGINE_TYPE(ReferenceMessage)

std::vector<Ref<ReferenceMessage>> ReferenceMessages::GetMessagesByTeam(int32_t team) const {
  std::vector<Ref<ReferenceMessage>> found = items;
  std::erase_if(found, [team](const ReferenceMessage* message) { return message->team != team; });
  return found;
}

ENGINE_TYPE(ReferenceMessages)

}  // namespace Morvik
