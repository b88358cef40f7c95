#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Rectangle;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class IUIItem;
class TransformMapper;

// The leaderboards of a tournament, what each place earns, and the time until it ends.
class WindowTournament : public Window {
 public:
  std::vector<Ref<TransformMapper>> placers;  // the time is that of the first
  Ref<engine::Rectangle> rootRewards;
  std::string dataRewardsId;
  Ref<engine::TextGraphic> timer;
  int32_t soundOnClick = -1;

  void OnClickSound() { PlaySound(soundOnClick); }

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void DrawRewards();
  Routine CountDown();

  std::vector<Ref<IUIItem>> rewardRows_;
  Routine countdown_;
};

}  // namespace Morvik
