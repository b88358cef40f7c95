// The unit among the things of a map: objects that it uses, alerts, triggers, the tutorial's marks.
#include <algorithm>
#include <charconv>
#include <cmath>

#include "combat/alerts/IAlertPoint.h"
#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/objects/Dictionary.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityAnimationType.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/InteractiveProcessorMGCageEscapeTool.h"
#include "projects/skelvane/map/cages/InteractiveSimpleProcessorCageHelpAlly.h"
#include "projects/skelvane/map/escapes/EscapeMineManager.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "services/analytics/IAnalytics.h"
#include "ui/pages/Page.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/bots/IAI.h"
#include "units/controllers/UnitCondition.h"
#include "world/cameras/CameraPoint.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// The counterpart of AbilityId::alert. CanAllertInteract, OnAlertInteract and the analytics ask
// for both.
const std::string hunterAlert = "ability.maniac.miniGame.alertMan";

// Looks exactly one level up. A null child, a child without a parent and a parent without a T all
// give null, so callers need a single check.
template <class T>
T* OnParentOf(engine::Transform* child) {
  return child && child->Parent() ? child->Parent()->object->Get<T>() : nullptr;
}

// Several numbers must be read and tapped in the time of the whole game, so it is longer than that of a
// sweep.
Settings* TimeForNumbers(Settings* ability) {
  // A Duration of 2 and a DeltaTime of 0.5 become 8 and 2. They go into a new set, so the
  // ability's own settings keep their values.
  constexpr float factor = 4;
  auto* time = New<Settings>();
  for (SettingName name : {SettingName::Duration, SettingName::DeltaTime})
    time->Set(name, New<Clamper>(ability->Get(name)->current * factor));
  return time;
}

// The condition that holds the unit while it plays this animation.
UnitCondition ConditionOf(AbilityAnimationType animation) {
  switch (animation) {
    case AbilityAnimationType::Fear:
    case AbilityAnimationType::Frighten:
    case AbilityAnimationType::OwnBlood:
    case AbilityAnimationType::Beer:
    case AbilityAnimationType::Vomit:
    case AbilityAnimationType::Injection:
    case AbilityAnimationType::Drink:
    case AbilityAnimationType::Club:
      return UnitCondition::ActionFull;
    case AbilityAnimationType::KnockOut:
      return UnitCondition::Stun;
    case AbilityAnimationType::Pills:
      return UnitCondition::ActionOnTheFly;
    // OnAnimationEnd casts a plain number to this type, so a number outside the list ends here
    // too. None tells it to leave the animator and the conditions alone.
    default:
      return UnitCondition::None;
  }
}

// The two messages tell which link is missing. A null transform is logged and then passed on,
// since OnParentOf turns it into null.
EscapeMineManager* MineOf(IInteractive* brake) {
  if (!brake) {
    engine::Log::Error("GolfHit Interactive NULL");
  } else if (!brake->Transform()) {
    engine::Log::Error("GolfHit transform NULL");
  }
  return brake ? OnParentOf<EscapeMineManager>(brake->Transform()) : nullptr;
}

void SendMiniGameEvent(const std::string& name, int32_t count, int32_t successes) {
  IAnalytics* analytics = OptionalServices::Analytics();
  if (!analytics) return;
  auto* data = New<engine::Dictionary>();
  data->Set("count", count);
  data->Set("successes", successes);
  analytics->SendEvent(name, data);
}

}  // namespace

// Using objects

IInteractive* UnitControllerSkelvane::CurrentInteractive() const { return currentInteractive_; }

void UnitControllerSkelvane::SetCurrentInteractive(IInteractive* interactive) {
  currentInteractive_ = interactive;
}

void UnitControllerSkelvane::OnStartUse(IInteractive* interactive) {
  UnitAnimatorController::OnStartUse(interactive);
  // The base has been told by now in either case. Current() also fills current_, on which ShowClub
  // depends through IsPlayedBySurvivor.
  if (!interactive || !Current() || !abilitiesController) return;
  ShowClub(false);
  if (interactive->Scary() && alertFear_) alertFear_->Alert(0, 0);
  // Work breaks off channelling just as a step does in OnMove, and in both places the host alone
  // sees to it.
  if (IsLocal()) abilitiesController->StopChannelingAbilities();
  currentInteractive_ = interactive;
  AddCondition(UnitCondition::Interaction);
}

// Takes back what OnStartUse has set: the club returns, the object is forgotten and the
// Interaction condition goes. The concentration bonus ends with the work as well.
void UnitControllerSkelvane::OnStopUse() {
  UnitAnimatorController::OnStopUse();
  if (!abilitiesController) return;
  ShowClub(true);
  abilitiesController->StopBonus(LogicId::concentration, {});
  currentInteractive_ = nullptr;
  RemoveCondition(UnitCondition::Interaction);
}

// Work needs both hands. The hunter never sees the club, so that it surprises him.
void UnitControllerSkelvane::ShowClub(bool shown) {
  // IsPlayedBySurvivor asks about the player at this screen, not about this unit, so on the
  // hunter's client nothing is switched here.
  if (IsPlayedBySurvivor() && Available(ItemId::club)) abilitiesController->ActivateItem(ItemId::club, shown);
}

void UnitControllerSkelvane::OnMove() {
  UnitAnimatorController::OnMove();
  if (IsLocal()) abilitiesController->StopChannelingAbilities();
}

void UnitControllerSkelvane::OnCompleteInteraction(IInteractive* interactive) {
  // The host alone goes on, so that one client offers the game and weakens the cage. Once the end
  // of the match has begun, neither is done.
  if (!object->IsActive() || !IsLocal() || GameManager()->EndCoroutineStarted()) return;
  OfferInspiration(interactive);
  DamageCage(interactive);
}

void UnitControllerSkelvane::OfferInspiration(IInteractive* interactive) {
  ReferenceAbility* ability = Available(AbilityId::inspiration);
  if (!ability) return;
  // OnCompleteInteraction lets just local units through, so a unit that is not the player's own is
  // a bot hosted here. Its game is simulated instead of shown on a page.
  if (!isMine) {
    Start(abilitiesController->SimulateBotMiniGameInspiration(ability));
    return;
  }
  const int32_t count = BonusApplier()->GetLogic(LogicId::inspiration, true)->Count;
  // The pages take turns. Both get the count and the damage processor; the numbers get the
  // lengthened times, the other page the object, the ability's own settings and this unit.
  const Params game =
      areNumbersNext_
          ? Params{Page::MiniGameNumbers, TimeForNumbers(ability->Settings()), count, DamageProcessor()}
          : Params{Page::MiniGameInspiration, interactive, ability->Settings(), count, this,
                   DamageProcessor()};
  // Flipped after the page has been chosen, and for the player's own unit alone, since a bot has
  // returned above.
  areNumbersNext_ = !areNumbersNext_;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, game);
}

// With this ability, whoever opens a cage leaves it weaker.
void UnitControllerSkelvane::DamageCage(IInteractive* interactive) {
  ReferenceAbility* ability = Available(AbilityId::propertyDamage);
  // Null if either the ability or the object is missing. OnParentOf carries that null on, so the
  // check of the cage below covers both, and after it ability and lock can be used freely.
  engine::Transform* lock = ability && interactive ? interactive->Transform() : nullptr;
  auto* cage = OnParentOf<ICage>(lock);
  // A cage as the parent is not enough: the object must be one of the two ways to open it, help
  // for an ally or the escape tool.
  if (!cage || !(lock->object->Get<InteractiveSimpleProcessorCageHelpAlly>() ||
                 lock->object->Get<InteractiveProcessorMGCageEscapeTool>()))
    return;
  const auto level = static_cast<float>(cage->CageLevel());
  // The ability gets the level that the cage had before its counter moves, and gets it before
  // UseAbilityHost is called.
  GetAbilitySettings(ability->Id())->Set(SettingName::Count, New<Clamper>(0.0f, level, level));
  // A cage of level 2 moves on by 1, a cage of level 3 or more by 2.
  cage->IncrementCounter(level < 3 ? 1 : 2);
  abilitiesController->UseAbilityHost(ability, AbilityMode::None);
}

// The first half of a blow at the brake; GoldHit is the second. Both look the mine up anew from
// the object in use, so if the work has stopped in between, the hit finds no mine and does
// nothing.
void UnitControllerSkelvane::GoldBeginStrike() {
  EscapeMineManager* mine = MineOf(currentInteractive_);
  if (!mine) return;
  DebugTools::Log(this, DebugSubject::DEV2, "GoldBeginStrike {0}", transform->EulerAngles().y);
  mine->BeginStrike();
}

void UnitControllerSkelvane::GoldHit() {
  EscapeMineManager* mine = MineOf(currentInteractive_);
  if (!mine) return;
  const float yaw = transform->EulerAngles().y;
  DebugTools::Log(this, DebugSubject::DEV2, "GoldHit {0}", yaw);
  // The bounds themselves are outside: 281 and 329 count, 280 and 330 do not. The test needs the
  // yaw as a positive angle, since -60 would fail where 300 passes.
  const bool towardsCamera = yaw > 280 && yaw < 330;
  mine->Shoot(towardsCamera, Actor());
}

// The key tells what has ended; the type matters just for "ability". An "attack" on a unit without
// a damage actor runs on to the check of the key below and ends there.
void UnitControllerSkelvane::OnAnimationEnd(const std::string& key, int32_t type) {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("OnAnimationEnd {0} => {1}", "green"),
                  key, type);
  if (key == "attack" && DamageActor()) return DamageActor()->StopAttack();
  if (key == "jump") return EndJump();
  const UnitCondition condition = ConditionOf(static_cast<AbilityAnimationType>(type));
  if (key != "ability" || condition == UnitCondition::None) return;
  // The animator's ability is set back together with the condition that held the unit. For
  // animations that hold nothing, both steps are skipped.
  animatorSystem->Ability(0);
  RemoveCondition(condition);
}

// Alerts

IAlertPoint* UnitControllerSkelvane::AlertFear() const { return alertFear_; }

void UnitControllerSkelvane::SetAlertFear(IAlertPoint* alert) { alertFear_ = alert; }

// Must ask for the same abilities as OnAlertInteract, which tries them in this order.
bool UnitControllerSkelvane::CanAllertInteract() {
  return Available(AbilityId::alert) || Available(hunterAlert);
}

// AbilityId::alert goes first and ends the call. With hunterAlert the player's own unit sets out
// for the source and uses the ability, while for other units just a counter moves.
void UnitControllerSkelvane::OnAlertInteract(engine::Transform* source) {
  if (ReferenceAbility* ability = Available(AbilityId::alert)) {
    if (isMine) statAlertSuccesses_++;
    return abilitiesController->UseAbilityHost(ability, AbilityMode::None);
  }
  ReferenceAbility* ability = Available(hunterAlert);
  if (!ability) return;
  // This is where a bot ends up that comes from BotAlertCoroutine: it gets its count, but no
  // steering and no use of the ability.
  if (!isMine) return BonusApplier()->IncrementCounter(ability->logic, 1);
  statAlertSuccesses_++;
  // The position is read once, so a source that moves on is not followed. Without a source the
  // target is the zero vector, with which EndFlight clears the target.
  StartAutopilot(source ? source->Position() : engine::Vector3::Zero());
  abilitiesController->UseAbilityHost(ability, AbilityMode::None);
}

void UnitControllerSkelvane::ListenToAlert(IAlertPoint* alert) {
  const auto& known = botMiniGameAlerts_;
  // An alert that was subscribed twice would start two BotAlertCoroutines for one event. UpdateNet
  // relies on this check when it passes in the alerts of the whole scene.
  if (!alert || std::find(known.begin(), known.end(), alert) != known.end()) return;
  botMiniGameAlerts_.emplace_back(alert);
  alert->OnAlertTransform().Add(this, &UnitControllerSkelvane::OnBotMiniGameAlert);
}

// Called when the unit is disabled and again when it is destroyed; the second call finds an empty
// list. An alert may be gone before the unit, hence the test for null.
void UnitControllerSkelvane::ForgetAlerts() {
  for (IAlertPoint* alert : botMiniGameAlerts_) {
    if (alert) alert->OnAlertTransform().RemoveAll(this);
  }
  botMiniGameAlerts_.clear();
}

void UnitControllerSkelvane::OnBotMiniGameAlert(engine::Transform* source) {
  if (object->IsActive()) Start(BotAlertCoroutine(source));
}

// The source is held as a Link across the wait of a second. OnAlertInteract copes with a source
// that is null by then.
Routine UnitControllerSkelvane::BotAlertCoroutine(Link<engine::Transform> source) {
  co_await Seconds(1);
  const int32_t missesOneIn = IsHunter() ? 5 : 3;
  // A draw of 0 is the miss, so the higher limit makes a hunter's bot miss less often than a
  // survivor's.
  if (engine::Client::Current().random.Int(0, missesOneIn) > 0) OnAlertInteract(source);
}

// After the hunter's teleport the survivors misjudge how far away he is, until he comes near.

void UnitControllerSkelvane::OnTeleportBegan() {
  // While the flag is set, EachFrame calls CheckDistanceError for survivors. In the meantime a bot
  // hosted here panics at 7 instead of 15.
  activeDistanceError_ = true;
  if (IsHostedBot() && AI()) AI()->SetPanicDistance(7);
}

void UnitControllerSkelvane::CheckDistanceError() {
  // At 7 or more the error goes on. Below that the flag falls, which also ends the checks, the
  // player's display is reset and a bot gets its 15 back.
  if (SpecialDispatcher()->GetClosestUnitDist(transform->Position(), HuntTeams::hunter) >= 7) return;
  activeDistanceError_ = false;
  if (isMine) ExtensionsBase::Reaction(StaticType::UI, Message::ResetDistanceError);
  if (IsHostedBot() && AI()) AI()->SetPanicDistance(15);
}

// Triggers

void UnitControllerSkelvane::OnFireTrigger(const std::string& name) {
  // The number is read from behind the prefix, so "QuestCollider7" gives 7. A name that contains
  // the prefix is at least as long, so the range for from_chars cannot be reversed. If no digits
  // follow, number stays 0.
  constexpr std::string_view prefix = "QuestCollider";
  constexpr int32_t circlesForTask = 10;
  if (name.find(prefix) == std::string::npos) return;
  int32_t number = 0;
  std::from_chars(name.data() + prefix.size(), name.data() + name.size(), number);
  // Enter comes first because it takes in the new number. The test is for exactly 10 circles, so
  // an eleventh does not count the task again.
  if (fireCircle_.Enter(number) && fireCircle_.Circles() == circlesForTask) CountTask("tasks.fireCircle");
}

void UnitControllerSkelvane::OnCameraPoint(engine::Collider* point) {
  auto* settings = point->object->Get<CameraPoint>();
  // A point without a CameraPoint gives its own rotation instead.
  engine::Vector3 angles = settings ? settings->Rotation() : point->transform->EulerAngles();
  for (float* angle : {&angles.x, &angles.y, &angles.z}) {
    if (std::abs(*angle) > 180) *angle = std::abs(*angle) - 360;
  }
  // With parameters the message begins the camera's move to the point. OnTriggerExitReceive sends
  // the same message without them when the unit leaves.
  ExtensionsBase::Reaction(StaticType::UI, Message::CameraPointAnimation, {point->transform, angles, true});
}

// Tutorial

Routine UnitControllerSkelvane::InitTutorialCoroutine() {
  for (int32_t i = 0; i < 3; i++) co_await NextFrame();
  // The master places the generators one by one.
  IQuest* repairs = nullptr;
  // Waits for the quest itself and then for its fourth object, without a time limit. The quest is
  // looked up in each round until both are there.
  while (!(repairs = QuestDispatcher()->GetQuestByID("quests.fixMain")) || repairs->Objects().size() <= 3)
    co_await NextFrame();

  // A copy, so that neither the clean-up nor the sorting touches the quest's own list. The nulls
  // have to go first, since the sorting reads the place of each object.
  std::vector<Ref<IQuestObject>> generators = repairs->Objects();
  std::erase_if(generators, [](IQuestObject* each) { return !each; });
  // Nearest first, measured from where the unit stands at this moment. The place in this order
  // becomes the number in the id, so item 0 is the nearest generator.
  std::ranges::stable_sort(generators, {}, [this](IQuestObject* each) {
    return each->Transform()->Position().DistanceTo(transform->Position());
  });
  for (size_t i = 0; i < generators.size(); i++)
    SetQuestObjectId(generators[i], "tutorials.main.use.interactive." + std::to_string(i) + ".item");

  IQuest* gates = QuestDispatcher()->GetQuestByID("quests.gates.open");
  // The generators keep their ids in this case; just the exit goes unmarked.
  if (!gates) co_return;
  // One of the two sets of gates has been removed by now.
  const auto gate =
      std::ranges::find_if(gates->Objects(), [](IQuestObject* each) { return each != nullptr; });
  if (gate != gates->Objects().end()) SetQuestObjectId(*gate, "tutorials.main.find.exit.item");
}

void UnitControllerSkelvane::SetQuestObjectId(IQuestObject* questObject, const std::string& id) {
  engine::Transform* place = questObject->Transform();
  DebugTools::Warning(this, DebugSubject::DEV1,
                      ExtensionMethods::Color("Set quest object as tutorial: {0}", "cyan"),
                      place->object->name);
  // A quest object stands on the thing that it belongs to, or directly below it.
  if (!place->object->Get<IInteractive>() && place->Parent()) place = place->Parent();
  // Done whether or not the thing is interactive, while the id needs an IInteractive to take it.
  if (auto* interest = place->object->Get<IInterestPointAI>()) interest->SetWeightFactor(0);
  if (auto* context = place->object->Get<IInteractive>()) {
    DebugTools::Log(this, DebugSubject::DEV1, "Set context object as tutorial: {0}", context->Name());
    context->SetTutorialObjectId(id);
  }
}

// For developers and analysts

void UnitControllerSkelvane::CheckIllusionsKey() {
  engine::Client& client = engine::Client::Current();
  // Without isMine, one press of the key would flip the flag of each unit whose frame runs here.
  if (!isMine || !client.Of<engine::Device>().isEditor ||
      !client.Of<engine::Input>().WasPressed(engine::Key::I))
    return;
  illusions_ = !illusions_;
  SpecialDispatcher()->SetIllusions(illusions_);
  ExtensionsBase::Reaction(StaticType::UI, Message::DrugEffect, {illusions_});
}

// Called while the own unit is destroyed. The first event needs at least one game played; the
// second goes out even with a count of 0, provided that the unit has one of the two alert
// abilities.
void UnitControllerSkelvane::SendMiniGameAnalytics() {
  if (statInteractionCount_ > 0)
    SendMiniGameEvent("minigame_mitchell", statInteractionCount_, statInteractionSuccesses_);
  // Not by their availability: once the match has ended, no ability is available.
  if (dataInited_ && (HasAbilityInBattle(AbilityId::alert) || HasAbilityInBattle(hunterAlert)))
    SendMiniGameEvent(IsHunter() ? "minigame_garik" : "minigame_irons", statAlertCount_, statAlertSuccesses_);
}

}  // namespace Morvik
