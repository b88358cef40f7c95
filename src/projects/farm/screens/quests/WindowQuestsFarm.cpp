/*
 * Runs the quest page: it creates the quest items, has the farm check its quests every second and
 * counts collected quests as marks towards a timed bonus. An item's OnQuestCollected raises the
 * stored count, and the subscription from WhenStarted redraws the marks when it changes. With nine
 * marks the button can be pressed, which buys the bonus and sets the count back to 0. Count and
 * bonus are read through their references each time, so the window has no copy to keep in step.
 */
#include "projects/farm/screens/quests/WindowQuestsFarm.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/quests/ItemQuest.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

constexpr int64_t allMarks = 9;
constexpr engine::Color lit{62 / 255.0f, 188 / 255.0f, 73 / 255.0f, 1};
constexpr engine::Color unlit{236 / 255.0f, 229 / 255.0f, 213 / 255.0f, 1};
constexpr float faintTick = 0.12f;

}  // namespace

void WindowQuestsFarm::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  CallRepeatedly("Update1s", 0, 1);
  UTExtensions::SafeAnimate(cat, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(dog, UIAnimationEvent::Open);
  ExtensionMethods::SafeSubscribe(longRainbow, this, &WindowQuestsFarm::DrawMarks);
  ExtensionMethods::SafeSubscribe(bonusRainbow, this, &WindowQuestsFarm::DrawTexts);
  UTExtensions::SafeSetPress(rainbowButton, this, &WindowQuestsFarm::StartRainbow);
  // Draws the marks that are already there, without waiting for the count to change.
  DrawMarks();
}

void WindowQuestsFarm::Update1s() {
  Farm()->QuestsCheck(Payer());
  DrawTexts();
}

void WindowQuestsFarm::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  // Items are created at the first showing and reused later. A reused one is only initialized
  // again, which forces a full redraw; subscribing it again as well could count one quest twice.
  for (int32_t i = 0; i < DataQuestsFarm::places; i++) {
    if (i < std::ssize(items_)) {
      items_[i]->Initialize({i});
      continue;
    }
    auto* item = ExtensionMethods::Create<ItemQuest>(UIItemType::ItemQuest, itemsParent, {i});
    // The places after this one stay empty for now; the next showing tries again from here, as
    // items_ has not grown.
    if (!item) return;
    item->OnQuestCollected.Add(this, &WindowQuestsFarm::OnCollected);
    items_.push_back(item);
  }
}

// The rainbow

int64_t WindowQuestsFarm::Marks() {
  auto* marks = longRainbow.GetData<DataLong>();
  // A missing count is treated as no marks, so the button stays off.
  return marks ? marks->Value() : 0;
}

void WindowQuestsFarm::OnCollected() {
  auto* marks = longRainbow.GetData<DataLong>();
  // The count stops at nine: quests collected while the full row waits for its button are not
  // saved up for the next rainbow.
  if (marks && marks->Value() != allMarks) marks->Increment(1);
}

void WindowQuestsFarm::StartRainbow() {
  auto* rainbow = bonusRainbow.GetData<DataTimeBonus>();
  // Buy stands last so that it is tried only with all marks, and the marks are given up only if it
  // succeeds. The count needs no check below, since Marks would have returned 0 without it.
  if (Marks() < allMarks || !rainbow || !rainbow->Buy(Payer(), false, {})) return;
  longRainbow.GetData<DataLong>()->Set(int64_t{0});
  DrawTexts();
}

// With 4 marks, checkers 0 to 3 are lit with a full tick, and the rest are unlit with a faint one.
// The button and its background follow the whole row.
void WindowQuestsFarm::DrawMarks() {
  const int64_t marks = Marks();
  for (int32_t i = 0; i < std::ssize(checkers); i++) {
    engine::Image* mark = checkers[i];
    ExtensionMethods::SafeSetColor(mark, i < marks ? lit : unlit);
    engine::Image* tick =
        mark->transform->ChildCount() > 0 ? mark->transform->Child(0)->object->Get<engine::Image>() : nullptr;
    ExtensionMethods::SafeSetAlpha(tick, i < marks ? 1 : faintTick);
  }
  const bool isComplete = marks >= allMarks;
  UTExtensions::SafeSetInteractable(rainbowButton, isComplete);
  ExtensionMethods::SafeSetColor(rainbowBgr, isComplete ? lit : unlit);
  if (!rainbowButtonView) return;
  if (!isComplete) return rainbowButtonView->StopCyclicAnimations();
  // This can run again while the button is already moving, so the animation is started only if it
  // isn't among the running ones.
  if (std::ranges::count(rainbowButtonView->CyclicStarted(), UIAnimationEvent::Open) == 0)
    rainbowButtonView->PlayAnimation(UIAnimationEvent::Open);
}

void WindowQuestsFarm::DrawTexts() {
  auto* rainbow = bonusRainbow.GetData<DataTimeBonus>();
  // A missing bonus counts as no time left. While time is left, the title turns into the
  // countdown, which moves on because Update1s calls this every second.
  const double left = rainbow ? rainbow->Left()->current : 0;
  const TimeStyle style{.periodsCount = 4, .shortening = true};
  ExtensionMethods::SafeSetText(
      rainbowText, ExtensionMethods::Translate(left > 0 ? "quests_rainbow_active" : "quests_rainbow_text"));
  ExtensionMethods::SafeSetText(rainbowTitle, left > 0 ? ExtensionMethods::GetTimeString(left, style)
                                                       : ExtensionMethods::Translate("quests_rainbow_title"));
}

void WindowQuestsFarm::Describe(engine::Type& type) {
  type.Field("cat", &WindowQuestsFarm::cat);
  type.Field("dog", &WindowQuestsFarm::dog);
  type.Field("itemsParent", &WindowQuestsFarm::itemsParent);
  type.Field("rainbowText", &WindowQuestsFarm::rainbowText);
  type.Field("rainbowTitle", &WindowQuestsFarm::rainbowTitle);
  type.Field("checkers", &WindowQuestsFarm::checkers);
  type.Field("rainbowBgr", &WindowQuestsFarm::rainbowBgr);
  type.Field("longRainbow", &WindowQuestsFarm::longRainbow);
  type.Field("bonusRainbow", &WindowQuestsFarm::bonusRainbow);
  type.Field("rainbowButton", &WindowQuestsFarm::rainbowButton);
  type.Field("rainbowButtonView", &WindowQuestsFarm::rainbowButtonView);
  // CallRepeatedly in WhenStarted uses this name, so both have to be changed together.
  type.Method("Update1s", &WindowQuestsFarm::Update1s);
}
ENGINE_TYPE(WindowQuestsFarm)

}  // namespace Morvik
