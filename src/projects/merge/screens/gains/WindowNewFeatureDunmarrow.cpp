#include "projects/merge/screens/gains/WindowNewFeatureDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/features/DataFeature.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowNewFeatureDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ExtensionMethods::SafeSetSprite(featureIcon, parameters.Get<std::string>());
  ExtensionMethods::SafeSetText(featureName, ExtensionMethods::Translate(parameters.Get<std::string>(1)));
  if (auto* feature = parameters.Get<DataFeature>()) feature->SetShow();
}

void WindowNewFeatureDunmarrow::Describe(engine::Type& type) {
  type.Field("featureIcon", &WindowNewFeatureDunmarrow::featureIcon);
  type.Field("featureName", &WindowNewFeatureDunmarrow::featureName);
}
ENGINE_TYPE(WindowNewFeatureDunmarrow)

}  // namespace Morvik
