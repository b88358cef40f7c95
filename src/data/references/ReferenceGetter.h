#pragma once

#include <string>

#include "data/references/ReferenceType.h"
#include "engine/objects/Cast.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class Data;
class DataCollection;
class ReferenceBase;
class ReferenceCollection;

// Names one record, of the catalogue and of the player alike. It stands by value in its owner:
//
//   ReferenceGetter sound{ReferenceType::Bools, "bools.settings.sound"};  // content: ["Bools",
//   "bools.settings.sound"] if (DataBool* on = sound.GetData<DataBool>()) ...
//
// The player's record and both collections are kept once they are found, so type and id are set before that.
class ReferenceGetter {
 public:
  Morvik::ReferenceType referenceType = Morvik::ReferenceType::None;
  std::string referenceId;
  // Logs each use and each change of the player's record.
  bool debug = false;

  ReferenceGetter() = default;
  ReferenceGetter(Morvik::ReferenceType type, std::string id)
      : referenceType(type), referenceId(std::move(id)) {}

  Morvik::ReferenceType ReferenceType() const { return referenceType; }
  void SetReferenceType(Morvik::ReferenceType type) { referenceType = type; }
  const std::string& ReferenceId() const { return referenceId; }
  void SetReferenceId(const std::string& id) { referenceId = id; }
  // It has no id, or one such as "resources.empty".
  bool IsEmpty() const;

  // The player's record, and the authored one; none when there is none, or it is no T.
  Morvik::Data* Data();
  ReferenceBase* Reference();
  template <class T>
  T* GetData() {
    return As<T>(Data());
  }
  template <class T>
  T* GetRef() {
    return As<T>(Reference());
  }
  // The collections of its type.
  template <class T>
  T* GetDatas() {
    return As<T>(Datas());
  }
  template <class T>
  T* GetRefs() {
    return As<T>(Refs());
  }

  static void Describe(engine::Type& type);

 private:
  DataCollection* Datas();
  ReferenceCollection* Refs();

  Link<Morvik::Data> data_;
  Link<DataCollection> dataCollection_;
  Link<ReferenceCollection> referenceCollection_;
};

}  // namespace Morvik
