/*
 * Answers questions about content files either from a mounted archive or from the disk. Exists,
 * Read and List first ask Locate, which compares the path with the folders that Mount has given
 * out for the current client. A match goes to the archive with the rest of the path, anything else
 * to FileSystem.
 */
#include "engine/content/ContentFiles.h"

#include <cerrno>

#include "engine/files/Archive.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

const Archive* ContentFiles::Locate(std::string_view& path) {
  for (const auto& [folder, archive] : Client::Current().Of<ContentFiles>().mounted_) {
    if (!path.starts_with(folder)) continue;
    // The caller's view is cut only on a match: "bundle1:farm/Barn.json" becomes "Barn.json".
    path.remove_prefix(folder.size());
    return archive.get();
  }
  return nullptr;
}

bool ContentFiles::Exists(const std::string& file) {
  std::string_view inside = file;
  const Archive* archive = Locate(inside);
  return archive ? archive->Find(inside) != nullptr : FileSystem::Exists(file);
}

FileResult ContentFiles::Read(const std::string& file, std::string& content) {
  std::string_view inside = file;
  const Archive* archive = Locate(inside);
  if (!archive) return FileSystem::Read(file, content);
  const Archive::File* found = archive->Find(inside);
  if (!found) return {file, ENOENT};
  content = found->content;
  return {};
}

std::vector<std::string> ContentFiles::List(const std::string& folder) {
  std::string_view inside = folder;
  if (const Archive* archive = Locate(inside)) return archive->List(std::string(inside));
  std::vector<std::string> names;
  FileSystem::List(folder, names);
  return names;
}

std::string ContentFiles::Mount(std::string_view name, std::shared_ptr<const Archive> archive) {
  std::vector<Mounted>& mounted = Client::Current().Of<ContentFiles>().mounted_;
  // The number keeps folders apart when a name is mounted twice: "bundle1:farm/", then
  // "bundle2:farm/".
  std::string folder = Text::Format("bundle{0}:{1}/", static_cast<int32_t>(mounted.size()) + 1, name);
  mounted.push_back({folder, std::move(archive)});
  return folder;
}

}  // namespace engine
