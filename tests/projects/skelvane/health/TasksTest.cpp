/*
 * Looks up eight quests by id, together with the resource whose id is the same behind
 * "resources.", then writes the resource and reads it back through the quest.
 */
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "economy/quests/ReferenceQuestWithDifficulty.h"
#include "economy/resources/DataResource.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

TEST(TasksOfTheHunt, EachThatABlowCountsForHasANameAndACounterOfItsOwn) {
  TestClient client({.project = "skelvane"});
  client.Run(0.6);
  for (const std::string id :
       {"tasks.wound", "tasks.getWounded", "tasks.knockdowns", "tasks.2survivorsInTime", "tasks.killInfected",
        "tasks.dieFirst", "tasks.2doors5seconds", "tasks.sturdyBarricades"}) {
    SCOPED_TRACE(id);
    auto* task = ExtensionsBase::GetRef<ReferenceQuestWithDifficulty>(ReferenceType::Quests, id);
    ASSERT_TRUE(task);
    // A translation equal to its own key counts as a missing text.
    EXPECT_NE(ExtensionMethods::Translate(task->name), task->name);
    EXPECT_TRUE(task->TryGetDifficulty(0));

    auto* counter = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources." + id);
    ASSERT_TRUE(counter);
    EXPECT_EQ(task->ResourceValue(), 0);
    // The step from 0 to 2 shows that the quest reads this very resource.
    counter->Set(2);
    EXPECT_EQ(task->ResourceValue(), 2);
  }
}

}  // namespace

}  // namespace Morvik
