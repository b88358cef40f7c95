#pragma once

#include <cstdint>
#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/farm/board/WindowFarm.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class SoundSource;
}  // namespace engine

namespace Morvik {

class DataSilos;
class DataTimeBonus;
class PlantPair;

// The painted farm behind the plots. At the end of a season the tractor fetches the harvest with its cart,
// and brings back the seeds for the next one. Once a second it keeps the farm's timers going.
class WindowBackground : public WindowFarm {
 public:
  Ref<engine::Rectangle> cartParent;  // the harvest flies into it, and the tractor stands in it to pull it
  Ref<engine::Rectangle> tractor;
  Ref<UTView> viewTractor;
  // Open: the cart comes. Custom1: something lands in it. Custom2: it leaves. Custom3: the harvest is over.
  Ref<UTView> view;
  Ref<engine::Image> cartIcon;
  Ref<engine::Button> btnSilo;
  Ref<UTView> btnSiloView;  // Enable: it falls in. Custom1: it settles. Custom2: it opens.
  Ref<engine::Image> siloIcon;
  Ref<engine::Image> siloMoneyIcon;  // there is gold in it
  Ref<engine::Button> btnDoghouse;
  Ref<UTView> viewDoghouse;
  Ref<UTView> viewToilet;
  Ref<UTView> viewCat;
  Ref<engine::Button> btnChain;
  Ref<engine::Rectangle> rainbowParent;        // keeps its size on higher screens
  std::vector<Ref<engine::Rectangle>> toHide;  // make way for the silo
  ReferenceGetter totalTime;                   // the resource that counts the seconds of play
  int32_t cartReached = -1;
  int32_t cartDeparture = -1;
  int32_t cartArrival = -1;
  int32_t soundDoghouse = -1;
  int32_t soundRain = -1;
  int32_t soundAmbient = -1;
  int32_t soundSiloFall = -1;
  int32_t soundSiloBounce = -1;
  int32_t soundSiloBoxOpen = -1;

  void Reaction(Message message, const Params& parameters) override;

  void Update1s();
  void UpdateSiloIcon();
  void CheckRainBonus();
  void SiloClicked();
  void HarvestAnimation(PlantPair* pair);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ReturnToHarvest();
  void StartHarvest();
  void OnSlotHarvested(bool isEmpty);
  void BringSeeds();
  void OnPlantLanded(PlantPair* pair);
  void OnViewAnimationCompleted(UTView* view, UIAnimationEvent event);
  void HitchTractor();
  void SetCart(const std::string& load);
  void OnChainClicked();
  void OnDoghouseClicked();
  void CheckTractorAlert();
  void ShowSiloMoney();
  void HideSiloMoney();

  bool firstAnimation_ = true;         // the cart's next departure ends the season
  bool firstHarvestAnimation_ = true;  // the cart is empty
  int64_t harvestedSlots_ = 0;
  engine::Vector3 tractorScale_;  // without the cart
  Link<DataSilos> silos_;
  Link<DataTimeBonus> bonusRain_;
  Ref<engine::SoundSource> sourceRain_;
  Ref<engine::SoundSource> sourceMain_;
};

}  // namespace Morvik
