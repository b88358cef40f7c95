#pragma once

#include <string>

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A toast. Custom1 of its view shows it and takes it away again, Close pushes it out.
class ItemPopup : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Image> bgr;
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> text;
  Ref<UTView> view;

  // Takes a PopupType, then what that needs: the DataSlotFarm for Profits and Interval; the id of the
  // resource that was paid for Purchase; the number of boxes for Box; the amount for Gold, Gems and Seeds;
  // the path of the picture for Plants.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemPopup; }
  engine::Rectangle* Rect() override { return rectTransform; }
  UTView* View() const { return view; }

  static void Describe(engine::Type& type);

 private:
  void Show(const std::string& sprite, const std::string& message);
};

}  // namespace Morvik
