/*
 * Gives mini-games their common course of opening and closing, the keys Q and E, and helpers for
 * items, sounds and placing. ProcessOpen enters the window in a list kept with the current Client
 * and takes the keys if the game uses them; ProcessClose undoes both, so an override has to call
 * the base. A game ends through HideAfter, which marks the window as closing until the awaited
 * animation is done and then hides it.
 */
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/units/UseKeyLock.h"
#include "ui/lists/IUIItemView.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

struct OpenGames {
  std::vector<Link<MiniGameWindow>> windows;
};

std::vector<Link<MiniGameWindow>>& OpenWindows() { return engine::Client::Current().Of<OpenGames>().windows; }

}  // namespace

bool MiniGameWindow::IsAnyOpen() {
  // A link in the list can be empty and then doesn't count; ProcessClose sweeps such links out.
  return std::ranges::any_of(OpenWindows(), [](MiniGameWindow* window) { return window != nullptr; });
}

void MiniGameWindow::WhenStarted() {
  // Escape belongs to the HUD, and the way back of other windows leads to the hub.
  enableEsc = false;
  pageOnClose = Page::None;
  Window::WhenStarted();
}

void MiniGameWindow::Show(bool show, const Params& parameters) {
  // The window is still on screen while its last animation plays, so it is hidden first and then
  // shown with the new parameters.
  if (show && IsClosing()) Window::Show(false);
  Window::Show(show, parameters);
}

void MiniGameWindow::ProcessOpen(const Params& parameters) {
  // closingView_ is emptied before the animations are killed, so an end reported by the kill can't
  // hide the window that is just opening.
  UTExtensions::SafeKillAnimations(std::exchange(closingView_, nullptr));
  TakeKeys(UsesKeys());
  OpenWindows().emplace_back(this);
  Window::ProcessOpen(parameters);
}

void MiniGameWindow::ProcessClose(const Params& parameters) {
  UTExtensions::SafeKillAnimations(std::exchange(closingView_, nullptr));
  TakeKeys(false);
  std::erase_if(OpenWindows(), [this](MiniGameWindow* other) { return !other || other == this; });
  Window::ProcessClose(parameters);
}

void MiniGameWindow::EachFrame() {
  Window::EachFrame();
  if (!onScreen) return;
  engine::Client& client = engine::Client::Current();
  // Worked out before TakeKeys can change the state. Keys taken in frame 100 are ignored in that
  // frame and answer from 101 on; in the frame in which they are given up, a press still counts.
  const bool hadKeys = hasKeys_ && client.clock.Frame() != keysSinceFrame_;
  TakeKeys(UsesKeys());
  if (!hadKeys) return;
  const engine::Input& input = client.Of<engine::Input>();
  if (input.WasPressed(engine::Key::Q)) OnLeftKey();
  if (input.WasPressed(engine::Key::E)) OnRightKey();
}

void MiniGameWindow::TakeKeys(bool takes) {
  // Without a change it stops here, so the call in each frame doesn't renew keysSinceFrame_ and
  // thereby silence the keys.
  if (std::exchange(hasKeys_, takes) == takes) return;
  keysSinceFrame_ = engine::Client::Current().clock.Frame();
  UseKeyLock::Set(this, takes);
}

void MiniGameWindow::HideAfter(UTView* view, UIAnimationEvent event) {
  if (!onScreen) return;
  if (!view) return Show(false);
  closingView_ = view;
  closingEvent_ = event;
  // Removed first, so that a second call with the same view doesn't bind the handler twice.
  view->OnAnimationCompleted.Remove(this, &MiniGameWindow::OnClosingViewEnded);
  view->OnAnimationCompleted.Add(this, &MiniGameWindow::OnClosingViewEnded);
  view->PlayAnimation(event);
}

void MiniGameWindow::OnClosingViewEnded(UTView* view, UIAnimationEvent event) {
  // The handler stays bound after use and hears other animations of the view too, so only the
  // awaited pair of view and event may hide the window.
  if (view != closingView_ || event != closingEvent_) return;
  closingView_ = nullptr;
  Show(false);
}

void MiniGameWindow::PlaceOver(engine::Rectangle* child, const engine::Vector3& point, float lower) {
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!child || !camera) return;
  // The place is a share of the window's size: 0.5 and 0.25 in a window of 1000 by 600, with a
  // lower of 58, give 500 and 92.
  const engine::Vector2 place = ExtensionMethods::From3DToUI(point, camera), size = rectTransform->Size();
  child->SetAnchoredPosition({place.x * size.x, place.y * size.y - lower});
}

void MiniGameWindow::Play(SoundGetter* sound, const Params& place) {
  if (sound && !sound->IsEmpty()) sound->Play(place);
}

float MiniGameWindow::Delta() { return engine::Client::Current().clock.Delta(); }

IUIItemView* MiniGameWindow::ShowItem(Items& items, int32_t index, UIItemType type, engine::Transform* parent,
                                      const Params& parameters) {
  // An index past the end appends just one item, so fill the list in order: index 5 with three
  // items lands at 3.
  if (index >= std::ssize(items))
    return items.emplace_back(ExtensionMethods::Create<IUIItemView>(type, parent, parameters));
  if (items[index]) items[index]->Initialize(parameters);
  return items[index];
}

void MiniGameWindow::AnimateAll(const Items& items, UIAnimationEvent event) {
  for (IUIItemView* item : items) {
    if (item) UTExtensions::SafeAnimate(item->View(), event);
  }
}

void MiniGameWindow::Describe(engine::Type& type) {
  type.Field("soundSuccess", &MiniGameWindow::soundSuccess);
  type.Field("soundFailure", &MiniGameWindow::soundFailure);
}
ENGINE_TYPE(MiniGameWindow)

}  // namespace Morvik
