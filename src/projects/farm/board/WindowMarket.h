#pragma once

#include <cstdint>

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ReferencePriceAds;
class RequirementTimeResource;

// Leads to the harvest at the end of a season, once enough plots are planted and the market's timer has run
// out or an advert was watched, and the season's gold is worth a seed. As the window of the next season it
// shows the seeds that the harvest gives, and ends the season.
class WindowMarket : public WindowFarm {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnMarket;
  Ref<engine::TextGraphic> text1, text2, text3;
  Ref<engine::TextGraphic> value1, value2, value3, value4;
  Ref<engine::TextGraphic> title;
  Ref<engine::TextGraphic> buttonText;
  Ref<engine::SceneObject> advertSign;  // on the button, while it takes an advert
  Ref<engine::Rectangle> imagesRectLocked;
  Ref<engine::Rectangle> imagesRectUnlocked;
  bool nextSeason = false;

  void Reaction(Message message, const Params& parameters) override;
  void CheckToMarket();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void EachFrame() override;

 private:
  RequirementTimeResource* MarketOpens();
  ReferencePriceAds* MarketPrice();
  bool IsOpen();
  bool IsInVain() const;
  void ShowLocked();
  void ShowOpen();
  void OnAdsComplete(bool complete);
  void ToHarvest();
  void NextSeason();

  int32_t opened_ = 0;         // planted plots, when it was shown
  double seeds_ = 0;           // that the season's gold was worth then
  bool wasAtHarvest_ = false;  // since the game was started
};

}  // namespace Morvik
