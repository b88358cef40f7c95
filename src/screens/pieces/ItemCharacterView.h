#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/stats/SettingName.h"
#include "ui/lists/UIItemType.h"
#include "ui/lists/UTItem.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ItemImage;
class Setting;

// One stat of a character or a car: its name, its value, and a bar, whole or in segments.
class ItemCharacterView : public UTItem {
 public:
  Ref<engine::TextGraphic> textName;
  Ref<engine::TextGraphic> textAmount;
  std::string stringPostfixKey;       // the end of the key of a text behind the value
  Ref<engine::Rectangle> rectValues;  // holds the segments
  Ref<engine::Image> imageValuePercent;
  int32_t maxValuesItems = 5;
  Ref<engine::Sprite> spriteValueOn;
  Ref<engine::Sprite> spriteValueOff;
  std::vector<SettingName> needsTranslateValues;  // stats whose value is shown as a word

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemCharacterView; }

  void UpdateItem(Setting* setting);
  // The bar alone. Its first segment is lit from the minimum on.
  void UpdateValues();

  static void Describe(engine::Type& type);

 private:
  std::string AmountText();

  Ref<Setting> setting_;
  std::vector<Ref<ItemImage>> values_;
};

}  // namespace Morvik
