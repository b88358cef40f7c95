#include "projects/skelvane/data/cloud/MatchFunctions.h"

#include <cmath>

#include "core/services/ExtensionsBase.h"
#include "economy/boxes/ReferenceLootBoxUniversal.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "projects/skelvane/data/tasks/ReferenceQuestsSkelvane.h"
#include "projects/skelvane/match/MatchPay.h"

namespace Morvik {

namespace {

using engine::store::PlayerData;

// The times at which the last tasks were collected, separated by spaces.
constexpr std::string_view collectedTasks = "collected tasks";
// The time at which the last match of a device was paid; its mark follows.
constexpr std::string_view lastClaim = "last claim ";

std::vector<std::string> CollectionTimes(MatchFunctions::Call& call) {
  const std::optional<std::string> note = PlayerData::Note(call, call.caller, collectedTasks);
  return note ? engine::Text::Split(*note, ' ') : std::vector<std::string>();
}

// When the result of the match came up. Each device has one result at a time, so never before the player
// claimed the last one there.
double TimeOfResult(MatchFunctions::Call& call) {
  const std::string key = std::string(lastClaim) + call.Text("Device");
  const double last =
      engine::Text::ParseDouble(PlayerData::Note(call, call.caller, key).value_or("")).value_or(0);
  PlayerData::SetNote(call, call.caller, key, engine::Text::Fixed(call.now, 0));
  return std::clamp(call.now - call.Number("ShownFor"), std::min(last, call.now), call.now);
}

CloudRules OnlyLeaderboards(const CloudRules& rules) {
  CloudRules only;
  only.teamStatistics = rules.teamStatistics;
  return only;
}

}  // namespace

MatchFunctions::MatchFunctions(const CloudRules& rules)
    : leaderboards_(OnlyLeaderboards(rules)), cards_(rules.cards) {
  for (ReferenceLootBoxUniversal* box :
       ExtensionsBase::GetRefs<ReferenceLootBoxesUniversal>(ReferenceType::LootBoxes)->items)
    boxCosts_.set(box->Id(), box->cost);
  currency_ = ExtensionsBase::GetRef<ReferenceBase>(ReferenceType::Resources, "resources.soft")->ShortCode();
  dayLength_ = static_cast<double>(
      ExtensionsBase::GetRefs<ReferenceQuestsSkelvane>(ReferenceType::Quests)->timeQuestsRefresh->Seconds());
}

std::string MatchFunctions::BattleResult(Call& call) const {
  const double points = call.Number("Scores");
  if (!(points >= 0 && points <= MatchPay::maxPoints))
    throw engine::store::Refusal("No match gives these points");
  const bool hasAdvert = call.Flag("ExtraResources");

  CloudGrant reward;
  if (call.Flag("ResourcesRewards")) {
    const double money = MatchPay::Money(points, Modifier(call));
    const double extra = hasAdvert ? money * MatchPay::advertShare : 0;
    // The device pays them as two rewards, and rounds each.
    reward.currencies.set(currency_, engine::Maths::RoundToInt32(money) + engine::Maths::RoundToInt32(extra));
  }
  std::string bestBox;
  int32_t cards = 0;
  for (auto [id, cost] : boxCosts_) {
    if (!MatchPay::EarnsBox(points, cost)) continue;
    bestBox = id;
    if (id == MatchPay::boxWithCards) cards = MatchPay::cardsWithBox;
  }
  if (!bestBox.empty()) reward.items.set(bestBox, 1);
  if (!bestBox.empty() && hasAdvert) cards += MatchPay::cardsForAdvert;
  const std::string* card = cards_.find(call.Text("CharacterId"));
  if (card && cards > 0 && call.Flag("AddCard")) reward.items.set(*card, cards);

  ItemFunctions::Grant(call, call.caller, reward);
  return leaderboards_.BattleResult(call);
}

void MatchFunctions::CountTask(Call& call) {
  std::vector<std::string> times = CollectionTimes(call);
  times.push_back(engine::Text::Fixed(std::ceil(call.now), 0));
  if (std::ssize(times) > MatchPay::tasksForBestMultiplier) times.erase(times.begin());
  PlayerData::SetNote(call, call.caller, collectedTasks, engine::Text::Join(times, " "));
}

// The device begins each day of tasks by itself. None is shorter than its length, so a day's tasks can't be
// more than those of that time.
double MatchFunctions::Modifier(Call& call) const {
  const double earliest = TimeOfResult(call) - dayLength_;
  const auto collected = std::ranges::count_if(CollectionTimes(call), [&](const std::string& time) {
    return engine::Text::ParseDouble(time).value_or(0) >= earliest;
  });
  const double highest = MatchPay::Modifier(MatchPay::TaskMultiplier(collected));
  return call.Has("Modifier") ? std::clamp(call.Number("Modifier"), 0.0, highest) : highest;
}

}  // namespace Morvik
