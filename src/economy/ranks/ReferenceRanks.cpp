/*
 * Grows a short table of ranks by formula, makes single new ranks by their place in it, and
 * reports tables that break its order. Extend builds on the last rank present: each added rank is
 * a clone of the one before with a new id, level and cost, and the finished table goes to SetList
 * in one step. Check holds the rules that the other two work towards, levels without gaps and
 * rising costs.
 */
#include "economy/ranks/ReferenceRanks.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"

namespace Morvik {

void ReferenceRanks::Extend() {
  constexpr int32_t added = 98, firstAddedLevel = 3;
  // Once extended, the table has 100 or 101 ranks, so a second call ends here.
  if (items.size() != 2 && items.size() != 3) return;

  std::vector<Ref<ReferenceRank>> table = items;
  table.back()->SetCoeff(coeff);
  // The loop adds startError back before it multiplies. With a cost of 1000, a startError of 100
  // and a coeff of 1.1, this rank drops to 900, and the next ones cost 1000 and 1110.
  table.back()->exp -= startError;
  for (int32_t i = 0; i < added; i++) {
    ReferenceRank* last = table.back();
    ReferenceRank* next = last->Clone();
    next->SetId("ranks.00" + std::to_string(last->level + 1));
    next->SetLevel(firstAddedLevel + i);
    const double grown = engine::Maths::ToInt32((last->exp + startError) * last->coeff);
    // A small cost loses its growth to the cut, and all ranks of one cost would be passed at once.
    next->exp = std::max(grown - startError, last->exp + 1);
    next->SetCoeff(coeff);
    table.push_back(next);
  }
  SetList(std::move(table));
}

IReference* ReferenceRanks::CreateItem(Dictionary* dictionary) {
  auto* rank = New<ReferenceRank>(dictionary);
  // Taken before the rank joins the table: after three ranks it gets level 3 and costs 3000.
  rank->level = std::ssize(items);
  rank->SetId(ReferenceRank::IdOf(rank->level));
  rank->name = rank->id + ".name";
  rank->icon = rank->id + ".icon";
  rank->exp = static_cast<double>(rank->level) * 1000;
  return rank;
}

void ReferenceRanks::Check(engine::Faults& faults) {
  // Levels may start at 0 or 1, and from there they must follow the places without a gap.
  const int64_t first = !items.empty() && items[0]->level == 1 ? 1 : 0;
  for (int64_t place = 0; place < std::ssize(items); place++) {
    ReferenceRank* rank = items[place];
    if (rank->level != first + place)
      faults.push_back(engine::Text::Format("The rank at place {0} needs the level {1}, not {2}", place,
                                            first + place, rank->level));
    if (place > 0 && rank->exp <= items[place - 1]->exp)
      faults.push_back(
          engine::Text::Format("The rank at place {0} must cost more than the one before", place));
  }
}

void ReferenceRanks::Describe(engine::Type& type) {
  type.Field("instantReward", &ReferenceRanks::instantReward);
  type.Field("coeff", &ReferenceRanks::coeff);
  type.Field("startError", &ReferenceRanks::startError);
  type.Rule<&ReferenceRanks::Check>();
}

ENGINE_TYPE(ReferenceRanks)

}  // namespace Morvik
