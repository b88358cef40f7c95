/*
 * Damages, replaces or locks the backend's database file and checks that the player still has his
 * money, items and progress afterwards. The store writes a ".copy" beside its file, and a device
 * can bring back what the copy lacks. Most tests let the player earn something, exchange the
 * files, start again and compare the same three sums. The files are exchanged while no client is
 * open, except where playing on during the loss is itself the subject. The last part of each story
 * is that a device is believed once, within limits, and not when it knows less than the store.
 */
#include <algorithm>
#include <filesystem>
#include <future>

#include "engine/device/Mishaps.h"
#include "engine/outside/backend/ChangeCounts.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "tests/online/backend/OnlineRecords.h"

namespace Morvik::OnlineRecords {
namespace {

using engine::Mishap;

class Recovery : public testing::Test {
 protected:
  void Launch() {
    // The new store is built as an argument, before emplace would end the old client. Without this
    // reset, two stores would have the same file open for a moment.
    client.reset();
    client.emplace(BackendSetup{.store = std::make_shared<engine::BackendStore>(File()),
                                .device = device,
                                .dataFolder = folder.Path() + "/" + device});
  }
  // No time passes while the backend's thread works.
  void RunUntil(const std::function<bool()>& condition) {
    // While the backend's thread is busy, frames of zero length are run, so the 20 seconds measure
    // the game's time and not the speed of the machine.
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
    // A client must be running here. The sums come from 3 + 10 keys and 40 + 100 gems, and the
    // start that follows brings them to the device.
    client->OnServer([](engine::store::Transaction& call) {
      engine::store::Inventories::Grant(call, call.caller, "resources.keys", 10);
      engine::store::Inventories::AddCurrency(call, call.caller, "GM", 100);
    });
    Start();
    client->driver.Press(engine::Key::Space);  // only what follows a deed of his is a change
    Amount("soft")->Set(77);
    // Ends the client so that the test can exchange the files. Until the next Start or Launch
    // there is no client to use.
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
  // With the copy gone and the file unreadable, the device is the one place left that knows the
  // sums.
  std::filesystem::remove(File() + ".copy");
  folder.Write("backend.db", std::string(4096, 'x'));
  {
    ExpectedError error("backend.db: file is not a database. It is begun anew");
    Start();
  }
  ExpectAllKept();
  EXPECT_TRUE(IsTold(Mishap::BackendNew));
  // The size shows that the damaged file was put aside as it was and not overwritten.
  EXPECT_EQ(std::filesystem::file_size(File() + ".broken"), 4096u);

  // The device now claims 999 keys. The recovery is over by then, so the store's 13 count again.
  Amount("keys")->Set(999);
  Start();
  ExpectAllKept();
  EXPECT_FALSE(IsTold(Mishap::BackendNew));
}

TEST_F(Recovery, AnOlderCopyIsCaughtUpByTheDevice) {
  Start();
  const std::string account = client->PlayerId();
  // Taken before Earn, so this copy knows the account but none of what he earns. Put back below,
  // it gives the account, and the device adds the difference.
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
      // The phone's login leads to the tablet's account from here on, so both devices play the
      // same one.
      engine::store::Accounts::Link(call, engine::LoginKind::CustomId, "phone", false);
    });
    client.reset();
    // Made before the phone's first start, for the round with the older copy.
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

TEST_F(Recovery, EachDeviceBringsBackOnceWhatTheCopyCannotKnow) {
  Start();
  const auto recover = client->Backend().AllCalls()->functions.find("RecoverAccount");
  ASSERT_TRUE(recover);
  // He had 100 gems when the copy was made.
  for (const auto& [changes, mayBring] : {std::pair("phone:3 tablet:4", true),
                                          {"phone:3 tablet:3", true},
                                          {"phone:2 tablet:4", true},  // both have been played since
                                          {"phone:2 tablet:3", false}}) {
    for (const int32_t told : {60, 140}) {
      client->OnServer([&](engine::store::Transaction& call) {
        using engine::store::Inventories;
        const auto gems = [&] { return Inventories::Read(call, call.caller).balances["GM"]; };
        // Each round needs the same beginning. The counts are written anew, the mark makes the
        // account open to recovery again, and the gems go to 100, if need be by a negative sum:
        // after 140 it adds -40.
        engine::store::PlayerData::Write(call, call.caller, engine::ChangeCounts::key, "phone:3 tablet:3",
                                         engine::DataPermission::Private);
        engine::store::Accounts::MarkAllOutdated(call.db);
        Inventories::AddCurrency(call, call.caller, "GM", 100 - gems());
        // Doubled braces stand for single ones in the format, so an amount of 140 arrives as
        // {"GM": 140}.
        const auto bring = [&](int32_t amount) {
          engine::store::FunctionCall::Run(
              call, *recover,
              engine::Text::Format(
                  R"({{"Former": "{0}", "Device": "tablet", "Changes": "{1}", "Currencies": {{"GM": {2}}}}})",
                  call.caller, changes, amount));
        };
        bring(told);
        // A recovery can raise a balance but not lower it: told 60 leaves the 100, and told 140
        // makes it 140.
        EXPECT_EQ(gems(), mayBring ? std::max(told, 100) : 100) << changes;
        // The device has had its turn, or was refused, so a second claim changes nothing.
        bring(999);
        EXPECT_NE(gems(), 999) << changes;
      });
    }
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
  // The grants went to the store directly. The running client is given the same sums by hand, as
  // it is to bring them back without a restart.
  Amount("keys")->Set(13);
  Amount("gems")->Set(140);
  Amount("soft")->Set(77);
  std::filesystem::rename(File() + ".old", File() + ".copy");
  std::filesystem::remove(File());
  // How many calls meet the exchanged store before the new login depends on timing, so any number
  // of these errors is accepted.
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
  // The first round is believed and the second is not. Both must end with the same sums, and the
  // level read at the end is 2 and not the later 1.
  for (const int32_t grade : {2, 1}) {
    client->OnServer([&](engine::store::Transaction& call) {
      // The same login as the fixture's device, so the Start at the end enters this account.
      engine::store::Accounts::LogIn(call, engine::LoginKind::CustomId, "device");
      const std::string holdings = R"({"Former": "GONE", "Currencies": {"GM": 9e9, "MADE UP": 5},
          "Items": {"resources.keys": 999999}, "Characters": {"units.giant": )" +
                                   std::to_string(grade) + "}}";
      EXPECT_EQ(engine::store::FunctionCall::Run(call, *recover, holdings).json.find(R"("Recovered":true)") !=
                    std::string::npos,
                grade == 2);
      engine::InventoryResult owned = engine::store::Inventories::Read(call, call.caller);
      // The claimed 9e9 is cut to a million and the 999999 keys to 10,000. The first gems of the
      // account are not added on top, and a currency that the title doesn't have is dropped.
      EXPECT_EQ(owned.balances["GM"], 1'000'000);
      EXPECT_FALSE(owned.balances.contains("MADE UP"));
      const auto keys = std::ranges::find(owned.items, "resources.keys", &engine::ItemInstance::itemId);
      ASSERT_NE(keys, owned.items.end());
      EXPECT_EQ(keys->remainingUses, 10'000);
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
    // A second store on the same file keeps its transaction open until it is released. Earn has
    // ended the client, so nothing competes for the lock yet.
    engine::BackendStore(File()).Transact({}, 0, [&](engine::store::Transaction&) {
      locked.set_value();
      released.get_future().wait();
    });
  });
  // The launch has to wait for this, or the client could open the file before it is locked.
  locked.get_future().wait();
  {
    ExpectedError errors("backend.db: database is locked", ExpectedError::anyNumber);
    Launch();
    // The shorter patience lets the store give up on the lock soon, so that the mishap is told
    // within the time of RunUntil.
    client->Backend().line.Store()->patience = 0.01;
    RunUntil([&] { return IsTold(Mishap::BackendLocked); });
    // The client ends inside the scope, so that errors at its end are still expected ones.
    client.reset();
  }
  // Must come before the join, which would otherwise wait forever. A failed check in RunUntil
  // leaves just that helper, so this line is reached then too.
  released.set_value();
  other.join();
  // A locked file is not a damaged one: it must stay in its place, and the same sums are there
  // once the lock is gone.
  EXPECT_FALSE(std::filesystem::exists(File() + ".broken"));
  Start();
  ExpectAllKept();
}

}  // namespace
}  // namespace Morvik::OnlineRecords
