/*
 * Writes, prints, reads, copies and clears the fields of objects, led by the table of fields that
 * their Type gives. Each job walks that table and switches on the shape of the field, going down
 * into lists and records. FieldWriter makes JSON, and FieldReader stores parsed JSON and reports
 * what doesn't fit, leaving paths and listeners to its subclasses. FieldCopier works in two
 * passes: copying notes which record became which, and Finish then redirects the references that
 * don't own their target, so it has to come last.
 */
#include "engine/Fields.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>
#include <span>

#include "engine/Asset.h"
#include "engine/Curve.h"
#include "engine/Dictionary.h"
#include "engine/Event.h"
#include "engine/FieldCopier.h"
#include "engine/FieldReader.h"
#include "engine/Json.h"
#include "engine/JsonTree.h"
#include "engine/Layers.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Text.h"
#include "engine/Type.h"

namespace engine {

namespace {

// The numbers that a vector, colour or the like consists of, by name; none for other forms.
std::span<const std::string_view> NumbersOf(ValueForm form) {
  // Shorter vectors take the first names of this array, and a quaternion takes all four. The order
  // has to be that of the floats in memory, because the place of a name serves as the index of its
  // number.
  static constexpr std::string_view vector[] = {"x", "y", "z", "w"};
  static constexpr std::string_view color[] = {"r", "g", "b", "a"};
  static constexpr std::string_view rect[] = {"x", "y", "width", "height"};
  switch (form) {
    case ValueForm::Vector2:
      return std::span(vector, 2);
    case ValueForm::Vector3:
      return std::span(vector, 3);
    case ValueForm::Vector4:
    case ValueForm::Quaternion:
      return vector;
    case ValueForm::Color:
      return color;
    case ValueForm::Rect:
      return rect;
    default:
      return {};
  }
}

Value ToValue(const void* field, const FieldKind& kind) {
  // Text has no fixed count of bytes that could be taken over, so it is copied as a string.
  if (kind.value->form == ValueForm::Text) return *static_cast<const std::string*>(field);
  return Value::FromBytes(*kind.value, field, kind.bytes);
}

void* ElementOf(const void* list, const FieldKind& kind, size_t place) {
  // The accessor takes a list that may be changed. The constness is cast away just to get the
  // address; the writers that come through here read the element and leave it as it is.
  return kind.at(const_cast<void*>(list), place);
}

// The classes whose records are being made, to stop where one holds another of its own class.
struct MakingChain {
  const Type* type;
  const MakingChain* outer;

  // The links live in the stack frames of the MakeRecords calls, from the innermost outward. If A
  // holds a B and B holds an A, the search from B finds A, and that inner field stays empty
  // instead of being filled without end.
  bool Contains(const Type& other) const { return type == &other || (outer && outer->Contains(other)); }
};

void MakeRecords(void* holder, const Type& type, const MakingChain& chain) {
  for (const Field& field : type.OwnRecords()) {
    void* reference = field.In(holder);
    const Type& wanted = field.kind->table();
    // A record that is already there is kept, and its own empty fields aren't filled either.
    if (field.kind->get(reference) || chain.Contains(wanted)) continue;
    Object* record = wanted.New();
    // The holder gets the record before the record's own fields are filled, so it is held while
    // the recursion runs.
    field.kind->set(reference, record);
    MakeRecords(record, wanted, {&wanted, &chain});
  }
}

void ClearReferences(void* holder, const Type& type) {
  for (const Field& field : type.Fields()) {
    void* place = field.In(holder);
    if (field.kind->shape == FieldKind::Reference) field.kind->set(place, nullptr);
    // Lists are emptied whatever their elements are, so lists of plain numbers go too. Other plain
    // fields, curves and events stay, and records behind references are let go without being
    // cleared themselves.
    if (field.kind->shape == FieldKind::List) field.kind->resize(place, 0);
    if (field.kind->shape == FieldKind::Record) ClearReferences(place, field.kind->table());
  }
}

// Writing

class FieldWriter {
 public:
  std::string json;

  // Says of which class the record is unless that is the one a reader expects.
  void WriteRecord(Object* record, const Type* expected = nullptr) {
    // What these two hold is values and not described fields, so the JSON writer takes them whole.
    if (As<Dictionary>(record) || As<List>(record)) {
      json += Json::Write(record, Json::Compact);
      return;
    }
    open_.push_back(record);
    // A field declared for a base class that holds a derived record gets "class" as its first
    // member, from which ReadRecord knows what to make. The outermost record is written without
    // it, since ToJson passes no expected class.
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
    for (const Field& field : type.Fields()) {
      const void* place = field.In(holder);
      if (field.kind->shape == FieldKind::Event) continue;
      // In an object an unwritten reference can simply be left out. In a list WriteReference puts
      // null instead, so that the other elements keep their places.
      if (field.kind->shape == FieldKind::Reference && !IsWritten(field.kind->get(place))) continue;
      // The text ends in a brace just before the first member, since a finished value has closed
      // its own. After a class name it ends in a quote, and the comma follows.
      if (json.back() != '{') json += ',';
      Json::AppendText(json, field.name);
      json += ':';
      Write(place, *field.kind);
    }
    json += '}';
  }

  // Records may refer back to those that hold them.
  bool IsWritten(Object* target) const {
    // Scene objects and components aren't content of a record. Searching the open records stops
    // cycles and nothing more: a record that two fields share, neither inside the other, is
    // written twice.
    return target && !As<SceneObject>(target) && !As<Component>(target) &&
           std::find(open_.begin(), open_.end(), target) == open_.end();
  }

  void Write(const void* field, const FieldKind& kind) {
    switch (kind.shape) {
      case FieldKind::Plain:
        // Vectors, colours and the like are rows of floats and become lists, as [1,2,3]. A
        // quaternion comes out as its four raw numbers, the one form that ReadNumbers doesn't take
        // for angles.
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
        WriteList(kind.size(field), [&](size_t i) { Write(ElementOf(field, kind, i), *kind.element); });
        break;
      case FieldKind::Record:
        WriteFields(field, kind.table());
        break;
      case FieldKind::Curve: {
        const std::vector<Curve::Key>& keys = static_cast<const Curve*>(field)->Keys();
        WriteList(keys.size(), [&](size_t i) {
          // Both slopes are written even where lines are straight, so that ReadCurve takes them
          // over and doesn't work them out again.
          const float numbers[] = {keys[i].time, keys[i].value, keys[i].in, keys[i].out};
          WriteList(4, [&](size_t n) { Json::AppendReal(json, numbers[n]); });
        });
        break;
      }
      case FieldKind::Event:
        // WriteFields passes over events, so this is reached for one that is an element of a list,
        // where a place has to be filled.
        json += "null";
    }
  }

  void WriteReference(Object* target, const Type& expected) {
    if (!IsWritten(target)) {
      json += "null";
    } else if (const auto* asset = As<Asset>(target)) {
      Json::AppendText(json, asset->path);
    } else {
      // The class that the field expects goes along, so that a record of another class names its
      // own.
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

std::string TextOf(const void* field, const FieldKind& kind);

std::string TextOfAll(const void* holder, const Type& type) {
  std::string text = "{";
  for (const Field& field : type.Fields()) {
    // More than the opening brace means that a field stands there already.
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
      // The target is named and its fields aren't walked here, so records that refer to each other
      // don't lead this function in circles.
      return target ? target->ToString() : "none";
    }
    case FieldKind::List: {
      std::vector<std::string> elements;
      for (size_t i = 0; i < kind.size(field); i++) {
        elements.push_back(TextOf(ElementOf(field, kind, i), *kind.element));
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

// Fields from a text that stands for itself: there is nothing around it that it could refer to.
class TextReader : public FieldReader {
 public:
  // Keeps a reference to the tree, which has to outlive the reader.
  explicit TextReader(const JsonTree& tree) : tree_(tree) {}
  std::string problems;

 protected:
  void Report(const JsonNode& node, std::string problem) override { Add(tree_.PlaceOf(node), problem); }
  void ReportKey(const JsonNode& node, std::string problem) override { Add(tree_.PlaceOfKey(node), problem); }
  // A path is passed over without a report, and the field keeps what it had; the same holds for
  // listeners below.
  void ReadReference(void*, const FieldKind&, const JsonNode&) override {}
  void ReadListeners(EventBase&, const FieldKind&, const JsonNode&) override {}

 private:
  const JsonTree& tree_;

  void Add(JsonTree::Place place, const std::string& problem) {
    if (!problems.empty()) problems += '\n';
    // One line for each problem, such as 3:14: and the words. Reading goes on after a report, so
    // one pass can gather several.
    problems += Text::Format("{0}:{1}: {2}", place.line, place.column, problem);
  }
};

}  // namespace

std::string Fields::ToJson(Object* object) {
  FieldWriter writer;
  writer.WriteRecord(object);
  return std::move(writer.json);
}

std::string Fields::FromJson(Object* object, std::string_view text) {
  const JsonTree tree{std::string(text)};
  // Text that isn't JSON gives one problem and leaves the object untouched. Once the tree stands,
  // fields are stored as they are read, so after a problem the object may hold some of the new
  // values. An empty result means that nothing was reported.
  if (!tree.Root()) {
    return Text::Format("{0}:{1}: {2}", tree.ErrorPlace().line, tree.ErrorPlace().column, tree.Error());
  }
  TextReader reader(tree);
  reader.ReadFields(object, object->ObjectType(), *tree.Root());
  return std::move(reader.problems);
}

std::string Fields::ToText(Object* object) {
  return std::string(object->ObjectType().ShortName()) + " " + TextOfAll(object, object->ObjectType());
}

std::string Fields::ToText(Object* object, const Field& field) {
  return TextOf(field.In(object), *field.kind);
}

Object* Fields::CopyOf(Object* record) {
  if (!record) return nullptr;
  FieldCopier copier;
  Object* copy = copier.CopyRecord(record);
  // Until this runs, references that don't own their record still point to the original, even
  // where the copy has a record of its own.
  copier.Finish();
  return copy;
}

void Fields::MakeRecords(Object* object) {
  const Type& type = object->ObjectType();
  // The chain starts with the object's own class, so a field for a record of that same class stays
  // empty. The qualified name reaches the free function above and not this method.
  engine::MakeRecords(object, type, {&type, nullptr});
}

void Fields::ClearReferences(Object* object) { engine::ClearReferences(object, object->ObjectType()); }

// Copying

void FieldCopier::CopyFields(Object* to, Object* from) { CopyFields(to, from, from->ObjectType()); }

// Both sides are walked by one table, so the target needs the layout of that type. The overload
// for objects takes the type of the source.
void FieldCopier::CopyFields(void* to, void* from, const Type& type) {
  for (const Field& field : type.Fields()) Copy(field.In(to), field.In(from), *field.kind);
}

void FieldCopier::Copy(void* to, void* from, const FieldKind& kind) {
  switch (kind.shape) {
    case FieldKind::Plain:
      // Text is the plain kind without a count of bytes; it owns memory and has to be assigned,
      // not copied byte by byte.
      if (kind.bytes) {
        std::memcpy(to, from, kind.bytes);
      } else {
        *static_cast<std::string*>(to) = *static_cast<const std::string*>(from);
      }
      break;
    case FieldKind::Reference: {
      Object* target = kind.get(from);
      // Assets are shared. Owned records are copied at once, and parts of a scene go to their
      // copies. Any other reference gets the original for now, because whether its target is
      // copied too may turn out later.
      const bool isPart = kind.target == FieldKind::ToSceneObject || kind.target == FieldKind::ToComponent;
      if (!target || kind.target == FieldKind::ToAsset) {
        kind.set(to, target);
      } else if (kind.owns || isPart) {
        kind.set(to, Counterpart(target));
      } else {
        kind.set(to, target);
        // Stores the address of the reference itself, so the holder must not move or end before
        // Finish.
        later_.push_back({to, &kind, target});
      }
      break;
    }
    case FieldKind::List: {
      const size_t size = kind.size(from);
      // The list gets its full length before an element is copied: later_ may hold addresses of
      // elements, and growing the list afterwards would move them.
      kind.resize(to, size);
      // An empty list has no element 0 whose address could be taken below.
      if (size == 0) break;
      if (kind.element->bytes) {
        std::memcpy(kind.at(to, 0), kind.at(from, 0), size * kind.element->bytes);
      } else {
        for (size_t i = 0; i < size; i++) Copy(kind.at(to, i), kind.at(from, i), *kind.element);
      }
      break;
    }
    case FieldKind::Record:
      CopyFields(to, from, kind.table());
      break;
    case FieldKind::Event:
      CopyListeners(*kind.event(to), *kind.event(from));
      break;
    case FieldKind::Curve:
      *static_cast<Curve*>(to) = *static_cast<const Curve*>(from);
  }
}

void FieldCopier::CopyListeners(EventBase& to, EventBase& from) {
  // What the new object had as listeners gives way to those of the source, even if the source has
  // none.
  if (!to.IsEmpty()) to.Clear();
  if (from.IsEmpty()) return;
  for (const detail::Listener& listener : from.AuthoredListeners()) {
    // A listener whose owner is gone has nothing to call and isn't carried over.
    if (!listener.owner) continue;
    std::vector<Value> constant;
    for (const Value& value : listener.constant) constant.push_back(Counterpart(value));
    // If a button and the panel it opens are copied together, the new button calls the new panel.
    // A panel outside the copied part has no copy, and the new button calls the same one as the
    // old.
    to.AddAuthored(Counterpart(listener.owner.Get()), *listener.method, std::move(constant));
  }
}

Object* FieldCopier::Counterpart(Object* object) {
  // copy_ leads to the copy of a component or scene object, if it has one. Without it the object
  // lies outside of what is copied, and the reference stays with the original.
  if (const auto* component = As<Component>(object)) return component->copy_ ? component->copy_ : object;
  if (const auto* sceneObject = As<SceneObject>(object))
    return sceneObject->copy_ ? sceneObject->copy_ : object;
  // Nothing and assets come back as they are; what remains is a record, which gets a copy.
  return !object || As<Asset>(object) ? object : CopyRecord(object);
}

Value FieldCopier::Counterpart(const Value& value) {
  return value.Form() == ValueForm::Object ? Value(Counterpart(value.Get<Object>())) : value;
}

Object* FieldCopier::CopyRecord(Object* record) {
  // Two fields that share one record also share its one copy. This holds across calls as long as
  // the same copier is used.
  if (Object** known = records_.find(record)) return *known;
  const Type& type = record->ObjectType();
  if (!type.CanMake()) {
    Log::Error(
        Text::Format("A {0} can't be copied, and is shared: it lacks an ENGINE_TYPE or a constructor without "
                     "arguments",
                     type.Name()));
    // The record is noted as its own copy, so further references to it are answered above and the
    // error isn't logged again.
    return records_.set(record, record);
  }
  Object* copy = type.New();
  // Noted before its contents are copied. With A holding B and B holding A, the way back to A
  // finds this entry; without it the recursion wouldn't end.
  records_.set(record, copy);
  if (const auto* dictionary = As<Dictionary>(record)) {
    for (const auto& [key, value] : *dictionary) static_cast<Dictionary*>(copy)->Set(key, Counterpart(value));
  } else if (const auto* list = As<List>(record)) {
    for (const Value& value : list->values) static_cast<List*>(copy)->values.push_back(Counterpart(value));
  } else {
    CopyFields(copy, record, type);
  }
  return copy;
}

void FieldCopier::Finish() {
  for (const Later& later : later_) {
    // If the record was copied on some other way, the reference moves to that copy; a record that
    // nobody copied stays the original set in Copy. Counterpart is called for parts of a scene
    // alone, since for a record it would make a copy that nothing owns.
    if (Object** copy = records_.find(later.target)) {
      later.kind->set(later.reference, *copy);
    } else if (As<Component>(later.target) || As<SceneObject>(later.target)) {
      later.kind->set(later.reference, Counterpart(later.target));
    }
  }
  later_.clear();
}

void FieldCopier::Complete(Object* copy, Object* original) {
  const Type& type = original->ObjectType();
  // With different classes the tables of fields don't match, and nothing is filled in.
  if (&copy->ObjectType() == &type) Complete(copy, original, type);
}

void FieldCopier::Complete(void* copy, void* original, const Type& type) {
  for (const Field& field : type.Fields()) Complete(field.In(copy), field.In(original), *field.kind);
}

void FieldCopier::Complete(void* copy, void* original, const FieldKind& kind) {
  if (kind.shape == FieldKind::Record) return Complete(copy, original, kind.table());
  // In lists of different length the places don't correspond, so such a list is left as it is.
  if (kind.shape == FieldKind::List && kind.size(copy) == kind.size(original)) {
    for (size_t i = 0; i < kind.size(copy); i++)
      Complete(kind.at(copy, i), kind.at(original, i), *kind.element);
  }
  if (kind.shape != FieldKind::Reference) return;
  Object* from = kind.get(original);
  Object* to = kind.get(copy);
  if (!to) {
    // A gap in the copy is filled from the original: if its icon is empty and the original shows
    // one, both now refer to that one.
    kind.set(copy, from);
  } else if (kind.target == FieldKind::ToRecord && to != from && !records_.contains(from)) {
    // Entered before going deeper, so records that refer to each other are completed once and not
    // in circles. A record that both sides share has no gaps to fill and was ruled out above.
    records_.set(from, to);
    Complete(to, from);
  }
}

// Reading

namespace {

std::string Describe(const JsonNode& node) {
  switch (node.GetKind()) {
    case JsonNode::List:
      return "a list";
    case JsonNode::Object:
      return "an object in braces";
    default:
      // Numbers, texts and the like are short enough to be quoted as they stand; lists and objects
      // are named by their kind to keep the message readable.
      return Json::Write(Json::ToValue(node));
  }
}

// Also the names of the numbers that JSON can't write.
std::optional<double> NumberOf(const JsonNode& node) {
  // A whole number may stand for a real one, such as 3 for 3.0.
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
  // With 50 names the loop writes 40 and then the dots at i = 40. With exactly 40 it ends after
  // the last name, and no dots appear.
  constexpr size_t most = 40;
  std::string names;
  for (size_t i = 0; i < things.size() && i <= most; i++) {
    if (i > 0) names += ", ";
    names += i < most ? things[i].name : "...";
  }
  return names;
}

// Stores a whole number if it fits into T. Otherwise the field stays as it was and the caller
// reports: 256 is refused for a byte, and so is 3.0, which is not a whole number in JSON.
template <class T>
bool StoreWhole(void* field, const JsonNode& node) {
  if (!node.Is(JsonNode::Whole)) return false;
  const int64_t value = node.AsWhole();
  if (value < std::numeric_limits<T>::min() || value > std::numeric_limits<T>::max()) return false;
  *static_cast<T*>(field) = static_cast<T>(value);
  return true;
}

}  // namespace

void FieldReader::ReportWanted(std::string_view wanted, const JsonNode& node) {
  Report(node, Text::Format("{0} belongs here, not {1}", wanted, Describe(node)));
}

// Takes the fields of a holder from a list by place or from an object by name. What isn't
// mentioned keeps its value, which lets a text override a few fields of something already filled.
// An unknown or repeated name is reported and the others are still read.
void FieldReader::ReadFields(void* holder, const Type& type, const JsonNode& node) {
  const std::vector<Field>& fields = type.Fields();
  if (node.Is(JsonNode::List)) {
    if (node.Count() > fields.size()) {
      return Report(node, Text::Format("{0} has only {1} fields", type.ShortName(), fields.size()));
    }
    // A shorter list sets the first fields: [1, 2] for a, b and c leaves c alone.
    size_t place = 0;
    for (const JsonNode& element : node) {
      Read(fields[place].In(holder), *fields[place].kind, element);
      place++;
    }
    return;
  }
  if (!node.Is(JsonNode::Object))
    return ReportWanted("The fields of a " + std::string(type.ShortName()), node);
  size_t next = 0;    // most authors keep to the order of the fields
  uint64_t read = 0;  // a bit for each of the first fields
  for (const JsonNode& member : node) {
    // The search starts behind the last field found and then turns to those before it. For the
    // fields a, b, c, d and the members b, c, a, the first two are met going forward, and a is
    // found from the start after d has been passed.
    size_t place = next;
    while (place < fields.size() && fields[place].name != member.Key()) place++;
    if (place == fields.size()) {
      place = 0;
      while (place < next && fields[place].name != member.Key()) place++;
      // Neither half of the search has found the name.
      if (place == next) {
        // ReadRecord has already used "class" to choose the type, so it is no mistake in a record.
        // In a component it is reported like other unknown names.
        if (member.Key() != "class" || type.IsA(typeid(Component))) {
          ReportKey(member, Text::Format("{0} has no field \"{1}\", but: {2}", type.ShortName(), member.Key(),
                                         NamesOf(fields)));
        }
        continue;
      }
    }
    next = place + 1;
    // Shifting by 64 or more is undefined, so fields from the 65th on get no bit; if one of them
    // stands twice, the later value counts.
    const uint64_t bit = place < 64 ? uint64_t{1} << place : 0;
    if (read & bit) {
      ReportKey(member, Text::Format("\"{0}\" stands here twice", member.Key()));
      continue;
    }
    read |= bit;
    Read(fields[place].In(holder), *fields[place].kind, member);
  }
}

void FieldReader::Read(void* field, const FieldKind& kind, const JsonNode& node) {
  switch (kind.shape) {
    case FieldKind::Plain:
      return ReadPlain(field, *kind.value, node);
    case FieldKind::Reference:
      if (node.Is(JsonNode::Null)) {
        // A record that each object of the class has stays as it is.
        if (kind.target != FieldKind::ToRecord || !kind.table().CanMake()) kind.set(field, nullptr);
        return;
      }
      // Braces go there even where a path is wanted, so that ReadRecord can refuse them with a
      // fitting message.
      if (kind.target == FieldKind::ToRecord || node.Is(JsonNode::Object))
        return ReadRecord(field, kind, node);
      if (!node.Is(JsonNode::Text)) return ReportWanted("A path", node);
      return ReadReference(field, kind, node);
    case FieldKind::List: {
      if (!node.Is(JsonNode::List)) return ReportWanted("A list", node);
      kind.resize(field, 0);  // of a list that is overridden, nothing stays
      // All places are made before the first is read, so the addresses handed to Read stay valid
      // while the list fills.
      kind.resize(field, node.Count());
      size_t place = 0;
      for (const JsonNode& element : node) Read(kind.at(field, place++), *kind.element, element);
      return;
    }
    case FieldKind::Record: {
      const Type& type = kind.table();
      // The records that this struct owns have to exist first, so that those the text leaves out
      // are there with their defaults.
      if (!type.OwnRecords().empty()) MakeRecords(field, type, {&type, nullptr});
      return ReadFields(field, type, node);
    }
    case FieldKind::Event:
      return ReadListeners(*kind.event(field), kind, node);
    case FieldKind::Curve:
      return ReadCurve(*static_cast<Curve*>(field), node);
  }
}

Value FieldReader::ReadValue(const detail::ValueKind& kind, const JsonNode& node) {
  if (kind.form == ValueForm::Text) {
    std::string text;
    ReadPlain(&text, kind, node);
    return text;
  }
  // Zeroed, so that after a reported problem the value is made from zeros and not from chance
  // bytes. The alignment suits the 64-bit numbers that may be stored here.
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
      // For this kind a list stands for a mask of layers; a single number is taken as the value
      // itself.
      if (node.Is(JsonNode::List)) return ReadLayers(*static_cast<int32_t*>(field), node);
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
    case ValueForm::Enum: {
      // Without a table of names the value can't be read, and the report below the switch follows.
      if (!kind.enumeration) break;
      const EnumTable& table = kind.enumeration();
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
        // A number is accepted if the table can parse it, so one that belongs to no value is
        // reported and the field stays unchanged.
        if (!table.Parse(std::to_string(value)))
          return ReportWanted("A value of " + std::string(table.Name()), node);
      } else {
        return ReportWanted("A name from " + std::string(table.Name()), node);
      }
      // An enumeration may be narrower than 64 bits, so just its own bytes are copied: with a size
      // of 1, the value 3 stores the byte 3. This takes the low bytes first, as little-endian
      // machines keep them.
      std::memcpy(field, &value, static_cast<size_t>(table.Size()));
      return;
    }
    default:
      if (!NumbersOf(kind.form).empty()) return ReadNumbers(static_cast<float*>(field), kind.form, node);
  }
  Report(node, Text::Format("{0} can't be authored", Type::NameOf(*kind.type)));
}

void FieldReader::ReadNumbers(float* numbers, ValueForm form, const JsonNode& node) {
  std::span<const std::string_view> names = NumbersOf(form);
  // People write rotations as angles.
  if (form == ValueForm::Quaternion && !(node.Is(JsonNode::List) && node.Count() == 4)) {
    auto* rotation = reinterpret_cast<Quaternion*>(numbers);
    // The present angles are the start, so {"y": 90} turns y and keeps x and z. Four numbers in a
    // list don't come here and are stored as the raw quaternion.
    Vector3 angles = rotation->EulerAngles();
    ReadNumbers(&angles.x, ValueForm::Vector3, node);
    *rotation = Quaternion::Euler(angles);
    return;
  }
  if (node.Is(JsonNode::List)) {
    // Two short forms are allowed: a colour of three numbers becomes opaque, and a Vector3 of two
    // keeps the z it had.
    const bool isOpaque = form == ValueForm::Color && node.Count() == 3;
    const bool isFlat = form == ValueForm::Vector3 && node.Count() == 2;
    if (node.Count() != names.size() && !isOpaque && !isFlat) {
      return Report(node, Text::Format("{0} numbers belong here, not {1}", names.size(), node.Count()));
    }
    // Has to come before the loop, which moves the pointer along.
    if (isOpaque) numbers[3] = 1;
    for (const JsonNode& element : node) {
      const std::optional<double> number = NumberOf(element);
      // The numbers before the wrong one are already stored and stay.
      if (!number) return ReportWanted("A number", element);
      *numbers++ = static_cast<float>(*number);
    }
  } else if (node.Is(JsonNode::Object)) {
    for (const JsonNode& member : node) {
      // For an unknown name the search ends at names.size(), which is tested before the place is
      // used as an index.
      const size_t place = std::find(names.begin(), names.end(), member.Key()) - names.begin();
      const std::optional<double> number = NumberOf(member);
      if (place == names.size()) {
        ReportKey(member, Text::Format("There is no \"{0}\" here", member.Key()));
      } else if (!number) {
        ReportWanted("A number", member);
      } else {
        numbers[place] = static_cast<float>(*number);
      }
    }
  } else if (form == ValueForm::Color && node.Is(JsonNode::Text)) {
    const std::optional<Color> color = Text::ParseColor(node.AsText());
    if (!color) return Report(node, "A colour is written \"#RRGGBB\" or \"#RRGGBBAA\"");
    *reinterpret_cast<Color*>(numbers) = *color;
  } else {
    ReportWanted(Text::Format("A list of {0} numbers", names.size()), node);
  }
}

// Fills the record behind a reference from a JSON node. It first settles the class, then keeps the
// present record or makes a new one, and at last reads the fields into it.
void FieldReader::ReadRecord(void* reference, const FieldKind& kind, const JsonNode& node) {
  const Type& wanted = kind.table();
  // Content can stand in place for records that the reference owns, or where it may own anything.
  // Assets come by path, and what isn't owned can't be authored.
  if (!kind.owns || (kind.target != FieldKind::ToRecord && kind.target != FieldKind::Anything)) {
    return ReportWanted(kind.owns ? "A path" : "Nothing that is authored", node);
  }
  // These two have no fields to read one by one; the node becomes a new object that replaces the
  // old one whole.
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
  // A record is kept unless the text names another class, so fields it doesn't mention keep their
  // values. If a derived record stands there and no class is given, it stays and is read by its
  // own table below.
  if (!record || (name && &record->ObjectType() != type)) {
    if (!type->CanMake()) {
      // An abstract class, for example, can't be made itself, so the text has to name one that
      // can.
      return Report(node, Text::Format("A {0} must say which \"class\" it is", type->ShortName()));
    }
    record = type->New();
    kind.set(reference, record);
    // The records inside the new one have to exist before its fields are read, as after the making
    // of any other holder.
    Fields::MakeRecords(record);
  }
  ReadFields(record, record->ObjectType(), node);
}

// A mask may stand as the names of its layers.
void FieldReader::ReadLayers(int32_t& mask, const JsonNode& node) {
  // The names replace the earlier mask and don't add to it, so an empty list gives 0. An unknown
  // name is reported and skipped while the others still count.
  mask = 0;
  for (const JsonNode& name : node) {
    const int32_t layer = Layers::Find(name.AsText());
    if (layer < 0) {
      ReportWanted("The name of a layer", name);
    } else {
      mask |= Layers::Mask({name.AsText()});
    }
  }
}

// Gathers the keys aside and assigns the curve at the very end, so a wrong key leaves the old
// curve whole.
void FieldReader::ReadCurve(Curve& curve, const JsonNode& node) {
  if (!node.Is(JsonNode::List)) return ReportWanted("A list of keys, each [time, value]", node);
  std::vector<Curve::Key> keys;
  std::vector<bool> hasSlopes;
  for (const JsonNode& element : node) {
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
    // Equal times are allowed and make a step; going back in time is not.
    if (!keys.empty() && numbers[0] < keys.back().time) {
      return Report(element, "The keys of a curve stand in the order of their times");
    }
    keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    // Four numbers mean that the author gave both slopes, and these are kept below.
    hasSlopes.push_back(place == 4);
  }
  // Keys without slopes are joined by straight lines.
  for (size_t i = 1; i < keys.size(); i++) {
    const float length = keys[i].time - keys[i - 1].time;
    // From [0, 0] to [2, 10] the slope is 10 / 2 = 5, which becomes out of the first key and in of
    // the second. Two keys at one time get 0 instead of a division by zero. The outer sides, in of
    // the first key and out of the last, stay 0 unless given.
    const float slope = length > 0 ? (keys[i].value - keys[i - 1].value) / length : 0;
    if (!hasSlopes[i - 1]) keys[i - 1].out = slope;
    if (!hasSlopes[i]) keys[i].in = slope;
  }
  curve = Curve(std::move(keys));
}

// Finds the one class of that name that can be made and fits the wanted type. Classes that fail
// either test don't count, so a shared name is a problem just when two of them would fit. Without
// a single match it returns null, and problem says why.
const Type* FieldReader::FindClass(std::string_view name, const std::type_info& wanted,
                                   std::string& problem) {
  const Type* found = nullptr;
  for (const Type* type : Type::FindAll(name)) {
    if (!type->CanMake() || !type->IsA(wanted)) continue;
    if (found) {
      problem = Text::Format("\"{0}\" may be {1} or {2}", name, found->Name(), type->Name());
      return nullptr;
    }
    found = type;
  }
  if (!found) problem = Text::Format("There is no {0} \"{1}\"", Type::Of(wanted).ShortName(), name);
  return found;
}

}  // namespace engine
