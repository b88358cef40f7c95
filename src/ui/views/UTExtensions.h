#pragma once

#include <utility>
#include <vector>

#include "engine/ui/widgets/Button.h"
#include "ui/views/UTView.h"

namespace Morvik {

// For views and buttons that a template may leave out: nothing happens without them.
class UTExtensions {
 public:
  // Listens to a view's reports, or to a button's clicks: SafeSetComplete(buy, this, &Shop::OnBuy).
  template <class Owner, class Function>
  static void SafeSetComplete(UTView* view, Owner* owner, Function function) {
    if (view) view->OnAnimationCompleted.Add(owner, std::move(function));
  }
  template <class Owner, class Function>
  static void SafeSetComplete(engine::Button* button, Owner* owner, Function function) {
    if (button) button->clicked.Add(owner, std::move(function));
  }
  // The usual way of a button: a click plays the press, and the function is called when that has ended.
  template <class Owner, class Function>
  static void SafeSetPress(engine::Button* button, Owner* owner, Function function) {
    if (button) AddPress(button, engine::detail::ObjectOf(owner), {owner, std::move(function)});
  }

  static void SafeSetState(engine::Button* button, bool state);
  static void SafeSetInteractable(engine::Button* button, bool state);
  // Both say whether there was a view.
  static bool SafeAnimate(UTView* view, UIAnimationEvent event);
  static bool SafeKillAnimations(UTView* view);
  static void SafeAnimate(const std::vector<Ref<UTView>>& views, UIAnimationEvent event);

 private:
  static void AddPress(engine::Button* button, engine::Object* owner, const engine::Event<>& action);
};

}  // namespace Morvik
