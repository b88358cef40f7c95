#pragma once

#include <cstdint>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Grid;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IItemFrag;

// The player's rank within a match, with a mark for each kill that it takes. Its `senders` name
// BattleRankSystem.
class WindowBattleRankSystem : public Window {
 public:
  Ref<engine::Grid> grid;  // holds the marks
  Ref<engine::TextGraphic> level;

  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

  // Makes so many new marks.
  void SetFrags(int32_t lev, int32_t frags);
  // Lights one, counted from 0.
  void SetFrag(int32_t index);

  static void Describe(engine::Type& type);

 private:
  void ShowLevel();

  std::vector<Ref<IItemFrag>> items_;
  int32_t shownLevel_ = 0;
};

}  // namespace Morvik
