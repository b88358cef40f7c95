#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Cast.h"
#include "engine/objects/Field.h"
#include "engine/objects/Object.h"

namespace engine {

// What the table of a class makes possible for each of its objects: its described fields as text, from text,
// and copied. The work, by kind of field, stands in FieldReader.cpp, FieldWriter.cpp and FieldCopier.cpp.
class Fields {
 public:
  // Compact JSON. Enumerations are numbers, assets their paths; scene objects and components, which no text
  // can hold, are null.
  static std::string ToJson(Object* object);
  // Sets the fields that the text names. Returns what is wrong with the text, one fault a line, or nothing.
  // All that is right is read even then.
  static std::string FromJson(Object* object, std::string_view text);

  // For people: "Crane {speed: 2, title: Hook}", and the value of one field.
  static std::string ToText(Object* object);
  static std::string ToText(Object* object, const Field& field);

  // An independent copy of a record and of all records that it refers to. Scene objects and assets are
  // shared.
  template <class T>
  static T* DeepCopy(T* record) {
    return As<T>(CopyOf(detail::ObjectOf(record)));
  }

  // Makes the records that an authored object refers to and doesn't have yet: there, such a reference is
  // never none.
  static void MakeRecords(Object* object);
  // Empties all references and lists: for objects that hold each other in a ring.
  static void ClearReferences(Object* object);

 private:
  static Object* CopyOf(Object* record);
};

}  // namespace engine
