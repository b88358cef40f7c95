#pragma once

#include <utility>
#include <vector>

#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

// Base of the items of lists. A class overrides Initialize, and the others where it differs.
class ListItem : public UIBase, public virtual IUIItem {
 public:
  void Initialize(const Params&) override {}
  void DestroySelf() override { engine::Scenes::Destroy(object); }
  UIItemType ItemType() override { return UIItemType::None; }
  // A number for its owner.
  virtual int32_t ID() { return id_; }
  virtual void SetID(int32_t id) { id_ = id; }

  // Destroys those that are still there, and empties the list.
  template <class Item>
  static void DestroyAll(std::vector<Ref<Item>>& items) {
    for (Item* item : std::exchange(items, {})) {
      if (item) item->DestroySelf();
    }
  }

 protected:
  // For lists without a layout: below so many others of its size, or to their right, with gaps.
  void PlaceInColumn(int32_t index);
  void PlaceInRow(int32_t index);
  // A number that no other item of this client has.
  int32_t InstanceId();

 private:
  int32_t id_ = 0;
  int32_t instanceId_ = 0;
};

}  // namespace Morvik
