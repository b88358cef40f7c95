/*
 * Makes one table per class on first request and finds it by object, by type_info or by name.
 * Before main, Register() only notes how a class is described and made; Of() later builds the
 * table, with that of the base first, whose lists are copied before the class adds its own. The
 * tables live in one registry for the whole program and aren't removed, so pointers to them may be
 * kept. Lookups fill the registry and its caches as they go, even where they are const.
 */
#include "engine/objects/Type.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <memory>
#include <typeindex>
#include <unordered_map>

namespace engine {

namespace {

// What ENGINE_TYPE leaves behind. `describe` is null for a class that neither has nor inherits a
// Describe, `construct` for one that is abstract or has no constructor without arguments.
struct Registration {
  const std::type_info* info;
  void (*describe)(Type&);
  Type::Construction construct;
  size_t size;
};

// Filled before main runs; the tables themselves are made when they are first asked for.
struct Registry {
  std::unordered_map<std::type_index, Registration> registrations;
  // Held by pointer, because base_ and the other maps point at the tables and these mustn't move
  // when the map grows.
  std::unordered_map<std::type_index, std::unique_ptr<Type>> types;
  std::unordered_map<const void*, const Type*> byClassKey;
  // Classes in different namespaces may share a short name, hence a multimap.
  std::multimap<std::string, const std::type_info*, std::less<>> byShortName;
  std::map<std::string, std::vector<const Type*>, std::less<>> byName;  // as far as anybody has asked
};

Registry& TheRegistry() {
  // Static objects of other source files register here in no fixed order; a local static exists by
  // the first call, whichever file comes first.
  static Registry registry;
  return registry;
}

std::string_view ShortNameOf(std::string_view name) {
  // A template's arguments may hold colons of their own.
  size_t end = name.find('<');
  // Only the part before the '<' is searched, but the result keeps the arguments:
  // "a::List<b::Item>" gives "List<b::Item>".
  size_t colon = name.substr(0, end).rfind(':');
  return colon == name.npos ? name : name.substr(colon + 1);
}

// The one base class that is an Object; interfaces are virtual bases.
const std::type_info* BaseOf(const std::type_info& info) {
  using namespace __cxxabiv1;
  auto isObject = [](const std::type_info& type) {
    return type == typeid(Object) || detail::IsProperBase(typeid(Object), type);
  };
  // The C++ runtime describes a class with one public, non-virtual base by this type, and other
  // classes with bases by the one below.
  if (auto* single = dynamic_cast<const __si_class_type_info*>(&info)) {
    return isObject(*single->__base_type) ? single->__base_type : nullptr;
  }
  if (auto* several = dynamic_cast<const __vmi_class_type_info*>(&info)) {
    for (unsigned i = 0; i < several->__base_count; i++) {
      const std::type_info* base = several->__base_info[i].__base_type;
      if (isObject(*base)) return base;
    }
  }
  // No bases, or none that is an Object: the table then starts out empty.
  return nullptr;
}

}  // namespace

Type::Type(const std::type_info& info, void (*describe)(Type&), Construction construct, size_t size)
    : info_(&info), name_(NameOf(info)), describe_(describe), construct_(construct), size_(size) {
  if (const std::type_info* base = BaseOf(info)) {
    // May build the base's table first, and so on upwards. Since the lists are copied, a finished
    // table answers for inherited members without asking its base.
    base_ = &Of(*base);
    fields_ = base_->fields_;
    methods_ = base_->methods_;
    properties_ = base_->properties_;
    rules_ = base_->rules_;
    order_ = base_->order_;
  }
  // A class without a Describe of its own was registered with that of its base.
  if (describe && !(base_ && base_->describe_ == describe)) describe(*this);
}

const Type& Type::Of(const Object& object) {
  // Asked several times for each component of each copy: the last answers are kept where no division finds
  // them.
  static std::pair<const void*, const Type*> recent[256];
  const void* key = detail::ClassKey(&object);
  // The top eight bits of the product pick one of the 256 places. Two keys that share a place push
  // each other out, which costs time but never gives a wrong answer, as the whole key is compared.
  auto& [recentKey, recentType] = recent[reinterpret_cast<uintptr_t>(key) * 0x9E3779B97F4A7C15ull >> 56];
  if (recentKey == key) return *recentType;
  const Type*& type = TheRegistry().byClassKey[key];
  // Reached once for each key; typeid gives the object's actual class, not Object.
  if (!type) type = &Of(typeid(object));
  recentKey = key;
  return *(recentType = type);
}

const Type& Type::Of(const std::type_info& info) {
  Registry& registry = TheRegistry();
  if (auto found = registry.types.find(info); found != registry.types.end()) return *found->second;
  void (*describe)(Type&) = nullptr;
  Construction construct = nullptr;
  size_t size = 0;
  if (auto found = registry.registrations.find(info); found != registry.registrations.end()) {
    // A registered class brings its own functions. One without a registration gets no constructor
    // and the size 0, so CanMake() is false for it.
    describe = found->second.describe;
    construct = found->second.construct;
    size = found->second.size;
  } else if (const std::type_info* base = BaseOf(info)) {
    describe = Of(*base).describe_;  // so that classes further down see it as inherited
  }
  // The table is entered only when it is finished, so a Describe must not ask for the table of its
  // own class.
  auto type = std::make_unique<Type>(info, describe, construct, size);
  return *(registry.types[info] = std::move(type));
}

const Type* Type::Find(std::string_view name) {
  const std::vector<const Type*>& found = FindAll(name);
  return found.size() == 1 ? found.front() : nullptr;
}

const std::vector<const Type*>& Type::FindAll(std::string_view name) {
  auto& byName = TheRegistry().byName;
  // Answers are kept as they were first found and don't learn of classes registered afterwards.
  if (auto known = byName.find(name); known != byName.end()) return known->second;
  std::vector<const Type*> found;
  // The short name narrows the search and the test below checks the rest: "UI::Window" fits
  // "Morvik::UI::Window" but not "MyUI::Window", where no colon stands before the match.
  auto [from, to] = TheRegistry().byShortName.equal_range(ShortNameOf(name));
  for (auto entry = from; entry != to; ++entry) {
    const Type& type = Of(*entry->second);
    const std::string_view whole = type.name_;
    if (whole == name || (whole.ends_with(name) && whole[whole.size() - name.size() - 1] == ':')) {
      found.push_back(&type);
    }
  }
  static const std::vector<const Type*> none;  // wrong names aren't worth remembering
  return found.empty() ? none : byName.emplace(name, std::move(found)).first->second;
}

std::vector<const Type*> Type::All() {
  std::vector<const Type*> all;
  for (const auto& [info, registration] : TheRegistry().registrations) all.push_back(&Of(*registration.info));
  // The registrations come in no useful order; sorting makes the list the same each time.
  std::sort(all.begin(), all.end(), [](const Type* a, const Type* b) { return a->name_ < b->name_; });
  return all;
}

std::string Type::NameOf(const std::type_info& info) {
  char* readable = abi::__cxa_demangle(info.name(), nullptr, nullptr, nullptr);
  std::string name = readable ? readable : info.name();
  // The readable name was allocated with malloc and has been copied by now; freeing null does
  // nothing.
  std::free(readable);
  constexpr std::string_view unnamed = "(anonymous namespace)::";
  // Repeated because template arguments can contain it too. Classes from unnamed namespaces of
  // different files can end up with the same name.
  for (size_t at; (at = name.find(unnamed)) != name.npos;) name.erase(at, unnamed.size());
  return name;
}

std::string_view Type::ShortName() const { return ShortNameOf(name_); }

bool Type::IsA(const std::type_info& wanted) const {
  // Keyed by address only as a shortcut: a second type_info of the same class would just add
  // another entry, since the answer itself is found by comparing types.
  for (const auto& [other, answer] : answers_) {
    if (other == &wanted) return answer;
  }
  const bool answer = *info_ == wanted || detail::IsProperBase(wanted, *info_);
  answers_.push_back({&wanted, answer});
  return answer;
}

const Field* Type::FindField(std::string_view name) const {
  // Add() keeps field names unique, so the direction doesn't matter here, unlike for methods and
  // properties.
  auto found =
      std::find_if(fields_.begin(), fields_.end(), [&](const auto& field) { return field.name == name; });
  return found == fields_.end() ? nullptr : &*found;
}

const Method* Type::FindMethod(std::string_view name) const {
  // Searched from the back, where the class's own methods stand, so that they hide those of its
  // bases with the same name.
  auto found = std::find_if(methods_.rbegin(), methods_.rend(),
                            [&](const auto& method) { return method.name == name; });
  return found == methods_.rend() ? nullptr : &*found;
}

const Property* Type::FindProperty(std::string_view name) const {
  // From the back for the same reason as methods.
  auto found = std::find_if(properties_.rbegin(), properties_.rend(),
                            [&](const auto& property) { return property.name == name; });
  return found == properties_.rend() ? nullptr : &*found;
}

// Only for classes with CanMake(); otherwise there is no function to call.
Object* Type::New() const {
  detail::Constructing constructing;
  Object* object = construct_(operator new(size_));
  detail::Register(object);
  return object;
}

const std::vector<engine::Field>& Type::OwnRecords() const {
  // Worked out once, on the first call, and kept.
  if (ownRecords_) return *ownRecords_;
  std::vector<engine::Field> records;
  for (const engine::Field& field : fields_) {
    if (field.kind->shape == FieldKind::Record) {
      for (engine::Field inner : field.kind->table().OwnRecords()) {
        // The inner offset counts from the record, not from the object: a record at 24 with a
        // reference at 8 gives 32. `inner` is a copy, so the record's own table stays as it is.
        inner.offset += field.offset;
        records.push_back(std::move(inner));
      }
    } else if (field.kind->target == FieldKind::ToRecord && field.kind->owns &&
               field.kind->table().CanMake()) {
      records.push_back(field);
    }
  }
  return ownRecords_.emplace(std::move(records));
}

bool Type::Register(const std::type_info& info, void (*describe)(Type&), Construction construct,
                    size_t size) {
  Registry& registry = TheRegistry();
  // Builds no table yet, since the base may not be registered at this point.
  registry.registrations[info] = {&info, describe, construct, size};
  // Each class must be registered once only: a second entry would make FindAll() list it twice and
  // Find() give nothing.
  registry.byShortName.emplace(ShortNameOf(NameOf(info)), &info);
  // The value just lets ENGINE_TYPE run this call as the initializer of a static variable.
  return true;
}

// A field described anew takes the place of the old one, so the order of the fields stays.
Type& Type::Add(engine::Field field) {
  // A class may describe a field of its base anew.
  auto old = std::find_if(fields_.begin(), fields_.end(),
                          [&](const auto& other) { return other.name == field.name; });
  if (old != fields_.end()) {
    *old = std::move(field);
  } else {
    fields_.push_back(std::move(field));
  }
  return *this;
}

Type& Type::Add(engine::Method method) {
  // Added even when the name exists already; FindMethod() then takes the later one.
  methods_.push_back(std::move(method));
  return *this;
}

}  // namespace engine
