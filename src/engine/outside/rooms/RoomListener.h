#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace engine {

class NetworkView;
class Participant;
struct RoomDescription;
enum class DisconnectCause : uint8_t;

// Hears what becomes of a RoomService's requests, and what others do. All calls come at the start of a frame,
// but for OnInstantiated of the client's own objects.
class RoomListener : public virtual Interface {
 public:
  // The answer to Connect; go on with PingRegions or ConnectToRegion.
  virtual void OnRegionListReceived(const std::vector<std::string>& /*regions*/) {}
  // The client has been let in: these two, in this order. The first is the time to introduce it.
  virtual void OnConnected() {}
  virtual void OnConnectedToMaster() {}
  // Before OnDisconnected.
  virtual void OnCustomAuthenticationFailed() {}
  // Once for each Connect that was accepted.
  virtual void OnDisconnected(DisconnectCause) {}

  virtual void OnJoinedLobby() {}
  // All visible rooms: on entering the lobby, at each change, and at least every 2 s.
  virtual void OnRoomListUpdate(const std::vector<RoomDescription>& /*rooms*/) {}
  // Before OnJoinedRoom.
  virtual void OnLeftLobby() {}
  virtual void OnCreatedRoom() {}
  virtual void OnJoinedRoom() {}
  // After a failure the client is where it was.
  virtual void OnCreateRoomFailed(const std::string& /*message*/) {}
  virtual void OnJoinRoomFailed(const std::string& /*message*/) {}
  // Before OnDisconnected.
  virtual void OnLeftRoom() {}

  virtual void OnPlayerEnteredRoom(Participant* /*newPlayer*/) {}
  // When the master leaves, the new one owns the room's objects before these two are called, in this order.
  // The leaver's own objects vanish after them.
  virtual void OnMasterClientSwitched(Participant* /*newMaster*/) {}
  virtual void OnPlayerLeftRoom(Participant* /*otherPlayer*/) {}
  virtual void OnRoomPropertiesUpdate() {}
  virtual void OnPlayerPropertiesUpdate(Participant* /*player*/) {}
  virtual void OnEvent(uint8_t /*code*/, const Params& /*content*/, Participant* /*sender*/) {}
  // The maker of a room's object may have left since: then it is none.
  virtual void OnInstantiated(NetworkView* /*view*/, Participant* /*maker*/) {}
};

}  // namespace engine
