#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

class IAlert;

// Knows the alerts of a match by id. The master alone decides which are heard, and tells all clients.
class IAlertsDispatcher : public virtual IStatic {
 public:
  virtual void AddObject(IAlert* alert) = 0;
  virtual void RemoveObject(IAlert* alert) = 0;
  virtual void Alert(IAlert* alert) = 0;
  virtual void AlertStop(IAlert* alert) = 0;
  // Waits for an alert that hasn't registered yet.
  virtual void AlertReceive(const std::string& id, bool stop) = 0;
};

}  // namespace Morvik
