#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}

namespace Morvik {

class Clamper;
class IAbilitiesController;
class IInteractive;
class IUnitController;

// The side of a unit that uses interactive objects.
class IActor : public virtual engine::Interface {
 public:
  virtual int32_t ViewID() = 0;
  virtual bool Male() = 0;
  virtual void SetMale(bool male) = 0;
  virtual bool IsMine() = 0;
  virtual bool IsLocal() = 0;
  virtual int32_t Team() = 0;
  virtual void SetTeam(int32_t team) = 0;
  virtual std::string Name() = 0;
  // Takes light things as soon as it touches them.
  virtual bool InstaPickUp() = 0;
  virtual void SetInstaPickUp(bool insta) = 0;
  virtual std::string PlayerId() = 0;
  virtual void SetPlayerId(const std::string& id) = 0;
  virtual engine::Transform* Transform() = 0;
  virtual IUnitController* Owner() = 0;
  virtual void SetOwner(IUnitController* owner) = 0;
  virtual IAbilitiesController* Abilities() = 0;
  virtual void SetAbilities(IAbilitiesController* abilities) = 0;
  virtual engine::Event<>& OnSuddenDeath() = 0;
  // It begins to carry a unit to a cage, and has brought it there.
  virtual engine::Event<IUnitController*>& OnMoveToCageStart() = 0;
  virtual engine::Event<IUnitController*>& OnMoveToCageComplete() = 0;
  // The nearest object that it could use, or none.
  virtual engine::Event<IInteractive*>& OnNearObjectChanged() = 0;
  virtual engine::Event<IInteractive*>& OnCompleteInteractCallback() = 0;
  // In use now.
  virtual IInteractive* CurrentInteractive() = 0;
  // Those of other teams within its reach.
  virtual std::vector<Ref<IInteractive>>& EnemyInteractives() = 0;
  virtual IInteractive* LastInteractive() = 0;
  virtual void SetEnabled(bool enabled) = 0;
  virtual void StopUseCurrentObject() = 0;
  // Begins to use the object, or the nearest one for none, with this speed; false when refused. The second
  // does so without asking, since it was decided elsewhere.
  virtual bool StartUse(IInteractive* object, Clamper* speed) = 0;
  virtual void StartUseReceive(IInteractive* object, Clamper* speed) = 0;
  virtual void SuddenDeath() = 0;
};

}  // namespace Morvik
