#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Canvas.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {

// A project that logs in writes an error line for each row of its leaderboards.
struct StageTraces {
  engine::ExpectedError memberCreated{"Create: members.", engine::ExpectedError::anyNumber};
};

// A project's content on an empty stage.
class Stage : private StageTraces, public TestClient {
 public:
  explicit Stage(const std::string& project = {})
      : TestClient({.project = project, .content = "stage", .scene = "Stage"}) {
    Of<engine::Screen>().width = 960;
    Of<engine::Screen>().height = 540;
  }

  engine::SceneObject* Put(const std::string& path, const engine::Vector3& position = {}, float yaw = 0) {
    return engine::Instantiate(engine::Resources::Load<engine::SceneObject>(path), position,
                               engine::Quaternion::Euler(0, yaw, 0));
  }
  void Step() { Frame(0.02); }
  // Without the pages that a project opens when it starts.
  void Picture(const std::string& name) {
    const auto canvases = scenes.All<engine::Canvas>();
    for (engine::Canvas* canvas : canvases) canvas->SetEnabled(false);
    TestClient::Picture(name);
    for (engine::Canvas* canvas : canvases) canvas->SetEnabled(true);
  }
};

// Gives an object an animator of one state with these parameters: "f:Speed b:Dead i:State".
inline engine::Animator* AddAnimator(engine::SceneObject* object, const std::string& parameters) {
  using Kind = engine::AnimatorParameterKind;
  auto* controller = New<engine::AnimatorController>();
  controller->states.emplace_back();
  for (const std::string& one : engine::Text::Split(parameters, ' '))
    controller->parameters.push_back({one.substr(2), one[0] == 'f'   ? Kind::Float
                                                     : one[0] == 'i' ? Kind::Int
                                                                     : Kind::Bool});
  auto* animator = object->Add<engine::Animator>();
  animator->SetController(controller);
  return animator;
}

}  // namespace Morvik
