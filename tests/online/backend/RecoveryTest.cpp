#include <algorithm>
#include <filesystem>
#include <future>

#include "engine/device/Mishaps.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "online/backend/data/DeviceMark.h"
#include "tests/online/backend/OnlineRecords.h"

namespace Morvik::OnlineRecords {
namespace {

using engine::Mishap;

class Recovery : public testing::Test {
 protected:
  void Launch() {
    client.reset();
    client.emplace(BackendSetup{.store = std::make_shared<engine::BackendStore>(File()),
                                .device = device,
                                .dataFolder = folder.Path() + "/" + device});
  }
  // No time passes while the backend's thread works.
  void RunUntil(const std::function<bool()>& condition) {
    while (!condition() && client->clock.Now() < 20)
      client->Frame(client->Backend().line.IsIdle() ? 0.05 : 0);
    ASSERT_TRUE(condition());
  }
  void Start() {
    Launch();
    RunUntil([&] { return client->Server()->IsLoaded(); });
  }
  // He ends with 13 keys, 140 gems and 77 of what only the device counts.
  void Earn() {
    client->OnServer([](engine::store::Transaction& call) {
      engine::store::Inventories::Grant(call, call.caller, "resources.keys", 10);
      engine::store::Inventories::AddCurrency(call, call.caller, "GM", 100);
    });
    Start();
    Amount("soft")->Set(77);
    client.reset();
  }
  void ExpectAllKept() {
    EXPECT_EQ(Amount("keys")->Value(), 13);
    EXPECT_EQ(Amount("gems")->Value(), 140);
    EXPECT_EQ(Amount("soft")->Value(), 77);
  }
  bool IsTold(Mishap mishap) { return client->Of<engine::Mishaps>().Has(mishap); }
  std::string File() const { return folder.Path() + "/backend.db"; }

  engine::TemporaryFolder folder;
  std::string device = "device";
  std::optional<BackendClient> client;
};

TEST_F(Recovery, ANewStoreTakesTheDevicesMoneyAndItemsOnce) {
  Start();
  Earn();
  std::filesystem::remove(File() + ".copy");
  folder.Write("backend.db", std::string(4096, 'x'));
  {
    ExpectedError error("backend.db: file is not a database. It is begun anew");
    Start();
  }
  ExpectAllKept();
  EXPECT_TRUE(IsTold(Mishap::BackendNew));
  EXPECT_EQ(std::filesystem::file_size(File() + ".broken"), 4096u);

  Amount("keys")->Set(999);
  Start();
  ExpectAllKept();
  EXPECT_FALSE(IsTold(Mishap::BackendNew));
}

TEST_F(Recovery, AnOlderCopyIsCaughtUpByTheDevice) {
  Start();
  const std::string account = client->PlayerId();
  std::filesystem::copy(File() + ".copy", File() + ".old");
  Earn();
  std::filesystem::rename(File() + ".old", File() + ".copy");
  std::filesystem::remove(File());
  ExpectedError error("Its last good copy is used");
  Start();
  EXPECT_EQ(client->PlayerId(), account);
  ExpectAllKept();
  EXPECT_TRUE(IsTold(Mishap::BackendRestored));
}

TEST_F(Recovery, OnlyTheDeviceThatWasPlayedLastBringsSomethingBack) {
  using Devices = std::vector<std::string>;
  // The older copy is from before the phone was played.
  for (const auto& [isCopyOlder, starts] :
       {std::pair(false, Devices{"tablet", "phone"}), {true, Devices{"phone", "tablet"}}}) {
    client.reset();
    for (const std::string& one : starts) std::filesystem::remove_all(folder.Path() + "/" + one);
    for (const char* ending : {"", ".copy"}) std::filesystem::remove(File() + ending);
    device = "tablet";
    Start();
    client->OnServer([](engine::store::Transaction& call) {
      engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "phone", false);
    });
    client.reset();
    std::filesystem::copy(File() + ".copy", File() + ".old");
    device = "phone";
    Start();
    Earn();
    if (isCopyOlder)
      std::filesystem::copy(File() + ".old", File() + ".copy",
                            std::filesystem::copy_options::overwrite_existing);
    std::filesystem::remove(File() + ".old");
    std::filesystem::remove(File());
    ExpectedError error("Its last good copy is used");
    for (const std::string& one : starts) {
      device = one;
      Start();
      ExpectAllKept();
    }
  }
}

// A device that is still running has no say, but one that starts goes on with what the backend has.
TEST_F(Recovery, OnceAnotherDeviceHasGoneOnNobodyBringsAnythingBack) {
  Start();
  const auto recover = client->Backend().AllCalls()->functions.find("RecoverAccount");
  ASSERT_TRUE(recover);
  for (const bool starts : {false, true}) {
    client->OnServer([&](engine::store::Transaction& call) {
      for (const auto& [key, value] : DeviceMark::Entries("phone", 3))
        engine::store::PlayerData::Write(call, call.caller, key, value, engine::DataPermission::Private);
      engine::store::Accounts::MarkAllOutdated(call.db);
      const auto isTaken = [&](const char* device, int32_t turn) {
        const std::string holdings =
            engine::Text::Format(R"({{"Former": "{0}", "Device": "{1}", "Turn": {2}, "Starts": {3}}})",
                                 call.caller, device, turn, starts ? "true" : "false");
        return engine::store::FunctionCall::Run(call, *recover, holdings).json.find(R"("Recovered":true)") !=
               std::string::npos;
      };
      EXPECT_FALSE(isTaken("tablet", 2));
      EXPECT_EQ(isTaken("phone", 3), !starts);
      EXPECT_FALSE(isTaken("phone", 3));
    });
  }
}

TEST_F(Recovery, WhoPlaysOnWhileTheStoreGoesBackLosesNothing) {
  Start();
  const std::string account = client->PlayerId();
  std::filesystem::copy(File() + ".copy", File() + ".old");
  client->OnServer([](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, "resources.keys", 10);
    engine::store::Inventories::AddCurrency(call, call.caller, "GM", 100);
  });
  Amount("keys")->Set(13);
  Amount("gems")->Set(140);
  Amount("soft")->Set(77);
  std::filesystem::rename(File() + ".old", File() + ".copy");
  std::filesystem::remove(File());
  ExpectedError error("Its last good copy is used"), refusals("Not logged in", ExpectedError::anyNumber),
      details("debug information", ExpectedError::anyNumber);
  RunUntil([&] { return IsTold(Mishap::BackendRestored); });
  EXPECT_EQ(client->PlayerId(), account);
  ExpectAllKept();
  Start();
  ExpectAllKept();
}

TEST_F(Recovery, ADeviceIsBelievedOnceAndWithinReason) {
  Launch();
  const auto recover = client->Backend().AllCalls()->functions.find("RecoverAccount");
  ASSERT_TRUE(recover);
  for (const int32_t grade : {2, 1}) {
    client->OnServer([&](engine::store::Transaction& call) {
      engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, "device");
      const std::string holdings = R"({"Former": "GONE", "Currencies": {"GM": 9e9, "MADE UP": 5},
          "Items": {"resources.keys": 999999}, "Characters": {"units.giant": )" +
                                   std::to_string(grade) + "}}";
      EXPECT_EQ(engine::store::FunctionCall::Run(call, *recover, holdings).json.find(R"("Recovered":true)") !=
                    std::string::npos,
                grade == 2);
      engine::InventoryResult owned = engine::store::Inventories::Read(call, call.caller);
      EXPECT_EQ(owned.balances["GM"], 1'000'000);
      EXPECT_FALSE(owned.balances.contains("MADE UP"));
      const auto keys = std::ranges::find(owned.items, "resources.keys", &engine::ItemInstance::itemId);
      ASSERT_NE(keys, owned.items.end());
      EXPECT_EQ(keys->remainingUses, 1000);
    });
  }
  Start();
  EXPECT_EQ(ExtensionsBase::GetData<ToldRecord>(ReferenceType::Units, "units.giant")->level, 2);
}

TEST_F(Recovery, ALockedStoreIsToldOfAndLeftAlone) {
  Start();
  Earn();
  std::promise<void> locked, released;
  std::jthread other([&] {
    engine::BackendStore(File()).Transact({}, 0, [&](engine::store::Transaction&) {
      locked.set_value();
      released.get_future().wait();
    });
  });
  locked.get_future().wait();
  {
    ExpectedError errors("backend.db: database is locked", ExpectedError::anyNumber);
    Launch();
    client->Backend().line.Store()->patience = 0.01;
    RunUntil([&] { return IsTold(Mishap::BackendLocked); });
    client.reset();
  }
  released.set_value();
  other.join();
  EXPECT_FALSE(std::filesystem::exists(File() + ".broken"));
  Start();
  ExpectAllKept();
}

}  // namespace
}  // namespace Morvik::OnlineRecords
