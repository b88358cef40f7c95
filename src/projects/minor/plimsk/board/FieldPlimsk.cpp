/*
 * Gathers the cells below it, links those side by side and counts down the key cells until the
 * level ends. Init has to run before StartGame, which walks the cells found there. A painted key
 * cell reports through OnChange, and when none is left EndGame closes the level and tells the
 * controller. The count of moves lies in a shared record, which the piece raises and this board
 * sets to zero.
 */
#include "projects/minor/plimsk/board/FieldPlimsk.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "engine/graphics/Material.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/minor/plimsk/board/CellPlimsk.h"
#include "projects/minor/plimsk/board/GameControllerPlimsk.h"

namespace Morvik {

using engine::Vector3;

namespace {

// None for cells that don't lie in one line.
std::string DirectionOf(const Vector3& from, const Vector3& to) {
  // From (0, 0, 0) to (0.05, 0, -1) x differs by less than 0.1 and z falls, so the answer is "up".
  // Two cells on one spot get "down" both ways.
  constexpr float sameLine = 0.1f;
  if (std::abs(from.x - to.x) < sameLine) return from.z > to.z ? "up" : "down";
  if (std::abs(from.z - to.z) < sameLine) return from.x > to.x ? "right" : "left";
  return {};
}

}  // namespace

engine::Transform* FieldPlimsk::CameraPosition() {
  if (!cameraPosition_) cameraPosition_ = transform->Find("Camera Position");
  return cameraPosition_;
}

void FieldPlimsk::WhenCreated() {
  Init();
  StartGame();
}

void FieldPlimsk::Init() {
  cells_.clear();
  for (CellPlimsk* cell : object->GetAllBelow<CellPlimsk>(true)) cells_.push_back(cell);
  for (CellPlimsk* cell : cells_) {
    const Vector3 place = cell->transform->Position();
    cell->NeightBours().clear();
    for (CellPlimsk* other : cells_) {
      const Vector3 otherPlace = other->transform->Position();
      // With a size of 1.01 a cell at distance 1 is linked, and one diagonally across, at about
      // 1.41, is not. Both cells of a pair take their turn as the outer one, so links go both
      // ways.
      if (other == cell || place.DistanceTo(otherPlace) > size) continue;
      if (const std::string direction = DirectionOf(place, otherPlace); !direction.empty())
        cell->NeightBours().push_back({direction, other});
    }
  }
}

void FieldPlimsk::StartGame() {
  for (CellPlimsk* cell : cells_) {
    if (cell->Type() != CellPlimskType::Key) continue;
    keyCells_.push_back(cell);
    cell->OnChange.Add(this, &FieldPlimsk::OnChangeCell);
  }
  dataLevels_ = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  moves_ = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.moves.session");
  // Enter takes a zero here as the sign that nobody has moved yet.
  moves_->Set(0);
  dataLevels_->StartLevel();
}

void FieldPlimsk::Enter() {
  // If the only key cell lies under the piece at its start, the board is over with no move made,
  // so the count alone would not do.
  if (moves_->Value() == 0 && !isOver_) dataLevels_->StartLevel();
}

void FieldPlimsk::OnChangeCell(CellPlimsk* cell) {
  std::erase(keyCells_, cell);
  cell->OnChange.Remove(this, &FieldPlimsk::OnChangeCell);
  if (keyCells_.empty()) EndGame();
}

void FieldPlimsk::EndGame() {
  // The last cell may be painted while the advert for a skip runs, and also after that was granted.
  if (std::exchange(isOver_, true)) return;
  dataLevels_->EndLevel(false, moves_->Value());
  if (GameController) GameController->EndGame();
}

CellPlimsk* FieldPlimsk::GetStart() const {
  const auto start = std::ranges::find_if(cells_, [](CellPlimsk* cell) { return cell->IsStart(); });
  return start != cells_.end() ? start->Get() : nullptr;
}

CellPlimsk* FieldPlimsk::GetNear(const Vector3& position) const {
  CellPlimsk* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (CellPlimsk* cell : cells_) {
    const float distance = cell->transform->Position().DistanceTo(position);
    // Of two cells equally near, the one found first stays. Without cells the result is null.
    if (distance >= least) continue;
    least = distance;
    nearest = cell;
  }
  return nearest;
}

FieldPlimsk::Path FieldPlimsk::GetPath(CellPlimsk* cell, const std::string& direction) const {
  Path path;
  CellPlimsk* const start = cell;
  // In a row A, B, C a roll from A towards C gives B and C. A null cell gives an empty path, so
  // the overload below needs no test of what GetNear returns.
  while (cell) {
    const CellNeightBour* next = cell->NeightboursDict().find(direction);
    cell = next ? next->Cell() : nullptr;
    // Two cells on one spot lead to each other.
    if (cell == start || std::find(path.begin(), path.end(), cell) != path.end()) break;
    if (cell) path.push_back(cell);
  }
  return path;
}

FieldPlimsk::Path FieldPlimsk::GetPath(const Vector3& position, const std::string& direction) const {
  return GetPath(GetNear(position), direction);
}

void FieldPlimsk::Describe(engine::Type& type) {
  type.Field("keyMaterial", &FieldPlimsk::keyMaterial);
  type.Field("size", &FieldPlimsk::size);
}
ENGINE_TYPE(FieldPlimsk)

}  // namespace Morvik
