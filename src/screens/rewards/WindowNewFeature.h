#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataFeature;

// Base of the windows that announce a feature which has just opened.
class WindowNewFeature : public Window {
 public:
  Ref<engine::Image> featureIcon;
  Ref<engine::TextGraphic> featureName;

  static void Describe(engine::Type& type);

 protected:
  // By the path of its icon and the key of its name. The feature, if there is one, counts as shown from now
  // on.
  void Announce(DataFeature* feature, const std::string& icon, const std::string& name);
};

}  // namespace Morvik
