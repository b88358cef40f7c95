#pragma once

#include <cstdint>

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataTimeBonus;

// The sun over the farm. While it shines, everything moves three times as fast, and what is collected flies
// into it.
class WindowSun : public WindowFarm {
 public:
  Ref<engine::Button> btnSun;
  Ref<engine::Image> sunIcon;
  Ref<engine::TextGraphic> timeLeft;  // its parent is shown while the sun shines
  int32_t soundActivated = -1;
  int32_t soundDeactivated = -1;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void OnSunChanged();
  void ShowTime();
  void Rise();
  void Set();
  Routine FlipIcon();
  void FlyCoin(engine::Image* coin);

  Link<DataTimeBonus> bonusSun_;
  bool bonusActiveSun_ = false;
};

}  // namespace Morvik
