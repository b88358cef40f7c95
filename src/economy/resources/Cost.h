#pragma once

#include <string>
#include <vector>

#include "economy/resources/ValutaName.h"
#include "engine/objects/Object.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// An amount of one currency.
struct Valuta {
  std::string key;
  ValutaName name = ValutaName::None;
  int32_t value = 0;

  Valuta() = default;
  explicit Valuta(int32_t credits) : Valuta(ValutaName::Credits, credits) {}
  Valuta(ValutaName name, int32_t value) : name(name), value(value) {}

  static void Describe(engine::Type& type);
};

// What an entry of the shop costs, in several currencies.
class Cost : public engine::Object {
 public:
  std::vector<Valuta> valutas;

  Cost() = default;
  explicit Cost(int32_t credits) : Cost(ValutaName::Credits, credits) {}
  Cost(ValutaName name, int32_t value) : valutas{{name, value}} {}
  explicit Cost(std::vector<Valuta> valutas) : valutas(std::move(valutas)) {}

  // -1 when it doesn't ask for that currency.
  int32_t GetCost(ValutaName name) const;
  operator int32_t() const { return GetCost(ValutaName::Credits); }
  // The first amount.
  std::string ToString() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
