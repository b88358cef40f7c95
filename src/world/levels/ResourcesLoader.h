#pragma once

#include <string>
#include <unordered_map>

#include "core/services/StaticBehaviour.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

// Keeps what it has loaded, so that the many who show one icon read it once.
class ResourcesLoader : public StaticBehaviour, public virtual IResourcesLoader {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ResourcesLoader; }

  engine::Object* DoLoad(const std::type_info& type, const std::string& resourcePath) override;
  // What somebody still uses stays the same object; the rest is freed, and read again when it is needed.
  void Unload(const std::string& resourcePath) override;
  void UnloadAll() override;

 private:
  struct Entry {
    const std::type_info* type;  // as which it was asked for
    Link<engine::Object> asset;  // the engine holds it until it is released
  };

  std::unordered_map<std::string, Entry> cache_;
};

}  // namespace Morvik
