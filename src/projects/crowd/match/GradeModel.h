#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Renderer;
}

namespace Morvik {

class GradeSettings;

// Shows what belongs to the grade of a unit: its medals.
class GradeModel : public BehaviourBase {
 public:
  int32_t currentGrade = 0;
  std::vector<Ref<GradeSettings>> grades;  // the lowest first

  // From 1; 0 shows none, and one above the last shows the last.
  void Set(int32_t grade);
  void Increment() { Set(currentGrade + 1); }
  // Those of all grades.
  std::vector<Ref<engine::Renderer>> Models() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
