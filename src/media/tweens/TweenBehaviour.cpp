/*
 * Starts up to three authored parts and passes their callbacks on as its own OnEndTween. Enabling
 * subscribes to the parts and disabling undoes that, so switching on again doesn't subscribe
 * twice.
 */
#include "media/tweens/TweenBehaviour.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/tweens/TweenColor.h"
#include "media/tweens/TweenPosition.h"
#include "media/tweens/TweenScale.h"

namespace Morvik {

void TweenBehaviour::Tween() {
  StartPart(tweenScale, "'{0}' can't start tweenScale");
  StartPart(tweenPosition, "'{0}' can't start tweenPosition");
  StartPart(tweenColor, "'{0}' can't start tweenColor");
}

void TweenBehaviour::StartPart(TweenBase* part, const char* failure) {
  // Start is called even on a part that isn't in use. A refusal is an error only if `use` is set;
  // otherwise it is expected.
  if (part && !part->Start() && part->use)
    engine::Log::Error(engine::Text::Format(failure, object->name), this);
}

void TweenBehaviour::WhenEnabled() {
  if (tweenOnStart) Tween();
  for (TweenBase* part : Parts()) {
    if (part) part->OnEndTween.Add(this, &TweenBehaviour::End);
  }
}

void TweenBehaviour::WhenDisabled() {
  for (TweenBase* part : Parts()) {
    if (!part) continue;
    // Unsubscribes before stopping, so nothing that Stop might set off is passed on.
    part->OnEndTween.Remove(this, &TweenBehaviour::End);
    part->Stop();
  }
}

// Entries may be null, so each loop over them checks.
std::array<TweenBase*, 3> TweenBehaviour::Parts() const { return {tweenScale, tweenPosition, tweenColor}; }

void TweenBehaviour::Describe(engine::Type& type) {
  type.Field("tweenScale", &TweenBehaviour::tweenScale);
  type.Field("tweenPosition", &TweenBehaviour::tweenPosition);
  type.Field("tweenColor", &TweenBehaviour::tweenColor);
  type.Field("tweenOnStart", &TweenBehaviour::tweenOnStart);
  type.Method("Tween", &TweenBehaviour::Tween);
}
ENGINE_TYPE(TweenBehaviour)

}  // namespace Morvik
