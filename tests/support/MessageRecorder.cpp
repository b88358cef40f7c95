/*
 * Stays subscribed to a sender for its own lifetime and appends each message it gets to one list,
 * in order of arrival. Last, Count and Texts all read that list, so clearing it starts them
 * afresh.
 */
#include "tests/support/MessageRecorder.h"

#include <algorithm>

#include "core/messages/ISender.h"
#include "core/services/StaticContainer.h"

namespace Morvik {

MessageRecorder::MessageRecorder(ISender* sender) : sender_(sender) {
  if (sender) sender->AddSubscriber(this);
}

MessageRecorder::MessageRecorder(StaticType service) : MessageRecorder(StaticContainer::Get(service)) {}

MessageRecorder::~MessageRecorder() {
  // A recorder made with a null sender has nothing to leave.
  if (sender_) sender_->RemoveSubscriber(this);
}

Params MessageRecorder::Last(Message message) const {
  // Searches backwards, so the newest message of the kind is found first.
  auto last = std::find_if(entries_.rbegin(), entries_.rend(),
                           [&](const Entry& entry) { return entry.message == message; });
  return last == entries_.rend() ? Params() : last->parameters;
}

int32_t MessageRecorder::Count(Message message) const {
  return static_cast<int32_t>(std::count_if(entries_.begin(), entries_.end(),
                                            [&](const Entry& entry) { return entry.message == message; }));
}

std::vector<std::string> MessageRecorder::Texts() const {
  std::vector<std::string> texts;
  for (const Entry& entry : entries_) {
    std::string text = engine::ToText(entry.message);
    for (const Value& value : entry.parameters) {
      // The first value is recognised by its address and gets a space, later ones a comma; a
      // message without parameters remains a bare name.
      text += &value == entry.parameters.begin() ? " " : ", ";
      text += value.IsNone() ? "none" : value.ToText();
    }
    texts.push_back(std::move(text));
  }
  return texts;
}

void MessageRecorder::Reaction(Message message, const Params& parameters) {
  entries_.push_back({message, parameters});
}

}  // namespace Morvik
