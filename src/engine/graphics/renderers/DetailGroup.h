#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Renderer;

// Shows one of several versions of a thing, the plainer the farther the camera is. While it is off, the
// finest one is shown.
class DetailGroup : public Component {
 public:
  struct Level {
    float distance = 0;  // metres from which on it is shown
    std::vector<Ref<Renderer>> renderers;

    static void Describe(engine::Type& type);
  };

  std::vector<Level> levels;  // the finest first. One without renderers hides the thing

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  void Show(size_t level);

  size_t shown_ = SIZE_MAX;
};

}  // namespace engine
