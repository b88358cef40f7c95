#include <filesystem>
#include <future>

#include "engine/device/Mishaps.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Inventories.h"
#include "online/backend/cloud/AccountRecovery.h"
#include "tests/online/backend/OnlineRecords.h"

namespace Morvik::OnlineRecords {
namespace {

using engine::Mishap;

class Recovery : public testing::Test {
 protected:
  void Launch() {
    client.reset();
    client.emplace(BackendSetup{.store = std::make_shared<engine::BackendStore>(File()),
                                .dataFolder = folder.Path() + "/device"});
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
  for (const int32_t grade : {2, 1}) {
    client->OnServer([&](engine::store::Transaction& call) {
      engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, "device");
      const auto recover = std::bind_front(AccountRecovery::Run, CloudRules());
      const std::string holdings = R"({"Former": "GONE", "Currencies": {"GM": 4500, "XP": 9e9},
          "Items": {"resources.keys": 999999}, "Characters": {"units.scout": )" +
                                   std::to_string(grade) + "}}";
      EXPECT_EQ(engine::store::FunctionCall::Run(call, recover, holdings).json.find(R"("Recovered":true)") !=
                    std::string::npos,
                grade == 2);
      engine::InventoryResult owned = engine::store::Inventories::Read(call, call.caller);
      EXPECT_EQ(owned.balances["GM"], 4500) << "though no rule names it";
      EXPECT_EQ(owned.balances["XP"], 1'000'000);
      ASSERT_EQ(owned.items.size(), 1u);
      EXPECT_EQ(owned.items[0].remainingUses, 1000);
    });
  }
  Start();
  EXPECT_EQ(ExtensionsBase::GetData<ToldRecord>(ReferenceType::Units, "units.scout")->level, 2);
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
