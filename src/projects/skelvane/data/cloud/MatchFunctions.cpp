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

std::vector<std::string> CollectionTimes(MatchFunctions::Call& call) {
  const std::optional<std::string> note = PlayerData::Note(call, call.caller, collectedTasks);
  return note ? engine::Text::Split(*note, ' ') : std::vector<std::string>();
}

// The value of a resource in the copy that the device keeps on the backend; 0 if it isn't there.
double MirroredResource(MatchFunctions::Call& call, const std::string& id) {
  const engine::JsonTree copy(PlayerData::Read(call, call.caller, {"resources"})["resources"]);
  const engine::JsonNode* items = copy.Root() ? copy.Root()->Find("items") : nullptr;
  if (!items) return 0;
  for (const engine::JsonNode& item : *items) {
    const engine::JsonNode *refId = item.Find("refId"), *value = item.Find("value");
    if (refId && value && refId->AsText() == id)
      return value->AsReal() + static_cast<double>(value->AsWhole());
  }
  return 0;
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
  const RequirementTimeResource* day =
      ExtensionsBase::GetRefs<ReferenceQuestsSkelvane>(ReferenceType::Quests)->timeQuestsRefresh;
  dayTimer_ = day->TimeResource();
  dayLength_ = static_cast<double>(day->Seconds());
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

// The device begins each day of tasks by itself, and uploads that time within seconds.
double MatchFunctions::DayStart(Call& call) const {
  return std::max(MirroredResource(call, dayTimer_), call.now - dayLength_);
}

double MatchFunctions::Modifier(Call& call) const {
  const double dayStart = DayStart(call);
  const auto today = std::ranges::count_if(CollectionTimes(call), [&](const std::string& time) {
    return engine::Text::ParseDouble(time).value_or(0) >= dayStart;
  });
  return MatchPay::Modifier(MatchPay::TaskMultiplier(today));
}

}  // namespace Morvik
