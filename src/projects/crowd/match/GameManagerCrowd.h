#pragma once

#include <vector>

#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"
#include "engine/scene/Routine.h"
#include "projects/crowd/map/DataUnitGift.h"
#include "services/ads/interstitials/InterstitialCheckerBase.h"
#include "world/events/GameEventManager.h"
#include "world/events/GameEventProcessor.h"
#include "world/flow/GameManager.h"

namespace engine {
class MeshRenderer;
}  // namespace engine

namespace Morvik {

class Attacker;
class BonusesController;
class ColliderInfo;
class DataEffectCrowd;
class DataEffectsCrowd;
class DataLong;
class DataObjectsCrowd;
class DataTops;
class DataUnitCrowd;
class DataUnitsCrowd;
class PlayerCrowd;
class PlayerCrowdSimple;
class SimpleColorRandomizer;
class SoundGetter;
class UnitGift;
enum class Page : int32_t;

// Runs the matches of the crowd games. One map serves as hub and battlefield: between the matches the
// player's crowd is on show there. A match lasts as long as its clock runs, and ends with a ranking of all
// crowds.
class GameManagerCrowd : public GameManager {
 public:
  float actionRadius = 8;                        // of the recruiting sphere of each crowd
  std::vector<Ref<engine::Material>> materials;  // by team, like the two below
  std::vector<engine::Color> colors;
  std::vector<int32_t> effects;
  int64_t timer = 120;  // seconds of a match
  bool canStop = false;
  std::vector<Ref<DataUnitGift>> dataUnitGifts;
  Ref<Clamper> giftsCount = New<Clamper>(3.0f, 8.0f, 8.0f);
  std::vector<int32_t> timeSounds;  // for 1, 2 and 3 seconds left; the last one for the earlier notices
  ReferenceGetter battlesGetter{ReferenceType::Longs, "longs.battles"};
  GameEventProcessor timeEventProcessor;    // its setting LifeTime is the length of the match
  GameEventProcessor magnetEventProcessor;  // its setting Radius is the player's recruiting radius
  ReferenceGetter eventsScoreLongData;      // battles of this day
  ReferenceGetter lastPlayDayLongData;      // day of the year of the last battle
  Ref<BonusesController> bonusesController;
  Ref<SimpleColorRandomizer> colorRandomizer;  // left out, that of the scene
  ReferenceGetter weaponBonus{ReferenceType::Longs, "longs.weapon"};
  Ref<engine::MeshRenderer> backMesh;  // behind the crowd on show, in the colour of its kind
  ReferenceGetter crowdSettings{ReferenceType::Entities, "entities.barracks"};
  bool bonusesEnable = true;
  ReferenceGetter peoplesBonus{ReferenceType::Longs, "longs.peoples.bonus"};
  ReferenceGetter timerSetting{ReferenceType::Longs, "longs.time.battle"};
  bool createUnitsByLevelLoaded = false;  // the crowd is built when the map is there, not on the hub page
  Ref<SoundGetter> soundStart;
  bool timerDown = true;  // without, the clock counts up until one crowd is left
  bool useGifts = true;
  bool needToApproveByDistance = false;
  float hubView = 25;         // degrees of the camera's field of view between the matches
  float hubHeading = 0;       // degrees by which the crowd is then turned from north to the east
  bool offersRevive = false;  // the death of the player's crowd asks for the page Respawn, not for the result

  GameManagerCrowd();

  // The match and its clock.
  void Reaction(Message message, const Params& parameters) override;
  IInterstitialChecker* InterstitialChecker() override;
  void ToBattle();
  void End();
  void EndGame();

  // The crowds that take part.
  void AddPlayer(engine::SceneObject* player) override;
  void RemovePlayer(engine::SceneObject* player) override;
  int32_t GetPosition(IPlayer* player) override;
  IPlayer* GetPlayer(int32_t team) override;
  // Sorts them: the strongest first, the dead last.
  std::vector<Ref<PlayerCrowd>>& GetPlayers();
  engine::Map<int32_t, Ref<PlayerCrowd>>& PlayersDict();

  // The bonuses on the map.
  engine::SceneObject* GetNearBonus(const engine::Vector3& position) override;
  void RemoveBonus(engine::SceneObject* bonus) override;

  // The crowd on show: its leader first, then its followers.
  const std::vector<Ref<engine::SceneObject>>& CurrentObjects() const { return currentObjects_; }
  // Builds it anew, unless nothing has changed.
  void SetCurrent(DataUnitCrowd* unit);
  using GameManager::SetCurrent;
  void DestroyCurrent();
  // Plays it at the leader. A permanent one stays with him until the next.
  void DrawEffect(DataEffectCrowd* effect);

  // Makes an object a member of a team; -1 is a neutral person.
  IUnitController* PrepareToBattle(engine::SceneObject* object, const std::string& dataUnitId, bool isMe,
                                   int32_t team) override;
  void SetActionSphere(engine::SceneObject* object, const std::string& dataUnitId, int32_t team,
                       float radius) override;
  Attacker* SetAttackSphere(engine::SceneObject* object, int32_t team, float radius);

  // Teams that the tables lack look like the first.
  engine::Color GetColor(int32_t team) override;
  engine::Material* GetMaterial(int32_t team) override;
  int32_t GetEffect(int32_t team) override;

  static void Describe(engine::Type& type);

 private:
  static constexpr int64_t boostOfStart = 10;  // the people boost of each session

  // GameManagerCrowd.cpp
  void OnProfileLoaded();
  void OpenMenu();
  void ToHangar();
  void KeepEarnings(PlayerCrowd* own);
  void Revive();
  void OnPlayerDie();
  void OnPage(Page page);
  void ShowHub();
  void ShowShop();
  void ShowFollowers(bool show);
  void AnnounceNew(DataObjectsCrowd* records, const std::string& event, const std::string& key);
  void ApplyColor();
  void RequestLevel();
  void OnChangeTimer();
  void UpdateUnit();
  void CountBattle();
  Routine StartBattle();
  void Gather();
  void ReportStart();
  void ExplainFirstMatch();
  void StartRoutines();
  void StopRoutines();
  Routine TimerDown(int64_t seconds);
  Routine TimerUp();
  void TellTime(int64_t left);
  void TellTime(int64_t left, const engine::Color& color, const Value& sound);
  Routine CheckTopsRoutine();
  void CheckTops();

  // GameManagerCrowd.Crowd.cpp
  Routine CreateUnits();
  ColliderInfo* InstantiateUnit(DataUnitCrowd* unit);
  int32_t FollowersCount();
  void BuildCrowd(DataUnitCrowd* unit, engine::Vector3 place, int32_t followers);
  void LookAt(ColliderInfo* leader, bool inShop);
  void OnScreenTurned();
  void SetView(IMainCamera* camera, float fieldOfView, bool keepsWidth);
  void ColorBackdrop(DataUnitCrowd* unit);
  void DrawCurrentEffect();
  void RemoveEffect();
  Routine CreateGifts();

  std::vector<Ref<engine::SceneObject>> currentObjects_;
  Ref<DataUnitCrowd> current_;  // that the crowd on show was built from; none from the end of a match on
  double lastWeapon_ = 0;
  Link<engine::Transform> currentEffect_;
  int32_t currentEffectId_ = -1;
  float battleView_ = 0;  // the camera's own field of view, once that has been narrowed
  std::vector<Ref<UnitGift>> gifts_;

  std::vector<Ref<PlayerCrowd>> players_;
  std::vector<Ref<PlayerCrowd>> playersAlive_;
  std::vector<Ref<PlayerCrowdSimple>> fallen_;  // those whose leader is gone, the first to fall first
  engine::Map<int32_t, Ref<PlayerCrowd>> playersDict_;
  Link<DataUnitsCrowd> dataUnits_;
  Link<DataEffectsCrowd> dataEffects_;
  Link<DataTops> dataTops_;
  Link<DataLong> dataSession_;
  Ref<InterstitialCheckerBase> interstitialChecker_ = New<InterstitialCheckerBase>();
  GameEventManager eventManager_;
  Routine timerRoutine_, giftsRoutine_, startBattleRoutine_;
  bool isMatch_ = false;         // from its start until its result, or until the player leaves it
  bool end_ = false;             // nobody is left to fight
  bool levelRequested_ = false;  // the map that it has asked for still loads
  bool menuWaits_ = false;       // for the first map
};

}  // namespace Morvik
