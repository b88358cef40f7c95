#pragma once

#include <cstdint>

#include "engine/scene/SceneObject.h"

namespace Morvik {

class IEnemyBombHero : public virtual engine::Interface {
 public:
  virtual engine::Transform* TransformEmemyBomb() = 0;
  // After so many seconds.
  virtual void CallExplode(float delay) = 0;
  // It explodes when its fuse has burnt down.
  virtual void Light() = 0;
  template <class T>
  T* FindComponent() {
    return TransformEmemyBomb()->object->Get<T>();
  }
  virtual int32_t GetObjectId() = 0;
};

}  // namespace Morvik
