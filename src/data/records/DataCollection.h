#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/records/Data.h"
#include "engine/objects/Map.h"

namespace Morvik {

// The player's records of one type, and their file. Concrete collections derive from DataCollectionOf.
// Who overrides one of several operations of a name keeps the others with `using DataCollection::Load;`.
class DataCollection : public engine::Object {
 public:
  using Records = std::vector<Ref<Data>>;
  using Index = engine::Map<std::string, Ref<Data>>;

  engine::Event<> OnChangedCollection;

  virtual Morvik::ReferenceType ReferenceType() = 0;
  // The references of its type: those that it was given, else the container's.
  virtual ReferenceCollection* Reference();
  virtual void SetReference(ReferenceCollection* reference);
  virtual double EarningPerSecond() { return 0; }

  // In the order in which they came.
  virtual Records& Items() { return items_; }
  // Those that are a T.
  template <class T>
  std::vector<Ref<T>> ItemsOf() {
    std::vector<Ref<T>> typed;
    for (Data* item : Items()) {
      if (T* record = As<T>(item)) typed.push_back(record);
    }
    return typed;
  }
  // By the order of their references, and by their short codes. Both stay as they are first built.
  virtual Records& ItemsSorted();
  Index& DataByShortCode();
  // By reference id, and by the records' own ids.
  Index& Dictionary() { return dictionary_; }
  Index& DictionaryId() { return dictionaryId_; }
  bool Contains(std::string_view referenceId) const { return dictionary_.contains(referenceId); }
  // None, without a word, for an unknown id.
  Data* Find(std::string_view referenceId) const;
  // These log an unknown one. A record that is no T is none.
  template <class T>
  T* GetItem(std::string_view referenceId) {
    return As<T>(DoGetItem(referenceId));
  }
  Data* DoGetItem(std::string_view referenceId);
  template <class T>
  T* GetItemByShortCode(std::string_view code) {
    return As<T>(DoGetItemByShortCode(code));
  }

  // A record of its kind, stored or fresh. None of them is added yet.
  virtual Data* Create(engine::Dictionary* dictionary, IReference*) { return Create(dictionary); }
  virtual Data* Create(engine::Dictionary*) { return nullptr; }
  virtual Data* Create(IReference*) { return nullptr; }
  virtual Data* Create(const std::string& referenceId);
  // The record with the id of the stored one reads it; without one, it is added. Nobody is told.
  virtual void Add(engine::Dictionary* dictionary);
  virtual void Add(Data* record);
  // Adds a fresh record and tells of it; nothing for an unknown id.
  void Add(const std::string& referenceId);
  // Takes the last record off the list. Lookups still find it.
  void Remove();

  // It differs from its file.
  bool Changed() const { return changed_; }
  void SetChanged(bool changed) { changed_ = changed; }
  // Marks it changed and tells the listeners.
  virtual void Send();

  // Every load merges into the records that are there. From its file:
  virtual void Load();
  // From what stands under a key, as in the backend's copy. A collection that it lacks stays as it is.
  virtual void Load(const std::string& key, engine::Dictionary* dictionary);
  // Both end here, where there is something to load: Extract, then Init.
  virtual void Load(engine::Dictionary* dictionary);
  virtual void Extract(engine::Dictionary* fullData);
  // Where the references ask for it: makes the missing records and drops those whose reference is gone.
  virtual void Init();
  virtual void Initialization() { Init(); }
  // The profile calls it once, when the file has been loaded.
  virtual void AfterLoad() {}
  // {"items": [...]}
  virtual engine::Dictionary* Serialize();
  // Its file has been read, so that writing it loses nothing.
  bool IsLoaded() const { return isLoaded_; }
  // There was a file to load, so its records aren't merely the defaults.
  bool WasStored() const { return wasStored_; }
  // For the Keys of a record that holds a collection: that is written under the key, or loads from there.
  void StandUnder(const std::string& key, RecordKeys& keys);
  // Writes its file, if it has changed. After a failure it still counts as changed.
  void Save();

 private:
  Data* DoGetItemByShortCode(std::string_view code);
  void TakeOverIds(const std::vector<engine::Dictionary*>& stored);
  // Whether a record without a reference is obsolete, and not the victim of a catalogue that failed to load.
  bool KnowsReferences();

  Records items_;
  std::optional<Records> itemsSorted_;
  Index dictionary_;
  Index dictionaryId_;
  std::optional<Index> dataByShortCode_;
  Link<ReferenceCollection> reference_;
  bool changed_ = false;
  bool isLoaded_ = false;
  bool wasStored_ = false;
};

}  // namespace Morvik
