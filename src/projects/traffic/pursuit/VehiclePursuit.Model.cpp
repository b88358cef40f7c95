/*
 * Dresses the car: the player's choice of car, kit, colour and jet becomes a model, a paint and
 * visible engines. OnChangeUnits is the root; it listens to the collections, so a new choice comes
 * back to it or to the narrower OnChangeColor and OnChangeJet. SetModel also sorts the new model's
 * wheels into the lists that the driving code uses.
 */
#include "projects/traffic/pursuit/VehiclePursuit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"

namespace Morvik {

// A profile without such cars has nothing to dress it with: then it keeps its authored model.
void VehiclePursuit::OnChangeUnits() {
  // Looked up and subscribed to once; if the data is not there yet, the next call tries again.
  if (!dataUnits_) {
    dataUnits_ = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
    if (dataUnits_) dataUnits_->OnChangedCollection.Add(this, &VehiclePursuit::OnChangeUnits);
  }
  DataUnitVelkarro* chosen = dataUnits_ ? dataUnits_->Current() : nullptr;
  DataItemVelkarro* kit = chosen ? chosen->Kits->Current() : nullptr;
  if (!kit) {
    if (!model_ && modelPrefab) SetModel(engine::Instantiate(modelPrefab));
    return;
  }
  // The car chosen before must be let go while dataUnit_ still points to it, or its colours and
  // jets would go on calling this one.
  if (dataUnit_ != chosen && dataUnit_) {
    dataUnit_->Colors->OnChangedCollection.RemoveAll(this);
    dataUnit_->Jets->OnChangedCollection.RemoveAll(this);
  }
  if (dataUnit_ != chosen) {
    chosen->Colors->OnChangedCollection.Add(this, &VehiclePursuit::OnChangeColor);
    chosen->Jets->OnChangedCollection.Add(this, &VehiclePursuit::OnChangeJet);
  }
  // Set before SetModel, which ends in OnChangeColor and reads the colour from here.
  dataUnit_ = chosen;
  // The model is rebuilt only for another kit.
  if (dataKit_ != kit) {
    dataKit_ = kit;
    if (auto* model = engine::Resources::Load<engine::SceneObject>(kit->Reference()->prefab))
      SetModel(TakeModel(model));
  }
  OnChangeColor();
  OnChangeJet();
  SetSettings(chosen->Settings());
}

void VehiclePursuit::OnChangeColor() {
  if (dataUnit_) SetColor(dataUnit_->Colors->Current());
}

void VehiclePursuit::OnChangeJet() {
  if (dataUnit_) SetJect(dataUnit_->Jets->Current());
}

void VehiclePursuit::SetModel(engine::SceneObject* model) {
  SetModel(model, engine::Layers::Find(isMe_ ? "VehiclePlayer" : "VehicleOther"));
}

void VehiclePursuit::SetModel(engine::SceneObject* model, int32_t layer) {
  if (!model) return;
  InstallModel(model, layer);
  // These wheels belonged to the former model.
  wheelsDrive_.clear();
  wheelsBack_.clear();
  for (WheelVisual* wheel : model->GetAllBelow<WheelVisual>(true)) {
    wheel->SetBrake(0);
    // A wheel can be in both lists: with drive at the back, each back wheel both drives and
    // brakes.
    if (!wheel->forward) wheelsBack_.push_back(wheel);
    if (wheel->forward != forwardDrives) continue;
    wheel->SetDrive(true);
    wheelsDrive_.push_back(wheel);
  }
  OnChangeColor();
}

void VehiclePursuit::SetColor(DataItemVelkarro* item) {
  // Remembered even when there is nothing to paint yet.
  dataColor_ = item;
  if (!item || !mainRenderer_ || !dataUnit_ || !dataUnit_->Kits->Current()) return;
  if (auto* paint = engine::Resources::Load<engine::Material>(item->Reference()->prefab))
    mainRenderer_->SetSharedMaterial(paint);
}

void VehiclePursuit::SetJect(DataItemVelkarro* item) {
  if (model_ && item) ShowJet(model_->transform, item->Reference()->order);
}

void VehiclePursuit::ShowJet(engine::Transform* model, int64_t order) {
  if (model->ChildCount() == 0) return;
  engine::Transform* engines = model->Child(model->ChildCount() - 1)->Find("Jet_engine");
  ExtensionMethods::SafeSetGOstate(engines, order > 0);
  if (!engines) return;
  // Children count from 0 and orders from 1, so order 2 shows child 1. Order 0 shows none, and its
  // parent is already hidden above.
  for (int32_t i = 0; i < engines->ChildCount(); i++) engines->Child(i)->object->SetActive(i + 1 == order);
}

Routine VehiclePursuit::ParallelWorld() {
  co_await engine::Seconds(0.5f);
  object->SetLayer(engine::Layers::Find("ParallelWorld"), true);
}

}  // namespace Morvik
