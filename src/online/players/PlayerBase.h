/*
 * Keeps the fields behind IPlayer and the events that tell of their changes. State, network state
 * and loading go through setters that raise their events on each call, even with the same value.
 * Connected and ready share Change, which stays silent unless the flag turns. The id, the name and
 * the ownership mark are plain values whose setters raise nothing. What it leaves out of IPlayer,
 * such as Group and Result, a derived class has to supply before a player can be made.
 */
#pragma once

#include <string>

#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayer.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

// What the players of all games have in common: an id, a name and their states. A game adds what it knows of
// characters, squads and results.
class PlayerBase : public engine::Object, public virtual IPlayer {
 public:
  PlayerBase() = default;
  // From what Serialize gives.
  explicit PlayerBase(const engine::Dictionary& data);

  std::string Id() override { return id_; }
  void SetId(const std::string& id) override { id_ = id; }
  std::string Name() override { return name_; }
  void SetName(const std::string& name) override { name_ = name; }
  bool IsMine() override { return isMine_; }
  void SetIsMine(bool isMine) override { isMine_ = isMine; }
  engine::Dictionary* Serialize() override;

  PlayerState State() override { return state_; }
  void SetState(PlayerState state) override;
  // Knocked is what sets these apart: such a player is free but does not walk, and is not complete
  // either. Dead and Escaped are neither free nor walking.
  bool IsWalking() override { return state_ == PlayerState::Normal || state_ == PlayerState::Injured; }
  bool IsFree() override { return IsWalking() || state_ == PlayerState::Knocked; }
  bool IsComplete() override { return state_ == PlayerState::Dead || state_ == PlayerState::Escaped; }
  bool Loaded() override { return loaded_; }
  void SetLoaded(bool loaded) override;

  PlayerNetworkState NetworkState() override { return networkState_; }
  void SetNetworkState(PlayerNetworkState state) override;
  bool Connected() override { return connected_; }
  void SetConnected(bool connected) override { Change(connected_, connected); }
  bool Ready() override { return ready_; }
  void SetReady(bool ready) override { Change(ready_, ready); }
  // Callers get the maps themselves, so what they add or remove changes this player at once, and
  // no event is raised here.
  engine::Map<std::string, Ref<IInvite>>& Invites() override { return invites_; }
  engine::Map<std::string, Ref<IPlayer>>& Friends() override { return friends_; }

  engine::Event<float>& OnUpdate() override { return onUpdate_; }
  engine::Event<float>& OnUpdateUI() override { return onUpdateUI_; }
  engine::Event<PlayerState>& OnUpdateState() override { return onUpdateState_; }
  engine::Event<PlayerNetworkState>& OnUpdateNetworkState() override { return onUpdateNetworkState_; }
  engine::Event<>& OnSendInfoRequest() override { return onSendInfoRequest_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }

 protected:
  // For news of him that came from elsewhere: written here, they tell nobody.
  PlayerNetworkState networkState_ = PlayerNetworkState::InMenu;
  // A derived class that writes these directly skips Change, so OnUpdateUI and OnSendInfoRequest
  // stay quiet. That keeps received news from being announced again as if it were his own.
  bool connected_ = false, ready_ = false;

 private:
  // Takes the flag by reference, so that one routine serves both connected_ and ready_.
  void Change(bool& flag, bool value);

  std::string id_, name_;
  bool isMine_ = false, loaded_ = false;
  PlayerState state_ = PlayerState::Normal;
  engine::Map<std::string, Ref<IPlayer>> friends_;
  engine::Map<std::string, Ref<IInvite>> invites_;
  engine::Event<float> onUpdate_, onUpdateUI_;
  engine::Event<PlayerState> onUpdateState_;
  engine::Event<PlayerNetworkState> onUpdateNetworkState_;
  engine::Event<> onSendInfoRequest_, onDestroyObject_;
};

}  // namespace Morvik
