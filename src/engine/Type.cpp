/*
 * Builds one Type for each class that is asked about and finds it again by object, type_info or
 * name. Register only notes down function pointers; Of makes the Type at the first request and
 * keeps it for later ones. Making one goes up the inheritance chain first: the base's Type is
 * finished and its fields and methods are copied before the class's own describe function adds to
 * them. Name lookups go through an index of short names and end in Of as well, so they too may
 * build what they find.
 */
#include "engine/Type.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <memory>
#include <typeindex>
#include <unordered_map>

namespace engine {

namespace {

struct Registration {
  const std::type_info* info;
  void (*describe)(Type&);
  Object* (*make)();
};

// Filled before main runs; the tables themselves are made when they are first asked for.
struct Registry {
  std::unordered_map<std::type_index, Registration> registrations;
  std::unordered_map<std::type_index, std::unique_ptr<Type>> types;
  // Spares Of(object) the lookup by type_info once a class has been seen.
  std::unordered_map<const void*, const Type*> byClassKey;
  // A multimap, as classes in different namespaces may share a short name.
  std::multimap<std::string, const std::type_info*, std::less<>> byShortName;
};

// Being static in a function, it is made by the first call, so a registration made while static
// variables are initialised finds it whatever the order of the source files.
Registry& TheRegistry() {
  static Registry registry;
  return registry;
}

std::string_view ShortNameOf(std::string_view name) {
  // A template's arguments may hold colons of their own.
  size_t end = name.find('<');
  // Searches only before the first '<' but keeps the arguments in the result: "a::Box<b::C>" gives
  // "Box<b::C>". Without a '<', end is npos and the whole name is searched.
  size_t colon = name.substr(0, end).rfind(':');
  return colon == name.npos ? name : name.substr(colon + 1);
}

// The one base class that is an Object; interfaces are virtual bases.
const std::type_info* BaseOf(const std::type_info& info) {
  using namespace __cxxabiv1;
  auto isObject = [](const std::type_info& type) {
    return type == typeid(Object) || detail::IsProperBase(typeid(Object), type);
  };
  // The C++ runtime describes a class with a single public, non-virtual base by the first of these
  // kinds, and one with several or virtual bases by the second. A class without bases is neither
  // and ends at the nullptr below.
  if (auto* single = dynamic_cast<const __si_class_type_info*>(&info)) {
    return isObject(*single->__base_type) ? single->__base_type : nullptr;
  }
  if (auto* several = dynamic_cast<const __vmi_class_type_info*>(&info)) {
    for (unsigned i = 0; i < several->__base_count; i++) {
      const std::type_info* base = several->__base_info[i].__base_type;
      if (isObject(*base)) return base;
    }
  }
  return nullptr;
}

}  // namespace

Type::Type(const std::type_info& info, void (*describe)(Type&), Object* (*make)())
    : info_(&info), name_(NameOf(info)), describe_(describe), make_(make) {
  if (const std::type_info* base = BaseOf(info)) {
    base_ = &Of(*base);
    // Copies, with the inherited entries in front. FindField and FindMethod rely on that order.
    fields_ = base_->fields_;
    methods_ = base_->methods_;
    order_ = base_->order_;
  }
  // A class without a Describe of its own was registered with that of its base.
  if (describe && !(base_ && base_->describe_ == describe)) describe(*this);
}

const Type& Type::Of(const Object& object) {
  // The entry is null on the first request for a class and filled below. References into an
  // unordered_map survive its growth, so this one holds even if Of leads back here for other
  // classes.
  const Type*& type = TheRegistry().byClassKey[detail::ClassKey(&object)];
  if (!type) type = &Of(typeid(object));
  return *type;
}

const Type& Type::Of(const std::type_info& info) {
  // A Type enters the table only after its constructor is done. A describe function therefore
  // can't ask for the Type of its own class: that would start building it again, without end.
  Registry& registry = TheRegistry();
  if (auto found = registry.types.find(info); found != registry.types.end()) return *found->second;
  void (*describe)(Type&) = nullptr;
  Object* (*make)() = nullptr;
  if (auto found = registry.registrations.find(info); found != registry.registrations.end()) {
    describe = found->second.describe;
    make = found->second.make;
  } else if (const std::type_info* base = BaseOf(info)) {
    describe = Of(*base).describe_;  // so that classes further down see it as inherited
  }
  auto type = std::make_unique<Type>(info, describe, make);
  return *(registry.types[info] = std::move(type));
}

const Type* Type::Find(std::string_view name) {
  std::vector<const Type*> found = FindAll(name);
  // Null also when several classes fit; FindAll tells the two cases apart.
  return found.size() == 1 ? found.front() : nullptr;
}

std::vector<const Type*> Type::FindAll(std::string_view name) {
  std::vector<const Type*> found;
  // With a colon the name must match in full: "engine::Animator" is looked up as "Animator", then
  // compared with each full name. A plain "Animator" finds that class in every namespace.
  bool isFull = name.find(':') != name.npos;
  auto [from, to] = TheRegistry().byShortName.equal_range(ShortNameOf(name));
  for (auto entry = from; entry != to; ++entry) {
    const Type& type = Of(*entry->second);
    if (!isFull || type.name_ == name) found.push_back(&type);
  }
  return found;
}

std::vector<const Type*> Type::All() {
  std::vector<const Type*> all;
  for (const auto& [info, registration] : TheRegistry().registrations) all.push_back(&Of(*registration.info));
  // An unordered_map has no dependable order; sorting gives the same list each time.
  std::sort(all.begin(), all.end(), [](const Type* a, const Type* b) { return a->name_ < b->name_; });
  return all;
}

std::string Type::NameOf(const std::type_info& info) {
  // The result is allocated with malloc, hence the free below. It is null if the name can't be
  // read, and then the raw name serves.
  char* readable = abi::__cxa_demangle(info.name(), nullptr, nullptr, nullptr);
  std::string name = readable ? readable : info.name();
  std::free(readable);
  constexpr std::string_view unnamed = "(anonymous namespace)::";
  // "engine::(anonymous namespace)::Foo" becomes "engine::Foo". Two such classes from different
  // source files can end up with the same full name, and then Find returns neither.
  for (size_t at; (at = name.find(unnamed)) != name.npos;) name.erase(at, unnamed.size());
  return name;
}

std::string_view Type::ShortName() const { return ShortNameOf(name_); }

bool Type::IsA(const std::type_info& wanted) const {
  return *info_ == wanted || detail::IsProperBase(wanted, *info_);
}

const Field* Type::FindField(std::string_view name) const {
  // Searched from the back, so that a class's own field hides an inherited one of the same name.
  auto found =
      std::find_if(fields_.rbegin(), fields_.rend(), [&](const auto& field) { return field.name == name; });
  return found == fields_.rend() ? nullptr : &*found;
}

const Method* Type::FindMethod(std::string_view name) const {
  auto found = std::find_if(methods_.rbegin(), methods_.rend(),
                            [&](const auto& method) { return method.name == name; });
  return found == methods_.rend() ? nullptr : &*found;
}

bool Type::Register(const std::type_info& info, void (*describe)(Type&), Object* (*make)()) {
  Registry& registry = TheRegistry();
  registry.registrations[info] = {&info, describe, make};
  // ShortNameOf returns a view into the temporary string, which lives until the end of this
  // statement; by then emplace has copied it into its key.
  registry.byShortName.emplace(ShortNameOf(NameOf(info)), &info);
  return true;
}

Type& Type::Add(engine::Field field) {
  fields_.push_back(std::move(field));
  return *this;
}

Type& Type::Add(engine::Method method) {
  methods_.push_back(std::move(method));
  return *this;
}

}  // namespace engine
