#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik::PELLOCK {

// Lays a road from pieces, one behind the other along z. A section is a start piece, inner pieces until all
// cars have room, an end piece, and a piece of road without slots. Behind the last one stands a workshop.
//
// The children "end_point" of a piece are its slots, and the last of them is where the next piece begins.
// Children "cam" are points for a camera.
class LevelGenerator : public BehaviourBase {
 public:
  using Pieces = std::vector<Ref<engine::SceneObject>>;
  using Slots = std::vector<Ref<engine::Transform>>;

  bool generateOnStart = false;
  int32_t defaultCarsCount = 5;
  Ref<engine::Transform> root;  // of all pieces
  int32_t sectionCount = 5;
  // Of these, all but the roads have a SectionController.
  Pieces startItems, innerItems, endItems, roads;
  ReferenceGetter finalPart{ReferenceType::Workshop, ""};

  // In place of the road that is there.
  void Generate(int32_t unitsCount);
  // Adds a section for so many cars; with a large end piece, those behind it have room for one more.
  Pieces SectionGenerate(int32_t& count, int32_t sectionIndex);
  void Clear();

  // The slots of each section. Those of the workshop belong to the last one.
  const std::vector<Slots>& Points() const { return endPoints_; }
  // With that of the workshop.
  int32_t SectionCount() const { return static_cast<int32_t>(sections_.size()); }
  // 0 and none for what isn't there.
  int32_t PointsCount(int32_t sectionIndex) const;
  engine::Transform* GetPoint(int32_t sectionIndex, int32_t pointIndex) const;
  int32_t CameraPointsCount() const { return static_cast<int32_t>(camPoints_.size()); }
  engine::Transform* GetCameraPoint(int32_t index) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override { Clear(); }

 private:
  static int32_t SizeOf(engine::SceneObject* piece);
  // Any of those that take at most so much room; none, and a line in the log, when there is none.
  static engine::SceneObject* PickFitting(const Pieces& pieces, int32_t room, const char* kind);
  engine::SceneObject* CreateItem(engine::SceneObject* piece, bool hasSlots);

  float width_ = 0;  // where the next piece begins
  std::vector<Pieces> sections_;
  std::vector<Slots> endPoints_;
  Slots camPoints_;
};

}  // namespace Morvik::PELLOCK
