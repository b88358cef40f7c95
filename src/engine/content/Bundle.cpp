/*
 * Packs a folder into the bytes of an archive, and opens such archives as further sources for
 * Resources. A Bundle holds only the paths of its content: Find turns a name into a path and
 * leaves the loading to Resources, while scenes are listed apart and go to the client's scenes.
 * Each client keeps its open bundles by source, so opening one again gives the same object.
 */
#include "engine/content/Bundle.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/content/ContentFiles.h"
#include "engine/files/Archive.h"
#include "engine/files/FileSystem.h"
#include "engine/files/JsonTree.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

struct OpenBundles {
  std::map<std::string, Ref<Bundle>> bySource;
};

std::string WithoutExtension(std::string_view path) {
  // A dot counts only after the last slash: "a.b/c" stays whole, "a/b.png" becomes "a/b".
  const size_t last = path.find_last_of("./");
  return std::string(last != path.npos && path[last] == '.' ? path.substr(0, last) : path);
}

void RaiseIfFailed(const FileResult& result) {
  if (!result) throw std::runtime_error(result.Message());
}

// The contents of all files below a folder, by their paths from `root` on.
void ReadFolder(const std::string& root, const std::string& folder,
                std::map<std::string, std::string>& files) {
  std::vector<std::string> names;
  RaiseIfFailed(FileSystem::List(root + folder, names));
  for (const std::string& name : names) {
    // A name that ends with a slash is a folder, and the slash goes on into the paths below it.
    if (name.ends_with('/')) {
      ReadFolder(root, folder + name, files);
    } else {
      RaiseIfFailed(FileSystem::Read(root + folder + name, files[folder + name]));
    }
  }
}

bool IsSceneFile(const std::string& file, const std::string& content) {
  if (!file.ends_with(".json") && !file.ends_with(".scn")) return false;
  const JsonTree tree(content, JsonTree::WithComments);
  // Any JSON whose root has "objects" counts as a scene; one that can't be parsed stops the
  // packing.
  if (tree.Root()) return tree.Root()->Find("objects");
  const JsonTree::Place place = tree.ErrorPlace();
  throw std::runtime_error(Text::Format("{0}:{1}:{2}: {3}", file, place.line, place.column, tree.Error()));
}

}  // namespace

Bundle::Bundle(std::string name, const Archive& archive) : name_(std::move(name)) {
  for (const auto& [path, file] : archive.All()) {
    if (file.isScene) {
      scenePaths_.emplace_back(path);
    } else {
      const std::string stem = WithoutExtension(path);
      // Files that differ only in extension or capitals share one entry, which keeps the first
      // stem; the type asked for tells them apart later.
      paths_.emplace(Text::ToLower(stem), stem);
    }
  }
}

Bundle* Bundle::Open(const std::string& file) {
  const auto& open = Client::Current().Of<OpenBundles>().bySource;
  // Comes before any look at the disk, so an open bundle is found even if its file has since gone.
  if (const auto known = open.find(file); known != open.end()) return known->second;
  std::error_code unknown;
  if (std::filesystem::file_size(file, unknown) > Archive::maxSize && !unknown) {
    Log::Fault(file + ": It is too large for a bundle");
    return nullptr;
  }
  std::string bytes;
  if (const FileResult read = FileSystem::Read(file, bytes); !read) {
    // A missing file gives none without a line in the log; other failures are logged.
    if (!read.IsMissing()) Log::Fault(read.Message());
    return nullptr;
  }
  try {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole string is the name.
    return Open(file, file.substr(file.rfind('/') + 1), std::make_shared<Archive>(std::move(bytes)));
  } catch (const std::exception& problem) {
    Log::Fault(Text::Format("{0}: {1}", file, problem.what()));
    return nullptr;
  }
}

Bundle* Bundle::Open(const std::string& source, const std::string& name,
                     std::shared_ptr<const Archive> archive) {
  Client& client = Client::Current();
  Ref<Bundle>& bundle = client.Of<OpenBundles>().bySource[source];
  if (bundle) return bundle;
  // The archive is mounted before the bundle is made, so that whoever gets the bundle can already
  // load from it.
  client.Of<Resources>().AddSource(ContentFiles::Mount(name, archive));
  bundle = New<Bundle>(name, *archive);
  return bundle;
}

std::string Bundle::Pack(const std::string& folder) {
  std::map<std::string, std::string> contents;
  ReadFolder(folder + "/", "", contents);
  Archive::Files files;
  for (const auto& [path, content] : contents) {
    const bool isScene = IsSceneFile(folder + "/" + path, content);
    // A bare name would be looked for in the folder Scenes.
    if (isScene && !Text::Contains(path, "/"))
      throw std::runtime_error(path + ": A scene stands in a folder");
    files[path] = {content, isScene};
  }
  try {
    return Archive::Write(files);
  } catch (const std::exception& problem) {
    throw std::runtime_error(Text::Format("{0}: {1}", folder, problem.what()));
  }
}

std::string Bundle::ShippedFolder() {
  const ClientSettings& settings = Client::Current().settings;
  return settings.contentFolder + "/" + (settings.project.empty() ? "common" : settings.project) +
         "/StreamingAssets";
}

Object* Bundle::Find(const std::string& name, const std::type_info& type) const {
  const std::string lower = Text::ToLower(name);
  auto found = paths_.find(lower);  // a name may have dots of its own
  // "Crate.v2" is found as it stands; "Crate.v2.png" only once ".png" is cut off. Cutting first
  // would turn "Crate.v2" into "crate" and miss it.
  if (found == paths_.end()) found = paths_.find(WithoutExtension(lower));
  return found == paths_.end() ? nullptr : Client::Current().Of<Resources>().Find(found->second, type);
}

std::vector<Object*> Bundle::FindAll(const std::type_info& type) const {
  std::vector<Object*> all;
  for (const auto& [name, path] : paths_) {
    // Content of another type gives none and is left out.
    if (Object* found = Find(name, type)) all.push_back(found);
  }
  return all;
}

SceneLoad* Bundle::LoadScene(const std::string& path) const {
  // Unlike in Find, capitals and the extension count here.
  if (std::ranges::find(scenePaths_, path) == scenePaths_.end()) return nullptr;
  return Client::Current().scenes.LoadAsync(WithoutExtension(path));
}

}  // namespace engine
