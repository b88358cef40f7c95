#pragma once

#include "engine/maths/Vector3.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Rectangle;
class Transform;
}  // namespace engine

namespace Morvik {

// A button over a survivor's footprint, which the hunter must tap in time. The result and the footprint go
// out as Message::MiniGamePursuit.
class WindowMiniGamePursuit : public MiniGameWindow {
 public:
  Ref<engine::Rectangle> panel;
  Ref<UTView> viewPanel;
  Ref<engine::Button> button;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  // Takes the footprint's Transform and the ability's Settings.
  void AfterShow(const Params& parameters) override;
  bool UsesKeys() const override { return false; }  // played by clicks

 private:
  Routine Run(float time);
  void OnClick() { Finish(true); }
  void Finish(bool success);
  void Stop();

  Link<engine::Transform> target;
  engine::Vector3 lastPos;  // the footprint may go back to its pool meanwhile
  Routine timer_;
};

}  // namespace Morvik
