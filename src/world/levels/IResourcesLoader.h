#pragma once

#include <string>
#include <typeinfo>

#include "core/services/IStatic.h"
#include "engine/content/Resources.h"

namespace Morvik {

// Loads resources by their paths and keeps them.
class IResourcesLoader : public virtual IStatic {
 public:
  // An asset, or a component of an object template. None when there is none at the path, or it is no T.
  template <class T>
  T* Load(const std::string& resourcePath) {
    return engine::Resources::Cast<T>(DoLoad(typeid(T), resourcePath));
  }
  // An asset of the type, or the template as a whole.
  virtual engine::Object* DoLoad(const std::type_info& type, const std::string& resourcePath) = 0;
  // Frees memory; what was loaded can still be used.
  virtual void Unload(const std::string& resourcePath) = 0;
  virtual void UnloadAll() = 0;
};

}  // namespace Morvik
