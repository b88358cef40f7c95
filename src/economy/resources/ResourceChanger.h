#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetterResource.h"
#include "economy/resources/ResourceChangerType.h"

namespace Morvik {

class IActor;

// A resource, and the actors that it counts. In content: [["Resources", "resources.escapes"], "MineSurv"].
class ResourceChangerPair {
 public:
  ReferenceGetterResource resource;
  ResourceChangerType type = ResourceChangerType::Mine;

  ResourceChangerPair() = default;
  ResourceChangerPair(ReferenceGetterResource resource, ResourceChangerType type)
      : resource(std::move(resource)), type(type) {}

  ReferenceGetterResource& Resource() { return resource; }
  ResourceChangerType Type() const { return type; }

  static void Describe(engine::Type& type);
};

// Counts in the player's resources who has reached a place, such as an exit.
class ResourceChanger : public BehaviourBase {
 public:
  std::vector<ResourceChangerPair> items;

  // Adds 1 to each resource that counts the actor.
  void Increment(IActor* actor);
  void Increment(const std::vector<Ref<IActor>>& actors);

  static void Describe(engine::Type& type);

 private:
  static bool Counts(ResourceChangerType rule, IActor* actor);
  static bool IsInOwnTeam(IActor* actor);
  static bool HasJustBegun();
  static bool IsUnhurt(IActor* actor);
};

}  // namespace Morvik
