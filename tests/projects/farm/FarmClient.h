#pragma once

#include <array>
#include <string>

#include "economy/resources/DataResource.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

// The farm as its player finds it, at the board. Adverts run until the test ends them.
class FarmClient : public TestClient {
 public:
  // The first crop or animal of each plot.
  static constexpr std::array<const char*, 9> crops{"plants.carrot", "plants.tomato",   "plants.sunflower",
                                                    "plants.hen",    "plants.mushroom", "plants.sheep",
                                                    "plants.lotus",  "plants.cow",      "plants.peacock"};

  explicit FarmClient(TestSetup setup = {});

  AdsRecorder* ads;
  DataFarm* farm;

  DataSlotFarm* Plot(int32_t index) { return farm->Slots()->ItemsOf<DataSlotFarm>().at(index); }
  DataResource* Resource(const std::string& id);
  // Unlocks the plant, gives what the plot costs and plants it there.
  void Plant(int32_t plot, const std::string& plantId);
  // A crop or an animal on each of the first plots.
  void PlantPlots(int32_t count);
  // Through the UI service, as the windows do; then the windows move.
  void Open(const Params& page);
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  // Moves the calendar, but no frames.
  void Pass(double seconds) { clock.SetUtc(clock.Utc() + seconds); }
  // Everything that comes with the tutorial is there.
  void SkipTutorial();
};

}  // namespace Morvik
