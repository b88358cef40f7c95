/*
 * Stands between a fighter and the windows that show plates. It subscribes to his hit points and
 * hands on what they report, announces itself on the UI channel once the battle page is there, and
 * answers for his name and team by asking the Fighter each time. The ring's enabled state is the
 * only record of whether he is highlighted.
 */
#include "projects/samples/arena/fighters/FigurePlate.h"

#include "combat/health/HitPointsSystem.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik::Samples {

void FigurePlate::WhenStarted() {
  // Fighter sets its hit points in WhenCreated, so they are there by the time of this start.
  object->Get<Fighter>()->HitPoints()->AddSubscriber(this);
  Start(Announce());
}

// The page comes a few frames after the map, and its windows listen from their start on.
Routine FigurePlate::Announce() {
  while (!UI() || UI()->CurrentPage() != Page::Battle) co_await NextFrame();
  // One frame more lets the windows of a page that has just come start; a message sent sooner
  // could find nobody listening.
  co_await NextFrame();
  ExtensionsBase::Reaction(StaticType::UI, Message::HighlighlerCreated, {this, false});
  // The player may have come in with him under the crosshair.
  if (IsOn()) ExtensionsBase::Reaction(StaticType::UI, Message::Highlighted, {this});
}

void FigurePlate::Reaction(Message message, const Params& parameters) {
  if (message == Message::Hit || message == Message::Respawn) Event(message, parameters);
}

std::string FigurePlate::Label() { return object->Get<Fighter>()->NickName(); }

int32_t FigurePlate::Team() { return object->Get<Fighter>()->Team(); }

bool FigurePlate::IsOn() { return ring->IsEnabled(); }

void FigurePlate::On(const engine::Color& color) {
  // The colour is set before the ring is shown, so it doesn't appear in that of the last
  // highlight.
  ring->OwnMaterial()->SetColor(color);
  ring->SetEnabled(true);
}

void FigurePlate::Off() { ring->SetEnabled(false); }

std::string FigurePlate::Description() { return object->name; }

void FigurePlate::SetDescription(const std::string& description) { object->name = description; }

// The other methods use the ring and the Fighter without asking, so a figure that lacks one is
// reported here.
void FigurePlate::Check(engine::Faults& faults) {
  if (!pivot || !ring || !object->Get<Fighter>())
    faults.push_back("A figure's plate needs its pivot, its ring and a Fighter");
}

void FigurePlate::Describe(engine::Type& type) {
  type.Field("pivot", &FigurePlate::pivot);
  type.Field("ring", &FigurePlate::ring);
  type.Rule<&FigurePlate::Check>();
}
ENGINE_TYPE(FigurePlate)

}  // namespace Morvik::Samples
