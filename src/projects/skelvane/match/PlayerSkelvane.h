#pragma once

#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayer.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

class DataUnitSkelvane;

// A participant of a hunt, a friend or a squad member. The game controller, the connector, a unit and the
// result page each hold their own record of the same person: only the id ties them.
class PlayerSkelvane : public engine::Object, public virtual IPlayer {
 public:
  PlayerSkelvane() = default;
  // Reads what Serialize writes. The data may come from another client: see IsValid.
  explicit PlayerSkelvane(const engine::Dictionary& data);

  std::string Id() override { return id_; }
  void SetId(const std::string& id) override { id_ = id; }
  std::string Name() override { return name_; }
  void SetName(const std::string& name) override { name_ = name; }
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool isMine) override { isMine_ = isMine; }
  bool AI() override { return ai_; }
  void SetAI(bool ai) override { ai_ = ai; }
  int64_t AccountLevel() override { return accountLevel_; }
  void SetAccountLevel(int64_t level) override { accountLevel_ = level; }
  std::string ToString() override { return name_; }
  // He has an id, a character that this game knows and a plausible level, so he can take part in a match.
  bool IsValid();

  // This device's record of the player's character, whoever the player is.
  DataUnitSkelvane* DataUnit();
  void SetDataUnit(DataUnitSkelvane* unit);
  // An unknown id leaves him without a character.
  std::string RefId() override;
  void SetRefId(const std::string& id) override;
  // The character's team; -1 without a character.
  int32_t Team() override;
  std::string Icon() override;
  int64_t Level() override { return level_; }
  void SetLevel(int64_t level) override { level_ = level; }
  // The character wears its alternative skin.
  bool SkinActive() const { return skinActive_; }
  void SetSkinActive(bool active) { skinActive_ = active; }

  PlayerState State() override { return state_; }
  void SetState(PlayerState state) override;
  bool IsWalking() override { return state_ == PlayerState::Normal || state_ == PlayerState::Injured; }
  bool IsFree() override { return IsWalking() || state_ == PlayerState::Knocked; }
  bool IsComplete() override { return state_ == PlayerState::Dead || state_ == PlayerState::Escaped; }
  bool Loaded() override { return loaded_; }
  void SetLoaded(bool loaded) override;
  // A new random number each time: loading progress isn't sent to other clients.
  float Progress() override;
  IResult* Result() override;
  void SetResult(IResult* result) override;

  PlayerNetworkState NetworkState() override { return networkState_; }
  void SetNetworkState(PlayerNetworkState state) override;
  bool Connected() override { return connected_; }
  void SetConnected(bool connected) override { ChangeSquadFlag(connected_, connected); }
  bool Ready() override { return ready_; }
  void SetReady(bool ready) override { ChangeSquadFlag(ready_, ready); }
  bool Master() override;
  // Only tells the listeners: the squad's id says who leads it.
  void SetMaster(bool master) override;
  bool Invited() override { return invited_; }
  void SetInvited(bool invited) override { invited_ = invited; }
  IPlayersGroup* Group() override;
  void SetGroup(IPlayersGroup* group);
  int64_t GetSpaceCount(int32_t team) override;
  int64_t GetFreeSpaceCount(int32_t team) override;
  engine::Map<std::string, Ref<IInvite>>& Invites() override { return invites_; }
  engine::Map<std::string, Ref<IPlayer>>& Friends() override { return friends_; }
  void SetFriends(const engine::Map<std::string, Ref<IPlayer>>& friends) override { friends_ = friends; }

  engine::Dictionary* Serialize() override;
  engine::Dictionary* GetInfo() override;
  void SetInfo(engine::Dictionary* info) override;
  // Asks the friends service to publish the info again.
  void SendInfo() { onSendInfoRequest_(); }

  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  engine::Event<float>& OnUpdateUI() override { return onUpdateUI_; }
  engine::Event<PlayerState>& OnUpdateState() override { return onUpdateState_; }
  engine::Event<PlayerNetworkState>& OnUpdateNetworkState() override { return onUpdateNetworkState_; }
  engine::Event<>& OnSendInfoRequest() override { return onSendInfoRequest_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

  // These belong to a shooter's score table. They raise NotImplemented.
  int32_t Position() override;
  ReferenceRewardStats* Reward() override;
  ReferenceRewardPlace* RewardPlace() override;
  int32_t Power() override;
  bool IsDead() override;
  engine::Color Color() override;

 private:
  void ChangeSquadFlag(bool& flag, bool value);

  std::string id_, name_;
  Link<DataUnitSkelvane> dataUnit_;
  int64_t level_ = 0, accountLevel_ = 0;
  bool isMine_ = false, ai_ = false, skinActive_ = false;
  bool ready_ = false, loaded_ = false, connected_ = false, invited_ = false;
  PlayerState state_ = PlayerState::Normal;
  PlayerNetworkState networkState_ = PlayerNetworkState::InMenu;
  Ref<IPlayersGroup> group_;
  Ref<IResult> result_;
  engine::Map<std::string, Ref<IPlayer>> friends_;
  engine::Map<std::string, Ref<IInvite>> invites_;
  engine::Event<float> onUpdate_, onUpdateUI_;
  engine::Event<PlayerState> onUpdateState_;
  engine::Event<PlayerNetworkState> onUpdateNetworkState_;
  engine::Event<> onSendInfoRequest_, onDestroyObject_;
};

}  // namespace Morvik
