#pragma once

#include <cstdint>

#include "projects/farm/board/PlantCountMode.h"
#include "projects/farm/board/WindowFarm.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The lower left corner: the way to the market, the switch between collecting and seeding, and how many seeds
// a tap buys.
class WindowBotLeft : public WindowFarm {
 public:
  Ref<engine::Button> btnMarket;
  Ref<UTView> btnMarketView;
  Ref<UTView> farmer;
  Ref<engine::Button> modeButton;
  Ref<engine::Image> modeBgr;
  Ref<engine::Image> marketQuestion;  // the market is still closed
  Ref<engine::Button> pcmModeButton;
  Ref<UTView> modeButtonView;
  Ref<engine::TextGraphic> pcmModeButtonText;
  Ref<UTView> pcmModeButtonView;

  void Reaction(Message message, const Params& parameters) override;
  // The mode's button calls for attention while some seed can be paid.
  void CheckButtonAnimation();
  void OnChangePCMMode();
  void OnChangeMode();
  void OnMarketClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;  // Escape ends the seeding

 private:
  // Whatever page changes it.
  void SetMode(GardenMode mode);
  void ShowMarketQuestion();
  void ShowPlantCount();
  void ShowLater(engine::Button* button);

  GardenMode mode_ = GardenMode::Income;
  PlantCountMode pcmMode_ = PlantCountMode::PCM_1;
};

}  // namespace Morvik
