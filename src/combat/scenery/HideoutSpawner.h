#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/scenery/HideoutSize.h"
#include "combat/scenery/IHideoutSpawner.h"
#include "core/messages/Subscriber.h"
#include "data/levels/MapTheme.h"
#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Morvik {

// A place that may get a hideout when it is told Spawn. Its map has to send that.
class HideoutSpawner : public engine::Component, public Subscriber, public virtual IHideoutSpawner {
 public:
  int32_t group = -1;
  MapTheme theme = MapTheme::Common;  // a note for authors: the map's themes decide
  std::vector<HideoutSize> sizes = {HideoutSize::Small};
  float probability = 0.3f;
  engine::Color gizmosColor{0.5f, 0, 0, 1};

  void Spawn();

  int32_t Group() override { return group; }
  engine::Color GizmosColor() override { return gizmosColor; }
  engine::Vector3 Position() override;
  engine::Quaternion Rotation() override;
  HideoutSize RandomSize() override;
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
