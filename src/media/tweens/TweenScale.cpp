/*
 * Runs a scale tween from the component's fields, with End as its callback. Start returns false
 * when the component is off or has no transform.
 */
#include "media/tweens/TweenScale.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "media/tweens/TweenExtensions.h"

namespace Morvik {

namespace {

struct TweenScaleCounter {
  int32_t next = 0;
};

}  // namespace

bool TweenScale::Start() {
  if (!use) return false;
  // Numbers count from 0 per client, in order of first start, and a component keeps its number on
  // later starts.
  if (id.empty()) id = std::to_string(engine::Client::Current().Of<TweenScaleCounter>().next++);
  if (!transform) {
    engine::Log::Error("Transform is null! Id Script is " + id);
    return false;
  }
  if (setOnStart) transform->SetLocalScale(startValue);
  TweenExtensions::Tween(transform, {this, &TweenScale::End}, TweenParameter::Scale, startValue, targetValue,
                         time, delay, mode, cycles, false);
  return true;
}

void TweenScale::Describe(engine::Type& type) {
  type.Field("id", &TweenScale::id);
  type.Field("startValue", &TweenScale::startValue);
  type.Field("targetValue", &TweenScale::targetValue);
  type.Field("setOnStart", &TweenScale::setOnStart);
}
ENGINE_TYPE(TweenScale)

}  // namespace Morvik
