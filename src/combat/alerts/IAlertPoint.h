#pragma once

#include <string>

#include "combat/alerts/IAlert.h"
#include "engine/maths/Color.h"

namespace Morvik {

// An alert as its marker sees it.
class IAlertPoint : public virtual IAlert {
 public:
  virtual std::string Name() = 0;
  // The id of a resource.
  virtual std::string Icon() = 0;
  virtual engine::Transform* UIPoint() = 0;
  virtual engine::Color Color() = 0;
  // The key of a text.
  virtual std::string Text() = 0;
  // Seconds for which the marker shows.
  virtual float Time() = 0;
  // Each check fires, whatever the chance.
  virtual bool TriggerAlways() = 0;
  virtual void SetTriggerAlways(bool always) = 0;
  // The player has tapped the marker.
  virtual engine::Event<engine::Transform*>& OnInteract() = 0;
};

}  // namespace Morvik
