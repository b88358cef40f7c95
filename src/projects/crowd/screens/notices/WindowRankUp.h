#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::CROWD {

// Congratulates on a new rank of the account. It gets the rank.
class WindowRankUp : public Window {
 public:
  Ref<engine::Image> rankIcon;
  Ref<engine::Image> rewardIcon;
  Ref<engine::TextGraphic> rewardAmountText;
  Ref<engine::TextGraphic> levelText;
  std::string levelTextKey = "rank_title";

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::CROWD
