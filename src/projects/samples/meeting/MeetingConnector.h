#pragma once

#include <string>

#include "online/connector/ConnectorPUN2.h"

namespace Morvik::Samples {

// Keeps the list of those who are there, and gives its own player a figure.
class MeetingConnector : public ConnectorPUN2 {
 public:
  std::string unit;  // the figure's template

  static void Describe(engine::Type& type);

 protected:
  std::string NameOfNewRoom() override;
  void OnCreateRoomFailed(const std::string&) override {}
  void OnJoinedRoom() override;
  void OnPlayerEnteredRoom(engine::Participant* newPlayer) override;
  void OnDisconnected(engine::DisconnectCause cause) override;
};

}  // namespace Morvik::Samples
