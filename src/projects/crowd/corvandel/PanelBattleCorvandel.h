#pragma once

#include "ui/windows/UTWindow.h"

namespace Morvik::UI::CORVANDEL {

// The page of a match, on which the way back is the question whether to leave.
class PanelBattleCorvandel : public UTWindow {
 public:
  bool enableCustomEscape = false;  // also for the Escape key

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  bool IsBattle();
  void OnExit();
};

}  // namespace Morvik::UI::CORVANDEL
