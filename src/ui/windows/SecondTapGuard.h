#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// For a button that costs something or starts an advert, on a page that may open where the player is tapping:
// the second tap on what was there before doesn't press it. Any other tap does, at once.
class SecondTapGuard : public engine::Component {
 protected:
  void WhenEnabled() override;
};

}  // namespace Morvik
