#pragma once

#include "ui/pages/ShapedPlace.h"

namespace Morvik {

// For pages that are made for a lying screen.
class UprightPlace : public ShapedPlace {
 public:
  static void Describe(engine::Type&) {}

 protected:
  bool IsFor(bool isLying) override { return !isLying; }
};

}  // namespace Morvik
