#include "Hold.h"
#include "Moments.h"
#include "projects/hero/screens/run/ItemCoin.h"
#include "tests/projects/hero/HeroGame.h"

namespace Morvik {

// The hero has jumped on his first enemy, and its coins fly to their counter.
void ShowHero(Picture& picture) {
  HeroGame game;
  game.Hand().Click("Base(Clone)/Content/Next/Button");
  constexpr int32_t pause = 27;  // frames from one dash to the next
  for (int32_t frame = 0; !game.Client().scenes.First<ItemCoin>(); frame++) {
    Hold(engine::Key::Primary, frame % pause == 0);
    game.Hand().Frame();
    if (frame > 200 * pause) throw std::runtime_error("The hero earns no coin");
  }
  game.Run(0.7);
  picture.Take(game.Client());
}

}  // namespace Morvik
