/*
 * Checks pictures that are made from templates: sprites which name a model, a turn and, if wanted,
 * a focus or a pose. Each test writes the models and sprites into a content folder first, since
 * the client or the checker reads them from there. Loaded sprites are drawn at a chosen scale and
 * probed at a few places for the strongest channel.
 */
#include <gmock/gmock.h>

#include "engine/content/ContentChecker.h"
#include "engine/content/Resources.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Scenery.h"
#include "engine/graphics/Texture.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

using testing::HasSubstr;

// A red plate with a smaller green one above it, both facing +z, and a blue one that is switched off.
void WritePlates(ContentFolder& content) {
  content.Write("common/Plate.obj", "v -0.5 -0.5 0\nv 0.5 -0.5 0\nv 0.5 0.5 0\nv -0.5 0.5 0\nf 1 2 3 4\n");
  for (const auto& [name, color] : {std::pair("Red", "#ff0000"), {"Green", "#00ff00"}, {"Blue", "#0000ff"}}) {
    content.Write(std::string("common/") + name + ".json",
                  std::string(R"({"class": "Material", "colors": [["_Color", ")") + color + "\"]]}");
  }
  // The red plate reaches from -0.5 to 0.5 and the green one from 0.5 to 1, so the whole is 1.5
  // high. The blue mask would cover the head if its being inactive were overlooked.
  content.Write("common/Models/Man.json",
                R"({"MeshRenderer": {"mesh": "Plate", "materials": ["Red"]}, "children": {
    "Head": {"Transform": {"position": [0, 0.75, 0], "scale": [0.5, 0.5, 0.5]},
             "MeshRenderer": {"mesh": "Plate", "materials": ["Green"]}},
    "Mask": {"active": false, "Transform": {"position": [0, 0.75, 0.1]},
             "MeshRenderer": {"mesh": "Plate", "materials": ["Blue"]}}}})");
}

// The strongest channel at a place in parts of the picture, or '.' where it is clear.
char ChannelAt(const Texture& picture, double x, double y) {
  // Places count from the upper left and must stay below 1, as 1 itself would lie one pixel beyond
  // the row or the picture.
  const uint8_t* pixel =
      &picture.pixels[4 * (int(y * picture.height) * picture.width + int(x * picture.width))];
  return pixel[3] == 0 ? '.' : "RGB"[std::max_element(pixel, pixel + 3) - pixel];
}

TEST(Portrait, ShowsATemplateWholeOrAroundItsFocusOnAClearBackground) {
  ContentFolder content;
  WritePlates(content);
  content.Write("common/Icons/sprites.json", R"({"Whole": {"model": "Models/Man", "turn": [0, 0]},
    "Face": {"model": "Models/Man", "turn": [0, 0], "focus": "Head", "span": 0.7}})");
  Client client(content.Settings());
  const Texture& whole = Resources::Load<Sprite>("Icons/Whole")->texture->AtScale(0.25f);
  EXPECT_EQ(whole.width, 64);
  // The head takes the middle third of the width, about 0.33 to 0.67, so the place at 0.25 beside
  // it is clear.
  EXPECT_EQ(
      std::string({ChannelAt(whole, 0.5, 0.05), ChannelAt(whole, 0.5, 0.95), ChannelAt(whole, 0.25, 0.05)}),
      "GR.");
  const Texture& face = Resources::Load<Sprite>("Icons/Face")->texture->AtScale(1);
  // A span of 0.7 around the head's middle at 0.75 shows the heights 0.4 to 1.1. The head begins
  // at 1, so the top is clear, and below 0.5 the red plate comes into view.
  EXPECT_EQ(std::string({ChannelAt(face, 0.5, 0.05), ChannelAt(face, 0.2, 0.5), ChannelAt(face, 0.5, 0.95)}),
            ".GR");
  // Neither the objects posed for the picture nor their drawing may leave traces in the client's
  // own scene.
  EXPECT_TRUE(client.Of<Scenery>().renderers.empty());
  EXPECT_EQ(client.Of<Drawing>().DrawnCount(), 0);
}

TEST(Portrait, TakesThePoseOfAClipAndLeavesTheTemplateAlone) {
  ContentFolder content;
  WritePlates(content);
  // At the time 2 the head hangs at -0.75, below the red plate, so the lowest part of the picture
  // turns green.
  content.Write("common/Models/Bow.json", R"({"class": "AnimationClip",
    "tracks": [{"object": "Head", "field": "position", "y": [[0, 0.75], [2, -0.75], [4, 0.75]]}]})");
  content.Write("common/Icons/sprites.json", R"({"Upright": {"model": "Models/Man", "turn": [0, 0]},
    "Bowed": {"model": "Models/Man", "turn": [0, 0], "pose": "Models/Bow", "time": 2}})");
  Client client(content.Settings());
  EXPECT_EQ(ChannelAt(Resources::Load<Sprite>("Icons/Bowed")->texture->AtScale(0.25f), 0.5, 0.95), 'G');
  // Loaded after the bowed one, this sprite would have its head below too if the pose had been
  // written into the shared template.
  EXPECT_EQ(ChannelAt(Resources::Load<Sprite>("Icons/Upright")->texture->AtScale(0.25f), 0.5, 0.95), 'R');
}

TEST(Portrait, IsCheckedWithTheContent) {
  ContentFolder content;
  WritePlates(content);
  content.Write("common/Icons/sprites.json",
                R"({"A": {"model": "Models/Woman"}, "B": {"model": "Models/Man", "spin": 1}})");
  // One message for each of the two mistakes and no other, in either order; the plates and the man
  // must pass without complaint.
  EXPECT_THAT(ContentChecker::Check(content.Path()),
              testing::UnorderedElementsAre(HasSubstr("There is no template \"Models/Woman\""),
                                            HasSubstr("no field \"spin\"")));
}

}  // namespace
}  // namespace engine
