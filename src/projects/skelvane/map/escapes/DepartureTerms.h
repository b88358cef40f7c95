#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/ITerms.h"

namespace Morvik {

class IActor;
class InteractiveSimpleProcessorTimer;

// On the objective of a craft that leaves once, with everybody who is on board by then. In its texts, {0} is
// how long that takes. The others are called as soon as the first one boards.
class DepartureTerms : public BehaviourBase, public virtual ITerms {
 public:
  Ref<InteractiveSimpleProcessorTimer> boarding;
  std::string call;  // the key of a text

  // Somebody is on board.
  bool IsLeaving() const;
  std::string Lack() override { return IsLeaving() ? ".leaving" : ""; }
  float Wait() override;
  std::string Fill(const std::string& text) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnBoarded(IActor* actor);
};

}  // namespace Morvik
