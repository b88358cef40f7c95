/*
 * Creates a map from nothing but a path, and logs a warning for each one made.
 */
#include "world/maps/MapEntitySimple.h"

#include "engine/graphics/Texture.h"
#include "engine/objects/Log.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// The parameter hides the member and has been moved from when the body runs, hence this->path in
// the text.
MapEntitySimple::MapEntitySimple(std::string path) : path(std::move(path)) {
  engine::Log::Warning("Create map: " + this->path);
}

UIItemType MapEntitySimple::ItemType() { return UIItemType::ItemMap; }

engine::Sprite* MapEntitySimple::IconSprite() { return iconSprite; }

}  // namespace Morvik
