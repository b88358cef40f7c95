#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

// The windows of the current project as they are authored, for checks of its content: the templates in all
// parts of its UI, also in those of other scenes. The open scene must have the UI service.
class UIParts {
 public:
  struct Template {
    std::string path;  // "UI/Parts/Base/Shop"
    Ref<engine::SceneObject> object;
  };

  UIParts();

  // Use Client::Of.
  std::vector<Template> templates;
};

}  // namespace Morvik
