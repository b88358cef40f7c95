#pragma once

#include "ui/windows/WindowCollection.h"

namespace Morvik {

// For developers: any level, all cars, and the keys to a box.
class WindowDevelopmentTraffic : public WindowCollection {
 public:
  Ref<engine::Button> openAllVehicles;
  Ref<engine::Button> openLootbox;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnOpenAllClick();
  void OpenLootbox();
};

}  // namespace Morvik
