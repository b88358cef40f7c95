#pragma once

#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

// The parts of the screen in which a picture differs from the last one. Only these are drawn anew, which
// without a graphics card takes most of the time.
class ChangedAreas {
 public:
  // In whole pixels. A few may overlap. The whole screen where a change may be seen anywhere: that
  // of the viewer, say.
  static std::vector<Rect> Between(const DrawList& before, const DrawList& now);
  // Only the steps that show something there, and of their meshes only those that do. The shadow map still
  // has the shadows of the last picture: it gets those that have changed.
  static std::vector<DrawList::Step> StepsIn(const DrawList& before, const DrawList& now,
                                             const std::vector<Rect>& areas);
};

}  // namespace engine
