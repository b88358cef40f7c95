#pragma once

#include "online/login/requests/PlayFabLoginDevice.h"

namespace Morvik {

// On a desktop, and in a tool.
class PlayFabLoginEditorDevice : public PlayFabLoginDevice {
 protected:
  engine::LoginKind Kind() const override { return engine::LoginKind::CustomId; }
};

}  // namespace Morvik
