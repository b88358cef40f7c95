/*
 * Gathers the rules that ContentRule constructors add and runs those whose class the given type is
 * or derives from.
 */
#include "engine/content/ContentRule.h"

#include <algorithm>

namespace engine {

std::vector<ContentRules::Rule>& ContentRules::All() {
  // Made on first use, so rules in other files can register during static initialization, in
  // whatever order.
  static std::vector<Rule> all;  // complete when the program starts
  return all;
}

bool ContentRules::Concern(const Type& type) {
  return std::ranges::any_of(All(), [&](const Rule& rule) { return type.IsA(*rule.type); });
}

void ContentRules::Check(const Type& type, void* holder, Faults& faults) {
  for (const Rule& rule : All()) {
    if (type.IsA(*rule.type)) rule.check(holder, faults);
  }
}

}  // namespace engine
