#pragma once

#include "tests/ui/UiTest.h"

namespace Morvik {

// The catalogue, the profile and the maps of the arena without its pages. Its weapons are the club 2, the
// turret 3, the launcher 4 and the rifle 5.
class ShooterUiTest : public UiTest {
 protected:
  ShooterUiTest()
      : UiTest({.project = "arena", .files = {{"Scenes/boot.json", R"({"objects": {"Services": {
          "template": "System/Services",
          "children": {"Armoury": {"template": "System/Armoury"}, "Scenes": {"Scenes": {}}}}}})"}}}) {
    Send(Message::SignIn);
    messages.Clear();
  }

  // With the time that a window takes to open or close.
  void Send(Message message, const Params& parameters = {}) {
    ui->Reaction(message, parameters);
    driver.Wait(0.3);
  }
  template <class T>
  size_t CountOf() {
    return client.scenes.All<T>(true).size();
  }
};

}  // namespace Morvik
