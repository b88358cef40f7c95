#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class GameResult;

// Shows the lobby, the countdown, the match or the result as a headline and a few lines of text, depending on
// the page for which it was opened.
class PlainMatchPage : public Window {
 public:
  Ref<engine::TextGraphic> headline, lines;

  void Reaction(Message message, const Params& parameters) override;
  // Pays the result, if there is one, and returns to the hub.
  void Leave();

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void EachFrame() override;

 private:
  void ShowLobby();
  void ShowMatch();
  void ShowResult(const Params& parameters);
  void PayResult();

  float secondsLeft_ = 0;
  Ref<GameResult> result_;
};

}  // namespace Morvik
