#pragma once

#include <string>
#include <vector>

#include "projects/samples/meeting/MeetingPlayer.h"
#include "world/flow/GameManager.h"

namespace Morvik::Samples {

// Opens the meeting place, and keeps its player in a room there.
class MeetingGame : public GameManager {
 public:
  std::vector<std::string> names;  // he gets one of them
  float retryTime = 6;             // seconds between a lost connection and the next

  IPlayer* MyPlayer() override { return me_; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Routine StayConnected();

  Ref<MeetingPlayer> me_ = New<MeetingPlayer>();
  Routine connection_;
};

}  // namespace Morvik::Samples
