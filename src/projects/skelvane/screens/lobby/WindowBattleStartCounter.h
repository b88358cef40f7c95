#pragma once

#include <cstdint>

#include "core/messages/Message.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// Counts down before the search for a match begins, and lets the player change his mind.
class WindowBattleStartCounter : public WindowSkelvane {
 public:
  Ref<engine::Button> cancelButton;
  Ref<engine::TextGraphic> counterText;
  int32_t timeCount = 9;            // seconds
  Ref<SoundGetter> soundTimerTick;  // at each number after the first
  Ref<SoundGetter> soundStartGame;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  Routine Count();
  void OnStart();
  void OnCancelClick();
  void OnCancelled();

  Routine counterPlay_;
};

}  // namespace Morvik
