#pragma once

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class Data;
class DataColorTraffic;
class SoundGetter;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

// A colour of a car: a click buys it, if need be, and paints the car. Without a colour it is the caption of
// those still to be bought.
class ItemColorTraffic : public ListItem {
 public:
  Ref<engine::Image> imageBG;  // in the colour
  Ref<engine::Image> priceIcon;
  Ref<engine::TextGraphic> priceAmount;
  engine::Color tooDear = engine::Color::White();  // of the amount, while the player lacks money
  Ref<engine::Image> imageBorder;
  // For the two columns beside the car.
  Ref<engine::Sprite> spriteLeftBGSprite;
  Ref<engine::Sprite> spriteLeftBorderSprite;
  Ref<engine::Sprite> spriteRightBGSprite;
  Ref<engine::Sprite> spriteRightBorderSprite;
  // One of these two is seen.
  Ref<engine::SceneObject> images;
  Ref<engine::SceneObject> texts;
  Ref<engine::Button> button;
  Ref<engine::Image> ads;      // seen until it is bought
  Ref<engine::Image> current;  // seen while the car wears it
  Ref<SoundGetter> soundOnBuy;

  // Takes the colour, and whether it stands on the left.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemColor; }
  void UpdateData(DataColorTraffic* color, bool isLeft);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void FollowMoney();
  void UpdateButtonState();
  void OnButtonClick();

  Ref<DataColorTraffic> dataColor_;
  Link<Data> money_;  // what pays for it
};

}  // namespace Morvik::UI::TRAFFIC
