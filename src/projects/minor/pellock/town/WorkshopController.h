#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik::PELLOCK {

class DataWorkshop;

// Shows the parts that a workshop has got with its grades. It follows a workshop of the player, if it knows
// one.
class WorkshopController : public BehaviourBase {
 public:
  std::vector<Ref<engine::SceneObject>> gradeParts;  // by grade
  int32_t curGrade = -1;
  ReferenceGetter workshop;

  void Upgrade() { Upgrade(++curGrade); }
  // Adds the part of one grade, if it has one.
  void Upgrade(int32_t grade);
  void Disable();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Follow();

  Ref<DataWorkshop> record_;
};

}  // namespace Morvik::PELLOCK
