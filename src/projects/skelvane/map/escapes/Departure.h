#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/ITerms.h"

namespace Morvik {

class IUnitController;

// On the objective of something that leaves by itself with whoever is there by then. In its texts, {0} is how
// long that takes.
class Departure : public BehaviourBase, public virtual ITerms {
 public:
  // It will, in `Wait` seconds.
  virtual bool IsLeaving() const = 0;
  // In how many seconds, if whoever is there lets it leave as soon as he can.
  virtual float Earliest() { return Wait(); }
  // Whether it would take him along from where he is now.
  virtual bool Takes(IUnitController* unit) const = 0;
  std::string Fill(const std::string& text) override;
};

}  // namespace Morvik
