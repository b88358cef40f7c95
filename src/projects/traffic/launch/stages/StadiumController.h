#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class StageLogic;

// All stages, of which one is shown.
class StadiumController : public BehaviourBase {
 public:
  std::vector<Ref<StageLogic>> stages;

  const std::vector<Ref<StageLogic>>& Stages() const { return stages; }
  // The stage with that name becomes the current one. For an unknown name there is none.
  StageLogic* GetStage(const std::string& id);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
