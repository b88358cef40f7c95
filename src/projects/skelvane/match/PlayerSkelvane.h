#pragma once

#include "online/players/PlayerBase.h"

namespace Morvik {

class DataUnitSkelvane;

// A participant of a hunt, a friend or a squad member. The game controller, the connector, a unit and the
// result page each hold their own record of the same person: only the id ties them.
class PlayerSkelvane : public PlayerBase {
 public:
  PlayerSkelvane() = default;
  // Reads what Serialize writes. The data may come from another client: see IsValid.
  explicit PlayerSkelvane(const engine::Dictionary& data);

  bool AI() override { return ai_; }
  void SetAI(bool ai) override { ai_ = ai; }
  int64_t AccountLevel() override { return accountLevel_; }
  void SetAccountLevel(int64_t level) override { accountLevel_ = level; }
  std::string ToString() override { return Name(); }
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

  // A new random number each time: loading progress isn't sent to other clients.
  float Progress() override;
  IResult* Result() override;
  void SetResult(IResult* result) override;

  bool Master() override;
  // Only tells the listeners: the squad's id says who leads it.
  void SetMaster(bool master) override;
  bool Invited() override { return invited_; }
  void SetInvited(bool invited) override { invited_ = invited; }
  IPlayersGroup* Group() override;
  void SetGroup(IPlayersGroup* group);
  int64_t GetSpaceCount(int32_t team) override;
  int64_t GetFreeSpaceCount(int32_t team) override;
  void SetFriends(const engine::Map<std::string, Ref<IPlayer>>& friends) override { Friends() = friends; }

  engine::Dictionary* Serialize() override;
  engine::Dictionary* GetInfo() override;
  void SetInfo(engine::Dictionary* info) override;
  // Asks the friends service to publish the info again.
  void SendInfo() { OnSendInfoRequest()(); }

  // These belong to a shooter's score table. They raise NotImplemented.
  int32_t Position() override;
  ReferenceRewardStats* Reward() override;
  ReferenceRewardPlace* RewardPlace() override;
  int32_t Power() override;
  bool IsDead() override;
  engine::Color Color() override;

 private:
  Link<DataUnitSkelvane> dataUnit_;
  int64_t level_ = 0, accountLevel_ = 0;
  bool ai_ = false, skinActive_ = false, invited_ = false;
  Ref<IPlayersGroup> group_;
  Ref<IResult> result_;
};

}  // namespace Morvik
