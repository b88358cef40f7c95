#pragma once

#include <cstdint>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class ISpawnObjects;
class ISpecialPointsManager;
class IUnitController;
enum class Corner : int32_t;

// Answers questions about a hunt as a whole.
class ISpecialDispatcher : public virtual IStatic {
 public:
  virtual bool DebugEnabled() = 0;
  virtual void AddObject(ISpawnObjects* spawnObjects) = 0;
  virtual ISpecialPointsManager* GetSpecialPointsManager() = 0;
  virtual void SetSpecialPointsManager(ISpecialPointsManager* manager) = 0;
  // In a corner of the map, with no survivor near.
  virtual engine::Transform* GetFreePoint(bool forMan, Corner corner) = 0;
  // Among those who are free or caged; team -1: of both.
  virtual IUnitController* GetClosestUnit(const engine::Vector3& from, float& dist, int32_t team) = 0;
  virtual float GetClosestUnitDist(const engine::Vector3& from, int32_t team) = 0;
  // The survivors who are neither caged, dead nor escaped.
  virtual int32_t GetFreeUnits() = 0;
  // Hunters.
  virtual std::vector<Ref<IUnitController>> GetMansInRange(const engine::Vector3& from, float range) = 0;
  virtual float MinDistanceToMan(const engine::Vector3& from) = 0;
  virtual void SetIllusions(bool set) = 0;
  // The last set-up of the map that was received.
  virtual const Params& SyncParameters() = 0;
};

}  // namespace Morvik
