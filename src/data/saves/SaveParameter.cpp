/*
 * Builds the key under which a chain of parameters is kept and hands saving and loading to Saves,
 * which decides which parameter stands for that key. The key is made on first use and then kept,
 * so a chain has to be complete before anything asks for it.
 */
#include "data/saves/SaveParameter.h"

#include "data/saves/Saves.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::Text;

const std::string& SaveParameter::KeyString() {
  // What is tried out in a tool doesn't touch the player's own values.
  const bool isEditor = engine::Client::Current().Of<engine::Device>().isEditor;
  // ToString, and so logging a parameter, also fixes the key.
  if (keyString_.empty()) keyString_ = (isEditor ? "ED__" : "_") + FullKey();
  return keyString_;
}

std::string SaveParameter::FullKey() {
  if (!additional_) return engine::ToText(key_);
  // Each parameter in front adds its name and its own value; the last adds only its name, as its
  // value is what is stored.
  return Text::Format("{0}_{1}_{2}", key_, Get().ToText(), additional_->FullKey());
}

void SaveParameter::Save() { Saves::Set(this); }

engine::Value SaveParameter::Load() { return Saves::Get(this); }

std::string SaveParameter::ToString() {
  // Drawn at the first log; two parameters may get the same number.
  if (id_ == -1) id_ = engine::Client::Current().random.Int(0, 32768);
  return Text::Format("{0} - {1}: {2}", id_, KeyString(), Value().ToText());
}

void SaveParameter::Describe(engine::Type& type) {
  type.Field("key", &SaveParameter::key_);
  type.Field("additional", &SaveParameter::additional_);
  type.Field("keyString", &SaveParameter::keyString_);
}

ENGINE_TYPE(SaveParameter)

}  // namespace Morvik
