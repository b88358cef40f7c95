/*
 * Read-only view of one game mode: which mode it is and its counts for a match.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

enum class GameMode : int32_t;

class IGameModeParameters : public virtual engine::Interface {
 public:
  virtual GameMode Mode() = 0;
  // In a match.
  virtual int32_t Players() = 0;
  virtual int32_t Respawns() = 0;
};

}  // namespace Morvik
