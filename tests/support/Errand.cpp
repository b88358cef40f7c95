/*
 * Sets up a match around one walker and drives its few widgets from messages and events. On start
 * it subscribes to UI and input, makes the walker the current unit and the actor's owner, then
 * announces the level to the quest dispatcher. From there a Use key starts an interaction, whose
 * updates fill the bar until the stop event detaches them, while quest, informer and end messages
 * replace the objective text.
 */
#include "tests/support/Errand.h"

#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveActor.h"
#include "combat/quests/IQuest.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/levels/MapType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {

void Errand::WhenStarted() {
  GameManager::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  SetMine(walker);
  AssignCurrent(walker);
  MainCamera()->SetTarget(cameraPoint);
  actor->SetOwner(walker);
  actor->SetIsMine(true);
  actor->SetIsLocal(true);
  // The argument is null when nothing is near, which hides the button.
  actor->OnNearObjectChanged().Add(this,
                                   [this](IInteractive* near) { useButton->SetActive(near != nullptr); });
  actor->OnStartUse().Add(this, &Errand::OnStartUse);
  actor->OnStopUse().Add(this, &Errand::OnStopUse);
  // The map is part of this scene, so nobody else tells the dispatcher; its objects start after this one.
  ExtensionsBase::Reaction(StaticType::QuestDispatcher, Message::LoadLevelRequest, {mapID});
  // Comes after the request, which carries the map ID; this message names only the map type.
  ExtensionsBase::Reaction(StaticType::QuestDispatcher, Message::LevelLoaded, {MapType::Battle});
}

void Errand::Reaction(Message message, const Params& parameters) {
  if (message == Message::Button) {
    // Only the press counts, so the other modes of the Use key start nothing.
    if (parameters.Get<ButtonKey>() == ButtonKey::Use && parameters.Get<ButtonMode>() == ButtonMode::Down)
      Use();
  } else if (message == Message::QuestStarted) {
    // Quests of other teams leave the text as it is.
    if (auto* quest = parameters.Get<IQuest>(); quest->Team() == walker->Team())
      ShowObjective(quest->TextReady());
  } else if (message == Message::InformerShow) {
    ShowObjective(parameters.Get<std::string>());
  } else if (message == Message::EndGame) {
    ShowObjective("errand_escaped");
    useButton->SetActive(false);
    walker->GameObject()->SetActive(false);
  }
}

void Errand::Use() { actor->StartUse(nullptr, New<Clamper>(1.f, 1.f, 1.f)); }

void Errand::ShowObjective(const std::string& key) { objective->SetText(ExtensionMethods::Translate(key)); }

void Errand::OnStartUse(IInteractive* interactive) {
  // Added for each use with this as the owner, which is how OnStopUse finds it again.
  interactive->OnUpdate().Add(this, &Errand::ShowWorkLeft);
}

void Errand::OnStopUse() {
  // Without RemoveAll, a second use of the same object would report its progress twice.
  if (IInteractive* used = actor->LastInteractive()) used->OnUpdate().RemoveAll(this);
  bar->SetActive(false);
}

void Errand::ShowWorkLeft(float left) {
  bar->SetActive(true);
  // The event tells the share that is left, and the bar shows what is done: 0.25 left fills it to
  // 0.75.
  barFill->SetFillAmount(1 - left);
}

void Errand::Describe(engine::Type& type) {
  using Self = Errand;
  type.Field("mapID", &Self::mapID);
  type.Field("walker", &Self::walker);
  type.Field("actor", &Self::actor);
  type.Field("cameraPoint", &Self::cameraPoint);
  type.Field("objective", &Self::objective);
  type.Field("useButton", &Self::useButton);
  type.Field("bar", &Self::bar);
  type.Field("barFill", &Self::barFill);
  type.Method("Use", &Self::Use);
}
ENGINE_TYPE(Errand)

}  // namespace Morvik::Samples
