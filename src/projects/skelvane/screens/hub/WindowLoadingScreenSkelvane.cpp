/*
 * Turns progress messages into one climbing bar and rotates tips while the loading goes on.
 * Reaction feeds the bar and, at the first message of the backend, restarts the tips. ToNext plays
 * Actuate on the view, and the end of that animation leads through OnViewEventEnd to OnNext, which
 * chooses the page to request. The tips run in a routine of their own, which RestartTips stops and
 * starts.
 */
#include "projects/skelvane/screens/hub/WindowLoadingScreenSkelvane.h"

#include <cmath>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/start/WindowLoadingScreen.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

void WindowLoadingScreenSkelvane::WhenCreated() {
  WindowLoadingScreen::WhenCreated();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
}

void WindowLoadingScreenSkelvane::WhenStarted() {
  WindowLoadingScreen::WhenStarted();
  ExtensionMethods::SafeSetText(loadingProgressText, "");
  RestartTips();
  // Bound before Open is played, so that the end of Open is heard and Hold can follow it.
  UTExtensions::SafeSetComplete(view, this, &WindowLoadingScreenSkelvane::OnViewEventEnd);
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void WindowLoadingScreenSkelvane::AfterShow(const Params& parameters) {
  WindowLoadingScreen::AfterShow(parameters);
  RestartTips();
  if (auto* scene = parameters.Get<DataSceneBase>())
    ExtensionMethods::SafeSetText(mapName, ExtensionMethods::Translate(scene->Reference()->Name()));
}

void WindowLoadingScreenSkelvane::Reaction(Message message, const Params& parameters) {
  if (message != Message::LoadingProgress) return WindowLoadingScreen::Reaction(message, parameters);
  const float done = parameters.Get<float>();
  const bool isOfBackend = parameters.Get<bool>();
  // The device's files tell the player's language.
  if (isOfBackend && !std::exchange(isLanguageKnown_, true)) RestartTips();
  // With firstPercent at 0.3, device files half done give 0.15 and the backend half done gives
  // 0.65. The backend begins at 0.3, where the files ended, so the bar does not jump back.
  LoadingProgress(isOfBackend ? std::lerp(firstPercent, 1.0f, done) : firstPercent * done);
  ExtensionMethods::SafeSetText(loadingProgressText, parameters.Get<std::string>());
}

void WindowLoadingScreenSkelvane::ToNext(bool afterAgree) {
  if (afterAgree) {
    // The hub comes in one long frame. Meanwhile the player sees this page as it is now.
    Event(Message::RequestPage, {Page::LoadingScreen});
    ExtensionMethods::SafeSetText(loadingProgressText, ExtensionMethods::Translate("caption_loading"));
  }
  // When no animation is played, no end of Actuate would come to call OnNext, so it is called
  // here.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) OnNext();
}

void WindowLoadingScreenSkelvane::OnViewEventEnd(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) view->PlayAnimation(UIAnimationEvent::Hold);
  if (event == UIAnimationEvent::Actuate) OnNext();
}

void WindowLoadingScreenSkelvane::OnNext() {
  // A missing record counts as agreement and leads to startPage.
  dataPrivacyPolicy = GetData<DataBool>(ReferenceType::Bools, dataPrivacyBoolId);
  const bool hasAgreed = !dataPrivacyPolicy || dataPrivacyPolicy->Value();
  Event(Message::RequestPage, {hasAgreed ? startPage : Page::PrivacyPolicy});
}

// Tips

void WindowLoadingScreenSkelvane::RestartTips() {
  // Stopped first, or two rotations would write into the same text.
  helperPlay_.Stop();
  if (helperMessage && !helperMessageKeys.empty() && object->IsActive()) {
    Start(RotateTips(), &helperPlay_);
  } else {
    ExtensionMethods::SafeSetGOstate(helperMessage, false);
  }
}

std::string WindowLoadingScreenSkelvane::DrawTip() {
  // Refilled only when empty. A restart goes on with the keys that are left.
  if (fullKeys_.empty()) fullKeys_ = helperMessageKeys;
  const std::string tip =
      ExtensionMethods::Translate(ExtensionMethods::GetAtRandom(fullKeys_, 0, INT32_MAX, true));
  // Only the part before the first break is shown: "Run<br>Hide" gives "Run". Without a break,
  // find returns npos and the whole text stays.
  return tip.substr(0, tip.find("<br>"));
}

Routine WindowLoadingScreenSkelvane::RotateTips() {
  constexpr float secondsPerCharacter = 0.15f;
  helperMessage->SetText("");
  // A restart within this short wait uses up no tip.
  co_await RealSeconds(secondsPerCharacter);
  while (true) {
    if (const std::string tip = DrawTip(); !tip.empty()) helperMessage->SetText(tip);
    // The time on screen grows with the text: 40 characters stay for 6 seconds. The length is read
    // from the label, so it also fits when an empty tip has left the earlier text in place.
    co_await RealSeconds(secondsPerCharacter *
                         static_cast<float>(engine::Text::Length(helperMessage->Text())));
  }
}

void WindowLoadingScreenSkelvane::Describe(engine::Type& type) {
  type.Field("loadingProgressText", &WindowLoadingScreenSkelvane::loadingProgressText);
  type.Field("helperMessage", &WindowLoadingScreenSkelvane::helperMessage);
  type.Field("helperMessageKeys", &WindowLoadingScreenSkelvane::helperMessageKeys);
  type.Field("mapName", &WindowLoadingScreenSkelvane::mapName);
  type.Field("view", &WindowLoadingScreenSkelvane::view);
  type.Field("firstPercent", &WindowLoadingScreenSkelvane::firstPercent);
}
ENGINE_TYPE(WindowLoadingScreenSkelvane)

}  // namespace Morvik
