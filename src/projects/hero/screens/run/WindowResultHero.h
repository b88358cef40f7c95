#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "economy/prices/ReferencePriceAds.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// A stage is won. The player takes its reward, or four times as much after an advert; then he goes on.
class WindowResultHero : public Window {
 public:
  Ref<engine::Rectangle> coinIcon;  // to which the coins of the reward fly
  float hideTime = 0.5f;            // seconds
  Ref<engine::Rectangle> coinsGetPlacer;
  Ref<engine::Button> continueButton;
  Ref<engine::Button> getX4Button;
  Ref<engine::TextGraphic> captionMessage;
  std::vector<std::string> captionVariants;  // text keys, one of which is shown
  Ref<engine::TextGraphic> x4EarningAmount;
  Ref<engine::TextGraphic> coinsSpawnedAmount;
  Ref<engine::TextGraphic> starsAmount, x4StarsAmount;
  Ref<ReferencePriceAds> x4RewardADS = New<ReferencePriceAds>();
  std::string strKeyOnFail = "caption_ads_no_available";
  ReferenceGetter goldResource{ReferenceType::Resources, "resources.gold"};
  ReferenceGetter starsResource{ReferenceType::Resources, "resources.stars"};

  void Reaction(Message message, const Params& parameters) override;
  // So many times the reward, and the way on.
  Routine GetReward(int64_t times);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateSpawnedAmount();
  void UpdateStars(int64_t times);
  void UpdateCaption();
  void TweenCoinsAmount(float value);
  void TweenCoinIcon();
  void OnPlayClick();
  void OnX4ButtonClick();
  void TakeReward(int64_t times);
  void HideElement(engine::Group* element);

  // Each fades by itself.
  Ref<engine::Group> alphaButtonx4_;
  Ref<engine::Group> alphaButtonContinue_;
  Ref<engine::Group> alphaCaption_;
  Ref<engine::Group> alphaResource_;
  bool rewardGot_ = false;
  Routine rewardRoutine_;
};

}  // namespace Morvik
