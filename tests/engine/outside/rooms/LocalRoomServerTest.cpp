/*
 * Runs the room server of one machine for real, first in a thread of the test and then as a
 * process of its own, and lets Members reach it through the Dialer. RunUntil drives the members'
 * frames until a condition holds, since server and clients share no clock here. The first test
 * follows a match from the lobby to the moment the server ends for want of clients. The second
 * kills the process and expects the next client to start another.
 */
#include "engine/outside/rooms/LocalRoomServer.h"

#include <signal.h>

#include <atomic>
#include <thread>

#include "engine/files/DataFolder.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Tickets.h"
#include "tests/engine/outside/rooms/Member.h"

namespace engine::test {
namespace {

using namespace std::chrono_literals;

// Runs frames in real time; false when that takes far too long.
bool RunUntil(const std::vector<Member*>& members, const std::function<bool()>& condition) {
  // The condition is asked before the first frame, so one that holds already costs no time. With
  // no members this is a plain wait.
  for (const auto end = std::chrono::steady_clock::now() + 60s; !condition();
       std::this_thread::sleep_for(2ms)) {
    if (std::chrono::steady_clock::now() > end) return false;
    for (Member* member : members) member->Frame(0.02);
  }
  return true;
}

TEST(LocalRoomServer, CarriesAMatchAndEndsWhenNobodyNeedsIt) {
  const TemporaryFolder folder;
  const LocalRoomServer server(folder.Path());
  // Written by the test and read by the server's thread, hence atomic.
  std::atomic<bool> haveCome = false;
  Member anna("Anna"), bob("Bob");
  // This program ends at once without serving anybody, so the server in the thread below is the
  // one the clients find.
  for (Member* member : {&anna, &bob}) member->rooms.dial = server.Dialer({"/bin/true"});
  // On a busy machine it may end before its clients have come, even in the middle of a call: both sides try
  // again.
  std::jthread process([&](std::stop_token stop) {
    do
      server.Run(
          nullptr, [&] { return stop.stop_requested(); }, 300ms);
    while (!stop.stop_requested() && !haveCome);
  });
  ASSERT_TRUE(RunUntil({&anna, &bob}, [&] {
    // Asked for again in each round, because an attempt may meet a server that is just ending.
    // While a connection is under way the call is refused and does no harm.
    for (Member* member : {&anna, &bob}) member->rooms.Connect();
    return anna.ear->lists > 0 && bob.ear->lists > 0;
  }));
  // From here on the thread starts no further server, so the last check can wait for this one to
  // end.
  haveCome = true;
  const uint16_t port = server.Find()->port;
  // Its stop condition is false for good, so the call returns only because a server is running
  // already.
  server.Run(nullptr, [] { return false; });
  EXPECT_EQ(server.Find()->port, port) << "a second one gives way";

  anna.rooms.CreateRoom({.name = "A", .places = 2}, {});
  ASSERT_TRUE(RunUntil({&anna, &bob}, [&] { return anna.rooms.CurrentRoom() && !bob.ear->list.empty(); }));
  bob.rooms.JoinRoom("A");
  // Anna is participant 1, so her first object gets the view 1001.
  anna.Make(5);
  ASSERT_TRUE(
      RunUntil({&anna, &bob}, [&] { return bob.BeaconOf(1001) && !bob.BeaconOf(1001)->received.empty(); }));

  // The third connection, hence "Client 3" in the log. It drops out over its message of 200,000
  // bytes while the match goes on.
  const std::unique_ptr<RoomLine> flood = anna.rooms.dial();
  flood->Send(std::string(200'000, 'x'), false);
  std::vector<std::string> answers;
  ASSERT_TRUE(RunUntil({&anna, &bob}, [&] { return !flood->Receive(answers); }));
  std::string log;
  FileSystem::Read(folder.Path() + "/rooms.log", log);
  EXPECT_EQ(log, "Client 3 is dropped: a message is too long\n");

  bob.Heard();
  // A large event followed at once by the farewell: Bob must still hear the event, and hear it
  // before she leaves.
  anna.rooms.RaiseEvent(1, {7, std::string(20'000, 'x')}, false);
  anna.Disconnect();
  ASSERT_TRUE(RunUntil({&bob}, [&] { return bob.rooms.IsMaster(); }));
  EXPECT_THAT(bob.Heard(), testing::ElementsAre("Anna: 1 7", "Bob is master", "Anna left"));

  bob.Disconnect();
  EXPECT_TRUE(RunUntil({}, [&] { return !server.Find(); }));
}

TEST(LocalRoomServer, IsStartedByTheFirstClientAndAgainAfterItWasKilled) {
  // The game is expected beside the test program; the path comes from Linux's /proc.
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "morvik";
  const LocalRoomServer server(DataFolder::Home());
  for (int32_t round = 0; round < 2; round++) {
    Member anna("Anna");
    anna.rooms.dial = server.Dialer({program, "--room-server"});
    std::string token;
    // The ticket is put into the store in the home folder under the name "anna", which is why the
    // same token fails for somebody else.
    BackendStore(BackendStore::HomeFile()).Transact({}, 0, [&](store::Transaction& call) {
      token = store::Tickets::Issue(call.db, store::Tickets::ForRooms(anna.rooms.appId), "anna");
    });
    // The wrong name goes first: the count of lists isn't reset, so after a success the wait would
    // end at once.
    for (std::string username : {"somebody else", "anna"}) {
      anna.rooms.credentials = {username, token};
      anna.rooms.Connect();
      ASSERT_TRUE(RunUntil({&anna}, [&] { return anna.ear->lists > 0 || !anna.rooms.IsActive(); }));
      ASSERT_EQ(anna.rooms.IsConnected(), username == "anna");
    }
    // SIGKILL leaves the process no time to tidy up, so Find has to notice by itself that it is
    // gone.
    kill(server.Find()->process, SIGKILL);
    ASSERT_TRUE(RunUntil({}, [&] { return !server.Find(); }));
  }
}

}  // namespace
}  // namespace engine::test
