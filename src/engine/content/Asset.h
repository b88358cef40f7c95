#pragma once

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

// Something loaded by path and shared by all who use it: a texture, a sound, a data asset. Fields that refer
// to one are authored as its path.
class Asset : public Object {
 public:
  std::string name;  // the last part of its path
  std::string path;  // below the content folders, without an extension

  std::string ToString() override { return name; }

 protected:
  // All of a file, for those who decode it. Raises an exception when it is missing or larger than 64 MB.
  static std::string ReadBytes(const std::string& file);
};

// How one kind of asset comes from a file.
struct AssetKind {
  const std::type_info* type;
  std::vector<std::string_view> extensions;
  // Reads a file; raises an exception whose text says what is wrong with it.
  Asset* (*read)(const std::string& file);

  static const std::vector<AssetKind>& All();
  static bool Register(AssetKind kind);
};

}  // namespace engine

// Makes a class of assets loadable, from files with these extensions: ENGINE_ASSET(Texture, ".png", ".jpg").
// It reads a file with its static function `Texture* Read(const std::string& file)`, which makes it with New.
#define ENGINE_ASSET(Class, ...)                                                         \
  [[maybe_unused]] static const bool engineAsset##Class = ::engine::AssetKind::Register( \
      {&typeid(Class), {__VA_ARGS__}, [](const std::string& file) -> ::engine::Asset* {  \
         return Class::Read(file);                                                       \
       }});
