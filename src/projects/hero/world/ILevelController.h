#pragma once

#include <cstdint>
#include <string>

#include "core/services/IStatic.h"

namespace engine {
struct Vector3;
}

namespace Morvik {

class Clamper;

// Builds the stages, and what comes to lie in them.
class ILevelController : public virtual IStatic {
 public:
  // The look of the world: the gallery number of the current season.
  virtual int32_t SeasonId() = 0;
  // The hub moves to the end of the stage that was just won, so that the hero finds his tower there; or
  // back to the beginning.
  virtual void MoveMenuToEnd(bool nextLevel) = 0;
  virtual void MoveHeroToMenu() = 0;
  // Coins fly from the position to the counter of the page and are paid as they arrive.
  virtual void SpawnCollectedCoins(const std::string& coinResourceId, const engine::Vector3& position,
                                   int32_t count) = 0;
  // Gold from an enemy or a chest: between the bounds of the count, with that probability from 0 to 1.
  virtual void SpawnCollectedCoins(const engine::Vector3& position, const Clamper& count, float probability,
                                   bool enemy) = 0;
  virtual void SpawnBlood(const engine::Vector3& position) = 0;
  // What is left of an enemy.
  virtual void SpawnSlobber(const engine::Vector3& position) = 0;
};

}  // namespace Morvik
