#pragma once

#include <cstdint>
#include <string>

#include "data/records/IData.h"
#include "data/references/IReference.h"
#include "data/references/RecordKeys.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Event.h"
#include "engine/objects/Params.h"

namespace Morvik {

class DataCollection;
class IPayer;
class IPrice;
class ReferenceCollection;
class Settings;
enum class SettingName : int32_t;

// Base of every record of the player. It belongs to one reference and holds only what play changes. A kind of
// record changes its fields and then calls Send: that is what gets it saved.
//
//   New<DataLong>(dictionary)        a stored record
//   Data::Fresh<DataLong>(reference) a new one, with an id of its own
class Data : public engine::Object, public virtual IData {
 public:
  engine::Event<> OnChangedItem;
  // For those who fill a record from the backend.
  bool Loaded = false;
  // Logs each change.
  bool DebugEnabled = false;
  // Of the matching item on the backend.
  std::string InstanceId;
  std::string ClearVersion;

  template <class T>
  static T* Fresh(IReference* reference) {
    T* record = New<T>();
    static_cast<Data*>(record)->MakeFresh(reference);
    return record;
  }
  // A stored record whose reference is known already.
  template <class T>
  static T* Stored(Dictionary* dictionary, IReference* reference) {
    T* record = New<T>();
    static_cast<Data*>(record)->reference_ = reference;
    record->Deserealize(dictionary);
    return record;
  }

  // Its own id, unique within its collection.
  const std::string& Id() const { return id_; }
  void SetId(const std::string& id) { id_ = id; }
  virtual const std::string& ReferenceId() { return referenceId_; }
  void SetReferenceId(const std::string& id);
  virtual ReferenceType Type() { return referenceType_; }
  virtual void SetType(ReferenceType type) { referenceType_ = type; }

  // These three are kept once they are found. A reference that can't be found is logged.
  virtual IReference* Reference();
  virtual Morvik::ReferenceCollection* ReferenceCollection();
  virtual void SetReferenceCollection(Morvik::ReferenceCollection* collection);
  virtual Morvik::DataCollection* DataCollection();
  virtual void SetDataCollection(Morvik::DataCollection* collection);

  // It has changed: tells its collection, then the listeners.
  void Send();
  void SetInstanceId(const std::string& id);
  virtual void Reset(IPayer*) { Send(); }
  // Records of a value find the new one among the parameters.
  virtual void Set(const Params&) {}

  virtual double AmountValue() { return 0; }
  virtual void SetAmountValue(double) {}
  virtual std::string AmountString();
  // What it means is up to the kind of record.
  virtual double Score() { return score_; }
  virtual void SetScore(double score) { score_ = score; }
  virtual Settings* GetDataSettings() { return nullptr; }
  virtual float GetBonus(SettingName) { return 0; }
  // The number by which a price grows.
  virtual int64_t PriceDependenceValue() { return 0; }

  // The record's side of a price that names it: as a currency it pays, as an item it is granted.
  virtual int64_t GetMaximumCount(IPrice*, IPayer*) { return 0; }
  virtual bool CheckPay(IPrice*, IPayer*, int64_t /*count*/) { return true; }
  virtual bool Pay(IPrice*, IPayer*, int64_t /*count*/) { return true; }
  virtual bool Reward(IPrice*, IPayer*, int64_t /*count*/) { return true; }

  // Such a record is left out of the file.
  virtual bool IsDefaultValue() { return false; }
  // Whether "type" stands in the stored form.
  virtual bool SaveRefType() { return true; }
  // Both go through Keys. A record reads again whenever a copy from the backend is merged.
  virtual Dictionary* Serialize();
  virtual void Deserealize(Dictionary* dictionary);
  std::string ToString() override { return referenceId_; }

  // The reference id of a stored record, which old files have under another key.
  static std::string ReferenceIdOf(Dictionary* dictionary);

 protected:
  // Gives a fresh record its values; Reference answers by now.
  virtual void SetDefaults() {}
  // Lists the keys of the stored form, those of the base class first.
  virtual void Keys(RecordKeys& keys);

 private:
  friend class Morvik::DataCollection;

  void MakeFresh(IReference* reference);

  std::string id_;
  std::string referenceId_;
  ReferenceType referenceType_ = ReferenceType::None;
  double score_ = 0;
  Link<IReference> reference_;
  Link<Morvik::ReferenceCollection> referenceCollection_;
  Link<Morvik::DataCollection> dataCollection_;
  // The collection that it was added to. As one of the listeners, that would be kept alive by its own
  // records.
  Link<Morvik::DataCollection> owner_;
};

}  // namespace Morvik
