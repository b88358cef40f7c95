/*
 * Breaks authored quests, tutorials and ranks in memory and matches the whole list of faults that
 * the rules of their types report, so an extra fault fails a test as well as a missing one.
 */
#include "tests/economy/EconomyClient.h"

namespace Morvik {
namespace {

using testing::HasSubstr;

engine::Faults FaultsOf(engine::Object* authored) {
  engine::Faults faults;
  for (auto rule : authored->ObjectType().Rules()) rule(authored, faults);
  return faults;
}

TEST(ProgressionRules, NameWhatWouldSilentlyNotWork) {
  EconomyClient client;
  auto* quest = ExtensionsBase::GetRef<ReferenceQuest>(ReferenceType::Quests, "quests.rank");
  quest->grades->items[0]->level = 1;
  EXPECT_THAT(FaultsOf(quest), ElementsAre(HasSubstr("needs the level 0")));

  ReferenceTutorial* tutorial = client.profile->tutorials->CurrentTutorial()->Reference();
  tutorial->steps->items.pop_back();
  EXPECT_THAT(FaultsOf(tutorial), ElementsAre(HasSubstr("needs the timeScale 1")));

  auto* ranks = ExtensionsBase::GetRefs<ReferenceRanks>(ReferenceType::Ranks);
  ranks->items[1]->level = 2;
  // This equals the cost of place 2, so an equal cost counts as a fault too.
  ranks->items[3]->exp = 300;
  EXPECT_THAT(FaultsOf(ranks),
              ElementsAre(HasSubstr("place 1 needs the level 1"), HasSubstr("place 3 must cost more")));
}

}  // namespace
}  // namespace Morvik
