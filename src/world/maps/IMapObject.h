#pragma once

#include <cstdint>
#include <string>

#include "core/messages/IDestroyObject.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// Something with a marker on the map of a match.
class IMapObject : public virtual IDestroyObject {
 public:
  // The floor.
  virtual int32_t MapLevel() = 0;
  // It is the local player.
  virtual bool IsMyPoint() = 0;
  virtual int32_t Team() = 0;
  virtual bool ShowOnMap() = 0;
  // It never moves.
  virtual bool IsMapStatic() = 0;
  virtual std::string Text() = 0;
  virtual std::string MapIcon() = 0;
  // The thing itself, and where its marker stands.
  virtual engine::Transform* WorldPoint() = 0;
  virtual engine::Transform* MapPoint() = 0;
  virtual float Angle() = 0;
};

}  // namespace Morvik
