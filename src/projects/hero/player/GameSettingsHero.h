#pragma once

#include "engine/objects/Ref.h"

namespace engine {
class Type;
}

namespace Morvik {

class Settings;

// The tuning of a run. Distances are metres; a number of coins is drawn between its two bounds.
class GameSettingsHero {
 public:
  float timeBeforeCollectEffect = 0.5f;  // seconds for which a dropped coin lies there
  float coinGravityScale = 5;
  float minDistBetweenIslands = 0;
  float maxDistBetweenIslands = 5;
  float minCoinsFromChest = 3;
  float maxCoinsFromChest = 3;
  float minCoinsFromEnemy = 1;
  float maxCoinsFromEnemy = 3;
  float patternGenerationChance = 10;  // percent
  float movementPointsRate = 0.3333f;  // points for a metre
  Ref<Morvik::Settings> settings;

  float TimeBeforeCollectEffect() const { return timeBeforeCollectEffect; }
  float CoinGravityScale() const { return coinGravityScale; }
  float MinDistBetweenIslands() const { return minDistBetweenIslands; }
  float MaxDistBetweenIslands() const { return maxDistBetweenIslands; }
  float MinCoinsFromChest() const { return minCoinsFromChest; }
  float MaxCoinsFromChest() const { return maxCoinsFromChest; }
  float MinCoinsFromEnemy() const { return minCoinsFromEnemy; }
  float MaxCoinsFromEnemy() const { return maxCoinsFromEnemy; }
  float PatternGenerationChance() const { return patternGenerationChance; }
  float MovementPointsRate() const { return movementPointsRate; }
  Morvik::Settings* Settings() const { return settings; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
