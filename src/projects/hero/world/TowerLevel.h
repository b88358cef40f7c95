#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class SpriteRenderer;
}

namespace Morvik {

class ReferenceTowerGradeHero;

// A block of the tower, with the weapon that it gives.
class TowerLevel : public BehaviourBase {
 public:
  ReferenceGetter tower{ReferenceType::Towers, "towers.main"};
  int32_t level = 0;                                   // 0 for the lowest block
  std::vector<Ref<engine::SpriteRenderer>> renderers;  // that show the weapon; none: all of the block
  Ref<engine::SceneObject> top;                        // the roof, on the highest block only
  Ref<engine::SceneObject> nextGrade;                  // the block above

  ReferenceTowerGradeHero* Grade() const { return grade_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  Ref<ReferenceTowerGradeHero> grade_;
};

}  // namespace Morvik
