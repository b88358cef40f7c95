#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/objects/Event.h"
#include "engine/objects/Map.h"

namespace engine {

// Numbers by which a game is tuned from outside: Client::Current().Of<RemoteSettings>(). They begin as the
// content has them: see RemoteValues.
class RemoteSettings {
 public:
  RemoteSettings();

  // New values have come.
  Event<> updated;

  int32_t GetInt(std::string_view key, int32_t missing) const;
  // These take the place of all values at the start of the next frame, like any result from outside.
  void Deliver(Map<std::string, int32_t> values);

 private:
  Map<std::string, int32_t> values_;
};

}  // namespace engine
