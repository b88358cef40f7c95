#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {

// Says which area the upper sides of the colliders on this object and below belong to. Without it they are
// "Walkable".
class NavigationArea : public Component {
 public:
  const std::string& Area() const { return area_; }
  void SetArea(std::string area);

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { WhenFieldsChanged(); }
  void WhenDisabled() override { WhenFieldsChanged(); }
  void WhenFieldsChanged() override;

 private:
  std::string area_ = "Walkable";
};

}  // namespace engine
