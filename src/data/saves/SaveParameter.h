#pragma once

#include <cstdint>
#include <string>

#include "data/saves/SaveKey.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Value.h"

namespace engine {
class Type;
}

namespace Morvik {

// A small value in the device's preferences, under a key that is made of names. Parameters can form a chain:
// then the last one is the value, and those in front are parts of its key, by their names and their own
// values.
//
//   auto* option = New<SaveInt>(SaveKey::ItemOption, 5);
//   option->SetDepth(New<SaveFloat>(SaveKey::OptionValue, 0.5f));
//   option->Save();  // 0.5 under "_ItemOption_5_OptionValue"
class SaveParameter : public engine::Object {
 public:
  SaveKey Key() const { return key_; }
  // Fixed once it has been asked for, whatever the values in front become later.
  const std::string& KeyString();
  std::string FullKey();
  // Of the whole chain.
  engine::Value Value() { return Last()->Get(); }
  void SetValue(const engine::Value& value) { Last()->Set(value); }
  // Puts another one behind the last of the chain.
  void SetDepth(SaveParameter* parameter) { Last()->additional_ = parameter; }

  void Save();
  // Gives the stored value, or the present one where there is none.
  engine::Value Load();

  // Its own value. Only its own kind can be set.
  virtual engine::Value Get() = 0;
  virtual void Set(const engine::Value& value) = 0;
  // The value of the chain, to and from the preferences.
  void SaveToSystem() { Last()->Write(KeyString()); }
  void LoadFromSystem() { Last()->Read(KeyString()); }

  std::string ToString() override;
  static void Describe(engine::Type& type);

 protected:
  SaveParameter() = default;
  explicit SaveParameter(SaveKey key) : key_(key) {}

  // Its own value under a key of the preferences, which stays the same where there is none.
  virtual void Write(const std::string& key) = 0;
  virtual void Read(const std::string& key) = 0;

 private:
  SaveParameter* Last() { return additional_ ? additional_->Last() : this; }

  SaveKey key_ = SaveKey::None;
  Ref<SaveParameter> additional_;
  std::string keyString_;
  int32_t id_ = -1;  // tells parameters apart in logs
};

}  // namespace Morvik
