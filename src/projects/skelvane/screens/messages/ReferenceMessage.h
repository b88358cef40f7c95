#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "data/references/RecordKeys.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceIcon.h"
#include "data/references/ReferenceType.h"

namespace Morvik {

// A quick message: a sign or a phrase with which a player signals to his team.
class ReferenceMessage : public ReferenceIcon {
 public:
  // What its button shows, and what the alert over its sender does.
  bool hasButtonIcon = false;
  bool hasButtonCaption = false;
  bool hasButtonBG = false;
  bool hasMessageIcon = false;
  bool hasMessageCaption = false;
  Message messageTypeOnClick = Message::BattleMessage;  // sent by a tap
  int32_t team = 0;                                     // that may send it
  std::vector<std::string> messages;                    // the keys of the alert's captions

  // One of them at random; empty when there are none.
  std::string GetMessageKey() const;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void Check(engine::Faults& faults);
};

// All quick messages.
class ReferenceMessages : public ReferenceCollectionOf<ReferenceMessage, ReferenceType::Messages> {
 public:
  ReferenceMessages() { fullInitialize = true; }

  // In their authored order.
  std::vector<Ref<ReferenceMessage>> GetMessagesByTeam(int32_t team) const;
};

}  // namespace Morvik
