/*
 * Runs a matching game on a ring of five symbols that follows a point in the world. Each right tap
 * goes through Success, which reports it and calls Rebuild for the next turn; a wrong one goes
 * through Failure, which sets stopped. After a mistake with earlier successes the ring closes but
 * the window stays until OnComplete shows the level, or until a stop or the loss of the point
 * breaks off the wait. The same flag blocks taps and tells EachFrame whether a missing point still
 * has to end the game.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameCageDamage.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IManagedActionObject.h"
#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingName.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/IUIItemView.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/windows/Window.h"

namespace Morvik {

void WindowMiniGameCageDamage::Show(bool show, const Params& parameters) {
  // With the flag cleared, Window::Show doesn't take the window for one that is already open.
  if (show) onScreen = false;
  Window::Show(show, parameters);
}

void WindowMiniGameCageDamage::AfterShow(const Params& parameters) {
  // Must come before the base call, since it also unbinds: afterwards it would drop the object
  // just bound. It clears stopped as well, which the last game left set.
  Clear();
  WindowManagedAction::AfterShow(parameters);
  currentList = ExtensionMethods::GetRandomElements(icons, targets);
  UTExtensions::SafeAnimate(viewResult, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
  Rebuild();
}

void WindowMiniGameCageDamage::EachFrame() {
  WindowManagedAction::EachFrame();
  if (engine::Transform* point = interactive ? interactive->Point() : nullptr) {
    lastPos = point->Position();
  } else if (!stopped) {  // the survivor is gone
    // Zeroed so that Failure closes the window at once instead of waiting for a result. Failure
    // sets stopped, so this branch runs once.
    successes = 0;
    Failure();
  } else if (AwaitsResult()) {
    Interruption();
  }
  // Still runs when the point is gone, and the last known position keeps the closing views in
  // place.
  PlaceAtThing(panel, lastPos);
  if (viewResult) PlaceAtThing(viewResult->Rect(), lastPos);
}

void WindowMiniGameCageDamage::Rebuild() {
  // The offset runs from 1 to 4, so the remainder by 5 can't return to the same index. From 3 with
  // a random 2 it gives (3 + 1 + 2) % 5 = 1.
  currentIndex =
      (currentIndex + 1 + ExtensionMethods::GetRandom(targets - 1)) % targets;  // any but the last one
  ExtensionMethods::SafeSetSprite(arrow, currentList[currentIndex].Get());
  const auto panelRotation = static_cast<float>(ExtensionMethods::GetRandom(90, true));
  // A shuffle of all five indices, so the symbol to find is on the ring exactly once. The list
  // must hold as many numbers as targets.
  spawnedIcons = ExtensionMethods::GetRandomElements<int32_t>({0, 1, 2, 3, 4}, targets);
  // The angle has to be set before the animation plays. The items get the opposite angle, which
  // offsets the turn of the ring.
  if (UTAnimation* spin = viewItems->GetSet(UIAnimationEvent::Custom1))
    spin->SetValueForFirst(UTAnimation::Type::Spin, {0, 0, panelRotation, 0});
  viewItems->PlayAnimation(UIAnimationEvent::Custom1);

  constexpr float radius = 160;
  for (int32_t i = 0; i < targets; i++) {
    IUIItemView* item = ShowItem(items, i, UIItemType::ItemMiniGameCageDamage, itemsRoot,
                                 {i, OnItemClickCallback, -panelRotation, currentList[spawnedIcons[i]]});
    // Spreads the places evenly, 72 degrees apart: place 0 lies at (160, 0), place 1 at about (49,
    // 152).
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / targets;
    if (item) item->View()->Rect()->SetAnchoredPosition({radius * std::cos(angle), radius * std::sin(angle)});
  }
}

int32_t WindowMiniGameCageDamage::RightPlace() const {
  // Looks the index up in reverse: with places holding 3, 0, 4, 1, 2 and symbol 4 to find, the
  // answer is place 2.
  return static_cast<int32_t>(std::ranges::find(spawnedIcons, currentIndex) - spawnedIcons.begin());
}

void WindowMiniGameCageDamage::OnItemClick(int32_t index) {
  if (stopped) return;
  index == RightPlace() ? Success() : Failure();
}

void WindowMiniGameCageDamage::Success() {
  WindowManagedAction::Success();
  if (ability) {
    // The value is a fraction per success: 0.025 after three successes gives 0.025 * 300 = 7.5
    // percent.
    const float percent = AbilityValue(SettingName::Damage) * static_cast<float>(successes * 100);
    ExtensionMethods::SafeSetText(caption,
                                  DecimalMark::In(engine::ToText(ExtensionMethods::Round(percent, 2))) + "%");
  }
  // The object was told of the success above, and if that ended the game, no new turn may be
  // dealt.
  if (!stopped) Rebuild();
}

void WindowMiniGameCageDamage::Failure() {
  stopped = true;
  // The window settles its own state before the object hears of the failure, because that call may
  // lead straight back into OnComplete or OnObjectStop.
  successes > 0 ? AlphaWindow() : ShowLevelAndClose();
  WindowManagedAction::Failure();
}

void WindowMiniGameCageDamage::OnComplete(const std::vector<Ref<IActor>>&) {
  // The link is dropped together with setting stopped; otherwise EachFrame would take the missing
  // point for a lost survivor and wipe the successes.
  interactive = nullptr;
  stopped = true;
  ShowLevelAndClose();
}

// A use that is broken off gives no result, and a window that waited for one would block the use key for
// good.
void WindowMiniGameCageDamage::OnObjectStop(IManagedActionObject* obj, IActor* user) {
  // The base ignores a stop once stopped is set, so a waiting window has to call Interruption
  // directly.
  AwaitsResult() ? Interruption() : WindowManagedAction::OnObjectStop(obj, user);
}

void WindowMiniGameCageDamage::Interruption() {
  stopped = true;
  // Closes the ring without the result view, even after successes.
  HideAfter(viewPanel, UIAnimationEvent::Close);
}

void WindowMiniGameCageDamage::ShowLevelAndClose() {
  ExtensionMethods::SafeSetGOstate(caption, ability != nullptr);
  // Without an ability there is no damage to show, so the caption is hidden and the icon is made
  // taller, 180 instead of 120.
  if (auto* lock = lockIcon ? lockIcon->object->Get<engine::Rectangle>() : nullptr)
    lock->SetSizeDelta({lock->SizeDelta().x, ability ? 120.0f : 180.0f});
  ExtensionMethods::SafeSetText(textLevel, ExtensionMethods::GetNumberRim(successes));
  CloseWithResult(viewPanel, viewResult);
}

void WindowMiniGameCageDamage::Describe(engine::Type& type) {
  type.Field("panel", &WindowMiniGameCageDamage::panel);
  type.Field("viewPanel", &WindowMiniGameCageDamage::viewPanel);
  type.Field("viewResult", &WindowMiniGameCageDamage::viewResult);
  type.Field("viewItems", &WindowMiniGameCageDamage::viewItems);
  type.Field("itemsRoot", &WindowMiniGameCageDamage::itemsRoot);
  type.Field("arrow", &WindowMiniGameCageDamage::arrow);
  type.Field("caption", &WindowMiniGameCageDamage::caption);
  type.Field("lockIcon", &WindowMiniGameCageDamage::lockIcon);
  type.Field("textLevel", &WindowMiniGameCageDamage::textLevel);
  // currentList is drawn from these at each opening, so fewer than five would leave Rebuild
  // indexing past its end.
  type.Field("icons", &WindowMiniGameCageDamage::icons);
}
ENGINE_TYPE(WindowMiniGameCageDamage)

}  // namespace Morvik
