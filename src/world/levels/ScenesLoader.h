#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

// At its start it opens the first scene of bundles that come with the build.
class ScenesLoader : public BehaviourBase {
 public:
  std::vector<std::string> pathToScenes;  // files in the project's StreamingAssets

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
