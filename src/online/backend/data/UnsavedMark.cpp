#include "online/backend/data/UnsavedMark.h"

#include "engine/device/Device.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

// Not the id itself, which is the key to a guest's account.
std::string DeviceTag() {
  const std::string& id = engine::Client::Current().Of<engine::Device>().Id();
  return engine::Crypto::ToHex(engine::Crypto::DeriveKey(id, UnsavedMark::key, 1, 8)) + " ";
}

}  // namespace

std::string UnsavedMark::For(int64_t number) { return DeviceTag() + std::to_string(number); }

int64_t UnsavedMark::In(const engine::TextMap& data) {
  const std::string* mark = data.find(key);
  if (!mark || !mark->starts_with(DeviceTag())) return 0;
  return engine::Text::ParseInt32(mark->substr(DeviceTag().size())).value_or(0);
}

}  // namespace Morvik
