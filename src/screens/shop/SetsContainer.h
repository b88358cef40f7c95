#pragma once

#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "screens/shop/ISetsContainer.h"

namespace Morvik {

// The sets of a shooter's wardrobe.
class SetsContainer : public PlainService, public virtual ISetsContainer {
 public:
  std::vector<Ref<ICloakSet>> sets;

  Morvik::StaticType StaticType() override { return StaticType::SetsContainer; }
  std::string Description() override { return "[SetsContainer] "; }
  std::vector<Ref<ICloakSet>>& Sets() override { return sets; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
