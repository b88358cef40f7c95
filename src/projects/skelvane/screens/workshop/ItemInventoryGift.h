#pragma once

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAction;

// The workshop's gift. It glows when it can be taken and counts down until then, and a press opens its panel.
class ItemInventoryGift : public ListItem {
 public:
  Ref<engine::Rectangle> glowBG, timerPlace;
  Ref<engine::TextGraphic> timeLeftText;
  Ref<engine::Button> button;
  Ref<UTView> view;

  // Takes the gift, and moves to a random one of the first three places among its siblings.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemInventoryGift; }
  void UpdateState();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  bool IsAvailable();
  Routine CountDown();
  void OnItemClick();
  void OnViewEnds(UTView* ended, UIAnimationEvent event);

  Link<DataAction> giftData_;
  bool lastState_ = false;  // it was shown as available
  Routine refreshing_;
};

}  // namespace Morvik
