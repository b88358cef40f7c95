#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Field.h"
#include "engine/objects/Value.h"

namespace engine {

class EnumTable;
class JsonNode;

// Reads fields from JSON. Where it meets something that only its user knows (other objects, listeners), it
// asks.
class FieldReader {
 public:
  virtual ~FieldReader() = default;

  // Sets the fields that the members of an object name. A record may also be a list: the values of its fields
  // in the order of their description. The holder is an Object, or a struct that describes itself.
  void ReadFields(void* holder, const Type& type, const JsonNode& node);
  void Read(void* field, const FieldKind& kind, const JsonNode& node);
  // A value for a parameter.
  Value ReadValue(const detail::ValueKind& kind, const JsonNode& node);

  // The class of that name that is the wanted one, or derives from it, and can be made; else says why there
  // is none.
  static const Type* FindClass(std::string_view name, const std::type_info& wanted, std::string& problem);

 protected:
  // Something is wrong with a value, or with the key before it.
  virtual void Report(const JsonNode& node, std::string problem) = 0;
  virtual void ReportKey(const JsonNode& node, std::string problem) = 0;
  // A reference to something that doesn't stand in place.
  virtual void ReadReference(void* reference, const FieldKind& kind, const JsonNode& node) = 0;
  virtual void ReadListeners(EventBase& event, const FieldKind& kind, const JsonNode& node) = 0;
  // A reference, list or map has lost what it held before.
  virtual void NoteEmptied(void*, const FieldKind&) {}
  // Something whose class has rules is being read.
  virtual void NoteRules(void*, const Type&, const JsonNode&) {}

 private:
  void ReadList(void* list, const FieldKind& kind, const JsonNode& node);
  void ReadMap(void* map, const FieldKind& kind, const JsonNode& node);
  void ReadFieldsInOrder(void* holder, const Type& type, const JsonNode& node);
  void ReadPlain(void* field, const detail::ValueKind& kind, const JsonNode& node);
  void ReadEnum(void* field, const EnumTable& table, const JsonNode& node);
  // The numbers of a vector, a colour and so on.
  void ReadNumbers(float* numbers, ValueForm form, const JsonNode& node);
  void ReadNumberList(float* numbers, ValueForm form, const JsonNode& node);
  void ReadNamedParts(float* numbers, ValueForm form, const JsonNode& node);
  void ReadRecord(void* reference, const FieldKind& kind, const JsonNode& node);
  void ReadLayers(int32_t& mask, const JsonNode& node);
  void ReadNamedNumber(int32_t& number, const JsonNode& node);
  void ReadCurve(Curve& curve, const JsonNode& node);
  void ReportWanted(std::string_view wanted, const JsonNode& node);
};

}  // namespace engine
