#pragma once

#include <functional>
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
  // For a line about this very moment: what it says is no longer true, so it needn't come any more.
  std::function<bool()> isOver = {};
  // It asks for a press that only counts until then, or belongs to a sign, so it must not stay any longer.
  bool leavesWhenOver = false;
  // It says why the player can't act, and takes the place of whatever he reads at that moment.
  bool comesAtOnce = false;

  Params Payload() const {
    Params payload = {textKey, name, seconds, color};
    if (isOver) payload.Add(isOver);
    if (leavesWhenOver || comesAtOnce) payload.Add(leavesWhenOver);
    if (comesAtOnce) payload.Add(comesAtOnce);
    return payload;
  }
  static InformerLine Read(const Params& payload) {
    return {payload.Get<std::string>(),  payload.Get<engine::Color>(),         payload.Get<float>(),
            payload.Get<std::string>(1), payload.Get<std::function<bool()>>(), payload.Get<bool>(),
            payload.Get<bool>(1)};
  }
};

}  // namespace Morvik
