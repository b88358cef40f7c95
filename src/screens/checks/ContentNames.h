#pragma once

#include <string>

#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

// For rules of the content checker about what names something. A wrong name is no error when content is
// read: it only shows in the game. Empty ones are no fault.
class ContentNames {
 public:
  // The key of a text, in any language.
  static void CheckText(const std::string& key, engine::Faults& faults);
  // The path of a picture, or of its variants such as "PATH_full".
  static void CheckSprite(const std::string& path, engine::Faults& faults);
  // The id of a record in the catalogue. "resources.empty" stands for none.
  static void CheckRecord(ReferenceType type, const std::string& id, engine::Faults& faults);
  // A page that something opens: it needs a window.
  static void CheckPage(Page page, engine::Faults& faults);
  // The placement of an advert, without which a phone never has one.
  static void CheckPlacement(const std::string& id, engine::Faults& faults);
};

}  // namespace Morvik
