// Set-up, tear-down, the unit's parts, and the messages that it hears.
#include "projects/skelvane/units/UnitControllerSkelvane.h"

#include "combat/health/CollidersProcessor.h"
#include "combat/health/IDamageActor.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/health/SimpleDamageReceiver.h"
#include "combat/impacts/SimpleBuff.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/QuestObject.h"
#include "combat/scenery/ObjectFloorReceiver.h"
#include "core/debug/DebugTools.h"
#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectsHelper.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "online/sync/ISyncLogic.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/alerts/SimpleAlert.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/data/skins/SkinPurchaseManager.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/hints/IHintActor.h"
#include "projects/skelvane/hints/IHintProcessor.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/map/processors/InteractiveAlly.h"
#include "projects/skelvane/match/Corner.h"
#include "projects/skelvane/match/EventsReceiver.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/Turning.h"
#include "units/animation/events/AnimatorEventsForwarder.h"
#include "units/animation/events/AnimatorEventsReceiver.h"
#include "units/controllers/UnitCondition.h"
#include "units/looks/StepControllerBase.h"
#include "units/models/ModelLoader.h"
#include "units/models/UnitModelContainer.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// A bot's mini-games are simulated by its host alone, and end with him. The new host lets go of the one that
// the bot was playing, so that its brain can begin it anew, and goes on with its escape from a cage.
void TakeOverMiniGames(IUnitController* bot) {
  IActor* actor = bot->Actor();
  IInteractive* used = actor ? actor->CurrentInteractive() : nullptr;
  // Just for a game in a window. Other work that the bot is doing is not broken off.
  if (used && used->ManagedByWindow()) actor->StopUseCurrentObject();
  auto* cages = CagesContainer::Find();
  // No container, no cage for this bot and a cage of another class all end in null, and then there
  // is nothing to take over.
  if (auto* cage = cages ? As<Cage>(cages->GetMyCage(bot->DamageProcessor())) : nullptr)
    cage->TakeOverBotPrisoner();
}

// On the model, where the triggers of a floor look for it. It leaves objects with a collider on their layers,
// which decide what they touch.
ObjectFloorReceiver* AddFloorReceiver(engine::SceneObject* unit, engine::SceneObject* model) {
  auto* receiver = ExtensionMethods::GetOrAdd<ObjectFloorReceiver>(model);
  // GetOrAdd may return a receiver that has been filled before, and its renderers would then be
  // listed twice.
  receiver->renderers.clear();
  for (engine::Renderer* renderer : unit->GetAllBelow<engine::Renderer>(true)) {
    // The renderers come from the whole unit, not just from the model on which the receiver sits.
    if (!renderer->object->Get<engine::Collider>()) receiver->renderers.emplace_back(renderer);
  }
  return receiver;
}

}  // namespace

UnitControllerSkelvane::UnitControllerSkelvane()
    : gradeSettings(New<Settings>()),
      abilitiesSettings(New<Settings>()),
      resultSettings(New<Settings>()),
      useMultiplier(New<Clamper>(0.0f, 1.0f, 1.0f)),
      useBaseMultiplier_(New<Clamper>(0.0f, 0.01f, 0.01f)) {
  SetWaitAfterExecute(New<Clamper>(0.5f, 0.5f, 1.5f));
  // The base's setters are named on purpose: those of this class would go on to UpdateTrailLength,
  // which needs the transform and the services. Both coefficients are factors there, so 1 changes
  // nothing, whereas 0 would wipe out the traces.
  UnitControllerBase::SetTrailAbilityCoeff(1);
  UnitControllerBase::SetTrailTrapCoeff(1);
}

// Set-up. The model loads inside Init, so the order is: the inventory's grant, OnModelLoaded (which leads to
// InitData), the hints, and in the next changeover the start.

void UnitControllerSkelvane::Init(bool mine, int32_t team, DataSelectableObject* dataUnit) {
  UnitAnimatorController::Init(mine, team, dataUnit);
  InitHints();
}

// Needs Player() and Actor(). The processor is set up for other units too, while the hint actor
// stays on the player's own unit and is removed from the rest.
void UnitControllerSkelvane::InitHints() {
  hintProcessor_ = object->GetBelow<IHintProcessor>();
  if (hintProcessor_) {
    hintProcessor_->SetProcessorPlayer(Player());
    hintProcessor_->SetProcessorActor(Actor());
  }
  hintActor_ = object->GetBelow<IHintActor>();
  if (!hintActor_) return;
  if (isMine) {
    hintActor_->SetActor(Player(), Actor());
  } else {
    hintActor_->DestroySelf();
  }
}

// Hands the sounds and the cage part, which are fields of this unit, to the abilities. InitData
// calls it before the controller's own Init, so that they are in place by then.
void UnitControllerSkelvane::InitSerialized() {
  if (!abilitiesController)
    abilitiesController = ExtensionMethods::GetOrAdd<Morvik::AbilitiesController>(object);
  abilitiesController->soundAbilitySurvivors = soundAbilitySurvivors;
  abilitiesController->soundAbilityManiacs = soundAbilityManiacs;
  abilitiesController->soundAbilityMemoriesIn = soundAbilityMemoriesIn;
  abilitiesController->soundAbilityMemoriesOut = soundAbilityMemoriesOut;
  abilitiesController->soundAbilityMemoriesStrike = soundAbilityMemoriesStrike;
  abilitiesController->moveToCageMine = moveToCageMine;
}

// Runs to its end once. DataUnit() calls it at each access, so as long as the data or the player
// is missing the attempt ends early without the flag, and the next access tries again.
void UnitControllerSkelvane::InitData() {
  if (dataInited_) return;
  dataUnit_ = As<DataUnitSkelvane>(Data());
  if (!dataUnit_ || !Player()) return;
  // Set before the parts are initialised, so that a part which asks for DataUnit() in its Init
  // gets the data back instead of starting the set-up again.
  dataInited_ = true;
  if (!inventory) inventory = object->GetBelow<UnitInventory>();
  if (inventory) inventory->Init(this);
  InitSerialized();
  abilitiesController->Init(this, dataUnit_, Player());
  // The rest coefficient enters as a negative penalty: 0.1 gives -0.1, with which GetSettingValue
  // multiplies the grade's stats by 1.1 until fatigue uses it up.
  ChangeFatiguePenaltyPercent(-dataUnit_->RestCoefficient());
}

void UnitControllerSkelvane::OnModelLoaded() {
  UnitAnimatorController::OnModelLoaded();
  // Comes before the steps below, several of which search the model through this member.
  modelTransform_ = loader->ModelTransform();
  soundEventsContainer_ = modelTransform_->object->GetBelow<SoundEventsContainerMono>();
  WireHitPoints();
  DressModel();
  // Runs for a hunter on each client that loads him, not just on his own.
  if (IsHunter()) {
    Start(CheckEnemiesCoroutine());
    speed.StartPursuitDecay();
  }
  NameInteractives();
  WireBlows();
  WireAlerts();
  // The dividing line of this method. What stands above works without a grade; what follows, from
  // the subscription to the items, is left out if there is none. TakeGrade also leads to InitData,
  // so abilitiesController exists from here on.
  if (!TakeGrade()) return;

  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (maniacCollider) maniacCollider->SetActive(IsHunter());
  floorReceiver_ = AddFloorReceiver(object, modelTransform_->object);
  if (IsTutorialRunning()) {
    // In the tutorial the other units stand still until Message::InteractiveCompleted lets them go
    // in Reaction.
    if (!isMine) SetAllowUpdate(false);
    // The handle keeps a second load of the model from starting the marks anew.
    if (isMine && !initTutorialCoroutine_) Start(InitTutorialCoroutine(), &initTutorialCoroutine_);
  }
  WireAnimator();
  // Must follow InitData, which has made the abilities controller and given it the inventory's
  // unit.
  for (const std::string& item : {ItemId::club, ItemId::bodyArmor, ItemId::headphones}) {
    if (Available(item)) abilitiesController->ActivateItem(item, true);
  }
}

void UnitControllerSkelvane::WireHitPoints() {
  using Self = UnitControllerSkelvane;
  IDamageProcessor* health = DamageProcessor();
  if (!health) return;
  health->SetIsMine(isMine);
  health->OnDeathCallback().Add(this, &Self::OnKnockedDown);
  health->OnAnyChangeHPCallback().Add(this, &Self::OnAnyChangeHP);
  health->OnChangeHPCallback().Add(this, &Self::OnChangeHP);
  health->OnImmuneHitCallback().Add(this, &Self::OnImmuneHit);
  health->OnChangeLifeCallback().Add(this, &Self::OnChangeLife);
  health->OnRespawnCallback().Add(this, &Self::RespawnReceived);
  health->OnDeathCompleteCallback().Add(this, &Self::OnDeathComplete);
  health->OnImprisonedCallback().Add(this, &Self::OnImprisoned);
  // Starts from the present value, so that the first change is not measured from an unset one.
  prevHP_ = health->CurrentHP();
  // Without sync there is no id yet. UpdateNet hands it over again when it runs.
  if (sync) health->SetViewID(sync->ViewID());
}

void UnitControllerSkelvane::DressModel() {
  auto* skins = modelTransform_->object->GetBelow<SkinPurchaseManager>();
  auto* player = As<PlayerSkelvane>(Player());
  // A model without skins and a player of another class keep the look that the model came with.
  if (!skins || !player) return;
  skins->Set(player->SkinActive() ? SkinPurchaseManager::alternativeSkin : SkinPurchaseManager::defaultSkin);
}

// Other clients find these two by their ids.
void UnitControllerSkelvane::NameInteractives() {
  // A part that is set in the field wins; the search is for units where it is empty.
  if (!moveToCageMine) moveToCageMine = object->GetBelow<Morvik::MoveToCage>();
  if (!interactiveAlly) interactiveAlly = object->GetBelow<InteractiveAlly>();
  // A view of 12 gives "move_to_cage.12" and "interactive_ally.12". ViewID() is 0 without sync, so
  // the ids tell units apart just as far as their views do.
  const std::string view = std::to_string(ViewID());
  if (moveToCageMine) moveToCageMine->Interactive()->SetId("move_to_cage." + view);
  if (interactiveAlly) interactiveAlly->InteractiveBehaviour()->SetId("interactive_ally." + view);
}

void UnitControllerSkelvane::WireBlows() {
  using Self = UnitControllerSkelvane;
  IDamageActor* blows = DamageActor();
  if (!blows) return;
  // Team and ownership are set for survivors as well, before their zone is switched off. The
  // callbacks and ids that follow are for the hunter alone.
  blows->SetTeam(Team());
  blows->SetIsMine(isMine);
  blows->Transform()->object->SetActive(IsHunter());  // with its zone: survivors don't strike
  if (!IsHunter()) return;
  blows->OnAttackBegin().Add(this, &Self::OnAttackBegin);
  blows->OnAttackEnd().Add(this, &Self::OnAttackEnd);
  blows->OnAttackProcess().Add(this, &Self::OnAttackProcess);
  blows->OnAttackPreDamage().Add(this, &Self::OnAttackPreDamage);
  blows->OnMiss().Add(this, &Self::OnMiss);
  if (Player()) blows->SetPlayerId(Player()->Id());
  // These two can change with the host during a match, so UpdateNet sets them again.
  blows->SetViewID(ViewID());
  blows->SetIsLocal(IsLocal());
}

void UnitControllerSkelvane::WireAlerts() {
  int32_t number = 0;
  // If several alerts share a source, the last one found stays in the member. OnStartUse later
  // sets off the one kept for fear.
  for (SimpleAlert* alert : object->GetAllBelow<SimpleAlert>()) {
    if (alert->Source() == AlertSource::Fear) alertFear_ = alert;
    if (alert->Source() == AlertSource::Position) alertPosition_ = alert;
    if (alert->Source() == AlertSource::Pain) alertPain_ = alert;
    alert->SetIsMine(isMine);
    alert->SetTeam(Team());
    // The number runs through the alerts of this unit, whatever their source: view 12 gives
    // "12.0", "12.1" and so on. The ids thus depend on the order in which GetAllBelow returns
    // them, and a change in the model's tree can shift them.
    alert->SetId(std::to_string(ViewID()) + "." + std::to_string(number++));
  }
}

bool UnitControllerSkelvane::TakeGrade() {
  // DataUnit() is not just a test: it runs InitData, which sets the flag that is read below.
  if (!DataUnit()) engine::Log::Error("DataUnit == null", this);
  if (!Player()) engine::Log::Error("Player == null", this);
  // The flag implies that both the data and the player are there, since InitData does not set it
  // otherwise.
  auto* grade = dataInited_ ? dataUnit_->GetGrade(Player()->Level()) : nullptr;
  if (!grade) {
    engine::Log::Error("grade == null", this);
    return false;
  }
  // A clone, so that the unit does not work on the set that belongs to the character's data. It
  // replaces the empty one from the constructor.
  gradeSettings = grade->settings->Clone();
  return true;
}

void UnitControllerSkelvane::WireAnimator() {
  engine::SceneObject* model = modelTransform_->object;
  if (auto* receiver = model->GetBelow<SimpleDamageReceiver>()) receiver->Init(DamageActor());
  // Made before the forwarder is asked for, since the forwarder needs it as its target. The ends
  // of animations reach OnAnimationEnd this way.
  animEventReceiver_ = AnimatorEventsReceiver::Init(this);
  animEventReceiver_->OnAnimationEnd.Add(this, &UnitControllerSkelvane::OnAnimationEnd);
  if (auto* forwarder = model->GetBelow<AnimatorEventsForwarder>())
    forwarder->SetAnimatorEventsReceiver(animEventReceiver_);
  if (auto* swing = model->GetBelow<EventsReceiver>()) swing->SetController(this);
  // Overwrites the field in either case, so a model without a step controller leaves it null.
  // UpdateTrailLength therefore checks it.
  stepController = model->GetBelow<StepControllerBase>();
  if (stepController) stepController->Init(DamageProcessor());
}

void UnitControllerSkelvane::WhenStarted() {
  using Self = UnitControllerSkelvane;
  UnitAnimatorController::WhenStarted();
  // Shown for a hunter that somebody else plays, and just on a device of the high tier.
  if (postEffects) postEffects->SetActive(!isMine && IsHunter() && DevelopmentInfo()->IsHighTier());
  // Both are asked, because DataUnit() can return data while the player is still missing and the
  // set-up is not done.
  if (!DataUnit() || !dataInited_) return;
  if (IActor* actor = Actor()) {
    actor->OnCompleteInteractCallback().Add(this, &Self::OnCompleteInteraction);
    actor->OnSuddenDeath().Add(this, &Self::OnSuddenDeath);
    actor->OnMoveToCageComplete().Add(this, &Self::OnMoveToCageComplete);
    actor->SetMale(dataUnit_->Reference()->male);
    actor->SetAbilities(abilitiesController);
  }
  // Does the rest of the start, which has to wait until the local player's unit is known.
  Start(InitCoroutine());
  // The handle is kept so that WhenDestroyed can stop the routine.
  if (isMine && IsHunter()) Start(StockholmManiacCoroutine(), &stockholmCoroutine_);
  // A bot gets its routines elsewhere: in InitCoroutine from its first host, in UpdateNet from a
  // later one.
  if (isMine) StartAbilityRoutines();
  // The base has taken the entries already.
  if (collidersProcessor) collidersProcessor->onTriggerExitCallback.Add(this, &Self::OnTriggerExitReceive);
  // The tutorial is played without the hunter.
  if (IsHunter() && IsTutorialRunning()) object->SetActive(false);
}

// To be called once for a unit on the client that runs it, since a second call would start the
// cloud's routine again. It needs the abilities controller, and so a finished InitData.
void UnitControllerSkelvane::StartAbilityRoutines() {
  if (Available("ability.survivor.nimble")) Actor()->SetInstaPickUp(true);
  if (Available(AbilityId::ambre)) {
    // The ability has two routines: this one is handed to the controller under an id, the cloud's
    // is started by the unit itself.
    abilitiesController->AddAbilityCoroutine(LogicId::ambre, abilitiesController->AbilityCoroutineAmbre());
    Start(abilitiesController->AbilityCoroutineCloud());
  }
  if (Available(AbilityId::fromTheCorner)) {
    abilitiesController->AddAbilityCoroutine("settings.fromTheCorner_main",
                                             abilitiesController->AbilityCoroutineFromTheCorner());
  }
}

Routine UnitControllerSkelvane::InitCoroutine() {
  // The unit is registered before the wait, which lasts until the local player's unit exists.
  if (IGameManager* game = OptionalServices::GameManager()) game->AddController(this);
  while (!Current()) co_await NextFrame();
  // The marker shows the units of the player's own side, so an opponent's place is not given away
  // on the map.
  if (mapMarker) mapMarker->SetActive(Team() == current_->Team());
  // Runs on the hunter's screen for each survivor. On a survivor's screen the smell is not
  // switched on here.
  if (current_->Team() == HuntTeams::hunter && !IsHunter()) ShowSmell();
  if (IsHostedBot()) {
    StartAbilityRoutines();
    Start(abilitiesController->CheckBotAbilities());
  }
  // Sent after the wait, so that whoever reacts finds Current() set. The player is announced
  // before the unit, and the inventory goes out last.
  ExtensionsBase::Reaction(StaticType::UI, Message::PlayerInstantiated, {Player()});
  ExtensionsBase::Reaction(StaticType::UI, Message::UnitInstantiated, {this});
  ExtensionsBase::Reaction(StaticType::UI, Message::CreateMapPoint, {this});
  if (inventory) inventory->SendInventory();
}

void UnitControllerSkelvane::UpdateNet() {
  // Read before the base's update, because the host may change in it. The comparison below needs
  // the old state to tell a bot that was just taken over from one that was here already.
  const bool wasHostedHere = IsLocal();
  UnitAnimatorController::UpdateNet();
  if (!sync) return;
  if (IDamageActor* blows = DamageActor()) {
    blows->SetViewID(sync->ViewID());
    blows->SetIsLocal(sync->IsLocal());
  }
  if (IDamageProcessor* health = DamageProcessor()) health->SetViewID(sync->ViewID());
  // From here on it is about bots that this client hosts after the update.
  if (!IsHostedBot()) return;
  // A bot that is taken over while it lies or reels must stay blocked on its new host.
  OnConditionsChanged();
  TakeOverMiniGames(this);
  // A bot that was hosted here has its routines already. Without current_, InitCoroutine is still
  // waiting and will start them when it goes on, so starting them here would run them twice.
  if (wasHostedHere || !current_) return;
  // What its first host began, and heard of, when the match began.
  if (auto* bots = As<AIDispatcherSkelvane>(AIDispacther())) bots->InitAI(this);
  StartAbilityRoutines();
  Start(abilitiesController->CheckBotAbilities());
  // Earlier alerts were announced to the former host by Message::AlertCreatedForBot, so they are
  // gathered from the scenes. ListenToAlert passes over those that are known.
  for (SimpleAlert* alert : engine::Client::Current().scenes.All<SimpleAlert>()) ListenToAlert(alert);
}

// Frames and triggers

void UnitControllerSkelvane::EachFrame() {
  UnitAnimatorController::EachFrame();
  CountDownBlocker();
  CheckIllusionsKey();
  // The flag gathers the changes made since the last frame into one rebuild, and
  // RebuildResultSettings clears it.
  if (updateResultSettings) RebuildResultSettings();
  // The distance matters just while the unit is steered, and a sprint that gets too long is ended
  // from here.
  if (HasCondition({UnitCondition::Autopilot})) CheckSprintDistance();
  if (activeDistanceError_ && !IsHunter()) CheckDistanceError();
}

void UnitControllerSkelvane::OnTriggerEnterReceive(engine::Collider* collider) {
  UnitAnimatorController::OnTriggerEnterReceive(collider);
  const engine::SceneObject* other = collider->object;
  // Comes before the return for other players' units, so a hunter steps on footprints on each
  // client that sees the trigger. CheckFloor tests isMine by itself.
  if (IsHunter() && other->tag == "Step") speed.OnFootprint(collider);
  CheckFloor(collider, true);
  if (!isMine) return;
  // The circles around the fire are for survivors, and they count towards a task of the player's
  // own unit.
  if (!IsHunter()) OnFireTrigger(other->name);
  if (other->tag == "MainCamera") OnCameraPoint(collider);
}

// Bound to the collider's callback in WhenStarted. For the floor an exit matters too, since
// leaving the upper one means going down.
void UnitControllerSkelvane::OnTriggerExitReceive(engine::Collider* collider) {
  UnitAnimatorController::OnTriggerExitReceive(collider);
  CheckFloor(collider, false);
  if (isMine && collider->object->tag == "MainCamera")
    ExtensionsBase::Reaction(StaticType::UI, Message::CameraPointAnimation);
}

// Tear-down

void UnitControllerSkelvane::WhenDisabled() {
  UnitAnimatorController::WhenDisabled();
  // The alerts belong to other objects and can outlast this unit. Without this they would go on
  // calling it.
  ForgetAlerts();
}

void UnitControllerSkelvane::WhenDestroyed() {
  UnitAnimatorController::WhenDestroyed();
  // Sent first, while the abilities, about which it asks, have not been touched by the tear-down.
  if (isMine) SendMiniGameAnalytics();
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  traps.Stop();
  stockholmCoroutine_.Stop();
  buffs.Drop();
  ForgetAlerts();
  if (IBonusApplier* bonuses = BonusApplier()) {
    // What its abilities have changed on other units ends with it.
    bonuses->Stop();
    bonuses->Destroy();
  }
  // Uses the member, not Actor(), so that the tear-down does not search for an actor or make this
  // unit its owner.
  if (actor_) actor_->OnCompleteInteractCallback().RemoveAll(this);

  IGameManager* game = OptionalServices::GameManager();
  if (!game) return;
  // A survivor who leaves while free, before the end of the match has begun, would keep this quest
  // open, so it is completed for him. The others skip this and are just reported below.
  if (questObjectMassacre && !game->EndCoroutineStarted() && !IsHunter() && Player() && Player()->IsFree())
    questObjectMassacre->ForceCompletion(nullptr, true);
  // Where there is sync, its position and rotation are reported, otherwise those of the unit on
  // this client.
  game->Destroyed(this, sync ? sync->Position() : transform->Position(),
                  sync ? sync->Rotation() : transform->Rotation());
}

// Messages

void UnitControllerSkelvane::Reaction(Message message, const Params& parameters) {
  UnitAnimatorController::Reaction(message, parameters);
  switch (message) {
    case Message::AlertCreatedForBot:
      if (IsHostedBot()) ListenToAlert(parameters.Get<IAlertPoint>());
      return;
    case Message::AbilityBegin:
      // Other abilities that begin are passed over here. The flag is set on the hunter too, but
      // EachFrame leaves him out.
      if (parameters.Get<std::string>() == LogicId::teleport) OnTeleportBegan();
      return;
    case Message::Imprisoned:
    case Message::PlayerPreEscaped:
      return CheckLastMan(parameters.Get<IUnitController>());
    case Message::InteractiveCompleted:
      // The counterpart of the standstill that OnModelLoaded orders for the tutorial.
      if (!isMine) SetAllowUpdate(true);
      return;
    default:
      if (isMine) ReactAsOwnUnit(message, parameters);
  }
}

// Uses abilitiesController without a check: the unit subscribes in OnModelLoaded after TakeGrade
// has succeeded, and by then InitData has made it.
void UnitControllerSkelvane::ReactAsOwnUnit(Message message, const Params& parameters) {
  switch (message) {
    case Message::Use:
      return ForceUseAbilityLocal(parameters.Get<std::string>());
    case Message::EndGame:
      return EndAbilitiesOfMatch();
    case Message::EndGameAnimation:
      // The unit hears no more of these messages from here on. WhenDestroyed repeats the call for
      // units that did not get this far.
      return ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
    case Message::ForceStopInteract:
      if (Actor()) Actor()->StopUseCurrentObject();
      return;
    case Message::PlayerEscaped:
      return PlayEscapeVoice();
    case Message::MiniGameCage:
      return abilitiesController->MiniGameCageResult(parameters.Get<bool>());
    case Message::MiniGameInspiration:
      return abilitiesController->MiniGameInspirationResult(parameters.Get<bool>());
    case Message::MiniGamePursuit:
      return abilitiesController->MiniGamePursuitSuccess(parameters.Get<bool>(),
                                                         parameters.Get<engine::Transform>());
    case Message::MiniGameTeleport:
      // The chosen corner is read just after a success. A failed game starts nothing.
      if (parameters.Get<bool>()) Start(abilitiesController->TeleportCoroutine(parameters.Get<Corner>()));
      return;
    case Message::MiniGameCloud:
      return abilitiesController->MiniGameCloudSuccess(parameters.Get<int32_t>());
    case Message::MiniGameLockpicks:
      return abilitiesController->MiniGameLockpicksSuccess(parameters.Get<bool>());
    case Message::MiniGameInteraction:
      // The count goes up for each result, the successes for a won game alone.
      // SendMiniGameAnalytics sends both when the unit is destroyed.
      statInteractionCount_++;
      if (parameters.Get<bool>()) statInteractionSuccesses_++;
      return;
    case Message::MiniGameAlert:
      // Just the game itself is counted here; its success is counted in OnAlertInteract.
      statAlertCount_++;
      return;
    default:
      return;
  }
}

// Who it is

std::string UnitControllerSkelvane::Name() {
  return Player() ? Player()->Name() : UnitAnimatorController::Name();
}

// 0 stands for a unit without sync.
int32_t UnitControllerSkelvane::ViewID() { return sync ? sync->ViewID() : 0; }

// Actor() fills actor_, so the member can be read behind it. A unit without an actor counts as not
// local.
bool UnitControllerSkelvane::IsLocal() { return Actor() && actor_->IsLocal(); }

Data* UnitControllerSkelvane::Data() { return loader ? loader->Data() : nullptr; }

// Data that is not null does not prove a finished set-up: InitData stores it before it looks for
// the player. Code that needs the abilities has to ask dataInited_ too.
DataUnitSkelvane* UnitControllerSkelvane::DataUnit() {
  InitData();
  return dataUnit_;
}

// Looked up until it is found and then kept, so current_ may be null for code that reads it
// without this call.
IUnitController* UnitControllerSkelvane::Current() {
  if (!current_) current_ = LocalUnit::Current();
  return current_;
}

bool UnitControllerSkelvane::IsPlayedBySurvivor() {
  return Current() && current_->Team() == HuntTeams::survivors;
}

// For the player's own unit the weight grows with the battles played: 0.1 of it up to 5, half from
// 6 to 10, and the whole from 11 on. Other units, and a missing count, get the whole.
float UnitControllerSkelvane::WeightFactor() {
  DataLong* played = isMine ? battles.GetData<DataLong>() : nullptr;
  if (!played || played->AmountValue() > 10) return weightFactor;
  return weightFactor * (played->AmountValue() > 5 ? 0.5f : 0.1f);
}

// Its parts

IUnitInventory* UnitControllerSkelvane::Inventory() { return inventory; }

// Found at the first call and kept. A search that finds nothing is repeated at the next call, so a
// part that comes with the model is still picked up. DamageProcessor() and Actor() work the same
// way.
IDamageActor* UnitControllerSkelvane::DamageActor() {
  if (!damageActor) damageActor = object->GetBelow<IDamageActor>();
  return damageActor;
}

IDamageProcessor* UnitControllerSkelvane::DamageProcessor() {
  if (!damageProcessor_) damageProcessor_ = object->GetBelow<IDamageProcessor>();
  return damageProcessor_;
}

IActor* UnitControllerSkelvane::Actor() {
  if (actor_) return actor_;
  actor_ = object->GetBelow<IActor>();
  // The owner is set at the moment when the actor is found. Code that runs early must therefore go
  // through this method and not through actor_.
  if (actor_) actor_->SetOwner(this);
  return actor_;
}

SoundEventsContainerMono* UnitControllerSkelvane::SoundEventsContainer() { return soundEventsContainer_; }

AbilitiesController* UnitControllerSkelvane::AbilitiesController() const { return abilitiesController; }

MoveToCage* UnitControllerSkelvane::MoveToCage() const { return moveToCageMine; }

StepControllerBase* UnitControllerSkelvane::StepController() const { return stepController; }

EffectsHelper* UnitControllerSkelvane::EffectsHelper() {
  if (!effectsHelper_) effectsHelper_ = object->GetBelow<Morvik::EffectsHelper>();
  return effectsHelper_;
}

engine::Transform* UnitControllerSkelvane::ModelTransform() { return modelTransform_; }

// The model inside the container if there is one, otherwise the loaded model itself, and null
// before OnModelLoaded. Reading and setting the scale both go through here, so they mean the same
// object.
engine::Transform* UnitControllerSkelvane::ScaledModel() {
  auto* container = modelTransform_ ? modelTransform_->object->Get<UnitModelContainer>() : nullptr;
  return container && container->ModelGO() ? container->ModelGO()->transform : modelTransform_.Get();
}

// One axis is enough, since SetModelScale gives the three the same value.
float UnitControllerSkelvane::ModelScale() { return ScaledModel() ? ScaledModel()->LocalScale().x : 1; }

void UnitControllerSkelvane::SetModelScale(float scale) {
  DebugTools::Log(this, DebugSubject::DEV2, "Scale {0}", scale);
  if (engine::Transform* model = ScaledModel()) model->SetLocalScale(engine::Vector3::One() * scale);
}

void UnitControllerSkelvane::PlaySound(const std::string& id) {
  if (soundEventsContainer_) soundEventsContainer_->Play(id, {transform, transform->Position()});
}

void UnitControllerSkelvane::PlayUISound(const std::string& id) {
  if (soundEventsContainerUI) soundEventsContainerUI->Play(id, {transform, transform->Position()});
}

// Turns at once; the second parameter is not used. The way is flattened first, so that the unit
// does not tilt towards a target above or below it.
void UnitControllerSkelvane::RotateTo(engine::Transform* target, float) {
  const engine::Vector3 way =
      target ? Turning::Flat(target->Position() - transform->Position()) : engine::Vector3{};
  // A missing target, or one at the same spot, leaves no direction to look in, and the rotation
  // stays as it is.
  if (way != engine::Vector3::Zero()) transform->SetRotation(engine::Quaternion::LookRotation(way));
}

// Only the local player's deeds count.
void UnitControllerSkelvane::CountTask(const std::string& id) {
  if (ITaskDispatcher* tasks = isMine ? OptionalServices::TaskDispatcher() : nullptr) tasks->Increment(id, 1);
}

// Makes these members known to the engine under the given names. Those found at run time, such as
// actor_, current_ and dataUnit_, are not among them and start out empty.
void UnitControllerSkelvane::Describe(engine::Type& type) {
  using Self = UnitControllerSkelvane;
  type.Field("abilitiesController", &Self::abilitiesController);
  type.Field("inventory", &Self::inventory);
  type.Field("moveToCageMine", &Self::moveToCageMine);
  type.Field("interactiveAlly", &Self::interactiveAlly);
  type.Field("questObjectMassacre", &Self::questObjectMassacre);
  type.Field("maniacCollider", &Self::maniacCollider);
  type.Field("postEffects", &Self::postEffects);
  type.Field("mapMarker", &Self::mapMarker);
  type.Field("effectBlood", &Self::effectBlood);
  type.Field("effectBloodAdjust", &Self::effectBloodAdjust);
  type.Field("effectSmell", &Self::effectSmell);
  type.Field("effectSmellAdjust", &Self::effectSmellAdjust);
  type.Field("effectSmellTrail", &Self::effectSmellTrail);
  type.Field("stepController", &Self::stepController);
  type.Field("soundEventsContainerUI", &Self::soundEventsContainerUI);
  type.Field("soundNotification", &Self::soundNotification);
  type.Field("soundAbilitySurvivors", &Self::soundAbilitySurvivors);
  type.Field("soundAbilityManiacs", &Self::soundAbilityManiacs);
  type.Field("soundAbilityMemoriesIn", &Self::soundAbilityMemoriesIn);
  type.Field("soundAbilityMemoriesOut", &Self::soundAbilityMemoriesOut);
  type.Field("soundAbilityMemoriesStrike", &Self::soundAbilityMemoriesStrike);
  type.Field("battles", &Self::battles);
  type.Field("speed", &Self::speed);
  type.Field("gradeSettings", &Self::gradeSettings);
  type.Field("abilitiesSettings", &Self::abilitiesSettings);
  type.Field("resultSettings", &Self::resultSettings);
  type.Field("updateResultSettings", &Self::updateResultSettings);
  type.Field("gradeSettingsPenaltyAbilityPercent", &Self::gradeSettingsPenaltyAbilityPercent);
  type.Field("gradeSettingsPenaltyFatiguePercent", &Self::gradeSettingsPenaltyFatiguePercent);
  type.Field("useMultiplier", &Self::useMultiplier);
}
ENGINE_TYPE(UnitControllerSkelvane)

}  // namespace Morvik
