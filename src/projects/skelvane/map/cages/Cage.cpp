/*
 * Runs an imprisonment from locking in to its end. SetUnit takes the prisoner, starts the drain of
 * his life and offers rescue, upgrade and escape tool, whose callbacks are hooked up in
 * WhenStarted. FreeUnit only makes him get up; his respawn callback then leads to Release, which
 * empties and opens the cage. Death instead turns it into a tomb, which stays taken. `unit` and
 * `isTomb_` together tell whether anybody can still be freed, and handlers whose news may come
 * late ask HasLivingPrisoner first.
 */
#include "projects/skelvane/map/cages/Cage.h"

#include <algorithm>
#include <cmath>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/QuestObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Dictionary.h"
#include "engine/outside/rooms/NetworkView.h"
#include "engine/scene/SceneObject.h"
#include "media/colors/IColorScheme.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "ui/displays/InformerLine.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

const std::string cageUpgradeAbility = "ability.maniac.miniGame.cageUpgrade";

// The first hunter who can upgrade cages, or none.
IUnitController* FindUpgrader() {
  IGameManager* game = OptionalServices::GameManager();
  const auto* hunters = game ? game->GetByTeam(HuntTeams::hunter) : nullptr;
  if (!hunters) return nullptr;
  for (IUnitController* hunter : *hunters) {
    if (MapUnits::Available(hunter, cageUpgradeAbility)) return hunter;
  }
  return nullptr;
}

IUnitController* UnitAbove(SimpleHPSystem* hitPoints) {
  return hitPoints->object->GetAbove<IUnitController>();
}

// On any client: a bot's unit belongs to the room.
bool IsBot(IUnitController* unit) {
  // A bot hosted here is local without being the player's own. Elsewhere only the room's ownership
  // of its view gives it away.
  const auto* view = unit->Transform()->object->Get<engine::NetworkView>();
  return !unit->IsMine() && (unit->IsLocal() || (view && view->IsRoomObject()));
}

// Whoever stands where the walls have dropped would be locked in too. Each client moves the units that it
// hosts.
void PutOutOthers(Cage* cage, IUnitController* prisoner) {
  constexpr float height = 2, halfWidth = 1.05f, farthest = 4;  // metres
  constexpr float seconds = 0.25f;
  IGameManager* game = OptionalServices::GameManager();
  for (const int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
    const auto* units = game ? game->GetByTeam(team) : nullptr;
    for (IUnitController* other : units ? *units : std::vector<Ref<IUnitController>>()) {
      if (!other || other == prisoner || !other->IsLocal()) continue;
      const engine::Vector3 position = other->Transform()->Position();
      // Measured along the cage's own axes, so the box turns with it. A unit at (1.0, 0, 0.5) is
      // inside, one at (1.2, 0, 0) is not.
      const engine::Vector3 place = cage->transform->PointToLocal(position);
      if (std::max(std::abs(place.x), std::abs(place.z)) > halfWidth || std::abs(place.y) > height) continue;
      // Without a walkable point near enough, the unit goes to the spot from which the rescue is
      // done.
      const auto outside = engine::Navigation::NearestPoint(position, farthest);
      BehaviourBase::TweenEngine()->AnimLocalMove(
          other->Transform(), outside.value_or(cage->interactiveBehaviour->PointInterest()), seconds, false);
    }
  }
}

}  // namespace

void Cage::WhenCreated() {
  // The three objects share the cage's id and differ by suffix: cage "a" gives "a_ally",
  // "a_upgrade" and "a_escapeTool".
  if (interactiveBehaviour) interactiveBehaviour->SetId(id + "_ally");
  if (upgradeBehaviour) upgradeBehaviour->SetId(id + "_upgrade");
  if (escapeToolBehaviour) escapeToolBehaviour->SetId(id + "_escapeTool");
}

void Cage::WhenStarted() {
  if (auto* dispatcher = CagesContainer::Find()) dispatcher->AddObject(this);
  interactiveProcessor->onComplete.Add(this, [this](const std::vector<Ref<IActor>>&) { FreeUnit(); });
  interactiveProcessor->onStart.Add(this, &Cage::OnRescueStart);
  interactiveProcessor->onCompleteStop.Add(this, &Cage::OnRescueStop);
  interactiveProcessor->onTimerCallback.Add(this, &Cage::OnRescueProgress);
  if (upgradeProcessor && upgradeBehaviour) {
    // The hunter lets go after a finished upgrade too, and the cage must be usable again either way.
    upgradeBehaviour->onStartInteract.Add(this, [this](IActor*) { EnableProcessors(false); });
    upgradeBehaviour->onCompleteStop.Add(this, [this] { EnableProcessors(true); });
  }
  if (escapeToolProcessor) {
    escapeToolProcessor->onComplete.Add(this, &Cage::OnEscapeToolComplete);
    // A success with the escape tool moves the rescue's timer too, and OnRescueProgress carries
    // progress the other way, so an ally goes on from what the prisoner has done.
    escapeToolProcessor->OnSuccess().Add(this, [this](const Params& parameters) {
      interactiveProcessor->ForceTimer(parameters.Get<float>());
    });
  }
  Show(!IsTaken());
}

void Cage::WhenDestroyed() {
  if (auto* dispatcher = CagesContainer::Find()) dispatcher->RemoveObject(this);
}

IDamageProcessor* Cage::Unit() { return unit; }

IInteractiveProcessor* Cage::InteractiveProcessor() { return interactiveProcessor; }

IInteractive* Cage::Interactive() { return interactiveBehaviour; }

InteractiveProcessorMGCageEscapeTool* Cage::EscapeToolProcessor() { return escapeToolProcessor; }

// The link to the prisoner is kept after his death, so `unit` alone doesn't tell whether there is
// somebody to free.
bool Cage::HasLivingPrisoner() const { return unit && !isTomb_; }

void Cage::Show(bool open) {
  ExtensionMethods::SafeSetGOstate(opened, open);
  ExtensionMethods::SafeSetGOstate(closed, !open);
}

// Locking in.

bool Cage::Accepts(SimpleHPSystem* prisoner, int32_t level, float cageDamage) {
  // Written so that a damage that is not a number fails the comparison and is refused as well.
  const bool inRange = level >= 0 && level <= maxLevel && cageDamage >= 0 && cageDamage <= 1;
  // One who got up while the news of the carry was on its way stays free.
  const bool isCaught = prisoner && UnitAbove(prisoner) && prisoner->IsDead() && !prisoner->Imprisoned();
  if (isCaught && !IsTaken() && inRange) return true;
  DebugTools::Warning(this, DebugSubject::DEV2, "Cage {0} refuses a prisoner at level {1} with damage {2}",
                      id, level, cageDamage);
  return false;
}

void Cage::SetUnit(IDamageProcessor* prisoner, int32_t level, float cageDamage) {
  if (!Accepts(As<SimpleHPSystem>(prisoner), level, cageDamage)) return;
  // Set before the offers below, which look up the prisoner's unit through it. Accepts has made
  // sure that there is one.
  unit = As<SimpleHPSystem>(prisoner);
  if (soundsContainer) soundsContainer->Play("cage_close");
  UnitAbove(unit)->Transform()->SetPosition(transform->Position());
  // Earlier damage makes the cage weaker: level 3 with a counter of 1 gives 2, and level 1 with a
  // counter of 2 gives 0, not -1. OfferRescue needs the result.
  cageLevel = std::max(0, level - counter);
  OfferRescue();
  OfferUpgrade();
  OfferEscapeTool();

  unit->ChangeLifeOnImprisoned(cageDamage);
  // From here on he gets up only when he is freed; OnPrisonerRisen allows it again.
  unit->SetCanAutoRespawn(false);
  unit->SetLifeLeak(true);
  unit->SetImprisoned(true);
  // Release removes these three. Left in place, they would let a freed prisoner's later death or
  // respawn act on whoever is in the cage by then.
  unit->onDeathCompleteCallback.Add(this, &Cage::OnPrisonerDeath);
  unit->onDisableEvent.Add(this, &Cage::OnPrisonerGone);
  unit->onRespawnCallback.Add(this, &Cage::OnPrisonerRisen);
  SimulateBotPrisoner();
  Show(false);
  PutOutOthers(this, UnitAbove(unit));
}

void Cage::OfferRescue() {
  interactiveProcessor->Reset();
  // Looked up on the prisoner, not on the rescuer: it speeds up anybody who comes for him. The 1
  // undoes the speed that an earlier prisoner may have left.
  const bool fast = MapUnits::Available(UnitAbove(unit), "ability.survivor.fastResqueTarget");
  interactiveBehaviour->SpeedUp(fast ? 3 : 1);
  // From 8 seconds at level 0 to 16 at level 4. Setting it afresh also drops what upgrades added
  // during the last imprisonment.
  interactiveProcessor->SetBaseTime(static_cast<float>(2 * cageLevel + 8));
}

// Only with a hunter who can upgrade now is the processor switched on. Otherwise it stays off, as
// DisableProcessors left it after the last prisoner.
void Cage::OfferUpgrade() {
  IUnitController* hunter = upgradeProcessor ? FindUpgrader() : nullptr;
  if (!hunter) return;
  upgradeProcessor->SetBaseTime(MapUnits::Stat(hunter, cageUpgradeAbility, SettingName::Duration, 0));
  upgradeProcessor->SetAvailable(true);
}

void Cage::OfferEscapeTool() {
  if (!escapeToolProcessor) return;
  escapeToolProcessor->Reset();
  if (escapeToolBehaviour) escapeToolBehaviour->SetInteractable(true);
  escapeToolProcessor->SetAvailable(true);
}

// Does nothing for a human prisoner, so callers needn't ask who is inside. The bot's host plays
// the escape tool for him; the other clients only prepare it.
void Cage::SimulateBotPrisoner() {
  if (!escapeToolProcessor || !HasLivingPrisoner() || !IsBot(UnitAbove(unit))) return;
  if (unit->IsLocal()) {
    escapeToolProcessor->Simulate({});
  } else {
    escapeToolProcessor->Setup();  // as his host does, so that his successes count from the same time here
  }
}

void Cage::TakeOverBotPrisoner() {
  // During a rescue he keeps still, and its end sets him going again.
  if (!interactiveProcessor->IsBeingUsed(nullptr)) SimulateBotPrisoner();
}

// While he is inside.

void Cage::OnRescueStart(IActor*) {
  if (!unit) return engine::Log::Error("FreeStart: unit is NULL", this);
  // The rescue's start is handled on each client, but only a player on the hunter's side gets the
  // warning.
  if (IUnitController* player = LocalUnit::Current(); player && player->Team() == HuntTeams::hunter) {
    const InformerLine line{"match_rescue", ColorScheme()->Negative()};
    ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, line.Payload());
  }
  // The drain rests as long as an ally works, and OnRescueStop starts it again.
  unit->SetLifeLeak(false);
  if (!escapeToolProcessor) return;
  // Closed before the prisoner is taken off it, so that he can't begin again at once. StopSumulate
  // does for a bot what the line before does for a player.
  escapeToolProcessor->SetAvailable(false);
  escapeToolProcessor->ForceStopInteraction(UnitAbove(unit)->Actor());
  escapeToolProcessor->StopSumulate();
}

void Cage::OnRescueStop() {
  // After a successful rescue the prisoner may be out already, and then neither drain nor escape
  // tool may start again.
  if (!HasLivingPrisoner()) return;
  unit->SetLifeLeak(true);
  if (escapeToolProcessor) escapeToolProcessor->SetAvailable(true);
  SimulateBotPrisoner();
}

void Cage::OnRescueProgress(float fraction) {
  // Never 1, or the escape tool would open the cage in place of the rescue.
  const float shown = std::min(fraction, 0.99f);
  // Skips values already shown: a rescue going from 0.995 to 1 stays at 0.99 and sets nothing.
  if (escapeToolProcessor && escapeToolProcessor->Progress() != shown)
    escapeToolProcessor->SetProgress(shown);
}

void Cage::EnableProcessors(bool enable) {
  // Enabling is only a request. If the prisoner died or left during an upgrade, its end must not
  // open the rescue of an empty cage.
  const bool available = enable && HasLivingPrisoner();
  if (!available) DismissRescuers();  // first, since their leaving offers the escape tool again
  interactiveProcessor->SetAvailable(available);
  if (escapeToolProcessor) escapeToolProcessor->SetAvailable(available);
}

void Cage::EscapeTool(const Params& parameters) {
  // A success may arrive after he was freed or died, and is then dropped.
  if (escapeToolProcessor && HasLivingPrisoner()) escapeToolProcessor->SuccessReceived(parameters);
}

void Cage::Upgrade(const Params& parameters) {
  const int32_t successes = CageUpgradeEvent::Read(parameters).successes;
  DebugTools::Log(this, DebugSubject::DEV2, "Upgrade {0}", successes);
  IUnitController* hunter = FindUpgrader();
  // The count comes from another client, so it is held to the range that an upgrade can score.
  if (!hunter || !HasLivingPrisoner() || successes < 0 || successes > maxUpgrade) return;
  const float secondsEach = MapUnits::Stat(hunter, cageUpgradeAbility, SettingName::DeltaTime, 0);
  // Adds to the present time, so several upgrades of one imprisonment pile up. With 12 seconds and
  // a stat of 0.5, 4 successes make 14.
  interactiveProcessor->SetBaseTime(interactiveProcessor->BaseTime() +
                                    secondsEach * static_cast<float>(successes));
  if (escapeToolProcessor) escapeToolProcessor->Upgraded(successes);
}

void Cage::IncrementCounter(int32_t damage) {
  IncrementCounterLocal(damage);
  MapEvents::SendCageDamage(id, damage);
}

void Cage::IncrementCounterLocal(int32_t damage) {
  if (damage != 1 && damage != 2) {
    return DebugTools::Warning(this, DebugSubject::DEV2, "Cage {0} ignores a damage of {1}", id, damage);
  }
  // Adds up over the whole match and is never reset here. The present prisoner's `cageLevel` stays
  // as it is; SetUnit subtracts the counter from the next one's.
  counter += damage;
  interactiveBehaviour->counter += damage;
  if (escapeToolBehaviour) escapeToolBehaviour->counter += damage;
}

// How it ends.

void Cage::OnEscapeToolComplete(const std::vector<Ref<IActor>>&) {
  // Must be set before freeing: FreeUnit takes the flag to tell an escape by the tool from a
  // rescue.
  sendStat = true;
  ForceFreeUnit();
}

void Cage::CageAbilitySuccessNet() {
  // If he is out already, FreeUnit would log an error and the quest object would be completed for
  // nothing.
  if (HasLivingPrisoner()) ForceFreeUnit();
}

// The way out for the escape tool and for the prisoner's ability. A rescue by an ally goes
// straight to FreeUnit and leaves the quest object alone.
void Cage::ForceFreeUnit() {
  FreeUnit();
  if (auto* quest = object->GetBelow<QuestObject>()) quest->ForceCompletion(nullptr, true);
}

void Cage::FreeUnit() {
  // Taken before the checks, so that the flag can't outlast a call that ends early and mark the
  // next rescue as an escape.
  const bool byEscapeTool = std::exchange(sendStat, false);
  if (!unit) return engine::Log::Error("FreeUnit: unit is NULL", this);
  if (isTomb_) return;
  // Reported while he is still down and linked, since getting up leads to Release, which clears
  // `unit`.
  if (byEscapeTool) ReportEscape(true);
  unit->RespawnLocal(false);
}

// Freed, or by himself, when he began to get up before the news of the carry reached him. His own listeners
// come first, and so can still find his cage.
void Cage::OnPrisonerRisen(bool) {
  if (!HasLivingPrisoner()) return;
  // Comes before Release, after which the cage no longer knows him.
  unit->SetCanAutoRespawn(true);
  Release();
}

void Cage::OnPrisonerDeath() {
  // Set first: dismissing the rescuers calls OnRescueStop, which would otherwise start the drain
  // and the escape tool again. Nothing clears it, so the cage takes no further prisoner.
  isTomb_ = true;
  DisableProcessors();
  ReportEscape(false);
}

void Cage::OnPrisonerGone(IDamageProcessor*) {
  // A tomb stays closed even when the body vanishes.
  if (!isTomb_ && !IsDestroyed()) Release();
}

void Cage::Release() {
  if (SimpleHPSystem* prisoner = unit.Reach()) {
    prisoner->onDeathCompleteCallback.RemoveAll(this);
    prisoner->onDisableEvent.RemoveAll(this);
    prisoner->onRespawnCallback.RemoveAll(this);
  }
  // Cleared before the processors are stopped, so that the leaving of rescuers, which calls
  // OnRescueStop, finds no living prisoner and starts nothing.
  unit = nullptr;
  if (soundsContainer) soundsContainer->Play("cage_open");
  DisableProcessors();
  if (escapeToolBehaviour) escapeToolBehaviour->SetVisible(false);
  Show(true);
}

void Cage::DisableProcessors() {
  EnableProcessors(false);
  // EnableProcessors leaves the upgrade alone, because a running upgrade uses it to shut out the
  // other two. At the end of an imprisonment it has to go as well.
  if (upgradeProcessor) upgradeProcessor->SetAvailable(false);
  if (escapeToolProcessor) escapeToolProcessor->StopSumulate();
}

// At once: the prisoner's life doesn't drain while somebody works at the lock.
void Cage::DismissRescuers() {
  if (auto* rescue = As<InteractiveSimpleProcessorTimer>(interactiveProcessor.Get())) {
    // Goes through a copy, since stopping a rescuer may take him off the list that is being read.
    for (IActor* rescuer : std::vector(rescue->Actors())) rescue->ForceStopInteraction(rescuer);
  }
}

void Cage::ReportEscape(bool escaped) {
  // Only the prisoner's own client reports, so that an end is counted once and not by each client.
  // Bots belong to no player and go unreported.
  if (!unit || !unit->IsMine()) return;
  Dictionary* data = New<Dictionary>();
  data->Set("level", cageLevel);
  data->Set("life", unit->SettingsContainer()->GetSetting(SettingName::Life)->Percent());
  data->Set("escaped", escaped);
  MapEvents::Report("cage_escape", data);
}

void Cage::Check(engine::Faults& faults) {
  // These two are used without a test everywhere above, unlike the optional processors.
  if (!interactiveProcessor || !interactiveBehaviour)
    faults.push_back("A cage needs the processor and the interactive object of its rescue");
}

void Cage::Describe(engine::Type& type) {
  type.Field("id", &Cage::id);
  type.Field("interactiveProcessor", &Cage::interactiveProcessor);
  type.Field("upgradeProcessor", &Cage::upgradeProcessor);
  type.Field("escapeToolProcessor", &Cage::escapeToolProcessor);
  type.Field("interactiveBehaviour", &Cage::interactiveBehaviour);
  type.Field("upgradeBehaviour", &Cage::upgradeBehaviour);
  type.Field("escapeToolBehaviour", &Cage::escapeToolBehaviour);
  type.Field("soundsContainer", &Cage::soundsContainer);
  type.Field("opened", &Cage::opened);
  type.Field("closed", &Cage::closed);
  type.Rule<&Cage::Check>();
}
ENGINE_TYPE(Cage)

}  // namespace Morvik
