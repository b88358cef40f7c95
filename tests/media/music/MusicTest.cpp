/*
 * Follows the music from one piece to the next frame by frame, then the choice of a sound event by
 * page. Both are driven by SetPage messages and judged by which sources play and how loud they
 * are.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "media/music/MusicController.h"
#include "media/music/MusicControllerNodeSetPage.h"
#include "media/music/MusicSettingNode.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

TEST(Music, OnePieceFadesIntoTheNext) {
  TestClient client;
  Ref<IMusic> music = BehaviourBase::MusicController();
  Ref<engine::SoundSource> menu = client.driver.Get<engine::SoundSource>("Music/Menu");
  Ref<engine::SoundSource> fast = client.driver.Get<engine::SoundSource>("Music/Fast");
  music->Reaction(Message::SetPage, {Page::Base});
  client.Run(1);
  music->Play("menu");
  music->Reaction(Message::SetPage, {Page::Loading});
  {
    // An unknown piece is reported and leaves the current one at full volume.
    engine::ExpectedError error("placement 'waltz' was not found");
    music->Play("waltz");
  }
  ASSERT_EQ(menu->Volume(), 1);

  music->Play("fast");
  // Frame n is checked after n - 1 steps of 0.02 seconds: the new piece is at full volume after 16
  // steps (0.32 s), the old one silent after 63 (1.26 s). The old source plays on for a while in
  // silence; frames 101 and 102 are left open, as the exact stop may fall on either.
  for (int32_t frame = 1; frame <= 103; frame++) {
    EXPECT_EQ(fast->Volume() == 1, frame >= 17) << frame;
    EXPECT_EQ(menu->Volume() == 0, frame >= 64) << frame;
    if (frame <= 100 || frame == 103) {
      EXPECT_EQ(menu->IsPlaying(), frame <= 100) << frame;
    }
    client.Frame(0.02);
  }

  // Back and forth: the fade-in takes the place of the fade-out.
  music->Play("menu");
  client.Run(0.5);
  music->Play("fast");
  client.Run(2.5);
  EXPECT_TRUE(fast->IsPlaying());
  EXPECT_EQ(fast->Volume(), 1);
  EXPECT_FALSE(menu->IsPlaying());
}

TEST(Music, APageRequestChoosesAmongEvents) {
  TestClient client;
  Ref<MusicControllerNodeSetPage> music = client
                                              .Make(R"({"MusicControllerNodeSetPage": {
      "settings": [["a", {"soundId": "chime"}], ["b", {"soundId": "steps"}]],
      "settingsPages": [["Base", "a", "day"], ["Base", "b", "night"]]}})")
                                              ->Get<MusicControllerNodeSetPage>();
  // Joins the first four letters of each clip that plays, so a second sound at the same time would
  // lengthen the result.
  auto playing = [&] {
    std::string names;
    for (engine::SoundSource* source : client.scenes.All<engine::SoundSource>()) {
      if (source->IsPlaying()) names += source->Clip()->name.substr(0, 4);
    }
    return names;
  };
  music->Reaction(Message::SetPage, {Page::Base, "day"});
  EXPECT_EQ(playing(), "Chim");
  // Neither an unknown name, which is reported, nor a page without settings interrupts the chime.
  engine::ExpectedError error("dusk");
  music->Reaction(Message::SetPage, {Page::Base, "dusk"});
  music->Reaction(Message::SetPage, {Page::Loading});
  EXPECT_EQ(playing(), "Chim");
  // Without a name both entries for the page are candidates, and the scripted 1 picks the second.
  // The chime must stop for it.
  client.random.Script({1});
  music->Reaction(Message::SetPage, {Page::Base});
  EXPECT_EQ(playing(), "foot");
}

}  // namespace
}  // namespace Morvik
