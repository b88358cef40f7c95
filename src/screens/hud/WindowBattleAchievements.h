#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Fades in with the action and the points of a BattleAchieveRequest, stays a while and fades out.
class WindowBattleAchievements : public Window {
 public:
  Ref<engine::TextGraphic> action;
  Ref<engine::TextGraphic> points;
  Ref<engine::Group> group;  // what fades; not the window's own `canvasGroup`

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  Routine Display(float fadeIn);
};

}  // namespace Morvik
