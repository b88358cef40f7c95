/*
 * Gives a line of the kill feed its weapon picture by looking up the fighter with the second name
 * of the message in the current match.
 */
#include "projects/samples/arena/hud/ItemFeedArena.h"

#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"

namespace Morvik::Samples {

void ItemFeedArena::Initialize(const Params& parameters) {
  const auto text = [&](int32_t n) { return parameters.Get<std::string>(n); };
  std::string weapon;
  if (MatchArena* match = MatchArena::Current()) {
    for (Fighter* fighter : match->Fighters()) {
      // Read from the fighter as he is now, not from the message.
      if (fighter && fighter->NickName() == text(1)) weapon = fighter->weapon;
    }
  }
  // Without a match, or if nobody bears the name, the line gets no picture.
  Init(0, text(0), text(1), text(2), parameters.Get<int32_t>(),
       weapon.empty() ? nullptr : engine::Resources::Load<engine::Sprite>(weapon), parameters.Get<bool>());
}

ENGINE_TYPE(ItemFeedArena)

}  // namespace Morvik::Samples
