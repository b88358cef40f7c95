/*
 * Reads, writes and checks the record of a quick message, and picks out the records of one team.
 * The flags, the team and the message type are declared in Describe, while the list of text keys
 * also passes through Keys.
 */
#include "projects/skelvane/screens/messages/ReferenceMessage.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "screens/checks/ContentNames.h"

namespace Morvik {

std::string ReferenceMessage::GetMessageKey() const { return ExtensionMethods::GetAtRandom(messages); }

// Both branches must use the same key, or a list that was written is not found when it is read
// back.
void ReferenceMessage::Keys(RecordKeys& keys) {
  ReferenceIcon::Keys(keys);
  if (keys.IsReading()) {
    messages = ExtensionsBase::Extract<std::vector<std::string>>(keys.dictionary, "messages");
  } else {
    keys.Write("messages", messages);
  }
}

void ReferenceMessage::Check(engine::Faults& faults) {
  for (const std::string& key : messages) ContentNames::CheckText(key, faults);
  if (hasButtonIcon) ContentNames::CheckText(GetString({"name"}), faults);
}

void ReferenceMessage::Describe(engine::Type& type) {
  type.Stored("hasButtonIcon", &ReferenceMessage::hasButtonIcon);
  type.Stored("hasButtonCaption", &ReferenceMessage::hasButtonCaption);
  type.Stored("hasButtonBG", &ReferenceMessage::hasButtonBG);
  type.Stored("hasMessageIcon", &ReferenceMessage::hasMessageIcon);
  type.Stored("hasMessageCaption", &ReferenceMessage::hasMessageCaption);
  type.Stored("messageTypeOnClick", &ReferenceMessage::messageTypeOnClick);
  type.Stored("team", &ReferenceMessage::team);
  type.Field("messages", &ReferenceMessage::messages);
  type.Rule<&ReferenceMessage::Check>();
}
ENGINE_TYPE(ReferenceMessage)

std::vector<Ref<ReferenceMessage>> ReferenceMessages::GetMessagesByTeam(int32_t team) const {
  // The filter works on a copy, so the collection itself stays whole. Records of the teams 0, 1, 0
  // asked for team 0 give the first and the third.
  std::vector<Ref<ReferenceMessage>> found = items;
  std::erase_if(found, [team](const ReferenceMessage* message) { return message->team != team; });
  return found;
}

ENGINE_TYPE(ReferenceMessages)

}  // namespace Morvik
