#pragma once

#include <string>

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

class ItemModelLoader;

// An item that lies on the map and goes into the inventory of whoever picks it up. With `resetOnComplete`
// another one lies there a second later.
class InteractiveSimpleProcessorInventoryItem : public InteractiveSimpleProcessorTimer {
 public:
  ReferenceGetter inventoryItem{ReferenceType::Abilities, ""};
  Ref<ItemModelLoader> modelLoader;
  bool single = false;  // nobody can hold two of it

  ReferenceGetter& InventoryItem() { return inventoryItem; }
  bool Single() const { return single; }
  void SetSingle(bool value) { single = value; }
  // Becomes another item, with that one's model.
  void SetItem(const std::string& itemId);
  bool GetAvailable(IActor* actor) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void TimerComplete(bool net) override;

 private:
  void LoadModel();
  Routine Respawn();
};

}  // namespace Morvik
