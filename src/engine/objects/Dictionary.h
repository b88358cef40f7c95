#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"
#include "engine/objects/Value.h"

namespace engine {

// Values by text keys, in the order in which the keys came: the form in which records are stored and sent.
// It is shared by all who hold it.
class Dictionary : public Object {
 public:
  Dictionary() = default;
  Dictionary(std::initializer_list<std::pair<std::string, Value>> entries) : values_(entries) {}

  // None when the key is missing; a key may also be there with the value none.
  const Value* Find(std::string_view key) const { return values_.find(key); }
  Value* Find(std::string_view key) { return values_.find(key); }
  bool Contains(std::string_view key) const { return values_.contains(key); }
  // The value as a T; the default of T when it is missing or something else.
  template <class T>
  Value::Read<T> Get(std::string_view key) const {
    const Value* value = values_.find(key);
    return value && value->Counts<T>() ? value->Get<T>() : Value::Read<T>();
  }
  Value& operator[](std::string_view key) { return values_[key]; }
  void Set(std::string_view key, Value value) { values_.set(key, std::move(value)); }
  bool Remove(std::string_view key) { return values_.erase(key); }
  void Clear() { values_.clear(); }

  int32_t Count() const { return static_cast<int32_t>(values_.size()); }
  auto begin() const { return values_.begin(); }
  auto end() const { return values_.end(); }
  auto begin() { return values_.begin(); }
  auto end() { return values_.end(); }

 private:
  Map<std::string, Value> values_;
};

// Values in a row, shared like a Dictionary: what a list in a text of JSON becomes.
class List : public Object {
 public:
  List() = default;
  List(std::initializer_list<Value> values) : values(values) {}

  std::vector<Value> values;
};

}  // namespace engine

using engine::Dictionary;
