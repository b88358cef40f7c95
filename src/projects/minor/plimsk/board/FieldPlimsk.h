#pragma once

#include <string>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Transform;
}  // namespace engine

namespace Morvik {

class CellPlimsk;
class DataLevels;
class DataLong;
class GameControllerPlimsk;

// A board. It begins its level when it is created and ends it with the last key cell.
class FieldPlimsk : public engine::Component {
 public:
  using Path = std::vector<Ref<CellPlimsk>>;

  Ref<engine::Material> keyMaterial;  // of a painted cell
  float size = 1.01f;                 // the middles of neighbours are at most so far apart
  Link<GameControllerPlimsk> GameController;

  engine::Material* KeyMaterial() const { return keyMaterial; }
  // Where the camera stands for this board: its child of the name "Camera Position". It may be none.
  engine::Transform* CameraPosition();

  // Collects the cells and links the neighbours. "up" leads to a lower z and "right" to a lower x, as the
  // camera sees it.
  void Init();
  void StartGame();
  // The player comes from the menu. Until the first move, the time of the level begins anew.
  void Enter();
  // Completes the level, once.
  void EndGame();
  bool IsOver() const { return isOver_; }

  // The cell on which the piece begins, or none.
  CellPlimsk* GetStart() const;
  CellPlimsk* GetNear(const engine::Vector3& position) const;
  // All cells of one roll, without the one where it begins.
  Path GetPath(CellPlimsk* cell, const std::string& direction) const;
  Path GetPath(const engine::Vector3& position, const std::string& direction) const;

  const std::vector<Ref<CellPlimsk>>& Cells() const { return cells_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnChangeCell(CellPlimsk* cell);

  std::vector<Ref<CellPlimsk>> cells_;
  std::vector<Ref<CellPlimsk>> keyCells_;  // still to be painted
  Link<engine::Transform> cameraPosition_;
  Link<DataLevels> dataLevels_;
  Link<DataLong> moves_;
  bool isOver_ = false;
};

}  // namespace Morvik
