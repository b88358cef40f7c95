#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataLootBox;
class DataResource;
class ReferenceRewardWeight;

// The wheel of fortune. Each time that it opens, its rows become skins that the player doesn't own. A light
// runs around until it stops on the one that was drawn.
class WindowFortuneHero : public Window {
 public:
  Ref<engine::Button> closeButton;
  Ref<engine::Button> startFortune;  // shown while the player can pay
  Ref<engine::Button> adsButton;
  Ref<engine::TextGraphic> rollCostText;
  std::vector<Ref<engine::Toggle>> sectorToggles;  // the lights, one for each row
  std::vector<Ref<engine::Image>> sectorIcons;
  Ref<engine::Rectangle> rollInInfoPlace;  // how much gold is missing
  Ref<engine::TextGraphic> rollInAmountText;
  Ref<engine::Rectangle> allOwnedPlace;  // there is nothing left to win
  std::string rouletteId = "roulettes.main";
  std::string resourceGoldId = "resources.gold";
  float maxRotationSpeed = 20;  // sectors a second
  float acceleration = 1;       // with each sector

  // Until the prize is shown.
  bool IsSpinning() const { return spin_.IsRunning(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  // Lights the next sector whenever its time has come.
  struct Light {
    float speed = 4;      // sectors a second
    double gathered = 0;  // seconds since the last sector
  };

  void FillRoulettePage();
  void UpdateInfo();
  void RestartWaiter();
  Routine SpinWait();
  void OnCloseClick();
  void OnStartRotation();
  Routine Spin();
  bool Step(Light& light);
  void SelectNextSector();
  void Grant(ReferenceRewardWeight* reward);
  void SetButtons(bool state);

  Link<DataLootBox> dataRoulette_;
  Link<DataResource> dataGold_;
  int32_t curentSector_ = 0;
  bool hasPrizes_ = false;
  Routine spin_;
  Routine wait_;
};

}  // namespace Morvik
