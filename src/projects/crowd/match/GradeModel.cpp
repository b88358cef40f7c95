/*
 * Switches a unit's models so that just the set belonging to its grade is active.
 */
#include "projects/crowd/match/GradeModel.h"

#include <algorithm>

#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "projects/crowd/match/GradeSettings.h"

namespace Morvik {

// Applies the grade from the described field, so the models agree with it from the start.
void GradeModel::WhenStarted() { Set(currentGrade); }

void GradeModel::Set(int32_t grade) {
  currentGrade = grade;
  // Index of the grade to show: with three grades, 0 gives -1, which matches none, 2 gives 1, and
  // 5 is held at 3 and gives 2. currentGrade itself keeps the 5.
  const int32_t active = std::clamp(grade, 0, static_cast<int32_t>(grades.size())) - 1;
  for (int32_t i = 0; i < std::ssize(grades); i++) grades[i]->SetActive(i == active);
}

std::vector<Ref<engine::Renderer>> GradeModel::Models() const {
  std::vector<Ref<engine::Renderer>> models;
  for (const GradeSettings* grade : grades) {
    models.insert(models.end(), grade->Models().begin(), grade->Models().end());
  }
  return models;
}

void GradeModel::Describe(engine::Type& type) {
  type.Field("currentGrade", &GradeModel::currentGrade);
  type.Field("grades", &GradeModel::grades);
}
ENGINE_TYPE(GradeModel)

}  // namespace Morvik
