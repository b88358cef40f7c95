#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSceneBase;

// The page while a map loads: its name and picture, a slider, and tips that follow each other. Its request
// has the player's record of the map.
class WindowPreLoadingScreen : public Window {
 public:
  Ref<engine::Slider> loadingProgressSlider;
  Ref<engine::Image> backImage;
  Ref<engine::TextGraphic> helperMessage;
  std::vector<std::string> helperMessageKeys;
  Ref<engine::TextGraphic> mapName;
  Ref<engine::TextGraphic> mapNameBack;

  void Reaction(Message message, const Params& parameters) override;
  // From 0 to 1.
  virtual void LoadingProgress(float progress);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  // Shows tips until it is stopped.
  virtual Routine ShowHelpers();
  void UpdateData();

  Ref<DataSceneBase> sceneData;

 private:
  void StartHelpers();

  Routine helpers_;
};

}  // namespace Morvik
