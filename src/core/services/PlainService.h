#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "core/services/BehaviourBase.h"
#include "core/services/IStatic.h"

namespace Morvik {

// Base of the services in a scene that do less than a StaticBehaviour: they end with their scene unless they
// say otherwise, and tell nobody of their end.
class PlainService : public BehaviourBase, public Sender, public virtual IStatic {
 public:
  bool IsEmpty() override { return false; }
  void SaveInstance() override;
  // Clears the key, whoever stands under it.
  void DeleteInstance() override;
  // "[Awards] Match": its key and the name of its scene object, which the setter changes.
  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void Reaction(Message, const Params&) override {}

 protected:
  // Services that have their own call these as well.
  void WhenCreated() override { SaveInstance(); }
  void WhenDestroyed() override { DeleteInstance(); }
};

}  // namespace Morvik
