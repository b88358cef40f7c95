#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Transform;
class Type;
}  // namespace engine

namespace Morvik {

// Lets an icon jump when its button is clicked.
class TopPreview : public engine::Component {
 public:
  Ref<engine::Transform> levelIcon;
  Ref<engine::Button> button;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  void Grow();
  void Shrink();
};

}  // namespace Morvik
