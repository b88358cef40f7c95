#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/shells/ShellType.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"
#include "media/resources/Resource.h"
#include "media/resources/ResourcesContainer.h"

namespace engine {
class Body;
class Transform;
}  // namespace engine

namespace Morvik {

class IResource;
class Settings;
class Shell;
class ShellBehavior;

class ShellResource : public Resource {};

// Makes the shells that weapons ask for: ShellRequest [id, performer, team; position, aimed point; rotation;
// target; trajectory; stats].
class Shells : public ResourcesContainer {
 public:
  std::vector<Ref<ShellResource>> shells;

  // The one in the scene, or none.
  static Shells* Instance();

  // None for an unknown id.
  ShellBehavior* Create(int32_t id, int32_t performerId, const engine::Vector3& position,
                        const engine::Quaternion& rotation, engine::Transform* target,
                        const engine::Vector3& point, const std::vector<engine::Vector3>& trajectory,
                        Settings* settings, int32_t team);
  // None for a type without a flight.
  static Shell* Create(ShellType type, engine::Body* rigidbody, engine::Transform* target,
                       const engine::Vector3& point, const std::vector<engine::Vector3>& trajectory,
                       Settings* settings);

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  std::vector<Ref<IResource>> GetResources() override;
  void WhenStarted() override;
};

}  // namespace Morvik
