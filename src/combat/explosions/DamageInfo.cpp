/*
 * Writes a hit as text under the name of its actual type, so the kinds of hits need no ToString of
 * their own.
 */
#include "combat/explosions/DamageInfo.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

std::string DamageInfo::ToString() {
  return engine::Text::Format("{0}({1}, {2}, {3})", ObjectType().ShortName(), sourceId_, damage_,
                              engine::ToText(colliderType_));
}

ENGINE_TYPE(ExplosionDamageInfo)
ENGINE_TYPE(BulletDamageInfo)

}  // namespace Morvik
