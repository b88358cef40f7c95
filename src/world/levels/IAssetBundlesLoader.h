#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>
#include <vector>

#include "core/services/IStatic.h"
#include "engine/content/Resources.h"

namespace Morvik {

enum class AssetBundleType : int32_t;

// Hands out what isn't built in, from one bundle for each kind of content. What it can't give is none, or an
// empty list, and a line in the log.
class IAssetBundlesLoader : public virtual IStatic {
 public:
  // By the scene's name; by its whole path, as the bundle lists it.
  virtual void LoadScene(AssetBundleType type, const std::string& scene) = 0;
  virtual void LoadSceneFullPath(AssetBundleType type, const std::string& scene) = 0;
  virtual std::vector<std::string> GetAllScenesPath(AssetBundleType type) = 0;
  template <class T>
  std::vector<T*> GetAll(AssetBundleType type) {
    std::vector<T*> all;
    for (engine::Object* object : DoGetAll(typeid(T), type)) {
      if (T* found = engine::Resources::Cast<T>(object)) all.push_back(found);
    }
    return all;
  }
  template <class T>
  T* Get(AssetBundleType type, const std::string& path) {
    return engine::Resources::Cast<T>(DoGet(typeid(T), type, path));
  }
  // Assets of the class, or templates as a whole.
  virtual std::vector<engine::Object*> DoGetAll(const std::type_info& wanted, AssetBundleType type) = 0;
  virtual engine::Object* DoGet(const std::type_info& wanted, AssetBundleType type,
                                const std::string& path) = 0;
};

}  // namespace Morvik
