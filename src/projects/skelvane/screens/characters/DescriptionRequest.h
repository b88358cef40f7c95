#pragma once

#include <string>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Params.h"
#include "engine/objects/Ref.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

// The payload of ShowDescription: an item asks the open window to explain it in a pop-up.
struct DescriptionRequest {
  UIItemType kind = UIItemType::ItemParameterView;  // or ItemAbilityMenu; or ItemAlert for a locked ability
  Link<engine::Rectangle> anchor;
  std::string text = {};  // a text or its key
  float seconds = 0;
  std::string name = {};
  std::string abilityId = {};
  std::string availability = {};  // from which level the ability is available; empty once it is

  // How long it takes to read the text.
  static float ReadingTime(const std::string& text);
  static DescriptionRequest Read(const Params& parameters);
  void Send() const;
  // The anchor's place on the screen, moved by so many canvas units.
  engine::Vector3 Place(const engine::Vector2& offset) const;
};

}  // namespace Morvik
