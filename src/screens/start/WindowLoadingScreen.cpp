/*
 * Shows the loading progress and, once the profile is there, decides where the player goes next.
 * ProfileLoaded and PrivatePolicyAgreed both lead to ToNext, which looks up the consent record
 * afresh and either lets the player on or sends him to the page of consent. Agreeing writes the
 * record first and then takes the same path again. With setPageOnNext off, no page is requested
 * here and LoadingScreenFinalized is the sole outcome.
 */
#include "screens/start/WindowLoadingScreen.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "screens/start/UserSteps.h"

namespace Morvik::COMMON {

namespace {

// The loading screen stays behind the question for consent, so the page itself never lacks a window.
void WarnIfNobodyAsks(const std::string& consentId) {
  // Loading screens are left out even if they answer to the page of consent, since they have no
  // way to ask; one other window that answers is enough.
  const auto asks = [](Window* window) {
    return !As<WindowLoadingScreen>(window) && window->CheckPage(Page::PrivacyPolicy);
  };
  if (std::ranges::any_of(engine::Client::Current().scenes.All<Window>(true), asks)) return;
  engine::Log::Fault(
      engine::Text::Format(
          "The catalogue has {0}, but no window asks for consent: add a file with the template "
          "UI/Windows/PrivacyPolicy to UI/Parts/Loading",
          consentId),
      engine::LogLevel::Warning);
}

}  // namespace

void WindowLoadingScreen::WhenStarted() {
  Window::WhenStarted();
  // The first page starts open: nobody has shown it.
  if (onScreen) Appear();
}

void WindowLoadingScreen::WhenDestroyed() {
  // Lets go of the picture, so that this image no longer refers to the sprite.
  if (backImage) backImage->SetSprite(nullptr);
}

void WindowLoadingScreen::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  Appear();
}

// Shared by both ways of becoming visible, so that a page that starts open sends its step just as
// a shown one does. The alpha is set because AfterHide leaves it at 0.
void WindowLoadingScreen::Appear() {
  ExtensionMethods::SafeSetAlpha(canvasGroup, 1);
  UserSteps::Send(0, "show_loading_screen");
}

void WindowLoadingScreen::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  ExtensionMethods::SafeSetAlpha(canvasGroup, 0);
}

void WindowLoadingScreen::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::LevelLoading || message == Message::LoadingProgress)
    LoadingProgress(parameters.Get<float>());
  if (message == Message::ProfileLoaded) ToNext(false);
  if (message == Message::PrivatePolicyAgreed) {
    // Has to be set before ToNext, which reads the value again and would otherwise ask for consent
    // once more.
    if (dataPrivacyPolicy) dataPrivacyPolicy->Set(true);
    ToNext(true);
  }
}

void WindowLoadingScreen::LoadingProgress(float progress) {
  ExtensionMethods::SafeSetValue(loadingProgressSlider, progress);
  // Cut off, not rounded: 0.999 shows as 99, so 100 doesn't appear before the progress reaches 1.
  // No percent sign is added here.
  ExtensionMethods::SafeSetText(percentText, engine::Text::Fixed(std::trunc(progress * 100), 0));
  ExtensionMethods::SafeSetFill(fillImage, progress);
}

void WindowLoadingScreen::ToNext(bool afterAgree) {
  dataPrivacyPolicy = GetData<DataBool>(ReferenceType::Bools, dataPrivacyBoolId);
  // A missing record counts as consent. Here the page is requested before LoadingScreenFinalized
  // goes out; in the other branch the message goes first. Whoever listens can't rely on one order
  // for both.
  if (!dataPrivacyPolicy || dataPrivacyPolicy->Value()) {
    if (setPageOnNext && startPage != Page::None)
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {startPage});
    // Reports Page::Base even when startPage is another page; afterAgree tells a fresh agreement
    // from a consent that was there already.
    ExtensionsBase::Reaction(StaticType::UI, Message::LoadingScreenFinalized, {Page::Base, afterAgree});
  } else {
    // This just logs a warning; the page of consent is requested all the same.
    if (setPageOnNext) WarnIfNobodyAsks(dataPrivacyBoolId);
    ExtensionsBase::Reaction(StaticType::UI, Message::LoadingScreenFinalized, {Page::PrivacyPolicy});
    if (setPageOnNext) ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::PrivacyPolicy});
  }
}

void WindowLoadingScreen::Describe(engine::Type& type) {
  type.Field("loadingProgressSlider", &WindowLoadingScreen::loadingProgressSlider);
  type.Field("fillImage", &WindowLoadingScreen::fillImage);
  type.Field("percentText", &WindowLoadingScreen::percentText);
  type.Field("dataPrivacyBoolId", &WindowLoadingScreen::dataPrivacyBoolId);
  type.Field("startPage", &WindowLoadingScreen::startPage);
  type.Field("backImage", &WindowLoadingScreen::backImage);
  type.Field("setPageOnNext", &WindowLoadingScreen::setPageOnNext);
}
ENGINE_TYPE(WindowLoadingScreen)

}  // namespace Morvik::COMMON
