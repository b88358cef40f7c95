#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"
#include "ui/pages/Page.h"

namespace Morvik::Samples {

// Asks for a page when the profile has loaded, and with it the player's language. A game leaves that to its
// loading screen.
class FirstPage : public engine::Component, public Subscriber {
 public:
  Page page = Page::Base;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::Samples
