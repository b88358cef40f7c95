#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/scene/Client.h"
#include "tests/support/Driver.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {

// What a test wants of its client; everything may be left out.
struct TestSetup {
  std::string project = {};
  std::string content = {};  // a folder of tests/content/ that lies over all other content
  std::map<std::string, std::string> files = {};  // and over that, texts by path: "UI/Items/Coin.json"
  std::string scene = {};                         // none: "boot" for a project, else the services alone
  std::string dataFolder = {};                    // to start again with what was saved; none: a new one
  bool phone = false;
  bool release = false;
  uint64_t seed = 1;
  std::function<void(engine::Client&)> prepare = {};  // before anything is created: to set the clock, say
};

// A client with the real services of the framework. They are created and started when it is there.
class TestClient : private engine::TemporaryFolder, public engine::Client {
 public:
  explicit TestClient(const TestSetup& setup = {});

  // Copies a template into the scene, given as its text.
  engine::SceneObject* Make(const std::string& json, engine::Transform* parent = nullptr);
  // For the next start, as if the process were killed now: what the profile still saves is lost.
  void Kill();
  // Writes what is on the screen to build/pictures/NAME.png, to be looked at.
  void Picture(const std::string& name);

  engine::Driver driver{*this};

 private:
  int32_t made_ = 0;
};

}  // namespace Morvik
