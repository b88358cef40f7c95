/*
 * Declares the page that follows a launch, with its texts, buttons and icons as public fields and
 * the state of the current result as private ones. The private state is set when the page opens
 * with a new result, and outlasts a visit to the settings.
 */
#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "engine/maths/Color.h"
#include "ui/controls/ObjectState.h"
#include "ui/windows/UTWindow.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class CounterAnimator;
class DataChallengesVelkarro;
class DataChallengeVelkarro;
class GameResultVelkarro;
class ImageColorSwitcher;
class IStatisticData;
class PanelAttemps;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

// How a launch went, and what it pays: more for an advert.
class WindowResultZinthar : public UTWindow {
 public:
  Ref<engine::TextGraphic> textTaskNumber;
  std::string stringTaskKey = "label_task";
  Ref<engine::TextGraphic> textTaskCaption;
  Ref<engine::TextGraphic> textPoints;
  Ref<engine::TextGraphic> textScoreCaption;
  Ref<engine::Image> imageCompleteFill;
  Ref<engine::Button> buttonApplyReward;  // after a victory
  // Shown after a victory or during an unfinished tutorial, and locked once the extra was given.
  Ref<engine::Button> buttonExtraReward;
  Ref<engine::TextGraphic> textExtraButton;
  std::string stringExtraRewardKey = "label_extra_reward";
  std::string stringRewardedKey = "label_rewarded";
  // Switched between the two states below, depending on whether the extra was already taken; empty
  // entries are skipped.
  std::vector<Ref<ImageColorSwitcher>> adsButtonStateSwitchers;
  ObjectState stateADSBtnEnabled = ObjectState::Enabled;
  ObjectState stateADSBtnDisabled = ObjectState::Disabled;
  // Without it the extra button does nothing, except during an unfinished tutorial, when no
  // payment is needed.
  Ref<ReferencePriceAds> priceExtraReward;
  Ref<SoundGetter> soundOnExtraReward;
  Ref<engine::Rectangle> rectAttemptsInfo;  // in a series of several attempts
  Ref<PanelAttemps> attempts;
  Ref<engine::Button> buttonRestart;  // after a defeat
  Ref<engine::Button> buttonSettings;
  Ref<engine::TextGraphic> textCurrentResult;
  Ref<engine::TextGraphic> textTaskTarget;
  Ref<engine::Image> sliderTargetProgress;
  Ref<engine::TextGraphic> textSubTaskDescription;
  std::string stringAdditionalTaskKey = "label_additional_task";
  Ref<engine::Rectangle> rectSubtask;
  Ref<CounterAnimator> rewardAnimator;
  Ref<engine::Image> imageResultIcon, imageSubResultIcon;
  Ref<engine::Sprite> spriteSuccess, spriteFail;
  // Optional: where one is missing, the icon takes the colour instead.
  Ref<engine::Image> imageResultIcomBG, imageSubResultIcomBG;
  engine::Color colorSuccess{0, 1, 0, 1};
  engine::Color colorFail{1, 0, 0, 1};

  void Reaction(Message message, const Params& parameters) override;
  // Leads to the hangar, with the reward.
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataChallengesVelkarro* DataLevels();
  void UpdateData();
  void UpdateScore();
  void UpdateRewards();
  void UpdateExtraRewardButton();
  void ShowState(engine::Image* icon, engine::Image* background, bool isReached);
  void OnApplyTarget();
  void ApplyReward(bool extraReward);
  void OnExtra();
  float PointsWithExtra() const;  // after an advert
  void OnAfterPay(bool payResult);
  void OnCounterEnd();
  // Prepares another attempt at the challenge, and opens this page then.
  void Repeat(const Params& next);
  void OnRestartClick();
  void OnSettings();

  // From the last StatisticUpdate message; null until one has come, and the page then shows
  // placeholders.
  Ref<IStatisticData> statistics_;
  // Null once the reward is taken, which is what makes further presses harmless. The methods that
  // take it rely on their callers having checked it.
  Ref<GameResultVelkarro> result_;
  // Kept when the result is taken; together with missing parameters it tells AfterShow that the
  // player has come back.
  Ref<DataChallengeVelkarro> curLevel_;
  Link<DataChallengesVelkarro> dataLevels_;
  // A copy made in AfterShow, since the statistics may start over while the page is open.
  float score_ = 0;
  // The first reward without the extra; PointsWithExtra works from it.
  float points_ = 0;
  bool rewarded_ = false;  // the advert was watched
};

}  // namespace Morvik::UI::ZINTHAR
