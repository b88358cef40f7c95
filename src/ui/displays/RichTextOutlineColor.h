#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Sets the outline of the rich text on its object when it starts.
class RichTextOutlineColor : public engine::Component {
 public:
  engine::Color color = engine::Color::White();
  float thickness = 0;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
