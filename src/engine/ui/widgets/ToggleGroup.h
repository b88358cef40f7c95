#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Toggle;

// At most one of its toggles is on.
class ToggleGroup : public Component {
 public:
  // Whether the one that is on can be turned off, so that none is.
  bool allowsNone = false;

  // In the order in which they joined it.
  std::vector<Toggle*> Toggles() const;
  // The one that is on, or none.
  Toggle* Chosen() const;

  static void Describe(engine::Type& type);

 private:
  friend class Toggle;

  std::vector<Link<Toggle>> toggles_;
};

}  // namespace engine
