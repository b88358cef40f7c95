#pragma once

#include "online/sync/NetPlayerBase.h"

namespace Morvik {

// The net player of a game without a network: team 0 is the player's.
class SingleNetPlayer : public NetPlayerBase {
 public:
  bool IsMine() override { return teamID_ == 0; }
  bool IsLocal() override { return true; }
  int32_t PlayerID() override { return playerID_; }
  void SetPlayerID(int32_t id) { playerID_ = id; }
  int32_t TeamID() override { return teamID_; }
  void SetTeamID(int32_t team) override { teamID_ = team; }
  // Its start names it after its team: "Player 0".
  std::string NickName() override { return nickName_; }
  void SetNickName(const std::string& name) { nickName_ = name; }
  ISync* Sync() override { return nullptr; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  int32_t playerID_ = 0;
  int32_t teamID_ = 0;
  std::string nickName_;
};

}  // namespace Morvik
