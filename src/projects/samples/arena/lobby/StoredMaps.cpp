/*
 * Loads the stored ticks of the battle maps at the start, and writes them back when the player
 * turns from the page of game modes to another.
 */
#include "projects/samples/arena/lobby/StoredMaps.h"

#include <string>
#include <utility>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/content/Resources.h"
#include "engine/files/Preferences.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "ui/pages/Page.h"
#include "world/maps/MapEntity.h"

namespace Morvik::Samples {

namespace {

// The path is part of the key, so a map that is moved starts again with its own tick.
std::string TickOf(MapEntity* map) { return "_Map_" + map->Path() + "_Available"; }

}  // namespace

void StoredMaps::WhenStarted() {
  const auto& preferences = engine::Client::Current().Of<engine::Preferences>();
  for (MapEntity* map : engine::Resources::LoadAll<MapEntity>("Entities/Maps")) {
    if (map->MapType() != MapType::Battle) continue;
    // The map's own tick is the default, so one that was never stored stays as it is.
    map->SetIsAvailable(preferences.GetInt(TickOf(map), map->IsAvailable()) != 0);
    maps_.emplace_back(map);
  }
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

// A map tells nobody of its tick, so they are stored when their page is left.
void StoredMaps::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  // The exchange notes the new page and returns whether the last one was GameMode. Going from Base
  // to GameMode stores nothing; going on from there stores the ticks.
  if (!std::exchange(isChoosing_, parameters.Get<Page>() == Page::GameMode)) return;
  auto& preferences = engine::Client::Current().Of<engine::Preferences>();
  for (MapEntity* map : maps_) preferences.SetInt(TickOf(map), map->IsAvailable());
}

ENGINE_TYPE(StoredMaps)

}  // namespace Morvik::Samples
