#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class TimeBonusLogic;

// Counts down a bonus of the player's crowd, and hides when that has ended. It gets the running bonus.
class ItemTimeBonus : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> text;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTimeBonus; }

  static void Describe(engine::Type& type);

 private:
  Routine CountDown();

  Ref<TimeBonusLogic> timeBonus_;
  Routine counting_;
};

}  // namespace Morvik
