#pragma once

#include <string>

#include "screens/start/WindowLoadingScreen.h"

namespace Morvik {

// Leads to the board, and from there on to the page with which the farm wants to begin.
class WindowLoadingScreenFarm : public COMMON::WindowLoadingScreen {
 public:
  Ref<engine::Image> progressBar;
  std::string localized = "caption_loading";  // stands before the per cent

  void Reaction(Message message, const Params& parameters) override;
  void LoadingProgress(float progress) override;
  void ToNext(bool afterAgree) override;

  static void Describe(engine::Type& type);

 private:
  static Routine OpenLater(Page page);

  bool hasLeft_ = false;
};

}  // namespace Morvik
