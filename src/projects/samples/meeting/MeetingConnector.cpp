#include "projects/samples/meeting/MeetingConnector.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "projects/samples/meeting/MeetingPlayer.h"
#include "projects/samples/meeting/MeetingSync.h"
#include "world/flow/IGameManager.h"

namespace Morvik::Samples {

// Two who come at the same moment both find no room. As both ask for the same name, one of them is refused,
// and finds the other's room in the next list.
std::string MeetingConnector::NameOfNewRoom() {
  for (int32_t number = 1;; number++) {
    const std::string name = "Meeting " + std::to_string(number);
    if (!std::ranges::count(roomList, name, &engine::RoomDescription::name)) return name;
  }
}

void MeetingConnector::OnJoinedRoom() {
  ConnectorPUN2::OnJoinedRoom();
  for (engine::Participant* participant : CurrentRoom()->participants) OnPlayerEnteredRoom(participant);
  Instantiate<MeetingSync>(unit, false, {GameManager()->MyPlayer()->Serialize()});
}

void MeetingConnector::OnPlayerEnteredRoom(engine::Participant* newPlayer) {
  Dictionary* data = DataOf(newPlayer);
  if (!data) return;
  IPlayer* player = New<MeetingPlayer>(*data);
  player->SetIsMine(newPlayer->isLocal);
  player->SetLoaded(true);  // nobody comes before he has the map
  players.set(player->Id(), player);
}

void MeetingConnector::OnDisconnected(engine::DisconnectCause cause) {
  ConnectorPUN2::OnDisconnected(cause);
  players.clear();
}

void MeetingConnector::Describe(engine::Type& type) { type.Field("unit", &MeetingConnector::unit); }
ENGINE_TYPE(MeetingConnector)

}  // namespace Morvik::Samples
