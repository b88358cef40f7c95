#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class DataAction;

// Shows a badge while any of some offers can be taken.
class WarningChecker : public BehaviourBase {
 public:
  Ref<engine::SceneObject> warningPlace;     // the badge
  std::vector<ReferenceGetter> dataToCheck;  // only actions among them count

  void UpdateState();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override { checkPlay_.Stop(); }

 private:
  Routine CheckEachSecond();

  std::vector<Link<DataAction>> actions_;
  Routine checkPlay_;
};

}  // namespace Morvik
