/*
 * Holds what the windows about a single car share. A derived window calls TakeCar from its
 * AfterShow, stops if that fails, fills in its texts and colours through the helpers here, and
 * calls OpenViews last. The helpers read carData unchecked, so they may be used only after TakeCar
 * has returned true.
 */
#include "projects/traffic/screens/garage/WindowCarTraffic.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/colors/IColorScheme.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/UnitPreview.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/IGameManager.h"

namespace Morvik::UI::TRAFFIC {

void WindowCarTraffic::WhenStarted() {
  PassingWindow::WhenStarted();
  // OnViewComplete is virtual, so this one binding also reaches the version of a derived window.
  UTExtensions::SafeSetComplete(view, this, &WindowCarTraffic::OnViewComplete);
  for (UTView* part : subViews) UTExtensions::SafeSetComplete(part, this, &WindowCarTraffic::OnViewComplete);
}

void WindowCarTraffic::WhenDisabled() {
  PassingWindow::WhenDisabled();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(subViews, UIAnimationEvent::Actuate);
}

void WindowCarTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  // The opening animation runs once and hands over to the holding one, for the main view and each
  // sub view by itself.
  if (event == UIAnimationEvent::Open) source->PlayAnimation(UIAnimationEvent::Hold);
}

void WindowCarTraffic::OpenViews() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(subViews, UIAnimationEvent::Open);
}

Morvik::TRAFFIC::UnitPreview* WindowCarTraffic::Preview() {
  return As<Morvik::TRAFFIC::UnitPreview>(GameManager()->UnitPreview());
}

void WindowCarTraffic::Complain(std::string_view missing) {
  DebugTools::ErrorTo(this, DebugSubject::PROG, DebugSubject::DEV1, "{0} <{1}> {2} is null on AfterShow!",
                      Description(), Value(FirstPage()).ToText(), std::string(missing));
}

bool WindowCarTraffic::TakeCar(const Params& parameters) {
  carData = parameters.Get<DataUnitTraffic>();
  if (!carData) {
    Complain("Car Data");
    return false;
  }
  // A missing preview is logged but doesn't fail the call, since the window can do without the
  // model behind it.
  if (auto* preview = Preview()) {
    preview->Set(carData, carData->Colors->Current());
  } else {
    Complain("GameManager.PreviewUnit");
  }
  return true;
}

void WindowCarTraffic::ShowCar(engine::TextGraphic* name) {
  ReferenceUnitTraffic* reference = carData->Reference();
  ExtensionMethods::SafeSetSprite(imageCar, reference->GetIcon());
  ExtensionMethods::SafeSetText(name, ExtensionMethods::Translate(reference->GetString({"name"})));
}

void WindowCarTraffic::TintEffects(const engine::Color& color) {
  for (engine::Image* effect : imagesEffectsColored) ExtensionMethods::SafeSetColor(effect, color);
}

// The rarity number is appended to the prefix: with the default prefix and a rarity of 2 the key
// is "label_legendary_2". Windows translate this key for the text, and RareColor looks up the
// colour by it.
std::string WindowCarTraffic::RareKey() { return legendaryStringKey + std::to_string(carData->Rare()); }

engine::Color WindowCarTraffic::RareColor() {
  const engine::Color white = engine::Color::White();
  // The colour scheme is an optional service; without it the colour is white, which is also the
  // default handed to the lookup.
  auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
  return scheme ? scheme->GetColor(RareKey(), white) : white;
}

void WindowCarTraffic::Describe(engine::Type& type) {
  type.Field("imageCar", &WindowCarTraffic::imageCar);
  type.Field("imagesEffectsColored", &WindowCarTraffic::imagesEffectsColored);
  type.Field("legendaryStringKey", &WindowCarTraffic::legendaryStringKey);
  type.Field("view", &WindowCarTraffic::view);
  type.Field("subViews", &WindowCarTraffic::subViews);
}
ENGINE_TYPE(WindowCarTraffic)

}  // namespace Morvik::UI::TRAFFIC
