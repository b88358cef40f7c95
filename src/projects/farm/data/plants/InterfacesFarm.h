#pragma once

#include <cstdint>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace Morvik {

// A plant that counts its income by itself. On the farm the plots do that, so nothing implements it.
class InterfacesFarm {
 public:
  enum class PlantType : int32_t { None = 0, Carrot = 1 };

  class IPlant : public virtual engine::Interface {
   public:
    virtual PlantType Type() = 0;
    virtual int32_t IncomeTimeBase() = 0;
    virtual int32_t IncomeTime() = 0;
    virtual double IncomeValueBase() = 0;
    virtual double IncomeValue() = 0;
    virtual int32_t SeedCount() = 0;
    virtual double IncomeReady() = 0;
    virtual void AddOnIncomeListener(const engine::Event<int32_t>& listener) = 0;
    virtual void Activate() = 0;
  };
};

}  // namespace Morvik
