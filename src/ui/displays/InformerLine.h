#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Params.h"

namespace Morvik {

// The payload of InformerShow: a line for the log of the match.
struct InformerLine {
  std::string textKey;
  engine::Color color;
  float seconds = 2.5f;
  std::string name = {};  // of whom it tells: the {0} of its text; markup

  Params Payload() const { return {textKey, name, seconds, color}; }
  static InformerLine Read(const Params& payload) {
    return {payload.Get<std::string>(), payload.Get<engine::Color>(), payload.Get<float>(),
            payload.Get<std::string>(1)};
  }
};

}  // namespace Morvik
