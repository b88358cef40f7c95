#pragma once

#include "core/services/PlainService.h"
#include "data/files/IJsonParcer.h"

namespace Morvik {

// Keeps records of settings as files beside the asset bundles: "assetbundles/Weapons/json/weapons/NAME.json"
// in the data folder. A name that would lead out of its folder is refused.
class JsonParcer : public PlainService, public virtual IJsonParcer {
 public:
  bool debug = true;

  Morvik::StaticType StaticType() override { return StaticType::JsonParcer; }
  void SaveData(engine::Object* data, AssetBundleType type, const std::string& name) override;
  void SaveTextToFile(const std::string& text, AssetBundleType type, const std::string& name);
  void SaveTextToFile(const std::string& text, const std::string& fullPath);

  using IJsonParcer::GetData;
  engine::Object* DoGetData(const std::type_info& dataType, AssetBundleType type,
                            const std::string& name) override;
  // A new T with the fields of the text; none for the empty text.
  template <class T>
  T* GetData(const std::string& text) {
    return As<T>(Parse(typeid(T), text));
  }
  // Empty when it can't be read.
  std::string LoadTextFromFile(const std::string& fullPath);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  // Empty when the name is refused, or the client keeps no files.
  std::string PathOf(AssetBundleType type, const std::string& name);
  engine::Object* Parse(const std::type_info& dataType, const std::string& text);
};

}  // namespace Morvik
