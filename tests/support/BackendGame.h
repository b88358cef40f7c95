#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"
#include "data/values/ReferenceLong.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "online/backend/items/DataSocialNetwork.h"
#include "online/backend/items/IServerCharacter.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayersGroup.h"
#include "tests/support/Blanks.h"
#include "tests/support/TestClient.h"
#include "world/flow/GameManager.h"

// The small game in tests/content/backend/, which waits for the backend at its start.
namespace Morvik {

class PlayFabAPI;

class TestSquad : public engine::Object, public virtual IPlayersGroup {
 public:
  std::string Id() override { return id_; }
  void SetId(const std::string& id) override { id_ = id; }
  int32_t MaxPlayers() override { return 4; }
  engine::Map<std::string, Ref<IPlayer>>& Players() override { return players_; }
  void SetPlayers(const engine::Map<std::string, Ref<IPlayer>>& players) override { players_ = players; }
  bool Connected() override { return true; }
  void Clear(const std::string& newId) override;
  void AddPlayer(IPlayer* player) override;
  void RemovePlayer(const std::string& playerId) override { players_.erase(playerId); }
  engine::Event<float>& OnUpdate() override { return onUpdate_; }

 private:
  std::string id_;
  engine::Map<std::string, Ref<IPlayer>> players_;
  engine::Event<float> onUpdate_;
};

// A player outside of matches. His info is {"state": "InMenu"} or "InGame".
class TestPlayer : public BlankPlayer {
 public:
  TestPlayer(std::string id, std::string name) : id_(std::move(id)), name_(std::move(name)) {}

  // Without one of his own he is the player who is logged in.
  std::string Id() override;
  std::string Name() override { return name_; }
  void SetName(const std::string& name) override { name_ = name; }
  bool Master() override { return squad_->Id().empty() || squad_->Id() == Id(); }
  int64_t GetFreeSpaceCount(int32_t) override {
    return squad_->MaxPlayers() - 1 - std::ssize(squad_->Players());
  }
  IPlayersGroup* Group() override { return squad_; }
  engine::Map<std::string, Ref<IInvite>>& Invites() override { return invites_; }
  engine::Map<std::string, Ref<IPlayer>>& Friends() override { return friends_; }
  bool Invited() override { return invited_; }
  void SetInvited(bool invited) override { invited_ = invited; }
  PlayerNetworkState NetworkState() override { return state_; }
  void SetNetworkState(PlayerNetworkState state) override;
  Dictionary* GetInfo() override;
  void SetInfo(Dictionary* info) override;
  engine::Event<PlayerNetworkState>& OnUpdateNetworkState() override { return onUpdateNetworkState_; }
  engine::Event<>& OnSendInfoRequest() override { return onSendInfoRequest_; }
  engine::Event<float>& OnUpdateUI() override { return onUpdateUI_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

 private:
  std::string id_, name_;
  Ref<TestSquad> squad_ = New<TestSquad>();
  engine::Map<std::string, Ref<IInvite>> invites_;
  engine::Map<std::string, Ref<IPlayer>> friends_;
  PlayerNetworkState state_ = PlayerNetworkState::Offline;
  bool invited_ = false;
  engine::Event<PlayerNetworkState> onUpdateNetworkState_;
  engine::Event<> onSendInfoRequest_;
  engine::Event<float> onUpdateUI_;
  engine::Event<> onDestroyObject_;
};

class BackendGameManager : public GameManager {
 public:
  IPlayer* MyPlayer() override { return me_; }
  IPlayer* CreatePlayer(Dictionary* data) override;

 private:
  Ref<TestPlayer> me_ = New<TestPlayer>("", "Me");
};

// Keeps what the backend has told it.
class ToldRecord : public Data, public virtual IServerCharacter {
 public:
  int64_t level = 7;
  double timeRest = -1;
  std::vector<int64_t> grades;
  Ref<Dictionary> item;

  void Set(const Params& parameters) override;
  void SetGrade(Dictionary* data) override { grades.push_back(data->Get<int64_t>("grade")); }
  void SetTimeRest(double value) override { timeRest = value; }
  int64_t PaidLevel() override { return level; }
};

class BackendContainer : public ReferencesContainerBase {
 public:
  Ref<ReferenceTutorials> tutorials;
  Ref<ReferenceSocialNetworks> socialNetworks;
  Ref<ReferenceLongs> units;
  Ref<ReferenceLongs> abilities;

  static void Describe(engine::Type& type);
};

class BackendProfile : public ProfileBase {
 public:
  Ref<DataTutorials> tutorials = Own<DataTutorials>("tutorials");
  Ref<DataSocialNetworks> socialNetworks = Own<DataSocialNetworks>("socialNetworks");
  Ref<DataCollection> units = Own<DataCollectionOf<ToldRecord, ReferenceType::Units>>("units");
  Ref<DataCollection> abilities = Own<DataCollectionOf<ToldRecord, ReferenceType::Abilities>>("abilities");
};

struct BackendSetup {
  std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();
  std::string device = "device";  // its id: the same one finds the same account
  std::string dataFolder = {};
  std::map<std::string, std::string> files = {};
};

// A client of that game. Its profile hasn't loaded yet, so that a test may still change the service or the
// title.
class BackendClient : public TestClient {
 public:
  using Call = engine::BackendLine::Call;
  using Trouble = engine::BackendLine::Trouble;
  static constexpr double startTime = 1'800'000'000;

  explicit BackendClient(const BackendSetup& setup = {});
  ~BackendClient() { Backend().line.trouble = nullptr; }  // a client still makes calls while it ends

  // Asked for each call.
  std::function<Trouble(const Call&)> trouble;

  PlayFabAPI* Server();
  engine::Backend& Backend() { return Of<engine::Backend>(); }
  std::string PlayerId();
  IPlayer* Me();
  // Runs frames until the start-up has completed, which fails the test unless it is within the time.
  void StartUp(double seconds = 5);
  // In frames of half a second.
  void Skip(double seconds);
  // The calls since the last time whose names begin so, each as "UpdateUserData resources".
  std::vector<std::string> TakeCalls(std::string_view name = "");
  // Works on the store as the backend would in a call of this player.
  void OnServer(const std::function<void(engine::store::Transaction&)>& work);

 private:
  std::vector<std::string> calls_;
};

}  // namespace Morvik
