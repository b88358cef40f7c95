#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class DataTop;
class ReferenceRewardPlace;

// Pays for the place that was reached in a finished tournament. Its request carries the DataTop.
class WindowTournamentReward : public Window {
 public:
  Ref<engine::TextGraphic> tournamentText, placeText, rewardText;
  Ref<engine::Image> imageMain, imageShadow;
  Ref<engine::Button> okButton;
  // By place; the last is for all further ones.
  std::vector<engine::Color> mainColors, shadowColors;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void Claim();

  Link<DataTop> dataTop_;
  Link<ReferenceRewardPlace> reward_;
};

}  // namespace Morvik
