#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {

class Toggle;

// At most one of its toggles is on.
class ToggleGroup : public Component {
 public:
  // Whether the one that is on can be turned off, so that none is.
  bool allowsNone = false;

  // Those that have joined it, in that order.
  const std::vector<Toggle*>& Toggles() const { return toggles_; }
  // The one that is on, or none.
  Toggle* Chosen() const;

  static void Describe(engine::Type& type);

 protected:
  void OnDestroy() override;

 private:
  friend class Toggle;

  std::vector<Toggle*> toggles_;
};

}  // namespace engine
