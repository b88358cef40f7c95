#include "engine/content/ContentChecker.h"

#include <algorithm>

#include "engine/content/Asset.h"
#include "engine/content/ContentReader.h"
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
  if (!file.ends_with(".json")) {
    for (const AssetKind& kind : AssetKind::All()) {
      for (std::string_view extension : kind.extensions) {
        if (file.ends_with(extension)) resources.Find(path, *kind.type);
      }
    }
    return;
  }
  const ContentFile content(resources, folder + file);
  if (!content.tree.Root()) return;
  if (content.tree.Root()->Find("objects")) {
    New<SceneLoad>(path, folder + file, false)->Read();
  } else {
    resources.Find(path, typeid(Object));
  }
}

void CheckField(const Type& holder, const Field& field, const FieldKind& kind,
                std::vector<std::string>& faults) {
  if (kind.shape == FieldKind::List) return CheckField(holder, field, *kind.element, faults);
  if (kind.shape == FieldKind::Record) {
    for (const Field& inner : kind.table().Fields()) CheckField(kind.table(), inner, *inner.kind, faults);
  }
  if (kind.target != FieldKind::ToRecord || !kind.owns) return;
  const std::vector<const Type*> registered = Type::All();
  if (std::find(registered.begin(), registered.end(), &kind.table()) != registered.end()) return;
  faults.push_back(
      Text::Format("{0}::{1}: {2} lacks an ENGINE_TYPE", holder.Name(), field.name, kind.table().Name()));
}

}  // namespace

std::vector<std::string> ContentChecker::Check(const std::string& contentFolder) {
  std::vector<std::string> names;
  FileSystem::List(contentFolder, names);
  std::vector<std::string> projects = {""};
  for (const std::string& name : names) {
    if (name.ends_with('/') && name != "common/") projects.push_back(name.substr(0, name.size() - 1));
  }

  std::vector<std::string> faults;
  for (const std::string& project : projects) {
    Client client({.project = project, .contentFolder = contentFolder});
    LogRecorder log;
    // What is common is read for each project too: there it may find other things under the same paths.
    for (const std::string& part :
         project.empty() ? std::vector<std::string>{"common"} : std::vector<std::string>{project, "common"}) {
      const std::string folder = contentFolder + "/" + part + "/";
      std::vector<std::string> files;
      CollectFiles(folder, "", files);
      for (const std::string& file : files) CheckFile(folder, file);
      client.records.Sweep();
    }
    for (const LogLine& line : log.Lines()) {
      if (std::find(faults.begin(), faults.end(), line.text) == faults.end()) faults.push_back(line.text);
    }
  }
  return faults;
}

std::vector<std::string> ContentChecker::CheckTypes() {
  std::vector<std::string> faults;
  for (const Type* type : Type::All()) {
    for (const Field& field : type->Fields()) CheckField(*type, field, *field.kind, faults);
  }
  std::sort(faults.begin(), faults.end());
  faults.erase(std::unique(faults.begin(), faults.end()), faults.end());
  return faults;
}

}  // namespace engine
