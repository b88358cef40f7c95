#pragma once

namespace engine {
struct Vector3;
}  // namespace engine

namespace Morvik {

class ObjectivePointer;

// Where somebody at a place goes who follows the arrow on his screen: a step of one metre.
engine::Vector3 ArrowOnGround(const ObjectivePointer& way, const engine::Vector3& place);
// The same for the nearest of its dots that is a step ahead.
engine::Vector3 DotsOnGround(const ObjectivePointer& way, const engine::Vector3& place);

}  // namespace Morvik
