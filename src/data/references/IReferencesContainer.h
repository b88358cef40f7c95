#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "engine/objects/Cast.h"

namespace Morvik {

class ReferenceCollection;
enum class ReferenceType : int32_t;

// Holds all collections of reference records of the running project.
class IReferencesContainer : public virtual IStatic {
 public:
  // The collection of a type, as a T; none if it isn't one or there is none.
  template <class T>
  T* GetRefs(ReferenceType type) {
    return As<T>(DoGetRefs(type));
  }
  virtual ReferenceCollection* DoGetRefs(ReferenceType type) = 0;
};

}  // namespace Morvik
