#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/pages/Page.h"

namespace engine {
class Canvas;
}

namespace Morvik {

// Moves the canvas on its object above or below the others while one of its pages is open.
class PageOrder : public BehaviourBase, public Subscriber {
 public:
  std::vector<Page> pages;
  int32_t order = 0;  // among the canvases, on these pages

  std::string Description() override { return "[PageOrder] " + object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Ref<engine::Canvas> canvas_;
  int32_t usualOrder_ = 0;
};

}  // namespace Morvik
