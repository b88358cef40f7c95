#pragma once

#include "ui/pages/Page.h"

namespace engine {
class Type;
}

namespace Morvik {

// Where the cancel key leads from one page.
struct PageRelationship {
  Page currentPage = Page::None;
  Page previousPage = Page::None;  // None: the page stays, and later rules don't count
  bool isBattleRelation = false;   // else it is for the hub

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
