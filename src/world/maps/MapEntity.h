/*
 * Holds the data of a map in public fields and answers the map interface from them, mostly without
 * any work. Only the two sprite getters add something, the folder before the file name.
 * SetIsAvailable and the list from Themes let callers change the asset itself, so other holders of
 * the same object see the change.
 */
#pragma once

#include <string>
#include <vector>

#include "data/levels/IMapEntity.h"
#include "data/levels/MapTheme.h"
#include "data/levels/MapType.h"
#include "engine/content/Asset.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A map as an asset in Entities/Maps, for games whose catalogue has no scenes.
class MapEntity : public engine::Asset, public virtual IMapEntity {
 public:
  std::string title;
  // ReferenceId isn't derived from this number.
  int32_t id = 0;
  UIItemType type = UIItemType::None;
  std::string description;
  // Both in Textures/UI/Maps.
  std::string icon;
  std::string picture;
  std::string scenePath;  // "path" in content
  std::vector<MapTheme> themes;
  bool isBattle = false;  // whatever `mapType` says
  // Not tied to isBattle: content that sets only this one to Battle gets Battle from MapType() and
  // false from IsBattle().
  Morvik::MapType mapType = Morvik::MapType::None;
  // Open unless content says otherwise, the opposite of MapEntitySimple.
  bool isAvailable = true;
  std::string location = "iMoscow";
  // Nothing here checks how the two corners lie to each other; they are handed out as content
  // gives them.
  engine::Vector3 leftTopPoint;
  engine::Vector3 rightBottomPoint;
  int32_t levelsCount = 1;

  int32_t ID() override { return id; }
  std::string Name() override { return title; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  UIItemType ItemType() override { return type; }
  // Raises an error: it has no reference.
  std::string ReferenceId() override;
  int32_t LevelsCount() override { return levelsCount; }
  engine::Vector3 LeftTopPoint() override { return leftTopPoint; }
  engine::Vector3 RightBottomPoint() override { return rightBottomPoint; }
  bool IsAvailable() override { return isAvailable; }
  void SetIsAvailable(bool available) override { isAvailable = available; }
  bool IsBattle() override { return isBattle; }
  std::string Path() override { return scenePath; }
  std::string Location() override { return location; }
  // The list itself, not a copy: the reference is good only as long as the asset lives.
  std::vector<MapTheme>& Themes() override { return themes; }
  Morvik::MapType MapType() override { return mapType; }
  engine::Sprite* IconSprite() override;
  std::string PictureSprite() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
