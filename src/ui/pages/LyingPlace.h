#pragma once

#include "ui/pages/ShapedPlace.h"

namespace Morvik {

// For pages that are made for an upright screen.
class LyingPlace : public ShapedPlace {
 public:
  static void Describe(engine::Type&) {}

 protected:
  bool IsFor(bool isLying) override { return isLying; }
};

}  // namespace Morvik
