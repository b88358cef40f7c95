#include "online/backend/data/DeviceMark.h"

#include "engine/device/Device.h"
#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"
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

int64_t DeviceMark::TurnIn(const engine::TextMap& data) {
  const std::string* turn = data.find(turnKey);
  return turn ? engine::Text::ParseInt64(*turn).value_or(0) : 0;
}

engine::TextMap DeviceMark::Entries(const std::string& device, int64_t turn) {
  return {{key, device}, {turnKey, engine::ToText(turn)}};
}

}  // namespace Morvik
