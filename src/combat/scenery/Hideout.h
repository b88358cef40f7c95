#pragma once

#include "combat/scenery/HideoutSize.h"
#include "data/levels/MapTheme.h"
#include "media/resources/Resource.h"

namespace Morvik {

// A piece of cover in the catalogue of the hideouts.
class Hideout : public Resource {
 public:
  HideoutSize size = HideoutSize::Small;
  MapTheme theme = MapTheme::Military;  // a common one fits every map

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
