/*
 * Carries alerts from the master to the clients by id. Alert and AlertStop send a network event,
 * and AlertReceive finds the registered alert with that id and passes the call on, waiting if it
 * hasn't registered yet. An alert therefore needs its id before it is added.
 */
#include "projects/skelvane/alerts/AlertsContainer.h"

#include "combat/alerts/IAlert.h"
#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"

namespace Morvik {

bool AlertsContainer::CheckId(IAlert* alert) {
  if (!alert->Id().empty()) return true;
  DebugTools::ErrorTo(DebugSubject::DEV1, DebugSubject::DEV2, "{0} alert.Id.IsNullOrEmpty()!!!",
                      engine::Client::Current().scenes.Name());
  return false;
}

void AlertsContainer::AddObject(IAlert* alert) {
  if (CheckId(alert)) alerts_.set(alert->Id(), alert);
}

void AlertsContainer::RemoveObject(IAlert* alert) {
  // An entry whose alert no longer exists is erased too, whoever asks.
  if (!CheckId(alert)) return;
  // That of a unit's new model may have taken over the id.
  if (IAlert* holder = Find(alert->Id()); !holder || holder == alert) alerts_.erase(alert->Id());
}

void AlertsContainer::SendAsMaster(const Params& payload) {
  IConnector* connector = OptionalServices::Connector();
  if (connector && connector->IsMaster()) connector->SendNetEvent(NetEvent::Alert, payload);
}

// On a client that isn't the master this does nothing, so callers needn't check.
void AlertsContainer::Alert(IAlert* alert) {
  if (!alert->Id().empty()) SendAsMaster({alert->Id()});
}

void AlertsContainer::AlertStop(IAlert* alert) {
  // The second value marks a stop; a plain alert sends the id alone.
  if (!alert->Id().empty()) SendAsMaster({alert->Id(), true});
}

void AlertsContainer::AlertReceive(const std::string& id, bool stop) { Start(Deliver(id, stop)); }

IAlert* AlertsContainer::Find(const std::string& id) {
  const Link<IAlert>* found = alerts_.find(id);
  return found ? found->Get() : nullptr;
}

// The id is taken by value because the routine can outlive the caller's string.
Routine AlertsContainer::Deliver(std::string id, bool stop) {
  if (!Find(id)) DebugTools::Warning(this, DebugSubject::DEV2, "There is no alert '{0}' yet", id);
  if (id.empty()) co_return;  // and there never will be
  while (!Find(id)) co_await Seconds(0.1f);
  Find(id)->AlertReceive(stop);
}

ENGINE_TYPE(AlertsContainer)

}  // namespace Morvik
