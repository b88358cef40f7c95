#include "engine/content/Project.h"

#include "engine/content/Resources.h"
#include "engine/files/FileSystem.h"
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

void Project::Describe(engine::Type& type) {
  type.Field("title", &Project::title);
  type.Field("shape", &Project::shape);
}
ENGINE_TYPE(Project)

}  // namespace engine
