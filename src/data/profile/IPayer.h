#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Cast.h"
#include "engine/objects/Object.h"

namespace Morvik {

class DataCollection;
enum class ReferenceType : int32_t;

// Who pays prices and receives rewards: the player's profile.
class IPayer : public virtual engine::Interface {
 public:
  // The number on which a growing price depends, such as a grade or the amount already owned.
  virtual int64_t GetDependence(ReferenceType dependenceReferenceType,
                                const std::string& dependenceReferenceId) = 0;
  // The player's records of a type, as a T; none if they aren't one or there are none.
  template <class T>
  T* GetDatas(ReferenceType type) {
    return As<T>(DoGetDatas(type));
  }
  virtual DataCollection* DoGetDatas(ReferenceType type) = 0;
};

}  // namespace Morvik
