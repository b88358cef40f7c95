/*
 * Gives fixed answers to most of what a player can be asked, so that a subclass overrides only
 * what it really has. PlayerHub does so for the squad, the invitation and the info. The empty
 * setters accept a value and drop it, so a getter here answers the same afterwards.
 */
#pragma once

#include "engine/objects/Dictionary.h"
#include "online/players/PlayerBase.h"

namespace Morvik::Samples {

// The least that a player can be. He has no character, squad or result: these read as nothing, and can't be
// set.
class PlainPlayer : public PlayerBase {
 public:
  // Written to the field rather than through SetNetworkState, so no event is raised. PlayerHub's
  // constructors run later and replace it with InMenu or Offline.
  PlainPlayer() { networkState_ = PlayerNetworkState::InGame; }
  explicit PlainPlayer(const Dictionary& data) : PlayerBase(data) {
    networkState_ = PlayerNetworkState::InGame;
  }

  bool IsDead() override { return State() == PlayerState::Dead; }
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
  // SquadHub calls Group() on those it adds or removes, so a player meant for a squad must
  // override this.
  IPlayersGroup* Group() override { return nullptr; }
  bool Master() override { return true; }
  void SetMaster(bool) override {}
  int64_t GetSpaceCount(int32_t) override { return 0; }
  int64_t GetFreeSpaceCount(int32_t) override { return 0; }
  bool Invited() override { return false; }
  void SetInvited(bool) override {}
  void SetFriends(const engine::Map<std::string, Ref<IPlayer>>&) override {}
  // A new dictionary each time, so a caller may fill it without changing the player.
  Dictionary* GetInfo() override { return New<Dictionary>(); }
  void SetInfo(Dictionary*) override {}
  IResult* Result() override { return nullptr; }
  void SetResult(IResult*) override {}
  int32_t Position() override { return 0; }
  int32_t Power() override { return 0; }
  ReferenceRewardStats* Reward() override { return nullptr; }
  ReferenceRewardPlace* RewardPlace() override { return nullptr; }
};

}  // namespace Morvik::Samples
