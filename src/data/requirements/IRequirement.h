#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

class IPayer;

// A condition that gates something the player may do or receive.
class IRequirement : public virtual engine::Interface {
 public:
  virtual std::string Id() = 0;
  // It was authored empty, so it always passes.
  virtual bool IsNull() = 0;
  virtual std::string Icon() = 0;
  virtual std::string Description() = 0;
  // For players; `formated` wraps a bare number into a sentence.
  virtual std::string Text(IPayer* payer, bool formated) = 0;
  virtual bool Check(IPayer* payer) = 0;
  // How far it is met, as a number of its own kind, and as a share where 1 is met.
  virtual double Count(IPayer* payer) = 0;
  virtual double Percent(IPayer* payer) = 0;
  // What it gates has happened: a cooldown starts again.
  virtual void Update(IPayer* payer) = 0;
};

}  // namespace Morvik
