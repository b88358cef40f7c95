#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/outside/backend/BackendStore.h"
#include "engine/scene/Client.h"
#include "tests/support/DirectCarrier.h"

namespace Morvik {

// Clients of the hunt who play in the mansion, around a room server of their own.
class HuntRoom {
 public:
  static constexpr double frameTime = 0.02;

  HuntRoom() { carrier.delay = 0.05; }

  // A player logs in and enters the lobby.
  void Join(const std::string& character, int64_t level = 0);
  // Bots take the free places, and all get their units.
  void Begin();
  void Run(int32_t frames);

  engine::DirectCarrier carrier;
  std::vector<std::unique_ptr<engine::Client>> clients;

 private:
  std::shared_ptr<engine::BackendStore> store_ = std::make_shared<engine::BackendStore>();
};

}  // namespace Morvik
