/*
 * Works out how far a board must grow on a screen higher than the painted background, and scales
 * it.
 */
#include "projects/farm/board/BoardScale.h"

#include <algorithm>
#include <cmath>

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "engine/device/Screen.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "projects/farm/data/season/ReferenceFarm.h"

namespace Morvik {

float BoardScale::Factor() {
  const float screen = engine::Client::Current().Of<engine::Screen>().Size().y;
  const auto* farm = ExtensionsBase::GetRefs<ReferenceFarm>(ReferenceType::Farm);
  // Drops the fraction of the difference, so less than one unit causes no scaling: screen 1000.5
  // and background 1000 give exactly 1. Screen 1200 and background 1000 give 1.2.
  const float painted = screen + std::trunc(farm->backgroundSize.y - screen);
  return painted > 0 ? std::max(screen / painted, 1.f) : 1;
}

void BoardScale::Apply(engine::Transform* board) {
  const float factor = Factor();
  board->SetLocalScale({factor, factor, 1});
}

}  // namespace Morvik
