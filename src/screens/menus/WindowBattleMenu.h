#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace Morvik {

// The menu over a battle: back into it, or, after a question, to the base or out of the game.
class WindowBattleMenu : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[WindowBattleMenu] " + object->name; }
  void Show(bool show, const Params& parameters = {}) override;
  void Hide() { Show(false); }

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void ToTop() { transform->SetSiblingIndex(INT32_MAX); }
};

}  // namespace Morvik
