#include "projects/skelvane/hints/HintsDispatcher.h"

#include <algorithm>
#include <unordered_set>
#include <utility>

#include "combat/impacts/IBuffInfo.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/levels/MapType.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/values/DataBool.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/health/SimpleDamage.h"
#include "projects/skelvane/hints/DataHint.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/hints/HintProcessor.h"
#include "projects/skelvane/hints/HintProcessors.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/match/BattlesPlayed.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

DataHint* RecordOf(ReferenceHint* hint) { return hint ? As<DataHint>(hint->Data()) : nullptr; }

bool Lists(const std::vector<Link<HintProcessor>>& list, HintProcessor* processor) {
  return std::find(list.begin(), list.end(), processor) != list.end();
}

// Whoever could be caught, or could catch the player.
bool IsRivalNear(IUnitController* player, float near = 20) {  // metres
  const int32_t team = player->Team() == HuntTeams::hunter ? HuntTeams::survivors : HuntTeams::hunter;
  const auto* rivals = BehaviourBase::GameManager()->GetByTeam(team);
  return rivals && std::ranges::any_of(*rivals, [&](IUnitController* each) {
           return each && each->GetAvailable() &&
                  each->Transform()->Position().DistanceTo(player->Transform()->Position()) < near;
         });
}

// Whom he has struck last, while that one needs only one more blow.
IUnitController* WoundedBy(IUnitController* player) {
  auto* hunter = As<UnitControllerSkelvane>(player);
  IUnitController* victim = hunter ? hunter->LastInteractedUnit() : nullptr;
  auto* blows = hunter ? As<SimpleDamage>(hunter->DamageActor()) : nullptr;
  const bool isAlmostDown = victim && blows && victim->PlayerHasState(PlayerState::Injured) &&
                            blows->Fells(victim->DamageProcessor());
  return isAlmostDown ? victim : nullptr;
}

// That one still sprints from his blow. Later on, he would wonder whom he has struck.
bool IsAfterWounded(IUnitController* player) {
  constexpr float near = 25;  // metres
  auto* victim = As<UnitControllerSkelvane>(WoundedBy(player));
  return victim && victim->speed.SpeedUpCor().IsRunning() &&
         victim->Transform()->Position().DistanceTo(player->Transform()->Position()) < near;
}

// There is enough left of his work to be done faster.
bool IsWorthHurrying(IUnitController* unit) {
  constexpr float least = 0.25f;
  auto* work = unit->Actor() ? As<IContextObject>(unit->Actor()->CurrentInteractive()) : nullptr;
  return work && work->Progress() > least;
}

// For about ten seconds, so that a prisoner suffers much less.
bool HasStayedByCage() {
  constexpr float attached = 70;  // percent
  const auto* survivors = BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  return survivors && std::ranges::any_of(*survivors, [](IUnitController* each) {
           return each && each->PlayerHasState(PlayerState::Imprisoned) &&
                  each->SettingsContainer()->GetSetting(SettingName::Stockholm)->current > attached;
         });
}

// One that has a key. Each item has a hint of its own.
bool HasAbilityButton(IUnitController* unit, bool onlyReady = false) {
  auto* hunter = As<UnitControllerSkelvane>(unit);
  if (!hunter || !hunter->abilitiesController) return false;
  return std::ranges::any_of(hunter->abilitiesController->AbilitiesInBattle(), [&](const auto& entry) {
    ReferenceAbility* ability = nullptr;
    const bool isReady = unit->AbilityIsAvailable(entry.first, ability);
    return (isReady || !onlyReady) && ability && !ability->IsPassive() &&
           ability->abilityType != AbilityType::Item;
  });
}

// What the buff "buffs.panic" does to a survivor is said by "hints.buffs.panic", if there is such a hint.
std::string HintFor(IBuffInfo* buff) {
  const std::string caption = buff->Caption();
  return "hints." + caption.substr(0, caption.rfind('.'));
}

// The thing has something else to say by now, or nothing.
bool IsOutdated(ReferenceHint* hint, HintProcessor* processor, IUnitController* reader) {
  processor->GetHint(reader->Player(), reader->Actor());
  return processor->Reference() != hint;
}

// What it is about has left, say, or its bubble beside a thing or a player no longer fits there.
bool HasLostItsPoint(ReferenceHint* hint, HintProcessor* processor) {
  constexpr float farAway = 8;  // metres
  IUnitController* player = LocalUnit::Current();
  if (!player || !processor) return false;
  if (processor->IsOnOtherFloor(player)) return true;
  if (hint->positioningType != HintPositioningType::Context)
    return !MapUnits::IsAtWork(player) && IsOutdated(hint, processor, player);
  auto* about = processor->object->GetAbove<IUnitController>();
  const bool isReadAtWork = player->Team() == HuntTeams::survivors && !about && MapUnits::IsAtWork(player);
  if (!isReadAtWork && IsOutdated(hint, processor, player))
    return true;  // that player is up again, healed or caged, or it is done
  if (about && player->Team() == about->Team() && about->GetAxis() != engine::Vector3::Zero() &&
      !about->PlayerHasState(PlayerState::Knocked))
    return true;  // an ally who walks on can't be helped
  auto* atCage = As<CageHintProcessor>(processor);
  if (atCage && atCage->cage && !atCage->cage->HasLivingPrisoner()) return true;
  if (hint->urgent) return false;
  if (As<FirstAidKitHintProcessor>(processor) && !MapUnits::NeedsFirstAid(player)) return true;

  // The use button, which works on what is nearest, stands for another thing.
  auto* hands = As<InteractiveActor>(player->Actor());
  if (hands && hands->Near() && !hands->Near()->Transform()->IsBelow(processor->transform->Parent()))
    return true;

  // He has gone on, and the bubble would seem to be about what he has come to.
  return !processor->IsVisited() &&
         player->Transform()->Position().DistanceTo(processor->transform->Position()) > farAway;
}

}  // namespace

void HintsDispatcher::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Start(CheckPeriodically(), &checkRoutine);
}

void HintsDispatcher::WhenDestroyed() {
  Clear();
  StaticBehaviour::WhenDestroyed();
}

void HintsDispatcher::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::InformerShow:
      return OnInformer(parameters.Get<std::string>());
    case Message::PlayerPreEscaped:
    case Message::PlayerEscaped:  // from an exit that takes no time, this comes alone
      return SendHunterHint(refGetterEscape);
    case Message::UnitInstantiated:
      if (auto* unit = parameters.Get<IUnitController>(); unit && unit->IsMine()) ExplainStart(unit);
      return;
    case Message::Imprisoned:
      if (auto* unit = parameters.Get<IUnitController>(); unit && unit->IsMine())
        SendEventHint(refGetterPrisoner);
      return SendHunterHint(refGetterCaged);
    case Message::GetItem:
      newItems_.emplace_back(parameters.Get<ReferenceAbility>());
      return ExplainNewItems();
    case Message::BuffActivate:
      newBuffs_.emplace_back(parameters.Get<IBuffInfo>());
      EndHintWith(newBuffs_.back());
      return ExplainBuff(newBuffs_.back());
    case Message::SendHint:
      return OnSendHint(parameters);
    case Message::HideHint:
      return OnHideHint(parameters.Get<ReferenceHint>(), parameters.Get<HintProcessor>());
    case Message::LevelLoaded:
      if (parameters.Get<MapType>() == MapType::Hangar) ForgetMatch();
      return;
    default:
      return;
  }
}

// A hunter who has read how to begin, but never how to use his abilities, learns that first.
void HintsDispatcher::ExplainStart(IUnitController* unit) {
  if (!KillerCheck()) return SendEventHint(refGetterAbilities);
  auto* start = refGetterStart.GetData<DataHint>();
  if (start && start->CurShowCount() > 0 && HasAbilityButton(unit)) SendEventHint(refGetterReady);
  if (activeHints.empty()) SendEventHint(refGetterStart);
}

bool HintsDispatcher::KillerCheck() {
  IUnitController* player = LocalUnit::Current();
  return player && player->Team() != HuntTeams::survivors;
}

void HintsDispatcher::OnInformer(const std::string& text) {
  const auto mentions = [&](std::string_view word) { return engine::Text::Contains(text, word); };
  if (mentions("collect") || mentions("find")) {
    SendHunterHint(refGetterPickUp);
  } else if (mentions("fixMain")) {
    SendHunterHint(refGetterElectricity);
  } else if (mentions("match_prisoner")) {
    SendHunterHint(refGetterFreed);
  } else if (mentions("fear") || mentions("pain")) {
    if (mentions("fear.text.my") && !KillerCheck()) screamedAt_ = engine::Client::Current().clock.Now();
    SendHunterHint(refGetterScream);
  }
}

void HintsDispatcher::SendHunterHint(ReferenceGetter& getter) {
  if (KillerCheck()) SendEventHint(getter);
}

void HintsDispatcher::SendEventHint(ReferenceGetter& getter) {
  Reference* hint = nullptr;
  ExtensionsSkelvane::GetRefNotNull(&getter, hint);
  ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {transform, hint});
}

// What the button of the item "items.sedative" does is said by "hints.items.sedative". Those without a button
// explain themselves. It waits until the player has stopped running and has read what is as important, such
// as the first hint of his match, to which he may have brought the item.
void HintsDispatcher::ExplainNewItems() {
  IUnitController* unit = LocalUnit::Current();
  const bool isFleeing = engine::Client::Current().clock.Now() < fleesUntil_;
  if (!unit || !unit->Player() || !unit->Player()->IsWalking() || isFleeing) return;
  std::erase_if(newItems_, [&](const Ref<ReferenceAbility>& item) {
    if (!item || item->IsPassive() || !unit->HasAbilityInBattle(item->Id())) return true;
    const bool isReading = std::ranges::any_of(activeHints, [this](const auto& entry) {
      return entry.first->urgent || entry.first->Id() == refGetterAbilities.ReferenceId();
    });
    if (isReading) return false;
    ExtensionsSkelvane::SendHint("hints." + item->Id(), transform);
    return true;
  });
}

void HintsDispatcher::ExplainBuff(IBuffInfo* buff) {
  if (buff && !KillerCheck()) ExtensionsSkelvane::SendHint(HintFor(buff), transform);
}

// Or he would go on reading what he can't do, although he can again.
void HintsDispatcher::EndHintWith(IBuffInfo* buff) {
  ReferenceHint* hint = buff ? ExtensionsSkelvane::HintNamed(HintFor(buff)) : nullptr;
  if (!hint || !hint->momentary) return;
  buff->OnActivate().Add(this, [this, hint = Ref<ReferenceHint>(hint)](bool isActive, bool) {
    if (!isActive) OnHideHint(hint, nullptr);
  });
}

// What has befallen a survivor while he ran or lay on the ground, if he still suffers from it. What he will
// suffer from until the end doesn't wait for other hints.
void HintsDispatcher::ExplainNewBuffs(bool lasting) {
  IUnitController* unit = LocalUnit::Current();
  std::erase_if(newBuffs_, [&](const Ref<IBuffInfo>& buff) {
    if (!unit || KillerCheck() || !buff || !buff->Active()) return true;
    const ReferenceHint* hint = ExtensionsSkelvane::HintNamed(HintFor(buff));
    if (!hint) return true;
    const bool hasTime = lasting ? !TellsWhereToRun() : activeHints.empty();
    if (hint->lasting != lasting || !hasTime || !unit->Player()->IsWalking()) return false;
    ExplainBuff(buff);
    return true;
  });
}

void HintsDispatcher::WatchOwnUnit() {
  if (TellsWhereToRun() || TellsOfLasting())
    return;  // what has happened to him meanwhile is explained afterwards
  IUnitController* unit = LocalUnit::Current();
  const PlayerState state = unit && unit->Player() ? unit->Player()->State() : PlayerState::Normal;
  const PlayerState before = std::exchange(ownState_, state);
  if (!unit) return;
  if (KillerCheck()) {
    if (IsAfterWounded(unit)) return SendEventHint(refGetterBlow);
    if (HasStayedByCage()) SendEventHint(refGetterGuard);
    if (!IsRivalNear(unit)) SendEventHint(HasAbilityButton(unit, true) ? refGetterReady : refGetterSkills);
    return;
  }
  // Why he has screamed is said as soon as he has time to read it.
  constexpr float remembers = 30;  // seconds
  if (state == before && screamedAt_ && engine::Client::Current().clock.Now() < *screamedAt_ + remembers)
    SendEventHint(refGetterFear);
  // The thing itself is silent if he has read everything else about it.
  IInteractive* work = unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  ReferenceAbility* ability = nullptr;
  if (work && work->Repair() && unit->AbilityIsAvailable(AbilityId::interaction, ability))
    SendEventHint(refGetterRepair);
  if (unit->AbilityIsAvailable(AbilityId::concentration, ability)) SendEventHint(refGetterConcentration);
  if (state != PlayerState::Injured || before == state) return;
  if (unit->AbilityIsAvailable(AbilityId::healing, ability)) return SendEventHint(refGetterHealing);
  const bool isHealing = unit->HasAbilityInBattle(AbilityId::healing);  // or will be able to again
  if (!isHealing) SendEventHint(before == PlayerState::Normal ? refGetterWounded : refGetterRisen);
}

void HintsDispatcher::OnSendHint(const Params& parameters) {
  auto* processor = parameters.Get<HintProcessor>();
  if (processor) processor->UpdateData();
  ReferenceHint* hint = processor ? processor->Reference() : parameters.Get<ReferenceHint>();
  constexpr float untilNextRequest = 0.5f;  // seconds
  if (hint && !processor) {
    askedUntil_[hint] = engine::Client::Current().clock.Now() + untilNextRequest;
    if (hint->forFlight) {
      fleesUntil_ = askedUntil_[hint];
      // Where to run has changed, even if he has read the new advice too often to be shown it again.
      EndOthers(hint, true);
    }
    if (activeHints.contains(hint)) return;
  }
  if (!ReferenceCheck(hint)) return;
  if (RecordOf(hint)->CooldownFinished() && CanFollow(hint) && HasTurn(hint, processor) &&
      !HasLostItsPoint(hint, processor)) {
    if (processor) showingHints.emplace_back(processor);
    Show(hint, processor ? processor->transform : parameters.Get<engine::Transform>(), processor);
  }
  const bool isOfferedAgain = processor && !hint->prompt && !Lists(waitForActivationHints, processor);
  if (isOfferedAgain) waitForActivationHints.emplace_back(processor);
}

void HintsDispatcher::OnHideHint(ReferenceHint* hint, HintProcessor* processor) {
  if (!hint) return;
  std::erase(waitForActivationHints, processor);
  if (const Routine* showing = activeHints.find(hint)) {
    showing->Stop();
    OnTimeOut(hint, processor);
  }
}

void HintsDispatcher::OnEnter(const Params& parameters) {
  auto* processor = parameters.Get<HintProcessor>();
  if (!processor || !CanShow(processor) || !CanShowByCooldown(processor->Reference())) return;
  activated.emplace_back(processor);
  Show(processor->Reference(), processor->transform, processor);
}

Routine HintsDispatcher::CheckPeriodically() {
  for (;;) {
    // By index, since each request comes back to this service and may change the list.
    for (size_t i = 0; i < waitForActivationHints.size(); i++) {
      HintProcessor* processor = waitForActivationHints[i];
      if (!processor) continue;
      processor->UpdateData();
      if (Lists(activated, processor) || !CanShowByCooldown(processor->Reference())) continue;
      if (processor->IsOn()) {
        ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {processor, processor->transform});
      } else {
        co_await NextFrame();
      }
    }
    ExplainNewBuffs(true);
    WatchOwnUnit();  // after the things, since what speeds up a repair comes before concentration
    ExplainNewBuffs(false);
    ExplainNewItems();
    co_await Seconds(1);
  }
}

bool HintsDispatcher::ReferenceCheck(ReferenceHint* reference) {
  DataHint* record = RecordOf(reference);
  if (!record) return false;
  if (reference->afterLesson && IsTutorialRunning()) return false;
  auto* wanted = dataHints.GetData<DataBool>();
  const bool isNewPlayer =
      reference->battlesCount >= BattlesPlayedBy(KillerCheck() ? HuntTeams::hunter : HuntTeams::survivors);
  return (isNewPlayer || (wanted && wanted->Value())) && record->IsAvailable();
}

bool HintsDispatcher::CanShow(HintProcessor* processor) {
  processor->UpdateData();
  return ReferenceCheck(processor->Reference());
}

bool HintsDispatcher::CanShowByCooldown(ReferenceHint* reference) {
  DataHint* record = RecordOf(reference);
  return record && record->IsAvailable() && record->CooldownFinished();
}

float HintsDispatcher::GetShowTime(ReferenceHint* hint) const {
  const size_t characters = engine::Text::Length(ExtensionMethods::Translate(hint->textKey));
  return std::max(minShowTime, ShowTimeByChar * static_cast<float>(characters));
}

// Or what helps where he can't, or that he is to stay, and he can follow it.
bool HintsDispatcher::TellsWhereToRun() {
  return std::ranges::any_of(
      activeHints, [this](const auto& entry) { return entry.first->forFlight && CanFollow(entry.first); });
}

bool HintsDispatcher::TellsOfLasting() {
  return std::ranges::any_of(
      activeHints, [this](const auto& entry) { return entry.first->lasting && CanFollow(entry.first); });
}

// Whoever reads anything else while the hunter is behind him stands still and is caught, or runs from an
// elevator that is about to leave.
bool HintsDispatcher::HasTurn(ReferenceHint* hint, HintProcessor* processor) {
  if (hint->forFlight) return true;
  if (TellsWhereToRun() || TellsOfLasting()) return false;
  if (hint->urgent) return true;
  if (engine::Client::Current().clock.Now() < fleesUntil_) return false;
  for (const auto& [shown, routine] : activeHints) {
    const Link<HintProcessor>* asker = askedBy.find(shown);
    const bool isLeft = asker && *asker && !(*asker)->IsVisited();
    const bool isFromHere = processor && asker && *asker == processor;
    if (!isLeft && !isFromHere) return false;
  }
  return true;
}

void HintsDispatcher::EndOthers(ReferenceHint* next, bool onlyForFlight) {
  for (auto [hint, showing] : engine::Map(activeHints)) {
    if (hint != next && (hint->forFlight || !onlyForFlight)) OnHideHint(hint, nullptr);
  }
}

void HintsDispatcher::Show(ReferenceHint* hint, engine::Transform* target, HintProcessor* processor) {
  EndOthers(hint);
  if (processor) askedBy.set(hint, processor);
  activeHints[hint].Stop();  // without a cooldown, the last showing may be due to end in this very frame
  Start(Showing(hint, target, processor), &activeHints[hint]);
}

// Whoever lies on the ground can follow no hint, and a prisoner only the one for him, unless his match is
// lost. Nobody hurries or concentrates once his work is nearly done, or heals himself twice. Whoever
// concentrates is deaf, which is no advice while the hunter is coming. Beside a victim, the hunter has
// nothing else to do. He answers a scream with a tap on its sign.
bool HintsDispatcher::CanFollow(ReferenceHint* hint) {
  constexpr float beside = 6, earshot = 35;  // metres
  IUnitController* unit = LocalUnit::Current();
  if (!unit || !unit->Player()) return true;
  if (hint->patient && IsRivalNear(unit)) return false;
  if (hint->Id() == refGetterPrisoner.ReferenceId())
    return unit->PlayerHasState(PlayerState::Imprisoned) && SpecialDispatcher()->GetFreeUnits() > 0;
  ReferenceAbility* ability = nullptr;
  if (hint->Id() == refGetterConcentration.ReferenceId() &&
      (!unit->AbilityIsAvailable(AbilityId::concentration, ability) || !IsWorthHurrying(unit) ||
       IsRivalNear(unit, earshot)))
    return false;
  if (hint->Id() == refGetterRepair.ReferenceId() && !IsWorthHurrying(unit)) return false;
  if (hint->Id() == refGetterBlow.ReferenceId() && !WoundedBy(unit)) return false;
  if (hint->Id() == refGetterHealing.ReferenceId() && !unit->AbilityIsAvailable(AbilityId::healing, ability))
    return false;
  return unit->Player()->IsWalking() &&
         (hint->urgent || !KillerCheck() || !MapUnits::FallenNear(unit->Transform()->Position(), beside));
}

Routine HintsDispatcher::Showing(Ref<ReferenceHint> hint, Link<engine::Transform> target,
                                 Link<HintProcessor> processor) {
  const float seconds = GetShowTime(hint);
  RecordOf(hint)->OnShowHint(seconds);
  ExtensionsBase::Reaction(StaticType::UI, Message::HintBegin, {target.Get(), hint.Get()});
  const engine::Clock& clock = engine::Client::Current().clock;
  float end = clock.Now() + seconds;
  while (clock.Now() < end && CanFollow(hint) && !HasLostItsPoint(hint, processor)) {
    co_await Seconds(std::min(end - clock.Now(), 0.1f));
    end = std::max(end, askedUntil_[hint]);  // or it would come and go while the arrow asks for it
  }
  OnTimeOut(hint, processor);
}

void HintsDispatcher::OnTimeOut(ReferenceHint* hint, HintProcessor* processor) {
  std::erase(activated, processor);
  std::erase(showingHints, processor);
  Hide(hint);
}

void HintsDispatcher::Hide(ReferenceHint* reference) {
  if (DataHint* record = RecordOf(reference)) record->OnHideHint();
  activeHints.erase(reference);
  askedBy.erase(reference);
  ExtensionsBase::Reaction(StaticType::UI, Message::HintEnd, {reference});
}

void HintsDispatcher::Clear() {
  for (auto [hint, showing] : engine::Map(activeHints)) {
    showing.Stop();
    Hide(hint);
  }
  showingHints.clear();
}

void HintsDispatcher::ForgetMatch() {
  Clear();
  waitForActivationHints.clear();
  activated.clear();
  askedUntil_.clear();
  newBuffs_.clear();
  newItems_.clear();
  screamedAt_.reset();
}

void HintsDispatcher::RemoveDuplicates() {
  auto* hints = ExtensionsBase::GetRefs<ReferenceHintsSkelvane>(ReferenceType::Hints);
  if (!hints) return;
  std::unordered_set<std::string> taken = {""};
  std::vector<Ref<ReferenceHint>> kept;
  for (ReferenceHint* hint : hints->items) {
    if (taken.insert(hint->id).second) kept.emplace_back(hint);
  }
  hints->SetList(std::move(kept));
}

void HintsDispatcher::Describe(engine::Type& type) {
  using Self = HintsDispatcher;
  type.Field("ShowTimeByChar", &Self::ShowTimeByChar);
  type.Field("minShowTime", &Self::minShowTime);
  type.Field("refGetterPickUp", &Self::refGetterPickUp);
  type.Field("refGetterElectricity", &Self::refGetterElectricity);
  type.Field("refGetterScream", &Self::refGetterScream);
  type.Field("refGetterEscape", &Self::refGetterEscape);
  type.Field("refGetterStart", &Self::refGetterStart);
  type.Field("refGetterBlow", &Self::refGetterBlow);
  type.Field("refGetterCaged", &Self::refGetterCaged);
  type.Field("refGetterFreed", &Self::refGetterFreed);
  type.Field("refGetterGuard", &Self::refGetterGuard);
  type.Field("refGetterPrisoner", &Self::refGetterPrisoner);
  type.Field("refGetterReady", &Self::refGetterReady);
  type.Field("refGetterSkills", &Self::refGetterSkills);
  type.Field("refGetterAbilities", &Self::refGetterAbilities);
  type.Field("refGetterFear", &Self::refGetterFear);
  type.Field("refGetterWounded", &Self::refGetterWounded);
  type.Field("refGetterRisen", &Self::refGetterRisen);
  type.Field("refGetterHealing", &Self::refGetterHealing);
  type.Field("refGetterConcentration", &Self::refGetterConcentration);
  type.Field("refGetterRepair", &Self::refGetterRepair);
  type.Field("debugEnabled", &Self::debugEnabled);
  type.Field("dataHints", &Self::dataHints);
  type.Method("RemoveDuplicates", &Self::RemoveDuplicates);
}
ENGINE_TYPE(HintsDispatcher)

}  // namespace Morvik
