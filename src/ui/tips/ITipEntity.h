#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

enum class TipType : int32_t;

// A short text of advice for loading screens.
class ITipEntity : public virtual engine::Interface {
 public:
  virtual TipType Type() = 0;
  virtual void SetType(TipType type) = 0;
  virtual std::string Title() = 0;
  virtual void SetTitle(const std::string& title) = 0;
  virtual int32_t Level() = 0;
  virtual void SetLevel(int32_t level) = 0;
  // In seconds.
  virtual float TimeToReading() = 0;
  virtual void SetTimeToReading(float time) = 0;
};

}  // namespace Morvik
