/*
 * Works out what a clip consists of once the clip it is like is counted in, and how long it lasts.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/objects/Type.h"

namespace engine {

float AnimationClip::Length() const {
  // The authored length is only a minimum: with length 2, a last key at 1.5 and a call at 2.4, the
  // result is 2.4. Tracks of the like clip count, its calls don't.
  float end = length;
  for (const Track* track : AllTracks()) {
    for (const Curve* curve : {&track->value, &track->x, &track->y, &track->z, &track->w})
      end = std::max(end, curve->End());
  }
  for (const Call& call : calls) end = std::max(end, call.time);
  return end;
}

std::vector<const AnimationClip::Track*> AnimationClip::AllTracks() const {
  std::vector<const Track*> all;
  if (like) {
    // Goes one step only: what that clip is itself like is not followed. The pointers lead into
    // the vectors of both clips and hold only until those change.
    for (const Track& track : like->tracks) all.push_back(&track);
  }
  for (const Track& track : tracks) all.push_back(&track);
  return all;
}

void AnimationClip::Track::Describe(engine::Type& type) {
  type.Field("object", &Track::object);
  type.Field("field", &Track::field);
  type.Field("value", &Track::value);
  type.Field("x", &Track::x);
  type.Field("y", &Track::y);
  type.Field("z", &Track::z);
  type.Field("w", &Track::w);
}

void AnimationClip::Call::Describe(engine::Type& type) {
  type.Field("time", &Call::time);
  type.Field("method", &Call::method);
  type.Field("number", &Call::number);
  type.Field("text", &Call::text);
}

void AnimationClip::Describe(engine::Type& type) {
  type.Field("loop", &AnimationClip::loop);
  type.Field("pause", &AnimationClip::pause);
  type.Field("length", &AnimationClip::length);
  type.Field("like", &AnimationClip::like);
  type.Field("tracks", &AnimationClip::tracks);
  type.Field("calls", &AnimationClip::calls);
  type.Field("travel", &AnimationClip::travel);
  type.Field("turn", &AnimationClip::turn);
}
ENGINE_TYPE(AnimationClip)

}  // namespace engine
