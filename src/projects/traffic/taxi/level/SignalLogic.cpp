/*
 * Plays a signal in stages: the object swells, its light goes on, a sound may follow after two
 * seconds, then the light goes off and the object shrinks back. Play starts the chain, which a
 * tween's callback carries on into the Flash routine, and Stop breaks it off.
 */
#include "projects/traffic/taxi/level/SignalLogic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/ISounds.h"
#include "media/tweens/ITweenAnimation.h"
#include "media/tweens/TweenMode.h"
#include "media/tweens/TweenParameter.h"

namespace Morvik {

void SignalLogic::Play(engine::Transform* player) {
  const Ref<engine::Transform> kept = player;
  Swell(1.25f, {this, [this, kept] { Start(Flash(kept)); }});
}

void SignalLogic::Stop() {
  // Either a tween or a routine may be running, so both are ended before scale and light are put
  // back.
  StopAllRoutines();
  TweenEngine()->Stop(transform);
  transform->SetLocalScale(engine::Vector3::One());
  ExtensionMethods::SafeSetGOstate(transform->Find("prop_Light"), false);
}

void SignalLogic::Swell(float scale, const engine::Event<>& callback) {
  constexpr float time = 0.25f;
  TweenEngine()->Tween(transform, callback, TweenParameter::Scale, transform->LocalScale(),
                       engine::Vector3::One() * scale, time, 0, TweenMode::OneWay, 1, true);
}

Routine SignalLogic::Flash(Ref<engine::Transform> player) {
  engine::Transform* light = transform->Find("prop_Light");
  ExtensionMethods::SafeSetGOstate(light, true);
  co_await engine::Seconds(2);
  // With a distanceSound of 30, a player exactly 30 away is too far. Zero or less, or no player,
  // means that it is heard anyway.
  const bool isHeard =
      distanceSound <= 0 || !player || player->Position().DistanceTo(transform->Position()) < distanceSound;
  if (isHeard && OptionalServices::Sounds()) Sounds()->Play(signalSound, {transform->Position()});
  if (passing > 0) co_await engine::Seconds(passing);
  ExtensionMethods::SafeSetGOstate(transform->Find("prop_Light"), false);
  Swell(1, {});
}

void SignalLogic::WhenDestroyed() {
  // Asked for as an optional service, since it may already be gone when the object is destroyed.
  if (auto* tweens = OptionalServices::TweenEngine()) tweens->Stop(transform);
}

void SignalLogic::Describe(engine::Type& type) {
  type.Field("signalSound", &SignalLogic::signalSound);
  type.Field("distanceSound", &SignalLogic::distanceSound);
  type.Field("passing", &SignalLogic::passing);
}
ENGINE_TYPE(SignalLogic)

}  // namespace Morvik
