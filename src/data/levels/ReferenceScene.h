/*
 * Joins the fields of a loadable map with the interface by which the map windows read it. The
 * overrides hand out what is stored, here or in the base class, so the windows see what the
 * described fields were given.
 */
#pragma once

#include "data/levels/IMapEntity.h"
#include "data/levels/MapTheme.h"
#include "data/levels/ReferenceSceneBase.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A map as the map windows list it.
class ReferenceScene : public ReferenceSceneBase, public virtual IMapEntity {
 public:
  // A resource path.
  std::string picture;
  std::vector<MapTheme> themes;
  bool isBattle = false;
  std::string location = "iMoscow";

  int32_t ID() override { return number_; }
  void SetID(int32_t number) { number_ = number; }
  std::string ReferenceId() override { return Id(); }
  // The base class is named because a plain Name() would call this override again without end;
  // Icon() does the same.
  std::string Name() override { return ReferenceSceneBase::Name(); }
  std::string Description() override { return description; }
  std::string Icon() override { return ReferenceSceneBase::Icon(); }
  engine::Sprite* IconSprite() override;
  std::string PictureSprite() override { return picture; }
  UIItemType ItemType() override;
  bool IsBattle() override { return isBattle; }
  std::string Location() override { return location; }
  // Handed out by reference, so a caller that changes the list changes the map itself.
  std::vector<MapTheme>& Themes() override { return themes; }

  int32_t LevelsCount() override { return levelsCount; }
  engine::Vector3 LeftTopPoint() override { return leftTopPoint; }
  engine::Vector3 RightBottomPoint() override { return rightBottomPoint; }
  bool IsAvailable() override { return isAvailable; }
  void SetIsAvailable(bool) override {}
  std::string Path() override { return path; }
  // The return type needs its namespace, since inside the class MapType means this method.
  Morvik::MapType MapType() override { return mapType; }

  static void Describe(engine::Type& type);

 private:
  int32_t number_ = 0;
};

class ReferenceScenes : public ReferenceCollectionOf<ReferenceScene, ReferenceType::Scenes> {
 public:
  ReferenceCollection* Clone() override { return nullptr; }
};

}  // namespace Morvik
