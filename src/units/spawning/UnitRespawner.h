#pragma once

#include "core/messages/Subscriber.h"
#include "core/values/Clamper.h"
#include "engine/scene/Component.h"
#include "units/spawning/IRespawner.h"

namespace Morvik {

// Brings its unit back, also on the message Respawn: calls "Reset" on all components of its object, switches
// that on and tells Respawn [true].
class UnitRespawner : public engine::Component, public SenderAndSubscriber, public virtual IRespawner {
 public:
  Ref<Clamper> respawnTime = New<Clamper>(3.0f, 3.0f, 3.0f);
  float obstructionRadius = 2;

  // That of the network player of its object; 0 without one.
  int32_t Team() override;
  float ObstructionSize() override { return obstructionRadius; }
  Clamper* RespawnTime() override { return respawnTime; }
  engine::Vector3 InitialPosition() override { return initialPosition_; }
  engine::Quaternion InitialRotation() override { return initialRotation_; }
  std::string SpawnTag() override { return spawnTag_; }
  void SetSpawnTag(const std::string& tag) override { spawnTag_ = tag; }
  engine::Transform* Transform() override { return transform; }
  void PickSpawnPoint() override { Respawn(); }
  virtual void Respawn();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  engine::Vector3 initialPosition_;
  engine::Quaternion initialRotation_ = engine::Quaternion::Identity();
  std::string spawnTag_;
};

}  // namespace Morvik
