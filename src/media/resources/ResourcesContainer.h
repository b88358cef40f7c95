#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Map.h"
#include "media/resources/IResource.h"
#include "media/resources/IResourcesContainer.h"

namespace Morvik {

// Base of the services that put copies of numbered templates into the scene.
class ResourcesContainer : public StaticBehaviour, public virtual IResourcesContainer {
 public:
  Ref<engine::Transform> container;  // the parent of the copies; its own transform unless set
  std::string path = "FX/";          // the folder of the resources

  std::vector<Ref<IResource>> Resources() override { return GetResources(); }
  // By number, as they stood when it was first asked for. Of two with one number the first counts.
  const engine::Map<int32_t, Ref<IResource>>& Dictionary();

  // At a pose in the world. None for an unknown number, and with an error for a template that is missing.
  engine::SceneObject* InstantiateResource(int32_t id, const engine::Vector3& position,
                                           const engine::Quaternion& rotation);
  engine::SceneObject* Instantiate(int32_t id, const engine::Vector3& position,
                                   const engine::Quaternion& rotation,
                                   const Params& /*instantiationData*/ = {}) {
    return InstantiateResource(id, position, rotation);
  }

  static void Describe(engine::Type& type);

 protected:
  virtual std::vector<Ref<IResource>> GetResources() = 0;
  void WhenStarted() override;

 private:
  void Check(std::vector<std::string>& faults);

  engine::Map<int32_t, Ref<IResource>> dictionary_;
  engine::Map<int32_t, Link<engine::SceneObject>> loadedResources_;  // none where loading has failed
};

}  // namespace Morvik
