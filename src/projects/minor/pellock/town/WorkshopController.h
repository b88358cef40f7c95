#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik::PELLOCK {

// Shows the parts that a workshop has got with its grades.
class WorkshopController : public BehaviourBase {
 public:
  std::vector<Ref<engine::SceneObject>> gradeParts;  // by grade
  int32_t curGrade = -1;

  void Upgrade() { Upgrade(++curGrade); }
  // Adds the part of one grade, if it has one.
  void Upgrade(int32_t grade);
  void Disable();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::PELLOCK
