#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "screens/plates/WorldItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// The use button over the object that the InteractiveContainer highlights.
class InteractiveButtonContext : public WorldItem, public Subscriber {
 public:
  UIItemType ItemType() override { return UIItemType::ItemButtonContext; }

  std::string Description() override { return "[InteractiveContainer] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
