/*
 * Answers the map interface for a scene of which only the path is known. The constructor fills in
 * the path alone; the other fields keep their defaults until someone sets them. Being a battle and
 * having one level are fixed answers that no field can change.
 */
#pragma once

#include <string>
#include <vector>

#include "data/levels/IMapEntity.h"
#include "data/levels/MapTheme.h"
#include "data/levels/MapType.h"
#include "engine/objects/Ref.h"

namespace Morvik {

// The battle map that a scene without a record counts as.
class MapEntitySimple : public engine::Object, public virtual IMapEntity {
 public:
  // ReferenceId is this number as text, so maps left at 0 all share the id "0".
  int32_t id = 0;
  std::string name;
  std::string description;
  std::string icon;
  std::string path;
  std::string location;
  std::vector<MapTheme> themes;
  // Starts closed: code that filters by IsAvailable passes over the map until
  // SetIsAvailable(true).
  bool isAvailable = false;
  engine::Vector3 leftTopPoint;
  engine::Vector3 rightBottomPoint;
  // None until someone sets it, and IconSprite then returns none too.
  Ref<engine::Sprite> iconSprite;
  std::string pictureSprite;

  // Explicit, so that a string isn't silently turned into a map.
  explicit MapEntitySimple(std::string path);

  int32_t ID() override { return id; }
  std::string Name() override { return name; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  UIItemType ItemType() override;
  std::string ReferenceId() override { return std::to_string(id); }
  int32_t LevelsCount() override { return 1; }
  engine::Vector3 LeftTopPoint() override { return leftTopPoint; }
  engine::Vector3 RightBottomPoint() override { return rightBottomPoint; }
  bool IsAvailable() override { return isAvailable; }
  void SetIsAvailable(bool available) override { isAvailable = available; }
  // Agrees with the fixed MapType() below; change the two together.
  bool IsBattle() override { return true; }
  std::string Path() override { return path; }
  std::string Location() override { return location; }
  std::vector<MapTheme>& Themes() override { return themes; }
  Morvik::MapType MapType() override { return Morvik::MapType::Battle; }
  engine::Sprite* IconSprite() override;
  std::string PictureSprite() override { return pictureSprite; }
  std::string ToString() override { return path; }
};

}  // namespace Morvik
