#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

class ContentReader;
class SceneObject;
class Type;
struct ContentFile;

// What a scene sets for the whole client while it is open.
struct SceneSettings {
  float stepLength = 0.02f;  // seconds of game time that a physics step covers

  static void Describe(engine::Type& type);
};

// A scene on its way: see Scenes::Load.
class SceneLoad : public Object {
 public:
  // A scene that can't be loaded is done at once, and the open ones stay.
  bool IsDone() const { return isDone_; }
  // Done without having opened: it is missing, or can't be read.
  bool HasFailed() const { return isDone_ && progress_ < 1; }
  // 0 to 1.
  float Progress() const { return progress_; }

  // An empty file name is that of a missing scene.
  SceneLoad(std::string name, std::string file, bool isAsync);
  ~SceneLoad() override;

  // Makes a part of the objects, or all of them; true when the scene is complete. For the scenes, which then
  // open it.
  bool Read();

 private:
  friend class Scenes;

  void Finish();

  const std::string name_;
  const std::string file_;
  const bool isAsync_;
  bool isDone_ = false;
  float progress_ = 0;
  SceneSettings settings_;
  std::shared_ptr<const ContentFile> content_;
  std::unique_ptr<ContentReader> reader_;
  size_t read_ = 0;  // members of the scene's objects
  std::vector<SceneObject*> roots_;
};

}  // namespace engine
