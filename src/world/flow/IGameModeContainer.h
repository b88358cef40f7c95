#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

class IGameModeParameters;
enum class GameMode : int32_t;
enum class GameType : int32_t;

// The modes in which a shooter can be played.
class IGameModeContainer : public virtual IStatic {
 public:
  // Also makes them the current ones.
  virtual IGameModeParameters* GetGameModeParameters(GameMode mode) = 0;
  virtual IGameModeParameters* CurrentGameParameters() = 0;
  virtual void SetCurrentGameParameters(IGameModeParameters* parameters) = 0;
  virtual GameType CurrentGameType() = 0;
  virtual void SetCurrentGameType(GameType type) = 0;
};

}  // namespace Morvik
