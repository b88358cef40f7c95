/*
 * Builds a road by cloning blocks and setting each where the one before it ends, then hands the
 * collected points to the way. Construct makes new blocks, Recalculate sets the existing ones
 * again. Both clear position_ and points_ first, let Set advance them block by block, and close
 * with Finish.
 */
#include "projects/traffic/taxi/level/BlockGenerator.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "units/navigation/Way.h"

namespace Morvik {

void BlockGenerator::Construct() {
  if (!parent) parent = transform;
  for (engine::SceneObject* block : std::exchange(instantiated_, {})) {
    if (block) engine::Scenes::DestroyNow(block);
  }
  position_ = {};
  points_.clear();
  Create(startBlock);
  const int32_t templates = static_cast<int32_t>(blocks.size());
  const int32_t wanted = sequence ? templates : engine::Maths::ToInt32(count->RandomValue());
  // The list's size caps the random count too: asked for 5 with 3 blocks it makes 3, and an empty
  // list makes none.
  for (int32_t i = 0; i < std::min(wanted, templates); i++) {
    Create(sequence ? blocks[static_cast<size_t>(i)] : ExtensionMethods::RandomElement(blocks));
  }
  Create(endBlock);
  Finish();
}

void BlockGenerator::Recalculate() {
  position_ = {};
  points_.clear();
  for (engine::SceneObject* block : instantiated_) {
    if (block) Set(block);
  }
  Finish();
}

void BlockGenerator::Create(engine::SceneObject* block) {
  if (!block) return;
  engine::SceneObject* made = engine::Instantiate(block);
  // Carries the template's name over, so that paths by name, such as those in LevelTraffic, can
  // match the block.
  made->name = block->name;
  instantiated_.emplace_back(made);
  Set(made);
}

void BlockGenerator::Set(engine::SceneObject* block) {
  block->transform->SetParent(parent);
  // Has to come before "end_point" is read, because that child's position after the move is where
  // the next block begins. Without the child the next block goes to zero.
  block->transform->SetPosition(position_);
  if (const engine::Transform* way = block->transform->Find("MainWay")) {
    points_.insert(points_.end(), way->Children().begin(), way->Children().end());
  } else {
    DebugTools::Warning(this, DebugSubject::PROG, "Main Way parent is NULL");
  }
  const engine::Transform* end = block->transform->Find("end_point");
  if (!end) DebugTools::Warning(this, DebugSubject::PROG, "Object 'end_point' was not found!!!");
  position_ = end ? end->Position() : engine::Vector3();
}

void BlockGenerator::Finish() {
  if (mainWay) mainWay->SetWaypoints(points_);
}

void BlockGenerator::Describe(engine::Type& type) {
  type.Field("blocks", &BlockGenerator::blocks);
  type.Field("startBlock", &BlockGenerator::startBlock);
  type.Field("endBlock", &BlockGenerator::endBlock);
  type.Field("count", &BlockGenerator::count);
  type.Field("parent", &BlockGenerator::parent);
  type.Field("mainWay", &BlockGenerator::mainWay);
  type.Field("sequence", &BlockGenerator::sequence);
  type.Method("Construct", &BlockGenerator::Construct);
  type.Method("Recalculate", &BlockGenerator::Recalculate);
}
ENGINE_TYPE(BlockGenerator)

}  // namespace Morvik
