/*
 * Reads authored JSON into the fields of objects, guided by the field table of their type.
 * ReadFields matches the members of a node to fields, Read chooses by the shape of the field, and
 * the methods it calls store a value or report a problem at the node and return, so that one pass
 * can gather several problems. Derived classes supply what depends on the source of the text: how
 * to report, to follow a path and to read listeners. TextReader does so for a text that stands
 * alone, and Fields::FromJson runs it. Records must be made before their fields are read, which
 * MakeRecords does.
 */
#include "engine/content/FieldReader.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>
#include <span>

#include "engine/content/Fields.h"
#include "engine/content/FloatRange.h"
#include "engine/content/Layers.h"
#include "engine/content/NamedNumbers.h"
#include "engine/content/NumbersOf.h"
#include "engine/content/Palette.h"
#include "engine/content/Resources.h"
#include "engine/files/Json.h"
#include "engine/files/JsonTree.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// The classes whose records are being made, to stop where one holds another of its own class.
struct MakingChain {
  const Type* type;
  // The outer links lie in the calls of MakeRecords that are still running, so a chain must not be
  // kept beyond them.
  const MakingChain* outer;

  bool Contains(const Type& other) const { return type == &other || (outer && outer->Contains(other)); }
};

// Fills the empty references to own records, in depth. If A holds a B and B holds an A, the A gets
// its B, but the reference in that B stays empty, because A is already in the chain. Records that
// exist are left as they are and not entered.
void MakeRecords(void* holder, const Type& type, const MakingChain& chain) {
  for (const Field& field : type.OwnRecords()) {
    void* reference = field.In(holder);
    const Type& wanted = field.kind->table();
    if (field.kind->get(reference) || chain.Contains(wanted)) continue;
    Object* record = wanted.New();
    field.kind->set(reference, record);
    MakeRecords(record, wanted, {&wanted, &chain});
  }
}

// Fields from a text that stands for itself: it can refer to assets, but to no scene objects.
class TextReader : public FieldReader {
 public:
  // The tree is held by reference and must outlive the reader.
  explicit TextReader(const JsonTree& tree) : tree_(tree) {}
  std::string problems;

 protected:
  void Report(const JsonNode& node, std::string problem) override { Add(tree_.PlaceOf(node), problem); }
  void ReportKey(const JsonNode& node, std::string problem) override { Add(tree_.PlaceOfKey(node), problem); }
  void ReadReference(void* reference, const FieldKind& kind, const JsonNode& node) override {
    const std::string path(node.AsText());
    const Type& wanted = kind.table();
    Object* found = Client::Current().Of<Resources>().Find(path, wanted.Info());
    // A scene object counts as not found, and so does an object that the field refuses. The short
    // circuit keeps the field untouched in the first two cases.
    if (!found || As<SceneObject>(found) || !kind.set(reference, found)) {
      Report(node, Text::Format("There is no {0} \"{1}\"", wanted.ShortName(), path));
    }
  }
  // Listeners are passed over without a report.
  void ReadListeners(EventBase&, const FieldKind&, const JsonNode&) override {}

 private:
  const JsonTree& tree_;

  void Add(JsonTree::Place place, const std::string& problem) {
    if (!problems.empty()) problems += '\n';
    problems += Text::Format("{0}:{1}: {2}", place.line, place.column, problem);
  }
};

// Lists and objects are named by their kind, since written out they could be of any length.
std::string Describe(const JsonNode& node) {
  switch (node.GetKind()) {
    case JsonNode::List:
      return "a list";
    case JsonNode::Object:
      return "an object in braces";
    default:
      return Json::Write(Json::ToValue(node));
  }
}

// Also the names of the numbers that JSON can't write.
std::optional<double> NumberOf(const JsonNode& node) {
  // A double holds whole numbers exactly up to 2^53. StoreWhole doesn't come through here and so
  // keeps all 64 bits.
  if (node.Is(JsonNode::Whole)) return static_cast<double>(node.AsWhole());
  if (node.Is(JsonNode::Real)) return node.AsReal();
  if (!node.Is(JsonNode::Text)) return {};
  constexpr double infinity = std::numeric_limits<double>::infinity();
  if (node.AsText() == "Infinity") return infinity;
  if (node.AsText() == "-Infinity") return -infinity;
  if (node.AsText() == "NaN") return std::numeric_limits<double>::quiet_NaN();
  return {};
}

// What could stand there, for those who mistyped it or don't know the names yet.
template <class Named>
std::string NamesOf(const Named& things) {
  constexpr size_t most = 40;
  std::string names;
  // One step beyond the limit writes the dots: 40 things give 40 names, 41 give 40 names and
  // "...".
  for (size_t i = 0; i < things.size() && i <= most; i++) {
    if (i > 0) names += ", ";
    names += i < most ? things[i].name : "...";
  }
  return names;
}

template <class T>
bool StoreWhole(void* field, const JsonNode& node) {
  if (!node.Is(JsonNode::Whole)) return false;
  const int64_t value = node.AsWhole();
  // Out of range, the field stays as it was: 256 for a uint8_t returns false instead of wrapping
  // to 0.
  if (value < std::numeric_limits<T>::min() || value > std::numeric_limits<T>::max()) return false;
  *static_cast<T*>(field) = static_cast<T>(value);
  return true;
}

// Most authors keep to the order of the fields, so it is looked for from `next` on, and then from the front.
// For an unknown name, the number of the fields.
size_t PlaceOfField(const std::vector<Field>& fields, std::string_view name, size_t next) {
  const auto isNamed = [&](const Field& field) { return field.name == name; };
  // Needs `next` to be at most the number of fields; ReadFields passes the last place found plus
  // one, which keeps to that.
  const auto begin = fields.begin(), middle = begin + static_cast<ptrdiff_t>(next);
  auto found = std::find_if(middle, fields.end(), isNamed);
  if (found == fields.end()) {
    // With the fields a, b, c, d and `next` 2, "b" isn't found among c and d, then turns up here
    // at place 1. The part already searched isn't searched again.
    found = std::find_if(begin, middle, isNamed);
    if (found == middle) return fields.size();
  }
  return static_cast<size_t>(found - begin);
}

// Among the first `count` records of a list, the reference to the one with the "id" that the node has.
void* FindNamesake(void* list, const FieldKind& kind, size_t count, const JsonNode& node) {
  // Without inherited records there is nothing to match, and the lookup of the "id" is spared.
  const JsonNode* id = count > 0 && node.Is(JsonNode::Object) ? node.Find("id") : nullptr;
  if (!id || !id->Is(JsonNode::Text)) return nullptr;
  for (size_t i = 0; i < count; i++) {
    Object* record = kind.element->get(kind.at(list, i));
    const Field* field = record ? record->ObjectType().FindField("id") : nullptr;
    // The cast below holds for a std::string alone, so records whose "id" has another type are
    // passed over.
    if (!field || *field->kind->type != typeid(std::string)) continue;
    if (*static_cast<std::string*>(field->In(record)) == id->AsText()) return kind.at(list, i);
  }
  return nullptr;
}

// None when the text is no key of that kind.
Value KeyOf(const detail::ValueKind& kind, std::string_view text) {
  if (kind.form == ValueForm::Text) return std::string(text);
  std::optional<int64_t> number = Text::ParseInt32(text);
  // For an enumeration its own Parse decides, and the number read above is dropped, even where
  // there was one.
  if (kind.enumeration) number = kind.enumeration().Parse(text);
  return number ? Value::FromBytes(kind, &*number, sizeof *number) : Value();
}

}  // namespace

// `wanted` opens the sentence, so callers pass it with a capital: "A list belongs here, not true".
void FieldReader::ReportWanted(std::string_view wanted, const JsonNode& node) {
  Report(node, Text::Format("{0} belongs here, not {1}", wanted, Describe(node)));
}

void FieldReader::ReadFields(void* holder, const Type& type, const JsonNode& node) {
  const std::vector<Field>& fields = type.Fields();
  // Comes before the node is checked, so the holder is noted even if its node is refused below.
  NoteRules(holder, type, node);
  if (node.Is(JsonNode::List)) return ReadFieldsInOrder(holder, type, node);
  if (!node.Is(JsonNode::Object))
    return ReportWanted("The fields of a " + std::string(type.ShortName()), node);
  size_t next = 0;
  uint64_t read = 0;  // a bit for each of the first fields
  for (const JsonNode& member : node) {
    const size_t place = PlaceOfField(fields, member.Key(), next);
    if (place == fields.size()) {
      // "class" is passed over because ReadRecord has read it from this same node. For components
      // it is "template" that passes, and "class" is reported as unknown.
      if (member.Key() != (type.IsA(typeid(Component)) ? "template" : "class")) {
        ReportKey(member, Text::Format("{0} has no field \"{1}\", but: {2}", type.ShortName(), member.Key(),
                                       NamesOf(fields)));
      }
      continue;
    }
    // Moves on even when the member turns out to be a repetition, as the search starts from the
    // last name seen.
    next = place + 1;
    // Shifting a 64-bit number by 64 or more is undefined, so fields from place 64 on get no bit
    // and aren't checked for repetition.
    const uint64_t bit = place < 64 ? uint64_t{1} << place : 0;
    if (read & bit) {
      ReportKey(member, Text::Format("\"{0}\" stands here twice", member.Key()));
      // The first of two stays in force.
      continue;
    }
    read |= bit;
    Read(fields[place].In(holder), *fields[place].kind, member);
  }
}

void FieldReader::ReadFieldsInOrder(void* holder, const Type& type, const JsonNode& node) {
  const std::vector<Field>& fields = type.Fields();
  // Fewer elements than fields are fine, and the fields left over keep their values. With more,
  // `field` would run past the end, so nothing is read at all.
  if (node.Count() > fields.size())
    return Report(node, Text::Format("{0} has only {1} fields", type.ShortName(), fields.size()));
  auto field = fields.begin();
  for (const JsonNode& element : node) {
    Read(field->In(holder), *field->kind, element);
    ++field;
  }
}

void FieldReader::Read(void* field, const FieldKind& kind, const JsonNode& node) {
  switch (kind.shape) {
    case FieldKind::Plain:
      return ReadPlain(field, *kind.value, node);
    case FieldKind::Reference:
      if (node.Is(JsonNode::Null)) {
        // A record that each object of the class has stays as it is.
        if (kind.target == FieldKind::ToRecord && kind.table().CanMake()) return;
        // Cleared on purpose. The note tells this null from that of a reference that was never
        // set.
        kind.set(field, nullptr);
        return NoteEmptied(field, kind);
      }
      // For a record a text is a path, and what isn't a text describes the record itself. For
      // other targets an object in braces goes the same way, and ReadRecord refuses it unless the
      // field owns an object of no particular kind.
      if ((kind.target == FieldKind::ToRecord && !node.Is(JsonNode::Text)) || node.Is(JsonNode::Object))
        return ReadRecord(field, kind, node);
      if (!node.Is(JsonNode::Text)) return ReportWanted("A path", node);
      return ReadReference(field, kind, node);
    case FieldKind::List:
      return kind.key ? ReadMap(field, kind, node) : ReadList(field, kind, node);
    case FieldKind::Record: {
      const Type& type = kind.table();
      // A lone number may stand for a whole FloatRange, so this comes before ReadFields, which
      // would refuse it.
      if (const std::optional<double> number = NumberOf(node); number && type.Info() == typeid(FloatRange)) {
        *static_cast<FloatRange*>(field) = static_cast<float>(*number);
        return;
      }
      // Done first because a null in the text leaves such a record as it is: made later or not at
      // all, it would be missing.
      if (!type.OwnRecords().empty()) MakeRecords(field, type, {&type, nullptr});
      return ReadFields(field, type, node);
    }
    case FieldKind::Event:
      return ReadListeners(*kind.event(field), kind, node);
    case FieldKind::Curve:
      return ReadCurve(*static_cast<Curve*>(field), node);
  }
}

void FieldReader::ReadList(void* list, const FieldKind& kind, const JsonNode& node) {
  if (!node.Is(JsonNode::List)) return ReportWanted("A list", node);
  auto element = node.begin();
  // The count is checked first, since an empty list has no element to look at. A leading "..."
  // keeps the inherited elements and adds to them.
  const bool goesOn = node.Count() > 0 && (*element).AsText() == "...";
  if (goesOn) {
    ++element;
  } else {
    kind.resize(list, 0);  // of a list that is overridden, nothing stays
    NoteEmptied(list, kind);
  }
  // Zero for an overridden list, in which case FindNamesake finds nothing and all elements are
  // new.
  const size_t inherited = kind.size(list);
  const FieldKind& item = *kind.element;
  const bool holdsRecords = item.shape == FieldKind::Reference && item.target == FieldKind::ToRecord;
  size_t place = inherited;
  // Given its greatest possible size before the first element is read, so that no element moves
  // while references in it may wait to be set. The "..." itself takes no place.
  kind.resize(list, inherited + node.Count() - goesOn);
  for (; element != node.end(); ++element) {
    // A record with the "id" of an inherited one changes that one instead of being added.
    void* namesake = holdsRecords ? FindNamesake(list, kind, inherited, *element) : nullptr;
    Read(namesake ? namesake : kind.at(list, place), item, *element);
    // A faulty record leaves no hole, over which the code would stumble. One named by a path is set later.
    const bool isInPlace = !(*element).Is(JsonNode::Null) && !(*element).Is(JsonNode::Text);
    // Also true after a namesake, as the slot at `place` is then still empty. With "a" and "b"
    // inherited and "...", "b", "c" as records in the text, the list has 4 slots at first; "b" is
    // read at place 1, `place` stays 2, and "c" goes there.
    const bool isLeftOut = holdsRecords && isInPlace && !item.get(kind.at(list, place));
    if (!isLeftOut) place++;
  }
  // Cuts off the slots that namesakes and faulty records didn't use: in that example 4 become 3.
  kind.resize(list, place);
}

// All keys first: values must not move once references in them wait to be set.
void FieldReader::ReadMap(void* map, const FieldKind& kind, const JsonNode& node) {
  if (!node.Is(JsonNode::Object)) return ReportWanted("Keys and values in braces", node);
  // A map is replaced whole; it has no "..." to keep inherited keys.
  kind.resize(map, 0);
  NoteEmptied(map, kind);
  std::vector<const JsonNode*> values;
  for (const JsonNode& member : node) {
    const Value key = KeyOf(*kind.key, member.Key());
    if (key.IsNone()) {
      ReportKey(member, Text::Format("\"{0}\" is no {1}", member.Key(),
                                     Value::NameOf(kind.key->form, *kind.key->type)));
      continue;
    }
    kind.addKey(map, key);
    // The map grows by new keys alone, so values[i] belongs to the i-th key added. The loop below
    // relies on kind.at counting in that same order.
    if (kind.size(map) > values.size()) {
      values.push_back(&member);
    } else {
      ReportKey(member, Text::Format("\"{0}\" stands here twice", member.Key()));
    }
  }
  for (size_t i = 0; i < values.size(); i++) Read(kind.at(map, i), *kind.element, *values[i]);
}

Value FieldReader::ReadValue(const detail::ValueKind& kind, const JsonNode& node) {
  // A string needs a real object to be assigned to; raw bytes won't do.
  if (kind.form == ValueForm::Text) {
    std::string text;
    ReadPlain(&text, kind, node);
    return text;
  }
  // Zeroed, so that a node that was reported gives a value of zero bytes and not of chance ones.
  // The alignment suits the 8-byte numbers.
  alignas(8) std::byte room[detail::valueRoom] = {};
  ReadPlain(room, kind, node);
  return Value::FromBytes(kind, room, sizeof room);
}

void FieldReader::ReadPlain(void* field, const detail::ValueKind& kind, const JsonNode& node) {
  switch (kind.form) {
    case ValueForm::Bool:
      if (!node.Is(JsonNode::Bool)) return ReportWanted("true or false", node);
      *static_cast<bool*>(field) = node.AsBool();
      return;
    case ValueForm::Byte:
      if (!StoreWhole<uint8_t>(field, node)) ReportWanted("A whole number from 0 to 255", node);
      return;
    case ValueForm::Int:
      // An integer can be authored in three ways: a list of layer names, a named number or the
      // number itself. An empty list falls through to the report below.
      if (node.Is(JsonNode::List) && node.Count() > 0) return ReadLayers(*static_cast<int32_t*>(field), node);
      if (node.Is(JsonNode::Text)) return ReadNamedNumber(*static_cast<int32_t*>(field), node);
      if (!StoreWhole<int32_t>(field, node)) ReportWanted("A whole number of 32 bits", node);
      return;
    case ValueForm::Long:
      if (!StoreWhole<int64_t>(field, node)) ReportWanted("A whole number", node);
      return;
    case ValueForm::Float:
    case ValueForm::Double: {
      const std::optional<double> number = NumberOf(node);
      if (!number) return ReportWanted("A number", node);
      if (kind.form == ValueForm::Float) {
        *static_cast<float*>(field) = static_cast<float>(*number);
      } else {
        *static_cast<double*>(field) = *number;
      }
      return;
    }
    case ValueForm::Text:
      if (!node.Is(JsonNode::Text)) return ReportWanted("A text", node);
      static_cast<std::string*>(field)->assign(node.AsText());
      return;
    case ValueForm::Enum:
      if (kind.enumeration) return ReadEnum(field, kind.enumeration(), node);
      // Without a table of names there is nothing to check against, so this ends in the report
      // that the type can't be authored.
      break;
    default:
      // The forms left are those made of floats; one that has no numbers is reported below.
      if (!NumbersOf(kind.form).empty()) return ReadNumbers(static_cast<float*>(field), kind.form, node);
  }
  Report(node, Text::Format("{0} can't be authored", Type::NameOf(*kind.type)));
}

void FieldReader::ReadEnum(void* field, const EnumTable& table, const JsonNode& node) {
  int64_t value = 0;
  if (node.Is(JsonNode::Text)) {
    const EnumTable::Entry* entry = table.Find(node.AsText());
    if (!entry) {
      return Report(node, Text::Format("{0} has no value \"{1}\", but: {2}", table.Name(), node.AsText(),
                                       NamesOf(table.Entries())));
    }
    value = entry->value;
  } else if (node.Is(JsonNode::Whole)) {
    value = node.AsWhole();
    // A bare number must be a value that the table knows, so it is put to Parse as text.
    if (!table.Parse(std::to_string(value)))
      return ReportWanted("A value of " + std::string(table.Name()), node);
  } else {
    return ReportWanted("A name from " + std::string(table.Name()), node);
  }
  // Takes as many bytes as the enumeration has. They are the low ones of `value` on a
  // little-endian machine, which this counts on: a one-byte enumeration gets 5 from 5.
  std::memcpy(field, &value, static_cast<size_t>(table.Size()));
}

void FieldReader::ReadNumbers(float* numbers, ValueForm form, const JsonNode& node) {
  // People write rotations as angles.
  if (form == ValueForm::Quaternion && !(node.Is(JsonNode::List) && node.Count() == 4)) {
    auto* rotation = reinterpret_cast<Quaternion*>(numbers);
    // Starts from the present angles, so {"y": 90} turns y and keeps x and z. A list of four
    // numbers is the quaternion itself and doesn't come here.
    Vector3 angles = rotation->EulerAngles();
    // Writes through x into y and z, which must follow it directly in memory.
    ReadNumbers(&angles.x, ValueForm::Vector3, node);
    *rotation = Quaternion::Euler(angles);
    return;
  }
  if (node.Is(JsonNode::List)) return ReadNumberList(numbers, form, node);
  if (node.Is(JsonNode::Object)) return ReadNamedParts(numbers, form, node);
  if (form != ValueForm::Color || !node.Is(JsonNode::Text))
    return ReportWanted(Text::Format("A list of {0} numbers", NumbersOf(form).size()), node);
  std::optional<Color> color = Text::ParseColor(node.AsText());
  // The palette is asked when the text isn't a colour in digits, so such a colour can't be hidden
  // by a name.
  if (!color) color = Palette::Find(node.AsText());
  if (!color)
    return Report(node, "A colour is written \"#RRGGBB\" or \"#RRGGBBAA\", or named in the palette");
  *reinterpret_cast<Color*>(numbers) = *color;
}

void FieldReader::ReadNumberList(float* numbers, ValueForm form, const JsonNode& node) {
  const size_t count = NumbersOf(form).size();
  const bool isOpaque = form == ValueForm::Color && node.Count() == 3;
  // Two numbers for a Vector3 set x and y, and z keeps its value. Three for a colour make it
  // opaque, as its alpha becomes 1 below.
  const bool isFlat = form == ValueForm::Vector3 && node.Count() == 2;
  if (node.Count() != count && !isOpaque && !isFlat)
    return Report(node, Text::Format("{0} numbers belong here, not {1}", count, node.Count()));
  // Must come before the loop, which moves `numbers` on.
  if (isOpaque) numbers[3] = 1;
  for (const JsonNode& element : node) {
    const std::optional<double> number = NumberOf(element);
    // The numbers before the faulty one are already stored and stay.
    if (!number) return ReportWanted("A number", element);
    *numbers++ = static_cast<float>(*number);
  }
}

// Those that aren't named stay as they are.
void FieldReader::ReadNamedParts(float* numbers, ValueForm form, const JsonNode& node) {
  const std::span<const std::string_view> names = NumbersOf(form);
  for (const JsonNode& member : node) {
    const auto name = std::find(names.begin(), names.end(), member.Key());
    const std::optional<double> number = NumberOf(member);
    if (name == names.end()) {
      ReportKey(member, Text::Format("There is no \"{0}\" here", member.Key()));
    } else if (!number) {
      ReportWanted("A number", member);
    } else {
      // The place of the name among the names is the place of the number: with x, y, z, the name
      // "z" is 2 and sets numbers[2].
      numbers[name - names.begin()] = static_cast<float>(*number);
    }
  }
}

void FieldReader::ReadRecord(void* reference, const FieldKind& kind, const JsonNode& node) {
  const Type& wanted = kind.table();
  // A reference that doesn't own can't take a record written in place, for nothing would hold it.
  if (!kind.owns || (kind.target != FieldKind::ToRecord && kind.target != FieldKind::Anything)) {
    return ReportWanted(kind.owns ? "A path" : "Nothing that is authored", node);
  }
  // These two have no field table to go by, so the JSON is turned into values as it stands. A list
  // for a Dictionary, or the reverse, is refused by kind.set.
  if (wanted.Info() == typeid(Dictionary) || wanted.Info() == typeid(List)) {
    if (!kind.set(reference, Json::ToValue(node).Get<Object>())) {
      ReportWanted(wanted.Info() == typeid(List) ? "A list" : "An object in braces", node);
    }
    return;
  }
  const JsonNode* name = node.Is(JsonNode::Object) ? node.Find("class") : nullptr;
  std::string problem;
  const Type* type = name ? FindClass(name->AsText(), wanted.Info(), problem) : &wanted;
  if (!type) return Report(*name, std::move(problem));
  Object* record = kind.get(reference);
  // A record that is there already is kept if no class is named or the same one is, so fields that
  // the text leaves out keep their values. Another class replaces it by a new record.
  if (!record || (name && &record->ObjectType() != type)) {
    // Comes up when no class was named, since FindClass returns none that can't be made.
    if (!type->CanMake()) {
      return Report(node, Text::Format("A {0} must say which \"class\" it is", type->ShortName()));
    }
    record = type->New();
    kind.set(reference, record);
    // A new record has empty references to its own records; they must be filled before ReadFields,
    // where a null would leave them so.
    Fields::MakeRecords(record);
  } else if (Resources::IsShared(record)) {  // what differs here must not change it for all others
    // The copy takes the place of the shared record in this field, and the fields are then read
    // into the copy.
    record = Fields::DeepCopy(record);
    kind.set(reference, record);
  }
  // Goes by the record's actual class, which may be derived from the wanted one and have more
  // fields.
  ReadFields(record, record->ObjectType(), node);
}

void FieldReader::ReadNamedNumber(int32_t& number, const JsonNode& node) {
  if (const std::optional<int32_t> named = NamedNumbers::Find(node.AsText())) {
    number = *named;
  } else {
    ReportWanted("A whole number or the name of " + NamedNumbers::Kinds(), node);
  }
}

// A mask may stand as the names of its layers.
void FieldReader::ReadLayers(int32_t& mask, const JsonNode& node) {
  int32_t named = 0;
  for (const JsonNode& name : node) {
    // An unknown name is reported, and the others still count.
    if (Layers::Find(name.AsText()) < 0) {
      ReportWanted("The name of a layer", name);
    } else {
      named |= Layers::Mask({name.AsText()});
    }
  }
  // If no name was known, the mask stays as it was instead of becoming 0, which would mean no
  // layers.
  if (named) mask = named;
}

void FieldReader::ReadCurve(Curve& curve, const JsonNode& node) {
  if (!node.Is(JsonNode::List)) return ReportWanted("A list of keys, each [time, value]", node);
  std::vector<Curve::Key> keys;
  std::vector<bool> hasSlopes;
  for (const JsonNode& element : node) {
    // Two numbers leave the slopes to be worked out below; four bring them along. Three would not
    // say which slope is meant.
    if (!element.Is(JsonNode::List) || (element.Count() != 2 && element.Count() != 4)) {
      return Report(element, "A key is [time, value], or [time, value, slope before, slope after]");
    }
    float numbers[4] = {};
    size_t place = 0;
    for (const JsonNode& part : element) {
      const std::optional<double> number = NumberOf(part);
      if (!number) return ReportWanted("A number", part);
      numbers[place++] = static_cast<float>(*number);
    }
    // Equal times are allowed and make a step.
    if (!keys.empty() && numbers[0] < keys.back().time) {
      return Report(element, "The keys of a curve stand in the order of their times");
    }
    keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    // Kept beside the keys because an authored slope of 0 looks the same as a missing one.
    hasSlopes.push_back(place == 4);
  }
  // Keys without slopes are joined by straight lines.
  for (size_t i = 1; i < keys.size(); i++) {
    // The keys [0, 0] and [2, 6] give (6 - 0) / 2 = 3, for the way out of the first and into the
    // second. Two keys at the same time get 0, which avoids a division by zero.
    const float length = keys[i].time - keys[i - 1].time;
    const float slope = length > 0 ? (keys[i].value - keys[i - 1].value) / length : 0;
    // The two sides are decided apart: a key with its own slopes keeps them, even next to one
    // without. The way into the first key and out of the last isn't touched here.
    if (!hasSlopes[i - 1]) keys[i - 1].out = slope;
    if (!hasSlopes[i]) keys[i].in = slope;
  }
  // Reached when no key was faulty; otherwise the old curve stays. An empty list gives a curve
  // without keys.
  curve = Curve(std::move(keys));
}

const Type* FieldReader::FindClass(std::string_view name, const std::type_info& wanted,
                                   std::string& problem) {
  // Classes that can't be made or don't derive from the wanted one neither match nor make a name
  // ambiguous.
  const auto fits = [&](const Type* type) { return type->CanMake() && type->IsA(wanted); };
  const Type* found = nullptr;
  for (const Type* type : Type::FindAll(name)) {
    // The shortest whole name wins, that is, the one least deep in namespaces as a rule. Of
    // equally long ones the first is kept, and the loop below reports the other.
    if (fits(type) && (!found || type->Name().size() < found->Name().size())) found = type;
  }
  if (!found) {
    problem = Text::Format("There is no {0} \"{1}\"", Type::Of(wanted).ShortName(), name);
    return nullptr;
  }
  // As in code, a namespace inside its own doesn't rival it: so a new class there breaks no content.
  const std::string_view whole = found->Name();
  // For "engine::Light" this is "engine::". Then "engine::fx::Light" lies inside and is no rival,
  // but "another::Light" is and gets reported. For a class outside all namespaces it is empty, so
  // longer names count as inside.
  const std::string_view outer = whole.substr(0, whole.size() - found->ShortName().size());
  for (const Type* type : Type::FindAll(name)) {
    const bool isInside = type->Name().size() > whole.size() && type->Name().starts_with(outer);
    if (type == found || !fits(type) || isInside) continue;
    problem = Text::Format("\"{0}\" may be {1} or {2}", name, found->Name(), type->Name());
    return nullptr;
  }
  return found;
}

// Returns the problems, one to a line as line:column: text, or an empty string if there were none.
// Fields without a problem are set even when others fail.
std::string Fields::FromJson(Object* object, std::string_view text) {
  const JsonTree tree{std::string(text)};
  // A text that can't be parsed has no root, and the object is left untouched.
  if (!tree.Root()) {
    return Text::Format("{0}:{1}: {2}", tree.ErrorPlace().line, tree.ErrorPlace().column, tree.Error());
  }
  TextReader reader(tree);
  reader.ReadFields(object, object->ObjectType(), *tree.Root());
  return std::move(reader.problems);
}

void Fields::MakeRecords(Object* object) {
  const Type& type = object->ObjectType();
  // The chain starts with the object's own class, so a field that holds a record of that same
  // class stays empty.
  engine::MakeRecords(object, type, {&type, nullptr});
}

}  // namespace engine
