/*
 * Turns area names into a bit mask at the first request and keeps it, so that names changed later
 * don't show.
 */
#include "units/navigation/NavigationMaskSettings.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"

namespace Morvik {

int32_t NavigationMaskSettings::Mask() {
  if (maskInt != -1) return maskInt;
  maskInt = 0;
  for (const std::string& areaName : mask) {
    // Areas 0 and 3 give 1 | 8 = 9; an unknown name adds nothing.
    if (const int32_t area = engine::Navigation::FindArea(areaName); area >= 0) maskInt |= 1 << area;
  }
  return maskInt;
}

void NavigationMaskSettings::Describe(engine::Type& type) {
  type.Field("name", &NavigationMaskSettings::name);
  type.Field("team", &NavigationMaskSettings::team);
  type.Field("mask", &NavigationMaskSettings::mask);
}

}  // namespace Morvik
