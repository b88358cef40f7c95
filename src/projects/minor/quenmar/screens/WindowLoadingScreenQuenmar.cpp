/*
 * Shows the progress of loading and then asks for the next page. SetStartPage may set startPage
 * before ToNext reads it, but a privacy policy not yet agreed to goes before any start page. The
 * main page is requested first, and a different start page a moment later by a routine of its own.
 */
#include "projects/minor/quenmar/screens/WindowLoadingScreenQuenmar.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "data/values/DataBool.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTView.h"

namespace Morvik::UI::QUENMAR {

using RUDevuz::UIAnimationEvent;

void WindowLoadingScreenQuenmar::Init() {
  WindowLoadingScreen::Init();
  if (!viewProgress) return;
  constexpr int32_t growth = 2;
  // The width has to be in the set before it is played, since it depends on the view's actual
  // rectangle.
  if (RUDevuz::UTAnimation* open = viewProgress->GetSet(UIAnimationEvent::Open))
    open->SetValueForItem(growth, {viewProgress->Rect()->Width(), 100, 0, 0});
  viewProgress->PlayAnimation(UIAnimationEvent::Open);
}

void WindowLoadingScreenQuenmar::LoadingProgress(float progress) {
  ExtensionMethods::SafeSetFill(progressBar, progress);
  // Cut, not rounded: 0.999 shows 99%, so 100% waits for the end.
  ExtensionMethods::SafeSetText(percentText, ExtensionMethods::Translate(localized) +
                                                 engine::Text::Fixed(std::trunc(progress * 100), 0) + "%");
}

void WindowLoadingScreenQuenmar::Reaction(Message message, const Params& parameters) {
  WindowLoadingScreen::Reaction(message, parameters);
  if (message == Message::SetStartPage) startPage = parameters.Get<Page>();
}

void WindowLoadingScreenQuenmar::ToNext(bool) {
  // Read anew at each call, whatever the argument says. Where there is no such value, the way goes
  // on as if agreed.
  dataPrivacyPolicy = GetData<DataBool>(ReferenceType::Bools, dataPrivacyBoolId);
  if (dataPrivacyPolicy && !dataPrivacyPolicy->Value())
    return Event(Message::RequestPage, {Page::PrivacyPolicy});
  // The main page takes the place of this window, so that the rest runs without it.
  const Page next = startPage;
  Event(Message::RequestPage, {Page::Base});
  if (next != Page::Base) Coroutines()->StartStaticCoroutine(this, GoOn(next));
}

// Static and with its own copy of the page, so it reads no member of the window that started it.
// The wait lets the request for the main page go first.
Routine WindowLoadingScreenQuenmar::GoOn(Page page) {
  co_await engine::Seconds(0.01f);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
}

void WindowLoadingScreenQuenmar::Describe(engine::Type& type) {
  type.Field("progressBar", &WindowLoadingScreenQuenmar::progressBar);
  type.Field("localized", &WindowLoadingScreenQuenmar::localized);
  type.Field("viewProgress", &WindowLoadingScreenQuenmar::viewProgress);
}
ENGINE_TYPE(WindowLoadingScreenQuenmar)

}  // namespace Morvik::UI::QUENMAR
