/*
 * Opens and closes the scoreboard on Result messages and fills it from the rules of the match.
 * OnResult decides by the context of the request and by what is open already; Open then rebuilds
 * the player rows and the scores before the window is shown. The last context and isResult_
 * together keep the scoreboard key from closing a result. InitStats fills the separate statistics
 * table and is not part of that path.
 */
#include "screens/hud/WindowResult.h"

#include "combat/crashing/IPlayerData.h"
#include "combat/weapons/WeaponName.h"
#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/statistics/StatisticItem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/TeamNet.h"
#include "screens/hud/ItemResult.h"
#include "ui/lists/ListItem.h"
#include "world/flow/ResultContext.h"
#include "world/rules/IGameRules.h"

namespace Morvik {

WindowResult::WindowResult() : context_(ResultContext::CalculatedResult) {}

void WindowResult::Reaction(Message message, const Params& parameters) {
  if (message == Message::BattleTime)
    ExtensionMethods::SafeSetText(battleTimer, parameters.Get<std::string>());
  if (message == Message::Result) OnResult(parameters);
}

// Opening and hiding

void WindowResult::OnResult(const Params& parameters) {
  const auto context = parameters.Get<ResultContext>();
  const bool isKey = context == ResultContext::TabPressed;
  if (!parameters.Get<bool>()) {
    // Letting go of the key closes only what the key opened. If the player dies while holding it,
    // context_ becomes PlayerDead and the release leaves the result open. Requests to close with
    // another context always hide the window.
    if (!isKey || (context_ == ResultContext::TabPressed && !ShowsResult())) Hide();
    return;
  }
  engine::Log::Warning(Description() + " Result: " + ExtensionMethods::ToStringDebug(parameters), this);
  // Comes before context_ is set, so pressing the key over a result leaves no trace and the
  // release will not close it.
  if (isKey && ShowsResult()) return;
  context_ = context;
  if (!isKey && context != ResultContext::PlayerDead && context != ResultContext::CalculatedResult) return;
  ExtensionMethods::SafeSetGOstate(respawnButton, context == ResultContext::PlayerDead);
  if (isKey) {
    Open(false);
  } else {
    Show(parameters.Get<BattleResult>());
  }
}

bool WindowResult::Open(bool isResult) {
  auto* rules = OptionalServices::GameRules();
  // Checked before anything changes, so a failed call leaves the rows and isResult_ as they were.
  if (!rules || !rules->Teams()) return false;
  InitPlayers(*rules->Teams());
  SetDefaultResultTable();
  isResult_ = isResult;
  Show(true);
  return true;
}

void WindowResult::Show(BattleResult) {
  // The cursor is freed only if the window did open; a view by the key goes through Open alone and
  // sends nothing.
  if (Open(true)) Event(Message::LockCursor, {false});
}

void WindowResult::Hide() {
  Show(false);
  Event(Message::LockCursor, {true});
}

// The tables

void WindowResult::SetDefaultResultTable() {
  ExtensionMethods::SafeSetGOstate(playerResultTable, false);
  ExtensionMethods::SafeSetGOstate(teamResultTable, true);
}

void WindowResult::InitPlayers(const engine::Map<int32_t, Ref<TeamNet>>& teams) {
  engine::Log::Info(
      engine::Text::Format("{0} Teams: {1}; roots: {2}", Description(), teams.size(), teamRoots.size()),
      this);
  ListItem::DestroyAll(instantiated_);
  for (const auto& [number, team] : teams) {
    // A team without a place in teamRoots, or without players, gets no rows, and its score text is
    // not written either.
    if (number < 0 || number >= std::ssize(teamRoots) || team->Players().empty()) continue;
    int32_t place = 0;
    for (INetPlayer* player : team->Players()) {
      // A unit may be gone before the rules hear that its player has left.
      if (player)
        instantiated_.push_back(
            ExtensionMethods::Create(UIItemType::ItemTeamPlayer, teamRoots[number], {place++, player}));
    }
    if (number < std::ssize(teamScores))
      ExtensionMethods::SafeSetText(teamScores[number], engine::ToText(team->Score()));
  }
}

void WindowResult::InitStats(BattleResult result, const std::vector<Ref<StatisticItem>>& items) {
  // Clears every row first, so values of an earlier match cannot stay in rows that get no item
  // now.
  for (ItemResult* row : stats) {
    if (row) row->Set("-");
  }
  ExtensionMethods::SafeSetText(titleText, ExtensionMethods::Translate("i" + engine::ToText(result)));
  auto* player = OptionalServices::PlayerData();
  if (ItemResult* row = RowOf(StatisticParameter::Weapon); row && player)
    row->Set(engine::Text::ToUpper(engine::ToText(static_cast<WeaponName>(player->Weapon()))));
  for (const StatisticItem* item : items) {
    // Items without a row are skipped. An item for Weapon would replace the name set above, as it
    // is written later.
    if (ItemResult* row = RowOf(item->Parameter()))
      row->Set(DecimalMark::In(engine::ToText(ExtensionMethods::Round(item->Value(), 2))) + item->Postfix());
  }
}

ItemResult* WindowResult::RowOf(StatisticParameter parameter) const {
  for (ItemResult* row : stats) {
    // The first match wins; a second row for the same parameter would keep its "-".
    if (row && row->Parameter() == parameter) return row;
  }
  return nullptr;
}

void WindowResult::Describe(engine::Type& type) {
  type.Field("playerResultTable", &WindowResult::playerResultTable);
  type.Field("teamResultTable", &WindowResult::teamResultTable);
  type.Field("titleText", &WindowResult::titleText);
  type.Field("battleTimer", &WindowResult::battleTimer);
  type.Field("respawnButton", &WindowResult::respawnButton);
  type.Field("stats", &WindowResult::stats);
  type.Field("teamRoots", &WindowResult::teamRoots);
  type.Field("teamScores", &WindowResult::teamScores);
}
ENGINE_TYPE(WindowResult)

}  // namespace Morvik
