/*
 * Declares a list item that is also a subscriber, so messages reach the button directly.
 */
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "ui/framework/lists/IUIItem.h"
#include "ui/framework/lists/ItemContext.h"
#include "ui/framework/lists/UIItemType.h"

namespace Morvik {

// The use button over the object that the InteractiveContainer highlights.
class InteractiveButtonContext : public ItemContext, public Subscriber, public virtual IUIItem {
 public:
  void Initialize(const Params&) override {}
  // Destroys the whole scene object, so the other components on it go too.
  void DestroySelf() override { engine::Scenes::Destroy(object); }
  UIItemType ItemType() override { return UIItemType::ItemButtonContext; }
  int32_t ID() const { return id_; }
  void SetID(int32_t id) { id_ = id; }

  std::string Description() override { return "[InteractiveContainer] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  // Stays 0 until SetID is called, so a 0 doesn't show that an id was given.
  int32_t id_ = 0;
};

}  // namespace Morvik
