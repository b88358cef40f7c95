#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "screens/hud/BattleResult.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ItemResult;
class StatisticItem;
class TeamNet;
enum class ResultContext : int32_t;
enum class StatisticParameter : int32_t;

// The teams of a match with their players and scores: while the scoreboard key is held, after the player's
// death and at the end. Only Result [show, ResultContext] opens and closes it, never a page.
class WindowResult : public Window {
 public:
  Ref<engine::SceneObject> playerResultTable;  // the statistics
  Ref<engine::SceneObject> teamResultTable;
  Ref<engine::TextGraphic> titleText;    // of the statistics
  Ref<engine::TextGraphic> battleTimer;  // shows BattleTime
  Ref<engine::Button> respawnButton;     // seen after a death; content says what it does
  std::vector<Ref<ItemResult>> stats;
  // Both by the number of the team. Other teams are left out.
  std::vector<Ref<engine::Transform>> teamRoots;
  std::vector<Ref<engine::TextGraphic>> teamScores;

  WindowResult();

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[Window Result] " + object->name; }

  using Window::Show;
  // Opens it and frees the cursor; not without the rules of a match.
  void Show(BattleResult result);
  void Hide();
  // It is open for a death or the end of the match.
  bool ShowsResult() const { return onScreen && isResult_; }

  void InitPlayers(const engine::Map<int32_t, Ref<TeamNet>>& teams);
  // The teams in place of the statistics.
  void SetDefaultResultTable();
  // Fills the statistics, for a game that shows them; rows without an item read "-".
  void InitStats(BattleResult result, const std::vector<Ref<StatisticItem>>& items = {});

  static void Describe(engine::Type& type);

 private:
  void OnResult(const Params& parameters);
  // False without the rules of a match.
  bool Open(bool isResult);
  ItemResult* RowOf(StatisticParameter parameter) const;

  ResultContext context_;                   // of the last request to open
  bool isResult_ = false;                   // it was last opened for one, not by the key
  std::vector<Ref<IUIItem>> instantiated_;  // the rows of the players
};

}  // namespace Morvik
