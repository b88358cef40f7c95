#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/objects/Dictionary.h"

namespace engine {
struct Field;
}

namespace Morvik {

// The stored form of a record, listed once for writing and for reading:
//
//   void DataRoom::Keys(RecordKeys& keys) {
//     Data::Keys(keys);
//     keys("bought", bought_);
//   }
//
// References describe their fields anyway: there, `type.Stored` says the same, and Keys has only the rest.
//
// A key that is missing, or holds something else, gives its field the zero value and a warning.
class RecordKeys {
 public:
  enum Direction : bool { Writing, Reading };

  RecordKeys(Dictionary* dictionary, Direction direction) : dictionary(dictionary), direction_(direction) {}

  // For what the operations below can't say.
  Dictionary* const dictionary;
  bool IsReading() const { return direction_ == Reading; }

  void operator()(std::string_view key, std::string& field);
  void operator()(std::string_view key, bool& field);
  // Whole numbers and enumerations are stored as int64, real ones as double; any number reads as a real one.
  void operator()(std::string_view key, int64_t& field);
  void operator()(std::string_view key, int32_t& field) { StoreAs<int64_t>(key, field); }
  template <class E>
  requires std::is_enum_v<E>
  void operator()(std::string_view key, E& field) { StoreAs<int64_t>(key, field); }
  void operator()(std::string_view key, double& field);
  void operator()(std::string_view key, float& field) { StoreAs<double>(key, field); }
  // As {"x", "y", "z"}.
  void operator()(std::string_view key, engine::Vector3& field);
  // A record or a collection inside this one. It reads in place, and is made first if there is none.
  template <class T>
  void operator()(std::string_view key, Ref<T>& field) {
    if constexpr (std::is_default_constructible_v<T>) {
      if (IsReading() && !field) field = New<T>();
    }
    Record(key, field.Get());
  }

  // All fields that the class of the record describes as stored, those of its bases first.
  void Fields(engine::Object* record);
  // A key that is never read back.
  void Write(std::string_view key, Value value);
  // The dictionary that stands under a key of the one being read.
  Dictionary* Inner(std::string_view key);

 private:
  template <class Stored, class F>
  void StoreAs(std::string_view key, F& field) {
    auto stored = static_cast<Stored>(field);
    (*this)(key, stored);
    field = static_cast<F>(stored);
  }
  template <class T>
  void Exactly(std::string_view key, T& field);
  template <class T>
  void Record(std::string_view key, T* record) {
    if (!IsReading()) return Write(key, record ? record->Serialize() : nullptr);
    if (Dictionary* inner = Inner(key); inner && record) record->Deserealize(inner);
  }
  void Field(const engine::Field& field, void* place);
  void RecordField(const engine::Field& field, void* place);

  Direction direction_;
};

}  // namespace Morvik
