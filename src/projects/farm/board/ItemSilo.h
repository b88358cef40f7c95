#pragma once

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
}

namespace Morvik {

// One of the looks that the silo gets as it grows.
class ItemSilo : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> checker;  // it has this look, or had it

  // Takes the grade, from 0 on, as an int32_t.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSilo; }
  // Neither is supported.
  int32_t ID() override;
  void SetID(int32_t id) override;
  engine::Rectangle* Rect() override { return rectTransform; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
