#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/references/IEntity.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Sprite;
}

namespace Morvik {

enum class MapTheme : int32_t;
enum class MapType : int32_t;

// A map, as menus show it and scene services load it.
class IMapEntity : public virtual IEntity {
 public:
  virtual std::string ReferenceId() = 0;
  virtual int32_t LevelsCount() = 0;
  // Its corners in the world, to draw units on the overview.
  virtual engine::Vector3 LeftTopPoint() = 0;
  virtual engine::Vector3 RightBottomPoint() = 0;
  virtual bool IsAvailable() = 0;
  virtual void SetIsAvailable(bool available) = 0;
  virtual bool IsBattle() = 0;
  // Of the scene.
  virtual std::string Path() = 0;
  // The text key of the place.
  virtual std::string Location() = 0;
  virtual std::vector<MapTheme>& Themes() = 0;
  virtual Morvik::MapType MapType() = 0;
  virtual engine::Sprite* IconSprite() = 0;
  // The resource path of its picture.
  virtual std::string PictureSprite() = 0;
};

}  // namespace Morvik
