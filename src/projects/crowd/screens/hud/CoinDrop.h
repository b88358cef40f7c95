#pragma once

#include <string>

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

// A coin that flies from a place on the screen to the counter of a resource, and is credited there.
void DropCoin(engine::Rectangle* origin, const std::string& resource);

}  // namespace Morvik
