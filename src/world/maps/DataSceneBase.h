#pragma once

#include <string>
#include <vector>

#include "data/levels/IMapEntity.h"
#include "data/levels/ReferenceSceneBase.h"
#include "data/records/Data.h"

namespace Morvik {

// A record and a map both have a ReferenceId, of different types, so that one class can't override the two.
class RecordAsMap : public virtual IMapEntity {
 public:
  std::string ReferenceId() final;
};

// The player's record of a map. It stores nothing of its own.
class DataSceneBase : public Data, public RecordAsMap {
 public:
  using Data::ReferenceId;
  ReferenceSceneBase* Reference() override { return As<ReferenceSceneBase>(Data::Reference()); }

  int32_t LevelsCount() override { return 0; }
  engine::Vector3 LeftTopPoint() override { return Scene().LeftTopPoint(); }
  engine::Vector3 RightBottomPoint() override { return Scene().RightBottomPoint(); }
  // Its reference says so, and the player meets the requirement.
  bool IsAvailable() override;
  void SetIsAvailable(bool) override {}
  bool IsBattle() override { return MapType() == Morvik::MapType::Battle; }
  std::string Path() override { return Scene().Path(); }
  std::string Location() override;
  // Raises an error.
  std::vector<MapTheme>& Themes() override;
  Morvik::MapType MapType() override { return Scene().MapType(); }
  engine::Sprite* IconSprite() override;
  std::string PictureSprite() override { return Scene().GetIcon({"map"}); }
  int32_t ID() override { return static_cast<int32_t>(Scene().Order()); }
  std::string Name() override { return Scene().Name(); }
  std::string Description() override { return {}; }
  std::string Icon() override { return Scene().Icon(); }
  UIItemType ItemType() override;

 private:
  // The reference; raises an error when there is none.
  ReferenceSceneBase& Scene();
};

}  // namespace Morvik
