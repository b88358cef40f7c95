#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {
class Dictionary;
}  // namespace engine

namespace Morvik {

// What the backend tells the record of a character, beside its level: that comes through Data::Set, as an
// int64.
class IServerCharacter : public virtual engine::Interface {
 public:
  // The custom data of one grade item of the catalogue. Every character gets all of them.
  virtual void SetGrade(engine::Dictionary* data) = 0;
  virtual void SetTimeRest(double value) = 0;
  // That of the upgrade that is running, or else his own.
  virtual int64_t PaidLevel() = 0;
};

}  // namespace Morvik
