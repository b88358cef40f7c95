#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector2.h"
#include "screens/plates/WorldItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// The use button over the object that the InteractiveContainer highlights. It leaves the screen when that is
// behind the player or beside his view, but not when it is right at his feet.
class InteractiveButtonContext : public WorldItem, public Subscriber {
 public:
  // Where the button may be, as shares of the canvas from its lower left corner.
  engine::Vector2 least = {0.22f, 0.3f}, most = {0.78f, 0.65f};

  UIItemType ItemType() override { return UIItemType::ItemButtonContext; }

  std::string Description() override { return "[InteractiveContainer] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;

 private:
  void KeepToItsPlace();
};

}  // namespace Morvik
