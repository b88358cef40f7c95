#pragma once

#include "data/references/ReferenceGetter.h"
#include "engine/scene/Component.h"

namespace Morvik {

class ReferenceAIPriority;

// Names the priorities of a bot.
class AIPrioritySettingsMono : public engine::Component {
 public:
  ReferenceGetter settings;

  ReferenceAIPriority* GetRef();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
