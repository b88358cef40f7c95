#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Rectangle;
class Type;
}  // namespace engine

namespace Morvik {

enum class Page : int32_t;

namespace UI::CORVANDEL {

// An element of a header, and the pages on which it is seen.
class PageElementsOptions : public engine::Object {
 public:
  Ref<engine::Rectangle> rectElement;
  std::vector<Page> pagesWithElement;  // none: all

  bool IsOn(Page page) const;

  static void Describe(engine::Type& type);
};

}  // namespace UI::CORVANDEL
}  // namespace Morvik
