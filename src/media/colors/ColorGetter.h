#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

// Names a colour of the colour scheme: ["group", "name"] in content, or {"colorId": "positive"}.
class ColorGetter : public engine::Object {
 public:
  ColorGetter() = default;
  ColorGetter(std::string groupId, std::string colorId)
      : groupId_(std::move(groupId)), colorId_(std::move(colorId)) {}

  const std::string& GroupId() const { return groupId_; }
  void SetGroupId(std::string id);
  const std::string& ColorId() const { return colorId_; }
  void SetColorId(std::string id);
  std::string Id() const { return groupId_ + "." + colorId_; }
  // Looked up once. Transparent white for an unknown name, and until there is a colour scheme.
  engine::Color Color();

  static void Describe(engine::Type& type);

 private:
  static constexpr engine::Color unknown{1, 1, 1, 0};

  std::string groupId_, colorId_;
  engine::Color color_ = unknown;
  bool gotten_ = false;
};

}  // namespace Morvik
