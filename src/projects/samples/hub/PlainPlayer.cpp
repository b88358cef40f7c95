/*
 * Saves a player as id and name, and raises the events that go with each change of his state.
 */
#include "projects/samples/hub/PlainPlayer.h"

namespace Morvik::Samples {

PlainPlayer::PlainPlayer(const Dictionary& data)
    : id_(data.Get<std::string>("id")), name_(data.Get<std::string>("name")) {}

Dictionary* PlainPlayer::Serialize() {
  auto* data = New<Dictionary>();
  data->Set("id", id_);
  data->Set("name", name_);
  return data;
}

void PlainPlayer::SetState(PlayerState state) { onUpdateState_(state_ = state); }

void PlainPlayer::SetLoaded(bool loaded) {
  loaded_ = loaded;
  onUpdate_(0);
}

void PlainPlayer::SetNetworkState(PlayerNetworkState state) {
  onUpdateNetworkState_(networkState_ = state);
  onSendInfoRequest_();
}

void PlainPlayer::Change(bool& flag, bool value) {
  // An unchanged flag raises nothing, unlike the setters above, which notify even when the value
  // is the same.
  if (std::exchange(flag, value) == value) return;
  onUpdateUI_(0);
  onSendInfoRequest_();
}

}  // namespace Morvik::Samples
