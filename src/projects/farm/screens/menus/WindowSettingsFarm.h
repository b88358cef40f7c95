/*
 * Declares the settings window: three buttons lead to other pages, and the fourth comes and goes
 * with a stored bool and the Rate message.
 */
#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

class WindowSettingsFarm : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnLanguage;
  Ref<engine::Button> btnStat;
  Ref<engine::Button> btnRate;  // until the player has rated the game

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
