#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The settings of the taxi game. Its switches write their records themselves; the window follows these.
// Opened with true it is reduced to what a run needs.
class WindowSettingsTraffic : public UTWindow {
 public:
  std::vector<Ref<engine::Rectangle>> reducedElements;  // hidden when it is reduced
  Ref<engine::TextGraphic> version;
  Ref<engine::Button> rateUsButton;  // until the player has rated the game
  ReferenceGetter rateUsBoolData{ReferenceType::Bools, "bools.rateUs"};
  ReferenceGetter soundBool{ReferenceType::Bools, "bools.settings.sound"};
  ReferenceGetter hapticBool{ReferenceType::Bools, "bools.settings.vibration"};
  Ref<engine::Button> splashCloseButton;
  Ref<engine::Slider> soundLevel;
  Ref<engine::Rectangle> rectSoundHandle;  // seen while the volume is changed
  Ref<engine::Rectangle> rectIconNoSound;
  Ref<engine::TextGraphic> textVolume;  // in percent
  float timeHandle = 1;                 // seconds that the handle is seen after a change
  ReferenceGetter soundVolumeResource;

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnSplashClose();
  void UpdateRateUsButtonState();
  void OnSoundLevelChange(float value);
  void ShowVolume(float value);
  Routine ShowHandle();
  void AnimationSound();
  void AnimationHaptic();

  Routine handle_;
};

}  // namespace Morvik
