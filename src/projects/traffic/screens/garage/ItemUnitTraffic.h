#pragma once

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataUnitTraffic;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

// The card of a car in the garage.
class ItemUnitTraffic : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> check;  // seen on the current car
  Ref<engine::Image> bg;     // in the colour of its rarity
  engine::Color defaultColorBG = engine::Color::Gray();
  std::string legendaryKey = "label_legendary_";
  Ref<engine::SceneObject> locked;
  // Both play one of the adverts that the car costs.
  Ref<engine::Button> buttonAds;
  Ref<engine::Button> buttonMain;
  Ref<engine::TextGraphic> adsCount;  // those still to be watched
  Ref<engine::Rectangle> adsAvailablePlace;

  // The first car that it is given stays its own. Later calls refresh the card.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnit; }

  DataUnitTraffic* DataUnit() const { return dataUnit_; }
  void UpdateData();
  // Until the next refresh.
  void SetLocked(bool value);
  // Puts the car on show.
  void OnClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnAdsClick();
  void AfterPay(bool result);

  Ref<DataUnitTraffic> dataUnit_;
};

}  // namespace Morvik::UI::TRAFFIC
