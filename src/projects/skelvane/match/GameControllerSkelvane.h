#pragma once

#include <array>
#include <set>

#include "core/services/StaticBehaviour.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "data/remote/VersionHelperBase.h"
#include "projects/skelvane/match/InterstitialCheckerSkelvane.h"
#include "projects/skelvane/match/RateUsHelperSkelvane.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

class CameraSystemSkelvane;
class DataSceneBase;
class DataUnitsSkelvane;
class GameResult;
class IQuest;
class PlayerSkelvane;
class SoundGetter;
class StatValueChanger;
enum class FriendsActionType : int32_t;
enum class PlayerState : int32_t;

// The hunt's game manager. It takes the local player from the battle button through lobby, countdown and
// match to the result, and knows the units of both teams. No server runs a match: every client ends its own.
class GameControllerSkelvane : public StaticBehaviour, public virtual IGameManager {
 public:
  Ref<CameraSystemSkelvane> cameraSystem;
  ReferenceGetter scores;  // the reward that turns a player's statistics into points
  ReferenceGetter dataUserId{ReferenceType::Strings, "strings.playerId"};
  ReferenceGetter dataNick{ReferenceType::Strings, "strings.login"};
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};
  ReferenceGetter userStep{ReferenceType::Longs, "longs.step"};  // the highest funnel step that was sent
  // With this option off, bots fill the lobby in half the time.
  ReferenceGetter connectionLong{ReferenceType::Bools, "bools.settings.connection"};
  ReferenceGetter rewardMessage{ReferenceType::RewardMessages, "rewardMessages.release"};  // a one-time gift
  Ref<RateUsHelperSkelvane> rateUsHelper = New<RateUsHelperSkelvane>();
  VersionHelperBase versionHelper;
  Ref<InterstitialCheckerSkelvane> interstitialChecker = New<InterstitialCheckerSkelvane>();
  Ref<StatValueChanger> statDeathComplete;  // counts the survivors whom the hunter has caught
  Ref<StatValueChanger> statSurvivorEscaped;
  float firstBotWait = 20;  // seconds in the lobby until the first bot joins
  // Seconds from one to the next, by the local player's team.
  Ref<Clamper> waitTimeManiacs = New<Clamper>(20, 20, 25);
  Ref<Clamper> waitTimeSurvivors = New<Clamper>(20, 20, 25);
  Ref<SoundGetter> soundStartGame, soundEscape;
  bool fastMode = false;
  bool cheats = false;  // switches the developer keys on
  // The statistics from which the made-up result of the developer keys draws.
  std::vector<ReferenceGetter> statisticsManiacs, statisticsSurvs;
  // The camera turn that was last asked for: from which yaw, by how many degrees, how far along and how fast.
  float rotateFrom = 45, rotateDelta = 0, rotateTime = 0, rotateSpeed = 1;
  bool rotateClockwise = true;
  float clockwiseTime = 5;

  Morvik::StaticType StaticType() override { return StaticType::GameManager; }
  void Reaction(Message message, const Params& parameters) override;

  // The way into a match, in GameControllerSkelvane.cpp.

  // Always the same record, refreshed from the profile on each call.
  IPlayer* MyPlayer() override;
  IPlayer* CreatePlayer(engine::Dictionary* data) override;
  IUnitController* Mine() override;
  IUnitController* Current() override;
  engine::Transform* CurrentTransform() override { return currentTransform_; }
  void SetCurrent(IUnitController* controller) override;
  void SetCurrent(engine::Transform* target) override;
  bool CheatBuild() override { return cheats; }
  bool FastMode() override { return fastMode; }
  IInterstitialChecker* InterstitialChecker() override { return interstitialChecker; }
  // Starts the search for a room, without waiting for a squad.
  void StartBattle();
  // Spawns the player's unit on all clients, at a spawn point of its team. `items` holds int64_t grades by
  // item id and may be none. A unit that isn't the local player's belongs to the room. None when that fails.
  IUnitController* CreateUser(PlayerSkelvane* player, int32_t index, bool isMe, engine::Dictionary* items,
                              float skinProbability);

  // The units and the end of a match, in GameControllerSkelvane.End.cpp.

  std::vector<Ref<IUnitController>>* GetByTeam(int64_t team) override;
  void AddController(IUnitController* unit) override;
  void RemoveController(IUnitController* unit) override;
  // A unit has left the match. A bot replaces the hunter.
  void Destroyed(IUnitController* unit, const engine::Vector3& position,
                 const engine::Quaternion& rotation) override;
  // Whether the master still has to spawn a unit for this bot: it has none, and it is the hunter or has never
  // had one. A survivor who leaves during the match isn't replaced.
  bool NeedsUnit(IPlayer* player);
  float SessionLength() override;
  bool EndCoroutineStarted() override { return endCoroutineStarted_; }
  bool EndCoroutineProlongation() override { return endCoroutineProlongation_; }
  void SetEndCoroutineProlongation(bool prolongation) override { endCoroutineProlongation_ = prolongation; }
  // Builds the results and opens their page, once a match.
  void End(bool win) override;
  // A copy of a participant that carries his result.
  PlayerSkelvane* AddPlayerResult(IPlayer* player, bool win);
  void SendUserStep(int64_t id, const std::string& name) override;

  // The hub, the camera and the developer keys, in GameControllerSkelvane.Hub.cpp.

  void RotateCamera(float degree, float deltaTime, bool force) override;
  // Pays the one-time gift.
  void OnClickReward();
  // Opens the result page with five made-up players.
  void TestResult();

  // Other games need these; the hunt doesn't.
  IUnitController* GetAngleTech(IUnitController*) override { return nullptr; }
  void AddPlayer(engine::SceneObject*) override {}
  // These raise NotImplemented.
  IUnitPreview* UnitPreview() override;
  int32_t GetPosition(IPlayer* player) override;
  int32_t GetEffect(int32_t team) override;
  engine::Material* GetMaterial(int32_t team) override;
  engine::Color GetColor(int32_t team) override;
  IUnitController* PrepareToBattle(engine::SceneObject* unit, const std::string& dataUnitId, bool isMe,
                                   int32_t team) override;
  IPlayer* GetPlayer(int32_t team) override;
  void RemovePlayer(engine::SceneObject* player) override;
  void SetActionSphere(engine::SceneObject* unit, const std::string& dataUnitId, int32_t team,
                       float radius) override;
  void RemoveBonus(engine::SceneObject* bonus) override;
  engine::SceneObject* GetNearBonus(const engine::Vector3& position) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override { Cheats(); }
  void WhenPaused(bool paused) override;
  void WhenQuitting() override;
  void WhenDestroyed() override;

 private:
  using Units = std::vector<Ref<IUnitController>>;

  DataUnitsSkelvane* DataUnits();
  PlayerSkelvane* LocalPlayer();
  void OnBattleRequest();
  Routine WaitForStart();
  Routine ConnectionCoroutine();
  Routine AddBot(float nextIn);
  float LobbyWaitFactor();
  bool IsRoomFull();
  void OnLevelLoaded(DataSceneBase* scene);
  void SendLevelStart();
  Routine CreateCoroutine();
  std::string DrawTip();
  engine::Dictionary* BattleInventory();

  void OnEndGame(IQuest* quest);
  Routine EndCoroutine(Ref<IQuest> quest);
  void EndFading();
  // The survivors in one of these states, by the room's records.
  int32_t CountRecords(std::initializer_list<PlayerState> states);
  // On the hunter's objective.
  void ShowCaught();
  bool HasWon(IQuest* quest);
  void CreditHunter();
  GameResult* NewResult(const std::string& playerId, bool win);
  GameResult* LocalResult(bool win);
  bool PlaysOn(IPlayer* player);
  std::vector<Ref<IPlayer>> RankedResults(bool win);
  void LeaveMatch(bool gaveUp);
  Routine ReturnToHangar();

  void OnHubOpened();
  void OfferGift();
  // A gift from which another page has led the player away is offered again.
  void NoteGift(bool isOpen);
  void ProcessFriendsGroups(Message message, const Params& parameters);
  void ProcessFriendAction(FriendsActionType action, const Params& parameters);
  void RelayToCamera(Message message, const Params& parameters);
  void Cheats();
  void ToggleInterface();
  PlayerSkelvane* TestPlayer(int32_t index);

  Ref<PlayerSkelvane> myPlayer_;
  Link<DataUnitsSkelvane> dataUnits_;
  Link<IUnitController> current_, mine_;
  Link<engine::Transform> currentTransform_;
  // By team. A list stays at its address, since callers keep it; it exists from its team's first unit on.
  std::array<Units, 2> controllers_;
  std::array<bool, 2> hasTeam_{};
  std::set<std::string> spawnedPlayers_;  // the ids of all who have had a unit in this match
  Routine waitForStartCoroutine_, connectionCoroutine_, createCoroutine_, endCoroutine_;
  double startSearchtime_ = 0, startTime_ = 0;
  bool endCoroutineStarted_ = false, endCoroutineProlongation_ = false;
  bool isGiftOpen_ = false;
  bool hasWon_ = false;     // known once the match is over
  bool isCutOff_ = false;   // it is over because the connection was lost
  bool ended_ = false;      // the results were built
  bool hasLeft_ = false;    // from ToHangar until the next battle
  bool isLoading_ = false;  // a map
  bool interfaceOn_ = true;
};

}  // namespace Morvik
