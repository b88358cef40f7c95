#pragma once

#include <functional>
#include <typeinfo>
#include <vector>

#include "engine/objects/Type.h"

namespace engine {

// A rule of the content checker that stands outside its class, because it asks for things that the class
// needn't know. It holds for derived classes too.
//
//   const engine::ContentRule<Crane> rule([](Crane& crane, engine::Faults& faults) { ... });
template <class T>
class ContentRule;

class ContentRules {
 public:
  static bool Concern(const Type& type);
  static void Check(const Type& type, void* holder, Faults& faults);

 private:
  template <class T>
  friend class ContentRule;

  struct Rule {
    const std::type_info* type;
    std::function<void(void* holder, Faults& faults)> check;
  };
  static std::vector<Rule>& All();
};

template <class T>
class ContentRule {
 public:
  explicit ContentRule(void (*check)(T& holder, Faults& faults)) {
    ContentRules::All().push_back(
        {&typeid(T), [check](void* holder, Faults& faults) {
           check(*reinterpret_cast<T*>(static_cast<char*>(holder) + detail::OffsetIn<T>()), faults);
         }});
  }
};

}  // namespace engine
