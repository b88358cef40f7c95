#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Slider;
}  // namespace engine

namespace Morvik::UI {

// The first page of the merge game. It leads to the question for consent or to the harbour, and once the main
// tutorial is over it also offers what the track has earned while the game was closed.
class WindowLoadingScreen : public Window {
 public:
  Ref<engine::Slider> loadingProgressSlider;
  std::string privatePolicyKey = "strings.privatePolicy";  // a bool; without it nobody is asked

  void Reaction(Message message, const Params& parameters) override;
  // From 0 to 1.
  virtual void LoadingProgress(float progress);

  static void Describe(engine::Type& type);

 private:
  void ToNext();
  void OfferOfflineEarning();
  static Routine OfflineEarningRoutine();

  bool hasLeft_ = false;
};

}  // namespace Morvik::UI
