/*
 * Chooses a text to suit the last death each time the object is enabled, and puts its translation
 * on the label. Special circumstances are tried before the general text for that kind of death,
 * and the first match wins, so the order of the checks is their priority.
 */
#include "projects/hero/screens/run/DeathAdvice.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/screens/HeroScreens.h"

namespace Morvik {

void DeathAdvice::WhenEnabled() {
  IPlayerHero* player = HeroScreens::Player();
  const std::string* text = player ? ChooseText(player) : nullptr;
  // With no player or no fitting text the label is emptied, so older advice doesn't linger.
  ExtensionMethods::SafeSetText(label, text ? ExtensionMethods::Translate(*text) : "");
}

// The result points into this object's own fields or map, so it isn't to be kept beyond them.
const std::string* DeathAdvice::ChooseText(IPlayerHero* player) {
  const DeathType death = player->LastDeath();
  if (death == DeathType::Fly && player->StayedOnBricks()) return &adviceBricks;
  if (death == DeathType::Fly && player->WasStopped()) return &adviceBump;
  if (death == DeathType::Fly && player->HadFlownTooFar()) return &adviceToLand;
  if (death == DeathType::HitMill || death == DeathType::EnemyHit) {
    const DataWeaponHero* shield =
        player->DataWeapons() ? player->DataWeapons()->GetWeapon(shieldId) : nullptr;
    // Takes turns: while the shield is available, the first such death names it, the second gets
    // other advice, the third names it again. A fall in between leaves the turn unchanged.
    toldOfShield_ = !toldOfShield_ && shield && shield->Available();
    if (toldOfShield_) return &adviceShield;
  }
  if (death == DeathType::HitMill && player->HitMillBelow()) return &adviceMillBelow;
  return advice.find(death);
}

void DeathAdvice::Describe(engine::Type& type) {
  type.Field("label", &DeathAdvice::label);
  type.Field("advice", &DeathAdvice::advice);
  type.Field("adviceToLand", &DeathAdvice::adviceToLand);
  type.Field("adviceBricks", &DeathAdvice::adviceBricks);
  type.Field("adviceBump", &DeathAdvice::adviceBump);
  type.Field("adviceMillBelow", &DeathAdvice::adviceMillBelow);
  type.Field("adviceShield", &DeathAdvice::adviceShield);
  type.Field("shieldId", &DeathAdvice::shieldId);
}
ENGINE_TYPE(DeathAdvice)

}  // namespace Morvik
