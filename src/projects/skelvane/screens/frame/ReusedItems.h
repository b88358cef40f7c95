#pragma once

#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "engine/scene/Transform.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// The items of a list that is filled again and again. They are created once and then initialised in place.
template <class Item>
class ReusedItems {
 public:
  explicit ReusedItems(UIItemType type) : type_(type) {}

  // Shows these parameters in the item at this place, which is at most one behind the last. Returns null if
  // the item can't be created.
  Item* Show(size_t index, engine::Transform* parent, const Params& parameters) {
    if (index >= items_.size()) items_.resize(index + 1);
    if (Item* item = items_[index]) {
      item->object->SetActive(true);
      item->Initialize(parameters);
      return item;
    }
    Item* item = ExtensionMethods::Create<Item>(type_, parent, parameters);
    items_[index] = item;
    return item;
  }

  // Hides all but the first so many.
  void HideFrom(size_t count) {
    for (size_t i = count; i < items_.size(); i++) ExtensionMethods::SafeSetGOstate(items_[i], false);
    std::erase_if(items_, [](Item* item) { return !item; });
  }

  // Destroys all but the first so many.
  void DestroyFrom(size_t count) {
    for (; items_.size() > count; items_.pop_back()) {
      if (items_.back()) items_.back()->DestroySelf();
    }
  }

  // Including the hidden ones.
  const std::vector<Ref<Item>>& All() const { return items_; }

 private:
  UIItemType type_;
  std::vector<Ref<Item>> items_;
};

}  // namespace Morvik
