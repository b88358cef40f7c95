/*
 * Notes the state of a prop once and puts it back on demand. A frame after the start, or when the
 * container announces itself, AfterStart leads to Init, which enters the prop in the container and
 * takes the snapshot. From then on switching the object on or off enters it or takes it out.
 */
#include "projects/traffic/launch/props/BehaviourRestorable.h"

#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/props/IRestorableContainer.h"

namespace Morvik {

void BehaviourRestorable::WhenStarted() {
  StaticContainer::Instance()->AddSubscriber(this);
  Start(StartLater());
}

Routine BehaviourRestorable::StartLater() {
  // By the next frame the other objects of this one have had their start too, and the container
  // may be there.
  co_await engine::NextFrame();
  AfterStart();
}

void BehaviourRestorable::AfterStart() {
  // Without a container nothing happens yet; Reaction calls this again when it comes.
  if (OptionalServices::ByKey(StaticType::RestorableContainer)) Init();
}

void BehaviourRestorable::Reaction(Message message, const Params& parameters) {
  if (message == Message::StaticInicialized &&
      parameters.Get<StaticType>() == StaticType::RestorableContainer)
    AfterStart();
}

void BehaviourRestorable::Init() {
  // Both the late start and the message can lead here, and a second snapshot might catch the prop
  // already knocked over.
  if (inited_) return;
  inited_ = true;
  RestorableContainer()->AddItem(this);
  SaveData();
}

void BehaviourRestorable::WhenEnabled() {
  // The first switching on comes before Init, which does the entering itself then.
  if (inited_) RestorableContainer()->AddItem(this);
}

void BehaviourRestorable::WhenDisabled() {
  // When a stage is torn down, the container may be gone before its props.
  auto* container = OptionalServices::ByKey<IRestorableContainer>(StaticType::RestorableContainer);
  if (container) container->RemoveItem(this);
}

void BehaviourRestorable::SaveData() {
  if (!rig) rig = object->Get<engine::Body>();
  coll_ = object->Get<engine::Collider3D>();
  snapshot_ = {active, object->IsActive(), transform->Position(), transform->Rotation(), {}, {}};
  if (rig) {
    snapshot_->velocity = rig->Velocity();
    snapshot_->angularVelocity = rig->AngularVelocity();
    snapshot_->isKinematic = rig->IsKinematic();
    snapshot_->hasGravity = rig->useGravity;
  }
  OnMaterialChange();
}

void BehaviourRestorable::RestoreData() {
  // Without a snapshot there is no pose to go back to, only the bonus and the material.
  if (!snapshot_) return Revive();
  active = snapshot_->active;
  if (rig) {
    rig->SetKinematic(snapshot_->isKinematic);
    rig->useGravity = snapshot_->hasGravity;
    rig->SetVelocity(snapshot_->velocity);
    rig->SetAngularVelocity(snapshot_->angularVelocity);
  }
  transform->SetPosition(snapshot_->position);
  transform->SetRotation(snapshot_->rotation);
  if (coll_) coll_->SetMaterial(baseMaterial_);
  object->SetActive(snapshot_->isShown);
}

bool BehaviourRestorable::HasMoved() const {
  constexpr float metres = 0.1f, degrees = 5;
  // Either limit is enough: 0.05 metres and 6 degrees count as moved. Without a snapshot the
  // answer is no.
  return snapshot_ && (transform->Position().DistanceTo(snapshot_->position) > metres ||
                       transform->Rotation().AngleTo(snapshot_->rotation) > degrees);
}

void BehaviourRestorable::Revive() {
  // A prop with a body does not get its bonus back here.
  if (!rig) active = true;
  if (changeMatOnCollision && coll_) coll_->SetMaterial(baseMaterial_);
}

void BehaviourRestorable::OnMaterialChange() {
  if (coll_) baseMaterial_ = coll_->Material();
}

void BehaviourRestorable::Describe(engine::Type& type) {
  type.Field("rig", &BehaviourRestorable::rig);
  type.Field("changeMatOnCollision", &BehaviourRestorable::changeMatOnCollision);
  type.Field("active", &BehaviourRestorable::active);
}
ENGINE_TYPE(BehaviourRestorable)

}  // namespace Morvik
