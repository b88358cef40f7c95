/*
 * Checks which renderers count as seen and which of several versions of a thing is shown. Scenes
 * are built from JSON, the client runs for a moment, and then the renderers are asked. The cameras
 * stay put in the first case while boxes are placed around them; in the second the camera moves
 * away from one object.
 */
#include "engine/graphics/renderers/Renderer.h"

#include <gtest/gtest.h>

#include "engine/graphics/renderers/DetailGroup.h"
#include "tests/support/TestClient.h"

namespace engine::test {
namespace {

TEST(Renderer, IsVisibleWhereACameraMaySeeSomeOfIt) {
  Morvik::TestClient client;
  // The first one sees 5 m up and down.
  client.Make(R"({"Camera": {"orthographic": true, "farPlane": 50, "cullingMask": ["Default"]}})");
  client.Make(R"({"Camera": {}, "Transform": {"position": [0, 100, 0]}})");
  // What counts is the whole box, not its middle. At 5.4 its lower part still reaches into the
  // view, at 7 it does so only when stretched. The last box is far above the first camera and is
  // seen by the second.
  const std::pair<std::string, bool> cases[] = {
      {R"("Transform": {"position": [0, 0, 10]})", true},
      {R"("Transform": {"position": [0, 0, 10]}, "active": false)", false},
      {R"("Transform": {"position": [0, 0, 10]}, "layer": "UI")", false},
      {R"("Transform": {"position": [0, 0, -10]})", false},
      {R"("Transform": {"position": [0, 0, 60]})", false},
      {R"("Transform": {"position": [0, 5.4, 10]})", true},
      {R"("Transform": {"position": [0, 7, 10]})", false},
      {R"("Transform": {"position": [0, 7, 10], "scale": [1, 5, 1]})", true},
      {R"("Transform": {"position": [0, 100, 10]})", true},
  };
  for (const auto& [place, isVisible] : cases) {
    // The place is a list of JSON members, pasted into the object behind the renderer.
    SceneObject* box = client.Make(R"({"MeshRenderer": {"mesh": "Meshes/box"}, )" + place + "}");
    client.Run(0.02);
    EXPECT_EQ(box->Get<Renderer>()->IsVisible(), isVisible) << place;
  }
}

TEST(DetailGroup, ShowsPlainerVersionsFartherAway) {
  Morvik::TestClient client;
  SceneObject* camera = client.Make(R"({"Camera": {}})");
  SceneObject* tree = client.Make(R"({
    "DetailGroup": {"levels": [{"renderers": ["Fine"]}, {"distance": 20, "renderers": ["Plain"]}, {"distance": 60}]},
    "children": {"Fine": {"MeshRenderer": {"mesh": "Meshes/box"}}, "Plain": {"MeshRenderer": {"mesh": "Meshes/box"}}}})");
  // Joins the names of the enabled renderers, so an empty text means that nothing is shown.
  auto shown = [&] {
    std::string names;
    for (Renderer* renderer : tree->GetAllBelow<Renderer>()) {
      if (renderer->IsEnabled()) names += renderer->object->name;
    }
    return names;
  };
  // A level begins at its distance: at exactly 20 the plain version has taken over. The level from
  // 60 on has no renderers, so at 80 nothing is left.
  for (const auto& [distance, expected] :
       {std::pair{5.0f, "Fine"}, std::pair{20.0f, "Plain"}, std::pair{80.0f, ""}}) {
    camera->transform->SetPosition({0, 0, -distance});
    client.Run(0.05);
    EXPECT_EQ(shown(), expected) << distance;
  }
  // The camera is still 80 away. Without the group the fine version returns at once, before
  // another frame has run.
  tree->Get<DetailGroup>()->SetEnabled(false);
  EXPECT_EQ(shown(), "Fine");
}

}  // namespace
}  // namespace engine::test
