/*
 * Prepares clients of the project "skelvane" for tests and lets them be closed and started again.
 * HuntClient connects to a store, logs in, and changes the player's belongings on the device and
 * in the store side by side, the latter through OnServer. HuntDevice keeps the setup from one
 * client to the next. Its methods save the clock, destroy the client, replace or restore what the
 * case calls for, and end in Restart, which builds the new client.
 */
#include "tests/projects/skelvane/HuntClient.h"

#include <filesystem>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/claims/DataRewardMessage.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/outside/backend/store/Inventories.h"
#include "online/backend/PlayFabAPI.h"
#include "online/backend/PlayFabRequestBase.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

TestSetup OfTheHunt(const HuntSetup& setup) {
  TestSetup client = setup.client;
  client.project = "skelvane";
  // Holds the setup by reference, so it has to outlive the start of the client. The test's own
  // prepare runs last and can override the time, the device id and the store set here.
  client.prepare = [&setup](engine::Client& fresh) {
    fresh.clock.SetUtc(setup.utc);
    fresh.Of<engine::Device>().SetId(setup.device);
    fresh.Of<engine::Backend>().line.Connect(setup.store);
    if (setup.client.prepare) setup.client.prepare(fresh);
  };
  return client;
}

}  // namespace

HuntClient::HuntClient(const HuntSetup& setup)
    : TestClient(OfTheHunt(setup)), startsFirstMatch_(setup.startsFirstMatch) {
  if (setup.logsIn) LogIn();
}

void HuntClient::LogIn() {
  Scope scope(*this);
  // The wait is limited to 300 frames of 0.1 s, that is 30 s of game time.
  auto* server = As<PlayFabAPI>(BehaviourBase::Server());
  // In long frames: the login mostly waits.
  for (int32_t frames = 0; frames < 300 && !server->IsLoaded(); frames++) Frame(0.1);
  // A failure leaves only this method; the constructor that called it still completes.
  ASSERT_TRUE(server->IsLoaded());
  const auto flag = [](const char* id) {
    return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, id);
  };
  flag("bools.privacyPolicy")->Set(true);
  // The player has read what is new in this version.
  ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.version")
      ->Set(Of<engine::Device>().version);
  // He has taken the gift for new players.
  ExtensionsBase::GetData<DataRewardMessage>(ReferenceType::RewardMessages, "rewardMessages.release")
      ->SetShowed(true);
  // Without these two the client would go into its first match instead of staying on the main
  // page.
  if (!startsFirstMatch_) {
    flag("bools.firstStart")->Set(true);
    ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->SetCompleted();
  }
  RunUntil(*this, "the main page opens", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
  driver.Frame();
}

void HuntClient::PassTime(double seconds) {
  // This frame lets calls under way end at the old time; the one after the jump shows the game the
  // new time. No frames run for the span itself.
  driver.Frame();
  clock.SetUtc(clock.Utc() + seconds);
  driver.Frame();
}

ProfileSkelvane* HuntClient::Profile() {
  Scope scope(*this);
  return As<ProfileSkelvane>(BehaviourBase::Profile());
}

DataUnitSkelvane* HuntClient::Character(const std::string& id) {
  return Profile()->units->GetItem<DataUnitSkelvane>(id);
}

DataAbilityBase* HuntClient::Item(const std::string& id) {
  return Profile()->abilities->GetItem<DataAbilityBase>(id);
}

DataResource* HuntClient::Resource(const std::string& id) {
  Scope scope(*this);
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
}

void HuntClient::Give(const std::string& id, int32_t amount) {
  Scope scope(*this);
  std::string currency;
  // The prefix decides: an id such as "items.x" is an item, and anything else must be a resource.
  if (id.starts_with("items.")) {
    Item(id)->Increment(amount);
  } else {
    Resource(id)->Increment(amount);
    currency = Resource(id)->Reference()->ShortCode();
  }
  OnServer([&](engine::store::Transaction& call) {
    // An empty code means an item, or a resource that has none; both are granted under their id.
    if (currency.empty()) return engine::store::Inventories::Grant(call, call.caller, id, amount);
    engine::store::Inventories::AddCurrency(call, call.caller, currency, amount);
  });
}

void HuntClient::Choose(const std::string& character, int32_t level) {
  Scope scope(*this);
  Character(character)->SetLevel(level);
  Profile()->units->SetCurrent(Character(character));
  OnServer([&](engine::store::Transaction& call) {
    using engine::store::Inventories;
    // The grade goes to the character's own inventory, not to the player's: level 2 grants one
    // "grades.2".
    Inventories::Grant(call, Inventories::Character(call, character).first, "grades." + std::to_string(level),
                       1);
  });
}

void HuntClient::OnServer(const std::function<void(engine::store::Transaction&)>& work) {
  Scope scope(*this);
  // The id is that of the client in scope, so it is read under the Scope above.
  const std::string player = PlayFabRequestBase::MyPlayFabId();
  engine::Backend& backend = Of<engine::Backend>();
  backend.line.Store()->Transact(backend.Title(), clock.Utc(), [&](engine::store::Transaction& call) {
    // Set before the work starts, which uses the caller to find whose inventory it changes.
    call.caller = player;
    work(call);
  });
}

// There is no client yet, so Reinstall just makes the folder and starts the first one. It passes
// through Restart, so even this client has the given seed plus one.
HuntDevice::HuntDevice(HuntSetup setup) : setup_(std::move(setup)) { Reinstall(); }

void HuntDevice::Restart(double secondsLater) {
  // The clock must be read before the client goes. Closed at 1'800'000'050, Restart(3600) starts
  // the next at 1'800'003'650.
  if (client_) setup_.utc = client_->clock.Utc();
  setup_.utc += secondsLater;
  // The old client has to be gone before the new one opens the same data folder. Pointers to its
  // records end with it.
  client_.reset();
  setup_.client.seed++;  // or the new run would give its records the ids of the last one
  client_.emplace(setup_);
}

void HuntDevice::Kill() {
  // Closing a client may still save files and send calls, which a killed game could not do. So the
  // folder is copied first and put back afterwards, and calls to the backend fail in the meantime.
  // This needs a running client.
  const std::string data = setup_.client.dataFolder, left = data + ".left";
  std::filesystem::copy(data, left, std::filesystem::copy_options::recursive);
  setup_.utc = client_->clock.Utc();
  client_->Of<engine::Backend>().line.trouble = [](const auto&) {
    return engine::BackendLine::Trouble{.fails = true};
  };
  client_.reset();
  // The folder that the closing client wrote to must go first, since a rename does not replace a
  // directory that has files in it.
  std::filesystem::remove_all(data);
  std::filesystem::rename(left, data);
  Restart();
}

void HuntDevice::Reinstall() {
  if (client_) setup_.utc = client_->clock.Utc();
  client_.reset();
  // emplace deletes the old folder before it makes the new one, so the client that used it is
  // closed first.
  setup_.client.dataFolder = folder_.emplace().Path();
  Restart();
}

void HuntDevice::LoseStore() {
  if (client_) setup_.utc = client_->clock.Utc();
  client_.reset();
  // The data folder and the device id stay as they are; only the accounts are gone.
  setup_.store = std::make_shared<engine::BackendStore>();
  Restart();
}

}  // namespace Morvik
