#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

// Whoever has been to the page of a feature needs no announcement of it any more, and no mark on its button.
class FeatureVisit : public UIBase, public Subscriber {
 public:
  std::string dataId;
  Page page = Page::None;
  Ref<engine::Transform> mark;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
