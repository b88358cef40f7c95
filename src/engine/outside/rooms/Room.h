#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Dictionary.h"
#include "engine/outside/rooms/Participant.h"

namespace engine {

// A room as the lobby lists it, and as one is asked for.
struct RoomDescription {
  std::string name = {};
  uint8_t places = 0;
  bool isOpen = true;     // others may join
  bool isVisible = true;  // the lobby lists it
  Ref<Dictionary> properties = {};
};

// The room that a client is in, as the server has last told of it. The RoomService asks for changes.
struct Room : RoomDescription {
  std::vector<Ref<Participant>> participants;  // in the order of their coming
  Ref<Participant> master;

  Participant* Find(int32_t number) const {
    for (Participant* participant : participants) {
      if (participant->number == number) return participant;
    }
    return nullptr;
  }
};

}  // namespace engine
