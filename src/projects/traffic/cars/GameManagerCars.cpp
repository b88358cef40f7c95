/*
 * Connects a game on wheels to the UI: it subscribes when it starts, finds the camera rig below
 * its object and unsubscribes when destroyed. Page requests made through AskForPage go on to the
 * UI, with the consent page swapped for the main one where the consent is already stored.
 */
#include "projects/traffic/cars/GameManagerCars.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/flow/IUnitPreview.h"

namespace Morvik {

void GameManagerCars::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  cameraSystem_ = object->GetBelow<CameraSystemTraffic>();
}

void GameManagerCars::WhenDestroyed() {
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  StaticBehaviour::WhenDestroyed();
}

void GameManagerCars::AskForPage(const Params& parameters) {
  // If there is no such entry, the page is requested as it was asked for.
  const auto* consent = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.privacyPolicy");
  if (parameters.Get<Page>() == Page::PrivacyPolicy && consent && consent->Value()) {
    UI()->Reaction(Message::RequestPage, {Page::Base});
  } else {
    UI()->Reaction(Message::RequestPage, parameters);
  }
}

void GameManagerCars::Describe(engine::Type& type) {
  type.Field("previewUnit", &GameManagerCars::previewUnit);
  type.Field("cheatBuild", &GameManagerCars::cheatBuild);
}
ENGINE_TYPE(GameManagerCars)

}  // namespace Morvik
