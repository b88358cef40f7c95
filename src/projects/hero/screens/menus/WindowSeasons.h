#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataSeason;
class DataSeasons;

// Leafs through the seasons. Whoever hears SelectItem shows the one that is looked at.
class WindowSeasons : public Window {
 public:
  Ref<engine::Button> leftArrow;
  Ref<engine::Button> rightArrow;
  Ref<engine::Button> playButton;    // for one that the player owns
  Ref<engine::Button> unlockButton;  // for one that he may not choose yet
  Ref<engine::TextGraphic> seasonNameText;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  DataSeasons* Seasons();
  void OnRightArrowClick() { Turn(1); }
  void OnLeftArrowClick() { Turn(-1); }
  void Turn(int32_t step);
  void Select(DataSeason* season);
  void UpdateData();
  void OnPlayClick();

  int32_t seasonNumber_ = 0;  // where the arrows are
  Ref<DataSeason> selectedSeason_;
};

}  // namespace Morvik
