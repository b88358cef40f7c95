#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IUnitController;
class ItemMessageAlert;

// Carries the quick messages of a match to the sender's side, and shows each over its sender. Its object must
// fill the screen.
class QuickMessages : public BehaviourBase, public Subscriber {
 public:
  float pause = 0.5f;  // seconds after a message in which its sender can show no other

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  struct Shown {
    Link<ItemMessageAlert> alert;
    float moment = 0;
  };

  void Send(const std::string& id);
  void Show(IUnitController* sender, const std::string& id);

  engine::Map<int32_t, Shown> shown_;  // the last one of each unit
};

}  // namespace Morvik
