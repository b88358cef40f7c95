/*
 * Answers whatever enters the coin's trigger with the "Take" animation and, unless soundId is -1,
 * a sound. It counts no money and doesn't remove the coin.
 */
#include "projects/minor/wendrake/road/RoadCoin.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "media/sound/ISounds.h"

namespace Morvik::WENDRAKE {

void RoadCoin::WhenTriggerEntered(engine::Collider*) {
  ExtensionMethods::SafeSetTrigger(animator, "Take");
  if (soundId != -1 && Sounds()) Sounds()->Play(soundId, {});
}

void RoadCoin::Describe(engine::Type& type) {
  type.Field("animator", &RoadCoin::animator);
  type.Field("soundId", &RoadCoin::soundId);
}
ENGINE_TYPE(RoadCoin)

}  // namespace Morvik::WENDRAKE
