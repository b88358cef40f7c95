#pragma once

#include "engine/objects/Dictionary.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayer.h"
#include "units/controllers/PlayerState.h"

namespace Morvik::Samples {

// The least that a player can be: an id, a name and his states. He has no character, squad or result.
class PlainPlayer : public engine::Object, public virtual IPlayer {
 public:
  PlainPlayer() = default;
  // From what Serialize gives.
  explicit PlainPlayer(const Dictionary& data);

  std::string Id() override { return id_; }
  void SetId(const std::string& id) override { id_ = id; }
  std::string Name() override { return name_; }
  void SetName(const std::string& name) override { name_ = name; }
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool isMine) override { isMine_ = isMine; }
  Dictionary* Serialize() override;

  PlayerState State() override { return state_; }
  void SetState(PlayerState state) override;
  bool IsWalking() override { return state_ == PlayerState::Normal || state_ == PlayerState::Injured; }
  bool IsFree() override { return IsWalking() || state_ == PlayerState::Knocked; }
  bool IsComplete() override { return IsDead() || state_ == PlayerState::Escaped; }
  bool IsDead() override { return state_ == PlayerState::Dead; }
  bool Loaded() override { return loaded_; }
  void SetLoaded(bool loaded) override;
  bool Connected() override { return connected_; }
  void SetConnected(bool connected) override { Change(connected_, connected); }
  bool Ready() override { return ready_; }
  void SetReady(bool ready) override { Change(ready_, ready); }
  PlayerNetworkState NetworkState() override { return networkState_; }
  void SetNetworkState(PlayerNetworkState state) override;

  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  engine::Event<float>& OnUpdateUI() override { return onUpdateUI_; }
  engine::Event<PlayerState>& OnUpdateState() override { return onUpdateState_; }
  engine::Event<PlayerNetworkState>& OnUpdateNetworkState() override { return onUpdateNetworkState_; }
  engine::Event<>& OnSendInfoRequest() override { return onSendInfoRequest_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

  // What he hasn't: it reads as nothing, and can't be set.
  bool AI() override { return false; }
  void SetAI(bool) override {}
  int32_t Team() override { return 0; }
  std::string RefId() override { return {}; }
  void SetRefId(const std::string&) override {}
  std::string Icon() override { return {}; }
  engine::Color Color() override { return engine::Color::White(); }
  int64_t Level() override { return 0; }
  void SetLevel(int64_t) override {}
  int64_t AccountLevel() override { return 0; }
  void SetAccountLevel(int64_t) override {}
  float Progress() override { return 0; }
  IPlayersGroup* Group() override { return nullptr; }
  bool Master() override { return true; }
  void SetMaster(bool) override {}
  int64_t GetSpaceCount(int32_t) override { return 0; }
  int64_t GetFreeSpaceCount(int32_t) override { return 0; }
  engine::Map<std::string, Ref<IInvite>>& Invites() override { return invites_; }
  bool Invited() override { return false; }
  void SetInvited(bool) override {}
  engine::Map<std::string, Ref<IPlayer>>& Friends() override { return friends_; }
  void SetFriends(const engine::Map<std::string, Ref<IPlayer>>&) override {}
  Dictionary* GetInfo() override { return New<Dictionary>(); }
  void SetInfo(Dictionary*) override {}
  IResult* Result() override { return nullptr; }
  void SetResult(IResult*) override {}
  int32_t Position() override { return 0; }
  int32_t Power() override { return 0; }
  ReferenceRewardStats* Reward() override { return nullptr; }
  ReferenceRewardPlace* RewardPlace() override { return nullptr; }

 private:
  void Change(bool& flag, bool value);

  std::string id_, name_;
  bool isMine_ = false, loaded_ = false, connected_ = false, ready_ = false;
  PlayerState state_ = PlayerState::Normal;
  PlayerNetworkState networkState_ = PlayerNetworkState::InGame;
  engine::Map<std::string, Ref<IInvite>> invites_;
  engine::Map<std::string, Ref<IPlayer>> friends_;
  engine::Event<float> onUpdate_, onUpdateUI_;
  engine::Event<PlayerState> onUpdateState_;
  engine::Event<PlayerNetworkState> onUpdateNetworkState_;
  engine::Event<> onSendInfoRequest_, onDestroyObject_;
};

}  // namespace Morvik::Samples
