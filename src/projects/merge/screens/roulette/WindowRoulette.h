#pragma once

#include <string>
#include <vector>

#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLootBox;
class ItemPriceView;
class ItemSpinDunmarrows;
class ReferenceRewardWeight;

// The wheel of fortune. A spin costs an advert, of which some come back with time, or a price. Its reward is
// drawn at once and remembered; the wheel then stops on it, and it is paid. Who leaves the game before that
// gets it at the next start.
class WindowRoulette : public Window {
 public:
  std::string rouletteId = "roulettes.main";
  ReferenceGetter owedReward{ReferenceType::Strings, "strings.rouletteReward"};
  // The motion of the wheel, in degrees and seconds: it speeds up, cruises for a random time, and slows down
  // until it can stop at its reward.
  float rotationSpeed = 30;
  float slowRotationSpeed = 50;
  float acceleration = 10;
  float slow = 100;                                     // five times as much for the stop
  Ref<Clamper> timer = New<Clamper>(1.0f, 1.0f, 2.0f);  // between the bounds lies the time at full speed
  Ref<engine::Transform> rewardsRoot;                   // the wheel
  std::vector<Ref<engine::Transform>> rewardPlaces;     // on it, for the rewards in their order
  Ref<engine::Button> adsButton, priceButton;
  Ref<engine::Transform> priceAdsPlacement, pricePlacement;
  Ref<engine::TextGraphic> textTimer;  // until the next spin for an advert, while there is none
  Ref<engine::TextGraphic> textCount;  // of those

  // While the wheel turns, the window stays.
  void Show(bool show, const Params& parameters) override;
  void Close(float timeout, const Params& parameters) override;
  bool IsSpinning() const { return spin_.IsRunning(); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateInfo();
  void UpdateTimer();
  Routine TickTimer();
  void MakePlaces();

  void BuyForAdvert();
  void AfterADS(bool result);
  void BuyForPrice();
  ReferenceRewardWeight* Draw();
  void Launch();
  Routine Spin(Ref<ReferenceRewardWeight> reward);
  void Turn(float degrees);
  // How far the wheel has to turn until the place at this angle is on top.
  float ToGo(float goal) const;
  void PayReward(ReferenceRewardWeight* reward);
  void PayOwed();
  // Leaves the wheel as it is, and shows the reward once the player is at the board.
  void PayAside(ReferenceRewardWeight* reward);

  Link<DataLootBox> dataRoulette_;
  std::vector<Ref<ItemSpinDunmarrows>> places_;
  Ref<ItemPriceView> priceADS_;
  Ref<ItemPriceView> priceGem_;
  Routine spin_;
  Routine ticking_;
};

}  // namespace Morvik
