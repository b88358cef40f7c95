#pragma once

#include <cstdint>
#include <string>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "projects/skelvane/screens/markers/WayAhead.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class IInterestPointAI;
class IUnitController;

// Leads a beginner among the survivors to the nearest thing of an objective, as long as he has no guide.
class ObjectivePointer : public BehaviourBase {
 public:
  Ref<engine::Rectangle> pointer;  // turns about the player's unit
  Ref<engine::Rectangle> icon;     // below it; stays upright
  std::string questID = "quests.fixMain";
  int64_t battlesCount = 5;  // until he has played more than these
  float nearby = 7;          // metres at which he sees the thing itself
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Watch();
  bool IsNeeded(IUnitController* unit);
  IInterestPointAI* Nearest(IUnitController* unit);
  void EachFrame() override;

  Link<IInterestPointAI> goal_;
  WayAhead way_;
};

}  // namespace Morvik
