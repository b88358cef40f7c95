#pragma once

#include <string>

#include "combat/alerts/IAlertsDispatcher.h"
#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"

namespace Morvik {

// It belongs to the scene of a battle, so that its waits end with the match.
class AlertsContainer : public StaticBehaviour, public virtual IAlertsDispatcher {
 public:
  AlertsContainer() { dontDestroy = false; }

  Morvik::StaticType StaticType() override { return StaticType::DispatcherAlerts; }
  void AddObject(IAlert* alert) override;
  void RemoveObject(IAlert* alert) override;
  void Alert(IAlert* alert) override;
  void AlertStop(IAlert* alert) override;
  void AlertReceive(const std::string& id, bool stop) override;

 private:
  static bool CheckId(IAlert* alert);
  static void SendAsMaster(const Params& payload);
  IAlert* Find(const std::string& id);
  Routine Deliver(std::string id, bool stop);

  engine::Map<std::string, Link<IAlert>> alerts_;
};

}  // namespace Morvik
