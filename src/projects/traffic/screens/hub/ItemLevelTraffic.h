#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLevel;

// A level to go to at once.
class ItemLevelTraffic : public ListItem {
 public:
  Ref<engine::TextGraphic> text;  // its number
  Ref<engine::Button> button;

  // Takes the DataLevel; without one it keeps its own.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLevel; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnClick();

  Ref<DataLevel> dataLevel_;
};

}  // namespace Morvik
