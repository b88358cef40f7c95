/*
 * Shows the local unit a heartbeat or a noise as an arrow around the screen's middle, fed by one
 * alert point. A heartbeat is shown as it comes, while a noise must first be within hearing and
 * not the unit's own work. A noise then lasts as long as the routine in showing_, which also keeps
 * further alerts out until it ends or is stopped. While isPointing_ is set, the frame update turns
 * the arrow to the point as the unit moves. A press passes the point on through the alert's own
 * event.
 */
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
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "ui/displays/InformerLine.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

const std::string alertManAbility = "ability.maniac.miniGame.alertMan";
const std::string perfectHearingAbility = "ability.maniac.perfectHearing";
const std::string spiderSenseAbility = "ability.survivor.spiderSense";
const std::string spiderSenseAura = "ability.survivor.aura.spiderSense";
// Where the heart's arrow rests while its direction is not given away.
constexpr float downwards = -180;

// None when the unit lacks it.
ReferenceAbility* AvailableAbility(IUnitController* unit, const std::string& id) {
  // The pointer counts only if the unit says yes, so callers have a single null to test.
  ReferenceAbility* ability = nullptr;
  return unit->AbilityIsAvailable(id, ability) ? ability : nullptr;
}

// Whoever is not on the survivors' team counts as a hunter, a unit of some third team too.
bool IsHunterUnit(IUnitController* unit) { return unit->Team() != HuntTeams::survivors; }

// The ability with which a player answers an alert.
ReferenceAbility* AlertAbility(IUnitController* unit) {
  // Null leaves a noise white and deaf to presses, though it is still shown.
  return AvailableAbility(unit, IsHunterUnit(unit) ? alertManAbility : AbilityId::alert);
}

// The aura is enough, so a unit without the ability of its own can have the sense too.
bool HasSpiderSense(IUnitController* unit) {
  return AvailableAbility(unit, spiderSenseAbility) || unit->HasAura(spiderSenseAura);
}

float StatOf(ReferenceAbility* ability, SettingName name) { return ability->Settings()->Get(name)->current; }

float DistanceToHunter(IUnitController* unit) {
  return BehaviourBase::SpecialDispatcher()->MinDistanceToMan(unit->Transform()->Position());
}

// With headphones, also from where.
bool HearsHunter(IUnitController* unit) {
  // The limit itself is outside: with a Radius of 20 a hunter at 19.9 is heard and one at 20 is
  // not.
  ReferenceAbility* headphones = AvailableAbility(unit, ItemId::headphones);
  return headphones && DistanceToHunter(unit) < StatOf(headphones, SettingName::Radius);
}

}  // namespace

// Without an alert point the item removes itself before it subscribes to anything. A noise stays
// switched off until its first alert, but a heart is switched on again after SetShown and waits
// with an alpha of 0.
void ItemAlert::Initialize(const Params& parameters) {
  alert_ = parameters.Get<IAlertPoint>();
  if (!alert_) return DestroySelf();
  alert_->OnDestroyObject().Add(this, &ItemAlert::DestroySelf);
  alert_->OnAlert().Add(this, &ItemAlert::OnAlert);
  alert_->OnAlertStop().Add(this, &ItemAlert::OnAlertStop);
  UTExtensions::SafeSetComplete(view, this, &ItemAlert::OnViewAnimationComplete);
  button->interactable = !IsHeart();
  As<engine::Rectangle>(transform)->SetAnchoredPosition({0, 0});
  SetShown(false);
  if (!IsHeart()) return ExtensionMethods::SafeSetSprite(alertIcon, alert_->Icon());
  object->SetActive(true);
  object->name = "SENSE";
  for (engine::Image* arrow : directionalArrows) ExtensionMethods::SafeSetGOstate(arrow, false);
  ExtensionMethods::SafeSetGOstate(button, false);
  ExtensionMethods::SafeSetGOstate(alertIcon, false);
  rotator->SetLocalEulerAngles({0, 0, downwards});
}

// The alert point can outlive the item, so its events must not keep handlers that lead here.
void ItemAlert::WhenDestroyed() {
  if (!alert_) return;
  alert_->OnDestroyObject().RemoveAll(this);
  alert_->OnAlert().RemoveAll(this);
  alert_->OnAlertStop().RemoveAll(this);
}

bool ItemAlert::IsHeart() { return alert_ && alert_->Type() == AlertType::AlertSense; }

// Showing

void ItemAlert::OnAlert(bool interact) {
  interact_ = interact;
  IUnitController* unit = LocalUnit::Current();
  // A noise that comes while one is shown is dropped and does not lengthen it. The answer flag
  // above is taken over even then, so it belongs to the latest alert.
  if (showing_.IsRunning() || !unit || !transform->Parent()->object->IsActive()) return;
  if (IsHeart()) return ShowHeartbeat(unit);
  // The icon is read once more at the first alert, and from then on it stays.
  if (std::exchange(first_, false)) ExtensionMethods::SafeSetSprite(alertIcon, alert_->Icon());
  if (IsHeardBy(unit) && !IsOwnWork(unit)) ShowNoise(unit);
}

// Only a noise starts the routine, so the end of a heartbeat's alert changes nothing here.
void ItemAlert::OnAlertStop() {
  if (!showing_.IsRunning()) return;
  showing_.Stop();
  SetShown(false);
}

void ItemAlert::ShowHeartbeat(IUnitController* unit) {
  constexpr float tooNear = 5;  // metres
  // The count stands first in the condition, so it goes on while the hunter is near. At 12 metres
  // the first and third beats pulse and the second does not; at 4 metres none does.
  if (++alertSkip_ % 2 == 1 && DistanceToHunter(unit) > tooNear) {
    ExtensionMethods::SafeSetGOstate(senseGO, true);
    view->PlayAnimation(UIAnimationEvent::Open);
  }
  const bool knowsDistance = HasSpiderSense(unit);
  ExtensionMethods::SafeSetGOstate(valueBg, knowsDistance);
  // Cut, not rounded: 7.9 metres read as 7.
  if (knowsDistance)
    ExtensionMethods::SafeSetText(value, engine::Text::Fixed(std::trunc(DistanceToHunter(unit)), 0));
  alpha->alpha = 1;
  // The direction is known with the sense or with headphones in range, but the number only with
  // the sense. Otherwise the arrow goes back to rest, or it would keep the last direction it gave
  // away.
  isPointing_ = knowsDistance || HearsHunter(unit);
  if (!isPointing_) Turn(downwards);
}

float ItemAlert::DistanceTo(IUnitController* unit) {
  return alert_->UIPoint()->Position().DistanceTo(unit->Transform()->Position());
}

bool ItemAlert::IsHeardBy(IUnitController* unit) {
  if (!IsHunterUnit(unit)) return true;
  // With a Perception of 10 a hunter hears as far as 20, or 40 with headphones. Survivors have no
  // such limit.
  const float reach = 2 * unit->GetSettingValue(SettingName::Perception);
  return reach * (AvailableAbility(unit, ItemId::headphones) ? 2.0f : 1.0f) >= DistanceTo(unit);
}

// Whoever makes the noise himself would take the words for news of somebody else.
bool ItemAlert::IsOwnWork(IUnitController* unit) {
  auto* noise = As<engine::Component>(alert_.Get());
  IInteractive* used = unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  // The noise may sit on a part of the thing, so the search goes upwards from it. Something must
  // be in use, or a noise outside of any such thing would match an idle unit, null against null.
  return used && noise && noise->object->GetAbove<IInteractive>() == used;
}

// The words and the arrow have separate times: headphones lengthen the arrow alone.
void ItemAlert::ShowNoise(IUnitController* unit) {
  ReferenceAbility* answer = AlertAbility(unit);
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameAlert);
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow,
                           InformerLine{alert_->Text(), messageShowColor->Color(),
                                        answer ? StatOf(answer, SettingName::LifeTime) : 2.5f}
                               .Payload());

  engine::Color color = engine::Color::White();
  // Colour means that a press has an effect, so it asks for the same ability and source as
  // WhenPressed does.
  if (answer && alert_->Source() != AlertSource::Position)
    color = (IsHunterUnit(unit) ? negativeColor : positiveColor)->Color();
  ExtensionMethods::SafeSetColor(alertIcon, color);
  for (engine::Image* arrow : directionalArrows) ExtensionMethods::SafeSetColor(arrow, color);
  SetShown(true);
  transform->SetSiblingIndex(transform->Parent()->ChildCount());
  // Before the animation, so that the first flash already has the right pace; the arrow is turned
  // below without waiting for the next frame.
  AdjustPace();
  view->PlayAnimation(UIAnimationEvent::Custom1);
  Start(HideAfter(ShowTimeFor(unit)), &showing_);
  EachFrame();
}

// A mere position keeps the alert's own time, times the unit's multiplier: 3 and 1.5 give 4.5. For
// other sources the LifeTime of the answering ability replaces that product, and headphones
// stretch the result: a LifeTime of 6 with a Coefficient of 1.5 gives 9.
float ItemAlert::ShowTimeFor(IUnitController* unit) {
  float time = alert_->Time() * unit->ManiacsBonusMultiplier();
  if (alert_->Source() == AlertSource::Position) return time;
  if (ReferenceAbility* answer = AlertAbility(unit)) time = StatOf(answer, SettingName::LifeTime);
  if (ReferenceAbility* headphones = AvailableAbility(unit, ItemId::headphones))
    time *= StatOf(headphones, SettingName::Coefficient);
  return time;
}

Routine ItemAlert::HideAfter(float time) {
  co_await Seconds(time);
  SetShown(false);
}

// Goes together for arrow, alpha and pointer, so that a hidden noise neither turns nor catches
// presses. Animations end before the object is switched off.
void ItemAlert::SetShown(bool shown) {
  isPointing_ = shown;
  alpha->alpha = shown ? 1 : 0;
  alpha->blocksPointer = shown;
  if (!shown) view->KillAnimations();
  object->SetActive(shown);
}

// With keen ears, a near noise flashes faster than a far one.
void ItemAlert::AdjustPace() {
  IUnitController* unit = LocalUnit::Current();
  UTAnimation* flash = view->GetSet(UIAnimationEvent::Custom1);
  if (!unit || !flash || !alert_) return;
  // A noise 30 metres away gets a flash time of 1.5, and from 12 metres inwards it stays at 0.6.
  if (AvailableAbility(unit, perfectHearingAbility) || AvailableAbility(unit, ItemId::headphones))
    flash->SetTime(std::max(DistanceTo(unit) / 20, 0.6f), true);
}

void ItemAlert::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  // Each finished flash measures the distance anew, so the pace follows a player who walks.
  if (event == UIAnimationEvent::Custom1) AdjustPace();
  if (event == UIAnimationEvent::Open) ExtensionMethods::SafeSetGOstate(senseGO, false);
}

// Pointing

void ItemAlert::EachFrame() {
  // Without isPointing_ the unit stays null, and the arrow keeps its angle.
  IUnitController* unit = isPointing_ ? LocalUnit::Current() : nullptr;
  if (!unit || !alert_ || !alert_->UIPoint()) return;
  Turn(ExtensionMethods::GetAngle(alert_->UIPoint()->Position(), unit->Transform()) + add);
}

void ItemAlert::Turn(float angle) {
  // The angle is empty before the first call, so that one always goes through; later an equal
  // angle costs nothing.
  if (std::exchange(angle_, angle) == angle) return;
  rotator->SetLocalEulerAngles({0, 0, angle});
  // The icon and the number are set upright again after each turn, since the rotator's turn would
  // tilt them.
  alertIcon->transform->SetRotation(engine::Quaternion::Identity());
  if (valueBg) valueBg->transform->SetRotation(engine::Quaternion::Identity());
}

void ItemAlert::WhenPressed(const engine::Pointer&) {
  IUnitController* unit = LocalUnit::Current();
  if (!unit || IsHeart() || alert_->Source() == AlertSource::Position || !AlertAbility(unit)) return;
  // Hidden at once, but showing_ runs on: until its time is over, or the alert stops, new noises
  // from this point are still dropped.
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
