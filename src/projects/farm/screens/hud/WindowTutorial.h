#pragma once

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Tells the player what to do next. The tutorial itself moves on by messages and pages. This panel watches
// the goals that those can't tell, and lets the next text wait a little when one is reached.
class WindowTutorial : public WindowFarm {
 public:
  Ref<engine::Image> image;
  Ref<engine::TextGraphic> text;
  Ref<engine::TextGraphic> textSize;                        // the same text, which gives the panel its size
  engine::Vector2 placeInShop, placeAtSeeds, placeAtPlots;  // on a lying screen

  void Reaction(Message message, const Params& parameters) override;
  // Not with the text of a task that is done.
  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  engine::Vector2 Place();
  int64_t Step();
  bool HasGold(int64_t amount);
  void Launch();
  void WatchGoal();
  bool IsGoalReached();
  bool IsSetBack();
  void ShowStep();
  void DrawText();
  void LeaveHarvest();
  void Rearm();
  void OnSeedsAdded();

  bool firstMarket_ = false;  // the harvest has begun, and the player hasn't been back at the board
  bool active_ = false;       // a text is shown, and its goal watched
  bool launched_ = false;     // or will be soon
  bool firstTask_ = true;
  int64_t drawnStep_ = -1;  // whose text the panel has
};

}  // namespace Morvik
