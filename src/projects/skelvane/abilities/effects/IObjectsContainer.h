#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class IObjectController;
class IUnitController;
enum class ObjectControllerType : int32_t;

// Makes and removes what abilities leave on the map: clouds, puddles and traps. The Host operations tell the
// other clients, which then run the Local ones; an object has the same id on all of them.
class IObjectsContainer : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
  // None if there is no template of that type. The owner may be none.
  virtual IObjectController* SpawnLocal(const std::string& id, ObjectControllerType effect,
                                        const engine::Vector3& position, IUnitController* owner) = 0;
  // With a delay, in seconds, the object comes later and the result is none.
  virtual IObjectController* SpawnHost(ObjectControllerType effect, const engine::Vector3& position,
                                       float delay, IUnitController* owner) = 0;
  // After the delay the object begins to fade; five seconds later it is gone.
  virtual void DestroyLocal(const std::string& id, float delay) = 0;
  virtual void DestroyHost(const std::string& id, float delay) = 0;
};

}  // namespace Morvik
