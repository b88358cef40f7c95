#pragma once

#include <string>

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceRewardUniversal;

// A gift of the calendar or of the chain: its picture, and how much of it there is.
class ItemGift : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> frame;  // golden for plants and for what lasts
  Ref<engine::TextGraphic> text;

  engine::Rectangle* Rect() override { return rectTransform; }
  ReferenceRewardUniversal* Reward() const { return reward_; }

  static void Describe(engine::Type& type);

 protected:
  void Draw(ReferenceRewardUniversal* reward);
  // It gives the golden crown, which has no amount.
  bool IsPermanent() const;

 private:
  Ref<ReferenceRewardUniversal> reward_;
};

}  // namespace Morvik
