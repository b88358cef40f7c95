#pragma once

#include <vector>

#include "projects/merge/data/progress/RewardsInterval.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IUIItem;

// Presents a new level of the account: what it brings, and how far it is to the next levels that give gems.
// When it closes, the rewards that wait are paid.
class WindowLevelUpDunmarrow : public Window {
 public:
  Ref<engine::Button> buttonExit;
  Ref<engine::TextGraphic> txtUserLevel;
  Ref<engine::TextGraphic> txtUserLevelChest;
  Ref<engine::Transform> cntAwardItems;
  Ref<UTView> wavesBigView, wavesMediumView, wavesSmallView;
  Ref<UTView> chestPrev, chestNext, chestCur, ship;
  Ref<engine::Image> chestCurImage;
  Ref<engine::Image> shipImage;
  Ref<engine::TextGraphic> gotText;
  Ref<engine::Slider> experienceProgress;
  Ref<engine::TextGraphic> txtStartLevel, txtFirstStepLevel, txtSecondStepLevel, txtThirdStepLevel;
  Ref<engine::Transform> objGotText1, objGotText2, objGotText3;  // marks of the levels that are reached

  // The run of levels that is shown, and how much of it is behind the player.
  RewardsInterval* GetCurrentInterval(IRank* current);
  static float GetFillAmount(RewardsInterval* interval, IRank* current);

  static void Describe(engine::Type& type);

 protected:
  // Takes the new rank.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void WhenDestroyed() override;

 private:
  void UpdateInfo(IRank* newRank);
  void UpdateRewards();
  void Animate();
  void ExcludeRewardIntervals();
  void UpdateProgressImage(IRank* current);
  void ShowStep(IRank* step, IRank* current, engine::TextGraphic* text, engine::Transform* mark);
  void OnUpdateRank() { UpdateProgressImage(rank_); }
  void Grow(engine::Transform* grown, float delay);

  Ref<IRank> rank_;
  std::vector<Ref<IUIItem>> rewardItems_;
  std::vector<Ref<RewardsInterval>> rewardIntervals_;  // made once
};

}  // namespace Morvik
