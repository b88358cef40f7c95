#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Objects that are switched off below a quality level.
struct QualityEnablerSet {
  std::string name = "high";
  std::vector<Ref<engine::SceneObject>> gameObjects;
  int32_t quality = 1;  // the lowest that keeps them

  void Check(int32_t currentQuality) const;

  static void Describe(engine::Type& type);
};

// Components that are destroyed below a quality level.
struct QualityEnablerSetComponent {
  std::string name = "high";
  std::vector<Ref<engine::Component>> components;
  int32_t quality = 0;

  void Check(int32_t currentQuality) const;

  static void Describe(engine::Type& type);
};

// At its start it takes away what the device is too slow for. Nothing comes back when the level rises.
class QualityEnabler : public BehaviourBase {
 public:
  std::vector<QualityEnablerSet> sets;
  std::vector<QualityEnablerSetComponent> setsComponents;

  // For authoring: one set, with its own object.
  void Reset();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
