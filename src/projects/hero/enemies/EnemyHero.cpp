/*
 * Runs an enemy from noticing the hero to its death. EachStep watches for him and, when the pause
 * is over, lets Act jump or start Swing, which leads to Strike. Weapons, bombs and a hero landing
 * on its head all go through GetDamage, which makes a survivor break off its blow and flinch, or
 * counts a kill and calls Fade. Kill reaches Fade without counting. Being dead is read from the
 * hit points alone.
 */
#include "projects/hero/enemies/EnemyHero.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/ReferenceIcon.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Collider2D.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"
#include "media/sound/SoundGetter.h"
#include "projects/hero/enemies/IEnemyBombHero.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/ILevelController.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

using engine::Client;
using engine::Vector2;

void EnemyHero::WhenStarted() {
  body_ = object->Get<engine::Body2D>();
  // This runs down only while the hero is in sight, so the first attack comes a full pause after
  // he is noticed.
  rest_ = pause;
  place_ = transform->LocalPosition().x;
}

void EnemyHero::EachStep() {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  if (!player || IsDead()) return;
  const Vector2 wayToHero = (player->TransformPlayer()->Position() - transform->Position()).XY();
  // Only the sideways distance counts for sight, however high he jumps.
  if (player->IsDead() || std::abs(wayToHero.x) > sight) {
    // Clearing the flag here lets an enemy react to his death once, and only if it had noticed
    // him. When he merely gets out of sight it forgets him without a feeling.
    if (std::exchange(hasNoticed_, false) && player->IsDead())
      AskForEmotion(EnemyEmotionTypeHero::PlayerDeath, 70);
    return;
  }
  // Asked only when the flag changes; otherwise the chance of 40 percent would be drawn again at
  // each step.
  if (!std::exchange(hasNoticed_, true)) AskForEmotion(EnemyEmotionTypeHero::PlayerApproaching, 40);
  rest_ -= Client::Current().clock.StepLength();
  // The second test keeps a pause shorter than the blow from starting another one on top of it.
  if (rest_ <= 0 && !isAttacking_) Act(wayToHero);
}

void EnemyHero::Act(const Vector2& wayToHero) {
  if (way == EnemyWayHero::Jumps) {
    rest_ = pause;
    // At the edge of its island it would throw him back into the gap that he has just crossed.
    const float away = transform->LocalPosition().x - place_;
    // The product is positive when the hero is on the side to which it has already strayed. At 2
    // metres to the right, with a range of 1.5, it jumps straight up for a hero on the right, but
    // may jump back towards one on the left.
    const bool isFarEnough = std::abs(away) > range && away * wayToHero.x > 0;
    body_->SetVelocity({isFarEnough ? 0 : std::copysign(jump.x, wayToHero.x), jump.y});
  } else if (way == EnemyWayHero::Swings && wayToHero.Length() < reach * 1.5f) {
    // A blow starts from up to 2.6 * 1.5 = 3.9 metres, as the hero may come closer while the axe
    // rises. The pause counts from here: the blow takes 0.87 seconds, which leaves 0.73 of 1.6
    // after it.
    rest_ = pause;
    Start(Swing(), &swing_);
  }
}

// It raises the axe slowly, so that the hero can get away, and strikes fast.
Routine EnemyHero::Swing() {
  constexpr float raising = 0.45f, striking = 0.12f, lowering = 0.3f;  // seconds
  constexpr float raised = -70, struck = 80;                           // degrees
  isAttacking_ = true;
  for (float time = 0; time < raising; time += Client::Current().clock.Delta()) {
    if (axe) axe->SetLocalEulerAngles({0, 0, raised * time / raising});
    co_await NextFrame();
  }
  for (float time = 0; time < striking; time += Client::Current().clock.Delta()) {
    // Turns through 150 degrees; half way it stands at -70 + 75 = 5.
    if (axe) axe->SetLocalEulerAngles({0, 0, raised + (struck - raised) * time / striking});
    co_await NextFrame();
  }
  // The hero's place is measured only now, so he is spared if he got away during the raising.
  Strike();
  for (float time = 0; time < lowering; time += Client::Current().clock.Delta()) {
    if (axe) axe->SetLocalEulerAngles({0, 0, struck * (1 - time / lowering)});
    co_await NextFrame();
  }
  // The loop ends without drawing the angle 0, so the rest of the turn is cleared here.
  if (axe) axe->SetLocalEulerAngles({});
  isAttacking_ = false;
}

// The blow goes over the ground: whoever is about to land on its head is out of its reach.
void EnemyHero::Strike() {
  constexpr float onHead = 1.5f;  // metres from its middle up to that of a hero who lands there
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  if (!player) return;
  const Vector2 wayToHero = (player->TransformPlayer()->Position() - transform->Position()).XY();
  // A hero 1 metre aside and 1.6 up is about 1.9 away, within a reach of 2.6, but is spared
  // because 1.6 is above onHead.
  if (wayToHero.Length() < reach && wayToHero.y < onHead) player->OnEnemyDidHitWithAxe();
}

// Or the axe that it has already raised would still fell the hero who bounces on its head.
void EnemyHero::BreakOffBlow() {
  swing_.Stop();
  // The stopped routine never gets to its own last lines. With the flag left set, EachStep would
  // not let it act again.
  isAttacking_ = false;
  rest_ = pause;
  if (axe) axe->SetLocalEulerAngles({});
}

void EnemyHero::WhenCollisionBegan(const engine::Collision& collision) {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  if (!player || IsDead() || collision.collider->object->tag != Tags::PLAYER_TAG) return;
  // The normal leads from the hero to the enemy.
  constexpr float steep = 0.7f;
  // The enemy is above the hero, within about 45 degrees of upright. Only one that jumps counts as
  // having landed on him.
  if (collision.normal.y > steep) {
    if (way == EnemyWayHero::Jumps) player->OnEnemyDidLandedOnHead();
  } else if (collision.normal.y < -steep) {
    // The hero came down on it. One point is enough for an enemy with the default hit points.
    GetDamage(1);
  } else {
    player->OnHitEnemyInFront(type == EnemyTypeHero::Bomber);
  }
}

void EnemyHero::AskForEmotion(EnemyEmotionTypeHero emotion, int32_t posibilityPercent) {
  const std::string* path = emotions.find(emotion);
  if (!path || Client::Current().random.Int(0, 100) >= posibilityPercent) return;
  constexpr float seconds = 1.2f;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowEmotion,
                           {ReferenceIcon::Load<engine::Sprite>(*path), transform, seconds});
}

void EnemyHero::OnHitByPlayerWeapon(float damage) { GetDamage(damage); }
void EnemyHero::OnHitByThrowingWeapon(float damage) { GetDamage(damage); }

void EnemyHero::GetDamage(float damage) {
  // Otherwise a second hit on a falling enemy would count another kill and pay its coins again.
  if (IsDead()) return;
  hitPoints -= damage;
  if (IsDead()) {
    OptionalServices::GameManager<IGameController>()->AddKill();
    Fade();
    return;
  }
  BreakOffBlow();
  // An enemy with 3 points that takes 2 has 1 left and shows NearDeath; with more left it shows
  // BigPunched.
  AskForEmotion(hitPoints <= 1 ? EnemyEmotionTypeHero::NearDeath : EnemyEmotionTypeHero::BigPunched, 60);
  Start(Flinch(), &flinch_);
}

void EnemyHero::Kill() {
  if (IsDead()) return;
  // Set before Fade, so that IsDead already holds and later hits are ignored.
  hitPoints = 0;
  Fade();
}

// Pays its coins, and falls out of the picture.
void EnemyHero::Fade() {
  // Without colliders it drops through the ground and touches nobody on its way.
  for (auto* collider : object->GetAllBelow<engine::Collider2D>()) collider->SetEnabled(false);
  if (auto* bomb = object->GetBelow<IEnemyBombHero>()) bomb->Light();
  OptionalServices::ScenesManager<ILevelController>()->SpawnCollectedCoins(transform->Position(), *coins,
                                                                           coinProbability, true);
  ExtensionMethods::SafePlay(deathSound, {transform->Position()});
  AskForEmotion(EnemyEmotionTypeHero::EnemyDeath, 30);
  // Strike doesn't ask whether the enemy is dead, so a raised axe has to be stopped here.
  StopAllRoutines();
  if (body_) {
    // A kinematic body would not fall; with its rotation freed as well, it can tumble as it is
    // thrown up and to the right.
    body_->SetKinematic(false);
    body_->freezesRotation = false;
    body_->SetVelocity({5, 8});
    body_->SetAngularVelocity(-500);
  }
  engine::Client::Current().routines.DestroyLater(object, 1.5f);
}

Routine EnemyHero::Flinch() {
  if (!picture) co_return;
  picture->color = engine::Color(1, 0.45f, 0.4f, 1);
  co_await Seconds(0.12f);
  picture->color = engine::Color::White();
}

void EnemyHero::Describe(engine::Type& type) {
  type.Field("type", &EnemyHero::type);
  type.Field("way", &EnemyHero::way);
  type.Field("hitPoints", &EnemyHero::hitPoints);
  type.Field("sight", &EnemyHero::sight);
  type.Field("reach", &EnemyHero::reach);
  type.Field("pause", &EnemyHero::pause);
  type.Field("jump", &EnemyHero::jump);
  type.Field("range", &EnemyHero::range);
  type.Field("coins", &EnemyHero::coins);
  type.Field("coinProbability", &EnemyHero::coinProbability);
  type.Field("picture", &EnemyHero::picture);
  type.Field("axe", &EnemyHero::axe);
  type.Field("emotions", &EnemyHero::emotions);
  type.Field("deathSound", &EnemyHero::deathSound);
}
ENGINE_TYPE(EnemyHero)

}  // namespace Morvik
