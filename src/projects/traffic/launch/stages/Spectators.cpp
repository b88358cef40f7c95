#include "projects/traffic/launch/stages/Spectators.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"

namespace Morvik {

void Spectators::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void Spectators::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  const bool isMenu = std::ranges::count(pages, parameters.Get<Page>()) == 0;
  for (engine::ClipPlayer* row : rows) {
    if (isMenu && !row->clips.empty()) row->Seek(row->clips.front()->name, 0);  // nobody stays in the air
    row->SetEnabled(!isMenu);
  }
  for (engine::ParticleSystem* flash : flashes) flash->rate = isMenu ? menuRate : rate;
}

void Spectators::Describe(engine::Type& type) {
  type.Field("pages", &Spectators::pages);
  type.Field("rows", &Spectators::rows);
  type.Field("flashes", &Spectators::flashes);
  type.Field("rate", &Spectators::rate);
  type.Field("menuRate", &Spectators::menuRate);
}
ENGINE_TYPE(Spectators)

}  // namespace Morvik
