/*
 * Places three clouds of different size at random and waits for taps in falling order of size
 * until a timer runs out. AfterShow resets the score, places the clouds and starts Run. A wrong
 * tap, the third right tap and the timeout all lead to Finish, which stops the timer and sends the
 * score. The index of a cloud stands for its size, so `proper` simply counts down.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameCloud.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/sound/SoundGetter.h"
#include "ui/lists/IUIItemView.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// In degrees, and at least 15 from each of the others.
int32_t DrawAngle(const std::vector<int32_t>& others) {
  // Draws until an angle fits. An earlier cloud blocks at most 29 whole degrees, so two of them
  // leave free angles in this range of about 105. Four could block it all, and with five clouds
  // the loop might never end.
  while (true) {
    const int32_t angle = ExtensionMethods::GetRandom(-5, 100);
    if (std::ranges::none_of(others, [angle](int32_t other) { return std::abs(angle - other) < 15; }))
      return angle;
  }
}

}  // namespace

void WindowMiniGameCloud::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::LevelLoaded) statistics_.OnLevelLoaded("minigame_lucky", parameters);
}

void WindowMiniGameCloud::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  statistics_.launches++;
  Play(soundOpen);
  successes = 0;
  proper = clouds - 1;
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
  PlaceClouds();
  auto* ability = parameters.Get<Settings>();
  const auto counter = static_cast<float>(parameters.Get<int32_t>());
  // The time shrinks with the counter: a Spending of 3, a Duration of 0.2 and a counter of 5 leave
  // 2 seconds.
  Start(Run(ability ? ability->Get(SettingName::Spending)->current -
                          ability->Get(SettingName::Duration)->current * counter
                    : 1.5f),
        &timer_);
}

void WindowMiniGameCloud::PlaceClouds() {
  std::vector<int32_t> angles;
  for (int32_t i = 0; i < clouds; i++) {
    const float angle =
        static_cast<float>(angles.emplace_back(DrawAngle(angles))) / engine::Maths::radiansToDegrees;
    const auto size = static_cast<float>(90 + 30 * i);
    const float margin = size / 2 + 10;
    // The margin is taken off at both ends of the band. With the default radii the largest cloud,
    // 150 wide, has a margin of 85, and its centre lies between 785 and 915.
    const float radius =
        std::trunc(static_cast<float>(minRadius) + margin +
                   ExtensionMethods::GetRandomF(static_cast<float>(maxRadius - minRadius) - 2 * margin));
    IUIItemView* cloud = ShowItem(items, i, UIItemType::ItemMGCloud, itemsRoot, {i, OnItemClickCallback});
    if (!cloud) continue;
    cloud->View()->Rect()->SetAnchoredPosition({radius * std::cos(angle), radius * std::sin(angle)});
    cloud->View()->Rect()->SetSizeDelta({size, size});
  }
}

Routine WindowMiniGameCloud::Run(float time) {
  // A game that ends by taps stops this wait, so Finish isn't reached a second time from here.
  co_await Seconds(time);
  Finish();
}

void WindowMiniGameCloud::OnItemClick(int32_t index) {
  if (index != proper) {
    if (successes > 0) Play(soundFailure);  // without any, Finish plays it
    return Finish();
  }
  // A second tap on the same cloud is then a wrong one.
  proper--;
  successes++;
  UTExtensions::SafeAnimate(items[index]->View(), UIAnimationEvent::Click);
  Play(soundSuccess);
  if (successes == clouds) Finish();
}

void WindowMiniGameCloud::Finish() {
  // Comes first, so the timeout can't fire once the result is settled.
  timer_.Stop();
  if (successes == clouds) statistics_.successes++;
  for (IUIItemView* cloud : items) {
    if (cloud) cloud->Initialize({true});
  }
  if (successes == 0) Play(soundFailure);
  HideAfter(viewPanel, UIAnimationEvent::Close);
  // Goes out with 0 as well, after a timeout or a wrong first tap.
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameCloud, {successes});
}

void WindowMiniGameCloud::Describe(engine::Type& type) {
  type.Field("itemsRoot", &WindowMiniGameCloud::itemsRoot);
  type.Field("viewPanel", &WindowMiniGameCloud::viewPanel);
  type.Field("soundOpen", &WindowMiniGameCloud::soundOpen);
  type.Field("maxRadius", &WindowMiniGameCloud::maxRadius);
  type.Field("minRadius", &WindowMiniGameCloud::minRadius);
}
ENGINE_TYPE(WindowMiniGameCloud)

}  // namespace Morvik
