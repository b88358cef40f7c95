#pragma once

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/IUIItemView.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

// Base of the list items that are animated by one view.
class ItemSkelvane : public ListItem, public virtual IUIItemView, public virtual IUIItemRect {
 public:
  Ref<UTView> view;  // none: the one on its object

  UTView* View() override { return view; }
  // That of its view.
  engine::Rectangle* Rect() override;
  // Each class of item names its own.
  UIItemType ItemType() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

  // Its place in its list, which also staggers the animations of its view.
  void SetIndex(int32_t index);
};

}  // namespace Morvik
