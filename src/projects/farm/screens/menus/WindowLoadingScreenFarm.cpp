#include "projects/farm/screens/menus/WindowLoadingScreenFarm.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"

namespace Morvik {

void WindowLoadingScreenFarm::Reaction(Message message, const Params& parameters) {
  WindowLoadingScreen::Reaction(message, parameters);
  if (message == Message::SetStartPage) startPage = parameters.Get<Page>();
}

void WindowLoadingScreenFarm::LoadingProgress(float progress) {
  ExtensionMethods::SafeSetFill(progressBar, progress);
  const auto percent = static_cast<int32_t>(progress * 100);
  ExtensionMethods::SafeSetText(percentText,
                                ExtensionMethods::Translate(localized) + std::to_string(percent) + "%");
}

// The profile is announced again when the backend has sent its copy. By then the player is anywhere.
void WindowLoadingScreenFarm::ToNext(bool) {
  if (hasLeft_) return;
  dataPrivacyPolicy = GetData<DataBool>(ReferenceType::Bools, dataPrivacyBoolId);
  if (dataPrivacyPolicy && !dataPrivacyPolicy->Value()) return FarmPages::Request({Page::PrivacyPolicy});
  hasLeft_ = true;
  FarmPages::Request({Page::Base});
  if (startPage != Page::Base) Coroutines()->StartStaticCoroutine(this, OpenLater(startPage));
}

// The board has to be there first, and this window is gone by then.
Routine WindowLoadingScreenFarm::OpenLater(Page page) {
  co_await Seconds(0.01f);
  FarmPages::Request({page});
}

void WindowLoadingScreenFarm::Describe(engine::Type& type) {
  type.Field("progressBar", &WindowLoadingScreenFarm::progressBar);
  type.Field("localized", &WindowLoadingScreenFarm::localized);
}
ENGINE_TYPE(WindowLoadingScreenFarm)

}  // namespace Morvik
