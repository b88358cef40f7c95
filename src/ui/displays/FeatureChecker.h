#pragma once

#include <string>

#include "ui/pages/UIBase.h"

namespace engine {
class SceneObject;
class Type;
}  // namespace engine

namespace Morvik {

class DataFeature;

// Shows a part of the hub once a feature is open, and announces that.
class FeatureChecker : public UIBase {
 public:
  std::string dataId = "features.randomBonuses";
  Ref<engine::SceneObject> gameObjectActivate;
  bool showWindow = true;  // it is that page which marks the feature as announced
  bool showNotification = false;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  virtual void OnChanged();

  Link<DataFeature> dataFeature;

 private:
  bool isQueued_ = false;  // its page waits, or has been shown
};

}  // namespace Morvik
