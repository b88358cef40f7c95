#pragma once

#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"

namespace engine {
class TextGraphic;
class Transform;
}  // namespace engine

namespace Morvik {

// The bubble of a hint at the point that it is about. It is initialised with that point and its text.
class ItemHintInfo : public ListItem {
 public:
  Ref<engine::TextGraphic> caption, captionSize;  // the second gives the bubble its size
  Ref<UTView> view;                               // optional

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemHintInfo; }

  // Without a point it stays in the middle of its parent.
  void Show(engine::Transform* point, const std::string& text);
  void Hide();

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Link<engine::Transform> point_;
  bool follows_ = false;  // it is shown at a point
};

}  // namespace Morvik
