/*
 * Declares the page filter: a controller with a list of options, each pairing pages with the
 * objects to show on them. Both types describe their fields to the engine's type system.
 */
#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "ui/pages/Page.h"

namespace engine {
class Rectangle;
}

namespace Morvik {

// Things that are seen on some pages only.
class PageShowOption : public engine::Object {
 public:
  std::vector<Page> pages;
  std::vector<Ref<engine::Rectangle>> objects;

  void ProcessPage(Page page);

  static void Describe(engine::Type& type);
};

class PageShowController : public engine::Object {
 public:
  std::vector<Ref<PageShowOption>> options;

  void ProcessPage(Page page);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
