/*
 * Finds templates, assets and records by path, loads them on first request and holds them for the
 * client. Find goes over the folders in order and tries in each a JSON file, then the files of
 * asset kinds, then the entries of tables. Objects from JSON are published before their references
 * are connected, so that files can refer to each other. References to scene objects and components
 * wait until no template is in the making; copies made meanwhile are noted, and completed once
 * those references are set.
 */
#include "engine/content/Resources.h"

#include <algorithm>

#include "engine/content/Asset.h"
#include "engine/content/AssetTable.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/ContentReader.h"
#include "engine/content/FieldCopier.h"
#include "engine/content/Fields.h"
#include "engine/content/Project.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr std::string_view json = ".json";

// Templates that each hold several of the next soon hold more than any memory.
constexpr size_t mostCopied = 20'000;
// Trees are walked by recursion, and a file that another needs is read inside that one: the stack has an end.
constexpr size_t deepestCopied = 256;
// Counted from the outermost LoadFile, not from the start of the stack.
constexpr uintptr_t mostStack = 1 << 20;  // bytes

// Without a separator, npos + 1 is 0 and the whole path is the name.
std::string_view NameOf(std::string_view path) { return path.substr(path.find_last_of("/:") + 1); }

size_t CountObjects(const Transform* root) {
  size_t count = 1;
  for (const Transform* child : root->Children()) count += CountObjects(child);
  return count;
}

size_t DepthOf(const Transform* root) {
  size_t below = 0;
  for (const Transform* child : root->Children()) below = std::max(below, DepthOf(child));
  return below + 1;
}

bool HasComponent(const SceneObject* object, const std::type_info& type) {
  return std::any_of(object->Components().begin(), object->Components().end(),
                     [&](Component* component) { return component->ObjectType().IsA(type); });
}

// Adds the texts of all JSON files below a folder, by their paths.
void ReadAllJson(const std::string& root, const std::string& folder,
                 std::vector<std::pair<std::string, std::string>>& files) {
  // The folder is empty or ends with a slash, as listed folders do, so the parts join without
  // another.
  for (const std::string& name : ContentFiles::List(root + folder)) {
    const std::string path = folder + name;
    if (name.ends_with('/')) {
      ReadAllJson(root, path, files);
    } else if (std::string text; name.ends_with(json) && ContentFiles::Read(root + path, text)) {
      // Without the extension this is a path that Find takes.
      files.emplace_back(path.substr(0, path.size() - json.size()), std::move(text));
    }
  }
}

// A template may have any component; what is asked for is looked up on it.
bool Fits(const Object* object, const std::type_info& type) {
  const Type& own = object->ObjectType();
  return own.IsA(type) || (own.Info() == typeid(SceneObject) && !Type::Of(type).IsA(typeid(Asset)));
}

}  // namespace

// The order decides who wins: overlays, the project, those it is based on, common. Sources added
// later stand behind common_.
Resources::Resources() {
  const ClientSettings& settings = Client::Current().settings;
  for (const std::string& overlay : settings.overlays) folders_.push_back(overlay + "/");
  for (std::string& folder : Project::Folders(settings.contentFolder, settings.project)) {
    folders_.push_back(std::move(folder));
  }
  common_ = folders_.size() - 1;
}

Resources::~Resources() {
  for (auto& [path, items] : items_) {
    for (Item& item : items) {
      // Authored assets may refer to each other in circles.
      if (!item.kind && item.kept) Fields::ClearReferences(item.kept);
    }
  }
  // Records stay in records_ even after ReleaseAll, so they have to be emptied here.
  for (auto& [record, kept] : records_) Fields::ClearReferences(record);
  for (SceneObject* root : templates_) SceneObject::FreeTemplate(root);
}

Resources& Resources::Current() { return Client::Current().Of<Resources>(); }

Object* Resources::Load(const std::string& path, const std::type_info& type) {
  Resources& resources = Current();
  Object* found = resources.Find(path, type);
  if (found) return found;
  // Of a broken file more has been said already.
  std::string news = Text::Format("There is no {0} \"{1}\"", Type::Of(type).ShortName(), path);
  // The set lets each message through once, however often the path is asked for.
  if (!resources.IsBroken(path) && resources.reported_.insert(news).second) Log::Info(std::move(news));
  return nullptr;
}

bool Resources::IsBroken(const std::string& path) const {
  const auto known = items_.find(path);
  return known != items_.end() && std::any_of(known->second.begin(), known->second.end(),
                                              [](const Item& item) { return item.isBroken; });
}

Object* Resources::Find(const std::string& path, const std::type_info& type) {
  Object* found = FindFile(path, type);
  const auto* object = As<SceneObject>(found);
  if ((object && HasComponent(object, type)) || !Type::Of(type).IsA(typeid(Component))) return found;
  // If "Parts/Hook" lacks the wanted component Crane, "Parts/Hook.Crane" is tried. When that is
  // missing too, the caller gets the first find, without the component.
  Object* variant = FindFile(path + "." + std::string(Type::Of(type).ShortName()), type);
  return variant ? variant : found;
}

Object* Resources::FindKnown(const std::string& path, const std::type_info& type) {
  const auto known = items_.find(path);
  if (known == items_.end()) return nullptr;
  for (Item& item : known->second) {
    Object* object = item.object;
    if (!object || !Fits(object, type)) continue;
    // Takes hold again of an asset that was released but still lives. Templates belong to
    // templates_ instead.
    if (!As<SceneObject>(object)) item.kept = object;
    return object;
  }
  return nullptr;
}

Object* Resources::FindFile(const std::string& path, const std::type_info& type) {
  if (Object* known = FindKnown(path, type)) return known;
  // Kept by type, as a path with nothing of one type may well have something of another.
  std::unordered_set<std::string>& missing = missing_[&type];
  if (missing.contains(path)) return nullptr;
  // "common:System/Profile" passes over all folders before the one that it names.
  size_t first = 0;
  const size_t colon = path.find(':');
  const std::string below = path.substr(colon == path.npos ? 0 : colon + 1);
  if (colon != path.npos) {
    const std::string folder = "/" + path.substr(0, colon) + "/";
    // Goes back from the common folder to one whose path ends with the given name. The loop also
    // stops at 0, so the test after it tells a match from none.
    for (first = common_; first > 0 && !folders_[first].ends_with(folder);) first--;
    if (!folders_[first].ends_with(folder)) return nullptr;
  }
  if (!FileSystem::IsSafe(below)) return nullptr;
  for (size_t i = first; i < folders_.size(); i++) {
    const std::string stem = folders_[i] + below;
    // Read whatever type is wanted, since only its content tells what it holds. If it doesn't fit,
    // it stays known and the search goes on.
    Object* found = LoadFile(path, stem + std::string(json), nullptr);
    if (found && Fits(found, type)) return found;
    for (const AssetKind& kind : AssetKind::All()) {
      if (!Type::Of(*kind.type).IsA(type)) continue;
      for (std::string_view extension : kind.extensions) {
        if (Object* asset = LoadFile(path, stem + std::string(extension), &kind)) return asset;
      }
    }
    for (const AssetTable& table : AssetTable::All()) {
      if (!Type::Of(*table.type).IsA(type)) continue;
      if (Object* asset = LoadEntry(path, stem, table)) return asset;
    }
  }
  // items_ has the path as soon as a file or table entry was found for it, even a broken one. Only
  // paths without any are noted, which saves looking through the folders again.
  if (!items_.contains(path)) missing.insert(path);
  return nullptr;
}

Object* Resources::LoadFile(const std::string& path, const std::string& file, const AssetKind* kind) {
  if (!ContentFiles::Exists(file)) return nullptr;
  // Looks the item up anew at each call: loading can add items to this path or remove them, which
  // would leave an older pointer dangling.
  const auto find = [&]() -> Item* {
    std::vector<Item>& items = items_[path];
    auto found =
        std::find_if(items.begin(), items.end(), [&](const Item& item) { return item.kind == kind; });
    return found == items.end() ? nullptr : &*found;
  };
  if (Item* known = find()) {
    const bool isMaking = std::find(making_.begin(), making_.end(), path) != making_.end();
    // Something broken isn't read twice, and a template still in the making gives null. Otherwise
    // the object has gone since it was released, and the file is read again.
    if (known->object || known->isBroken || isMaking) return known->object;
  } else {
    // Must stand before the reading starts: Publish writes into this item, and a request for the
    // same path from within finds it.
    items_[path].push_back({kind, {}, {}});
  }

  Object* object = nullptr;
  const auto here = reinterpret_cast<uintptr_t>(__builtin_frame_address(0));
  // The outermost load sets the mark and inner ones keep it. Putting back the outer value at the
  // end clears it again, since that was 0 for the outermost.
  const uintptr_t outer = std::exchange(stackTop_, stackTop_ ? stackTop_ : here);
  try {
    // The stack grows towards lower addresses, so the difference is what the nested loads have
    // used. The error ends this file alone; the one that asked for it goes on with null.
    if (stackTop_ - here > mostStack)
      throw std::length_error("It lies too deep among files that need each other");
    if (kind) {
      Asset* asset = kind->read(file);
      asset->name = NameOf(path);
      asset->path = path;
      object = asset;
    } else {
      object = LoadJson(path, file);
    }
  } catch (const std::exception& problem) {
    Report(Text::Format("{0}: {1}", file, problem.what()));
  }
  stackTop_ = outer;
  // The item is gone if the file turned out to be a scene, which then doesn't count as broken.
  if (Item* item = find()) {
    item->object = object;
    item->isBroken = !object;
    if (!As<SceneObject>(object)) item->kept = object;
  }
  return object;
}

Object* Resources::LoadEntry(const std::string& path, const std::string& stem, const AssetTable& table) {
  const std::string_view name = NameOf(stem);
  // The table lies in the folder of the entry: for "UI/gold" and a table palette.json, that is
  // "gold" in "UI/palette.json".
  const ContentFile* file = OpenTable(stem.substr(0, stem.size() - name.size()) + std::string(table.file));
  const JsonNode* entry = file ? file->tree.Root()->Find(name) : nullptr;
  if (!entry) return nullptr;
  Asset* asset = nullptr;
  try {
    asset = table.readEntry(*entry);
    asset->name = name;
    asset->path = path;
  } catch (const std::exception& problem) {
    file->Report(*entry, problem.what());
  }
  // The address of the table serves as the kind, so a path has at most one item for each table. An
  // earlier one is replaced.
  std::erase_if(items_[path], [&](const Item& item) { return item.kind == &table; });
  items_[path].push_back({&table, asset, asset, !asset});
  return asset;
}

const ContentFile* Resources::OpenTable(const std::string& file) {
  // A file that is missing or faulty leaves a null behind, so it is looked at and reported just
  // once. A table that is returned has an object as its root, which callers rely on.
  const auto [known, isNew] = tables_.try_emplace(file);
  if (isNew && ContentFiles::Exists(file)) {
    auto content = std::make_shared<ContentFile>(*this, file);
    const JsonNode* root = content->tree.Root();
    if (root && root->Is(JsonNode::Object)) {
      known->second = content;
    } else if (root) {
      content->Report(*root, "An object in braces belongs here");
    }
  }
  return known->second.get();
}

Object* Resources::LoadJson(const std::string& path, const std::string& file) {
  const auto content = std::make_shared<ContentFile>(*this, file);
  const JsonNode* root = content->tree.Root();
  if (!root) return nullptr;
  if (root->Find("objects")) {  // a scene, which is no resource
    // Without its item the path isn't taken for a broken resource.
    std::erase_if(items_[path], [](const Item& item) { return !item.kind; });
    return nullptr;
  }
  return root->Find("class") ? MakeOfClass(path, content) : MakeTemplate(path, content);
}

SceneObject* Resources::MakeTemplate(const std::string& path,
                                     const std::shared_ptr<const ContentFile>& file) {
  const JsonNode& root = *file->tree.Root();
  ContentReader reader(file);
  making_.push_back(path);
  // Each template counts its own copies. The count of the one around it is put aside here and put
  // back below, also after a failure, as the exception is caught in between.
  const size_t copied = std::exchange(copied_, 0);
  SceneObject* object = nullptr;
  try {
    object = reader.Make(root, NameOf(path));
  } catch (const std::exception& problem) {
    file->Report(root, problem.what());
  }
  copied_ = copied;
  // Taken off before the references are connected, since Connect does nothing while a template is
  // in the making.
  making_.pop_back();
  if (!object) return nullptr;
  templates_.push_back(object);
  // Published first, so that references from the template to itself, or in a ring through others,
  // find it.
  Publish(path, object);
  reader.Connect({object});
  return object;
}

// An asset or a record.
Object* Resources::MakeOfClass(const std::string& path, const std::shared_ptr<const ContentFile>& file) {
  const JsonNode& root = *file->tree.Root();
  const JsonNode& name = *root.Find("class");
  std::string problem;
  const Type* type = FieldReader::FindClass(name.AsText(), typeid(Object), problem);
  if (type && type->IsA(typeid(Component)))
    problem = "A component stands on an object, with its class as key";
  // FindClass says why it found nothing, so beyond this test the type isn't null.
  if (!problem.empty()) {
    file->Report(name, problem);
    return nullptr;
  }
  Object* object = type->New();
  if (auto* asset = As<Asset>(object)) {
    asset->name = NameOf(path);
    asset->path = path;
  } else {
    // Release passes over records, so this holds them until the client's resources go.
    records_[object] = object;
  }
  // Published before its fields are read: if A needs B and B needs A, B gets the unfinished A
  // instead of loading it again.
  Publish(path, object);
  // Comes before the reading, so that nested records exist even where the content doesn't mention
  // them.
  Fields::MakeRecords(object);
  ContentReader reader(file);
  reader.ReadFields(object, *type, root);
  reader.Connect({});
  return object;
}

// From now on it can be found, also by what it refers to.
void Resources::Publish(const std::string& path, Object* object) {
  for (Item& item : items_[path]) {
    if (!item.kind) item.object = object;
  }
}

SceneObject* Resources::Copy(SceneObject* original) {
  // If each template holds ten of the one before, they have 1, 11, 111, 1111 and 11111 objects. In
  // the sixth, the second copy brings the count to 22222 and is refused. Copies made while no
  // template is in the making have no limit.
  if (!making_.empty() && (copied_ += CountObjects(original->transform)) > mostCopied) {
    throw std::length_error(Text::Format("A template holds at most {0} objects of others", mostCopied));
  }
  if (!making_.empty() && DepthOf(original->transform) > deepestCopied) {
    throw std::length_error(Text::Format("{0} is too deep to be part of another template", original->name));
  }
  SceneObject* copy = original->Copy();
  // As long as references wait, the original may lack some, and the copy with it. Connect
  // completes it later.
  if (!connections_.empty()) copies_.push_back({copy, original});
  return copy;
}

void Resources::CopyLikeFields(Component* component, SceneObject* original) {
  FieldCopier copier;
  for (Component* other : original->Components()) {
    if (other != original->transform) copier.CopyLikeFields(component, other);
  }
  copier.Finish();
  if (!connections_.empty()) copies_.push_back({component, original});
}

void Resources::NoteEmptied(const void* field, const FieldKind& kind) {
  // Matters only while copies wait to be completed. The kind belongs to the key because a struct
  // and its first member share an address.
  if (!copies_.empty()) emptied_.emplace(field, &kind);
}

bool Resources::WasEmptied(const void* field, const FieldKind& kind) {
  return Current().emptied_.contains({field, &kind});
}

void Resources::Resolve(const Connection& connection) {
  const std::string path(connection.path->AsText());
  const FieldKind& kind = *connection.kind;
  Object* found = Find(path, kind.table().Info());
  if (found && ContentReader::Refer(connection.field, kind, found)) return;
  // A record keeps the one it has, since such a reference is never none in authored objects.
  if (kind.target != FieldKind::ToRecord) kind.set(connection.field, nullptr);
  connection.file->Report(*connection.path,
                          Text::Format("There is no {0} \"{1}\"", kind.table().ShortName(), path));
}

void Resources::Connect(Connection connection) {
  const FieldKind::Target target = connection.kind->target;
  // These can be found at once. Scene objects and components may belong to templates that aren't
  // finished, so they wait.
  if (target == FieldKind::ToAsset || target == FieldKind::ToRecord) return Resolve(connection);
  // What it has inherited must go now: a copy that is made meanwhile would keep that, and not be completed.
  connection.kind->set(connection.field, nullptr);
  connections_.push_back(std::move(connection));
}

void Resources::Connect() {
  // Loading in the loop below can lead back here. The outer call then does the work, as its loop
  // also reaches connections that are added meanwhile.
  if (isConnecting_ || !making_.empty()) return;
  isConnecting_ = true;
  // What is loaded here adds its own.
  for (size_t i = 0; i < connections_.size(); i++) Resolve(Connection(connections_[i]));
  connections_.clear();
  // In the order in which they were made, so that the original of a copy of a copy is complete
  // before it is used. A copy that no longer exists is passed over.
  for (const auto& [copy, original] : copies_) {
    FieldCopier copier;
    if (auto* object = As<SceneObject>(copy.Get())) {
      object->Complete(*original, copier);
    } else if (copy) {
      for (Component* other : original->Components()) {
        if (other != original->transform) copier.CompleteLikeFields(copy, other);
      }
    }
  }
  copies_.clear();
  emptied_.clear();
  isConnecting_ = false;
}

void Resources::AddSource(std::string folder) {
  // Comes after the common folder, so it serves only where the others have nothing. Paths noted as
  // missing may exist there, so the notes go.
  folders_.push_back(std::move(folder));
  missing_.clear();
}

SceneObject* Resources::FindTemplate(const std::string& path, std::string& problem) {
  if (auto known = std::find(making_.begin(), making_.end(), path); known != making_.end()) {
    problem = "A template can't be part of itself: ";
    // With X, A and B in the making, a request for A gives "A > B > A".
    for (; known != making_.end(); ++known) problem += *known + " > ";
    problem += path;
    return nullptr;
  }
  auto* found = As<SceneObject>(Find(path, typeid(SceneObject)));
  // For a broken file the problem stays empty, because its faults have been reported already.
  if (!found && !IsBroken(path)) problem = Text::Format("There is no template \"{0}\"", path);
  return found;
}

std::string Resources::FindScene(const std::string& nameOrPath) const {
  // A bare name is looked up in "Scenes/". An earlier folder wins over a later one, whatever the
  // extension.
  const std::string path = Text::Contains(nameOrPath, "/") ? nameOrPath : "Scenes/" + nameOrPath;
  if (!FileSystem::IsSafe(path)) return {};
  for (const std::string& folder : folders_) {
    for (const char* extension : {".json", ".scn"}) {
      std::string file = folder + path + extension;
      if (ContentFiles::Exists(file)) return file;
    }
  }
  return {};
}

std::vector<std::string> Resources::List(const std::string& folder) {
  // Sorts the paths and drops those that several folders share.
  std::set<std::string> paths;
  if (!FileSystem::IsSafe(folder)) return {};
  const auto add = [&](const std::string& name, std::string_view extension) {
    if (name.ends_with(extension))
      paths.insert(folder + "/" + name.substr(0, name.size() - extension.size()));
  };
  for (const std::string& root : folders_) {
    for (const std::string& name : ContentFiles::List(root + folder)) {
      // A table stands for its entries, so their names are listed and its own isn't.
      if (AssetTable::Of(name)) {
        const ContentFile* table = OpenTable(root + folder + "/" + name);
        if (!table) continue;
        for (const JsonNode& entry : *table->tree.Root())
          paths.insert(folder + "/" + std::string(entry.Key()));
        continue;
      }
      add(name, json);
      for (const AssetKind& kind : AssetKind::All()) {
        for (std::string_view extension : kind.extensions) add(name, extension);
      }
    }
  }
  return {paths.begin(), paths.end()};
}

std::vector<std::string> Resources::TemplatesWith(const std::type_info& component) {
  std::vector<std::pair<std::string, std::string>> files;
  // Ends with the common folder; sources added later aren't searched.
  for (size_t i = 0; i <= common_; i++) ReadAllJson(folders_[i], "", files);

  // Only a file that names the class, or a template that has it, is worth loading.
  std::set<std::string> paths;
  std::vector<std::string> names = {std::string(Type::Of(component).ShortName())};
  while (!names.empty()) {
    // The quote ends the name, but nothing marks its start, so "Crane" is also found in
    // "BigCrane". That costs a needless load at most: HasComponent decides.
    const std::string name = names.back() + '"';
    names.pop_back();
    for (const auto& [path, text] : files) {
      if (text.find(name) == text.npos) continue;
      const auto* found = As<SceneObject>(Find(path, typeid(SceneObject)));
      // The path of a template found here is searched for in turn, which finds those that contain
      // it. It is added just once, so the search ends even when templates name each other.
      if (found && HasComponent(found, component) && paths.insert(path).second) names.push_back(path);
    }
  }
  return {paths.begin(), paths.end()};
}

void Resources::Release(Object* object) {
  const auto* asset = As<Asset>(object);
  if (!asset) return;
  for (Item& item : Current().items_[asset->path]) {
    // Gives up the hold but not the item. If something else keeps the asset alive, FindKnown still
    // finds it.
    if (item.kept == object) item.kept = nullptr;
  }
}

void Resources::ReleaseAll() {
  // Templates and records stay, since templates_ and records_ hold them.
  for (auto& [path, items] : Current().items_) {
    for (Item& item : items) item.kept = nullptr;
  }
}

void Resources::Report(const std::string& problem) {
  // Set for repeated problems too, though the log gets each of them once.
  hasReported_ = true;
  if (reported_.insert(problem).second) Log::Fault(problem);
}

}  // namespace engine
