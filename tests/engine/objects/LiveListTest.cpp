/*
 * Checks that a LiveList can be walked while its members come, go, are destroyed or throw. Each
 * Guest carries a function as its turn, and Walk calls the turns in list order and returns the
 * names it reached. The tests set a turn that changes the list, then compare this walk and the
 * next one.
 */
#include "engine/objects/LiveList.h"

#include <gmock/gmock.h>

#include <functional>

#include "engine/scene/Client.h"

namespace engine {
namespace {

using testing::ElementsAre;

class Guest : public Component {
 public:
  std::function<void()> turn = [] {};
};

class LiveListTest : public testing::Test {
 protected:
  Guest* Invite(const char* name) {
    auto* guest = SceneObject::Create(name)->Add<Guest>();
    list.Add(guest);
    return guest;
  }
  std::vector<std::string> Walk() {
    std::vector<std::string> called;
    list.ForEach([&](Guest* guest) {
      // The name is noted before the turn, since the turn may destroy the guest or throw.
      called.push_back(guest->object->name);
      guest->turn();
    });
    return called;
  }

  Client client;
  LiveList<Guest> list;
  // Invite needs the client and the list, so both must be declared above the guests.
  Guest* a = Invite("a");
  Guest* b = Invite("b");
  Guest* c = Invite("c");
};

TEST_F(LiveListTest, RemovalMakesTheNextOneMissTheirTurn) {
  // With a gone, b moves to the first place while the walk goes on to the second, which is now c.
  a->turn = [&] { list.Remove(a); };
  EXPECT_THAT(Walk(), ElementsAre("a", "c"));
  EXPECT_THAT(Walk(), ElementsAre("b", "c"));
}

TEST_F(LiveListTest, WhoIsAddedHasATurnInTheSameWalk) {
  a->turn = [&] { Invite("d"); };
  EXPECT_THAT(Walk(), ElementsAre("a", "b", "c", "d"));
}

TEST_F(LiveListTest, TheDestroyedKeepTheirPlaceWhileSomebodyWalks) {
  b->turn = [&] {
    // They are even cleared away within the turn, and a walk inside this one must not close the gap.
    Scenes::Destroy(a->object);
    Scenes::Destroy(b->object);
    client.scenes.ClearAway();
    EXPECT_THAT(Walk(), ElementsAre("c"));
    EXPECT_EQ(list.Count(), 3);
  };
  // Once the outer walk is over the gaps close, and the count falls from 3 to 1.
  EXPECT_THAT(Walk(), ElementsAre("a", "b", "c"));
  EXPECT_EQ(list.Count(), 1);
}

TEST_F(LiveListTest, AnErrorEndsTheWalkOnly) {
  b->turn = [] { throw std::runtime_error("no"); };
  EXPECT_THROW(Walk(), std::runtime_error);
  Scenes::Destroy(b->object);
  client.scenes.ClearAway();
  EXPECT_THAT(Walk(), ElementsAre("a", "c"));
  // A walk still counted as running after the error would keep b's place, and the count would be
  // 3.
  EXPECT_EQ(list.Count(), 2);
}

// A record that only subscribes is held by nothing else; in a circle it must still end with its client.
class Request : public Object {
 public:
  explicit Request(int* ended) : ended(ended) {}
  ~Request() override { ++*ended; }
  int* ended;
  LiveList<Request> listeners;
};

TEST(LiveListOfRecords, KeepsThemUntilTheClientEnds) {
  int ended = 0;
  {
    Client client;
    Request* one = New<Request>(&ended);
    Request* two = New<Request>(&ended);
    // Each record is now held by the other's list, which carries both through the frame.
    one->listeners.Add(two);
    two->listeners.Add(one);
    client.Frame(0.02);
    EXPECT_EQ(ended, 0);
  }
  EXPECT_EQ(ended, 2);
}

}  // namespace
}  // namespace engine
