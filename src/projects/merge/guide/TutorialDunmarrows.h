#pragma once

#include "core/services/StaticBehaviour.h"
#include "economy/tutorials/ITutorial.h"

namespace Morvik {

// The tutorial service of this game, whose guide is a panel that needs no registered elements.
class TutorialDunmarrows : public StaticBehaviour, public virtual ITutorial {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Tutorial; }
  bool IsComplete() override { return isComplete_; }
  void SetIsComplete(bool isComplete) { isComplete_ = isComplete; }
  // These raise NotImplemented.
  void AddTutorialItem(IItemTutorial* item) override;
  void RemoveTutorialItem(IItemTutorial* item) override;
  IItemTutorial* GetTutorialItem(const std::string& id) override;

 private:
  bool isComplete_ = false;
};

}  // namespace Morvik
