/*
 * Turns the described fields of an object into compact JSON, or into text for people. Both walks
 * follow the field table of a type, branch on the shape of a field and call themselves again for
 * elements and nested structs. The JSON walk appends to one string and keeps a stack of the
 * records that it is inside, so that records referring back to each other come to an end. The text
 * walk keeps no state and asks the target of a reference for its own text instead of entering it.
 */
#include "engine/content/Fields.h"

#include <algorithm>

#include "engine/content/Asset.h"
#include "engine/content/NumbersOf.h"
#include "engine/files/Json.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// Text is copied as a string; other forms are built from the raw bytes of the field.
Value ToValue(const void* field, const FieldKind& kind) {
  if (kind.value->form == ValueForm::Text) return *static_cast<const std::string*>(field);
  return Value::FromBytes(*kind.value, field, kind.bytes);
}

// The accessor takes a mutable list. The callers here only read through the pointer that it gives.
void* ElementOf(const void* list, const FieldKind& kind, size_t place) {
  return kind.at(const_cast<void*>(list), place);
}

class FieldWriter {
 public:
  std::string json;

  // Says of which class the record is unless that is the one a reader expects.
  void WriteRecord(Object* record, const Type* expected = nullptr) {
    // These two go to the general JSON writer whole, without a class name and without a place on
    // the stack.
    if (As<Dictionary>(record) || As<List>(record)) {
      json += Json::Write(record, Json::Compact);
      return;
    }
    // The record must be on the stack before its fields are written, or a field that leads back to
    // it would start it again without end. It leaves the stack afterwards, so a record that two
    // fields share is written out twice.
    open_.push_back(record);
    WriteFields(record, record->ObjectType(), expected && expected != &record->ObjectType());
    open_.pop_back();
  }

 private:
  std::vector<Object*> open_;  // records that are being written, each held by the one before

  void WriteFields(const void* holder, const Type& type, bool withClass = false) {
    json += '{';
    if (withClass) {
      json += "\"class\":";
      Json::AppendText(json, type.Name());
    }
    // An event, or a reference that would be null, leaves out its key too. In lists and maps such
    // a reference stays as null, which keeps the places of the others.
    for (const Field& field : type.Fields()) {
      const void* place = field.In(holder);
      if (field.kind->shape == FieldKind::Event) continue;
      if (field.kind->shape == FieldKind::Reference && !IsWritten(field.kind->get(place))) continue;
      // Right after the opening brace no comma is due. A class name or an earlier field has ended
      // the text with something else.
      if (json.back() != '{') json += ',';
      Json::AppendText(json, field.name);
      json += ':';
      Write(place, *field.kind);
    }
    json += '}';
  }

  // Records may refer back to those that hold them.
  bool IsWritten(Object* target) const {
    // If A refers to B and B back to A, writing A gives B without its field for A.
    return target && !As<SceneObject>(target) && !As<Component>(target) &&
           std::find(open_.begin(), open_.end(), target) == open_.end();
  }

  void Write(const void* field, const FieldKind& kind) {
    switch (kind.shape) {
      case FieldKind::Plain:
        // Forms that don't consist of numbers have a count of 0 and take the other branch. A
        // Vector3 has 3, and its field is read as three floats in a row.
        if (const size_t count = NumbersOf(kind.value->form).size()) {
          WriteList(count, [&](size_t i) { Json::AppendReal(json, static_cast<const float*>(field)[i]); });
        } else {
          json += Json::Write(ToValue(field, kind));
        }
        break;
      case FieldKind::Reference:
        WriteReference(kind.get(field), kind.table());
        break;
      case FieldKind::List:
        // A map has the shape of a list too; its key kind tells them apart.
        if (kind.key) return WriteMap(field, kind);
        WriteList(kind.size(field), [&](size_t i) { Write(ElementOf(field, kind, i), *kind.element); });
        break;
      case FieldKind::Record:
        WriteFields(field, kind.table());
        break;
      case FieldKind::Curve: {
        const std::vector<Curve::Key>& keys = static_cast<const Curve*>(field)->Keys();
        WriteList(keys.size(), [&](size_t i) {
          // A key of a curve becomes a list of four: time, value, in, out.
          const float numbers[] = {keys[i].time, keys[i].value, keys[i].in, keys[i].out};
          WriteList(4, [&](size_t n) { Json::AppendReal(json, numbers[n]); });
        });
        break;
      }
      // Reached just for events inside lists or maps, since WriteFields passes over those that are
      // fields.
      case FieldKind::Event:
        json += "null";
    }
  }

  void WriteMap(const void* map, const FieldKind& kind) {
    json += '{';
    for (size_t i = 0; i < kind.size(map); i++) {
      if (i > 0) json += ',';
      // JSON allows only text as a key, so a number 3 becomes "3".
      Json::AppendText(json, kind.keyAt(map, i).ToText());
      json += ':';
      Write(ElementOf(map, kind, i), *kind.element);
    }
    json += '}';
  }

  void WriteReference(Object* target, const Type& expected) {
    // Checked again because elements of lists and maps come here without the check in WriteFields.
    if (!IsWritten(target)) {
      json += "null";
    } else if (const auto* asset = As<Asset>(target)) {
      Json::AppendText(json, asset->path);
    } else {
      WriteRecord(target, &expected);
    }
  }

  template <class WriteElement>
  void WriteList(size_t count, WriteElement writeElement) {
    json += '[';
    for (size_t i = 0; i < count; i++) {
      if (i > 0) json += ',';
      writeElement(i);
    }
    json += ']';
  }
};

// Declared ahead, as TextOfAll and TextOf call each other.
std::string TextOf(const void* field, const FieldKind& kind);

std::string TextOfAll(const void* holder, const Type& type) {
  std::string text = "{";
  for (const Field& field : type.Fields()) {
    if (text.size() > 1) text += ", ";
    text += field.name + ": " + TextOf(field.In(holder), *field.kind);
  }
  return text + "}";
}

std::string TextOf(const void* field, const FieldKind& kind) {
  switch (kind.shape) {
    case FieldKind::Plain:
      return ToValue(field, kind).ToText();
    case FieldKind::Reference: {
      Object* target = kind.get(field);
      return target ? target->ToString() : "none";
    }
    case FieldKind::List: {
      std::vector<std::string> elements;
      for (size_t i = 0; i < kind.size(field); i++) {
        const std::string key = kind.key ? kind.keyAt(field, i).ToText() + ": " : "";
        elements.push_back(key + TextOf(ElementOf(field, kind, i), *kind.element));
      }
      return "[" + Text::Join(elements, ", ") + "]";
    }
    case FieldKind::Record:
      return TextOfAll(field, kind.table());
    case FieldKind::Event:
      return Text::Format("{0} authored listeners",
                          kind.event(const_cast<void*>(field))->AuthoredListeners().size());
    case FieldKind::Curve:
      return Text::Format("a curve until {0}", static_cast<const Curve*>(field)->End());
  }
  return {};
}

}  // namespace

std::string Fields::ToJson(Object* object) {
  FieldWriter writer;
  writer.WriteRecord(object);
  // A member of a local isn't moved by itself on return, so without the move the text would be
  // copied.
  return std::move(writer.json);
}

std::string Fields::ToText(Object* object) {
  return std::string(object->ObjectType().ShortName()) + " " + TextOfAll(object, object->ObjectType());
}

std::string Fields::ToText(Object* object, const Field& field) {
  return TextOf(field.In(object), *field.kind);
}

}  // namespace engine
