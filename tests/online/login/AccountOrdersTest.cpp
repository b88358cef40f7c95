#include <algorithm>
#include <random>

#include "engine/outside/backend/ChangeCounts.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/scene/Restart.h"
#include "tests/online/backend/OnlineRecords.h"
#include "tests/support/RunLength.h"

namespace Morvik::OnlineRecords {
namespace {

using enum StaticType;

constexpr StaticType signIns[] = {AuthSystemAndroid, AuthSystemiOS, AuthSystemFacebook};

// Somebody with a phone and a tablet, who does to his account whatever the game offers.
class Owner {
 public:
  Owner() {
    Start("phone");
    client_->OnServer([](engine::store::Transaction& call) {
      engine::store::Inventories::AddCurrency(call, call.caller, "GM", 100);
    });
    Amount("soft")->Set(77);
    Counter("battles")->Set(7);
    Start("phone");
    account_ = client_->PlayerId();
    EXPECT_TRUE(HasProgress());
  }

  BackendClient& Client() { return *client_; }
  const std::string& Device() const { return device_; }
  const std::string& Account() const { return account_; }
  bool HasProgress() {
    return client_->PlayerId() == account_ && Amount("soft")->Value() == 77 &&
           Amount("gems")->Value() == 140 && Counter("battles")->Value() == 7;
  }

  // The server doesn't answer the first so many calls.
  void Start(const std::string& device, int32_t failures = 0) {
    client_.reset();
    device_ = device;
    client_.emplace(
        BackendSetup{.store = store_, .device = device, .dataFolder = folder_.Path() + "/" + device});
    Fail(failures);
    Settle();
    EXPECT_TRUE(client_->Server()->IsLoaded());
  }
  // The server goes away after some more calls, and misses the next ones.
  void Fail(int32_t failures, int32_t after = 0) {
    client_->trouble = [failures, after](const Call&) mutable {
      return Trouble{.fails = after-- <= 0 && failures-- > 0};
    };
  }
  void Ask(Message message, StaticType signIn) {
    Tell(message, {signIn});
    Settle();
  }
  // On the page where he chooses between accounts: his own, or another one by its place; or he closes the
  // game there, and keeps his own when he is asked again.
  int32_t choice = 0;
  static constexpr int32_t own = -1, closes = -2;

  // Whether he gets back to his progress by what the sign-in page offers.
  bool FindsProgress() {
    if (HasProgress()) return true;
    for (StaticType way : {AuthSystemGuest, AuthSystemAndroid, AuthSystemiOS, AuthSystemFacebook}) {
      for (choice = 0; choice < 4; choice++) {
        Ask(Message::AuthLogin, way);
        if (HasProgress()) return true;
      }
    }
    return false;
  }

 private:
  // Runs the game until it waits for him, and answers what it asks.
  void Settle() {
    for (int32_t quiet = 0, frames = 0; quiet < 10 && frames < 2000; frames++) {
      if (client_->Of<engine::Restart>().IsRequested()) return Start(device_);
      if (CurrentPage() == Page::ServerData && choice == closes) {
        choice = own;
        return Start(device_);
      }
      if (CurrentPage() == Page::ServerData) {
        // In the tests no window is there to close itself.
        Tell(Message::RequestPage, {Page::LoadingScreen});
        choice == own ? Tell(Message::LocalClick) : Tell(Message::ServerClick, {choice});
      } else if (CurrentPage() == Page::Login && !client_->Server()->IsLoaded()) {
        Tell(Message::AuthLogin, {AuthSystemGuest});
      }
      client_->driver.Frame();
      quiet = client_->Server()->IsLoaded() && client_->Backend().line.IsIdle() ? quiet + 1 : 0;
    }
  }

  engine::TemporaryFolder folder_;
  std::shared_ptr<engine::BackendStore> store_ = std::make_shared<engine::BackendStore>();
  std::string device_, account_;
  std::optional<BackendClient> client_;
};

struct Step {
  std::string name;
  std::function<void(Owner&, StaticType)> take;
};

const std::vector<Step> steps = {
    {"a login that fails", [](Owner& owner, StaticType) { owner.Start(owner.Device(), 3); }},
    {"sign in", [](Owner& owner, StaticType signIn) { owner.Ask(Message::AuthLogin, signIn); }},
    {"be a guest", [](Owner& owner, StaticType) { owner.Ask(Message::AuthLogin, AuthSystemGuest); }},
    {"link", [](Owner& owner, StaticType signIn) { owner.Ask(Message::AuthBind, signIn); }},
    {"unlink", [](Owner& owner, StaticType signIn) { owner.Ask(Message::AuthUnbind, signIn); }},
    {"the other device",
     [](Owner& owner, StaticType) { owner.Start(owner.Device() == "phone" ? "tablet" : "phone"); }},
    {"restart", [](Owner& owner, StaticType) { owner.Start(owner.Device()); }},
};

TEST(AccountOrders, ProgressIsNeverOutOfReach) {
  const ExpectedError errors("", ExpectedError::anyNumber);  // of the calls that fail
  std::minstd_rand random(1);
  for (int32_t round = 0; round < engine::RunLength(12, 1000) && !testing::Test::HasFailure(); round++) {
    Owner owner;
    std::string order;
    for (int32_t count = 0; count < 8; count++) {
      const Step& step = steps[random() % steps.size()];
      const StaticType signIn = signIns[random() % std::size(signIns)];
      owner.choice = static_cast<int32_t>(random() % 4) - 2;
      // In half of the steps the server goes away, at any of their calls.
      const auto answered = static_cast<int32_t>(random() % 12);
      owner.Fail(answered < 6 ? 2 : 0, answered);
      order += engine::Text::Format("\n{0} ({1}, {2}, away after {3})", step.name, engine::ToText(signIn),
                                    owner.choice, answered);
      SCOPED_TRACE(order);
      step.take(owner, signIn);
      owner.Fail(0);
    }
    if (!owner.FindsProgress()) owner.Start("phone");
    EXPECT_TRUE(owner.FindsProgress()) << order;
  }
}

struct Order {
  std::vector<Message> asked;  // of the same sign-in
  bool isOnTablet;             // then
  bool isSame;                 // the account, after another restart
};

TEST(AccountOrders, ASignInLeadsToOnePlayerUntilItIsUnlinked) {
  for (StaticType signIn : signIns) {
    for (const Order& order : {Order{{Message::AuthBind}, true, true},
                               {{Message::AuthLogin}, true, true},
                               {{Message::AuthBind, Message::AuthUnbind}, true, false},
                               {{Message::AuthLogin, Message::AuthUnbind}, false, true}}) {
      Owner owner;
      for (Message message : order.asked) owner.Ask(message, signIn);
      if (order.isOnTablet) {
        owner.Start("tablet");
        EXPECT_FALSE(owner.HasProgress());
        owner.Ask(Message::AuthLogin, signIn);
      }
      owner.Start(owner.Device());
      EXPECT_EQ(owner.HasProgress(), order.isSame);
    }
  }
}

TEST(AccountOrders, WhatIsPlayedOnOneDeviceIsThereOnTheOther) {
  Owner owner;
  owner.Ask(Message::AuthBind, AuthSystemFacebook);
  owner.Start("tablet");
  owner.Ask(Message::AuthLogin, AuthSystemFacebook);
  for (const char* device : {"phone", "tablet", "phone"}) {
    owner.Client().driver.Press(engine::Key::Space);  // only what follows a deed of his is a change
    Amount("soft")->Increment(1);
    owner.Client().Skip(11);
    const double soft = Amount("soft")->Value();
    owner.Start(device);
    EXPECT_EQ(Amount("soft")->Value(), soft) << device;
  }
}

TEST(AccountOrders, WhoHasPlayedOnBothDevicesChoosesBetweenTheCopiesBeforeHeLeaves) {
  Owner owner;
  owner.Ask(Message::AuthBind, AuthSystemFacebook);
  owner.Start("tablet");
  owner.Ask(Message::AuthLogin, AuthSystemFacebook);
  owner.Client().OnServer([](engine::store::Transaction& call) {
    engine::store::PlayerData::Write(call, call.caller, engine::ChangeCounts::key, "phone:1",
                                     engine::DataPermission::Private);
  });
  owner.Client().driver.Press(engine::Key::Space);
  Amount("soft")->Set(1000);
  owner.Ask(Message::AuthLogin, AuthSystemGuest);
  EXPECT_TRUE(owner.HasProgress());
  owner.Ask(Message::AuthLogin, AuthSystemGuest);
  EXPECT_FALSE(owner.HasProgress());
  owner.Client().OnServer([](engine::store::Transaction& call) {
    EXPECT_EQ(engine::store::Accounts::Find(call, engine::LoginKind::CustomId, "tablet").size(), 2u);
  });
}

}  // namespace
}  // namespace Morvik::OnlineRecords
