#pragma once

#include <cstdint>

#include "core/messages/IDestroyObject.h"
#include "core/messages/INamedObject.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class ISettingsContainer;
enum class PlayerState : int32_t;

// A unit as the label above its head sees it.
class IPlayerContext : public virtual IDestroyObject, public virtual INamedObject {
 public:
  virtual engine::Transform* Transform() = 0;
  // The place that the label follows.
  virtual engine::Transform* UIPoint() = 0;
  // Raised with the new state, before the unit's player has it.
  virtual engine::Event<PlayerState>& OnUpdateState() = 0;
  // Raised with the change of its hit points, rounded up: negative for a wound.
  virtual engine::Event<int32_t>& OnValueChange() = 0;
  virtual bool IsMine() = 0;
  virtual ISettingsContainer* SettingsContainer() = 0;
};

}  // namespace Morvik
