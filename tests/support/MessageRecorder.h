#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/ISubscriber.h"
#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class ISender;

// Collects the messages of a sender while it exists; for tests. Those of the UI service are nearly all:
//
//   MessageRecorder messages(StaticType::UI);
//   button->Click();
//   EXPECT_EQ(messages.Texts(), std::vector<std::string>{"RequestPage Shop, Base"});
class MessageRecorder : public engine::Object, public virtual ISubscriber {
 public:
  struct Entry {
    Morvik::Message message;
    Params parameters;
  };

  explicit MessageRecorder(ISender* sender);
  explicit MessageRecorder(StaticType service);
  ~MessageRecorder() override;
  MessageRecorder(const MessageRecorder&) = delete;

  const std::vector<Entry>& Entries() const { return entries_; }
  // The payload of the last message of this kind; an empty one when there was none.
  Params Last(Morvik::Message message) const;
  int32_t Count(Morvik::Message message) const;
  // Each message with the texts of its parameters.
  std::vector<std::string> Texts() const;
  void Clear() { entries_.clear(); }

  std::string Description() override { return "[MessageRecorder]"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Morvik::Message message, const Params& parameters) override;

 private:
  Link<ISender> sender_;
  std::vector<Entry> entries_;
};

}  // namespace Morvik
