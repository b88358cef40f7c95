/*
 * Gives the tuning values of a run their names for the engine's types. A new value needs its line
 * in Describe besides its member in the class.
 */
#include "projects/hero/player/GameSettingsHero.h"

#include "data/stats/Settings.h"
#include "engine/objects/Type.h"

namespace Morvik {

void GameSettingsHero::Describe(engine::Type& type) {
  type.Field("timeBeforeCollectEffect", &GameSettingsHero::timeBeforeCollectEffect);
  type.Field("coinGravityScale", &GameSettingsHero::coinGravityScale);
  type.Field("minDistBetweenIslands", &GameSettingsHero::minDistBetweenIslands);
  type.Field("maxDistBetweenIslands", &GameSettingsHero::maxDistBetweenIslands);
  // The two bounds are separate fields. When they are equal, as with the default of 3 and 3, there
  // is just one amount to draw.
  type.Field("minCoinsFromChest", &GameSettingsHero::minCoinsFromChest);
  type.Field("maxCoinsFromChest", &GameSettingsHero::maxCoinsFromChest);
  type.Field("minCoinsFromEnemy", &GameSettingsHero::minCoinsFromEnemy);
  type.Field("maxCoinsFromEnemy", &GameSettingsHero::maxCoinsFromEnemy);
  type.Field("patternGenerationChance", &GameSettingsHero::patternGenerationChance);
  type.Field("movementPointsRate", &GameSettingsHero::movementPointsRate);
  type.Field("settings", &GameSettingsHero::settings);
}

}  // namespace Morvik
