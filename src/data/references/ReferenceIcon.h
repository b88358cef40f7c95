#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "data/references/ReferenceBase.h"
#include "data/references/SpriteFromAtlas.h"

namespace Morvik {

// A record with a picture.
class ReferenceIcon : public ReferenceBase {
 public:
  // Resource paths.
  std::string icon;
  std::string iconGroup;
  // When it is set, it takes the place of `icon` in GetSprite.
  SpriteFromAtlas spriteFromAtlas;

  virtual std::string Icon() { return icon; }
  virtual void SetIcon(const std::string& path) { icon = path; }
  virtual std::string GroupIcon() { return iconGroup; }
  virtual void SetGroupIcon(const std::string& path) { iconGroup = path; }

  // The parts name a variant of the picture, such as {"full"} or {"lock"}.
  virtual engine::Sprite* GetSprite(const std::vector<std::string>& parts = {});
  virtual std::string GetIcon(const std::vector<std::string>& parts = {}) { return Variant(Icon(), parts); }
  virtual std::string GetGroupIcon(const std::vector<std::string>& parts = {}) {
    return Variant(GroupIcon(), parts);
  }

  // "sword_slot_lock"
  static std::string Variant(std::string name, const std::vector<std::string>& parts);
  // An asset, through the resources loader where the client has one; none for an empty path.
  template <class T>
  static T* Load(const std::string& path) {
    return As<T>(Load(typeid(T), path));
  }

  static void Describe(engine::Type& type);

 private:
  static engine::Object* Load(const std::type_info& asset, const std::string& path);
};

}  // namespace Morvik
