#pragma once

#include "projects/traffic/screens/pieces/LevelDisabler.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataLevels;

// Between two runs: the stage and what it pays, the ways to the garage and the settings, and a touch anywhere
// else drives off.
class WindowMainMenuTraffic : public Window {
 public:
  std::vector<Ref<engine::Button>> buttonControls;  // these two work only while the menu is open
  Ref<engine::Component> eventTrigger;              // the area that starts the run
  Ref<engine::Button> toGarageButton;
  Ref<engine::Button> toSettingsButton;
  Ref<engine::TextGraphic> reward;
  Ref<engine::TextGraphic> stage;
  std::vector<Ref<LevelDisabler>> disablers;

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;
  void OnDown();
  void AnimationClose() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void ProcessOpen(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

 private:
  void ToGarage();
  void ToSettings();
  void OnUpdateLevels();
  void DisablersCheck();
  void UpdateButtonStates(bool state);

  bool onClose_ = false;  // while it closes
  Link<DataLevels> dataLevels_;
};

}  // namespace Morvik
