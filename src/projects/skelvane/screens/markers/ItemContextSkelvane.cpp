#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IManagedActionObject.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "economy/tutorials/ITutorial.h"
#include "economy/tutorials/ItemTutorial.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/map/ITerms.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/cages/InteractiveSimpleProcessorCageHelpAlly.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/frame/ComponentColorizer.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/markers/FlightFromHunter.h"
#include "projects/skelvane/screens/markers/ObjectiveFinder.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTExtensions.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

float SpeedOfPlayer() {
  IUnitController* unit = LocalUnit::Current();
  const Clamper* speed = unit ? unit->UseMultiplier() : nullptr;
  return speed ? speed->current : 1;
}

// Until when the work is done that is to be seen now: each frame adds its own at its end.
float TimeOfProgress() {
  const auto& clock = engine::Client::Current().clock;
  return clock.Now() - clock.Delta();
}

}  // namespace

void ItemContextSkelvane::Initialize(const Params& parameters) {
  Unsubscribe();
  context_ = parameters.Get<IContextObject>();
  if (context_) {
    Subscribe();
    alpha->blocksPointer = false;
    alpha->alpha = context_->HideOnStart() ? 0 : 1;
    ExtensionMethods::SafeSetGOstate(cagelevel, false);
    object->name = context_->Name();
    terms_ = context_->Transform() ? context_->Transform()->object->Get<ITerms>() : nullptr;
    const std::string offer = context_->TextKey() + ".offer", words = ExtensionMethods::Translate(offer);
    offer_ = words == offer ? "" : words;
    SetCaptions(offer_.empty() ? ExtensionMethods::Translate(context_->TextKey()) : offer_);
    object->SetActive(alpha->alpha > 0 || tutorialMarker_);
    OnSetAsTutorial();
    OnActivate(false);
  }
  activateButton->interactable = false;
}

void ItemContextSkelvane::Subscribe() {
  activateButton->clicked.Add(this, &ItemContextSkelvane::OnClickContext);
  miniGameView->OnAnimationCompleted.Add(this, &ItemContextSkelvane::OnViewAnimationComplete);
  context_->OnSetAsTutorial().Add(this, [this](const std::string&) { OnSetAsTutorial(); });
  context_->OnInteractable().Add(this, &ItemContextSkelvane::OnActivate);
  context_->OnSetVisible().Add(this, &ItemContextSkelvane::OnSetVisible);
  context_->OnDestroyObject().Add(this, &ItemContextSkelvane::DestroySelf);
  context_->OnProcessorMiniGameInteract().Add(this, &ItemContextSkelvane::MiniGameInteract);
  context_->OnProcessorMiniGameInterval().Add(this, &ItemContextSkelvane::MiniGameInterval);
  context_->OnStartInteract().Add(this, &ItemContextSkelvane::StartInteract);
  context_->OnStopInteract().Add(this, &ItemContextSkelvane::StopInteract);
  context_->OnCompleteStop().Add(this, &ItemContextSkelvane::OnCompleteStop);
  context_->OnChanceChange().Add(this, &ItemContextSkelvane::SetProgressLabel);
  if (IsOn()) WhenEnabled();
}

void ItemContextSkelvane::Unsubscribe() {
  activateButton->clicked.RemoveAll(this);
  miniGameView->OnAnimationCompleted.RemoveAll(this);
  if (!context_) return;
  for (engine::EventBase* event : std::initializer_list<engine::EventBase*>{
           &context_->OnSetAsTutorial(), &context_->OnInteractable(), &context_->OnSetVisible(),
           &context_->OnUpdate(), &context_->OnDestroyObject(), &context_->OnProcessorMiniGameInteract(),
           &context_->OnProcessorMiniGameInterval(), &context_->OnStartInteract(),
           &context_->OnStopInteract(), &context_->OnCompleteStop(), &context_->OnChanceChange()})
    event->RemoveAll(this);
}

// Others work at many things at once, and each tells its progress in every frame.
void ItemContextSkelvane::WhenEnabled() {
  if (!context_) return;
  ShowProgress(context_->Progress());
  context_->OnUpdate().Add(this, &ItemContextSkelvane::ShowProgress);
}

void ItemContextSkelvane::WhenDisabled() {
  if (context_) context_->OnUpdate().RemoveAll(this);
}

void ItemContextSkelvane::ShowProgress(float progress) {
  constexpr float leap = 0.02f;  // finished work gets there in smaller steps
  const bool isUndone = progress <= 0 && progress_ > leap;
  progress_ = progress;
  if (isUndone && visible_ && object->IsActive()) {
    Start(RunOut(), &runOut_);
  } else if (!runOut_.IsRunning()) {
    ExtensionMethods::SafeSetFill(fillingImage, progress);
  }
}

// A blow can undo all of the work at once, and the button would be gone before the player has seen how much.
Routine ItemContextSkelvane::RunOut() {
  constexpr float time = 0.8f;
  const float before = fillingImage ? fillingImage->FillAmount() : 0;
  for (float passed = 0; passed < time; passed += engine::Client::Current().clock.Delta()) {
    ExtensionMethods::SafeSetFill(fillingImage, before + (progress_ - before) * passed / time);
    co_await NextFrame();
  }
  ExtensionMethods::SafeSetFill(fillingImage, progress_);
  runOut_ = {};
  OnActivate(activateButton->interactable);
  if (!visible_) miniGameView->PlayAnimation(UIAnimationEvent::Close);
}

void ItemContextSkelvane::EachFrame() {
  if (!context_ || (!visible_ && !runOut_.IsRunning() && !tutorialMarker_)) return;
  if (!work_.empty() && chance_ <= 0) ShowTimeLeft();
  if (work_.empty() && terms_) ShowTerms();
  if (!offer_.empty()) ShowOffer();
  constexpr float speed = 10;  // the share of the way in a second
  if (!MatchScreens::Follow(transform, context_->Point(), lift_)) return;
  const float share = std::min(1.0f, engine::Client::Current().clock.Delta() * speed);
  lift_ += (LiftOverPlayer() - lift_) * share;
  if (ShowsTerms()) StepAside(share);
  if (miniGameBgr->object->IsActive()) PlaceMoment();
}

bool ItemContextSkelvane::IsShown() const { return object->IsActive() && alpha->alpha > 0; }

bool ItemContextSkelvane::ShowsTerms() const {
  return terms_ && work_.empty() && IsShown() && captionSize->object->IsActive();
}

engine::Rect ItemContextSkelvane::CaptionArea() const {
  const auto* words = As<engine::Rectangle>(captionSize->transform);
  const engine::Vector2 edges = As<engine::Rectangle>(words->Child(0))->SizeDelta();
  const engine::Vector2 size =
      edges + engine::Vector2{captionSize->PreferredWidth(), captionSize->PreferredHeight()};
  const engine::Vector2 foot =
      As<engine::Rectangle>(transform)->AnchoredPosition() + words->AnchoredPosition();
  return {foot.x - size.x / 2, foot.y - edges.y / 2, size.x, size.y};
}

std::vector<engine::Rect> ItemContextSkelvane::Areas(bool withHiddenWords) const {
  const auto around = [](const engine::Vector2& middle, const engine::Vector2& size) {
    return engine::Rect{middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
  };
  const auto* button = As<engine::Rectangle>(transform);
  const auto* moment = As<engine::Rectangle>(miniGameBgr->transform);
  std::vector areas = {around(button->AnchoredPosition(), button->Size())};
  if (withHiddenWords || captionSize->object->IsActive()) areas.push_back(CaptionArea());
  if (moment->object->IsActive())
    areas.push_back(around(button->AnchoredPosition() + moment->AnchoredPosition(), moment->Size()));
  return areas;
}

void ItemContextSkelvane::PlaceMoment() {
  auto* room = object->GetAbove<SignRoom>();
  auto* moment = As<engine::Rectangle>(miniGameBgr->transform);
  if (momentHeight_ == 0) momentHeight_ = moment->AnchoredPosition().y;
  moment->SetAnchoredPosition({0, momentHeight_});
  if (room && room->IsCovered(room->AreaOf(moment))) moment->SetAnchoredPosition({momentHeight_, 0});
}

void ItemContextSkelvane::StepAside(float share) {
  auto* room = object->GetAbove<SignRoom>();
  if (!room) return;
  auto* rectangle = As<engine::Rectangle>(transform);
  aside_ += (room->WayAside(this, aside_) - aside_) * share;
  rectangle->SetAnchoredPosition(rectangle->AnchoredPosition() + aside_);
}

float ItemContextSkelvane::LiftOverPlayer() const {
  constexpr float height = 1.9f;   // of a figure, in metres
  constexpr float halfWidth = 36;  // of a figure on the screen
  IUnitController* unit = LocalUnit::Current();
  if (!unit || (HasMiniGame() && MiniGameWindow::IsAnyOpen())) return 0;
  const auto* rectangle = As<engine::Rectangle>(transform);
  const engine::Vector2 place = rectangle->AnchoredPosition() - engine::Vector2{0, lift_};
  const engine::Rect screen = rectangle->Outer()->Area();
  const engine::Vector3 feet = unit->Transform()->Position();
  const engine::Vector2 top =
      ExtensionsSkelvane::ToUIOnScreen(feet + engine::Vector3{0, height, 0}, screen, 0);
  // While he works there, it has the marks of noise beside it, those of its users below it, and the words and
  // the sign for a tap above it.
  const float radius = rectangle->Height() / 2;
  const bool isFull = captionSize && captionSize->object->IsActive() && !isOffering_;
  const float beside = isFull ? 124 : radius, below = isFull ? 100 : radius, above = isFull ? 246 : 0;
  if (std::abs(place.x - top.x) >= beside + halfWidth) return 0;
  const bool covers = place.y + above > ExtensionsSkelvane::ToUIOnScreen(feet, screen, 0).y;
  return covers ? std::max(0.0f, top.y + below - place.y) : 0;
}

// Which covers the thing and its button, and says itself what to do.
bool ItemContextSkelvane::HasMiniGame() const {
  engine::Transform* thing = context_->Transform();
  return thing && thing->object->Get<IManagedActionObject>();
}

void ItemContextSkelvane::OnClickContext() {
  if (context_) context_->OnClick();
}

// Availability

void ItemContextSkelvane::OnActivate(bool state) {
  UpdateCageBadge();
  if (mode < 0 || mode > 2) return;
  activateButton->interactable = state;
  if (runOut_.IsRunning()) return;  // it would turn grey
  if (mode == 1) {
    ExtensionMethods::SafeSetSprite(icon, context_->Icon() + "_back");
    ExtensionMethods::SafeSetSprite(fillingImage, context_->Icon());
    return;
  }
  ShowIconAndRing(state);
  if (mode == 2) ShowColors(state);
}

void ItemContextSkelvane::ShowIconAndRing(bool state) {
  // Few icons have a variant, and the loader would report each one that is missing.
  engine::Sprite* variant =
      state ? nullptr : engine::Resources::Load<engine::Sprite>(context_->Icon() + "_disabled");
  if (variant) {
    ExtensionMethods::SafeSetSprite(icon, variant);
  } else if (state || mode == 2) {
    ExtensionMethods::SafeSetSprite(icon, context_->Icon());
  }
  if (mode == 2)
    ExtensionMethods::SafeSetColor(icon, state || variant ? engine::Color::White() : disabledColor);
  ExtensionMethods::SafeSetSprite(
      fillingImage, state ? context_->IconBorder() : "UI/Icons/Actions/icon_action_border_disabled");
}

void ItemContextSkelvane::ShowColors(bool state) {
  ExtensionMethods::SafeSetSprite(bgImage,
                                  state ? context_->IconBG() : "UI/Icons/Actions/icon_action_bg_disabled");
  for (UTView* marks : {loudL.Get(), loudR.Get()}) {
    for (engine::Transform* mark : marks->transform->Children()) {
      if (auto* colors = mark->object->Get<ComponentColorizer>())
        ExtensionMethods::SafeSetColor(colors->Graphic(), state ? colors->Color() : colors->DefaultColor());
    }
  }
}

// Visibility

void ItemContextSkelvane::OnSetVisible(bool visible) {
  visible_ = visible;
  alpha->blocksPointer = visible;
  if (!visible && !object->IsActiveSelf()) return;
  object->SetActive(true);
  BeatIfSeen();
  UpdateCageBadge();
  EachFrame();
  if (visible || !runOut_.IsRunning())
    miniGameView->PlayAnimation(visible ? UIAnimationEvent::Open : UIAnimationEvent::Close);
}

void ItemContextSkelvane::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  if (event != UIAnimationEvent::Open && event != UIAnimationEvent::Close) return;
  alpha->alpha = visible_ ? 1 : 0;
  UpdateCageBadge();
  object->SetActive(visible_ || tutorialMarker_);
  BeatIfSeen();
}

// The marks of loud work beat for as long as it goes on, but for nobody when its button is hidden.
void ItemContextSkelvane::BeatIfSeen() {
  for (UTView* marks : {loudL.Get(), loudR.Get()}) {
    if (!marks) continue;
    if (!marks->object->IsActive()) {
      marks->StopCyclicAnimations();
    } else if (marks->CyclicStarted().empty()) {
      marks->PlayAnimation(UIAnimationEvent::Open);
    }
  }
}

bool ItemContextSkelvane::IsCage() {
  engine::Transform* thing = context_ ? context_->Transform() : nullptr;
  return thing && (thing->object->Get<InteractiveSimpleProcessorCageHelpAlly>() ||
                   thing->object->Get<InteractiveProcessorMGCageEscapeTool>());
}

void ItemContextSkelvane::UpdateCageBadge() {
  if (!IsCage()) return;
  engine::Transform* parent = context_->Transform()->Parent();
  if (auto* cage = parent ? parent->object->Get<Cage>() : nullptr) {
    ExtensionMethods::SafeSetText(cagelevelText, ExtensionMethods::GetNumberRim(cage->CageLevel()));
    ExtensionMethods::SafeSetGOstate(cagelevel, cage->IsTaken() && cage->CageLevel() > 0);
  }
  for (int32_t i = 0; i < std::ssize(counters); i++)
    ExtensionMethods::SafeSetGOstate(counters[i], i < context_->Counter());
}

void ItemContextSkelvane::OnSetAsTutorial() {
  const std::string id = context_->TutorialObjectId();
  if (id.empty() || tutorialMarker_) return;
  DebugTools::Warning(this, DebugSubject::DEV1, "{0} Set Tutorial Object: {1}", object->name, id);
  engine::SceneObject* holder = engine::SceneObject::Create<engine::Rectangle>("ItemTutorial", transform);
  holder->SetActive(false);  // it registers under its id as soon as it is active
  tutorialMarker_ = holder->Add<ItemTutorial>();
  tutorialMarker_->id = id;
  tutorialMarker_->RectTransform()->SetAnchoredPosition({-100, 0});
  holder->SetActive(true);
  object->SetActive(true);
  if (ITutorial* tutorial = OptionalServices::Tutorial()) tutorial->AddTutorialItem(tutorialMarker_);
  ExtensionsBase::Reaction(StaticType::UI, Message::InteractiveActivated);
}

// Use

void ItemContextSkelvane::StartInteract(IActor* actor) {
  if (context_->Loud()) {
    ExtensionMethods::SafeSetGOstate(loudL, true);
    ExtensionMethods::SafeSetGOstate(loudR, true);
    BeatIfSeen();
  }
  ShowActors(true);
  ShowWhetherTaken(actor, true);
  const std::string label = actor && actor->IsMine() ? ExtensionMethods::Translate(context_->TextKey()) : "";
  if (label.empty() || HasMiniGame()) return;
  work_ = label;
  timeLeft_.clear();
  isTapOpen_ = false;
  lateUntil_ = 0;
  isTaken_ = isOffering_ = false;
  share_ = context_->Progress();
  looks_ = 0;
  usualSpeed_ = SpeedOfPlayer();
  remarkUntil_ = lastLook_ = lastFrame_ = TimeOfProgress();
  usualTime_ = 0;
  ShowWords();
  transform->SetSiblingIndex(transform->Parent()->ChildCount());
}

void ItemContextSkelvane::ShowWords() {
  std::string words = work_;
  if (chance_ > 0) {
    words = work_.empty() ? engine::ToText(chance_ * 100) + "%"
                          : engine::Text::Format("{0}   {1}%", work_, static_cast<int32_t>(chance_ * 100));
  } else if (work_.empty()) {
    words = isTaken_ ? ExtensionMethods::Translate("use_taken") : isOffering_ ? offer_ : "";
  }
  ExtensionMethods::SafeSetGOstate(captionSize, !words.empty());
  if (!words.empty()) SetCaptions(words);
}

// An ally may leave no room there, so that the use button does nothing.
void ItemContextSkelvane::ShowWhetherTaken(IActor* actor, bool begins) {
  IUnitController* unit = LocalUnit::Current();
  const bool isAllys = actor && !actor->IsMine() && unit && actor->Team() == unit->Team();
  if (!isAllys || !work_.empty() || chance_ > 0) return;
  auto* thing = As<IInteractive>(context_.Get());
  isTaken_ = begins && thing && !thing->GetAvailable(unit->Actor());
  isOffering_ = false;  // until the next look
  ShowWords();
}

void ItemContextSkelvane::ShowTimeLeft() {
  const float now = TimeOfProgress();
  // Frame by frame, or what was done before the player began to hurry would count as done in a hurry.
  usualTime_ += (now - std::exchange(lastFrame_, now)) * Hurry();
  if (now - lastLook_ < 0.5f) return;
  const float share = context_->Progress();
  paces_[looks_++ % paces_.size()] = (share_ - share) / std::exchange(usualTime_, 0);
  // The median: a tap in the right moment makes a single leap, and news from the room comes in jerks.
  const int64_t count = std::min<int64_t>(looks_, std::ssize(paces_)), middle = (count - 1) / 2;
  auto paces = paces_;
  std::nth_element(paces.begin(), paces.begin() + middle, paces.begin() + count);
  if (count > 2 && paces[middle] > 0)
    timeLeft_ = "   " + ExtensionMethods::ToTime(std::ceil(share / paces[middle]));
  if (now >= remarkUntil_) SetCaptions(work_ + timeLeft_);
  share_ = share;
  lastLook_ = now;
}

float ItemContextSkelvane::Hurry() {
  const auto others = static_cast<float>(std::max(0, context_->ActorsCount() - 1));
  return (SpeedOfPlayer() / usualSpeed_ + others) / (1 + others);
}

void ItemContextSkelvane::StopInteract(IActor* actor) {
  ShowActors(context_->ActorsCount() > 0);
  ShowWhetherTaken(actor, false);
  if (!actor || !actor->IsMine()) return;
  work_.clear();
  ShowWords();
  ExtensionMethods::SafeSetGOstate(miniGameBgr, false);
}

void ItemContextSkelvane::OnCompleteStop() {
  if (!context_->Loud()) return;
  for (UTView* marks : {loudL.Get(), loudR.Get()}) {
    marks->StopCyclicAnimations();
    marks->object->SetActive(false);
  }
}

void ItemContextSkelvane::ShowActors(bool show) {
  for (int32_t i = 0; i < std::min<int64_t>(context_->ActorsCountMax(), std::ssize(actors)); i++) {
    actors[i]->object->SetActive(show);
    ExtensionMethods::SafeSetColor(
        actors[i]->transform->Child(0)->object->Get<engine::Image>(),
        i < context_->ActorsCount() ? engine::Color::White() : engine::Color{0, 0, 0, 0.8f});
  }
}

void ItemContextSkelvane::SetProgressLabel(float chance) {
  chance_ = chance;
  SetCaptions(std::to_string(std::lround(chance * 100)) + "%");
  ExtensionMethods::SafeSetGOstate(captionSize, true);
}

void ItemContextSkelvane::ShowTerms() {
  constexpr float near = 3.5f;  // metres
  IUnitController* unit = LocalUnit::Current();
  const bool isBusy = unit && unit->Actor() && unit->Actor()->CurrentInteractive();  // with another thing
  const bool isNear =
      unit && !isBusy && unit->Transform()->Position().DistanceTo(context_->Transform()->Position()) < near;
  alpha->alpha = isNear ? 1 : 0;
  ExtensionMethods::SafeSetGOstate(captionSize, isNear);
  if (isNear) SetCaptions(terms_->Fill(ExtensionMethods::Translate(context_->TextKey() + ".terms")));
}

void ItemContextSkelvane::ShowOffer() {
  IUnitController* unit = LocalUnit::Current();
  auto* hands = unit ? As<InteractiveActor>(unit->Actor()) : nullptr;
  const bool isNear = visible_ && work_.empty() && hands && hands->Near() == As<IInteractive>(context_.Get());
  constexpr float interval = 0.25f;  // seconds; it takes a search for the hunter's way
  const float now = engine::Client::Current().clock.Now();
  if (isNear && now >= nextLookForHunter_) {
    nextLookForHunter_ = now + interval;
    isTooLate_ = IsTooLate();
  }
  const bool offers = isNear && !isTooLate_ && !IsCaptionUnderArrow();
  if (std::exchange(isOffering_, offers) == offers) return;
  ShowWords();
  // In front of the sign of an ally's wounds.
  if (offers) transform->SetSiblingIndex(transform->Parent()->ChildCount());
}

bool ItemContextSkelvane::IsTooLate() const {
  const engine::Vector3 place = LocalUnit::Current()->Transform()->Position();
  const float seconds = ObjectiveFinder::WorkLeftAt(As<IInterestPointAI>(context_.Get())) / SpeedOfPlayer();
  const float doubt = isOffering_ ? 0 : 3;  // metres, or the words would come and go with his steps
  const float reach = seconds * FlightFromHunter::huntersPace + doubt;
  float distance = 0;
  IUnitController* hunter = SpecialDispatcher()->GetClosestUnit(place, distance, HuntTeams::hunter);
  return hunter && distance < reach &&
         WayAhead::LengthBetween(hunter->Transform()->Position(), place) < reach;
}

bool ItemContextSkelvane::IsCaptionUnderArrow() const {
  const auto* way = engine::Client::Current().scenes.First<ObjectivePointer>();
  auto* room = object->GetAbove<SignRoom>();
  if (!room || !way || !way->pointer->object->IsActive() ||
      !way->object->Get<SurvivorObjectives>()->IsFleeing())
    return false;
  const engine::Rect words = CaptionArea();
  return std::ranges::any_of(way->pointer->Children(), [&](engine::Transform* part) {
    const float size = As<engine::Rectangle>(part)->Width();
    const engine::Vector2 middle = room->AreaOf(part).Center();
    const engine::Vector2 common =
        words.Overlap({middle.x - size / 2, middle.y - size / 2, size, size}).Size();
    return part->object->IsActive() && common.x > 0 && common.y > 0;
  });
}

void ItemContextSkelvane::SetCaptions(const std::string& text) {
  ExtensionMethods::SafeSetText(caption, text);
  ExtensionMethods::SafeSetText(captionSize, text);
}

// The taps that speed a use up

void ItemContextSkelvane::MiniGameInterval(IActor* actor, bool active, float time) {
  const bool isMine = actor && actor->IsMine();
  if (isMine && std::exchange(isTapOpen_, active) != active) {
    constexpr float timeToReact = 2;
    lateUntil_ = active ? 0 : TimeOfProgress() + timeToReact;
    // That the last tap was too late would seem to be about this one.
    if (active && TimeOfProgress() < std::exchange(remarkUntil_, 0)) SetCaptions(work_ + timeLeft_);
  }
  ExtensionMethods::SafeSetColor(miniGameIcon, active ? miniGameActive : miniGameInactive);
  ExtensionMethods::SafeSetGOstate(miniGameCircle, active && isMine);
  ExtensionMethods::SafeSetGOstate(miniGameBgr, isMine);
  if (!active) return;
  countdown_.Stop();
  if (object->IsActive()) Start(CountDown(time), &countdown_);
}

Routine ItemContextSkelvane::CountDown(float time) {
  for (float left = time; left > 0; left -= engine::Client::Current().clock.Delta()) {
    ExtensionMethods::SafeSetFill(miniGameCircle, left / time);
    co_await NextFrame();
  }
}

void ItemContextSkelvane::MiniGameInteract(IActor* actor, bool success) {
  if (!actor || !actor->IsMine()) return;
  ExtensionMethods::SafePlay(success ? soundMGSuccess : soundMGFailure);
  miniGameView->PlayAnimation(success ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
  const bool isLate = TimeOfProgress() < std::exchange(lateUntil_, 0);
  if (success || work_.empty()) return;
  constexpr float timeToRead = 1.5f;
  remarkUntil_ = TimeOfProgress() + timeToRead;
  SetCaptions(ExtensionMethods::Translate(isLate ? "use_tap_late" : "use_tap_early"));
}

void ItemContextSkelvane::Describe(engine::Type& type) {
  type.Field("fillingImage", &ItemContextSkelvane::fillingImage);
  type.Field("bgImage", &ItemContextSkelvane::bgImage);
  type.Field("icon", &ItemContextSkelvane::icon);
  type.Field("caption", &ItemContextSkelvane::caption);
  type.Field("captionSize", &ItemContextSkelvane::captionSize);
  type.Field("miniGameIcon", &ItemContextSkelvane::miniGameIcon);
  type.Field("miniGameCircle", &ItemContextSkelvane::miniGameCircle);
  type.Field("miniGameBgr", &ItemContextSkelvane::miniGameBgr);
  type.Field("cagelevel", &ItemContextSkelvane::cagelevel);
  type.Field("cagelevelText", &ItemContextSkelvane::cagelevelText);
  type.Field("counters", &ItemContextSkelvane::counters);
  type.Field("actors", &ItemContextSkelvane::actors);
  type.Field("activateButton", &ItemContextSkelvane::activateButton);
  type.Field("alpha", &ItemContextSkelvane::alpha);
  type.Field("miniGameView", &ItemContextSkelvane::miniGameView);
  type.Field("loudL", &ItemContextSkelvane::loudL);
  type.Field("loudR", &ItemContextSkelvane::loudR);
  type.Field("miniGameActive", &ItemContextSkelvane::miniGameActive);
  type.Field("miniGameInactive", &ItemContextSkelvane::miniGameInactive);
  type.Field("soundMGSuccess", &ItemContextSkelvane::soundMGSuccess);
  type.Field("soundMGFailure", &ItemContextSkelvane::soundMGFailure);
  type.Field("disabledColor", &ItemContextSkelvane::disabledColor);
  type.Field("mode", &ItemContextSkelvane::mode);
}
ENGINE_TYPE(ItemContextSkelvane)

}  // namespace Morvik
