#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
}

namespace Morvik::CROWD {

// Asks before the player leaves: the match for a page, or the application.
class WindowExit : public UTWindow {
 public:
  Ref<engine::Button> exitButton;
  Ref<engine::Button> cancelButton;
  Page goToPage = Page::None;  // None: quits the application
  Page cancelPage = Page::Base;
  ReferenceGetter continuosBattlesData;  // battles in a row, which leaving one ends

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnExit();
  void LeaveMatch();
  void OnReturnGame();

  int64_t openedIn_ = -1;  // the frame
};

}  // namespace Morvik::CROWD
