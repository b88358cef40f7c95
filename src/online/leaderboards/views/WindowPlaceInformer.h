#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Column;
class ScrollView;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataTop;
class ItemTop;
class ReferenceRewardsPlace;
enum class UIItemType : int32_t;

// Celebrates a climb in a leaderboard: the player's row stands still over the list, which scrolls from its
// end to his new place. The request of its page carries the DataTop and the places climbed, an int64_t.
class WindowPlaceInformer : public Window {
 public:
  Ref<engine::Rectangle> parent;  // of the rows
  Ref<engine::ScrollView> scroll;
  Ref<engine::Rectangle> itemParent;  // holds the player's row while it climbs
  float minSpeed = 0.05f;             // in lengths of the list a second
  float lerpSpeed = 0.00025f;         // the same, for each pixel that is left to go
  Ref<engine::Column> layoutGroup;
  Ref<engine::TextGraphic> caption;
  std::string dataRewardsId;  // of the table of rewards
  UIItemType rowType;         // of an ItemTop

  WindowPlaceInformer();

  // Draws the rows anew, and begins the climb.
  void Draw();

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  Routine AnimatePlace(Ref<ItemTop> own);
  Routine Climb(Ref<ItemTop> own, Ref<ItemTop> neighbour);
  void BringIntoView(ItemTop* row);
  // Below the last member, so that there is room to climb.
  void InventRows();

  Link<DataTop> dataTop_;
  int64_t delta_ = 0;
  Link<ReferenceRewardsPlace> reward_;
  std::vector<Ref<ItemTop>> items_;
  Routine animation_;
};

}  // namespace Morvik
