#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

// A page about a skill, with a button that starts a match.
class WindowSkillInfoSkelvane : public Window {
 public:
  Ref<engine::Button> toBattleButton;

  void OnBattleClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

// The same for a skill that has just been upgraded.
class WindowSkillUpgradedSkelvane : public WindowSkillInfoSkelvane {};

}  // namespace Morvik
