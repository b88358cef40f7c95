#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "projects/traffic/launch/props/IRestorable.h"

namespace engine {
class Body;
class Collider3D;
class PhysicsMaterial;
}  // namespace engine

namespace Morvik {

// A thing of a stage that gets knocked about. It notes once how it stands, and is put back for each attempt.
class BehaviourRestorable : public BehaviourBase, public virtual IRestorable, public Subscriber {
 public:
  Ref<engine::Body> rig;  // left out, that of its object
  Ref<engine::PhysicsMaterial> changeMatOnCollision;
  bool active = true;  // it still gives its bonus

  void Reaction(Message message, const Params& parameters) override;
  void SaveData() override;
  void RestoreData() override;
  virtual void Revive();
  void OnMaterialChange();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  // When the container exists, which may be later.
  virtual void AfterStart();
  virtual void Init();
  // It stands or lies elsewhere than at the start.
  bool HasMoved() const;

  Ref<engine::Collider3D> coll_;

 private:
  struct Snapshot {
    bool active;
    bool isShown;
    engine::Vector3 position;
    engine::Quaternion rotation;
    engine::Vector3 velocity, angularVelocity;
    bool isKinematic = false, hasGravity = true;
  };

  Routine StartLater();

  bool inited_ = false;
  std::optional<Snapshot> snapshot_;
  Ref<engine::PhysicsMaterial> baseMaterial_;
};

}  // namespace Morvik
