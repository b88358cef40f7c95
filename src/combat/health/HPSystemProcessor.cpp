/*
 * Shared groundwork for hit rules: it weighs a hit, checks whether it may hurt, lowers the hit
 * points and passes death and respawn on to the hit points system. Init must come first, since it
 * stores the system the others use. Die sets isDestroyed_ and Respawn clears it.
 */
#include "combat/health/HPSystemProcessor.h"

#include "combat/health/HitPointsSystem.h"
#include "combat/health/IHitPointsSystem.h"
#include "core/values/Clamper.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/physics/Collider.h"
#include "engine/physics/SphereCollider.h"

namespace Morvik {

void HPSystemProcessor::Init(IHitPointsSystem* hpSystem) {
  hpSystem_ = As<HitPointsSystem>(hpSystem);
  // Fetched once: if the system has no stat set at this moment, this stays null and CanBeHurtBy
  // turns hits away.
  hitPoints_ = hpSystem->HitPoints();
}

void HPSystemProcessor::Process(int32_t, engine::Collider*, Settings*, int32_t) {
  engine::Log::Warning("Process!");
}

void HPSystemProcessor::Die(int32_t performerId, INetPlayer*, ColliderType colliderType) {
  isDestroyed_ = true;
  hpSystem_->Die(performerId, static_cast<int32_t>(colliderType));
}

void HPSystemProcessor::Respawn() {
  isDestroyed_ = false;
  // Refreshed before RespawnComplete, which shows the hit points and tells the subscribers.
  if (hitPoints_) hitPoints_->Refresh();
  hpSystem_->RespawnComplete();
}

HPSystemProcessor::WeighedHit HPSystemProcessor::Weigh(float damage, engine::Collider* collider) {
  if (!collider) {
    engine::Log::Error(engine::Text::Format("{0} collider is null!", hpSystem_->Name()), hpSystem_);
    return {damage, ColliderType::None};
  }
  if (const auto* dependence = hpSystem_->FindDependence(collider))
    damage *= dependence->GetMultiplier(collider);
  return {damage, As<engine::SphereCollider>(collider) ? ColliderType::Head : ColliderType::Body};
}

bool HPSystemProcessor::CanBeHurtBy(int32_t team) {
  return hitPoints_ && !isDestroyed_ && team != hpSystem_->Team();
}

// Needs hit points, so CanBeHurtBy has to be asked first.
void HPSystemProcessor::Subtract(int32_t performerId, float damage) {
  hitPoints_->current -= damage;
  engine::Log::Warning(
      engine::Text::Format("{0} process '{1}'! HP: '{2}'", hpSystem_->Name(), damage, hitPoints_->ToString()),
      hpSystem_);
  if (hitPoints_->current <= 0) Die(performerId, nullptr, ColliderType::None);
}

}  // namespace Morvik
