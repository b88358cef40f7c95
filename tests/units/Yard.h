#pragma once

#include <gtest/gtest.h>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"

namespace Morvik {

// A client with level ground, the layers of units, and a game in which somebody plays: else no bot would
// think.
class Yard : public TestClient {
 public:
  using Files = std::map<std::string, std::string>;

  explicit Yard(Files files = {}) : TestClient({.files = WithLayers(std::move(files))}) {
    Box({0, -0.5f, 0}, {80, 1, 80});
    game = engine::SceneObject::Create("Game")->Add<Morvik::GameManager>();
    game->AssignCurrent(Place<UnitControllerBase>("Onlooker", {0, 0, -30}));
  }

  // A new object with such a component.
  template <class T>
  static T* Place(const std::string& name, const engine::Vector3& position = {}) {
    engine::SceneObject* object = engine::SceneObject::Create(name);
    object->transform->SetPosition(position);
    return object->Add<T>();
  }
  static engine::BoxCollider* Box(const engine::Vector3& center, const engine::Vector3& size) {
    auto* box = Place<engine::BoxCollider>("Box", center);
    box->SetSize(size);
    return box;
  }

  Ref<Morvik::GameManager> game;

 private:
  static Files WithLayers(Files files) {
    files["layers.json"] = R"({"class": "LayerTable", "layers": [{"name": "Default"}, {"name": "Unit"}]})";
    return files;
  }
};

}  // namespace Morvik
