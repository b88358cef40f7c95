#include "projects/samples/meeting/MeetingGame.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "engine/outside/rooms/RoomService.h"
#include "online/connector/IConnector.h"
#include "ui/pages/Page.h"
#include "world/levels/IScenesManager.h"

namespace Morvik::Samples {

// First the map, then the room: the figures that are there already come at once, and a load would end them.
void MeetingGame::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    ExtensionsBase::Reaction(StaticType::UI, Message::LoadLevelRequest, {MapType::Battle});
  } else if (message == Message::LevelLoaded && !connection_ && ScenesManager()->InBattle()) {
    me_->SetIsMine(true);
    me_->SetName(ExtensionMethods::RandomElement(names));
    Start(StayConnected(), &connection_);
  }
}

Routine MeetingGame::StayConnected() {
  const engine::RoomService& rooms = engine::Client::Current().Of<engine::RoomService>();
  // The server lets nobody in before his login, which has said who he is.
  while (rooms.credentials.token.empty()) co_await NextFrame();
  me_->SetId(rooms.credentials.username);
  while (true) {
    Connector()->Connect("");
    while (rooms.IsActive()) co_await Seconds(0.5f);
    co_await Seconds(retryTime);
  }
}

void MeetingGame::Describe(engine::Type& type) {
  type.Field("names", &MeetingGame::names);
  type.Field("retryTime", &MeetingGame::retryTime);
}
ENGINE_TYPE(MeetingGame)

}  // namespace Morvik::Samples
