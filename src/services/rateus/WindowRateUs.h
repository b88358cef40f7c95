#pragma once

#include <string>
#include <vector>

#include "engine/objects/Dictionary.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
}  // namespace engine

namespace RUDevuz {
class UTView;
}

namespace Morvik {

// Asks for one to five stars, and then opens the game's page in the store. The game pauses meanwhile.
class WindowRateUs : public Window {
 public:
  std::vector<Ref<engine::Image>> rateStars;  // the filled ones
  std::vector<Ref<engine::Button>> stars;
  Ref<engine::Button> okButton, cancelButton;
  Ref<engine::Button> cancelButtonScreen;  // all beside the window
  int32_t soundOnButtonClick = 12;
  std::string rateUsId = "bools.rateUs";
  std::string playGoogleUrl, iTunesUrl;  // an empty one opens nothing
  Ref<RUDevuz::UTView> view;

  // Counted from 1. An animator gets it as "index", and shows the stars with AnimationActivateStars.
  void AnimateStarClick(int32_t index);
  void AnimationActivateStars(int32_t count);
  void OkButtonClick();
  void OnCancelClick();
  void AnimationClose() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  void OnViewComplete(RUDevuz::UTView* completed, RUDevuz::UIAnimationEvent event);
  void ShowStars(int32_t count);

  Ref<Dictionary> analyticDictionary_;
  Params savedParams_;  // of the close, while the view plays it
};

}  // namespace Morvik
