#pragma once

#include "screens/wallet/ItemSkelvane.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferenceRewardRandom;

// A row of what a loot box may hold: icon, name and the range of the amount.
class ItemRewardInfo : public ItemSkelvane {
 public:
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> captionText, amount;

  // Takes the ReferenceRewardRandom and its index in the list.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRewardInfo; }
  // A negative index keeps the one that it has.
  void UpdateItem(ReferenceRewardRandom* reward, int32_t index);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }
  void WhenDisabled() override { UTExtensions::SafeAnimate(view, UIAnimationEvent::Close); }
};

}  // namespace Morvik
