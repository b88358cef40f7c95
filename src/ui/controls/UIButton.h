#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "ui/controls/UIButtonBase.h"

namespace Morvik {

// Sends a message to everybody, and comes and goes with other messages.
class UIButton : public UIButtonBase, public SenderAndSubscriber {
 public:
  std::vector<Message> messagesToShow;
  std::vector<Message> messagesToHide;  // these win
  Message messageOnClick = Message::None;
  bool hideOnClick = true;
  bool hideOnStart = true;

  void OnTweenComplete() override;
  void Reaction(Message message, const Params& parameters) override;
  void Event(Message message, const Params& parameters) override;
  std::string Description() override { return "[ButtonToBattle] " + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
