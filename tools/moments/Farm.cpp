#include "Moments.h"
#include "tests/projects/farm/FarmClient.h"

namespace Morvik {

// All plots are planted, and one after the other is harvested.
void ShowFarm(Picture& picture) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(9);
  client.farm->Gold()->Increment(9.989e12);
  client.Resource("resources.gems")->Increment(5000);
  client.Resource("resources.seeds")->Increment(25);
  client.Run(60);
  for (const char* plot : {"Slot_7/Touch", "Slot_2/Touch", "Slot_1/Touch"}) {
    client.driver.Click(plot);
    client.Run(0.25);
  }
  picture.Take(client);
}

}  // namespace Morvik
