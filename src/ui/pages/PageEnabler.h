#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/pages/Page.h"

namespace Morvik {

// Keeps its object active on some pages and inactive on all others. A warning lies over a page, so it changes
// nothing unless it is listed itself.
class PageEnabler : public BehaviourBase, public Subscriber {
 public:
  std::vector<Page> pages;
  bool hideOnStart = true;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
