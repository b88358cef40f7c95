/*
 * Copies objects field by field, as the field table of their type describes them, and fills the
 * empty references of an earlier copy. Copy chooses by the shape of a field and goes down through
 * lists and nested records, while records_ maps the records met to their copies, so that shared
 * and circular references stay so. References that don't own lead to the original at first and
 * wait in later_. Finish must therefore come after the last copy, and before the places noted
 * there move or die.
 */
#include "engine/content/FieldCopier.h"

#include <cstring>

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"
#include "engine/content/Resources.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// Lists are emptied whole, whatever they hold. Records that lie within the holder stay, but are
// cleared in depth.
void ClearReferences(void* holder, const Type& type) {
  for (const Field& field : type.Fields()) {
    void* place = field.In(holder);
    if (field.kind->shape == FieldKind::Reference) field.kind->set(place, nullptr);
    if (field.kind->shape == FieldKind::List) field.kind->resize(place, 0);
    if (field.kind->shape == FieldKind::Record) ClearReferences(place, field.kind->table());
  }
}

}  // namespace

Object* Fields::CopyOf(Object* record) {
  if (!record) return nullptr;
  FieldCopier copier;
  Object* copy = copier.CopyRecord(record);
  // If A owns B and B refers back to A without owning it, B's copy still leads to the old A until
  // this call.
  copier.Finish();
  return copy;
}

void Fields::ClearReferences(Object* object) { engine::ClearReferences(object, object->ObjectType()); }

void FieldCopier::CopyFields(Object* to, Object* from) { CopyFields(to, from, from->ObjectType()); }

void FieldCopier::CopyLikeFields(Object* to, Object* from) {
  for (const Field& field : from->ObjectType().Fields()) {
    const Field* like = to->ObjectType().FindField(field.name);
    // Kinds are compared by address. A field of the same name but another kind keeps what it has.
    if (like && like->kind == field.kind) Copy(like->In(to), field.In(from), *field.kind);
  }
}

void FieldCopier::CopyFields(void* to, void* from, const Type& type) {
  for (const Field& field : type.Fields()) Copy(field.In(to), field.In(from), *field.kind);
}

void FieldCopier::Copy(void* to, void* from, const FieldKind& kind) {
  switch (kind.shape) {
    case FieldKind::Plain:
      // A kind without a byte count is a std::string, which owns memory and must be assigned.
      if (kind.bytes) {
        std::memcpy(to, from, kind.bytes);
      } else {
        *static_cast<std::string*>(to) = *static_cast<const std::string*>(from);
      }
      break;
    case FieldKind::Reference: {
      Object* target = kind.get(from);
      const bool isPart = kind.target == FieldKind::ToSceneObject || kind.target == FieldKind::ToComponent;
      if (!target || kind.target == FieldKind::ToAsset) {
        kind.set(to, target);
      } else if (kind.owns || isPart) {
        // Scene objects and components are looked up at once, so their copy_ must be set before
        // the fields are copied.
        kind.set(to, Counterpart(target));
      } else {
        kind.set(to, target);
        // The address of the reference is kept, so its holder must stay in place until Finish.
        later_.push_back({to, &kind, target});
      }
      break;
    }
    case FieldKind::List: {
      const size_t size = kind.size(from);
      kind.resize(to, size);
      // Keys of a map go in before the first value is copied, since adding one later could move
      // references that wait in later_.
      for (size_t i = 0; kind.key && i < size; i++) kind.addKey(to, kind.keyAt(from, i));
      if (size == 0) break;
      // Plain elements lie side by side and go over in one block: 10 elements of 4 bytes are 40
      // bytes.
      if (kind.element->bytes && !kind.key) {
        std::memcpy(kind.at(to, 0), kind.at(from, 0), size * kind.element->bytes);
      } else {
        for (size_t i = 0; i < size; i++) Copy(kind.at(to, i), kind.at(from, i), *kind.element);
      }
      break;
    }
    case FieldKind::Record:
      CopyFields(to, from, kind.table());
      break;
    case FieldKind::Event:
      CopyListeners(*kind.event(to), *kind.event(from));
      break;
    case FieldKind::Curve:
      *static_cast<Curve*>(to) = *static_cast<const Curve*>(from);
  }
}

void FieldCopier::CopyListeners(EventBase& to, EventBase& from) {
  if (!to.IsEmpty()) to.Clear();
  if (from.IsEmpty()) return;
  for (const detail::Listener& listener : from.AuthoredListeners()) {
    if (!listener.owner) continue;
    std::vector<Value> constant;
    // A constant argument that is an object is replaced by its counterpart, as the owner is.
    for (const Value& value : listener.constant) constant.push_back(Counterpart(value));
    to.AddAuthored(Counterpart(listener.owner.Get()), *listener.method, std::move(constant));
  }
}

Object* FieldCopier::Counterpart(Object* object) {
  if (const auto* component = As<Component>(object)) return component->copy_ ? component->copy_ : object;
  if (const auto* sceneObject = As<SceneObject>(object))
    return sceneObject->copy_ ? sceneObject->copy_ : object;
  // Assets, shared resources and null stand for themselves; what is left is a record and gets
  // copied.
  return !object || As<Asset>(object) || Resources::IsShared(object) ? object : CopyRecord(object);
}

Value FieldCopier::Counterpart(const Value& value) {
  return value.Form() == ValueForm::Object ? Value(Counterpart(value.Get<Object>())) : value;
}

Object* FieldCopier::CopyRecord(Object* record) {
  if (Object** known = records_.find(record)) return *known;
  const Type& type = record->ObjectType();
  if (!type.CanMake()) {
    Log::Error(
        Text::Format("A {0} can't be copied, and is shared: it lacks an ENGINE_TYPE or a constructor without "
                     "arguments",
                     type.Name()));
    // Entered as its own copy, so the error is logged once for this record and later lookups end
    // above.
    return records_.set(record, record);
  }
  Object* copy = type.New();
  // Entered before its contents are copied: a record that leads back to itself finds this copy
  // instead of recursing without end.
  records_.set(record, copy);
  if (const auto* dictionary = As<Dictionary>(record)) {
    for (const auto& [key, value] : *dictionary) static_cast<Dictionary*>(copy)->Set(key, Counterpart(value));
  } else if (const auto* list = As<List>(record)) {
    for (const Value& value : list->values) static_cast<List*>(copy)->values.push_back(Counterpart(value));
  } else {
    CopyFields(copy, record, type);
  }
  return copy;
}

void FieldCopier::Finish() {
  for (const Later& later : later_) {
    if (Object** copy = records_.find(later.target)) {
      later.kind->set(later.reference, *copy);
    } else if (As<Component>(later.target) || As<SceneObject>(later.target)) {
      later.kind->set(later.reference, Counterpart(later.target));
    }
  }
  later_.clear();
}

void FieldCopier::Complete(Object* copy, Object* original) {
  const Type& type = original->ObjectType();
  if (&copy->ObjectType() == &type) Complete(copy, original, type);
}

void FieldCopier::CompleteLikeFields(Object* copy, Object* original) {
  for (const Field& field : original->ObjectType().Fields()) {
    const Field* like = copy->ObjectType().FindField(field.name);
    if (like && like->kind == field.kind) Complete(like->In(copy), field.In(original), *field.kind);
  }
}

void FieldCopier::Complete(void* copy, void* original, const Type& type) {
  for (const Field& field : type.Fields()) Complete(field.In(copy), field.In(original), *field.kind);
}

void FieldCopier::Complete(void* copy, void* original, const FieldKind& kind) {
  if (kind.shape == FieldKind::Record) return Complete(copy, original, kind.table());
  // A reference that content set to none must not be filled again.
  if (kind.shape == FieldKind::Plain || Resources::WasEmptied(copy, kind)) return;
  // Elements are paired by place. With 2 in the original and 3 in the copy, places 0 and 1 are
  // completed; a shorter copy is left alone.
  if (kind.shape == FieldKind::List && kind.size(copy) >= kind.size(original)) {
    for (size_t i = 0; i < kind.size(original); i++)
      Complete(kind.at(copy, i), kind.at(original, i), *kind.element);
  }
  if (kind.shape != FieldKind::Reference) return;
  Object* from = kind.get(original);
  Object* to = kind.get(copy);
  if (!to) {
    kind.set(copy, from);
  } else if (kind.target == FieldKind::ToRecord && to != from && !records_.contains(from)) {
    // Noting the pair before going down ends circles, and a record reached twice is completed
    // once.
    records_.set(from, to);
    Complete(to, from);
  }
}

}  // namespace engine
