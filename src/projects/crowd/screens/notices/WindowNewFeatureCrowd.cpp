#include "projects/crowd/screens/notices/WindowNewFeatureCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/features/DataFeature.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::CROWD {

void WindowNewFeatureCrowd::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* feature = parameters.Get<DataFeature>();
  if (!feature) return;
  std::string name = parameters.Get<std::string>(1);
  std::string icon = parameters.Get<std::string>(2);
  if (ReferenceFeature* reference = feature->Reference()) {
    if (name.empty()) name = reference->Name();
    if (icon.empty()) icon = reference->Icon();
  }
  ExtensionMethods::SafeSetText(featureName, ExtensionMethods::Translate(name));
  ExtensionMethods::SafeSetSprite(featureIcon, icon);
  feature->SetShow();
}

void WindowNewFeatureCrowd::Describe(engine::Type& type) {
  type.Field("featureIcon", &WindowNewFeatureCrowd::featureIcon);
  type.Field("featureName", &WindowNewFeatureCrowd::featureName);
}
ENGINE_TYPE(WindowNewFeatureCrowd)

}  // namespace Morvik::CROWD
