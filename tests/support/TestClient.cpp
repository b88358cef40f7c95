/*
 * Starts a whole client for a test out of a TestSetup and offers helpers that act in it. The setup
 * becomes the engine's settings, with the client's temporary folder as the place for its texts
 * and, unless another is given, for its saved data. The constructor then prepares the device,
 * loads the services or a scene and runs one frame. Make, Kill and Picture first make this client
 * the current one, so that they work while another is.
 */
#include "tests/support/TestClient.h"

#include "core/services/BehaviourBase.h"
#include "data/files/Files.h"
#include "engine/content/Project.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/scene/Instantiate.h"

namespace Morvik {

namespace {

engine::ClientSettings SettingsFor(const TestSetup& setup, const std::string& folder) {
  engine::ClientSettings settings{
      .project = setup.project,
      .dataFolder = setup.dataFolder.empty() ? folder + "/data" : setup.dataFolder,
      .development = !setup.release,
      .overlays = {folder + "/content"},
      .seed = setup.seed};
  // After the temporary folder in the list, since the texts of setup.files must lie over this
  // content.
  if (!setup.content.empty()) settings.overlays.push_back("tests/content/" + setup.content);
  return settings;
}

}  // namespace

// Path() can be used here because TemporaryFolder is the first base and so is constructed before
// Client.
TestClient::TestClient(const TestSetup& setup) : Client(SettingsFor(setup, Path())) {
  // Before anything is loaded, so that the services and the scene already find these texts.
  for (const auto& [path, text] : setup.files) Write("content/" + path, text);
  if (setup.phone) Of<engine::Device>().platform = engine::Platform::Android;
  if (engine::Project::Current()->shape == engine::ScreenShape::Landscape) {
    std::swap(Of<engine::Screen>().width, Of<engine::Screen>().height);
  }
  if (setup.prepare) setup.prepare(*this);
  if (setup.scene.empty() && setup.project.empty()) {
    Instantiate(engine::Resources::Load<engine::SceneObject>("System/Services"));
  } else {
    scenes.Load(setup.scene.empty() ? "boot" : setup.scene);
  }
  driver.Frame();
}

engine::SceneObject* TestClient::Make(const std::string& json, engine::Transform* parent) {
  Scope scope(*this);
  // A new name for each call, Made1 and then Made2, so that no template takes the place of one
  // already loaded.
  const std::string path = "Made" + std::to_string(++made_);
  Write("content/" + path + ".json", json);
  auto* original = engine::Resources::Load<engine::SceneObject>(path);
  if (!original) throw std::runtime_error("This is no template: " + json);
  return Instantiate(original, parent);
}

void TestClient::Kill() {
  Scope scope(*this);
  auto* files = As<Files>(BehaviourBase::Files());
  // What is saved from now on goes to another folder, and the data folder stays as it was for the
  // next client that is given it.
  files->subFolder = "/lost";
  files->CheckFolder();
}

void TestClient::Picture(const std::string& name) {
  Scope scope(*this);
  EXPECT_TRUE(engine::FileSystem::Replace("build/pictures/" + name + ".png",
                                          Of<engine::Drawing>().Draw().EncodePng()));
}

}  // namespace Morvik
