/*
 * Announces a fixed marker to the interface when it starts. The message carries the object itself,
 * so that a receiver can read its icon, team and floor through IMapObject.
 */
#include "world/maps/MapPointMono.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void MapPointMono::WhenStarted() {
  ExtensionsBase::Reaction(StaticType::UI, Message::CreateMapPoint, {this});
}

void MapPointMono::Describe(engine::Type& type) {
  using Self = MapPointMono;
  type.Field("mapLevel", &Self::mapLevel);
  type.Field("team", &Self::team);
  type.Field("mapIcon", &Self::mapIcon);
  type.Field("mapPoint", &Self::mapPoint);
}
ENGINE_TYPE(MapPointMono)

}  // namespace Morvik
