#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik::Samples {

// Lets a project use bundles without a server: at its creation it packs folders of the project's Bundles/
// into the place where the loader looks first.
class BundleInstaller : public BehaviourBase {
 public:
  std::vector<std::string> folders;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik::Samples
