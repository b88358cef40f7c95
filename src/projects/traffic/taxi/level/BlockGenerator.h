#pragma once

#include <string_view>
#include <vector>

#include "core/values/Clamper.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

class Way;

// Chains blocks of road into a level and collects the way through them. Each block has its end at its child
// "end_point", and the points of the road below "MainWay".
class BlockGenerator : public engine::Component {
 public:
  std::vector<Ref<engine::SceneObject>> blocks;  // those in the middle
  Ref<engine::SceneObject> startBlock;
  Ref<engine::SceneObject> endBlock;
  Ref<Clamper> count = New<Clamper>(1.0f, 1.0f, 1.0f);  // of random blocks in the middle
  Ref<engine::Transform> parent;                        // left out, its own object
  Ref<Way> mainWay;
  bool sequence = true;  // each middle block once, in their order

  // In place of the blocks made before.
  void Construct();
  // After the blocks were changed.
  void Recalculate();
  const std::vector<Ref<engine::SceneObject>>& Instantiated() const { return instantiated_; }

  static void Describe(engine::Type& type);

 private:
  void Create(engine::SceneObject* block);
  void Set(engine::SceneObject* block);
  void Finish();

  std::vector<Ref<engine::SceneObject>> instantiated_;
  engine::Vector3 position_;  // where the next one begins
  std::vector<engine::Transform*> points_;
};

}  // namespace Morvik
