#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::CROWD {

// Congratulates on a feature that has opened. It gets the feature; a second and a third text take the place
// of its name and its picture.
class WindowNewFeatureCrowd : public Window {
 public:
  Ref<engine::Image> featureIcon;
  Ref<engine::TextGraphic> featureName;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::CROWD
