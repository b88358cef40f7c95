#include "online/backend/data/DeviceMark.h"

#include "engine/device/Device.h"
#include "engine/files/Crypto.h"
#include "engine/scene/Client.h"

namespace Morvik {

std::string DeviceMark::Own() {
  const std::string& id = engine::Client::Current().Of<engine::Device>().Id();
  return engine::Crypto::ToHex(engine::Crypto::DeriveKey(id, key, 1, 8));
}

bool DeviceMark::IsAnothers(const engine::TextMap& data) {
  const std::string* mark = data.find(key);
  return mark && *mark != Own();
}

}  // namespace Morvik
