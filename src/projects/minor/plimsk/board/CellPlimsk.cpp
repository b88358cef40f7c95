/*
 * Keeps whether a cell is painted and which cells lie next to it. SetReady gives an unpainted key
 * cell its new material and goes through SetMarked, whose event lets the board count down.
 */
#include "projects/minor/plimsk/board/CellPlimsk.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

engine::Renderer* CellPlimsk::Renderer() {
  if (!renderer_) renderer_ = object->Get<engine::Renderer>();
  return renderer_;
}

const engine::Map<std::string, CellNeightBour>& CellPlimsk::NeightboursDict() {
  if (neightboursDict_.empty()) {
    for (const CellNeightBour& neightbour : neightbours_)
      neightboursDict_.set(neightbour.Direction(), neightbour);
  }
  return neightboursDict_;
}

bool CellPlimsk::SetReady(engine::Material* material) {
  if (type != CellPlimskType::Key || marked_) return false;
  Renderer()->SetSharedMaterial(material);
  SetMarked();
  return true;
}

void CellPlimsk::SetMarked() {
  // Set before the event, so that listeners already see the cell as marked and a SetReady from
  // within one returns false.
  marked_ = true;
  OnChange(this);
}

void CellPlimsk::Describe(engine::Type& type) {
  type.Field("type", &CellPlimsk::type);
  type.Field("isStart", &CellPlimsk::isStart);
}
ENGINE_TYPE(CellPlimsk)

}  // namespace Morvik
