#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// What stands below its object is for developers: players don't get it.
class DevelopmentOnly : public engine::Component {
 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
