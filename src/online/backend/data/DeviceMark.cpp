/*
 * Derives a name for this device from its id and compares it, together with the change counts,
 * with an account's data, to tell whether that data has something the device's records lack.
 */
#include "online/backend/data/DeviceMark.h"

#include "data/profile/ProfileBase.h"
#include "engine/device/Device.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

std::string DeviceMark::Own() {
  const std::string& id = engine::Client::Current().Of<engine::Device>().Id();
  return engine::Crypto::ToHex(engine::Crypto::DeriveKey(id, key, 1, 8));
}

std::string DeviceMark::OfRun() {
  const engine::Clock& clock = engine::Client::Current().clock;
  return Own() + "." + engine::Text::Fixed(clock.Utc() - clock.RealNowExact(), 0);
}

engine::TextMap DeviceMark::Entries(const engine::ChangeCounts& changes) {
  return {{key, Own()}, {engine::ChangeCounts::key, changes.Text()}};
}

bool DeviceMark::IsBehind(const engine::TextMap& data) {
  const engine::ChangeCounts& changes = PlayFabRequestBase::DeviceProfile()->Origin().changes;
  if (!changes.Know(engine::ChangeCounts::In(data))) return true;
  // Neither may have counted its changes yet.
  const std::string* mark = data.find(key);
  // Reached only when the counts show nothing missing. With empty counts the mark decides, and
  // data without a mark doesn't make the device count as behind.
  return changes.IsEmpty() && mark && *mark != Own();
}

}  // namespace Morvik
