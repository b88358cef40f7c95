#pragma once

#include <cstdint>
#include <string>
#include <typeinfo>

#include "core/services/IStatic.h"
#include "engine/objects/Cast.h"

namespace Morvik {

enum class AssetBundleType : int32_t;

// Stores records of settings as files beside the asset bundles, with all their authored fields.
class IJsonParcer : public virtual IStatic {
 public:
  // `path` is the record's name within the folder of the bundle type.
  virtual void SaveData(engine::Object* data, AssetBundleType type, const std::string& path) = 0;
  // A new T; none when there is no such file.
  template <class T>
  T* GetData(AssetBundleType type, const std::string& path) {
    return As<T>(DoGetData(typeid(T), type, path));
  }
  virtual engine::Object* DoGetData(const std::type_info& dataType, AssetBundleType type,
                                    const std::string& path) = 0;
};

}  // namespace Morvik
