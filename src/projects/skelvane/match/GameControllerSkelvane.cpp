// The way into a match: the squad's ready check, the lobby, the countdown and the spawn.

#include "projects/skelvane/match/GameControllerSkelvane.h"

#include <algorithm>

#include "combat/quests/IQuest.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "data/statistics/StatValueChanger.h"
#include "data/values/DataBool.h"
#include "data/values/DataString.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/device/Device.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "media/sound/SoundGetter.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/IServer.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/connector/TeamSettings.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/camera/CameraSystemSkelvane.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/match/PlayersGroupSkelvane.h"
#include "projects/skelvane/match/SquadSides.h"
#include "projects/skelvane/network/SpawnPayload.h"
#include "services/analytics/IAnalytics.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "units/spawning/IRespawnController.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

namespace {

// Bounds the first wait in ConnectionCoroutine, which checks every half second: at most 60 checks.
constexpr float longestSquadWait = 30;  // seconds

// A member who is away counts as ready, or he would hold up the others for good. An empty squad
// gives true as well, so WaitForStart needs MayWait to notice that the squad has dissolved.
bool AreAllReady(IPlayersGroup* squad) {
  for (auto [id, member] : squad->Players()) {
    if (!member->Ready() && !PlayersGroupSkelvane::IsAway(member)) return false;
  }
  return true;
}

// It has the id of the member who makes it: the leader, or while he is away the first of the others. Empty
// without a squad, and for a member who is the only one there and doesn't lead it.
std::string RoomOf(IPlayer* player) {
  // Each member works this out alone from the squad's records. They meet in one room only because
  // the rule gives the same id on every client that sees the same members as away.
  IPlayersGroup* squad = player->Group();
  if (squad->Players().empty()) return "";
  // A squad bears the id of its leader, so this finds his record. If he isn't listed, the squad's
  // id is used all the same.
  const Ref<IPlayer>* leader = squad->Players().find(squad->Id());
  if (!leader || !PlayersGroupSkelvane::IsAway(*leader)) return squad->Id();

  std::string first;
  for (auto [id, member] : squad->Players()) {
    // The player himself is left out here, so that an empty result means nobody else is there.
    const bool isThere = id != player->Id() && !PlayersGroupSkelvane::IsAway(member);
    if (isThere && (first.empty() || id < first)) first = id;
  }
  // With the leader away and "c", "f" and "m" there, "f" finds "c" as the first of the others and
  // keeps it; "c" finds "f", but is smaller himself. All three get "c". The ids compare as text,
  // so "10" comes before "9".
  return first.empty() ? "" : std::min(first, player->Id());
}

// False when the squad has dissolved, or when another member has the last place on the player's side.
bool MayWait(IPlayer* player) {
  // WaitForStart asks this once a second. A dissolved squad ends the wait silently, a taken place
  // with a warning.
  if (player->Group()->Players().empty()) return false;
  if (SquadSides::HasPlace(player, player->Team())) return true;
  const std::string side = player->Team() == HuntTeams::hunter ? "hunter" : "survivors";
  BackendBoxes::Warn("message.squad." + side + ".title", "message.squad." + side + ".text");
  return false;
}

// None on a map without spawn points for the player's team.
engine::Transform* DrawStart(PlayerSkelvane* player, bool isMe) {
  constexpr float clearance = 2;  // metres to the nearest unit
  IRespawnController* points = BehaviourBase::RespawnController();
  // Units other than the player's own, such as bots, don't go through the ranking below.
  if (!isMe) return points->GetPoint(player->Team(), clearance);
  // The countdown ends on all clients at once.
  int32_t before = 0, others = 0;
  // Units that other clients spawn at the same moment aren't in the scene yet, so clearance alone
  // could give two teammates one point. Each client therefore ranks its player by id among the
  // real players of his team: "a", "b" and "c" get 0, 1 and 2, each out of 3.
  for (const auto& [id, other] : BehaviourBase::Connector()->Players()) {
    if (id == player->Id() || other->AI() || other->Team() != player->Team()) continue;
    others++;
    before += id < player->Id();
  }
  // The total includes the player himself, so before is always less than it.
  return points->GetOwnPoint(player->Team(), clearance, before, others + 1);
}

// A missing option counts as switched on.
bool IsOptionOn(DataBool* option) { return !option || option->Value(); }

}  // namespace

// From here on the UI's messages arrive in Reaction. WhenDestroyed has to take the subscription
// back, or they would go to a destroyed object.
void GameControllerSkelvane::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void GameControllerSkelvane::WhenDestroyed() {
  StaticBehaviour::WhenDestroyed();
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  // He is a member of his own squad, which would keep both alive.
  if (myPlayer_) myPlayer_->SetGroup(nullptr);
}

// The hub of the message flow: friends see every message first, then the switch takes those of the
// match and the pages, and the rest goes to the camera.
void GameControllerSkelvane::Reaction(Message message, const Params& parameters) {
  ProcessFriendsGroups(message, parameters);
  switch (message) {
    case Message::ToBattle:
      return OnBattleRequest();
    case Message::LoadLevelRequest:
      // Holds until OnLevelLoaded clears it.
      isLoading_ = true;
      return;
    case Message::LevelLoaded:
      return OnLevelLoaded(parameters.Get<DataSceneSkelvane>());
    case Message::ToHangar:
      // Only the text "exit" counts as giving up.
      return LeaveMatch(parameters.Get<std::string>() == "exit");
    case Message::SetPage:
      // NoteGift goes first: it releases a gift whose box has just closed, and OnHubOpened may
      // then offer it again.
      NoteGift(parameters.Get<Page>() == Page::Congratulation);
      if (parameters.Get<Page>() == Page::Base) OnHubOpened();
      return;
    case Message::NetMessageReceive:
      if (parameters.Get<NetEvent>() == NetEvent::PlayerConnected)
        UI()->Reaction(Message::Connected, {parameters.Get<PlayerSkelvane>()});
      return;
    case Message::EndGame:
      return OnEndGame(parameters.Get<IQuest>());
    default:
      return RelayToCamera(message, parameters);
  }
}

// Players

DataUnitsSkelvane* GameControllerSkelvane::DataUnits() {
  // Looked up on first use and kept. While the lookup finds nothing, each call tries again.
  if (!dataUnits_) dataUnits_ = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return dataUnits_;
}

IPlayer* GameControllerSkelvane::MyPlayer() { return LocalPlayer(); }

PlayerSkelvane* GameControllerSkelvane::LocalPlayer() {
  // Remembered now, because the next line already fills myPlayer_, while the message about the new
  // player waits until the end.
  const bool isNew = !myPlayer_;
  if (isNew) myPlayer_ = New<PlayerSkelvane>();
  myPlayer_->SetIsMine(true);
  // After this line Group() is never null, on which the lobby code relies when it reads the squad
  // without a check.
  if (!myPlayer_->Group()) myPlayer_->SetGroup(New<PlayersGroupSkelvane>());
  // The profile has no characters, and no other records either, until it has loaded.
  if (DataUnitSkelvane* character = DataUnits()->GetCurrent(-1)) {
    myPlayer_->SetId(dataUserId.GetData<DataString>()->Value());
    myPlayer_->SetName(dataNick.GetData<DataString>()->Value());
    // Has to be compared before SetDataUnit, after which the two would always be equal. SendInfo
    // follows last, when name, level and skin are up to date.
    const bool isNewChoice = myPlayer_->DataUnit() != character;
    myPlayer_->SetDataUnit(character);
    myPlayer_->SetLevel(character->Level);
    myPlayer_->SetSkinActive(character->SkinActive());
    // His squad needs to know who wants to hunt before anybody is ready.
    if (isNewChoice) myPlayer_->SendInfo();
  }
  // Sent last, so that listeners find the record filled as far as the profile allows. A listener
  // that asks for the player gets this same record and sets off no second message.
  if (isNew) UI()->Reaction(Message::PlayerCreated, {});
  return myPlayer_;
}

IPlayer* GameControllerSkelvane::CreatePlayer(Dictionary* data) {
  auto* player = New<PlayerSkelvane>(*data);
  // The player gets a group of his own, so that code reading Group() finds one.
  player->SetGroup(New<PlayersGroupSkelvane>());
  return player;
}

IUnitController* GameControllerSkelvane::Mine() { return mine_; }

IUnitController* GameControllerSkelvane::Current() { return current_; }

// Null clears only the current unit. Mine() goes on returning the last one that was set.
void GameControllerSkelvane::SetCurrent(IUnitController* controller) {
  current_ = controller;
  if (controller) mine_ = controller;
}

// Independent of the overload for units: this one moves the camera's target and leaves Current()
// and Mine() alone.
void GameControllerSkelvane::SetCurrent(engine::Transform* target) {
  currentTransform_ = target;
  cameraSystem->SetTarget(target);
}

// The lobby

// In a squad, the battle button says "ready", and a second press takes that back.
void GameControllerSkelvane::OnBattleRequest() {
  PlayerSkelvane* me = LocalPlayer();
  if (me->Group()->Players().empty()) return StartBattle();
  // Stopped before Ready is looked at, so that the press that takes "ready" back also ends the
  // wait, and no two waits ever run side by side.
  waitForStartCoroutine_.Stop();
  if (me->Ready()) return me->SetReady(false);
  Start(WaitForStart(), &waitForStartCoroutine_);
}

Routine GameControllerSkelvane::WaitForStart() {
  LocalPlayer()->SetReady(true);
  // The second after the last check lets the others see that this player is ready too.
  for (bool canStart = false; !canStart;) {
    // Ready members aren't enough; the sides they have chosen must fit together too. Both are
    // checked anew each second, so a member who withdraws keeps the loop going.
    canStart = AreAllReady(LocalPlayer()->Group()) && SquadSides::Fit(LocalPlayer());
    co_await Seconds(1);
    // Also asked after a successful check: a place lost during that last second still cancels the
    // start.
    if (!MayWait(LocalPlayer())) {
      LocalPlayer()->SetReady(false);
      co_return;
    }
  }
  // Cleared before StartBattle, which plays its sound only for a player who isn't marked as ready.
  for (auto [id, member] : LocalPlayer()->Group()->Players()) member->SetReady(false);
  StartBattle();
}

void GameControllerSkelvane::StartBattle() {
  LocalPlayer()->DataUnit()->GradeUpCheck();
  Profile()->SetAllowSave(false);
  // The flags of the last match. If hasLeft_ stayed set, OnLevelLoaded would return before the
  // spawn.
  ended_ = endCoroutineStarted_ = isCutOff_ = hasLeft_ = false;
  // A search that is already running goes on, so a second call doesn't connect twice.
  if (!connectionCoroutine_.IsRunning()) Start(ConnectionCoroutine(), &connectionCoroutine_);
  // Only the current unit is forgotten; mine_ keeps the last one until the next spawn.
  current_ = nullptr;
  Statistics()->ClearStats();
  cameraSystem->Reset(0);
  PlayerSkelvane* me = LocalPlayer();
  me->SetNetworkState(PlayerNetworkState::InGame);
  if (!me->Ready()) ExtensionMethods::SafePlay(soundStartGame);
}

// Goes through four stages: connect to the squad's room, or to no particular one if the name is
// empty; wait for the squad; move on if its room never came about; then fill the lobby with bots.
// It ends when the room is full or when OnLevelLoaded stops it.
Routine GameControllerSkelvane::ConnectionCoroutine() {
  const engine::Clock& clock = engine::Client::Current().clock;
  // SendLevelStart measures the search time from here.
  startSearchtime_ = clock.NowExact();
  // The reference keeps this squad alive across the waits, even if the player gets another group
  // meanwhile.
  const Ref<IPlayersGroup> squad = LocalPlayer()->Group();
  // Fixed once for the whole search, so a member who goes away later doesn't change the room.
  const std::string room = RoomOf(LocalPlayer());
  Connector()->Connect(room);
  UI()->Reaction(Message::RequestPage,
                 {Page::Connection, Connector()->Teams()["0"]->count, Connector()->Teams()["1"]->count});
  const float factor = LobbyWaitFactor();
  const Ref<Clamper> interval =
      DataUnits()->Team() == HuntTeams::survivors ? waitTimeSurvivors : waitTimeManiacs;

  // One who has left the lobby again never connects. Bots may take his place.
  const auto isGathered = [&] {
    // An empty name means there is no room of the squad's to wait for, so only the squad's own
    // state counts.
    return squad->Connected() && (room.empty() || Connector()->RealPlayersCount() > 0);
  };
  for (float waiting = longestSquadWait; waiting > 0 && !isGathered(); waiting -= 0.5f)
    co_await Seconds(0.5f);
  // Whoever should have made the squad's room has left, or went to another one.
  if (!isGathered() && Connector()->RealPlayersCount() == 0) {
    // Only a client that sees no real player in its room moves. If some of the squad have met,
    // they stay together even when the 30 seconds are over.
    Connector()->Disconnect();
    co_await NextFrame();
    Connector()->Connect("");
  }
  // Switched on again by OnHubOpened.
  Server()->SetSendPeriodic(false);
  while (!Connector()->IsConnected()) co_await FrameEnd();

  // Every client counts down, so that a new master goes on where the old one was.
  for (float waiting = firstBotWait * factor; !IsRoomFull(); waiting -= clock.Delta()) {
    // With the defaults and a factor of 1, the first bot is due after 20 seconds. From then on
    // waiting stays below 0, so each further pass adds a bot at once and the pace comes from
    // AddBot alone, 20 to 25 seconds apart. A client that becomes master after its own count has
    // run out adds one immediately.
    if (Connector()->IsMaster() && waiting < 0) {
      Routine adding = AddBot(interval->RandomValue() * factor);
      co_await adding;
      continue;
    }
    if (Connector()->IsMaster()) UI()->Reaction(Message::Timer, {waiting});
    co_await FrameEnd();
  }
  UI()->Reaction(Message::Timer, {0.0f});  // nobody else comes
}

// Ends when the next bot is due.
Routine GameControllerSkelvane::AddBot(float nextIn) {
  // The bot joins first and the wait follows, so the interval counts towards the next one.
  Connector()->SendConnected(As<AIDispatcherSkelvane>(AIDispacther())->GetPlayer());
  do {
    co_await FrameEnd();
    // Counted by frame time rather than in one long sleep, so the timer is shown as it falls and a
    // full room ends the wait early.
    nextIn -= engine::Client::Current().clock.Delta();
    UI()->Reaction(Message::Timer, {nextIn});
  } while (nextIn > 0 && !IsRoomFull());
}

// Beginners hardly wait at all.
float GameControllerSkelvane::LobbyWaitFactor() {
  constexpr double beginnersBattles = 2;
  // The factor scales both the first wait and the intervals. For a first wait of 20 seconds this
  // one gives 10.
  if (!IsOptionOn(connectionLong.GetData<DataBool>())) return 0.5f;
  // Up to and including two battles, 20 seconds shrink to 1.
  if (battles.Data()->AmountValue() <= beginnersBattles) return 0.05f;
  return engine::Client::Current().Of<engine::Device>().isEditor ? 0.5f : 1;
}

bool GameControllerSkelvane::IsRoomFull() {
  return Connector()->PlayersCount() >= Connector()->MaxPlayersCount();
}

// The map

void GameControllerSkelvane::OnLevelLoaded(DataSceneBase* scene) {
  // Cleared before the scene is checked, so a load that brings no scene doesn't leave the flag
  // set.
  isLoading_ = false;
  if (!scene) return;
  LocalPlayer()->SetReady(false);
  // The end of the last match must not go on acting on the new map.
  endCoroutine_.Stop();
  cameraSystem->SetShown(scene->IsBattle());
  // When this page is set, Reaction calls OnHubOpened.
  if (scene->MapType() == MapType::Hangar) UI()->Reaction(Message::RequestPage, {Page::Base});
  // Whoever left while the map was loading gets no unit.
  if (!scene->IsBattle() || hasLeft_) return;

  // The lobby is over. A master that was still counting would otherwise go on adding bots during
  // the match.
  connectionCoroutine_.Stop();
  cameraSystem->SetPostEffects(
      IsOptionOn(ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.effects")));
  // A second LevelLoaded during the countdown must neither spawn a second unit nor report the
  // start twice.
  if (createCoroutine_.IsRunning()) return;
  Start(CreateCoroutine(), &createCoroutine_);
  SendLevelStart();
}

void GameControllerSkelvane::SendLevelStart() {
  PlayerSkelvane* me = LocalPlayer();
  IMapEntity* map = ScenesManager()->Current();
  IRank* rank = RankSystem()->Current();
  // Runs from the start of ConnectionCoroutine to the loaded map, so loading is included. It is
  // cut to whole seconds below: 41.8 is sent as 41.
  const double searchTime = engine::Client::Current().clock.NowExact() - startSearchtime_;
  auto* data = New<Dictionary>();
  data->Set("role", me->Team() == HuntTeams::survivors ? "survivor" : "maniac");
  data->Set("hero_name", me->DataUnit()->Reference()->GetString({"name"}));
  data->Set("hero_level", me->Level());
  data->Set("map_name", map ? map->Name() : "default");
  data->Set("search_time", static_cast<int64_t>(searchTime));
  // -1 stands for a player without a rank.
  data->Set("account_level", rank ? rank->Level() : -1);
  data->Set("real_players", Connector()->RealPlayersCount());
  Analytics()->SendEvent("level_start", data);
}

Routine GameControllerSkelvane::CreateCoroutine() {
  while (!Connector()->Ready()) co_await FrameEnd();
  // The hunter has a head start.
  const int64_t countdown = DataUnits()->Team() == HuntTeams::hunter ? 3 : 5;
  // The page gets the same number that the next line waits for, so the two have to change
  // together.
  UI()->Reaction(Message::RequestPage, {Page::StartBattle, countdown, DrawTip()});
  co_await Seconds(static_cast<float>(countdown));

  // A skin probability of 0 leaves the choice to the player: he gets the skin only if he has it
  // switched on.
  IUnitController* unit = CreateUser(LocalPlayer(), 0, true, BattleInventory(), 0);
  if (!unit) co_return;  // the connection is lost, and its warning leads to the hangar
  // Two overloads: the first makes the unit current and the player's own, the second points the
  // camera at it.
  SetCurrent(unit);
  SetCurrent(unit->Transform());
  // Taken after the spawn, so the countdown isn't part of it.
  startTime_ = engine::Client::Current().clock.NowExact();

  co_await FrameEnd();
  UI()->Reaction(Message::RequestPage, {Page::GameMode});
  SendUserStep(7, "create_player_prefab");
}

// The key is put together from the character's helper label and a drawn number: a label "x" and a
// draw of 2 give "label_tip_x_2".
std::string GameControllerSkelvane::DrawTip() {
  const ReferenceUnitSkelvane* character = LocalPlayer()->DataUnit()->Reference();
  return engine::Text::Format("label_tip_{0}_{1}", character->labelHelper,
                              engine::Client::Current().random.Int(0, character->partingWordsCount));
}

Dictionary* GameControllerSkelvane::BattleInventory() {
  auto* items = New<Dictionary>();
  for (DataInventorySlot* slot : LocalPlayer()->DataUnit()->Inventory->Slots()) {
    DataAbilityBase* item = slot->Item();
    // Empty slots are left out, so the result may be an empty dictionary but is never null.
    if (!item) continue;
    // Comes before the grade is read, so that the unit gets the grade as it stands after the
    // check.
    item->TimeOutCheck();
    // A negative grade goes in as 0, so -1 becomes 0 and the item still comes along. Items are
    // kept by id: the same one in two slots makes one entry.
    items->Set(item->ReferenceId(), std::max<int64_t>(0, item->Grade));
  }
  return items;
}

IUnitController* GameControllerSkelvane::CreateUser(PlayerSkelvane* player, int32_t, bool isMe,
                                                    Dictionary* items, float skinProbability) {
  // Without a spawn point, which the respawn service reports, the unit starts at the origin.
  engine::Transform* point = DrawStart(player, isMe);
  // The payload travels with the spawn, so what is drawn at random is drawn once, here, and not by
  // each client for itself. With a skin probability of 0.3, a draw of 0.2 gives the skin and one
  // of 0.5 doesn't, unless the player has it switched on.
  const SpawnPayload payload{
      .name = player->Name(),
      .characterId = player->RefId(),
      .level = player->Level(),
      .playerId = player->Id(),
      .position = point ? point->Position() : engine::Vector3::Zero(),
      .items = items,
      .skin = player->SkinActive() || engine::Client::Current().random.Float(0, 1) < skinProbability};
  auto* unit = Connector()->Instantiate<IUnitController>("Prefabs/Units/units.logic", !isMe, payload.Write());
  // Two cases in one: a failed spawn returns null, and a unit without a spawn point is returned
  // where it is.
  if (!unit || !point) return unit;
  // The payload holds the position but not the rotation, so the unit is also turned here, on the
  // client that spawned it.
  unit->Transform()->SetPosition(point->Position());
  unit->Transform()->SetRotation(point->Rotation());
  DebugTools::Log(this, DebugSubject::DEV1, "GetPoint: {0}=>{1}", point->object->name, point->Position());
  return unit;
}

// What only other games need

IUnitPreview* GameControllerSkelvane::UnitPreview() { throw engine::NotImplemented("UnitPreview"); }

int32_t GameControllerSkelvane::GetPosition(IPlayer*) { throw engine::NotImplemented("GetPosition"); }

int32_t GameControllerSkelvane::GetEffect(int32_t) { throw engine::NotImplemented("GetEffect"); }

engine::Material* GameControllerSkelvane::GetMaterial(int32_t) {
  throw engine::NotImplemented("GetMaterial");
}

engine::Color GameControllerSkelvane::GetColor(int32_t) { throw engine::NotImplemented("GetColor"); }

IUnitController* GameControllerSkelvane::PrepareToBattle(engine::SceneObject*, const std::string&, bool,
                                                         int32_t) {
  throw engine::NotImplemented("PrepareToBattle");
}

IPlayer* GameControllerSkelvane::GetPlayer(int32_t) { throw engine::NotImplemented("GetPlayer"); }

void GameControllerSkelvane::RemovePlayer(engine::SceneObject*) {
  throw engine::NotImplemented("RemovePlayer");
}

void GameControllerSkelvane::SetActionSphere(engine::SceneObject*, const std::string&, int32_t, float) {
  throw engine::NotImplemented("SetActionSphere");
}

void GameControllerSkelvane::RemoveBonus(engine::SceneObject*) {
  throw engine::NotImplemented("RemoveBonus");
}

engine::SceneObject* GameControllerSkelvane::GetNearBonus(const engine::Vector3&) {
  throw engine::NotImplemented("GetNearBonus");
}

// Makes the configurable fields known to the engine by name. The state of a running match, such as
// the flags, routines and current units, is left out.
void GameControllerSkelvane::Describe(engine::Type& type) {
  type.Field("cameraSystem", &GameControllerSkelvane::cameraSystem);
  type.Field("scores", &GameControllerSkelvane::scores);
  type.Field("dataUserId", &GameControllerSkelvane::dataUserId);
  type.Field("dataNick", &GameControllerSkelvane::dataNick);
  type.Field("battles", &GameControllerSkelvane::battles);
  type.Field("userStep", &GameControllerSkelvane::userStep);
  type.Field("connectionLong", &GameControllerSkelvane::connectionLong);
  type.Field("rewardMessage", &GameControllerSkelvane::rewardMessage);
  type.Field("rateUsHelper", &GameControllerSkelvane::rateUsHelper);
  type.Field("versionHelper", &GameControllerSkelvane::versionHelper);
  type.Field("interstitialChecker", &GameControllerSkelvane::interstitialChecker);
  type.Field("statDeathComplete", &GameControllerSkelvane::statDeathComplete);
  type.Field("statSurvivorEscaped", &GameControllerSkelvane::statSurvivorEscaped);
  type.Field("firstBotWait", &GameControllerSkelvane::firstBotWait);
  type.Field("waitTimeManiacs", &GameControllerSkelvane::waitTimeManiacs);
  type.Field("waitTimeSurvivors", &GameControllerSkelvane::waitTimeSurvivors);
  type.Field("soundStartGame", &GameControllerSkelvane::soundStartGame);
  type.Field("soundEscape", &GameControllerSkelvane::soundEscape);
  type.Field("fastMode", &GameControllerSkelvane::fastMode);
  type.Field("cheats", &GameControllerSkelvane::cheats);
  type.Field("statisticsManiacs", &GameControllerSkelvane::statisticsManiacs);
  type.Field("statisticsSurvs", &GameControllerSkelvane::statisticsSurvs);
  type.Field("rotateClockwise", &GameControllerSkelvane::rotateClockwise);
  type.Field("clockwiseTime", &GameControllerSkelvane::clockwiseTime);
}
ENGINE_TYPE(GameControllerSkelvane)

}  // namespace Morvik
