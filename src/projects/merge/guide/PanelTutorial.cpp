/*
 * Runs the lessons as coroutines driven by messages. Reaction may switch to another lesson and
 * counts a message when the current step waits for it; a change in the lesson starts WaitForFrame,
 * which passes over steps that can't be done and hands the others to UpdateTutorial and Show.
 * Beside that, ShowWaysOut looks four times a second whether the player is stuck and lends the
 * same hand and highlight to another move. Both share shown_, page_ and wayOut_, and
 * Initialization sets the panels and slots before it starts either.
 */
#include "projects/merge/guide/PanelTutorial.h"

#include <algorithm>
#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/bonuses/ICaseGenerator.h"
#include "economy/ranks/IRank.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/effects/IEffects.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/board/ButtonFastBuyUnitDunmarrows.h"
#include "projects/merge/board/ButtonRemoveUnitDunmarrows.h"
#include "projects/merge/board/PanelSlots.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/track/PanelTrack.h"
#include "services/analytics/IAnalytics.h"
#include "ui/pages/IUI.h"
#include "ui/windows/Window.h"

namespace Morvik {

namespace {

constexpr const char* trashTutorial = "tutorials.deleteShip";

// Tutorials of their own, each for the first visit to a page.
const char* TutorialOf(Page page) {
  // No lesson is reported as nullptr, and FollowOthers tests for it.
  switch (page) {
    case Page::Roulette:
      return "tutorials.roulette";
    case Page::Tournament:
      return "tutorials.tournament";
    case Page::BoostShop:
      return "tutorials.timeWarps";
    case Page::Quests:
      return "tutorials.quests";
    default:
      return nullptr;
  }
}

// These windows open by themselves. Whoever wants to speak waits until the player has closed them.
bool IsPraise(Page page) {
  return page == Page::Congratulation || page == Page::CongratulatePrice ||
         page == Page::CongratulationBoost || page == Page::CongratulationRoulette ||
         page == Page::CongratulationFeature || page == Page::LevelUp || page == Page::NewResearch;
}

bool Has(const std::string& id, std::string_view part) { return id.find(part) != std::string::npos; }

}  // namespace

void PanelTutorial::WhenStarted() {
  if (buttonChar) buttonChar->clicked.Add(this, &PanelTutorial::OnCharacterClick);
  ExtensionsBase::AddSubscriber(StaticType::RankSystem, this);
  dataTutorials_ = GetDatas<DataTutorials>(ReferenceType::Tutorials);
  // This must be read before Frame resizes the highlight for the first time, since it is the size
  // used for targets that have no area.
  if (image) highlightSize_ = image->rectangle->Size();
  HidePointers();
  ExtensionMethods::SafeSetGOstate(characterPanel, false);
  if (IsPlaying() && dataTutorials_) Start(Initialization());
}

Routine PanelTutorial::Initialization() {
  co_await FrameEnd();
  transform->SetSiblingIndex(INT32_MAX);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  engine::SceneObject* scene = transform->Root()->object;
  panelTrack_ = scene->GetBelow<PanelTrack>(true);
  panelSlots_ = scene->GetBelow<PanelSlots>(true);
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  // Pages set before the subscription above were not heard, so the page is read once here. From
  // now on Reaction keeps it current.
  page_ = UI()->CurrentPage();
  ChangeTutorial(dataTutorials_->CurrentTutorialID());
  Start(ShowWaysOut());
}

void PanelTutorial::WhenDestroyed() {
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  ExtensionsBase::RemoveSubscriber(StaticType::RankSystem, this);
  // The tween calls back into this panel, so it must not outlive it.
  if (hand) TweenExtensions::StopAllTweens(hand->transform);
}

void PanelTutorial::ChangeTutorial(std::string id) {
  // An empty id stands for tutorialId. If the tutorial is unknown or completed, dataTutorial_
  // stays what it was.
  if (id.empty()) id = tutorialId;
  auto* tutorial = GetData<Morvik::DataTutorial>(ReferenceType::Tutorials, id);
  if (!tutorial || tutorial->IsCompleted()) return;
  dataTutorials_->SetCurrentTutorialID(id);
  dataTutorial_ = tutorial;
  DebugTools::Log(this, DebugSubject::PROG, "---------------TUTORIAL SET TO {0}; STEP is {1}", id,
                  tutorial->Step());
  // It may have been the current one before.
  tutorial->OnChangedItem.Remove(this, &PanelTutorial::OnUpdateTutorial);
  tutorial->OnChangedItem.Add(this, &PanelTutorial::OnUpdateTutorial);
  Start(WaitForFrame());
}

void PanelTutorial::OnUpdateTutorial() { Start(WaitForFrame()); }

// A step about merging waits until there is something to merge.
Routine PanelTutorial::WaitForFrame() {
  co_await FrameEnd();
  while (true) {
    const ReferenceTutorialStep* step = dataTutorial_ ? dataTutorial_->CurrentStep() : nullptr;
    // A step that can't be done now is counted instead of shown, so that it doesn't hold up the
    // lesson.
    if (step && !IsPossible(*step)) co_return dataTutorial_->IncrementAmount();
    if (!step || !step->merge) break;
    const bool hasPair = FindPair().second != nullptr;
    // Clearing shown_ makes this happen once and not in each frame of the wait. It also keeps
    // ShowAgain, FollowPair and FollowHelicopter from drawing the step while there is no pair.
    if (!hasPair && std::exchange(shown_, nullptr)) HidePointers();
    co_await FrameEnd();
    if (hasPair) break;
  }
  UpdateTutorial();
}

// The water may be full or empty, and so may the pier, and a window may be closed already.
bool PanelTutorial::IsPossible(const ReferenceTutorialStep& step) {
  // With nothing on the water the step stays even if the pier is empty, since the player can still
  // get a ship. With two ships running and none on the pier it is passed over.
  if (step.message == Message::PutUnitToWay)
    return dataSlots_->HasFreeWay() && (dataSlots_->Running() == 0 || GetItem(UnitState::Normal, false));
  if (Has(step.item, "ButtonFastBuy")) return !IsBoardFull();
  // The window must be open now, or be the page of a new ship that the last merge has announced
  // and that hasn't been shown yet.
  if (step.message == Message::WindowClosed)
    return page_ == step.page || (step.page == Page::NewResearch && isNewShipComing_);
  // FindTarget looks for a running ship in this case, so there has to be one.
  return !step.findUnit || dataSlots_->Running() > 0;
}

// What it shows

void PanelTutorial::UpdateTutorial() {
  if (!dataTutorial_) return;
  if (dataTutorial_->IsCompleted()) {
    HidePointers();
    return ExtensionMethods::SafeSetGOstate(characterPanel, false);
  }
  ReferenceTutorialStep* step = dataTutorial_->CurrentStep();
  if (!step) return;
  // The step comes back after a restart or another lesson, and its crate may still lie there.
  if (step->getCase && !GetItem(UnitState::Hidden, false)) {
    if (auto* generator = OptionalServices::CaseGenerator()) generator->Generate();
  }
  // Even a step in which somebody speaks needs a target that can be found. Without one, neither
  // help nor the event nor the pointers follow.
  if (!FindTarget(step))
    return DebugTools::Error(this, DebugSubject::PROG, "Tutorial object {0} is null!!!", step->item);
  GrantHelp(step);
  if (IAnalytics* analytics = OptionalServices::Analytics()) {
    auto* data = New<engine::Dictionary>();
    data->Set("step", step->Id());
    data->Set("step_number", static_cast<int64_t>(step->order));
    analytics->SendEvent("tutorial", data);
  }
  // When the page is then set, Reaction starts ShowAgain, and the step is drawn once more for the
  // new page.
  if (Has(step->Id(), "deleteShip"))
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Main});
  Show(step);
}

void PanelTutorial::Show(ReferenceTutorialStep* step) {
  shown_ = step;
  // This also forgets wayOut_. If the player is still stuck, ShowWaysOut finds the way again on
  // its next round and takes the hand back.
  HidePointers();
  // While a window of praise is open the character stays hidden. The next SetPage brings it back
  // through ShowAgain.
  ExtensionMethods::SafeSetGOstate(characterPanel, step->character && !IsPraise(page_));
  if (step->HiddenStep() || step->scale == 0) return;
  if (step->character) return Speak(step);
  if (ReferenceTutorialStep* leading = StepInSight(step)) Point(leading);
}

// The player has opened or closed something, so that the step's target may be elsewhere.
Routine PanelTutorial::ShowAgain() {
  // The message that led here may also have completed the step. By the end of the frame the
  // comparison below tells, and a new step is left to WaitForFrame.
  co_await FrameEnd();
  if (shown_ && dataTutorial_->CurrentStep() == shown_) Show(shown_);
}

// The step itself, or an earlier one that leads to the place where its target is; none on other pages.
ReferenceTutorialStep* PanelTutorial::StepInSight(ReferenceTutorialStep* step) {
  // The search goes down from the step's own order. Say step 7 has its target in a closed window,
  // a character speaks in 6, and 5 waits for SetPage: 6 is passed over, and 5 is returned if its
  // button is in sight. An earlier step of another kind, or a gap in the orders, ends the search.
  const auto& steps = dataTutorial_->Reference()->steps->ItemsByLevel();
  for (int64_t order = step->order; const auto* found = steps.find(order); order--) {
    ReferenceTutorialStep* candidate = *found;
    const bool leads = candidate->message == Message::SetPage || candidate->message == Message::OthersClick;
    if (candidate != step && candidate->character) continue;
    if (candidate != step && !leads) return nullptr;
    if (IsInSight(FindTarget(candidate))) return candidate;
  }
  return nullptr;
}

// The harbour lies behind all windows, and its page is Main.
bool PanelTutorial::IsInSight(engine::Transform* target) const {
  if (!target || !target->object->IsActive()) return false;
  const auto* window = target->object->GetAbove<Window>();
  // What lies in no window counts as visible on each page.
  if (!window) return true;
  const bool isHarbour = window->CheckPage(Page::Main);
  // Windows cover the harbour, so with another page set a target in the harbour is refused, and
  // with Main or Base set only the harbour counts.
  return page_ == Page::Main || page_ == Page::Base ? isHarbour : !isHarbour && window->CheckPage(page_);
}

engine::Transform* PanelTutorial::FindTarget(ReferenceTutorialStep* step) {
  if (step->findUnit) return GetUnit(UnitState::Busy, 0);
  if (step->findBox) {
    // For the helicopter's page the first hidden unit won't do, because it could be an ordinary
    // crate. GetItem tells the two apart by level.
    if (step->page != Page::RandomBonus) return GetUnit(UnitState::Hidden, 0);
    // Crates may lie beside the helicopter, and it may have gone up again.
    if (DataSlot* landed = GetItem(UnitState::Hidden, true)) return panelSlots_->PlaceOf(landed);
  }
  // This also serves the helicopter's step while it isn't on a berth: the step then points at its
  // named item.
  return UI()->Root()->Find(step->item);
}

// So that nobody is held up by an empty purse.
void PanelTutorial::GrantHelp(ReferenceTutorialStep* step) {
  constexpr double gems = 3, gold = 10000;
  if (Has(step->Id(), "buySpeedUp")) {
    auto* record = GetData<DataResource>(ReferenceType::Resources, "resources.gems");
    // The flag is what limits the gift to one time, so without its record no gems are given at
    // all.
    auto* hasGems = GetData<DataBool>(ReferenceType::Bools, "bools.guideGems");
    // The step comes back as well; the gems don't.
    if (record && hasGems && !hasGems->Value()) {
      record->Increment(gems);
      hasGems->Set(true);
    }
  }
  if (Has(step->Id(), "exchange")) {
    auto* record = GetData<DataResource>(ReferenceType::Resources, "resources.gold");
    // The whole sum is added and not the difference: 9999 becomes 19999, while 10000 stays as it
    // is. No flag limits this, so a step that comes back with too little gold helps again.
    if (record && record->Value() < gold) record->Increment(gold);
  }
}

void PanelTutorial::Point(ReferenceTutorialStep* step) {
  hand->object->SetActive(step->ShowHand());
  if (step->merge) {
    // FollowPair compares against this pair later, so it must be the one the hand really shows.
    pair_ = FindPair();
    return Slide(step->scale, panelSlots_->PlaceOf(pair_.first), panelSlots_->PlaceOf(pair_.second));
  }
  if (step->putIntoWay) {
    // Both kinds are drags. An ordinary one takes the first open ship to the arrow at the track;
    // one with Trash in its id takes the cheapest ship to the step's own target.
    if (!Has(step->Id(), "Trash")) {
      return Slide(step->scale, GetUnit(UnitState::Normal, 0),
                   panelTrack_ ? panelTrack_->transform->FindBelow("TutorialArrow") : nullptr);
    }
    return Slide(step->scale, GetCheapestUnit(false), FindTarget(step));
  }
  Pulse(step->scale, FindTarget(step));
}

void PanelTutorial::Pulse(float scale, engine::Transform* target) {
  // StayOn sets the hand's position in each frame, which goes together with a tween of the scale.
  // Slide tweens the position itself and therefore must not start it. The handle lets HidePointers
  // end the routine.
  Start(StayOn(target), &staying_);
  ActivateScaleAnimation(true, scale);
  hand->transform->SetLocalScale(engine::Vector3::One());
  TweenExtensions::TweenScale(hand->transform, {this, &PanelTutorial::OnEndTweenHand}, engine::Vector3::One(),
                              {1.2f, 1.2f, 1.2f}, 0.5f, TweenMode::PingPong, -1);
}

// Windows move while they open, and lists are scrolled.
Routine PanelTutorial::StayOn(Ref<engine::Transform> target) {
  while (target) {
    // The frame is measured anew each time, because the target can change in size as well as in
    // place.
    Frame(target);
    hand->transform->SetPosition(target->Position());
    co_await NextFrame();
  }
}

// Berths and buttons differ in size; a mere place keeps the highlight's own.
void PanelTutorial::Frame(engine::Transform* target) {
  constexpr float gap = 16;
  engine::Vector3 middle = target->Position();
  engine::Vector2 size = highlightSize_;
  auto* area = As<engine::Rectangle>(target);
  if (area && area->Width() > 0 && area->Height() > 0) {
    // Corners 0 and 2 lie opposite each other. Their middle is used because the target's position
    // needn't be its centre, and the size is taken in this panel's space so that it fits the
    // highlight. An area of 200 by 80 gets a highlight of 232 by 112.
    const std::array<engine::Vector3, 4> corners = area->WorldCorners();
    const engine::Vector3 extent = transform->PointToLocal(corners[2]) - transform->PointToLocal(corners[0]);
    middle = (corners[0] + corners[2]) * 0.5f;
    size = {extent.x + 2 * gap, extent.y + 2 * gap};
  }
  // Only place and size are set here. The scale belongs to ScaleRoutine, so both can run at the
  // same time.
  for (engine::Image* highlight : {image.Get(), imageInvisible.Get()}) {
    highlight->transform->SetPosition(middle);
    highlight->rectangle->SetSize(size);
  }
}

void PanelTutorial::Slide(float scale, engine::Transform* from, engine::Transform* to) {
  // A ship or a goal that can't be found leaves no half-drawn hint behind.
  if (!from || !to) return HidePointers();
  // The highlight marks the goal, while the hand travels there from the start.
  Frame(to);
  ActivateScaleAnimation(true, scale);
  hand->transform->SetLocalScale(engine::Vector3::One());
  hand->transform->SetPosition(from->Position());
  TweenExtensions::TweenPosition(hand->transform, {this, &PanelTutorial::OnEndTweenHand},
                                 transform->PointToLocal(from->Position()),
                                 transform->PointToLocal(to->Position()), 1.1f, TweenMode::OneWay, -1, 0.4f);
}

void PanelTutorial::Speak(ReferenceTutorialStep* step) {
  constexpr int32_t stepOfTheOther = 25;
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(step->Id()));
  // The conditions are opposites, so one character replaces the other: the second speaks in step
  // 25, the first in the others.
  ExtensionMethods::SafeSetGOstate(character1, step->order != stepOfTheOther);
  ExtensionMethods::SafeSetGOstate(character2, step->order == stepOfTheOther);
}

void PanelTutorial::HidePointers() {
  // After this the next round of ShowWaysOut sees a way that it finds as new and draws it.
  wayOut_ = {};
  // Both routines must end before the scales are cleared, or ScaleRoutine would make the highlight
  // visible again in the next frame. The objects stay active and are hidden by scale zero alone.
  updateImageRoutine_.Stop();
  staying_.Stop();
  for (engine::Image* pointer : {hand.Get(), image.Get(), imageInvisible.Get()}) {
    if (!pointer) continue;
    TweenExtensions::StopAllTweens(pointer->transform);
    pointer->transform->SetLocalScale({});
  }
}

// A step may wait for the player: to merge, he needs two equal ships, the helicopter needs a free berth, and
// nothing is earned without a ship on the water.
Routine PanelTutorial::ShowWaysOut() {
  constexpr float pause = 0.25f;
  while (true) {
    co_await engine::Seconds(pause);
    // These two may call Show, which clears wayOut_, so they come before the search for a way.
    FollowPair();
    FollowHelicopter();
    const Way way = FindWayOut();
    // An unchanged way is left alone. Otherwise its animation would start again four times a
    // second.
    if (way == wayOut_) continue;
    HidePointers();
    // HidePointers has just cleared this, so it can only be stored afterwards.
    wayOut_ = way;
    // The player is no longer stuck, and the pointers go back to the step itself.
    if (!way.first) {
      Start(ShowAgain());
      continue;
    }
    // Point switches the hand off for steps that don't show it, but a way out needs it.
    hand->object->SetActive(true);
    // The same place twice means a tap, and two places mean a drag.
    if (way.first == way.second) {
      Pulse(1, way.first);
    } else {
      Slide(1, way.first, way.second);
    }
  }
}

// Meanwhile the player may have moved the ships that it points at, or merged them without ending the step.
void PanelTutorial::FollowPair() {
  if (!shown_ || !shown_->merge || shown_ != dataTutorial_->CurrentStep()) return;
  const std::pair<DataSlot*, DataSlot*> pair = FindPair();
  // The new pair is stored and compared with the old one in one go, so the pointers are redrawn
  // only after a change.
  if (std::exchange(pair_, pair) == pair) return;
  if (pair.second) {
    Show(shown_);
  } else {
    // Here shown_ is kept, unlike in WaitForFrame. The next pair then differs from the empty one
    // and is shown at once.
    HidePointers();
  }
}

// It leaves its berth when its window was closed, and the sky some time later.
void PanelTutorial::FollowHelicopter() {
  if (!shown_ || shown_->page != Page::RandomBonus || shown_ != dataTutorial_->CurrentStep()) return;
  engine::Transform* place = FindTarget(shown_);
  // A target out of sight is treated like none, so that closing or opening a window over it also
  // counts as a change.
  if (!IsInSight(place)) place = nullptr;
  if (std::exchange(helicopter_, place) != place) Show(shown_);
}

PanelTutorial::Way PanelTutorial::FindWayOut() {
  constexpr int64_t firstStepWithCrates = 9, firstStepWithBin = 15;
  const ReferenceTutorialStep* step = dataTutorial_ ? dataTutorial_->CurrentStep() : nullptr;
  // With the harbour out of sight there is no way out, since the moves below are made there.
  if (!step || !dataSlots_ || !panelSlots_ || !panelTrack_ || !IsInSight(panelSlots_->transform)) return {};
  const bool isFull = IsBoardFull();
  const auto [first, second] = FindPair();
  const auto* shop = transform->Root()->object->GetBelow<ButtonFastBuyUnitDunmarrows>(true);
  const bool canBuy = shop && shop->button->interactable;
  // Only there do ships earn gold.
  Way toSea;
  // This way is offered only while no ship is running and an open one lies on the pier. Otherwise
  // toSea stays empty, and returning it means that no hint is needed.
  if (DataSlot* ship = GetItem(UnitState::Normal, false); ship && dataSlots_->Running() == 0)
    toSea = {panelSlots_->PlaceOf(ship), panelTrack_->transform->FindBelow("TutorialArrow")};
  if (step->message == Message::RandomBonusSpawn || step->page == Page::RandomBonus) {
    const auto* offers = GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
    // The helicopter is held up only by a full board, and an offer that is already active needs no
    // free berth.
    if (!isFull || !offers || offers->IsActive()) return {};
    // Merging frees a berth and costs no ship, so it comes before the ways below.
    if (second) return {panelSlots_->PlaceOf(first), panelSlots_->PlaceOf(second)};
  } else if (step->message == Message::Earnings) {
    return toSea;
  } else if (Has(step->item, "ButtonFastBuy")) {
    // A purchase that is possible is left to the step's own pointers. Otherwise a ship has to earn
    // the gold first.
    return canBuy ? Way() : toSea;
  } else if (!step->merge || second) {
    return {};
  }
  // From here on a pair is missing, or the board is full without one. An unopened crate comes
  // first, as it may hold the equal that is needed.
  DataSlot* tapped = GetItem(UnitState::Hidden, false);
  // A ship is called back from the track when the board is full or crates don't come yet. In other
  // cases a new crate may still land.
  if (!tapped && (isFull || dataTutorial_->Step() < firstStepWithCrates)) tapped = FindTwinOnTrack();
  if (tapped) return {panelSlots_->PlaceOf(tapped), panelSlots_->PlaceOf(tapped)};
  // Until then only a purchase brings its equal.
  if (dataTutorial_->Step() < firstStepWithCrates)
    return canBuy ? Way(shop->transform, shop->transform) : toSea;
  // Take a full board with no pair, no crate and no twin on the track: at step 12 nothing is
  // shown, and at step 16 the cheapest ship is led to the bin.
  if (!isFull || dataTutorial_->Step() < firstStepWithBin) return {};
  const auto* bin = transform->Root()->object->GetBelow<ButtonRemoveUnitDunmarrows>(true);
  return {GetCheapestUnit(false), bin ? bin->transform : nullptr};
}

void PanelTutorial::ActivateScaleAnimation(bool active, float startScale) {
  // The former run must end first, or two routines would scale the same image against each other.
  updateImageRoutine_.Stop();
  if (active) Start(ScaleRoutine(startScale), &updateImageRoutine_);
}

Routine PanelTutorial::ScaleRoutine(float startScale) {
  constexpr float shrink = 0.1f;
  imageInvisible->transform->SetLocalScale(engine::Vector3::One() * startScale);
  // With a startScale of 1 the image shrinks from 3 to 1 in about twenty frames. The step is
  // fixed, so a startScale of 0.5 takes only about ten. The maximum keeps it from going below its
  // goal.
  for (float scale = 3 * startScale; scale > startScale; scale = std::max(scale - shrink, startScale)) {
    image->transform->SetLocalScale(engine::Vector3::One() * scale);
    co_await NextFrame();
  }
  // The loop ends as soon as the goal is reached and doesn't draw it, so the last size is set
  // here.
  image->transform->SetLocalScale(engine::Vector3::One() * startScale);
}

void PanelTutorial::OnEndTweenHand() {
  if (IEffects* effects = Effects())
    effects->Play(effectTutorialAttention, hand->transform->Position(), engine::Quaternion::Identity());
}

void PanelTutorial::OnCharacterClick() {
  PlaySound(closeCharacterPanel);
  ExtensionsBase::Reaction(StaticType::UI, Message::NextItem, {});
  // The step is read after the message, which may have moved the lesson on. If somebody speaks in
  // the new step as well, the panel stays open.
  const ReferenceTutorialStep* step = dataTutorial_ ? dataTutorial_->CurrentStep() : nullptr;
  if (!step || !step->character) ExtensionMethods::SafeSetGOstate(characterPanel, false);
}

// What completes a step

void PanelTutorial::Reaction(Message message, const Params& parameters) {
  // Page and new ship are noted before the returns below, so that they are right even when no
  // lesson is running.
  if (message == Message::SetPage) {
    page_ = parameters.Get<Page>();
    if (page_ == Page::NewResearch) isNewShipComing_ = false;
  } else if (message == Message::MergeUnit) {
    auto* units = GetDatas<DataUnitsMerge>(ReferenceType::Units);
    DataUnitMerge* unit = units ? units->OfLevel(parameters.Get<int64_t>()) : nullptr;
    // The first ship of its level announces the page NewResearch. IsPossible relies on this to
    // keep a step that waits for that window to close.
    isNewShipComing_ = unit && unit->OwnNumber() == 1;
  }
  if (!dataTutorials_) return;
  if (!dataTutorial_ || dataTutorial_->IsCompleted()) {
    // Nothing may stay under the rules of a lesson that is over, even when the guide is over as well.
    dataTutorials_->SetCurrentTutorialID(tutorialId);
    // This leaves early if that tutorial is completed too, which is why the id has been set
    // separately.
    return ChangeTutorial(tutorialId);
  }
  // Whoever merges at once is ahead of the step that asks for it.
  while (message == Message::MergeUnit && openedCrates_ > 0) CountCrate();
  FollowOthers(message, parameters);
  // The step is read only now, because the calls above may have moved it on or changed the lesson.
  // The message then counts for whatever step is current.
  ReferenceTutorialStep* step = dataTutorial_->CurrentStep();
  if (step && step->message == message) Count(step, message, parameters);
  if (message == Message::SetPage || message == Message::OthersClick) Start(ShowAgain());
}

void PanelTutorial::FollowOthers(Message message, const Params& parameters) {
  if (message == Message::SetPage) {
    const Page page = parameters.Get<Page>();
    // The flag is cleared only when the page is Main; other pages leave the step waiting.
    if (page == Page::Main && std::exchange(isWaitingForMain_, false)) dataTutorial_->IncrementAmount();
    // Somebody was faster than the helicopter.
    const ReferenceTutorialStep* step = dataTutorial_->CurrentStep();
    if (page == Page::RandomBonus && step && step->message == Message::RandomBonusSpawn)
      isWaitingForMain_ = true;
    // Completed lessons are refused by ChangeTutorial, so later visits to the page don't repeat
    // them.
    if (const char* id = TutorialOf(page)) ChangeTutorial(id);
  } else if (message == Message::RankUp) {
    constexpr const char* last = "tutorials.final";
    auto* tutorial = GetData<Morvik::DataTutorial>(ReferenceType::Tutorials, last);
    const ReferenceTutorialStep* step = tutorial ? tutorial->CurrentStep() : nullptr;
    auto* rank = parameters.Get<IRank>();
    // The level must equal the count exactly. A higher one doesn't start the lesson.
    if (step && rank && rank->Level() == step->count) ChangeTutorial(last);
  } else if (message == Message::ReturnUnit || message == Message::OpenBox ||
             message == Message::NoMoreSlots) {
    // Except after opening a crate, the lesson needs ships of different levels, so that there is a
    // cheapest one to give away.
    const bool hasChoice = message == Message::OpenBox || CheapestUnitAvailable();
    if (hasChoice && IsBoardFull() && CheckForTrashTutorial()) ChangeTutorial(trashTutorial);
  }
}

void PanelTutorial::Count(ReferenceTutorialStep* step, Message message, const Params& parameters) {
  if (message == Message::WindowClosed) {
    DebugTools::Log(this, DebugSubject::PROG,
                    ExtensionMethods::FormatString("Message WindowClosed {0}", "color:magenta"),
                    parameters.Get<Page>());
  }
  // Also a request for a page only counts when it is the right one.
  if (step->page != Page::None && step->page != parameters.Get<Page>()) return;
  if (message == Message::MergeUnit) {
    // A count of -1 accepts any merge. With a count of 3, a merge that yields level 2 is ignored,
    // and one that yields 3 or 4 completes the step.
    if (step->count == -1 || parameters.Get<int64_t>() >= step->count) dataTutorial_->IncrementStep();
  } else if (message == Message::OpenBox) {
    // The crate is only noted here and counted after the delay. A merge in the meantime lets
    // Reaction count it at once.
    openedCrates_++;
    DelayedAction(1.1f, {this, &PanelTutorial::CountCrate});
  } else if (message == Message::RandomBonusSpawn && UI()->CurrentPage() != Page::Main) {
    // The helicopter came while another page was open. FollowOthers counts the step when Main is
    // set.
    isWaitingForMain_ = true;
  } else {
    dataTutorial_->IncrementAmount();
  }
}

void PanelTutorial::CountCrate() {
  // A merge may have counted the crate already. The delayed call still arrives and must not count
  // it twice.
  if (openedCrates_ == 0) return;
  openedCrates_--;
  if (dataTutorial_) dataTutorial_->IncrementAmount();
}

bool PanelTutorial::IsBoardFull() { return dataSlots_ && !dataSlots_->GetFree(); }

bool PanelTutorial::CheckForTrashTutorial() {
  constexpr int64_t highestWithout = 6;
  auto* tutorial = GetData<Morvik::DataTutorial>(ReferenceType::Tutorials, trashTutorial);
  auto* units = GetDatas<DataUnitsMerge>(ReferenceType::Units);
  DataUnitMerge* best = units ? units->CurrentUnit() : nullptr;
  // A best ship of level 6 is not enough; the lesson starts from level 7.
  return tutorial && !tutorial->IsCompleted() && best && best->UnitLevel() > highestWithout;
}

bool PanelTutorial::CheapestUnitAvailable() {
  int64_t lowest = INT64_MAX, highest = 0;
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    DataUnitMerge* unit = slot->State == UnitState::Normal ? slot->DataUnit() : nullptr;
    // The helicopter has a negative level and is no ship to be compared.
    if (!unit || unit->UnitLevel() < 0) continue;
    lowest = std::min(lowest, unit->UnitLevel());
    highest = std::max(highest, unit->UnitLevel());
  }
  // Levels 2 and 5 give true, 2 and 2 give false. An empty board gives false as well, since the
  // start values are the wrong way round.
  return lowest < highest;
}

// Units on the board

// Two that merge when one is dropped on the other.
std::pair<DataSlot*, DataSlot*> PanelTutorial::FindPair() {
  const std::vector<Ref<DataSlot>> slots = dataSlots_->ItemsOf<DataSlot>();
  const auto isOpen = [](DataSlot* slot) { return !slot->IsEmpty() && slot->State == UnitState::Normal; };
  // The slots are searched in their order, so an unchanged board yields the same pair again, and
  // FollowPair can compare the results.
  for (size_t i = 0; i < slots.size(); i++) {
    for (size_t j = i + 1; isOpen(slots[i]) && j < slots.size(); j++) {
      if (isOpen(slots[j]) && slots[j]->UnitId == slots[i]->UnitId) return {slots[i], slots[j]};
    }
  }
  return {};
}

// The first one in this state that is a ship, or the helicopter.
DataSlot* PanelTutorial::GetItem(UnitState state, bool isHelicopter) {
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    DataUnitMerge* unit = slot->State == state ? slot->DataUnit() : nullptr;
    if (unit && (unit->UnitLevel() < 0) == isHelicopter) return slot;
  }
  return nullptr;
}

// A ship that would find its equal if it came back to the pier.
DataSlot* PanelTutorial::FindTwinOnTrack() {
  const std::vector<Ref<DataSlot>> slots = dataSlots_->ItemsOf<DataSlot>();
  for (DataSlot* slot : slots) {
    if (slot->State != UnitState::Busy || slot->IsEmpty()) continue;
    for (DataSlot* other : slots) {
      // The equal may be in any state. If both are on the track, the first is returned, and once
      // it is back on the pier the second is found as its twin.
      if (other != slot && other->UnitId == slot->UnitId) return slot;
    }
  }
  return nullptr;
}

engine::Transform* PanelTutorial::GetUnit(UnitState state, int32_t index) {
  if (!dataSlots_ || !panelSlots_) return nullptr;
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    // The index goes down only for slots that match, so 0 means the first match and 1 the second,
    // not a place on the board.
    if (!slot->IsEmpty() && slot->State == state && index-- == 0) return panelSlots_->PlaceOf(slot);
  }
  return nullptr;
}

engine::Transform* PanelTutorial::GetCheapestUnit(bool anyState) {
  DataSlot* cheapest = nullptr;
  for (DataSlot* slot : dataSlots_->ItemsOf<DataSlot>()) {
    DataUnitMerge* unit = anyState || slot->State == UnitState::Normal ? slot->DataUnit() : nullptr;
    if (!unit || unit->UnitLevel() < 0) continue;
    // Of several ships on the lowest level the first is kept.
    if (!cheapest || unit->UnitLevel() < cheapest->DataUnit()->UnitLevel()) cheapest = slot;
  }
  // Open ships are preferred; only if there are none does a second pass accept any state. That
  // pass returns nullptr when it fails, which ends the recursion.
  if (!cheapest) return anyState ? nullptr : GetCheapestUnit(true);
  return panelSlots_ ? panelSlots_->PlaceOf(cheapest) : nullptr;
}

void PanelTutorial::Describe(engine::Type& type) {
  type.Field("image", &PanelTutorial::image);
  type.Field("imageInvisible", &PanelTutorial::imageInvisible);
  type.Field("hand", &PanelTutorial::hand);
  type.Field("characterPanel", &PanelTutorial::characterPanel);
  type.Field("text", &PanelTutorial::text);
  type.Field("buttonChar", &PanelTutorial::buttonChar);
  type.Field("character1", &PanelTutorial::character1);
  type.Field("character2", &PanelTutorial::character2);
  type.Field("tutorialId", &PanelTutorial::tutorialId);
  type.Field("effectTutorialAttention", &PanelTutorial::effectTutorialAttention);
  type.Field("closeCharacterPanel", &PanelTutorial::closeCharacterPanel);
}
ENGINE_TYPE(PanelTutorial)

}  // namespace Morvik
