#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {
class DataLevel;
}

namespace Morvik::UI::PLIMSK {

// A level in the list. A click goes back to the menu with its board.
class ItemLevelPlimsk : public ListItem {
 public:
  Ref<engine::Button> button;
  Ref<engine::TextGraphic> text;
  Ref<engine::Toggle> toggle;  // whether it was completed

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLevel; }

  static void Describe(engine::Type& type);

 private:
  void AfterTween();

  Ref<DataLevel> dataLevelPlimsk_;
};

}  // namespace Morvik::UI::PLIMSK
