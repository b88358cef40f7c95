#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

class Data;
enum class ReferenceType : int32_t;

// A record of the catalogue that the build carries.
class IReference : public virtual engine::Interface {
 public:
  // A compact code by which the backend names the record; mostly empty.
  virtual std::string ShortCode() = 0;
  virtual std::string Id() = 0;
  // Its place in sorted lists.
  virtual int64_t Order() = 0;
  virtual void SetOrder(int64_t order) = 0;
  virtual ReferenceType Type() = 0;
  // The player's record of the same type and id, or none.
  virtual Morvik::Data* Data() = 0;
  // Whether lists show the player's record.
  virtual bool Draw() = 0;
  virtual engine::Dictionary* Serialize() = 0;
  virtual void Deserealize(engine::Dictionary* dictionary) = 0;
};

}  // namespace Morvik
