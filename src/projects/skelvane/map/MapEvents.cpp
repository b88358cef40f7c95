/*
 * Passes what happens on a map to the other clients, to all of them, or to services of this one.
 * The network calls go through ToOthers or ToAll, which both drop the event when there is no
 * connector. After a call that uses ToOthers, the sender must carry out its own part itself, as
 * MapUnits::Hurt does.
 */
#include "projects/skelvane/map/MapEvents.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/IMapEntity.h"
#include "economy/quests/ITaskDispatcher.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/MiniGameType.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "services/analytics/IAnalytics.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

namespace {

void ToOthers(NetEvent event, const Params& payload) {
  if (IConnector* connector = OptionalServices::Connector()) connector->SendNetEventToOthers(event, payload);
}

void ToAll(NetEvent event, const Params& payload) {
  if (IConnector* connector = OptionalServices::Connector()) connector->SendNetEvent(event, payload);
}

}  // namespace

bool MapEvents::IsMaster() {
  IConnector* connector = OptionalServices::Connector();
  // Without a connector this is false, so code that waits for the master doesn't run then.
  return connector && connector->IsMaster();
}

std::string MapEvents::MapId() {
  IScenesManager* scenes = OptionalServices::ScenesManager();
  // Both the manager and its current level may be null, and either gives an empty id.
  return scenes && scenes->Current() ? scenes->Current()->ReferenceId() : std::string();
}

void MapEvents::SendTap(const TapEvent& tap) { ToOthers(NetEvent::MiniGame, tap.Write()); }

void MapEvents::SendActionProgress(const ActionProgressEvent& event) {
  ToOthers(NetEvent::MiniGame, event.Write());
}

void MapEvents::SendImprisonment(const ImprisonmentEvent& event) {
  // The cage events are spread over several NetEvents: this one has its own, damage goes out as
  // CageCounter, and the escape tool and upgrades as MiniGame.
  ToOthers(NetEvent::MoveToCage, event.Write());
}

void MapEvents::SendCageDamage(const std::string& cageId, int32_t damage) {
  ToOthers(NetEvent::CageCounter, {cageId, damage});
}

void MapEvents::SendEscapeToolSuccess(const std::string& cageId) {
  // There is no event struct for this message, so its type and cage id are put together here, the
  // type as a plain int32_t in first place.
  ToOthers(NetEvent::MiniGame, {static_cast<int32_t>(MiniGameType::EscapeTool), cageId});
}

void MapEvents::SendHit(const HitEvent& hit) { ToOthers(NetEvent::Hit, hit.Write()); }

// A number, 1 or -1, where SendPower puts a bool into the same NetEvent. With a bool here, both
// payloads would have the same form.
void MapEvents::SendCashier(bool open) { ToOthers(NetEvent::MapObjectsSync, {open ? 1 : -1}); }

void MapEvents::SendCageUpgrade(const CageUpgradeEvent& event) { ToAll(NetEvent::MiniGame, event.Write()); }

void MapEvents::SendSpawn(const std::string& spawnerId, int32_t pointIndex,
                          const std::vector<std::string>& ids) {
  ToAll(NetEvent::SpawnObject, {spawnerId, pointIndex, ids});
}

void MapEvents::SendPower(bool on) { ToAll(NetEvent::MapObjectsSync, {on}); }

void MapEvents::CountTask(const std::string& id) {
  // Each call adds one, so a caller must call once for each thing counted.
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher()) tasks->Increment(id, 1);
}

void MapEvents::Report(const std::string& analyticsEvent, engine::Dictionary* data) {
  if (IAnalytics* analytics = OptionalServices::Analytics()) analytics->SendEvent(analyticsEvent, data);
}

void MapEvents::StartCamera(CameraAnimation animation) {
  ExtensionsBase::Reaction(StaticType::UI, Message::CameraAnimation, {animation});
}

void MapEvents::StopCamera(CameraAnimation animation) {
  // The same message as for the start. The second parameter marks the stop, and StartCamera sends
  // none.
  ExtensionsBase::Reaction(StaticType::UI, Message::CameraAnimation, {animation, true});
}

}  // namespace Morvik
