#pragma once

#include <string>

#include "combat/loaders/GameObjectsLoader.h"
#include "core/messages/Sender.h"
#include "core/services/IStatic.h"

namespace Morvik {

// Base of the loaders that are services. They live on across scenes.
class LoaderService : public GameObjectsLoader, public Sender, public virtual IStatic {
 public:
  bool IsEmpty() override { return false; }
  void SaveInstance() override;
  void DeleteInstance() override;
  std::string Description() override { return GameObjectsLoader::Description(); }
  void SetDescription(const std::string& description) override {
    GameObjectsLoader::SetDescription(description);
  }

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override { DeleteInstance(); }
};

}  // namespace Morvik
