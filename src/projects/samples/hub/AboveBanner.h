#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// On a phone, moves its rectangle up to make room for the banner.
class AboveBanner : public BehaviourBase {
 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
