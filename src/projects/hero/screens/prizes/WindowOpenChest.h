#pragma once

#include <vector>

#include "data/requirements/RequirementTimeResource.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class ParticleSystem;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A chest full of gold, which can be opened once its cooldown has run out. The page's payload has that
// cooldown and the amount.
class WindowOpenChest : public Window {
 public:
  Ref<engine::Button> openChestButton;
  Ref<engine::TextGraphic> openChestCaption;  // also tells how long the cooldown lasts
  Ref<engine::Button> closeButton;
  Ref<engine::ParticleSystem> Coins;
  Ref<engine::Image> chestImage;
  std::vector<Ref<engine::Sprite>> chestOpenSprites;  // the first is the closed chest
  int32_t goldAmount = 75;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void WhenPaused(bool paused) override {
    if (paused) GiveRest();
  }
  void WhenQuitting() override { GiveRest(); }

 private:
  void OnOpenChestClick();
  void OnCloseChestButton();
  void SpawnCoins();
  Routine GiftGiverCotroller();
  Routine ChestOpener();
  Routine CoinsGiver(double amount);
  // Pays so many of the coins that are left.
  void Give(int32_t coins);
  void GiveRest();

  Ref<RequirementTimeResource> requirementChest_;
  int32_t coinsLeft_ = 0;
};

}  // namespace Morvik
