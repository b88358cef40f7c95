/*
 * Adds to the reactor a page, the global map unless set otherwise, that each use requests.
 */
#pragma once

#include "combat/highlights/InteractiveReactor.h"
#include "ui/pages/Page.h"

namespace Morvik {

// Opens a page too.
class InteractiveReactorSetPage : public InteractiveReactor {
 public:
  Page page = Page::GlobalMap;

  void Use(int32_t playerId) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
