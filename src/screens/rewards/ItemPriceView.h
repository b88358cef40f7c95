#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Button;
class Font;
class Image;
class SceneObject;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// A price or a reward: its amount, a caption and its icon. One class serves several types of items. It gets
// the price, and perhaps a bool that swaps the labels, a list of options and the button whose state its font
// follows.
class ItemPriceView : public ListItem {
 public:
  // The last two hide the backdrop of the amount and of the caption.
  ENGINE_MEMBER_ENUM(PriceViewOption, int32_t, None = 0, HideRight = 1, HideLeft = 2)

  Ref<engine::TextGraphic> textRight;  // the amount
  Ref<engine::TextGraphic> textLeft;   // the caption
  bool reverseTextPositions = false;   // swaps these two, but not their backdrops
  Ref<engine::Image> valutaIcon;
  UIItemType itemType = UIItemType::ItemPriceView;
  Ref<engine::SceneObject> textRightBack;
  Ref<engine::SceneObject> textLeftBack;
  std::string iconByDefault;  // for a price without one
  Ref<engine::Image> imageIconBG;
  // All three or none.
  Ref<engine::Font> disabledFontAsset;
  Ref<engine::Font> mainLeftFontAsset;
  Ref<engine::Font> mainRightFontAsset;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return itemType; }

  virtual void UpdateItem(IPrice* shown);
  // Into both labels.
  void SetValue(const std::string& text);
  // By the state of the related button.
  void UpdateFonts();
  void EnableFont(bool enable);

  static void Describe(engine::Type& type);

 protected:
  Ref<engine::Button> relatedButton;
  Ref<IPrice> price;
  std::string iconPath;
  std::vector<PriceViewOption> option;

 private:
  void WriteLabel(engine::TextGraphic* label, const std::string& text);
};

}  // namespace Morvik
