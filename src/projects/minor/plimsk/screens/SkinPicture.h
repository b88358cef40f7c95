#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::UI {

// The image of this object shows the skin that the rolling piece wears.
class SkinPicture : public BehaviourBase {
 protected:
  void WhenStarted() override;

 private:
  void Show();
};

}  // namespace Morvik::UI
