/*
 * Computes the grades of a bonus from its id and the grade it has. Grades chooses the levels, asks
 * the function for that bonus for a Step with the price and the stats, and lets MakeGrade turn it
 * into a reference. Except for the fixed ladder of pBonus.seeds, the levels begin at the present
 * grade, so the ladder moves along with each purchase. Level 0 is the state before any purchase
 * and costs nothing.
 */
#include "projects/farm/data/bonuses/GradeLadder.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/objects/Text.h"
#include "projects/farm/data/bonuses/ReferenceBonusFarm.h"

namespace Morvik {

namespace {

using engine::Text;

constexpr const char* gold = "resources.gold";
constexpr const char* seeds = "resources.seeds";
constexpr const char* gems = "resources.gems";
constexpr int32_t plots = 9;
constexpr double largestStat = std::numeric_limits<float>::max();
const std::string plotProfits = "pBonus.slot.profits.";

struct Step {
  double price = 0;
  std::vector<std::pair<SettingName, double>> stats;

  // Its numbers can still be stored.
  bool IsPossible() const {
    // Either limit can end a ladder: pBonus.profits costs 5e304 at level 50 and overflows a double
    // at 51, while a plot's Earning exceeds a float at level 81.
    return std::isfinite(price) &&
           std::ranges::all_of(stats, [](const auto& stat) { return stat.second <= largestStat; });
  }
};

ReferenceBonusGrade* MakeGrade(const std::string& bonusId, int64_t level, const char* currency,
                               const Step& step) {
  auto* grade = New<ReferenceBonusGrade>();
  grade->SetId(Text::Format("{0}.grade.{1}", bonusId, level));
  grade->order = 0;
  grade->level = level;
  grade->icon = "UI/Icons/PermanentBonuses/" + grade->Id() + ".icon";
  grade->price = New<ReferencePriceResource>(ReferenceType::Resources, currency, step.price);
  grade->price->category = "shop";
  for (const auto& [name, number] : step.stats) {
    // Only a grade already held can need this cut, since Grades leaves out higher ones whose
    // numbers are too large.
    const auto value = static_cast<float>(std::min(number, largestStat));
    grade->settings->Set(name, New<Clamper>(value, value, value));
  }
  return grade;
}

Step Profits(int64_t level) {
  const auto k = static_cast<double>(level);
  return {level == 0 ? 0 : 50000 * std::pow(10, 6 * k), {{SettingName::Earning, std::pow(2, k) - 1}}};
}

Step Seeds(int64_t level) {
  const auto j = static_cast<double>(level);
  return {level == 0 ? 0 : 5e13 * std::pow(10, 6 * j),
          {{SettingName::Weight, level == 0 ? 0 : 2 * j - 1}, {SettingName::Count, std::min(j, 2.0)}}};
}

// Level 1 costs the plot's start value itself and has an Earning of 2; level 2 costs 1e10 times
// that and has 8.
Step PlotProfits(int64_t level, double startValue) {
  const auto i = static_cast<double>(level);
  const double growth = level == 0 ? 0 : level == 1 ? 1 : std::pow(10, 3 * i + 4);
  return {startValue * growth, {{SettingName::Earning, std::pow(3, i) - 1}, {SettingName::Count, 3}}};
}

// Level 1 costs 100, level 2 costs 1000, and from there each costs 100000 times the one before.
Step SeedsPercent(int64_t level) {
  const auto b = static_cast<double>(level);
  const double price = level == 0 ? 0 : level == 1 ? 100 : 1000 * std::pow(10, 5 * b - 10);
  return {price, {{SettingName::Weight, std::pow(2, b)}, {SettingName::Count, std::min(b, 2.0)}}};
}

Step PermanentProfits(int64_t level) {
  const auto m = static_cast<double>(level);
  return {level == 0 ? 0.0 : 550.0,
          {{SettingName::Earning, level == 0 ? 0 : 3 * m - 1},
           {SettingName::Count, level == 0 ? 1 : 3},
           {SettingName::Mass, level == 1 ? 1 : 3 * m - 3}}};
}

// Four steps multiply the earnings by 3, 4, 2 and 5; the fifth place of each round is left out.
Step SeedsProfits(int64_t step) {
  if (step == 0) return {0, {{SettingName::Earning, 0}, {SettingName::Count, 0}}};
  if (step == 1) return {10, {{SettingName::Earning, 2}, {SettingName::Count, 3}}};
  constexpr double growth[] = {0, 3, 12, 24, 120};
  constexpr double factors[] = {0, 3, 4, 2, 5};
  // Step 3 has round 0 and place 2, so its Earning is 3 * 12 - 1 = 35; step 7 has round 1 and
  // place 1 and gets 120 * 3 * 3 - 1 = 1079.
  const int64_t round = (step - 1) / 5;
  const int64_t place = (step - 1) % 5;
  return {std::pow(10, static_cast<double>(step) + 2),
          {{SettingName::Earning, std::pow(120, static_cast<double>(round)) * 3 * growth[place] - 1},
           {SettingName::Count, factors[place]}}};
}

}  // namespace

std::vector<std::string> GradeLadder::BonusIds() {
  std::vector<std::string> ids = {"pBonus.profits", "pBonus.seeds"};
  for (int32_t plot = 0; plot < plots; plot++) ids.push_back(plotProfits + std::to_string(plot));
  ids.insert(ids.end(), {"pBonus.seeds.percent", "pBonus.seeds.profits", "pBonus.profits.permanent"});
  return ids;
}

int32_t GradeLadder::PlotOf(const std::string& bonusId) {
  // A single digit is read, which is enough for 9 plots: the id ending in .7 gives 7, and the
  // other ids of BonusIds give -1.
  if (!bonusId.starts_with(plotProfits) || bonusId.size() != plotProfits.size() + 1) return -1;
  return bonusId.back() - '0';
}

std::vector<Ref<ReferenceBonusGrade>> GradeLadder::Grades(const std::string& bonusId, int64_t from,
                                                          const ReferenceBonusesFarm& settings) {
  std::vector<Ref<ReferenceBonusGrade>> grades;
  const auto add = [&](const char* currency, int64_t level, const Step& step) {
    // Above the last one there is nothing to buy.
    if (level > from && !step.IsPossible()) return;
    grades.push_back(MakeGrade(bonusId, level, currency, step));
  };
  const int64_t last = from + settings.shopItemsCount;

  if (bonusId == "pBonus.seeds") {
    // Starts at 0 whatever the present grade, so that a grade's index equals its level.
    for (int64_t level = 0; level < 4; level++) add(gold, level, Seeds(level));
  } else if (bonusId == "pBonus.profits.permanent") {
    for (int64_t level = from; level <= from + 1; level++) add(gems, level, PermanentProfits(level));
  } else if (bonusId == "pBonus.seeds.profits") {
    // Turns a grade into a step, past the places left out: grade 5 is step 5, but grade 6 is step
    // 7 and grade 10 is step 12. The end counts steps, so from grade 4 with 3 shop items it is 7,
    // and grades 4, 5 and 6 are made.
    const auto stepOf = [](int64_t level) { return level < 2 ? level : level + (level - 2) / 4; };
    const int64_t end = stepOf(from) + settings.shopItemsCount;
    for (int64_t level = from; stepOf(level) <= end; level++) add(seeds, level, SeedsProfits(stepOf(level)));
  } else {
    const int32_t plot = PlotOf(bonusId);
    for (int64_t level = from; level <= last; level++) {
      if (bonusId == "pBonus.profits") add(gold, level, Profits(level));
      if (bonusId == "pBonus.seeds.percent") add(seeds, level, SeedsPercent(level));
      if (plot >= 0) add(gold, level, PlotProfits(level, settings.slotProfitsStartValue.at(plot)));
    }
  }
  return grades;
}

}  // namespace Morvik
