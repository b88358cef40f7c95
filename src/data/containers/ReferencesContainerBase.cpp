/*
 * Finds collections by walking the object's described fields and then the optional content folder,
 * and looks them up by type. The first call of Collections stores that list and later lookups use
 * it, so a field assigned afterwards isn't seen. The conversion takes a fresh list instead and
 * spreads it over holder components.
 */
#include "data/containers/ReferencesContainerBase.h"

#include <ranges>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/containers/ReferencesContainerCollectionBase.h"
#include "data/values/ReferenceBool.h"
#include "data/values/ReferenceLong.h"
#include "data/values/ReferenceString.h"
#include "economy/resources/ReferenceResources.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"

namespace Morvik {

ReferenceCollection* ReferencesContainerBase::DoGetRefs(ReferenceType type) {
  // Walked backwards so that the last of several collections with one type is met first; a
  // catalogue file thus wins over a field.
  for (ReferenceCollection* collection : Collections() | std::views::reverse) {
    if (collection->Type() == type) return collection;
  }
  return nullptr;
}

std::vector<Ref<ReferenceCollection>> ReferencesContainerBase::GetCollections() {
  std::vector<Ref<ReferenceCollection>> found;
  engine::Object* holder = this;
  for (const engine::Field& field : ObjectType().Fields()) {
    if (field.kind->shape != engine::FieldKind::Reference) continue;
    // A reference that is empty or points to something else gives null here and is skipped.
    if (auto* collection = As<ReferenceCollection>(field.kind->get(field.In(holder))))
      found.push_back(collection);
  }
  // Without a folder name there is nothing to load, and only the fields count.
  if (catalogue.empty()) return found;
  for (auto* collection : engine::Resources::LoadAll<ReferenceCollection>(catalogue))
    found.push_back(collection);
  return found;
}

const std::vector<Ref<ReferenceCollection>>& ReferencesContainerBase::Collections() {
  // An empty list also means "not taken yet", so a container without collections searches again on
  // each call.
  if (collections_.empty()) {
    collections_ = GetCollections();
    // Records get their type with the first view, also for those who only walk a typed list.
    for (ReferenceCollection* collection : collections_) collection->Items();
  }
  return collections_;
}

void ReferencesContainerBase::ConvertToContainerCollection() {
  const std::vector<Ref<ReferenceCollection>> collections = GetCollections();
  auto* container = ExtensionMethods::GetOrAdd<ReferencesContainerCollectionBase>(object);
  // Drops the holders of an earlier conversion, so that a second run doesn't add to them.
  container->Clear();
  for (ReferenceCollection* collection : collections) {
    // The template that is named like the type; without one, a new component.
    using Holder = ReferenceCollectionContainerBase;
    auto& content = engine::Client::Current().Of<engine::Resources>();
    auto* holder =
        engine::Resources::Cast<Holder>(content.Find(engine::ToText(collection->Type()), typeid(Holder)));
    // No template was found under the type's name, so the collection adds a fitting component to
    // this same object.
    if (!holder) holder = collection->AddContainerScript(object);
    holder->SetCollection(collection);
    container->AddContainer(holder);
  }
  DebugTools::Error(DebugSubject::DEV1, "Converted: {0}", collections.size());
}

void ReferencesContainerBase::Describe(engine::Type& type) {
  type.Field("resources", &ReferencesContainerBase::resources);
  type.Field("strings", &ReferencesContainerBase::strings);
  type.Field("bools", &ReferencesContainerBase::bools);
  type.Field("longs", &ReferencesContainerBase::longs);
  type.Field("catalogue", &ReferencesContainerBase::catalogue);
}
ENGINE_TYPE(ReferencesContainerBase)

}  // namespace Morvik
