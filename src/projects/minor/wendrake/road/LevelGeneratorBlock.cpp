/*
 * Describes the fields of a block to the engine; RoadLevel later looks the blocks up by their
 * size.
 */
#include "projects/minor/wendrake/road/LevelGeneratorBlock.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::WENDRAKE {

void LevelGeneratorBlock::Describe(engine::Type& type) {
  type.Field("name", &LevelGeneratorBlock::name);
  type.Field("size", &LevelGeneratorBlock::size);
  type.Field("items", &LevelGeneratorBlock::items);
}

}  // namespace Morvik::WENDRAKE
