#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/references/IReference.h"
#include "data/references/RecordKeys.h"
#include "data/references/ReferenceType.h"

namespace Morvik {

class ReferenceCollection;

// Base of every record of the catalogue. Its type and its id find it, and the player's record that goes with
// it.
class ReferenceBase : public engine::Object, public virtual IReference {
 public:
  // Unique within the type; dotted and in small letters: "longs.battles".
  std::string id;
  // Left out, it is that of the collection in which the record stands.
  ReferenceType type = ReferenceType::None;
  int64_t order = -1;
  bool draw = true;
  std::string shortCode;

  // Until the record is given one, the full name of its class in small letters.
  std::string Id() override;
  virtual void SetId(const std::string& value);
  ReferenceType Type() override { return type; }
  virtual void SetType(ReferenceType value) { type = value; }
  int64_t Order() final { return order; }
  void SetOrder(int64_t value) final { order = value; }
  bool Draw() final { return draw; }
  std::string ShortCode() final { return shortCode; }

  // The container's collection of its type. Like the player's record, it is kept once it is found.
  virtual ReferenceCollection* Collection();
  virtual void SetCollection(ReferenceCollection* collection);
  Morvik::Data* Data() override;

  // The key of one of its texts: "longs.battles.name" for {"name"}.
  virtual std::string GetString(const std::vector<std::string>& parts = {});

  // Both go through Keys. None is read as no change.
  Dictionary* Serialize() override;
  void Deserealize(Dictionary* dictionary) override;
  std::string ToString() override { return Id(); }

  static void Describe(engine::Type& type);

 protected:
  // Lists what of the stored form isn't a field that Describe names as stored, the keys of the base class
  // first. All those fields have been read by then.
  virtual void Keys(RecordKeys& keys);

 private:
  bool isIdGiven_ = false;  // also an empty one
  Link<ReferenceCollection> collection_;
  Link<Morvik::Data> data_;
};

}  // namespace Morvik
