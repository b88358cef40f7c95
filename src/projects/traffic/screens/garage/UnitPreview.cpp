/*
 * Puts a car's model on show, chosen by data, by id or at random, and repaints it by replacing the
 * texture coordinates of its mesh. The other ways to set a car lead to the Set that takes data
 * alone, which clears the old car first. A colour has to follow that step, because clearing also
 * drops the remembered colour.
 */
#include "projects/traffic/screens/garage/UnitPreview.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"

namespace Morvik::TRAFFIC {

void UnitPreview::Set(DataSelectableObject* data) {
  Clear();
  auto* car = As<DataUnitTraffic>(data);
  auto* model = car ? engine::Resources::Load<engine::SceneObject>(car->Reference()->prefab) : nullptr;
  if (!model) return;
  // Reached only with a loaded model, so data of another type or a prefab that doesn't load leaves
  // dataUnit_ null.
  dataUnit_ = data;
  Put(model);
}

void UnitPreview::Set(const std::string& unitId) {
  Set(ExtensionsBase::GetData<DataUnitTraffic>(ReferenceType::Units, unitId));
}

void UnitPreview::Set(DataSelectableObject* data, DataColorTraffic* dataColor) {
  Set(data);
  SetColor(dataColor);
}

void UnitPreview::Set(const std::string& unitId, DataColorTraffic* dataColor) {
  Set(unitId);
  SetColor(dataColor);
}

void UnitPreview::SetRandom() {
  // The list is fetched once and kept; while it is empty, each call tries again.
  if (unitList_.empty()) {
    auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
    if (cars) unitList_ = cars->ItemsOf<Data>();
  }
  auto* car = As<DataUnitTraffic>(ExtensionMethods::RandomElement(unitList_).Get());
  if (!car) return;
  DebugTools::Log(this, DebugSubject::PROG, "{0}",
                  ExtensionMethods::Color("randomUnit: " + car->ReferenceId(), "yellow"));
  Set(car);
}

void UnitPreview::SetColor(DataColorTraffic* dataColor) {
  if (!dataColor || !mainRenderer_ || !mainRenderer_->mesh) return;
  dataColor_ = dataColor;
  const std::vector<engine::Vector2>& uv = dataColor->Reference()->UV();
  // Coordinates belong to vertices by index, so a colour whose count differs from the mesh is not
  // applied.
  if (uv.size() != mainRenderer_->mesh->vertices.size()) return;
  engine::Mesh* mesh = mainRenderer_->OwnMesh();
  mesh->uv = uv;
  mesh->Changed();
}

void UnitPreview::Clear() {
  CarOnShow::Clear();
  dataUnit_ = nullptr;
  dataColor_ = nullptr;
}

ENGINE_TYPE(UnitPreview)

}  // namespace Morvik::TRAFFIC
