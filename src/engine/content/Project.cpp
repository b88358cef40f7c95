/*
 * Tells which project the client runs, which ones a content folder holds and where their content
 * is looked up. Current goes through Resources, while the others read the files themselves: the
 * constructor of Resources calls Folders, so Folders can't depend on it.
 */
#include "engine/content/Project.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/files/FileSystem.h"
#include "engine/files/JsonTree.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Texts of a project file, which is needed before the client can load assets.
std::string ReadText(const std::string& folder, const char* field) {
  // A file that can't be read counts as an empty object, so that a missing file, root or field
  // gives an empty text alike.
  std::string text;
  const JsonTree tree(FileSystem::Read(folder + "project.json", text) ? std::move(text) : "{}",
                      JsonTree::WithComments);
  const JsonNode* value = tree.Root() ? tree.Root()->Find(field) : nullptr;
  return value ? std::string(value->AsText()) : "";
}

}  // namespace

Project* Project::Current() {
  auto* authored = As<Project>(Client::Current().Of<Resources>().Find("project", typeid(Project)));
  // Without an authored project, each call makes a new one with the default values.
  return authored ? authored : New<Project>();
}

std::vector<std::string> Project::All(const std::string& contentFolder) {
  std::vector<std::string> names;
  FileSystem::List(contentFolder, names);
  // Folders are the names that end with a slash, which is cut off below.
  std::erase_if(names, [](const std::string& name) { return !name.ends_with('/') || name == "common/"; });
  for (std::string& name : names) name.pop_back();
  return names;
}

std::vector<std::string> Project::Folders(const std::string& contentFolder, const std::string& project) {
  std::vector<std::string> folders;
  for (std::string name = project; !name.empty();) {
    std::string folder = contentFolder + "/" + name + "/";
    // Projects based on each other in a ring end here. If b is based on a, the result is b, a,
    // common, and earlier folders win.
    if (std::ranges::find(folders, folder) != folders.end()) break;
    name = ReadText(folder, "basedOn");
    folders.push_back(std::move(folder));
  }
  folders.push_back(contentFolder + "/common/");
  return folders;
}

std::string Project::SummaryOf(const std::string& contentFolder, const std::string& project) {
  return ReadText(contentFolder + "/" + project + "/", "summary");
}

void Project::Describe(engine::Type& type) {
  type.Field("title", &Project::title);
  type.Field("summary", &Project::summary);
  type.Field("shape", &Project::shape);
  type.Field("basedOn", &Project::basedOn);
}
ENGINE_TYPE(Project)

}  // namespace engine
