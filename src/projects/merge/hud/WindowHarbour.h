#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The main page. Whoever asks for Base gets there, and the game goes on to Main, on which the flights of
// coins, the guide and the queue of windows count.
class WindowHarbour : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  Routine GoToMain();
};

}  // namespace Morvik
