/*
 * Registers the hero's body settings with the engine, each number under the name of its own field,
 * so that the engine can reach them by name.
 */
#include "projects/hero/player/PlayerBehaviourSettings.h"

#include "engine/objects/Type.h"

namespace Morvik {

void PlayerBehaviourSettings::Describe(engine::Type& type) {
  type.Field("gravityScale", &PlayerBehaviourSettings::gravityScale);
  type.Field("linearDrag", &PlayerBehaviourSettings::linearDrag);
  type.Field("maximumSpeed", &PlayerBehaviourSettings::maximumSpeed);
  type.Field("endScaleY", &PlayerBehaviourSettings::endScaleY);
  type.Field("endPositionY", &PlayerBehaviourSettings::endPositionY);
}

}  // namespace Morvik
