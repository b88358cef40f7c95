#pragma once

#include "combat/quests/ISpecialDispatcher.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

class DataSceneSkelvane;
class SoundGetter;
class Spawn;
class SpecialPointsManager;
enum class SpawnType : int32_t;

// Answers questions about the whole match, distributes the map's random set-up, and shows the local player
// illusions while he is drugged.
class SpecialDispatcher : public StaticBehaviour, public virtual ISpecialDispatcher {
 public:
  bool debugEnabled = false;
  // The templates and sounds of the illusions. A fake pick-up imitates the type of its interactive object.
  Ref<engine::SceneObject> cageIllusion, illusionGenerator, illusionElBox, illusionFirstAidKit,
      illusionHelicopter;
  std::vector<Ref<engine::SceneObject>> illusionsPickUp;
  Ref<SoundGetter> illusionAmbient, soundGiantStep;
  bool cheatIllusions = false;  // giant steps are ten times as likely

  Morvik::StaticType StaticType() override { return StaticType::SpecialDispatcher; }
  void Reaction(Message message, const Params& parameters) override;

  // Queries and the map's set-up, in SpecialDispatcher.cpp.
  bool DebugEnabled() override { return debugEnabled; }
  void AddObject(ISpawnObjects* spawnObjects) override;
  // Whether the map has a spawner for this kind of item.
  bool SpawnsContains(SpawnType type);
  ISpecialPointsManager* GetSpecialPointsManager() override;
  void SetSpecialPointsManager(ISpecialPointsManager* manager) override;
  // A point that is once found too near a survivor stays out for the rest of the match.
  engine::Transform* GetFreePoint(bool forMan, Corner corner) override;
  IUnitController* GetClosestUnit(const engine::Vector3& from, float& dist, int32_t team) override;
  float GetClosestUnitDist(const engine::Vector3& from, int32_t team) override;
  int32_t GetFreeUnits() override;
  std::vector<Ref<IUnitController>> GetMansInRange(const engine::Vector3& from, float range) override;
  float MinDistanceToMan(const engine::Vector3& from) override;
  const Params& SyncParameters() override { return syncParam_; }

  // In SpecialDispatcher.Illusions.cpp. Fake objects and sizes near the player remain until he walks away.
  void SetIllusions(bool set) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  static const std::vector<Ref<IUnitController>>& UnitsOf(int32_t team);
  std::string MapId();
  void OnLevelLoaded(DataSceneSkelvane* scene);
  Routine SendSetUp();
  Params DrawSetUp();
  void Sync(const Params& parameters);
  void RemoveGates(char mark);

  void StopIllusionEffects();
  void ForgetIllusions();
  void PlaceCages();
  void PlaceCagesAt(engine::Transform* point);
  void PlacePickUps();
  void PlaceGenerators();
  void PlaceFirstAidKits();
  engine::SceneObject* DrawPickUp(Spawn* spawn);
  engine::Transform* Place(engine::SceneObject* original, engine::Transform* point);
  void ResizeSurvivors();
  Routine FlyHelicopters();
  Routine SendSpiders();
  Routine DistortCamera();
  Routine GiantSteps();
  Routine CleanIllusions();
  Routine RestoreSizes();

  Link<SpecialPointsManager> manager_;
  Link<DataSceneSkelvane> scene_;
  Params syncParam_;
  bool isSetUp_ = false;  // this match has had its set-up
  std::vector<Link<ISpawnObjects>> spawnObjects_;
  Routine setUp_;

  bool bIllusions_ = false;
  std::vector<Ref<engine::SceneObject>> illusions_;
  Routine helicopters_, spiders_, camera_, cleaning_, sizes_;
};

}  // namespace Morvik
