/*
 * Holds a typed value and moves it between the chain logic of SaveParameter and the device's
 * preferences. Get and Set work on memory only; Write and Read reach the store, under the key that
 * the front of the chain supplies.
 */
#pragma once

#include <string>
#include <utility>

#include "data/saves/SaveParameter.h"
#include "engine/files/Preferences.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

// A save parameter whose value is a T: what SaveInt, SaveFloat and SaveString have in common.
template <class T>
class SaveValue : public SaveParameter {
 public:
  T value{};

  SaveValue() = default;
  SaveValue(SaveKey key, T value) : SaveParameter(key), value(std::move(value)) {}

  engine::Value Get() override { return value; }
  void Set(const engine::Value& other) override {
    // A value of another type is logged and the present one stays, so the type of a parameter
    // can't change.
    if (other.Counts<T>()) {
      value = other.Get<T>();
    } else {
      engine::Log::Error(KeyString() + " can't hold a value of type " + other.TypeName(), this);
    }
  }

  static void Describe(engine::Type& type) { type.Field("value", &SaveValue::value); }

 protected:
  void Write(const std::string& key) override { Store().Set(key, value); }
  // The present value is passed as the fallback, which keeps it when the key isn't stored.
  void Read(const std::string& key) override { value = Store().Get(key, value); }

 private:
  static engine::Preferences& Store() { return engine::Client::Current().Of<engine::Preferences>(); }
};

}  // namespace Morvik
