/*
 * Two processes write to one store file at the same time, and one or the other is killed in the
 * middle of it; whoever is left or comes next must find the data whole. The test first makes both
 * accounts, befriends them and lets each write once, in its own process. Then each HubProgram
 * forks a child that loops over check, write and a sign through a pipe. The parent reads these
 * signs to know that a child is well and busy before it kills one.
 */
#include <poll.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "online/backend/PlayFabAPI.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "online/players/IPlayer.h"
#include "tests/support/RunLength.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

// A hub that has logged in to the store in a file.
class BusyHub : public TestClient {
 public:
  // Both hubs open the same backend.db, each through a store object of its own, but keep their
  // device files in separate folders.
  BusyHub(const std::string& folder, const std::string& name)
      : TestClient(
            {.project = "hub", .dataFolder = folder + "/" + name, .prepare = [&](engine::Client& fresh) {
               auto store = std::make_shared<engine::BackendStore>(folder + "/backend.db");
               store->SetTime(1'800'000'000);  // no tournament ends
               fresh.Of<engine::Backend>().line.Connect(std::move(store));
             }}) {
    while (!Server()->IsLoaded() && !testing::Test::HasFailure()) AwaitAnswers();
    AwaitAnswers();
  }
  static PlayFabAPI* Server() { return As<PlayFabAPI>(BehaviourBase::Server()); }
  static DataTop* Top() { return ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.gold"); }

  void AwaitAnswers() {
    // One frame runs even when the line is idle, so that calls which only that frame sends are
    // waited for too.
    do {
      driver.Frame();
    } while (!Of<engine::Backend>().line.IsIdle());
  }
  // Its score, its collections, and again and again two large entries that are always alike.
  void BeginToWrite() {
    // The score is the number of values written so far: 0, then 10, then 20. Nothing here waits
    // for answers; the caller does, or is killed meanwhile.
    New<PlayfabGetTopsRequest>(0, false, 10)->SendScoreToTop("tops.gold", writes_, false);
    for (int32_t i = 0; i < 10; i++) {
      // The process id and the counter make each value differ from the one before: with id 500 the
      // first call writes 500 to 509, the next 510 to 519. Both entries get the same value in one
      // call, so a half-done write would show as a difference.
      const std::string value = engine::ToText(getpid() + writes_++) + std::string(20'000, '.');
      Of<engine::Backend>().UpdateUserData(PlayFabRequestBase::MyAuthenticationContext(),
                                           {{"one", value}, {"two", value}}, {},
                                           engine::DataPermission::Public, {}, Failure());
      Server()->SaveToServer();
    }
  }
  // Needs exactly one friend who has written before, since an empty entry fails as well. The
  // comparison runs in the callback, while AwaitAnswers turns the frames.
  void ExpectTheOtherWhole() {
    ASSERT_EQ(Friends::Me()->Friends().size(), 1u);
    const auto compare = [](engine::TextMap entries) {
      const std::string one = entries["one"];
      EXPECT_TRUE(!one.empty() && one == entries["two"]);
    };
    Of<engine::Backend>().GetUserData(PlayFabRequestBase::MyAuthenticationContext(),
                                      (*Friends::Me()->Friends().begin()).first, {"one", "two"},
                                      {Server(), compare}, Failure());
    AwaitAnswers();
    EXPECT_EQ(Top()->Members()->Items().size(), 2u);
  }

 private:
  static engine::Backend::OnError Failure() {
    // A backend error becomes a test failure, which ends the waiting in the constructor and the
    // loop in Play.
    return {Server(), [](const engine::BackendError& error) { ADD_FAILURE() << error.Report(); }};
  }

  int32_t writes_ = 0;
};

// Such a hub in a process of its own. It writes and checks in turn, and ends at the first fault or error
// line.
class HubProgram {
 public:
  HubProgram(const std::string& folder, const std::string& name) {
    int signs[2];
    if (pipe(signs) != 0 || (id_ = fork()) < 0) throw std::runtime_error("No program can be started");
    // Play does not return, so the child cannot go on with the parent's test.
    if (id_ == 0) Play(folder, name, signs[1]);
    // The parent must give up its writing end. Otherwise read would not report the end of the pipe
    // once the child is dead, and Writes would wait forever.
    close(signs[1]);
    signs_ = signs[0];
  }
  ~HubProgram() {
    kill(id_, SIGKILL);
    // Waiting makes sure that the process is gone before a successor opens the same files, and
    // leaves no zombie.
    waitpid(id_, nullptr, 0);
    close(signs_);
  }
  // Waits until it has found all well once more, and has begun to write. False when it has ended.
  bool Writes() const {
    char sign;
    // Throws away old signs without waiting. At a closed pipe poll reports 1 too, but read then
    // gives 0 and the loop ends. The read below blocks until a new sign comes or the child has
    // died.
    for (pollfd old{signs_, POLLIN, 0}; poll(&old, 1, 0) == 1 && read(signs_, &sign, 1) == 1;) continue;
    return read(signs_, &sign, 1) == 1;
  }

 private:
  [[noreturn]] static void Play(const std::string& folder, const std::string& name, int signs) noexcept {
    // The loop below has no end of its own, so the child must die with its parent.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    setenv("TEST_TMPDIR", (folder + "/").c_str(), true);  // it never gets to clear up
    BusyHub hub(folder, name);
    while (true) {
      hub.ExpectTheOtherWhole();
      // _exit skips the exit handlers and destructors that the child has copied from the parent.
      if (testing::Test::HasFailure()) _exit(1);
      hub.BeginToWrite();
      if (write(signs, "!", 1) != 1) _exit(1);
    }
  }

  pid_t id_ = 0;
  int signs_ = -1;
};

TEST(HubPrograms, OneThatIsKilledWhileItWritesHarmsNeither) {
  const engine::TemporaryFolder folder;
  const std::string names[] = {"anna", "ben"};
  {
    // Both have ended before the first fork, which neither a connection nor a thread may cross.
    BusyHub anna(folder.Path(), names[0]);
    // Kept now, because Friends::Me() speaks for Ben once his hub is built.
    const std::string annasId = Friends::Me()->Id();
    BusyHub ben(folder.Path(), names[1]);
    for (auto [hub, other] : {std::pair(&anna, Friends::Me()->Id()), {&ben, annasId}}) {
      engine::Client::Scope scope(*hub);
      Friends::Publish({FriendsActionType::PlayerAddFriendRequest, other});
      hub->BeginToWrite();
      hub->AwaitAnswers();
    }
  }
  std::optional<HubProgram> programs[2];
  for (int32_t side : {0, 1}) programs[side].emplace(folder.Path(), names[side]);
  std::minstd_rand random(1);
  // The count is even and the sides alternate, so both are killed equally often.
  for (int32_t round = 0; round < 2 * engine::RunLength(1, 100); round++) {
    const int32_t side = round % 2;
    // The side to be killed is asked last, so it has only just begun to write. The other one has
    // by then passed a check after the previous kill.
    ASSERT_TRUE(programs[1 - side]->Writes()) << "round " << round;
    ASSERT_TRUE(programs[side]->Writes()) << "round " << round;
    // Waits 0 to 4999 microseconds, so the kill strikes at varying points of the write. The fixed
    // seed repeats the same waits in each run.
    usleep(random() % 5000);
    // emplace destroys the old program first, and that kills it.
    programs[side].emplace(folder.Path(), names[side]);
  }
  for (const std::optional<HubProgram>& program : programs) EXPECT_TRUE(program->Writes());
}

}  // namespace
}  // namespace Morvik
