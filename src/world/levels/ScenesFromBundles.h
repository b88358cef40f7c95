#pragma once

#include <string>

#include "world/levels/Scenes.h"

namespace Morvik {

// Takes its levels from the bundle of scenes, by their whole paths. It announces no battle.
class ScenesFromBundles : public Scenes {
 public:
  void LoadLevelMethod(const std::string& sceneName) override;
  // Any scene of the bundle.
  std::string GetRandomMap() override;
  // Makes up a map for an unknown path.
  IMapEntity* GetMapEntity(const std::string& path) override;
  void SendEventOnRequest(const std::string&, IMapEntity*) override {}
};

}  // namespace Morvik
