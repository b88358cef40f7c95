#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"
#include "core/services/IStatic.h"

namespace Morvik {

// Base of every service that stands in a scene. It registers at its creation, under the key that its class
// answers, and subscribes to others in its WhenStarted: by then all services of the scene are registered.
class StaticBehaviour : public BehaviourBase, public Sender, public virtual IStatic {
 public:
  // Lives on when another scene is loaded, with its whole tree.
  bool dontDestroy = true;

  bool IsEmpty() override { return false; }
  Morvik::StaticType StaticType() override { return StaticType::StaticPattern; }
  void SaveInstance() final;
  // Leaves the key alone when another service has taken it over.
  void DeleteInstance() final;
  // "[UI] Canvas": its key and the name of its scene object, which the setter changes.
  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 protected:
  // Services that have their own call these as well.
  void WhenCreated() override;
  void WhenDestroyed() override;
};

}  // namespace Morvik
