#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace engine {
class Camera;
}

namespace Morvik::WENDRAKE {

// Lets a camera of the scene draw where this rectangle lies on the screen.
class YardFrame : public BehaviourBase {
 public:
  std::string view;  // the name of the camera's object

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Ref<engine::Camera> camera_;
};

}  // namespace Morvik::WENDRAKE
