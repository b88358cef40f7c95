/*
 * Puts a car on show from its data. Set chooses the car whose parts are read, SetKit replaces the
 * model, and SetJet and SetColor change the model that stands there. SetCompletely does this with
 * the current parts of the car.
 */
#include "projects/traffic/screens/launch/garage/UnitPreviewVelkarro.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"

namespace Morvik::TRAFFIC {

void UnitPreviewVelkarro::Set(const std::string& unitId) {
  dataUnit_ = ExtensionsBase::GetData<DataUnitVelkarro>(ReferenceType::Units, unitId);
}

void UnitPreviewVelkarro::Set(DataSelectableObject* data) { dataUnit_ = data; }

void UnitPreviewVelkarro::SetCompletely(const std::string& unitId) {
  Set(unitId);
  DebugTools::Log(this, DebugSubject::DEV1, "SET UNIT: {0}", unitId);
  auto* car = As<DataUnitVelkarro>(dataUnit_.Get());
  if (!car) return;
  // SetKit sets the jet again on the new model; this call matters when the car has no current kit.
  if (DataItemVelkarro* jet = car->Jets->Current()) SetJet(jet);
  if (DataItemVelkarro* kit = car->Kits->Current()) SetKit(kit);
}

void UnitPreviewVelkarro::SetKit(DataSelectableObject* dataKit) {
  auto* model =
      dataKit ? engine::Resources::Load<engine::SceneObject>(dataKit->Reference()->prefab) : nullptr;
  // Checked before Clear, so a kit that is null or can't be loaded leaves the former model
  // standing.
  if (!model) return;
  Clear();
  dataKit_ = dataKit;
  Put(model);
  auto* car = As<DataUnitVelkarro>(dataUnit_.Get());
  if (!car) return;
  // The new model needs the current colour and jet put on. SetColor does nothing without dataKit_,
  // which is set above.
  SetColor(car->Colors->Current());
  SetJet(car->Jets->Current());
}

void UnitPreviewVelkarro::SetJet(DataSelectableObject* dataJet) {
  if (dataJet && unit_) VehiclePursuit::ShowJet(unit_->transform, dataJet->Reference()->order);
}

void UnitPreviewVelkarro::SetColor(DataSelectableObject* dataColor) {
  // Noted even when no material can be set below.
  dataColor_ = dataColor;
  if (!dataColor || !mainRenderer_ || !dataKit_) return;
  const std::string& path = dataColor->Reference()->prefab;
  if (auto* paint = engine::Resources::Load<engine::Material>(path)) {
    mainRenderer_->SetSharedMaterial(paint);
  } else {
    DebugTools::Error(this, DebugSubject::DEV1, "Material: {0} was not found!", path);
  }
}

ENGINE_TYPE(UnitPreviewVelkarro)

}  // namespace Morvik::TRAFFIC
