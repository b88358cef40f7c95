#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Map.h"
#include "projects/minor/craft/field/IFieldController.h"

namespace Morvik {

class DataCubes;

// Places and takes cubes on a grid, one layer at a time. Its own height is that of the current layer.
class FieldController : public StaticBehaviour, public virtual IFieldController {
 public:
  using Blocks = std::vector<Ref<engine::SceneObject>>;

  float size = 1;  // of a cell
  Ref<engine::SceneObject> plane;
  int32_t stage = 0;  // the current layer
  bool transparent = true;
  Ref<DataCubes> dataCubes;

  const Blocks& Field() const { return field_; }
  // What was taken and waits to be placed again, by its template.
  const engine::Map<std::string, Blocks>& Pull() const { return pull_; }

  void Reaction(Message message, const Params& parameters) override;

  // The corner of the cell.
  engine::Vector3 GetPosition(const engine::Vector3& position) const;
  // Takes the cube that is there, or else places one. Both do nothing on other layers.
  void CreateBlock(const engine::Vector3& position);
  void PutIntoPull(engine::SceneObject* cubeInstance);
  engine::SceneObject* GetBlock(const std::string& path);
  bool TryGetValue(const engine::Vector3& key, engine::SceneObject*& result) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool IsOnLayer(const engine::Vector3& position) const;
  void ChangeLayer(int32_t step);
  void ToggleTransparency();
  static void Paint(const Blocks& blocks, float alpha);

  Blocks field_;
  engine::Map<std::string, Blocks> pull_;
  engine::Map<int32_t, Blocks> cubesByStages_;
};

}  // namespace Morvik
