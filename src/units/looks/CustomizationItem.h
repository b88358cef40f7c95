/*
 * Pairs a name with a scene transform, so that a slot can show or hide the part by switching the
 * transform's whole object on or off.
 */
#pragma once

#include <string>
#include <utility>

#include "engine/scene/SceneObject.h"
#include "units/looks/ICustomizationItem.h"

namespace Morvik {

// A part that is an object of its own.
class CustomizationItem : public engine::Object, public virtual ICustomizationItem {
 public:
  CustomizationItem(std::string name, engine::Transform* transform)
      : name_(std::move(name)), transform_(transform) {}

  std::string Name() override { return name_; }
  void Activate(bool value) override {
    // Without a transform the call does nothing.
    if (transform_) transform_->object->SetActive(value);
  }

 private:
  std::string name_;
  Link<engine::Transform> transform_;
};

}  // namespace Morvik
