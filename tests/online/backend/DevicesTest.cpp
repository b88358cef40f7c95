/*
 * Simulates one person who plays on a phone, a tablet and a laptop with one account, and checks
 * that no earnings get lost between them. Random but repeatable sequences open, close, minimise
 * and kill devices, cut off the server or put an old copy of the store back. Each gain is a
 * separate bit of the money, so the final sum shows which gains survived. Two further tests check
 * when a change counts as the player's own, depending on input, page, match and minimising.
 */
#include <cmath>
#include <filesystem>
#include <random>

#include "data/files/JsonHelper.h"
#include "engine/device/Input.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/scene/Restart.h"
#include "tests/online/backend/OnlineRecords.h"
#include "tests/support/RunLength.h"
#include "ui/windows/MessageBoxParams.h"
#include "world/levels/IScenesManager.h"

namespace Morvik::OnlineRecords {
namespace {

// The server's answers to nobody are of no interest here.
struct Complaints {
  // As a base of Owner this is made before his store and devices and outlives them, so it covers
  // errors during their start and their end.
  ExpectedError errors{"", ExpectedError::anyNumber};
};

// Somebody with one account and three devices. Each time that he earns something it is a new power of two, so
// that his money tells what it consists of.
class Owner : private Complaints {
 public:
  static constexpr const char* names[] = {"phone", "tablet", "laptop"};

  // The first device creates the account. The names of all three are then linked to it on the
  // server, so the others sign in to the same one. The copy made at the end means that
  // TakeStoreBack has something to put back from the start.
  explicit Owner(uint32_t seed) : random_(seed) {
    Open(names[0]);
    Run(names[0], [&](BackendClient& client) {
      client.OnServer([](engine::store::Transaction& call) {
        for (const char* name : names)
          engine::store::Accounts::Link(call, engine::LoginKind::CustomId, name, false);
      });
    });
    KeepCopyOfStore();
  }

  // From 0 to count - 1. Choose draws from the same generator, so one seed fixes the steps and the
  // answers together.
  int Below(int count) { return static_cast<int>(random_() % count); }
  int64_t Earned() const { return earned_; }
  int64_t GivenUp() const { return givenUp_; }
  int32_t Questions() const { return questions_; }
  bool isServerAway = false;

  // Takes up a device, whatever state it is in, and does what it asks of him.
  void Open(const std::string& name) {
    Device& device = devices_[name];
    // The flag is cleared only if there is a client; a device that is off goes on to be started.
    if (device.client && std::exchange(device.isMinimised, false)) device.client->Pause(false);
    if (!device.client) Start(name);
    // Gives a resumed device the time to learn that the account was used elsewhere, which the next
    // line answers.
    Pass(1);
    if (device.client && IsToldToStartAnew(device)) Start(name);
  }
  // The device must be open and not minimised.
  void Earn(const std::string& name) {
    Run(name, [&](BackendClient& client) {
      // Begins with 8, then 16, 32 and so on. At most 50 gains in a test end at 2^52, so the sum
      // stays below 2^53 and a double still holds it exactly.
      const int64_t coin = int64_t{1} << coins_++;
      // Without recent input a change outside a match doesn't count as the player's.
      client.driver.Press(engine::Key::Space);
      Amount("soft")->Increment(static_cast<double>(coin));
      ProfileBase::SaveCurrentSoon();
      client.driver.Frame();
      earned_ |= coin;
    });
  }
  void Minimise(const std::string& name) {
    if (!devices_[name].client || std::exchange(devices_[name].isMinimised, true)) return;
    devices_[name].client->Pause(true);
    Pass(0.1);
  }
  void Close(const std::string& name) {
    Device& device = devices_[name];
    // A closing device gets a last moment to finish its work, unlike a killed one.
    if (device.client) device.client->Run(0.1);
    device.messages.reset();
    device.client.reset();
    device.isMinimised = false;
  }
  void Kill(const std::string& name) {
    Device& device = devices_[name];
    if (!device.client) return;
    device.client->Kill();
    // Whatever it still sends goes nowhere.
    device.client->Backend().line.Connect(std::make_shared<engine::BackendStore>());
    device.messages.reset();
    device.client.reset();
    device.isMinimised = false;
  }
  // For all devices that are on.
  void Pass(double seconds) {
    // Cuts the time into frames of at most half a second: 1.2 becomes 0.5, 0.5 and 0.2. The
    // backend's work is awaited after each, so the devices move on together.
    for (; seconds > 0; seconds -= 0.5) {
      for (auto& [name, device] : devices_) {
        if (device.client && !device.isMinimised) device.client->Frame(std::min(seconds, 0.5));
      }
      Settle();
    }
  }
  void KeepCopyOfStore() {
    engine::BackendStore(File()).Transact({}, 0, [](engine::store::Transaction&) {});  // ends with a copy
    // Kept under a name of its own, because the store writes over ".copy" later.
    std::filesystem::copy(File() + ".copy", File() + ".old", overwrite);
  }
  void TakeStoreBack() {
    std::filesystem::copy(File() + ".old", File() + ".copy", overwrite);
    // With its main file gone, the store has to go on from the copy that was just put in its
    // place.
    std::filesystem::remove(File());
    Pass(1);
  }
  int64_t Money(const std::string& name) {
    int64_t money = 0;
    Run(name, [&](BackendClient&) { money = std::llround(Amount("soft")->Value()); });
    // Drops the three lowest bits, in which the 5 at the start lies: 5 + 8 + 16 = 29 becomes 24.
    // The result can be compared with `earned_`.
    return money & ~7;
  }

 private:
  static constexpr auto overwrite = std::filesystem::copy_options::overwrite_existing;

  struct Device {
    std::optional<BackendClient> client;
    // Declared after the client, so it is destroyed before it, as Close and Kill also do by hand.
    std::optional<MessageRecorder> messages;
    bool isMinimised = false;
  };

  std::string File() const { return folder_.Path() + "/backend.db"; }

  // The device must be on. The scope makes its client the current one, on which calls such as
  // Amount and Tell depend.
  void Run(const std::string& name, const std::function<void(BackendClient&)>& work) {
    BackendClient& client = *devices_[name].client;
    engine::Client::Scope scope(client);
    work(client);
  }

  // No time passes while the backend's thread works.
  void Settle() {
    for (auto& [name, device] : devices_) {
      while (device.client && !device.isMinimised && !device.client->Backend().line.IsIdle())
        device.client->Frame(0);
    }
  }

  void Start(const std::string& name) {
    Close(name);
    // The start waits for the profile and fails without it, so the server has to be back.
    isServerAway = false;
    Device& device = devices_[name];
    device.client.emplace(
        BackendSetup{.store = store_, .device = name, .dataFolder = folder_.Path() + "/" + name});
    // Looks at the flag on every call, so a test can cut off a running device at any moment.
    device.client->trouble = [this](const Call&) { return Trouble{.fails = isServerAway}; };
    Run(name, [&](BackendClient& client) {
      device.messages.emplace(StaticType::UI);
      while (!client.Server()->IsLoaded() && client.clock.Now() < 60) {
        // The clock moves only while the backend has nothing to do, so the limit of 60 s measures
        // the game's waiting and not the thread's speed.
        client.Frame(client.Backend().line.IsIdle() ? 0.05 : 0);
        if (CurrentPage() == Page::ServerData) Choose(client);
      }
      ASSERT_TRUE(client.Server()->IsLoaded());
      Tell(Message::RequestPage, {coins_ % 2 == 0 ? Page::Base : Page::Shop});
    });
  }

  void Choose(BackendClient& client) {
    questions_++;
    // All bits that either side has. With 5 + 8 + 16 on the device and 5 + 8 + 32 on the server
    // this is 61; if the server's 45 is taken, 61 & ~45 = 16 has been given up.
    const int64_t offered = std::llround(Amount("soft")->Value()) | MoneyOnServer(client);
    Tell(Message::RequestPage, {Page::LoadingScreen});  // no window is there to close itself
    Tell(Below(2) == 0 ? Message::LocalClick : Message::ServerClick);
    // Also ends when the question comes up again. Start's loop then calls this method once more.
    while (!client.Server()->IsLoaded() && CurrentPage() != Page::ServerData && client.clock.Now() < 60)
      client.Frame(client.Backend().line.IsIdle() ? 0.05 : 0);
    givenUp_ |= offered & ~std::llround(Amount("soft")->Value());
  }

  // Reads the stored record directly, not through the client's profile, which may hold other money
  // at this point. Without an entry for the soft currency the result is 0.
  int64_t MoneyOnServer(BackendClient& client) {
    int64_t money = 0;
    client.OnServer([&](engine::store::Transaction& call) {
      Dictionary* copy = JsonHelper::FromJSON(
          engine::store::PlayerData::Read(call, call.caller, {"resources"})["resources"]);
      for (const Value& item : copy->Get<engine::List>("items")->values) {
        if (item.Get<Dictionary>()->Get<std::string>("refId") == "resources.soft")
          money = std::llround(item.Get<Dictionary>()->Get<double>("value"));
      }
    });
    return money;
  }

  // Presses the button of the box that says so.
  bool IsToldToStartAnew(Device& device) {
    engine::Client::Scope scope(*device.client);
    // A restarted device has a new recorder, so a warning that was answered before the restart
    // isn't found again.
    const Params last = device.messages->Last(Message::ShowWarning);
    auto* box = last.Get<MessageBoxParams>();
    if (!box || box->Title() != "message.elsewhere.title") return false;
    box->Buttons().front()->OnClick()();
    return device.client->Of<engine::Restart>().IsRequested();
  }

  std::mt19937 random_;
  engine::TemporaryFolder folder_;
  std::shared_ptr<engine::BackendStore> store_ = std::make_shared<engine::BackendStore>(File());
  std::map<std::string, Device> devices_;
  int64_t earned_ = 0, givenUp_ = 0;
  int32_t coins_ = 3, questions_ = 0;  // everybody starts with 5
};

// Each device may stay open, and one may be started without being played on.
TEST(Devices, WhoUsesOneAfterTheOtherHasItAllOnEachAndIsNeverAsked) {
  for (int32_t round = 0; round < engine::RunLength(8, 2000) && !testing::Test::HasFailure(); round++) {
    // The same flag and round repeat the same sequence, and the trace below lists its steps when a
    // check fails.
    Owner owner(GTEST_FLAG_GET(random_seed) * 10'000 + round);
    std::string order;
    for (int32_t visit = 0; visit < 10; visit++) {
      const std::string device = Owner::names[owner.Below(3)];
      const int32_t gains = owner.Below(3), leave = owner.Below(4);
      order += engine::Text::Format("\n{0}: {1} gains, then {2}", device, gains,
                                    std::vector{"closed", "killed", "minimised", "left open"}[leave]);
      SCOPED_TRACE(order);
      owner.Open(device);
      // Whatever was earned on any device must be on this one as soon as it is open.
      ASSERT_EQ(owner.Money(device), owner.Earned());
      for (int32_t i = 0; i < gains; i++) owner.Earn(device), owner.Pass(owner.Below(8));
      // The wait lets the gains reach the store before the device is left, as a killed one sends
      // nothing more. The wait after leaving does the same for the others.
      owner.Pass(35);
      if (leave == 0) owner.Close(device);
      if (leave == 1) owner.Kill(device);
      if (leave == 2) owner.Minimise(device);
      owner.Pass(35);
      ASSERT_EQ(owner.Questions(), 0);
    }
  }
}

// Makes the game believe that a match is on; its other methods are mere stubs.
class Fight : public StaticBehaviour, public virtual IScenesManager {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ScenesManager; }
  bool InBattle() override { return true; }
  IMapEntity* Current() override { return nullptr; }
  std::string GetRandom(MapType, const std::vector<std::string>&) override { return ""; }
};

TEST(Devices, WhatAMatchBringsCountsAsAChangeHoweverLongHeHadNothingToPress) {
  for (const auto& [page, isInMatch, isChange] :
       {std::tuple(Page::Base, false, false), {Page::Battle, true, true}, {Page::Result, false, true}}) {
    BackendClient client;
    client.StartUp();
    if (isInMatch) engine::SceneObject::Create("Fight")->Add<Fight>();
    Tell(Message::RequestPage, {page});
    client.driver.Press(engine::Key::Space);
    // By now the last press is 130 s old, too long ago to make the change on the Base page count.
    // The battle and the result page don't need it.
    client.Skip(130);
    const std::string before = PlayFabRequestBase::DeviceProfile()->Origin().changes.Text();
    Amount("soft")->Increment(1);
    EXPECT_EQ(PlayFabRequestBase::DeviceProfile()->Origin().changes.Text() != before, isChange);
  }
}

TEST(Devices, WhoHasMinimisedTheGameChangesNothingUntilHeTouchesItAgain) {
  for (const bool isInMatch : {false, true}) {
    SCOPED_TRACE(isInMatch);
    BackendClient client;
    client.StartUp();
    if (isInMatch) engine::SceneObject::Create("Fight")->Add<Fight>();
    // Tells whether a gain is entered among the profile's changes. Each call really adds 1 to the
    // money.
    const auto counts = [] {
      const std::string before = PlayFabRequestBase::DeviceProfile()->Origin().changes.Text();
      Amount("soft")->Increment(1);
      return PlayFabRequestBase::DeviceProfile()->Origin().changes.Text() != before;
    };
    auto& input = client.Of<engine::Input>();
    input.Press(engine::Key::W);
    client.Run(0.1);
    EXPECT_TRUE(counts());
    client.Pause(true);
    client.Run(0.1);
    // Letting go of the key while minimised must not pass for a touch.
    input.ReleaseAll();  // the window loses the keyboard a little later
    client.Run(0.1);
    EXPECT_FALSE(counts());
    client.Pause(false);
    // The first place of the mouse after the return is no movement of the player's. Only the move
    // from 40 to 50 below is, even during a match.
    input.MoveMouse({40, 30});  // it lies over the window
    for (int32_t frame = 0; frame < 50; frame++) {
      client.driver.Frame();
      EXPECT_FALSE(counts()) << frame;
    }
    input.MoveMouse({50, 30});
    client.driver.Frame();
    EXPECT_TRUE(counts());
  }
}

TEST(Devices, InWhateverOrderNothingIsGoneThatHeHasNotGivenUp) {
  for (int32_t round = 0; round < engine::RunLength(8, 5000) && !testing::Test::HasFailure(); round++) {
    Owner owner(GTEST_FLAG_GET(random_seed) * 10'000 + round);
    std::string order;
    for (int32_t step = 0; step < 25; step++) {
      const std::string device = Owner::names[owner.Below(3)];
      const std::pair<const char*, std::function<void()>> steps[] = {
          {"open", [&] { owner.Open(device); }},
          {"earn", [&] { owner.Open(device), owner.Earn(device); }},
          {"earn twice", [&] { owner.Open(device), owner.Earn(device), owner.Earn(device); }},
          {"minimise", [&] { owner.Minimise(device); }},
          {"close", [&] { owner.Close(device); }},
          {"kill", [&] { owner.Kill(device); }},
          {"wait", [&] { owner.Pass(owner.Below(40)); }},
          {"the server goes away", [&] { owner.isServerAway = true; }},
          {"the server comes back", [&] { owner.isServerAway = false; }},
          {"the store is copied", [&] { owner.KeepCopyOfStore(); }},
          {"the store goes back to its copy", [&] { owner.TakeStoreBack(); }}};
      const auto& [name, take] = steps[owner.Below(std::size(steps))];
      order += engine::Text::Format("\n{0} ({1})", name, device);
      SCOPED_TRACE(order);
      take();
    }
    SCOPED_TRACE(order);
    owner.isServerAway = false;
    for (const char* device : Owner::names) owner.Close(device);
    // In the first round each device hands in what it still holds, and the laptop comes last. The
    // second lets the earlier ones receive what came after them.
    for (int32_t i = 0; i < 2; i++) {
      for (const char* device : Owner::names) owner.Open(device), owner.Pass(12), owner.Close(device);
    }
    owner.Open("phone");
    // Coins given up are masked out on both sides, since they may have survived on another device.
    // With 8 + 16 + 32 earned and 16 given up, 40 must be there.
    EXPECT_EQ(owner.Money("phone") & ~owner.GivenUp(), owner.Earned() & ~owner.GivenUp());
  }
}

}  // namespace
}  // namespace Morvik::OnlineRecords
