/*
 * Collects the window templates from all parts of the UI. The constructor starts with the part
 * folders found on disk, corrects them by the paths of each UIMain in the loaded scenes, then
 * looks up the templates in every part left. The parts are kept in a set, so one named twice is
 * read once, and the templates come out in the order of the part paths.
 */
#include "ui/pages/UIParts.h"

#include <algorithm>
#include <set>

#include "engine/content/ContentFiles.h"
#include "engine/content/Project.h"
#include "engine/content/Resources.h"
#include "engine/scene/Client.h"
#include "ui/pages/UIMain.h"

namespace Morvik {

namespace {

constexpr const char* root = "UI/Parts/";

// The folders in the usual place, from all content folders of the project.
std::set<std::string> UsualParts() {
  const engine::ClientSettings& settings = engine::Client::Current().settings;
  std::vector<std::string> folders = engine::Project::Folders(settings.contentFolder, settings.project);
  // Overlays get the slash here because the root is appended directly below.
  for (const std::string& overlay : settings.overlays) folders.push_back(overlay + "/");
  std::set<std::string> parts;
  for (const std::string& folder : folders) {
    for (const std::string& name : engine::ContentFiles::List(folder + root)) {
      // A name that ends in a slash is a folder: "Shop/" becomes "UI/Parts/Shop". Plain files are
      // skipped.
      if (name.ends_with('/')) parts.insert(root + name.substr(0, name.size() - 1));
    }
  }
  return parts;
}

}  // namespace

UIParts::UIParts() {
  auto& client = engine::Client::Current();
  std::set<std::string> parts = UsualParts();
  for (UIMain* ui : client.scenes.All<UIMain>(true)) {
    const std::pair<const char*, std::string> own[] = {{"Loading", ui->pathToLoading},
                                                       {"Base", ui->pathToBase},
                                                       {"Battle", ui->pathToBattle},
                                                       {"Common", ui->pathToCommon}};
    for (const auto& [usual, path] : own) {
      // With pathToBase at "UI/Parts/Other", the usual "UI/Parts/Base" is taken out and the other
      // one put in.
      if (path != root + std::string(usual)) parts.erase(root + std::string(usual));  // it has another one
      parts.insert(path);
    }
  }
  auto& content = client.Of<engine::Resources>();
  for (const std::string& part : parts) {
    for (const std::string& path : content.List(part)) {
      if (auto* found = As<engine::SceneObject>(content.Find(path, typeid(engine::SceneObject))))
        templates.push_back({path, found});
    }
  }
}

}  // namespace Morvik
