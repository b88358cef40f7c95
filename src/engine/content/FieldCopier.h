#pragma once

#include <vector>

#include "engine/objects/Field.h"
#include "engine/objects/Map.h"
#include "engine/objects/Value.h"

namespace engine {

// Copies fields from object to object. A record is copied with the first field that holds it, so that two
// holders of one share its copy too. References to scene objects and components that are being copied lead to
// their copies.
class FieldCopier {
 public:
  // Both are of the same class.
  void CopyFields(Object* to, Object* from);
  // Of any two classes: the fields that have the same name and type in both.
  void CopyLikeFields(Object* to, Object* from);
  // A copy of the record; the same one each time.
  Object* CopyRecord(Object* record);
  // When all is copied: references that don't own now lead to the copies too.
  void Finish();

  // Sets those references of an earlier copy that are none and by now lead somewhere in the original, unless
  // content has emptied them.
  void Complete(Object* copy, Object* original);
  void CompleteLikeFields(Object* copy, Object* original);

 private:
  struct Later {
    void* reference;
    const FieldKind* kind;
    Object* target;
  };

  void CopyFields(void* to, void* from, const Type& type);
  void Copy(void* to, void* from, const FieldKind& kind);
  void Complete(void* copy, void* original, const Type& type);
  void Complete(void* copy, void* original, const FieldKind& kind);
  void CopyListeners(EventBase& to, EventBase& from);
  // What stands for an object in the copy: its copy or itself.
  Object* Counterpart(Object* object);
  Value Counterpart(const Value& value);

  Map<Object*, Object*> records_;
  std::vector<Later> later_;
};

}  // namespace engine
