/*
 * Lists the players, moves a progress bar and changes tips while a match loads. AfterShow builds
 * the list, restarts the bar and gathers the keys of the tips in `fullKeys_`, from which
 * ShowHelpers draws. During a tutorial that has `lessonKeys`, these replace the general tips and
 * the map's own are left out. AfterHide destroys the list items.
 */
#include "projects/skelvane/screens/lobby/WindowPreLoadingScreenSkelvane.h"

#include <cstdint>

#include "core/helpers/ExtensionMethods.h"
#include "data/levels/ReferenceSceneBase.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Map.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "online/players/IPlayer.h"
#include "screens/start/UserSteps.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

void WindowPreLoadingScreenSkelvane::WhenStarted() {
  WindowPreLoadingScreen::WhenStarted();
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Close) Show(false);
  });
}

void WindowPreLoadingScreenSkelvane::AfterShow(const Params& parameters) {
  WindowPreLoadingScreen::AfterShow(parameters);
  auto players = parameters.Get<engine::Map<std::string, Ref<IPlayer>>>();
  // The second argument is the item's place in the list, from 0; it relies on AfterHide having
  // cleared the items of the last showing.
  for (auto [id, player] : players)
    items_.push_back(ExtensionMethods::Create(UIItemType::ItemPlayerLoadInfo, playerListPlace,
                                              {player.Get(), static_cast<int32_t>(items_.size())}));
  bar_.Stop();
  Start(MoveBar(), &bar_);
  // A copy, so that the map's tips are not added to the configured list.
  fullKeys_ = GeneralKeys();
  const ReferenceSceneBase* map = sceneData ? sceneData->Reference() : nullptr;
  if (map && !IsBeforeLesson()) {
    // The keys are the prefix and a number from 0: a count of 3 and the prefix "tip" give tip0,
    // tip1 and tip2.
    for (int32_t i = 0; i < map->tipsCount; i++) fullKeys_.push_back(map->tipsPrefix + std::to_string(i));
  }
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UserSteps::Send(6, "show_loading_scene");
}

void WindowPreLoadingScreenSkelvane::AfterHide(const Params& parameters) {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  WindowPreLoadingScreen::AfterHide(parameters);
  ListItem::DestroyAll(items_);
}

bool WindowPreLoadingScreenSkelvane::IsBeforeLesson() const {
  return !lessonKeys.empty() && IsTutorialRunning();
}

const std::vector<std::string>& WindowPreLoadingScreenSkelvane::GeneralKeys() const {
  return IsBeforeLesson() ? lessonKeys : helperMessageKeys;
}

// Follows `currentPercent_` by at most 0.015 a frame, so a jump of 0.3 is spread over about 20
// frames. The bar does not move back, and may pass its goal by less than one step.
Routine WindowPreLoadingScreenSkelvane::MoveBar() {
  for (float shown = 0;;) {
    co_await NextFrame();
    if (shown < currentPercent_) ExtensionMethods::SafeSetValue(loadingProgressSlider, shown += 0.015f);
  }
}

Routine WindowPreLoadingScreenSkelvane::ShowHelpers() {
  constexpr float secondsPerCharacter = 0.05f;
  ExtensionMethods::SafeSetText(helperMessage, "");
  co_await RealSeconds(0.15f);
  while (true) {
    // The refill has the general keys alone; the map's tips come from AfterShow.
    if (fullKeys_.empty()) fullKeys_ = GeneralKeys();
    const std::string tip =
        ExtensionMethods::Translate(ExtensionMethods::GetAtRandom(fullKeys_, 0, INT32_MAX, true));
    ExtensionMethods::SafeSetText(helperMessage, tip);
    // Longer tips stay longer: one of 60 characters is shown for 3 seconds.
    co_await RealSeconds(secondsPerCharacter * static_cast<float>(engine::Text::Length(tip)));
  }
}

void WindowPreLoadingScreenSkelvane::Describe(engine::Type& type) {
  type.Field("playerListPlace", &WindowPreLoadingScreenSkelvane::playerListPlace);
  type.Field("view", &WindowPreLoadingScreenSkelvane::view);
  type.Field("lessonKeys", &WindowPreLoadingScreenSkelvane::lessonKeys);
}
ENGINE_TYPE(WindowPreLoadingScreenSkelvane)

}  // namespace Morvik
