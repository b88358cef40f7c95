/*
 * Stores a player's states and raises the events that follow from them. Each setter writes its
 * field before it raises anything, so a listener that reads the player back finds the new value.
 */
#include "online/players/PlayerBase.h"

#include <utility>

#include "engine/objects/Dictionary.h"

namespace Morvik {

PlayerBase::PlayerBase(const Dictionary& data)
    : id_(data.Get<std::string>("id")), name_(data.Get<std::string>("name")) {}

Dictionary* PlayerBase::Serialize() { return New<Dictionary>(Dictionary{{"id", id_}, {"name", name_}}); }

void PlayerBase::SetState(PlayerState state) { onUpdateState_(state_ = state); }

void PlayerBase::SetLoaded(bool loaded) {
  loaded_ = loaded;
  onUpdate_(0);
}

void PlayerBase::SetNetworkState(PlayerNetworkState state) {
  onUpdateNetworkState_(networkState_ = state);
  onSendInfoRequest_();
}

void PlayerBase::Change(bool& flag, bool value) {
  // The old value comes back from the exchange: setting what is already set ends here, without
  // events.
  if (std::exchange(flag, value) == value) return;
  onUpdateUI_(0);
  onSendInfoRequest_();
}

}  // namespace Morvik
