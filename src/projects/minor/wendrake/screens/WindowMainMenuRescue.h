#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {
class ReferencePriceGeometryProgression;
}

namespace Morvik::WENDRAKE {
struct LevelBuilding;
}

namespace Morvik::UI::RESQUE {

// The menu between two runs: it starts the next one and builds up the farm.
class WindowMainMenuRescue : public Window {
 public:
  Ref<engine::Button> gameStart;
  Ref<engine::Button> gameNext;  // takes its place after a win
  Ref<engine::Button> upgradeFarmButton;
  Ref<engine::TextGraphic> farmTitle;  // what will be built for the price
  Ref<engine::TextGraphic> farmPrice;
  Ref<engine::Group> upgradeButtonCG;
  Ref<engine::TextGraphic> farmComplete;  // takes the place of the button after the last building
  Ref<engine::TextGraphic> farmName;
  Ref<engine::TextGraphic> herdText;  // how many animals set out
  ReferenceGetter points, money, farm, name, herd;

  void Init() override;
  void OnStartGameClick();
  void OnUpgradeFarmClick();
  void UpdateData() { UpdateFarmUpgrade(); }
  void UpdateFarmUpgrade();
  void UpdateFarmName();
  void UpdateHerd();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // True for the way on after a win.
  void AfterShow(const Params& parameters) override;

 private:
  ReferencePriceGeometryProgression* Price();
  // Null when there is nothing left to pay for.
  const WENDRAKE::LevelBuilding* NextBuilding();
};

}  // namespace Morvik::UI::RESQUE
