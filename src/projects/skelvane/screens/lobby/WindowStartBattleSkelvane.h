#pragma once

#include <cstdint>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// Counts the seconds until the player's unit spawns. Its request has those seconds and the key of a tip.
class WindowStartBattleSkelvane : public Window {
 public:
  Ref<engine::TextGraphic> counterText, messageText;
  Ref<SoundGetter> soundTimerTick;
  Ref<SoundGetter> soundStartGame;  // played when it hides
  Ref<UTView> view;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  Routine Count(int64_t seconds);

  bool startedCounter_ = false;  // since the last hide
  Routine counting_;
};

}  // namespace Morvik
