#pragma once

#include <string>

#include "combat/alerts/AlertSource.h"
#include "combat/alerts/AlertType.h"
#include "core/adapters/EventTypes.h"
#include "core/messages/IDestroyObject.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// A noise that betrays a place.
class IAlert : public virtual IDestroyObject {
 public:
  // The same on all clients.
  virtual std::string Id() = 0;
  virtual AlertType Type() = 0;
  virtual AlertSource Source() = 0;
  // It is heard; true when the local player may answer it. Then comes the place of its marker, if it has one.
  virtual OnBoolEvent& OnAlert() = 0;
  virtual OnVoidEvent& OnAlertStop() = 0;
  virtual engine::Event<engine::Transform*>& OnAlertTransform() = 0;
  // After `delay` seconds; a `time` above 0 is from now on how long it shows. Both count only on the master.
  virtual void Alert(float delay, float time) = 0;
  virtual void AlertStop() = 0;
  // The master has said so.
  virtual void AlertReceive(bool stop) = 0;
};

}  // namespace Morvik
