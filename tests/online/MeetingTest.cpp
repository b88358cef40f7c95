/*
 * Plays the meeting sample with several clients on one simulated network and checks what each of
 * them sees of the others. Every client is connected to one backend store, and the network's
 * server asks the same store whether a token is good before it lets somebody in. The tests start
 * and end clients, hold keys, let time run, and compare status texts and the positions of figures
 * across clients.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/ui/canvas/RichLabel.h"
#include "online/players/IPlayer.h"
#include "projects/samples/meeting/MeetingSync.h"
#include "tests/support/Network.h"
#include "tests/support/TestClient.h"
#include "world/flow/IGameManager.h"

namespace Morvik::test {
namespace {

using Samples::MeetingSync;

class Meeting : public testing::Test, public engine::Network<TestClient> {
 protected:
  using Network::Run;

  // As the server of the machine does, it asks the backend who comes.
  Meeting() {
    // Reads `store` anew on each call, so a test that swaps the member changes whom the server
    // believes. An empty result turns the user away.
    carrier.server.check = [this](const std::string& appId, const std::string& username,
                                  const std::string& token) {
      return store->CheckToken(appId, username, token) ? std::optional(username) : std::nullopt;
    };
  }
  // Each client gets the next seed, 1, 2 and so on, so that they don't all draw the same random
  // numbers.
  TestClient& Start() {
    return Add(TestSetup{.project = "meeting", .seed = ++started_, .prepare = [this](engine::Client& fresh) {
                           fresh.Of<engine::Backend>().line.Connect(store);
                         }});
  }
  // Gives the player's own figure or the first that belongs to somebody else. It throws when there
  // is none, so callers may use the result without checking it.
  static MeetingSync* Figure(TestClient& client, bool isOwn) {
    for (MeetingSync* figure : client.scenes.All<MeetingSync>()) {
      if (figure->IsMe() == isOwn) return figure;
    }
    throw std::runtime_error("There is no such figure");
  }

  std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();

 private:
  uint64_t started_ = 0;
};

TEST_F(Meeting, TwoWhoStartAtOnceSeeEachOtherWalkAndAThirdComesWhenTheFirstHasGone) {
  TestClient& first = Start();
  TestClient& second = Start();
  Run(3);
  EXPECT_EQ(second.driver.Text("Status"), "2 of 5 are here");
  EXPECT_EQ(Figure(first, false)->object->GetBelow<engine::RichLabel>()->Text(),
            BehaviourBase::GameManager()->MyPlayer()->Name());

  second.Of<engine::Input>().Press(engine::Key::W);
  // Gives the walk time to reach the other client before the single frames are measured.
  Run(0.6);
  engine::Transform* copy = Figure(first, false)->transform;
  for (int32_t step = 0; step < 20; step++) {
    const engine::Vector3 before = copy->Position();
    Run(frame);
    // The copy must move in every frame and in none by 0.15 or more, so it neither waits for the
    // next message nor jumps when one comes.
    EXPECT_THAT(before.DistanceTo(copy->Position()), testing::AllOf(testing::Gt(0.01f), testing::Lt(0.15f)));
  }
  EXPECT_GT(copy->object->GetBelow<engine::Animator>()->GetFloat("Speed"), 3);
  first.Picture("meeting");
  second.Of<engine::Input>().Release(engine::Key::W);

  // `first` must not be used after this.
  End(first);
  Run(0.2);
  EXPECT_THAT(second.driver.Text("Status"), testing::HasSubstr("Nobody else"));
  TestClient& third = Start();
  Run(2);
  // The third came after the walk was over, so he must have been told where the second stands now.
  // The only other figure he can see is that of the second, as the first has gone.
  EXPECT_LT(
      Figure(third, false)->transform->Position().DistanceTo(Figure(second, true)->transform->Position()),
      0.05f);
}

TEST_F(Meeting, ALostConnectionIsShownAndMadeAgain) {
  TestClient& client = Start();
  const auto known = std::exchange(store, std::make_shared<engine::BackendStore>());  // one without his token
  Run(2);
  EXPECT_THAT(client.driver.Text("Window/Message"), testing::HasSubstr("AuthenticationFailed"));
  client.Picture("meeting_warning");
  store = known;
  // Nobody presses anything: within these seven seconds the client has to try again by itself.
  Run(7);
  EXPECT_TRUE(Figure(client, true));
}

}  // namespace
}  // namespace Morvik::test
