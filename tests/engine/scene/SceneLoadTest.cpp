/*
 * Writes scene files into a temporary content tree, loads them through a client and checks the
 * order of callbacks, the scene's settings, the progress of long loads and the errors of failed
 * ones. A load is only asked for at first; the scene changes inside a later Frame, which is why
 * the tests step the client before they look.
 */
#include <gtest/gtest.h>

#include "engine/objects/Type.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/Probe.h"

namespace engine::test {

ENGINE_TYPE(Probe)

namespace {

// A list makes one object for each element, so d stands for two. With a and c that gives four
// roots, as b lies below a; the object called kept is the fifth in the first test.
constexpr std::string_view yard = R"({
  "settings": {"stepLength": 0.05},
  "objects": {
    "a": {"Probe": {}, "children": {"b": {"Probe": {}}}},
    "c": {"active": false, "Probe": {}},
    "d": [{"Probe": {}}, {}]
  }
})";

class SceneLoadTest : public testing::Test {
 protected:
  SceneLoadTest() {
    content.Write("common/Scenes/Yard.json", yard);
    content.Write("common/Maps/Field.json", R"({"objects": {"f": {"Probe": {}}}})");
  }

  ContentFolder content;
};

TEST_F(SceneLoadTest, ReplacesTheOpenSceneInOrder) {
  Client client(content.Settings());
  Scenes& scenes = client.scenes;
  scenes.loaded.Add(Probe::Create("kept"), [&] { Trace::Note("loaded " + scenes.Name()); });
  scenes.Find("kept")->KeepAcrossScenes();
  Trace::Take();
  scenes.Load("Yard");
  EXPECT_EQ(scenes.Name(), "");
  client.Frame(0.02);
  EXPECT_EQ(Trace::Take(),
            "a create, b create, d create, a enable, b enable, d enable, loaded Yard, "
            "kept start, a start, b start, d start, kept frame, a frame, b frame, d frame");
  EXPECT_EQ(client.clock.StepLength(), 0.05f);
  EXPECT_EQ(scenes.Roots().size(), 5u);

  // Asked for inside a callback, it comes with the next frame.
  scenes.Find("a")->Get<Probe>()->act = [&](const std::string& callback) {
    if (callback == "frame") scenes.Load("Maps/Field");
  };
  client.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "kept frame, a frame, b frame, d frame");
  // Yard's step of 0.05 s was longer than the 0.03 s passed so far. Field has no settings, so the
  // step returns to 0.02 s, and the time saved up yields one step in a frame of no length.
  client.Frame(0);
  EXPECT_EQ(Trace::Take(),
            "a disable, b disable, d disable, a destroy, b destroy, d destroy, "
            "f create, f enable, loaded Field, f start, kept step, f step, kept frame, f frame");
  EXPECT_EQ(client.clock.StepLength(), 0.02f);
}

TEST_F(SceneLoadTest, SpreadsALoadOverFrames) {
  std::string objects;
  for (int i = 0; i < 40; i++) objects += (i ? ", \"" : "\"") + std::to_string(i) + "\": {}";
  content.Write("common/Scenes/Large.json", "{\"objects\": {" + objects + "}}");
  Client client(content.Settings());
  Ref<SceneLoad> load = client.scenes.LoadAsync("Large");
  float last = 0;
  int32_t frames = 0;
  while (!load->IsDone() && frames < 100) {
    // Nothing of the new scene may show before the whole of it is there.
    EXPECT_EQ(client.scenes.Roots().size(), 0u);
    client.Frame(0.02);
    EXPECT_GT(load->Progress(), last);
    last = load->Progress();
    frames++;
  }
  EXPECT_GT(frames, 4);
  EXPECT_EQ(last, 1);
  EXPECT_FALSE(load->HasFailed());
  EXPECT_EQ(client.scenes.Roots().size(), 40u);
}

TEST_F(SceneLoadTest, KeepsTheOpenSceneWhenThereIsNoOther) {
  // The first 60 characters end right after the key "a" in the fourth line, hence the error at
  // 4:8.
  content.Write("common/Scenes/Cut.json", yard.substr(0, 60));
  Client client(content.Settings());
  client.scenes.Load("Yard");
  client.Frame(0.02);
  LogRecorder log;
  // A name that isn't among the scenes fails at once, without a frame; the broken file fails when
  // the frame reads it.
  EXPECT_TRUE(client.scenes.LoadAsync("../Yard")->HasFailed());
  client.scenes.Load("Nowhere");
  Ref<SceneLoad> cut = client.scenes.LoadAsync("Cut");
  client.Frame(0.02);
  EXPECT_TRUE(cut->HasFailed());
  EXPECT_EQ(client.scenes.Name(), "Yard");
  EXPECT_TRUE(client.scenes.Find("a"));
  EXPECT_EQ(content.Lines(log),
            "Error: There is no scene \"../Yard\", but: Cut, Yard\n"
            "Error: There is no scene \"Nowhere\", but: Cut, Yard\n"
            "Error: common/Scenes/Cut.json:4:8: unexpected end of input; expected ':'\n");
}

TEST_F(SceneLoadTest, RunsInSeveralClientsSideBySide) {
  Client one(content.Settings());
  one.scenes.Load("Yard");
  {
    Client two(content.Settings());
    two.scenes.Load("Yard");
    for (int i = 0; i < 3; i++) {
      two.Frame(0.02);
      one.Frame(0.02);
    }
    // Makes two the current client for the static call below. Declared after two, it ends before
    // that client does.
    Client::Scope scope(two);
    Scenes::Destroy(two.scenes.Find("a"));
    two.Frame(0.02);
    EXPECT_FALSE(two.scenes.Find("a"));
  }
  ASSERT_TRUE(one.scenes.Find("a"));
  Trace::Take();
  // Three frames made 0.06 s, of which one step took 0.05 s. With this frame 0.02 s are left over,
  // too little for another step.
  one.Frame(0.01);
  EXPECT_EQ(Trace::Take(), "a frame, b frame, d frame");
  EXPECT_EQ(one.scenes.All<Probe>().size(), 3u);
}

}  // namespace
}  // namespace engine::test
