/*
 * Shows and hides a window as the current page changes. A SetPage message reaches OnSetPage, which
 * settles the way back and calls Show; that leads to ProcessOpen or ProcessClose, and the animator
 * finishes the work through AnimationOpen and AnimationClose. Close usually hides nothing itself:
 * it requests the page to go back to, and the window hides when that page is set. onScreen changes
 * at the start of a transition, while lastIsClose remembers the last trigger, so that the end of
 * an outdated animation is ignored.
 */
#include "ui/windows/Window.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/messages/IEventsQueue.h"
#include "core/services/OptionalServices.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/TweenExtensions.h"
#include "ui/pages/WindowRequestType.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

namespace {

void PlayWindowSound(SoundGetter* getter, int32_t id, const Params& place) {
  if (getter && !getter->IsEmpty()) {
    getter->Play(place);
  } else {
    UIBase::PlaySound(id);
  }
}

// Another animation, that of a switch for example, may interrupt the closing one, whose end hides the window.
// So the window closes anew after each change of its animation. Its hiding ends the routine.
Routine CloseDespiteOthers(Window* window) {
  co_await NextFrame();
  // Read a frame after the trigger was set, as the state against which later changes are noticed.
  std::string state(window->animator ? window->animator->State() : "");
  while (!window->OnScreen() && window->animator) {
    if (window->animator->State() != state) {
      state = window->animator->State();
      window->animator->SetTrigger("Close");
    }
    co_await NextFrame();
  }
}

}  // namespace

void Window::WhenStarted() {
  // Requests overwrite pageOnClose, so the authored value is kept here for OnSetPage to restore.
  defaultPageOnClose = pageOnClose;
  if (!canvasGroup) canvasGroup = object->Get<engine::Group>();
  if (senders.empty()) senders = {StaticType::UI};
  if (pages.empty()) pages = {Page::Base};
  if (IsPlaying()) {
    Initialize();
    for (StaticType sender : senders) ExtensionsBase::AddSubscriber(sender, this);
    if (IUI* ui = UI()) AddSubscriber(ui);
  }
  if (closeWindowButton) closeWindowButton->clicked.Add(this, &Window::OnCloseWindowClick);
}

void Window::Initialize() {
  // onScreen starts as true, so this call gets past the check in Show. The flag below is set only
  // afterwards, which keeps this hide silent.
  if (hideOnStart) Show(false);
  firstHideComplete = true;
}

void Window::EachFrame() {
  if (!EscapeKey::IsReleased()) return;
  if (!onScreen || !enableEsc || pageOnClose == Page::None || !UI() || UI()->CurrentPage() != FirstPage())
    return;
  if (Morvik::DataTutorial* tutorial = DataTutorial(); tutorial && !tutorial->IsCompleted()) return;
  // Take comes last, so the key is asked for only when the window may really close: it is on its
  // own first page, has a page to go back to, and no tutorial is unfinished.
  if (EscapeKey::Take(FirstPage())) Close();
}

void Window::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) OnSetPage(parameters);
  if (message == Message::Back && onScreen && parameters.Get<Page>() == FirstPage()) Close();
}

void Window::OnSetPage(const Params& parameters) {
  const Page page = parameters.Get<Page>(), back = parameters.Get<Page>(1);
  const bool show = CheckPage(page);
  // Suppose the default is Base and a request has named page X as the way back. With keepsWayBack,
  // a later page Y leaves X in place, and only reaching X or Base restores the default. Without
  // it, the next opening that names no way back restores it.
  const bool isBack = page == pageOnClose || page == defaultPageOnClose;
  if (show && back != Page::None) {
    pageOnClose = back;
  } else if (keepsWayBack ? isBack : show) {
    pageOnClose = defaultPageOnClose;
  }
  // Such a request opens windows but closes none, so this one stays as it is.
  if (!show && parameters.Get<WindowRequestType>() == WindowRequestType::OnlyShow) return;
  Show(show, parameters);
}

bool Window::CheckPage(Page page) const { return std::ranges::count(pages, page) > 0; }

// Opening and hiding

void Window::Show(bool show, const Params& parameters) {
  // A repeated request ends here, before it can play sounds or send events again.
  if (onScreen == show) return;
  onScreen = show;
  isClosing_ = !show && object->IsActive();
  closing_.Stop();  // a close that was to come later belongs to the last opening
  if (show) {
    // Set before ProcessOpen, because AfterShow may close the window at once and ProcessClose then
    // compares the two frames.
    openedIn_ = engine::Client::Current().clock.Frame();
    ExtensionsBase::AddSubscriber(StaticType::Input, this);
    ProcessOpen(parameters);
  } else {
    closedIn_ = engine::Client::Current().clock.Frame();
    ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
    ProcessClose(parameters);
  }
}

void Window::ProcessOpen(const Params& parameters) {
  // Comes before AfterShow, so that overrides work on an active object and can start routines.
  // With an animator the alpha is left to AnimationOpen.
  object->SetActive(true);
  rectTransform->SetAnchoredPosition(anchoredPosition);
  if (alignToScreenSize) {
    rectTransform->SetAnchors({0, 0}, {1, 1});
    rectTransform->SetSizeDelta({0, 0});
  }
  AfterShow(parameters);
  if (!animator) return SetAlpha(1);
  if (!onScreen) return;  // AfterShow has closed it again
  lastIsClose = false;
  animator->ResetTrigger("Close");
  animator->SetTrigger("Open");
}

// Hides at once or through the animator. Opened and closed in frame 100, the window goes without
// an animation; closed in frame 101, it plays one, unless this is its first hide. AfterHide runs
// in both cases as the closing begins, so the object may still be visible then.
void Window::ProcessClose(const Params& parameters) {
  // Nobody has seen a window that closes in the frame in which it opened.
  if (std::exchange(firstStart, false) || !animator || openedIn_ == closedIn_) {
    object->SetActive(false);
    SetAlpha(0);
  } else {
    lastIsClose = true;
    animator->ResetTrigger("Open");
    animator->SetTrigger("Close");
    if (object->IsActive()) Start(CloseDespiteOthers(this));
  }
  AfterHide(parameters);
}

void Window::AnimationOpen() {
  if (!lastIsClose) SetAlpha(1);
}

void Window::AnimationClose() {
  // The window has been opened again since, and the end of the old closing must not hide it.
  if (!lastIsClose) return;
  SetAlpha(0);
  object->SetActive(false);
}

void Window::SetAlpha(float alpha) {
  if (canvasGroup) canvasGroup->alpha = alpha;
}

void Window::AfterShow(const Params&) {
  if (type != WindowType::None) ExtensionsBase::Event(StaticType::UI, Message::WindowOpened, {type});
  PlayWindowSound(soundShowGetter, soundShow, {transform->Position(), transform});
}

void Window::AfterHide(const Params&) {
  if (type != WindowType::None)
    ExtensionsBase::Event(StaticType::UI, Message::WindowClosed, {type, FirstPage()});
  // The queue is told even for a window without a type and at the first hide, unlike the event and
  // the sound.
  if (auto* queue = OptionalServices::EventsQueue()) queue->CloseWindow(FirstPage());
  if (firstHideComplete) PlayWindowSound(soundHideGetter, soundHide, {transform, transform->Position()});
}

// Going back

void Window::OnCloseWindowClick() {
  // The page may have changed during the press.
  const auto close = [this] {
    if (onScreen) Close();
  };
  if (!closeWindowButton) return close();
  TweenExtensions::TweenScale(closeWindowButton->transform, {this, close});
}

// The newest call wins: Close(2) followed by Close(5) closes five seconds after the second call. A
// delayed close of an inactive window is dropped.
void Window::Close(float timeout, const Params& parameters) {
  closing_.Stop();
  if (timeout <= 0) {
    CloseNow(parameters);
  } else if (object->IsActive()) {
    Start(CloseLater(timeout, parameters), &closing_);
  }
}

// The parameters are taken by value because the routine outlives the call, and a reference to the
// caller's argument could dangle after the wait.
Routine Window::CloseLater(float timeout, Params parameters) {
  co_await Seconds(timeout);
  CloseNow(parameters);
}

void Window::CloseNow(const Params& parameters) {
  if (pageOnClose != Page::None)
    return ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {pageOnClose});
  // Makes Show(false) pass its check even if the window already counts as hidden, so the hide is
  // carried out in full.
  onScreen = true;
  Show(false, parameters);
}

void Window::Describe(engine::Type& type) {
  type.Field("type", &Window::type);
  type.Field("pages", &Window::pages);
  type.Field("senders", &Window::senders);
  type.Field("hideOnStart", &Window::hideOnStart);
  type.Field("anchoredPosition", &Window::anchoredPosition);
  type.Field("alignToScreenSize", &Window::alignToScreenSize);
  type.Field("pageOnClose", &Window::pageOnClose);
  type.Field("keepsWayBack", &Window::keepsWayBack);
  type.Field("closeWindowButton", &Window::closeWindowButton);
  type.Field("soundShow", &Window::soundShow);
  type.Field("soundHide", &Window::soundHide);
  type.Field("soundShowGetter", &Window::soundShowGetter);
  type.Field("soundHideGetter", &Window::soundHideGetter);
  type.Field("animator", &Window::animator);
  type.Field("canvasGroup", &Window::canvasGroup);
  type.Field("enableEsc", &Window::enableEsc);
  type.Method("OnCloseWindowClick", &Window::OnCloseWindowClick);
  // Registered as methods because the animator calls these two at the ends of its animations.
  type.Method("AnimationOpen", &Window::AnimationOpen);
  type.Method("AnimationClose", &Window::AnimationClose);
}
ENGINE_TYPE(Window)

}  // namespace Morvik
