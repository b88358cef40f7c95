#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"
#include "media/effects/ObjectControllerType.h"
#include "projects/skelvane/map/traps/IObjectController.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class IUnitController;

// Something that an ability has left on the map, with the same id on all clients.
class ObjectController : public BehaviourBase, public virtual IObjectController {
 public:
  Ref<engine::ParticleSystem> effect;
  ObjectControllerType type = ObjectControllerType::None;
  engine::Event<ObjectController*> OnExpire;  // the time given to SetTime is over

  engine::ParticleSystem* Effect() const;
  ObjectControllerType Type() const { return type; }
  const std::string& ID() const { return id; }
  void SetID(const std::string& value) { id = value; }
  // Whose ability made it; none when he has left.
  IUnitController* Owner() const;
  void SetOwner(IUnitController* unit);
  // Also while the unit is being destroyed.
  bool IsOwnedBy(const Link<IUnitController>& unit) const { return owner == unit; }
  // Lets it expire after so many seconds.
  void SetTime(float seconds);
  // It will be destroyed in so many seconds.
  virtual void DestoyrIn(float /*seconds*/) {}

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  Routine Expire();

  Link<IUnitController> owner;
  float time = 0;
  std::string id;
};

}  // namespace Morvik
