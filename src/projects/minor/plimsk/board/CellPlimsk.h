#pragma once

#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace Morvik {

class CellPlimsk;

// Key cells are to be painted; the others only let the piece through.
ENGINE_ENUM(CellPlimskType, int32_t, None = 0, Key = 1)

// The way from a cell to the next one.
struct CellNeightBour {
  std::string direction;  // "up", "down", "right" or "left"
  Ref<CellPlimsk> cell;

  const std::string& Direction() const { return direction; }
  CellPlimsk* Cell() const { return cell; }
};

// A place on the board where the piece can be.
class CellPlimsk : public engine::Component {
 public:
  CellPlimskType type = CellPlimskType::None;
  bool isStart = false;
  engine::Event<CellPlimsk*> OnChange;  // it was painted

  CellPlimskType Type() const { return type; }
  bool IsStart() const { return isStart; }
  bool Marked() const { return marked_; }
  engine::Renderer* Renderer();

  std::vector<CellNeightBour>& NeightBours() { return neightbours_; }
  // The same by direction, as they are when it is first asked. Of two in one direction the later counts.
  const engine::Map<std::string, CellNeightBour>& NeightboursDict();

  // Paints a key cell. False if it is none, or painted already.
  bool SetReady(engine::Material* material);
  void SetMarked();

  static void Describe(engine::Type& type);

 private:
  std::vector<CellNeightBour> neightbours_;
  engine::Map<std::string, CellNeightBour> neightboursDict_;
  Link<engine::Renderer> renderer_;
  bool marked_ = false;
};

}  // namespace Morvik
