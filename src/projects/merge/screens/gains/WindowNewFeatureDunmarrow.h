#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Announces a part of the harbour that has just opened.
class WindowNewFeatureDunmarrow : public Window {
 public:
  Ref<engine::Image> featureIcon;
  Ref<engine::TextGraphic> featureName;

  static void Describe(engine::Type& type);

 protected:
  // Takes the path of its icon and the key of its name, and the feature where that isn't marked as shown yet.
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
