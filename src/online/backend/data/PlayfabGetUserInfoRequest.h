#pragma once

#include "online/backend/PlayFabRequestBase.h"
#include "online/players/IPlayer.h"

namespace Morvik {

// Reads another player's public record, and from it whether he is there.
class PlayfabGetUserInfoRequest : public PlayFabRequestBase {
 public:
  explicit PlayfabGetUserInfoRequest(IPlayer* player) : player_(player) {}

  std::string RequestName() override;
  void Do() override;

 private:
  void OnResult(const engine::TextMap& data);
  void ApplyPresence(const engine::TextMap& data);
  // Seconds since his last call; none when he has never made one.
  std::optional<double> SecondsIdle(const engine::TextMap& data);

  const Ref<IPlayer> player_;
};

}  // namespace Morvik
