/*
 * Leads the player out of the loading page in answer to messages. A loaded profile calls ToNext,
 * which requests either the consent page or the base page; an agreement stores the consent and
 * calls ToNext again. hasLeft_ is set only on the way to the base page, after which further calls
 * do nothing.
 */
#include "projects/merge/screens/loading/WindowLoadingScreen.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "data/values/DataBool.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/merge/data/board/DataSlots.h"

namespace Morvik::UI {

void WindowLoadingScreen::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ProfileLoaded) ToNext();
  if (message == Message::LoadingProgress) LoadingProgress(parameters.Get<float>());
  if (message != Message::PrivatePolicyAgreed) return;
  // Stored before ToNext, which reads the same value and would otherwise request the consent page
  // again.
  if (auto* consent = GetData<DataBool>(ReferenceType::Bools, privatePolicyKey)) consent->Set(true);
  ToNext();
}

void WindowLoadingScreen::LoadingProgress(float progress) {
  ExtensionMethods::SafeSetValue(loadingProgressSlider, progress);
}

void WindowLoadingScreen::ToNext() {
  // A copy from the backend is announced like the first load, and would take the player from wherever he is.
  if (hasLeft_) return;
  auto* consent = GetData<DataBool>(ReferenceType::Bools, privatePolicyKey);
  const bool asks = consent && !consent->Value();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {asks ? Page::PrivacyPolicy : Page::Base});
  // Leaves hasLeft_ false while the question is open, so that the agreement can still lead on.
  if (asks) return;
  hasLeft_ = true;
  OfferOfflineEarning();
}

void WindowLoadingScreen::OfferOfflineEarning() {
  Morvik::DataTutorial* tutorial = DataTutorial();
  auto* slots = GetDatas<DataSlots>(ReferenceType::Slots);
  if (!slots || !tutorial || !tutorial->IsCompleted() || slots->GetOfflineEarningValue() <= 0) return;
  // Not on this window, which hides now.
  if (Coroutines()) Coroutines()->StartStaticCoroutine(this, OfflineEarningRoutine());
}

Routine WindowLoadingScreen::OfflineEarningRoutine() {
  // Waiting for the end of the frame puts this request after the one for the base page that ToNext
  // has just made.
  co_await engine::FrameEnd();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::OfflineEarning});
}

void WindowLoadingScreen::Describe(engine::Type& type) {
  type.Field("loadingProgressSlider", &WindowLoadingScreen::loadingProgressSlider);
  type.Field("privatePolicyKey", &WindowLoadingScreen::privatePolicyKey);
}
ENGINE_TYPE(WindowLoadingScreen)

}  // namespace Morvik::UI
