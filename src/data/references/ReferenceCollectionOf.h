#pragma once

#include <type_traits>
#include <vector>

#include "data/references/ReferenceCollection.h"
#include "engine/objects/Type.h"

namespace Morvik {

// A collection of records of one class, served as `kind` unless its content names another type:
//
//   class ReferenceLongs : public ReferenceCollectionOf<ReferenceLong, ReferenceType::Longs> {};
//   ENGINE_TYPE(ReferenceLongs)
template <class Record, ReferenceType kind = ReferenceType::None, class Base = ReferenceCollection>
class ReferenceCollectionOf : public Base {
 public:
  std::vector<Ref<Record>> items;

  ReferenceCollection::References& Items() override { return this->Convert(items); }
  void Save(const ReferenceCollection::References& list) override {
    SetList(ReferenceCollection::Typed<Record>(list));
  }
  void SetList(std::vector<Ref<Record>> list) {
    items = std::move(list);
    this->ForgetView();
  }
  // A collection of an abstract class chooses the kind itself.
  IReference* CreateItem([[maybe_unused]] engine::Dictionary* dictionary) override {
    if constexpr (std::is_default_constructible_v<Record>) return New<Record>(dictionary);
    return nullptr;
  }
  ReferenceCollection* Clone() override { return this->RoundTrip(); }

  static void Describe(engine::Type& type) { type.Field("items", &ReferenceCollectionOf::items); }

 protected:
  ReferenceCollectionOf() {
    static_cast<void>(isRegistered_);
    this->type = kind;
  }

 private:
  // What ENGINE_TYPE is to a plain class: subclasses have "items" whatever else they describe.
  inline static const bool isRegistered_ = engine::Type::Register<ReferenceCollectionOf>();
};

}  // namespace Morvik
