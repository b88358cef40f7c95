#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// The places that a room has for one team.
class TeamSettings : public engine::Object {
 public:
  std::string id = "0";  // the team's number as a text
  uint8_t count = 4;

  std::string Id() const { return id; }
  uint8_t Count() const { return count; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
