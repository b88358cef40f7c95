#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataChallengesVelkarro;
class IStatisticData;
class PanelAttemps;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

// The hub of the launch game: the challenge that comes next, and the ways to the garage. Everything may be
// left out, so a page can also show the challenge alone.
class WindowMainZinthar : public UTWindow {
 public:
  Ref<engine::Rectangle> rectAttemptsInfo;  // in a series of several attempts
  Ref<PanelAttemps> attempts;
  Ref<engine::Button> buttonStartNext;
  Ref<engine::Button> buttonRestart;
  Ref<engine::Button> buttonGarage;
  Ref<engine::Button> buttonUpgrades;
  float startDelay = 1;  // real seconds until the launch button works
  Ref<engine::TextGraphic> textTaskNumber;
  std::string stringTaskKey = "label_task";
  Ref<engine::TextGraphic> textTaskCaption;
  Ref<engine::TextGraphic> textTaskDescription;
  Ref<engine::TextGraphic> textTaskTip;
  Ref<engine::TextGraphic> textSubTaskDescription;
  std::string stringAdditionalTaskKey = "label_additional_task";
  Ref<engine::TextGraphic> textTaskTarget;
  Ref<engine::TextGraphic> textCurrentResult;
  Ref<engine::Image> sliderTargetProgress;

  void Reaction(Message message, const Params& parameters) override;
  // Nothing lies behind it: this asks whether to leave the game.
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataChallengesVelkarro* DataLevels();
  void UpdateData();
  void UpdateScore(float value);
  void UpdateAttempts(float);
  void SetSubscriptions(bool state);
  bool CheckStartTime() const;
  void OnStart();
  void OnRestartClick();
  void OnGarageClick();
  void OnUpgradeClick();

  Ref<IStatisticData> statistics_;
  Link<DataChallengesVelkarro> dataLevels_;
  float startTimeout_ = 0;  // when it was shown
};

}  // namespace Morvik::UI::ZINTHAR
