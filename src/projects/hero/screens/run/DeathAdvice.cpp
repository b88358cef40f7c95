#include "projects/hero/screens/run/DeathAdvice.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/screens/HeroScreens.h"

namespace Morvik {

void DeathAdvice::WhenEnabled() {
  IPlayerHero* player = HeroScreens::Player();
  const std::string* text = player ? advice.find(player->LastDeath()) : nullptr;
  if (text && player->LastDeath() == DeathType::Fly && player->HadFlownTooFar()) text = &adviceToLand;
  if (text && player->LastDeath() == DeathType::Fly && player->StayedOnBricks()) text = &adviceBricks;
  if (text && player->LastDeath() == DeathType::HitMill && player->HitMillBelow()) text = &adviceMillBelow;
  ExtensionMethods::SafeSetText(label, text ? ExtensionMethods::Translate(*text) : "");
}

void DeathAdvice::Describe(engine::Type& type) {
  type.Field("label", &DeathAdvice::label);
  type.Field("advice", &DeathAdvice::advice);
  type.Field("adviceToLand", &DeathAdvice::adviceToLand);
  type.Field("adviceBricks", &DeathAdvice::adviceBricks);
  type.Field("adviceMillBelow", &DeathAdvice::adviceMillBelow);
}
ENGINE_TYPE(DeathAdvice)

}  // namespace Morvik
