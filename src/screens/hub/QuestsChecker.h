#pragma once

#include "ui/displays/FeatureChecker.h"

namespace engine {
class SceneObject;
class Type;
}  // namespace engine

namespace Morvik {

class DataQuests;

// Also lights a badge while the reward of a quest waits.
class QuestsChecker : public FeatureChecker {
 public:
  Ref<engine::SceneObject> iconHasCompleted;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void OnChanged() override;

 private:
  void UpdateBadge();

  Link<DataQuests> dataQuests_;
};

}  // namespace Morvik
