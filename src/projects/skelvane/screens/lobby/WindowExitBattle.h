#pragma once

#include "core/messages/Message.h"
#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UIAnimationEvent.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Asks whether to leave the match, which goes on meanwhile.
class WindowExitBattle : public ClosingThroughView<WindowSkelvane> {
 public:
  Ref<engine::Button> toHangarButton;  // leaves the match
  Ref<engine::Button> hideButton;      // goes on with it
  Ref<engine::TextGraphic> timer;      // how long it has lasted

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override {
    CloseAfter(view, UIAnimationEvent::Actuate, parameters);
  }

 private:
  void Leave();
};

}  // namespace Morvik
