/*
 * Keeps a value as a pointer to its kind and 32 bytes of room. Copies, moves, destruction and
 * comparison go through the kind's functions; where it has none for copying or moving, the bytes
 * themselves are copied. Conversions switch on the form, and ToText falls back on TypeName. A null
 * kind means none, and its room is never read.
 */
#include "engine/objects/Value.h"

#include "engine/objects/Params.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace engine {

using detail::HeldObject;
using detail::kindOf;

Value::Value(const Params& parameters) : kind_(&kindOf<Params>) {
  new (room_) detail::Stored<Params>(std::make_shared<const Params>(parameters));
}

// The source keeps its kind, so its destructor still runs on what the move left behind.
Value::Value(Value&& other) noexcept : kind_(other.kind_) {
  if (kind_ && kind_->move) {
    kind_->move(room_, other.room_);
  } else {
    CopyRoom(other);
  }
}

// Only for kinds without a copy function, and size must not exceed the 32 bytes of the room.
Value Value::FromBytes(const detail::ValueKind& kind, const void* bytes, size_t size) {
  Value value;
  value.kind_ = &kind;
  std::memcpy(value.room_, bytes, size);
  return value;
}

Value& Value::operator=(const Value& other) {
  if (this == &other) return *this;
  // Copying first leaves this value as it was if the copy throws; the move after it can't throw.
  Value copy(other);
  return *this = std::move(copy);
}

Value& Value::operator=(Value&& other) noexcept {
  if (this == &other) return *this;
  // The check above keeps a self-move from destroying what it is about to read.
  this->~Value();
  return *new (this) Value(std::move(other));
}

void Value::Hold(Object* object) {
  kind_ = &kindOf<HeldObject>;
  new (room_) HeldObject{object, detail::ClassKey(object), &typeid(*object)};
}

std::optional<double> Value::Number() const {
  if (Form() == ValueForm::Float) return Get<float>();
  if (Form() == ValueForm::Double) return Get<double>();
  // Enumerations are kept out here, since Integer would give their number.
  const std::optional<int64_t> whole = Form() == ValueForm::Enum ? std::nullopt : Integer();
  return whole ? std::optional(static_cast<double>(*whole)) : std::nullopt;
}

std::optional<int64_t> Value::Integer() const {
  switch (Form()) {
    case ValueForm::Byte:
      return Get<uint8_t>();
    case ValueForm::Int:
      return Get<int32_t>();
    case ValueForm::Long:
      return Get<int64_t>();
    case ValueForm::Enum: {
      if (!kind_->enumeration) return std::nullopt;
      const EnumTable& table = kind_->enumeration();
      int64_t value = 0;
      std::memcpy(&value, room_, table.Size());
      if (table.IsSigned() && table.Size() < 8) {
        // The copy leaves the upper bytes zero, so the sign must be spread: -2 in one byte reads
        // as 254, and shifting left by 56 and back gives -2.
        int unused = 64 - 8 * table.Size();
        value = static_cast<int64_t>(static_cast<uint64_t>(value) << unused) >> unused;
      }
      return value;
    }
    default:
      return std::nullopt;
  }
}

std::string Value::ToText() const {
  switch (Form()) {
    case ValueForm::None:
      return {};
    case ValueForm::Bool:
      return Get<bool>() ? "True" : "False";
    case ValueForm::Byte:
    case ValueForm::Int:
    case ValueForm::Long:
      return std::to_string(*Integer());
    case ValueForm::Float:
      return engine::ToText(Get<float>());
    case ValueForm::Double:
      return engine::ToText(Get<double>());
    case ValueForm::Text:
      return Get<std::string>();
    case ValueForm::Enum:
      if (kind_->enumeration) return kind_->enumeration().ToText(*Integer());
      break;
    case ValueForm::Vector2:
      return engine::ToText(Get<Vector2>());
    case ValueForm::Vector3:
      return engine::ToText(Get<Vector3>());
    case ValueForm::Vector4:
      return engine::ToText(Get<Vector4>());
    case ValueForm::Quaternion:
      return engine::ToText(Get<Quaternion>());
    case ValueForm::Color:
      return engine::ToText(Get<Color>());
    case ValueForm::Rect:
      return engine::ToText(Get<Rect>());
    case ValueForm::Object: {
      Object* object = Held().target.Reach();
      return object ? object->ToString() : std::string();
    }
    default:
      break;
  }
  return TypeName();
}

std::string Value::TypeName() const {
  if (!kind_) return {};
  // For an object the kind's own type is just HeldObject, so the class recorded by Hold is named
  // instead.
  return NameOf(Form(), Form() == ValueForm::Object ? *Held().type : *kind_->type);
}

std::string Value::NameOf(ValueForm form, const std::type_info& type) {
  switch (form) {
    case ValueForm::Byte:
      return "uint8";
    case ValueForm::Int:
      return "int32";
    case ValueForm::Long:
      return "int64";
    case ValueForm::Text:
      return "text";
    default:
      return Type::NameOf(type);
  }
}

bool Value::operator==(const Value& other) const {
  // Kinds compare by address, so an int32 1 differs from an int64 1, while two nones are equal.
  if (kind_ != other.kind_) return false;
  return !kind_ || (kind_->equal && kind_->equal(room_, other.room_));
}

void Value::RaiseInvalidCast(const std::type_info& wanted) const {
  throw InvalidCast("A " + TypeName() + " is not a " + Type::NameOf(wanted));
}

}  // namespace engine
