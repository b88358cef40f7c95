/*
 * Declares the service that finds breakable objects by id and stands between them and the
 * network's messages.
 */
#pragma once

#include <cstdint>

#include "combat/explosions/IFracturedContainer.h"
#include "core/services/PlainService.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IFractured;

// It tells FracturedRequest and hears FracturedReceive, both [id, point, force, radius]. The hangar empties
// it.
class FracturedContainer : public PlainService, public virtual IFracturedContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::FracturedContainer; }

  // Refuses an object whose id is still -1.
  void AddFracturedObject(IFractured* obj) override;
  bool ExplosionRequest(int32_t id, const engine::Vector3& point, float force, float radius) override;
  // Breaks the object on this client and sends nothing on; an unknown id only leaves a warning.
  void ExplosionReceive(int32_t id, const engine::Vector3& point, float force, float radius) override;

  // Takes null and ignores it.
  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  // Null for an unknown id.
  IFractured* Find(int32_t id);

  // By the id that each object had when it was added; a later change of id is not followed.
  engine::Map<int32_t, Ref<IFractured>> objects_;
};

}  // namespace Morvik
