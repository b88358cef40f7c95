#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "tests/support/TestClient.h"

namespace Morvik {

// The taxi game, whose player has read the welcome and is in the menu.
class TaxiClient : public TestClient {
 public:
  explicit TaxiClient(const std::string& dataFolder = {}, bool release = false)
      : TestClient({.project = "taxi", .dataFolder = dataFolder, .release = release}) {
    Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    Run(2);
  }
};

}  // namespace Morvik
