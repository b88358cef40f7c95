/*
 * Burns a bomb's fuse and blows it up. The hero's touch goes through Light to CallExplode, which
 * takes the bomb off its carrier and starts Burn. Burn animates it frame by frame and then calls
 * Explode, which hurts whoever is within the radius and destroys the bomb.
 */
#include "projects/hero/enemies/BombHero.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"
#include "media/effects/IEffects.h"
#include "media/sound/SoundGetter.h"
#include "projects/hero/enemies/IEnemyHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

using engine::Client;

void BombHero::WhenTriggerEntered(engine::Collider* other) {
  if (other->object->tag == Tags::PLAYER_TAG) Light();
}

// It comes off whoever carries it, and drops to where he stands.
void BombHero::CallExplode(float delay) {
  // Only the first lighting counts: a later call, even with a shorter delay, changes nothing.
  if (std::exchange(isLit_, true)) return;
  float bottom = transform->Position().y;
  if (auto* carrier = transform->Parent() ? transform->Parent()->object->GetAbove<IEnemyHero>() : nullptr) {
    bottom = carrier->TransformEmemy()->Position().y;
    // Once free, it no longer moves with a dying enemy that is thrown out of the picture.
    transform->SetParent(nullptr);
  }
  Start(Burn(delay, bottom));
}

Routine BombHero::Burn(float delay, float bottom) {
  constexpr float gravity = 20;
  const engine::Vector3 start = transform->Position();
  constexpr float slow = 6, fast = 26;  // flashes, in radians a second
  ExtensionMethods::SafeSetGOstate(reach, true);
  // With a delay of 0 the loop is skipped, so nothing is divided by it, and the bomb explodes at
  // once.
  for (float time = 0; time < delay; time += Client::Current().clock.Delta()) {
    // The factor climbs from 6 to 26. Half way through 0.8 seconds it is 16, and the sine of 6.4
    // gives a light of about 0.56.
    const float light = 0.5f + 0.5f * std::sin(time * (slow + (fast - slow) * time / delay));
    if (picture) picture->color = engine::Color(1, 1, 1, light);
    const float swelling = 1 + 0.25f * light * time / delay;
    transform->SetLocalScale(engine::Vector3::One() * swelling);
    // Undoes the swelling, so that the ring keeps its size while the bomb pulses.
    if (reach) reach->transform->SetLocalScale(engine::Vector3::One() / swelling);
    // After 0.4 seconds it has fallen 10 * 0.16 = 1.6 metres, unless bottom stops it sooner.
    transform->SetPosition({start.x, std::max(bottom, start.y - gravity / 2 * time * time), start.z});
    co_await NextFrame();
  }
  Explode();
}

void BombHero::Explode() {
  const engine::Vector3 place = transform->Position();
  if (effectId > 0) Effects()->Play(effectId, place, engine::Quaternion::Identity());
  ExtensionMethods::SafePlay(sound, {place});
  for (auto* enemy : Client::Current().scenes.All<IEnemyHero>()) {
    // An enemy killed here lights the bomb that it carries, so one explosion can set off another.
    if (enemy->TransformEmemy()->Position().DistanceTo(place) < radius) enemy->GetDamage(damage);
  }
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  if (player && player->TransformPlayer()->Position().DistanceTo(place) < radius)
    player->OnHitByBombExplosion();
  engine::Scenes::Destroy(object);
}

void BombHero::Describe(engine::Type& type) {
  type.Field("fuse", &BombHero::fuse);
  type.Field("radius", &BombHero::radius);
  type.Field("damage", &BombHero::damage);
  type.Field("effectId", &BombHero::effectId);
  type.Field("picture", &BombHero::picture);
  type.Field("reach", &BombHero::reach);
  type.Field("sound", &BombHero::sound);
}
ENGINE_TYPE(BombHero)

}  // namespace Morvik
