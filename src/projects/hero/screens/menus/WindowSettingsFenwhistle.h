#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// The settings, in the hub and during a run, which stands still meanwhile.
class WindowSettingsFenwhistle : public Window {
 public:
  // For the services of a platform.
  Ref<engine::Button> signInButton;
  Ref<engine::Button> leaderBoardButton;
  Ref<engine::Button> achievmentButton;
  Ref<engine::Button> rateUsButton;  // in the hub, until the player has rated the game
  Ref<engine::Button> reloadBattleButton;
  Ref<engine::TextGraphic> versionText;
  Ref<engine::Button> closeButton;
  std::string rateUsDataId = "bools.rateUs";

  void Reaction(Message message, const Params& parameters) override;
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnSignInClick() { Event(Message::RequestLogin, {}); }
  void OnLeaderBoardClick() { Event(Message::RequestLeaderboard, {}); }
  void OnAchievmentClick() { Event(Message::RequestAchievment, {}); }
  void OnReloadButton();
  void OnClickCloseButton();

  Page savedPageToClose_ = Page::None;  // to return to; the next close uses it up
};

}  // namespace Morvik
