#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/maths/Color.h"

namespace engine {
class Dictionary;
class Material;
class SceneObject;
class Transform;
struct Quaternion;
struct Vector3;
}  // namespace engine

namespace Morvik {

class IInterstitialChecker;
class IPlayer;
class IUnitController;
class IUnitPreview;

// A project's game controller: the rules of a match, the local player and the units in play. Projects answer
// what their code asks; the rest is neutral or raises an error.
class IGameManager : public virtual IStatic {
 public:
  // The build runs with cheats: no adverts, fewer checks.
  virtual bool CheatBuild() = 0;
  virtual IPlayer* MyPlayer() = 0;
  // A player from its serialised info, as the backend sends it.
  virtual IPlayer* CreatePlayer(engine::Dictionary* data) = 0;
  virtual IUnitPreview* UnitPreview() = 0;
  // The local player's own unit, and the one that camera and controls follow.
  virtual IUnitController* Mine() = 0;
  virtual IUnitController* Current() = 0;
  virtual engine::Transform* CurrentTransform() = 0;
  // The end of the match waits longer before it is complete.
  virtual bool EndCoroutineProlongation() = 0;
  virtual void SetEndCoroutineProlongation(bool prolongation) = 0;
  // The match is ending: abilities and interactions stop.
  virtual bool EndCoroutineStarted() = 0;
  // Interactions take less time.
  virtual bool FastMode() = 0;
  // Seconds since the match began.
  virtual float SessionLength() = 0;
  virtual IInterstitialChecker* InterstitialChecker() = 0;
  virtual void Destroyed(IUnitController* unit, const engine::Vector3& position,
                         const engine::Quaternion& rotation) = 0;
  // Turns the camera by degrees within a time; `force` ends a turn in progress.
  virtual void RotateCamera(float degree, float deltaTime, bool force) = 0;
  // The player's place among all, from 0; -1 for none.
  virtual int32_t GetPosition(IPlayer* player) = 0;
  // What marks a team: an effect's number, a material, a colour.
  virtual int32_t GetEffect(int32_t team) = 0;
  virtual engine::Material* GetMaterial(int32_t team) = 0;
  virtual engine::Color GetColor(int32_t team) = 0;
  // Makes a unit of an object that was just spawned.
  virtual IUnitController* PrepareToBattle(engine::SceneObject* object, const std::string& dataUnitId,
                                           bool isMe, int32_t team) = 0;
  // The unit most nearly straight ahead of this one.
  virtual IUnitController* GetAngleTech(IUnitController* unit) = 0;
  virtual IPlayer* GetPlayer(int32_t team) = 0;
  // The live list of a team's units; none while it has had no unit.
  virtual std::vector<Ref<IUnitController>>* GetByTeam(int64_t team) = 0;
  virtual void SetCurrent(IUnitController* controller) = 0;
  virtual void AddController(IUnitController* unit) = 0;
  virtual void RemoveController(IUnitController* unit) = 0;
  // Lets the camera follow something that is no unit.
  virtual void SetCurrent(engine::Transform* transform) = 0;
  virtual void AddPlayer(engine::SceneObject* player) = 0;
  virtual void RemovePlayer(engine::SceneObject* player) = 0;
  // Gives a unit the zone in which it acts on others.
  virtual void SetActionSphere(engine::SceneObject* object, const std::string& dataUnitId, int32_t team,
                               float radius) = 0;
  // Somebody has taken it.
  virtual void RemoveBonus(engine::SceneObject* bonus) = 0;
  virtual void End(bool win) = 0;
  // Reports how far a new player has come.
  virtual void SendUserStep(int64_t id, const std::string& name) = 0;
  virtual engine::SceneObject* GetNearBonus(const engine::Vector3& position) = 0;
};

}  // namespace Morvik
