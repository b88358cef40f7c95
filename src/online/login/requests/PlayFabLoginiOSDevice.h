/*
 * Supplies the IosDevice kind under which the base's Do sends the device id.
 */
#pragma once

#include "online/login/requests/PlayFabLoginDevice.h"

namespace Morvik {

class PlayFabLoginiOSDevice : public PlayFabLoginDevice {
 protected:
  engine::LoginKind Kind() const override { return engine::LoginKind::IosDevice; }
};

}  // namespace Morvik
