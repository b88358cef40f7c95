#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/saves/SaveKey.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Value.h"

namespace engine {
class Type;
}

namespace Morvik {

class SaveParameter;

// Small values that outlive the client, beside the player's files: options and what the older screens keep.
// The first parameter that was ever used for a key stands for it from then on.
class Saves : public engine::Object {
 public:
  static Saves* Instance();

  // Reads, or writes at once, the value of a parameter.
  static Value Get(SaveParameter* parameter) { return Instance()->GetParameter(parameter); }
  static void Set(SaveParameter* parameter) { Instance()->SetParameter(parameter); }
  // The value under a plain key: an int32, a float or a text.
  static int32_t Get(SaveKey key, int32_t missing) { return GetValue(key, missing).Get<int32_t>(); }
  static float Get(SaveKey key, float missing) { return GetValue(key, missing).Get<float>(); }
  static std::string Get(SaveKey key, const std::string& missing) {
    return GetValue(key, missing).Get<std::string>();
  }
  static void Set(SaveKey key, const Value& value);

  // All parameters at once.
  virtual void Save() = 0;
  virtual void Load() = 0;
  virtual bool Contains(std::string_view key) { return TryGetValue(key) != nullptr; }
  // None when no parameter was used for the key.
  virtual SaveParameter* TryGetValue(std::string_view key);
  virtual Value GetParameter(SaveParameter* parameter);
  virtual void SetParameter(SaveParameter* parameter);
  virtual void AddParameter(SaveParameter* parameter);

  static void Describe(engine::Type& type);

 protected:
  std::vector<Ref<SaveParameter>> parameters_;

 private:
  static Value GetValue(SaveKey key, const Value& missing);
  // The one that stands for its key.
  SaveParameter* Registered(SaveParameter* parameter);
};

}  // namespace Morvik
