#pragma once

#include "screens/start/WindowLoadingScreen.h"

namespace Morvik {

// Stays until the map is there, and shows the loading of the device's files and that of the map as one climb.
// The game doesn't wait for its backend.
class WindowLoadingCrowd : public COMMON::WindowLoadingScreen {
 public:
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
