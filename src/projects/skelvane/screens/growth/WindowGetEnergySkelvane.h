#pragma once

#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;

// Offers to refill a character's energy for gems or an advert. It closes as soon as the energy is full.
class WindowGetEnergySkelvane : public WindowSkelvane {
 public:
  Ref<engine::Image> imageUnit;
  std::vector<Ref<engine::Image>> imagesEnergyItems, imagesEnergyGlowItems;  // one of each for a cell
  Ref<engine::Sprite> spriteEnergyFilled, spriteEnergyVoid;
  engine::Color energyVoidColor = engine::Color::White();  // where the scheme has no energy colour
  std::string energyColorPrefix = "energy_";
  Ref<engine::TextGraphic> textEnergyFillLeft;  // the time until it is full
  Ref<engine::Image> imageHardPriceIcon;
  Ref<engine::TextGraphic> textHardPriceAmount;
  Ref<engine::TextGraphic> textHardFillAmount;  // the missing energy in quarters
  Ref<engine::Button> buttonBuyHard, buttonBuyADS;
  Ref<UTView> viewEnergy;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  float Energy();
  bool CanRefill();
  void Leave();
  void UpdateData();
  void UpdateEnergyData();
  Routine UpdateEnergy();
  void OnHardBuy();
  void OnAfterHardBuy(bool paid);
  void OnADSBuy();
  void OnAfterADSBuy(bool watched);
  void OnViewEnds(UTView* ended, UIAnimationEvent event);

  Link<DataUnitSkelvane> curUnit_;
  Routine timeUpdatePlay_;
};

}  // namespace Morvik
