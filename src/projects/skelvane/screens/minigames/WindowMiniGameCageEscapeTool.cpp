/*
 * Scrolls coloured marks past a fixed zone and turns timed presses into opened locks. AfterShow
 * takes level, lock count and earlier progress from the cage, starts the repeating Move tween and
 * lays the first marks. Press looks for a mark of its colour in the zone; without one it calls
 * Failure, otherwise it updates the chain, then calls Hit for the mark and Success for the score.
 * These steps share `moving`, which stays sorted from left to right because Spawn appends at a
 * growing lastPos. Clear kills the tweens before it destroys the marks they write to.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameCageEscapeTool.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/IManagedActionObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/pages/IUI.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Serves both as the distance of one Move leg and as the visible width, half of which MarkInZone
// takes as the centre of the zone.
constexpr float trackLength = 1000;
// Laid once per showing. Afterwards a mark is spawned just when another is destroyed, so this
// number holds, fading marks included.
constexpr int32_t marksOnStrip = 20;

// One for every two seconds of the rescue.
float LocksOf(ICage* cage) { return std::ceil(cage->InteractiveProcessor()->BaseTime()) / 2; }

// With a chance of 1 in `odds`, the gap between two marks grows by at least so much.
int32_t ExtraGap(int32_t odds, int32_t least) {
  return ExtensionMethods::GetRandom(odds) == 0 ? least + ExtensionMethods::GetRandom(10) : 0;
}

engine::Rectangle* RectOf(engine::Image* image) { return image->object->Get<engine::Rectangle>(); }
engine::Group* GroupOf(engine::Image* mark) { return mark->object->Get<engine::Group>(); }

bool IsOutOfPlay(IUnitController* unit) {
  using enum PlayerState;
  // A null entry counts as still in play.
  return unit && std::ranges::any_of(std::array{Imprisoned, Dead, Escaped, Disconnected},
                                     [unit](PlayerState state) { return unit->PlayerHasState(state); });
}

}  // namespace

void WindowMiniGameCageEscapeTool::WhenStarted() {
  WindowManagedAction::WhenStarted();
  UTExtensions::SafeSetComplete(button1, this, &WindowMiniGameCageEscapeTool::OnClick1);
  UTExtensions::SafeSetComplete(button2, this, &WindowMiniGameCageEscapeTool::OnClick2);
  UTExtensions::SafeSetComplete(buttonClose, this, &WindowMiniGameCageEscapeTool::ForceStop);
}

void WindowMiniGameCageEscapeTool::AfterShow(const Params& parameters) {
  stopped = false;
  // Without a current unit, the value from the last showing stays.
  if (IUnitController* followed = GameManager()->Current())
    parameter = static_cast<int32_t>(followed->GetSettingValue(SettingName::Fortitude));
  UTExtensions::SafeAnimate(viewPanelMain, UIAnimationEvent::Open);
  WindowManagedAction::AfterShow(parameters);
  if (auto* tool = As<InteractiveProcessorMGCageEscapeTool>(managedObject.Get()))
    tool->OnCageUpgraded().Add(this, &WindowMiniGameCageEscapeTool::OnCageUpgraded);

  ICage* cage = MyCage();
  // Without a cage the game runs at level 4 with 9 locks. With a BaseTime of 14.3, LocksOf gives
  // 15 / 2 = 7.5; a progress of 0.4 then means 3 open locks, and 8 icons are shown because the
  // count is rounded up.
  level = cage ? cage->CageLevel() : 4;
  // The progress is a rounded quotient, which may lie just below a whole number of locks.
  if (cage && managedObject)
    successes = static_cast<int32_t>(managedObject->Progress() * LocksOf(cage) + 1e-4f);
  // Comes after successes is set, since that decides which of the new icons appear as opened.
  AddLocksUpTo(cage ? static_cast<int32_t>(std::ceil(LocksOf(cage))) : 9);
  // 210 at level 1 and 180 at level 4. Failure never widens the zone beyond this.
  targetSizeMax = static_cast<float>(220 - 10 * level);
  target->SetSizeDelta({targetSizeMax, target->SizeDelta().y});

  Move();
  // The spot on the strip that now lies at the right edge. Clear leaves the strip where it
  // stopped, so with the strip at -400 the first mark goes to 1400, which is seen at 1000.
  lastPos = static_cast<int32_t>(trackLength - itemsParent->AnchoredPosition().x);
  for (int32_t i = 0; i < marksOnStrip; i++) Spawn();
}

void WindowMiniGameCageEscapeTool::AfterHide(const Params& parameters) {
  WindowManagedAction::AfterHide(parameters);
  Clear();
}

void WindowMiniGameCageEscapeTool::CloseWindow() {
  // Press ignores the buttons from here on, while the closing animation still runs.
  stopped = true;
  HideAfter(viewPanelMain, UIAnimationEvent::Close);
}

void WindowMiniGameCageEscapeTool::Clear() {
  // Has to happen while managedObject still points to the processor that AfterShow subscribed to.
  if (auto* tool = As<InteractiveProcessorMGCageEscapeTool>(managedObject.Get()))
    tool->OnCageUpgraded().Remove(this, &WindowMiniGameCageEscapeTool::OnCageUpgraded);
  WindowManagedAction::Clear();
  // Zeroed before UpdateUI, which hides both streak displays on these values.
  stepCounter = streakChain = streakTap = 0;
  UpdateUI();
  for (engine::SceneObject* icon : std::exchange(lockIcons_, {})) engine::Scenes::Destroy(icon);
  locks.clear();
  // Killing the Move tween also ends its chain, as the next leg starts from its completion.
  for (int32_t id : {std::exchange(tween, -1), std::exchange(tweenTarget, -1)}) TweenEngine()->Kill(id);
  // The fades write to the groups of marks through plain pointers, so they must end before the
  // marks are destroyed below.
  for (int32_t id : std::exchange(disappearTweens, {})) TweenEngine()->Kill(id);
  // Those that were fading out are no longer in the list.
  for (engine::Transform* mark : std::vector(itemsParent->Children())) {
    // The template is spared because later Spawn calls copy it. The loop runs over a copy of the
    // children, so destroying them can't disturb it.
    if (mark != markTemplate->transform) engine::Scenes::Destroy(mark->object);
  }
  moving.clear();
}

void WindowMiniGameCageEscapeTool::UpdateUI() {
  ExtensionMethods::SafeSetGOstate(streakTapRect, IsStreakTap());
  ExtensionMethods::SafeSetGOstate(streakChainRect, IsStreakChain());
}

// The locks

ICage* WindowMiniGameCageEscapeTool::MyCage() {
  auto* cages = CagesContainer::Find();
  return unit && cages ? cages->GetMyCage(unit->DamageProcessor()) : nullptr;
}

void WindowMiniGameCageEscapeTool::AddLocksUpTo(int32_t count) {
  // Icons are added, never removed. With 3 successes, the first three count as opened when they
  // are made and the fourth doesn't.
  while (LockCount() < count) {
    engine::SceneObject* icon = lockIcons_.emplace_back(Instantiate(lockTemplate, itemsRoot.Get())->object);
    icon->SetActive(true);
    locks.emplace_back(icon->GetBelow<UTView>());
    if (LockCount() <= successes) UTExtensions::SafeAnimate(locks.back(), UIAnimationEvent::Custom1);
  }
}

void WindowMiniGameCageEscapeTool::OnCageUpgraded() {
  if (!unit) return engine::Log::Error("OnCageUpgrade UNIT is null");
  ICage* cage = MyCage();
  if (!cage) return engine::Log::Error("OnCageUpgrade CAGE is null");
  // Just the number of locks follows the upgrade. Level, speed and zone limit stay as AfterShow
  // set them.
  AddLocksUpTo(static_cast<int32_t>(std::ceil(LocksOf(cage))));
}

// The fewer survivors are left, the quicker it goes. The prisoner himself counts as gone.
int32_t WindowMiniGameCageEscapeTool::StepsPerLock() {
  const auto* survivors = GameManager()->GetByTeam(HuntTeams::survivors);
  const auto gone = static_cast<int32_t>(survivors ? std::ranges::count_if(*survivors, IsOutOfPlay) : 0);
  // With one survivor gone and a fortitude of 60, this is 8 - 1 - 2 = 5, as the division drops the
  // rest. The result may reach zero or less, and then a single hit opens a lock.
  return 8 - gone - parameter / 25;
}

void WindowMiniGameCageEscapeTool::Success() {
  Play(soundArrowSuccess);
  // The bonus step comes on top of the normal one below, so such a hit counts twice. It falls on
  // multiples of 8, or of 5 during a long chain. Press has already updated streakChain, on which
  // the divisor depends.
  if (++streakTap % HitsPerBonus() == 0) stepCounter++;
  const engine::Vector2 zone = target->SizeDelta();
  // A hit narrows the zone by 2, down to its height plus 30 at level 4 or plus 60 at level 1.
  ResizeZone(std::max(zone.y + static_cast<float>(70 - 10 * level), zone.x - 2));
  UTExtensions::SafeAnimate(CurrentLock(), UIAnimationEvent::Click);
  if (++stepCounter >= StepsPerLock()) {
    // A surplus step from a bonus is dropped, not carried over to the next lock.
    stepCounter = 0;
    // CurrentLock looks the lock up by successes, so it is animated before the success is passed
    // on.
    UTExtensions::SafeAnimate(CurrentLock(), UIAnimationEvent::Select);
    WindowManagedAction::Success();
    if (successes >= LockCount()) stopped = true;
  }
  UpdateUI();
}

void WindowMiniGameCageEscapeTool::Failure() {
  WindowManagedAction::Failure();
  // One miss gives back the width of five hits, up to the starting width.
  ResizeZone(std::min(targetSizeMax, target->SizeDelta().x + 10));
  streakChain = streakTap = 0;
  // From level 2 on, a miss also costs the steps towards the current lock. Locks already opened
  // stay open.
  if (level >= 2) {
    stepCounter = 0;
    UTExtensions::SafeAnimate(CurrentLock(), UIAnimationEvent::Deselect);
  }
  UpdateUI();
  UTExtensions::SafeAnimate(viewPanelMain, UIAnimationEvent::Select);
}

// The strip

void WindowMiniGameCageEscapeTool::EachFrame() {
  WindowManagedAction::EachFrame();
  // Runs backwards because ReplaceMoving erases the mark at i and appends a new one. The indices
  // still to come stay valid, and the new mark isn't looked at.
  for (size_t i = moving.size(); i-- > 0;) {
    if (PlaceOf(moving[i]) < -300) ReplaceMoving(moving[i]);
  }
}

void WindowMiniGameCageEscapeTool::Move() {
  // 4.65 seconds per leg at level 1 and 3.6 at level 4.
  const float seconds = 5 - 0.35f * static_cast<float>(level);
  tween = TweenEngine()->AnimLocalMoveX(itemsParent, itemsParent->LocalPosition().x - trackLength, seconds,
                                        false);
  // A constant speed, so the joint between two legs can't be seen.
  TweenEngine()->SetEase(tween, Ease::Linear);
  TweenEngine()->OnComplete(tween, {this, &WindowMiniGameCageEscapeTool::Move});
}

void WindowMiniGameCageEscapeTool::Spawn() {
  engine::Image* mark = moving.emplace_back(Instantiate(markTemplate, itemsParent.Get()));
  mark->object->SetActive(true);
  RectOf(mark)->SetAnchoredPosition({static_cast<float>(lastPos), 0});
  // The three extras add up. Without them the gap is 4, which at level 4 is scaled by 3 to 12
  // units; the mark's own width comes on top, so marks don't overlap.
  int32_t gap = 4 + ExtraGap(2, 10);
  gap += ExtraGap(3, 30);
  gap += ExtraGap(4, 60);
  lastPos += static_cast<int32_t>((0.25f * static_cast<float>(level) + 2) * static_cast<float>(gap)) +
             static_cast<int32_t>(RectOf(mark)->Width());

  engine::Transform* arrow = mark->transform->Child(0);
  mark->color = itemColor == 0 ? color1 : color2;
  ExtensionMethods::SafeSetColor(arrow->object->Get<engine::Image>(), mark->color);
  arrow->SetLocalScale({itemColor == 0 ? -1.0f : 1.0f, 1, 1});
  // Colours mostly alternate; with a chance of 1 in 8 the next mark repeats this one.
  if (ExtensionMethods::GetRandom(8) != 0) itemColor = 1 - itemColor;
}

void WindowMiniGameCageEscapeTool::ReplaceMoving(engine::Image* image) {
  std::erase(moving, image);  // before it is destroyed, since its reference reads as none from then on
  engine::Scenes::Destroy(image->object);
  Spawn();
}

float WindowMiniGameCageEscapeTool::PlaceOf(engine::Image* mark) const {
  // Turns a place on the strip into one in its parent: a mark at 1700 on a strip at -1200 is seen
  // at 500.
  return RectOf(mark)->AnchoredPosition().x + itemsParent->AnchoredPosition().x;
}

engine::Image* WindowMiniGameCageEscapeTool::MarkInZone(const engine::Color& color) const {
  const float markWidth = RectOf(markTemplate)->Width();
  // Where a centred mark has its left edge. With marks 60 wide and a zone of 180, middle is 470
  // and reach is 60, so places above 410 and up to 530 count: the mark must lie within the zone as
  // a whole.
  const float middle = std::trunc(trackLength / 2 - markWidth / 2);
  const auto reach = static_cast<float>(static_cast<int32_t>(target->SizeDelta().x - markWidth) / 2);
  for (engine::Image* mark : moving) {
    const float place = PlaceOf(mark);
    if (place > middle - reach && place <= middle + reach && mark->color == color) return mark;
  }
  return nullptr;
}

void WindowMiniGameCageEscapeTool::Press(const engine::Color& color, UTView* view) {
  if (stopped) return;
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
  engine::Image* mark = MarkInZone(color);
  if (!mark) return Failure();
  // Taken before Hit, which may remove the mark from the list.
  const auto index = static_cast<int32_t>(std::find(moving.begin(), moving.end(), mark) - moving.begin());
  streakChain = PreviousClicked(index) ? streakChain + 1 : 0;
  Hit(mark);
  Success();
}

bool WindowMiniGameCageEscapeTool::PreviousClicked(int32_t index) const {
  // Hit lowers a mark to 0.5 or takes it off the list, so an alpha of exactly 1 means it hasn't
  // been hit.
  return std::none_of(moving.begin(), moving.begin() + index,
                      [](engine::Image* mark) { return GroupOf(mark)->alpha == 1; });
}

void WindowMiniGameCageEscapeTool::Hit(engine::Image* mark) {
  engine::Group* group = GroupOf(mark);
  // The first of two hits. The mark stays in `moving` at half alpha, so it can be hit again and no
  // longer breaks the chain.
  if (engine::SceneObject* second = mark->transform->Child(1)->object; second->IsActive()) {
    second->SetActive(false);
    mark->transform->Child(0)->SetLocalPosition({});
    group->alpha = 0.5f;
    return;
  }
  // Off the list at once, so that a mark can't be hit again while it fades. Its replacement is
  // spawned when the fade is over.
  std::erase(moving, mark);
  const int32_t fade = TweenEngine()->To(
      group, std::function<float()>([group] { return group->alpha; }),
      [group](float alpha) { group->alpha = alpha; }, 0.0f, 0.2f);
  TweenEngine()->SetEase(fade, Ease::OutSine);
  TweenEngine()->OnComplete(fade, {this, [this, mark, fade] {
                                     std::erase(disappearTweens, fade);
                                     ReplaceMoving(mark);
                                   }});
  disappearTweens.push_back(fade);
}

void WindowMiniGameCageEscapeTool::ResizeZone(float width) {
  // Otherwise two tweens would write the width at the same time after quick presses.
  TweenEngine()->Kill(tweenTarget);
  engine::Rectangle* zone = target;
  tweenTarget = TweenEngine()->To(
      zone, std::function<float()>([zone] { return zone->SizeDelta().x; }),
      [zone](float x) {
        zone->SetSizeDelta({x, zone->SizeDelta().y});
      },
      width, 0.2f);
}

// Registers the public references and the two colours. Counters, tween ids and marks are run-time
// state and stay out.
void WindowMiniGameCageEscapeTool::Describe(engine::Type& type) {
  type.Field("itemsRoot", &WindowMiniGameCageEscapeTool::itemsRoot);
  type.Field("viewPanelMain", &WindowMiniGameCageEscapeTool::viewPanelMain);
  type.Field("viewButton1", &WindowMiniGameCageEscapeTool::viewButton1);
  type.Field("viewButton2", &WindowMiniGameCageEscapeTool::viewButton2);
  type.Field("button1", &WindowMiniGameCageEscapeTool::button1);
  type.Field("button2", &WindowMiniGameCageEscapeTool::button2);
  type.Field("buttonClose", &WindowMiniGameCageEscapeTool::buttonClose);
  type.Field("soundArrowSuccess", &WindowMiniGameCageEscapeTool::soundArrowSuccess);
  type.Field("itemsParent", &WindowMiniGameCageEscapeTool::itemsParent);
  type.Field("target", &WindowMiniGameCageEscapeTool::target);
  type.Field("streakTapRect", &WindowMiniGameCageEscapeTool::streakTapRect);
  type.Field("streakChainRect", &WindowMiniGameCageEscapeTool::streakChainRect);
  type.Field("lockTemplate", &WindowMiniGameCageEscapeTool::lockTemplate);
  type.Field("markTemplate", &WindowMiniGameCageEscapeTool::markTemplate);
  type.Field("color1", &WindowMiniGameCageEscapeTool::color1);
  type.Field("color2", &WindowMiniGameCageEscapeTool::color2);
}
ENGINE_TYPE(WindowMiniGameCageEscapeTool)

}  // namespace Morvik
