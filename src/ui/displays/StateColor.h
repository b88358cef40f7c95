#pragma once

#include "engine/maths/Color.h"
#include "engine/objects/Ref.h"
#include "ui/controls/ObjectState.h"

namespace Morvik {

class ColorGetter;

// The colour of one state. In content: ["Selected", ["", "positive"]].
class StateColor : public engine::Object {
 public:
  ObjectState state = ObjectState::None;
  Ref<ColorGetter> colorG;
  float imageAlpha = 1;  // in place of the colour's own

  engine::Color Color() const;
  float ImageAlpha() const { return imageAlpha; }
  ObjectState State() const { return state; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
