/*
 * Describes the fields of a set of clips to the engine's type system, under the names given here.
 */
#include "units/animation/hands/AnimationClips.h"

#include "engine/objects/Type.h"

namespace Morvik::WEAPONS {

void AnimationClips::Describe(engine::Type& type) {
  type.Field("name", &AnimationClips::name);
  type.Field("layer", &AnimationClips::layer);
  type.Field("type", &AnimationClips::type);
  type.Field("clips", &AnimationClips::clips);
}

}  // namespace Morvik::WEAPONS
