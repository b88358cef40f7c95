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
class ICarStatistics;
class ImageColorSwitcher;
class IStatisticData;
class PanelAttemps;
enum class GamePhase : int32_t;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

// How a launch went, and what it pays: more for an advert.
class WindowResultZinthar : public UTWindow {
 public:
  Ref<engine::TextGraphic> textTaskNumber;
  std::string stringTaskKey = "label_task";
  Ref<engine::TextGraphic> textTaskCaption;
  Ref<engine::TextGraphic> textVerdict;
  std::string stringWonKey = "launch_won";
  std::string stringLostKey = "launch_lost";
  Ref<engine::TextGraphic> textAdvice;                 // after a defeat
  std::string stringNotOnRampKey, stringNotThrownKey;  // what went wrong before the driver flew
  std::string stringTooEarlyKey, stringTooLateKey;     // he was thrown before the ramp, or only after it
  std::string stringTooSlowKey;
  std::string stringNitroKey;   // left out for who had it all
  std::string stringCarKey;     // left out until then: nitro costs nothing
  float allNitro = 3;           // bottles on the track
  float leastLaunchSpeed = 50;  // km/h; no other advice helps below it
  float fullLaunchSpeed = 75;   // what every car exceeds that isn't braked or scraping along a rail
  std::string stringTooSteepKey;
  float steepestLaunch = 65;                  // degrees; above it he flies less far
  std::string stringWallKey, stringShortKey;  // to aim better, at a wall and at the ground
  std::string stringFlatKey;                  // left out for who has launched that low
  float flattestLaunch = 25;
  std::string stringRingKey;              // left out for who has multiplied his score
  std::string stringMissedRingKey;        // in its place, followed by the side on which he missed it
  std::vector<std::string> doublingKeys;  // left out for who has doubled it
  Ref<engine::TextGraphic> textPoints;
  Ref<engine::TextGraphic> textScoreCaption;
  Ref<engine::Image> imageCompleteFill;
  Ref<engine::Button> buttonApplyReward;  // after a victory
  Ref<engine::Button> buttonExtraReward;
  Ref<engine::TextGraphic> textExtraButton;
  std::string stringExtraRewardKey = "label_extra_reward";
  std::string stringRewardedKey = "label_rewarded";
  std::vector<Ref<ImageColorSwitcher>> adsButtonStateSwitchers;
  ObjectState stateADSBtnEnabled = ObjectState::Enabled;
  ObjectState stateADSBtnDisabled = ObjectState::Disabled;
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
  void UpdateVerdict(bool hasWon);
  // What has gone wrong in this attempt, or else the next of the stage's advices: a text key.
  std::string NextAdvice();
  // Leaves out what wouldn't have helped this flight: an angle where speed was lacking, or the reverse.
  void KeepHelpful(std::vector<std::string>& advices) const;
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

  Ref<IStatisticData> statistics_;
  Ref<ICarStatistics> carStatistics_;
  Ref<GameResultVelkarro> result_;
  Ref<DataChallengeVelkarro> curLevel_;
  Link<DataChallengesVelkarro> dataLevels_;
  GamePhase phase_{};                      // the last one of the attempt
  bool isFromRamp_ = false;                // the driver was thrown there
  std::string advice_;                     // after a defeat
  std::vector<std::string> advicesGiven_;  // of the stage
  float score_ = 0;
  float points_ = 0;
  bool rewarded_ = false;  // the advert was watched
};

}  // namespace Morvik::UI::ZINTHAR
