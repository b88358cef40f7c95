#pragma once

#include "data/levels/MapType.h"
#include "data/references/Reference.h"
#include "data/requirements/IRequirement.h"

namespace Morvik {

// A map that can be loaded.
class ReferenceSceneBase : public Reference {
 public:
  // A text key.
  std::string description;
  // Of the scene.
  std::string path;
  Morvik::MapType mapType = Morvik::MapType::None;
  // The keys of its loading tips begin so.
  std::string tipsPrefix;
  int32_t tipsCount = 0;
  bool isAvailable = true;
  // Opposite corners of its area.
  engine::Vector3 leftTopPoint;
  engine::Vector3 rightBottomPoint;
  int32_t levelsCount = 1;
  // What opens it to the player, if anything; in content it says its "class".
  Ref<IRequirement> requirement;

  virtual IRequirement* Requirement() { return requirement; }
  virtual bool IsAvailable() { return isAvailable; }
  // Without effect: only content says that.
  virtual void SetIsAvailable(bool) {}
  virtual Morvik::MapType MapType() { return mapType; }
  virtual std::string Path() { return path; }
  virtual engine::Vector3 LeftTopPoint() { return leftTopPoint; }
  virtual engine::Vector3 RightBottomPoint() { return rightBottomPoint; }
  virtual int32_t LevelsCount() { return levelsCount; }
  const std::string& TipsPrefix() const { return tipsPrefix; }
  int32_t TipsCount() const { return tipsCount; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
