#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/references/IReference.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Map.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

class ReferenceCollectionContainerBase;

// The records of one type. Concrete collections hold the list; nearly all derive from ReferenceCollectionOf.
class ReferenceCollection : public engine::Object {
 public:
  using References = std::vector<Ref<IReference>>;

  // The player gets a record for each of its references.
  bool fullInitialize = true;
  ReferenceType type = ReferenceType::None;

  bool FullInitialize() const { return fullInitialize; }
  virtual ReferenceType Type() { return type; }
  virtual void SetType(ReferenceType value) { type = value; }

  // As authored.
  virtual References& Items() = 0;
  // By their order, and equal ones as authored. It stays as it is first built.
  virtual References& ItemsSorted();
  // By id; of two with the same one the later counts. Added records enter it, removed ones don't leave.
  const engine::Map<std::string, Ref<IReference>>& ItemsDict();
  // None, without a word, for an unknown id.
  IReference* Find(std::string_view id);
  // Logs an unknown id, and raises InvalidCast for a record that is no T.
  template <class T>
  T* GetRef(std::string_view id) {
    return Cast<T>(DoGetRef(id));
  }
  IReference* DoGetRef(std::string_view id);
  [[noreturn]] static void RaiseInvalidCast(IReference* record, const std::type_info& wanted);

  // {"items": [...], "type": 18}. Reading merges by id.
  virtual Dictionary* Serialize();
  virtual void Deserealize(Dictionary* dictionary);
  // The record with the id of the item reads it; without one, a record is added.
  void Update(Dictionary* item);
  // A copy through the stored form, so without what only content says. None where a class offers none.
  virtual ReferenceCollection* Clone() { return nullptr; }
  // The stored form of a new record like the last one, which there must be.
  virtual Dictionary* NewItem();
  // The last one with that id.
  void Remove(std::string_view id);
  void RemoveAt(int32_t index);
  // Takes these records for its own.
  virtual void Save(const References& list) = 0;
  virtual IReference* CreateItem(Dictionary* dictionary) = 0;

  // Gives the object a component that can hold a collection like this one.
  virtual ReferenceCollectionContainerBase* AddContainerScript(engine::SceneObject* object);
  virtual ReferenceCollectionContainerBase* ConvertToContainer() { return nullptr; }

  static void Describe(engine::Type& type);

 protected:
  // A typed list as Items answers it. The view is built again only when the counts differ, or after
  // ForgetView.
  template <class T>
  References& Convert(std::vector<Ref<T>>& typed) {
    if (view_.size() != typed.size()) {
      std::erase_if(typed, [](const Ref<T>& record) { return !record; });  // content may say null
      view_.assign(typed.begin(), typed.end());
      GiveType(view_);
    }
    return view_;
  }
  void ForgetView() { view_.clear(); }
  // The way back, for Save.
  template <class T>
  static std::vector<Ref<T>> Typed(const References& list) {
    std::vector<Ref<T>> typed;
    for (IReference* record : list) typed.push_back(Cast<T>(record));
    return typed;
  }
  // A new collection of this class that has read the stored form of this one.
  ReferenceCollection* RoundTrip();

 private:
  template <class T>
  static T* Cast(IReference* record) {
    T* typed = As<T>(record);
    if (record && !typed) RaiseInvalidCast(record, typeid(T));
    return typed;
  }
  void GiveType(const References& records);
  References Sorted();

  References view_;
  std::optional<References> itemsSorted_;
  engine::Map<std::string, Ref<IReference>> itemsDict_;
  size_t mapped_ = 0;  // how many items there were when the map was last filled
};

}  // namespace Morvik
