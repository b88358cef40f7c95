// Whatever dies, is damaged or can't be written, the player of the hub keeps his money or is told.

#include <filesystem>
#include <random>
#include <set>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/Files.h"
#include "data/files/JsonHelper.h"
#include "data/profile/ProfileBase.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Mishaps.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/outside/backend/store/Transaction.h"
#include "engine/ui/widgets/Button.h"
#include "online/backend/PlayFabAPI.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/PlayfabGetTopsRequest.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Killer.h"
#include "tests/support/RunLength.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

namespace fs = std::filesystem;
using engine::Mishap;

// The second visit comes 25 hours later, which is past the end of the first day's tournament and
// time for a new present.
constexpr double firstVisit = 1'800'000'000, nextDay = firstVisit + 90'000;

// What a player holds, compared exactly in both amounts. PrintTo is found by GoogleTest, which
// then shows the amounts when a comparison fails.
struct Purse {
  double gold = 0, gems = 0;

  bool operator==(const Purse&) const = default;
  friend void PrintTo(const Purse& purse, std::ostream* out) { *out << purse.gold << " and " << purse.gems; }
};

// A hub whose files are in HOME/device, and whose backend is HOME/backend.db.
class HubAtHome : public TestClient {
 public:
  // Called after each of its frames.
  std::function<void()> watcher;

  explicit HubAtHome(const std::string& home, double utc = firstVisit, bool phone = false)
      : TestClient({.project = "hub",
                    .dataFolder = home + "/device",
                    .phone = phone,
                    .prepare = [&](engine::Client& fresh) {
                      fresh.clock.SetUtc(utc);
                      fresh.Of<engine::Screen>().width = 405;
                      fresh.Of<engine::Screen>().height = 720;
                      // The store is a file in the home, so it survives the client, and copying
                      // the home copies device and backend together.
                      auto store = std::make_shared<engine::BackendStore>(home + "/backend.db");
                      fresh.Of<engine::Backend>().line.Connect(std::move(store));
                    }}) {}

  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static ProfileBase* Profile() { return PlayFabRequestBase::DeviceProfile(); }
  static DataTop* Top() { return ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.gold"); }
  static DataResource* Money(const std::string& name) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources." + name);
  }
  static Purse Held() { return {Money("gold")->Value(), Money("premium")->Value()}; }
  static bool IsLoaded() { return As<PlayFabAPI>(BehaviourBase::Server())->IsLoaded(); }
  bool IsTold(Mishap mishap) { return Of<engine::Mishaps>().Has(mishap); }

  // No time passes while the backend's thread works, so that a busy machine changes nothing.
  void Pass(double seconds) {
    // Each step runs at least one frame. While the backend's line is busy, frames of zero length
    // follow until it is idle, so Pass(0.5) takes the same simulated time however slow the machine
    // is. The watcher sees those zero frames too, so watchers that count frames have to filter
    // them out.
    for (; seconds > 0; seconds -= 0.1) {
      do {
        Frame(Of<engine::Backend>().line.IsIdle() ? 0.1 : 0);
        if (watcher) watcher();
      } while (!Of<engine::Backend>().line.IsIdle());
    }
  }
  // Up to the end of the start-up, or to the question which progress to keep.
  void LogIn() {
    // Gives up after 200 steps, which is 20 seconds, without a failure of its own; callers check
    // the page or IsLoaded().
    for (int32_t step = 0; step < 200 && !IsLoaded() && CurrentPage() != Page::ServerData; step++) Pass(0.1);
  }
  void Tap(std::string_view path) {
    driver.Click(path);
    Pass(0.4);
  }
  // Takes all that the day has for him, and trades until he has so many gems.
  void Play(double gems) {
    LogIn();
    Pass(0.6);
    // Takes one decision per step from the current page. The day is over on a page without a case
    // here, when no present is marked, he has his gems and no prize is open. If a prize is open
    // but its page isn't there yet, the step just waits. Thirty steps without an end count as a
    // failure.
    for (int32_t step = 0; step < 30; step++) {
      Pass(0.5);  // windows open and close
      if (CurrentPage() == Page::PrivacyPolicy) {
        Tap("Agree");
      } else if (CurrentPage() == Page::CongratulationReward) {
        Tap("Claim");
      } else if (CurrentPage() == Page::DailyBonus) {
        // A present that was taken before can't be collected again, so its page is closed, or the
        // loop would stay on it.
        Tap(driver.Get<engine::Button>("Portrait/Collect")->interactable ? "Portrait/Collect"
                                                                         : "Portrait/Close");
      } else if (CurrentPage() == Page::Shop) {
        // Buys in small steps and compares after each one, so he stops as soon as he holds the
        // wanted number.
        Tap(Held().gems < gems ? "Window/Exchange" : "Shop(Clone)/Window/Close");
      } else if (driver.IsActive("ToPresent/Badge")) {
        Tap("ToPresent");
      } else if (Held().gems < gems) {
        Tap("ToShop");
      } else if (Top()->RewardPlace <= 0) {
        return;
      }
    }
    ADD_FAILURE() << "The day doesn't end on page " << engine::ToText(CurrentPage());
  }
  // In the backend's copy of his records.
  double GoldOnServer() {
    // Stays -1 if the copy holds no gold entry, so that can't be mistaken for an empty purse.
    double gold = -1;
    const std::string id = PlayFabRequestBase::MyPlayFabId();
    engine::Backend& backend = Of<engine::Backend>();
    // Goes straight to the store, so it works whatever trouble the client's line is in.
    backend.line.Store()->Transact(backend.Title(), clock.Utc(), [&](engine::store::Transaction& call) {
      call.caller = id;
      Dictionary* copy =
          JsonHelper::FromJSON(engine::store::PlayerData::Read(call, id, {"resources"})["resources"]);
      for (const Value& item : copy->Get<engine::List>("items")->values) {
        if (item.Get<Dictionary>()->Get<std::string>("refId") == "resources.gold")
          gold = item.Get<Dictionary>()->Get<double>("value");
      }
    });
    return gold;
  }
};

class HubLosses : public testing::Test {
 protected:
  // A first visit, which leaves him first in a tournament that has ended by the next day.
  HubLosses() {
    HubAtHome hub(played);
    hub.Play(0);
    // Set after the present and the trades are over, so the visit leaves exactly 5000 gold and no
    // gems, which the tests count on.
    HubAtHome::Money("gold")->Set(5000);
    New<PlayfabGetTopsRequest>(0, false, 10)->SendScoreToTop("tops.gold", 5000, true);
    hub.Pass(0.1);
    // Read while the hub still lives; the tests compare later logins with it.
    account = PlayFabRequestBase::MyPlayFabId();
  }
  // The home, as that visit has left it.
  void Reset() { CopyFolder(played, home); }
  // Replaces the target as a whole, so no file of an earlier state is left in it.
  static void CopyFolder(const std::string& from, const std::string& to) {
    fs::remove_all(to);
    fs::copy(from, to, fs::copy_options::recursive);
  }
  // No save works any more, and the files stay as they are.
  void BreakDisk() {
    // A folder stands where the new journal would be written under its temporary name, so that
    // file can't be created. The old journal is gone as well.
    fs::remove(home + "/device/player/saves.journal");
    fs::create_directories(home + "/device/player/.saves.journal.new");
  }
  void MendDisk() { fs::remove(home + "/device/player/.saves.journal.new"); }
  // The home has a new device, on which the account of the first visit is that of the guest.
  void ChangeDevice() {
    Reset();
    // Progress and preferences go, but the rest of the device's folder stays, device.id included,
    // so the login finds the same account.
    for (const char* name : {"player", "preferences.txt", "preferences.journal"})
      fs::remove_all(home + "/device/" + name);
  }

  engine::TemporaryFolder folder;
  // Built from folder, so it has to be declared after it.
  const std::string played = folder.Path() + "/played", home = folder.Path() + "/home";
  std::string account;
};

// A full run makes 200 kills; GTEST_RANDOM_SEED gives others.
TEST_F(HubLosses, AKillAtAnyMomentLeavesWholeDealsAndPaysEverythingOnce) {
  // A trade leaves it as it is.
  const auto wealth = [] { return HubAtHome::Held().gold + 100 * HubAtHome::Held().gems; };
  // The wealth a start may show after a kill. It is empty during the first, undisturbed life,
  // which fills it.
  std::set<double> possible;
  // One life on the current home: log in, check that the wealth is a possible one, take what the
  // day has and trade up to 3 gems.
  const auto live = [&](const std::function<void()>& eachFrame) {
    HubAtHome hub(home, nextDay);
    hub.watcher = [&] {
      // Frames of zero length vary with the machine's speed. Leaving them out lets a frame number
      // mean the same moment in each life.
      if (hub.clock.RealDelta() > 0) eachFrame();
    };
    hub.LogIn();
    EXPECT_TRUE(possible.empty() || possible.contains(wealth())) << wealth();
    hub.Play(3);
    return HubAtHome::Held();
  };
  Reset();
  int32_t frames = 0;
  // The undisturbed life gives the purse that all others must end with, the number of frames to
  // choose from, and the wealth after the first payment and after both.
  const Purse due = live([&] {
    frames++;
    if (HubAtHome::IsLoaded() && wealth() != 5000) possible.insert(wealth());
  });
  ASSERT_EQ(possible.size(), 2u) << "a prize and a present";
  // Adds the cases that this order didn't show: nothing paid, and the second payment alone. If the
  // payments were 10 and 40, the set held 5010 and 5050, and now gets 5000 and 5040.
  possible.insert({5000, 5000 + *possible.rbegin() - *possible.begin()});

  std::mt19937 random(GTEST_FLAG_GET(random_seed));
  // RunLength takes the short number first and the full one second: 40 days of 5 lives are the 200
  // kills.
  for (int32_t day = 0; day < engine::RunLength(1, 40); day++) {
    Reset();
    for (int32_t life = 0; life < engine::RunLength(3, 5); life++) {
      // Within the first two thirds of the frames, so there is usually still something going on
      // when the kill comes.
      const auto lastFrame = static_cast<int32_t>(random() % (frames * 2 / 3));
      const auto microseconds = static_cast<useconds_t>(random() % 30'000);
      // Carries no data. The child closes its end at the chosen frame, and the parent's read then
      // returns 0, which is the signal to wait some microseconds and kill.
      int ripe[2];
      ASSERT_EQ(pipe(ripe), 0);
      const pid_t player = fork();
      if (player == 0) {
        setenv("TEST_TMPDIR", (folder.Path() + "/").c_str(), true);  // it never gets to clear up
        int32_t frame = 0;
        live([&] {
          // A failure in the child isn't seen by the parent's test, so it is passed on as exit
          // status 1.
          if (HasFailure()) _exit(1);
          if (frame++ == lastFrame) close(ripe[1]);
        });
        // _exit skips destructors and exit handlers, so the child can't remove the folder that the
        // parent still uses.
        _exit(HasFailure());
      }
      // As long as the parent held this end open, its read would never see the end of the pipe.
      close(ripe[1]);
      char none;
      ASSERT_EQ(read(ripe[0], &none, 1), 0);
      close(ripe[0]);
      usleep(microseconds);
      kill(player, SIGKILL);
      int status = 0;
      waitpid(player, &status, 0);
      // Either the kill came in time or the life ended well before it; status 1 means that the
      // child saw a failure.
      ASSERT_TRUE(WIFSIGNALED(status) || status == 0);
    }
    // After the killed lives one runs undisturbed and must reach the same purse: nothing lost,
    // nothing paid twice.
    ASSERT_EQ(live([] {}), due) << "day " << day;
  }
}

// The backend goes away at any moment and comes back, and each life ends with a kill.
TEST_F(HubLosses, WhatHeWasShownIsHisAfterwardsOnce) {
  // Thrown by the watcher to get out of the middle of Play, at whatever depth it is.
  struct Killed {};
  engine::ExpectedError faults("can't be reached", engine::ExpectedError::anyNumber),
      details("debug information", engine::ExpectedError::anyNumber);
  std::mt19937 random;
  for (int32_t life = 0; life < engine::RunLength(4, 1000); life++) {
    // Eight lives make a series of eight days on one home. The seed comes from the life that
    // begins it, so a series can be repeated without those before it.
    if (life % 8 == 0) {
      Reset();
      random.seed(GTEST_FLAG_GET(random_seed) * 1000 + life);
    }
    Purse shown;
    {
      HubAtHome hub(home, nextDay + life % 8 * 86'400);
      HubAtHome::Profile()->autoSaveInterval = 1000;  // it would hide what nobody saves at once
      // With 2 left, two counted frames pass and the third one ends the life.
      auto framesLeft = static_cast<int32_t>(random() % 250);
      bool isAway = false;
      hub.Of<engine::Backend>().line.trouble = [&](const auto&) {
        return engine::BackendLine::Trouble{.fails = isAway || framesLeft < 0};
      };
      hub.watcher = [&] {
        if (!HubAtHome::IsLoaded() || hub.clock.RealDelta() == 0) return;
        // The connection changes about once in 20 frames, so it can be lost or come back between a
        // request and what follows from it.
        if (random() % 20 == 0) isAway = !isAway;
        if (framesLeft-- > 0) return;
        // Purse and files are taken in the same frame. The hub is still destroyed after the throw
        // and may write then, so the copy and not the folder stands for what a kill leaves.
        shown = HubAtHome::Held();
        CopyFolder(home + "/device", home + "/left");
        throw Killed();
      };
      // Play returns when the day is done, so it is called again with another number of gems until
      // the watcher throws.
      EXPECT_THROW(while (true) hub.Play(random() % 4), Killed);
      // Otherwise frames run while the hub closes could throw a second time.
      hub.watcher = nullptr;
    }
    fs::remove_all(home + "/device");
    // The device goes back to the moment of the kill, while the backend keeps what it has received
    // since.
    fs::rename(home + "/left", home + "/device");
    HubAtHome hub(home, nextDay + life % 8 * 86'400);
    hub.LogIn();
    // The purse that was last on screen, exactly: more would be a second payment, less a loss.
    ASSERT_EQ(HubAtHome::Held(), shown) << "life " << life;
  }
}

TEST_F(HubLosses, AScoreThatWaitsForItsUploadCountsAfterAKillAsOfThen) {
  const engine::ExpectedError faults("can't be reached", engine::ExpectedError::anyNumber),
      details("debug information", engine::ExpectedError::anyNumber);
  Reset();
  {
    HubAtHome hub(home, nextDay);
    hub.LogIn();
    HubAtHome::Money("gold")->Set(7000);
    // No frame is run between the change and the kill, so this save is what the next start learns
    // the 7000 from.
    HubAtHome::Profile()->SaveImmediate();
    hub.Kill();
    hub.Of<engine::Backend>().line.trouble = [](const auto&) {
      return engine::BackendLine::Trouble{.fails = true};
    };
  }
  // Another 25 hours on, so the score arrives after the day on which it was made.
  HubAtHome hub(home, nextDay + 90'000);
  hub.LogIn();
  engine::Backend& backend = hub.Of<engine::Backend>();
  // Whole division gives the number of the period in which the score was made. With a period of
  // 86400 seconds, 1800090000 gives 20834, while the clock of this start would give 20835.
  const int64_t version = static_cast<int64_t>(nextDay) / *backend.Title().resetPeriods.find("tops.gold");
  backend.line.Store()->Transact(backend.Title(), hub.clock.Utc(), [&](engine::store::Transaction& call) {
    call.caller = account;
    // Asks for one entry around the caller, which is his own.
    const auto board = engine::store::Leaderboards::AroundCaller(call, "tops.gold", 1, version);
    ASSERT_EQ(board.entries.size(), 1u);
    EXPECT_EQ(board.entries[0].value, 7000);
  });
}

TEST_F(HubLosses, AKillAtEachFileOperationOfASavePaysEverythingOnce) {
  Reset();
  // The same day without a kill, as the measure for the rest.
  const Purse due = [&] {
    HubAtHome hub(home, nextDay);
    hub.Play(1);
    return HubAtHome::Held();
  }();

  // The save that is cut off holds a present, a prize and a trade.
  Reset();
  const std::string before = folder.Path() + "/before", after = folder.Path() + "/after";
  HubAtHome victim(home, nextDay);
  victim.LogIn();
  // Saves are held back while he plays, so that everything ends up in the one save below.
  HubAtHome::Profile()->SetAllowSave(false);
  victim.Play(1);
  CopyFolder(home, before);
  bool isKilled = true;
  // Each turn lets the save get further before the kill. The loop ends when the call number lies
  // beyond the save's last system call and nothing was killed. The full run tries each call, the
  // short one each twelfth.
  for (int32_t call = 0; isKilled; call += engine::RunLength(12, 1)) {
    // Each attempt starts from the files as they were before the save, not from what the last kill
    // left.
    CopyFolder(before + "/device/player", home + "/device/player");
    isKilled = engine::KillAtSystemCall(call, [] { HubAtHome::Profile()->SaveImmediate(); });
    // The home as it was before the save, with only the player's folder from the interrupted one.
    CopyFolder(before, after);
    CopyFolder(home + "/device/player", after + "/device/player");
    HubAtHome next(after, nextDay);
    next.LogIn();
    // All or nothing: the purse from before the day or the finished one, but no mixture, such as a
    // prize without the trade.
    ASSERT_THAT(HubAtHome::Held(), testing::AnyOf(Purse{5000, 0}, due)) << "call " << call;
    ASSERT_TRUE(isKilled || HubAtHome::Held() == due);
    next.Play(1);
    // What the cut save lost is earned again, and what it kept isn't paid a second time.
    ASSERT_EQ(HubAtHome::Held(), due) << "call " << call;
    // A save that was cut off is a normal case for the files, not damage to report.
    ASSERT_FALSE(next.IsTold(Mishap::FileRestored));
  }
}

TEST_F(HubLosses, AnyOneFileMayBeDamagedInAnyWay) {
  std::vector<std::string> names;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(played)) {
    // Empty files are left out: there is nothing to damage in them, and the mutation takes a
    // remainder by the size.
    if (entry.is_regular_file() && entry.file_size() > 0) names.push_back(fs::relative(entry.path(), played));
  }
  // Folders are listed in no fixed order; sorted names give a file the same harm on each run.
  std::ranges::sort(names);
  if (engine::RunLength(0, 1) == 0)
    names = {"backend.db", "device/device.id", "device/player/resources.json"};
  std::mt19937 random(1);
  const std::pair<const char*, std::function<void(std::string&)>> harms[] = {
      {"deleted", nullptr},
      {"emptied", [](std::string& text) { text.clear(); }},
      {"cut", [](std::string& text) { text.resize(text.size() / 2); }},
      {"mutated", [&](std::string& text) {
         // One flip for each full 100 bytes and one more, so 250 bytes get 3. A flip changes one
         // of a byte's four lowest bits.
         for (size_t i = 0; i <= text.size() / 100; i++) text[random() % text.size()] ^= 1 << random() % 4;
       }}};
  size_t turn = 0;
  for (const std::string& name : names) {
    for (int32_t i = 0; i < engine::RunLength(1, 4); i++) {
      // Counts on across files and starts with "emptied". The short run's three files are emptied,
      // cut and mutated; in the full run, four turns in a row give a file all four harms.
      const auto& [harm, apply] = harms[++turn % std::size(harms)];
      SCOPED_TRACE(name + " " + harm);
      Reset();
      std::string text;
      engine::FileSystem::Read(home + "/" + name, text);
      fs::remove(home + "/" + name);
      // The deleted file has no function to apply, so it stays away; the others are written again
      // in their damaged form.
      if (apply) apply(text), engine::FileSystem::Replace(home + "/" + name, text);

      engine::ExpectedError errors(fs::path(name).filename(), engine::ExpectedError::anyNumber);
      HubAtHome hub(home);
      hub.LogIn();
      ASSERT_TRUE(HubAtHome::IsLoaded());
      EXPECT_EQ(PlayFabRequestBase::MyPlayFabId(), account);
      EXPECT_EQ(HubAtHome::Held().gold, 5000);
      hub.Pause(true);
      hub.Pass(0.1);
      // After the pause and a moment to upload, the backend must not have received anything made
      // from the damaged file.
      EXPECT_EQ(hub.GoldOnServer(), 5000);
      const bool isKept =
          name.starts_with("device/player/") || name.ends_with(".id") || name.ends_with(".txt");
      // The player is told of a file that was restored, but not of a journal.
      EXPECT_EQ(hub.IsTold(Mishap::FileRestored), isKept && !name.ends_with(".journal"));
      EXPECT_EQ(hub.IsTold(Mishap::BackendRestored), name == "backend.db");
    }
  }
}

TEST_F(HubLosses, WithoutItsSavesTheDeviceTakesTheAccountsButWhatWasClearedStaysSoUnlessHeChooses) {
  Reset();
  fs::remove_all(home + "/device/player");
  {
    // A start that never reaches the backend writes the defaults.
    HubAtHome offline(home);
    // Silent isn't the same as failing: the calls get no answer at all, so the start just goes on
    // waiting.
    offline.Of<engine::Backend>().line.trouble = [](const auto&) {
      return engine::BackendLine::Trouble{.isSilent = true};
    };
    offline.Pass(2);
  }
  {
    HubAtHome hub(home);
    hub.LogIn();
    // The defaults written offline must not pass for progress of his own, so the account's gold is
    // taken without a question.
    EXPECT_EQ(HubAtHome::Held().gold, 5000);
    hub.Pass(2);
    hub.Tap("Agree");  // the message waits for that
    hub.Pass(1);
    EXPECT_EQ(hub.driver.Text("Mishap/Headline"), "Progress restored");
    hub.Picture("hub-mishap");
    hub.Tap("Mishap/Dismiss");
    // Here the progress is wiped on purpose, unlike the folder that was removed above.
    As<Files>(BehaviourBase::Files())->Clear();
    hub.Kill();
  }
  HubAtHome hub(home);
  hub.LogIn();
  // After the wipe he is asked instead of being given the old progress. Until he answers, he holds
  // the 250 of a fresh start and the backend keeps its 5000.
  EXPECT_EQ(HubAtHome::CurrentPage(), Page::ServerData);
  EXPECT_EQ(HubAtHome::Held().gold, 250);
  EXPECT_EQ(hub.GoldOnServer(), 5000);
}

TEST_F(HubLosses, WhatCouldNotBeSavedComesBackFromTheBackendOnce) {
  engine::ExpectedError errors("saves.journal", engine::ExpectedError::anyNumber);
  Reset();
  Purse earned;
  {
    HubAtHome hub(home, nextDay);
    hub.LogIn();
    // Broken after the login, so the start is normal and the day's earnings are what can't be
    // saved.
    BreakDisk();
    hub.Play(2);
    EXPECT_TRUE(hub.IsTold(Mishap::NotSaved));
    earned = HubAtHome::Held();
  }
  // First with the disk still broken, then mended. Both starts have to fall back on the backend's
  // copy, since the device has no save of these earnings.
  for (const bool isMended : {false, true}) {
    if (isMended) MendDisk();
    HubAtHome hub(home, nextDay);
    hub.Play(0);
    EXPECT_EQ(HubAtHome::Held(), earned);
    EXPECT_TRUE(hub.IsTold(Mishap::CopyLoaded));
  }
  // The mended start has saved them on the device, so this one needs no copy.
  EXPECT_FALSE([&] {
    HubAtHome hub(home, nextDay);
    hub.LogIn();
    return hub.IsTold(Mishap::CopyLoaded);
  }());
}

TEST_F(HubLosses, ANewDeviceThatFailsToSaveTheAccountNeverOverwritesIt) {
  engine::ExpectedError errors("saves.journal", engine::ExpectedError::anyNumber);
  ChangeDevice();
  {
    HubAtHome hub(home);
    while (!fs::exists(home + "/device/player/resources.json")) hub.Pass(0.1);
    // The defaults are on the disk now, but the account's progress isn't: the login below brings
    // it and can't save it.
    BreakDisk();
    hub.LogIn();
    EXPECT_EQ(HubAtHome::Held().gold, 5000);
  }
  MendDisk();
  HubAtHome hub(home);
  hub.LogIn();
  // The files still held the defaults at this start, and they must not win over the account.
  EXPECT_EQ(HubAtHome::Held().gold, 5000);
}

TEST_F(HubLosses, ADeviceWithGoldOfItsOwnAsksBeforeItTakesAnAccounts) {
  ChangeDevice();
  {
    HubAtHome offline(home);
    offline.Of<engine::Backend>().line.trouble = [](const auto&) {
      return engine::BackendLine::Trouble{.isSilent = true};
    };
    offline.Pass(2);
    // Gold of his own, earned before the device ever reached the account, so neither side may
    // simply replace the other.
    HubAtHome::Money("gold")->Set(80'000);
  }
  HubAtHome hub(home);
  hub.LogIn();
  ASSERT_EQ(HubAtHome::CurrentPage(), Page::ServerData);
  hub.Pass(0.5);
  hub.Picture("hub-choice-by-money");
  // Just the beginning is compared, so the test doesn't depend on how thousands are written.
  EXPECT_THAT(hub.driver.Text("Local/Money"), testing::StartsWith("80"));
  hub.Tap("Local/Keep");
  hub.Pass(0.5);
  // His choice works in the other direction too: the device's gold replaces the account's 5000 on
  // the backend.
  EXPECT_EQ(hub.GoldOnServer(), 80'000);
}

TEST_F(HubLosses, OneFolderIsOnePlayerAsAPhoneToo) {
  Reset();
  // The same files, opened with the phone setting, have to lead to the account of the first visit.
  HubAtHome phone(home, firstVisit, true);
  phone.LogIn();
  EXPECT_EQ(PlayFabRequestBase::MyPlayFabId(), account);
}

TEST_F(HubLosses, WhoQuitsBetweenTheTwoAnswersOfATournamentGetsHisPrizeNextTime) {
  Reset();
  {
    HubAtHome hub(home, nextDay);
    // Silences the calls whose details begin with the tournament's name and a space, while the
    // others are answered, so the login comes through without the result.
    hub.Of<engine::Backend>().line.trouble = [](const engine::BackendLine::Call& call) {
      return engine::BackendLine::Trouble{.isSilent = call.details.starts_with("tops.gold ")};
    };
    hub.LogIn();
    ASSERT_LE(HubAtHome::Top()->RewardPlace, 0);
  }
  HubAtHome hub(home, nextDay);
  hub.LogIn();
  // He was first, and reward places count from one; the quit in between must not use up the prize.
  EXPECT_EQ(HubAtHome::Top()->RewardPlace, 1);
}

}  // namespace
}  // namespace Morvik
