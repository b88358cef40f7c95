/*
 * Tells whose a view is from its id, asking for the current room at each call, so a change of
 * master needs no update here.
 */
#include "engine/outside/rooms/NetworkView.h"

#include "engine/objects/Type.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/Client.h"

namespace engine {

bool NetworkView::IsRoomObject() const { return viewId_ > 0 && viewId_ < protocol::viewsPerOwner; }

Participant* NetworkView::Owner() const {
  const Room* room = Client::Current().Of<RoomService>().CurrentRoom();
  if (!room) return nullptr;
  // Id 3002 gives participant 3002 / 1000 = 3; id 0 finds nobody, as numbers start at 1.
  return IsRoomObject() ? room->master.Get() : room->Find(viewId_ / protocol::viewsPerOwner);
}

bool NetworkView::IsMine() const { return Client::Current().Of<RoomService>().Owns(viewId_); }

ENGINE_TYPE(NetworkView)

}  // namespace engine
