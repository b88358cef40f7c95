#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/objects/Map.h"

namespace engine {

class Journal;

// Small values by key that outlive the client. Each is an int, a float or a text; reading it as another kind
// gives the default. They stand in one text file that a person can read, one entry a line:
//
//   int "_Skin" 3
//   text "_Login" "Anna \"the Fox\""
//   end
class Preferences {
 public:
  // Those of the current client, in its data folder: Client::Current().Of<Preferences>().
  Preferences();
  // Reads the file; a missing one is empty. One that is damaged or gone comes back from its journal. Without
  // that, all whole entries are kept, and the file itself stays beside the new one. With an empty path the
  // values live no longer than this object.
  explicit Preferences(std::string path);

  int32_t GetInt(std::string_view key, int32_t missing = 0) const { return Get(key, missing); }
  float GetFloat(std::string_view key, float missing = 0) const { return Get(key, missing); }
  std::string GetText(std::string_view key, std::string missing = {}) const {
    return Get(key, std::move(missing));
  }

  // Each change is on the disk when the call returns.
  void SetInt(std::string_view key, int32_t value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }

  // The same by the type of the value.
  using Value = std::variant<int32_t, float, std::string>;
  template <class T>
  T Get(std::string_view key, T missing) const {
    const Value* value = values_.find(key);
    const T* found = value ? std::get_if<T>(value) : nullptr;
    return found ? *found : std::move(missing);
  }
  void Set(std::string_view key, Value value);

 private:
  void Load();
  // The number of the first damaged line, 0 if there is none.
  int ReadLines(std::string_view content);
  bool ReadEntry(std::string_view line);
  void Save();

  std::string path_;
  std::shared_ptr<Journal> journal_;
  Map<std::string, Value> values_;
  bool changed_ = false;  // something in `values_` is not in the file yet
};

}  // namespace engine
