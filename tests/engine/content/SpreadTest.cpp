/*
 * Tests the copies that "repeat" and "scatter" make of a template's child, and the problems
 * reported about wrong ones. The templates are written as JSON into a content folder, loaded
 * through a Client and judged by the world matrices of the resulting children. The mistaken ones
 * go to ContentChecker instead, which needs just the folder's path.
 */
#include <gmock/gmock.h>

#include "engine/content/ContentChecker.h"
#include "engine/content/Resources.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/ExpectNear.h"

namespace engine {
namespace {

// The placements of the children of a template whose only child is written like this.
std::vector<Matrix> CopiesOf(const std::string& child) {
  ContentFolder content;
  content.Write("common/Wood.json", R"({"children": {"Tree": )" + child + "}}");
  Client client(content.Settings());
  // The single scripted value is a marker: whatever drew from this source would use it up.
  client.random.Script({0.5});
  std::vector<Matrix> copies;
  for (const Transform* copy : Resources::Load<SceneObject>("Wood")->transform->Children()) {
    copies.push_back(copy->World());
  }
  EXPECT_EQ(client.random.ScriptLeft(), 1) << "the game's own random source is left alone";
  return copies;
}

TEST(Spread, RepeatsAnObjectInAGridFromItsOwnPlace) {
  const std::vector<Matrix> copies = CopiesOf(R"({
    "Transform": {"position": [1, 2, 3], "rotation": [0, 90, 0], "scale": [2, 2, 2]},
    "repeat": {"count": 3, "step": [4, 0, 0], "rows": 2, "rowStep": [0, 0, 5]}})");
  ASSERT_EQ(copies.size(), 6);
  ExpectNear(copies[0].position, {1, 2, 3});
  // The last copy is in column 2 of row 1: 1 + 2 * 4 = 9 and 3 + 1 * 5 = 8. The steps are neither
  // turned nor scaled with the child.
  ExpectNear(copies[5].position, {9, 2, 8});
  ExpectNear(copies[5].forward, {2, 0, 0}, 1e-5f);
}

TEST(Spread, ScattersBySeedAndKeepsFreeWhatItIsTold) {
  auto scatter = [](const std::string& seed) {
    return CopiesOf(R"({"scatter": {"count": 40, "area": [40, 30], "hole": [10, 10], "round": true,
      "spacing": 2, "avoid": [[12, 0, 5]], "size": [0.5, 2], "seed": )" +
                    seed + "}}");
  };
  const std::vector<Matrix> copies = scatter("1");
  ASSERT_EQ(copies.size(), 40);
  for (const Matrix& copy : copies) {
    const Vector3& at = copy.position;
    // Being round, the area of 40 by 30 is an ellipse with half axes 20 and 15.
    EXPECT_LE(std::hypot(at.x / 20, at.z / 15), 1);
    EXPECT_GE(at.Length(), 5);
    EXPECT_GE(at.DistanceTo({12, 0, 0}), 5);
    EXPECT_NEAR(copy.up.y, 1.25f, 0.75f);
    // Each copy finds itself at distance 0, so a count of 1 means that no other is nearer than the
    // spacing.
    EXPECT_EQ(std::ranges::count_if(copies, [&](auto& other) { return at.DistanceTo(other.position) < 2; }),
              1);
  }
  EXPECT_NE(copies[0].up, copies[1].up);
  EXPECT_NE(copies[0].forward.Normalized(), copies[1].forward.Normalized());
  EXPECT_EQ(scatter("1"), copies);
  EXPECT_NE(scatter("2"), copies);
}

TEST(Spread, ReportsEachMistakeOnce) {
  // The second case asks for 100000 * 100000 copies, a product that does not fit in 32 bits.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"children": {"A": {"repeat": {"count": 5}, "tag": 1}}})", "This is no tag of an object"},
      {R"({"children": {"A": {"repeat": {"count": 100000, "rows": 100000}}}})", "from 1 to 10000 copies"},
      {R"({"children": {"A": {"scatter": {"count": 9, "area": [1, 1], "spacing": 5}}}})", "room for only 1"},
      {R"({"children": {"A": {"repeat": {}, "scatter": {}}}})", "has copies, in one way"},
      {R"({"repeat": {"count": 2}})", "Only a new child"}};
  for (const auto& [text, problem] : cases) {
    ContentFolder content;
    content.Write("common/Test.json", text);
    // A single matcher in ElementsAre also fails when the same mistake is reported twice.
    EXPECT_THAT(ContentChecker::Check(content.Path()), testing::ElementsAre(testing::HasSubstr(problem)));
  }
}

}  // namespace
}  // namespace engine
