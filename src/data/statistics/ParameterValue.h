#pragma once

#include <string>

#include "engine/objects/Dictionary.h"

namespace Morvik {

// What one stat of the player is worth in a reward. In content: ["stats.win", 50].
class ParameterValue {
 public:
  // The id of the stat.
  std::string key;
  double value = 0;

  ParameterValue() = default;
  ParameterValue(std::string key, double value) : key(std::move(key)), value(value) {}
  explicit ParameterValue(Dictionary* dictionary);

  Dictionary* Serialize() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
