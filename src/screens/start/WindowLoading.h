#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSceneBase;
class ITipEntity;

// The page of a shooter while its battle loads, with tips from the tips service.
class WindowLoading : public Window {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::TextGraphic> tip;
  Ref<engine::TextGraphic> percentText;
  Ref<engine::Image> percentImage;
  Ref<engine::Image> mapImage;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[WindowLoading] " + object->name; }

  static void Describe(engine::Type& type);

 private:
  void BeginLoad(DataSceneBase* sceneData);
  void ShowProgress(float progress);
  void ShowTip(ITipEntity* advice);
  Routine AskForTipAfter(float seconds);

  bool isOnScreen_ = false;  // tips go on
  Routine nextTip_;
};

}  // namespace Morvik
