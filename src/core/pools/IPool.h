#pragma once

#include <string>
#include <typeinfo>

#include "core/services/IStatic.h"
#include "engine/content/Resources.h"

namespace Morvik {

// Parks scene objects that are needed again and again, under text keys.
class IPool : public virtual IStatic {
 public:
  // The object that was parked longest under the key, switched on; else a new copy of the template.
  template <class T>
  T* Get(const std::string& key, T* prefab) {
    return As<T>(DoGet(key, prefab));
  }
  // The same with the template at a resource path; none if there is none.
  template <class T>
  T* Get(const std::string& key, const std::string& path) {
    return engine::Resources::Cast<T>(DoGet(key, typeid(T), path));
  }
  virtual engine::Object* DoGet(const std::string& key, engine::Component* prefab) = 0;
  virtual engine::Object* DoGet(const std::string& key, const std::type_info& type,
                                const std::string& path) = 0;

  // Switches the component's object off and parks it.
  virtual void PutIntoPool(const std::string& key, engine::Component* component) = 0;
};

}  // namespace Morvik
