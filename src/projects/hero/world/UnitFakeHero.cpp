/*
 * Dresses a figure as one of the player's skins, stands it at a spawn point and gives it a pose.
 * Tower makes the figure, sets unit and spawn and then calls Init, which reads both.
 */
#include "projects/hero/world/UnitFakeHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

void UnitFakeHero::SetUnit(DataUnitHero* unit) { unit_ = unit; }
void UnitFakeHero::SetSpawn(Morvik::Spawn* spawn) { spawn_ = spawn; }

void UnitFakeHero::Init() {
  if (sprite) sprite->sprite = ReferenceIcon::Load<engine::Sprite>(unit_->Reference()->GetIcon({""}));
  transform->SetPosition(spawn_->transform->Position());
  // It becomes a neighbour of the spawn point, not its child.
  transform->SetParent(spawn_->transform->Parent());
  Start(SetState());
}

Routine UnitFakeHero::SetState() {
  ExtensionMethods::SafeSetInt(animator, "State", 0);
  // The wait is random, so figures made together don't all change at once. The pose is chosen a
  // single time and then stays.
  co_await Seconds(stateTimer->RandomValue());
  ExtensionMethods::SafeSetInt(animator, "State", ExtensionMethods::RandomElement(states));
}

void UnitFakeHero::Describe(engine::Type& type) {
  type.Field("sprite", &UnitFakeHero::sprite);
  type.Field("animator", &UnitFakeHero::animator);
  type.Field("stateTimer", &UnitFakeHero::stateTimer);
  type.Field("states", &UnitFakeHero::states);
}
ENGINE_TYPE(UnitFakeHero)

}  // namespace Morvik
