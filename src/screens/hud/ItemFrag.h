/*
 * A list item that shows a kill mark through a Toggle. The toggle holds the state, and On keeps no
 * copy.
 */
#pragma once

#include "screens/hud/IItemFrag.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace Morvik {

class ItemFrag : public ListItem, public virtual IItemFrag {
 public:
  Ref<engine::Toggle> toggle;

  void On(bool value) override;
  UIItemType ItemType() override { return UIItemType::ItemFrag; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
