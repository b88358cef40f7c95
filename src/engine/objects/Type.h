#pragma once

#include <bit>
#include <cstddef>
#include <new>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/objects/Field.h"
#include "engine/objects/Object.h"
#include "engine/objects/Value.h"

namespace engine {

// A function of a class that content may call by name: from an authored event, with the event's own arguments
// or with one constant.
struct Method {
  std::string name;
  std::vector<Parameter> parameters;
  // Calls it; there is one argument for each parameter.
  void (*call)(Object* object, const Method& method, const Value* arguments);
  alignas(8) std::byte function[16];
};

// A value that a class computes and that content may read by name. It is neither stored nor copied.
struct Property {
  std::string name;
  Value (*read)(Object* object);
};

// What a rule finds wrong with something authored, a sentence each.
using Faults = std::vector<std::string>;

// The table of one class: what content, copies, events by name, JSON and debug texts know of it.
// A class fills its table once, in its source file:
//
//   void Instantiator::Describe(engine::Type& type) {
//     type.Field("path", &Instantiator::path);
//     type.Method("DestroyAll", &Instantiator::DestroyAll);
//   }
//   ENGINE_TYPE(Instantiator)
class Type {
 public:
  static const Type& Of(const Object& object);
  static const Type& Of(const std::type_info& info);
  // The class of that name, with as much of its namespace as makes it the only one; none when there is no
  // such class, or several.
  static const Type* Find(std::string_view name);
  static const std::vector<const Type*>& FindAll(std::string_view name);
  // All classes with an ENGINE_TYPE, by full name.
  static std::vector<const Type*> All();
  // "Morvik::UI::Window"
  static std::string NameOf(const std::type_info& info);

  const std::string& Name() const { return name_; }
  std::string_view ShortName() const;
  const std::type_info& Info() const { return *info_; }
  const Type* Base() const { return base_; }
  bool IsA(const std::type_info& classOrInterface) const;
  // Whether content and copies can make objects of the class: it has an ENGINE_TYPE and a constructor without
  // arguments.
  bool CanMake() const { return construct_; }
  size_t Size() const { return size_; }
  // Makes an object in this much memory; for those who know who will own it.
  Object* Construct(void* memory) const { return construct_(memory); }
  // A new shared object of the class, as New<T>() makes one.
  Object* New() const;

  // Of the class and its bases, theirs first.
  const std::vector<engine::Field>& Fields() const { return fields_; }
  const engine::Field* FindField(std::string_view name) const;
  // The references to records that every object of the class has: these are never none in authored objects.
  const std::vector<engine::Field>& OwnRecords() const;
  const engine::Method* FindMethod(std::string_view name) const;
  const engine::Property* FindProperty(std::string_view name) const;
  // Of the class and its bases. The holder is an Object, or a struct that describes itself.
  using RuleCall = void (*)(void* holder, Faults& faults);
  const std::vector<RuleCall>& Rules() const { return rules_; }
  // Where components of this class stand in starts and frame callbacks; 0 unless described, lower comes
  // first.
  int32_t Order() const { return order_; }
  // Which callbacks the class has; filled and read by the scene.
  mutable int32_t callbacks = -1;

  // For Describe. A described field has its authored value before the creation callback.
  template <class F, class C>
  Type& Field(std::string_view name, F C::*member) {
    return Add(
        {std::string(name), &fieldKindOf<F>, detail::OffsetIn<C>() + std::bit_cast<ptrdiff_t>(member)});
  }
  // A field that also stands in the stored form of its record, under the same name.
  template <class F, class C>
  Type& Stored(std::string_view name, F C::*member) {
    static_assert(IsStorable<F>(), "the record's Keys must say how a field of this type is stored");
    return Add(
        {std::string(name), &fieldKindOf<F>, detail::OffsetIn<C>() + std::bit_cast<ptrdiff_t>(member), true});
  }
  template <class C, class R, class... A>
  Type& Method(std::string_view name, R (C::*function)(A...)) {
    engine::Method method{std::string(name), {detail::ParameterOf<A>()...}, &Call<C, R, A...>, {}};
    static_assert(sizeof function == sizeof method.function);
    std::memcpy(method.function, &function, sizeof function);
    return Add(std::move(method));
  }
  // A getter without arguments: type.Property<&Crane::Loaded>("Loaded").
  template <auto getter>
  Type& Property(std::string_view name) {
    properties_.push_back(
        {std::string(name), [](Object* object) { return Value((HolderOf(getter, object)->*getter)()); }});
    return *this;
  }
  // Something that authored values must keep to, for the content checker: type.Rule<&Crane::Check>(), with
  // `void Check(engine::Faults& faults)`.
  template <auto function>
  Type& Rule() {
    rules_.push_back([](void* holder, Faults& faults) { (HolderOf(function, holder)->*function)(faults); });
    return *this;
  }
  Type& SetOrder(int32_t order) {
    order_ = order;
    return *this;
  }

  template <class T>
  static bool Register() {
    Construction construct = nullptr;
    if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
      construct = [](void* memory) -> Object* { return new (memory) T(); };
    }
    void (*describe)(Type&) = nullptr;
    if constexpr (requires { &T::Describe; }) describe = &T::Describe;
    return Register(typeid(T), describe, construct, sizeof(T));
  }

  using Construction = Object* (*)(void* memory);
  Type(const std::type_info& info, void (*describe)(Type&), Construction construct = nullptr,
       size_t size = 0);
  Type(const Type&) = delete;
  Type& operator=(const Type&) = delete;

 private:
  template <class F, class C>
  static C* HolderOf(F C::*, void* holder) {
    return reinterpret_cast<C*>(static_cast<char*>(holder) + detail::OffsetIn<C>());
  }
  template <class C, class R, class... A>
  static void Call(Object* object, const engine::Method& method, const Value* arguments) {
    R (C::*function)(A...);
    std::memcpy(&function, method.function, sizeof function);
    [&]<size_t... i>(std::index_sequence<i...>) {
      (static_cast<C*>(object)->*function)(
          arguments[i].Get<std::remove_pointer_t<std::remove_cvref_t<A>>>()...);
    }
    (std::index_sequence_for<A...>());
  }
  static bool Register(const std::type_info& info, void (*describe)(Type&), Construction construct,
                       size_t size);
  Type& Add(engine::Field field);
  Type& Add(engine::Method method);

  const std::type_info* info_;
  std::string name_;
  const Type* base_ = nullptr;
  void (*describe_)(Type&);
  Construction construct_;
  size_t size_;
  std::vector<engine::Field> fields_;
  std::vector<engine::Method> methods_;
  std::vector<engine::Property> properties_;
  std::vector<RuleCall> rules_;
  mutable std::optional<std::vector<engine::Field>> ownRecords_;         // known when all classes are
  mutable std::vector<std::pair<const std::type_info*, bool>> answers_;  // of IsA
  int32_t order_ = 0;
};

// The table of a struct that stands by value in others and describes itself like a class.
template <class T>
const Type& detail::RecordTable() {
  static const Type type(typeid(T), &T::Describe);
  return type;
}

template <class T>
const Type& detail::ObjectTable() {
  static const Type& type = Type::Of(typeid(T));
  return type;
}

}  // namespace engine

#define ENGINE_TYPE_NAME2(number) engineType##number
#define ENGINE_TYPE_NAME(number) ENGINE_TYPE_NAME2(number)

// Makes a class known by name. Stands once in its source file, below Describe.
#define ENGINE_TYPE(...) \
  [[maybe_unused]] static const bool ENGINE_TYPE_NAME(__COUNTER__) = ::engine::Type::Register<__VA_ARGS__>();
