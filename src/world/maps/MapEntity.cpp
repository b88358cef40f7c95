/*
 * Builds the texture paths of a map asset from its short file names, and registers its fields
 * under the names that content uses.
 */
#include "world/maps/MapEntity.h"

#include "data/references/ReferenceIcon.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

// Names are appended directly, so the slash at the end is needed: "a" becomes
// "Textures/UI/Maps/a".
constexpr char mapPictures[] = "Textures/UI/Maps/";

}  // namespace

std::string MapEntity::ReferenceId() { throw engine::NotImplemented("MapEntity::ReferenceId"); }

engine::Sprite* MapEntity::IconSprite() { return ReferenceIcon::Load<engine::Sprite>(mapPictures + icon); }

// Without a picture this is the bare folder, not an empty string, so a caller can't tell by
// emptiness that it is missing.
std::string MapEntity::PictureSprite() { return mapPictures + picture; }

void MapEntity::Describe(engine::Type& type) {
  type.Field("title", &MapEntity::title);
  type.Field("id", &MapEntity::id);
  type.Field("type", &MapEntity::type);
  type.Field("description", &MapEntity::description);
  type.Field("icon", &MapEntity::icon);
  type.Field("picture", &MapEntity::picture);
  // The key differs from the member's name. The member may be renamed freely, but another key
  // would no longer match content written with this one.
  type.Field("path", &MapEntity::scenePath);
  type.Field("themes", &MapEntity::themes);
  type.Field("isBattle", &MapEntity::isBattle);
  type.Field("mapType", &MapEntity::mapType);
  type.Field("isAvailable", &MapEntity::isAvailable);
  type.Field("location", &MapEntity::location);
  type.Field("leftTopPoint", &MapEntity::leftTopPoint);
  type.Field("rightBottomPoint", &MapEntity::rightBottomPoint);
  type.Field("levelsCount", &MapEntity::levelsCount);
}
ENGINE_TYPE(MapEntity)

}  // namespace Morvik
