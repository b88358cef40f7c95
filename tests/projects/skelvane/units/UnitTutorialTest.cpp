/*
 * Checks how a hunt match behaves while the tutorial is unfinished: the hunter is inactive, the
 * bots do not update, and the goals on the map carry tutorial ids. The test takes the match
 * through its phases by hand, so that it can register its own tutorial service after the lobby and
 * before the map loads.
 */
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/messages/Message.h"
#include "economy/tutorials/ITutorial.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/ServiceRecorders.h"

namespace Morvik {

namespace {

// Reports that the tutorial is not complete and ignores the items it is given, so a lookup finds
// none.
class UnfinishedTutorial : public ServiceRecorder, public virtual ITutorial {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Tutorial; }
  bool IsComplete() override { return false; }
  void AddTutorialItem(IItemTutorial*) override {}
  void RemoveTutorialItem(IItemTutorial*) override {}
  IItemTutorial* GetTutorialItem(const std::string&) override { return nullptr; }
};

TEST(UnitTutorial, TheHunterIsAwayTheBotsWaitAndTheGoalsAreMarkedNearestFirst) {
  HuntMatch match({.starts = false});
  match.EnterLobby();
  match.FillLobby();
  ServiceRecorder::Add<UnfinishedTutorial>();
  match.LoadMap();
  match.Spawn();
  EXPECT_FALSE(match.Hunter()->object->IsActive());
  EXPECT_TRUE(match.Unit(0)->AllowUpdate() && !match.Unit(1)->AllowUpdate());

  std::map<std::string, InteractiveSimpleBehaviour*> marked;
  for (auto* each : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (!each->TutorialObjectId().empty()) marked[each->TutorialObjectId()] = each;
  }
  ASSERT_EQ(marked.size(), 5u);
  EXPECT_EQ(marked.at("tutorials.main.find.exit.item")->TypePoint(), "gate");
  // The generators stand in a row that leads away from the spawn points.
  for (int32_t i = 0; i < 4; i++) {
    // The number in the id grows with the distance: z is -15, -5, 5 and 15 for 0 to 3.
    auto* generator = marked.at("tutorials.main.use.interactive." + std::to_string(i) + ".item");
    EXPECT_NEAR(generator->transform->Position().z, -15 + 10 * i, 0.1);
    EXPECT_EQ(generator->WeightFactor(), 0);
  }
  // A single completed interaction, reported as a message to the UI, is enough to set the bots
  // going.
  ExtensionsBase::Reaction(StaticType::UI, Message::InteractiveCompleted);
  EXPECT_TRUE(match.Unit(1)->AllowUpdate());
}

}  // namespace

}  // namespace Morvik
