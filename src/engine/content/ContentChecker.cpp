/*
 * Reads content files through a temporary client and turns what that client logs into a list of
 * faults. CheckFolders drives this: it creates the client, passes the files of its folders to
 * CheckFile, runs the rules on the objects that were noted meanwhile, and at the end gathers the
 * log lines that aren't plain messages. The checks for several projects add to one list, in which
 * a text stands once. CheckTypes needs no client: it walks the registered types and their fields.
 */
#include "engine/content/ContentChecker.h"

#include <algorithm>
#include <unordered_set>

#include "engine/content/AssetTable.h"
#include "engine/content/ContentReader.h"
#include "engine/content/ContentRule.h"
#include "engine/content/Project.h"
#include "engine/content/Resources.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Paths of all files below a folder, seen from there.
void CollectFiles(const std::string& root, const std::string& folder, std::vector<std::string>& files) {
  std::vector<std::string> names;
  FileSystem::List(root + folder, names);
  for (const std::string& name : names) {
    // The name of a folder keeps its "/" at the end, so the parts can simply be joined: "barns/"
    // leads to "barns/Red.json".
    if (name.ends_with('/')) {
      CollectFiles(root, folder + name, files);
    } else {
      files.push_back(folder + name);
    }
  }
}

// One file of the folder, as the current client sees it.
void CheckFile(const std::string& folder, const std::string& file) {
  auto& resources = Client::Current().Of<Resources>();
  const std::string path = file.substr(0, file.rfind('.'));
  if (!file.ends_with(".json") && !file.ends_with(".scn")) {
    // The file is asked for once for each kind of asset that has its extension, under its path
    // without it. The result isn't needed, only what is reported on the way.
    for (const AssetKind& kind : AssetKind::All()) {
      for (std::string_view extension : kind.extensions) {
        if (file.ends_with(extension)) resources.Find(path, *kind.type);
      }
    }
    return;
  }
  const ContentFile content(resources, folder + file);
  // The constructor has reported already why there is no root.
  if (!content.tree.Root()) return;
  // Without a "/" rfind gives npos, and adding 1 makes that 0: the whole path is then the name.
  const size_t name = file.rfind('/') + 1;
  if (const AssetTable* table = AssetTable::Of(file.substr(name))) {
    // The keys of a table name assets beside the file: "Wheat" in a table in "farm/" is asked for
    // as "farm/Wheat".
    for (const JsonNode& entry : *content.tree.Root()) {
      resources.Find(file.substr(0, name) + std::string(entry.Key()), *table->type);
    }
  } else if (content.tree.Root()->Find("objects")) {
    New<SceneLoad>(path, folder + file, false)->Read();
  } else {
    resources.Find(path, typeid(Object));
  }
}

void CheckField(const Type& holder, const Field& field, const FieldKind& kind,
                const std::unordered_set<const Type*>& registered, std::vector<std::string>& faults) {
  if (kind.shape == FieldKind::List) return CheckField(holder, field, *kind.element, registered, faults);
  if (kind.shape == FieldKind::Record) {
    // The holder becomes the record itself, so a fault names the class that declares the field and
    // not the one from which the search came.
    for (const Field& inner : kind.table().Fields())
      CheckField(kind.table(), inner, *inner.kind, registered, faults);
  }
  if (kind.target != FieldKind::ToRecord || !kind.owns || registered.contains(&kind.table())) return;
  faults.push_back(
      Text::Format("{0}::{1}: {2} lacks an ENGINE_TYPE", holder.Name(), field.name, kind.table().Name()));
}

// Rules may ask the services of the project, so its first scene is opened for them.
void CheckRules(const std::vector<Resources::Authored>& all, const std::string& folder) {
  Client& client = Client::Current();
  if (!client.Of<Resources>().FindScene("boot").empty()) {
    LogRecorder unheard;
    client.scenes.Load("boot");
    client.scenes.RunLoads();
  }
  for (const Resources::Authored& authored : all) {
    if (!authored.file->path.starts_with(folder)) continue;
    Faults faults;
    for (Type::RuleCall rule : authored.type->Rules()) rule(authored.holder, faults);
    ContentRules::Check(*authored.type, authored.holder, faults);
    for (const std::string& fault : faults) authored.file->Report(*authored.node, fault);
  }
}

// All files of the folders as one client sees them, and the rules for those of the first.
void CheckFolders(ClientSettings settings, const std::vector<std::string>& folders, Faults& faults) {
  Client client(std::move(settings));
  client.log.Replace([](const LogLine&) {});  // nobody cares for what it says when it ends
  LogRecorder log;
  std::vector<Resources::Authored> authored;
  client.Of<Resources>().authored = &authored;
  for (const std::string& folder : folders) {
    std::vector<std::string> files;
    CollectFiles(folder, "", files);
    for (const std::string& file : files) CheckFile(folder, file);
  }
  // From here on nothing more is noted: CheckRules walks this list, and content loaded during that
  // would add to it. The list also ends before the client does, so the client must not keep its
  // address.
  client.Of<Resources>().authored = nullptr;
  CheckRules(authored, folders.front());
  // Gathered after the rules have run, so that what is logged there counts too. The list of faults
  // may hold those of earlier projects: a fault in a common file that three of them read is added
  // once.
  for (const LogLine& line : log.Lines()) {
    if (line.level != LogLevel::Log && std::ranges::count(faults, line.text) == 0)
      faults.push_back(line.text);
  }
}

void CheckProject(const std::string& contentFolder, const std::string& project, Faults& faults) {
  CheckFolders({.project = project, .contentFolder = contentFolder}, Project::Folders(contentFolder, project),
               faults);
}

}  // namespace

std::vector<std::string> ContentChecker::Check(const std::string& contentFolder) {
  Faults faults;
  CheckProject(contentFolder, "", faults);
  // What projects share is read for each of them: there it may find other things under the same paths.
  for (const std::string& project : Project::All(contentFolder)) CheckProject(contentFolder, project, faults);
  return faults;
}

std::vector<std::string> ContentChecker::Check(const std::string& contentFolder, const std::string& project) {
  Faults faults;
  CheckProject(contentFolder, project, faults);
  return faults;
}

std::vector<std::string> ContentChecker::CheckOverlay(const std::string& folder,
                                                      const std::string& contentFolder,
                                                      const std::string& project) {
  Faults faults;
  // CollectFiles joins folder and name directly, so the folder needs its "/" here.
  CheckFolders({.project = project, .contentFolder = contentFolder, .overlays = {folder}}, {folder + "/"},
               faults);
  return faults;
}

std::vector<std::string> ContentChecker::CheckTypes() {
  std::vector<std::string> faults;
  const std::vector<const Type*> all = Type::All();
  const std::unordered_set<const Type*> registered(all.begin(), all.end());
  for (const Type* type : all) {
    for (const Field& field : type->Fields()) CheckField(*type, field, *field.kind, registered, faults);
  }
  // A record held by two classes can yield the same line twice. unique drops only equal
  // neighbours, so the list must be sorted first.
  std::sort(faults.begin(), faults.end());
  faults.erase(std::unique(faults.begin(), faults.end()), faults.end());
  return faults;
}

}  // namespace engine
