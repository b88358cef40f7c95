#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

enum class UIItemType : int32_t;

// An entry of a catalogue: a shop item, a map, an option, a tip.
class IEntity : public virtual engine::Interface {
 public:
  virtual int32_t ID() = 0;
  // Of its asset; what players read is a title of its own.
  virtual std::string Name() = 0;
  virtual std::string Description() = 0;
  virtual std::string Icon() = 0;
  // The kind of list item that shows it.
  virtual UIItemType ItemType() = 0;
};

}  // namespace Morvik
