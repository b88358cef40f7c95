#pragma once

#include <vector>

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;
class Settings;

// A prisoner's memory game: some cells of a grid are marked for a while, and then he must tap exactly those.
// The result goes out as Message::MiniGameCage when the window hides.
class WindowMiniGameCage : public MiniGameWindow {
 public:
  Ref<engine::Image> progressShow, progressAction;  // the time to memorise, and the time to answer
  Ref<engine::Image> blocker;                       // covers the grid while taps don't count
  Ref<engine::Rectangle> panel;
  Ref<engine::Rectangle> itemsRoot;  // with a Grid
  Ref<UTView> viewPanel;

  void Reaction(Message message, const Params& parameters) override;
  void OnItemClick(int32_t index);
  // The marked cells that have not been tapped yet.
  const std::vector<int32_t>& Filled() const { return filled; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // Takes the prisoner's IDamageProcessor, the ability's Settings and its counter.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void BuildGrid();
  void OnPanelAnimated(UTView* view, UIAnimationEvent event);
  Routine Run();
  void OnDeath() { Finish(false); }
  void Finish(bool success);
  void SendResult();

  const ItemMiniGameButton::Callback OnItemClickCallback{this, &WindowMiniGameCage::OnItemClick};
  int32_t secondsLeft = 0;  // of the rescue; with the counter it decides the size of the grid
  int32_t locks = 0;
  int32_t counter = 0;
  std::vector<int32_t> filled;
  Ref<Settings> ability;
  Link<IDamageProcessor> damageProcessor;
  Items items;
  bool input = false;
  bool resultSuccess = false;
  Routine game_;
};

}  // namespace Morvik
