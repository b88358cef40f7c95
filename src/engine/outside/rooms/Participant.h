#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Dictionary.h"

namespace engine {

// A client in a room.
class Participant : public Object {
 public:
  int32_t number = 0;  // from 1, in the order of coming; never given twice in a room
  std::string id;      // as the server has checked it; empty where it checks nobody
  std::string nickname;
  Ref<Dictionary> properties;
  bool isLocal = false;  // it is this client

  std::string ToString() override { return "#" + std::to_string(number) + " " + nickname; }
};

}  // namespace engine
