#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitHero;

// What the player can do with the skin that he has chosen.
class ItemLevelSkinInfo : public ListItem {
 public:
  Ref<engine::Button> playButton;                  // puts on one that he owns
  Ref<engine::TextGraphic> additionalCaptionText;  // the name of one that everybody has
  Ref<engine::Rectangle> selectedTextPlacer;       // he wears it

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLevelSkinInfo; }
  int32_t ID() override { return InstanceId(); }
  void UpdateItem(DataUnitHero* skin);

  static void Describe(engine::Type& type);

 private:
  void OnPlay();

  Ref<DataUnitHero> dataUnit_;
};

}  // namespace Morvik
