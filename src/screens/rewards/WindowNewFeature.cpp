/*
 * Fills a window with the icon and the translated name of a feature, then marks that feature as
 * shown; Announce does it all in one call, which a derived class has to make because it is
 * protected.
 */
#include "screens/rewards/WindowNewFeature.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/features/DataFeature.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowNewFeature::Announce(DataFeature* feature, const std::string& icon, const std::string& name) {
  ExtensionMethods::SafeSetSprite(featureIcon, icon);
  ExtensionMethods::SafeSetText(featureName, ExtensionMethods::Translate(name));
  if (feature) feature->SetShow();
}

void WindowNewFeature::Describe(engine::Type& type) {
  type.Field("featureIcon", &WindowNewFeature::featureIcon);
  type.Field("featureName", &WindowNewFeature::featureName);
}
ENGINE_TYPE(WindowNewFeature)

}  // namespace Morvik
