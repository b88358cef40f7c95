#pragma once

#include <cstdint>

#include "combat/loaders/IUnitsLoader.h"
#include "combat/loaders/LoaderService.h"
#include "core/services/StaticType.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace engine {
class AnimatorController;
class Body;
class PhysicsMaterial;
class SceneObject;
class Transform;
}  // namespace engine

namespace Morvik {

// What the loaders of soldiers and ships share: the player's unit stands in the hub, and goes to the start
// point of the battle.
class UnitsLoaderBase : public LoaderService, public virtual IUnitsLoader {
 public:
  Ref<engine::AnimatorController> baseController;  // in the hub
  Ref<engine::Transform> unitPointBase;            // the stand there
  Ref<engine::SceneObject> cameraPrefab;
  Ref<engine::PhysicsMaterial> bodyMaterial;

  Morvik::StaticType StaticType() override { return StaticType::UnitsLoader; }
  engine::SceneObject* GetRandomSpawn() override { return LoaderService::GetRandomSpawn(); }
  // Shows the unit that the player chose last.
  void Load() override;

  engine::SceneObject* CurrentUnit() const;
  int32_t CurrentIndex() const { return currentIndex_; }
  // Below the parent, by the rule of InstantiateModel.
  virtual engine::SceneObject* InstantiateUnit(int32_t index, engine::Transform* parent, bool isMine);
  // In place of the one on show; it is the player's choice from now on.
  void PrepareUnitModelToBase(int32_t index, engine::SceneObject* model);
  // Opens the page of the equipment.
  void Customize();
  // Takes the unit on show into battle.
  void Select();
  // Puts it on the first point of the first group in "_StartPoints".
  void SetStartPoint();
  void SetAI(engine::SceneObject* model);

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  // Makes a model the player's unit.
  virtual void TakeControl(engine::SceneObject* model) = 0;
  virtual void OnNoStartPoints() {}

  void Show(int32_t index);
  // The steps of which a unit is made.
  static void AddAnimation(engine::SceneObject* model);
  static void SetUpBody(engine::Body* body);
  static void AddHead(engine::SceneObject* model);
  static void AddLife(engine::SceneObject* model, int32_t team);
  // Answers its camera, or none.
  engine::SceneObject* GiveToPlayer(engine::SceneObject* model);

 private:
  Routine TellInstantiated(Link<engine::Transform> unit);

  Link<engine::SceneObject> currentUnit_;
  int32_t currentIndex_ = -1;
};

}  // namespace Morvik
