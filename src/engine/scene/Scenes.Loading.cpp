/*
 * Takes requests for scenes and opens them at a later point of the frame loop. A request finds the
 * file and waits in `loads_`; RunLoads lets each one read on, and when Read says so, Open closes
 * the old scenes, enters the new roots and calls `loaded`. The new objects come in only after
 * Close, so it can't take them along.
 */
#include "engine/scene/Scenes.h"

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneLoad.h"

namespace engine {

void Scenes::Load(const std::string& nameOrPath) { Request(nameOrPath, false); }

SceneLoad* Scenes::LoadAsync(const std::string& nameOrPath) { return Request(nameOrPath, true); }

SceneLoad* Scenes::Request(const std::string& nameOrPath, bool isAsync) {
  auto& resources = Client::Current().Of<Resources>();
  std::string file = resources.FindScene(nameOrPath);
  if (file.empty()) {
    std::vector<std::string> known = resources.List("Scenes");
    // Cuts the first folder: "Scenes/Hangar" becomes "Hangar". Without a slash, npos + 1 is 0 and
    // nothing is cut.
    for (std::string& path : known) path.erase(0, path.find('/') + 1);
    Log::Fault(Text::Format("There is no scene \"{0}\", but: {1}", nameOrPath, Text::Join(known, ", ")));
  }
  SceneLoad* load = New<SceneLoad>(nameOrPath.substr(nameOrPath.rfind('/') + 1), std::move(file), isAsync);
  if (!load->isDone_) loads_.push_back(load);
  return load;
}

void Scenes::RunLoads() {
  // Scenes that are asked for meanwhile come in the next frame.
  for (const Ref<SceneLoad>& load : std::vector<Ref<SceneLoad>>(loads_)) {
    if (load->Read()) Open(*load);
  }
  std::erase_if(loads_, [](const Ref<SceneLoad>& load) { return load->IsDone(); });
}

void Scenes::Open(SceneLoad& load) {
  Close();
  name_ = load.name_;
  Client::Current().clock.SetStepLength(load.settings_.stepLength);
  Enter(std::exchange(load.roots_, {}));
  loaded.CallGuarded();
  load.Finish();
}

void Scenes::Enter(const std::vector<SceneObject*>& roots) {
  // Every root is in place with its activity set before the first callback, so WhenCreated can
  // already find objects of the other trees.
  for (SceneObject* root : roots) {
    Unseal(root);
    root->transform->Attach(nullptr);
    SetActivity(root);
  }
  for (SceneObject* root : roots) Create(root);
  for (SceneObject* root : roots) Settle(root);
}

}  // namespace engine
