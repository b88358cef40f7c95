#pragma once

#include <cstdint>

#include "data/references/IEntity.h"
#include "units/entities/IPrefabEntity.h"

namespace Morvik {

enum class CustomizeType : int32_t;

// The entry in a catalogue of something to wear.
class IItemEntity : public virtual IPrefabEntity, public virtual IEntity {
 public:
  // Where it is worn.
  virtual Morvik::CustomizeType CustomizeType() = 0;
};

}  // namespace Morvik
