#pragma once

#include "screens/start/WindowLoadingScreen.h"

namespace Morvik::Samples {

// The device's files and then the backend each report from 0 to 1. This bar shows both as one climb.
class WindowLoadingHub : public COMMON::WindowLoadingScreen {
 public:
  float deviceShare = 0.3f;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::Samples
