#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "projects/skelvane/abilities/effects/IObjectsContainer.h"

namespace Morvik {

class ObjectController;

// The service that keeps the clouds, puddles and traps of a match.
class ObjectsContainer : public StaticBehaviour, public virtual IObjectsContainer {
 public:
  bool debugEnabled = false;
  std::vector<Ref<ObjectController>> effects;  // one template for each type

  Morvik::StaticType StaticType() override { return StaticType::ObjectsContainer; }
  bool DebugEnabled() override { return debugEnabled; }
  IObjectController* SpawnLocal(const std::string& id, ObjectControllerType effect,
                                const engine::Vector3& position, IUnitController* owner) override;
  IObjectController* SpawnHost(ObjectControllerType effect, const engine::Vector3& position, float delay,
                               IUnitController* owner) override;
  void DestroyLocal(const std::string& id, float delay) override;
  void DestroyHost(const std::string& id, float delay) override;
  // The objects on the map, those that are fading included; and the one with this id, or none.
  const std::vector<Link<ObjectController>>& Instances() const { return instances_; }
  ObjectController* GetInstance(const std::string& id) const;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  ObjectController* TemplateOf(ObjectControllerType type) const;
  Routine SpawnLater(ObjectControllerType effect, engine::Vector3 position, float delay,
                     Link<IUnitController> owner);
  Routine FadeOut(Link<ObjectController> instance, float delay);

  std::vector<Link<ObjectController>> instances_;
};

}  // namespace Morvik
