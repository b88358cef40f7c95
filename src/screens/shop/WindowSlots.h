#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

// Shows all slots of the weapon stack while the player holds its key in a battle.
class WindowSlots : public Window {
 public:
  Ref<engine::SceneObject> contentContainer;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[WindowSlots] " + object->name; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void Fill(const std::vector<int32_t>& weaponIds);
};

}  // namespace Morvik
