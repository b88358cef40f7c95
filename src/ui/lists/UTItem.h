#pragma once

#include <vector>

#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace Morvik {

// An item that is animated by views: Open and then Hold when it is switched on, Actuate when it is switched
// off.
class UTItem : public ListItem {
 public:
  Ref<UTView> utView;
  std::vector<Ref<UTView>> inViews;

  // On the main view, then on the others.
  virtual void PlayAnimationViews(UIAnimationEvent event);
  // Only plays Close; the item stays.
  virtual void ProcessClose() { PlayAnimationViews(UIAnimationEvent::Close); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override { PlayAnimationViews(UIAnimationEvent::Open); }
  void WhenDisabled() override { PlayAnimationViews(UIAnimationEvent::Actuate); }
  virtual void OnViewComplete(UTView* view, UIAnimationEvent event);
};

}  // namespace Morvik
