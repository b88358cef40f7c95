/*
 * Holds what is known of one participant and tells listeners when it changes.
 */
#include "projects/samples/meeting/MeetingPlayer.h"

namespace Morvik::Samples {

// Reads the two keys that Serialize writes. Other state does not travel with the dictionary.
MeetingPlayer::MeetingPlayer(const Dictionary& data)
    : id_(data.Get<std::string>("id")), name_(data.Get<std::string>("name")) {}

Dictionary* MeetingPlayer::Serialize() {
  auto* data = New<Dictionary>();
  data->Set("id", id_);
  data->Set("name", name_);
  return data;
}

void MeetingPlayer::SetState(PlayerState state) { onUpdateState_(state_ = state); }

void MeetingPlayer::SetLoaded(bool loaded) {
  loaded_ = loaded;
  onUpdate_(0);
}

void MeetingPlayer::SetNetworkState(PlayerNetworkState state) {
  onUpdateNetworkState_(networkState_ = state);
  onSendInfoRequest_();
}

void MeetingPlayer::Change(bool& flag, bool value) {
  // Setting a flag to the value it already has ends here, so it causes neither a redraw nor a
  // request.
  if (std::exchange(flag, value) == value) return;
  onUpdateUI_(0);
  onSendInfoRequest_();
}

}  // namespace Morvik::Samples
