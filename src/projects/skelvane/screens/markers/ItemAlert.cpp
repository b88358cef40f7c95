#include "projects/skelvane/screens/markers/ItemAlert.h"

#include <algorithm>
#include <string>
#include <utility>

#include "combat/alerts/AlertSource.h"
#include "combat/alerts/AlertType.h"
#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Color.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/alerts/SimpleFear.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchNews.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/displays/InformerLine.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

namespace {

const std::string alertManAbility = "ability.maniac.miniGame.alertMan";
const std::string perfectHearingAbility = "ability.maniac.perfectHearing";
const std::string spiderSenseAbility = "ability.survivor.spiderSense";
const std::string spiderSenseAura = "ability.survivor.aura.spiderSense";
constexpr float downwards = -180;
constexpr float upwards = 90;     // from the right
constexpr float reaction = 0.5f;  // seconds from seeing a sign to pressing

// None when the unit lacks it.
ReferenceAbility* AvailableAbility(IUnitController* unit, const std::string& id) {
  ReferenceAbility* ability = nullptr;
  return unit->AbilityIsAvailable(id, ability) ? ability : nullptr;
}

bool IsHunterUnit(IUnitController* unit) { return unit->Team() != HuntTeams::survivors; }

// The ability with which a player answers an alert.
ReferenceAbility* AlertAbility(IUnitController* unit) {
  return AvailableAbility(unit, IsHunterUnit(unit) ? alertManAbility : AbilityId::alert);
}

bool HasSpiderSense(IUnitController* unit) {
  return AvailableAbility(unit, spiderSenseAbility) || unit->HasAura(spiderSenseAura);
}

float StatOf(ReferenceAbility* ability, SettingName name) { return ability->Settings()->Get(name)->current; }

float DistanceToHunter(IUnitController* unit) {
  return BehaviourBase::SpecialDispatcher()->MinDistanceToMan(unit->Transform()->Position());
}

// While a hunter is stunned, his charge would pass without a step.
bool CanCharge(IUnitController* unit) {
  return AlertAbility(unit) &&
         !(IsHunterUnit(unit) && unit->HasCondition({UnitCondition::Stun, UnitCondition::ActionFull}));
}

// And while he strikes, which is soon over.
bool HasHandsFree(IUnitController* unit) {
  return CanCharge(unit) && !(IsHunterUnit(unit) && unit->HasCondition({UnitCondition::Attack}));
}

// With headphones, also from where.
bool HearsHunter(IUnitController* unit) {
  ReferenceAbility* headphones = AvailableAbility(unit, ItemId::headphones);
  return headphones && DistanceToHunter(unit) < StatOf(headphones, SettingName::Radius);
}

}  // namespace

void ItemAlert::Initialize(const Params& parameters) {
  alert_ = parameters.Get<IAlertPoint>();
  if (!alert_) return DestroySelf();
  alert_->OnDestroyObject().Add(this, &ItemAlert::DestroySelf);
  alert_->OnAlert().Add(this, &ItemAlert::OnAlert);
  alert_->OnAlertStop().Add(this, &ItemAlert::OnAlertStop);
  UTExtensions::SafeSetComplete(button, this, &ItemAlert::OnClickAlert);
  UTExtensions::SafeSetComplete(view, this, &ItemAlert::OnViewAnimationComplete);
  pointer_ = engine::Client::Current().scenes.First<ObjectivePointer>(true);
  room_ = object->GetAbove<SignRoom>();
  radius_ = As<engine::Rectangle>(button->transform)->AnchoredPosition().y;
  button->interactable = !IsHeart();
  As<engine::Rectangle>(transform)->SetAnchoredPosition({0, 0});
  SetShown(false);
  if (!IsHeart()) return ExtensionMethods::SafeSetSprite(alertIcon, alert_->Icon());
  object->SetActive(true);
  object->name = "SENSE";
  for (engine::Image* arrow : directionalArrows) ExtensionMethods::SafeSetGOstate(arrow, false);
  ExtensionMethods::SafeSetGOstate(button, false);
  ExtensionMethods::SafeSetGOstate(tapArea, false);
  ExtensionMethods::SafeSetGOstate(alertIcon, false);
  rotator->SetLocalEulerAngles({0, 0, downwards});
}

void ItemAlert::WhenDestroyed() {
  if (!alert_) return;
  alert_->OnDestroyObject().RemoveAll(this);
  alert_->OnAlert().RemoveAll(this);
  alert_->OnAlertStop().RemoveAll(this);
}

bool ItemAlert::IsHeart() const { return alert_ && alert_->Type() == AlertType::AlertSense; }

IAlertPoint* ItemAlert::ShownNoise() const {
  return isPointing_ && !IsHeart() && alert_ && alert_->UIPoint() ? alert_.Get() : nullptr;
}

IUnitController* ItemAlert::Crier() const {
  return alert_ && alert_->UIPoint() ? alert_->UIPoint()->object->GetAbove<IUnitController>() : nullptr;
}

bool ItemAlert::IsNameShown() const {
  return isPointing_ && alpha->alpha > 0 && crier && crier->object->IsActive() && !crier->Text().empty();
}

bool ItemAlert::IsButton() const { return isPointing_ && alpha->blocksPointer; }

ItemAlert* ItemAlert::NearestOf(const std::vector<ItemAlert*>& signs, bool (ItemAlert::*counts)() const) {
  IUnitController* unit = LocalUnit::Current();
  ItemAlert* nearest = nullptr;
  for (ItemAlert* sign : signs) {
    if (!unit || !sign->alert_ || !sign->alert_->UIPoint() || !(sign->*counts)()) continue;
    if (!nearest || sign->DistanceTo(unit) < nearest->DistanceTo(unit)) nearest = sign;
  }
  return nearest;
}

ItemAlert* ItemAlert::Nearest(const std::vector<ItemAlert*>& signs) {
  return NearestOf(signs, &ItemAlert::IsButton);
}

ItemAlert* ItemAlert::Meant(const std::vector<ItemAlert*>& signs) {
  ItemAlert* offered = Nearest(signs);
  return offered ? offered : NearestOf(signs, &ItemAlert::TakesPress);
}

// At a prisoner, or somebody who is out by now, a hunter would only waste the charge.
bool ItemAlert::CanAnswer(IUnitController* unit) const {
  IUnitController* crier = Crier();
  return IsCry(alert_->Source()) &&
         !(IsHunterUnit(unit) && crier && crier->Player() && !crier->Player()->IsFree());
}

// At a closed door, a hunter's charge would pass without a step.
ItemAlert::Answerable ItemAlert::AnswerNow(IUnitController* unit) {
  if (isAnswered_ || !CanAnswer(unit) || !CanCharge(unit)) return Answerable::No;
  return IsHunterUnit(unit) && isShut_ ? Answerable::BehindDoor : Answerable::Yes;
}

// Showing

void ItemAlert::OnAlert(bool interact) {
  interact_ = interact;
  IUnitController* unit = LocalUnit::Current();
  if (showing_.IsRunning() || !unit || !transform->Parent()->object->IsActive()) return;
  if (IsHeart()) return ShowHeartbeat(unit);
  ExtensionMethods::SafeSetSprite(alertIcon,
                                  alert_->Icon());  // a prisoner's differs from that of the wounded
  if (!IsHeardBy(unit) || IsOwnWork(unit)) return;
  // An ally's work has the same sign as that to which his arrow leads a new survivor.
  if (pointer_ && pointer_->LeadsSurvivor() && NoisyThing() && !CanAnswer(unit)) return;
  // Nor does a prisoner's cry ask anything of a new hunter, who is led to the next one.
  if (pointer_ && pointer_->LeadsHunter() && IsPrisoners()) return;
  // A new hunter wouldn't know whether to follow the cry or his arrow, unless it is what he wailed for.
  const auto* fear = As<SimpleFear>(alert_.Get());
  isAfterWail_ = fear && fear->IsAfterWail();
  if (CanAnswer(unit) && pointer_ && !pointer_->Heeds(alert_->UIPoint()->Position()) && !isAfterWail_) return;
  ShowNoise(unit);
}

void ItemAlert::OnAlertStop() {
  if (!showing_.IsRunning()) return;
  showing_.Stop();
  SetShown(false);
}

void ItemAlert::ShowHeartbeat(IUnitController* unit) {
  constexpr float tooNear = 5;  // metres
  if (++alertSkip_ % 2 == 1 && DistanceToHunter(unit) > tooNear) {
    ExtensionMethods::SafeSetGOstate(senseGO, true);
    BringToFront();  // the button of a thing at which he works would cover the heart
    view->PlayAnimation(UIAnimationEvent::Open);
  }
  const bool knowsDistance = HasSpiderSense(unit);
  ExtensionMethods::SafeSetGOstate(valueBg, knowsDistance);
  if (knowsDistance)
    ExtensionMethods::SafeSetText(value, engine::Text::Fixed(std::trunc(DistanceToHunter(unit)), 0));
  alpha->alpha = 1;
  isPointing_ = knowsDistance || HearsHunter(unit);
  if (!isPointing_) Turn(downwards);
}

float ItemAlert::DistanceTo(IUnitController* unit) {
  return alert_->UIPoint()->Position().DistanceTo(unit->Transform()->Position());
}

IInteractive* ItemAlert::NoisyThing() {
  auto* noise = As<engine::Component>(alert_.Get());
  return noise ? noise->object->GetAbove<IInteractive>() : nullptr;
}

// Whoever makes the noise himself would take the words for news of somebody else.
bool ItemAlert::IsOwnWork(IUnitController* unit) {
  IInteractive* used = unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  return used && NoisyThing() == used;
}

bool ItemAlert::IsWayOut() {
  auto* thing = As<IInterestPointAI>(NoisyThing());
  return thing && thing->TypePoint() == "gate";
}

bool ItemAlert::IsHeardBy(IUnitController* unit) {
  if (!IsHunterUnit(unit)) return true;
  const float reach = 2 * unit->GetSettingValue(SettingName::Perception);
  return reach * (AvailableAbility(unit, ItemId::headphones) ? 2.0f : 1.0f) >= DistanceTo(unit);
}

void ItemAlert::ShowNoise(IUnitController* unit) {
  ReferenceAbility* answer = AlertAbility(unit);
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameAlert);
  isAnswered_ = false;
  ReplaceOlderCry();
  SetShown(true);
  answerable_ = AnswerNow(unit);
  const bool canAnswer = answerable_ == Answerable::Yes;
  ShowAsButton(unit);
  // A new hunter takes these words for what his own arrow shows. That they are about to leave, he must know.
  if (!IsHunterUnit(unit) || IsWayOut() || !pointer_ ||
      !pointer_->LeadsElsewhere(alert_->UIPoint()->Position())) {
    const bool isRequest = canAnswer && !IsHunterUnit(unit);
    const InformerLine line{
        .textKey = isRequest ? "alert.answer.text" : alert_->Text(),
        .color = messageShowColor->Color(),
        .seconds = answer ? StatOf(answer, SettingName::LifeTime) : 2.5f,
        .isOver = [sign = Link<ItemAlert>(this),
                   isRequest] { return !sign || !(isRequest ? sign->IsButton() : sign->isPointing_); },
        .leavesWhenOver = isRequest || IsCry(alert_->Source())};
    ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, line.Payload());
  }

  angle_.reset();
  trail_.clear();
  followedAt_ = engine::Client::Current().clock.Now();
  BringToFront();
  AdjustPace();
  view->PlayAnimation(UIAnimationEvent::Custom1);
  Start(HideAfter(ShowTimeFor(unit)), &showing_);
  EachFrame();
}

// Of the same survivor, whose sign would lie under this one.
void ItemAlert::ReplaceOlderCry() {
  if (!IsCry(alert_->Source())) return;
  for (engine::Transform* each : transform->Parent()->Children()) {
    auto* other = each->object->Get<ItemAlert>();
    if (other && other != this && other->alert_ && IsCry(other->alert_->Source()) &&
        other->Crier() == Crier())
      other->OnAlertStop();
  }
}

void ItemAlert::ShowAsButton(IUnitController* unit) {
  const bool canAnswer = answerable_ == Answerable::Yes;
  engine::Color color = engine::Color::White();
  if (canAnswer) color = (IsHunterUnit(unit) ? negativeColor : positiveColor)->Color();
  ExtensionMethods::SafeSetColor(alertIcon, color);
  ExtensionMethods::SafeSetColor(timeLeft, color);
  for (engine::Image* arrow : directionalArrows) ExtensionMethods::SafeSetColor(arrow, color);
  alpha->blocksPointer = canAnswer;                     // others may lie over a cry from the same direction
  ExtensionMethods::SafeSetGOstate(button, canAnswer);  // its disc would ask for a tap in vain
  ExtensionMethods::SafeSetGOstate(tapArea, canAnswer);
  ExtensionMethods::SafeSetText(crier, Words(unit));
}

// Whose cry it is, or why a hunter can't answer it.
std::string ItemAlert::Words(IUnitController* unit) {
  if (answerable_ == Answerable::Yes) return MatchNews::NameOf(Crier());
  if (answerable_ == Answerable::BehindDoor) return ExtensionMethods::Translate("alert.shut.text");
  return IsHunterUnit(unit) && IsPrisoners() ? ExtensionMethods::Translate("alert.caged.text") : "";
}

bool ItemAlert::IsPrisoners() const {
  const auto* noise = As<SimpleAlert>(alert_.Get());
  return noise && noise->IsOfPrisoner();
}

// There the hunter carries her away, and has no use for a charge.
bool ItemAlert::IsAtHisFeet() const {
  constexpr float reach = 2.5f;  // metres
  IUnitController *unit = LocalUnit::Current(), *crier = Crier();
  return unit && IsHunterUnit(unit) && crier && crier->PlayerHasState(PlayerState::Knocked) &&
         crier->Transform()->Position().DistanceTo(unit->Transform()->Position()) < reach;
}

// With two of them, nobody would know which cry it answers.
void ItemAlert::ShowKey() {
  const bool isAnswered =
      IsButton() && Nearest(transform->Parent()->object->GetAllBelow<ItemAlert>()) == this;
  ExtensionMethods::SafeSetGOstate(key, isAnswered);
}

float ItemAlert::ShowTimeFor(IUnitController* unit) {
  float time = alert_->Time() * unit->ManiacsBonusMultiplier();
  if (alert_->Source() == AlertSource::Position) return time;
  if (ReferenceAbility* answer = AlertAbility(unit)) time = StatOf(answer, SettingName::LifeTime);
  if (ReferenceAbility* headphones = AvailableAbility(unit, ItemId::headphones))
    time *= StatOf(headphones, SettingName::Coefficient);
  return time;
}

// Its ring runs out before it goes, so that nobody is surprised in the moment in which he reaches for it. It
// goes at once with the fate of which it tells: nobody cries from that cage any more.
Routine ItemAlert::HideAfter(float time) {
  constexpr float warning = 1;
  const engine::Clock& clock = engine::Client::Current().clock;
  const bool isPrisoners = IsPrisoners();
  const float end = clock.Now() + time;
  const auto timeToGo = [&] {
    const bool isFollowed = followedAt_ >= clock.Now();
    return (isFollowed ? end : std::min(end, followedAt_ + warning)) - clock.Now();
  };
  for (float left = time; left > 0 && IsPrisoners() == isPrisoners && !IsAtHisFeet(); left = timeToGo()) {
    ExtensionMethods::SafeSetFill(timeLeft, left / time);
    co_await NextFrame();
  }
  SetShown(false);
}

void ItemAlert::SetShown(bool shown) {
  isPointing_ = shown;
  alpha->alpha = shown ? 1 : 0;
  if (!shown) view->KillAnimations();
  if (shown) object->SetActive(true);
  Rest();
}

// Once it has gone it waits unseen for a late press.
void ItemAlert::Rest() {
  if (isPointing_) return;
  alpha->blocksPointer = WasOffered();
  object->SetActive(alpha->blocksPointer || answer_.IsRunning());
}

void ItemAlert::BringToFront() { transform->SetSiblingIndex(transform->Parent()->ChildCount()); }

// With keen ears, a near noise flashes faster than a far one.
void ItemAlert::AdjustPace() {
  IUnitController* unit = LocalUnit::Current();
  UTAnimation* flash = view->GetSet(UIAnimationEvent::Custom1);
  if (!unit || !flash || !alert_) return;
  if (AvailableAbility(unit, perfectHearingAbility) || AvailableAbility(unit, ItemId::headphones))
    flash->SetTime(std::max(DistanceTo(unit) / 20, 0.6f), true);
}

void ItemAlert::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Custom1) AdjustPace();
  if (event == UIAnimationEvent::Open) ExtensionMethods::SafeSetGOstate(senseGO, false);
}

// Pointing

void ItemAlert::EachFrame() {
  if (!IsHeart()) Rest();
  IUnitController* unit = isPointing_ ? LocalUnit::Current() : nullptr;
  if (!unit || !alert_ || !alert_->UIPoint()) return;
  TurnTowards(AngleTo(alert_->UIPoint()->Position(), unit));
  if (IsHeart()) return;
  const bool isAside = pointer_ && pointer_->LeadsHunter();
  // It goes when a new hunter follows somebody else by now.
  const float now = engine::Client::Current().clock.Now();
  if (!isAside || isAfterWail_ || !CanAnswer(unit) ||
      !pointer_->LeadsElsewhere(alert_->UIPoint()->Position()))
    followedAt_ = now;
  ShowDistance(unit, isAside);
  const Answerable answerable = AnswerNow(unit);
  if (std::exchange(answerable_, answerable) != answerable) ShowAsButton(unit);
  if (IsButton()) offeredAt_ = now;
  ShowKey();
  LeaveTrail();
  const bool isAtEdge = isAside && !CanAnswer(unit);
  const bool isShownElse = isAtEdge && (IsSourceSeen() || pointer_->LeadsTo(alert_->UIPoint()->Position()));
  const bool givesWay = isShownElse || (answerable_ == Answerable::No && IsUnderOther());
  if (!isAnswered_) alpha->alpha = givesWay ? 0 : 1;
  const bool hasArrow = isAtEdge || (!isAside && !IsBeside(unit));
  for (engine::Image* arrow : directionalArrows) ExtensionMethods::SafeSetGOstate(arrow, hasArrow);
}

// From so near, the arrow would point past whoever makes the noise.
bool ItemAlert::IsBeside(IUnitController* unit) {
  constexpr float beside = 5, aroundCorner = 1;  // metres
  return IsHunterUnit(unit) && DistanceTo(unit) < beside && corner_.DistanceTo(source_) < aroundCorner;
}

// The hunter is led around walls and cliffs, in the same direction as by the arrow of a beginner.
float ItemAlert::AngleTo(const engine::Vector3& noise, IUnitController* unit) {
  if (!IsHunterUnit(unit)) return ExtensionMethods::GetAngle(noise, unit->Transform()) + add;
  LookAhead();
  auto way = pointer_ ? pointer_->WayTo(source_) : std::nullopt;
  if (!way) way = WayAhead::Towards(corner_);
  return way ? WayAhead::AngleOf(*way) - upwards : angle_.value_or(0);
}

void ItemAlert::LookAhead() {
  constexpr float interval = 0.25f, fewSteps = 3;  // seconds and metres
  const float now = engine::Client::Current().clock.Now();
  if (now < nextSearch_) return;
  nextSearch_ = now + interval;
  source_ = MapUnits::GroundOf(alert_->UIPoint());
  const engine::Vector3 next = pointer_ ? pointer_->NextPlaceTo(source_) : source_;
  corner_ = way_.FirstCorner(next);
  isShut_ = way_.IsShutWithin(fewSteps, next);
}

// The nearer, the larger. It also keeps two noises from the same direction apart. A new hunter has an arrow
// of his own: there they are outside it, and only a cry, which he can tap, is large. A noise that can't be
// answered is at the edge of the screen, or it would seem to mean whatever it lies on, and a finger that is
// about to tap the cry would find the other sign in its place.
void ItemAlert::ShowDistance(IUnitController* unit, bool isAside) {
  constexpr float near = 8, far = 48, largest = 1.2f, smallest = 0.75f,
                  pastArrow = 1.3f;  // metres, and sizes
  constexpr float speed = 10;        // the share of the way in a second
  constexpr float pastSign = 86;     // where the arrow is
  constexpr float belowMiddle = 40;  // of the screen, where his feet are
  // Where no arrow is.
  const engine::Vector2 besideSign = isAside ? engine::Vector2{0, 58} : engine::Vector2{58, 0};
  const bool isAtEdge = isAside && !CanAnswer(unit);
  const float part = isAside ? isAtEdge : std::clamp((DistanceTo(unit) - near) / (far - near), 0.0f, 1.0f);
  // A survivor's own arrow would lie on it.
  const bool isBehindArrow = !isAside && pointer_ && pointer_->StandsAt(angle_.value_or(0) + upwards);
  const float size = isBehindArrow ? pastArrow : largest + (smallest - largest) * part;
  const float share = trail_.empty() ? 1 : std::min(1.0f, engine::Client::Current().clock.Delta() * speed);
  size_ += (size - size_) * share;
  rotator->SetLocalScale({size_, size_, 1});
  if (isAtEdge) wayToEdge_ += (WayToEdge() - wayToEdge_) * share;
  const bool isGameOpen = MiniGameWindow::IsAnyOpen();  // whose wheel is in the middle
  float radius = radius_ * (isGameOpen ? 1.5f : isAside ? 1.05f : 1);
  // His arrow begins at his feet.
  if (isAside && !isGameOpen)
    radius += belowMiddle * std::max(0.0f, -std::cos(angle_.value_or(0) * engine::Maths::degreesToRadians));
  const engine::Vector2 place{0, isAtEdge ? wayToEdge_ / size_ : radius};
  for (engine::Transform* sign : {button->transform, alertIcon->transform})
    As<engine::Rectangle>(sign)->SetAnchoredPosition(place);
  for (engine::Image* arrow : directionalArrows)
    As<engine::Rectangle>(arrow->transform)->SetAnchoredPosition(place + engine::Vector2{0, pastSign});
  if (key) As<engine::Rectangle>(key->transform)->SetAnchoredPosition(place + besideSign);
  if (crier) PlaceName(place, isAside ? besideSign.y : pastSign);
}

// Beyond the key or the arrow, which is so far outside the sign. Where a panel or another sign lies over
// that, beside the sign.
void ItemAlert::PlaceName(const engine::Vector2& sign, float outside) {
  constexpr float room = 28, height = 20, least = 0.01f, besideSign = 50;
  const float angle = angle_.value_or(0) * engine::Maths::degreesToRadians;
  const float sine = std::abs(std::sin(angle)), cosine = std::abs(std::cos(angle));
  const auto reachAlong = [&](float x, float y) {
    const float width = crier->PreferredWidth() / 2;
    return std::min((room + width) / std::max(x, least), (room + height) / std::max(y, least));
  };
  const engine::Vector2 ahead{0, outside + reachAlong(sine, cosine)};
  const engine::Vector2 aside{-besideSign - reachAlong(cosine, sine), 0};
  bool isSeen = false;
  for (const engine::Vector2& way : {ahead, aside}) {
    As<engine::Rectangle>(crier->transform)->SetAnchoredPosition(sign + way);
    const engine::Rect name = room_ ? room_->AreaOf(crier) : engine::Rect{};
    isSeen = !room_ || (room_->IsOnScreen(name) && !room_->CoversName(name, this));
    if (isSeen) break;
  }
  crier->object->SetActive(isSeen);
}

// From the middle of the screen to where no panel lies over the sign, its arrow and its words.
float ItemAlert::WayToEdge() const {
  constexpr float least = 320, step = 16;  // the first is outside the signs that he can tap
  constexpr engine::Vector2 half = {130, 90};
  if (!room_) return least;
  const engine::Vector2 middle = As<engine::Rectangle>(room_->transform)->Size() / 2, room = middle - half;
  const float angle = angle_.value_or(0) * engine::Maths::degreesToRadians;
  const engine::Vector2 way = {-std::sin(angle), std::cos(angle)};
  float distance = std::min(room.x / std::abs(way.x), room.y / std::abs(way.y));
  const auto isCovered = [&] {
    const engine::Vector2 from = middle + way * distance - half;
    return room_->IsCovered({from.x, from.y, half.x * 2, half.y * 2});
  };
  while (distance > least && isCovered()) distance -= step;
  return distance;
}

// What it covers of the screen. Its parts pulse and turn about their middles.
std::vector<engine::Rect> ItemAlert::Areas() const {
  constexpr float largest = 1.15f;
  const auto around = [this](engine::Transform* part) {
    const engine::Vector2 middle = room_->AreaOf(part).Center();
    const engine::Vector2 size = As<engine::Rectangle>(part)->Size() * (size_ * largest);
    return engine::Rect{middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
  };
  std::vector areas = {around(IsButton() ? button->transform : alertIcon->transform)};
  if (key && key->IsActive()) areas.push_back(around(key->transform));
  for (engine::Image* arrow : directionalArrows) {
    if (arrow->object->IsActive()) areas.push_back(around(arrow->transform));
  }
  if (crier && crier->object->IsActive() && !crier->Text().empty()) areas.push_back(room_->AreaOf(crier));
  return areas;
}

// Under a cry that asks for a tap, or under a newer noise. Its sign says in which direction to look, too.
bool ItemAlert::IsUnderOther() const {
  if (!room_) return false;
  const std::vector<engine::Rect> own = Areas();
  bool isNewer = false;
  return std::ranges::any_of(transform->Parent()->Children(), [&](engine::Transform* each) {
    const auto* other = each->object->IsActive() ? each->object->Get<ItemAlert>() : nullptr;
    if (other == this) isNewer = true;
    if (!other || other == this || !other->ShownNoise() || other->alpha->alpha == 0 ||
        !(isNewer || other->answerable_ != Answerable::No))
      return false;
    const std::vector<engine::Rect> taken = other->Areas();
    return !std::ranges::all_of(own, [&](const engine::Rect& part) { return SignRoom::IsFree(part, taken); });
  });
}

// Then a sign elsewhere would seem to tell of somebody else.
bool ItemAlert::IsSourceSeen() const {
  IUnitController* unit = LocalUnit::Current();
  const engine::Vector3 source = alert_->UIPoint()->Position();
  if (!room_ || MapUnits::AreOnDifferentFloors(source, unit->Transform()->Position())) return false;
  const engine::Rect screen = As<engine::Rectangle>(room_->transform)->Area();
  const engine::Vector2 place = ExtensionsSkelvane::ToUIOnScreen(source, screen, 0);
  return engine::Rect{0, 0, screen.width, screen.height}.Contains(place) &&
         !room_->IsCovered({place.x, place.y, 2, 2});
}

// A corner that he passes doesn't throw the arrow across the screen, away from a finger that is about to tap
// it. But where a new hunter's own arrow shows the way, the sign never points elsewhere.
void ItemAlert::TurnTowards(float angle) {
  constexpr float fastest = 240;  // degrees a second
  if (!angle_ || (pointer_ && pointer_->LeadsTo(source_))) return Turn(angle);
  const float step = fastest * engine::Client::Current().clock.Delta();
  Turn(*angle_ + std::clamp(engine::Maths::DeltaAngle(*angle_, angle), -step, step));
}

void ItemAlert::Turn(float angle) {
  if (std::exchange(angle_, angle) == angle) return;
  rotator->SetLocalEulerAngles({0, 0, angle});
  alertIcon->transform->SetRotation(engine::Quaternion::Identity());
  if (valueBg) valueBg->transform->SetRotation(engine::Quaternion::Identity());
  if (key) key->transform->SetRotation(engine::Quaternion::Identity());
  if (timeLeft) timeLeft->transform->SetRotation(engine::Quaternion::Identity());
  if (crier) crier->transform->SetRotation(engine::Quaternion::Identity());
}

// Pressing

void ItemAlert::LeaveTrail() {
  const float now = engine::Client::Current().clock.Now();
  std::erase_if(trail_, [&](const Mark& mark) { return now - mark.time > reaction; });
  const auto* sign = As<engine::Rectangle>(button->transform);
  const engine::Vector3 place = rotator->LocalRotation() * sign->LocalPosition();
  trail_.push_back({place.XY() * rotator->LocalScale().x, now});
}

bool ItemAlert::CatchesPointer(const engine::Vector2& screen) {
  constexpr float reach = 90;  // somewhat more than its disc
  const engine::Vector2 point = As<engine::Rectangle>(transform)->FromScreen(screen);
  return std::ranges::any_of(trail_, [&](const Mark& mark) { return (mark.place - point).Length() < reach; });
}

// A click would need the sign to stay below the pointer until the release.
void ItemAlert::WhenPressed(const engine::Pointer&) { OnClickAlert(); }

bool ItemAlert::WasOffered() const {
  return offeredAt_ && engine::Client::Current().clock.Now() - *offeredAt_ <= reaction;
}

// Who presses twice means one cry: during a hunter's charge, the second press is no answer to another one.
bool ItemAlert::TakesPress() const {
  IUnitController* unit = LocalUnit::Current();
  if (!unit || !alert_ || isAnswered_ || !CanAnswer(unit)) return false;
  if (IsHunterUnit(unit) && unit->HasCondition({UnitCondition::Autopilot})) return false;
  return WasOffered() || (isPointing_ && !isShut_);
}

void ItemAlert::OnClickAlert() {
  if (!TakesPress()) return;
  answer_.Stop();
  Start(AnswerWhenFree(), &answer_);
}

// A hunter who is between two blows at the end of a frame has begun the second one by the next.
Routine ItemAlert::AnswerWhenFree() {
  constexpr float patience = 1.5f;  // seconds, in which he strikes once
  const float until = engine::Client::Current().clock.Now() + patience;
  while (engine::Client::Current().clock.Now() < until && alert_ && alert_->UIPoint()) {
    IUnitController* unit = LocalUnit::Current();
    if (unit && HasHandsFree(unit)) co_return Answer(unit);
    co_await FrameEnd();
  }
}

void ItemAlert::Answer(IUnitController* unit) {
  isAnswered_ = true;
  offeredAt_.reset();
  alpha->alpha = 0;
  alpha->blocksPointer = false;
  alert_->OnInteract()(alert_->UIPoint());
  if (interact_) ExtensionMethods::SafePlay(IsHunterUnit(unit) ? soundManiacClick : soundSurvivorClick);
}

void ItemAlert::Describe(engine::Type& type) {
  type.Field("alertIcon", &ItemAlert::alertIcon);
  type.Field("directionalArrows", &ItemAlert::directionalArrows);
  type.Field("rotator", &ItemAlert::rotator);
  type.Field("add", &ItemAlert::add);
  type.Field("alpha", &ItemAlert::alpha);
  type.Field("button", &ItemAlert::button);
  type.Field("tapArea", &ItemAlert::tapArea);
  type.Field("key", &ItemAlert::key);
  type.Field("timeLeft", &ItemAlert::timeLeft);
  type.Field("crier", &ItemAlert::crier);
  type.Field("view", &ItemAlert::view);
  type.Field("value", &ItemAlert::value);
  type.Field("valueBg", &ItemAlert::valueBg);
  type.Field("senseGO", &ItemAlert::senseGO);
  type.Field("messageShowColor", &ItemAlert::messageShowColor);
  type.Field("positiveColor", &ItemAlert::positiveColor);
  type.Field("negativeColor", &ItemAlert::negativeColor);
  type.Field("soundSurvivorClick", &ItemAlert::soundSurvivorClick);
  type.Field("soundManiacClick", &ItemAlert::soundManiacClick);
}
ENGINE_TYPE(ItemAlert)

}  // namespace Morvik
