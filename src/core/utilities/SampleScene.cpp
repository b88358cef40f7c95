/*
 * Runs a demo in which buttons change the texture and material of a model. WhenStarted finds the
 * renderer, dresses it and adds Draw as a pass of the Gui; from then on Draw both shows the
 * buttons and acts on their clicks. `toonSample` tells which view is on: the model with its
 * choices, or the object named peanut.
 */
#include "core/utilities/SampleScene.h"

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Gui.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

using engine::Client;

void SampleScene::WhenStarted() {
  modelRenderer_ = model->GetBelow<engine::Renderer>();
  // Needs the renderer found above; `at` throws when either list is empty.
  Wear(materials.at(0), textures.at(0));
  peanut_ = Client::Current().scenes.Find("peanut");
  Client::Current().Of<engine::Gui>().passes.Add(this, &SampleScene::Draw);
}

void SampleScene::EachFrame() {
  if (Client::Current().Of<engine::Input>().WasPressed(engine::Key::Escape)) Client::Current().RequestQuit();
}

void SampleScene::Wear(engine::Material* material, engine::Texture* matCap) {
  if (!material) return;
  modelRenderer_->SetSharedMaterial(material);
  material->SetTexture("_MatCap", matCap);
  material->SetTexture("_MainTex", checker);
}

void SampleScene::Draw() {
  // The pass was added at the start, so being off has to be checked here.
  if (!IsOn()) return;
  auto& gui = Client::Current().Of<engine::Gui>();
  const engine::Vector2 screen = Client::Current().Of<engine::Screen>().Size();
  if (!toonSample) DrawChoices(gui, screen.x);
  const char* caption = toonSample ? "Back" : "Toon Sample\nwith a Model";
  if (peanut_ && gui.Button({screen.x - 105, screen.y - 105, 100, 100}, caption)) {
    toonSample = !toonSample;
    // The peanut comes to z 0 or goes back to -1000, while the model is switched the opposite way.
    peanut_->transform->SetPosition(
        engine::Vector3::From(peanut_->transform->Position().XY(), toonSample ? 0 : -1000));
    model->SetActive(!toonSample);
  }
}

void SampleScene::DrawChoices(engine::Gui& gui, float width) {
  engine::Material* worn = modelRenderer_->SharedMaterial();
  if (!worn) return;
  // Rows are 45 apart for buttons 40 high: 5, 50, 95. A null entry leaves its row free.
  auto top = [](size_t row) { return 5 + 45 * static_cast<float>(row); };
  for (size_t i = 0; i < textures.size(); i++) {
    if (textures[i] && gui.Button({5, top(i), 80, 40}, textures[i]->name))
      worn->SetTexture("_MatCap", textures[i]);
  }
  for (size_t i = 0; i < materials.size(); i++) {
    if (!materials[i]) continue;
    const std::string caption = engine::Text::Replace(materials[i]->name, " Material", "");
    // The new material takes over the `_MatCap` now worn, so that choice survives a change of
    // material.
    if (gui.Button({width - 205, top(i), 200, 40}, caption)) Wear(materials[i], worn->GetTexture("_MatCap"));
  }
}

void SampleScene::Describe(engine::Type& type) {
  type.Field("textures", &SampleScene::textures);
  type.Field("materials", &SampleScene::materials);
  type.Field("checker", &SampleScene::checker);
  type.Field("model", &SampleScene::model);
  type.Field("toonSample", &SampleScene::toonSample);
}

ENGINE_TYPE(SampleScene)

}  // namespace Morvik
