/*
 * Dresses a vehicle with model, colour, engine sound, stats and guest. FollowChoice begins it at
 * each ResetWay. For the player it subscribes to the unit collection and runs OnChangeUnits, which
 * swaps the model first and then applies colour and stats; a later choice comes in by the same
 * event. Traffic keeps its model and draws a random colour from the record that matches the
 * model's name. dataUnit_, dataColor_ and stats_ remember what is applied, so that repeated calls
 * do little.
 */
#include <algorithm>
#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "media/effects/IEffects.h"
#include "media/sound/players/SoundEventPlayer.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"

namespace Morvik {

using engine::Quaternion;
using engine::Vector3;

// The player's taxi is the car that he has chosen; one of the traffic gets any colour that its kind has.
void VehicleTraffic::FollowChoice() {
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  if (!dataUnits_) return;
  if (isMe_) {
    // ResetWay brings the player here again and again, so the old subscription goes first;
    // otherwise one change would call OnChangeUnits several times.
    dataUnits_->OnChangedCollection.RemoveAll(this);
    dataUnits_->OnChangedCollection.Add(this, &VehicleTraffic::OnChangeUnits);
    return OnChangeUnits();
  }
  DataUnitTraffic* car = model_ ? dataUnits_->GetByModel(model_->name) : nullptr;
  if (car) SetColor(car->Colors->Random());
}

void VehicleTraffic::OnChangeUnits() {
  DataUnitTraffic* chosen = dataUnits_ ? dataUnits_->Current() : nullptr;
  if (!chosen) return;
  // The same car may have been upgraded since, so its stats are still compared.
  if (chosen == dataUnit_) return TakeStats();
  // The old car is let go before dataUnit_ moves on, or its colour changes would still call in
  // here.
  if (dataUnit_) dataUnit_->Colors->OnChangedCollection.RemoveAll(this);
  dataUnit_ = chosen;
  DebugTools::Log(this, DebugSubject::PROG, "The taxi is {0} now", chosen->ReferenceId());
  if (auto* model = engine::Resources::Load<engine::SceneObject>(chosen->Reference()->prefab))
    SetModel(TakeModel(model));
  chosen->Colors->OnChangedCollection.Add(this, &VehicleTraffic::OnChangeColor);
  StopEngine();
  enginePlayer_ = chosen->Reference()->engine;
  if (enginePlayer_ && !enginePlayer_->IsEmpty())
    enginePlayer_->Play(object, {transform, transform->Position()});
  // This comes after SetModel, which clears dataColor_, so even the same colour as before is
  // painted onto the new mesh.
  OnChangeColor();
  TakeStats();
}

// An upgrade gives the car new ones.
void VehicleTraffic::TakeStats() {
  const Ref<Morvik::Settings> stats = dataUnit_->Settings();
  // exchange gives back the old stats, so SetSettings runs only when the new ones differ.
  if (std::exchange(stats_, stats) != stats) SetSettings(stats);
}

void VehicleTraffic::OnChangeColor() { SetColor(dataUnit_->Colors->Current()); }

void VehicleTraffic::SetModel(engine::SceneObject* model) {
  if (!model) return;
  // The seat, its state and the guest's figure are read before InstallModel puts another model in
  // place; afterwards Seat() looks in the new car.
  const engine::Transform* oldSeat = Seat();
  const bool isAboard = isMe_ && oldSeat && oldSeat->object->IsActiveSelf();
  const Ref<engine::SkinnedRenderer> guest = seat_;
  InstallModel(model, engine::Layers::Find(isMe_ ? "VehiclePlayer" : "VehicleOther"));
  dataColor_ = nullptr;  // the new one may wear any

  seat_ = nullptr;
  if (engine::Transform* characters = model->transform->Find("characters"))
    characters->object->SetActive(true);
  if (engine::Transform* seat = Seat()) seat_ = seat->object->GetBelow<engine::SkinnedRenderer>(true);
  // Who changes the car between two tries takes his guest along.
  SetPassenger(isAboard);
  if (isAboard) DressGuest(guest);
}

engine::Transform* VehicleTraffic::Seat() const {
  return model_ ? model_->transform->Find("characters/Passenger") : nullptr;
}

void VehicleTraffic::DressGuest(const engine::SkinnedRenderer* figure) {
  if (!figure || !seat_) return;
  seat_->mesh = figure->mesh;
  seat_->SetSharedMaterials(figure->SharedMaterials());
}

void VehicleTraffic::SetPassenger(bool isAboard) { ExtensionMethods::SafeSetGOstate(Seat(), isAboard); }

void VehicleTraffic::SetColor(DataColorTraffic* color) {
  if (!color || color == dataColor_) return;
  dataColor_ = color;
  auto* renderer = As<engine::MeshRenderer>(mainRenderer_.Get());
  if (!renderer || !renderer->mesh) return;
  const std::vector<engine::Vector2>& uv = color->Reference()->UV();
  // A colour is a set of UVs, one for each vertex. A set of another length doesn't fit this mesh
  // and is left off.
  if (uv.size() != renderer->mesh->vertices.size()) return;
  engine::Mesh* mesh = renderer->OwnMesh();
  mesh->uv = uv;
  mesh->Changed();
}

}  // namespace Morvik
