/*
 * Gives the backend tests a small squad, players and data container, and a client that logs its
 * calls. Time, device and store are set while the client is being prepared; afterwards each call
 * on its line is logged and may meet trouble that the test has chosen. The accessors open a Scope
 * on this client first, as the static getters behind them aren't told which client is meant.
 */
#include "tests/support/BackendGame.h"

#include "engine/device/Device.h"
#include "engine/outside/backend/store/Transaction.h"
#include "online/backend/PlayFabAPI.h"

namespace Morvik {

// The players are dropped without a change of their state.
void TestSquad::Clear(const std::string& newId) {
  id_ = newId;
  players_.clear();
}

// Listed before the state changes, so whatever that change calls finds the player in the squad.
void TestSquad::AddPlayer(IPlayer* player) {
  players_.set(player->Id(), player);
  player->SetNetworkState(PlayerNetworkState::InSquad);
}

// Without an id of its own, a player is the one who is logged in.
std::string TestPlayer::Id() { return id_.empty() ? PlayFabRequestBase::MyPlayFabId() : id_; }

// The state is stored first, so a GetInfo made from either callback gives the new one.
void TestPlayer::SetNetworkState(PlayerNetworkState state) {
  state_ = state;
  onUpdateNetworkState_(state);
  onSendInfoRequest_();
}

// Two words cover all states: InSquad is written as InMenu, and SetInfo reads it back as InMenu.
Dictionary* TestPlayer::GetInfo() {
  return New<Dictionary>(Dictionary{{"state", state_ == PlayerNetworkState::InGame ? "InGame" : "InMenu"}});
}

void TestPlayer::SetInfo(Dictionary* info) {
  SetNetworkState(info->Get<std::string>("state") == "InGame" ? PlayerNetworkState::InGame
                                                              : PlayerNetworkState::InMenu);
}

IPlayer* BackendGameManager::CreatePlayer(Dictionary* data) {
  auto* player = New<TestPlayer>(data->Get<std::string>("id"), data->Get<std::string>("name"));
  player->SetNetworkState(static_cast<PlayerNetworkState>(data->Get<int64_t>("network")));
  return player;
}

// The last level stays when a message brings none.
void ToldRecord::Set(const Params& parameters) {
  item = parameters.Get<Dictionary>();
  if (parameters.Count<int64_t>() > 0) level = parameters.Get<int64_t>();
}

void BackendContainer::Describe(engine::Type& type) {
  type.Field("tutorials", &BackendContainer::tutorials);
  type.Field("socialNetworks", &BackendContainer::socialNetworks);
  type.Field("units", &BackendContainer::units);
  type.Field("abilities", &BackendContainer::abilities);
}
ENGINE_TYPE(BackendContainer)
ENGINE_TYPE(BackendProfile)
ENGINE_TYPE(BackendGameManager)

BackendClient::BackendClient(const BackendSetup& setup)
    : TestClient({.content = "backend",
                  .files = setup.files,
                  .dataFolder = setup.dataFolder,
                  .prepare = [&](engine::Client& fresh) {
                    fresh.clock.SetUtc(startTime);
                    fresh.Of<engine::Device>().SetId(setup.device);
                    fresh.Of<engine::Backend>().line.Connect(setup.store);
                  }}) {
  // Set once the base is built, so earlier calls aren't in the log. The test's trouble is looked
  // up at each call and can be changed between them.
  Backend().line.trouble = [this](const Call& call) {
    calls_.push_back(call.details.empty() ? call.name : call.name + " " + call.details);
    return trouble ? trouble(call) : Trouble();
  };
}

PlayFabAPI* BackendClient::Server() {
  Scope scope(*this);
  return As<PlayFabAPI>(BehaviourBase::Server());
}

std::string BackendClient::PlayerId() {
  Scope scope(*this);
  return PlayFabRequestBase::MyPlayFabId();
}

IPlayer* BackendClient::Me() {
  Scope scope(*this);
  return PlayFabRequestBase::MyPlayer();
}

void BackendClient::StartUp(double seconds) {
  const double end = clock.RealNowExact() + seconds;
  while (!Server()->IsLoaded() && clock.RealNowExact() < end) driver.Frame();
  EXPECT_TRUE(Server()->IsLoaded());
}

// Splits the time into frames of at most half a second: 1.2 becomes 0.5, 0.5 and 0.2.
void BackendClient::Skip(double seconds) {
  for (; seconds > 0; seconds -= 0.5) Frame(std::min(seconds, 0.5));
}

// Empties the whole log: calls that begin otherwise are dropped, not kept for later.
std::vector<std::string> BackendClient::TakeCalls(std::string_view name) {
  std::erase_if(calls_, [&](const std::string& call) { return !call.starts_with(name); });
  return std::exchange(calls_, {});
}

// Works on the store directly, in the name of this client's player.
void BackendClient::OnServer(const std::function<void(engine::store::Transaction&)>& work) {
  Backend().line.Store()->Transact(Backend().Title(), clock.Utc(), [&](engine::store::Transaction& call) {
    call.caller = PlayerId();
    work(call);
  });
}

}  // namespace Morvik
