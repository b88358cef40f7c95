#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

// A bag of values for a view: some in a row, read by type, and some under names. It travels as one value of a
// payload and is shared by all who hold it.
//
//   UTParams* bag = UTParams::New(page)->AddByID("TextSize", 34);
//   int32_t size = bag->GetByID<int32_t>("TextSize");
class UTParams : public engine::Object {
 public:
  using Named = std::vector<std::pair<Value, Value>>;
  template <class T>
  using List = std::vector<std::conditional_t<engine::detail::isObjectType<T>, Ref<T>, T>>;

  // An `empty` bag is a placeholder: it takes no write but Add, which makes it a normal one, and ID.
  explicit UTParams(bool empty = false) : empty_(empty) {}
  template <class... V>
  static UTParams* New(const V&... values) {
    return engine::New<UTParams>()->Add(values...);
  }
  // A new one each time.
  static UTParams* Empty();
  UTParams* Clone() const { return New()->Merge(this); }

  // Appends all that isn't none. Of another bag it takes the values and the named entries.
  template <class... V>
  UTParams* Add(const V&... values) {
    empty_ = false;
    (Append(Value(values)), ...);
    return this;
  }
  template <class... V>
  UTParams* AddIf(bool condition, const V&... values) {
    return condition ? Add(values...) : this;
  }
  UTParams* AddByID(const Value& id, Value value);
  // In place of all values that are exactly a T, at the end of the row.
  template <class T>
  UTParams* Set(const Value::Read<T>& value) {
    if (empty_) return this;
    std::erase_if(param_, [](const Value& old) { return IsOfClass<T>(old, false); });
    return Add(value);
  }
  UTParams* ID(Value id);
  UTParams* MergeID(const UTParams* other);
  UTParams* MergeNamed(const UTParams* other);
  // Its ID, its named entries and its values.
  UTParams* Merge(const UTParams* other);

  // The row of values.
  int32_t Count() const { return static_cast<int32_t>(param_.size()); }
  Params GetParam() const;
  Value GetAt(int32_t index = 0) const { return index >= 0 && index < Count() ? param_[index] : Value(); }
  // The names of their types, each once.
  std::vector<std::string> GetTypes() const;
  std::string GetTypeAt(int32_t index = 0) const;
  // Those that are a T; Value stands for anything. With `searchBaseTypes` a value is listed once for each
  // class from its own upwards that is a T: an object whose class derives from T directly, twice.
  template <class T>
  List<T> GetList(bool searchBaseTypes = true) const {
    List<T> found;
    for (const Value& value : param_) {
      for (int32_t i = Matches<T>(value, searchBaseTypes); i > 0; i--) found.push_back(value.Get<T>());
    }
    return found;
  }
  // The entry of that list; else `def`, if that is exactly a T.
  template <class T>
  Value::Read<T> Get(int32_t index = 0, const Value& def = {}, bool searchBaseTypes = true) const {
    const List<T> found = GetList<T>(searchBaseTypes);
    if (index < 0 || static_cast<size_t>(index) >= found.size()) return Exactly<T>(def);
    return found[index];
  }
  template <class T>
  Value::Read<T> GetLast(bool searchBaseTypes = true) const {
    const List<T> found = GetList<T>(searchBaseTypes);
    if (found.empty()) return {};
    return found.back();
  }
  template <class T>
  bool Contains(bool searchBaseTypes = true) const {
    return !GetList<T>(searchBaseTypes).empty();
  }
  template <class T>
  bool ContainsValue(const Value::Read<T>& value, bool searchBaseTypes = false) const {
    const List<T> found = GetList<T>(searchBaseTypes);
    return std::find(found.begin(), found.end(), value) != found.end();
  }
  bool _bool() const { return Get<bool>(); }
  std::string _string() const { return Get<std::string>(); }
  int32_t _int() const { return Get<int32_t>(); }
  float _float() const { return Get<float>(); }
  engine::Vector2 _vector2() const { return Get<engine::Vector2>(); }
  engine::Vector3 _vector3() const { return Get<engine::Vector3>(); }
  engine::Vector4 _vector4() const { return Get<engine::Vector4>(); }

  // Named entries. They are read as their own class or a base class, never as an interface; what is missing
  // or something else is a warning of the toolkit's log.
  Named& NamedParam() { return namedParam_; }
  bool ContainsByID(const Value& id) const { return !empty_ && Find(id); }
  template <class T>
  Value::Read<T> GetByID(const Value& id, const Value& def = {}, bool searchBaseTypes = true) const {
    Value::Read<T> found{};
    return !empty_ && TryGetByID<T>(id, found, searchBaseTypes) ? found : Exactly<T>(def);
  }
  template <class T>
  bool TryGetByID(const Value& id, Value::Read<T>& res, bool searchBaseTypes = true) const {
    const Value* value = Find(id);
    const bool passes = value && IsOfClass<T>(*value, searchBaseTypes);
    if (!passes) ReportNamed(id, Value::TypeNameOf<T>());
    res = passes ? value->Get<T>() : Value::Read<T>();
    return passes;
  }

  bool HasID() const { return !id_.IsNone(); }
  template <class T>
  Value::Read<T> GetID() const {
    if (HasID() && !IsOfClass<T>(id_, false)) ReportID(Value::TypeNameOf<T>());
    return Exactly<T>(id_);
  }

  std::string ToString() override;

 private:
  template <class T>
  static int32_t Matches(const Value& value, bool searchBaseTypes) {
    if constexpr (std::is_same_v<T, Value>) {
      return searchBaseTypes ? CountLevels(value) : 1;
    } else if constexpr (engine::detail::isObjectType<T>) {
      const int32_t levels = CountClasses(value, typeid(T));
      return searchBaseTypes ? levels : std::min(levels, 1);
    } else {
      return value.Counts<T>();
    }
  }
  template <class T>
  static bool IsOfClass(const Value& value, bool searchBaseTypes) {
    if constexpr (engine::detail::isObjectType<T>) {
      return IsOfClass(value, typeid(T), searchBaseTypes);
    } else {
      return !std::is_same_v<T, Value> && value.Counts<T>();
    }
  }
  template <class T>
  static Value::Read<T> Exactly(const Value& value) {
    return IsOfClass<T>(value, false) ? value.Get<T>() : Value::Read<T>();
  }
  // How many types lie between the value and "anything", its own included; and how many of them are `wanted`.
  static int32_t CountLevels(const Value& value);
  static int32_t CountClasses(const Value& value, const std::type_info& wanted);
  static bool IsOfClass(const Value& value, const std::type_info& wanted, bool searchBaseTypes);

  void Append(const Value& value);
  void AppendValuesOf(const UTParams* other);
  const Value* Find(const Value& id) const;
  void ReportNamed(const Value& id, const std::string& wanted) const;
  void ReportID(const std::string& wanted) const;

  bool empty_;
  Value id_;
  std::vector<Value> param_;
  Named namedParam_;
};

class UTParamsEmpty : public UTParams {
 public:
  UTParamsEmpty() : UTParams(true) {}
};

}  // namespace Morvik
