#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

// Scenery that breaks.
class ICrashable : public virtual engine::Interface {
 public:
  // The same on all clients; -1 for none.
  virtual int32_t Id() = 0;
  virtual void SetId(int32_t id) = 0;
  virtual std::string Name() = 0;
  // Its full strength, not what is left of it.
  virtual float HP() = 0;
  virtual engine::SceneObject* GameObject() = 0;
  // Whether this hit has broken it.
  virtual bool GetDamage(int32_t performerId, float damage, const engine::Vector3& point) = 0;
  virtual void Death() = 0;
  virtual void Restore() = 0;
};

}  // namespace Morvik
