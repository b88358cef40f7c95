#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// The sign about changing weapons: what is below it is shown only while the hero has another one to change
// to.
class WeaponsSign : public BehaviourBase {
 protected:
  void WhenStarted() override { Refresh(); }
  void EachFrame() override { Refresh(); }

 private:
  void Refresh();
};

}  // namespace Morvik
