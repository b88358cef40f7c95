/*
 * Turns an amount of energy into the index of one cell and asks the colour scheme for the colour
 * named after it.
 */
#include "projects/skelvane/screens/characters/EnergyCells.h"

#include <algorithm>
#include <string>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "media/colors/IColorScheme.h"

namespace Morvik {

engine::Color EnergyCells::Color(const std::string& prefix, const engine::Color& fallback) const {
  const int32_t last = std::max(static_cast<int32_t>(count_) - 1, 0);
  // With four cells, energy 0.5 fills 2 and picks index 1; empty energy is raised to index 0.
  const int32_t index = std::clamp(engine::Maths::RoundToInt32(cells_ - 1), 0, last);
  return BehaviourBase::ColorScheme()->GetColor(prefix + engine::ToText(index), fallback);
}

}  // namespace Morvik
