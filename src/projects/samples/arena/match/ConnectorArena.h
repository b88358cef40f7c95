#pragma once

#include <string>
#include <vector>

#include "online/connector/ConnectorPUN2.h"

namespace Morvik::Samples {

// The way into a match and out of it. ToBattle makes a room on one of the available maps and loads that map;
// Disconnect and ToHangar leave the room for the lobby. The room is the player's alone: his opponents are the
// figures of the map.
class ConnectorArena : public ConnectorPUN2 {
 public:
  float loginTime = 10;  // seconds that a match waits for the login; without it the server refuses the player

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void TryToJoinRoom() override { CreateRoom(Maps()); }
  void OnCreateRoomFailed(const std::string& message) override;
  void OnJoinedRoom() override;

 private:
  // The paths of the battle maps that are switched on, or of all when none is. The last one played is left
  // out if there are others.
  std::vector<std::string> Maps();
  // Runs from ToBattle until the player leaves.
  Routine Stay();
  Routine Leave();

  Routine stay_, leave_;
};

}  // namespace Morvik::Samples
