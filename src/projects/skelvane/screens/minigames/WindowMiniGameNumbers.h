#pragma once

#include <vector>

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;

// A skill check: the player taps some numbers from the smallest to the largest before the time is up. The
// result goes out as Message::MiniGameInspiration.
class WindowMiniGameNumbers : public MiniGameWindow {
 public:
  Ref<engine::Rectangle> panel;
  Ref<engine::Rectangle> itemsRoot;  // with a Grid
  Ref<UTView> viewPanel;

  void Reaction(Message message, const Params& parameters) override;
  void OnItemClick(int32_t index);
  // The number of each cell.
  const std::vector<int32_t>& Numbers() const { return numbersFull; }

  static void Describe(engine::Type& type);

 protected:
  // Takes the ability's Settings and a counter, and the player's health, since he loses when he is struck
  // down.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  bool UsesKeys() const override { return false; }  // played by clicks

 private:
  void DrawNumbers(int32_t counter);
  void ShowCells();
  Routine Run();
  void Finish(bool success);
  void OnKnockdown() { Finish(false); }
  void Stop(UIAnimationEvent event);

  const ItemMiniGameButton::Callback OnItemClickCallback{this, &WindowMiniGameNumbers::OnItemClick};
  std::vector<int32_t> numbers;  // not tapped yet
  std::vector<int32_t> numbersFull;
  float time = 0;
  Link<IDamageProcessor> damage;
  Items items;  // kept for the next game
  Routine game_;
};

}  // namespace Morvik
