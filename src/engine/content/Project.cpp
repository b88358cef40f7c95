#include "engine/content/Project.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/files/FileSystem.h"
#include "engine/files/JsonTree.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

Project* Project::Current() {
  auto* authored = As<Project>(Client::Current().Of<Resources>().Find("project", typeid(Project)));
  return authored ? authored : New<Project>();
}

std::vector<std::string> Project::All(const std::string& contentFolder) {
  std::vector<std::string> names;
  FileSystem::List(contentFolder, names);
  std::erase_if(names, [](const std::string& name) { return !name.ends_with('/') || name == "common/"; });
  for (std::string& name : names) name.pop_back();
  return names;
}

std::vector<std::string> Project::Folders(const std::string& contentFolder, const std::string& project) {
  std::vector<std::string> folders;
  for (std::string name = project; !name.empty();) {
    std::string folder = contentFolder + "/" + name + "/";
    if (std::ranges::find(folders, folder) != folders.end()) break;
    // The assets can only be read once their folders are known.
    std::string text;
    const JsonTree tree(FileSystem::Read(folder + "project.json", text) ? std::move(text) : "{}",
                        JsonTree::WithComments);
    const JsonNode* base = tree.Root() ? tree.Root()->Find("basedOn") : nullptr;
    name = base ? base->AsText() : "";
    folders.push_back(std::move(folder));
  }
  folders.push_back(contentFolder + "/common/");
  return folders;
}

void Project::Describe(engine::Type& type) {
  type.Field("title", &Project::title);
  type.Field("shape", &Project::shape);
  type.Field("basedOn", &Project::basedOn);
}
ENGINE_TYPE(Project)

}  // namespace engine
