#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Makes the image beside it show the skin that the player wears.
class WornSkin : public BehaviourBase {
 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Refresh();
};

}  // namespace Morvik
